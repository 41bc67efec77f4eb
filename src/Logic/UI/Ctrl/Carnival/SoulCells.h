#pragma once

#include "Logic/UI/UICellBase.h"

#include <functional>
#include <string>

namespace qelvo {

class UIPlayerPortrait;

/// A row of the soul exchange: a player, and a button.
class UICellSoul : public UICellBase {
public:
    /// Gets the row's index.
    void setOnClick(std::function<void(int index)> handler) { onClick = std::move(handler); }
    /// A tap on the portrait opens this player's card.
    void setPlayerId(long long playerId);

protected:
    explicit UICellSoul(const char* selector);

    void showPlayer(const std::string& name, int titleId, const std::string& avatar, int gender, int level);

private:
    UIPlayerPortrait* portrait = nullptr;
    UIStyleLabelTTF* lblName = nullptr;
    std::function<void(int index)> onClick;
};

/// A soul that waits.
class UICellSoulGet : public UICellSoul {
public:
    UICellSoulGet();

    const char* getName() const override { return "cell_exchange_soul"; }
    void initUI(const std::string& name, bool followed, int titleId, const std::string& avatar, int gender,
        int level);

private:
    UIStyleLabelTTF* lableAttention = nullptr;
    UIControlButton* btnGet = nullptr; // unseen, over the sprite
    engine::Sprite* getSprite = nullptr;
};

/// A player whom one can be sent to.
class UICellSoulSend : public UICellSoul {
public:
    UICellSoulSend();

    const char* getName() const override { return "cell_exchange_soul_small"; }
    void initUI(const std::string& name, int titleId, const std::string& avatar, int gender, int level);
    void setSendButtonVisible(bool visible);

private:
    UIControlButton* btnSend = nullptr;
};

} // namespace qelvo
