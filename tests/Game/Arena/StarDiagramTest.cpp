/*
 * Feeds the star diagram's manager prepared replies about where players are, then checks the grid,
 * points and events that come of them and what the view draws. The fixture's receive() carries a
 * reply through updateData() into the running client's manager, and grid() builds replies over one
 * fixed piece of the map. What one reply has set stays in the manager for the rest of a test.
 */
#include "Core/Protocols/Messages/Arena/StarDiagram.h"
#include "ArenaGame.h"
#include "Core/Npc/Npc.h"
#include "Logic/Managers/Arena/StarDiagramManager.h"
#include "Logic/UI/Ctrl/Arena/Stars/StarDiagramView.h"
#include "desktop/Driver/Target.h"

using namespace qelvo;

namespace {

struct StarDiagram : ArenaGame {
    void receive(const std::string& json) {
        answer_with(game, "/world/player_star_dist", json);
        diagram.updateData();
        settle();
    }
    // Spans 30 to 32 degrees of latitude and 120 to 123 of longitude, in millionths. `rest`
    // follows a comma, so it must hold at least one more JSON member.
    static std::string grid(int rows, int columns, const std::string& rest) {
        return text_format(R"({"ld_latitude": 30000000, "rt_latitude": 32000000, "ld_longitude": 120000000,
            "rt_longitude": 123000000, "horizontal_piece": %d, "vertical_piece": %d, %s})",
            rows, columns, rest);
    }

    StarDiagramManager& diagram = client().starDiagramManager;
};

} // namespace

TEST_F(StarDiagram, cells_keep_their_fractions_of_degrees_and_top_players_lose_them) {
    receive(grid(
        2, 3, R"("dist": [1, 2, 3, 9], "player_pos": [{"latitude": 31999999, "longitude": 121500000}])"));

    // Cells measure one degree each way. Cell (1, 0) is entry 1 * 3 + 0 = 3, the 9; cell (1, 1)
    // would be entry 4, past the end of the list.
    int count = 0;
    engine::Point centre;
    ASSERT_TRUE(diagram.getPlayerNumber(1, 0, count, centre));
    EXPECT_EQ(count, 9);
    EXPECT_NEAR(diagram.pointYConvertLocationLat(centre.y), 31.5, 1e-3);
    EXPECT_NEAR(diagram.pointXConvertLocationLon(centre.x), 120.5, 1e-3);
    EXPECT_EQ(diagram.getBlinkPoint().front().point, centre);
    EXPECT_FALSE(diagram.getPlayerNumber(1, 1, count, centre));
    EXPECT_EQ(count, 0);

    // Degrees are cut, not rounded: 31.999999 becomes 31.
    const engine::Point top = diagram.getTopPlayerLocation().at(0);
    EXPECT_NEAR(diagram.pointYConvertLocationLat(top.y), 31, 1e-3);
    EXPECT_NEAR(diagram.pointXConvertLocationLon(top.x), 121, 1e-3);
}

TEST_F(StarDiagram, closed_unreadable_and_absurd_replies_leave_the_grid_as_it_was) {
    receive(grid(2, 3, R"("dist": [1])"));
    std::vector<bool> heard;
    Subscriptions listening;
    // Listening starts after the good reply, so the single `true` belongs to the closed one. 65536
    // * 65536 is 2^32, which wraps to 0 in 32 bits.
    listening.listen(diagram.starDistEvent, [&heard](bool closed) { heard.push_back(closed); });

    for (const std::string& reply :
        {grid(5, 5, R"("close": true)"), std::string("{"), grid(0, 3, R"("dist": [1])"),
            grid(2, -1, R"("dist": [1])"), grid(65536, 65536, R"("dist": [1])")})
        receive(reply);

    EXPECT_EQ(heard, std::vector{true});
    EXPECT_EQ(diagram.getHorizontalPiece(), 2);
    EXPECT_EQ(diagram.getVerticalPiece(), 3);
}

TEST_F(StarDiagram, the_stars_end_one_above_the_settings_maximum) {
    ResponseGetPlayerStarDist crowds;
    crowds.parse(grid(30, 30, R"("dist": [])"));
    answer_with(game, "/world/player_star_dist", crowds.set_dist(std::vector(30 * 30, 9999)).write());
    ASSERT_TRUE(play("tap onClickBtnWorld; until star_diagram; wait 1"));

    const auto& view = dynamic_cast<StarDiagramView&>(*::desktop::find_first("StarDiagramView"));
    EXPECT_EQ(view.getStarCount(), diagram.getMaxStarNumber() + 1);
}

TEST_F(StarDiagram, a_closed_window_takes_only_its_own_listener_along) {
    int heard = 0;
    Subscriptions listening;
    // Heard twice in the end: once while the window is open, once for the reply after it has
    // closed.
    listening.listen(diagram.starDistEvent, [&heard](bool) { ++heard; });
    ASSERT_TRUE(play("tap onClickBtnWorld; until star_diagram; tap onClickBtnCastle; scene basecamp"));

    receive(R"({"close": true})");
    EXPECT_EQ(heard, 2);
}

TEST_F(StarDiagram, without_a_scale_no_point_is_a_place) {
    EXPECT_TRUE(diagram.canConvertToLocation());
    for (const char* settings : {"latitude_k = 44000\n", "longitude_k = 44000\nlatitude_k = 0\n"}) {
        replaceFile("client/settings/diagram/star_diagram_setting.txt", settings);
        diagram.init();
        EXPECT_FALSE(diagram.canConvertToLocation()) << settings;
    }
}

TEST_F(StarDiagram, the_boss_is_marked_from_its_level_on) {
    // Counts the children that updateData() adds to a fresh view, so marks from an earlier call
    // cannot mix in.
    const auto marks = [](int fromLevel) {
        hear_news("abyss_invasion_setting", text_format(R"({"icon_show_level": %d})", fromLevel));
        const engine::Ref view = StarDiagramView::create();
        const size_t before = view->getChildren().size();
        view->updateData();
        return view->getChildren().size() - before;
    };
    const int level = account().character->getLevel();
    EXPECT_EQ(marks(level + 1), 0u);
    EXPECT_EQ(marks(level), 1u);
}
