/*
 * Parses the formula texts of buffs once, at loading, and later evaluates them for a pet. init
 * stores the parsed formulas by template id; calcNpcTalentStats follows the pet's skills to their
 * buff ids, runs each formula through ScriptCalculator and sums the results by stat. A buff id
 * that isn't in the table adds nothing.
 */
#include "Core/Skill/BuffModule.h"

#include "Core/Npc/Npc.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Core/Skill/ActiveSkill.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/NumberText.h"
#include "Foundation/Strings.h"
#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

bool BuffModule::init(const TabFile& table) {
    struct BuffType {
        int buff_template_id = -1;
        std::vector<std::string> before_fight; // calls
    };
    static const auto fields =
        RowFields<BuffType>()
            .col("buff_template_id", &BuffType::buff_template_id)
            .col("before_fight", [](BuffType& buff, const TabRow& row, unsigned column) {
                buff.before_fight = row.getStrings(column, ";");
            });
    read_rows(table, fields, [this](const BuffType& buff) {
        // -1 is the default, so a row without an id is dropped. If an id comes twice, its first
        // row stays.
        if (buff.buff_template_id != -1)
            buffs.emplace(buff.buff_template_id, parse(buff.before_fight));
    });
    return true;
}

std::vector<BuffModule::Raise> BuffModule::parse(const std::vector<std::string>& calls) {
    // The function's name decides which stat is raised and whether the base stat is passed along.
    // A formula with a name not listed here is ignored.
    static const Raise known[] = {
        {&NpcStats::hp, "talent_hp", true},
        {&NpcStats::attack, "talent_attack", true},
        {&NpcStats::speed, "talent_speed", true},
        {&NpcStats::critical_strike, "talent_critical", false},
        {&NpcStats::evasion, "talent_evasion", false},
    };

    std::vector<Raise> raises;
    for (const std::string& text : calls) {
        std::string call = text;
        strings::trim_left(strings::trim_right(call));
        // In `talent_hp(5,10)` open is 9 and close is 14, so the name is the first 9 characters
        // and the 4 between the brackets split into 5 and 10. Empty brackets are skipped.
        const size_t open = call.find('('), close = call.find(')', open);
        if (open == std::string::npos || close == std::string::npos || close == open + 1)
            continue;
        const auto raise = std::ranges::find(known, call.substr(0, open), &Raise::function);
        if (raise == std::end(known))
            continue;
        raises.push_back(*raise);
        for (const std::string& argument : strings::str_split(call.substr(open + 1, close - open - 1), ","))
            raises.back().arguments.push_back(to_int(argument.c_str()));
    }
    return raises;
}

// Every skill of the pet must have a type here. Shares are taken from base, not from the running
// sum, so the order of skills doesn't matter, and a buff that two skills have counts twice.
NpcStats BuffModule::calcNpcTalentStats(const Npc& npc, const NpcStats& base) const {
    NpcStats talent;
    std::vector<int> arguments;
    npc.forEachSkills([&](const std::shared_ptr<ActiveSkill>& skill) {
        for (const int id : skill->getType()->buff_ids) {
            const auto* buff = find_in(buffs, id);
            if (!buff)
                continue;
            for (const Raise& raise : *buff) {
                arguments.clear();
                // With base hp 1000, `talent_hp(5,10)` is called with 1000, 5, 10. That fills the
                // three arguments that the calculator passes on, so a share has room for two of
                // its own.
                if (raise.isShare)
                    arguments.push_back(base.*raise.stat);
                arguments.insert(arguments.end(), raise.arguments.begin(), raise.arguments.end());
                talent.*raise.stat +=
                    ScriptCalculator::getSingleton().callGlobalFunction(raise.function, arguments);
            }
        }
    });
    return talent;
}

} // namespace qelvo
