/*
 * Answers the requests for rankings and for the daily worship of their leaders. Most rankings are
 * made by placing the player among a board's stored rivals according to a score. Worship is marked
 * by board in the block "Worshipped", which the rankings read to tell whether it is still
 * possible. The rule that worships and the rule that tells a ranking must therefore use the same
 * key for a board.
 */
#include "enum/ITEMTYPE.h"
#include "enum/LEARDERBOARD_TYPE.h"
#include "practice/PracticeRule.h"
#include "practice/people.h"
#include "practice/scores.h"
#include "practice/standings.h"
#include "value/lists.h"

namespace {
// 1 until the player has worshipped its leader today
int worshipable(const Court& court, Key board) { return court.block("Worshipped")[board] ? 0 : 1; }

// A board has either `Rivals`, among whom the player is placed by his `Score`, or the whole reply.
Value boardOf(const Court& court, const Value& type) {
    // This ranking is computed, and does not come from the stored boards.
    if (type == LEARDERBOARD_TYPE::COMPREHENSIVE) return practiceScores::powerRanking(court);
    const Value board = tableOr(court.state("Rankings")[type]);
    // The copy matters because tellBoard adds Worshipable to the result, which would otherwise end
    // up in the stored board.
    return board["Rivals"] ? practiceStandings::among(court, board["Rivals"], board["Score"].integer()) : board.copy();
}

Value tellBoard(Court& court, const Value& fields) {
    const Value type = fields["Type"], ranking = boardOf(court, type);
    // Only these two boards tell about worship here. The name is just the field in the reply; the
    // mark is looked up by the type's text, as the rule `worship` writes it.
    for (const auto& [name, board] :
        {std::pair("comprehensive", LEARDERBOARD_TYPE::COMPREHENSIVE), {"dungeon", LEARDERBOARD_TYPE::DUNGEON}})
        if (type == board) ranking.set("Worshipable", {{name, worshipable(court, type.text())}});
    return ranking;
}

const PracticeRule tellPlayer(10105, [](Court& court, const Value& fields) {
    // The fixed reply stands when no such person is found; otherwise the person's own fields are
    // laid over it.
    const Value reply = court.fixedReply(10105);
    if (const Value person = practicePeople::find(court, fields["OtherRid"])) reply.merge(person);
    return reply;
});

Value worshipOnce(Court& court, Key board) {
    constexpr int gold = 10;
    const Value worshipped = court.block("Worshipped");
    if (worshipped[board]) return Court::refusal("You have done so today.");
    // Marked before the gold is given, so a second request for this board is refused. The reply
    // holds the player's whole gold, not the 10 that were added.
    worshipped.set(board, true);
    court.give(Value::list({Value::list({ITEMTYPE::GAME_GOLD, 0, gold})}));
    return {{"Golds", court.count(ITEMTYPE::GAME_GOLD, 0)}};
}

const PracticeRule worship(11602, [](Court& court, const Value& fields) {
    // With IsCross the Type is ignored, and the mark is the one that tellAllServers reads.
    return worshipOnce(court, fields["IsCross"] == 1 ? "allServers" : fields["Type"].text());
});
const PracticeRule worshipSeason(11605, [](Court& court, const Value&) { return worshipOnce(court, "season"); });
const PracticeRule worshipOthers(
    11607, [](Court& court, const Value& fields) { return worshipOnce(court, fields["RankType"].text()); });

// Here Worshipable is a plain number, whereas tellBoard sends a table with the board's name as
// key.
Value withWorship(const Court& court, Key board, Value ranking) {
    ranking.set("Worshipable", worshipable(court, board));
    return ranking;
}

const PracticeRule tellSeason(11604,
    [](Court& court, const Value&) { return withWorship(court, "season", practiceStandings::tell(court, "season")); });

const PracticeRule tellOthers(11606, [](Court& court, const Value& fields) {
    // The strongholds of all cities are added up: cities with 2 and 3 of them give a score of 5.
    std::int64_t strongholds = 0;
    for (const Value& city : court.block("TradeCities").items()) strongholds += city["StrongholdStar"].size();
    const std::string board = fields["RankType"].text();
    // Only the trade board ranks by strongholds. The others asked for here rank by ArtifactScore.
    const std::int64_t score =
        board == "cross_trade_node" ? strongholds : court.block("Equipment")["ArtifactScore"].integer();
    return withWorship(court, board, practiceStandings::among(court, court.state("Rankings")[board]["Rivals"], score));
});

// The strongest of other servers stand among those of the player's own.
const PracticeRule tellAllServers(11603, [](Court& court, const Value&) {
    const Value boards = court.state("Rankings"), power = court.block("TbIndicators")["Comprehensive"];
    // Joined before placing, so that the player gets one place among both groups.
    const Value rivals = joined({boards[LEARDERBOARD_TYPE::COMPREHENSIVE]["Rivals"], boards["allServers"]["Rivals"]});
    return withWorship(court, "allServers", practiceStandings::among(court, rivals, power.integer()));
});

const PracticeRule tellRanking(11601, tellBoard), tellCampaignRanking(11310, tellBoard),
    tellKillRanking(11504, tellBoard);
}
