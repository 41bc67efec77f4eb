/*
 * Parses layout descriptions from JSON text and hands them to check_layout(), which returns its
 * faults as sentences, or an empty list for a sound layout. The comparison covers the full wording
 * and the order of the sentences.
 */
#include "Engine/Layout/LayoutFormat.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

using namespace qelvo::engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> faults(const char* text) {
    return check_layout(nlohmann::ordered_json::parse(text));
}

} // namespace

TEST(CheckLayout, a_sound_layout_has_no_faults) {
    EXPECT_THAT(faults(R"({"class":"UIMsgBox","contentSize":[460,300],"children":[
        {"class":"NineSlice","name":"spr9Bcg","frame":"box.png,client/ui/common.json","contentSize":["100%","100%"]},
        {"class":"UIControlButton","name":"btnOK","tag":2,"position":["50%",40],"title|1":"@Str{BUTTON_OK}",
         "on":{"onClickBtnOK":32}},
        {"file":"client/ui/ctrl/star_bar.ccbi","name":"starBar","position":[20,10]}]})"),
        IsEmpty());
}

TEST(CheckLayout, each_fault_is_told_with_the_place_of_its_node) {
    // A place is the path from the root: the zero-based index among the children, then the name,
    // or the class where there is no name. So "0 left > 0 Sprite" is the first child of the first
    // child. One node can have several faults, as this Sprite does.
    EXPECT_THAT(faults(R"({"class":"Box","name":"self","children":[
        {"class":"Node","name":"left","children":[{"class":"Sprite","positon":[1,2],"opacity":300}]},
        {"class":"Node","file":"a.ccbi"},
        {"class":"Node","on":{"onClick":0}}]})"),
        ElementsAre("Box: the root has no member to be bound to, so it needs no 'name'",
            "Box > 0 left > 0 Sprite: there is no property 'positon'",
            "Box > 0 left > 0 Sprite: 'opacity' is not a whole number from 0 to 255",
            "Box > 1 Node: a node has either a 'class' or a 'file'",
            "Box > 2 Node: 'on' is not a list of handlers with their events, as {\"onClickBtnOK\": 32}"));
}
