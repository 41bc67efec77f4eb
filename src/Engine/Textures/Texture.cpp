/*
 * Holds a picture in main memory until it is bound, and uploads it then. glContext_ notes in which
 * GL context glName_ was made; once the Renderer's number differs, `bind` makes a new name and
 * uploads again, from the kept pixels or from source_. A change of filter is just noted in
 * smoothDirty_ and applied by the next `bind`.
 */
#include "Engine/Textures/Texture.h"

#include "Engine/Rendering/InGL.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"

#include <GLES2/gl2.h>

namespace qelvo::engine {

Texture::Texture(Image image, Source source)
    : width_(image.width), height_(image.height), premultiplied_(image.premultiplied),
      image_(std::move(image)), source_(std::move(source)) {}

Texture::Texture(int width, int height) : width_(width), height_(height), premultiplied_(true) {}

Texture::~Texture() {
    // A name from a lost context means nothing in the present one, or may belong to another
    // texture there, so it isn't deleted.
    if (glName_ != 0 && glContext_ == Renderer::contextNumber()) {
        const InGL inGL;
        glDeleteTextures(1, &glName_);
    }
}

void Texture::setSmooth(bool smooth) {
    smoothDirty_ = smoothDirty_ || smooth != smooth_;
    smooth_ = smooth;
}

void Texture::update(int x, int y, int width, int height, const uint8_t* rgba) {
    const InGL inGL;
    // Also gives the texture its storage if it has none yet, without which glTexSubImage2D fails.
    bind();
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba);
}

void Texture::bind() {
    if (glName_ == 0 || glContext_ != Renderer::contextNumber()) {
        glContext_ = Renderer::contextNumber();
        glGenTextures(1, &glName_);
        glBindTexture(GL_TEXTURE_2D, glName_);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        // A new name starts with GL's own filters, and the one for shrinking needs mipmaps, which
        // aren't made here.
        smoothDirty_ = true;
        upload();
    } else {
        glBindTexture(GL_TEXTURE_2D, glName_);
    }

    if (smoothDirty_) {
        const GLint filter = smooth_ ? GL_LINEAR : GL_NEAREST;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        smoothDirty_ = false;
    }
}

void Texture::upload() {
    if (!source_) {
        // A null pointer makes GL reserve the storage and leave its content undefined.
        const void* pixels = image_.rgba.empty() ? nullptr : image_.rgba.data();
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
        return;
    }
    // Empty after an earlier upload, so this is the way back after a lost context.
    if (image_.rgba.empty())
        image_ = source_();
    // Another size than before is no harm: what is drawn names its parts as shares of the whole.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, image_.width, image_.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
        image_.rgba.data());
    // Leaves image_ empty, so that the next upload asks the source, and offers the memory for the
    // next picture.
    Textures::instance().recycle(std::exchange(image_, {}).rgba);
}

} // namespace qelvo::engine
