// What a tour waits to see.

#include "Core/Npc/Npc.h"
#include "Engine/Controls/Control.h"
#include "Engine/Nodes/ColorNode.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Player/NpcManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "desktop/Driver/Step.h"
#include "desktop/Driver/Target.h"

#include <fstream>
#include <iomanip>
#include <map>

using namespace qelvo;

namespace desktop {

namespace {

// Given to `expect`, `toast` and `remember`, which look at something that should show soon.
// `until`, `gone` and `scene` name no patience and take the one a Step has by itself.
constexpr double shortPatience = 10;

/// Under a window that fills the screen another is open though nothing of it is seen.
bool is_there(const std::string& name) {
    return client().uiSystem.isWndOpening(name) || find_first(name);
}

/// What the player has, by the game's own count.
std::optional<long long> amount(const std::string& name) {
    // The figures are read afresh at each call, so a claim that is asked again in a later frame
    // sees what has changed since.
    Player& player = client().player;
    int souls = 0, mostSouls = 0;
    // Fills `souls`, so it has to come before the map, which copies the value. The other figure is
    // there just because the call asks for it.
    client().getFightManager()->getFightController()->getSoulCount(souls, mostSouls);

    const std::map<std::string, long long> amounts = {{"coin", player.getCoin().getValue()},
        {"diamond", player.getDiamond().getValue()}, {"vp", player.getVP().getValue()},
        {"cp", player.getCP().getValue()}, {"credit", player.getCredit()}, {"pets", player.getPets().size()},
        {"fight_souls", souls},
        {"level", player.getCharacter().npc ? player.getCharacter().npc->getLevel() : 0}};
    const auto found = amounts.find(name);
    return found == amounts.end() ? std::nullopt : std::optional(found->second);
}

// The player's amounts go before nodes: `coin` is the count that the game keeps, even if a node
// has that name too. Nothing at all differs from a node with an empty text.
std::optional<std::string> shown_by(const std::string& name) {
    // Tests whether there is an amount, not its value: 0 diamonds are shown as "0".
    if (const auto number = amount(name))
        return std::to_string(*number);
    const engine::Node* node = find_first(name);
    return node ? std::optional(text_of(*node)) : std::nullopt;
}

/// The first in its text.
std::optional<long long> number_in(const std::string& name) {
    // Reads from the first digit to the next character that isn't one: "Lv. 12/30" gives 12 and
    // "1,250" gives 1. A minus sign before it is left out.
    const std::string text = shown_by(name).value_or("");
    const size_t digit = text.find_first_of("0123456789");
    return digit == text.npos ? std::nullopt : std::optional(std::atoll(text.c_str() + digit));
}

// Filled by `remember` and compared by `rose`, `fell` and `stayed`. It outlives the steps, and a
// name remembered again loses its older number.
std::map<std::string, long long> remembered;

/// "NAME is TEXT", "NAME rose 5" …
std::function<bool()> read_claim(const Words& words) {
    // An empty function means that the claim can't be understood. Otherwise the words are taken
    // apart once, here, and the function returned looks at the game whenever it is called.
    if (words.size() < 2)
        return {};
    const std::string name = words[0], claim = words[1], rest = join_words(words, 2);
    const std::optional<double> number = to_number(rest);

    // What isn't there has no text, which equals no wanted text, not even an empty one.
    if (claim == "is")
        return [=] { return shown_by(name) == wanted_text(rest); };
    // `lacks` isn't the plain opposite of `has`: both fail while the name isn't there.
    if (claim == "has" || claim == "lacks")
        return [=] {
            const auto text = shown_by(name);
            return text && (text->find(wanted_text(rest)) != text->npos) == (claim == "has");
        };
    // Neither holds for a missing node or one that isn't a control, so `disabled` can't pass by
    // absence.
    if (claim == "enabled" || claim == "disabled")
        return [=] {
            const auto* control = dynamic_cast<engine::Control*>(find_first(name));
            return control && control->isEnabled() == (claim == "enabled");
        };
    // Compared as text, so the color has to be written as it is formatted here: "255 128 0".
    if (claim == "color")
        return [=] {
            const auto* node = dynamic_cast<engine::ColorNode*>(find_first(name));
            if (!node)
                return false;
            const engine::Color3 color = node->getColor();
            return text_format("%d %d %d", int{color.r}, int{color.g}, int{color.b}) == rest;
        };
    // Unlike the other claims this one can hold for a name that isn't there, with `count 0`.
    if (claim == "count" && number)
        return [=] { return static_cast<double>(find_all(name).size()) == *number; };
    // Words behind the claim that aren't a number make it unreadable, rather than being ignored.
    if ((claim == "rose" || claim == "fell" || claim == "stayed") && (number || rest.empty()))
        return [=] {
            const auto now = number_in(name);
            if (!now || !remembered.contains(name))
                return false;
            // For `fell` the sign turns, so that a loss counts as positive: from 100 to 95 the
            // change is -5 * -1 = 5, and both `fell 5` and a bare `fell` hold.
            const long long change = (*now - remembered[name]) * (claim == "fell" ? -1 : 1);
            return claim == "stayed" ? change == 0
                   : number          ? static_cast<double>(change) == *number
                                     : change > 0;
        };
    return {};
}

// Looks again when it is called, so it describes that moment and not the one in which the step was
// read.
std::string complaint_about(const std::string& name) {
    const auto text = shown_by(name);
    if (!text)
        return "it isn't there";
    return "it shows \"" + *text + "\", " + std::to_string(find_all(name).size()) + " found" +
           (remembered.contains(name) ? ", and was " + std::to_string(remembered[name]) : "");
}

} // namespace

// An empty Step means that the verb isn't one of these or its words don't fit.
Step read_expectation(const std::string& verb, const Words& words) {
    if (words.empty())
        return {};
    const std::string name = words[0];

    if (verb == "expect") {
        // Read ahead of the step, so that a malformed claim is refused before anything is played.
        const auto holds = read_claim(words);
        if (!holds)
            return {};
        return {[holds](double) { return holds(); }, shortPatience, [name] { return complaint_about(name); }};
    }
    // The verbs below take exactly one word.
    if (words.size() > 1)
        return {};

    if (verb == "until")
        return {[name](double) { return is_there(name); }};
    if (verb == "gone")
        return {[name](double) { return !is_there(name); }};
    // The same condition as `gone`, but with a patience of 0 and a complaint of its own.
    if (verb == "no")
        return {[name](double) { return !is_there(name); }, 0, [] { return "it is there"; }};
    if (verb == "scene")
        return {[name](double) { return client().sceneManager.getRunningSceneName() == name; }};
    if (verb == "toast")
        return {[name](double) { return is_there("UIToastNode/" + name); }, shortPatience,
            [] { return "there is no such toast"; }};
    // Waits for a number to appear, so a label that is still empty isn't remembered as 0.
    if (verb == "remember")
        return {[name](double) {
                    const auto number = number_in(name);
                    if (number)
                        remembered[name] = *number;
                    return number.has_value();
                },
            shortPatience, [name] { return complaint_about(name); }};
    return {};
}

// Writes lines such as `"coin" 250`. The quotes keep names with spaces in one piece for
// recall_remembered().
void store_remembered(const std::filesystem::path& file) {
    std::ofstream lines(file);
    for (const auto& [name, number] : remembered)
        lines << std::quoted(name) << ' ' << number << '\n';
}

// Adds to what is remembered already, replacing equal names. The file is removed afterwards, so
// its numbers are taken up once.
void recall_remembered(const std::filesystem::path& file) {
    std::ifstream lines(file);
    for (std::string name; lines >> std::quoted(name);)
        lines >> remembered[name];
    // With an error code the removal doesn't throw.
    std::error_code missing;
    std::filesystem::remove(file, missing);
}

} // namespace desktop
