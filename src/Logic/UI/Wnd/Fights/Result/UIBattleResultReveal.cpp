// The rewards of a won fight, shown in stages: the cards, a new level, the pets, and at last the buttons.

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Random.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Managers/RoleUpgradeManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"

namespace qelvo {

namespace {

constexpr float quickSeconds = 0.05f;
constexpr int extraIconTag = 0, extraCounterTag = 1;

/// One card of the pet face.
struct NpcShow {
    /// Why the player got it. Each is the tag of the first card's mark; the other cards' follow.
    enum Mark : int { none = 0, vip = 6, star = 12, buff = 18, afterLast = 24 };

    std::shared_ptr<Npc> pet;
    int count = 1;
    Mark mark = none;
};

// The order decides what is seen, since showPetCards takes only the first six entries: pets come
// before materials, and within each, plain ones before marked ones. With five pets and three
// materials, two materials get no card.
std::vector<NpcShow> pets_of(const ResponseMissionReward& reward) {
    std::vector<NpcShow> shows;
    const auto addPets = [&shows](const std::vector<ResponseMissionRewardPet>& pets, NpcShow::Mark mark) {
        for (const ResponseMissionRewardPet& pet : pets)
            shows.push_back({display_pet(pet.get_type_id(), pet.get_level()), 1, mark});
    };
    const auto addMaterials = [&shows](const std::vector<MaterialInfo>& materials, NpcShow::Mark mark) {
        for (const MaterialInfo& material : materials)
            shows.push_back({display_pet(material.get_type_id()), material.get_count(), mark});
    };

    addPets(reward.get_pets(), NpcShow::none);
    addPets(reward.get_star_pets(), NpcShow::star);
    addPets(reward.get_vip_pets(), NpcShow::vip);
    addPets(reward.get_buff_pets(), NpcShow::buff);
    addMaterials(reward.get_material(), NpcShow::none);
    addMaterials(reward.get_star_material(), NpcShow::star);
    return shows;
}

} // namespace

// prepareCards goes first because it sets petCardCount back to 0 and showPetCards then fills it.
// startReveal comes last because it reads that count for the turn button.
void UIBattleResult::showRewards() {
    prepareCards();
    showPetCards();
    prepareStarExtra();
    showNewBuffs();
    chooseAdvisor();

    if (reward.___exist("reputation"))
        client().reputationManager.showReputationReward(
            reward.get_reputation().get_type_id(), reward.get_reputation().get_value());
    release_title_news(true);
    startReveal();
}

void UIBattleResult::prepareCards() {
    panelFlip.initNode(awards.node->getChildByTag(0), awards.node->getChildByTag(1));
    cards.setReward(reward);
    hide_children(*layerSum);
    layerAwardOther->setVisible(false);
    petCardCount = 0;

    // After a replay the character has the experience already.
    const int gained = client().getFightManager()->isReplay() ? 0 : cards.total(RewardCards::expSide);
    levels = LevelChange::by(reward);
    show_experience(*progressBar, *labLv, *labLvAdd, gained, levels);
}

void UIBattleResult::showPetCards() {
    const std::vector<NpcShow> shows = pets_of(reward);
    petCardCount = static_cast<int>(std::min(shows.size(), std::size(petCards)));

    // The marks lie in three blocks of six tags, one tag per card: 6 to 11, 12 to 17 and 18 to 23.
    // They are hidden first so that none stays from an earlier result. The loop below shows mark +
    // i, so a star reward on the third card uses 12 + 2 = 14.
    for (int tag = NpcShow::vip; tag < NpcShow::afterLast; ++tag)
        show_child(*layerAwardPet, tag, false);

    for (int i = 0; i < std::ssize(petCards); ++i) {
        petCards[i]->setVisible(i < petCardCount);
        if (i >= petCardCount)
            continue;

        petCards[i]->setPetInfo(shows[i].pet, shows[i].count);
        petCards[i]->setCardIdx(i);
        if (shows[i].mark != NpcShow::none)
            show_child(*layerAwardPet, shows[i].mark + i, true);
    }
}

/// Diamonds or VIP days; the days win when there are both.
void UIBattleResult::prepareStarExtra() {
    // Only loads the icon and sets the counter to run from 0 to the amount; showStarExtra starts
    // it. A second call overwrites the first, so the order of the two checks below is what gives
    // the days their precedence.
    const auto prepare = [this](int amount, const char* iconKey) {
        load_picture_key(
            dynamic_cast<engine::Sprite*>(layerAwardOther->getChildByTag(extraIconTag)), iconKey);
        if (auto* counter = dynamic_cast<UIJumpNumber*>(layerAwardOther->getChildByTag(extraCounterTag)))
            counter->setAllPara(0, amount, countSeconds, JUMP_UP);
    };

    if (reward.get_star_diamond() > 0)
        prepare(reward.get_star_diamond(), "MISSION_AWARD_DIAMOND");
    if (const int days = reward.get_star_vip_day(); days > 0) {
        appendTip(text("VIP_AWARD_DAYS_FORMAT", days));
        prepare(days, "MISSION_AWARD_VIP");
    }
}

void UIBattleResult::showNewBuffs() {
    static constexpr std::array<const char*, 5> keys = {
        nullptr, "BUFF_GET_CHARACTER_EXP", "BUFF_GET_COIN", "BUFF_GET_PET_DROP", "BUFF_GET_ADD_NPC_ABILITY"};
    if (!reward.___exist("new_buff_list"))
        return;

    layerBuff->setVisible(true);
    hide_children(*layerBuff);
    for (int tag = 0; const ResponseMissionBuff& buff : reward.get_new_buff_list()) {
        const char* key = value_at(keys, buff.get_buff_type());
        appendTip(key ? text(key, buff.get_value(), buff.get_count()) : "");

        // The tag moves on with each buff, whether or not an icon is found there, so buffs past
        // the last icon still get their words in the tip.
        if (auto* icon = dynamic_cast<UIMissionBuffIcon*>(layerBuff->getChildByTag(tag++)))
            icon->showBuff(buff_icon_type(buff.get_buff_type()), buff.get_value());
    }
}

void UIBattleResult::appendTip(const std::string& words) {
    // The cut at 255 applies to each addition, not to the whole label, which grows with every
    // call.
    labTip->setString(labTip->getString() + " " + cut_utf8(words, 255));
}

/// One of the team. Without any, the sprite keeps its picture.
void UIBattleResult::chooseAdvisor() {
    const std::vector<std::shared_ptr<Npc>> team = client().player.getFollowingPets();
    const int size = static_cast<int>(team.size());
    const int first = RandomNumberGenerator().between(0, std::max(size - 1, 0));

    // Starts at a random member and goes once round, so a null entry only passes the turn to the
    // next: with four pets and first at 2, the order is 2, 3, 0, 1. An empty team skips the loop.
    for (int i = 0; i < size; ++i) {
        if (const auto& pet = team[(first + i) % size]) {
            load_picture(sprMeizi, pet->getHalfPortrait());
            return;
        }
    }
}

void UIBattleResult::startReveal() {
    layerAwardBase->setVisible(true);
    set_visible({layerAwardPet, layerBtn, duel.node, advice.node}, false);
    btnTurn->setTouchEnabled(false);
    btnTurn->setVisible(petCardCount > 0); // else there is only one page

    revealStep = notBegun;
    advanceReveal();
}

// Moves one stage on and starts it; the stage calls back here when it is done. One with nothing to
// show calls at once, so without a new level or pets the end of the cards leads straight to the
// buttons.
void UIBattleResult::advanceReveal() {
    // Absorbs a late call: when a touch cuts the pet stage short, the timer set by revealPets may
    // still fire after the reveal has finished.
    if (revealStep >= revealed)
        return;

    switch (++revealStep) {
    case cardStage:
        layerColor->setVisible(true);
        labTip->setVisible(true);
        // The awards arrive after 0.4 seconds and set off the cards while the advisor, with 0.8
        // seconds, is still on the way.
        advisor.slideIn(slideOffset, 2 * slideSeconds);
        tasks.slideIn(-slideOffset, slideSeconds);
        awards.slideIn(-slideOffset, slideSeconds, [this] { revealCards(); });
        break;

    case levelStage:
        // With a new level the reveal goes on only from this callback; hurryReveal leaves the
        // stage alone.
        if (levels.changes())
            client().roleUpgradeManager.updateCurrentLevel(
                levels.before, levels.after, alive.only([this] { advanceReveal(); }));
        else
            advanceReveal();
        break;

    case petStage:
        if (petCardCount > 0)
            revealPets();
        else
            advanceReveal();
        break;

    default:
        showButtons(client().missionManager.getCurMissionType() == MissionType::common);
        // Steps past buttonStage to the closing value, so that the check at the top keeps further
        // calls from showing the buttons again.
        revealStep = revealed;
    }
}

/// The totals count up while their cards come. A second after the last card the reveal goes on.
void UIBattleResult::revealCards() {
    std::vector<engine::NodeAction*> steps;
    // Starts with the closing pause and adds the length of both groups: with cards of 1.2 and 0.8
    // seconds, the next stage begins after 3 seconds.
    float seconds = 1;
    for (const RewardCards::AwardTag side : {RewardCards::expSide, RewardCards::coinSide}) {
        engine::NodeAction* cardSteps = cards.reveal(side);
        const float duration = cardSteps->getDuration();
        // Placed before its cards and given their duration, so that number and cards run side by
        // side.
        steps.push_back(engine::call([this, side, duration] { showTotal(side, duration); }));
        steps.push_back(cardSteps);
        seconds += duration;
    }
    steps.push_back(engine::call([this] { showStarExtra(reward.get_star_vip_day() > 0); }));

    layerAwardCard->runAction(engine::sequence(steps));
    awards.node->after(seconds, [this] { advanceReveal(); });
}

void UIBattleResult::revealPets() {
    // Longer than the 0.4 seconds of the flip, so the buttons do not come while the panel is still
    // turning.
    constexpr float waitSeconds = 0.5f;

    layerAwardPet->setVisible(true);
    btnTurn->setTouchEnabled(true);
    panelFlip.runAction(slideSeconds);
    after(waitSeconds, [this] { advanceReveal(); });
}

void UIBattleResult::showTotal(RewardCards::AwardTag side, float seconds) {
    // Caption and number are neighbours in layerSum: tags 0 and 1 for experience, 2 and 3 for
    // coins.
    const int captionTag = side == RewardCards::expSide ? 0 : 2;
    show_child(*layerSum, captionTag, true);
    show_child(*layerSum, captionTag + 1, true);
    count_up(
        dynamic_cast<UIJumpNumber*>(layerSum->getChildByTag(captionTag + 1)), cards.total(side), seconds);
}

void UIBattleResult::showStarExtra(bool visible) {
    layerAwardOther->setVisible(visible);
    if (auto* counter = dynamic_cast<UIJumpNumber*>(layerAwardOther->getChildByTag(extraCounterTag)))
        counter->startJump();
}

// A touch counts in two stages only. During the pets it just ends the wait; during the cards it
// brings the panels and totals to their final state, and the next stage starts once the awards are
// in place.
void UIBattleResult::hurryReveal() {
    if (revealStep == petStage)
        return advanceReveal();
    if (revealStep != cardStage)
        return;

    advisor.slideHome(quickSeconds);
    tasks.slideHome(quickSeconds);
    awards.slideHome(quickSeconds, [this] { advanceReveal(); });

    // The queued steps have to stop before the cards are finished, or they would go on revealing
    // cards and restarting the totals afterwards.
    layerAwardCard->stopAllActions();
    cards.finish();
    showTotal(RewardCards::expSide, 0);
    showTotal(RewardCards::coinSide, 0);
    showStarExtra(reward.get_star_diamond() > 0);
}

} // namespace qelvo
