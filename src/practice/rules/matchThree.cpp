// The games of match three. Every move is played again, by the rules that the client plays by.
#include "modules/games/crossMatchThree/Game.h"
#include "modules/games/crossMatchThree/grades.h"
#include "practice/PracticeRule.h"
#include "practice/dailyEvents.h"
#include "practice/fixedReply.h"
#include "practice/standings.h"
#include "value/lists.h"

using namespace matchThree;

namespace {
// Keeps at most one game for each level as stored values, and plays each request on a Game built
// from them. openGame takes the Stamina and deals a board, swapPieces and useItem change it, and
// stored writes board, counts and random seed back for the next request. settle removes the
// values, books the score in the role and pays the award for the grade. The claims then pay from
// what settle has booked: TotalScore for the stages, TaskData for the achievements.
constexpr int idle = 1, underWay = 2;    // `Status`
constexpr int highRate = 5;              // of costs and gains
constexpr int shuffleItem = 1981, hammerItem = 1982;

int costOf(const Value& level) { return level == highLevel ? highRate : 1; }

Value roleOf(const Court& court) { return court.block("MatchThreeRole"); }
// Empty when no game is open on the level. The same key names the level's status in the role.
Value valuesOf(const Court& court, const Value& level) { return court.state("MatchThreeGames")[statusKey(level)]; }
Value noGame() { return Court::refusal("No game is open."); }

Rules rulesOf(const Court& court, const Value& values) {
    const auto setting = [&](const char* key) {
        return findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", key}})["EnvValue"];
    };
    return {{court.tables()["TcCrossClearanceElementProb"], court.tables()["TcCrossClearanceElement"],
                setting("CrossClearanceBlowElementRange"), setting("CrossClearanceTwoBlowElementRange")},
        values};
}

// The client counts places from 0 and the board from 1, so 0 and 2 become 1 and 3. Both results
// lie between 1 and side.
Coord coordOf(const Value& text) {
    const Value pair = Value::parse(text.text());
    return {pair[1].within(0, side - 1) + 1, pair[2].within(0, side - 1) + 1};
}

// New pieces, among which there is no run.
void shuffle(Game& game) {
    // The board is emptied first, so each new piece is tested against those already dealt and not
    // against old ones.
    game.board = {};
    // Dividing by 65536 drops the low 16 bits; the remainder plus 1 is a type from 1 to
    // normalTypes. A piece that would make a run is drawn again, and that draw moves the seed too,
    // so the number of draws depends on the board.
    for (const Coord at : allCoords()) do
            game.board[at].type = int(game.random.lcRandom(std::uint32_t(-1)) / 65536 % normalTypes) + 1;
        while (!game.board.getAllCanCrushList(at).empty());
}

// Board and seed must be written together, or the next move would draw the same pieces again. The
// copy lets callers add fields to their reply without putting them into the stored game.
Value stored(const Game& game, const Value& values) {
    values.merge(game.counts());
    values.merge({{"Chart", game.board.chart()}, {"RandSeed", game.random.seed}});
    return values.copy();
}

// A score of 1200 counts as 1200 on the normal level and as 6000 on the high one.
std::int64_t gainOf(const Value& values, const Value& level) { return values["Score"].integer() * costOf(level); }

// A game that is under way at the end of the event counts as far as it has come, though it is settled later.
const PracticeEnd lastGames("matchThree", [](const Court& court) {
    for (const int level : {normalLevel, highLevel})
        roleOf(court).add("PersonScore", gainOf(valuesOf(court, level), level));
});

Value settle(const Court& court, const Value& level) {
    // The values are removed as they are read, so a game pays once; a second call finds none and
    // returns an empty value.
    const Value role = roleOf(court), values = court.state("MatchThreeGames").remove(statusKey(level));
    if (!values) return {};
    const Value grades = court.tables()["TcCrossClearanceLv"];
    // The grade is the last one whose NeedScore the score has reached. Its name then finds the
    // award.
    const Value grade = grades[lastReached(grades, "NeedScore", values["Score"])]["Lv"];
    const Value awards = findRecord(court.written(19801)["LvAwardCfg"], {{"Lv", grade}})["AwardList"][1];
    role.set(statusKey(level), idle);
    role.add("VitUseCount", costOf(level));    // only now, as its event's clock goes by that
    practiceStandings::count(court, role, "PersonScore", gainOf(values, level));
    // Must follow the count, as it repeats the new PersonScore. claimPass measures its stages by
    // this field.
    role.set("TotalScore", role["PersonScore"]);
    // Games of both levels count here, and claimAchievements compares the number with the steps of
    // type 1.
    role["TaskData"].add("1", 1);
    if (level == highLevel) role.add("HighestLevelCost", highRate);
    values.merge(picked(role, {"TotalScore", "HighestLevelCost"}));
    values.merge({{"Status", idle}, {"AwardList", court.give(awards)}, {"ChartCount", role["TaskData"]["1"]}});
    return values;
}

const PracticeRule openGame(19802, [](Court& court, const Value& fields) {
    const Value level = fields["LevelType"], vitality = roleOf(court)["VitData"];
    // A game that is still open is handed back as it stands and costs no Stamina.
    if (const Value values = valuesOf(court, level)) return values.copy();
    if (vitality["Remaining"].integer() < costOf(level)) return Court::refusal("You don't have enough Stamina.");
    vitality.add("Remaining", -costOf(level));
    roleOf(court).set(statusKey(level), underWay);

    const Value values = court.fixedReply(19802);
    // The number of the deal is the seed: 1 for the first game, 2 for the second. So no two games
    // start from the same one.
    values.merge({{"LevelType", level}, {"RandSeed", roleOf(court).add("Deals", 1)}});
    court.state("MatchThreeGames").set(statusKey(level), values);
    Game game = Game::of(values);
    shuffle(game);
    const Value reply = stored(game, values);
    reply.merge({{"IsNewChart", true}, {"VitData", vitality}});
    return reply;
});

const PracticeRule swapPieces(19804, [](Court& court, const Value& fields) {
    const Value values = valuesOf(court, fields["LevelType"]);
    if (!values) return noGame();
    Game game = Game::of(values);
    // A refused swap returns before stored, so whatever was done to this Game is lost and the
    // stored board stays.
    if (!game.swap(coordOf(fields["PointA"]), coordOf(fields["PointB"]), rulesOf(court, values)))
        return Court::refusal("These pieces cannot be swapped.");
    return stored(game, values);
});

const PracticeRule useItem(19805, [](Court& court, const Value& fields) {
    const Value values = valuesOf(court, fields["LevelType"]), item = fields["ItemId"];
    if (!values) return noGame();
    // Comes after the check for a game, so no item is spent without one. A Stat other than 0 is a
    // refusal and goes back unchanged.
    const Value paid = fixedReplies::booked(court, 19805, fields);
    if (paid["Stat"].integer() != 0) return paid;

    Game game = Game::of(values);
    if (item == shuffleItem) {
        Game dealt = game;    // the client takes this board, but draws on from where it stood
        shuffle(dealt);
        // Only the board is taken over. Taking the whole of dealt would also bring its later seed,
        // and the pieces that fall next would differ from the client's.
        game.board = dealt.board;
    } else {
        // The hammer removes the single piece at Point. Any other item removes all pieces of the
        // type in ElementId.
        const Coords cells = item == hammerItem
                                 ? Coords{coordOf(fields["Point"])}
                                 : game.board.getAllSameTypeChess(fields["ElementId"].within(0, normalTypes));
        game.remove(cells, rulesOf(court, values));
    }
    paid.merge(stored(game, values));
    return paid;
});

const PracticeRule settleGame(19806, [](Court& court, const Value& fields) {
    const Value reply = settle(court, fields["LevelType"]);
    return reply ? reply : noGame();
});

const PracticeRule settleAll(19807, [](Court& court, const Value&) -> Value {
    // A braced list is evaluated from left to right, so RoleData is read after both games are
    // settled. A level without a game gives an empty value.
    return {{"Normal", settle(court, normalLevel)}, {"Advance", settle(court, highLevel)}, {"RoleData", roleOf(court)}};
});

// Serves two requests. The score of a game still under way doesn't count, since TotalScore changes
// when a game is settled.
Value claimPass(Court& court, const Value& fields) {
    const Value role = roleOf(court);
    const practiceDaily::Pass pass{.rows = court.written(19801)["ScoreStageCfg"],
        .value = role["TotalScore"].integer(),
        .unlock = role["SpecialAwardLock"],
        .everyRowUnlock = 12,
        .threshold = "UnlockScore",
        .freeClaims = "ActiveFreeAwardStat",
        .specialClaims = "ActiveSpecialAwardStat"};
    const Value awards = practiceDaily::claimRows(role, pass, fields["StageId"]);
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    const Value reply = picked(role, {pass.freeClaims, pass.specialClaims});
    reply.set("AwardList", court.give(awards));
    return reply;
}

const PracticeRule claimStage(19836, claimPass), claimStages(19840, claimPass);

// Every step of this kind that waits, or the one that is named.
Value claimAchievements(Court& court, const Value& fields) {
    const Value role = roleOf(court);
    Value awards = Value::table();
    for (const Value& step : court.written(19801)["AchieveCfg"].items()) {
        // Creates the list for this type if there is none yet, so the test and the push below have
        // one to work on.
        const Value id = step["TaskId"], type = step["TaskType"], claimed = role.make("PersonTaskStatus").make(type);
        if (fields["AchieveType"] != step["AchieveType"] || (fields["TaskId"] && fields["TaskId"] != id)) continue;
        // Skips what was claimed before and what isn't reached: 3 games don't pay a step with
        // TaskValue 5.
        if (containsId(claimed, id) || role["TaskData"][type].integer() < step["TaskValue"].integer()) continue;
        claimed.push(id);
        awards = joined({awards, court.give(step["AwardList"])});
    }
    if (awards.size() == 0) return Court::refusal("There is nothing to claim.");
    return {{"AwardList", awards}, {"PersonTaskStatus", role["PersonTaskStatus"]}};
}

const PracticeRule claimStep(19835, claimAchievements), claimSteps(19841, claimAchievements);
}
