/*
 * Pins down how message records parse JSON, hand out typed fields and write themselves back. Two
 * small records are declared through macros; parsed() turns text into a message, which the tests
 * read through getters or compare as the text from write(). The last test covers texts that stand
 * for an entry of the string table, a lookup held by a singleton.
 */
#include "Core/Protocols/JsonObject.h"

#include "Core/Protocols/ResponseFormatString.h"
#include "Core/Protocols/ShownName.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"

#include <chrono>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A JSON_KEY line yields a getter and a setter; the setter returns the record, so calls can be
// chained.
struct Pet : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_KEY(int, level)
};

// Covers the kinds of field side by side. The raw one differs from a text field in that its getter
// does not look the value up in the string table.
struct Message : JsonObject {
    JSON_KEY(int, a)
    JSON_KEY(long long, b)
    JSON_KEY(bool, c)
    JSON_KEY(float, d)
    JSON_KEY(std::string, e)
    JSON_RAW(typed)
    JSON_LIST(int, numbers)
    JSON_KEY(Pet, pet)
    JSON_LIST(Pet, pets)
};

Message parsed(const std::string& text) {
    Message message;
    // A fatal assertion cannot be used in a function that returns a value, so a failed parse is
    // noted and the message is returned as it is.
    EXPECT_TRUE(message.parse(text)) << text;
    return message;
}

} // namespace

TEST(JsonObject, writes_keys_in_the_order_of_their_last_setting) {
    Message message;
    EXPECT_EQ(message.write(), "{}");
    message.set_a(1).set_b(9007199254740993).set_c(true).set_e("x\"\n");
    // Setting a key again moves it to the end: a, b, c, e becomes b, c, e, a, with the new value
    // 3.
    message.set_a(3);
    EXPECT_EQ(message.write(), R"({"b":9007199254740993,"c":true,"e":"x\"\n","a":3})");

    Pet pet;
    // The node name is the key under which ___add() places the record in its parent.
    pet.set_level(2).___setJsonNodeName("named");
    message = {};
    message.___add(pet);
    EXPECT_EQ(message.write(), R"({"named":{"level":2}})");
}

TEST(JsonObject, reads_what_is_there_and_nothing_else) {
    const Message full = parsed(
        R"({"a":-5,"b":9223372036854775807,"c":true,"d":0.5,"e":"text","numbers":[1,2,3],"typed":12.5})");
    EXPECT_EQ(full.get_a(), -5);
    // The largest long long, which a detour through double would round.
    EXPECT_EQ(full.get_b(), 9223372036854775807);
    EXPECT_TRUE(full.get_c());
    EXPECT_EQ(full.get_d(), 0.5f);
    EXPECT_EQ(full.get_e(), "text");
    EXPECT_EQ(full.get_typed(), "12.5") << "a number sent for a text";
    EXPECT_THAT(full.get_numbers(), ElementsAre(1, 2, 3));

    // All of these are valid JSON, so parsing succeeds, but values of the wrong shape are not
    // converted: the text "5" reads as 0 for an int, and 1e300, far beyond a long long, reads as 0
    // too.
    const char* const lacking[] = {"{}", "[1]", "7", "null",
        R"({"a":"5","b":1e300,"c":null,"d":[],"e":null,"numbers":5,"pets":7,"pet":"x"})"};
    for (const char* text : lacking) {
        const Message message = parsed(text);
        EXPECT_EQ(message.get_a(), 0) << text;
        EXPECT_EQ(message.get_b(), 0) << text;
        EXPECT_FALSE(message.get_c()) << text;
        EXPECT_EQ(message.get_d(), 0) << text;
        EXPECT_EQ(message.get_e(), "") << text;
        EXPECT_THAT(message.get_numbers(), IsEmpty()) << text;
        EXPECT_EQ(message.get_pet().get_npc_id(), 0) << text;
        EXPECT_THAT(message.get_pets(), IsEmpty()) << text;
    }
}

