/*
 * Asks for rankings and their awards, works out who is promoted, and builds the board of votes.
 * Replies pass through the router first, and the callbacks here then write what depends on the
 * rank type that was asked for. The claim of a group award is stored for each match, or apart for
 * the final, and HasGroupAward is only a summary that setHasGroupAward must refresh before it is
 * read. Promotion is read from the match table: a match names the one it is reached from in
 * UpFromMatch and the ranks it takes in UpRange.
 */
#include "modules/expeditions/crossFight/CrossFightRankMod.h"

#include "modules/expeditions/crossFight/schedule.h"
#include "modules/timed/rankAward.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_FIGHT_PVP;

namespace {
constexpr int championsTicket = 4, scoreColumn = 2, roleColumn = 4;

Value matches() { return CrossFightMod::getCrossFightTcCfg("TcCrossFightMatch"); }
Value tierOf(const Value& matchId) { return findRecord(matches(), {{"MatchId", matchId}})["MatchType"]; }
Value matchesAbove(const Value& matchId) { return filtered(matches(), {{"UpFromMatch", matchId.integer()}}); }

// The check of the first award makes repeated calls harmless, which matters because the lists are
// changed in place. It also means that a range gets one ticket even if two matches would promote
// it, that of the match visited first.
void addTicket(const Value& awards, const Value& ticketId) {
    constexpr const char* ticket = CrossFightRankMod::ticket;
    if (awards[1][1] != ticket) awards.insert(1, Value::list({ticket, ticketId, 1}));
}

// The list of a range, which is made if it is missing.
Value listAt(const Value& lists, int range) {
    if (!lists[range].isTable()) lists.merge({{range, Value::table()}});
    return lists[range];
}

bool isInAwards() { return crossFight::getCrossFightScheduleStage().status == CROSS_FIGHT_STATUS::AWARD; }
}

bool CrossFightRankMod::isFinal() {
    return activity()["StageId"] == crossFight::finalStage || activity()["StageId"] == crossFight::afterFinalStage;
}

// Without a RankType it is type 1. The final's ranking goes out as group 1 and the reputation
// ranking as group 0; the other types use the player's own GroupId.
Value CrossFightRankMod::rankFields(const Value& request) {
    const std::int64_t type = request["RankType"].integer(1);
    const Value group = type == finalGroup ? Value(1) : type == reputation ? Value(0) : activity()["GroupId"];
    return withIds(fightId | activityId | serverId, {{"RankType", type}, {"GroupId", group}});
}

void CrossFightRankMod::getCrossFightRankListData(const Value& request, Reply done) {
    const Value fields = rankFields(request);
    const std::int64_t start = request["StartIndex"].integer(), type = fields["RankType"].integer();
    // StartIndex 20 without a GetNum gives Start 20 and End 29.
    fields.merge({{"Start", start}, {"End", start + request["GetNum"].integer(9)}});
    ask(20625, fields, done, [type](const Value& reply) {
        const Value rows = reply["RankList"], rank = reply["Rank"], score = reply["Score"];
        if (rows && type <= finalGroup)
            crossFightMod().setRoleData({{"GroupRankList", rows}, {"GroupRank", rank}, {"GroupScore", score}});
        if (rows && type == reputation)
            crossFightMod().setRoleData(
                {{"ReputationRankList", rows}, {"ReputationPersonRank", rank}, {"ReputationScore", score}});
    });
}

void CrossFightRankMod::getCrossFightRankListAward(const Value& request, Reply done) {
    const Value fields = rankFields(request), match = role()["MatchId"];
    const std::int64_t type = fields["RankType"].integer();
    // The match and the stage are taken when the request is sent. The router may already have
    // stored a new MatchId or StageId when the reply is handled here, and the claim would then be
    // booked under the wrong match.
    ask(20626, fields, done, [=, this, wasFinal = isFinal()](const Value& reply) {
        if (type == reputation) role().set("HasReputationAward", 1);
        if (type <= finalGroup) {
            role().set("HasGroupAward", 1);
            // That flag is worked out again from these.
            if (wasFinal) role().set("HasPeakAward", 1);
            else if (match) role().make("MatchRankAwardStat").set(match, 1);
        }
        crossFightMod().updateCrossFightCoin(reply["AwardList"]);
        receive(reply["AwardList"]);
    });
}

// Both kinds share one shape: the reputation lists have the same names with "Reputation" in front.
// The claimed flag is refreshed before it is read at the end, and the group's awards come with
// their tickets.
Value CrossFightRankMod::getRankAwardData(Kind kind) {
    const bool inAwards = isInAwards(), isOfGroup = kind == ofGroup;
    setHasGroupAward();
    const auto list = [isOfGroup](const std::string& name) {
        return tableOr(activity()[isOfGroup ? name : "Reputation" + name]);
    };
    const Value ranking{{"Range", list("RangeList")},
        {"AwardList", isOfGroup ? getCurGroupAwardList({.isRankAward = true}) : list("AwardList")},
        {"Rank", role()[isOfGroup ? "GroupRank" : "ReputationPersonRank"].integer()},
        {"Score", role()[isOfGroup ? "GroupScore" : "ReputationScore"].integer()},
        {"ExtraScoreList", list("ExtraScoreList")}, {"ExtraAwardList", list("ExtraAwardList")}};
    const Value times = picked(activity(), {"ActivityId", "StartTime", "EndTime"});
    times.set("AwardEndTime", activity()["NewAwardEndTime"]);
    ranking.set("ActivityType", CROSS_FIGHT_PVP::ACTIVITY_TYPE);
    return rankAward(
        times, ranking, inAwards, role()[isOfGroup ? "HasGroupAward" : "HasReputationAward"].integer() > 0);
}

