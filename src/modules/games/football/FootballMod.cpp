/*
 * Holds the event's record, the player's record and the consorts, and spreads each main reply over
 * the modules for matches, ranks and packets. What belongs to one login sits in `login` and is
 * emptied by `init`; the consorts and the screens' red flags sit in `kept`, which is cleared when
 * the event is forgotten. The way in runs from the server tables through the level check and the
 * main data to the scene, each step started by the one before.
 */
#include "modules/games/football/FootballMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballPacketMod.h"
#include "modules/games/football/FootballRankMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/FootballTrainMod.h"
#include "modules/games/football/stages.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/timed/tableRows.h"
#include "scene/SceneManager.h"

using namespace football;

namespace {
bool hasServerShop() { return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::CUJU::CUJU_SHOP); }

std::int64_t openLevel() { return dataMod().getEnvCfg("CrossSoccerOpenLv").integer(); }
}

void FootballMod::init() {
    login = {};
    const Value block = dataMod().getRoleData("CrossSoccerActivity");
    syncCrossSoccerActivity(block);
    // Without a block the flags would all compare unequal to 1 and go out, so the screens' copies
    // are left as they are.
    if (!block) return;
    setFootBallAllTeamRed(block["AllTeamRank"]);
    setFootBallDailyRed(block["DailyRed"]);
    setFootBallChampTeamRed(block["TeamRed"]);
}

void FootballMod::forgetEvent() {
    login = {};
    kept.clear();
}

void FootballMod::syncCrossSoccerActivity(const Value& block) {
    noteEvent(block["ActivityId"]);
    // Emptied before the merge, so that a field which the sync leaves out does not live on from
    // the earlier record.
    login.activity = Value::table();
    updateCrossSoccerActivity(block);
}

void FootballMod::updateData(const Value& reply) {
    updateCrossSoccerActivity(reply["SoccerActivity"]);
    // `setMatchDataFormat` empties its list first, so a reply without matches must not get there.
    // The members below are guarded for the same reason.
    if (reply["TodayMatchList"]) footballMatchMod().setMatchDataFormat(reply);
    footballRankMod().takeRankInfo(reply["RankInfo"]);
    // The role's fields go into the event's record as well, after the event's own, so they win
    // where both have a name.
    updateCrossSoccerActivity(reply["SoccerRoleInfo"]);
    updateConcubineInfoList(reply["BeautyInfoList"]);
    updateSoccerRoleInfo(reply["SoccerRoleInfo"]);
    // Replaces the whole record, whereas `updateTrainInfo` merges single fields into it.
    if (reply["TrainInfo"].isTable()) login.training = reply["TrainInfo"];
    footballRankMod().takeStandings(reply);
    footballPacketMod().takePackets(reply);
    if (reply["MemberList"]) footballMatchMod().setMemberInfo(reply["MemberList"]);
}

void FootballMod::updateSoccerRoleInfo(const Value& fields) {
    login.role.merge(tableOr(fields));
    seasonMod().takeSecondStage(activityType, fields, "TotalScore");
}

void FootballMod::updateTrainInfo(const Value& fields) {
    if (fields.isTable()) mergeInto(login.training, fields);
}

Value FootballMod::getConcubineInfoList(const Value& consortId) const {
    return consortId ? findRecord(kept->consorts, {{"CfgId", consortId}}) : kept->consorts;
}

void FootballMod::updateConcubineInfoList(const Value& consorts) {
    // A reply without the list leaves the known consorts in place.
    if (consorts.isTable()) kept->consorts = consorts;
}

Value FootballMod::getCrossSoccerTeamCfgWithTeamId(const Value& teamId) {
    return configRow("TcCrossSoccerTeam", {{"TeamId", teamId}});
}

Value FootballMod::getSoccerPlayerCfgWithPlayId(const Value& playId) {
    return configRow("TcCrossSoccerPlay", {{"PlayId", playId}});
}

Value FootballMod::getSoccerCheerCfg(const Value& cheerId) {
    return configRow("TcCrossSoccerCheer", {{"Id", cheerId}});
}

Value FootballMod::getCrossFootballTbData(const char* name) {
    // `name` matters only with the server's shop; without it the answer is the shop table,
    // whatever was asked for.
    return hasServerShop() ? tableOr(serverTbDataMod().getServerTbDataWithTbName(name))
                           : configTable("TcCrossSoccerShop");
}

bool FootballMod::checkShowFootballJoinBox() {
    // Below the level the flag is set and read again in the next line, so the answer is false and
    // stays so until the next login, even if the level is reached meanwhile.
    if (!checkActivityQualification()) setFootballTipsBoxFlag(true);
    return !getLocalFlagDataVale("footballJoinBoxFlag") && getSoccerBtnStage() == ButtonStage::training;
}

bool FootballMod::checkSoccerActivityExist() const { return getSoccerBtnStage() != ButtonStage::none; }

bool FootballMod::checkActivityInProgress() const {
    return checkSoccerActivityExist() && getActivityStage() == Stage::running;
}

bool FootballMod::checkActivityInAward() const {
    return checkSoccerActivityExist() && getActivityStage() == Stage::awards;
}

bool FootballMod::getSoccerBtnRedPointStatus() const {
    if (getActivityStage() == Stage::none || !checkActivityQualification()) return false;
    // Only a value of exactly 1 lights a flag; a missing one counts as off. `PartRed` has to fall
    // in training time too.
    const auto isOn = [this](const char* flag) { return login.activity[flag] == 1; };
    return isOn("AllTeamRank") || isOn("TeamRed") || isOn("DailyRed") || (isOn("PartRed") && isTrainingTime()) ||
           footballTrainMod().getEntranceRedPointStatus() || isOn("SeasonSecondRed");
}

bool FootballMod::checkActivityQualification() { return roleMod().getRoleInfo("RoleLv").integer() >= openLevel(); }

void FootballMod::goToMainScene(Callback<> entered) {
    if (entering.isOpen()) return;
    const Reply loaded = entering.answer([entered](const Value&) {
        // The player may be in the scene already; then it is not opened anew, but `entered` still
        // runs.
        if (sceneManager().current() != scene) sceneManager().goTo(scene);
        entered();
    });
    askCrossFootballTbData([this, loaded] {
        // The level is checked only after the tables have come. Below it the main data is not
        // requested, and a hint names the rank needed.
        if (checkActivityQualification()) return getSceneData(loaded);
        toast(
            "FOOTBALL", "NO_QUALIFICATION_TIP", {{"#{lv}#", configTable("TcRoleUpgrade")[openLevel()]["Name"].text()}});
    });
}

void FootballMod::askCrossFootballTbData(Callback<> done) {
    // Without the server's shop there is nothing to fetch, and `done` runs within this call.
    if (hasServerShop()) withServerTables(16835, login.activity["TemplateId"], std::move(done));
    else done();
}

void FootballMod::getSceneData(Reply done) {
    send(16801, {}, [this, done](const Value& reply) {
        updateData(reply);
        // Has to follow `updateData`, which could light the flag again from the same reply.
        login.activity.set("PartRed", 0);
        if (reply["SoccerActivity"]) footballRankMod().keepDevoteRank(reply);
        if (reply["SoccerRoleInfo"]["SoccerScore"] == 0) footballShopMod().clearShopRed();
        done(reply);
    });
}
