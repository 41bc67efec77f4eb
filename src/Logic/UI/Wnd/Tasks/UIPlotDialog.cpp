/*
 * Plays a dialogue line by line. startPlay() loads the lines and play() puts one on the screen:
 * music, background, two speakers, text and effects. typeText() then starts the typewriter or
 * shows the text at once; both ways end in showAllText(), which starts the wait for auto play. A
 * touch, the skip button or that wait leads to playNext(), which moves index on until onFinished()
 * slides the bars out and reports to the PlotManager. The flag finished ties this together: it
 * makes late calls of playNext() harmless and tells onHide() whether the end still has to be
 * reported.
 */
#include "Logic/UI/Wnd/Tasks/UIPlotDialog.h"

#include "Core/Represent/ActionShake.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/SceneNode.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/MusicManager.h"
#include "Logic/Managers/SoundManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr float barSeconds = 0.3f;
constexpr float speakerScaleSeconds = 0.1f, speakerSlideSeconds = 0.5f, listenerScale = 0.9f;
// showAllText() also tells by this colour who is listening, so it must differ from colors::white.
constexpr engine::Color3 listenerColor{64, 64, 64};
constexpr float textShift = 350; // to the left, when the right side speaks
constexpr float backgroundScale = 1.25f;
constexpr float autoPlaySeconds = 1, cellSeconds = 0.05f;
constexpr int mostTextLines = 4;

constexpr int shakeTag = 83'727'584, autoPlayTag = 65'858'479, hideTag = 25'151'631;
constexpr char typewriter[] = "changDialogRect";

enum MusicState { ownMusic = 1, earlierMusic = 2 };
enum MusicCommand { silence = 3, endSilence = 4 }; // in place of a track's id

PlotManager& plots() {
    return client().plotManager;
}

/// Reading takes as long in a fight that runs faster.
float real_seconds(float seconds) {
    // The scheduler multiplies time by its scale, so a wait is stretched by the same factor: at
    // double speed 0.05 becomes 0.1, which again passes in 0.05 real seconds.
    return seconds * engine::Director::instance().scheduler().getTimeScale();
}

engine::Node* running_scene() {
    return engine::Director::instance().getRunningScene();
}

void restore_music() {
    client().getMusicManager()->playLastBG(true);
    client().getSoundManager()->unMute(false);
}

} // namespace

UIPlotDialog::UIPlotDialog() {
    left.onLeft = true;

    bind("sprBcg", background.node);
    bind("layerBlackTop", blackTop.node);
    bind("layerBlackBottom", blackBottom.node);
    bindOptional("layerDark", layerDark);
    bind("sprSpeakerLeft", left.node);
    bind("sprSpeakerRight", right.node);
    bind("layerSpeaker", layerSpeaker);
    bind("layerText", textArea.node);
    bind("lblName", lblName);
    bind("lblContent", lblContent);
    bind("layerFlash", layerFlash);
    bind("sprAutoPlay", sprAutoPlay);
    bind("sprCancelPlay", sprCancelPlay);
    bind("sprSkip", sprSkip);
    bind("sprKeyContent", sprKeyContent);
    bindOptional("btnAutoPlay", btnAutoPlay);
    bind("btnSkip", btnSkip);
    bind("clipper", clipper);
    on("onClickBtnAutoPlay", &UIPlotDialog::onClickBtnAutoPlay);
    on("onClickBtnSkip", &UIPlotDialog::onClickBtnSkip);
}

void UIPlotDialog::initUI() {
    // goHome() counts its offsets from these places, so they are read before anything has moved a
    // node.
    const auto keepHomes = [](auto&... placed) { ((placed.home = placed.node->getPosition()), ...); };
    keepHomes(blackTop, blackBottom, textArea, background, left, right);
    if (const engine::Node* scene = running_scene())
        sceneHome = scene->getPosition();

    updateAutoPlay();
    registerListenEvent(plots().resumeEvent, [this] {
        updateAutoPlay();
        if (!finished)
            typeText(); // anew: something has lain over it
    });
}

void UIPlotDialog::onShow() {
    menuCover.set(true);
    startPlay();
}