TEST(JsonObject, failed_parse_keeps_the_content) {
    Message message = parsed(R"({"a":true})");
    EXPECT_TRUE(message.___exist("a"));
    EXPECT_FALSE(message.___exist("b"));
    // The last text opens 100,000 arrays. A parser that recursed without a limit would exhaust the
    // stack instead of returning false.
    for (const std::string& text :
        {std::string("{"), std::string(), std::string("{}x"), std::string(100'000, '[')})
        EXPECT_FALSE(message.parse(text));
    EXPECT_TRUE(message.___exist("a"));
}

TEST(JsonObject, texts_cut_inside_a_character_do_not_cost_the_message) {
    // The first row ends with two bytes of a three-byte character, and each becomes one U+FFFD. A
    // surrogate pair gives one character, while a lone half is replaced. In the last row the
    // doubled backslash is an escaped backslash, so the ud83d after it is ordinary text.
    const struct {
        const char *sent, *read;
    } cases[] = {
        {"\xE5\x85\xB3\xE6\xB3", "关\uFFFD\uFFFD"},
        {"a\xFF", "a\uFFFD"},
        {R"(\ud83d\ude00\ud83d)", "\U0001F600\uFFFD"},
        {R"(\ude00\\ud83d\n)", "\uFFFD\\ud83d\n"},
    };
    for (const auto& [sent, read] : cases)
        EXPECT_EQ(parsed(std::string(R"({"e":")") + sent + R"(","a":1})").get_e(), read) << sent;
    // Only characters are mended; a missing closing brace still fails the parse.
    EXPECT_FALSE(Message().parse("{\"e\":\"\xFF\""));
}

TEST(JsonObject, many_members_in_one_object_cost_no_more_than_in_many) {
    std::string one = "{", many = "[";
    for (int i = 0; i < 20'000; ++i) {
        const std::string member = "\"key" + std::to_string(i) + "\":0";
        one += member + ',';
        many += '{' + member + "},";
    }
    const auto seconds = [](std::string text, char end) {
        // Overwrites the comma left by the loop with the closing bracket.
        text.back() = end;
        const auto start = std::chrono::steady_clock::now();
        parsed(text);
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    };
    // Comparing two timings keeps the test independent of the machine's speed. If each new key
    // were compared with those before it, 20,000 keys would need about 200 million comparisons.
    EXPECT_LT(seconds(one, '}'), 10 * seconds(many, ']'));

    Message twice = parsed(R"({"a":1,"a":2})");
    // Setting a key that was sent twice must leave one entry, not change one and keep the other.
    EXPECT_EQ(twice.set_a(3).write(), R"({"a":3})");
}

TEST(JsonObject, records_are_values_of_their_own) {
    Message message = parsed(R"({"pets":[{"npc_id":1,"level":5},{"npc_id":2}]})");
    std::vector<Pet> pets = message.get_pets();
    ASSERT_EQ(pets.size(), 2u);
    // The change must reach neither the message nor its copy; only the record added below carries
    // level 6.
    pets[0].set_level(6);
    Message copy = message;
    copy.add_pets(pets[0]).add_numbers(7).set_pet(pets[1]).set_a(1);

    EXPECT_EQ(message.write(), R"({"pets":[{"npc_id":1,"level":5},{"npc_id":2}]})");
    EXPECT_EQ(copy.write(),
        R"({"pets":[{"npc_id":1,"level":5},{"npc_id":2},{"npc_id":1,"level":6}],"numbers":[7],"pet":{"npc_id":2},"a":1})");
    // An empty list is written as [] rather than dropped, and its key moves to the end like any
    // other set again.
    copy.set_pets({});
    EXPECT_EQ(copy.write(), R"({"numbers":[7],"pet":{"npc_id":2},"a":1,"pets":[]})");

    // A record outlives the message it came from.
    message = {};
    EXPECT_EQ(pets[1].get_npc_id(), 2);
}

TEST(JsonObject, texts_may_name_one_of_the_string_table_unless_players_typed_them) {
    auto& features = TabFileFeatureParser::getSingleton();
    features.textOfKey = [](const char* key) { return std::string(key) == "HELLO" ? "Good day" : ""; };
    const Message message = parsed(R"({"e":"@Str{HELLO}","typed":"@Str{HELLO}"})");
    EXPECT_EQ(message.get_e(), "Good day");
    EXPECT_EQ(message.get_typed(), "@Str{HELLO}");
    // The whole text must be the marker, so one trailing character switches the lookup off. A name
    // without an entry stays as it was sent.
    for (const auto& [name, shown] : {std::pair{"@Str{HELLO}", "Good day"}, {"@Str{HELLO}!", "@Str{HELLO}!"},
             {"@Str{NO}", "@Str{NO}"}, {"@Strong", "@Strong"}, {"Ann", "Ann"}, {"", ""}})
        EXPECT_EQ(shown_name(name), shown);

    ResponseFormatString text;
    text.set_src_string("#s got #s").set_string_list({"Ann", "5"});
    EXPECT_EQ(text.getString(), "Ann got 5");
    // The parser is shared by the whole process, so the lookup must not stay behind for other
    // tests.
    features.textOfKey = nullptr;
}
