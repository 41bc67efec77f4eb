#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UIControlButton;
class UIMainMenu;
class UITaskBag;

/// The main screen's buttons. They lie over the island map and over the street map alike, and lead from one
/// to the other. What misses them reaches the map.
class UIBasecamp : public UIWndBase {
public:
    UIBasecamp();

    bool isMenuFold() const;

    void onLoaded() override;
    void onEnter() override;
    void onShow() override;
    void onHide() override;

private:
    /// What lies below the buttons.
    enum class Below { island, streets, chapter };
    /// A button that is there only while it has something to give.
    struct Gift {
        engine::Node* group = nullptr;
        UIControlButton* button = nullptr;
        engine::Node* sparkles = nullptr;
    };

    void followChapters();
    void refreshUI();
    void showButtonsFor(Below place);
    void updateConquerTime(int seconds);
    void showConquerTime(const std::string& time);

    void offer(const Gift& gift, bool there);
    /// Either gift pulses and sparkles while it is there.
    static void runRewardBtnAction(const Gift& gift, bool on);
    void showFirshChargeHint();
    void adjustBtnPosition();

    void chageTaskBagState();
    void turnTaskArrow(float seconds);
    /// A chapter in which there is nothing to do sparkles: the way back is the way on.
    void markIdleChapter();
    /// Points to the way back, since the task that the player chose is on another island.
    void missionEffect();

    void onClickBtnWorld();
    void onClickBtnCastle();
    void onClickBtnFirstCharge();

    engine::LabelTTF* lblTime = nullptr;
    engine::Node* sprTimeShade = nullptr; // behind lblTime, in layouts that have it
    engine::LabelTTF* lblFilter = nullptr;
    UIControlButton* btnNextBatch = nullptr;
    UIControlButton* btnWorld = nullptr;
    UIControlButton* btnCastle = nullptr;
    engine::Sprite* sprCastle = nullptr;    // on btnCastle: to the base camp
    engine::Sprite* sprBack = nullptr;      // on btnCastle: out of the chapter
    engine::Sprite* sprWorldBack = nullptr; // the ring around both big buttons
    engine::Node* layerGpsSearch = nullptr;
    engine::Node* layerTask = nullptr;
    UITaskBag* taskBag = nullptr;
    engine::Sprite* sprTaskBagArrow = nullptr;
    engine::Sprite *sprWorld = nullptr, *sprNewMessage = nullptr; // decoration, in layouts that have it
    UIMainMenu* mainMenu = nullptr;
    Gift award, firstCharge;
    engine::Node* giftPlaces[2] = {};

    Below below = Below::island;
    int chapter = -1; // the one that is open
};

} // namespace qelvo
