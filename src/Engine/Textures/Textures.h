#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Textures/Image.h"
#include "Engine/Textures/Texture.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace qelvo::engine {

/// Every picture file is read once. Textures are kept by the full path of the name that was asked for,
/// whatever the path hook made of it. They are uploaded as they come, so that the first frame which draws a
/// preloaded picture has nothing left to do.
class Textures {
public:
    static Textures& instance();

    /// Null when there is no such picture.
    Texture* load(const std::string& name);
    /// A texture that isn't cached, from the bytes of a picture file. It keeps those in place of its pixels.
    /// Null when they are no picture.
    Ref<Texture> loadFromMemory(std::span<const uint8_t> file);
    /// The texture if it is loaded already.
    Texture* find(const std::string& name) const;
    /// One worker, first in, first out. `load` waits only for the picture that it has begun with.
    void loadInBackground(const std::string& name);
    /// Whether the worker has anything left to do.
    bool isLoading() const;
    /// The next `load` reads the file again.
    void remove(const std::string& name);
    /// Drops what nobody else holds.
    void removeUnused();
    void removeAll();
    /// One line a texture, with its size.
    void printReport() const;

    /// Before a file is opened: may change the path, and says whether it did.
    using PathHook = std::function<bool(std::string& path)>;
    /// After decoding, with the path as changed.
    using ImageHook = std::function<void(const std::string& path, Image& image)>;
    /// Both run on the thread that decodes.
    void setPathHook(PathHook hook);
    void setImageHook(ImageHook hook);

    /// Pixels that GL has copied. `load` decodes the next picture into their memory.
    void recycle(std::vector<uint8_t> pixels);

private:
    Textures();

    /// Reads a picture without keeping it, hooks included. From any thread.
    std::optional<Image> decode(const std::string& path, std::vector<uint8_t> memory = {}) const;

    struct Impl;
    Impl* impl_; // lives until the process ends, as its users do
};

} // namespace qelvo::engine
