/*
 * Carries the server's carnival news into the objects that CarnivalManager holds, then raises
 * their events. Each apply stores the new values first and announces them afterwards, so that
 * listeners read the new state. Common carnivals are described by two messages, settings and
 * progress; each takes a copy of what is known, changes its own part and stores the copy again.
 * Badges go through CarnivalEnter, which finds carnivals only in the list it was given last.
 */
#include "Logic/Carnival/CarnivalNotifications.h"

#include "Foundation/TextFormat.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Carnival/CarnivalCommon.h"
#include "Logic/Carnival/CarnivalDaily.h"
#include "Logic/Carnival/CarnivalSignIn.h"
#include "Logic/Carnival/CarnivalStam.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

CarnivalManager& carnivals() {
    return *client().getCarnivalManager();
}

CarnivalEnter& entries() {
    return *carnivals().getCarnivalEnterInstance();
}

/// What is known of a common carnival so far, to be changed and stored again.
CarnivalCommonInfo known_info(int typeId, long long id) {
    // A carnival not met before starts from defaults. For a known one, settings keep the
    // unreceived awards and progress keeps the pictures and cells, as neither message replaces the
    // whole record.
    const CarnivalCommonInfo* known = carnivals().get<CarnivalCommon>().getCarnivalCommonInfoById(typeId, id);
    CarnivalCommonInfo info = known ? *known : CarnivalCommonInfo();
    // Needed for a new record, since store builds its key from these two fields.
    info.type_id = typeId;
    info.id = id;
    return info;
}

void store(const CarnivalCommonInfo& info) {
    carnivals().get<CarnivalCommon>().addCarnivalCommonInfo({info.type_id, info.id}, info);
}

std::vector<AwardUIInfo> preview_of(const CarnivalCommonReward& reward) {
    std::vector<AwardUIInfo> preview;
    const auto add = [&preview](AwardKind kind, int amount, const char* image, std::string words) {
        preview.push_back({{kind, amount}, image_path(image), std::move(words)});
    };

    preview_amount(preview, AwardKind::coin, reward.get_coin());
    preview_amount(preview, AwardKind::diamond, reward.get_diamond());
    preview_amount(preview, AwardKind::vp, reward.get_vp());
    preview_amount(preview, AwardKind::sp, reward.get_sp());
    preview_amount(preview, AwardKind::cp, reward.get_cp());
    preview_amount(preview, AwardKind::credit, reward.get_credit());
    // Level 0 means that the reward has no VIP level, so it gets no entry.
    if (const int level = reward.get_vip(); level >= 1)
        add(AwardKind::vipLevel, level, "AWARD_VIP_LEVEL", text("VIP_LEVEL", level));

    for (const CarnivalCommonRewardPet& pet : reward.get_pets()) {
        preview.push_back(pets_entry(pet.get_type_id(), pet.get_count(), pet.get_level()));
        // The amount is set to the number of pets here, whatever pets_entry has put there.
        preview.back().award.amount = pet.get_count();
    }
    if (reward.get_random_pet() == 1)
        add(AwardKind::randomPet, 1, "SPR_UNKNOW_NPC_ICON", text("RAMDOM_PET", 1));

    preview_amount(preview, AwardKind::heroExp, reward.get_hero_exp());
    // A series that belongs to no known kind is left out of the preview; the same goes for the
    // buffs below.
    for (const CarnivalCommonRewardDesigExp& gain : reward.get_desig_exp())
        if (const AwardKind kind = award_kind_of_series(gain.get_series_id()); kind != AwardKind::none)
            add(kind, gain.get_exp(),
                kind == AwardKind::desigExpPve ? "AWARD_DESIG_EXP_PVE" : "AWARD_DESIG_EXP_PVP",
                text_format("+%d", gain.get_exp()));
    // Buff values are shown as percentages: a value of 20 reads "20%".
    for (const CarnivalCommonRewardBuff& buff : reward.get_buffs())
        if (const AwardKind kind = award_kind_of_buff(buff.get_buff_type()); kind != AwardKind::none)
            add(kind, buff.get_value(), award_image_key(kind), text_format("%d%%", buff.get_value()));
    return preview;
}

} // namespace

void NotificationSignIn::apply(SignInNotification& news) {
    CarnivalSignIn& signIn = carnivals().get<CarnivalSignIn>();
    // Month, day and today's sign must be set before openRequested, because openSignInWnd decides
    // by them through canSignToday.
    signIn.setMonth(news.get_month());
    signIn.setDay(news.get_day());
    // A negative count would make getResignInTime promise more days than the table of prices has,
    // so it becomes 0.
    signIn.setExtraSignCount(std::max(news.get_extra_sign_count(), 0));
    signIn.setTodaySign(news.get_today_sign() != 0);

    // After a return to the foreground, this news is what brings up the window. The flag is
    // cleared by openSignInWnd a frame later, so ordinary updates don't ask for it again.
    if (signIn.getAppResume())
        signIn.openRequested();
    signIn.signDataChanged();
}

