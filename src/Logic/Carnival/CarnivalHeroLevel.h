#pragma once

#include <map>
#include <string>
#include <vector>

namespace qelvo {

struct CarnivalDataHeroLevel {
    int hero_level = 0;
    int carnival_award_id = 0;
    std::string desc;
};

/// Awards for the levels that the character reaches on a new server. No window offers them at present.
class CarnivalHeroLevel {
public:
    bool init() { return loadHeroLevelData(); }

    /// The levels whose awards haven't been fetched.
    void setUnreceivedBox(std::vector<int> levels);
    /// The character has reached one of them.
    bool isHaveAnyAward() const;
    /// Their awards, the lowest level first.
    std::vector<CarnivalDataHeroLevel> getHeroLevelAward() const;

private:
    bool loadHeroLevelData();

    std::map<int, CarnivalDataHeroLevel> awards;
    std::vector<int> unreceived; // ascending
};

} // namespace qelvo
