/*
 * Makes display entries for things that could be won and hands finished lists to the award window.
 * Pets are created only to supply an icon and a name.
 */
#include "Logic/Award/AwardPreview.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/TextFormat.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Carnival/UIAwardList.h"

namespace qelvo {

std::shared_ptr<Npc> display_pet(int typeId, int level) {
    return client().npcModule.createNpc(-1, typeId, level, 0);
}

void preview_amount(std::vector<AwardUIInfo>& preview, AwardKind kind, int amount) {
    if (amount >= 1)
        preview.push_back({{kind, amount}, award_image(kind), text_format("+%d", amount)});
}

void preview_pets(std::vector<AwardUIInfo>& preview, int typeId, int count, int level) {
    // The type is checked before a pet is created for it; `pets_entry` leaves that check out.
    if (client().npcModule.getNpcTypeById(typeId).figure)
        preview.push_back(pets_entry(typeId, count, level));
}

AwardUIInfo pets_entry(int typeId, int count, int level) {
    const std::shared_ptr<Npc> pet = display_pet(typeId, level);
    // The award's own amount stays 0; a count of 3 appears only in the text, as "x3" after the
    // name.
    return {{AwardKind::pet, 0, pet}, pet->getIcon(), text_format("%sx%d", pet->getType().name, count)};
}

void show_award_preview(
    const std::vector<AwardUIInfo>& preview, const std::string& title, const std::string& tips) {
    auto* window = client().uiSystem.getWnd<UIAwardList>("award_list");
    // Without the window the preview is silently dropped.
    if (!window)
        return;

    window->setContent(preview, title, tips);
    window->setButtonVisible(false);
    window->show();
}

} // namespace qelvo
