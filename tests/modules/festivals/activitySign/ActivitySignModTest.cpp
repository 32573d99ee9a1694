/*
 * Claims a day's sign-in award and checks that the shared role data and the item count change with
 * the reply, along with the first callback, while the second waits until the award's show has run
 * its time.
 */
#include "modules/festivals/activitySign/ActivitySignMod.h"

#include "ClientTest.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "ui/Finger.h"

using ActivitySignModTest = ClientTest;

TEST_F(ActivitySignModTest, AClaimCountsForEveryReaderAtOnceAndItsShowEndsLater) {
    login(Value::parse(R"({"TbSevenDaySign": {"SignDay": 1}})"));
    std::string told;
    activitySignMod().getSevenDaySignAwards([&] { told += "done "; }, [&] { told += "shown"; });
    agree(14201, R"({"SignDay": 2, "LastSignTime": "2026-05-01 12:00:00", "Award": [[3, 8, 2]]})");
    EXPECT_EQ(dataMod().getRoleData("TbSevenDaySign")["SignDay"], 2);
    EXPECT_EQ(itemMod().getItemNum(3, 8), 2);
    EXPECT_EQ(told, "done ");
    passTime(3000);
    EXPECT_EQ(told, "done shown");
}
