/*
 * Works out what a pet yields when it is given up, and has the server carry it out. The loading
 * step fills the XP pets, the products by type and the limits, so it has to run before the rest
 * gives useful answers. The preview is computed here from those tables, while the actual exchange
 * follows the pets in the server's reply. Both the check and the preview turn on whether the pet
 * has reached the minimum level.
 */
#include "Logic/Managers/Pets/NpcDischargeManager.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Saturated.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"

#include <algorithm>
#include <limits>

namespace qelvo {

namespace {

struct ProductRow {
    int type_id = -1;
    DischargeProduct product;
};

RowFields<ProductRow> product_fields() {
    RowFields<ProductRow> fields;
    fields.col("type_id", &ProductRow::type_id);
    fields.col("coin", [](ProductRow& product, const TabRow& row, unsigned column) {
        product.product.coin = row.getInt(column, 0);
    });
    // The four columns add to one list. A cell that doesn't hold exactly three numbers (type,
    // count, level) adds nothing.
    for (const char* name : {"base_npcs", "evolve_npcs", "material_npcs", "upstar_npcs"}) {
        fields.col(name, [](ProductRow& product, const TabRow& row, unsigned column) {
            if (const auto npc = row.getInts(column); npc.size() == 3)
                product.product.npcs.push_back({npc[0], npc[1], npc[2]});
        });
    }
    return fields;
}

constexpr RetText dischargeTexts[] = {
    {ResponseDischargePets::ok, "DISCHARGE_SUCCESS"},
    {ResponseDischargePets::unknownPet, "DISCHARGE_NOT_EXIST"},
    {ResponseDischargePets::inTeam, "DISCHARGE_FOLLOWING"},
    {ResponseDischargePets::impossible, "CANNOT_DISCHARGE"},
};

} // namespace

bool NpcDischargeManager::init(
    const TabFile& expTable, const TabFile& productTable, const PropertiesFile& properties) {
    static const auto exp_fields = RowFields<ExpPet>().col("exp_type_id", &ExpPet::typeId);
    read_rows(expTable, exp_fields, [this](ExpPet& pet) {
        // Pets that offer no XP are left out, since getDisCharge divides by this number.
        pet.xp = client().npcModule.getNpcTypeById(pet.typeId).offers_xp;
        if (pet.xp > 0)
            expPets.push_back(pet);
    });
    // getDisCharge hands out XP greedily, so it needs the greatest first. Equals keep their order
    // in the table.
    std::ranges::stable_sort(expPets, std::greater(), &ExpPet::xp);

    read_rows(productTable, product_fields(),
        [this](ProductRow& row) { products[row.type_id] = std::move(row.product); });

    int percent = 0;
    if (!properties.getInt(minLevel, "npc.min_dischargeable_level") ||
        !properties.getInt(percent, "npc.discharge_discount"))
        return false;
    // The setting is in percent: 50 becomes 0.5.
    discount = static_cast<float>(percent / 100.0);
    return properties.getInt(mostExpTypes, "npc.discharge_max_exp_type");
}

bool NpcDischargeManager::isCanDischarge(const std::shared_ptr<Npc>& npc) const {
    return npc && (npc->getLevel() >= minLevel || products.contains(npc->getType().type_id));
}

bool NpcDischargeManager::getDisCharge(const std::shared_ptr<Npc>& npc, DischargeProduct& product) const {
    if (!npc)
        return false;
    product = {};
    const int typeId = npc->getType().type_id;
    const bool isGrown = npc->getLevel() >= minLevel;
    // A grown pet below evolve level 2 comes back as one pet of its own type at level 1. Other
    // pets take their product from the table, and without a row there is no answer.
    if (isGrown && npc->getEvolveLevel().evolve_level < 2)
        product.npcs.push_back({typeId, 1, 1});
    else if (!copy_from(products, typeId, product))
        return false;
    // Pets below the minimum level get the product alone, with no return for their XP.
    if (!isGrown)
        return true;

    // An example: 1000 XP at 0.5 leaves 500. With XP pets of 200 and 50, that gives two of the
    // first, then two of the second from the remaining 100. What is left after the last kind is
    // dropped.
    int xp = static_cast<int>(static_cast<float>(npc->offersXP()) * discount);
    // The coins count the whole discounted XP, so this has to come before the loop uses it up. The
    // product is taken in 64 bits and then limited to what an int holds.
    product.coin = saturated(product.coin + 1LL * xp * npc->costsCoin());
    int types = 0;
    for (const ExpPet& pet : expPets) {
        const int count = xp / pet.xp;
        if (count > 0) {
            product.npcs.push_back({pet.typeId, count, 1});
            xp %= pet.xp;
            ++types;
        }
        // Only kinds that gave a pet count towards the limit; those too big for the remaining XP
        // don't.
        if (types >= mostExpTypes)
            break;
    }
    return true;
}

void NpcDischargeManager::discharge(const std::shared_ptr<Npc>& npc, std::function<void(bool)> onDone) {
    if (!isCanDischarge(npc))
        return toast("CANNOT_DISCHARGE");
    // The callback keeps the id and not the pet, because the collection may have been rebuilt by
    // the time the reply comes.
    post<ResponseDischargePets>("/npc/discharge", RequestDischargePets().set_npc_id(npc->id),
        LogPlace("NpcDischargeManager"),
        [id = npc->id, onDone = std::move(onDone)](ResponseDischargePets& reply) {
            const int ret = reply.get_ret();
            if (!toast_ret(ret, dischargeTexts))
                return;
            if (ret == ResponseDischargePets::ok) {
                gain_pets(reply.get_pets());
                remove_pets({id});
            }
            call_copy(onDone, ret == ResponseDischargePets::ok);
        });
}

} // namespace qelvo
