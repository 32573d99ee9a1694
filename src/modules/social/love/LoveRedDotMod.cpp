/*
 * Works out which entries of the couples' screens show a red dot. The answers draw on the login
 * flags held by loveMod, on the present state of the neighbouring love modules, and on dates in
 * the local archive. getLoveLoginRed answers by node name from the flags as they were sent, while
 * the other queries mix flags with live data, so a dot can still turn on or off after login. The
 * feast queries lead to getFeastHoldRedDot, which compares today with the date that
 * setFeastHoldRedDot stored.
 */
#include "modules/social/love/LoveRedDotMod.h"

#include "configs/CfgManager.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/love/LoveApplyMod.h"
#include "modules/social/love/LoveDemandMod.h"
#include "modules/social/love/LoveDivorceMod.h"
#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveTaskMod.h"
#include "tools/time.h"

using namespace loveCfg::APPLY_MENU_TYPE;
using namespace loveCfg::APPLY_TYPE;

namespace {
// Archive key. Below it come the role's id, then the couple's id, then the date of the last
// acknowledgement.
constexpr const char* invitations = "myLoveFeastHoldRecord";

bool isFlagged(const char* flag) { return loveMod().hasLoginFlag(flag); }

bool hasEntry(LoveApplyMod::List list, loveCfg::APPLY_TYPE::Type status) {
    for (const Value& entry : loveApplyMod().getList(list).items())
        if (LoveApplyMod::statusOf(list, entry) == status) return true;
    return false;
}
}

bool LoveRedDotMod::getLoveLoginRed(const std::string& node) {
    const Value flags = loveMod().getCoupleData("RedDotData");
    if (!flags) return false;
    if (node == "love_can_apply") return bool(flags["HasOnGoingWedding"]);
    if (node == "love_apply_record") return flags["HasNoHandleApplyRed"] || flags["HasOnGoingWedding"];
    // The flag alone does not light the dot: the live check has to agree at the moment of asking.
    if (node == "love_info")
        return (flags["HasNoHandleDivorceRed"] || flags["CoupleResultMessageRed"]) && getLoveInfoRedDot();
    if (node == "love_task") return bool(flags["HasNoReceiveTaskAwardRed"]);
    if (node == "love_feast") return hasFeastByLogin();
    // Falls through to false, so this node gives no dot here. The stored state is read by
    // getMyReleaseRedDot.
    if (node == "my_release") loveDemandMod().setMyReleaseStatus(!flags["NoSubmitDemandRed"]);
    return false;
}

bool LoveRedDotMod::getCanApplyRedDot() const {
    if (isFlagged("HasOnGoingWedding")) return true;
    // Pending ceremonies count only while the player has no partner yet; the flag above counts
    // regardless.
    return !loveMod().getHaveLove() &&
           (hasEntry(CAN_APPLY_INFO, CEREMONY) || loveApplyMod().getPendingApplication()["ApplyStatus"] == CEREMONY);
}

bool LoveRedDotMod::getLoveApplyRedDot() const {
    if (isFlagged("HasNoHandleApplyRed") || getCanApplyRedDot()) return true;
    // In the AIA_APPLY list an entry still at APPLYING lights the dot too, in the player's own
    // list only one at CEREMONY.
    return !loveMod().getHaveLove() &&
           (hasEntry(MY_APPLY, CEREMONY) || hasEntry(AIA_APPLY, CEREMONY) || hasEntry(AIA_APPLY, APPLYING));
}

bool LoveRedDotMod::getMyReleaseRedDot() const {
    return !loveMod().getHaveLove() && !loveDemandMod().getMyReleaseStatus() &&
           loveDemandMod().getLoveLocalPage() >= cfgManager()["loveConfig"]["RELEASE_PAGE"].integer();
}

bool LoveRedDotMod::getLoveInfoRedDot() const {
    if (isFlagged("HasNoHandleDivorceRed") || isFlagged("CoupleResultMessageRed")) return true;
    // No tip and a tip of kind NONE both mean no dot.
    const auto tip = loveDivorceMod().canCoupleTips(true);
    return tip && tip->kind != loveCfg::FEAST_LIFT_TIPS_TYPE::NONE;
}

bool LoveRedDotMod::getLoveTaskRedDot() const {
    return isFlagged("HasNoReceiveTaskAwardRed") || (loveMod().getHaveLove() && loveTaskMod().canClaim());
}

bool LoveRedDotMod::hasFeastByLogin() const {
    // NoFeastRed takes precedence: while it is set the other flag is not looked at, and the
    // invitation decides.
    return isFlagged("NoFeastRed") ? getFeastHoldRedDot() : isFlagged("HasNoCleanFeastRed");
}

bool LoveRedDotMod::getLoveFeastRedDot() const {
    // While either flag is set, the live feast data below is not consulted.
    if (isFlagged("NoFeastRed") || isFlagged("HasNoCleanFeastRed")) return hasFeastByLogin();
    if (!loveFeastMod().getIsMyFeast()) return false;
    const Value feast = loveFeastMod().getFeastRecord();
    // An existing feast asks for its settlement; without one the daily invitation applies.
    return feast.size() > 0 ? LoveFeastMod::awaitsSettlement(feast) : getFeastHoldRedDot();
}

bool LoveRedDotMod::getFeastHoldRedDot() const {
    // With no feast time recorded the month check is skipped and the stamp below decides.
    if (const Value last = loveMod().getCoupleRole()["LastOpenFeastTime"]; last && !checkTimeMonth(last)) return false;
    const Value stamps = archiveMod().getLocalData()[invitations][runtime().rid.text()];
    return !isTheSameDay(stamps[loveMod().getKnownCouple()["CoupleId"].text()], dataMod().getNowTime());
}

void LoveRedDotMod::setFeastHoldRedDot() {
    const Value held = loveMod().getCoupleRecord()["CoupleId"];
    // Falls back to the record inside the couple data when the couple record has no id.
    const Value coupleId = held ? held : loveMod().getCoupleData("CoupleRecord")["CoupleId"];
    // Nothing is stamped without a couple to key it by, or while a feast is on record.
    if (!coupleId || loveFeastMod().getFeastRecord().size() > 0) return;
    const Value stamps = archiveMod().getLocalData().make(invitations).make(runtime().rid.text());
    stamps.set(coupleId.text(), dateRecord(dataMod().getNowTime()));
    archiveMod().save();
}
