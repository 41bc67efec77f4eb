/*
 * Puts itself in place of the platform's hooks for as long as it lives: questions about the phone
 * are answered from `facts`, while dialogs, opened addresses and the exit are recorded for the
 * test.
 */
#include "Support/Phone.h"
#include "BuildPaths.h"

#include "Engine/Files/Files.h"
#include "platform/Application/Applications.h"

#include <utility>

namespace qelvo {

Phone::Phone() {
    facts = {{"getVersion", "1.0.0"}, {"getInternalAssetsDir", dir.path("own")},
        {"getCachesDir", dir.path("caches")}, {"getExpansionApkFilePath", BUILD_DIR "/content"}};
    std::filesystem::create_directories(dir.path("caches"));
    // The own directory comes first, so settings written there win over those of the built
    // content.
    engine::Files::instance().setSearchPaths({dir.path("own"), BUILD_DIR "/content"});

    // The swap keeps the real hooks in the members, and the destructor swaps them back. The new
    // ones capture `this`, so they must not outlive the object.
    std::swap(applications::source, realFacts);
    std::swap(native::phone, realPhone);
    // A method without an entry gets an empty string, and the lookup adds that entry to `facts`.
    applications::source = [this](const char* method) { return facts[method]; };
    native::phone = {
        [this](const native::Dialog& dialog) { dialogs.push_back(dialog); },
        [this](const std::string& url) { openedUrls.push_back(url); },
        [this] { exited = true; },
    };
}

Phone::~Phone() {
    std::swap(applications::source, realFacts);
    std::swap(native::phone, realPhone);
    engine::Files::instance().setSearchPaths({"."});
}

void Phone::writeSettings(const std::string& server, const std::string& more) {
    dir.write("own/client/properties/settings.properties",
        "update_server = " + server + "\nzone_server = " + server +
            "\nmarket_type = test\nhttp_conn_timeout = 5\nhttp_read_timeout = 5\n" + more);
    // Files looked up before this write must be searched for again, or the new settings could go
    // unnoticed.
    engine::Files::instance().forgetFound();
}

std::string Phone::asks() const {
    return dialogs.empty() ? "" : dialogs.front().message;
}

void Phone::answer(int button) {
    // A dialog must be open. It is removed before the callback runs, because the callback may open
    // another one and so change the list.
    const int id = dialogs.front().id;
    dialogs.erase(dialogs.begin());
    native::FunctionMap::getSingleton().viewCallBack(id, button);
}

} // namespace qelvo
