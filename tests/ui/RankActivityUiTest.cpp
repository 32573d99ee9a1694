#include "ui/RankActivityUi.h"

#include "ClientTest.h"
#include "ui/shown.h"

using RankActivityUiTest = ClientTest;

TEST_F(RankActivityUiTest, EachItemThatServesAConsortCanBeChosen) {
    Value chosen;
    const Listener onChoice([&](const Value& item) { chosen = item["ItemId"]; });
    for (const int kinds : {1, 7, 40}) {
        const Value items = Value::table();
        for (int id = 1; id <= kinds; id++) items.push({{"ItemType", 2}, {"ItemId", id}, {"Count", 100 + id}});
        login({{"TbItem", items}});
        eventManager().addEventListener("update_use_item", onChoice);
        for (const int id : {1, kinds}) {
            rankActivityUi().concubineItemsBox();
            passTime(300);
            for (int i = 0; i < id / 10; i++) drag({568, 380}, {568, 180});
            passTime(2000);
            tapText(std::to_string(100 + id));
            passTime(300);
            EXPECT_EQ(chosen, id) << kinds;
            EXPECT_TRUE(stage().root()->children().empty());
        }
    }
}
