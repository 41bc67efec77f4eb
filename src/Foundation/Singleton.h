#pragma once

namespace qelvo {

/// Gives T one instance for the whole process: `class Logger : public Singleton<Logger, Logger>`.
/// It is built on first use, by one thread only, and destroyed when the process ends.
template<class T, class = T> class Singleton {
public:
    static T& getSingleton() {
        static T instance;
        return instance;
    }
};

} // namespace qelvo
