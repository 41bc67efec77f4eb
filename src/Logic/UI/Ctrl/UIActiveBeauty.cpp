/*
 * Connects the picture and bubble in a layout with the manager that decides what is said. A tap on
 * the picture goes to the manager, and its lines come back through talkEvent to setTalk, which
 * opens the bubble.
 */
#include "Logic/UI/Ctrl/UIActiveBeauty.h"

#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Logic/Managers/ActiveBeautyManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"

namespace qelvo {

namespace {

ActiveBeautyManager& manager() {
    return client().activeBeautyManager;
}

} // namespace

UIActiveBeauty::UIActiveBeauty() {
    // A layout may lack these, so each use tests for null.
    bindOptional("sprmm", sprmm);
    bindOptional("layerWords", layerWords);
    bindOptional("labWords", labWords);
}

UIActiveBeauty::~UIActiveBeauty() {
    manager().end();
}

void UIActiveBeauty::onLoaded() {
    // Listens before the start, so that a line sent during it isn't missed.
    registerListenEvent(manager().talkEvent, [this](const std::string& line) { setTalk(line); });
    manager().start();
    setTouchShield(false);
}

void UIActiveBeauty::setTalk(const std::string& line) {
    if (line.empty() || !layerWords || !labWords)
        return;
    layerWords->setVisible(true);
    labWords->setString(line);
}

void UIActiveBeauty::onTouchEnded(engine::Touch& touch) {
    if (sprmm && world_rect(sprmm).contains(touch.getLocation()))
        manager().click();
}

} // namespace qelvo
