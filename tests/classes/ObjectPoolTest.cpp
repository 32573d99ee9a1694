/*
 * Checks when pools make an object, hand out a free one or take one back. `cfg` builds the
 * settings, and its function notes each object in `made`, which keeps it alive for inspection
 * after the pool has let go of it.
 */
#include "classes/ObjectPool.h"
#include "ClientTest.h"
#include "classes/KindPool.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"

namespace {
class ObjectPoolTest : public ClientTest {
protected:
    PoolCfg<Text> cfg(int capcity) {
        return {
            .createFun = [this](const Value& text) { return made.emplace_back(std::make_shared<Text>(text.text())); },
            .createFunParams = "plain",
            .key = "icon",
            .capcity = capcity};
    }

    const GroupPtr screen = stage().scenes();
    std::vector<std::shared_ptr<Text>> made;
};
}

TEST_F(ObjectPoolTest, AFullPoolTakesBackTheObjectThatWasHandedOutFirst) {
    ObjectPool<Text> pool(cfg(2));
    std::string keys;
    for (int i = 0; i < 3; i++) keys += pool.get().key + " ";
    EXPECT_EQ(keys, "icon1 icon2 icon1 ");
    pool.put("icon2");
    // A second return must not list the object as free twice, or the two calls below would both
    // get icon2.
    pool.put("icon2");
    EXPECT_FALSE(made[1]->isVisible);
    EXPECT_EQ(pool.get().key, "icon2");
    EXPECT_TRUE(made[1]->isVisible);
    EXPECT_EQ(pool.get().key, "icon1") << "given back once, handed out once";
    // icon2 has been out longest and would be next, but it is destroyed, so a new object is made.
    made[1]->removeSelf();
    EXPECT_EQ(pool.get().key, "icon3") << "what its screen destroyed is not handed out again";
}

TEST_F(ObjectPoolTest, NoMoreIsMadeInAdvanceThanThePoolMayHold) {
    // The smaller number counts, and a capacity of 0 is taken as 1.
    for (const auto& [capacity, wanted, count] : {std::array{100, 500, 100}, {100, 3, 3}, {0, 5, 1}}) {
        made.clear();
        ObjectPool<Text>(cfg(capacity)).prewarm(wanted);
        EXPECT_EQ(made.size(), count);
    }
}

TEST_F(ObjectPoolTest, AFreeObjectServesOnlyForItsKind) {
    auto pool = std::make_unique<KindPool<Text>>(cfg(1));
    const auto first = pool->get("gold", "a"), second = pool->get("gold", "b"), other = pool->get("silver");
    for (const auto& icon : {first, second, other}) screen->insert(icon);
    pool->put(first);
    // An object that the pool did not make must not become a free one.
    pool->put(std::make_shared<Text>("of nobody"));
    EXPECT_EQ(screen->children().size(), 2u);
    EXPECT_NE(pool->get("silver"), first);
    EXPECT_EQ(pool->get("gold", "c"), first);
    // Three at first and one more for silver, as the free one was gold.
    EXPECT_EQ(made.size(), 4u);
    pool.reset();
    EXPECT_TRUE(screen->children().empty());
    for (const auto& icon : made) EXPECT_TRUE(icon->isRemoved());
}
