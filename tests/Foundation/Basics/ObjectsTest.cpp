/*
 * Checks at compile time and at run time how the base classes and the shared device object handle
 * construction, counting and state.
 */
#include "Engine/Base/Counted.h"
#include "Foundation/Device/Device.h"
#include "Foundation/FinalClass.h"
#include "Foundation/SharedObject.h"
#include "Foundation/Singleton.h"

#include <gtest/gtest.h>

#include <type_traits>

using namespace qelvo;

namespace {

struct Settings : Singleton<Settings, Settings> {
    Settings() { ++built; }
    static inline int built = 0;
};

// A virtual base is constructed by the most derived class. Derived has no access to FinalClass's
// constructor, so its own default constructor is deleted, which the second assertion can test
// without failing to compile.
class Closed : private virtual FinalClass<Closed, true> {};
class Derived : public Closed {};
static_assert(std::is_default_constructible_v<Closed>);
static_assert(!std::is_default_constructible_v<Derived>);

struct Sprite : engine::Counted {
    Sprite() { ++alive; }
    ~Sprite() override { --alive; }
    // Sets `started` and then returns false, to stand for an init that ran but failed.
    bool init() { return started = true, false; }
    bool started = false;
    static inline int alive = 0;
};

} // namespace

TEST(Singleton, is_built_once) {
    EXPECT_EQ(&Settings::getSingleton(), &Settings::getSingleton());
    EXPECT_EQ(Settings::built, 1);
}

TEST(SharedObject, gives_back_one_engine_reference_with_its_last_owner) {
    auto sprite = make_shared_ccobject<Sprite>();
    EXPECT_FALSE(sprite->started);
    EXPECT_EQ(sprite->count(), 1u);
    // This Ref raises the engine's count to 2. Copying the shared_ptr does not change it; all its
    // copies share one engine reference, which goes with the last of them and leaves 1.
    engine::Ref<Sprite> onScreen(sprite.get());
    auto second = sprite;
    sprite.reset();
    EXPECT_EQ(onScreen->count(), 2u);
    second.reset();
    EXPECT_EQ(onScreen->count(), 1u);
    onScreen = {};
    EXPECT_EQ(Sprite::alive, 0);

    EXPECT_TRUE(make_shared_ccobject_with_init<Sprite>()->started) << "also when init fails";
}

TEST(Device, tells_the_screen_kind_and_keeps_the_rest) {
    Device& device = *Device::getCurrentDevice();
    EXPECT_EQ(&device, Device::getCurrentDevice());
    EXPECT_TRUE(device.isUserInterfaceIdiom(UserInterfaceIdiom::Phone));
    EXPECT_FALSE(device.isUserInterfaceIdiom(UserInterfaceIdiom::Fixed));
    EXPECT_FALSE(device.isUserInterfaceIdiom(UserInterfaceIdiom::WindowSize));
    EXPECT_FALSE(device.isAutoRotate());
    device.setAutoRotate(true);
    EXPECT_TRUE(device.isAutoRotate());
    EXPECT_FALSE(device.isLandscapeOrientation());
    // The device is one shared object, so the setting is put back for other tests.
    device.setAutoRotate(false);
}
