/*
 * Reads speakers, dialogue lines and gendered words from three tables and answers lookups in them.
 * Starting a dialogue stores the callback and the id and opens the window; from then on the window
 * drives, and reports the end through plotFinished(). Until that call the dialogue counts as
 * showing, so a window that closes without it would leave the story waiting.
 */
#include "Logic/Managers/Tasks/PlotManager.h"

#include "Core/Npc/Npc.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/Log.h"
#include "Foundation/Strings.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr int flashEffect = 1, shakeEffect = 2;

bool read_table(const char* path, const std::function<void(const TabRow&)>& each) {
    TabFile table;
    if (!table.open(path)) {
        LOG_LINE(ERROR, LogPlace("PlotManager"), "load plot file failed:%s", path);
        return false;
    }
    table.forEach(each);
    return true;
}

// A row has one effect number, so a line flashes (1) or shakes (2), but never both. Any
// key_content other than -1, even 0, makes a key line.
PlotManager::DialogInfo read_line(const TabRow& row) {
    const int effect = row.getInt("effect", 0);
    return {
        .leftSpeaker = row.getInt("speaker_id_left", PlotManager::none),
        .rightSpeaker = row.getInt("speaker_id_right", PlotManager::none),
        .position = row.getInt("positon", 0),
        .content = row.getString("content", ""),
        .background = row.getString("background", ""),
        .flash = effect == flashEffect,
        .shake = effect == shakeEffect,
        .musicId = row.getInt("music_id", 0),
        .musicState = row.getInt("music_state", 0),
        .musicLoop = row.getBool("music_loop", false),
        .keyLine = row.getInt("key_content", -1) != -1,
    };
}

} // namespace

bool PlotManager::init() {
    speakers.clear();
    dialogues.clear();
    replacements.clear();

    // emplace() keeps the first row of an id and ignores later ones.
    const auto addSpeaker = [this](const TabRow& row) {
        if (const int id = row.getInt("speaker_id", none); id != none)
            speakers.emplace(id, SpeakerInfo{row.getString("name", ""), row.getString("image_path", "")});
    };
    // Rows that share a dialog_id form one dialogue, in the order in which they are read.
    const auto addLine = [this](const TabRow& row) {
        if (const int id = row.getInt("dialog_id", none); id != none)
            dialogues[id].push_back(read_line(row));
    };
    const auto addReplacement = [this](const TabRow& row) {
        if (const std::string word = row.getString("replace", ""); !word.empty())
            replacements.push_back({word, row.getString("male", ""), row.getString("female", "")});
    };
    // Stops at the first table that can't be opened; those after it stay empty.
    return read_table("client/settings/plot/speaker.txt", addSpeaker) &&
           read_table("client/settings/plot/dialog.txt", addLine) &&
           read_table("client/settings/plot/auto_replace.txt", addReplacement);
}

void PlotManager::startFromId(int id, std::function<void()> callback) {
    setOnFinished(std::move(callback));
    // Set before the window opens, so that getPlotId() already answers while openWnd() runs.
    plotId = id;
    if (!client().uiSystem.openWnd("plot_dialog"))
        plotFinished();
}

void PlotManager::plotFinished() {
    plotId = none; // first: the callback may start the next one
    call_once(onFinished);
}

bool PlotManager::getDialogsByID(int id, std::vector<DialogInfo>& lines) const {
    return copy_from(dialogues, id, lines);
}

bool PlotManager::getSpeakerInfoByID(int id, SpeakerInfo& speaker) const {
    const auto* found = find_in(speakers, id);
    if (!found)
        return false;

    speaker = *found;
    // The player needs a row in the table too, or the lookup has already failed. Only the caller's
    // copy changes, and without a hero it keeps the table's picture.
    if (id == player) {
        speaker.name = client().player.getPlayerName();
        if (const auto& hero = client().player.getCharacter().npc)
            speaker.imagePath = hero->getHalfPortrait();
    }
    return true;
}

// A line without '^' is left as it is. Otherwise the name goes in first, then the words in table
// order, each working on the result of the one before.
void PlotManager::replaceTitle(std::string& line) const {
    if (line.find('^') == std::string::npos)
        return;

    strings::str_replace_all(line, "^n", as_typed(client().player.getPlayerName()));
    const bool female = client().player.getCharacter().gender;
    for (const ReplaceInfo& word : replacements)
        strings::str_replace_all(line, word.replace, female ? word.female : word.male);
}

} // namespace qelvo
