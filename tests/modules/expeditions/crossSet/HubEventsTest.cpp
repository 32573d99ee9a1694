// The hub with all of its events at once.
#include "ClientTest.h"
#include "enum/CROSS_SIEGE_STATUS.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/session/updateTask/syncReply.h"

#include <functional>

namespace {
// The values count: running, awarding and over move the dates back by 1, 2 and 3 months. Absent
// events get no block at all.
enum When { absent, running, awarding, over };

// Tells where an event keeps its rank, its red flag and its calendar, since the blocks do not
// agree on these names. The defaults fit the common case.
struct Event {
    const char *key, *blockName, *rankField;
    const char* redFlag = R"({"ShowRed":1})";
    const char* calendarIn = nullptr;    // if not in the block itself
};

constexpr const char* seasonFlag = R"({"SeasonSecondRed":1})";
// The rows stand in the hub's own order, and the expected lists are built from their indexes, so a
// row in another place breaks the order tests.
const Event events[] = {{"1", "CrossPatrolActivity", "PersonRank"}, {"2", "CrossTowerActivity", "PersonRank"},
    {"3", "CrossSiegelordActivity", "FinalRank"}, {"4", "CrossCeladonActivity", "PersonRank"},
    {"5", "CrossIslandActivity", "FinalRank"}, {"6", "CrossContendActivity", "PersonRank"},
    {"7", "CrossNaadamActivity", "PersonRank"}, {"8", "CrossChessActivity", "Rank", seasonFlag},
    {"9", "CrossRuinsData", "Rank", R"({"ShowRed":1})", "Activity"},
    {"10", "CrossSiegeActivityData", "RankList", seasonFlag, "CrossSiegeActivity"},
    {"11", "CrossClearanceActivity", "PersonRank"}, {"crossRank1", "ShowCrossActivity", "Rank", seasonFlag},
    {"13", "CrossFishActivity", "ActiveRank"}, {"14", "CrossSoccerActivity", "Rank", seasonFlag},
    {"15", "CrossQueenActivity", "FinalRank"},
    {"16", "CrossMonopoly", "PersonRank", R"({"ShowRed":1})", "ActivityData"},
    {"17", "CrossRehearseActivity", "PersonRank", R"({"ProcessRed":true})"},
    {"18", "CrossBanquetActivity", "ActiveRank", R"({"ShowRed":1})", "ActivityData"}};
constexpr int count = std::size(events);

// Each event gets its own rank from 21 up, never 0, so a headline shows which event it came from.
int rankIn(int index) { return 21 + index; }

// On 1 May at noon the event is at that point.
Value blockOf(int index, When when, bool isRed) {
    const Event& event = events[index];
    const auto day = [when](int first) { return "2026-0" + std::to_string(first - when) + "-15 00:00:00"; };
    const Value hours = Value::list({"10:00:00", "22:00:00"});
    // Ids, start and hours are given under each name that one of the blocks uses, so one calendar
    // serves them all.
    const Value calendar{{"ActivityId", 31 + index}, {"RuinsId", 31 + index}, {"ActivityType", 1},
        {"PrepareStartTime", day(5)}, {"StartTime", day(5)}, {"EndTime", day(6)}, {"AwardEndTime", day(7)},
        {"OpenTime", hours}, {"TimeRange", hours}};
    const Value block = event.calendarIn ? Value{{event.calendarIn, calendar}} : calendar;
    block.set(event.rankField, rankIn(index));
    if (isRed) block.merge(Value::parse(event.redFlag));

    const std::string_view name = event.blockName;
    if (name == "CrossSiegeActivityData") {
        using namespace CROSS_SIEGE_STATUS;
        // The siege keeps its rank in a list, which replaces the number set above, and its stage
        // comes from a period that has to agree with the dates.
        block.merge({{"RankList", Value::list({rankIn(index)})}, {"ActivityPeriod", when == running    ? FIRST_BATTLE
                                                                                    : when == awarding ? AWARD
                                                                                                       : AFTER_END}});
    }
    if (name == "CrossChessActivity") block.set("TeamId", 7);    // who has no team is reminded of it
    if (name == "CrossSoccerActivity")                           // before its training, which would light it by itself
        block.set(
            "CrossSoccerActivityTimeList", Value::parse(R"(["00:00:00","14:00:00","20:00:00","21:00:00","22:00:00"])"));
    // This block is a list of rank events, unlike the others.
    return name == "ShowCrossActivity" ? Value::list({block}) : block;
}

class HubEventsTest : public ClientTest {
protected:
    // With the default of -1 no index matches and no event gets its flag. Each call logs in
    // another role, so nothing has to be cleared between the passes of a loop.
    void loginWith(const std::function<When(int index)>& when, int redOne = -1) {
        const Value ministers = Value::table();
        for (int id = 101; id <= 130; id++) ministers.push({{"Id", id}, {"FightPower", 1000}});
        const Value blocks{{"TbRole", {{"RoleGuid", ++role}, {"RoleLv", 18}}}, {"TbMinister", ministers}};
        for (int index = 0; index < count; index++)
            if (when(index) != absent)
                blocks.set(events[index].blockName, blockOf(index, when(index), index == redOne));
        login(blocks);
    }

