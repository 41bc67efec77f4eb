/*
 * Builds shader pairs when they are first used, and again when the context number has changed
 * since. Uniform values are kept in the program itself: `set` records them and marks them dirty,
 * and `use` sends the dirty ones to GL once the program is current. So values may be set before
 * there is a context, and they outlive the loss of one, after which `link` marks them dirty again.
 */
#include "Engine/Rendering/Program.h"

#include "Engine/Base/Log.h"
#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"

#include <GLES2/gl2.h>
#include <algorithm>
#include <unordered_map>

namespace qelvo::engine {

namespace {

// Vertices give `a_position` only three floats. GL fills in w as 1, without which the matrix could
// not shift anything.
constexpr const char* standardVertexShader = R"(
attribute vec4 a_position;
attribute vec4 a_color;
attribute vec2 a_texCoord;
uniform mat4 u_MVPMatrix;
varying lowp vec4 v_fragmentColor;
varying mediump vec2 v_texCoord;
void main() {
    gl_Position = u_MVPMatrix * a_position;
    v_fragmentColor = a_color;
    v_texCoord = a_texCoord;
}
)";

/// Comes before a shader's own text, whose lines keep their numbers.
constexpr const char* fullPrecision = R"(#define lowp highp
#define mediump highp
precision highp sampler2D;
#line 1
)";

/// 0, with a line in the log, when it doesn't compile.
GLuint compile(GLenum kind, const char* prefix, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* const texts[] = {prefix, source.c_str()};
    // Without lengths, GL reads each text up to its terminating zero.
    glShaderSource(shader, 2, texts, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good)
        return shader;
    char reason[1024] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    log("A shader doesn't compile: %s", reason);
    glDeleteShader(shader);
    return 0;
}

// The map is never freed, so its programs aren't destroyed among the other statics when the
// process ends.
std::unordered_map<std::string, Ref<Program>>& kept_programs() {
    static auto* programs = new std::unordered_map<std::string, Ref<Program>>;
    return *programs;
}

} // namespace

Program::Program(std::string fragmentSource) : Program(standardVertexShader, std::move(fragmentSource)) {}

Program::Program(std::string vertexSource, std::string fragmentSource)
    : vertexSource_(std::move(vertexSource)), fragmentSource_(std::move(fragmentSource)) {}

// A name from an earlier context is gone already, and the same number may by now belong to another
// program, so it is deleted only under its own context.
Program::~Program() {
    if (glName_ != 0 && glContext_ == Renderer::contextNumber())
        glDeleteProgram(glName_);
}

void Program::set(std::string_view name, std::initializer_list<float> values) {
    auto uniform = std::find_if(uniforms_.begin(), uniforms_.end(), [&](auto& u) { return u.name == name; });
    if (uniform == uniforms_.end()) {
        uniforms_.push_back({std::string(name)});
        // Adding may move the vector's storage, so the iterator is taken anew.
        uniform = uniforms_.end() - 1;
    } else if (std::equal(values.begin(), values.end(), uniform->values.begin())) {
        return;
    }
    // Waiting quads were added under the old values, but uniforms reach GL only when the batches
    // are drawn. They have to go out before the values change.
    if (awaited_)
        Director::instance().renderer().flush();
    std::copy(values.begin(), values.end(), uniform->values.begin());
    uniform->size = static_cast<int>(values.size());
    uniform->dirty = true;
}

bool Program::link() {
    const char* prefix = fullPrecision_ ? fullPrecision : "";
    const GLuint vertex = compile(GL_VERTEX_SHADER, prefix, vertexSource_);
    const GLuint fragment = compile(GL_FRAGMENT_SHADER, prefix, fragmentSource_);
    GLint good = 0;
    if (vertex != 0 && fragment != 0) {
        glName_ = glCreateProgram();
        glAttachShader(glName_, vertex);
        glAttachShader(glName_, fragment);
        // Locations must be bound before linking to count. Position 0 goes by two names, so a
        // vertex shader may use either; names it lacks are ignored.
        glBindAttribLocation(glName_, 0, "a_position");
        glBindAttribLocation(glName_, 0, "aVertex");
        glBindAttribLocation(glName_, 1, "a_color");
        glBindAttribLocation(glName_, 2, "a_texCoord");
        glLinkProgram(glName_);
        glGetProgramiv(glName_, GL_LINK_STATUS, &good);
        if (!good) {
            log("A shader program doesn't link");
            glDeleteProgram(glName_);
            glName_ = 0;
        }
    }
    // GL ignores the 0 of a shader that failed, and keeps an attached one alive until its program
    // is deleted.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    if (!good)
        return false;

    matrix_ = glGetUniformLocation(glName_, "u_MVPMatrix");
    // Locations hold for one linked program only, and a new program's uniforms start at zero, so
    // all are looked up and sent again.
    for (Uniform& uniform : uniforms_) {
        uniform.location = -1;
        uniform.dirty = true;
    }
    return true;
}

bool Program::use() {
    if (glContext_ != Renderer::contextNumber()) {
        // Noted before linking, so that a pair that fails is tried once in each context and not at
        // every draw. Its name stays 0, and later calls return false at once.
        glContext_ = Renderer::contextNumber();
        glName_ = 0;
        link();
    }
    if (glName_ == 0)
        return false;

    glUseProgram(glName_);
    for (Uniform& uniform : uniforms_) {
        if (!uniform.dirty)
            continue;
        uniform.dirty = false;
        // A name that the shader lacks gives -1, which GL silently ignores when values are sent to
        // it.
        if (uniform.location < 0)
            uniform.location = glGetUniformLocation(glName_, uniform.name.c_str());
        const float* values = uniform.values.data();
        switch (uniform.size) {
        case 1:
            glUniform1fv(uniform.location, 1, values);
            break;
        case 2:
            glUniform2fv(uniform.location, 1, values);
            break;
        case 3:
            glUniform3fv(uniform.location, 1, values);
            break;
        case 4:
            glUniform4fv(uniform.location, 1, values);
            break;
        }
    }
    return true;
}

// Writes to whichever program is current, so it must follow a successful `use` of this one.
void Program::setMatrix(const float* matrix) {
    glUniformMatrix4fv(matrix_, 1, GL_FALSE, matrix);
}

Program* Program::find(const std::string& key) {
    const auto kept = kept_programs().find(key);
    return kept == kept_programs().end() ? nullptr : kept->second.get();
}

// A key used before now leads to the new program.
void Program::keep(const std::string& key, Program* program) {
    kept_programs()[key] = program;
}

} // namespace qelvo::engine
