// What the dice have brought is summed up, for the next visit to the table.
#include "modules/timed/passCard.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "value/lists.h"

namespace {
template <int action> Value win(Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, action, fields), play = court.block("MoonPlay");
    if (reply["Stat"].integer() == 0) play.set("History", summedAwards(joined({play["History"], reply["AwardList"]})));
    return reply;
}

const PracticeRule throwDice(12203, win<12203>), choosePrize(12204, win<12204>);
}
