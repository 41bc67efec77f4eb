/*
 * Takes layouts as JSON text, stores them as CBOR in a temporary folder and lets LayoutReader
 * build node trees from them. Panel receives the callbacks for members, handlers and loading and
 * notes what it knew at that moment, which shows the order in which nested controls are finished.
 * Search paths, the autorelease pool and Panel::loaded are shared by the process, so the fixture
 * resets them around each test. The later tests give the reader layouts that are wrong, far too
 * large or cut off.
 */
#include "Engine/Layout/LayoutReader.h"

#include "Engine/Controls/Control.h"
#include "Engine/Controls/ScrollView.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Files/Files.h"
#include "Engine/Layout/EngineLoaders.h"
#include "Engine/Layout/LayoutOwner.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "Support/Files/TempDir.h"

#include <gmock/gmock.h>
#include <map>
#include <nlohmann/json.hpp>

using namespace qelvo::engine;
using testing::ElementsAre;

namespace {

/// A control as windows use them: binds what it is given and notes when it was loaded.
struct Panel : Control, MemberAssigner, SelectorResolver, NodeLoaderListener {
    bool onAssignMemberVariable(Node* target, std::string_view name, Node* node) override {
        EXPECT_EQ(target, this);
        // Keeps a bare pointer and takes no reference, so it can be used as long as the node stays
        // in its tree.
        members[std::string(name)] = node;
        return true;
    }
    ControlHandler onResolveControlSelector(Node* target, std::string_view name) override {
        EXPECT_EQ(target, this);
        // One handler name is known here; an empty ControlHandler for others means that there is
        // nothing to connect.
        if (name != "onClick")
            return {};
        return [this](Control*, unsigned event) { heard = event; };
    }
    void onNodeLoaded(Node* node, NodeLoader*) override {
        EXPECT_EQ(node, this);
        loaded.push_back(getTag());
        // Position and member count are copied at this moment, so a value that is set too late
        // does not show in them.
        positionWhenLoaded = getPosition();
        membersWhenLoaded = members.size();
    }

    std::map<std::string, Node*> members;
    size_t membersWhenLoaded = 0;
    Point positionWhenLoaded;
    unsigned heard = 0;
    // Static, because the order runs across all panels of a test; the fixture's constructor clears
    // it.
    static inline std::vector<int> loaded; // tags, in order
};

struct LayoutReaderTest : testing::Test {
    TempDir folder;
    LoaderLibrary library;

    LayoutReaderTest() {
        Files::instance().setSearchPaths({folder.path()});
        library.addEngineClasses();
        library.add<Panel, ControlLoader>("Panel");
        Panel::loaded.clear();
    }
    ~LayoutReaderTest() override {
        // A destructor's body runs before its members are destroyed, so pooled nodes go while the
        // library and the folder still exist.
        empty_autorelease_pool();
        Files::instance().setSearchPaths({"."});
    }

    void write(const std::string& name, const char* text) {
        // ordered_json keeps the properties in the order written, which matters to the reader; a
        // plain json object would sort them by key.
        const auto bytes = nlohmann::ordered_json::to_cbor(nlohmann::ordered_json::parse(text));
        folder.write(name, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        Files::instance().forgetFound();
    }
    // The size plays the part of the root's parent, so percentages in the root are shares of 1000
    // by 500.
    Node* read(const std::string& name) { return LayoutReader(library).read(name, {1000, 500}); }
    Node* readText(const char* text) {
        write("file.ccbi", text);
        return read("file.ccbi");
    }
};

} // namespace

TEST_F(LayoutReaderTest, a_nested_control_gets_its_own_members_first_and_is_loaded_once_before_its_window) {
    write("bar.ccbi", R"({"class":"Panel","tag":2,"position":[1,1],"children":[
        {"class":"Node","name":"star"}]})");
    auto* window = dynamic_cast<Panel*>(readText(R"({"class":"Panel","tag":1,"children":[
        {"class":"Node","name":"title"},
        {"file":"bar.ccbi","name":"bar","position":[20,10]}]})"));
    ASSERT_TRUE(window);
    auto* bar = dynamic_cast<Panel*>(window->members["bar"]);
    ASSERT_TRUE(bar);

    // The bar, with tag 2, is told first and just once, although it is the root of one file and a
    // child in another.
    EXPECT_THAT(Panel::loaded, ElementsAre(2, 1));
    // The position in the window's file replaces the bar's own (1, 1), and does so before the bar
    // hears that it is loaded.
    EXPECT_EQ(bar->positionWhenLoaded, (Point{20, 10}));
    EXPECT_EQ(bar->membersWhenLoaded, 1u);
    EXPECT_TRUE(bar->members.count("star"));
    // These two are title and bar. The star was bound to the bar, which is the root of the file
    // that names it.
    EXPECT_EQ(window->membersWhenLoaded, 2u);
    EXPECT_FALSE(window->members.count("star"));
}

TEST_F(LayoutReaderTest, controls_inside_the_same_file_are_told_too_and_events_reach_the_root) {
    auto* window = dynamic_cast<Panel*>(readText(R"({"class":"Panel","tag":1,"children":[
        {"class":"Panel","tag":5,"name":"button","on":{"onClick":96,"onOther":32}}]})"));
    ASSERT_TRUE(window);
    // The button has no file of its own, so the window binds it as a member, but it still gets its
    // own onNodeLoaded, ahead of its parent.
    EXPECT_THAT(Panel::loaded, ElementsAre(5, 1));

    auto* button = static_cast<Control*>(window->members["button"]);
    button->sendEvent(Control::touchDown);
    // The mask 96 is 32 + 64, and touchDown is in neither bit. Below, the handler gets the single
    // event that was sent, 32, and not the whole mask. The unresolved onOther does not disturb
    // this.
    EXPECT_EQ(window->heard, 0u);
    button->sendEvent(Control::touchUpInside);
    EXPECT_EQ(window->heard, 32u);
}

