#pragma once

#include <map>
#include <optional>

namespace qelvo {

struct AcceptCondition;

/// Holds the player up to the conditions of tasks. One serves a whole list of tasks: what takes long to work
/// out, the fight point and the pets that meet a limit, is worked out once.
class AcceptanceTest {
public:
    bool isSatisfied(const AcceptCondition& condition);

private:
    bool hasPets(int petLimitId);

    std::optional<int> fightPoint;
    std::map<int, bool> enoughPets; // by pet limit
};

} // namespace qelvo
