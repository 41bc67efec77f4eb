#include "Core/Npc/Tables/NpcTypes.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Random.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

const auto profession_fields = RowFields<ProfessionType>()
                                   .col("profession", &ProfessionType::profession)
                                   .col("name", &ProfessionType::name)
                                   .col("icon", &ProfessionType::icon)
                                   .col("desc", &ProfessionType::desc);

const auto camp_fields = RowFields<CampType>()
                             .col("npc_camp", &CampType::npc_camp)
                             .col("name", &CampType::name)
                             .col("icon_path_key", &CampType::icon_path_key)
                             .col("desc", &CampType::desc);

/// `3.5,-2`; a cell with another number of values shifts nothing.
auto offset(engine::Point NpcFigureType::*member) {
    // The member pointer is captured by value, since the callback is kept in the field list after
    // this function has returned.
    return [member](NpcFigureType& figure, const TabRow& row, unsigned column) {
        if (const std::vector<float> values = row.getFloats(column); values.size() == 2)
            figure.*member = {values[0], values[1]};
    };
}

// The designation members have no column here and keep their defaults after loading.
const auto figure_fields = RowFields<NpcFigureType>()
                               .col("figure_id", &NpcFigureType::figure_id)
                               .col("particle_id", &NpcFigureType::particle_id)
                               .col("stand", &NpcFigureType::stand)
                               .col("move", &NpcFigureType::move)
                               .col("cast", &NpcFigureType::cast)
                               .col("cast2", &NpcFigureType::cast2)
                               .col("hit", &NpcFigureType::hit)
                               .col("stand_offset", offset(&NpcFigureType::stand_offset))
                               .col("move_offset", offset(&NpcFigureType::move_offset))
                               .col("cast_offset", offset(&NpcFigureType::cast_offset))
                               .col("cast2_offset", offset(&NpcFigureType::cast2_offset))
                               .col("hit_offset", offset(&NpcFigureType::hit_offset))
                               .col("icon", &NpcFigureType::icon)
                               .col("portrait", &NpcFigureType::portrait)
                               .col("half_portrait", &NpcFigureType::half_portrait)
                               .col("appear_style_as_boss", &NpcFigureType::appear_style_as_boss)
                               .col("should_tint_color", &NpcFigureType::should_tint_color)
                               .col("scale", &NpcFigureType::scale)
                               .col("effect_scale", &NpcFigureType::effect_scale);

/// A type as its row has it: what belongs to other tables is still a number.
struct TypeRow : NpcType {
    // The last step of init moves just the NpcType part into the map, so these members exist only
    // while a row is being read.
    int npc_camp = 0, profession_id = 0, figure_id = 0;
    std::vector<std::string> desc_obtain;
    std::vector<int> mission_obtain;
};

// The column profession goes to profession_id because the inherited member profession is a
// pointer, which init sets later. The member defaults of -1 and the odd name belong to the record
// for unknown types; the columns with a third argument name 0 or an empty text instead.
const auto type_fields =
    RowFields<TypeRow>()
        .col("type_id", &TypeRow::type_id, 0)
        .col("name", &TypeRow::name, "")
        .col("desc", &TypeRow::desc)
        .col("kind", &TypeRow::kind)
        .col("special_obtain", &TypeRow::special_obtain)
        .col("pet_type", &TypeRow::pet_type)
        .col("exp_model_id", &TypeRow::exp_model_id)
        .col("star_level", &TypeRow::star_level, 0)
        .col("growth_model", &TypeRow::growth_model, 0)
        .col("evolve_model", &TypeRow::evolve_model, 0)
        .col("evolve_next", &TypeRow::evolve_next)
        .col("evolve_feed", &TypeRow::evolve_feed)
        .col("train_next", &TypeRow::train_next, 0)
        .col("train_model", &TypeRow::train_model)
        .col("offers_xp", &TypeRow::offers_xp)
        .col("offers_coin", &TypeRow::offers_coin)
        .col("preference", &TypeRow::preference)
        .col("represent_skills", &TypeRow::represent_skills)
        .col("npc_camp", &TypeRow::npc_camp)
        .col("profession", &TypeRow::profession_id)
        .col("figure_id", &TypeRow::figure_id)
        .col("mission_obtain", &TypeRow::mission_obtain)
        .col("desc_obtain", [](TypeRow& type, const TabRow& row,
                                unsigned column) { type.desc_obtain = row.getStrings(column, ","); })
        .col("skills", [](TypeRow& type, const TabRow& row, unsigned column) {
            // Each pair is the id of a skill and its level, and the order of the cell is kept.
            for (const auto& [id, level] : row.getParis<int, int>(column, 1))
                type.skills.push_back({id, level});
        });

