/*
 * Gathers the cost of frames and sums it up as text. Each begin() needs its end(), which stores
 * the time and keeps the worst frame of its kind; report() then sorts the times.
 */
#include "desktop/Driver/FrameTimes.h"

#include "Engine/Director/Director.h"
#include "Engine/Rendering/InGL.h"
#include "Engine/Rendering/Renderer.h"
#include "Foundation/TextFormat.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"

#include <algorithm>
#include <sys/resource.h>

using namespace qelvo;

namespace desktop {

void FrameTimes::begin() {
    began = engine::InGL::millisecondsOutside();
}

void FrameTimes::end(const std::function<std::string()>& doing) {
    const double time = engine::InGL::millisecondsOutside() - began;
    milliseconds.push_back(static_cast<float>(time));

    // Asks for the description only when a record falls, which spares the other frames that work.
    const auto note = [&doing](Worst& worst, double amount) {
        if (amount > worst.amount)
            worst = {amount, doing()};
    };
    // The first frame counts as a scene change too, since `scene` starts empty.
    const std::string before = std::exchange(scene, client().sceneManager.getRunningSceneName());
    note(scene != before ? sceneChange : scene == "loading" ? loading : frame, time);
    note(drawCalls, engine::Director::instance().renderer().getDrawCalls());
}

std::string FrameTimes::report() {
    if (milliseconds.empty())
        return {};
    // Loses the order of the frames, which nothing else here needs. Of 200 sorted times, the
    // median is at index 100 and the 99th percentile at 198.
    std::sort(milliseconds.begin(), milliseconds.end());
    const size_t count = milliseconds.size();
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return text_format("frames  %6d\nmedian  %6.2f ms\n99th    %6.2f ms\n", count, milliseconds[count / 2],
               milliseconds[count * 99 / 100]) +
           text_format("worst   %6.1f ms  %s\n", frame.amount, frame.doing) +
           text_format("scene   %6.1f ms  %s\n", sceneChange.amount, sceneChange.doing) +
           text_format("loading %6.1f ms\n", loading.amount) +
           text_format("draws   %6.0f     %s\n", drawCalls.amount, drawCalls.doing) +
           text_format("memory  %6d MB\n", usage.ru_maxrss / 1024);
}

} // namespace desktop
