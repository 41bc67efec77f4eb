/*
 * Connects the application's life cycle with screen, sound, device and analytics. At launch the
 * design resolution is set before the director starts to animate. Going to the background pauses
 * sound and animation, and coming back resumes both. The analytics flag found at launch decides
 * whether those two changes are reported.
 */
#include "Logic/GameMain/GameDelegate.h"

#include "Engine/Audio/Audio.h"
#include "Engine/Director/Director.h"
#include "Engine/Host/MobClickCpp.h"
#include "Foundation/Device/Device.h"
#include "Foundation/IO/File/PropertiesFile.h"

#include <string>

namespace qelvo {

namespace {

using engine::Audio;
using engine::Director;

// The idioms are tried in order and the first match wins; without a match the resolution stays
// untouched. A phone narrower than 3:2 gets the narrow layout: 1024 x 768 is 1.33 and narrow,
// while 960 x 640 is exactly 1.5 and already wide.
void set_design_resolution() {
    using enum UserInterfaceIdiom;
    Director& director = Director::instance();
    const Device& device = *Device::getCurrentDevice();
    const engine::Size window = director.getFrameSize();
    constexpr engine::Size narrow{960, 640}, wide{1136, 640};

    if (device.isUserInterfaceIdiom(Fixed))
        director.setDesignResolution(narrow, Director::Fit::showAll);
    else if (device.isUserInterfaceIdiom(WindowSize))
        director.setDesignResolution(window, Director::Fit::noBorder);
    else if (device.isUserInterfaceIdiom(Phone))
        director.setDesignResolution(
            window.width / window.height < 1.5f ? narrow : wide, Director::Fit::showAll);
}

/// False without the settings that name the application and its market.
bool start_analytics() {
    PropertiesFile settings;
    std::string key, market;
    // Stops at the first failure, so analytics starts only with both values read.
    if (!settings.open("client/properties/settings.properties") ||
        !settings.getString(key, "umeng_app_key") || !settings.getString(market, "market_type"))
        return false;
    engine::MobClickCpp::startWithAppkey(key.c_str(), market.c_str());
    return true;
}

} // namespace

bool GameDelegate::applicationDidFinishLaunching() {
    Device& device = *Device::getCurrentDevice();
    set_design_resolution();
    Director::instance().setAnimationInterval(device.getSecondsPerFrame());
    Director::instance().startAnimation();
    device.onLaunch();
    // Kept because the later reports make sense only after a successful start; launching succeeds
    // either way.
    analytics = start_analytics();
    return true;
}

void GameDelegate::applicationDidEnterBackground() {
    if (analytics)
        engine::MobClickCpp::applicationDidEnterBackground();
    Device::getCurrentDevice()->onEnterBackground();
    Audio::instance().pauseMusic();
    Audio::instance().pauseEffects();
    Director::instance().stopAnimation();
}

void GameDelegate::applicationWillEnterForeground() {
    if (analytics)
        engine::MobClickCpp::applicationWillEnterForeground();
    Audio::instance().resumeMusic();
    Audio::instance().resumeEffects();
    // The animation runs again before the device hears of the return.
    Director::instance().startAnimation();
    Device::getCurrentDevice()->onEnterForeground();
}

} // namespace qelvo
