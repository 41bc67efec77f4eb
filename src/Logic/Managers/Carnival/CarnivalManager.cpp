/*
 * Loads the carnival tables, hands out the object for each kind of carnival, and sends the
 * player's claims to the server. The reply to a claim runs through onAwardResponse, which shows
 * either a refusal or the award, and then passes the reply to the kind that its type id names. The
 * free functions before the class's methods each put one part of an award into a shared
 * RewardLines, which is shown once, when it is complete. Award, box and jump lookups find only
 * what initCarnivalData has read, so it has to run before them.
 */
#include "Logic/Managers/Carnival/CarnivalManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Core/Protocols/Post.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Award/RewardLines.h"
#include "Logic/Carnival/CarnivalDaily.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

// Pairs what the server answers to a refused claim with the key of the text for the player.
// onAwardResponse gives this list to toast_ret along with one more key, CARNIVAL_ERR_CONFIG. A new
// refusal needs a row here to get its own text.
constexpr RetText refusals[] = {
    {ResponseCarnivalAward::claimedBefore, "CARNIVAL_GOTTEN"},
    {ResponseCarnivalAward::notReached, "CARNIVAL_CONDITION"},
    {ResponseCarnivalAward::tooFewDiamonds, "NOT_ENOUGH_DIAMOND"},
    {ResponseCarnivalAward::noResignLeft, "CARNIVAL_NOT_ENOUGH_RESIGN_TIME"},
    {ResponseCarnivalAward::noDayLeft, "CARNIVAL_NOT_ENOUGH_SIGN_TIME"},
    {ResponseCarnivalAward::signedBefore, "CARNIVAL_SIGNED"},
    {ResponseCarnivalAward::closed, "CARNIVAL_CLOSE"},
    {ResponseCarnivalAward::vitalityFull, "VP_FULL"},
};

// The column holds groups of type, count and level. A group of 12, 1, 5 becomes one pet of type 12
// at level 5; a group of 12, 1 is too short and is skipped, while numbers after the third are
// ignored.
void read_pets(CarnivalAward& award, const TabRow& row, unsigned column) {
    for (const std::vector<int>& group : row.getArrays<int>(column))
        if (group.size() >= 3)
            award.pets.push_back({group[0], group[1], group[2]});
}

void parsePetAndMaterialAward(RewardLines& reward, const ResponseAwardData& award) {
    reward.pets(award.get_pet_list());
    reward.materials(award.get_material());
}

// Takes the hero's level and experience as the reply states them, rather than adding the gain to
// what the client has. Both must be at least 1, so a reply that leaves them at zero can't reset
// the hero, and a player without a hero is passed over.
void syncHeroExpAndLevel(const ResponseAwardData& award) {
    const std::shared_ptr<Npc>& hero = client().player.getCharacter().npc;
    if (hero && award.get_cur_hero_exp() >= 1 && award.get_cur_hero_level() >= 1)
        hero->upgrade(award.get_cur_hero_level(), award.get_cur_hero_exp());
}

void addResourceAward(RewardLines& reward, const ResponseAwardDesigExp& gain) {
    reward.titleExp(gain.get_series_id(), gain.get_exp());
}

// Buff types count from 1 and the keys from 0, so type 3 takes keys[2], the pet drop text. The
// order of the keys therefore has to follow the buff types. The index is used only when
// award_kind_of_buff knows the type, so a type added there needs a key here as well.
void addBuffAward(RewardLines& reward, const ResponseAwardBuff& buff) {
    constexpr const char* keys[] = {
        "TASK_GET_BUFF_EXP", "TASK_GET_BUFF_COIN", "TASK_GET_BUFF_PET_DROP", "TASK_GET_BUFF_ALL_ATTRI"};

    if (const AwardKind kind = award_kind_of_buff(buff.get_buff_type()); kind != AwardKind::none)
        reward.add({kind, buff.get_value()},
            text(keys[buff.get_buff_type() - 1], buff.get_count(), buff.get_value()));
}

void parseResourceAward(RewardLines& reward, const ResponseAwardData& award) {
    reward.amount(AwardKind::diamond, award.get_diamond(), "TASK_GET_DIAMOND");
    reward.amount(AwardKind::sp, award.get_sp(), "TASK_GET_SP");
    reward.amount(AwardKind::vp, award.get_vp(), "TASK_GET_VP");
    reward.amount(AwardKind::cp, award.get_cp(), "TASK_GET_CP");
    reward.amount(AwardKind::credit, award.get_credit(), "TASK_GET_CREDIT");
    reward.amount(AwardKind::coin, award.get_coin(), "TASK_GET_COIN");
    reward.amount(AwardKind::heroExp, award.get_hero_exp(), "TASK_GET_HERO_EXP");
    // The reply's level and experience matter only when the award gave hero experience; other
    // awards leave the hero as it is.
    if (award.get_hero_exp() >= 1)
        syncHeroExpAndLevel(award);

    for (const ResponseAwardDesigExp& gain : award.get_desig_exp())
        addResourceAward(reward, gain);
    for (const ResponseAwardBuff& buff : award.get_new_buff_list())
        addBuffAward(reward, buff);
}

