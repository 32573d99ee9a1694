#include "enum/LEARDERBOARD_TYPE.h"
#include "practice/PracticeRule.h"
#include "practice/scores.h"
#include "value/lists.h"

namespace {
// A board has either `Rivals`, among whom the player is placed by his `Score`, or the whole reply.
Value tellBoard(Court& court, const Value& fields) {
    if (fields["Type"] == LEARDERBOARD_TYPE::COMPREHENSIVE) return practiceScores::powerRanking(court);
    const Value board = tableOr(court.state("Rankings")[fields["Type"]]);
    return board["Rivals"] ? practiceScores::among(court, board["Rivals"], board["Score"].integer()) : board.copy();
}

// Of another player; those of the first board are known better.
const PracticeRule tellPlayer(10105, [](Court& court, const Value& fields) {
    const Value reply = court.fixedReply(10105), rivals = court.state("Rankings")["1"]["Rivals"];
    if (const Value rival = findRecord(rivals, {{"Rid", fields["OtherRid"]}}))
        reply.merge({{"Comprehensive", rival["Score"]}, {"AllianceName", rival["AllianceName"]}});
    return reply;
});

const PracticeRule tellRanking(11601, tellBoard), tellCampaignRanking(11310, tellBoard);
}
