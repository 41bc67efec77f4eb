// The bonuses that the player holds for missions.

#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Shortcuts.h"

#include <array>

namespace qelvo {

namespace {

std::string text_of(const ResponseMissionBuff& buff) {
    static constexpr std::array<const char*, 5> keys = {
        nullptr, "BUFF_CHARACTER_EXP", "BUFF_COIN", "BUFF_PET_DROP", "BUFF_ADD_NPC_ABILITY"};
    // The buff type is the index into the keys, so their order must follow the type numbers. Type
    // 0 has no key and gets an empty text.
    const char* key = value_at(keys, buff.get_buff_type());
    return key ? cut_utf8(text(key, buff.get_value(), buff.get_count()), 255) : "";
}

} // namespace

void MissionManager::processMissionBuffList(const ResponseNotificationMissionBuffList& list) {
    // Only stored here. The buffs that the getters answer from stay as they were until
    // updateMissionBuffData() runs, as it does when a mission's reward is processed.
    impl->buffNews = list;
}

void MissionManager::updateMissionBuffData() {
    // Without a list in the news the old buffs stay and no event is raised.
    if (!impl->buffNews.___exist("buff_list"))
        return;

    impl->buffs.clear();
    for (const ResponseMissionBuff& buff : impl->buffNews.get_buff_list())
        impl->buffs.push_back(
            {MissionBuffType{buff.get_buff_type()}, buff.get_value(), buff.get_count(), text_of(buff)});
    missionBuffEvent();
}

const std::vector<MissionBuff>& MissionManager::getAllMissionBuffs() const {
    return impl->buffs;
}

bool MissionManager::getMissionBuffsByType(MissionBuffType type, MissionBuff& buff) const {
    // The first buff of the type wins. When none is held, `buff` keeps what the caller had in it.
    for (const MissionBuff& held : impl->buffs) {
        if (held.type == type) {
            buff = held;
            return true;
        }
    }
    return false;
}

} // namespace qelvo
