/*
 * Shows the result of a draw with a fixed set of cards that are loaded once and used again. The
 * opener hands over the contents, the panel number and the view type first; onShow then computes
 * the grid, fills the cards and starts their flight from below. Two timers hold back the button
 * for another draw and the details of a card until the movement is mostly over. The price comes
 * from `onQueryCost` and is kept in `cost` and `costType`, which also decide the label's colour
 * whenever the player's coins or diamonds change.
 */
#include "Logic/UI/Wnd/Shop/UIPetLotteryResult.h"

#include "Core/Npc/Npc.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

#include <algorithm>

namespace qelvo {

namespace {

// Columns times rows has to cover all the cards: 5 x 2 = 10.
constexpr int mostCards = 10, mostColumns = 5, mostRows = 2;
constexpr int fewCards = 2;

/// Where the cards lie, and how large each ends up.
struct Frame {
    engine::Point position;
    engine::Size size;
    float cardScale;
};
constexpr Frame frameForFew{{434.5f, 316}, {460, 240}, 1.2f};
constexpr Frame frameForMany{{400, 390}, {800, 360}, 1};

constexpr int starsToShine[] = {3, 4, 5}; // by panel number
constexpr float startY = -50, startScale = 0.5f;
constexpr int plainSound = 2033;
constexpr float secondsUntilAgain = 1, secondsUntilDetail = 2;
constexpr size_t costTextBytes = 29;

// Up to two cards, and also none, get the small frame with the larger scale.
const Frame& frame_for(size_t cards) {
    return cards <= fewCards ? frameForFew : frameForMany;
}

// The card's effect flag is read while the action is being built, so canShowPetEffect has to be
// called before the fly-in.
engine::NodeAction* sound_of(const UIPetLotteryResultCard& card) {
    const int sound = card.getShowPetEffect() ? sounds::luck : plainSound;
    return engine::call([sound] { client().playSound(sound, false); });
}

} // namespace

UIPetLotteryResult::UIPetLotteryResult() {
    bind("lblTitle", lblTitle);
    bind("lblCost", lblCost);
    bind("petContainer", petContainer);
    bind("costGroup", costGroup);
    bind("sprCost", sprCost);
    bind("btnOnceAgain", btnOnceAgain);
    bindOptional("sprRays", sprRays);
    on("onReturnBtnClicked", [this] { hide(); });
    on("onOnceAgainBtnClicked", &UIPetLotteryResult::onOnceAgainBtnClicked);
}

void UIPetLotteryResult::onLoaded() {
    createCards();
    // Kept before resetLblCost can turn the label red, so that the layout's own colour can come
    // back.
    costColor = lblCost->getColor();

    const auto recolor = [this](unsigned, unsigned) { resetLblCost(); };
    registerListenEvent(client().player.getCoin().onValueChanged, recolor);
    registerListenEvent(client().player.getDiamond().onValueChanged, recolor);
}

void UIPetLotteryResult::createCards() {
    for (int i = 0; i < mostCards; ++i) {
        auto* card = load_control<UIPetLotteryResultCard>("pet_lottery_result_card");
        // If a card can't be loaded, the window goes on with those it has; onShow loops over
        // `cards` for that reason.
        if (!check(card, LogPlace("UIPetLotteryResult")))
            return;

        // The index is also the card's place in `contents`, which showDetail relies on.
        card->setCardIdx(i);
        card->onCardClicked = [this](int index) { showDetail(index); };
        // They stand on the middle of their lower edge, whatever others make of the same layout.
        card->ignoreAnchorPointForPosition(false);
        card->setAnchorPoint({0.5f, 0});
        // The order value falls from 10 for the first card to 1 for the last.
        petContainer->addChild(card, mostCards - i);
        cards.push_back(card);
    }
}

// Decides whether the title, the button and the price are there. It has to be called before the
// window is shown, because showCost does nothing for a plain result.
void UIPetLotteryResult::setTitleType(PetLotteryViewType type) {
    titleType = type;
    const bool isDraw = type != PetLotteryViewType::plain;
    btnOnceAgain->setVisible(isDraw);
    costGroup->setVisible(isDraw);

    lblTitle->setString(isDraw ? text("PET_LOTTERY_ONE") : "");
    if (isDraw)
        btnOnceAgain->setTitleLabelString(text("PET_LOTTERY_ONE_AGAIN"));
}

// Cards

void UIPetLotteryResult::onShow() {
    // Comes first: the flights below need `columns`, `cell` and the new size of the container.
    layOutCells();
    spin(sprRays, 40);

    for (size_t i = 0; i < cards.size(); ++i) {
        UIPetLotteryResultCard& card = *cards[i];
        // The cards are reused, and one may still be flying from the last time.
        card.stopAllActions();
        // Cards without content are hidden, and contents beyond the last card are not shown.
        card.setVisible(i < contents.size());
        if (i >= contents.size())
            continue;

        card.canShowPetEffect(shines(contents[i]));
        card.setPetInfo(contents[i].pet, contents[i].count);
        card.setPosition(petContainer->getContentSize().width / 2, startY);
        card.setScale(startScale);
        if (contents.size() == 1)
            flyInAlone(card);
        else
            flyInAmongOthers(card, static_cast<int>(i));
    }

    // The button wakes after one second, the details after two. The last of ten cards waits 0.9
    // seconds and grows for 1, so it has landed at 1.9, just before it can be opened.
    btnOnceAgain->setEnabled(false);
    schedule(
        "once again", secondsUntilAgain, [this](float) { btnOnceAgain->setEnabled(true); }, 0);
    detailAllowed = false;
    schedule(
        "detail", secondsUntilDetail, [this](float) { detailAllowed = true; }, 0);

    showCost();
}

void UIPetLotteryResult::layOutCells() {
    const Frame& frame = frame_for(contents.size());
    petContainer->setPosition(frame.position);
    petContainer->setContentSize(frame.size);

    // Five cards make two rows, and fill the upper one.
    const int count = static_cast<int>(contents.size());
    // Ten cards give 10 / 5 + 1 = 3 rows, cut to 2, and cells of 160 x 180 in the large frame.
    // Four give one row of 200 x 360 cells. The clamp keeps `columns` at 1 or more, so an empty
    // result doesn't divide by zero.
    const int rows = std::min(count / mostColumns + 1, mostRows);
    columns = std::clamp(count, 1, mostColumns);
    cell = {frame.size.width / static_cast<float>(columns), frame.size.height / static_cast<float>(rows)};
}

bool UIPetLotteryResult::shines(const PetAndMaterialShow& content) const {
    // The range is checked before the array is read; the initial -1 makes no card shine. In panel
    // 1 a common pet needs four stars.
    return panelNumber >= 0 && panelNumber < std::ssize(starsToShine) &&
           npc_util::is_common_pet(content.pet) &&
           content.pet->getType().star_level >= starsToShine[panelNumber];
}

void UIPetLotteryResult::flyInAlone(UIPetLotteryResultCard& card) {
    using namespace engine;
    const Size room = petContainer->getContentSize();

    // A single card overshoots to twice its size and settles at 1.5 within one second, while it
    // rises for 1.2 to the middle of the frame, an eighth of its height up: (230, 30).
    NodeAction* grow =
        sequence({ease_back_out(scale_to(0.6f, 2)), ease_exponential_in(scale_to(0.4f, 1.5f))});
    NodeAction* rise = ease_sine_in_out(ease_back_out(move_to(1.2f, {room.width / 2, room.height / 8})));
    card.runAction(sequence({sound_of(card), parallel({grow, rise})}));
}

void UIPetLotteryResult::flyInAmongOthers(UIPetLotteryResultCard& card, int index) {
    using namespace engine;
    const float scale = frame_for(contents.size()).cardScale;
    const auto column = static_cast<float>(index % columns), row = static_cast<float>(index / columns);
    // The lower left corner of the cell. Rows count from the top but y from the bottom, so in the
    // large frame row 0 starts at 360 - 1 - 180 = 179 and row 1 at -1.
    const Point corner{
        column * cell.width, petContainer->getContentSize().height - 1 - (row + 1) * cell.height};

    NodeAction* grow = ease_sine_out(ease_back_out(scale_to(1, scale)));
    // The target is the place of the anchor, not of the corner. Adding the anchor's offset at the
    // final scale puts the grown card's lower left corner on that of its cell.
    NodeAction* fly =
        ease_sine_out(ease_back_in_out(move_to(0.8f, corner + card.getAnchorPointInPoints() * scale)));
    // Each card starts a tenth of a second after the one before it, with its own sound.
    card.runAction(
        sequence({delay(0.1f * static_cast<float>(index)), sound_of(card), parallel({grow, fly})}));
}

void UIPetLotteryResult::showDetail(int index) {
    if (!detailAllowed)
        return;

    // Every content goes in, in the same order, so the card's index is also the right page.
    PetList pets;
    for (const PetAndMaterialShow& content : contents)
        pets.push_back(content.pet);
    open_pet_pager(pets, index);
}

// Drawing again

void UIPetLotteryResult::showCost() {
    if (titleType == PetLotteryViewType::plain)
        return;

    // The two members are handed over to be filled in. A callback that knows no price can leave
    // them, and then the last one stays.
    call_copy(onQueryCost, cost, costType);

    lblCost->setString(
        cut_utf8(text_format("%s       ：%d", text("PET_LOTTERY_CONSUME"), cost), costTextBytes));
    load_picture_key(sprCost, costType == CostType::diamond ? "RES_ICON_DIAMOND" : "RES_ICON_COIN");
    resetLblCost();
}

void UIPetLotteryResult::resetLblCost() {
    Player& player = client().player;
    const bool enough = costType == CostType::coin ? can_pay(player.getCoin(), cost) : has_diamonds(cost);
    lblCost->setColor(enough ? costColor : colors::pureRed);
}

void UIPetLotteryResult::onOnceAgainBtnClicked() {
    // Without a handler the button does nothing.
    if (!onOnceAgain)
        return;

    if (!call_copy(onOnceAgain))
        client().getVipManager()->askBuyGoods(
            costType == CostType::coin ? GoodsType::coin : GoodsType::diamond);
    resetLblCost();
}

} // namespace qelvo
