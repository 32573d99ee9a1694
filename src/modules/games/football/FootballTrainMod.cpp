/*
 * Runs the training of consorts: it reads the state of the current run, refills training power
 * over time, and sends the requests to play, sweep, end or buy. The run lives in the shared train
 * info and the player's numbers in his role record, so this class keeps no state of its own.
 * Replies to playing, sweeping and ending go through `takeTraining`, which updates both records,
 * saves the awards and watches for a newly opened shop level.
 */
#include "modules/games/football/FootballTrainMod.h"

#include "enum/FOOTBALL_TRAIN_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/stages.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/regeneration.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/time.h"

namespace {
// The three requests whose replies carry a training award, all in the same place.
const AwardFields ofTraining{{{16803, 16804, 16811}, {"SoccerTrainAward.AwardList"}}};

Value setting(const char* name) { return dataMod().getEnvCfg(name); }

void takeRecords(const Value& reply) {
    footballMod().updateTrainInfo(reply["TrainInfo"]);
    footballMod().updateSoccerRoleInfo(reply["SoccerRoleInfo"]);
}
}

Value FootballTrainMod::getTrainGameTotalNodeNum() { return setting("CrossSoccerTrainEndNode"); }

// Node 0 means that the run has not started; the first node is then the one ahead.
std::int64_t FootballTrainMod::getNowTrainNode() const {
    const std::int64_t node = training()["TrainNode"].integer();
    return node == 0 ? 1 : node;
}

std::int64_t FootballTrainMod::getTrainGameMaxHp(std::int64_t node) {
    return setting("CrossSoccerTrainInitHp")[node].integer();
}

football::Course FootballTrainMod::getCourse() {
    // The number of nodes from the settings is held between 1 and this bound, and `getRun` in turn
    // holds the current node between 0 and that number.
    constexpr int mostNodes = 50;
    return {getTrainGameTotalNodeNum().within(1, mostNodes), [](int node) { return int(getTrainGameMaxHp(node)); }};
}

football::TrainingRun FootballTrainMod::getRun() const {
    const Value record = training();
    const football::Course course = getCourse();
    return {course, record["TrainNode"].within(0, course.nodes), int(getTrainGameHp().integer()),
        std::uint32_t(record["TrainSeed"].integer())};
}

Value FootballTrainMod::getAwardOfNode(Kind kind) {
    return configRow("TcCrossSoccerTrainAward", {{"TrainType", trainTypeOf(kind)}})["AwardList"];
}

std::int64_t FootballTrainMod::getMaxSweepNum(Kind kind) {
    return setting(kind == normal ? "CrossSoccerNormalSweepMaxNum" : "CrossSoccerItemSweepMaxNum").integer();
}

std::int64_t FootballTrainMod::getRemainSweepNum(Kind kind) const {
    return getMaxSweepNum(kind) - role()[kind == normal ? "TrainSweepNum" : "TrainItemSweepNum"].integer();
}

// The setting is in minutes: the default of 30 gives 1800 seconds.
std::int64_t FootballTrainMod::getSoccerPowerCD() { return saturated(setting("CrossSoccerPowerCD").number(30) * 60); }

std::int64_t FootballTrainMod::getSoccerPowerAuthReply() { return setting("CrossSoccerPowerAuthReply").integer(1); }

std::int64_t FootballTrainMod::getSoccerPowerMax() { return setting("CrossSoccerPowerMax").integer(5); }

// The player's own date comes first, and the event's stands in until he has one.
std::int64_t FootballTrainMod::nextPowerAt() const {
    return dateToSec(firstOf({role()["LastRefreshTrainTime"], activity()["LastRefreshTrainTime"]})) +
           getSoccerPowerCD();
}

// A missing `TrainNum` counts as full power. Gains are written into the player's record, so that
// the next call does not count them again.
std::int64_t FootballTrainMod::getFootballTrainPower() const {
    const Value player = role(), event = activity();
    const auto known = [&](const char* field) { return firstOf({player[field], event[field]}); };
    const Regeneration rule{getSoccerPowerMax(), getSoccerPowerCD(), getSoccerPowerAuthReply(), true};
    const std::int64_t power = known("TrainNum").integer(rule.full), last = dateToSec(known("LastRefreshTrainTime"));
    const std::int64_t gains = gainsDue(power, last + rule.period, rule);
    if (gains == 0) return power;
    const std::int64_t refilled = std::min(rule.full, power + gains * rule.gain);
    // The date moves by whole periods, not to the present, so a period already begun is not lost.
    // With a period of 1800 s, a gain of 1, power 2 and the last refresh 4000 s ago, two gains
    // make 4 and move the date by 3600 s; the other 400 s count towards the next gain.
    player.merge({{"TrainNum", refilled}, {"LastRefreshTrainTime", secToDate(last + gains * rule.period)}});
    return refilled;
}

bool FootballTrainMod::getEntranceRedPointStatus() const {
    return football::isTrainingTime() && getFootballTrainPower() >= getSoccerPowerMax();
}

