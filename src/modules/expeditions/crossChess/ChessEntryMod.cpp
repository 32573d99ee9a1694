/*
 * Brings the player into the climb, on to the fight and out again. Entering fetches the scene
 * data, starts the visit's records anew, applies the reply and then changes the scene. `preScene`
 * marks a visit as running and remembers where leaving returns to. Both ways in share one request
 * slot, so neither starts while the other waits for its answer.
 */
#include "modules/expeditions/crossChess/ChessEntryMod.h"

#include "modules/expeditions/crossChess/ChessAwardMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"

void ChessEntryMod::enterCrossChessScene(Callback<> entering, const Value& teamFlag, const Value& gotoTeamFlag) {
    if (entry.isOpen()) return;
    getCrossChessSceneData(entry.answer([this, entering, teamFlag, gotoTeamFlag](const Value&) {
        arrive(entering, {{"teamFlag", teamFlag}, {"gotoTeamFlag", gotoTeamFlag}});
    }));
}

void ChessEntryMod::arrive(const Callback<>& entering, const Value& params) {
    const std::int64_t now = dataMod().getNowTime();
    // Checked after the reply, whose activity data has been applied by then. The second of
    // `AwardEndTime` itself is already too late.
    if (now >= dateToSec(crossChessMod().getActivityInfo()["AwardEndTime"]))
        return toast("CROSS_CHESS", "ACTIVITY_END");
    setChessEnterActivityTime(now);
    // Entering again during a visit keeps the first `preScene`; otherwise leaving could lead back
    // into the climb.
    if (CrossChessMod::Visit& visit = crossChessMod().visit(); !visit.preScene) {
        visit.preScene = sceneManager().current();
        visit.reds = Value::table();
    }
    entering();
    sceneManager().goTo(scene, params);
}

void ChessEntryMod::enterCrossChessFightScene(const Value& params, Callback<> entered) {
    if (!isVisiting() || entry.isOpen()) return;
    getCrossChessFightData(entry.answer([params, entered](const Value&) {
        // Asked a second time because the player may have left while the request was under way.
        if (!isVisiting()) return;
        sceneManager().goTo(fightScene, params);
        entered();
    }));
}

void ChessEntryMod::exitCrossChessScene() {
    const std::string target = crossChessMod().visit().preScene.value_or(sceneManager().previous());
    tell("ui_cross_chess_activity_end");
    crossChessMod().clean();
    if (sceneManager().current() != target) sceneManager().goTo(target);
}

void ChessEntryMod::getCrossChessSceneData(Reply done, Reply failed) {
    if (!eventId()) return failed({});
    const auto take = [done](const Value& reply) {
        CrossChessMod::Visit& visit = crossChessMod().visit();
        // Emptied before applyChessReply, so that nothing from an earlier visit mixes with the new
        // data.
        visit.role = Value::table();
        visit.affair = Value::table();
        visit.ranks = {{"RoleRankInfo", reply["RankInfo"]}};
        tell("cross_chess_update_enter_btn_rank", reply["RankInfo"]["Rank"]);
        crossChessMod().applyChessReply(reply);
        if (const Value info = reply["ActivityInfo"]) chessAwardMod().setRankAwardData(info);
        done(reply);
    };
    send(16550, {}, take, failed);
}

void ChessEntryMod::setChessEnterActivityTime(std::int64_t time) {
    // Times of 0, 100 and 200 in turn leave 100; a later 0 clears it for the next entry.
    if (time <= 0 || *enterTime == 0) *enterTime = time;
}
