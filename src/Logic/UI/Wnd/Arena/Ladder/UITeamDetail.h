#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UITeamVideo;
struct ResponseArenaNodeDetail;

/// "team_detail": the team that holds a seat of the arena, and the button that challenges it. A tap beside
/// them closes it. Its arguments: `arenaMode`, the seat's type, the id of its player or team, whether it is
/// locked, the arena's id and the seat's.
class UITeamDetail : public UIWndBase {
public:
    static constexpr int arenaMode = 0;

    UITeamDetail();

    /// For the title of the fight.
    void setTeamName(std::string name) { teamName = std::move(name); }
    const std::string& getTeamName() const { return teamName; }

    void onTouchEnded(engine::Touch&) override { hide(); }

private:
    struct Seat {
        int arenaId = 0;
        long long nodeId = 0;
        long long playerId = 0; // 0 for a team of pets
    };

    void onShow() override;

    void showPlayer(const ResponseArenaNodeDetail& reply);
    void showPetTeam(int teamId);

    void onClickBtnOK() const;
    static void challenge(Seat seat);

    UITeamVideo* teamCtrl = nullptr;
    UIControlButton* btnOK = nullptr;

    Seat seat;
    std::string teamName;
};

} // namespace qelvo
