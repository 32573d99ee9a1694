// The shooting game of the feast, in both editions. Every shot is played here by the rules that the screen plays by.
#include "enum/ITEMTYPE.h"
#include "modules/games/manHanFeast/BallQueue.h"
#include "modules/games/manHanFeast/Edition.h"
#include "practice/FeastKitchen.h"
#include "practice/PracticeRule.h"
#include "practice/marks.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "value/lists.h"

#include <array>
#include <functional>

using namespace feast;

namespace {
// Plays one request of the dish-shooting game against records kept in the account. Each rule
// builds a booth, which resumes the kitchen of one level from its stored record, and calls one
// method on it. shoot and help change the kitchen and end in settled, which books points, best
// score, level and lottery items. Loading, beginning and settling all finish in withGame, which
// stores the kitchen and builds the role for the reply. A refusal returns before that, so the
// stored line of dishes stays as it was.
constexpr const char* doubleScore = "3";    // its key in `CheatBuff`
// These are scoring results rather than shots: settled takes one off when something has scored, so
// a shot without points keeps the bonus.
constexpr int doubledShots = 5, vitalityOfTea = 20;

// One edition's game on one level, taken out of the account until `withGame` puts it back.
class FeastBooth {
public:
    // Members are built in the order of their declaration, and the kitchen needs it: kinds() reads
    // level, and game must exist before its BallQuery can be looked up. A record with a BallQuery
    // is resumed, any other level starts with a new kitchen.
    FeastBooth(Court& at, const Edition& of, const Value& levelType)
        : court(at), edition(of), level(of.isCross ? levelType.within(1, 2) : 1),
          feast(at.block(of.isCross ? "CrossFeast" : "Feast")), role(feast.make("Role")), games(feast.make("Games")),
          game(games.make(level)), kitchen(game["BallQuery"] ? FeastKitchen(kinds(), game) : FeastKitchen(kinds())) {}

    // This writes too: a level that has no game yet gets its fresh kitchen stored by withGame.
    Value load(const Value&) { return withGame({{"ComboCfg", comboRows()}, {"ActiveCfg", menu()["Stages"]}}); }

    Value stand(const Value&) const {
        // The role is copied because NextScore belongs to the reply and must not get into the
        // account's record.
        const Value best = standing(bestScore), total = standing(totalScore), shownRole = role.copy();
        shownRole.set("NextScore", nextLevel()["Score"].integer());
        const Value reply = {{"RoleCfg", shownRole}, {"ActiveCfg", menu()["Stages"]},
            {"HistoryMaxScore", best["Score"]}, {"HistoryMaxScoreRank", best["Rank"]}, {"ActiveRank", total["Rank"]},
            {"ActivityType", findRecord(court.tables()["TcActivityType"], {{"Id", edition.activityTypeId}})["Type"]},
            {"InteractionRedDot", court.block("Blessings")["IsNew"]},
            {"LotteryRed", feast["Pond"]["LotteryItem"].integer() > 0}};
        reply.merge(
            picked(feast, {"ActiveValue", "SpecialAwardLock", "ActiveFreeAwardStat", "ActiveSpecialAwardStat"}));
        practiceMarks::lookAnew(court);
        reply.merge(feast["Reds"]);
        return reply;
    }

    Value rank(const Value& fields) const { return standing(int(fields["RankType"].integer())); }

    // Clearing the record drops the old CurScore along with the old dishes. The best score, the
    // score level and any doubled shots left over live in the role and carry on into the new game.
    Value begin(const Value&) {
        kitchen = FeastKitchen(kinds());
        game.clear();
        feast.set("IsPlaying", true);
        role.set("CheatStat", Value::record({}));    // each game allows its own
        return withGame({});
    }