TEST_F(LayoutReaderTest, properties_apply_in_the_order_written_and_percentages_are_shares_of_the_parent) {
    Node* root = readText(R"({"class":"Node","contentSize":["50%",200],"children":[
        {"class":"Node","position":["10%","50%"],"scale":[2,3],"tag":7,"visible":false},
        {"class":"LabelTTF","string":"Hello","fontSize":30,"dimensions":[200,0],"color":[255,0,0],"opacity":100},
        {"class":"ScrollView","contentSize":[100,80],"bounces":false,"direction":1}]})");
    ASSERT_TRUE(root);
    // Half of the width 1000 that read() hands in, and a fixed height.
    EXPECT_EQ(root->getContentSize(), (Size{500, 200}));

    const Node* plain = root->getChildren()[0];
    // Shares of the root's 500 by 200: 10% of 500 is 50, and 50% of 200 is 100. The root's
    // contentSize must therefore be applied before its children are read.
    EXPECT_EQ(plain->getPosition(), (Point{50, 100}));
    EXPECT_EQ(plain->getScaleY(), 3);
    EXPECT_EQ(plain->getTag(), 7);
    EXPECT_FALSE(plain->isVisible());

    auto* label = dynamic_cast<LabelTTF*>(root->getChildren()[1]);
    ASSERT_TRUE(label);
    EXPECT_EQ(label->getString(), "Hello");
    EXPECT_EQ(label->getFontSize(), 30);
    EXPECT_EQ(label->getContentSize().width, 200);
    EXPECT_EQ(label->getColor(), (Color3{255, 0, 0}));
    EXPECT_EQ(label->getOpacity(), 100);

    auto* view = dynamic_cast<ScrollView*>(root->getChildren()[2]);
    ASSERT_TRUE(view);
    EXPECT_EQ(view->getContentSize(), (Size{100, 80}));
    EXPECT_FALSE(view->isBouncing());
}

TEST_F(LayoutReaderTest, what_cannot_be_understood_is_left_out) {
    write("self.ccbi", R"({"class":"Node","children":[{"file":"self.ccbi"},{"class":"Node"}]})");
    Node* self = read("self.ccbi");
    ASSERT_TRUE(self);
    // The child that refers to its own file is dropped, while its plain sibling stays.
    EXPECT_EQ(self->getChildren().size(), 1u);

    Node* root =
        readText(R"({"class":"Node","position":"far","tag":1.5,"color":[1,2,3],"surprise":1,"on":{"a":1},
        "children":[{"class":"Unknown","children":[{"class":"Node"}]}, 17, {"file":"missing.ccbi"},
        {"class":"Node"}]})");
    ASSERT_TRUE(root);
    // A value of the wrong kind leaves the property at its default, here the zero point, and
    // reading goes on.
    EXPECT_EQ(root->getPosition(), Point{});
    // Of the four children the last one remains: the unknown class goes together with its child,
    // 17 is no object, and the third names a missing file.
    EXPECT_EQ(root->getChildren().size(), 1u);

    EXPECT_FALSE(read("missing.ccbi"));
    EXPECT_FALSE(readText("[]"));
    EXPECT_FALSE(readText(R"({"class":"Unknown"})"));
}

TEST_F(LayoutReaderTest, files_that_grow_as_they_nest_come_to_an_end) {
    // Files 0 to 11 each refer eight times to the next. No file contains itself, yet reading
    // everything would take 8^12, about 69 billion, copies of file 12. The reader has to leave out
    // part of the tree and still return the root.
    for (int i = 0; i < 12; ++i) {
        const std::string next = R"({"file":")" + std::to_string(i + 1) + R"(.ccbi"})";
        std::string children = next;
        for (int copy = 1; copy < 8; ++copy)
            children += "," + next;
        write(std::to_string(i) + ".ccbi", (R"({"class":"Node","children":[)" + children + "]}").c_str());
    }
    write("12.ccbi", R"({"class":"Node"})");
    EXPECT_TRUE(read("0.ccbi"));
}

TEST_F(LayoutReaderTest, damaged_bytes_give_no_node) {
    write("good.ccbi", R"({"class":"Node","children":[{"class":"Node","position":[1,2]}]})");
    const std::string good = folder.read("good.ccbi");
    // Tries each length short of the full file, beginning with no bytes at all; a cut layout must
    // give no node, not a partial tree.
    for (size_t length = 0; length < good.size(); ++length) {
        const std::string cut = good.substr(0, length);
        EXPECT_FALSE(
            LayoutReader(library).read(std::span(reinterpret_cast<const uint8_t*>(cut.data()), length), {}));
    }

    const std::vector<uint8_t> endlessLists(100'000, 0x81);
    EXPECT_FALSE(LayoutReader(library).read(endlessLists, {}));
    const std::vector<uint8_t> hugeList{0x9b, 0x7f, 0xff, 0xff, 0xff, 0xff, 0xff, 0xff, 0xff, 0x01};
    EXPECT_FALSE(LayoutReader(library).read(hugeList, {}));
}