void UIPlotDialog::onHide() {
    resetUI();
    menuCover.set(false);

    // Closed from outside: the story has to go on, but not in the middle of a change of scene.
    if (!std::exchange(finished, true)) {
        // The timer captures nothing of the window, which may be gone by then. If the window is
        // opening again, the story is left to it.
        Application::getSingleton().setTimeout(FPS(0), [] {
            if (!client().uiSystem.isWndOpening("plot_dialog"))
                plots().plotFinished();
        });
    }
}

void UIPlotDialog::resetUI() {
    if (std::exchange(playsOwnMusic, false))
        restore_music();
    for (engine::Sprite* picture : {background.node, left.node, right.node})
        clear_picture(picture);
    for (const auto& part : {blackTop, blackBottom, textArea})
        part.goHome();
    stopShaking();
}

// The course of a dialogue

void UIPlotDialog::startPlay() {
    // A hide left over from the dialogue before would close the window in the middle of this one.
    stopActionByTag(hideTag);
    index = 0;
    skipRequested = false;

    // play() reads lines[0], so a successful load must bring at least one line. An unknown speaker
    // in that line counts as a failed start, too.
    finished = !plots().getDialogsByID(plots().getPlotId(), lines) || !play();
    if (!finished)
        return showAction();
    hide(); // first: the next dialogue may follow at once
    plots().plotFinished();
}

void UIPlotDialog::onTouchEnded(engine::Touch&) {
    if (allTextShown)
        playNext();
    else
        showAllText();
}

// The request stays set until the dialogue ends: once a key line has stopped the skipping, a plain
// touch goes on to the next key line.
void UIPlotDialog::onClickBtnSkip() {
    skipRequested = true;
    playNext();
}

// The wait for auto play can still tick while the bars slide out; finished keeps it from ending
// the dialogue twice.
void UIPlotDialog::playNext() {
    if (finished)
        return;

    ++index;
    if (skipRequested)
        while (index + 1 < lines.size() && !lines[index].keyLine)
            ++index;
    // Who skips doesn't see the last line, even a key line.
    const size_t end = skipRequested ? lines.size() - 1 : lines.size();
    if (index >= end || !play())
        onFinished();
}

// finished is set first, so that onHide() doesn't report the end again. hideAction() comes before
// plotFinished(): should that start the next dialogue at once, startPlay() can call the delayed
// hide off. The other way round, the hide would close the new dialogue.
void UIPlotDialog::onFinished() {
    finished = true;
    skipRequested = false;
    unschedule(typewriter);
    hideAction();
    plots().plotFinished();
}

// Runs after play(), so with auto play the first line is already being typed while its layers are
// still hidden.
void UIPlotDialog::showAction() {
    layerSpeaker->setVisible(false);
    textArea.node->setVisible(false);
    for (const auto& [bar, outward] : {std::pair(blackTop, 1.f), std::pair(blackBottom, -1.f)}) {
        bar.node->stopAllActions();
        bar.goHome({0, outward * bar.node->getContentSize().height});
        bar.node->runAction(engine::move_to(barSeconds, bar.home));
    }
    // On a bar, so that a dialogue which ends sooner calls it off.
    blackTop.node->after(barSeconds, [this] {
        layerSpeaker->setVisible(true);
        textArea.node->setVisible(true);
    });
}

// Stopping the bars' actions also drops the delayed call from showAction(), which would otherwise
// show the text again.
void UIPlotDialog::hideAction() {
    background.node->setVisible(false);
    layerSpeaker->setVisible(false);
    textArea.node->setVisible(false);
    for (const auto& [bar, outward] : {std::pair(blackTop, 1.f), std::pair(blackBottom, -1.f)}) {
        const engine::Point away{0, outward * bar.node->getContentSize().height};
        bar.node->stopAllActions();
        bar.node->runAction(engine::move_to(barSeconds, bar.home + away));
    }
    after(barSeconds, [this] { hide(); })->setTag(hideTag);
}

// One line

