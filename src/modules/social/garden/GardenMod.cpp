/*
 * Holds the opening times, tables and consorts' states of the garden, and answers when it is open
 * and who can be sent. openGarden must come first in a login: it creates `times`, without which
 * updateGarden returns at once. An update then replaces just the fields that its data bring and
 * tells the screens.
 */
#include "modules/social/garden/GardenMod.h"

#include "configs/CfgManager.h"
#include "enum/SCENE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/unlock/UnlockMod.h"
#include "modules/timed/StageWindow.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

void GardenMod::openGarden(const Value& data) {
    login.times = Value::table();
    updateGarden(data);
}

void GardenMod::updateGarden(const Value& data) {
    if (!login.times) return;
    // Ends what was waiting on the former state, so that a background refresh still on its way
    // cannot overwrite this newer one.
    sinceUpdate.renew();
    login.times.merge(picked(data, {"StartTime", "EndTime"}));
    if (const Value tables = data["ImperialGardenData"]) login.tables = tables;
    if (const Value consorts = data["RoleImperialGardenStatus"]) *login.consorts = consorts;
    kept->lists.merge(picked(data,
        {"RoleImperialGardenSelf", "RoleImperialGardenAll", "ImperialGardenRecordSelf", "ImperialGardenRecordAll"}));
    eventManager().dispatchEvent("garden_info_update");
}

bool GardenMod::checkCanEnterGarden() {
    constexpr int locked = 4;
    const bool isUnlocked = unlockMod().getSceneUnlockState(SCENE::GARDEN).first;
    if (!isUnlocked) toast(cfgManager().contents("GARDEN")["TIP"][locked].text());
    return isUnlocked;
}

bool GardenMod::checkGardenAlreadyOpen() {
    constexpr const char* name = "ImperialGardenOpenDate";
    const Value opening = firstOf({dataMod().getRoleData(name), dataMod().getTbData()[name]});
    // Without a date in either place the garden counts as not opened.
    return opening && dateToSec(opening) < dataMod().getNowTime();
}

bool GardenMod::checkAcitvityOpen() const { return isNowBetween(getActivityStartTime(), getActivityEndTime()); }

bool GardenMod::isIn(const char* list, const Value& id) const { return containsId((*login.consorts)[list], id); }

bool GardenMod::checkConcubineCanDispatch(const Value& id) const {
    return !isIn("DispatchConcubineList", id) && !checkConcubineInCompete(id);
}

// The consort must have been sent, have left the contest and not be in RecoverConcubineList, which
// bars a second recovery.
bool GardenMod::checkConcubineCanRecover(const Value& id) const {
    return isIn("DispatchConcubineList", id) && !checkConcubineInCompete(id) && !isIn("RecoverConcubineList", id);
}

Value GardenMod::getTitledConcubines() {
    // A Title of 2 passes, a Title of 1 does not.
    constexpr int lowestTitle = 2;
    return filter(
        haremMod().getConcubineList(), [](const Value& one) { return one["Title"].integer() >= lowestTitle; });
}

bool GardenMod::checkHaveNotDispatchConcubine() const {
    for (const Value& concubine : getTitledConcubines().items())
        if (checkConcubineCanDispatch(concubine["CfgId"])) return true;
    return false;
}

// A consort who could be recovered counts as usable too, so this can be true when
// checkHaveNotDispatchConcubine is false.
bool GardenMod::checkHasCanUseConcubine() const {
    for (const Value& concubine : getTitledConcubines().items())
        if (checkConcubineCanRecover(concubine["CfgId"])) return true;
    return checkHaveNotDispatchConcubine();
}

// 0.1 stands in where the setting gives no number.
double GardenMod::getAlliancePercent() { return dataMod().getEnvCfg("ImperialGardenAllianceBuff").number(0.1); }

Value GardenMod::getGardenRankScoreCfg(const Value& rank) {
    return findRecord(dataMod().getTcData("TcImperialGardenRankScore"), {{"Rank", rank}});
}

std::int64_t GardenMod::getGardenScore() {
    return dataMod().getRoleData("TbRoleImperialGardenStatus")["Score"].integer();
}

// In the login record, where the tasks read it.
void GardenMod::addGardenScore(const Value& amount) {
    // `make` provides the record if the login brought none, so that a first score has somewhere to
    // go.
    dataMod().getTbData()["RoleData"].make("TbRoleImperialGardenStatus").add("Score", amount.integer());
}
