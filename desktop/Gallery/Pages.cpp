/*
 * Lists the pages of the gallery and gives them their common helpers. An entry pairs a title and a
 * picture's name with the function that builds the page, so listing the pages builds none of them.
 * The helpers make a node, place it in the coordinates of the given parent and add it there; those
 * for sprites and texts also return it, so that callers can go on to style it.
 */
#include "Pages.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

using namespace qelvo::engine;

namespace gallery {

std::span<const Page> framework_pages() {
    // Static, because the returned span only points at the table and must stay valid after the
    // call.
    static const Page pages[] = {
        {"Sprites", "sprites", sprites_page},
        {"Nine-slice sprites and clipping", "frames", frames_page},
        {"Texts", "texts", texts_page},
        {"Particles, streaks and batches", "particles", particles_page},
        {"Layers, cascades and render textures", "targets", targets_page},
        {"Actions", "actions", actions_page},
        {"Eases", "eases", eases_page},
        {"Controls", "controls", controls_page},
        {"A window from its layout file", "layout", layout_page},
        {"Styles", "styles", styles_page},
        {"Buttons", "buttons", buttons_page},
        {"Menus and check boxes", "menus", menus_page},
        {"A list of 10,000 rows", "list", list_page},
        {"An expandable list", "expandable", expandable_page},
        {"A photo album", "album", album_page},
        {"Styled texts", "styled_texts", styled_texts_page},
        {"Bars and numbers", "bars", bars_page},
        {"Icons and rewards", "icons", icons_page},
        {"Bursts, cards and flying panels", "motion", motion_page},
        {"Zoom with two fingers, drag with one", "zoom", zoom_page},
        {"Nodes painted by shaders", "shader_node", shader_node_page},
        {"Message box", "message_box", message_box_page},
        {"Tips", "tips", tips_page},
        {"Toasts", "toasts", toasts_page},
        {"The mascot", "mascot", mascot_page},
        {"Help", "help", help_page},
        {"Waiting for the server", "waiting", waiting_page},
        {"Music and sounds", "sounds", sounds_page},
    };
    return pages;
}

std::vector<Page> all_pages() {
    std::vector<Page> pages = {
        // The features' controls that no play reaches, a line each.
        {"Controls of pets", "pet_controls", pet_controls_page},
        {"Studying a skill", "skill_study", skill_study_page},
        {"The radar and the icons of the streets", "street_markers", street_markers_page},
        {"Marks and progress of tasks", "task_marks", task_marks_page},
        {"Life on the island map", "sea", sea_page},
        {"Players", "players", players_page},
        {"Rank awards", "rank_awards", rank_awards_page},
        {"Rows of shops and carnivals", "shop_rows", shop_rows_page},
        {"Drawn pets as icons", "drawn_icons", drawn_icons_page},
        // One step back from the first page.
        {"All pets", "pets", pets_page},
    };
    // The framework's pages go in front in their own order, so an index into framework_pages()
    // finds the same page here. A page added to the list above belongs before "All pets", which
    // has to stay last.
    pages.insert(pages.begin(), framework_pages().begin(), framework_pages().end());
    return pages;
}

// `picture` is a name within client/images, not a full path. The parent can be any node, such as a
// layer or a clip, not just a page.
Sprite* add_sprite(Node* page, std::string_view picture, Point place) {
    auto* sprite = create<Sprite>();
    sprite->initWithFile("client/images/" + std::string(picture));
    sprite->setPosition(place);
    page->addChild(sprite);
    return sprite;
}

// The font is fixed; a text in another font has to make its own label.
LabelTTF* add_text(Node* page, std::string_view text, Point place, float size) {
    auto* label = create<LabelTTF>(text, "Helvetica-Bold", size);
    label->setPosition(place);
    page->addChild(label);
    return label;
}

void add_button(
    Node* page, const std::string& title, Point place, std::function<void(unsigned event)> heard) {
    // The picture doesn't stretch, so long titles are smaller.
    const float fontSize = title.size() <= 7 ? 24 : title.size() <= 10 ? 20 : 15;
    auto* button = qelvo::UIControlButton::create(title, "Helvetica-Bold", fontSize);
    // The picture comes first, since the button takes its size from it.
    button->getBackgroundSprite()->initWithFile("client/images/button_wide.png");
    button->setContentSize(button->getBackgroundSprite()->getContentSize());
    button->setPosition(place);
    // The mask ~0u has all bits set, so `heard` must pick out the events it wants. The lambda
    // keeps its own copy of `heard`, so the caller needn't keep one.
    button->addTarget(button, ~0u, [heard](Control*, unsigned event) { heard(event); });
    page->addChild(button);
}

} // namespace gallery
