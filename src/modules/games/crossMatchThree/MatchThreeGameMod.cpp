/*
 * Keeps the state of the current game and carries it between the server, the local play and the
 * screens. A reply that opens a game goes through deal, which sets level, values, generator and
 * board together. Local play takes a copy from game() and hands it back through setGame. The
 * answer to a swap, or to a cheat item other than the first, is kept as checkData, and
 * checkResultMapData compares it with the local game before the server's values are taken. Scores,
 * status and awards are passed on to the event and the item module.
 */
#include "modules/games/crossMatchThree/MatchThreeGameMod.h"

#include "configs/CfgManager.h"
#include "enum/COMMON_ACTIVITY_STAGE.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "modules/games/crossMatchThree/grades.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "tools/firstOf.h"
#include "tools/savedFile.h"

#include <cstdio>

using namespace matchThree;

namespace {
// The numbers must match the requests below: 19804 swaps, 19805 uses a cheat item, 19806 settles
// one game and 19807 all open ones. The last reply holds a settlement for each level, hence the
// paths that begin with a star.
const AwardFields ofGames{{{19804, 19805}, {"ReachAwardList"}},
    {{19806}, {"ReachAwardList", "AwardList", "SeasonScore"}},
    {{19807}, {"*.ReachAwardList", "*.AwardList", "*.SeasonScore"}}};

constexpr const char* testDataFile = "测试数据.txt";

CrossMatchThreeMod& event() { return crossMatchThreeMod(); }

Value tutorial() { return cfgManager()["crossMatchThreeCfg"]["GUIDE"]; }

std::string tipKey(const Value& level) { return "NotCheatItemTips" + level.text(); }

void logFault(const char* type, const Value& sides = {}) {
    archiveMod().saveCostumeInfo(
        {{"ActionId", "19804"}, {"Type", type}, {"CostumeLog", sides ? Value(sides.json()) : Value()}});
}

// A settlement without a status leaves the known one in place.
void storeStatus(const Value& settlement, const Value& level) {
    event().setRoleData({{statusKey(level), firstOf({settlement["Status"], event().getRoleData()[statusKey(level)]})}});
}

void saveSettlementAwards(const Value& settlement) {
    if (!settlement.isTable()) return;
    itemMod().saveAwardList(settlement["ReachAwardList"]);
    // Done before the season score is joined on, so the award moved to the front stays there. The
    // settlement itself is changed, and listeners that get it later see the full list.
    MatchThreeAwardMod::bringDestinyToFront(settlement);
    settlement.set("AwardList", joined({settlement["AwardList"], settlement["SeasonScore"]}));
    itemMod().saveAwardList(settlement["AwardList"]);
}
}

// Changes are merged, so fields they do not name keep their values; an empty record clears them
// all. Some fields are mirrored into the role data, the status under a key made from the level in
// the changes or else the current one.
void MatchThreeGameMod::setGameData(const Value& changes) {
    if (changes.size() == 0) state->values = Value::table();
    mergeInto(state->values, changes);
    const Value mirrored = picked(changes, {"TotalScore", "HighestLevelCost", "HighestLevel"});
    mirrored.set(statusKey(firstOf({changes["LevelType"], state->level})), changes["Status"]);
    event().setRoleData(mirrored);
}

// Gives a copy: a move played on it has no effect here until setGame takes it back.
std::optional<Game> MatchThreeGameMod::game() const {
    if (!state->board) return std::nullopt;
    const Value values = state->values;
    return Game{.board = *state->board,
        .random = state->random,
        .score = values["Score"].integer(),
        .step = values["Step"].integer(),
        .leftStep = values["LeftStep"].integer()};
}

void MatchThreeGameMod::setGame(const Game& played) {
    state->board = played.board;
    state->random = played.random;
    setGameData(played.counts());
}

Rules MatchThreeGameMod::rules() const {
    // The backup exists just while the tutorial runs, so it also serves as the sign to use the
    // tutorial's own odds for new pieces.
    const bool isTutorial = bool(event().getLocalData()["_BackupData"]);
    return {{.rounds = isTutorial ? tutorial()["ElementProb"] : configTable("TcCrossClearanceElementProb"),
                .elements = configTable("TcCrossClearanceElement"),
                .bombRange = dataMod().getEnvCfg("CrossClearanceBlowElementRange"),
                .twoBombRange = dataMod().getEnvCfg("CrossClearanceTwoBlowElementRange")},
        state->values};
}

// The level comes first, because setGameData falls back on it for the status key. The values are
// emptied before the new ones are merged, so nothing of the last game shows through. A record
// without a chart leaves no board.
void MatchThreeGameMod::deal(const Value& values) {
    state->level = firstOf({values["LevelType"], state->level});
    setGameData(Value::table());
    setGameData(values);
    state->random.setLCRandomSeed(values["RandSeed"]);
    state->board = values["Chart"].isTable() ? std::optional(Board::of(values["Chart"])) : std::nullopt;
}

