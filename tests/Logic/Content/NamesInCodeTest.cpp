// A tour fails on what is asked for and missing, but no tour meets every refusal of the server. So these
// tests look for the names in the sources.

#include "Content.h"
#include "Engine/Files/Files.h"

using namespace qelvo;

class NamesInCode : public ContentTest {
protected:
    /// Of the layers that know of the game's content.
    static std::vector<Mention> inCode(const std::string& clue, const std::string& pattern) {
        std::vector<Mention> found = mentions("src/Logic", clue, pattern);
        for (const Mention& mention : mentions("src/Core", clue, pattern))
            found.push_back(mention);
        return found;
    }
};

TEST_F(NamesInCode, every_key_has_a_text_or_a_picture) {
    std::set<std::string> keys = valuesOf({"dictionary", "key"});
    expectKnown(inCode("(\"", R"re(\b(?:text|toast)\("(\w+)"[,)])re"), keys);

    // Most stand in tables of the code, where nothing tells which kind they are.
    keys.merge(valuesOf({"ui/image_path", "key"}));
    keys.insert("TOVIK_FIGHT_TRACE"); // a variable of the environment
    expectKnown(inCode("\"", R"re("([A-Z]+_[A-Z_0-9]*[A-Z0-9])")re"), keys);
}

TEST_F(NamesInCode, every_window_has_a_row) {
    expectKnown(inCode("Wnd", R"re(\b(?:openWnd|closeWnd|getWnd|isWnd\w+)(?:<\w+>)?\("(\w+)")re"),
        valuesOf({"ui/windows", "wndname"}));
}

TEST_F(NamesInCode, every_file_is_there) {
    std::set<std::string> files = namesOf(inCode("/", R"re("((?:client|common)/[\w/]+\.\w+)")re"));
    EXPECT_FALSE(files.empty());
    files.erase("client/settings/crypto/rsa_public.key"); // the server's to give
    files.erase("client/sounds/battle/battle_grass.mp3"); // for rows without a track, of which we have none
    for (const std::string& file : files)
        EXPECT_TRUE(engine::Files::instance().exists(file)) << file;
}

TEST_F(NamesInCode, every_sound_track_animation_and_particle_system_has_a_row) {
    const struct {
        std::string ending; // of the constants that hold such ids
        Column ids;
    } kinds[] = {
        {"Sound", {"represent/sounds", "sound_id"}},
        {"Music", {"represent/music", "music_id"}},
        {"Animation", {"represent/animations", "animation_id"}},
        {"Particle", {"represent/particles", "particle_id"}},
    };
    for (const auto& [ending, ids] : kinds) {
        SCOPED_TRACE(ending);
        expectKnown(inCode("constexpr int", ending + R"((?:s|Id)? = (\d+))"), valuesOf(ids));
    }
}

TEST_F(NamesInCode, every_formula_is_in_a_script) {
    expectKnown(inCode("(\"", R"re(\b(?:callGlobalFunction|price|ask)\("([a-z_]+)")re"), scriptFunctions());
    expectKnown(inCode("\"calc_", R"re("(calc_\w+)")re"), scriptFunctions());
}

TEST_F(NamesInCode, the_world_answers_every_request) {
    const std::string path = R"re("(/[a-z_]+/\w+)")re";
    std::set<std::string> answered = namesOf(mentions("desktop/Server", "\"/", path));
    answered.insert({"/exchange/exchange_vip", "/exchange/vip_price_list"}); // it sells no VIP days
    expectKnown(inCode("\"/", path), answered);
}
