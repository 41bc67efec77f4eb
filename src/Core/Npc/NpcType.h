#pragma once

#include "Core/Skill/SkillInfo.h"
#include "Engine/Base/Geometry.h"

#include <string>
#include <vector>

namespace qelvo {

/// How a pet looks. Ids are those of animations and particles; offsets shift the animations.
struct NpcFigureType {
    int figure_id = 0;
    int particle_id = 0;
    int stand = 0, move = 0, cast = 0, cast2 = 0, hit = 0;
    engine::Point stand_offset, move_offset, cast_offset, cast2_offset, hit_offset;
    std::string icon, portrait, half_portrait; // picture files
    int appear_style_as_boss = 0;
    bool should_tint_color = true;
    float scale = 1;
    float effect_scale = 1;

    // The title shown with the figure; 0 is none.
    int designation_id = 0;
    std::string designation_image_path;
    std::string designation_name;
};

struct CampType {
    int npc_camp = 0;
    std::string name;
    std::string icon_path_key;
    std::string desc;

    /// Stands for every unknown camp, with id -1.
    static const CampType& unknown();
};

struct ProfessionType {
    int profession = 0;
    std::string name;
    std::string icon;
    std::string desc;

    /// Stands for every unknown profession.
    static const ProfessionType& unknown();
};

/// A place where the player can get a pet.
struct NpcObtain {
    int missionId = 0; // below 0: no mission leads there
    std::string desc;
};

/// What all pets of one kind share. The records live as long as the game.
struct NpcType {
    enum Kind { common, expPet, coinPet, babyPet, evolvePet, upstarPet };

    int type_id = -1;
    std::string name = "wrong npc type";
    std::string desc;
    std::string kind;
    int special_obtain = 0;
    int pet_type = common; // a Kind
    int exp_model_id = 0;
    int star_level = -1;
    int growth_model = -1;
    int evolve_model = -1;
    int evolve_next = 0; // the type it evolves into, and the one that is sacrificed for it
    int evolve_feed = 0;
    int train_next = -1; // the type it is fostered into
    int train_model = 0;
    int offers_xp = 0;   // when fed to another pet
    int offers_coin = 0; // when sold
    int preference = 0;  // coins that feeding one of them takes off the price of an upgrade
    std::vector<NpcObtain> obtains;
    std::vector<SkillInfo> skills;
    std::vector<int> represent_skills;                             // skills to show, by id
    const NpcFigureType* figure = nullptr;                         // null for a type without looks
    const ProfessionType* profession = &ProfessionType::unknown(); // never null
    const CampType* camp = &CampType::unknown();                   // never null

    /// Stands for every unknown type.
    static const NpcType& unknown();
};

} // namespace qelvo
