// The rankings of couples and of palaces, in which the player's own stand among the others.
#include "enum/loveCfg.h"
#include "modules/social/love/LoveRankMod.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// {Name, Score, PalaceId}; none while he has no palace, or is not married.
Value ownEntry(const Court& court, bool isOfCouples) {
    const Value palace = court.block("Love")["Palace"], couple = court.block("CrossCouple")["CoupleRecord"];
    if (court.block("CrossCouple")["PalaceId"].text().empty()) return {};
    const Value entry = picked(palace, {"PalaceId"});
    if (!isOfCouples) {
        entry.merge({{"Name", palace["PalaceName"]}, {"Score", palace["Prosperity"]}});
        return entry;
    }
    // While a divorce is asked for, the couple has no entry, though the palace still has its own.
    if (couple["CoupleStatus"] != loveCfg::COUPLE_STATUS::NORMAL) return {};
    const Value partner = findById(court.state("Love")["People"], "RoleGuid", couple["ReceiveRoleGuid"]);
    entry.merge({{"Name", court.block("TbRole")["NickName"].text() + " & " + partner["NickName"].text()},
        {"Score", couple["IntimacyNum"]}});
    return entry;
}

// Its place among the rows, to which it is added. 0: it has none.
int enter(const Value& rows, const Value& own) {
    if (!own) return 0;
    // Needs rows with the highest score first. The player stands behind those with the same score:
    // his 80 among 90, 80 and 70 gets place 3. A score below all others ends up after the last
    // row.
    int place = 1;
    while (rows[place] && rows[place]["Score"].integer() >= own["Score"].integer()) place++;
    rows.insert(place, own);
    return place;
}

const PracticeRule tell(22080, [](Court& court, const Value& fields) {
    const bool isOfCouples = fields["RankType"] == LoveRankMod::couples;
    const Value reply = fixedReplies::booked(court, 22080, fields), own = ownEntry(court, isOfCouples);
    // The type has chosen the entry and now chooses the list too, so a palace's prosperity is not
    // ranked among the couples' intimacy.
    const int place = enter(reply[isOfCouples ? "AddIntimacyRankList" : "ProsperityRankList"], own);
    reply.merge({{"PersonRank", place}, {"PersonScore", own["Score"]}});
    return reply;
});

const PracticeRule claim(22081, [](Court& court, const Value&) -> Value {
    const Value role = court.block("Love").make("PalaceRole"), ranges = Value::table(),
                rows = filtered(court.tables()["TcRankAward"], {{"RankType", LoveRankMod::couples}});
    // The ranges are pushed in the order of the rows, so the number of a range is also that of its
    // award row.
    for (const Value& row : rows.items()) ranges.push(row["RangeList"]);
    const int place = enter(court.fixedReply(22080)["AddIntimacyRankList"], ownEntry(court, true));
    const Value earned = rows[practiceStandings::rangeOf(ranges, place)];
    const std::int64_t due = LoveRankMod::closeOfThisWeek();
    // The award can be had once, from the close until the day of the close is over. With due at
    // 1000, a last claim at 1005 bars another, while one at 400 does not.
    if (!earned || Court::now() < due || !isToday(due) || dateToSec(role["LastGetIntimacyRankTime"]) >= due)
        return Court::refusal("There is no award for your couple now.");
    role.set("LastGetIntimacyRankTime", secToDate(Court::now()));
    return {
        {"AwardList", court.give(earned["AwardList"])}, {"LastGetIntimacyRankTime", role["LastGetIntimacyRankTime"]}};
});
}
