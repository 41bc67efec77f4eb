/*
 * Sets up the game's singletons so that fights run frame by frame under the test's control, and
 * makes fight scripts out of arbitrary bytes. What can be loaded once per process is loaded by the
 * first stage; scenes, windows and the player's pet are made anew by each stage and taken down by
 * its destructor. A fight is first loaded, then entered, and then frames move the clock and the
 * director on together until it has left its scene. The script maker stands apart from this and
 * only turns bytes into message bodies.
 */
#include "Support/Stage/FightStage.h"
#include "BuildPaths.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Represent/AlphaMaskManager.h"
#include "Engine/Base/Clock.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/Time/Application.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/GameMain/GameLogic.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/StyledTexts.h"
#include "Logic/UI/UISystem.h"
#include "Support/Pets.h"

#include <climits>

namespace qelvo {

namespace {

// Hung into the director as its notification node, this makes the application's timers tick with
// the frames that a test plays.
struct Timers : engine::Node {
    void visit() override { Application::getSingleton().tick(); }
};

// Must run once only: `+=` adds another handler to sceneEntered each time. That handler hands the
// one UI root node to whichever scene is entered, so the windows follow from scene to scene.
void load_game() {
    engine::Textures& textures = engine::Textures::instance();
    textures.setPathHook([](std::string& path) { return AlphaMaskManager::getSingleton().changePath(path); });
    textures.setImageHook([](const std::string& path, engine::Image& image) {
        AlphaMaskManager::getSingleton().handleImage(path, image);
    });

    add_up_formulas();
    client().dictionary.open("client/settings/dictionary.txt", 0, 2);
    initGameLogics();
    client().sceneManager.sceneEntered +=
        [](Scene& scene) { scene.setUIRootNode(client().uiSystem.getUIRootNode()); };
}

} // namespace

FightStage::FightStage() {
    // With speed 0 the clock stands still between frames, and only advance() in frame() moves it.
    engine::Clock::instance().setSpeed(0);
    engine::Files::instance().setSearchPaths({BUILD_DIR "/content"});
    auto& director = engine::Director::instance();
    director.renderer().setGLEnabled(false);
    director.setFrameSize({1136, 640});
    director.setDesignResolution({1136, 640}, engine::Director::Fit::showAll);
    director.setNotificationNode(engine::create<Timers>());

    // A static local is initialised once per process, so later stages skip load_game(). The comma
    // expression only supplies a value to initialise it with.
    [[maybe_unused]] static const bool loaded = (load_game(), true);
    // Texts come out as empty pictures, which does away with the Java side that would draw them.
    StyledTexts::getSingleton().render = [](const UIStyleString&, bool) { return UIStyleStringRenderRet(); };
    client().uiSystem.init();
    client().player.getCharacter().setNpc(client().npcModule.createNpc(1, 1, 10, 0));

    // Both scenes must be there before a fight is loaded: the fight manager is given the fight
    // scene, and "basecamp" is the scene that runs meanwhile. The closing frame lets the switch
    // take place.
    SceneManager& scenes = client().sceneManager;
    scenes.insert<Scene>("basecamp");
    client().getFightManager()->initWithScene(scenes.insert<FightScene>("fight").get());
    scenes.switchTo("basecamp");
    frame();
}

// Takes down in order: the fight controller goes while its scenes still exist, then the director
// lets go of the running scene, then scenes and windows are removed. The pool is emptied after
// them, to free what they released into it. The clock gets its normal speed back for whatever runs
// next in the process.
FightStage::~FightStage() {
    controller().reset();
    engine::Director::instance().shutDown();
    client().sceneManager.removeAll();
    client().uiSystem.removeAll();
    StyledTexts::getSingleton().clear();
    engine::empty_autorelease_pool();
    engine::Clock::instance().setSpeed(1);
}

FightController& FightStage::controller() const {
    return *client().getFightManager()->getFightController();
}

// The cast relies on the constructor, which inserted "fight" as a FightScene.
engine::Node& FightStage::field() const {
    std::shared_ptr<Scene> scene;
    client().sceneManager.find(scene, "fight");
    return *static_cast<FightScene&>(*scene).getMap().getNearLayer();
}

bool FightStage::isInFightScene() const {
    return client().sceneManager.getRunningSceneName() == "fight";
}

bool FightStage::load(const ResponseFightBody& script, int mapId) {
    return client().getFightManager()->createFight(
               {.script = script, .mapId = mapId, .info = {.title = "Test"}, .souls = true}) == FIGHT_OK;
}

// Clock and director get the same length, so that what reads the clock and what is stepped agree
// on the time.
void FightStage::frame() {
    engine::Clock::instance().advance(frameLength);
    engine::Director::instance().step(frameLength);
}

void FightStage::play(float seconds) {
    playUntil([] { return false; }, seconds);
}

bool FightStage::playUntil(const std::function<bool()>& done, float seconds) {
    // Counts frames, not the wall clock: 900 s at 1/60 s make 54000 frames. `done` is asked before
    // each frame, so nothing is played if it holds already, and once more at the end, so that the
    // last frame counts too.
    for (long frames = std::lround(seconds / frameLength); frames > 0 && !done(); --frames)
        frame();
    return done();
}

bool FightStage::playThrough() {
    controller().enterFight();
    // Gives the change to the fight scene a frame to happen. Were that scene not running yet,
    // playUntil would stop at once and report success.
    frame();
    return playUntil([this] { return !isInFightScene(); });
}

namespace {

// Turns bytes into a script, front to back: each choice uses up one byte, so equal bytes give
// equal scripts. When the bytes run out, each further choice takes its first option, which ends
// the counting loops. No input at all gives stage_valid -1, one offense team without character or
// pets, no defense team and no commands.
class WildScript {
public:
    explicit WildScript(std::span<const uint8_t> bytes) : bytes(bytes) {}

