// The jewellery game, in both editions. Every batch of moves is played again, by the rules that the client plays by.
#include "modules/games/queenJewelry/Edition.h"
#include "modules/games/queenJewelry/PropDraw.h"
#include "practice/PracticeRule.h"
#include "practice/consorts.h"
#include "practice/fixedReply.h"
#include "practice/practicePass.h"
#include "practice/standings.h"
#include "practice/vitality.h"

using namespace jewellery;

namespace {
// One edition's game, taken out of the account until `store` puts it back.
class Workbench {
public:
    // The random generator resumes from the stored seed, so the tiles drawn here can be compared
    // with those the client reports. The score at the start is kept for withOutcome, which needs
    // to know what this request added.
    Workbench(Court& at, const Edition& of)
        : court(at), edition(of), role(at.block(of.isCross ? "CrossJewelleryRole" : "JewelleryRole")),
          board(MergeBoard::getGrideData2(role["GridData"])), scoreBefore(role["CurScore"].integer()) {
        random.setLCRandomSeed(role["RandomSeed"]);
    }

    // Stops at the first move that doesn't match and sends the whole role, from which the client
    // can go on. Moves accepted before it stay played.
    Value check(const Value& fields) {
        constexpr int accepted = 1, mismatch = 100;
        for (const Value& move : Value::parse(fields["MoveInfoList"].text()).items())
            if (!play(move)) return resultOf({{"CheckResult", mismatch}, {"RoleRecord", role}});
        return resultOf(withOutcome({{"CheckResult", accepted}, {"VitData", role["VitData"]}}));
    }

    Value deal(const Value&) {
        board = {};
        role.set("CurScore", 0);
        // Each record holds the best count first and the current game's count second. Only the
        // second is cleared, so the best survives a new game.
        for (const Value& counts : role[edition.mergeRecords].items()) counts.set(2, 0);
        addTile();
        addTile();
        // The new board and seed reach the role only when ruleOf calls store, after this returns.
        // The reply must therefore share the role's contents and not hold a copy.
        return {{"RoleRecord", role}};
    }

    Value cheat(const Value& fields) {
        constexpr int hammer = 1, polish = 2, vitalityOfTea = 20;
        const Value id = fields["ItemId"], map = board.getGrideData();
        const std::string cell = Value::parse(fields["CoordInfo"].text())["Cells"][1].text();
        // Hammer and polish need a jewel in the cell, and this is checked before the booking so
        // that a wasted tool isn't spent. Other items ignore the cell.
        if ((id == hammer || id == polish) && map[cell].integer() == 0)
            return Court::refusal("There is no jewel there.");
        const Value reply = fixedReplies::booked(court, edition.action(Action::cheat), fields);
        if (reply["Stat"].integer() != 0) return reply;

        if (id == hammer) map.set(cell, 0);
        else if (id == polish) countMerge(int(map.add(cell, 1).integer()));
        else role["VitData"].add("Remaining", vitalityOfTea);
        board = MergeBoard::getGrideData2(map);
        // Hammering the last jewel would leave an empty board, on which no move could change
        // anything.
        if (board == MergeBoard()) board[{1, 1}] = 1;    // without a draw, of which the client would not know
        role.make("CheatStat").add(id.text(), 1);
        // The reply picks GridData from the role, so the board has to be written back first. The
        // later call from ruleOf writes the same values again.
        store();
        reply.merge(picked(role, {"GridData", "CurScore", "ActiveValue", "VitData", "CheatStat"}));
        reply.set(edition.mergeRecords, role[edition.mergeRecords]);
        return withOutcome(reply);
    }

    Value claimStage(const Value& fields) {
        const Value id = fields["StageId"], stage = findRecord(table(edition.tables.stages), {{"StageId", id}});
        if (!stage || role["ActiveValue"].integer() < stage["ActivityScore"].integer())
            return Court::refusal("This level has not been reached.");
        return practicePass::claimStage(court, stage, role, role[edition.specialLock] == 1);
    }

    Value trade(const Value& fields) {
        const Value row = findRecord(table("TcCrossQueenJewelryExchange"), {{"Id", fields["JewelryType"]}});
        const Value pills = row["UseItemList"];
        // The row is tested first, so an unknown JewelryType takes no pills.
        if (!row || !court.take(pills[1], pills[2], pills[3].integer())) return Court::refusal("You lack the pills.");
        practiceStandings::count(court, role, "ActiveValue", row["AddScore"]);
        return {{"AwardList", Value::list({intimacy(row["IntimateList"][1][3].integer())})},
            {"RoleRecord", picked(role, {"ActiveValue"})}};
    }

    // The page of the best single games also shows a title.
    Value claimRankAward(const Value& fields) {
        constexpr int jewelOfTheCourt = 26;
        const Value reply = fixedReplies::booked(court, edition.action(Action::rankAward), fields);
        // A failed booking or any ranking other than the best score is answered as booked, without
        // a title.
        if (reply["Stat"].integer() != 0 || fields["RankType"] != bestScore) return reply;
        const Value place =
            practiceStandings::tell(court, edition.isCross ? "bestCrossJewellery" : "bestJewellery")["Rank"];
        reply.set("NewTitleId", practiceStandings::titleOfFirst(court, place, jewelOfTheCourt));
        return reply;
    }

