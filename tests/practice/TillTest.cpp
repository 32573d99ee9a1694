/*
 * Checks that the reply to a verified purchase carries the counts of goods bought earlier beside
 * that of the one just sold.
 */
#include "practice/Till.h"

#include "PracticeTest.h"

using PracticeTillTest = PracticeTest;

// Else the client would offer again what the server no longer sells.
TEST_F(PracticeTillTest, APurchaseLeavesTheCountsOfOtherGoods) {
    court().block("FightShop").merge({{"CommonShopStat", {{"1", 1}}}, {"SeniorShopStat", {{"2", 1}}}});
    court().block("PatrolShop").set("AdvancedBuyStat", {{"1", 1}});
    // With 23_2062_3 the 3 joins the 2 already counted in SeniorShopStat, and CommonShopStat must
    // come back too, though nothing in it was sold.
    const struct {
        const char *product, *counts, *told;
    } cases[] = {{"23_2062_3", "ShopRole", R"({"CommonShopStat": {"1": 1}, "SeniorShopStat": {"2": 1, "3": 1}})"},
        {"38_patrol1_2", "AdvancedBuyStat", R"({"1": 1, "2": 1})"}};
    const Till till(court());
    for (const auto& [product, counts, told] : cases) {
        const Value reply = till.verify(till.place({{"productId", product}, {"roleId", 1}}, 5), 1);
        EXPECT_TRUE(same(reply[counts], told)) << product;
    }
}
