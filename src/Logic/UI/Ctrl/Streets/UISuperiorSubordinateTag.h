#pragma once

#include "Engine/Nodes/ColorNode.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/UI/UIBase.h"

namespace qelvo {

/// The badge that tells whether another player is free, the player's conqueror, or the player's subordinate.
/// Its layout is "superior_subordinate_tag".
class UISuperiorSubordinateTag : public engine::ColorNode, public UIBase {
public:
    UISuperiorSubordinateTag();

    /// Somebody else's subordinate gets no badge.
    void setRelationship(SuperiorSubordinateRelationship relationship);

    void onNodeLoaded(engine::Node*, engine::NodeLoader*) override {}

private:
    engine::Sprite* sprFree = nullptr;
    engine::Sprite* sprSuperior = nullptr;
    engine::Sprite* sprSubordinate = nullptr;
};

} // namespace qelvo
