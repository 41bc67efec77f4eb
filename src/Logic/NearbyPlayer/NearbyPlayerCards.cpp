/*
 * Fetches player details from the server and turns them into the cards that windows show. The
 * requests go through requestDetails and differ in the handler that takes the reply: one opens a
 * single card, one stores a group, one only tells the listeners. The handlers keep cards in
 * characterInfos by way of addCharacterInfoToMap, and tellDetail fires the event that carries
 * card, pets and title. A group replaces curNearbyPlayerDetails and the whole map, while a single
 * reply only adds or overwrites its own card.
 */
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Values.h"
#include "Logic/DesignationSystem/WornTitle.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

bool NearbyPlayerManager::requestNearByPlayerDetail(long long playerId) {
    requestDetails({playerId}, &NearbyPlayerManager::onSingleDetail);
    return true;
}

bool NearbyPlayerManager::requestNearByPlayerDetail(const std::vector<long long>& playerIds) {
    if (playerIds.empty())
        return false;

    requestDetails(playerIds, &NearbyPlayerManager::onGroupDetails);
    return true;
}

void NearbyPlayerManager::refreshNearbyPlayerDetail(long long playerId) {
    requestDetails({playerId}, &NearbyPlayerManager::onFreshDetail);
}

// The reply arrives later through the callback, which holds `this` and the chosen handler, so the
// manager has to be alive by then. A handler gets the list from the reply, which may be shorter
// than the list of ids that was sent.
void NearbyPlayerManager::requestDetails(const std::vector<long long>& playerIds,
    void (NearbyPlayerManager::*onDetails)(std::vector<ResponseNearbyPlayerDetail>)) {
    post<ResponseNearbyPlayerDetailList>("/world/nearby_players_detail",
        RequestNearbyPlayerDetailList().set_player_ids(playerIds), {"NearbyPlayerManager", 671, "operator()"},
        [this, onDetails](ResponseNearbyPlayerDetailList& reply) { (this->*onDetails)(reply.get_players()); },
        {});
}

void NearbyPlayerManager::onSingleDetail(std::vector<ResponseNearbyPlayerDetail> details) {
    if (details.empty())
        return;

    // Remembered even if the entry is a refusal; showNearbyPlayerDetail is what keeps a refusal
    // from opening the window.
    lastDetailPlayerId = details.front().get_player_id();
    showNearbyPlayerDetail(details.front(), addCharacterInfoToMap(details.front()));
}

void NearbyPlayerManager::onGroupDetails(std::vector<ResponseNearbyPlayerDetail> details) {
    curNearbyPlayerDetails = std::move(details);
    // Cards from earlier groups and single requests go too, so a lookup finds only this group
    // until more are fetched.
    characterInfos.clear();
    for (const ResponseNearbyPlayerDetail& detail : curNearbyPlayerDetails)
        addCharacterInfoToMap(detail);

    // The count of the reply decides, not that of the request: of three ids asked for, one answer
    // opens its card at once. An empty reply ends in onSingleDetail, which does nothing. The list
    // is passed on as a copy, so the member keeps it for showLastDetailAgain.
    if (curNearbyPlayerDetails.size() >= 2)
        onNearbyPlayerDetailsReceived();
    else
        onSingleDetail(curNearbyPlayerDetails);
}

// The result is tested before the card is stored, so a refusal leaves the card already in the map
// untouched.
void NearbyPlayerManager::onFreshDetail(std::vector<ResponseNearbyPlayerDetail> details) {
    if (!details.empty() && details.front().get_ret() == ResponseNearbyPlayerDetail::found)
        tellDetail(details.front(), addCharacterInfoToMap(details.front()));
}

