#pragma once

#include "Engine/Nodes/Node.h"
#include "Engine/Rendering/Program.h"

#include <string>

namespace qelvo {

/// A square of 32 points that a pair of shaders paints. The vertex shader gets "aVertex" and "u_MVPMatrix";
/// both may read "center" (the node's position, in pixels), "resolution" and "time" (its age, in seconds).
class ShaderNode : public engine::Node {
public:
    ~ShaderNode() override;

    /// False when one of the files is missing.
    bool init(const std::string& vertexFile, const std::string& fragmentFile);
    using Node::init;

    void update(float dt) override { time += dt; }
    void draw() override;

private:
    void link();

    std::string vertexSource, fragmentSource;
    engine::Ref<engine::Program> program;
    float time = 0;
};

} // namespace qelvo
