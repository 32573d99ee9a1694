/*
 * Sends the requests of a run and works their replies into the role record that
 * MinisterRehearseMod holds; this class itself keeps just the chosen level and how many award rows
 * are unlocked. A reply passes through updateData first, because the unlocked rows are then
 * counted from the fresh `TodayMaxStepCount`. Ladders and the advancing trick also compare that
 * count with the one from before the request, to find a newly unlocked row. Vitality is calculated
 * here from the time of the last gain.
 */
#include "modules/expeditions/ministerRehearse/RehearseClimbMod.h"

#include "modules/expeditions/ministerRehearse/quality.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/regeneration.h"
#include "modules/timed/tableRows.h"
#include "scene/ministerRehearse/MinisterRehearseUi.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace ministerRehearse;

namespace {
// The replies to a ladder and to a trick, both of which takeScoreUpgrade handles, carry these
// awards.
const AwardFields ofScoreUpgrades{{{17005, 17006}, {"ScoreUpgrade.AwardList"}}};

void tell(const char* event, const Value& payload = {}) { eventManager().dispatchEvent(event, payload); }

// takeAwards comes first, as it adds `itemWardT` and `attributeT` to the reply that is then passed
// to the screen. An upgrade without awards still sends the event.
void takeScoreUpgrade(const Value& reply) {
    const Value upgrade = reply["ScoreUpgrade"];
    if (!upgrade) return;
    takeAwards(upgrade["AwardList"], reply, Shown::oneByOne);
    if (upgrade["AwardList"]) ministerRehearseUi().createRehearseBreakScoreGroup(reply);
    tell("update_minister_rehearse_top_base_bptitude");
}
}

// The rows are counted after updateData has stored the steps of this level. Which table of rows is
// counted depends on the level flag, not on the `level` passed here, so the two have to agree.
void RehearseClimbMod::getMinisterRehearseMapSceneData(Level level, Reply done) {
    send(17002, {{"LevelType", level}}, [this, level, done](const Value& reply) {
        ministerRehearseMod().updateData(reply, level);
        setRehearseProcessLock();
        done(reply);
    });
}

// Whether this is the first minister must be settled before sending, as the reply puts the new one
// into the role record.
void RehearseClimbMod::getMinisterRehearseChangeMinisterData(const Value& ministerId, Reply done) {
    const bool isFirst = role()["MinisterCfgId"].integer() == 0;
    send(17003, {{"MinisterCfgId", ministerId}}, [isFirst, done](const Value& reply) {
        ministerRehearseMod().updateData(reply);
        if (isFirst) tell("update_minister_rehearse_init_player");
        done(reply);
    });
}

// `before` is the number of unlocked rows at the time of sending. setRehearseProcessLock
// overwrites the count, so noteNewRow could not see a change without it.
void RehearseClimbMod::getMinisterRehearseSetLadder(Level level, std::int64_t length, Reply done) {
    const auto climbed = [this, level, done, before = state->unlocked](const Value& reply) {
        ministerRehearseMod().updateData(reply, level);
        takeScoreUpgrade(reply);
        tell("update_minister_ActiveValue_red");
        tell("update_minister_ActiveValue_scene_red");
        setRehearseProcessLock();
        noteNewRow(before);
        done(reply);
    };
    send(17005, {{"LadderLength", length}, {"StepCount", role()["CurStepCount"]}, {"LevelType", level}}, climbed,
        [this, level](const Value& refusal) { recoverFrom(refusal, level); });
}

// A run that is over is only announced. If the client is out of step and the server asks for a
// refresh, the level is loaded again, and the screens are told from the callback, when the new
// data are in place.
void RehearseClimbMod::recoverFrom(const Value& refusal, Level level) {
    constexpr int outOfStep = 100, runOver = 104, shownCheats = 3;
    if (refusal["Stat"] == runOver) tell("update_minister_rehearse_init_call_fail");
    if (refusal["Stat"] != outOfStep || refusal["Refresh"] != 1) return;
    getMinisterRehearseMapSceneData(level, [](const Value&) {
        tell("update_minister_rehearse_init_plat_func");
        tell("update_minister_rehearse_score");
        for (int number = 1; number <= shownCheats; number++) tell("update_minister_rehearse_cheat_data", number);
    });
}

// The history is emptied before updateData stores it, so that a replay does not count as a broken
// record.
void RehearseClimbMod::getMinisterRehearseReplay(Level level, Reply done) {
    send(17007, {{"LevelType", level}}, [level, done](const Value& reply) {
        reply.set("ExceedHistory", Value::table());
        ministerRehearseMod().updateData(reply, level);
        done(reply);
    });
}

Value RehearseClimbMod::getRehearseCheatItem() { return configTable("TcItemCrossRehearseCheat"); }

// A limit of 3 with 1 use noted leaves 2.
std::int64_t RehearseClimbMod::getRehearseCheatItemRemainTimes(int number) {
    return getRehearseCheatItem()[number]["UseLimit"].integer() - role()["CheatStat"][number].integer();
}

