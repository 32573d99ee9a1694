/*
 * Looks after the awards of a feast: the pass, the two rankings and the history of interactions.
 * Requests go out through `event`, and their replies are written into the event's own records,
 * from which `getRankAwardData` later builds its view. `fieldsOf` maps a ranking kind to the names
 * of its fields, so the same code serves both rankings. Items won are handed to the item module
 * before the caller's `done` runs.
 */
#include "modules/games/manHanFeast/FeastAwards.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/passCard.h"
#include "modules/timed/rankAward.h"
#include "tools/time.h"

using namespace feast;

namespace {
// What the records call the things of one ranking.
struct RankingFields {
    const char *rank, *score, *rows, *awardScore, *ranges, *awards, *claimed, *red;
};

// The best ranking shows `OneScore` but judges awards by `HistoryMaxScore`; the total one uses
// `AllScore` for both. Any kind other than `bestScore` gets the total's names.
const RankingFields& fieldsOf(int kind) {
    static constexpr RankingFields best{.rank = "OneRank",
        .score = "OneScore",
        .rows = "OneRankList",
        .awardScore = "HistoryMaxScore",
        .ranges = "HistoryRangeList",
        .awards = "HistoryAwardList",
        .claimed = "IsGetHistoryHighestAward",
        .red = "OneRed"};
    static constexpr RankingFields total{.rank = "AllRank",
        .score = "AllScore",
        .rows = "AllRankList",
        .awardScore = "AllScore",
        .ranges = "ActiveRangeList",
        .awards = "ActiveAwardList",
        .claimed = "IsGetTotalAward",
        .red = "AllRed"};
    return kind == bestScore ? best : total;
}
}

std::int64_t FeastAwards::getManHanFeastLevel(const Value& passValue) const {
    return passLevel(event.getActiveCfg(), passValue);
}

Value FeastAwards::getManHanSpecialAwardlist() const {
    return specialAwardsByPriority(
        event.getActiveCfg(), {1500, 42, 44, 43, 32, 374, 373, 3212, 450, 23, 41, 65, 66, 67, 68, 529, 521, 522, 523,
                                  524, 61, 62, 63, 64, 104, 103, 102});
}

Value FeastAwards::getManHanchargeInfo(const Value& amount) { return commonMod().getRechargeInfo("5", amount); }

void FeastAwards::getManHanFeastActiveAward(const Value& stageId, Reply done) {
    event.request(event.edition.action(Action::passAward), {{"StageId", stageId}}, [this, done](const Value& reply) {
        for (const char* claims : {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"})
            event.getManHanFeastActiveFuncData().set(claims, reply[claims]);
        const Value special = Value::table();
        // The special awards are converted once, and the same list serves the caller as
        // `itemWardT` and the item module. The free awards are saved as they came.
        for (const Value& award : reply["SpecialAwardList"].items()) special.push(ItemMod::getItemInfoDict(award));
        reply.set("itemWardT", special);
        itemMod().saveAwardList(special);
        itemMod().saveAwardList(reply["FreeAwardList"]);
        done(reply);
    });
}

void FeastAwards::getManHanRankListData(int kind, Reply done, int lastPlace) {
    const Value fields = {{"RankType", kind}, {"Start", 0}, {"End", lastPlace}};
    event.request(event.edition.action(Action::ranking), fields, [this, kind, done](const Value& reply) {
        // Rank, score and rows are stored together or not at all. If the reply lacks a rank or
        // score, the earlier rows stay, but `done` still runs.
        if (const RankingFields& names = fieldsOf(kind); reply["Rank"] && reply["Score"]) {
            event.getManHanFeastRoleDate().merge({{names.rank, reply["Rank"]}, {names.score, reply["Score"]}});
            event.getManHanFeastActivity().set(names.rows, reply["RankList"]);
        }
        done(reply);
    });
}

Value FeastAwards::getRankAwardData(int kind) const {
    const RankingFields& names = fieldsOf(kind);
    const Value activity = event.getManHanFeastActivity(), role = event.getManHanFeastRoleDate();
    const Value ranking = {{"Range", activity[names.ranges]}, {"AwardList", activity[names.awards]},
        {"Rank", role[names.rank]}, {"Score", role[names.awardScore]}};
    // The extra awards belong to the total ranking across servers alone.
    if (event.isCross && kind != bestScore) ranking.merge(picked(activity, {"ExtraAwardList", "ExtraScoreList"}));
    return rankAward(activity, ranking, event.getActivityStage() == FeastEvent::awardStage, role[names.claimed] == 1);
}

void FeastAwards::getManHanFeastRankAward(int kind, Reply done) {
    event.request(event.edition.action(Action::rankAward), {{"RankType", kind}}, [=, this](const Value& reply) {
        event.updateData(reply);
        event.setManhanRedT(fieldsOf(kind).red, false);
        // Marked after `updateData`, so that the data in the reply cannot overwrite the claim, and
        // before the event, so that listeners find it claimed.
        event.getManHanFeastRoleDate().set(fieldsOf(kind).claimed, 1);
        event.tell("update_man_han_rank_redPoint");
        if (const Value awards = reply["Award"]) itemMod().receive(awards);
        done(reply);
    });
}

void FeastAwards::getHeadAwardRecord(int page, Reply done) {
    const auto agreed = [this, done](const Value& reply) {
        interactions.take(tableOr(reply["InteractionHistory"]));
        event.noteBlessingsAsSeen();
        done(reply);
    };
    // `turnTo` moves the page before the answer is known, so a refusal has to step back, or the
    // next request would start from a page that never came.
    event.request(event.edition.action(Action::interactions),
        {{"PageSize", blessingsPerPage}, {"Page", interactions.turnTo(page)}}, agreed,
        {.beforeToast = [this](const Value&) { interactions.stepBack(); }});
}

// Gives each entry its y, and the `HistoryId` as well where a new day begins and a header needs
// room. Counting starts from today: a first entry of today gets 70 and no header, and a following
// one of yesterday gets 70 + 120 + 20 = 210 with one. Entries of the same day must stand together,
// or the day would get several headers.
Value FeastAwards::manHanFeasjudgeIfNewInfo(const Value& entries) {
    constexpr int rowHeight = 120, headerHeight = 20;
    const Value layout = Value::table();
    Value day = dataMod().getNowTime();
    std::int64_t y = -50;
    for (const Value& entry : entries.items()) {
        // `std::exchange` hands over the previous entry's time and stores this one's for the next
        // round.
        const bool beginsDay = !isTheSameDay(entry["HistoryTime"], std::exchange(day, entry["HistoryTime"]));
        y += rowHeight + (beginsDay ? headerHeight : 0);
        layout.push(beginsDay ? Value::list({y, entry["HistoryId"]}) : Value::list({y}));
    }
    return layout;
}
