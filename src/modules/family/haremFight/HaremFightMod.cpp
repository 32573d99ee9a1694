/*
 * Answers what the player has passed, claimed and watched, from two role tables: battles for the
 * consorts and checkpoints for the branches beside the campaign. Both are loaded in init and
 * replaced as a whole by server replies, before the caller's callback runs, so that callback
 * already sees the new state. What was fought is taken from haremBattleMod, whose choice must
 * therefore still stand when a result is saved. Red dots for new consorts are separate and live in
 * the local archive.
 */
#include "modules/family/haremFight/HaremFightMod.h"

#include "enum/SCENE.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/PointId.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/HaremBattleMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Switches.h"

namespace {
Value checkpointRows() { return dataMod().getTcData("TcBranchDungeonNpc"); }

Value levelIdOf(const Value& sceneId, const Value& levelId) {
    const Value rows = filtered(dataMod().getTcData("TcDungeonLevel"), {{"SceneId", sceneId}, {"LevelId", levelId}});
    // If several rows match, the last one counts.
    return rows[rows.size()]["Id"];
}

// Once the campaign is won, its last level.
std::int64_t currentLevelId() {
    const PointId point = PointId::of(dungeonMod().getDungeonProgress());
    return levelIdOf(point.scene, point.level).integer(1);
}

Value newConsortMarks() {
    const Value ofRoles = archiveMod().getLocalData()["haremFightConcubineRed"];
    const std::string role = roleMod().getRid().text();
    // An entry that is set but is no table is replaced by an empty table and saved at once, so
    // that callers can look up consort ids in it.
    if (ofRoles[role] && !ofRoles[role].isTable()) {
        ofRoles.set(role, Value::table());
        archiveMod().save();
    }
    return ofRoles[role];
}
}

void HaremFightMod::init() {
    battles = dataMod().getRoleData("TbHaremFightRole");
    checkpoints = dataMod().getRoleData("TbBranchDungeonRole");
}

bool HaremFightMod::getHaremFightControl() const { return bool(dataMod().getRoleData("HaremFight")); }

Value HaremFightMod::getHaremFightLevelCfg(const Value& concubineId) const {
    return filtered(dataMod().getTcData("TcHaremFightLevel"), {{"ConcubineId", concubineId}});
}

Value HaremFightMod::getNextLevel(const Value& concubineId) const {
    const Value passed = getAwardCfg(concubineId).first;
    // Goes by the table's order and returns the first gap: with levels 1 and 3 passed, that is
    // level 2.
    for (const Value& row : getHaremFightLevelCfg(concubineId).items())
        if (!containsId(passed, row["LevelId"])) return row;
    return {};
}

Value HaremFightMod::recordsOf(const Value& concubineId) const {
    const Value records = filtered(battles, {{"ConcubineId", concubineId}});
    // The table may hold records of other roles, which must not count as the player's progress.
    records.removeIf([](const Value& record) { return !isSameId(record["RoleGuid"], roleMod().getRid()); });
    return records;
}

std::pair<Value, Value> HaremFightMod::getAwardCfg(const Value& concubineId) const {
    // The last record is the one that counts. Without a record both lists come back as empty
    // tables, so callers can search them unchecked.
    const Value records = recordsOf(concubineId), last = records[records.size()];
    return {tableOr(last["PassLevelList"]), tableOr(last["HadGetAwardList"])};
}

bool HaremFightMod::getAwardRedStatus(const Value& concubineId) const {
    for (const Value& record : recordsOf(concubineId).items())
        if (record["PassLevelList"].size() > record["HadGetAwardList"].size()) return true;
    return false;
}

bool HaremFightMod::getAllConcubineRedStatus(const Value& concubineId) const {
    const Value marks = newConsortMarks();
    if (concubineId) return bool(marks[concubineId]);
    // Marks are looked up by the consorts in the harem's list, so a mark for someone not in it
    // lights nothing.
    for (const Value& concubine : haremMod().getConcubineList().items())
        if (marks[concubine["CfgId"]]) return true;
    return false;
}

void HaremFightMod::clearNewConsortMarks() const {
    // With nothing to clear, the archive is not written.
    if (newConsortMarks().size() == 0) return;
    archiveMod().getLocalData()["haremFightConcubineRed"].set(roleMod().getRid().text(), {});
    archiveMod().save();
}

