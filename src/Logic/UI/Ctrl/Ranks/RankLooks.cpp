#include "Logic/UI/Ctrl/Ranks/RankLooks.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

void load_title_crest(engine::Sprite* sprite, RankTitle title) {
    const std::string format = client().imagePathConfig.getImageSrcPath("RANK_TITLE_SMALL_IMG_FORMAT");
    if (title < 1 || title > rank_title_count || !load_picture(sprite, text_format(format, title)))
        clear_picture(sprite);
}

bool load_gender_sign(engine::Sprite* sprite, int gender) {
    if (gender != 0 && gender != 1)
        return false;
    load_picture_key(sprite, gender == 0 ? "GENDER_MAN" : "GENDER_WOMAN");
    return true;
}

void show_for_first_three(engine::Sprite& sprite, const std::array<const char*, 3>& keys, int number) {
    const char* key = value_at(keys, number - 1LL);
    sprite.setVisible(key != nullptr);
    if (key)
        load_picture_key(&sprite, key);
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
