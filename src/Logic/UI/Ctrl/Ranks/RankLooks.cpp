/*
 * Turns ranks, titles, genders and fight points into pictures, colours and text for the ranking's
 * views. Medals and title frames share one helper that picks a key by number and hides the sprite
 * when there is none. Standing builds its line of text once, in its constructor.
 */
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

void load_title_crest(engine::Sprite* sprite, RankTitle title) {
    // A number out of range and a picture that fails to load end alike, with the sprite cleared,
    // so no earlier crest stays.
    if (title < 1 || title > rankTitleCount ||
        !load_picture(sprite, image_path("RANK_TITLE_SMALL_IMG_FORMAT", title)))
        clear_picture(sprite);
}

bool load_gender_sign(engine::Sprite* sprite, int gender) {
    if (gender != 0 && gender != 1)
        return false;
    load_picture_key(sprite, gender == 0 ? "GENDER_MAN" : "GENDER_WOMAN");
    return true;
}

void show_for_first_three(engine::Sprite& sprite, const std::array<const char*, 3>& keys, int number) {
    // Number 1 is index 0, and 0 becomes -1, which finds no key. Subtracting as long long keeps
    // even the smallest int from overflowing.
    const char* key = value_at(keys, number - 1LL);
    sprite.setVisible(key != nullptr);
    if (key)
        load_picture_key(&sprite, key);
}

void show_medal(engine::Sprite& sprite, int place) {
    show_for_first_three(sprite, {"RANK_NUM_A", "RANK_NUM_B", "RANK_NUM_C"}, place);
}

void show_title_frame(engine::Sprite& sprite, RankTitle title) {
    constexpr std::array RANK_TITLE = {"RANK_TITLE_FRAME_A", "RANK_TITLE_FRAME_B", "RANK_TITLE_FRAME_C"};
    show_for_first_three(sprite, RANK_TITLE, title);
}

engine::Color3 strength_color(int fightPoint) {
    // The result of the comparison is the index here, so the order must match it: 0 red, 1 yellow,
    // 2 green.
    constexpr engine::Color3 byComparison[] = {colors::warningRed, colors::yellow, colors::green};
    return byComparison[client().getFightManager()->getFightCompareColorByEnemyFight(fightPoint)];
}

Standing::Standing(RankTitle toldTitle, int totalRank) : title(toldTitle) {
    if (!has_rank_number(toldTitle)) {
        line = text_format("%s --", text("RANK_RANK"));
        return;
    }
    rankInTitle = client().rankManager.convertTotalRankToTitleRank(title, totalRank);
    line = text_format("%s %d", text("RANK_RANK"), rankInTitle);
}

} // namespace qelvo
