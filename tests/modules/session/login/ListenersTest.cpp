#include "ClientTest.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "net/PushMod.h"

namespace {
using ListenersTest = ClientTest;
}

TEST_F(ListenersTest, WhatMustBeHeardWithoutAScreenIsHeardAfterAPlainLogin) {
    for (int round = 0; round < 2; round++) {    // the logout takes every listener away
        login();
        Heard heard{"update_friend_study_award_btn_status_event"};
        eventManager().dispatchEvent("push21427", {{"data", {{"MinisterId", 5}, {"NickName", "Bo"}}}});
        EXPECT_EQ(heard.take().size(), 1u);
        EXPECT_EQ(dragonEmperorMod().getDragonEmperorRoleData()["FriendStudy"]["NickName"], "Bo");
    }
}

TEST_F(ListenersTest, APlainLoginJoinsThePushGroupsOfTheRunningEvents) {
    for (const char* block : {"CrossTowerActivity", "CrossPatrolActivity", "CrossCeladonActivity", "CrossFightActivity",
             "CrossSiegelordActivity", "CrossIslandActivity"}) {
        login({{block, {{"ActivityId", 31}, {"FightId", 31}}}});
        EXPECT_TRUE(pushMod().joined().contains("31")) << block;
    }
}
