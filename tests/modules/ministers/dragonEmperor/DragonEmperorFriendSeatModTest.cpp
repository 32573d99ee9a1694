/*
 * Checks the seats that friends lend for study: the order in which they are listed, the
 * applications for them and a study that has begun. Replies and notices update the shared role
 * data of the dragon emperors, the red marks and the minister's record, and events tell the
 * interface. Each test drives one such path from the request or notice to the state it leaves
 * behind.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorFriendSeatMod.h"
#include "ClientTest.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterMod.h"

namespace {
class DragonEmperorFriendSeatModTest : public ClientTest {
protected:
    DragonEmperorFriendSeatModTest() { login(Value::parse(R"({"TbMinister":[{"Id":4,"StudyTimes":0}]})")); }
    DragonEmperorFriendSeatMod& seats = dragonEmperorFriendSeatMod();
    DragonEmperorMod& line = dragonEmperorMod();
};
}

// Status 1 leads, then status 2 with the higher seat level first, and status 0 comes last even
// with level 9. The reply lists them in another order, so the result shows real sorting. The seat
// without a level prints as "1." with nothing after the dot.
TEST_F(DragonEmperorFriendSeatModTest, BusySeatsComeFirst) {
    seats.getCanApplyFriendSeats(1);
    answer(21424, Value::parse(R"({"Stat":0,"SeatInfoList":[{"SeatStatus":0,"FriendSeatLv":9},{"SeatStatus":1},
        {"SeatStatus":2,"FriendSeatLv":1},{"SeatStatus":2,"FriendSeatLv":3}]})"));
    std::string order;
    for (Value seat : seats.getSeatsApplyDatas("1").items())
        order += seat["SeatStatus"].text() + "." + seat["FriendSeatLv"].text() + " ";
    EXPECT_EQ(order, "1. 2.3 2.1 0.9 ");
}

TEST_F(DragonEmperorFriendSeatModTest, TheMarkGoesWithTheLastApplication) {
    Heard heard{
        "update_dragon_emperor_friend_seat_apply_red_event", "update_dragon_emperor_study_friend_redPoint_event"};
    // The mark is set by hand, as the list can take it away but is not shown to set it. A list
    // with one entry leaves the mark and sends neither event; the empty list clears it and both
    // checks change together.
    line.updateDragonEmperorRedData(true, "FriendSeatApplyRed");
    seats.getFriendSeatApplyList();
    answer(21426, Value::parse(R"({"Stat":0,"ApplyList":[{"RecordId":1}]})"));
    EXPECT_TRUE(line.getDragonEmperorRedData("FriendSeatApplyRed"));
    EXPECT_TRUE(heard.take().empty());
    seats.getFriendSeatApplyList();
    answer(21426, Value::parse(R"({"Stat":0,"ApplyList":[]})"));
    EXPECT_FALSE(line.getDragonEmperorRedData("FriendSeatApplyRed"));
    EXPECT_EQ(heard.take().size(), 2u);
}

TEST_F(DragonEmperorFriendSeatModTest, AnOutdatedListIsFetchedAgain) {
    // Starts at 9, a number the toasts do not reach, so the 0 below proves both that the refresh
    // ran and that it ran before the toast.
    std::size_t toastsBefore = 9;
    int agreed = 0;
    const Callback<> refresh = [&] { toastsBefore = toasts().size(); };
    seats.toApplyFriendSeatApply(
        8, 4, [&](const Value&) { ++agreed; }, refresh);
    answer(21425, Value::parse(R"({"Stat":1,"Info":"gone","Refresh":1})"));
    EXPECT_EQ(toastsBefore, 0u);
    EXPECT_EQ(toasts().size(), 1u);
    EXPECT_EQ(agreed, 0);
}

TEST_F(DragonEmperorFriendSeatModTest, AStudyWithAFriendKeepsTheMinisterBusy) {
    const Value notice = Value::parse(R"({"MinisterId":4,"FriendStudyStartTime":"2026-05-01 12:00:00"})");
    // The second notice has no data and must change nothing, or the count of friend studies below
    // would be 2.
    for (const Value& data : {notice, Value()}) seats.updateTbMinisterStudyTimes({{"data", data}});
    EXPECT_EQ(ministerMod().getMinisterInfo(4)["LastStudyTime"], "2026-05-01 12:00:00");
    // A study on a friend's seat sets the time of the last study but leaves the minister's own
    // count alone.
    EXPECT_EQ(ministerMod().getMinisterInfo(4)["StudyTimes"], 0);
    const Value store = line.getDragonEmperorRoleData();
    EXPECT_TRUE(
        same(store["FriendStudy"], R"({"MinisterId":4,"StartTime":"2026-05-01 12:00:00","IsUnlock":1,"NickName":""})"));
    EXPECT_EQ(store["FriendSeat"]["FriendStudyTimes"], 1);

    // Declared before the listener that writes to it by reference, so it outlives the listener.
    Value shown;
    const Listener onShow([&](const Value& entries) { shown = entries; });
    eventManager().addEventListener("dragon_emperor_show_study_award_single_dialogs_event", onShow);
    seats.getFriendSeatStudyAward();
    // The reply holds nothing but its status, so isFriend is added by the client before the event
    // goes out.
    answer(21428, {{"Stat", 0}});
    EXPECT_TRUE(shown["isFriend"]);
}
