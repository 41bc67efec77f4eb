#pragma once

#include "Logic/Award/AwardInfo.h"

#include <memory>
#include <string>
#include <vector>

/// Builds the lists that show what a box, a gift or a rank would bring. The order is the caller's.
namespace qelvo {

/// A pet of this type that belongs to nobody.
std::shared_ptr<Npc> display_pet(int typeId, int level = 1);

/// The kind's picture and "+12". Nothing for less than 1.
void preview_amount(std::vector<AwardUIInfo>& preview, AwardKind kind, int amount);
/// The type's icon and "Namex2". Nothing for a type without a figure.
void preview_pets(std::vector<AwardUIInfo>& preview, int typeId, int count, int level = 1);
/// That entry itself; a type without a figure has no picture.
AwardUIInfo pets_entry(int typeId, int count, int level = 1);

/// Opens "award_list" without its button.
void show_award_preview(
    const std::vector<AwardUIInfo>& preview, const std::string& title, const std::string& tips);

} // namespace qelvo
