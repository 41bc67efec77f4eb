#pragma once

#include "Engine/Base/Counted.h"

#include <string>
#include <string_view>
#include <unordered_map>

namespace qelvo::engine {

/// A linked pair of shaders. Vertices come in at "a_position" 0, "a_color" 1 and "a_texCoord" 2; the standard
/// vertex shader hands on "v_fragmentColor" and "v_texCoord" and reads the matrix "u_MVPMatrix".
/// Compiled when first used, and again after the GL context was lost.
class Program : public Counted {
public:
    /// The standard vertex shader with a fragment shader of one's own.
    explicit Program(std::string fragmentSource);
    Program(std::string vertexSource, std::string fragmentSource);
    ~Program() override;

    /// Makes it the current one. False, with a line in the log, when it doesn't compile.
    bool use();
    void setMatrix(const float* matrix);
    /// -1 when the program has no such uniform.
    int uniform(std::string_view name);
    void forgetGL();

    /// Kept programs, by key; null when there is none.
    static Program* find(const std::string& key);
    static void keep(const std::string& key, Program* program);

private:
    std::string vertexSource_, fragmentSource_;
    unsigned glName_ = 0;
    bool failed_ = false;
    std::unordered_map<std::string, int> uniforms_;
};

} // namespace qelvo::engine
