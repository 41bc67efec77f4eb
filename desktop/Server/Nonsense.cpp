/*
 * Garbles the JSON of a reply and its notifications in place, while each text stays parseable. A
 * text is parsed, may be left whole, and otherwise has values changed or erased before it is
 * written back; strings that hold JSON themselves go the same way. All draws come from one
 * generator, so what a reply suffers depends on the replies before it.
 */
#include "desktop/Server/Nonsense.h"

#include "Foundation/Random.h"

#include <limits>
#include <nlohmann/json.hpp>

namespace qelvo::desktop {

namespace {

using Json = nlohmann::ordered_json;

class Spoiler {
public:
    explicit Spoiler(long long seed) : dice(seed) {}

    void operator()(GameReply& reply) {
        spoil(reply.body);
        for (auto& [key, value] : reply.notifications)
            spoil(value);
    }

private:
    /// Some texts stay whole, and most lose only a few values: a game that understands nothing doesn't get
    /// far.
    void spoil(std::string& text) {
        Json whole = Json::parse(text, nullptr, false);
        if (whole.is_discarded() || dice.event(35))
            return;

        // Taken before any damage and merged back after it, which also restores erased keys.
        // update() needs an object, and the root of a login stays one because only its members are
        // altered.
        const Json session = sessionIn(whole);
        if (dice.event(40))
            spoilAllOver(whole, dice.between(5, 40));
        for (int left = dice.between(1, 3); left > 0; --left)
            spoilInside(whole);
        if (!session.empty())
            whole.update(session);
        text = whole.dump();
    }

    /// What a login has to get right: else all later requests are refused, and the server is never well
    /// again.
    static Json sessionIn(const Json& reply) {
        if (!reply.contains("login_token"))
            return {};
        return {{"login_token", reply.at("login_token")}, {"player_id", reply.at("player_id")}};
    }

    /// So many of a hundred plain values, at any depth.
    void spoilAllOver(Json& value, int percent) {
        // Only plain values are replaced on this path, so no container changes its size during the
        // loop.
        if (value.is_structured()) {
            for (Json& member : value)
                spoilAllOver(member, percent);
        } else if (dice.event(percent)) {
            change(value);
        }
    }

    // Walks down one random path. An empty container on the way ends it with nothing changed.
    void spoilInside(Json& parent) {
        if (!parent.is_structured() || parent.empty())
            return;
        const auto member = std::next(parent.begin(), dice.between(0, static_cast<int>(parent.size()) - 1));
        if (member->is_structured() && dice.event(75))
            spoilInside(*member);
        else if (dice.event(15))
            parent.erase(member);
        else
            change(*member);
    }

    void change(Json& value) {
        static const Json anything[] = {nullptr, true, "", "%s%n<@", 0.5, Json::array(), Json::object()};
        static const Json numbers[] = {0, -1, 1, 2, 7, 99, 987'654, std::numeric_limits<int>::max(),
            std::numeric_limits<int>::min(), std::numeric_limits<long long>::max()};

        if (value.is_string() && value.get_ref<std::string&>().starts_with('{')) {
            spoil(value.get_ref<std::string&>());
        } else if (value.is_number() && dice.event(80)) {
            value = pick(numbers);
        } else if (value.is_array() && value.dump().size() < 20'000 && dice.event(60)) {
            // insert() refuses iterators into the array itself, hence the copy. Two entries become
            // 4 with one copy and 62 with thirty, so the size check above bounds how long the text
            // gets.
            const Json once = value;
            for (int copies = dice.event(70) ? 1 : 30; copies > 0; --copies)
                value.insert(value.end(), once.begin(), once.end());
        } else {
            value = pick(anything);
        }
    }

    template<size_t N> const Json& pick(const Json (&values)[N]) {
        return values[dice.between(0, int{N} - 1)];
    }

    RandomNumberGenerator dice;
};

} // namespace

GameServer::Fault nonsense(long long seed) {
    return Spoiler(seed);
}

} // namespace qelvo::desktop
