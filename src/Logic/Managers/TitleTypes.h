#pragma once

namespace qelvo {

/// Which figure stands for a character with a title.
class TitleTypes {
public:
    bool init() { return true; }
    int getTypeIdByTitle(int /*titleId*/, int gender) const { return gender == 0 ? 1 : 2; }
};

} // namespace qelvo