// Only the advancing trick can unlock a row or raise the score, so only it runs the steps that
// follow a climb. The count is renewed before noteNewRow compares it.
void RehearseClimbMod::getMinisterRehearseUseCheat(Level level, int number, Reply done) {
    send(17006, {{"ItemId", number}, {"LevelType", level}}, [=, this, before = state->unlocked](const Value& reply) {
        constexpr int advancing = 2, untold = 4;
        ministerRehearseMod().updateData(reply, level);
        takeLeft(reply["RemainItem"]);
        if (number != untold) tell("update_minister_rehearse_cheat_data", number);
        setRehearseProcessLock();
        if (number == advancing) {
            noteNewRow(before);
            takeScoreUpgrade(reply);
        }
        done(reply);
    });
}

std::int64_t RehearseClimbMod::getMinisterRehearsePowerMax() {
    return dataMod().getEnvCfg("CrossRehearseInitVit").integer(10);
}

// The clamp keeps a configured period of 0 or less from reaching the calculation in regained: it
// becomes 1 second. A missing one becomes 1800.
std::int64_t RehearseClimbMod::vitalityPeriod() {
    constexpr std::int64_t usual = 1800;
    return std::clamp<std::int64_t>(dataMod().getEnvCfg("CrossRehearseVitCd").integer(usual), 1, oneDay);
}

// Only calculates; storing is left to the caller. With a period of 1800, 4 points left, a last
// gain at 10000 and 2 gains due, the result is 6 points and 13600. The time moves by whole
// periods, not to the present, so the part of a period already waited still counts. Without a last
// gain nothing is due.
std::optional<RehearseClimbMod::Vitality> RehearseClimbMod::regained(const Value& ofRole) {
    const std::int64_t period = vitalityPeriod(), left = ofRole["VitData"]["Remaining"].integer(),
                       lastGain = momentOf(ofRole["LastRecoverVitTime"]);
    const std::int64_t gains =
        lastGain == 0 ? 0 : gainsDue(left, lastGain + period, {getMinisterRehearsePowerMax(), period, 1});
    return gains > 0 ? std::optional(Vitality{left + gains, lastGain + gains * period}) : std::nullopt;
}

// Both values belong together: points raised without moving the time would be granted again by the
// next calculation.
void RehearseClimbMod::setMinisterRehearseVit(std::int64_t remaining, const Value& lastGain) {
    role().make("VitData").set("Remaining", remaining);
    role().set("LastRecoverVitTime", lastGain);
}

void RehearseClimbMod::getMinisterRehearseBuyVitData(Reply done) {
    send(17004, {}, [done](const Value& reply) {
        ministerRehearseMod().updateData(reply);
        role().merge(picked(reply, {"BuyVitTimes", "VitData"}));
        if (reply["GameGold"]) roleMod().updateResource("Golds", reply["GameGold"]);
        done(reply);
    });
}

Value RehearseClimbMod::getRehearseProcessAward() const {
    const bool isAdvanced = state->level == MinisterRehearseMod::advanced;
    return joined({configTable(isAdvanced ? "TcCrossRehearseAdvancedProcessAward" : "TcCrossRehearseProcessAward")});
}

// A position without a row is never unlocked. Unlocked and claimed are independent, the latter
// being read from the ids in `ProcessAwardStat`.
RehearseClimbMod::ProcessStatus RehearseClimbMod::geRehearseAwardStaus(int index) const {
    const Value row = getRehearseProcessAward()[index];
    return {row && row["ProcessValue"].integer() <= role()["TodayMaxStepCount"].integer(),
        containsId(role()["ProcessAwardStat"], index)};
}

// With 30 steps already made, 30 gives 0, while 40 gives the row whose `ProcessValue` is exactly
// 40.
int RehearseClimbMod::getRehearseProcessFlagIndex(const Value& steps) const {
    if (steps.integer() <= role()["TodayMaxStepCount"].integer()) return 0;
    return positionOf(getRehearseProcessAward(), {{"ProcessValue", steps}});
}

// With rows at 10, 20 and 30 steps, 25 steps give 2. That number also serves as the position of
// the last unlocked row, which holds as long as the rows rise by `ProcessValue`.
void RehearseClimbMod::setRehearseProcessLock() {
    const std::int64_t steps = role()["TodayMaxStepCount"].integer();
    const auto isReached = [steps](const Value& row) { return row["ProcessValue"].integer() <= steps; };
    state->unlocked = filter(getRehearseProcessAward(), isReached).size();
}

// Must run after the count was renewed. If one climb goes from 1 row to 3, only the third is
// noted. The second test drops a count that names no row.
void RehearseClimbMod::noteNewRow(int unlockedBefore) {
    if (state->unlocked != unlockedBefore && geRehearseAwardStaus(state->unlocked).isUnlocked)
        state->justUnlocked = state->unlocked;
}

void RehearseClimbMod::getMinisterRehearseProcessWard(Level level, int index, Reply done) {
    send(17009, {{"ProcessId", index}, {"LevelType", level}}, [level, done](const Value& reply) {
        ministerRehearseMod().updateData(reply, level);
        takeAwards(reply["AwardList"], reply, Shown::merged);
        done(reply);
    });
}
