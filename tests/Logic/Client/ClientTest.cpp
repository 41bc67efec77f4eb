/*
 * Checks that the one Client can be used before anything is loaded, and that texts find their keys
 * in its dictionary.
 */
#include "Logic/Client.h"

#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Logic/Player/Player.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(Client, stands_with_all_its_members_before_anything_is_loaded) {
    Client& client = Client::getSingleton();
    EXPECT_EQ(&client, &Client::getSingleton());
    EXPECT_EQ(client.player.getFightPoint(), 0);
}

TEST(Client, texts_can_name_keys_of_its_string_table) {
    TabFile table;
    table.read("key\ttext\nHELLO\thi\n");
    // Column 0 holds the keys and column 1 the texts. The dictionary belongs to the singleton, so
    // it outlives this test.
    Client::getSingleton().dictionary.read(table, 0, 1);
    EXPECT_STREQ(TabFileFeatureParser::getSingleton().parse("@Str{HELLO}", ""), "hi");
}
