// Awards for videos, counted by the day.
#include "practice/PracticeRule.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Looking at it belongs to this moment, as the record of another day counts for nothing.
Value told(const Court& court) {
    // IsGetAdvertisingAward is 1 while an award waits.
    const Value videos = court.block("WatchAdvertising");
    videos.set("LastCheckWatchedTime", secToDate(Court::now()));
    // The copy keeps the reply apart from the record, so the AwardList that a claim adds to it
    // does not end up in the account.
    return videos.copy();
}

Value awardOf(const Court& court, const Value& number) {
    return findRecord(court.tables()["TcWatchAdvertisingAward"], {{"WatchTimes", number}})["AwardList"];
}

const PracticeRule enter(16901, [](Court& court, const Value&) { return told(court); });

const PracticeRule watch(16903, [](Court& court, const Value&) {
    const Value videos = court.block("WatchAdvertising");
    // The award is looked up by the number that this video would get: with 2 watched it is row 3.
    // Where the table has no award for that number the day is over, and an award still waiting
    // blocks the next video, too.
    const std::int64_t number = videos["WatchAdvertisingTimes"].integer() + 1;
    if (videos["IsGetAdvertisingAward"] == 1 || !awardOf(court, number)) return Court::refusal("It is over for today.");
    videos.merge({{"WatchAdvertisingTimes", number}, {"IsGetAdvertisingAward", 1}});
    return told(court);
});

const PracticeRule claim(16902, [](Court& court, const Value&) {
    const Value videos = court.block("WatchAdvertising");
    if (videos["IsGetAdvertisingAward"] != 1) return Court::refusal("There is nothing to claim.");
    videos.merge({{"IsGetAdvertisingAward", 0}, {"LastGetAwardTime", secToDate(Court::now())}});
    // Made after the merge, so that the copy already shows the award as claimed.
    const Value reply = told(court);
    reply.set("AwardList", court.give(awardOf(court, videos["WatchAdvertisingTimes"])));
    return reply;
});
}