// Requests

void MatchThreeGameMod::requestSecondDialog(Opening opening) {
    // Emptied before the request goes out, so game() gives none until the answer has been dealt.
    setGameData(Value::table());
    clearBoard();
    const auto agreed = [this, opening](const Value& reply) {
        state->level = opening.level;
        deal(reply);
        // A new chart may show the tip again; one that is resumed keeps the mark that it was
        // shown.
        if (reply["IsNewChart"]) event().setLocalData(tipKey(opening.level), false);
        event().setRoleData(picked(reply, {"VitData"}));
        opening.listener(reply);
    };
    event().request(19802, {{"LevelType", opening.level}, {"Scene", opening.scene}}, agreed, {opening.failListener});
}

void MatchThreeGameMod::requestSwapChess(Coord a, Coord b, Reply failListener) {
    setGameData({{"LocalCrush", false}});
    // Dropped so that the answer to an earlier move cannot be checked against this one.
    state->checkData = {};
    const auto tellIfPlayed = [this](const char* what) {
        // Read when the answer arrives, not when the request is sent: the flag starts as false
        // above and has to be set in between for the event to be raised.
        if (state->values["LocalCrush"]) eventManager().dispatchEvent(answerEvent, {{"showFlag", false}, {what, true}});
    };
    const auto agreed = [this, tellIfPlayed](const Value& reply) {
        itemMod().saveAwardList(reply["ReachAwardList"]);
        // Stored before the event goes out, so that whoever hears it already finds the answer to
        // check against.
        state->checkData = reply.copy();
        tellIfPlayed("flashData");
    };
    const auto failed = [failListener, tellIfPlayed](const Value& refusal) {
        failListener(refusal);
        tellIfPlayed("resetGame");
        logFault("request is failed");
    };
    event().request(19804, {{"LevelType", state->level}, {"PointA", a.text()}, {"PointB", b.text()}}, agreed, {failed});
}

Value MatchThreeGameMod::cheatItems() { return cfgManager()["crossMatchThreeCfg"]["GAME_ENUM"]["CHEAT_ITEM"]; }

void MatchThreeGameMod::requestUseCheatItem(Cheat cheat) {
    // The refusal is told at once and empty, before any state has changed.
    if (event().judgeMinisterIsLegal()) return cheat.failListener({});
    state->checkData = {};
    const auto agreed = [this, cheat](const Value& reply) {
        itemMod().takeLeft(reply["LeftItemList"]);
        itemMod().saveAwardList(reply["ReachAwardList"]);
        // The first item brings a whole new board from the server, which replaces the one here.
        // The reply to any other item is kept for checkResultMapData, and the board stays
        // untouched.
        if (isSameId(cheat.itemId, cheatItems()[1]["item"][2])) {
            setGameData(reply);
            if (reply["Chart"].isTable()) state->board = Board::of(reply["Chart"]);
        } else {
            state->checkData = reply.copy();
        }
        cheat.listener(reply);
    };
    const Value fields = {{"LevelType", state->level}, {"ItemId", cheat.itemId}, {"ElementId", cheat.targetType}};
    if (cheat.coord) fields.set("Point", cheat.coord->text());
    event().request(19805, fields, agreed, {cheat.failListener});
}

void MatchThreeGameMod::requestSettleGame(const Value& level, Reply listener, Reply failListener) {
    if (event().judgeMinisterIsLegal()) return failListener({});
    state->checkData = {};
    const auto agreed = [this, listener](const Value& reply, const Value& sent) {
        if (const Value count = reply["ChartCount"]) event().setRoleData({{"MapCountStat", count}});
        // Falls back on the level that was sent, not on the current one, which may have changed
        // while the answer was on its way.
        storeStatus(reply, firstOf({reply["LevelType"], sent["LevelType"]}));
        saveSettlementAwards(reply);
        state->checkData = reply.copy();
        listener(reply);
    };
    event().request(19806, {{"LevelType", firstOf({level, state->level})}}, agreed, {failListener});
}

void MatchThreeGameMod::requestSettleGameForce(Reply done) {
    if (event().judgeMinisterIsLegal()) return;
    event().request(19807, {}, [this, done](const Value& reply) {
        Value last;
        // Both levels store their status, but the values keep just one settlement: with both
        // present, Advance comes second and wins.
        for (const auto& [name, level] : {std::pair("Normal", normalLevel), std::pair("Advance", highLevel)}) {
            if (reply[name].size() == 0) continue;
            last = reply[name];
            // Has to be in the settlement before setGameData runs, or its status would be stored
            // under the level chosen last.
            last.set("LevelType", level);
            storeStatus(last, level);
        }
        if (last) setGameData(last);
        if (const Value count = reply["ChartCount"]) event().setRoleData({{"MapCountStat", count}});
        event().route(reply);
        for (const char* name : {"Normal", "Advance"}) saveSettlementAwards(reply[name]);
        done(reply);
    });
}