bool UIPlotDialog::play() {
    const Line& line = lines[index];
    const bool leftSpeaks = line.position == 0;
    playMusic(line);
    setBackground(line.background);
    // Both pictures come before presentSpeaker(), because setSpearkerImage() stops the node's
    // actions and would end a slide that had just begun.
    if (!setSpearkerImage(left, line.leftSpeaker, leftSpeaks) ||
        !setSpearkerImage(right, line.rightSpeaker, !leftSpeaks))
        return false;

    sprSkip->setVisible(!line.keyLine);
    sprKeyContent->setVisible(line.keyLine);
    btnSkip->setEnabled(!line.keyLine);
    presentSpeaker(left, line.leftSpeaker, leftSpeaks);
    presentSpeaker(right, line.rightSpeaker, !leftSpeaks);

    const bool narration =
        line.leftSpeaker == PlotManager::narrator && line.rightSpeaker == PlotManager::narrator;
    // The offset is 0 when the left side speaks, -350 when the right side does, and -175, halfway,
    // when both are the narrator.
    textArea.goHome({narration ? -textShift / 2 : leftSpeaks ? 0 : -textShift, 0});
    std::string words = line.content;
    plots().replaceTitle(words);
    lblContent->setString(words);
    playEffects(line);

    updateAutoPlay();
    // Comes last: without auto play it goes straight to showAllText(), which cuts the slides short
    // and reads the speakers' colours set above.
    typeText();
    return true;
}

// The empty stencil covers the whole text. The wait of the line before has to stop, or it could go
// on while this line is still being typed.
void UIPlotDialog::typeText() {
    typedCells = 0;
    allTextShown = false;
    clipper->setStencil({});
    stopActionByTag(autoPlayTag);
    if (plots().isAutoPlay())
        schedule(typewriter, real_seconds(cellSeconds), [this](float) { changeDialogRect(); });
    else
        showAllText();
}

// musicState is asked first; a line with neither a state nor a command leaves music and sounds as
// they are. playsOwnMusic tells resetUI() that there is a track to take back.
void UIPlotDialog::playMusic(const Line& line) {
    MusicManager& music = *client().getMusicManager();
    SoundManager& sounds = *client().getSoundManager();

    if (line.musicState == earlierMusic) {
        playsOwnMusic = false;
        restore_music();
    } else if (line.musicState == ownMusic) {
        playsOwnMusic = true;
        music.playBG(line.musicId, line.musicLoop, false);
        sounds.mute(false);
    } else if (line.musicId == endSilence) {
        music.unMute(false, false);
        sounds.unMute(false);
    } else if (line.musicId == silence) {
        music.mute(false, false);
        sounds.mute(false);
    }
}

void UIPlotDialog::setBackground(const std::string& path) {
    if (path == "hold")
        return;
    clear_picture(background.node);
    show_picture(background.node, path);
    background.node->setScale(backgroundScale);
}

// Fails for an id that the PlotManager doesn't know. none is no failure: it just shows no picture.
// The narrator is looked up as well, for the name, but gets no picture either.
bool UIPlotDialog::setSpearkerImage(const Speaker& speaker, int id, bool active) {
    PlotManager::SpeakerInfo info;
    if (id != PlotManager::none && !plots().getSpeakerInfoByID(id, info))
        return false;

    const bool hasPicture = id != PlotManager::narrator && !info.imagePath.empty();
    speaker.node->stopAllActions();
    speaker.node->setVisible(hasPicture && load_picture(speaker.node, info.imagePath));
    speaker.node->setFlipX(speaker.onLeft);
    if (active)
        lblName->setString(id == PlotManager::player ? as_typed(info.name) : info.name);
    return true;
}

// A speaker slides in when the id on that side has changed: if 7 follows 7 the picture stays, if 9
// follows 7 it starts half a window further out.
void UIPlotDialog::presentSpeaker(Speaker& speaker, int id, bool active) {
    speaker.node->setAnchorPoint({0.5f, 0.5f});
    speaker.goHome();
    if (std::exchange(speaker.lastId, id) != id) {
        const float halfWindow = getContentSize().width / 2;
        speaker.goHome({speaker.onLeft ? -halfWindow : halfWindow, 0});
        speaker.node->runAction(engine::move_to(speakerSlideSeconds, speaker.home));
    }
    speaker.node->runAction(engine::scale_to(speakerScaleSeconds, active ? 1 : listenerScale));
    speaker.node->setColor(active ? colors::white : listenerColor);
}

