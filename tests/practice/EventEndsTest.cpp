/*
 * Checks which blocks of a server's reply make the ways into an event vanish, with the server
 * guide as the measure. One test takes the blocks of three sync parts in turn, hands the client a
 * sync in which a block is empty or missing, and compares the ways in before and after. The other
 * strips the event blocks from the replies, logs in again, and compares the result with a client
 * that starts afresh. Both rest on the same snapshot of names, taken after time has passed for the
 * client to react.
 */
#include "PracticeTest.h"
#include "configs/CfgManager.h"
#include "engine/Loop.h"
#include "engine/files.h"
#include "interceptRequests.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "scene/placeMap/Entrance.h"
#include "sdkManager/SdkManager.h"
#include "ui/Finger.h"
#include "value/lists.h"

#include <fstream>
#include <regex>
#include <set>

using Names = std::set<std::string>;

namespace {
class EventEndsTest : public PracticeTest {
protected:
    // Asks as the client would and advances the loop until the reply is there, for at most 50
    // steps. The reply is copied, so a test can change its blocks freely. Without a reply the
    // result is an empty Value.
    static Value syncOf(int part) {
        Value sync;
        sdkManager().distributeToGameServer(part, Value::table(), [&](const Value& reply) { sync = reply.copy(); });
        for (int waited = 0; waited < 50 && !sync; waited++) loop().advance(100);
        return sync;
    }

    static Names waysIn() {
        Names open;
        for (const Entrance& entrance : allEntrances())
            if (entrance.isThere()) open.insert(entrance.name());
        for (const crossSet::HubEvent& event : crossSet::hubEvents())
            if (event.exists()) open.insert("event " + std::to_string(event.member) + " of the hub");
        return open;
    }

    // Whether a way in has gone once this block comes so.
    bool endsWith(int part, const std::string& name, const Value& block) {
        enter();
        // An ordinary sync goes first, so that the two snapshots differ by the one changed block
        // and not by whatever else a sync brings.
        syncReply::hand(part, syncOf(part));
        passTime(1000);
        const Names before = waysIn();
        const Value sync = syncOf(part);
        sync.set(name, block);
        syncReply::hand(part, sync);
        passTime(1000);
        const Names after = waysIn();
        // True as soon as one earlier way is missing; new ones do not matter. From {A, B} to {A,
        // C} is an end, from {A, B} to {A, B, C} is not. std::includes needs sorted ranges, which
        // the sets are.
        return !std::ranges::includes(after, before);
    }
};

// Those that the guide for a server's team names in the row that says this.
Names blocksThatEndWith(const std::string& how) {
    std::ifstream guide("docs/server.md");
    const std::regex name("`(\\w+)`");
    Names blocks;
    for (std::string line; std::getline(guide, line);)
        if (line.starts_with("| `") && line.find("| " + how) != std::string::npos)
            for (std::sregex_iterator found(line.begin(), line.end(), name), none; found != none; ++found)
                blocks.insert((*found)[1]);
    return blocks;
}

// Their ways in also lead to other things, so they stay.
const Names neverGone{"CrossFightActivity", "CrossSaintAscendActivity", "CrossSiegeActivityData", "DrillRankActivity",
    "TargetConcubineRed"};
}

TEST_F(EventEndsTest, EachBlockEndsItsEventAsTheGuideForServersSays) {
    const Names byAbsence = blocksThatEndWith("a sync without them"), byTime = blocksThatEndWith("their own end time");
    ASSERT_FALSE(byAbsence.empty() || byTime.empty());
    enter();
    for (const int part : {syncReply::entrances, syncReply::state, syncReply::crossServer})
        for (const auto& [key, block] : syncOf(part).fields()) {
            const std::string name = key.text();
            SCOPED_TRACE(name);
            if (neverGone.contains(name)) continue;
            // An empty table is a block that came with nothing in it, {} one that did not come.
            // Blocks with an end time outlast the first, those listed by absence end with the
            // second, and others with an ActivityId end when empty but stay when missing.
            if (byTime.contains(name)) EXPECT_FALSE(endsWith(part, name, Value::table()));
            else if (byAbsence.contains(name)) EXPECT_TRUE(endsWith(part, name, {}));
            else if (block.json().find("ActivityId") != std::string::npos) {
                EXPECT_TRUE(endsWith(part, name, Value::table()));
                EXPECT_FALSE(endsWith(part, name, {}));
            }
        }
}

// The ways in are then those of a client that never knew the events.
TEST_F(EventEndsTest, ALoginWithoutTheirBlocksEndsAllEvents) {
    enter();
    passTime(1000);
    const Names before = waysIn();
    Names events;
    for (const auto& [name, block] : court().account().fields())
        if (block.json().find("EndTime") != std::string::npos) events.insert(name.text());
    // The names are captured by value, since the handler goes on answering after this statement. A
    // block may lie at the top of a reply or under RoleData, so it is removed from both.
    interceptRequests([events](const auto& server, int action, const Value& fields, const Reply& answer) {
        server(action, fields, [=](const Value& reply) {
            const Value left = reply.copy();
            for (const std::string& name : events) {
                left.remove(name);
                tableOr(left["RoleData"]).remove(name);
            }
            answer(left);
        });
    });
    constexpr double allSyncs = 100000;    // until each has had its turn
    loginMod().handleLogout();
    passTime(2000);
    tapText(cfgManager().contents("LOGIN")["ENTER"].text());
    passTime(allSyncs);
    const Names after = waysIn();
    // Adding to the smaller side avoids a subtraction that could wrap around in unsigned numbers.
    // At least 31 ways must have gone.
    EXPECT_LT(after.size() + 30, before.size());
    enter();
    passTime(allSyncs);
    const Names fresh = waysIn();
    // Checked in one direction: a way that outlived the new login must also exist for the fresh
    // client.
    for (const std::string& way : after) EXPECT_TRUE(fresh.contains(way)) << way;
}
