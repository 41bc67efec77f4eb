/*
 * Scrolls queued news through a layer, one text at a time. The server's notifications are parsed
 * and posted to the queue; showNext starts the text at the front, and a timer removes it once it
 * is out and calls showNext again, which hides the layer when nothing is left. Pausing keeps the
 * front text and its position, so the ticker can go on from there.
 */
#include "Logic/UI/Ctrl/Texts/BulletinBoard.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Controls/ScrollView.h"
#include "Foundation/Time/Application.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

namespace {

constexpr engine::Color3 ink = colors::warningRed;
constexpr float speed = 50; // points a second

struct BulletinProcessor : NotificationProcessor {
    const char* getNotificationKey() override { return "bulletin"; }

    void processNotificationValue(const std::string& value) override {
        ResponseBulletinMsgList news;
        // A value that can't be parsed posts nothing.
        if (news.parse(value))
            for (const ResponseBulletinMsg& bulletin : news.get_bulletin_list())
                BulletinBoard::getSingleton().post(bulletin.getText());
    }
};

} // namespace

BulletinBoard::BulletinBoard()
    : clipView(engine::create<engine::ScrollView>()), label(engine::create<UIStyleLabelTTF>()) {
    client().notificationManager.addNotificationProcessor<BulletinProcessor>();

    clipView->setTouchEnabled(false);
    clipView->ignoreAnchorPointForPosition(true);
    clipView->getContainer()->addChild(label.get());

    label->setFont("Helvetica-Bold", 20);
    label->setFontColor(ink);
    label->setShadowColor(ink);
    label->setShadowOffset({0, 0});
    label->setHorizonAlignment(UIStyleStringHorizonAlignment::Left);
    label->setVerticalAlignment(UIStyleStringVerticalAlignment::Center);
}

BulletinBoard::~BulletinBoard() {
    Application::getSingleton().cancelByHandle(timer);
}

void BulletinBoard::setParentLayer(engine::Layer* layer) {
    clipView->removeFromParent();
    parent = layer;
    if (layer) {
        clipView->setContentSize(layer->getContentSize());
        clipView->getContainer()->setContentSize(layer->getContentSize());
        layer->addChild(clipView.get());
    }
    pause();
}

void BulletinBoard::post(const std::string& news) {
    if (news.empty())
        return;
    queue.push_back(news);
    prepared();
}

void BulletinBoard::prepared() {
    if (!running)
        showNext();
}

void BulletinBoard::pause() {
    running = false;
    // Stops the scrolling but leaves the label where it is for the next showNext.
    label->cleanup();
    Application::getSingleton().cancelByHandle(std::exchange(timer, 0));
}

void BulletinBoard::showNext() {
    if (!parent)
        return;
    // Only a new text starts at the right edge; one that was paused keeps its x.
    if (resetPosition)
        label->setPositionX(parent->getContentSize().width);
    running = !queue.empty();
    parent->setVisible(running);
    if (!running)
        return;

    label->setString(queue.front());
    // The timer counts frames, 60 to a second: a text 200 wide starting at 400 has 600 to go,
    // takes 12 seconds and gets 720 frames.
    const FPS frames(static_cast<unsigned>(move() * 60));
    Application& timers = Application::getSingleton();
    timers.cancelByHandle(timer);
    timer = timers.setTimeout(frames, [this] {
        label->stopAllActions();
        // The text leaves the queue only now, so a pause before this shows it again.
        queue.pop_front();
        resetPosition = true;
        showNext();
    });
    resetPosition = false;
}

float BulletinBoard::move() {
    const engine::Size size = label->getContentSize();
    const float distance = size.width + label->getPosition().x;
    // A text that is already out needs no action and gets a timeout of 0 frames.
    if (distance <= 0)
        return 0;

    const float y = (parent->getContentSize().height - size.height) * 0.5f;
    label->setPositionY(y);
    label->stopAllActions();
    label->runAction(engine::move_to(distance / speed, {-size.width, y}));
    return distance / speed;
}

} // namespace qelvo
