#pragma once

namespace qelvo::engine {

/// The place of an analytics service. This build has none, so nothing is collected or sent.
class MobClickCpp {
public:
    static void startWithAppkey(const char* /*appKey*/, const char* /*channel*/) {}
    static void applicationDidEnterBackground() {}
    static void applicationWillEnterForeground() {}
    static void end() {}
};

} // namespace qelvo::engine
