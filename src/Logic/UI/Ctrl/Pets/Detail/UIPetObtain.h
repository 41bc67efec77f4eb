#pragma once

#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class Npc;

/// A place where a pet can be had, as a button that leads there.
class UIJump : public UIWndBase {
public:
    enum class JumpType { none, petMarket, creditExchange, missionChapter };

    UIJump();

    /// `value` is the mission whose chapter is meant, and counts for that kind only.
    void setContent(const std::string& desc, JumpType newKind, int newValue);

private:
    void onBtnBcg() const;

    engine::LabelTTF* lblDesc = nullptr;
    UIControlButton* btnBcg = nullptr;

    JumpType kind = JumpType::none;
    int value = -1;
};

/// Up to four ways to get a pet: where it is sold, then the missions.
class UIPetObtain : public UIWndBase {
public:
    UIPetObtain();

    void setContent(const std::shared_ptr<Npc>& pet);

private:
    UIJump* jumps[4] = {};
};

} // namespace qelvo
