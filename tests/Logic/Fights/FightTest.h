#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"
#include "Support/Stage/FightStage.h"

#include <gmock/gmock.h>

namespace qelvo {

/// Scripts here are written by hand, as JSON, so that game and stand-in server can't share a misreading.
class FightTest : public testing::Test, protected FightStage {
protected:
    /// Offense: a character, and pets of 500 hit points in the slots 0 and 1. Each stage's defense: the same
    /// without a character. `commands` come between the first stage's begin and end; keys in `more` win.
    static ResponseFightBody script(
        const std::string& commands, int stages = 1, const std::string& more = "") {
        const std::string pets = R"("follow_npcs": [{"type_id": 101, "hp": 500, "level": 3, "pos": 0},
                                                    {"type_id": 302, "hp": 500, "level": 4, "pos": 1}])";
        std::string defense = "{" + pets + "}",
                    all = R"({"cmd": 1}, )" + commands + (commands.empty() ? "" : ", ");
        for (int stage = 1; stage < stages; ++stage) {
            defense += ", {" + pets + "}";
            all += R"({"cmd": 2}, {"cmd": 1}, )";
        }

        ResponseFightBody body;
        EXPECT_TRUE(body.parse(text_format(R"({%s "cmds": [%s {"cmd": 2}], "defense_team": [%s],
            "offense_team": [{"character": {"type_id": 1, "hp": 1, "level": 9}, %s}],
            "stage_valid": %d, "stage_total": %d, "fight_result": 0})",
            more.empty() ? more : more + ",", all, defense, pets, stages, stages)));
        return body;
    }

    /// By the offense's pet in slot 0.
    static std::string cast(int skill, const std::string& targets, const std::string& more = "") {
        return text_format(R"({"cmd": 5, "cast_skill": {"si": %d, "f": {"c": 1, "i": 0}, "ts": [%s] %s}})",
            skill, targets, more);
    }
    static std::string target(int side, int slot, const std::string& actions) {
        return text_format(R"({"t": {"c": %d, "i": %d}, "as": [%s]})", side, slot, actions);
    }

    /// Enters the fight and stops at the end of its first stage.
    void playStage(const ResponseFightBody& body) {
        ASSERT_TRUE(load(body));
        playLoadedStage();
    }
    void playLoadedStage() {
        const auto ended = std::make_shared<bool>();
        controller().stageEndHook = [ended] { *ended = true; };
        controller().enterFight();
        ASSERT_TRUE(playUntil([ended] { return *ended; }, 60)) << "the fight hangs";
    }

    std::shared_ptr<NpcFigure> fighter(int side, int slot) const {
        return controller().getFighterFromTeam(side, slot);
    }
    /// -1 for an empty slot.
    int hp(int side, int slot) const {
        return fighter(side, slot) ? fighter(side, slot)->getCurrentHP() : -1;
    }

    template<class T> static std::vector<T*> all(engine::Node& below) {
        std::vector<T*> found;
        for (engine::Node* child : below.getChildren()) {
            if (auto* match = dynamic_cast<T*>(child))
                found.push_back(match);
            for (T* deeper : all<T>(*child))
                found.push_back(deeper);
        }
        return found;
    }

    template<class T = engine::Node> static T& overlay(const char* member) {
        return dynamic_cast<T&>(*client().uiSystem.getWnd("fight_scene")->getMember(member));
    }

    FightManager& manager = *client().getFightManager();
    Subscriptions listeners;
};

} // namespace qelvo