    Value shoot(const Value& fields) {
        const Value place = fields["BallIndex"];
        if (kitchen.line().isFull()) return Court::refusal("The brook is full. Begin a new game.");
        // Places count from 1 and the one after the last dish is allowed: with 7 dishes, 8 passes
        // and serve gets 7. A place outside the range differs from its limited value and is
        // refused.
        if (place != place.within(1, kitchen.line().length() + 1)) return Court::refusal("No dish can go there.");
        // Spending comes after the other checks, so a refused shot costs no stamina.
        if (!practiceVitality::spend(role)) return Court::refusal("You don't have enough Stamina.");
        practiceVitality::update(court);    // before the role is copied
        return settled(Value::table(), kitchen.serve(int(place.integer()) - 1, comboRows()));
    }

    Value help(const Value& fields) {
        const Value id = fields["ItemId"], row = findRecord(court.tables()["TcItemBanquetCheat"], {{"ItemId", id}});
        const Value place = fields["BallIndex"], used = role.make("CheatStat");
        // Unlike a shot, help needs a dish that exists, so the limit is the length itself. The
        // place is checked for each kind of item, even for those that don't use it.
        if (!row || place != place.within(1, kitchen.line().length()))
            return Court::refusal("This cannot be used there.");
        if (kitchen.line().isFull()) return Court::refusal("The brook is full. Begin a new game.");
        // The limit holds for the player's own server only; the cross edition counts the uses
        // below but doesn't stop them. begin empties the counts.
        if (!edition.isCross && used[id.text()].integer() >= row["UseLimit"].integer())
            return Court::refusal("You have used it as often as one game allows.");
        // The item is taken once nothing else can refuse its use. What comes back is empty if
        // there was none, and otherwise holds the number left, which goes into RemainItem.
        const auto left = court.take(ITEMTYPE::MATERIAL_ITEM, id, 1);
        if (!left) return Court::refusal("You have none left.");
        used.add(id.text(), 1);
        // Carving is the one help that fills this. The others still pass through settled, which
        // matters for tea: with stamina at 0 the game was marked as not playing, and the 20 added
        // here let it go on.
        Outcome outcome;
        switch (Helping(row["Kind"].integer())) {
        case Helping::carve: outcome = kitchen.carve(int(place.integer()) - 1, comboRows()); break;
        case Helping::moveBack: kitchen.moveBack(DishLine::fannedBack); break;
        case Helping::doubleScore: role.make("CheatBuff").add(doubleScore, doubledShots); break;
        case Helping::vitality: role["Vit"].add("Remaining", vitalityOfTea); break;
        }
        return settled({{"RemainItem", Value::list({ITEMTYPE::MATERIAL_ITEM, id, *left})}}, outcome);
    }

private:
    Value menu() const { return court.block("FeastMenu"); }
    Value comboRows() const { return menu()["Combos"]; }
    // Both ways of building the kitchen must use this number, or a resumed game would be played
    // with other dishes than it began with.
    int kinds() const { return level == 2 ? 5 : 4; }

    Value settled(const Value& reply, const Outcome& outcome) {
        const Value buff = role.make("CheatBuff");
        // A score of 30 on level 2 gives 60, and 120 while the doubling lasts.
        std::int64_t gain = outcome.score * level;    // the second level pays twice as much
        if (outcome.score > 0 && buff[doubleScore].integer() > 0) {
            gain *= 2;
            buff.add(doubleScore, -1);
        }
        // The game goes on while there is room in the brook and stamina for another shot, so this
        // has to follow the spending and the tea.
        feast.set("IsPlaying", !kitchen.line().isFull() && role["Vit"]["Remaining"].integer() > 0);
        // CurScore must be raised first, since takeBest and takeLevel compare against it.
        game.add("CurScore", gain);
        practiceStandings::count(court, feast, "ActiveValue", gain);
        takeBest(reply);
        takeLevel(reply);
        if (outcome.delicacies > 0) {
            feast["Pond"].add("LotteryItem", outcome.delicacies);
            reply.set("LotteryCfg", feast["Pond"]);
            role.set("IsFirstGetSpecialFood", 0);
        }
        reply.set("NewBallList", kitchen.released);
        return withGame(reply);
    }

