#include "desktop/Application/Overlay.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/Touch.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Engine/Nodes/SceneNode.h"
#include "desktop/Video/VideoScreen.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <numeric>
#include <utility>

using namespace qelvo::engine;

namespace desktop::overlay {

namespace {

constexpr Color4 dim{0, 0, 0, 140}, black{0, 0, 0, 255}, clear{0, 0, 0, 0};
constexpr Color3 ink{110, 62, 20}, white{255, 255, 255}, rim{74, 36, 18}, paper{252, 240, 208},
    gold{232, 168, 52}, heading{142, 89, 16};

/// The buttons' faces and the shade below them: blue is for Cancel.
struct ButtonColors {
    Color3 face, shade;
};
constexpr ButtonColors orange{{250, 158, 42}, {200, 100, 20}}, blue{{78, 150, 232}, {34, 88, 170}};
constexpr char cancel[] = "Cancel";

/// A coloured area that takes all touches on it; the game behind it gets none.
struct Area : ColorLayer {
    using ColorLayer::init;
    bool init(Color4 color, Size size, std::function<void()> onTapped) {
        ColorLayer::init(color, size);
        onTap = std::move(onTapped);
        setTouchPriority(std::numeric_limits<int>::min());
        setTouchMode(TouchMode::oneByOne);
        setTouchEnabled(true);
        return true;
    }
    bool onTouchBegan(Touch& touch) override { return covers(touch.getLocation()); }
    void onTouchEnded(Touch& touch) override {
        const KeepAlive keep(this); // the tap may take it away
        if (onTap && covers(touch.getLocation()))
            onTap();
    }

