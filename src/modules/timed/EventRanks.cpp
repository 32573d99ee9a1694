/*
 * Fetches the rankings of an event, prepares the pages of its award popup and claims the awards.
 * Lists arrive through `getRankList` and go into the role record, personal rows in one common
 * form, on which the score lookup of the final page relies. A successful claim is noted in the
 * same record by `noteClaim`, and the pages read their claimed state from there.
 */
#include "modules/timed/EventRanks.h"

#include "modules/timed/rankAward.h"
#include "tools/firstOf.h"
#include "value/lists.h"

Value personRankRows(const Value& rows) {
    constexpr int ownColumns = 4;
    const Value converted = Value::table();
    for (const Value& row : rows.items()) {
        // More than four columns is the server's long form: {A, 7, 3, 900, 55} becomes {A, 900, 3,
        // 55}. Rows of one to four columns pass as they are, so converting a converted list
        // changes nothing.
        if (row.length() > ownColumns) converted.push(Value::list({row[1], row[4], row[3], row[5]}));
        else if (row.length() > 0) converted.push(row);
        else {
            // No numbered columns at all means a row keyed by names.
            const Value list = Value::list({row["NickName"], row["Score"], row["SrvId"], row["RoleGuid"]});
            list.set("SmallHeadId", row["SmallHeadId"]);
            converted.push(list);
        }
    }
    return converted;
}

Value EventRanks::getRankBoardDetails() {
    const auto listed = [activity = event.activity()](const char* name) { return tableOr(activity[name]); };
    const AllianceFields& alliance = setup.alliance;
    const Value pages = Value::table();
    pages.push(rankPage(
        {{"Rank", role()["Rank"]}, {"Range", listed("PersonRangeList")}, {"AwardList", listed("PersonAwardList")},
            {"ExtraAwardList", listed("PersonExtraAwardList")}, {"ExtraScoreList", listed("PersonExtraScoreList")}},
        role()["IsGetPersonAward"]));
    pages.push(rankPage(
        {{"Rank", role()[alliance.rank]}, {"Range", listed(alliance.ranges)},
            {"AwardList", listed(alliance.leaderAwards)}, {"AlliancePAwardList", listed(alliance.memberAwards)}},
        role()[alliance.claimed]));
    if (setup.finalAwardAction != 0) pages.push(finalPage());
    return pages;
}

Value EventRanks::rankPage(Value ranking, const Value& claim) const {
    // Only a claim of 0 in the award stage can be collected, and only 1 counts as collected; with
    // any other number the page is neither.
    const bool isOpen = event.isIn(DailyEvent::awards) && claim.integer() == 0;
    return lastingRankAward(event.activity(), std::move(ranking), isOpen, claim.integer() == 1);
}

Value EventRanks::finalPage() {
    std::vector<double> scores;
    // The position in the list serves as the rank, so the rows must stand in ranking order.
    // `scoreOf` may be overridden where `score` has another measure.
    for (const Value& row : role()["PersonRankList"].items()) scores.push_back(scoreOf(row));
    // Holds its own copy of the scores, as the lambda can outlive this function. Ranks count from
    // 1, and one outside the list scores 0: with two rows, rank 2 reads `scores[1]` and rank 3
    // gives 0.
    const auto scoreAt = [scores](int rank) { return rank >= 1 && rank <= int(scores.size()) ? scores[rank - 1] : 0; };
    const auto keepClothes = [this](const Value& status) {
        role().set("IsGetFinalClothAward", status);
        eventManager().dispatchEvent(setup.redChanged);
    };
    return finalAward(event.activity(),
        {{"ActivityType", event.activityType}, {"Rank", role()["Rank"]}, {"Score", role()[setup.score]},
            {"FinalAwardList", event.activity()["FinalAwardList"]}, {"HasGetFinalAward", role()["IsGetFinalAward"]},
            {"HasGetFinalClothAward", role()["IsGetFinalClothAward"]}},
        scoreAt, life.whileAlive(keepClothes));
}

Value EventRanks::getRankBtnRed() const {
    const Value reds = event.reds();
    return firstOf({reds[setup.alliance.red], reds["PersonRankRed"], reds["FinalAwardRed"]});
}

void EventRanks::getRankList(int rankType, Reply done) {
    constexpr int lastRow = 99;
    send(setup.listAction, {{"RankType", rankType}, {"End", lastRow}}, [this, done](const Value& reply) {
        // Each list is replaced only if the reply brings it, so asking for one ranking does not
        // wipe the other.
        if (const Value rows = reply["PersonRankList"]) role().set("PersonRankList", personRankRows(rows));
        if (const Value rows = reply[setup.alliance.rows]) role().set(setup.alliance.rows, rows);
        event.takePartial(reply);
        done(reply);
    });
}

void EventRanks::getRankListAward(int rankType, Reply done) {
    send(setup.awardAction, {{"RankType", rankType}}, [this, rankType, done](const Value& reply) {
        receive(reply["AwardList"]);
        if (rankType == personal) noteClaim("IsGetPersonAward", "PersonRankRed");
        else noteClaim(setup.alliance.claimed, setup.alliance.red);
        done(reply);
    });
}

void EventRanks::getFinalAward(Reply done) {
    send(setup.finalAwardAction, {}, [this, done](const Value& reply) {
        role().set("FinalHasAward", 1);
        receive(reply["AwardList"]);
        noteClaim("IsGetFinalAward", "FinalAwardRed");
        done(reply);
    });
}

void EventRanks::noteClaim(const char* claimed, const char* red) const {
    // The record and the red flag change first, since listeners to the event read both when it is
    // dispatched.
    role().set(claimed, 1);
    event.reds().set(red, false);
    eventManager().dispatchEvent(setup.redChanged);
}
