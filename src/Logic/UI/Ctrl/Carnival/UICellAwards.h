#pragma once

#include "Logic/Award/Award.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UIIconCellInfo;
class UIStarBar;

/// A row of the inbox. It is grey while its award can't be collected.
class UICellAwards : public UICellBase {
public:
    UICellAwards();

    const char* getName() const override { return "cell_awards"; }
    void setAwardInfo(const AwardCellInfo& info);

    void onLoaded() override;

private:
    void showPet(const std::shared_ptr<Npc>& pet);
    void showOpenState(AwardOpenState state, const std::string& icon);

    UIStarBar* barStar = nullptr;
    engine::Node* sprBg = nullptr;
    engine::Node* sprDisableBg = nullptr;
    engine::Node* spr9wordsBcg = nullptr;
    engine::Node* spr9DisablewordsBcg = nullptr;
    engine::Sprite* sprProfession = nullptr;
    engine::Sprite* sprAward = nullptr; // says "Collect"
    UIIconCellInfo* iconInfor = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
};

} // namespace qelvo
