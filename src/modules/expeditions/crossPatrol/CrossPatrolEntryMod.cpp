/*
 * Tells whether and how the player may take part, and leads into the patrol's scene and back.
 * Entering runs in steps: the tables, the main data, a sync if the record lists ministers, and the
 * scene last. A token held by the callbacks of these steps keeps a second entry from starting
 * meanwhile.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolEntryMod.h"

#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMemoMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTowerMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "tools/text.h"
#include "value/lists.h"

JoinLimit CrossPatrolEntryMod::getCrossPatrolCanJoinActivityLimit() const {
    return joinLimit(ACTIVITY_TYPE::CROSS_PATROL, {.level = 13, .ministers = 15});
}

std::string CrossPatrolEntryMod::getCrossPatrolActivityTips() const {
    constexpr int joiningNeeds = 10;
    const auto [level, ministers] = getCrossPatrolCanJoinActivityLimit();
    return extraStringGsub(
        crossPatrol::texts("TIPS")[joiningNeeds], {{"#{lv}#", roleMod().getRoleLvName(level)}, {"#{num}#", ministers}});
}

CrossPatrolEntryMod::JoinStatus CrossPatrolEntryMod::getCrossPatrolActivityJoinStatus() const {
    // The order of these checks decides the answer: a temporary alliance comes before everything
    // else, even a place on the roster.
    if (crossPatrolMod().getCrossPatrolIsTemp()) return {"join_temp_activity_popup", Standing::inTemporaryAlliance};
    const bool isOnRoster = bool(role()["JoinStatus"]);
    // Without a country the box is the same either way, but a player on the roster gets the code
    // `none`.
    if (role()["CountryId"].integer() == 0)
        return {"not_join_allies_popup", isOnRoster ? Standing::none : Standing::withoutAlliance};
    if (isOnRoster) return {"join_activity_popup", Standing::joined};
    return {"num_more_than_limit_can_not_join_popup", Standing::beyondLimit};
}

void CrossPatrolEntryMod::enterCrossPatrolScene(Callback<> entered) {
    constexpr int eventIsOver = 5;
    if (!crossPatrolMod().checkActivityExist())
        return toast(cfgManager().contents("CROSS_SIEGE_LORD")["POPUP_BOX_TXT"][eventIsOver].text());
    // A second call during an entry ends here, and its `entered` is not run.
    if (!entry.expired()) return;
    const auto underWay = std::make_shared<char>();
    entry = underWay;
    const auto goOn = [this, underWay, entered](const Value&) {
        // The sync's callback holds the token too, because this one may be gone before the server
        // answers.
        if (getCrossPatrolMinisterFightChangeFlag()) systemMinisterData([this, underWay](Value) { openScene(); });
        else openScene();
        entered();
    };
    withServerTables(22700, {}, [this, goOn] { getCrossPatrolMainData(goOn); });
}

void CrossPatrolEntryMod::openScene() {
    // Freed by hand, since the callback that led here still holds the token.
    entry.reset();
    if (!isInScene()) sceneManager().goTo(scene);    // or its way back would lead into itself
    // Asked again after the change of scene, so the event goes out only if the patrol's scene is
    // the current one.
    if (isInScene()) tell("cross_set_dialog_close");
}

void CrossPatrolEntryMod::exitCrossPatrolScene() {
    sceneManager().hideOverlay();
    sceneManager().back();
}

bool CrossPatrolEntryMod::isInScene() const { return sceneManager().current() == scene; }

void CrossPatrolEntryMod::getCrossPatrolMainData(Reply done) {
    send(22701, {}, [done](const Value& reply) {
        seasonMod().takeSecondStage(ACTIVITY_TYPE::CROSS_PATROL,
            {{"SecondAwardStatus", reply["SecondAwardStatus"]}, {"VitUseCount", reply["PatrolRole"]["VitUseCount"]}},
            "VitUseCount");
        // Comes before `takeReply`, while the record still has its values from before this reply.
        crossPatrolTowerMod().saveSurpassCrossPatrolTowerData();
        crossPatrolMod().takeReply(reply);
        // Stored under a name of its own, which the final ranking reads as its score.
        role().set("RankScore", reply["Score"]);
        crossPatrolMemoMod().setCrossPatrolLocalData("hasTeam", reply["HasTeam"]);
        // Picked from the record after the reply is taken, so that the alliance's fields are the
        // new ones.
        activity().set("AlliesData", picked(role(), {"CountryId", "AlliesId", "IsTemp"}));
        done(reply);
    });
}

// Only the server can tell all that has changed since it took the ministers, such as who has joined the court.
bool CrossPatrolEntryMod::getCrossPatrolMinisterFightChangeFlag() const { return role()["MinisterList"].size() > 0; }

void CrossPatrolEntryMod::getCrossPatrolDeployMinisterStandData(const Value& ministers, Reply done) {
    // The list travels as JSON text; without ministers an empty table is sent.
    sendAndTake(22703, {{"MinisterList", tableOr(ministers).json()}}, done);
}