    std::function<void()> onTap;
};

LabelTTF* add_text(
    Node* to, const std::string& text, const char* font, float size, Color3 color, float width) {
    auto* label = create<LabelTTF>(text, font, size);
    label->setDimensions({width, 0});
    label->setFontFillColor(color);
    to->addChild(label);
    return label;
}

/// The corners of all boxes: a white disc, whose edges keep their size.
SpriteFrame* disc() {
    constexpr int side = 40;
    static const auto frame = [] {
        Image image{side, side, std::vector<uint8_t>(size_t{4} * side * side), true};
        for (int i = 0; i < side * side; ++i) {
            const float x = static_cast<float>(i % side) + 0.5f - side / 2.f;
            const float y = static_cast<float>(i / side) + 0.5f - side / 2.f;
            const float inside = std::clamp(side / 2.f - std::hypot(x, y), 0.f, 1.f);
            std::fill_n(&image.rgba[size_t{4} * i], 4, static_cast<uint8_t>(255 * inside));
        }
        const auto texture = Ref<Texture>::adopt(new Texture(std::move(image)));
        return Ref<SpriteFrame>::adopt(new SpriteFrame(texture.get(), {0, 0, side, side}));
    }();
    return frame.get();
}

void add_box(Node* to, Color3 color, const Rect& place) {
    auto* box = create<NineSlice>(disc());
    box->setInsets({19, 19, 19, 19});
    box->setContentSize(place.size());
    box->setPosition(place.center());
    box->setColor(color);
    to->addChild(box, -1);
}

Node* make_dialog(const std::string& title, const std::string& message,
    const std::vector<std::string>& buttons, const std::function<void(int)>& onButton) {
    constexpr float width = 600, margin = 30, buttonHeight = 60;
    const Size window = Director::instance().getWinSize();
    auto* shade = create<Area>(dim, window, nullptr);
    auto* panel = create<Node>();
    shade->addChild(panel);

    LabelTTF* const texts[] = {
        add_text(panel, title, "Helvetica-Bold", 28, heading, width - 2 * margin),
        add_text(panel, message, "Helvetica-Bold", 22, ink, width - 2 * margin),
    };
    float y = margin + buttonHeight + margin;
    for (LabelTTF* text : {texts[1], texts[0]}) {
        const float height = text->getContentSize().height;
        text->setPosition(width / 2, y + height / 2);
        y += height + margin;
    }
    add_box(panel, rim, {-6, -6, width + 12, y + 12});
    add_box(panel, gold, {-3, -3, width + 6, y + 6});
    add_box(panel, paper, {0, 0, width, y});
    panel->setPosition((window.width - width) / 2, (window.height - y) / 2);

    const auto count = static_cast<float>(buttons.size());
    const Size buttonSize{(width - margin * (count + 1)) / count, buttonHeight};
    // Cancel is blue and stands at the left, as in the game's own boxes, wherever the caller names it.
    std::vector<int> order(buttons.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_partition(
        order.begin(), order.end(), [&buttons](int i) { return buttons[static_cast<size_t>(i)] == cancel; });
    for (float x = margin; const int i : order) {
        const std::string& caption = buttons[static_cast<size_t>(i)];
        auto* button = create<Area>(clear, buttonSize, [onButton, i] { onButton(i); });
        const ButtonColors& colors = caption == cancel ? blue : orange;
        add_box(button, rim, {-3, -3, buttonSize.width + 6, buttonHeight + 6});
        add_box(button, colors.shade, {0, 0, buttonSize.width, buttonHeight});
        add_box(button, colors.face, {0, 5, buttonSize.width, buttonHeight - 5});
        button->setPosition(std::exchange(x, x + buttonSize.width + margin), margin);
        LabelTTF* words = add_text(button, caption, "Helvetica-Bold", 22, white, buttonSize.width);
        words->enableShadow({2, -2});
        words->setPosition(buttonSize.width / 2, buttonSize.height / 2 + 2);
        panel->addChild(button);
    }
    return shade;
}

Node* make_spinner() {
    constexpr int dots = 8;
    auto* spinner = create<Node>();
    const Size window = Director::instance().getWinSize();
    spinner->setPosition(window.width / 2, window.height / 2);
    for (int i = 0; i < dots; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / dots;
        auto* dot =
            create<ColorLayer>(Color4{255, 255, 255, static_cast<uint8_t>(60 + 24 * i)}, Size{10, 10});
        dot->setPosition(32 * std::sin(angle) - 5, 32 * std::cos(angle) - 5);
        spinner->addChild(dot);
    }
    spinner->runAction(repeat_forever(rotate_by(1, 360)));
    return spinner;
}

/// What shows now, from back to front.
enum Place { busy, video, dialog };
constexpr int filmTag = 1; // on the video's black ground

std::function<void()> pressCancel; // of the dialog, if it has such a button

Node& root() {
    // Never destroyed, as the engine may be gone by the end of the process.
    static Node* root = [] {
        auto* node = new Node;
        node->setZOrder(std::numeric_limits<int>::max());
        return node;
    }();
    return *root;
}

void put(Place place, Node* node) {
    root().removeChildByTag(place);
    if (node)
        root().addChild(node, place, place);
}

} // namespace

void show_dialog(const std::string& title, const std::string& message,
    const std::vector<std::string>& buttons, std::function<void(int)> onButton) {
    put(dialog, make_dialog(title, message, buttons, onButton));
    const auto found = std::ranges::find(buttons, cancel);
    pressCancel = nullptr;
    if (found != buttons.end())
        pressCancel = [onButton, i = static_cast<int>(found - buttons.begin())] { onButton(i); };
}
void hide_dialog() {
    put(dialog, nullptr);
    pressCancel = nullptr;
}
void cancel_dialog() {
    if (const auto press = pressCancel) // a copy: another dialog may take its place
        press();
}
bool shows_dialog() {
    return root().getChildByTag(dialog) != nullptr;
}

void show_busy(bool isBusy) {
    put(busy, isBusy ? make_spinner() : nullptr);
}

void hide_video() {
    put(video, nullptr);
}
void show_video(const std::string& name, const std::string& reader, std::function<void()> onTap,
    std::function<void()> onOver) {
    hide_video(); // first: a film that goes takes the sound of the present one along
    const Size window = Director::instance().getWinSize();
    const auto film = Ref<VideoScreen>::adopt(new VideoScreen(name, reader));
    film->start(std::move(onOver));
    film->setPosition(window.width / 2, window.height / 2);
    auto* screen = create<Area>(black, window, std::move(onTap));
    screen->addChild(film.get(), 0, filmTag);
    put(video, screen);
}
void await_video() {
    if (const Node* screen = root().getChildByTag(video))
        static_cast<VideoScreen*>(screen->getChildByTag(filmTag))->awaitReader();
}

void follow_scene() {
    SceneNode* scene = Director::instance().getRunningScene();
    if (!scene || root().getChildren().empty())
        return;
    const auto& shown = scene->getChildren();
    if (!shown.empty() && shown.back() == &root())
        return;
    root().removeFromParent(false);
    scene->addChild(&root());
}

} // namespace desktop::overlay
