#pragma once

#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <memory>
#include <string>

namespace qelvo::engine {
class ColorLayer;
} // namespace qelvo::engine

namespace qelvo {

class Npc;
class UIIconGender;

/// The small framed picture of a player, with title frame, gender and level, or of a pet. It lets touches
/// through to the list it stands in. Layout: "player_portrait", 84 × 84 points.
class UIPlayerPortrait : public UIWndBase {
public:
    /// Of the picture, for a portrait in the row of a list.
    static constexpr float scaleInRows = 0.85f;

    UIPlayerPortrait();

    /// A player. The figure of title and gender shows until the avatar has come.
    void setAvatar(RankTitle title, const std::string& avatarKey, int gender);
    /// The same with the level, as the rows of lists show a player.
    void setPlayerInRow(RankTitle title, const std::string& avatarKey, int gender, int level);
    /// A pet, in the box of its stage of evolution. One of an unknown type changes nothing.
    void setNpc(const std::shared_ptr<Npc>& pet);
    /// Keeps the pet, but shows the avatar of this device's player.
    void setDataInfo(const std::shared_ptr<Npc>& pet);
    void setPortraitFile(const std::string& path);
    void setLevel(int level);
    void setAvatarScale(float scale);

    void showLevelLabel(bool visible);
    void showGender(bool visible);
    void showTitleFrame(bool visible);
    void showFrame(bool visible);
    /// Of all pictures and texts in it.
    void setOpacity(uint8_t opacity) override;

    void setOnClick(std::function<void(UIPlayerPortrait*)> handler) { onClick = std::move(handler); }

    void onLoaded() override;

private:
    void updateTitleFrame(RankTitle title);

    engine::Sprite* sprPortrait = nullptr;
    engine::Sprite* sprFrame = nullptr;
    engine::Sprite* sprTitleFrame = nullptr;
    UIIconGender* iconGender = nullptr;
    engine::LabelTTF* lblLv = nullptr;
    engine::Node* sprLvBcg = nullptr;
    engine::Sprite* sprEvolveBox = nullptr;
    engine::ColorLayer* sprBcg = nullptr;

    std::shared_ptr<Npc> npc;
    std::function<void(UIPlayerPortrait*)> onClick;
};

} // namespace qelvo
