// Renders one drawing to the pictures that the game loads: art DRAWING SHARED NAME TARGET.
// docs/content.md tells how a drawing becomes a picture, a sheet or many files.

#include "Engine/Textures/Image.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <librsvg/rsvg.h>
#include <map>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>
#include <sstream>
#include <vector>

namespace fs = std::filesystem;
using qelvo::engine::Image;

namespace {

[[noreturn]] void fail(const std::string& fault) {
    throw std::runtime_error(fault);
}

/// `at` is the place in the drawing's text.
[[noreturn]] void fail(const std::string& svg, size_t at, const std::string& fault) {
    fail("line " + std::to_string(std::count(svg.begin(), svg.begin() + at, '\n') + 1) + ": " + fault);
}

std::string read(const fs::path& path) {
    std::ostringstream text;
    // Inserting a stream buffer sets the fail state when not one character comes through, so a
    // missing file and an empty one both end here.
    if (!(text << std::ifstream(path).rdbuf()))
        fail("can't read " + path.string());
    return text.str();
}

/// The opening tags of this name, in order.
std::vector<std::string> tags(const std::string& svg, const std::string& name) {
    std::vector<std::string> found;
    for (size_t at = 0; (at = svg.find('<' + name, at)) != svg.npos; ++at)
        found.push_back(svg.substr(at, svg.find('>', at) + 1 - at));
    return found;
}

// The blank demanded before the name keeps `width` from matching inside `stroke-width`. An
// attribute that is missing and one that is empty both give an empty string, so callers can't tell
// them apart.
std::string attribute(const std::string& tag, const std::string& name) {
    std::smatch match;
    return std::regex_search(tag, match, std::regex("\\s" + name + "=\"([^\"]*)\"")) ? match[1].str() : "";
}

struct Name {
    std::string text;
    size_t at; // in the drawing
};

/// All that the first group of the pattern matches, in order.
std::vector<Name> matches(const std::string& text, const std::regex& pattern) {
    std::vector<Name> found;
    // position(1) counts from the start of the whole text for later matches too, so it can go to
    // `fail` as it is.
    for (std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match)
        found.push_back({(*match)[1], static_cast<size_t>(match->position(1))});
    return found;
}

/// With blanks in their place, so that lines keep their numbers.
std::string without_comments(std::string svg) {
    for (size_t begin = 0, end; (begin = svg.find("<!--", begin)) != svg.npos; begin = end) {
        // A comment that is never closed reaches to the end of the text: find gives npos, min
        // takes size - 3, and adding 3 gives size. The subtraction can't wrap, since the four
        // characters that open a comment have been found.
        end = std::min(svg.find("-->", begin), svg.size() - 3) + 3;
        std::replace_if(
            svg.begin() + begin, svg.begin() + end, [](char c) { return c != '\n'; }, ' ');
    }
    return svg;
}

/// Of a tag left open the library tells only that the drawing ends too early.
void check_nesting(const std::string& svg) {
    // A stack of the elements open so far, with their places, so that a mismatch is told at the
    // line of the tag left open and not at the line where it shows.
    std::vector<Name> open;
    for (size_t at = 0, end; (at = svg.find('<', at)) != svg.npos; at = end) {
        end = std::min(svg.find('>', at), svg.size());
        // The name's end is sought from at + 2, past its first character, so that the slash of a
        // closing tag stays in the name: the end of a group reads as /g.
        const std::string name = svg.substr(at + 1, svg.find_first_of(" />\t\r\n", at + 2) - at - 1);
        // Declarations, and tags that close themselves, neither open nor close a level.
        if (name[0] == '?' || name[0] == '!' || svg[end - 1] == '/')
            continue;
        if (name[0] != '/')
            open.push_back({name, at});
        else if (open.empty())
            fail(svg, at, '<' + name + "> closes nothing");
        else if ('/' + open.back().text == name)
            open.pop_back();
        else
            fail(svg, open.back().at, '<' + open.back().text + "> is still open at <" + name + '>');
    }
}

/// What stands between the tags of the root.
std::string inside(const std::string& svg) {
    // Goes from the end of the first svg tag to the last closing one, so that svg elements nested
    // in the drawing stay whole. check_syntax must have run before, as it makes sure that there is
    // such a tag.
    const size_t begin = svg.find('>', svg.find("<svg")) + 1;
    return svg.substr(begin, svg.rfind("</svg>") - begin);
}

// A picture to render, read from the tag of a symbol or of the root. `width` and `height` are
// pixels of the result. `x` and `y` stay 0 for a picture with a file of its own; write_sheet sets
// them for the others.
struct Picture {
    std::string id, file, clip, viewBox;
    int width = 0, height = 0;
    int x = 0, y = 0; // on its sheet

