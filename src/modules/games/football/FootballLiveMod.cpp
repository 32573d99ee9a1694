/*
 * Plays today's decided matches out one after the other, keeps each replay in the local marks, and
 * answers from them how far the match in play has got. `checkRunMatchTest` and `checkNextMatch`
 * call each other in turn until both matches are done, and then the end event goes out. Entering
 * the room hangs on that event through `Wait`, which therefore has to be listening before the
 * check begins.
 */
#include "modules/games/football/FootballLiveMod.h"

#include "classes/RandomNum.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballPacketMod.h"
#include "modules/games/football/stages.h"
#include "modules/session/data/DataMod.h"
#include "scene/football/FootballUi.h"
#include "scene/football/live.h"
#include "tools/time.h"

using namespace football;

namespace {
constexpr const char *replays = "footballMatch", *replaysDone = "football_test_running_end";

Value playedResult(const Value& match) {
    if (!match) return {};
    return Value::list({match["RedTeamId"], match["BlueTeamId"], match["RedTeamScore"], match["BlueTeamScore"]});
}

// The player waits for the replays, behind a mask, as long as the check holds this.
struct Wait {
    explicit Wait(Callback<> then)
        : onEnd([this, then](const Value&) {
              // The listener goes first, so that the end of a later check does not run `then`
              // again.
              eventManager().removeEventListener(replaysDone, onEnd);
              mask.reset();
              then();
          }) {
        eventManager().addEventListener(replaysDone, onEnd);
    }

    std::shared_ptr<void> mask = footballUi().createTestingLoadingMask();
    Listener onEnd;
};
}

// Both sides draw from one generator, red before blue, so their order is part of the result. With
// red's chances at the frames 100, 250 and 400, drawing the second gives the pair {2, 250}.
Value FootballLiveMod::calculateGoalRecord(
    const Value& seed, const Value& chances, std::int64_t red, std::int64_t blue) {
    const Value goals = Value::list({Value::table(), Value::table()});
    if (chances[1].size() < red || chances[2].size() < blue) return goals;
    RandomNum random;
    random.setLCRandomSeed(seed);
    for (const auto& [side, count] : {std::pair(1, red), std::pair(2, blue)})
        if (count > 0)
            for (const std::int64_t chance : random.multiRandom(chances[side].size(), count))
                goals[side].push(Value::list({chance, chances[side][chance]}));
    return goals;
}

// Another match may have come into its place since it was played out.
Value FootballLiveMod::replayOf(int match) const {
    const Value replay = marks(replays).get(match),
                listed = playedResult(footballMatchMod().getTodayMatchList()[match]);
    // The results are compared only when both are there, so today's replay still counts while the
    // match list has not arrived.
    const bool isOfAnother = replay["result"] && listed && !replay["result"].sameContent(listed);
    return isToday(replay["date"]) && !isOfAnother ? replay : Value::table();
}

Value FootballLiveMod::getCurrentMatchRecord() const { return replayOf(getCurrentMatchIndex()); }

std::int64_t FootballLiveMod::startOfPeriod(const Value& replay, int period) {
    return replay["frameRecord"][period - 1].integer();
}

FootballLiveMod::Period FootballLiveMod::getSmallMatchStageAndPassTime() const {
    const Value replay = getCurrentMatchRecord(), ends = replay["frameRecord"];
    const std::int64_t frame = getMatchRunningTime();
    // Counts back to the last period that has ended. With ends at 900, 1800 and 2700, frame 1000
    // leaves 1 and gives period 2, 100 frames in; frame 2700 leaves 3, which is over.
    int ended = ends.length();
    while (ended > 0 && ends[ended].integer() > frame) ended--;
    if (ended > 0 && ended == ends.length()) return {Period::over, frame};
    return {ended + 1, frame - startOfPeriod(replay, ended + 1)};
}

bool FootballLiveMod::checkShowMatchResult(int match) const {
    const int stage = getMatchStage();
    // While the match is live its replay decides; otherwise only a later stage shows the result.
    return stage == liveStageOf(match) ? getSmallMatchStageAndPassTime().number == Period::over
                                       : stage > liveStageOf(match);
}

void FootballLiveMod::checkRunMatchTest(int match, std::shared_ptr<void> holds) {
    if (getActivityStage() != Stage::running || !footballMatchMod().checkMatchResult() || footballRunningTest()) return;
    if (replayOf(match)["date"]) return checkNextMatch(match, std::move(holds));

    // `running` is weak and the callbacks own the token. If they are dropped without an answer, it
    // expires by itself and a new check can start.
    const auto underWay = std::make_shared<char>();
    running = underWay;
    const auto goOn = [this, match, holds, underWay] {
        // Has to come before the next check, which would otherwise take this replay for one still
        // running and return.
        running.reset();
        checkNextMatch(match, holds);
    };
    const auto keep = [this, match, goOn](const Value& goals, const Value& periodEnds) {
        marks(replays).set(
            match, {{"date", secToDate(dataMod().getNowTime())}, {"goalRecord", goals}, {"frameRecord", periodEnds},
                       {"result", playedResult(footballMatchMod().getTodayMatchList()[match])}});
        goOn();
    };
    getLiveData([this, match, goOn, keep](const Value&) {
        const Value played = footballMatchMod().getTodayMatchList()[match];
        if (played) live::runTest(played, life.whileAlive(keep));
        else goOn();
    });
}

void FootballLiveMod::checkNextMatch(int after, std::shared_ptr<void> holds) {
    // `holds` belongs to this call until it returns, so a `Wait` is still there to hear the event.
    if (after == 2 || checkMatchTypeToday() == MatchType::final) tell(replaysDone);
    else checkRunMatchTest(2, holds);
}

void FootballLiveMod::getLiveData(Reply done) {
    sendAndStore(16830, {}, [done](const Value& reply) {
        footballPacketMod().takeCheerCounts(reply);
        done(reply);
    });
}

void FootballLiveMod::enterLiveRoom() {
    if (!footballMatchMod().checkMatchResult()) return toast("FOOTBALL", "NO_MATCH_RESULT");
    if (getEntranceStage() != EntranceStage::live) return;
    const auto openRoom = [this] { getLiveData([](const Value&) { footballUi().prepLiveDialog(); }); };
    // If all replays exist already, the event comes within this very call.
    checkRunMatchTest(1, std::make_shared<Wait>(openRoom));
}
