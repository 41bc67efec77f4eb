/*
 * Keeps the awards that the server offers and prepares them for display. A pushed "award_list"
 * replaces the whole list, while the reply to requestAward can take a single award out; after
 * both, listeners learn whether an open award is left. For a cell, the name and icon follow from
 * what the award gives, and the description from its type, its first parameter and the table that
 * init loads.
 */
#include "Logic/Managers/Carnival/AwardsManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Carnival/Awards.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

// Award types, by how they are described.
constexpr int rowByParam[] = {1, 6, 9, 13, 14, 15, 16, 17, 19, 21, 22, 23};
// The first parameter is formatted into the text of these types.
constexpr int paramInText[] = {2, 3, 4, 6, 7, 8, 18, 20};
// These show the title sent with the award instead of a text from the table.
constexpr int describedByTitle[] = {5, 11};
// Counted in bytes, not characters, so a text in a script with longer UTF-8 sequences holds fewer
// letters.
constexpr size_t descBytes = 127;

/// An item gives one thing, the first of these. False when it gives nothing.
bool read_value(const ResponseAwardListItem& item, Award& award) {
    // Returns true so that each case below can fill the award and leave in one statement.
    const auto gives = [&award](AwardValueType valueType, int amount) {
        award.valueType = valueType;
        award.amount = amount;
        return true;
    };

    if (item.get_coin() != 0)
        return gives(AwardValueType::coin, item.get_coin());
    if (item.get_diamond() != 0)
        return gives(AwardValueType::diamond, item.get_diamond());
    if (item.get_vp() != 0)
        return gives(AwardValueType::vp, item.get_vp());
    if (item.get_vip_day() != 0)
        return gives(AwardValueType::vipDays, item.get_vip_day());
    if (item.get_desig_id() >= 1)
        return gives(AwardValueType::designation, item.get_desig_id());
    // This stands after the plain values, so an information award that also brings coins counts as
    // coins. Without this case, one that brings nothing else could be dropped as empty.
    if (award.type == AwardType::information)
        return gives(AwardValueType::information, 1);

    if (item.___exist("pet")) {
        const ResponseAwardListItemPet pet = item.get_pet();
        award.pet = {pet.get_type_id(), pet.get_level(), pet.get_count(),
            display_pet(pet.get_type_id(), pet.get_level())};
        // The amount is 0 because the count and the pet to display are in award.pet, where
        // name_and_icon finds them.
        return gives(AwardValueType::pet, 0);
    }
    if (item.___exist("desig_exp")) {
        award.desigExp = {item.get_desig_exp().get_series_id(), item.get_desig_exp().get_exp()};
        return gives(AwardValueType::desigExp, 0);
    }
    return false;
}

// Null for an item that gives nothing; setAwards leaves those out of the list.
std::shared_ptr<const Award> make_award(const ResponseAwardListItem& item) {
    auto award = std::make_shared<Award>();
    award->id = item.get_award_id();
    award->type = static_cast<AwardType>(item.get_award_type());
    award->params = item.get_params();
    award->openState = static_cast<AwardOpenState>(item.get_is_open());
    award->title = item.get_title();
    award->desc = item.get_desc();
    return read_value(item, *award) ? award : nullptr;
}

struct NameAndIcon {
    std::string name, icon;
};

NameAndIcon name_and_icon(const Award& award) {
    const auto byKeys = [](const char* name, const char* icon) {
        return NameAndIcon{text(name), image_path(icon)};
    };

    switch (award.valueType) {
    case AwardValueType::coin:
        return byKeys("AWARD_VALUE_TYPE_COIN", "AWARD_ICON_COIN");
    case AwardValueType::diamond:
        return byKeys("AWARD_VALUE_TYPE_DIAMOND", "AWARD_ICON_DIAMOND");
    case AwardValueType::vp:
        return byKeys("AWARD_VALUE_TYPE_VP", "AWARD_ICON_VP");
    case AwardValueType::pet:
        // Relies on the npc that read_value placed in the award together with this value type.
        return {award.pet.npc->getType().name, award.pet.npc->getIcon()};
    case AwardValueType::vipDays:
        return byKeys("AWARD_VALUE_TYPE_VIP", "AWARD_ICON_VIP");
    case AwardValueType::designation: {
        NameAndIcon title = byKeys("AWARD_VALUE_TYPE_DESIG", "AWARD_ICON_DESIG");
        // For a designation the amount is its id. The general name stays if the id is unknown or
        // its name is empty.
        if (std::string name; client().designationManager.getDesigName(award.amount, name) && !name.empty())
            title.name = std::move(name);
        return title;
    }
    case AwardValueType::desigExp:
        if (award_kind_of_series(award.desigExp.series) == AwardKind::desigExpPve)
            return byKeys("AWARD_VALUE_TYPE_DESIGEXPPVE", "DESIG_EXP_PVE");
        if (award_kind_of_series(award.desigExp.series) == AwardKind::desigExpPvp)
            return byKeys("AWARD_VALUE_TYPE_DESIGEXPPVP", "DESIG_EXP_PVP");
        // A series of neither kind gets an empty name and icon.
        return {};
    case AwardValueType::information:
        return byKeys("AWARD_VALUE_TYPE_TICKET", "AWARD_ICON_ACTIVE");
    }
    // Reached only by a value type that has no case above.
    return {text("AWARD_VALUE_TYPE_UNKNOW"), ""};
}

} // namespace

