#include "Logic/Client.h"

#include "Logic/Player/Player.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(Client, stands_with_all_its_members_before_anything_is_loaded) {
    Client& client = Client::getSingleton();
    EXPECT_EQ(&client, &Client::getSingleton());
    EXPECT_EQ(client.player.getFightPoint(), 0);
}