    // The kind may come straight from the request: anything but bestScore is answered with the
    // total.
    Value standing(int kind) const {
        const bool isBest = kind == bestScore;
        if (edition.isCross) return practiceStandings::tell(court, isBest ? "bestCrossFeast" : "crossFeast");
        return practiceStandings::tell(court, isBest ? "bestFeast" : "feast");
    }

    // The best score belongs to the role, so both levels of the cross edition compete for the same
    // one. An equal score changes nothing.
    void takeBest(const Value& reply) const {
        const std::int64_t score = game["CurScore"].integer();
        if (score <= role["HistoryMaxScore"].integer()) return;
        // The old rank has to be read before the new score is set and the places are told anew, or
        // there would be nothing to compare with.
        const Value before = standing(bestScore)["Rank"];
        role.set("HistoryMaxScore", score);
        practiceStandings::tellPlaces(court);
        const Value now = standing(bestScore), rank = now["Rank"], rows = now["RankList"];
        // Being last also ends it here, as the reply needs the row behind the player. Rising from
        // 5 to 3 reports the scores of rows 2 and 4.
        if (rank == before || rank == rows.length()) return;    // nobody was overtaken
        reply.set("ExceedHistory",
            {{"CurScore", score}, {"RoleRank", rank}, {"PreviousScore", rows[rank.integer() - 1]["Score"]},
                {"LatterScore", rows[rank.integer() + 1]["Score"]}});
    }

    // ScoreLevel is the number of levels reached, so the row after it is the next goal. Past the
    // last one there is no row, which takeLevel tests for.
    Value nextLevel() const { return menu()["ScoreLevels"][role["ScoreLevel"].integer() + 1]; }

    // One level at most is taken per settlement. With goals at 100 and 200, a jump to 250 gives
    // the first now and the second at the next shot or help.
    void takeLevel(const Value& reply) const {
        const Value next = nextLevel();
        if (!next || game["CurScore"].integer() < next["Score"].integer()) return;
        role.add("ScoreLevel", 1);
        reply.set("ScoreUpgrade", {{"Score", next["Score"]}, {"AwardList", court.give(next["AwardList"])}});
    }

    Value withGame(const Value& reply) const {
        // The kitchen is a working copy, and this line is what saves it. Without it the next
        // request would resume the line as it was before.
        game.merge(kitchen.record());
        const Value shownRole = role.copy();
        shownRole.merge(game);
        shownRole.merge({{"CurScore", game["CurScore"].integer()}, {"ActiveValue", feast["ActiveValue"]},
            {"NextScore", nextLevel()["Score"].integer()}, {"NextAwardList", tableOr(nextLevel()["AwardList"])}});
        const Value full = tableOr(reply);
        full.set("RoleCfg", shownRole);
        return full;
    }

    Court& court;
    const Edition& edition;
    const int level;
    // These refer to the account's own records, so a change to them counts at once and needs no
    // saving, unlike the kitchen.
    const Value feast, role, games, game;
    FeastKitchen kitchen;
};

// A booth lives for one request, so nothing may be kept in it between two. std::invoke takes both
// the const and the other methods by their member pointers.
template <const Edition& edition, Action action, auto answer> PracticeRule boothRule() {
    return {edition.action(action), [](Court& court, const Value& fields) -> Value {
                FeastBooth booth(court, edition, fields["LevelType"]);
                return std::invoke(answer, booth, fields);
            }};
}

template <const Edition& edition> std::array<PracticeRule, 6> boothRules() {
    return {boothRule<edition, Action::mainScene, &FeastBooth::stand>(),
        boothRule<edition, Action::ranking, &FeastBooth::rank>(),
        boothRule<edition, Action::playScene, &FeastBooth::load>(),
        boothRule<edition, Action::shot, &FeastBooth::shoot>(), boothRule<edition, Action::cheat, &FeastBooth::help>(),
        boothRule<edition, Action::replay, &FeastBooth::begin>()};
}

const auto ownBooth = boothRules<ofOwnServer>(), crossBooth = boothRules<acrossServers>();
}
