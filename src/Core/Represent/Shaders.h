#pragma once

#include "Engine/Rendering/Program.h"

namespace qelvo {

/// The program that is kept under this key, made from the fragment shader on first use.
inline engine::Program* kept_program(const std::string& key, const char* fragmentShader) {
    if (!engine::Program::find(key))
        engine::Program::keep(key, engine::autoreleased(new engine::Program(fragmentShader)));
    return engine::Program::find(key);
}

} // namespace qelvo
