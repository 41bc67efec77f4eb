/*
 * Provides the single device object of the process, created on first request. It mostly keeps what
 * callers hand in; the layout idiom and the frame time are fixed answers.
 */
#include "Foundation/Device/Device.h"

#include <utility>

namespace qelvo {

namespace {

class DeviceImpl : public Device {
public:
    // The caller gets no share in the source: unless someone else holds one, the pointer dangles
    // after `destroyGps` or another `initGps`.
    Gps* getGps() const override { return gps_.get(); }
    void initGps(std::shared_ptr<Gps> gps) override { gps_ = std::move(gps); }
    void destroyGps() override { gps_ = nullptr; }

    bool isUserInterfaceIdiom(UserInterfaceIdiom idiom) const override {
        return idiom == UserInterfaceIdiom::Phone;
    }
    void setCrashDumpUrl(const std::string& url) override { crashDumpUrl_ = url; }
    const std::string& getCrashDumpUrl() const override { return crashDumpUrl_; }
    // Touches no member, so threads can ask without a lock.
    float getSecondsPerFrame() const override { return 1.0f / 60; }
    void setLandscapeOrientation(bool landscape) override { landscapeOrientation_ = landscape; }
    bool isLandscapeOrientation() const override { return landscapeOrientation_; }
    bool isAutoRotate() const override { return autoRotate_; }
    void setAutoRotate(bool on) override { autoRotate_ = on; }

private:
    bool autoRotate_ = false;
    bool landscapeOrientation_ = false;
    std::string crashDumpUrl_;
    std::shared_ptr<Gps> gps_;
};

} // namespace

// The language guarantees that a local static is initialised once, even if several threads make
// the first call together.
Device* Device::getCurrentDevice() {
    // Never destroyed: timers ask it for the frame time until the process ends.
    static Device* device = new DeviceImpl;
    return device;
}

} // namespace qelvo