// The price is the count in the first row that is paid in game gold; none if there is no such row.
Value FootballTrainMod::getBuySoccerPowerNeedGoldNum() {
    for (const Value& row : configTable("TcCrossSoccerTrainAward").items())
        if (row["ConsumeItem"][1] == ITEMTYPE::GAME_GOLD) return row["ConsumeItem"][3];
    return {};
}

Value FootballTrainMod::getItemTrainNeedItemInfo() {
    return configRow("TcCrossSoccerTrainAward", {{"TrainType", trainTypeOf(withItem)}})["ConsumeItem"];
}

FootballTrainMod::Lack FootballTrainMod::checkTrainResEmpty(Kind kind) const {
    if (kind == normal) return getFootballTrainPower() <= 0 ? Lack::power : Lack::nothing;
    return itemMod().holds(getItemTrainNeedItemInfo(), itemsId()) ? Lack::nothing : Lack::item;
}

void FootballTrainMod::handleGetItemLeftInSoccerRoleInfo(const Value& block) const {
    // Removed from the block, so it must run before `takeTraining` hands the same block on to the
    // player's record.
    if (block["ItemLeft"]) takeLeft(block.remove("ItemLeft"));
}

void FootballTrainMod::takeTraining(const Value& reply) const {
    // The records have to be updated inside the callback, because the shop's level follows from
    // the score in them.
    const bool openedLevel = footballShopMod().opensLevel([&] { takeRecords(reply); });
    const Value award = reply["SoccerTrainAward"];
    // A reply without an award has still updated the records.
    if (!award.isTable()) return;
    itemMod().saveAwardList(award["AwardList"], itemsId());
    if (!openedLevel) return;
    // `award` is part of the reply, so the caller's `done` and the listeners see the flag too.
    award.set("UnlockShopFlag", true);
    footballShopMod().lightShopRed();
}

void FootballTrainMod::getSoccerTrainData(Reply done) {
    send(16802, {}, [done](const Value& reply) {
        takeRecords(reply);
        done(reply);
    });
}

void FootballTrainMod::trainPlayer(Kind kind, const Value& outcome, const Value& timeLeft, Reply done) {
    // The raw node, not `getNowTrainNode`: 0 is what marks the request as the start of a run.
    const std::int64_t node = training()["TrainNode"].integer();
    const auto agreed = [this, outcome, done](const Value& reply) {
        handleGetItemLeftInSoccerRoleInfo(reply["SoccerRoleInfo"]);
        takeTraining(reply);
        reply.set("TimeoutFlag", outcome == FOOTBALL_TRAIN_STATUS::TIMEOUT);
        done(reply);
        tell("football_train_player", reply);
    };
    // If the request fails, the event is told but `done` is not called.
    send(16803,
        {{"NpcId", training()["TrainNpcId"]}, {"TrainNode", node}, {"TrainType", trainTypeOf(kind)},
            {"TrainStatus", outcome}, {"TimeLeft", timeLeft}, {"IsStart", int(node == 0)}},
        agreed, [](const Value&) { tell("football_train_player_server_error"); });
}

void FootballTrainMod::sweepTrainPlayer(Kind kind, Reply done) {
    const Value award = getSweepAwardInfo(kind);
    // With no award prepared nothing is sent, and `done` is not called either.
    if (award.size() == 0) return;
    send(16804, {{"NpcId", award["NpcId"]}, {"SweepStatus", trainTypeOf(kind)}}, [this, done](const Value& reply) {
        handleGetItemLeftInSoccerRoleInfo(reply["SoccerRoleInfo"]);
        takeTraining(reply);
        tell("football_sweep_train_player", reply);
        done(reply);
    });
}

void FootballTrainMod::endTrainGame(Reply done) {
    send(16811, {}, [this, done](const Value& reply) {
        // The consort is noted before `takeTraining`, which updates the train info and with it
        // possibly `TrainNpcId`.
        if (const Value award = reply["SoccerTrainAward"]; award.isTable())
            award.set("OldNpcId", training()["TrainNpcId"]);
        takeTraining(reply);
        done(reply);
        tell("football_end_train_game", reply);
    });
}

void FootballTrainMod::selectTrainConcubine(const Value& consortId, Reply done) {
    send(16812, {{"NpcId", consortId}}, [done](const Value& reply) {
        footballMod().updateTrainInfo(reply["TrainInfo"]);
        tell("football_train_select_concubine", reply);
        done(reply);
    });
}

void FootballTrainMod::footBallBuyTrainTime(Reply done) {
    send(16810, {}, [this, done](const Value& reply) {
        footballMod().updateSoccerRoleInfo(reply["SoccerRoleInfo"]);
        // Here the first entry of `ItemLeft` is taken, while training replies hand it over whole.
        takeLeft(reply["SoccerRoleInfo"]["ItemLeft"][1]);
        done(reply);
    });
}
