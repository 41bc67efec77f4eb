/*
 * Brings the player from a go-to button to its target, either a window or the chapter of a
 * mission. jumpTo chooses by jump_type and ignores types it doesn't know; each way makes its
 * checks before anything opens or moves.
 */
#include "Logic/Managers/JumpManager.h"

#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/Time/Application.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

enum JumpType { carnivalWindow = 1, missionChapter = 2 };

// These two stand in place of a mission id and get a text of their own before any mission is
// looked up.
constexpr int anywhere = -1;
constexpr int nowhereYet = -2;
constexpr int jumpingWindows = 3; // the hierarchy of the windows that have go-to buttons

} // namespace

void JumpManager::jumpTo(const JumpData& jump) {
    if (jump.jump_type == missionChapter)
        return gotoMissionChapter(jump.jump_data);
    if (jump.jump_type != carnivalWindow)
        return;

    if (client().functionManager.isFunctionLocked(jump.lock_id))
        return toast("MISSION_LOCKED");
    std::string window;
    // A jump without a row in the table does nothing.
    if (client().getCarnivalManager()->getCarnivalJumpWndName(window, jump.jump_data))
        gotoUI(window);
}

void JumpManager::gotoMissionChapter(int missionId) {
    const std::string& scene = client().sceneManager.getRunningSceneName();
    if (scene.empty())
        return;
    if (scene != "basecamp")
        return toast("JUMP_ONLY_BASECAMP");
    if (missionId == nowhereYet)
        return toast("JUMP_DEFAULT");
    if (missionId == anywhere)
        return toast("JUMP_ANYWHERE");

    const MissionManager& missions = client().missionManager;
    int chapter = -1, section = -1;
    // The lookup fills in chapter and section, so it has to come before the question about the
    // chapter.
    if (!missions.getChapterAndSectionID(missionId, chapter, section) || !missions.isCanEnterChapter(chapter))
        return;
    // Only a notice: the jump to the chapter still goes ahead.
    if (!missions.isMissionOpen(chapter, section))
        toast("MISSION_NOT_OPEN"); // the island doesn't show it
    client().getWorldBroadcast()->onGotoMissionChapter(chapter);
    // The windows close from a timeout, so the one whose button was pressed still exists when this
    // call returns.
    Application::getSingleton().setTimeout(
        FPS(5), [] { client().uiSystem.closeSameHierarchy(jumpingWindows); });
}

void JumpManager::gotoUI(const std::string& window) {
    client().uiSystem.openWnd(window);
}

} // namespace qelvo
