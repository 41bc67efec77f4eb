/*
 * Reads the real layout files and tables of the game and checks them against the classes they
 * name. One test reads each layout on its own and compares its parts with the bindings of the
 * root's class. Another opens and closes each window of the table, and the last compares the list
 * of class names with the loaders that are supplied. Nothing is made up here, so a failure may lie
 * in the content as well as in the code.
 */
#include "Engine/Layout/LayoutReader.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/UICellBase.h"
#include "Support/WindowTest.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <map>
#include <set>
#include <typeinfo>

using namespace qelvo;
using testing::IsEmpty;
namespace fs = std::filesystem;

/// Opens every layout of the game, so that files and classes can't drift apart. New ones are covered as they
/// come.
class LayoutsTest : public WindowTest {
protected:
    /// Those of the engine's gallery are made of its own classes.
    static std::vector<std::string> files() {
        const fs::path content = BUILD_DIR "/content";
        std::vector<std::string> files;
        for (const auto& entry : fs::recursive_directory_iterator(content / "client/ui"))
            if (entry.path().extension() == ".ccbi" && entry.path().parent_path().filename() != "gallery")
                files.push_back(fs::relative(entry.path(), content));
        return files;
    }
};

TEST_F(LayoutsTest, every_layout_has_what_its_class_binds_and_nothing_that_is_unknown) {
    const auto found = files();
    // Without files the loop below would check nothing and the test would pass.
    ASSERT_FALSE(found.empty());

    // Layouts of one class may differ. What none of them has, the class binds in vain.
    struct Class {
        // Holds the layout read last, as an example for the failure message. The map counts for
        // each binding how many layouts lack it.
        std::string file;
        std::map<std::string, int> unused;
        int layouts = 0;
    };
    std::map<std::string, Class> classes;
    for (const std::string& file : found) {
        // The reader's complaints are printed, not returned, so the output is caught for each file
        // apart, and a failure can name the file.
        testing::internal::CaptureStdout();
        engine::Node* root = engine::LayoutReader(ui.getLoaderLibrary()).read(file, {1136, 640});
        EXPECT_THAT(testing::internal::GetCapturedStdout(), IsEmpty()) << "from reading " << file;
        ASSERT_TRUE(root) << file;

        if (auto* cell = dynamic_cast<UICellBase*>(root)) {
            EXPECT_EQ(fs::path(file).stem(), cell->getName()) << "its copies come from another file";
        }
        if (auto* owner = dynamic_cast<UIBase*>(root)) {
            // Grouped by the actual class of the root, not by the static type Node.
            Class& type = classes[typeid(*root).name()];
            type.file = file;
            ++type.layouts;
            for (const std::string& name : owner->unusedBindings())
                ++type.unused[name];
        }
    }
    for (const auto& [name, type] : classes)
        for (const auto& [binding, times] : type.unused)
            EXPECT_LT(times, type.layouts)
                << type.file << " has no " << binding << ", or one of a wrong class";
}

TEST_F(LayoutsTest, every_window_in_the_table_opens) {
    TabFile table;
    ASSERT_TRUE(table.open("client/settings/ui/windows.txt"));
    const int nameColumn = table.getColumnIndex("wndname");
    table.forEach([&](const TabRow& row) {
        const std::string name = row.getString(static_cast<unsigned>(nameColumn), "");
        EXPECT_TRUE(ui.openWnd(name)) << name;
        // Gives the window a frame while it is open, and another after closing, before the next
        // one comes.
        step();
        ui.closeWnd(name);
        step();
    });
}

TEST_F(LayoutsTest, every_written_class_is_listed) {
    std::set<std::string> listed;
    // The insertion fails for a name that is already in the set, which shows it is listed twice.
    for (const char* name : layout_class_names())
        EXPECT_TRUE(listed.insert(name).second) << name << " is listed twice";

    engine::LoaderLibrary written;
    supply_layout_classes(written);
    for (const std::string& name : written.getClassNames())
        EXPECT_TRUE(listed.contains(name)) << name << " is misspelt, or missing in the list";

    // Listed classes without a loader are only printed. They don't fail the test, unlike a
    // supplied class that is not in the list.
    std::printf("Still to come:");
    for (const char* name : layout_class_names())
        if (!ui.getLoaderLibrary().find(name))
            std::printf(" %s", name);
    std::printf("\n");
}
