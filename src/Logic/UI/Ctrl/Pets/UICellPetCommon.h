#pragma once

#include "Logic/UI/Ctrl/UISelectBox.h"
#include "Logic/UI/UICellBase.h"

#include <memory>
#include <optional>

namespace qelvo {

class Npc;
class UIAbilityBar;
class UIStarBar;

/// What the bars of a pet's row show.
enum class ShowAbilityMode {
    abilities, // hit points, attack and speed
    coins,     // what selling the pet brings
    xp,        // what feeding it to another brings
};

/// The row of a pet in every list: icon, name, level, stars and abilities, with the marks that the list's
/// window sets. A reused row keeps its marks until they are set anew.
class UICellPetCommon : public UICellBase {
public:
    UICellPetCommon();

    const char* getName() const override { return "cell_pet_common"; }

    /// Null changes nothing.
    void setContent(const std::shared_ptr<Npc>& newPet, ShowAbilityMode mode);

    struct CheckState {
        const char* badge = nullptr; // an image key, or null for none
        bool blinks = false;         // the badge
        bool checked = false;        // the row lights up and steps aside
        bool animate = false;
    };
    void setCheckState(const CheckState& state);
    /// Takes light and badge away, and the row steps back.
    void disCheck(bool animate);
    /// Greys the row out.
    void setMaskVisible(bool masked);
    /// The pet's position in the team; any other number than 0 to 2 shows none.
    void setFollow(int position);

    /// The box is hidden at first.
    void setSelectBoxVisible(bool visible);
    void setSelectBox(CellSelectState state);
    void setBtnDetailVisible(bool visible);

    void onLoaded() override;

private:
    void showAbilities(ShowAbilityMode mode);
    void light(bool on);
    void stepTo(engine::Point place, bool animate);
    void onClickBtnProfession(engine::Control* sender, unsigned event);

    engine::Node* layerAll = nullptr;
    engine::Sprite* sprFade = nullptr;
    engine::Sprite* sprBcgLight = nullptr;
    engine::Sprite* sprBcgDark = nullptr;
    engine::Sprite* sprPetIcon = nullptr;
    UIAbilityBar* abilityBars[3] = {};
    engine::Node* layerLV = nullptr;
    engine::LabelTTF* lblLV = nullptr;
    engine::LabelTTF* lblLevel = nullptr;
    UIStarBar* barStar = nullptr;
    engine::Sprite* sprProfession = nullptr;
    engine::LabelTTF* lblPetName = nullptr;
    engine::Sprite* sprState = nullptr;
    engine::Sprite* sprStateFollow = nullptr;
    UIControlButton* btnDetail = nullptr;
    UISelectBox* selectBox = nullptr;

    std::shared_ptr<Npc> pet;
    std::optional<ShowAbilityMode> iconsOf; // the mode whose icons the bars have
};

} // namespace qelvo
