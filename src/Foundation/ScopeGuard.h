#pragma once

#include <functional>
#include <utility>

namespace qelvo {

/// Runs a function on every way out of a scope, unless it was dismissed.
class ScopeGuard {
public:
    explicit ScopeGuard(std::function<void()> onExit) : onExit(std::move(onExit)) {}
    ScopeGuard(const ScopeGuard&) = delete;
    ScopeGuard& operator=(const ScopeGuard&) = delete;
    ~ScopeGuard() {
        if (onExit)
            onExit();
    }

    void dismiss() { onExit = nullptr; }

private:
    std::function<void()> onExit;
};

} // namespace qelvo
