/*
 * Builds an edit box with a background from the image table, fits it to a given place and hangs it
 * there.
 */
#include "Logic/UI/Common/TextField.h"

#include "Engine/Controls/EditBox.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

engine::EditBox* add_text_field(engine::Node& place, const TextFieldLook& look) {
    auto* background = engine::create<engine::NineSlice>();
    background->setSpriteFrame(client().imagePathConfig.getSprFrame(look.backgroundKey));

    // The size is read once, so the place needs its final size before the call. Later changes
    // aren't followed.
    const engine::Size size = place.getContentSize();
    auto* box = engine::create<engine::EditBox>(size, background);
    box->setPosition(size.width / 2, size.height / 2);
    box->setFontSize(22);
    box->setFontColor(look.color);
    box->setMaxLength(look.maxLength);
    box->setPlaceHolder(look.placeHolder);
    // The box becomes a child of the place; the returned pointer is for further setup.
    place.addChild(box);
    return box;
}

} // namespace qelvo
