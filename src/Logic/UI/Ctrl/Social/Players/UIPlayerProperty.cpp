/*
 * Writes one player's record onto a small card. setCharacterInfo keeps a copy and then redraws the
 * icon, the experience bar and the labels from it in one go.
 */
#include "Logic/UI/Ctrl/Social/Players/UIPlayerProperty.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Pets/TitleTypes.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"
#include "Logic/UI/Ctrl/Social/Players/HeroExp.h"

namespace qelvo {

UIPlayerProperty::UIPlayerProperty() {
    bind("icon", icon);
    bind("xpBar", xpBar);
    bind("lblName", lblName);
    bind("lblLv", lblLv);
    bind("lblFight", lblFight);
    bind("lblPowerPoint", lblPowerPoint);
    bind("lblPowerRank", lblPowerRank);
}

void UIPlayerProperty::onLoaded() {
    // setCharacterInfo doesn't touch these two settings, so making them once is enough.
    icon->showPlus(false);
    xpBar->setLblValueVisible(true);
}

void UIPlayerProperty::setCharacterInfo(const CharacterInfo& player) {
    info = player;
    lblName->setString(as_typed(info.playerName));
    // The avatar arrives asynchronously in the icon's sprite. Title and gender give the type id
    // that goes along with the avatar key.
    client().getPlayerAvatarManager()->setPlayerAvatarAsync(icon->getSprIcon(), info.avatar,
        client().titleTypes.getTypeIdByTitle(info.titleId, info.gender), AvatarSize::portrait);
    // The evolve level serves twice: as the number of stars on the icon and, below, as the star
    // level on which the needed experience depends.
    icon->setStarCount(info.evolveLevel);
    show_hero_exp(*xpBar, info.expModelId, info.evolveLevel, info.level, info.xp);

    lblLv->setString(std::to_string(info.level));
    lblPowerPoint->setString(std::to_string(info.power));
    lblPowerRank->setString(std::to_string(info.powerRank));
    lblFight->setString(std::to_string(info.fightPoint));
}

} // namespace qelvo
