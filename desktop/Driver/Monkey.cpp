#include "desktop/Driver/Monkey.h"

#include "Engine/Controls/Control.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/Host.h"
#include "Engine/Host/Jni.h"
#include "Engine/Nodes/Scene.h"
#include "desktop/Driver/Target.h"

#include <vector>

using namespace qelvo;
using engine::Node;
using engine::Point;
namespace host = engine::host;

namespace desktop {

namespace {

constexpr int first_finger = -3;

void collect_controls(const Node& node, std::vector<const Node*>& controls) {
    if (!node.isVisible())
        return;
    if (dynamic_cast<const engine::Control*>(&node))
        controls.push_back(&node);
    for (const Node* child : node.getChildren())
        collect_controls(*child, controls);
}

/// Turns down what the phone asks, such as whether to leave the game.
void decline_dialog() {
    const auto answer = engine::jni::static_method("com/qelvo/tovik/desktop/Dialogs", "answer", "(I)Z");
    if (!answer.call<bool>(1))
        answer.call<bool>(0);
}

} // namespace

void Monkey::play() {
    decline_dialog();
    for (size_t id = 0; id < fingers.size(); ++id)
        useFinger(static_cast<int>(id));

    static const char* const words[] = {
        "a", "12345678", "礼包", "🦊", "'; --", "%s%n", "@Str{COIN}", "<b>", "\n", "{\"a\":"};
    if (random.event(3))
        host::text_typed(words[random.between(0, std::size(words) - 1)]);
    if (random.event(2))
        host::backspace_pressed();
    if (random.event(1))
        host::back_pressed();
}

void Monkey::rest() {
    for (size_t id = 0; id < fingers.size(); ++id)
        if (std::exchange(fingers[id], {}))
            host::touch_cancelled(first_finger - static_cast<int>(id));
}

void Monkey::useFinger(int id) {
    std::optional<Point>& place = fingers[id];
    const int touch = first_finger - id;
    if (!place) {
        if (random.event(id == 0 ? 30 : 3)) {
            place = somewhere();
            host::touch_began(touch, place->x, place->y);
        }
    } else if (random.event(30)) {
        host::touch_ended(touch, place->x, place->y);
        place.reset();
    } else if (random.event(20)) {
        const Point towards = somewhere();
        place->x += (towards.x - place->x) / 4;
        place->y += (towards.y - place->y) / 4;
        host::touch_moved(touch, place->x, place->y);
    }
}

/// A button as often as not.
Point Monkey::somewhere() {
    const engine::Director& director = engine::Director::instance();
    std::vector<const Node*> controls;
    if (const Node* scene = director.getRunningScene(); scene && random.event(50))
        collect_controls(*scene, controls);
    if (!controls.empty())
        return middle_of(*controls[random.between(0, static_cast<int>(controls.size()) - 1)]);
    const engine::Size size = director.getFrameSize();
    return {random.between(0.f, size.width), random.between(0.f, size.height)};
}

} // namespace desktop
