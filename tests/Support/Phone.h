#pragma once

#include "Support/Files/TempDir.h"
#include "platform/Application/Native.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo {

/// A phone without a Java side. Its caches and the game's own settings lie in `dir`; the rest of the game's
/// content is found as on a real one. Dialogs wait for the test to answer them.
class Phone {
public:
    Phone();
    ~Phone();

    /// Where servers are, and other settings: lines of `key = value`.
    void writeSettings(const std::string& server, const std::string& more = {});

    /// The message of the oldest open dialog, "" without one.
    std::string asks() const;
    /// Presses a button of that dialog.
    void answer(int button);

    TempDir dir;
    std::map<std::string, std::string> facts; // by the name of the Java method
    std::vector<native::Dialog> dialogs;      // open ones
    std::vector<std::string> openedUrls;
    bool exited = false;

private:
    std::function<std::string(const char*)> realFacts;
    native::Phone realPhone;
};

} // namespace qelvo
