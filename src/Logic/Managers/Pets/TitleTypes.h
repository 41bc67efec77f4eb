#pragma once

#include <map>
#include <utility>

namespace qelvo {

/// Which pet type stands for a character, by worn title and gender.
class TitleTypes {
public:
    /// False when the table is missing or empty.
    bool init();
    int getTypeIdByTitle(int titleId, int gender) const;

private:
    std::map<std::pair<int, int>, int> types;
};

} // namespace qelvo
