/*
 * Checks the activity reports that go out through doExtensionMonitor. A step is a list of system,
 * subsystem and event id, which is wrapped with the player's data and may be held back for some
 * seconds after an earlier one. The fixture logs in, collects the messages in sent and lets the
 * tests move the device clock, on which the holding back depends.
 */
#include "modules/publisher/adExt/AdExtMod.h"

#include "ClientTest.h"
#include "engine/DeviceClock.h"
#include "sdkManager/SdkManager.h"

namespace {
class AdExtModTest : public ClientTest {
protected:
    AdExtModTest() {
        login();
        sdkManager().doExtensionMonitor = [this](const Value& message) { sent.push_back(message); };
        process<DeviceClock>().seconds = [this] { return device; };
    }
    std::vector<Value> sent;
    std::int64_t device = 1000;
};
}

TEST_F(AdExtModTest, StepsAreToldWithTheirPlayer) {
    adExtMod().sendAdExt(Value::list({3, 1, 9003}), Value::list({3}));
    ASSERT_EQ(sent.size(), 1u);
    // The handle shares its data with sent[0], so clearing client_time below also removes it from
    // the message compared next. Its value depends on the clock and is checked for being positive
    // instead.
    const Value data = sent[0]["extData"]["data"];
    EXPECT_GT(data["client_time"].integer(), 0);
    data.set("client_time", {});
    EXPECT_TRUE(
        same(sent[0], R"({"trackId":9003,"isRepeat":true,"roleId":7,"extData":{"msg_tag":"kvo_client_activity_v2",
        "data":{"system_id":3,"subsystem_id":1,"event_id":9003,"event_data":"[3]","logical_region_id":1001,
                "server_id":"1","role_id":7}}})"));
}

TEST_F(AdExtModTest, AStepCanBeHeldBackForSomeSeconds) {
    const Value key = Value::list({3, 1, 9003});
    // A step is remembered if it was sent with onceIn. The one sent so at 1000 blocks its like at
    // 1005, since exactly 5 seconds is still too soon, and 1006 lets it pass. A call without
    // onceIn is not held back, and another event id has a time of its own.
    auto count = [&](const Value& step, std::optional<int> onceIn) {
        sent.clear();
        adExtMod().sendAdExt(step, {}, onceIn);
        return sent.size();
    };
    EXPECT_EQ(count(key, {}), 1u);
    EXPECT_EQ(count(key, 5), 1u) << "the one before did not ask for it";
    device += 5;
    EXPECT_EQ(count(key, 5), 0u);
    EXPECT_EQ(count(key, {}), 1u);
    EXPECT_EQ(count(Value::list({3, 1, 9004}), 5), 1u);
    device += 1;
    EXPECT_EQ(count(key, 5), 1u);
    device -= 100;
    EXPECT_EQ(count(key, 5), 1u) << "the clock was set back";
    // The last of these has entries "2" and "3" but no "1"; a step missing one of its three parts
    // is dropped.
    for (const Value& incomplete : {Value(), Value::list({3, 1}), Value{{"2", 1}, {"3", 9003}}})
        EXPECT_EQ(count(incomplete, {}), 0u) << incomplete.json();
}

TEST_F(AdExtModTest, LogsAreToldApart) {
    adExtMod().sendNetworkErrorLog(Value::list({"late"}));
    adExtMod().sendCostumeLog(Value::list({"red"}));
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0]["extData"]["msg_tag"], "kvo_client_new_network_error_v2");
    EXPECT_TRUE(same(sent[0]["extData"]["data"]["network_error_data"], R"(["late"])"));
    EXPECT_EQ(sent[1]["isRepeat"], false);
    EXPECT_TRUE(same(sent[1]["extData"]["data"]["costume_log"], R"(["red"])"));
}
