#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo::engine {
class LabelProtocol;
} // namespace qelvo::engine

namespace qelvo {

/// After a win over a player who belongs to another: asks whether to fight that one too (0) or not (1).
/// Whoever opens it sends text and handler through NearbyPlayerManager::onConquerorDialog.
class UIFightEnemyConqueror : public UIWndBase {
public:
    /// Gets the option; true closes the window.
    using Handler = std::function<bool(int option)>;

    UIFightEnemyConqueror();

    void setOnClick(Handler handler) { onClick = std::move(handler); }
    void onLoaded() override;

private:
    void onReset() override { onClick = nullptr; }
    void onClickBtnOption(int option);

    UIStyleLabelTTF* lblTip = nullptr;
    engine::LabelProtocol* lblDescTitles[2] = {};
    engine::LabelProtocol* lblDescs[2] = {};
    Handler onClick;
};

} // namespace qelvo
