// A fight script, as JSON or made of the bytes. Whatever it says, the fight must end and clear its field.
#include "BuildPaths.h"
#include "Support/Stage/FightStage.h"

#include "Engine/Nodes/Node.h"
#include "Engine/Textures/Textures.h"

#include <cstdlib>
#include <string>

using namespace qelvo;

namespace {

/// Lives as long as the process. Decoding the real pictures would take most of the time.
FightStage& make_stage() {
    auto* stage = new FightStage;
    engine::Textures::instance().setPathHook([](std::string& path) {
        path = BUILD_DIR "/content/client/images/streak.png";
        return true;
    });
    return *stage;
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static FightStage& stage = make_stage();
    static const size_t furniture = stage.field().getChildren().size();
    stage.frameLength = 0.3f;

    ResponseFightBody script;
    if (size == 0 || data[0] != '{' || !script.parse({reinterpret_cast<const char*>(data), size}))
        script = wild_script({data, size});

    constexpr int noMap = 0;
    if (stage.load(script, noMap) && !stage.playThrough())
        std::abort();
    if (stage.field().getChildren().size() != furniture)
        std::abort();
    return 0;
}