void NotificationCarnivalList::apply(CarnivalListNotification& news) {
    // News without the field leaves the lists as they are, whereas an empty list that is present
    // removes all carnivals.
    if (!news.___exist("carnival_list"))
        return;

    // The size before each push numbers the carnivals 0, 1, 2 in the order sent. The hasAward flag
    // isn't filled in, so it starts as false and later news has to set it.
    std::vector<CarnivalListInfor> list;
    for (const CarnivalList& carnival : news.get_carnival_list())
        list.push_back({
            .type_id = carnival.get_type_id(),
            .sort_level = carnival.get_sort_level(),
            .enter_id = carnival.get_enter_id(),
            .index = static_cast<int>(list.size()),
            .id = carnival.get_id(),
            .open = carnival.get_open() != 0,
            .wnd_name = carnival.get_wnd_name(),
            .icon = carnival.get_icon(),
        });

    entries().setCarnivalList(list);
    entries().carnivalListChanged();
    client().player.getPets().refreshPetRelatedHints();
}

void NotificationCarnivalSettings::apply(CarnivalCommonNotification& news) {
    for (const CarnivalCommonSettings& settings : news.get_settings()) {
        CarnivalCommonInfo info = known_info(settings.get_type_id(), settings.get_id());
        info.left_pic = settings.get_left_pic();
        info.title_pic = settings.get_title_pic();
        // The time is optional; if it is absent, the one stored before remains.
        if (settings.___exist("time"))
            info.time = settings.get_time();

        // Cells are built anew rather than added to, so repeated settings don't double them. Their
        // earlier progress goes with them.
        info.cells.clear();
        for (const CarnivalCommonTargets& target : settings.get_targets())
            info.cells.push_back({.desc = target.get_desc(),
                .target = target.get_target(),
                .awards = preview_of(target.get_reward())});
        store(info);
    }
}

void NotificationCarnivalProgress::apply(CarnivalProgressNotification& news) {
    for (const CarnivalProgress& progress : news.get_progresses()) {
        CarnivalCommonInfo info = known_info(progress.get_type_id(), progress.get_id());
        info.unreceived = progress.get_unreceived();
        // A carnival has one progress, which all its cells share: at 30, the cells with targets 10
        // and 50 both hold 30. If the settings haven't come yet there are no cells to fill.
        for (CarnivalCommonCellInfo& cell : info.cells)
            cell.progress = progress.get_progress();

        // With nothing left to claim the badge stays as it is, until the next list.
        if (!info.unreceived.empty())
            entries().updateCarnivalAwardState(
                info.type_id, info.id, info.hasAwardAt(progress.get_progress()));
        store(info);
    }

    // Raised once after the loop, when every carnival of the message is stored, rather than once
    // for each.
    carnivals().get<CarnivalCommon>().progressChanged();
    entries().awardStateChanged();
}

void NotificationCarnivalStam::apply(StamCarnivalNotification& news) {
    CarnivalStam& gift = carnivals().get<CarnivalStam>();
    // An amount of 0 means that there is no gift now, so the same message both offers and
    // withdraws it.
    const bool available = news.get_vp() != 0;

    gift.setStamValue(news.get_vp());
    gift.setCarnivalStamState(available ? CarnivalStamState::available : CarnivalStamState::waiting);
    // The value and the state are set by now, so listeners of activated can read them. A
    // withdrawal raises only stateChanged.
    if (available)
        gift.activateCarnivalStam();

    // The gift is found by its window's name, so each carnival in the lists that uses this window
    // gets the same badge.
    entries().updateCarnivalAwardState("carnival_stam", available);
    gift.stateChanged();
}

void NotificationDailyCarnival::apply(DailyCarnivalNotification& news) {
    CarnivalDaily& daily = carnivals().get<CarnivalDaily>();
    // Each part is optional, and what is absent keeps its value: news with only the credit leaves
    // the box and the dailies alone.
    if (news.___exist("daily_carnival_box_id"))
        daily.setBoxID(news.get_daily_carnival_box_id());
    if (news.___exist("daily_carnival_box_credit"))
        daily.setCurrentCredit(news.get_daily_carnival_box_credit());
    if (news.___exist("unreceived"))
        daily.setUnreceivedBox(news.get_unreceived());
    if (news.___exist("daily_carnivals"))
        daily.setCurrentDailys(news.get_daily_carnivals());

    daily.dataChanged();
    // Asked after the setters, so the answer reflects this news. The main entry is marked for as
    // long as the dailies aren't finished.
    client().getWorldBroadcast()->onCarnivalEntryAward(
        CarnivalEnter::mainEntry, !daily.isFinishDailyCarnival());
}

} // namespace qelvo
