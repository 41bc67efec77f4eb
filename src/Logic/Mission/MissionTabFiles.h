#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/IO/File/TabFile/TabFileDictionary.h"
#include "Foundation/IO/File/TabFile/TabFileUnionKey.h"

namespace qelvo {

/// The tables of the missions, for those who read rows themselves.
struct MissionTabFiles {
    static constexpr int teamSlots = 6;

    TabFileDictionary mission;    // by mission
    TabFileDictionary chapter;    // by chapter
    TabFileUnionKey phase;        // by mission and phase
    TabFileUnionKey star;         // by mission and star
    TabFileDictionary team;       // by team: "enemy%d_id" and "enemy%d_level", from 1; id 0 is an empty slot
    TabFileUnionKey sectionPos;   // by area and section
    TabFileUnionKey missionStory; // by chapter and section
    TabFileDictionary endlessAward; // by mission
    TabFileDictionary areaNotic;    // by chapter
    TabFile buySweepTimes;
};

} // namespace qelvo
