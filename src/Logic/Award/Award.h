#pragma once

#include <list>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

class Npc;

/// Why an award was given: the "type" of the description table. The server decides what they mean.
enum class AwardType : int { information = 11 };

enum class AwardValueType : int { coin = 1, diamond, vp, pet, vipDays, designation, desigExp, information };

enum class AwardOpenState : int { notOpen, open, look };

struct AwardPet {
    int typeId = 0;
    int level = 0;
    int count = 0;
    std::shared_ptr<Npc> npc; // to show
};

struct DesigExpAward {
    int series = 0;
    int exp = 0;
};

/// An entry of the inbox.
struct Award {
    long long id = 0;
    AwardType type{};
    AwardValueType valueType{};
    std::vector<int> params;
    int amount = 0; // for a designation: its id
    AwardPet pet;
    AwardOpenState openState = AwardOpenState::notOpen;
    std::string title, desc;
    DesigExpAward desigExp;
};

using AwardList = std::list<std::shared_ptr<const Award>>;

/// An award as its row shows it.
struct AwardCellInfo {
    std::shared_ptr<const Award> award;
    std::string name;
    std::string iconPath;
    std::string desc;
};

} // namespace qelvo