// Collects everything in one RewardLines, so that an award of pets, coins and buffs is shown
// together. Pets and materials are added before the amounts, and titles and buffs come last.
void AwardResponseSuccess(const ResponseAwardData& award) {
    RewardLines reward;
    parsePetAndMaterialAward(reward, award);
    parseResourceAward(reward, award);
    reward.show();
}

} // namespace

// The index is the kind: each object sits at the number of its CarnivalType, and getCarnivalObject
// relies on that. A new kind needs the array in the header to grow with the enum.
CarnivalManager::CarnivalManager() {
    for (size_t i = 0; i < carnivals.size(); ++i)
        carnivals[i] = CarnivalSimpleFactory::createCarnival(static_cast<CarnivalType>(i));
}

// Tables

bool CarnivalManager::initCarnivalData() {
    // There is no null check here, so the factory has to return an object for each of the array's
    // numbers.
    for (const auto& carnival : carnivals)
        carnival->init();
    entries.init();

    // A missing award or box table doesn't stop the start; claims still work, and only the
    // previews or box pictures lack their data.
    loadAwardTable();
    loadAwardBox();
    return loadJumpWndName();
}

bool CarnivalManager::loadAwardTable() {
    // Static because the mapping from columns to members is the same for each load. The pets need
    // a reader of their own, since one cell holds several groups of numbers.
    static const auto fields = RowFields<CarnivalAward>()
                                   .col("carnival_award_id", &CarnivalAward::carnival_award_id)
                                   .col("coin", &CarnivalAward::coin)
                                   .col("diamond", &CarnivalAward::diamond)
                                   .col("vip_day", &CarnivalAward::vip_day)
                                   .col("sp", &CarnivalAward::sp)
                                   .col("vp", &CarnivalAward::vp)
                                   .col("cp", &CarnivalAward::cp)
                                   .col("credit", &CarnivalAward::credit)
                                   .col("certain_pet", read_pets);

    TabFile table;
    if (!check(table.open("common/settings/carnival/carnival_award/carnival_award.txt"),
            {"CarnivalManager", 98}))
        return false;

    // Cleared only once the file is open, so a failed reload keeps the awards read before. If two
    // rows share an id, the one read last stays.
    awards.clear();
    read_rows(table, fields, [this](CarnivalAward& award) { awards[award.carnival_award_id] = award; });
    return true;
}

bool CarnivalManager::loadAwardBox() {
    static const auto fields = RowFields<CarnivalBoxImg>()
                                   .col("box_type_id", &CarnivalBoxImg::box_type_id)
                                   .col("closed_image", &CarnivalBoxImg::closed_image)
                                   .col("opened_image", &CarnivalBoxImg::opened_image);

    TabFile table;
    if (!check(table.open("client/settings/carnival/carnival_box_type.txt"), {"CarnivalManager", 81}))
        return false;

    boxImages.clear();
    read_rows(table, fields, [this](CarnivalBoxImg& images) { boxImages[images.box_type_id] = images; });
    return true;
}

bool CarnivalManager::loadJumpWndName() {
    TabFile table;
    if (!check(table.open("client/settings/carnival/daily_carnival_jump.txt"), {"CarnivalManager", 67}))
        return false;

    // As with the other tables, the old entries go only after the new file has opened.
    jumpWindows.clear();
    table.forEach(
        [this](const TabRow& row) { jumpWindows[row.getInt("uid", 0)] = row.getString("wnd_name", ""); });
    return true;
}

bool CarnivalManager::getCarnivalAwardByID(CarnivalAward& award, int id) const {
    return copy_from(awards, id, award);
}