void HaremFightMod::savePassResult(Callback<> done, Reply failed) {
    const HaremBattleMod& battle = haremBattleMod();
    const auto agreed = [=, this](const Value& reply) {
        battles = reply["TbHaremFightRole"];
        done();
    };
    // The choice is read now, when the request is sent; changing the battle's record while the
    // reply is awaited does not alter what is saved.
    send(21801, {{"ConcubineId", battle.chosen("concubineId")}, {"PassLeveId", battle.chosen("levelId")}}, agreed,
        std::move(failed));
}

void HaremFightMod::getPassAwardList(const Value& concubineId, const Value& levelId, Callback<> done) {
    send(21802, {{"ConcubineId", concubineId}, {"LeveId", levelId}}, [=, this](const Value& reply) {
        battles = reply["TbHaremFightRole"];
        itemMod().receive(reply["Goods"]);
        done();
    });
}

Value HaremFightMod::getPassListOfPlay() const {
    const std::int64_t reached = currentLevelId();
    const Value ofBranch = Value::table(), current = Value::table();
    for (const Value& row : checkpointRows().items()) {
        // This relies on rows in ascending order of Id: the first one out of reach ends the
        // search.
        if (row["Id"].integer() > reached) break;
        // A later row replaces an earlier one of its branch. With 25 reached, rows 10 and 20 of
        // branch 1 and row 22 of branch 2 leave 20 and 22. The loop below stops at the first
        // branch without a row, so a position in the result is also the branch number.
        ofBranch.set(row["BranchId"].integer(), row);
    }
    while (const Value row = ofBranch[current.size() + 1]) current.push(row);
    return current;
}

Value HaremFightMod::getCheckPointCfgById(const Value& sceneId, const Value& levelId) const {
    return findRecord(checkpointRows(), {{"Id", levelIdOf(sceneId, levelId)}});
}

Value HaremFightMod::getCompleteListOfplay() const { return tableOr(checkpoints["PassLevelList"]); }

bool HaremFightMod::judgePassCompleted(const Value& checkpointId) const {
    return containsId(getCompleteListOfplay(), checkpointId);
}

bool HaremFightMod::isExitUnPassBranch() const {
    for (const Value& row : getPassListOfPlay().items())
        if (!judgePassCompleted(row["Id"])) return true;
    return false;
}

Value HaremFightMod::getHadWatchList() const { return tableOr(checkpoints["HadWatchList"]); }

Value HaremFightMod::getHavntWatchList() const {
    constexpr int branchesWithStory = 4;
    const Value waiting = Value::table(), current = getPassListOfPlay();
    // Under either condition no story waits, whatever has been passed.
    if (unlockMod().getSceneUnlockState(SCENE::HAREM).first || switches().i18n["CHECK_POINT_PUZZLE"]) return waiting;
    // Indexing by branch works because getPassListOfPlay leaves no gaps. A checkpoint waits if it
    // is passed and not yet in the watched list.
    for (int branch = 1; branch <= branchesWithStory; branch++)
        if (const Value id = current[branch]["Id"]; judgePassCompleted(id) && !containsId(getHadWatchList(), id))
            waiting.push(id);
    return waiting;
}

void HaremFightMod::branchDungeonSavePassResult(Reply done, Reply failed) {
    // Kept for the reply, so that the events name the checkpoint that was sent even if another has
    // been chosen since.
    const Value id = haremBattleMod().chosen("concubineId");    // which names the checkpoint there
    const auto agreed = [=, this](const Value& reply) {
        checkpoints = reply["TbBranchDungeonRole"];
        itemMod().saveAwardList(reply["Goods"]);
        // Listeners run after checkpoints and the awards are updated, but before done.
        eventManager().dispatchEvent("update_check_point_branch_" + id.text());
        eventManager().dispatchEvent("entrance_pass_" + id.text());
        eventManager().dispatchEvent("side_entrance_btn_red");
        done(reply);
    };
    send(11313, {{"Id", id}}, agreed, std::move(failed));
}

void HaremFightMod::saveBranchWacthList(Reply done) {
    // Reports everything that waits at this moment, as JSON text. Here done runs before the event.
    send(11314, {{"Ids", getHavntWatchList().json()}}, [=, this](const Value& reply) {
        checkpoints = reply["TbBranchDungeonRole"];
        done(reply);
        eventManager().dispatchEvent("side_entrance_btn_red");
    });
}