    explicit Picture(const std::string& tag)
        : id(attribute(tag, "id")), file(attribute(tag, "data-file")), clip(attribute(tag, "data-clip")),
          viewBox(attribute(tag, "viewBox")) {
        float left = 0, top = 0;
        // `left` and `top` are read to get past them. The box's size becomes the size in pixels:
        // "0 0 64 32" gives 64 by 32. With "0 0 64.5 32" the width takes 64 and the height fails
        // on ".5".
        if (!(std::istringstream(viewBox) >> left >> top >> width >> height) || width < 1 || height < 1)
            fail(tag + " needs a viewBox of whole numbers");
        // Both together replace the size from the box, one alone is ignored. A box of 64 by 32
        // with a width of 128 and a height of 64 is thus drawn at twice its scale. stoi throws on
        // text that doesn't begin with a number, which `main` reports.
        if (!attribute(tag, "width").empty() && !attribute(tag, "height").empty()) {
            width = std::stoi(attribute(tag, "width"));
            height = std::stoi(attribute(tag, "height"));
        }
    }

    /// Cut along its box, or what stands out would lie on its neighbour.
    std::string use() const {
        // The clip and the use get the same box, so the symbol is fitted into just the room that
        // it is cut to. The clip's id is made from the picture's id, which keeps the clips of one
        // sheet apart.
        std::ostringstream svg;
        const auto box = [this, &svg] {
            svg << "x=\"" << x << "\" y=\"" << y << "\" width=\"" << width << "\" height=\"" << height
                << "\"/>";
        };
        svg << "<clipPath id=\"room-" << id << "\"><rect ";
        box();
        svg << "</clipPath><g clip-path=\"url(#room-" << id << ")\"><use href=\"#" << id << "\" ";
        box();
        svg << "</g>";
        return svg.str();
    }
};

RsvgHandle* parse(const std::string& svg) {
    GError* error = nullptr;
    // The caller owns the handle and must release it with g_object_unref.
    RsvgHandle* drawing =
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
    if (!drawing)
        fail(error->message);
    return drawing;
}

void check_syntax(const std::string& svg) {
    if (tags(svg, "svg").empty())
        fail("this is no SVG");
    // Nesting goes before `parse`, since its message names a line. Comments are blanked first
    // because tags inside them need no partner. Of the parsed drawing only the success counts, so
    // it is released at once.
    check_nesting(without_comments(svg));
    g_object_unref(parse(svg));
}

/// The library draws nothing for an id that it doesn't find, and of two equal ones the first. A drawing may
/// have its own idea of a shared id.
void check_ids(const std::string& svg, const std::string& shared) {
    // A reference counts if it begins with #, in href (xlink:href too) or in url(). Links to
    // something outside the drawing are passed over.
    static const std::regex id("\\sid=\"([^\"]*)\""), use("(?:href=\"|url\\()#([^\")]*)");
    std::set<std::string> known;
    for (const auto& [name, at] : matches(svg, id))
        if (!known.insert(name).second)
            fail(svg, at, "has the id " + name + " a second time");
    for (const auto& [name, at] : matches(shared, id))
        known.insert(name);
    // Comes after both rounds of ids, since a reference may stand before its target or point into
    // the shared drawing.
    for (const auto& [name, at] : matches(svg, use))
        if (!known.contains(name))
            fail(svg, at, "uses #" + name + ", which neither the drawing nor the shared one has");
}

Image render(const std::string& body, int width, int height, const std::string& viewBox = {}) {
    // `inside` has cut off the drawing's own root along with its attributes, so the namespaces and
    // defaults must be given here again. Without a viewBox one unit is one pixel, which the places
    // from Picture::use rely on.
    const std::string svg =
        R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" )"
        R"(font-family="National Park" font-weight="bold" color-interpolation-filters="sRGB")" +
        (viewBox.empty() ? "" : " viewBox=\"" + viewBox + '"') + '>' + body + "</svg>";
    RsvgHandle* drawing = parse(svg);
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* pen = cairo_create(surface);
    const RsvgRectangle whole{0, 0, static_cast<double>(width), static_cast<double>(height)};
    GError* error = nullptr;
    if (!rsvg_handle_render_document(drawing, pen, &whole, &error))
        fail(error->message);
    // Cairo may hold drawing back until the flush, and the pixels are read directly after it.
    cairo_surface_flush(surface);

    Image image{width, height, {}, true};
    image.rgba.reserve(size_t{4} * width * height);
    const auto* pixels = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface));
    // A cairo pixel is one number with alpha in its top byte, then red, green and blue; 0x80402010
    // becomes the bytes 40 20 10 80. The colours stay multiplied by alpha, as cairo keeps them.
    // Rows of this format have no padding, so one index runs through them all.
    for (int i = 0; i < width * height; ++i)
        for (const int shift : {16, 8, 0, 24})
            image.rgba.push_back(static_cast<uint8_t>(pixels[i] >> shift));

    cairo_destroy(pen);
    cairo_surface_destroy(surface);
    g_object_unref(drawing);
    return image;
}

