/*
 * Stores the missions as sections within chapters, each found by its id in an ordered map. Lookups
 * hand out the shared object itself, so progress written to a section is seen by everyone who
 * holds it. An id that isn't there gives null.
 */
#include "Logic/Mission/MissionChapterSet.h"

#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

void MissionSection::init(int newMissionId, int newSectionId, std::string newName) {
    missionId = newMissionId;
    sectionId = newSectionId;
    name = std::move(newName);
}

void MissionChapter::addMissionSection(std::shared_ptr<MissionSection> section) {
    // Read before the move, which leaves the pointer empty.
    const int sectionId = section->sectionId;
    sections.insert_or_assign(sectionId, std::move(section));
}

std::shared_ptr<MissionSection> MissionChapter::getMissionSection(int sectionId) const {
    return value_of(sections, sectionId);
}

bool MissionChapter::isChapterOpen() const {
    // A chapter without sections is closed.
    return std::any_of(
        sections.begin(), sections.end(), [](const auto& entry) { return entry.second->isOpen; });
}

void MissionChapterSet::addMissionChapter(std::shared_ptr<MissionChapter> chapter) {
    const int chapterId = chapter->getChapterID();
    chapters.insert_or_assign(chapterId, std::move(chapter));
}

std::shared_ptr<MissionChapter> MissionChapterSet::getMissionChapter(int chapterId) const {
    return value_of(chapters, chapterId);
}

std::shared_ptr<MissionSection> MissionChapterSet::getMissionSection(int chapterId, int sectionId) const {
    const auto chapter = getMissionChapter(chapterId);
    return chapter ? chapter->getMissionSection(sectionId) : nullptr;
}

} // namespace qelvo