bool MatchThreeGameMod::updateForceCal() const {
    return event().judgeActState().stage == COMMON_ACTIVITY_STAGE::DAILY_CLOSE &&
           (event().isGameOpen(normalLevel) || event().isGameOpen(highLevel));
}

// Compares the counts first and the pieces afterwards, so a difference in both is reported as
// scoreStepError. The state is changed at the end, once both agree; a mismatch is logged and
// leaves the game as it was.
std::optional<MatchThreeGameMod::RequestCode> MatchThreeGameMod::checkResultMapData(Value server, Value client) {
    const auto countsOf = [](const Value& values) { return picked(values, {"Score", "Step", "LeftStep"}); };
    server = tableOr(firstOf({server, state->checkData}));
    if (!client) client = countsOf(state->values);
    if (!countsOf(server).sameContent(countsOf(client))) {
        logFault("score or step is error", {{"ServerData", countsOf(server)}, {"ClientData", countsOf(client)}});
        return RequestCode::scoreStepError;
    }
    // A client record with counts alone is completed with the board kept here. If either side has
    // no chart, that counts as a map error.
    const Value chart = firstOf({client["Chart"], calChessMapData()});
    if (!chart || !server["Chart"] || Board::of(chart) != Board::of(server["Chart"])) {
        logFault("Map data is error", {{"ServerMap", server["Chart"]}, {"ClientMap", chart}});
        return RequestCode::mapError;
    }
    setGameData(server);
    return std::nullopt;
}

Value MatchThreeGameMod::checkShowTip(Value level) {
    const std::string key = tipKey(firstOf({level, state->level}));
    // The tip is due at exactly this number of moves left. Without the setting it is -1, which a
    // count of moves left does not reach.
    const std::int64_t tipStep = dataMod().getEnvCfg("CrossClearanceRemainStepTips").integer(-1);
    if (event().getLocalData()[key] || state->values["LeftStep"] != tipStep) return {};

    const double needed = topGrade()["NeedScore"].number(), score = state->values["Score"].number();
    const double percentShort = dataMod().getEnvCfg("CrossClearanceScoreScaleTips").number(10);
    // With 1000 points needed and 10 percent allowed, scores from 900 to 999 pass: 899 * 100 is
    // below 1000 * 90, and 1000 has already reached the grade.
    if (score * 100 < needed * (100 - percentShort) || score >= needed) return {};
    event().setLocalData(key, true);
    return Value::list({tipStep, topGrade()["Name"]});
}

void MatchThreeGameMod::replaceGuideData(bool restore) {
    const Value flags = event().getLocalData();
    if (!restore) {
        // Saved just once: a second start would otherwise replace the player's own game with the
        // tutorial's.
        if (!flags["_BackupData"]) flags.set("_BackupData", tableOr(state->values).json());
        // A copy is dealt, so that play does not write into the config.
        deal(tutorial()["GameData"].copy());
    } else if (const Value saved = flags.remove("_BackupData")) {
        // Clears the tutorial's level, which deal would keep if the saved values name none. The
        // board is built again from the saved chart, and the generator starts from the saved seed.
        clearChooseLv();
        deal(Value::parse(saved.text()));
    }
}

// For developers

void MatchThreeGameMod::printMap(const Value& chart) {
    for (const Value& row : chart.items()) std::puts(row.json().c_str());
}

// The board is not written on its own; reading back rebuilds it from the chart in the game values.
void MatchThreeGameMod::savaLocalTestData() const {
    const Value records = {{"ActivityData", event().getActivityData()}, {"RoleData", event().getRoleData()},
        {"CfgData", event().getCfgData()}, {"LocalData", event().getLocalData()}, {"GameData", state->values}};
    saveFile(testDataFile, records.json());
}

void MatchThreeGameMod::forceUseLocalTestData() {
    const Value records = readNewFile(testDataFile);
    if (!records) return;
    event().setActivityData(records["ActivityData"], true);
    event().setRoleData(records["RoleData"], true);
    event().setCfgData(records["CfgData"], true);
    // Emptied first, since a merge alone would leave flags that the file does not have.
    event().getLocalData().clear();
    event().getLocalData().merge(records["LocalData"]);
    // Comes last, because dealing writes into the role data, which must already be the one from
    // the file.
    deal(records["GameData"]);
}
