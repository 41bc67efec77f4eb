#pragma once

#include "Logic/Award/AwardInfo.h"

#include <string>
#include <vector>

namespace qelvo {

/// Takes in a reward that the server has granted, and celebrates it in the award popup:
///
///     RewardLines reward;
///     reward.pets(reply.get_pets());
///     reward.materials(reply.get_material());
///     reward.amount(AwardKind::diamond, reply.get_diamond(), "TASK_GET_DIAMOND");
///     reward.show();
///
/// Things stand in the order in which they were named; each pet type has one line. Currencies and materials
/// reach the player through notifications, not here.
class RewardLines {
public:
    /// Gives the player a new pet.
    void pet(long long id, int typeId, int level);
    /// The same for records with "id", "type_id" and "level".
    template<class Pet> void pets(const std::vector<Pet>& granted) {
        for (const Pet& each : granted)
            pet(each.get_id(), each.get_type_id(), each.get_level());
    }
    /// Only tells of pets, which the player gets some other way.
    void countPets(int typeId, int count);

    /// Its count replaces what the type has so far.
    void material(int typeId, int count);
    /// The same for records with "type_id" and "count".
    template<class Material> void materials(const std::vector<Material>& granted) {
        for (const Material& each : granted)
            material(each.get_type_id(), each.get_count());
    }

    /// Nothing for less than 1. The amount is formatted into the key's text.
    void amount(AwardKind kind, int amount, const char* textKey);
    /// Nothing for an unknown series.
    void titleExp(int seriesId, int exp);
    /// Any other line, with the sentence that tells of it.
    void add(AwardInfo line, const std::string& sentence);

    bool empty() const { return lines.empty(); }
    const std::vector<AwardInfo>& getLines() const { return lines; }
    /// The sentences, each with a line break.
    std::string getText() const;

    /// Fills "star_pet_award" for whoever opens it later. False without lines or without that window.
    bool prepare() const;
    /// Fills it and opens it.
    bool show() const;

private:
    /// The type's line; a new one has amount 0.
    AwardInfo& lineOfType(int typeId);

    /// Tells of a pet type, whose number may still grow, or has words of its own.
    struct Sentence {
        std::string words;
        std::shared_ptr<Npc> pet = {};
        bool isMaterial = false;
    };

    std::vector<AwardInfo> lines;
    std::vector<Sentence> sentences;
};

} // namespace qelvo
