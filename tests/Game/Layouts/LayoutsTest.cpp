// Reads every layout of the game, so that files and classes can't drift apart. New ones are covered as they
// come.

#include "BuildPaths.h"
#include "Engine/Base/LogWatch.h"
#include "Engine/Files/Files.h"
#include "Engine/Layout/LayoutReader.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UICellBase.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"

#include <fstream>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

using namespace qelvo;
using nlohmann::ordered_json;
using testing::HasSubstr;
using testing::IsEmpty;
namespace fs = std::filesystem;

class Layouts : public testing::Test {
protected:
    // The watcher is set once the members exist, so what the game logs while it starts isn't
    // recorded. Lines about created windows are dropped, as tests expect an empty log from a good
    // layout.
    Layouts() {
        engine::watch_log([this](const std::string& line) {
            if (!line.starts_with("create window"))
                logged += line + '\n';
        });
    }
    // The watcher writes to this object's string. It must go before the members do, since the game
    // is destroyed after the string and may still log.
    ~Layouts() override { engine::watch_log(nullptr); }

    /// Those of the engine's gallery are made of its own classes.
    static std::vector<fs::path> files() {
        std::vector<fs::path> files;
        for (const auto& entry : fs::recursive_directory_iterator(BUILD_DIR "/content/client/ui"))
            if (entry.path().extension() == ".ccbi" && entry.path().parent_path().filename() != "gallery")
                files.push_back(entry.path());
        // Without files the loops of the tests would run zero times and pass.
        EXPECT_FALSE(files.empty());
        return files;
    }

    // Gives the root, or null if the layout is refused. Emptying the pool first lets go of nodes
    // from earlier reads, so don't use an older result after the next call. The log is cleared too
    // and then holds the messages of this read alone.
    engine::Node* read(const ordered_json& layout) {
        engine::empty_autorelease_pool();
        logged.clear();
        return engine::LayoutReader(client().uiSystem.getLoaderLibrary())
            .read(ordered_json::to_cbor(layout), {1136, 640});
    }
    // The ordered kind of JSON keeps the keys in the order of the file, also when a changed layout
    // is written back. Broken CBOR throws.
    static ordered_json parse(const fs::path& file) { return ordered_json::from_cbor(std::ifstream(file)); }

    // Collects pointers into the tree, parents before children. Names may be changed through them,
    // but adding or removing nodes could leave them dangling.
    static void collectNamed(ordered_json& node, std::vector<ordered_json*>& named) {
        if (node.contains("name"))
            named.push_back(&node);
        if (node.contains("children"))
            for (ordered_json& child : node["children"])
                collectNamed(child, named);
    }

    // Gathers the files this layout names itself, without opening them. Being a set, it has a
    // control once even if the layout uses it several times.
    static void collectNested(const ordered_json& node, std::set<std::string>& nested) {
        if (node.contains("file"))
            nested.insert(node["file"]);
        if (node.contains("children"))
            for (const ordered_json& child : node["children"])
                collectNested(child, nested);
    }

    Game game;
    std::string logged;
};

TEST_F(Layouts, each_has_what_its_class_binds_and_nothing_that_is_unknown_or_missing) {
    // Layouts of one class may differ. What none of them has, the class binds in vain.
    struct Class {
        fs::path file;
        // For each binding, the number of layouts that have no use for it.
        std::map<std::string, int> unused;
        int layouts = 0;
    };
    std::map<std::string, Class> classes;
    for (const fs::path& file : files()) {
        engine::Node* root = read(parse(file));
        EXPECT_TRUE(root) << file;
        EXPECT_THAT(logged, IsEmpty()) << file;

        // A refused layout gives null here, the cast of null is null, and the test goes on with
        // the next file.
        if (auto* owner = dynamic_cast<UIBase*>(root)) {
            // Keyed by the dynamic type of the root, so layouts of one class share an entry. The
            // file read last stands for the class, in the message and as the key to the spare
            // names.
            Class& type = classes[typeid(*root).name()];
            type.file = file.filename();
            ++type.layouts;
            for (const std::string& name : owner->unusedBindings())
                ++type.unused[name];
        }
        if (auto* cell = dynamic_cast<UICellBase*>(root)) {
            EXPECT_TRUE(client().uiSystem.createFromLayoutCache(cell->getName())) << "the copies of " << file;
        }
    }
    // Decoration, and buttons that lead nowhere: other layouts than ours may have them.
    std::map<fs::path, std::set<std::string>> spare = {
        {"apple_login.ccbi", {"onClickBtnAuthLogin", "onRetryZoneBtnClicked"}},
        {"uibasecamp.ccbi", {"lblFilter", "sprWorld", "sprNewMessage", "onClickBtnActivity"}},
        {"exchange_code.ccbi", {"lblTips"}},
        {"friend.ccbi", {"btnFansList", "onClickBtnFansList"}},
        {"main_menu.ccbi", {"sprMenu0"}},
        {"res_bar_conquer_point.ccbi", {"lblNum"}},
        {"res_bar_vitality_point.ccbi", {"lblNum"}},
        {"sweep_award.ccbi", {"onClickBtnOver", "onClickBtnOne", "onClickBtnFive"}},
    };
    // Unused in two of three layouts is fine, as 2 < 3. Unused in all three fails, unless the name
    // is listed as spare. Looking up a file that isn't listed adds an empty set, which is why that
    // map isn't const.
    for (const auto& [name, type] : classes)
        for (const auto& [binding, times] : type.unused)
            EXPECT_TRUE(times < type.layouts || spare[type.file].contains(binding))
                << type.file << " has no " << binding << ", or one of a wrong class";
}

