#pragma once

#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Logic/UI/Ctrl/Missions/RewardDisplay.h"
#include "Logic/UI/Motion/UIFlipCards.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Fights/Result/RewardCards.h"

namespace qelvo {

class UIDiamondButton;
class UIMissionStarbar;
class UIPetLotteryResultCard;
class UITaskBag;

/// "battle_result": how the fight has ended and what it has brought, or advice for the next try. Its first
/// argument is the Kind; a mission adds its chapter, section and type.
///
/// Rewards are revealed in stages, which a touch hurries. The window has to open before the character gains
/// the experience.
class UIBattleResult : public UIWndBase {
public:
    enum Kind : long long { mission = 1, conquest, legionPlayer, legionLeader, worldBoss };

    UIBattleResult();

    void setMissionReward(const ResponseMissionReward& won);
    void setConquerReward(bool win);
    void setLegionWarReward(bool win);

    void onLoaded() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    enum class ResultMode { nothing, reward, duel };
    enum RevealStep : int { notBegun = -1, cardStage, levelStage, petStage, buttonStage, revealed };

    /// A node that slides in, and where it rests.
    struct Panel {
        engine::Node* node = nullptr;
        engine::Point place;

        /// From one side, `away` points from its place.
        void slideIn(float away, float seconds, std::function<void()> then = {}) const;
        void slideHome(float seconds, std::function<void()> then = {}) const;
    };

    static constexpr float slideOffset = 600, slideSeconds = 0.4f, countSeconds = 0.5f;

    void onShow() override;
    void openForConquest();
    void openForLegionWar(bool againstLeader);
    void openForWorldBoss();
    void showWinOrLoss(bool win, int stars);
    void blinkStar(int stars);
    void showButtons(bool withRestart);

    // Losses and duels.
    void showLoss();
    void showAdvice();
    void showAdvisorForLoss();
    void showDuelValues(bool withThirdValue);

    // The reveal: UIBattleResultReveal.cpp
    void showRewards();
    void prepareCards();
    void showPetCards();
    void prepareStarExtra();
    void showNewBuffs();
    void chooseAdvisor();
    void appendTip(const std::string& words);
    void startReveal();
    void advanceReveal();
    void revealCards();
    void revealPets();
    void showTotal(RewardCards::AwardTag side, float seconds);
    void showStarExtra(bool visible);
    void hurryReveal();

    // The buttons: UIBattleResultButtons.cpp
    void refreshFightAgain();
    void refreshRestartForCommon(int vpCost);
    void refreshRestartForActivity(int vpCost);
    void onBtnOk();
    void onBtnRestart();
    void onBtnReplay();
    void onBtnTurn();
    void onBattleFailToStrategy();
    void leaveFor(const char* window, long long argument = 0);

    engine::Node* sprWin = nullptr;
    engine::Node* sprLose = nullptr;
    UIStyleLabelTTF* labTip = nullptr;
    UIMissionStarbar* starBar = nullptr;
    engine::Node* layerColor = nullptr;
    engine::Sprite* sprMeizi = nullptr; // the advisor
    UITaskBag* taskBag = nullptr;
    Panel advisor, tasks, awards, duel, advice;

    // The two faces of the award panel.
    engine::Node* layerAwardBase = nullptr;
    engine::Node* layerAwardCard = nullptr;
    engine::Node* layerSum = nullptr;
    engine::Node* layerAwardOther = nullptr;
    engine::Node* layerBuff = nullptr;
    UINpcExpBar* progressBar = nullptr;
    engine::Node* layerProgress = nullptr;
    engine::Node* sprProgress = nullptr;
    engine::Node* lblValue = nullptr;
    engine::LabelTTF* labLv = nullptr;
    engine::LabelTTF* labLvAdd = nullptr;
    engine::Node* layerAwardPet = nullptr;
    UIPetLotteryResultCard* petCards[6] = {};
    RewardCards cards;
    UIFlipCards panelFlip;

    engine::Node* layerAwardSL = nullptr;
    engine::Node* layerFatherAward = nullptr;
    UILabelTTF* lblFirstAward = nullptr;
    UILabelTTF* lblSecondAward = nullptr;

    engine::Node* layerBtn = nullptr;
    UIControlButton* btnTurn = nullptr;
    UIControlButton* btnReplay = nullptr;
    UIControlButton* btnRestart = nullptr;
    UIControlButton* btnReturn = nullptr;
    UIDiamondButton* btnCostDiamond = nullptr; // kept ready, never shown
    enum Advice { skills, strategy, upgrade, petList, adviceCount };
    UIControlButton* adviceButtons[adviceCount] = {};
    engine::Sprite* advicePictures[adviceCount] = {};

    ResultMode mode = ResultMode::nothing;
    bool noStrategy = false; // there are no videos of such a fight
    int chapterId = 1;
    int sectionId = 1;

    ResponseMissionReward reward;
    int revealStep = notBegun;
    int petCardCount = 0;
    LevelChange levels;
    double shownAt = 0, tappedAt = 0; // "Fight again", by the engine's clock

    std::string opponentLine;
    int firstValue = 0, secondValue = 0, thirdValue = 0; // of a duel
};

} // namespace qelvo
