/*
 * Picks a random line for each occasion and sends it out through talkEvent, along with a random
 * voice. start() loads the lines before it greets, since the greeting is taken from them, and
 * end() stops the updates and drops the lines. In between, click() and update() share idleTime,
 * which a tap or an idle remark sets back to 0.
 */
#include "Logic/Managers/ActiveBeautyManager.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Logic/Managers/EngineShortcuts.h"
#include "Logic/Shortcuts.h"

#include <utility>

namespace qelvo {

namespace {

constexpr int firstVoice = 2030, voices = 3; // in the table of sounds
constexpr float patience = 60;               // seconds without a tap

} // namespace

ActiveBeautyManager::~ActiveBeautyManager() {
    scheduler().unscheduleAll(this);
}

void ActiveBeautyManager::start() {
    loadTalk();
    idleTime = 0;
    taps = 0;
    scheduler().scheduleUpdate(this);
    onTalk(ResponseType::appears);
}

void ActiveBeautyManager::loadTalk() {
    struct Row {
        int type = 0;
        std::string msg;
    };
    static const auto fields = RowFields<Row>().col("type", &Row::type).col("msg", &Row::msg);

    for (auto& list : lines)
        list.clear();
    read_rows(
        "client/settings/talk/talk.txt", fields,
        [this](Row& row) {
            // The type in the table is the number of a ResponseType, 0 for appears up to 3 for
            // fifthTap. Rows with other numbers are skipped.
            if (row.type >= 0 && row.type < static_cast<int>(std::size(lines)))
                lines[row.type].push_back(std::move(row.msg));
        },
        LogPlace("ActiveBeautyManager", 57, "loadTalk"));
}

void ActiveBeautyManager::end() {
    scheduler().unscheduleUpdate(this);
    for (auto& list : lines)
        list.clear();
}

void ActiveBeautyManager::click() {
    idleTime = 0;
    // Runs 1, 2, 3, 4, 0, so each fifth tap gets lines of its own.
    taps = (taps + 1) % 5;
    onTalk(taps == 0 ? ResponseType::fifthTap : ResponseType::tapped);
}

void ActiveBeautyManager::update(float dt) {
    idleTime += dt;
    if (idleTime <= patience)
        return;
    idleTime = 0;
    onTalk(ResponseType::idle);
}

void ActiveBeautyManager::onTalk(ResponseType occasion) {
    // Sounds 2030 to 2032. One plays even when the occasion has no lines.
    client().playSound(firstVoice + random.nextInt(voices), false);
    const auto& list = lines[static_cast<int>(occasion)];
    if (!list.empty())
        talkEvent(list[static_cast<size_t>(random.nextInt(static_cast<int>(list.size())))]);
}

} // namespace qelvo
