/*
 * Follows the lives of counted and shared objects up to the emptying of the pool. A counter
 * outside the objects tells how many are left, so no test has to look into a freed one.
 */
#include "Engine/Base/Counted.h"
#include "Engine/Base/DropLater.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

struct Tracked : Counted {
    explicit Tracked(int& alive) : alive(alive) { ++alive; }
    ~Tracked() override {
        // The child joins the pool while the pool is being emptied, and must go in that same call.
        --alive;
        if (child)
            child->autorelease();
    }
    int& alive;
    Tracked* child = nullptr;
};

} // namespace

TEST(Counted, the_pool_also_releases_what_its_own_releases_add) {
    int alive = 0;
    auto* parent = new Tracked(alive);
    parent->child = new Tracked(alive);
    parent->autorelease();
    EXPECT_EQ(alive, 2);
    empty_autorelease_pool();
    EXPECT_EQ(alive, 0);
}

TEST(Counted, a_ref_shares_and_adopts) {
    int alive = 0;
    // adopt() takes over the count of 1 that `new` gave, so it stays 1.
    auto first = Ref<Tracked>::adopt(new Tracked(alive));
    EXPECT_EQ(first->count(), 1u);
    Ref<Tracked> second = first;
    EXPECT_EQ(first->count(), 2u);
    first = {};
    EXPECT_EQ(second->count(), 1u);
    const auto& same = second;
    // Assigning a Ref to itself must not free the object on the way.
    second = same;
    EXPECT_EQ(alive, 1);
    second = {};
    EXPECT_EQ(alive, 0);
}

TEST(DropLater, holds_an_object_until_the_frame_ends) {
    auto object = std::make_shared<int>(1);
    const std::weak_ptr<int> watch = object;
    drop_later(std::move(object));
    drop_later(nullptr);
    EXPECT_FALSE(watch.expired());
    empty_autorelease_pool();
    EXPECT_TRUE(watch.expired());
}

TEST(Counted, a_destructor_may_hand_its_object_around) {
    struct Farewell : Counted {
        explicit Farewell(int& alive) : alive(alive) { ++alive; }
        ~Farewell() override {
            // This Ref raises and lowers the count of a dying object. Coming back to 0 must not
            // delete it again, or `alive` would end at -1.
            const Ref<Farewell> self = this;
            EXPECT_TRUE(self->isDying());
            --alive;
        }
        int& alive;
    };
    int alive = 0;
    (new Farewell(alive))->release();
    EXPECT_EQ(alive, 0);
}