void write(const Image& image, const fs::path& path) {
    fs::create_directories(path.parent_path());
    // The ending picks the format: .jpg gives JPEG, anything else PNG.
    if (!(path.extension() == ".jpg" ? write_jpeg(image, path) : write_png(image, path)))
        fail("can't write " + path.string());
}

/// Row by row, the highest pictures first. The frames of a clip get a description of their own, since the
/// game plays all that a description names.
void write_sheet(std::vector<Picture> frames, const std::string& body, fs::path path) {
    constexpr int gap = 2; // else a picture's edge shows its neighbour
    // Being stable, the sort leaves pictures of equal height in the drawing's order.
    std::stable_sort(
        frames.begin(), frames.end(), [](const Picture& a, const Picture& b) { return a.height > b.height; });

    int x = 0, y = 0, width = 0, height = 0;
    std::string uses;
    std::map<std::string, nlohmann::ordered_json> lists; // by the description's name
    for (Picture& frame : frames) {
        // A picture of 600 by 50 and one of 500 by 40 don't fit side by side: 602 + 500 is over
        // 1024. The second goes to x 0, y 52, and the sheet becomes 600 by 92. The test for x > 0
        // lets a picture wider than 1024 have a row to itself.
        if (x > 0 && x + frame.width > 1024) {
            x = 0;
            y = height + gap;
        }
        frame.x = x;
        frame.y = y;
        x += frame.width + gap;
        width = std::max(width, frame.x + frame.width);
        height = std::max(height, y + frame.height);

        uses += frame.use();
        nlohmann::ordered_json& list = lists[frame.clip.empty() ? path.stem().string() : frame.clip];
        list[frame.id + ".png"] = {{"rect", {frame.x, frame.y, frame.width, frame.height}},
            {"rotated", false}, {"offset", {0, 0}}, {"size", {frame.width, frame.height}}};
    }
    // replace_extension changes `path` itself, so the descriptions below name the PNG whatever
    // ending the drawing asked for.
    write(render(body + uses, width, height), path.replace_extension(".png"));

    for (const auto& [name, list] : lists) {
        const nlohmann::ordered_json sheet{
            {"frames", list}, {"metadata", {{"textureFileName", path.filename()}}}};
        const fs::path description = path.parent_path() / (name + ".json");
        // Without the flush, text still in the buffer would be written by the destructor, where a
        // failure goes unnoticed.
        if (!(std::ofstream(description) << sheet.dump() << '\n').flush())
            fail("can't write " + description.string());
    }
}

void convert(
    const std::string& svg, const std::string& shared, const std::string& name, const fs::path& target) {
    // Blanked comments keep their length, so the places found here are right for the drawing as it
    // was read.
    check_ids(without_comments(svg), shared);
    const std::string root = tags(svg, "svg").front();
    // Of two equal ids the first counts.
    const std::string body = inside(svg) + inside(shared);
    const std::string file = attribute(root, "data-file"), folder = attribute(root, "data-folder");
    const fs::path place = target / (file.empty() ? "client/images/" + name + ".png" : file);

    const std::vector<std::string> symbols = tags(svg, "symbol");
    // A drawing without symbols is one picture. Its viewBox goes along, so that its coordinates
    // keep their meaning at any size in pixels.
    if (symbols.empty()) {
        const Picture whole(root);
        return write(render(body, whole.width, whole.height, whole.viewBox), place);
    }

    std::vector<Picture> frames;
    for (const std::string& tag : symbols) {
        Picture picture(tag);
        // The symbol's own file goes first, then the root's folder: the folder "icons" and the id
        // "sun" give icons/sun.png. With neither, the picture goes on the sheet.
        if (picture.file.empty() && !folder.empty())
            picture.file = folder + '/' + picture.id + ".png";
        if (picture.file.empty())
            frames.push_back(picture);
        else
            write(render(body + picture.use(), picture.width, picture.height), target / picture.file);
    }
    if (!frames.empty())
        write_sheet(frames, body, place);
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 5) {
        std::cerr << "usage: art DRAWING SHARED NAME TARGET\n";
        return 2;
    }
    // The file now being worked on, for the message in the handler. Faults of `convert` are told
    // as the drawing's.
    const char* path = argv[2];
    try {
        // Each alone, so that messages tell its own lines.
        const std::string shared = read(path);
        check_syntax(shared);
        path = argv[1];
        const std::string svg = read(path);
        check_syntax(svg);
        convert(svg, shared, argv[3], argv[4]);
    } catch (const std::exception& fault) {
        std::cerr << path << ": " << fault.what() << '\n';
        return 1;
    }
}
