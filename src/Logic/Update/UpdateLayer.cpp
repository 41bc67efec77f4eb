#include "Logic/Update/UpdateLayer.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Update/UpdateManager.h"

namespace qelvo {

namespace {

constexpr int zOrder = 100000;
constexpr char font[] = "Helvetica-Bold";
constexpr float frameWidth = 766, fillWidth = 746, fillHeight = 28, lightHeight = 55;
constexpr int narrowestFill = 30; // its ends need so much

/// Empty when the picture is missing.
engine::NineSlice* stretched(
    const char* picture, engine::Size size, const engine::Rect& middle, engine::Point position) {
    auto* slice = engine::create<engine::NineSlice>();
    slice->init(picture, {0, 0, size.width, size.height}, middle);
    slice->setAnchorPoint({0, 0});
    slice->setPosition(position);
    return slice;
}

} // namespace

bool UpdateLayer::init() {
    Layer::init();
    setZOrder(zOrder);

    UpdateManager& updates = UpdateManager::getSingleton();
    versionText = updates.getCurrentVersion();
    versionLabel = engine::create<engine::LabelTTF>(versionText, font, 18.f);
    versionLabel->setPosition(getContentSize().width / 2, 10);
    addChild(versionLabel);
    buildBar();

    subscriptions.listen(updates.onUpdateProgress, [this](long long done, long long total) {
        doneBytes = done;
        totalBytes = total;
    });
    subscriptions.listen(
        updates.onVersionChanged, [this](const std::string& version) { versionText = version; });
    subscriptions.listen(updates.onUpdateStarted, [this] { progressGroup->setVisible(true); });
    subscriptions.listen(updates.onUpdateFinished, [this] { progressGroup->setVisible(false); });
    return true;
}

void UpdateLayer::buildBar() {
    const float middle = getContentSize().width / 2, left = middle - fillWidth / 2;
    progressGroup = engine::create<engine::Layer>();
    progressGroup->setVisible(false);
    addChild(progressGroup);

    engine::NineSlice* barFrame = stretched(
        "client/images/update/xp_01.png", {56, 50}, {19, 27, 15, 10}, {middle - frameWidth / 2, 22});
    barFrame->setPreferredSize({frameWidth, 50});
    progressGroup->addChild(barFrame);

    barFill = stretched("client/images/update/xp_02.png", {194, fillHeight}, {15, 14, 164, 4}, {left, 35});
    barFill->setVisible(false);
    progressGroup->addChild(barFill);

    barLight = engine::create<engine::Sprite>();
    barLight->initWithFile("client/images/update/flash.png");
    barLight->setPosition(left, lightHeight);
    barLight->setVisible(false);
    barLight->runAction(engine::fade_in(5));
    barLight->runAction(engine::repeat_forever(engine::rotate_by(2.5f, 360)));
    progressGroup->addChild(barLight);

    progressLabel = engine::create<engine::LabelTTF>("", font, 22.f);
    progressLabel->setAnchorPoint({0, 0});
    progressLabel->setPosition(left + 10, 85);
    progressGroup->addChild(progressLabel);
}

void UpdateLayer::onEnter() {
    Layer::onEnter();
    scheduleUpdate();
}

void UpdateLayer::onExit() {
    unscheduleUpdate();
    Layer::onExit();
}

void UpdateLayer::update(float) {
    if (progressGroup->isVisible())
        updateProcess();
}

void UpdateLayer::updateProcess() {
    const float done = ratio(doneBytes, totalBytes);
    progressLabel->setString(text_format("下载中(%.0f%%)", done * 100));
    versionLabel->setString(versionText);

    const int width = static_cast<int>(done * fillWidth);
    barFill->setVisible(width > narrowestFill);
    barFill->setPreferredSize({static_cast<float>(width), fillHeight});
    barLight->setPosition(barFill->getPosition().x + static_cast<float>(width) - 10, lightHeight);
    barLight->setVisible(true);
}

} // namespace qelvo
