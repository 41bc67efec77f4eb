/*
 * Checks that ObjectManager keeps the first real object under a name.
 */
#include "Core/Npc/ObjectManager.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(ObjectManager, a_name_keeps_its_first_object_until_it_is_removed) {
    ObjectManager objects;
    const std::shared_ptr<Object> first = std::make_shared<GameObject>();
    // A null doesn't occupy the name.
    objects.insert("egg", nullptr);
    objects.insert("egg", first);
    objects.insert("egg", std::make_shared<GameObject>());

    std::shared_ptr<Object> found;
    EXPECT_TRUE(objects.find(found, "egg"));
    EXPECT_EQ(found, first);

    objects.remove("egg");
    EXPECT_FALSE(objects.find(found, "egg"));
    // A search that fails leaves the caller's pointer alone.
    EXPECT_EQ(found, first);
}
