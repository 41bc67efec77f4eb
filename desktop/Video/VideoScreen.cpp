/*
 * Shows a Video as a sprite, scaled to the screen. start() hooks up the sound and schedules
 * update(), which moves the film on and keeps the newest picture. draw() sends that picture to the
 * texture once, so those that come between two draws cost no upload. The sound takes another way:
 * the mixer calls mix() on its own thread, which goes straight to the same Video.
 */
#include "desktop/Video/VideoScreen.h"

#include "Core/Profile/UserProfile.h"
#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Texture.h"
#include "desktop/Video/Messages.h"

#include <SDL_mixer.h>
#include <algorithm>
#include <cstdio>

using namespace qelvo::engine;
using namespace desktop::video;

namespace desktop {

namespace {

constexpr float mostCut = 0.16f; // of a picture that fills the screen

void mix(void* video, uint8_t* to, int size) {
    static_cast<Video*>(video)->mixSound(
        {reinterpret_cast<int16_t*>(to), static_cast<size_t>(size) / sizeof(int16_t)});
}

bool fits_the_speakers() {
    // The samples go to the mixer unconverted, so a film stays silent when the mixer is closed or
    // runs in another format.
    int rate = 0, channels = 0;
    uint16_t format = 0;
    return Mix_QuerySpec(&rate, &format, &channels) != 0 && rate == soundRate && format == AUDIO_S16SYS &&
           channels == soundChannels;
}

/// A film's sound is mostly music, and goes by its switch.
bool is_music_on() {
    qelvo::UserProfile profile;
    profile.open();
    return profile.isMusicOn();
}

/// Whole inside the screen, or over all of it where that hides little.
float fitting_scale(Size picture, Size screen) {
    const float x = screen.width / picture.width, y = screen.height / picture.height;
    const float smaller = std::min(x, y), larger = std::max(x, y);
    // A picture of 1920 by 1080 on a screen of 960 by 640 gives 0.5 and 0.593. As 0.5 is more than
    // 0.84 times 0.593, which is 0.498, the film fills the screen and loses a little at the sides.
    return smaller >= larger * (1 - mostCut) ? larger : smaller;
}

} // namespace

VideoScreen::VideoScreen(const std::string& name, const std::string& reader)
    : name_(name), video_(name, reader) {}

void VideoScreen::start(std::function<void()> onOver) {
    onOver_ = std::move(onOver);
    if (is_music_on() && fits_the_speakers())
        Mix_HookMusic(mix, &video_);
    init();
    scheduleUpdate();
}

VideoScreen::~VideoScreen() {
    // The hook must go before video_ does, or the audio thread would call into a destroyed object.
    Mix_HookMusic(nullptr, nullptr);
}

void VideoScreen::update(float seconds) {
    if (auto picture = video_.play(seconds))
        show(std::move(*picture));
    if (!onOver_ || !video_.isOver())
        return;
    if (const std::string fault = video_.fault(); !fault.empty())
        std::fprintf(stderr, "run: can't play %s: %s\n", name_.c_str(), fault.c_str());
    // onOver_ is emptied before the call, so a later update() can't call it again.
    std::exchange(onOver_, nullptr)();
}

void VideoScreen::show(Image picture) {
    if (!getTexture() || getTexture()->getContentSize() != picture.size()) {
        initWithTexture(Ref<Texture>::adopt(new Texture(picture.width, picture.height)).get());
        setScale(fitting_scale(picture.size(), Director::instance().getWinSize()));
    }
    if (picture_)
        video_.recycle(std::move(*picture_));
    picture_ = std::move(picture);
    isNew_ = true;
}

void VideoScreen::draw() {
    // GL alone holds what shows, and may have lost it.
    if (picture_ && Renderer::contextNumber() != 0 && std::exchange(isNew_, false))
        getTexture()->update(0, 0, picture_->width, picture_->height, picture_->rgba.data());
    Sprite::draw();
}

} // namespace desktop
