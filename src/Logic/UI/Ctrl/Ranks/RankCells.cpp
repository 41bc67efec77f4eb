/*
 * Fills the cells of the ranking: single players, columns of two, and plain rows of text for
 * awards and rules. A column hands each entry to its upper or lower half, and that half sets medal
 * or number, name, gender sign and portrait before use. A click on a portrait travels back through
 * the listener with the id of the player shown last. Cells are reused, so setRankInfo also makes a
 * hidden half visible again.
 */
#include "Logic/UI/Ctrl/Ranks/RankCells.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Ranks/UIRankAvatar.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

namespace {

constexpr engine::Color3 ownName = colors::yellow, otherName = colors::white;
constexpr float gapBetweenColumns = 6;

} // namespace

// One player

UICellRankAvatar::UICellRankAvatar() {
    bind("lblRank", lblRank);
    bind("lblName", lblName);
    bind("sprGender", sprGender);
    bind("sprRank", sprRank);
    bind("sprSeparator", sprSeparator);
    bind("avatar", avatar);
}

UICellRankAvatar::~UICellRankAvatar() {
    releaseSpriteFrameCache();
}

void UICellRankAvatar::onLoaded() {
    retainSpriteFrameCache();
    // playerId is read when the click comes, so the listener needs no renewal when the cell gets
    // another player.
    avatar->setOnClickedListener([this] {
        if (!onClicked)
            return;
        call_copy(onClicked, playerId);
        client().playSound(sounds::click, false);
    });
}

void UICellRankAvatar::retainSpriteFrameCache() {
    maleSign = client().imagePathConfig.getSprFrame("GENDER_MAN");
    femaleSign = client().imagePathConfig.getSprFrame("GENDER_WOMAN");
}

void UICellRankAvatar::releaseSpriteFrameCache() {
    maleSign = femaleSign = nullptr;
}

void UICellRankAvatar::setRankInfo(const PowerRankInfo& entry) {
    setVisible(true);
    playerId = entry.playerId;
    setRank(entry.rankInTitle);
    setName(entry.name, entry.isMine);
    setGender(entry.gender);
    // Has to follow setName and setGender, since it measures the label and the sign that they have
    // just changed.
    alignName();
    avatar->setAvatar(entry.rankInTitle, entry.avatar, entry.gender, entry.title);
    avatar->setSuperiorSubordinateRelationship(entry.relationship);
}

void UICellRankAvatar::setRank(int rank) {
    show_medal(*sprRank, rank);
    lblRank->setVisible(rank > 3);
    lblRank->setString(std::to_string(rank));
}

void UICellRankAvatar::setName(const std::string& name, bool isMine) {
    lblName->setString(as_typed(name));
    lblName->setColor(isMine ? ownName : otherName);
}

void UICellRankAvatar::setGender(int gender) {
    check(load_gender_sign(sprGender, gender), LogPlace("Logic/UI/Ctrl/UICellRankAvatar"));
}

void UICellRankAvatar::setIdx(unsigned index) {
    TableCell::setIdx(index);
    sprSeparator->setVisible(index > 0);
}

// Shrinks the name first, then centres sign and name as one block, placing both by their middles.
// In a cell 200 wide with a sign of 20, the name may take 174. One of 100 leaves a margin of (200
// - 120) / 2 = 40, so the sign's middle is at 50 and the name's at 110.
void UICellRankAvatar::alignName() {
    const float width = getContentSize().width, sign = sprGender->getContentSize().width;
    shrink_to_fit(*lblName, {width - sign - gapBetweenColumns, anyLength});
    // The content size ignores the label's own scale, so a shrunk name must be multiplied by it to
    // get its width on screen.
    const float name = lblName->getContentSize().width * lblName->getScale();
    const float margin = (width - (sign + name)) / 2;
    sprGender->setPositionX(margin + sign / 2);
    lblName->setPositionX(margin + sign + name / 2);
}

// A column

UICellRank::UICellRank() {
    bind("topAvatar", topAvatar);
    bind("bottomAvatar", bottomAvatar);
}

void UICellRank::setRankInfo(const PowerRankInfo& entry, RankAvatarId id) {
    half(id).setRankInfo(entry);
    // The halves sit inside the column and get its index from here; in column 0 both hide their
    // separator.
    half(id).setIdx(getIdx());
}

void UICellRank::setOnAvatarClickedListener(const PlayerClickListener& listener) {
    topAvatar->setOnClickedListener(listener);
    bottomAvatar->setOnClickedListener(listener);
}

// Rows of text

UICellRankAward::UICellRankAward() {
    bind("lblLeft", lblLeft);
    bind("lblRight", lblRight);
}

void UICellRankAward::setContent(const std::string& left, const std::string& right) {
    lblLeft->setString(left);
    lblRight->setString(right);
}

UICellRankDesc::UICellRankDesc() {
    bind("lblNumber", lblNumber);
    bind("lblDescription", lblDescription);
}

void UICellRankDesc::setNumberAndDescription(const std::string& number, const std::string& description) {
    lblNumber->setString(number);
    lblDescription->setString(description);
}

} // namespace qelvo
