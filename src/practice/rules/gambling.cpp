// A throw plays at the table that the score has reached. Its odds are those that the game's rules tell. What the dice have
// brought is summed up, for the next visit.
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value playOf(const Court& court) { return court.block("MoonPlay"); }

Value prizes(const Court& court, const Value& desk) {
    return filtered(court.tables()["TcMoonPool"], {{"DeskId", desk}});
}

Value win(const Court& court, const Value& items) {
    playOf(court).set("History", summedAwards(joined({playOf(court)["History"], items})));
    return court.give(items);
}

constexpr int open = 1, over = 2;    // `OpenStatus`

int openStatus(const Court& court) {
    return dateToSec(court.block("MoonActivity")["EndTime"]) > Court::now() ? open : over;
}

// Whoever comes to the table is given coupons, once a day.
const PracticeRule enter(12201, [](Court& court, const Value&) {
    const Value reply = court.fixedReply(12201), play = playOf(court);
    reply.set("OpenStatus", openStatus(court));
    if (reply["OpenStatus"] == open && play["IsNewcomer"]) {
        play.set("IsNewcomer", false);
        reply.set("Award", court.give(Value::list({court.state("MoonWelcome")}))[1]);
    }
    return reply;
});

const PracticeRule throwDice(12203, [](Court& court, const Value& fields) {
    constexpr int apart = 17;               // else throws that follow one another would often be alike
    constexpr int thrownMeanwhile = 250;    // by all others
    const Value reply = fixedReplies::booked(court, 12203, fields), play = playOf(court);
    if (reply["Stat"].integer() != 0) return reply;
    play["All"].add("ReachCount", thrownMeanwhile);
    const Value desk = play["Lv"], items = prizes(court, desk);
    const Value thrown =
        practiceOdds::drawn(court.state("MoonThrows"), "Weight", play.add("Throws", 1).integer() * apart);
    const std::int64_t score = play.add("Score", thrown["AddScore"]).integer();
    const Value rule = findRecord(court.tables()["TcMoonRule"], {{"Id", thrown["RuleId"]}});
    play.set("Choice", {{"Desk", desk}, {"Num", rule["ChooseNum"]}});
    const Value next = findRecord(court.tables()["TcMoonDesk"], {{"Id", desk.integer() + 1}});
    if (next && score >= next["NeedScore"].integer()) play.set("Lv", next["Id"]);
    reply.merge(picked(thrown, {"RuleId", "AddScore"}));
    const Value prize = thrown["Prize"] ? items[thrown["Prize"].within(1, items.size())]["Item"] : Value();
    reply.set("AwardList", win(court, prize ? Value::list({prize}) : Value::table()));
    // The page never learns of new times, so they stay until the game ends with the last coupon.
    if (reply["LeftItem"] == 0) court.block("MoonActivity").set("EndTime", secToDate(Court::now()));
    reply.set("OpenStatus", openStatus(court));
    return reply;
});

const PracticeRule choosePrize(12204, [](Court& court, const Value& fields) -> Value {
    const Value choice = playOf(court)["Choice"], chosen = Value::parse(fields["AwardIndexList"].text());
    const Value pool = court.tables()["TcMoonPool"], items = Value::table();
    for (const Value& index : chosen.items())
        if (isSameId(pool[index]["DeskId"], choice["Desk"])) items.push(pool[index]["Item"]);
    if (items.size() == 0 || items.size() != chosen.size() || items.size() > choice["Num"].integer())
        return Court::refusal("This reward cannot be chosen.");
    choice.set("Num", 0);
    return {{"AwardList", win(court, items)}};
});
}