void CarnivalManager::getAwardInfos(int awardId, std::vector<AwardUIInfo>& preview) const {
    // Emptied before the lookup, so that an unknown id gives an empty preview and not the one of
    // the box looked at before.
    preview.clear();
    CarnivalAward award;
    if (!getCarnivalAwardByID(award, awardId))
        return;

    // Conquest points are paid but not shown.
    preview_amount(preview, AwardKind::coin, award.coin);
    preview_amount(preview, AwardKind::diamond, award.diamond);
    preview_amount(preview, AwardKind::vip, award.vip_day);
    preview_amount(preview, AwardKind::vp, award.vp);
    preview_amount(preview, AwardKind::sp, award.sp);
    preview_amount(preview, AwardKind::credit, award.credit);
    for (const CarnivalPet& pet : award.pets)
        preview_pets(preview, pet.type_id, pet.count, pet.level);
}

bool CarnivalManager::getCarnivalJumpWndName(std::string& name, int jumpId) const {
    return copy_from(jumpWindows, jumpId, name);
}

// Kinds and entries

CarnivalBase* CarnivalManager::getCarnivalObject(CarnivalType type) {
    // The unsigned index lets one comparison catch both ends: a kind of -1 turns into a huge
    // number and fails the check just as one past the last does.
    const auto index = static_cast<size_t>(type);
    return index < carnivals.size() ? carnivals[index].get() : nullptr;
}

CarnivalData CarnivalManager::getCarnivalData(CarnivalType type) {
    const CarnivalBase* carnival = getCarnivalObject(type);
    // A number that is no kind gets default data, so callers needn't test for null.
    return carnival ? carnival->getCarnivalData() : CarnivalData();
}

bool CarnivalManager::isFinishDailyCarnival() {
    return get<CarnivalDaily>().isFinishDailyCarnival();
}

void CarnivalManager::setCarnivalEnterAwardState(int enterId, bool hasAward) {
    // The state has to be stored before anyone is told. The hint for the main entry doesn't
    // receive hasAward but asks isEnterHaveAward again, and would otherwise see the old badge.
    // Other entries have no hint and go out as a broadcast with the new state.
    entries.setCarnivalEnterAwardState(enterId, hasAward);
    if (enterId == CarnivalEnter::mainEntry)
        client().getHintManager()->onRefreshHint(HintManager::carnivalAward);
    else
        client().getWorldBroadcast()->onCarnivalEntryAward(enterId, hasAward);
}

// Claims

void CarnivalManager::requestAward(const RequestCarnivalAward& request, OnEnd<ResponseCarnivalAward> onEnd) {
    // The callback holds a plain pointer to this manager, which therefore has to live until the
    // reply has come.
    post_command<ResponseCarnivalAward>(
        "/carnival/request_carnival_award", request, LogPlace("CarnivalManager"),
        [this](const ResponseCarnivalAward& reply) { onAwardResponse(reply); }, std::move(onEnd));
}

void CarnivalManager::redeemGiftCode(const std::string& code, OnEnd<ResponseCarnivalCDKey> onEnd) const {
    // Any result other than redeemed shows the same text, whatever the reason. The callback needs
    // nothing from the manager, which is why this method can be const.
    const auto apply = [](const ResponseCarnivalCDKey& reply) {
        toast(reply.get_ret() == ResponseCarnivalCDKey::redeemed ? "CDKEY_SUCCESS" : "CDKEY_FAIL");
    };
    post_command<ResponseCarnivalCDKey>("/carnival/request_cdkey", RequestCarnivalCDKey().set_cdkey(code),
        {"UISetting", 334, "operator()"}, apply, std::move(onEnd));
}

void CarnivalManager::onAwardResponse(const ResponseCarnivalAward& reply) {
    // The award is read and shown only when toast_ret reports no refusal.
    if (!toast_ret(reply.get_ret(), refusals, "CARNIVAL_ERR_CONFIG"))
        AwardResponseSuccess(reply.get_award());
    // Runs after a refusal too, so a kind has to look at the result itself before it counts a
    // claim as done. A type id without a kind ends here.
    if (CarnivalBase* carnival = carnivalOfServerType(reply.get_type_id()))
        carnival->onAwardResponse(reply);
}

// The server numbers carnivals in its own way, so its ids can't be cast to CarnivalType. Sign-in,
// daily and stamina have one id each, while a whole list of ids shares the common object. Any
// other id gives null.
CarnivalBase* CarnivalManager::carnivalOfServerType(int typeId) {
    switch (typeId) {
    case carnival_type_id::signIn:
        return getCarnivalObject(CarnivalType::signIn);
    case carnival_type_id::daily:
        return getCarnivalObject(CarnivalType::daily);
    case carnival_type_id::stamina:
        return getCarnivalObject(CarnivalType::stamina);
    default:
        const auto& common = carnival_type_id::common;
        const bool isCommon = contains(common, typeId);
        return isCommon ? getCarnivalObject(CarnivalType::common) : nullptr;
    }
}

} // namespace qelvo
