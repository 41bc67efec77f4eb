/*
 * Shows a picture, a description and optionally a pet's figure on a stage covered by one button.
 * The figure is added to the picture's parent and takes the picture's position, and a new one
 * replaces the last. Clicks on the button go to the handler in onClick together with this control.
 */
#include "Logic/UI/Ctrl/Pets/UIPetImage.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

UIPetImage::UIPetImage() {
    bind("sprImage", sprImage);
    bind("lblDesc", lblDesc);
    // Layouts may lack the stage layers and curtains; their getters then return null.
    bindOptional("layerStage", layerStage);
    bindOptional("layerStageTop", layerStageTop);
    bindOptional("sprCurtainL", sprCurtainL);
    bindOptional("sprCurtainR", sprCurtainR);
    bind("btnAll", btnAll);
    bind("sprFloor", sprFloor);
    // onClick is read at the time of the click, so a handler may be set or replaced after
    // construction.
    on("btnAll_onClick", [this] { call_copy(onClick, this); });
}

void UIPetImage::setTouchShield(bool on) {
    UIWndBase::setTouchShield(on);
    btnAll->setEnabled(on, nullptr);
    btnAll->setTouchEnabled(on);
}

void UIPetImage::showImage(bool visible) {
    sprImage->setVisible(visible);
}

void UIPetImage::showDesc(bool visible) {
    lblDesc->setVisible(visible);
}

void UIPetImage::showDesc(const char* words) {
    lblDesc->setString(words ? words : "");
    showDesc(true);
}

void UIPetImage::setFloorVisible(bool visible) {
    sprFloor->setVisible(visible);
}

void UIPetImage::showNpcOnStage(const std::shared_ptr<Npc>& pet, bool flipped) {
    removeNpcFromStage();
    figure = make_stage_figure(pet, flipped);
    if (!figure)
        return;
    sprImage->getParent()->addChild(figure.get());
    figure->setPosition(sprImage->getPosition());
}

void UIPetImage::removeNpcFromStage() {
    discard(figure);
}

} // namespace qelvo
