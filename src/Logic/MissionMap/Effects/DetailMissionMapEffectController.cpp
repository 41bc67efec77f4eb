/*
 * Makes an effect for each row of a settings table and puts those of one chapter on stage. The
 * effects stay owned here, so they outlive their removal and can be shown again.
 */
#include "Logic/MissionMap/Effects/DetailMissionMapEffectController.h"

#include "Foundation/SharedObject.h"
#include "Logic/MissionMap/Effects/SimpleEffect.h"

namespace qelvo {

// Appends without clearing, so it is meant to run once.
void DetailMissionMapEffectController::init() {
    std::vector<SimpleEffectInfo> infos;
    SimpleEffectInfoReader::readEffectSetting(
        infos, "client/settings/mission/effect/detail_map_simple_effect.txt");
    for (const SimpleEffectInfo& info : infos) {
        effects.push_back(make_shared_ccobject_with_init<SimpleEffect>());
        effects.back()->setEffectInfo(info);
    }
}

void DetailMissionMapEffectController::addEffectToParent(engine::Node* parent, int chapterId) {
    for (const auto& effect : effects)
        if (effect->getChapterId() == chapterId)
            parent->addChild(effect.get());
}

// Goes through all effects, so the caller need not know which chapter was shown.
void DetailMissionMapEffectController::removeEffectFromParent() {
    for (const auto& effect : effects)
        effect->removeFromParent();
}

} // namespace qelvo
