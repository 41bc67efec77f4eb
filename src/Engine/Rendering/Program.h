#pragma once

#include "Engine/Base/Counted.h"

#include <array>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::engine {

/// A linked pair of shaders. Vertices come in at "a_position" 0, "a_color" 1 and "a_texCoord" 2. The standard
/// vertex shader reads the matrix "u_MVPMatrix" and hands on "v_fragmentColor" and "v_texCoord"; the picture
/// is the sampler "u_texture". Compiled when first drawn with, and again after the GL context was lost.
class Program : public Counted {
public:
    /// The standard vertex shader with a fragment shader of one's own.
    explicit Program(std::string fragmentSource);
    Program(std::string vertexSource, std::string fragmentSource);
    ~Program() override;

    /// Gives a uniform 1 to 4 numbers, from the next quads on. They stay until they are set anew.
    /// Quads with equal values are still drawn together.
    void set(std::string_view uniform, std::initializer_list<float> values);

    /// Kept programs, by key; null when there is none.
    static Program* find(const std::string& key);
    static void keep(const std::string& key, Program* program);

    /// Shaders compiled from now on get full precision, whatever they ask for. With less, software drawing
    /// converts each value there and back, while the chips of phones are quicker.
    static void useFullPrecision() { fullPrecision_ = true; }

    // For GL code. Only with a GL context.

    /// Makes it the current one, with its uniforms. False, with a line in the log, when it doesn't compile.
    bool use();
    /// Column by column.
    void setMatrix(const float* matrix);
    /// Whether quads wait that need the present uniforms. The renderer keeps this.
    void setAwaited(bool awaited) { awaited_ = awaited; }

private:
    struct Uniform {
        std::string name;
        std::array<float, 4> values{};
        int size = 0;
        int location = -1;
        bool dirty = true;
    };

    bool link();

    std::string vertexSource_, fragmentSource_;
    std::vector<Uniform> uniforms_;
    unsigned glName_ = 0;
    unsigned glContext_ = 0;
    int matrix_ = -1;
    bool awaited_ = false;
    static inline bool fullPrecision_ = false;
};

} // namespace qelvo::engine