void UIPlotDialog::playEffects(const Line& line) {
    layerFlash->stopAllActions();
    layerFlash->setVisible(line.flash);
    if (line.flash)
        layerFlash->runAction(engine::sequence({engine::fade_in(0.1f), engine::fade_out(0.5f)}));

    stopShaking();
    engine::Node* shaken = background.node->isVisible() ? background.node : running_scene();
    if (line.shake && shaken)
        shaken->runAction(ActionShake::create(real_seconds(1), 30, 10, {0, 1}))->setTag(shakeTag);
}

// The last shake may have run on either node, so both are stopped and put back; stopping alone
// would leave a node where the shake had just moved it.
void UIPlotDialog::stopShaking() {
    background.node->stopActionByTag(shakeTag);
    background.goHome();
    if (engine::Node* scene = running_scene()) {
        scene->stopActionByTag(shakeTag);
        scene->setPosition(sceneHome);
    }
}

// Its text

/// The typewriter: uncovers the text in cells as wide as the font is high.
void UIPlotDialog::changeDialogRect() {
    // Example: a width of 400, font size 20 and text 50 high give 21 cells per line and 2 lines,
    // each 25 high. With 25 cells typed, the first line is uncovered and 4 cells, 80 wide, of the
    // second.
    const auto [width, height] = clipper->getContentSize();
    const float cell = std::max(1.f, lblContent->getFontSize()),
                textHeight = lblContent->getStringSize().height;
    const int cellsPerLine = static_cast<int>(width / cell) + 1;
    // At least one line, as it is a divisor below. Higher text is split into four taller lines, so
    // that its whole height still gets uncovered: 130 at font size 20 gives 4 lines of 32.5.
    const int textLines = std::clamp(static_cast<int>(textHeight / cell), 1, mostTextLines);
    const float lineHeight = textHeight / static_cast<float>(textLines);

    const float fullHeight = static_cast<float>(typedCells / cellsPerLine) * lineHeight;
    const float typedWidth = static_cast<float>(typedCells % cellsPerLine) * cell;
    clipper->setStencil({{0, height - fullHeight, width, fullHeight},
        {0, height - fullHeight - lineHeight, typedWidth, lineHeight}});

    // Compares before it counts: with 2 lines of 21 cells, the step that finds 42 has uncovered
    // everything and ends the typing.
    if (typedCells++ >= cellsPerLine * textLines)
        showAllText();
}

void UIPlotDialog::showAllText() {
    for (const Speaker* speaker : {&left, &right}) {
        speaker->node->stopAllActions();
        speaker->goHome();
        // Its scaling has been cut short with its slide.
        speaker->node->setScale(speaker->node->getColor() == listenerColor ? listenerScale : 1);
    }
    allTextShown = true;
    unschedule(typewriter);
    typedCells = 0;
    clipper->removeStencil();

    // It asks until it may go on: the player or a popup may have paused the story.
    const auto goOn = [this] {
        if (plots().isAutoPlay())
            playNext();
    };
    // One wait at a time: another call for the same line starts it anew.
    stopActionByTag(autoPlayTag);
    runAction(engine::repeat_forever(
                  engine::sequence({engine::delay(real_seconds(autoPlaySeconds)), engine::call(goOn)})))
        ->setTag(autoPlayTag);
}

// Switching auto play on completes the line and restarts its wait, so it stays for a full second
// more. Switching it off lets a running typewriter finish.
void UIPlotDialog::autoPlay() {
    if (plots().isAutoPlay())
        showAllText();
}

void UIPlotDialog::updateAutoPlay() {
    sprCancelPlay->setVisible(plots().isAutoPlay());
    sprAutoPlay->setVisible(!plots().isAutoPlay());
}

void UIPlotDialog::onClickBtnAutoPlay() {
    plots().setAutoPlay(!plots().isAutoPlay());
    updateAutoPlay();
    autoPlay();
}

} // namespace qelvo