    ResponseFightBody script() {
        ResponseFightBody body;
        body.set_stage_valid(below(5) - 1).set_stage_total(below(4)).set_fight_result(below(2));
        body.set_fight_fail_reason(number());
        body.set_soul_info(ResponseSoulInfoBody().set_valid(1).set_current(number()).set_max(number()));
        for (int teams = 1 + below(2); teams > 0; --teams)
            body.add_offense_team(team());
        for (int teams = below(4); teams > 0; --teams)
            body.add_defense_team(team());

        std::vector<ResponseCommandBody> commands;
        // Each command uses up at least one byte, so this loop ends even without the limit of 60.
        // The last command may run out of bytes halfway and is then filled up with first choices.
        while (!bytes.empty() && commands.size() < 60)
            commands.push_back(command());
        return body.set_cmds(commands);
    }

private:
    // Gives 0 to count - 1, and 0 when no bytes are left. Byte 200 with count 7 gives 4. The count
    // must be at least 1.
    int below(int count) {
        if (bytes.empty())
            return 0;
        const int byte = bytes.front();
        bytes = bytes.subspan(1);
        return byte % count;
    }
    // A number that is listed twice comes up about twice as often. This is how the lists below
    // favour usual values and still mix in odd ones.
    int anyOf(std::initializer_list<int> numbers) {
        return numbers.begin()[below(static_cast<int>(numbers.size()))];
    }

    /// Among them pet types, buff ids and their representations.
    int number() { return anyOf({0, 1, 2, 3, 12, 50, 101, 903, 5000, 21001, 21012, -1, INT_MAX, INT_MIN}); }
    // Slots 0 to 2 fill six of the thirteen places, so that many commands meet a fighter who is
    // really there.
    int slot() { return anyOf({0, 1, 2, 0, 1, 2, 3, 4, 5, -1, -7, 6, INT_MAX}); }
    ResponseTargetBody fighter() { return ResponseTargetBody().set_c(anyOf({1, 2, 1, 2, 0})).set_i(slot()); }

    ResponseNpcBody pet() {
        ResponseNpcBody body;
        body.set_type_id(anyOf({101, 302, 903, 1002, 1, 2001, 7777})).set_level(number()).set_pos(slot());
        return body.set_hp(anyOf({100, 100, 3000, 1, 0, -5, INT_MAX})).set_cur_hp(number());
    }

    ResponseTeamBody team() {
        ResponseTeamBody body;
        // Leaves out the character when the byte divides by 3, so about one team in three has
        // none.
        if (below(3) > 0)
            body.set_character(pet()).set_put_on_desig(ResponseFightPutOnDesigInfo().set_id(number()));
        for (int pets = below(7); pets > 0; --pets)
            body.add_follow_npcs(pet());
        return body;
    }

    std::vector<ResponseActionBody> actions() {
        std::vector<ResponseActionBody> all(static_cast<size_t>(below(4)));
        for (ResponseActionBody& action : all) {
            // An odd byte makes the action damage outright; an even one lets the next byte pick
            // from 0 to 11.
            action.set_a(below(2) ? fa_Damage : below(12));
            for (int numbers = below(5); numbers > 0; --numbers)
                action.add_p(number());
        }
        return all;
    }

    ResponseCommandBody command() {
        ResponseCommandBody body;
        // About half of the commands cast a skill, as the richest kind; the others are drawn from
        // 0 to 14.
        const int kind = below(2) ? fc_CastSkill : below(15);
        body.set_cmd(kind);
        switch (kind) {
        case fc_CastSkill: {
            ResponseCmdCastSkillBody cast;
            cast.set_si(anyOf({11, 12, 22, 31, 32, 62, 91, 102, 201, 900, 310, 500, 0}))
                .set_f(fighter())
                .set_ds(number());
            for (int targets = below(5); targets > 0; --targets)
                cast.add_ts(ResponseSkillTargetBody().set_t(fighter()).set_as(actions()));
            return body.set_cast_skill(cast);
        }
        case fc_BuffAction:
            // Two buffs, one with an id but no target, one with a target but no id, so that both
            // gaps are met.
            return body.set_buff_action(ResponseCmdBuffActionBody()
                                            .set_p(fighter())
                                            .add_bs(ResponseBuffBody().set_i(number()).set_as(actions()))
                                            .add_bs(ResponseBuffBody().set_t(fighter()).set_as(actions())));
        case fc_Revive:
            return body.set_revive(ResponseCmdReviveBody().set_p(fighter()).set_n(pet()));
        case fc_RmvNpc:
            return body.set_rmv_npc(fighter());
        case fc_MoveTo:
            return body.set_move_to(ResponseMoveBody().set_f(fighter()).set_t(fighter()));
        case fc_MoveBack:
            return body.set_move_back(ResponseMoveBody().set_f(fighter()).set_t(fighter()));
        case fc_PetAddPassiveBuffs:
            return body.set_pet_add_passive_buffs(
                ResponseCmdPetAddPassiveBuffsBody().set_f(fighter()).set_as(actions()));
        case fc_DropSoul:
            return body.set_drop_soul(ResponseCmdDropSoulBody().set_p(fighter()).set_s(
                ResonseSoulBody().set_c(number()).set_t(number())));
        // Other kinds go out with their number alone and no body.
        default:
            return body;
        }
    }

    std::span<const uint8_t> bytes;
};

} // namespace

ResponseFightBody wild_script(std::span<const uint8_t> bytes) {
    return WildScript(bytes).script();
}

} // namespace qelvo