/// The first row of an id wins.
template<class Record>
void read_by_id(
    const TabFile& table, const RowFields<Record>& fields, int Record::*id, std::map<int, Record>& out) {
    // The key and the moved record come from the same object. That works because the id is an int,
    // which a move leaves unchanged.
    read_rows(table, fields, [&](Record& record) { out.emplace(record.*id, std::move(record)); });
}

} // namespace

// A static inside the function is built on the first call. The default members of NpcType ask for
// this record, so it has to be available whenever a type is created, even during static
// initialization. The id is set by hand because a plain CampType has 0.
const CampType& CampType::unknown() {
    static const CampType camp{.npc_camp = -1, .name = {}, .icon_path_key = {}, .desc = {}};
    return camp;
}

const ProfessionType& ProfessionType::unknown() {
    static const ProfessionType profession;
    return profession;
}

// Its profession and camp are the unknown ones by default, but its figure is null, so callers have
// to test that even here.
const NpcType& NpcType::unknown() {
    static const NpcType type;
    return type;
}

// Types come last, as their rows look up records in the three other maps while they are read.
void NpcTypes::init(const TabFile& professionTable, const TabFile& campTable, const TabFile& figureTable,
    const TabFile& typeTable) {
    read_by_id(professionTable, profession_fields, &ProfessionType::profession, professions);
    read_by_id(campTable, camp_fields, &CampType::npc_camp, camps);
    read_by_id(figureTable, figure_fields, &NpcFigureType::figure_id, figures);

    read_rows(typeTable, type_fields, [this](TypeRow& row) {
        // Texts and missions are paired by position, and the texts decide how many places there
        // are. Two texts with the single mission 12 give 12 for the first and -2, no mission, for
        // the second; missions beyond the last text are dropped.
        for (size_t i = 0; i < row.desc_obtain.size(); ++i)
            row.obtains.push_back({value_at(row.mission_obtain, i, -2), std::move(row.desc_obtain[i])});
        row.camp = getNpcCampType(row.npc_camp);
        row.profession = getNpcProfessionType(row.profession_id);
        row.figure = getNpcFigureType(row.figure_id);
        // Logged here because getNpcFigureType returns null without a word, unlike the lookups of
        // camps and professions. The type is stored all the same.
        if (!row.figure)
            LOG_LINE(ERROR, LogPlace("NpcTypes"), "invalid npc figure id: %d", row.figure_id);
        // A repeated type id keeps its first row.
        types.emplace(row.type_id, std::move(static_cast<NpcType&>(row)));
    });
}

const NpcType* NpcTypes::find(int id) const {
    return find_in(types, id);
}

// Picks a position from 0 to size - 1, so every type is in the draw whatever its kind. The way
// there is a walk through the map, whose iterators can't jump, and takes longer the more types
// there are.
const NpcType& NpcTypes::random() const {
    static RandomNumberGenerator random;
    // Without types the upper bound would be -1.
    if (types.empty())
        return NpcType::unknown();
    return std::next(types.begin(), random.between(0, static_cast<int>(types.size()) - 1))->second;
}

// The record isn't const and is shared: a change made through this pointer shows in all types with
// the same figure.
NpcFigureType* NpcTypes::getNpcFigureType(int id) {
    return find_in(figures, id);
}

const CampType* NpcTypes::getNpcCampType(int id) const {
    if (const CampType* camp = find_in(camps, id))
        return camp;
    LOG_LINE(ERROR, LogPlace("NpcTypes"), "invalid camp id: %d", id);
    return &CampType::unknown();
}

// Works like the lookup of camps: an unknown id leaves a line in the log and still yields a usable
// record.
const ProfessionType* NpcTypes::getNpcProfessionType(int id) const {
    if (const ProfessionType* profession = find_in(professions, id))
        return profession;
    LOG_LINE(ERROR, LogPlace("NpcTypes"), "invalid profession id: %d", id);
    return &ProfessionType::unknown();
}

} // namespace qelvo
