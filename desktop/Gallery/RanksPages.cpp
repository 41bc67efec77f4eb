/*
 * Lists the awards for ranks, a row for each entry of the rank manager, with the picture of its
 * title beside a cell made from a layout.
 */
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Ranks/RankCells.h"
#include "Logic/UI/UISystem.h"
#include "Pages.h"

using namespace qelvo;

namespace gallery {

engine::Node* rank_awards_page() {
    auto* page = engine::create<engine::Node>();
    RankTitle title = 0;
    for (const RankAwardDesc& row : client().rankManager.getRankAwardDescVector()) {
        // The title is counted up before use, so pictures start at 1 and the first row is at y
        // 478.
        const float y = 540 - 62 * static_cast<float>(++title);
        add_sprite(page, text_format("ranks/title_%d.png", title), {300, y + 27})->setScale(0.7f);

        auto* cell =
            dynamic_cast<UICellRankAward*>(client().uiSystem.createFromLayoutCache("cell_rank_award"));
        cell->setContent(row.rank, row.award);
        cell->setPosition(480, y);
        page->addChild(cell);
    }
    return page;
}

} // namespace gallery
