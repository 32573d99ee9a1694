// What the dice have brought is summed up, for the next visit to the table.
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
template <int action> Value win(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, action, fields), play = court.block("MoonPlay");
    // Old awards and new ones are joined before they are summed, so History stays a list of totals
    // from throw to throw. A refused throw leaves it as it was.
    if (reply["Stat"].integer() == 0) play.set("History", summedAwards(joined({play["History"], reply["AwardList"]})));
    return reply;
}

const PracticeRule enter(12201, [](Court& court, const Value&) {
    constexpr int open = 1, over = 2;
    const Value reply = court.fixedReply(12201);
    // The second of EndTime itself already counts as over.
    const bool hasEnded = dateToSec(court.block("MoonActivity")["EndTime"]) <= Court::now();
    reply.set("OpenStatus", hasEnded ? over : open);
    return reply;
});

const PracticeRule throwDice(12203, win<12203>), choosePrize(12204, win<12204>);
}
