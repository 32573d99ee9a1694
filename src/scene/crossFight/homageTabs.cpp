// Where the player cheers the hour's leader, and votes in the final.
#include "modules/expeditions/crossFight/CrossFightHourMod.h"
#include "modules/expeditions/crossFight/CrossFightRankMod.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "scene/crossFight/tournamentTabs.h"
#include "scene/page/pickers.h"
#include "value/lists.h"

using namespace page;
using namespace crossFight;

namespace tournament {
namespace {
// Draws the leader of the last finished hour as a single row, with one button to cheer him and one
// to worship him.
void showHour(Sheet& sheet) {
    const Value activity = crossFightMod().getActivityData(), hour = activity["HourListData"],
                leader = activity["LastFirstRankRole"];
    // Set before the early return below, so that the sheet has a text to show when there is no
    // leader.
    sheet.whenEmpty(filled(textsOf("CROSS_FIGHT")["CHAT_TXT"][3]));
    const std::int64_t slot = crossFightHourMod().getCrossFightGetNeedHourGroupId();
    // There may be no finished hour, no hourly data yet, or an hour without a leader. The fields
    // read further down need all three.
    if (slot <= 0 || !hour || leader.size() == 0) return;
    const Value id = leader[roleColumn];
    // Both counts are for this hour alone. With 1 cheer and 0 worships, the first button says that
    // it is done and the second can still be pressed.
    const auto paid = CrossFightHourMod::getCrossFightHoursListCheerStatus(
        hour["FightRole"]["WorshipStat"], hour["FightRole"]["CheerStat"], slot);
    Row row = rankRow(leader);
    row.detail = text("REPUTATION_IS", {{"{num}", amount(hour["HourRankInfo"]["Reputation"])}});
    // The id and the hour are copied into the buttons, so a press counts for the leader shown even
    // if another hour has ended since.
    row.actions = {{.label = text("CHEER"),
                       .run = [=](Done done) { crossFightHourMod().getCrossFightHoursListCheerData(id, slot, done); },
                       .refusal = paid.cheers > 0 ? common("DONE_ALREADY") : ""},
        {.label = text("WORSHIP"),
            .run = [=](Done done) { crossFightHourMod().getCrossFightHoursListWorshipData(id, slot, done); },
            .refusal = paid.worships > 0 ? common("DONE_ALREADY") : ""}};
    sheet.heading(text("HOUR_LEADER"));
    sheet.row(row);
}

// Nobody has led before the day's first hour is over.
void fetchHour(Done done) {
    // Done is called in both cases, so that the tab is drawn even when nothing is requested.
    if (crossFightHourMod().getCrossFightGetNeedHourGroupId() > 0) crossFightHourMod().getCrossFightHoursListData(done);
    else done();
}

// Cheers give reputation, too, so not everybody on its list is in the final.
Value votesOf(const Value& finalists, const Value& reputations) {
    // The list is copied because removeIf changes it in place, and the server's reply should stay
    // whole. With finalists 7 and 9 and reputations of 7, 8 and 9, only 8 is removed.
    const Value ids = Value::table(), votes = tableOr(reputations.copy());
    for (const Value& row : finalists.items()) ids.push(row[roleColumn]);
    votes.removeIf([&](const Value& row) { return !containsId(ids, row[roleColumn]); });
    return votes;
}

// The finalists first, then the votes that they have.
void fetchVotes(Done done) {
    const auto ask = [](int type, Reply then) {
        crossFightRankMod().getCrossFightRankListData({{"GetNum", longestList}, {"RankType", type}}, std::move(then));
    };
    // The second request is sent from the first one's reply, as both lists are needed together.
    // What done receives is the merged list, which showVotes reads as sheet.fetched.
    ask(CrossFightRankMod::finalGroup, [=](const Value& group) {
        ask(CrossFightRankMod::reputation, [=](const Value& reply) {
            const Value finalists = group["RankList"];
            done(crossFightRankMod().getVoteRankData(finalists, votesOf(finalists, reply["RankList"])));
        });
    });
}

Row voteRow(const Value& finalist) {
    const auto vote = [id = finalist[roleColumn]](Done done) {
        // The count is limited by the tickets held at the moment of the press. After the vote the
        // tab fetches again, so that votes and tickets are up to date.
        pickCount({text("TICKETS"), Icon::picture("mark_scroll"), voteTickets()}, [=](std::int64_t count) {
            crossFightRankMod().useVoteItem({{"roleGuid", id}, {"count", count}}, done.thenFetch());
        });
    };
    const std::string closed = whyNotNow();
    // The time comes before the tickets: NO_TICKET is given only while voting is open, and
    // otherwise the player reads why it is closed.
    Row row = rankRow(finalist);
    row.actions = {{.label = text("VOTE"),
        .run = vote,
        .refusal = closed.empty() && voteTickets() <= 0 ? text("NO_TICKET") : closed,
        .hasDot = getVoteRed()}};    // on all of them, as one alone would recommend a finalist
    return row;
}

void showVotes(Sheet& sheet) {
    sheet.status(text("TICKETS"), amount(voteTickets()));
    sheet.rows(sheet.fetched, voteRow);
}
}

Tab hourTab() {
    const auto hasDot = [] { return crossFightMod().getCrossFightRed("HOURS_LIST_RED"); };
    return {.label = text("HOUR"), .show = showHour, .fetch = fetchHour, .hasDot = hasDot};
}

void offerHomage() {
    // Called when the award box closes. It does nothing before an hour is over or when the
    // module's flag is not set.
    if (crossFightHourMod().getCrossFightGetNeedHourGroupId() > 0 &&
        crossFightHourMod().getCrossFightShowHoursListFlag())
        openBox({.title = text("HOUR"), .tabs = {hourTab()}});
}

Tab voteTab() {
    // The tab is there in the final stage alone. The stage after it is not counted in, although
    // the ranking tab words both alike.
    const auto isShown = [] { return getCrossFightScheduleStage().stage == finalStage; };
    return {.label = text("VOTES"), .show = showVotes, .fetch = fetchVotes, .hasDot = getVoteRed, .isShown = isShown};
}
}