    void store() const {
        // A game counts as being played only while a move is possible and vitality remains to pay
        // for it.
        const bool isPlaying = board.canMove(topProp()) && role["VitData"]["Remaining"].integer() > 0;
        role.merge({{"GridData", board.getGrideData()}, {"RandomSeed", random.seed}, {"IsPlaying", isPlaying}});
    }

private:
    static Value resultOf(const Value& result) { return {{"Result", Value::list({result})}}; }
    Value table(const char* name) const { return court.tables()[name]; }
    // The number of rows stands for the highest jewel, which holds only while jewels are numbered
    // from 1 without gaps.
    int topProp() const { return table(edition.tables.props).size(); }

    std::optional<NewTile> addTile() {
        return PropDraw{table(edition.tables.bands)}.addTile(board, role["CurScore"].integer(), random);
    }

    // The order must match the client's: move, pay vitality, count the merges, then draw. The draw
    // depends on CurScore, so drawing before the merges are counted could pick another tile and
    // make an honest move fail.
    bool play(const Value& move) {
        const MergeBoard before = board;
        const Move made = board.move(Direction(move["Direction"].within(1, 4)), topProp());
        if (!made.hasChanged) return false;
        // Vitality is paid only for a move that changed the board. If it can't be paid, the board
        // goes back to what it was, as the move has already been made on it.
        if (!practiceVitality::spend(role)) return board = before, false;
        for (const Merge& merge : made.merges) countMerge(merge.propId);
        const auto tile = addTile();
        // The client's tile must agree in both place and kind.
        return tile && move["Pos"] == tile->at.key() && move["PropId"] == tile->propId;
    }

    // Books one merge into the account: activity, score, best score and the jewel's record. A
    // record of best 9 and current 3 becomes 9 and 4, while 7 and 7 becomes 8 and 8.
    void countMerge(int propId) const {
        const Value prop = table(edition.tables.props)[propId], records = role.make(edition.mergeRecords);
        practiceStandings::count(court, role, "ActiveValue", prop["ActiveValue"]);
        const std::int64_t score = role.add("CurScore", prop["MergeScore"].integer()).integer();
        role.set("HistoryMaxScore", std::max(score, role["HistoryMaxScore"].integer()));
        // Places are told after HistoryMaxScore is raised, so that they can reflect the new best.
        practiceStandings::tellPlaces(court);
        const std::int64_t count = records[propId][2].integer() + 1;
        records.set(std::to_string(propId), Value::list({std::max(count, records[propId][1].integer()), count}));
    }

    Value intimacy(std::int64_t gain) const {
        const Value consort = findRecord(court.block("TbConcubine"), {{"CfgId", role["ConcubineCfgId"]}});
        const Value extra = practiceConsorts::growFonder(tableOr(consort), gain);
        return {{"ItemType", 301}, {"ItemId", 0}, {"Count", gain}, {"Extra", extra}};
    }

    // Adds to a result what the request brought about. With thresholds at 100 and 200, going from
    // 150 to 250 moves from row 1 to row 2, so row 2's awards are paid along with an intimacy of
    // 2, the row's number. A score that passes no new threshold adds nothing, and OverData appears
    // only when no move is left.
    Value withOutcome(const Value& result) const {
        const Value stages = table(edition.tables.thresholds), score = role["CurScore"];
        const int reached = lastReached(stages, "Score", score);
        if (reached > lastReached(stages, "Score", scoreBefore)) {
            const Value awards = joined({court.give(stages[reached]["AwardList"]), Value::list({intimacy(reached)})});
            result.set("ScoreUpgrade", {{"UpgradeScore", stages[reached]["Score"]}, {"CurScore", score},
                                           {"RankRange", stages[reached]["RankRange"]}, {"AwardList", awards}});
        }
        if (!board.canMove(topProp())) result.set("OverData", picked(role, {"CurScore", "HistoryMaxScore"}));
        return result;
    }

    Court& court;
    const Edition& edition;
    // The board and scoreBefore are built from the role, so it must stay declared above them:
    // members are initialised in the order of declaration.
    const Value role;
    MergeBoard board;
    RandomNum random;
    const std::int64_t scoreBefore;
};

// Turns a Workbench method into a rule. Each request gets a fresh bench, so nothing carries over
// between requests except what store has written. Edition and method are template arguments, which
// is why the lambda needs no capture.
template <const Edition& edition, Action action, Value (Workbench::*answer)(const Value&)> PracticeRule ruleOf() {
    return {edition.action(action), [](Court& court, const Value& fields) {
                Workbench bench(court, edition);
                const Value reply = (bench.*answer)(fields);
                // This runs after refusals and mismatches too, so moves accepted before a mismatch
                // are kept together with the seed they led to.
                bench.store();
                return reply;
            }};
}

template <const Edition& edition> std::array<PracticeRule, 5> rulesOf() {
    return {ruleOf<edition, Action::batch, &Workbench::check>(), ruleOf<edition, Action::newGame, &Workbench::deal>(),
        ruleOf<edition, Action::cheat, &Workbench::cheat>(),
        ruleOf<edition, Action::stageAward, &Workbench::claimStage>(),
        ruleOf<edition, Action::rankAward, &Workbench::claimRankAward>()};
}

const auto own = rulesOf<ofOwnServer>(), cross = rulesOf<acrossServers>();
// Trading pills exists only in the edition across servers, so it stands outside the five rules
// that both share.
const PracticeRule pills = ruleOf<acrossServers, Action::pills, &Workbench::trade>();
}
