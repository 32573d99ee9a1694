/*
 * Sends events and server data to a freshly logged-in client and looks at what reacted. One test
 * dispatches a push and checks that it reached the role data of its module, the other follows the
 * joined push groups as activity blocks come and go, first in the login data and then in sync
 * replies. Neither opens a screen itself, so the login has to do the registering.
 */
#include "ClientTest.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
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

TEST_F(ListenersTest, ThePushGroupOfAnEventIsJoinedWhileItRuns) {
    for (const char* name : {"CrossTowerActivity", "CrossPatrolActivity", "CrossCeladonActivity", "CrossFightActivity",
             "CrossSiegelordActivity", "CrossIslandActivity"}) {
        const auto joined = [] {
            std::string events;
            for (const char* id : {"31", "32"})
                if (pushMod().joined().contains(id)) events += id;
            return events;
        };
        const auto block = [](const char* id) { return Value{{"ActivityId", id}, {"FightId", id}}; };
        login({{name, block("31")}});
        EXPECT_EQ(joined(), "31") << name;
        login();
        EXPECT_EQ(joined(), "") << name;
        // The joined ids are strung together, so each step also proves that the group before was
        // left: going from 31 to 32 must give "32", not "3132". The empty table ends the event,
        // and the last 32 shows that it can be joined again.
        for (const char* id : {"31", "32", "", "32"}) {
            updateTaskMod().compulsorySyncGameData(syncReply::crossServer);
            answer(syncReply::crossServer, {{"Stat", 0}, {name, *id ? block(id) : Value::table()}});
            EXPECT_EQ(joined(), id) << name;
        }
    }
}
