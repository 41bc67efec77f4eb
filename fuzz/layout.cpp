/*
 * Reads the input as a layout for 1136 by 640, with the engine's own classes to build from.
 */
#include "Engine/Files/Files.h"
#include "Engine/Layout/LayoutReader.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "Engine/Nodes/Node.h"

#include <cstdio>

using namespace qelvo::engine;

extern "C" int LLVMFuzzerInitialize(int*, char***) {
    // Every refused entry writes a line.
    return std::freopen("/dev/null", "w", stdout) ? 0 : 1;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const auto library = [] {
        // Set up once for all runs. Files that a layout names are looked for where there are none.
        Files::instance().setSearchPaths({"/nowhere"});
        auto made = Ref<LoaderLibrary>::adopt(new LoaderLibrary);
        made->addEngineClasses();
        return made;
    }();
    LayoutReader(*library).read({data, size}, {1136, 640});
    empty_autorelease_pool();
    return 0;
}