void CrossFightRankMod::setHasGroupAward() {
    const Value claimed = isFinal() ? role()["HasPeakAward"] : role()["MatchRankAwardStat"][role()["MatchId"]];
    role().set("HasGroupAward", claimed.integer());
}

// The dot needs three things at once: the award stage, a rank within the ranges, and an award not
// yet claimed. Either ranking is enough to light it.
void CrossFightRankMod::getRankAwardRed() {
    const auto waits = [](const char* rank, const char* ranges, const char* claimed) {
        return isRanked(role()[rank], activity()[ranges]) && role()[claimed].integer() == 0;
    };
    const bool inAwards = isInAwards();
    setHasGroupAward();
    setRed(RED_POINT::RANK_AWARD,
        inAwards && (waits("GroupRank", "RangeList", "HasGroupAward") ||
                        waits("ReputationPersonRank", "ReputationRangeList", "HasReputationAward")));
}

bool CrossFightRankMod::isShowPromotionBox() const {
    const std::int64_t rank = role()["GroupRank"].integer();
    return rank > 0 && rank <= lastPromotedRank();
}

// Takes the widest reach of the matches above: with UpRange {1, 3} and {1, 8} the result is 8, so
// rank 5 is promoted. In the final it stays 0, and isShowPromotionBox is then false for every
// rank.
std::int64_t CrossFightRankMod::lastPromotedRank() {
    std::int64_t last = 0;
    if (!isFinal())
        for (const Value& match : matchesAbove(role()["MatchId"]).items())
            last = std::max(last, match["UpRange"][2].integer());
    return last;
}

// Works on the given lists, or on the stored GroupAwardList, which is made if missing. The final
// returns early, as there the only ticket is the champion's, and only if the first range ends at
// rank 1.
Value CrossFightRankMod::getCurGroupAwardList(const Group& group) const {
    const Value lists = group.awards.isTable() ? group.awards : activity().make("GroupAwardList");
    const Value ranges = firstOf({group.ranges, activity()["RangeList"]});
    if (firstOf({group.stage, activity()["StageId"]}) == crossFight::finalStage) {
        if (group.isRankAward && ranges[1][2] == 1) addTicket(listAt(lists, 1), championsTicket);
        return lists;
    }
    for (const Value& match : matchesAbove(firstOf({group.matchId, role()["MatchId"]})).items())
        for (int range = 1; range <= ranges.length(); range++) {
            const Value awards = listAt(lists, range), last = match["UpRange"][2];
            // A range gets the ticket only if its last rank still promotes. With UpRange {1, 3}
            // and the ranges {1, 1}, {2, 3} and {4, 10}, the first two get it; a range {2, 5}
            // would not, though ranks 2 and 3 are promoted.
            if (last && ranges[range][2].integer() <= last.integer()) addTicket(awards, match["TicketId"]);
        }
    return lists;
}

// Goes by tier and not by match id: a match of tier 2 leads to a row with MatchType 3. A match
// that is not in the table gives an empty value.
Value CrossFightRankMod::getNextMatchTypeCfg(const Value& matchId) {
    const Value tier = tierOf(matchId);
    return tier ? findRecord(matches(), {{"MatchType", tier.integer() + 1}}) : Value();
}

Value CrossFightRankMod::getMatchStageAward(const Value& matchId) {
    return findRecord(CrossFightMod::getCrossFightTbData("TbCrossFightAwardActivityCfg"), {{"MatchId", matchId}});
}

bool CrossFightRankMod::getIsSameMatchType() const {
    return isSameId(tierOf(role()["PreMatchId"]), role()["MatchType"]);
}

void CrossFightRankMod::useVoteItem(const Value& vote, Reply done) {
    const Value fields = withIds(activityId | fightId, {{"RoleGuid", vote["roleGuid"]}, {"Count", vote["count"]}});
    ask(20629, fields, done, [this](const Value& reply) {
        save(reply["AwardList"]);
        takeLeft(reply["LeftItemList"][1]);
        crossFight::getVoteRed();
        eventManager().dispatchEvent("update_cross_fight_btn_red_point", {{"key", "Popularity"}, {"upType", "red"}});
    });
}

// Voted A with 5 and B with 9, and a group of A, C and D, give B, A, C, D. The id only breaks ties
// and is no final place: B has id 2 and still comes first.
Value CrossFightRankMod::getVoteRankData(const Value& group, const Value& voted) {
    const Value board = Value::table(), hasVotes = Value::table(), rest = tableOr(group);
    for (const Value& row : voted.items()) {
        if (!row.isTable()) continue;
        board.push(row);
        row.set("id", board.size());
        // A row without a role id stays on the board but is not noted, or it would take the
        // group's rows without an id out with it.
        if (row[roleColumn].text() != "") hasVotes.set(row[roleColumn].text(), true);
    }
    // Copied before the voters are removed and the scores overwritten below, so that the stored
    // ranking keeps the whole group.
    role().set("GroupRankList", rest.copy());
    rest.removeIf([&](const Value& row) { return !row.isTable() || hasVotes[row[roleColumn].text()]; });
    for (int id = 0; const Value& row : rest.items()) {
        // This column held the group score, which would otherwise be sorted as if it were votes.
        row.merge({{"id", ++id}, {scoreColumn, 0}});
        board.push(row);
    }
    sortBy(board, [](const Value& row) { return std::pair(-row[scoreColumn].number(), row["id"].integer()); });
    return board;
}