TEST_F(Layouts, one_that_lacks_a_member_is_refused_by_its_name_or_does_without) {
    // Refusals are expected by the hundreds here and would flood the output. The watcher gets its
    // lines regardless.
    testing::internal::CaptureStdout();
    for (const fs::path& file : files()) {
        ordered_json layout = parse(file);
        std::vector<ordered_json*> named;
        collectNamed(layout, named);
        for (ordered_json* node : named) {
            // One name is blanked at a time and put back after the read, so a refusal can be
            // pinned on this member. A layout that still loads passes as well: the class does
            // without.
            const std::string name = std::exchange((*node)["name"], "");
            if (!read(layout)) {
                EXPECT_THAT(logged, HasSubstr("lacks the member '" + name + "'")) << file;
            }
            (*node)["name"] = name;
        }
    }
    testing::internal::GetCapturedStdout();
}

TEST_F(Layouts, a_control_that_lacks_a_member_never_gets_into_a_window) {
    TempDir broken;
    // Files in this directory now hide those of the same path in the content, so windows pick up
    // the changed controls while the real files stay untouched.
    engine::Files::instance().searchFirst(broken.path());
    testing::internal::CaptureStdout();
    for (const fs::path& file : files()) {
        const ordered_json window = parse(file);
        std::set<std::string> controls;
        collectNested(window, controls);
        for (const std::string& control : controls) {
            ordered_json layout = parse(fs::path(BUILD_DIR "/content") / control);
            std::vector<ordered_json*> named;
            collectNamed(layout, named);
            // Writes the layout as it is at the moment of the call, hence the capture by
            // reference. What was found before has to be forgotten after each write, or the next
            // read could still use the earlier file.
            const auto rewrite = [&] {
                const std::vector<uint8_t> bytes = ordered_json::to_cbor(layout);
                broken.write(control, std::string(bytes.begin(), bytes.end()));
                engine::Files::instance().forgetFound();
            };
            for (ordered_json* node : named) {
                const std::string name = std::exchange((*node)["name"], "");
                rewrite();
                // It is the whole window that is read, not the control, so a refusal inside must
                // reach the outermost layout. The log has to name the control's file besides the
                // member.
                if (!read(window)) {
                    EXPECT_THAT(logged, HasSubstr(control + ": a layout lacks the member '" + name + "'"))
                        << file;
                }
                (*node)["name"] = name;
            }
            // The last file written still lacks a name. Later windows may use the same control and
            // need it complete.
            rewrite();
        }
    }
    testing::internal::GetCapturedStdout();
}

TEST_F(Layouts, every_window_in_the_table_opens_and_closes_without_being_told_anything) {
    TabFile table;
    ASSERT_TRUE(table.open("client/settings/ui/windows.txt"));
    table.forEach([&](const TabRow& row) {
        const std::string name = row.getString("wndname", "");
        EXPECT_TRUE(client().uiSystem.openWnd(name)) << name;
        // Gives the window some frames to run without data, where a missing check would show.
        game.play("wait 0.1");
        client().uiSystem.closeWnd(name);
        // A frame for the closing to take effect before the next window opens.
        game.frame();
    });
}
