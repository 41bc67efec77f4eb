/*
 * Small helpers that the pet windows share for showing figures, blinking marks and chances.
 */
#include "Logic/UI/Ctrl/Pets/PetLooks.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Represent/AnimationManager.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/TextFormat.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

std::string percent_text(int tenThousandths) {
    // Whole division drops the fraction: 1250 becomes 12%, and anything below 100 becomes 0%.
    return text_format("%d%%", tenThousandths / 100);
}

void blink_slowly(engine::Node* node) {
    blink(node, 2, 2);
}

std::shared_ptr<NpcFigure> make_stage_figure(const std::shared_ptr<Npc>& pet, bool faceLeft) {
    auto figure = NpcFigure::createWithNpc(pet, true);
    if (figure) {
        figure->setHPSwitch(false);
        figure->faceTo(faceLeft);
    }
    return figure;
}

void read_stage_figures_ahead(std::span<const int> typeIds) {
    for (const int id : typeIds) {
        const NpcFigureType* figure = client().npcModule.getNpcTypeById(id).figure;
        // Types without a figure give an empty path and are passed over.
        const std::string picture =
            figure ? client().animationManager.getAnimationTexturePath(figure->stand) : "";
        if (!picture.empty())
            engine::Textures::instance().loadInBackground(picture);
    }
}

bool figure_covers(NpcFigure* figure, engine::Point world) {
    // The frame is in the figure's own coordinates, so the point is converted first.
    return figure && figure->getFigureFrameRect().contains(figure->convertToNodeSpace(world));
}

void sort_by_depth(engine::Node* node) {
    constexpr float zOrderBase = 1048576;
    // A lower `y` gives a greater order: 100 gives 1048476 and 300 gives 1048276. The fraction is
    // cut off, so nodes less than one apart can share an order.
    if (node)
        node->setZOrder(static_cast<int>(zOrderBase - node->getPosition().y));
}

} // namespace qelvo
