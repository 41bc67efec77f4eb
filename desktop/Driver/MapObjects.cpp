// What stands on the maps, for steps such as `tap island:2`.

#include "Core/Npc/Npc.h"
#include "Foundation/Values.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/MissionMap/Island/MissionIslandArea.h"
#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"
#include "Logic/MissionMap/TaskDirectionHint.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Missions/UIMissionSectionIcon.h"
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"
#include "Logic/UI/Guide/UIGuideHint.h"
#include "Logic/UI/UISystem.h"
#include "Logic/World/NearbyPlayerGroup.h"
#include "desktop/Driver/Target.h"

using namespace qelvo;
using engine::Node;

namespace desktop {

namespace {

struct Kind {
    const char* name;
    bool (*is)(Node& node, long long id);
};

bool is_pointed_at(Node& node, long long) {
    UISystem& ui = client().uiSystem;
    return ui.isWndCreated("guide_hint") && ui.getWnd<UIGuideHint>("guide_hint")->getPointedNode() == &node;
}

const Kind kinds[] = {
    {"guide", is_pointed_at},
    {"island",
        [](Node& node, long long id) {
            const auto* area = dynamic_cast<MissionIslandArea*>(&node);
            return area && area->getIslandAreaId() == id;
        }},
    {"mark", // of a task, by its HintState
        [](Node& node, long long id) {
            const auto* icon = dynamic_cast<UITaskHintIcon*>(&node);
            return icon && static_cast<int>(icon->getState()) == id;
        }},
    {"arrow", // to a task off the screen: left, right, top, bottom
        [](Node& node, long long id) {
            const auto* arrows = dynamic_cast<TaskDirectionHint*>(node.getParent());
            return arrows && value_at(arrows->getChildren(), static_cast<int>(id)) == &node;
        }},
    {"section", // by its mission; chapter * 100 is the task point
        [](Node& node, long long id) {
            const auto* icon = dynamic_cast<UIMissionSectionIcon*>(&node);
            return icon && icon->getChapterId() * 100 + icon->getSectionId() == id;
        }},
    {"incident",
        [](Node& node, long long id) {
            return node.getTag() == id && dynamic_cast<MMEDisplayBaseNode*>(&node);
        }},
    {"player", // the icon that stands for this one, alone or among others
        [](Node& node, long long id) {
            const auto* group = dynamic_cast<NearbyPlayerGroup*>(&node);
            return group && std::count(group->getAllPlayerIdsInGroup().begin(),
                                group->getAllPlayerIdsInGroup().end(), id) > 0;
        }},
    {"boss", // the world boss on the street map, whatever the number
        [](Node& node, long long) {
            const auto* marker = dynamic_cast<MMEDisplayBaseNode*>(&node);
            const engine::Point place = client().worldBossManager.getWorldBossEnter().position;
            return marker && marker->getLocation().latitude == place.x &&
                   marker->getLocation().longitude == place.y;
        }},
    {"figure", // of a pet, by its type
        [](Node& node, long long id) {
            const auto* figure = dynamic_cast<NpcFigure*>(&node);
            return figure && figure->getNpc()->getType().type_id == id;
        }},
    {"tag", [](Node& node, long long id) { return node.getTag() == id; }},
};

} // namespace

Node* find_map_object(Node& scope, const std::string& name, long long id) {
    for (const Kind& kind : kinds) {
        if (name != kind.name)
            continue;
        const auto found = visible_nodes(scope, [&](Node& node) { return kind.is(node, id); });
        return found.empty() ? nullptr : found.back();
    }
    return nullptr;
}

} // namespace desktop
