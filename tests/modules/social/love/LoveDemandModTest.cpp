/*
 * Checks the player's own demand for a partner, the paging through those of others and through
 * feasts, and the list of secret friends. A demand is filled in page by page in a local copy and
 * then published whole. Later changes go into a separate revision, of which only the changed pages
 * are sent. Marriage or withdrawal clears what was held locally.
 */
#include "modules/social/love/LoveDemandMod.h"

#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTest.h"
#include "modules/social/love/SecretFriendMod.h"

namespace {
using LoveDemandModTest = LoveTest;

void fillDemand() {
    // Lists count from 1, so answers[1] belongs to page 1 and answers[7] is the title.
    const Value answers =
        Value::parse(R"([2, {"year": 1990, "month": 3, "day": 1, "zodaic": 7, "star": 12}, 3, [4], 1, 2, "Hi"])");
    for (int page = 7; page >= 1; page--) loveDemandMod().setLoveLocalData(answers[page], LoveDemandMod::Page(page));
}
}

TEST_F(LoveDemandModTest, ADemandIsPublishedWholeAndRevisedByWhatChanged) {
    fillDemand();
    EXPECT_TRUE(loveRedDotMod().getMyReleaseRedDot());
    loveDemandMod().releaseMyNeed(LoveDemandMod::Copy::archived, {});
    // Both sexes and the wished frequency are sent one lower than chosen, so 2 becomes 1, while
    // the player's own frequency goes out as it is. The labels travel as JSON text.
    EXPECT_TRUE(same(
        agree(22002), R"({"ActionId": 22002, "Sex": 1, "Birthday": "1990-3-1 00:00:00", "Zodiac": 7, "Horoscope": 12,
        "OnlineFrequency": 3, "PersonalLabelIdList": "[4]", "PurPoseSex": 0, "PurPoseOnlineFrequency": 1, "Title": "Hi"})"));
    EXPECT_FALSE(loveRedDotMod().getMyReleaseRedDot());

    loveDemandMod().setLoveLocalData(3, LoveDemandMod::wishedSex, LoveDemandMod::Copy::revision);
    loveDemandMod().releaseMyNeed(LoveDemandMod::Copy::revision, {});
    // The field is PurposeSex here but PurPoseSex in the first publication; both spellings have to
    // stay. The labels go along even if untouched.
    EXPECT_TRUE(same(agree(22004), R"({"ActionId": 22004, "PurposeSex": 2, "PersonalLabelIdList": "[]"})"));
    EXPECT_EQ(loveDemandMod().getAllLoveReleaseLocalPage()["loveReleaseExceptSex"], 3);

    marry();
    EXPECT_TRUE(loveMod().getHaveLove());
    EXPECT_EQ(loveDemandMod().getLoveLocalPage(), 0);
    EXPECT_FALSE(loveDemandMod().getMyReleaseStatus());
}

TEST_F(LoveDemandModTest, ReadingAnotherPlayersDemandPublishesNothing) {
    loveDemandMod().askMyRelease({}, 8);
    agree(22005, R"({"DemandInfoList": {"Title": "Hers"}})");
    EXPECT_FALSE(loveDemandMod().getMyReleaseStatus());
}

TEST_F(LoveDemandModTest, WhatWasNotSavedGoesWithAWithdrawnDemand) {
    loveDemandMod().setLoveLocalData(3, LoveDemandMod::wishedSex, LoveDemandMod::Copy::revision);
    loveDemandMod().deleteMyRelease({});
    agree(22003);
    EXPECT_EQ(loveDemandMod().getRevision().size(), 0) << "also on a device that holds no copy";
}

TEST_F(LoveDemandModTest, APageThatDidNotComeIsAskedForAgain) {
    const auto browse = [] { loveDemandMod().askFriendMatch({}, loveDemandMod().getMatchCondition(), {}); };
    loveDemandMod().updateMatchCondition({});
    browse();
    EXPECT_TRUE(same(agree(22001, R"({"DemandList": [1]})"),
        R"({"ActionId": 22001, "page": 2, "LimitSex": 2, "LimitOnlineFrequency": 0})"));
    // A reply without a list, a refusal and two empty replies: none moves the page on, so 3 is
    // asked for each time.
    for (const Value& reply : {Value{{"Stat", 0}}, Value{{"Stat", 1}, {"Info", "No"}}, Value(), Value()}) {
        browse();
        EXPECT_EQ(answer(22001, reply)["page"], 3);
    }
    for (int round = 0; round < 2; round++) {
        loveFeastMod().askFeastList({}, {}, {});
        EXPECT_EQ(agree(22022, R"({"IssueFeastList": []})")["page"], 2);
    }
}

TEST_F(LoveDemandModTest, RemovedFriendsLeaveWhetherOrNotTheyAreListed) {
    secretFriendMod().deleteSecretFriend("w8");
    agree(22007);
    EXPECT_FALSE(secretFriendMod().judgeIsLoveFriend(8));

    secretFriendMod().secretFriendInfo({});
    agree(22008, R"({"SecretFriendInfoList": [["d", 40], ["b", 20], ["c", 30], ["a", 9]]})");
    const Value told = Value::table();
    const Listener listener([&](const Value& event) { told.push(Value::list({event["index"], event["rid"]})); });
    eventManager().addEventListener("update_delete_love_friend_chat", listener);
    for (int push = 0; push < 2; push++) secretFriendMod().deleteSecretFriendPush(Value::list({"30", 20, 99}));
    // The friends stand in the order 9, 20, 30, 40. Once 20 has left place 2, 30 moves up into it,
    // so both events say 2. The text "30" matches the number, 99 is passed over, and the second
    // push finds nobody to remove.
    EXPECT_TRUE(same(told, "[[2, 20], [2, 30]]"));
    EXPECT_TRUE(same(column(secretFriendMod().getSecretFriendList(), 2), "[9, 40]"));
}
