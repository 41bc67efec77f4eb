/*
 * Shows one ReputationInfo as a name, a level and a progress bar, with the texts looked up by id
 * in the ReputationManager. The checked state is kept nowhere but in the visibility of two
 * sprites, one of which shows while the other hides.
 */
#include "Logic/UI/Ctrl/Ranks/UICellReputation.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Ranks/ReputationInfo.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"

namespace qelvo {

UICellReputation::UICellReputation() {
    bind("lblName", lblName);
    bind("lblLevel", lblLevel);
    bind("lblFriendValue", lblFriendValue);
    bind("sprNormal", sprNormal);
    bind("sprChecked", sprChecked);
    bind("progressBar", progressBar);
    bind("layerProgress", layerProgress);
    bind("sprProgress", sprProgress);
    on("onClickBtnDetail", [] {});
}

void UICellReputation::onLoaded() {
    progressBar->useSprite(layerProgress, sprProgress);
    // isChecked() reads sprChecked, so both sprites are brought to a known state first.
    setChecked(false);
}

void UICellReputation::initWithReputationInfo(const ReputationInfo& reputation) {
    const ReputationManager& manager = client().reputationManager;
    // The two lookups fail separately: an unknown typeId leaves name, numbers and bar as they
    // were, an unknown level leaves the level's text.
    if (const ReputationMapInfo* type = manager.getMapInfo(reputation.typeId)) {
        lblName->setString(type->name);
        lblFriendValue->setString(text_format("%d/%d", reputation.current, reputation.max));
        progressBar->setProgress(reputation.current, reputation.max, false, true);
    }
    if (const std::string* level = manager.getLevelName(reputation.level))
        lblLevel->setString(*level);
}

void UICellReputation::setChecked(bool on) {
    sprChecked->setVisible(on);
    sprNormal->setVisible(!on);
}

} // namespace qelvo
