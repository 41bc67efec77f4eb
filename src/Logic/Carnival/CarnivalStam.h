#pragma once

#include "Foundation/Event.h"
#include "Logic/Carnival/CarnivalBase.h"

namespace qelvo {

enum class CarnivalStamState : int { waiting, available };

/// A gift of vitality that the server offers from time to time.
class CarnivalStam : public CarnivalBase {
public:
    static constexpr CarnivalType type = CarnivalType::stamina;

    void activateCarnivalStam() { activated(); }

    int getStamValue() const { return stamValue; }
    void setStamValue(int vitality) { stamValue = vitality; }
    CarnivalStamState getCarnivalStamState() const { return state; }
    void setCarnivalStamState(CarnivalStamState newState) { state = newState; }

    /// The state stays until the server's next news.
    void onAwardResponse(const ResponseCarnivalAward& reply) override;

    Event<> activated;
    Event<> collected;
    /// After all news about the gift.
    Event<> stateChanged;

private:
    CarnivalStamState state = CarnivalStamState::waiting;
    int stamValue = 0;
};

} // namespace qelvo
