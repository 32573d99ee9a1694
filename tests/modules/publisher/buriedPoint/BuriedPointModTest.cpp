/*
 * Tests which events are reported to the publisher after server answers. The module compares the
 * power, VIP level and first purchase of the role with what it knew before, and maps some actions
 * straight to events. The fixture turns the reporting on, logs a role in and collects the event
 * names; after() plays one request with its answer and returns what it caused.
 */
#include "modules/publisher/buriedPoint/BuriedPointMod.h"

#include "ClientTest.h"
#include "modules/player/role/RoleMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
using Events = std::vector<std::string>;

class BuriedPointModTest : public ClientTest {
protected:
    BuriedPointModTest() {
        switches().i18n.set("OPEN_BURIED_POINT", true);
        begin(3, 25000);
        sdkManager().sendEvent = [this](const std::string& event, const Value&) { events.push_back(event); };
    }

    void begin(int vipLevel, int power) {
        // The module is called up after the login, so the role's starting values are its base, and
        // events caused by the start are thrown away.
        login({{"TbRole", {{"VipLv", vipLevel}, {"CreateDate", "2026-05-01 08:00:00"}}},
            {"TbIndicators", {{"Comprehensive", power}}}});
        buriedPointMod();
        events.clear();
    }

    Events after(int action, const Value& fields = {}, int stat = 0) {
        const Value reply = {{"Stat", stat}};
        reply.merge(fields);
        netProtocol().action(action, Value::table(), {});
        answer(action, reply);
        // Handing out the list also empties it, so the next call sees its own events.
        return std::exchange(events, {});
    }
    Events afterPower(int power) {
        roleMod().getIndicators().set("Comprehensive", power);
        // The answer has Stat 1 on purpose: power is compared even after a refused action.
        return after(11101, {}, 1);
    }
    Events afterVip(int level) {
        roleMod().getRoleInfo().set("VipLv", level);
        return after(90102);
    }

    Events events;
};
}

TEST_F(BuriedPointModTest, MilestonesOfThePowerAreToldInTheirOrder) {
    // From 25000 to 150000 two marks are passed and told from low to high. A fall to 90000 tells
    // nothing but becomes the new base, so 110000 passes 100000 again.
    EXPECT_EQ(afterPower(150000), (Events{"Power30000", "Power100000"}));
    EXPECT_EQ(afterPower(90000), Events{});
    EXPECT_EQ(afterPower(110000), Events{"Power100000"});
    begin(3, 250000);
    EXPECT_EQ(afterPower(250000), Events{}) << "the role came with it";
}

TEST_F(BuriedPointModTest, EveryVipLevelIsTold) {
    // From 3 to 5 each level gives its own pair of events. The jump to 15 is ignored and does not
    // become the base, so level 6 is still one step above 5.
    EXPECT_EQ(afterVip(5), (Events{"VIPLvUP", "VIP4", "VIPLvUP", "VIP5"}));
    EXPECT_EQ(afterVip(15), Events{}) << "so many at once are an error";
    EXPECT_EQ(afterVip(6), (Events{"VIPLvUP", "VIP6"}));
}

TEST_F(BuriedPointModTest, TheFirstPurchaseIsToldOnce) {
    EXPECT_EQ(after(90102), Events{});
    roleMod().getRoleInfo().set("HasFirstRecharge", 1);
    EXPECT_EQ(after(90102), Events{"first_purchase"});
    EXPECT_EQ(after(90102), Events{});
}

TEST_F(BuriedPointModTest, SomeActionsHaveEventsOfTheirOwn) {
    EXPECT_EQ(after(13107, {{"randomType", 1}}), Events{"AttendConcubine"});
    EXPECT_EQ(after(13107, {{"randomType", 2}}), Events{});
    EXPECT_EQ(after(14201, {{"SignDay", 2}}), Events{"Sign2nd"});
    EXPECT_EQ(after(13109), Events{"ChangeSex1st"});
    EXPECT_EQ(after(18301, {{"fundType", 401}}), Events{"EmperorFundScene"});
    EXPECT_EQ(after(18301), Events{"ConcubineFundScene"});
    EXPECT_EQ(after(16902, {}, 1), Events{}) << "it was refused";
    // The role was created on May 1, and from the next midnight this action is no longer told.
    setNow("2026-05-02 00:00:00");
    EXPECT_EQ(after(13109), Events{});
}