CharacterInfo NearbyPlayerManager::makeCharacterInfoFromJson(
    const ResponseNearbyCharacter& character, long long playerId) const {
    const auto ownId = static_cast<long long>(client().player.getPlayerId());
    // Star level and experience model come from the game's own table of types, the rest of the
    // figure from the reply.
    const NpcType& hero = client().npcModule.getNpcTypeById(character.get_type_id());

    CharacterInfo card;
    card.playerId = playerId;
    card.isOther = playerId != ownId;
    card.playerName = character.get_player_name();
    card.avatar = character.get_avatar();
    card.hdAvatar = character.get_hd_avatar();
    card.gender = character.get_gender();
    // The reply has whole millionths of a degree: 48137000 is 48.137.
    card.location = LocationCoordinate::fromMillionths(character.get_latitude(), character.get_longitude());

    card.typeId = character.get_type_id();
    card.evolveLevel = hero.star_level;
    card.expModelId = hero.exp_model_id;
    card.level = character.get_level();
    card.xp = character.get_xp();
    for (const SkillJsonObject& skill : character.get_armed_skills())
        card.armedSkills.push_back({skill.get_skill_id(), skill.get_level()});

    card.fightPoint = character.get_fight();
    card.power = character.get_power();
    card.powerRank = character.get_power_rank();
    card.powerCredit = character.get_power_credit();
    card.titleId = character.get_title_id();

    card.conquerorId = character.get_conqueror_id();
    card.conquerorFight = character.get_conqueror_fight();
    card.maleSubordinateNum = character.get_male_subor();
    card.femaleSubordinateNum = character.get_female_subor();
    // Worked out from the conquerors known at this moment. A stored card does not follow later
    // changes by itself, apart from what init hooks up.
    card.relationship =
        getSuperiorSubordinateRealtionship(playerId, card.conquerorId, ownId, getConquerorID());
    return card;
}

// Hands back a copy, so the caller's card stays valid when the map is cleared or the entry is
// overwritten.
CharacterInfo NearbyPlayerManager::addCharacterInfoToMap(const ResponseNearbyPlayerDetail& detail) {
    const long long id = detail.get_player_id();
    return characterInfos[id] = makeCharacterInfoFromJson(detail.get_character(), id);
}

const CharacterInfo& NearbyPlayerManager::getNearbyPlayerCharacterInfo(long long playerId) const {
    return record_of(characterInfos, playerId);
}

void NearbyPlayerManager::showNearbyPlayerDetail(
    const ResponseNearbyPlayerDetail& detail, const CharacterInfo& card) {
    if (detail.get_ret() != ResponseNearbyPlayerDetail::found)
        return;

    // In this order: the window begins to listen when it is loaded.
    client().uiSystem.openWnd("player_detail");
    tellDetail(detail, card);
}

// Makes new pet objects for each call; they live as long as a listener holds on to them. It
// doesn't look at the result code, so callers check that first.
void NearbyPlayerManager::tellDetail(const ResponseNearbyPlayerDetail& detail, const CharacterInfo& card) {
    std::vector<std::shared_ptr<Npc>> pets;
    for (const ResponseTeamNpc& pet : detail.get_follow_npcs())
        pets.push_back(client().npcModule.createNpc(pet.get_id(), pet.get_type_id(), pet.get_level(), 0));

    // Stays as constructed when the reply has no title.
    DesigTipsInfo title;
    if (detail.___exist("put_on_desig"))
        title = worn_title(detail.get_put_on_desig());

    onPlayerDetailShown(detail.get_player_id(), card, pets, detail.get_follow_pet_ids(), title);
}

// Looks only through the latest group, so a player who was opened on their own and isn't in it is
// not shown again. An id of 0 means that no card has been opened yet. The card is read from
// characterInfos and thus includes a later refresh, while pets and title come from the group's
// entry.
void NearbyPlayerManager::showLastDetailAgain() {
    for (const ResponseNearbyPlayerDetail& detail : curNearbyPlayerDetails)
        if (lastDetailPlayerId != 0 && detail.get_player_id() == lastDetailPlayerId)
            return showNearbyPlayerDetail(detail, getNearbyPlayerCharacterInfo(lastDetailPlayerId));
}

} // namespace qelvo
