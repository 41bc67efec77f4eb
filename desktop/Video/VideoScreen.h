#pragma once

#include "Engine/Drawing/Sprite.h"
#include "desktop/Video/Video.h"

#include <functional>
#include <string>

namespace desktop {

/// A film that plays in the game's time over the whole screen, with its sound in place of the game's music.
class VideoScreen : public qelvo::engine::Sprite {
public:
    /// As for a `Video`.
    VideoScreen(const std::string& name, const std::string& reader);
    ~VideoScreen() override;

    /// `onOver` is called once, when the film has ended or can't be played; the console tells why it can't.
    void start(std::function<void()> onOver);
    void update(float seconds) override;
    void draw() override;

    /// Returns when the pictures of the next frames are there.
    void awaitReader() const { video_.awaitReader(); }

private:
    void show(qelvo::engine::Image picture);

    const std::string name_;
    Video video_;
    std::function<void()> onOver_;
    std::optional<qelvo::engine::Image> picture_;
    bool isNew_ = false; // to GL
};

} // namespace desktop
