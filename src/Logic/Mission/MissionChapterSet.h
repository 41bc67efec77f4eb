#pragma once

#include "Logic/Mission/MissionRecords.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

/// One wave of a mission's enemies.
struct MissionPhase {
    int phaseId = 0;
    int teamId = 0;
    std::string name;
};

/// One mission: what the tables say of it, and how far the player has come.
class MissionSection {
public:
    void init(int missionId, int sectionId, std::string name);

    void addMissionPhase(MissionPhase phase) { phases.push_back(std::move(phase)); }
    /// In the order of the table.
    const std::vector<MissionPhase>& getAllMissionPhases() const { return phases; }
    /// Types of the pets that may be won here.
    const std::vector<int>& getDropOutPetID() const { return dropOutPets; }

    // From the tables.
    int missionId = 0;
    int sectionId = 0;
    std::string name;
    MissionType type = MissionType::none;
    int levelLimit = 0;
    bool canUseBuff = false;
    int sweepFightPointLimit = 0;
    int soulValid = 0;
    std::vector<int> dropOutPets;

    // From the server.
    bool isOpen = false;
    int starLevel = 0;
    int vpCost = 0;
    int remainTime = 0; // seconds; this and the next two are for activity missions
    int completeNum = 0;
    int totalNum = 0;
    int ticketType = 0;
    int ticketCost = 0;

private:
    std::vector<MissionPhase> phases;
};

/// The sections of one area at one difficulty.
class MissionChapter {
public:
    using Sections = std::map<int, std::shared_ptr<MissionSection>>;

    void init(int id) { chapterId = id; }
    int getChapterID() const { return chapterId; }

    /// Takes the place of a section with the same id.
    void addMissionSection(std::shared_ptr<MissionSection> section);
    /// Null when there is none.
    std::shared_ptr<MissionSection> getMissionSection(int sectionId) const;
    const Sections& getAllMissionSection() const { return sections; }
    int getSectionCount() const { return static_cast<int>(sections.size()); }

    /// Any of its sections is.
    bool isChapterOpen() const;

private:
    int chapterId = 0;
    Sections sections;
};

class MissionChapterSet {
public:
    /// Takes the place of a chapter with the same id.
    void addMissionChapter(std::shared_ptr<MissionChapter> chapter);
    // Null when there is none.
    std::shared_ptr<MissionChapter> getMissionChapter(int chapterId) const;
    std::shared_ptr<MissionSection> getMissionSection(int chapterId, int sectionId) const;
    int getChaptersCount() const { return static_cast<int>(chapters.size()); }

private:
    std::map<int, std::shared_ptr<MissionChapter>> chapters;
};

} // namespace qelvo