    // "key:rank " for each entry in this stage, as the hub lists them
    static std::string listed(HubEntry::Stage stage) {
        std::string all;
        for (const HubEntry& entry : CrossSetMod::getCrossEntries())
            if (entry.stage == stage) all += entry.key.text() + ":" + std::to_string(entry.rank) + " ";
        return all;
    }
    // Builds the expected text in the format of listed; range(0, 2) gives "1:21 2:22 ".
    static std::string range(int first, int end) {
        std::string all;
        for (int index = first; index < end; index++)
            all += events[index].key + (":" + std::to_string(rankIn(index))) + " ";
        return all;
    }
    static std::string reds() {
        std::string all;
        for (const HubEntry& entry : CrossSetMod::getCrossEntries())
            if (entry.isRed) all += entry.key.text() + " ";
        return all;
    }
};
}

// With 2 events ended, the list runs from the third to the last and then goes on with the first
// two, hence the remainder by count. When all have ended, the headline falls back to the first
// award. The order counts from 1 and the table from 0, so place is moved by one.
TEST_F(HubEventsTest, AsOneAfterAnotherEndsTheNextLeadsTheListAndGivesTheHeadline) {
    for (int ended = 0; ended <= count; ended++) {
        SCOPED_TRACE(ended);
        loginWith([=](int index) { return index < ended ? awarding : running; });
        EXPECT_EQ(listed(HubEntry::Stage::inProgress), range(ended, count));
        EXPECT_EQ(listed(HubEntry::Stage::inAward), range(0, ended));
        const Value order = CrossSetMod::getCrossStageOrder();
        for (int place = 0; place < count; place++)
            EXPECT_EQ(order[place + 1].text(), events[(ended + place) % count].key);
        EXPECT_EQ(CrossSetMod::getFirstCrossRank(), rankIn(ended % count));
    }
}

// Events drop out from the front, so the first award left gives the headline. In the last pass
// none is left: the headline is 0 and the hub does not exist.
TEST_F(HubEventsTest, AsOneAfterAnotherIsOverTheNextAwardGivesTheHeadline) {
    for (int gone = 0; gone <= count; gone++) {
        SCOPED_TRACE(gone);
        loginWith([=](int index) { return index < gone ? over : awarding; });
        EXPECT_EQ(listed(HubEntry::Stage::inAward), range(gone, count));
        EXPECT_EQ(CrossSetMod::getFirstCrossRank(), gone < count ? rankIn(gone) : 0);
        EXPECT_EQ(CrossSetMod::checkCrossSetExistStatus(), gone < count);
    }
}

TEST_F(HubEventsTest, EachFlagLightsItsOwnRowAndTheHubUntilItsEventIsOver) {
    for (const When when : {running, awarding, over})
        for (int one = 0; one < count; one++) {
            SCOPED_TRACE(events[one].blockName + (" in " + std::to_string(when)));
            const auto alone = [=](int index) { return index == one ? when : absent; };
            // The login without a flag comes first to show that the event does not light the hub
            // by itself; otherwise the second login would prove nothing.
            loginWith(alone);
            EXPECT_FALSE(CrossSetMod::checkCrossSetRedStatus());
            loginWith(alone, one);
            EXPECT_EQ(reds(), when == over ? "" : events[one].key + std::string(" "));
            EXPECT_EQ(CrossSetMod::checkCrossSetRedStatus(), when != over);
        }
}

TEST_F(HubEventsTest, WhatAnEventToldOfItsMilestonesEndsWithIt) {
    loginWith([](int) { return running; });
    const auto progressOf = [](const HubEntry& event) {
        return seasonMod().getSecondStageStatus(event.activityType, "nowProgressValue");
    };
    // The entries are kept from before the sync, so the same activity types are asked about
    // afterwards.
    const std::vector<HubEntry> entries = CrossSetMod::getCrossEntries();
    const auto tell = [](const HubEntry& event, int progress) {
        seasonMod().takeSecondStage(event.activityType, {{"Progress", progress}}, "Progress");
    };
    for (const HubEntry& event : entries) tell(event, 5);

    const Value sync{{"ActionId", syncReply::crossServer}};
    for (int index = 0; index < count; index++) {
        // The ids have to change where the event keeps its calendar: in a nested record, in the
        // first element of a list, or in the block itself. The merge reaches next because the
        // Values share their contents.
        const Value next = blockOf(index, running, false),
                    told = events[index].calendarIn ? next[events[index].calendarIn] : next;
        (told[1] ? told[1] : told).merge({{"ActivityId", 131 + index}, {"RuinsId", 131 + index}});
        sync.set(events[index].blockName, next);
    }
    // The new ids arrive by a sync and not by a login, so it must be the change of id that makes
    // the old progress go.
    syncReply::hand(syncReply::crossServer, sync);
    for (const HubEntry& event : entries) {
        if (event.stage == HubEntry::Stage::absent) continue;
        EXPECT_FALSE(progressOf(event)) << event.key.text();
        // Progress told after the change must be kept, so the new event is not shut out along with
        // the old one.
        tell(event, 6);
        EXPECT_EQ(progressOf(event), 6) << event.key.text();
    }
}
