/*
 * Holds what the role data and later replies tell of the player's dragon emperors: their records
 * and skills, named reply data, red marks and the flags of this login. Everything in login is
 * dropped and filled again by init, and the request, legend and study modules read or change it
 * through the methods here. The button's red mark joins the server's ShowRed with marks checked
 * locally, for which DragonEmperorStudyMod is asked whether a study has ended. The daily flags
 * live in the local archive instead, so init does not clear them.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/dragonEmperor/DragonEmperorStudyMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/SceneManager.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr const char *dayFlags = "DragonEmperor", *ofNoEvent = "0";
}

void DragonEmperorMod::init() {
    login = {};
    // Without role data this is an empty table, so that setDragonEmperor and setSkill still have
    // something to write into.
    login.block = tableOr(dataMod().getRoleData("DragonEmperorData"));
    login.red.set("ShowRed", dataMod().getRoleData("DragonEmperorRed")["ShowRed"]);
    hear("__login", onLogin);
}

Value DragonEmperorMod::getDragonEmperorData() const { return tableOr(login.block["DragonEmperorList"]); }

Value DragonEmperorMod::getDragonEmperorSkill() const { return tableOr(login.block["DragonEmperorSkill"]); }

Value DragonEmperorMod::getSingleDragonEmperorData(const Value& ministerId) const {
    return findRecord(getDragonEmperorData(), {{"MinisterId", ministerId}});
}

Value DragonEmperorMod::getSingleDragonEmperorSkillData(const Value& ministerId, const Value& skillId) const {
    return findRecord(getDragonEmperorSkill(), {{"MinisterId", ministerId}, {"SkillId", skillId}});
}

Value DragonEmperorMod::getDragonEmperorListData(const Value& ministerId) const {
    const Value emperor = getSingleDragonEmperorData(ministerId);
    return emperor["SeatId"].integer() != 0 ? emperor : Value();
}

void DragonEmperorMod::setDragonEmperor(const Value& ministerId, const Value& emperor, bool mayBeNew) {
    const Value emperors = login.block.make("DragonEmperorList");
    // Positions count from 1, and 0 means not found. Unless mayBeNew is set, an emperor who is not
    // in the list is dropped silently.
    if (const int at = positionOf(emperors, {{"MinisterId", ministerId}})) emperors.set(at, emperor);
    else if (mayBeNew) emperors.push(emperor);
}

void DragonEmperorMod::setSkill(const Value& skillId, const Value& skill) {
    const Value skills = login.block.make("DragonEmperorSkill");
    if (const int at = positionOf(skills, {{"SkillId", skillId}})) skills.set(at, skill);
    else skills.push(skill);
}

Value DragonEmperorMod::getSortDragonEmperorSkillCfg(const Value& ministerId) {
    const std::string id = ministerId.text();
    // The rows are grouped by skill at the first request and kept until the next login. Within a
    // skill they keep the order of the configuration table. A minister without rows leaves nothing
    // behind, so he is looked up again each time.
    if (!login.skillRows[id])
        for (Value row : filtered(dataMod().getTcData("TcDragonEmperorSkillLv"), {{"MinisterId", ministerId}}).items())
            login.skillRows.make(id).make(row["SkillId"].text()).push(row);
    return login.skillRows[id];
}

bool DragonEmperorMod::checkDragonEmperorIsOpen() const {
    constexpr auto entrance = VERSION_UNLOCK_FREATURE::DRAGON_EMPEROR::DRAGON_EMPEROR_ENTER;
    return versionUnlockMod().getVersionUnlockState(entrance) && checkDragonEmperorOpenStatus();
}

bool DragonEmperorMod::getDragonEmperorWorshipAble() const {
    return login.role["WorshipAble"] || getDragonEmperorCount();
}

// One ranking with an entry is enough for false. Before any rankings have been stored there is
// nothing to loop over, and the answer is true.
bool DragonEmperorMod::getDragonEmperorCount() const {
    for (Value rank : login.role["RankDataDict"].items())
        if (rank.size() > 0) return false;
    return true;
}

void DragonEmperorMod::syncDragonEmperorRed(const Value& block) {
    // A reply without this block says nothing about the mark, so the old one stays and no event is
    // sent.
    if (!block) return;
    login.red.set("ShowRed", block["ShowRed"]);
    eventManager().dispatchEvent("ui_update_dragon_emperor_btn_point");
}

Value DragonEmperorMod::getDragonEmperorRedData(Key name) const {
    const Value mark = login.red[name];
    // A mark that is false comes back as none, just like one that was never set.
    return mark ? mark : Value();
}

bool DragonEmperorMod::isStudyOver() const {
    // The local check notices a study that ends while the player is online, when no reply has
    // brought a mark.
    return login.red["StudyAwardRed"] || dragonEmperorStudyMod().checkCurrentCanTakeStudyAward();
}

// ShowRed must not be read here: renewDragonEmperorRedPoint stores this result in it, and a mark
// once lit would then keep itself lit.
bool DragonEmperorMod::hasNews() const {
    const Value& red = login.red;
    if (isStudyOver() || red["AvailableSeatRed"] || red["AchieveRed"] || login.role["WorshipAble"]) return true;
    for (Value legend : red["LegendTaskRed"].items())
        if (legend) return true;
    return false;
}

void DragonEmperorMod::setTodayLocalData(bool on, Key name) const {
    const Value flags = archiveMod().getLocalData().make(dayFlags).make(roleMod().getRid().text()).make(ofNoEvent);
    // The date is stored rather than a plain true, so the flag lapses by itself the next day. It
    // is kept under the role's id, so roles that share an archive do not share flags.
    flags.set(name, on ? dateRecord(dataMod().getNowTime()) : Value());
    archiveMod().save();
}

bool DragonEmperorMod::checkTodayLocalData(Key name) const {
    return !isToday(archiveMod().getLocalData()[dayFlags][roleMod().getRid().text()][ofNoEvent][name]);
}

void DragonEmperorMod::leaveDragonEmperorMainScene(Callback<> left) const {
    sceneManager().goTo("scene.placeMap.placeMapScene", {}, left);
}
