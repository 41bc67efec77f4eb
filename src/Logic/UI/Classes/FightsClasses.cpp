/*
 * Registers the classes that fight layouts can name.
 */
#include "Core/Represent/ZqSprite.h"
#include "Engine/Layout/EngineLoaders.h"
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Fights/UISoulBar.h"
#include "Logic/UI/Wnd/Fights/UIFightEnemyConqueror.h"
#include "Logic/UI/Wnd/Fights/UIFightScene.h"

namespace qelvo {

void add_fights_classes(engine::LoaderLibrary& library) {
    library.add<UIFightEnemyConqueror>("UIFightEnemyConqueror");
    library.add<UIFightScene>("UIFightScene");
    library.add<UISoulBar>("UISoulBar");
    // Not a UI class but one from Core; the sprite loader lets layouts set a sprite's properties
    // on it.
    library.add<ZqSprite, engine::SpriteLoader>("ZqSprite");
}

} // namespace qelvo
