/*
 * Checks how applications for friendship are listed, answered and sent. The tests feed in server
 * replies and pushes by hand and then read the stored ApplyList and FriendIdList. A request stays
 * open until agree or answer replies to its number, so a push or another answer can be slipped in
 * between, and a late reply must not undo it.
 */
#include "modules/social/friendlyCountry/FriendApplyMod.h"
#include "FriendsTest.h"
#include "modules/player/role/RoleMod.h"

namespace {
class FriendApplyModTest : public FriendsTest {
protected:
    // The callback writes to a local variable, so it has to run inside agree, before page returns.
    Value page(int number, const char* reply) {
        Value seen;
        friendApplyMod().getChatApplyList(number, 0, [&](const Value& given) { seen = given; });
        agree(15233, reply);
        return seen;
    }
    static Value listed() { return column(stored("ApplyList"), "ApplyId"); }
};
}

TEST_F(FriendApplyModTest, PagesAndPushesListAnApplicationOnceAndNoneOfAFriend) {
    EXPECT_TRUE(friendApplyMod().judgeIfHaveNoDealFriendApply()) << "as the login said";
    // Application 9 comes before page 1 is asked for, and that page replaces the list: only 1 is
    // left, already answered.
    push(1201, R"({"ApplyRecord":{"ApplyId":9,"RoleGuid":"z","ApplyResult":0}})");
    page(1, R"({"OtherList":[{"ApplyId":1,"RoleGuid":"a","ApplyResult":1}]})");
    EXPECT_TRUE(same(listed(), "[1]"));
    EXPECT_FALSE(friendApplyMod().judgeIfHaveNoDealFriendApply());

    for (int times = 0; times < 2; times++)
        push(1201, R"({"ApplyRecord":{"ApplyId":2,"RoleGuid":"b","ApplyResult":0},"RoleInfoDict":{"b":[1,1,0,"Bo"]}})");
    // Application 2 is known from the push and 1 from the first page, so neither is added again; 3
    // comes from "a", already a friend. Only 4 is new.
    const Value reply = page(2, R"({"ApplyList":[{"ApplyId":2,"RoleGuid":"b","ApplyResult":0},
        {"ApplyId":3,"RoleGuid":"a","ApplyResult":0}],"OtherList":[{"ApplyId":1},{"ApplyId":4,"ApplyResult":2}]})");
    EXPECT_TRUE(same(listed(), "[1,2,4]"));
    EXPECT_TRUE(same(column(stored("ApplyList"), "isDeal"), "[0,1,0]"));
    EXPECT_EQ(reply["pendingNum"], 2);
    EXPECT_EQ(reply["processedNum"], 1);
    EXPECT_EQ(friendlyCountryMod().getFriendInfo("b")["Name"], "Bo");
    EXPECT_TRUE(friendApplyMod().judgeIfHaveNoDealFriendApply());
}

TEST_F(FriendApplyModTest, AnAnswerMakesAFriendOrStaysAsHandled) {
    page(
        1, R"({"ApplyList":[{"ApplyId":1,"RoleGuid":"b"},{"ApplyId":2,"RoleGuid":"c"},{"ApplyId":3,"RoleGuid":"d"}]})");
    int done = 0, stale = 0;
    Heard heard{"friend_chat_add_new_friend"};
    for (int id : {1, 2, 3})
        friendApplyMod().dealWithApply(
            id, id == 2 ? 2 : 1, true, [&](const Value&) { done++; }, [&] { stale++; });
    // Replies reach the open requests in the order these were sent, so this one accepts
    // application 1. The push for the same friend adds no second "b" and raises no second event.
    agree(15234, R"({"ApplyRecord":{"ApplyResult":1},"AddFriendId":"b","AddFriendDict":{},"AddRoleInfo":[1]})");
    push(1202, R"({"AddFriendId":"b","AddFriendDict":{}})");
    agree(15234, R"({"ApplyRecord":{"ApplyResult":2}})");
    answer(15234, Value::parse(R"({"Stat":-1,"Info":"Too late","ApplyRecord":{"ApplyResult":3}})"));
    EXPECT_TRUE(same(stored("FriendIdList"), R"(["b","a"])"));
    // Application 1 left the list when it was accepted. The failed reply still carries a result,
    // which 3 takes over.
    EXPECT_TRUE(same(column(stored("ApplyList"), "ApplyResult"), "[2,3]"));
    EXPECT_FALSE(friendApplyMod().judgeIfHaveNoDealFriendApply());
    EXPECT_EQ(std::pair(done, stale), std::pair(2, 1));
    EXPECT_EQ(heard.take().size(), 1u);
}

TEST_F(FriendApplyModTest, APageThatIsOlderThanAPushOrAnAnswerUndoesNeither) {
    page(1, R"({"ApplyList":[{"ApplyId":1,"RoleGuid":"b"},{"ApplyId":2,"RoleGuid":"c"}]})");
    friendApplyMod().getChatApplyList(1, 0, {});
    push(1201, R"({"ApplyRecord":{"ApplyId":3,"RoleGuid":"d","ApplyResult":0}})");
    friendApplyMod().dealWithApply(2, 2, false, {});
    agree(15234, R"({"ApplyRecord":{"ApplyResult":2}})");
    // This page was asked for before the push and the refusal: 3 must stay though it is missing
    // here, and 2 must not wait again.
    agree(15233, R"({"ApplyList":[{"ApplyId":1,"RoleGuid":"b"},{"ApplyId":2,"RoleGuid":"c"}]})");
    EXPECT_TRUE(same(listed(), "[1,2,3]"));
    EXPECT_TRUE(same(column(stored("ApplyList"), "isDeal"), "[1,0,1]"));
}

TEST_F(FriendApplyModTest, WaitingOnesComeFirstInGroupsOfDays) {
    page(1,
        R"({"ApplyList":[{"ApplyId":11,"ApplyTime":"2026-04-30 08:00:00"},{"ApplyId":12,"ApplyTime":"2026-04-30 09:00:00"}],
        "OtherList":[{"ApplyId":13,"ApplyResult":2,"ApplyTime":"2026-05-01 10:00:00"}]})");
    const auto [applications, opensDay, offsets] = friendApplyMod().applyList();
    EXPECT_TRUE(same(column(applications, "ApplyId"), "[12,11,13]"));
    EXPECT_TRUE(same(opensDay, R"({"12":1,"13":1})"));
    // Row 11 opens no day and lies 108 below row 12; row 13 opens one and lies 128 below row 11.
    EXPECT_EQ(offsets, (std::vector{80, 188, 316}));
}

TEST_F(FriendApplyModTest, ATypedNumberIsHeldToWhatTheServerReads) {
    bool foundNobody = false;
    friendApplyMod().searchFriendInfo(123456789012345, 1, true, [&](const Value& reply) { foundNobody = !reply; });
    const Value sent = answer(15206, {{"Stat", 1}, {"Info", "Nobody"}});
    // Fifteen digits are held to eleven nines here, while the application below sends the same
    // digits unchanged as text.
    EXPECT_EQ(sent["RoleId"], 99999999999);
    EXPECT_EQ(sent["IsCross"], 1);
    EXPECT_TRUE(foundNobody);
    friendApplyMod().applyFriendlyRelations("123456789012345", 2, 1, {});
    EXPECT_EQ(agree(15232)["FriendId"], "123456789012345");

    friendApplyMod().setIsAcceptApply(0);
    agree(15209, R"({"RoleInfo":[1,1,1,"Me",1,1,0]})");
    EXPECT_EQ(roleMod().getRoleInfo("IsAcceptApply"), 0);
}
