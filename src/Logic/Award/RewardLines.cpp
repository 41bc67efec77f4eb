/*
 * Collects granted things as two parallel records: lines with amounts for the popup, and sentences
 * that tell of them. A sentence about a pet type holds no number but shares the pet object with
 * its line, and `getText` looks the amount up at the end. Lines are never removed, so that lookup
 * finds its line. Granting pets acts on the player at once; showing the popup is a separate, later
 * step.
 */
#include "Logic/Award/RewardLines.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Saturated.h"
#include "Foundation/TextFormat.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Carnival/UIStarPetAward.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr const char* popupWindow = "star_pet_award";
constexpr size_t sentenceBytes = 255;

} // namespace

void RewardLines::pet(long long id, int typeId, int level) {
    // The player gets the pet here, even if the popup is never shown.
    gain_pet(id, typeId, level);
    countPets(typeId, 1);
}

void RewardLines::countPets(int typeId, int count) {
    AwardInfo& line = lineOfType(typeId);
    // Amount 0 marks a line that is still new, so a type gets its sentence once. Two pets of one
    // type leave one sentence and an amount of 2.
    if (line.amount == 0)
        sentences.push_back({"", line.pet});
    // The `0LL` widens the sum before it is added, so it can't overflow an int before `saturated`
    // limits it.
    line.amount = saturated(0LL + line.amount + count);
}

void RewardLines::material(int typeId, int count) {
    AwardInfo& line = lineOfType(typeId);
    sentences.push_back({"", line.pet, true});
    line.amount = count;
}

void RewardLines::amount(AwardKind kind, int amount, const char* textKey) {
    if (amount >= 1)
        add({kind, amount}, text(textKey, amount));
}

void RewardLines::titleExp(int seriesId, int exp) {
    // Past the check below, the kind can only be PvE or PvP, which is why one comparison picks the
    // text. Unlike `amount`, this adds a line for 0 too.
    const AwardKind kind = award_kind_of_series(seriesId);
    if (kind != AwardKind::none)
        add({kind, exp},
            text(kind == AwardKind::desigExpPve ? "BOSS_DESIGN_EXP_PVE" : "BOSS_DESIGN_EXP_PVP", exp));
}

void RewardLines::add(AwardInfo line, const std::string& sentence) {
    lines.push_back(std::move(line));
    sentences.push_back({sentence});
}

std::string RewardLines::getText() const {
    std::string all;
    for (const auto& [words, pet, isMaterial] : sentences) {
        std::string sentence = words;
        if (pet) {
            // Compares pointers, not types: the sentence and its line hold the same pet object.
            const auto line = std::ranges::find(lines, pet, &AwardInfo::pet);
            const std::string name = count_text(pet->getName(), line->amount);
            sentence = isMaterial ? text("TASK_GET_MATERIAL", name)
                                  : text("TASK_GET_RARE_PET", pet->getType().star_level, name);
        }
        // The line break is added after the cut, so a long sentence can't lose it.
        all += cut_utf8(sentence, sentenceBytes) + "\n";
    }
    return all;
}

bool RewardLines::prepare() const {
    // An empty reward doesn't even ask for the window.
    auto* popup = empty() ? nullptr : client().uiSystem.getWnd<UIStarPetAward>(popupWindow);
    if (popup)
        popup->setAwardInfo(lines, getText().c_str());
    return popup != nullptr;
}

bool RewardLines::show() const {
    return prepare() && client().uiSystem.openWnd(popupWindow);
}

// The reference lasts only until another line is added, since the vector may then move its
// elements.
AwardInfo& RewardLines::lineOfType(int typeId) {
    // Currency lines have no pet, so the pointer is tested before its type is read.
    const auto found = std::find_if(lines.begin(), lines.end(),
        [typeId](const AwardInfo& line) { return line.pet && line.pet->getType().type_id == typeId; });
    if (found != lines.end())
        return *found;
    return lines.emplace_back(AwardInfo{AwardKind::pet, 0, display_pet(typeId)});
}

} // namespace qelvo
