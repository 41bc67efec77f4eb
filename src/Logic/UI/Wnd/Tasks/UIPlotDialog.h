#pragma once

#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

namespace qelvo::engine {
class ClipNode;
} // namespace qelvo::engine

namespace qelvo {

/// "plot_dialog": plays the PlotManager's dialogue between two black bars. With auto play each line is typed
/// out and goes on by itself; without, it stands until the player touches the screen.
class UIPlotDialog : public UIWndBase {
public:
    UIPlotDialog();

    void onLoaded() override { initUI(); }
    void onTouchEnded(engine::Touch& touch) override;

private:
    using Line = PlotManager::DialogInfo;

    /// A node that moves about, and the place that the layout gave it.
    template<class T> struct Placed {
        T* node = nullptr;
        engine::Point home;

        void goHome(engine::Point offset = {}) const { node->setPosition(home + offset); }
    };
    struct Speaker : Placed<engine::Sprite> {
        bool onLeft = false;
        int lastId = PlotManager::none;
    };

    void onShow() override;
    void onHide() override;
    void initUI();
    void resetUI();

    // The course of a dialogue.
    void startPlay();
    void playNext();
    void onFinished();
    void showAction();
    void hideAction();

    // One line. False when a speaker is unknown.
    bool play();
    void playMusic(const Line& line);
    void setBackground(const std::string& path);
    bool setSpearkerImage(const Speaker& speaker, int id, bool active);
    void presentSpeaker(Speaker& speaker, int id, bool active);
    void playEffects(const Line& line);
    void stopShaking();

    // Its text.
    void typeText();
    void changeDialogRect();
    void showAllText();
    void autoPlay();
    void updateAutoPlay();
    void onClickBtnAutoPlay();
    void onClickBtnSkip();

    Placed<engine::Node> blackTop, blackBottom, textArea;
    Placed<engine::Sprite> background;
    Speaker left, right;
    engine::Node* layerDark = nullptr;
    engine::Node* layerSpeaker = nullptr;
    engine::Node* layerFlash = nullptr;
    engine::LabelTTF* lblName = nullptr;
    UIStyleLabelTTF* lblContent = nullptr;
    engine::ClipNode* clipper = nullptr;
    engine::Sprite* sprAutoPlay = nullptr;
    engine::Sprite* sprCancelPlay = nullptr;
    engine::Sprite* sprSkip = nullptr;
    engine::Sprite* sprKeyContent = nullptr;
    UIControlButton* btnAutoPlay = nullptr;
    UIControlButton* btnSkip = nullptr;
    engine::Point sceneHome;

    std::vector<Line> lines;
    size_t index = 0;
    int typedCells = 0;
    bool allTextShown = false;
    bool finished = true;
    bool skipRequested = false;
    bool playsOwnMusic = false;
    VensoMenuCover menuCover;
};

} // namespace qelvo
