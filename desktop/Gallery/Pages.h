#pragma once

#include "Engine/Base/Geometry.h"

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace qelvo::engine {
class LabelTTF;
class Node;
class Sprite;
} // namespace qelvo::engine

/// Shows what the engine layer and the window framework can do, page by page. A page is 1136 × 560 points
/// large.
namespace gallery {

struct Page {
    const char* title;
    const char* file; // name of its picture, off screen
    qelvo::engine::Node* (*make)();
};

/// These need none of the game's tables.
std::span<const Page> framework_pages();
std::vector<Page> all_pages();

qelvo::engine::Node* sprites_page();
qelvo::engine::Node* frames_page();
qelvo::engine::Node* texts_page();
qelvo::engine::Node* particles_page();
qelvo::engine::Node* targets_page();
qelvo::engine::Node* actions_page();
qelvo::engine::Node* eases_page();
qelvo::engine::Node* controls_page();
qelvo::engine::Node* layout_page();
qelvo::engine::Node* styles_page();
qelvo::engine::Node* buttons_page();
qelvo::engine::Node* menus_page();
qelvo::engine::Node* list_page();
qelvo::engine::Node* expandable_page();
qelvo::engine::Node* album_page();
qelvo::engine::Node* styled_texts_page();
qelvo::engine::Node* bars_page();
qelvo::engine::Node* icons_page();
qelvo::engine::Node* motion_page();
qelvo::engine::Node* zoom_page();
qelvo::engine::Node* players_page();
qelvo::engine::Node* rank_awards_page();
qelvo::engine::Node* shader_node_page();
qelvo::engine::Node* message_box_page();
qelvo::engine::Node* tips_page();
qelvo::engine::Node* toasts_page();
qelvo::engine::Node* mascot_page();
qelvo::engine::Node* help_page();
qelvo::engine::Node* waiting_page();
qelvo::engine::Node* sounds_page();
qelvo::engine::Node* pets_page();
qelvo::engine::Node* pet_controls_page();
qelvo::engine::Node* skill_study_page();
qelvo::engine::Node* street_markers_page();
qelvo::engine::Node* shop_rows_page();
qelvo::engine::Node* task_marks_page();
qelvo::engine::Node* sea_page();
qelvo::engine::Node* drawn_icons_page();

// What most pages need.
/// An empty page that holds the game's windows and toasts.
qelvo::engine::Node* window_page();

qelvo::engine::Sprite* add_sprite(
    qelvo::engine::Node* page, std::string_view picture, qelvo::engine::Point place);
qelvo::engine::LabelTTF* add_text(
    qelvo::engine::Node* page, std::string_view text, qelvo::engine::Point place, float size = 18);

/// `heard` gets every event of the button.
void add_button(qelvo::engine::Node* page, const std::string& title, qelvo::engine::Point place,
    std::function<void(unsigned event)> heard);

} // namespace gallery
