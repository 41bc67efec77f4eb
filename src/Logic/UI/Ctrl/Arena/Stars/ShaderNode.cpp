/*
 * Draws one quad with a program linked from two source files. The sources stay in memory, so link
 * can build the program again when the foreground event comes, without reading the files. Frame
 * updates add up the time that draw hands to the shaders.
 */
#include "Logic/UI/Ctrl/Arena/Stars/ShaderNode.h"

#include "Engine/Base/NotificationCenter.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Rendering/Renderer.h"

namespace qelvo {

namespace {

constexpr float side = 32;
constexpr char newContext[] = "event_come_to_foreground";

} // namespace

// The observer's handler holds a bare pointer to this node, so it must go before the node does.
ShaderNode::~ShaderNode() {
    engine::NotificationCenter::instance().remove(this, newContext);
}

bool ShaderNode::init(const std::string& vertexFile, const std::string& fragmentFile) {
    vertexSource = engine::Files::instance().read(vertexFile).text();
    fragmentSource = engine::Files::instance().read(fragmentFile).text();
    if (vertexSource.empty() || fragmentSource.empty())
        return false;

    link();
    engine::NotificationCenter::instance().observe(this, newContext, [this](engine::Counted*) { link(); });
    setContentSize({side, side});
    setAnchorPoint({0.5f, 0.5f});
    scheduleUpdate();
    return true;
}

void ShaderNode::link() {
    program = engine::Ref<engine::Program>::adopt(new engine::Program(vertexSource, fragmentSource));
}

void ShaderNode::draw() {
    if (!program)
        return;

    engine::Director& director = engine::Director::instance();
    const engine::Point at = getPosition();
    // The position is in points, while "center" has to be in pixels.
    const engine::Rect pixels = director.convertToSurface({at.x, at.y, 0, 0});
    program->set("center", {pixels.x, pixels.y});
    program->set("resolution", {side, side});
    program->set("time", {time});

    engine::Quad square;
    // Corner 2 is in both lines and so lies at (32, 32), opposite corner 1.
    square.corners[0].y = square.corners[2].y = side;
    square.corners[2].x = square.corners[3].x = side;
    director.renderer().draw(
        {&square, 1}, drawSpace().transform, nullptr, engine::Blend::premultiplied(), program.get());
}

} // namespace qelvo
