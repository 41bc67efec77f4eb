#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Textures/Image.h"
#include "Engine/Textures/Texture.h"

#include <functional>
#include <memory>
#include <string>

namespace qelvo::engine {

/// Every picture file is read once. Kept by the full path that was asked for.
class TextureCache {
public:
    static TextureCache& instance();

    /// Null when there is no such picture.
    Texture* load(const std::string& path);
    /// The texture if it is loaded already.
    Texture* find(const std::string& path) const;
    /// One worker, first in, first out. `load` meanwhile reads the file itself and wins.
    void loadInBackground(const std::string& path);
    /// The next `load` reads the file again.
    void remove(const std::string& path);
    /// Drops what nobody else holds.
    void removeUnused();
    void removeAll();
    /// After the GL context was lost.
    void reloadAll();
    /// One line a texture, with its size.
    void printReport() const;

    /// Before a file is opened: may change the path. Runs on the thread that decodes.
    using PathHook = std::function<bool(std::string& path)>;
    void setPathHook(PathHook hook);
    /// After decoding, with the path as changed. Runs on the thread that decodes.
    using ImageHook = std::function<void(const std::string& path, Image& image)>;
    void setImageHook(ImageHook hook);

private:
    TextureCache();
    ~TextureCache();

    struct Impl;
    std::unique_ptr<Impl> impl_;
};

} // namespace qelvo::engine
