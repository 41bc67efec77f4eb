#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UINearbyPlayerPanelAvatar;
struct CharacterAvatarInfo;

/// A row of players in the panel of a crowd.
class UICellNearbyPlayerAvatar : public UICellBase {
public:
    static constexpr int slotCount = 5;

    const char* getName() const override { return "cell_nearby_player_avatar"; }

    void clearAllAvatars();
    /// A slot that doesn't exist is ignored.
    void setAvatarInfo(int slot, const CharacterAvatarInfo& info);

    void onLoaded() override;

private:
    std::vector<UINearbyPlayerPanelAvatar*> avatars; // children
};

} // namespace qelvo