bool AwardsManager::init() {
    TabFile descs;
    // The checks stop at the first failure, and the handler is registered only after both tables
    // are open, so no list is taken in without its descriptions.
    if (!check(descs.open("common/settings/award/award_desc.txt") && module.init(descs),
            LogPlace("AwardsManager")) ||
        !check(rewardTable.open("common/settings/reward/reward.txt", 0, 1), LogPlace("AwardsManager")))
        return false;

    on_notification<NotificationHandler<ResponseAwardList>>(
        "award_list", LogPlace("AwardsManager"), [this](auto& news) { setAwards(news); });
    return true;
}

void AwardsManager::setAwards(const ResponseAwardList& news) {
    awards.clear();
    for (const ResponseAwardListItem& item : news.get_awards())
        if (auto award = make_award(item))
            awards.push_back(std::move(award));

    // The list goes out before the flag, so whoever reacts to the flag can already have the new
    // awards.
    awardListChanged(awards);
    newAwardStateChanged(hasNewAward());
}

bool AwardsManager::hasNewAward() const {
    return std::any_of(awards.begin(), awards.end(),
        [](const auto& award) { return award->openState == AwardOpenState::open; });
}

// The cell shares ownership of the award, which therefore outlives its removal from the list for
// as long as the cell is kept.
AwardCellInfo AwardsManager::createAwardCellInfo(const std::shared_ptr<const Award>& award) const {
    NameAndIcon look = name_and_icon(*award);
    return {award, std::move(look.name), std::move(look.icon), describe(*award)};
}

std::string AwardsManager::describe(const Award& award) const {
    const int type = static_cast<int>(award.type), param = value_at(award.params, 0);
    // Type 9 with a first parameter of 3 reads row 3 of type 9. Type 2 with the same parameter
    // reads row 1, and the 3 goes into the text below.
    const AwardDesc& row = module.getAwardDesc(type, contains(rowByParam, type) ? param : 1);
    // An award that is not open yet has a text of its own, which announces it.
    const std::string& desc = award.openState == AwardOpenState::notOpen ? row.advance_desc : row.desc;

    if (contains(paramInText, type))
        return cut_utf8(text_format(desc, param), descBytes);
    return contains(describedByTitle, type) ? award.title : desc;
}

void AwardsManager::requestAward(long long awardId, std::function<void(int ret)> onReply) {
    post<ResponseAward>("/award/request_award", RequestAward().set_award_id(awardId),
        LogPlace("AwardsManager"), [this, onReply = std::move(onReply)](ResponseAward& reply) {
            // The list is changed before onReply runs, so the caller already sees it without the
            // award. onReply also gets the codes that change nothing, and can tell the player
            // about them.
            applyReply(reply);
            call_copy(onReply, reply.get_ret());
            newAwardStateChanged(hasNewAward());
            client().getWorldBroadcast()->onCoinBarRefresh();
        });
}

// A collected award brings its pets and leaves the list; a deleted one just leaves it. With any
// other code the award stays and can be requested again.
void AwardsManager::applyReply(const ResponseAward& reply) {
    if (reply.get_ret() == ResponseAward::collected)
        gain_pets(reply.get_pets());
    else if (reply.get_ret() != ResponseAward::deleted)
        return;

    const long long id = reply.get_award_id();
    // Fired while the award is still in the list, so a listener can look it up by its id.
    awardRemoved(id);
    awards.remove_if([id](const auto& award) { return award->id == id; });
}

} // namespace qelvo
