/*
 * Fills a row with the coins and pets of one arena layer, or with two plain texts for VIP data.
 * Both uses share the first two labels, and each overwrites what the other put there.
 */
#include "Logic/UI/Ctrl/Arena/Seats/UICellArenaAward.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/Vip/VipTables.h"

namespace qelvo {

namespace {

constexpr float petScale = 0.4f;
constexpr size_t layerBytes = 63;

} // namespace

UICellArenaAward::UICellArenaAward() {
    bind("lblLayer", lblLayer);
    bind("lblCoin", lblCoin);
    // No method here relies on this picture, so a layout may do without it.
    bindOptional("sprCoin", sprCoin);
    bind("sprPet", sprPet);
    bind("lblPet", lblPet);
}

void UICellArenaAward::setAward(const ArenaAward::LayerAward& award) {
    // Layers count from 0 in the data and from 1 on screen: index 0 reads as layer 1.
    lblLayer->setString(cut_utf8(text("ARENA_LAYER_HINT", award.layerIndex + 1LL), layerBytes));
    lblCoin->setString(std::to_string(award.coin));

    // A random pet has no type to look up, so only a fixed award goes through pets_entry.
    const AwardUIInfo pets = award.randomPet ? AwardUIInfo{.iconPath = image_path("SPR_UNKNOW_NPC_ICON"),
                                                   .amountText = text("ARENA_RADOM_PET")}
                                             : pets_entry(award.petTypeId, award.petCount);
    lblPet->setString(pets.amountText);
    show_picture(sprPet, pets.iconPath);
    sprPet->setScale(petScale);
}

void UICellArenaAward::setVipDisplayData(const VipDisplayData& data) {
    lblLayer->setString(data.name);
    lblCoin->setString(data.desc);
}

} // namespace qelvo
