#include "modules/social/love/LoveMod.h"

#include "configs/CfgManager.h"
#include "enum/OTHER.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "enum/loveCfg.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/love/LoveApplyMod.h"
#include "modules/social/love/LoveDemandMod.h"
#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/SecretFriendMod.h"
#include "modules/social/love/entries.h"
#include "tools/time.h"

namespace COUPLE_STATUS = loveCfg::COUPLE_STATUS;

namespace {
constexpr const char* blockName = "CrossCouple";

Value roleData() { return tableOr(dataMod().getTbData()["RoleData"]); }

Value partedCouple(const Value& record) {
    return record["CoupleStatus"].integer() >= COUPLE_STATUS::DIVORCED ? record["CoupleId"] : Value();
}
}

Value love::partnerAmong(const Value& roleIds) {
    for (const Value& id : roleIds.items())
        if (!isSameId(id, roleMod().getRid())) return id;
    return {};
}

void LoveMod::init() {
    login = {};
    if (getCoupleData("LoginDataOfSecretFriendSys")) login.redFlags = tableOr(getCoupleData("RedDotData").copy());
}

Value LoveMod::getCoupleData() const { return tableOr(dataMod().getRoleData(blockName)); }

void LoveMod::setCoupleData(Key key, const Value& value) { roleData().make(blockName).set(key, value); }

void LoveMod::updateTbCrossCouple(const Value& block) {
    secretFriendMod();    // takes its friends from the login's block, before that goes
    roleData().set(blockName, tableOr(block));
    eventManager().dispatchEvent("update_world_love_red_point");
}

bool LoveMod::getServerSystemZkStatus() const {
    const Value opening = getCoupleData("CrossCoupleOpenTime");
    return opening && dateToSec(opening) <= dataMod().getNowTime();
}

std::pair<bool, int> LoveMod::getLoveIsLock() const {
    if (!getServerSystemZkStatus()) return {false, notOnThisServer};
    if (!versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::LOVE_SYSTEM::OPEN_SYSTEM))
        return {false, notInThisVersion};
    const Value needed = cfgManager()["envset"]["OTHER_UNLOCK_CONDITION"][OTHER::LOVE][2];
    if (needed.integer() > roleMod().getRoleInfo("RoleLv").integer()) return {false, levelTooLow};
    return {true, 0};
}

void LoveMod::clearLoginFlags(std::initializer_list<const char*> flags) {
    for (const char* flag : flags) login.redFlags.set(flag, {});
}

void LoveMod::askEnterLove(Reply done) {
    clearLoginFlags({"HasNoHandleDivorceRed", "CoupleResultMessageRed"});
    const auto redo = login.changes.fromNow(), redoFeasts = loveFeastMod().changes().fromNow();
    send(22000, {}, [=, this](const Value& reply) {
        login.coupleRole = reply["CoupleRole"];
        secretFriendMod().setSecretSettingStatus(login.coupleRole["SecretSettingStatus"]);
        takeCoupleRecord(reply["CoupleRecord"]);
        redo();
        loveFeastMod().setFeastRecord(reply["FeastRecord"]);
        redoFeasts();
        login.showsGroupPopup = true;
        done(reply);
    });
}

void LoveMod::askMyLoveInfo(Callback<> done) {
    send(22032, {}, [=, this, redo = login.changes.fromNow()](const Value& reply) {
        takeCoupleRecord(reply["CoupleRecord"]);
        redo();
        done();
    });
}

Value LoveMod::getOtherRoleInfo() const {
    const Value& couple = login.coupleRecord;
    return login.coupleInfo[love::partnerAmong(Value::list({couple["RoleGuid"], couple["ReceiveRoleGuid"]}))];
}

std::int64_t LoveMod::getOtherOnLineTime() const {
    const Value seen = getOtherRoleInfo()[love::spouse::onlineTime];
    return dateToSec(seen) > 0 ? std::abs(getPassDay(seen)) + 1 : 0;
}

bool LoveMod::getHaveLove() const {
    const Value status = login.coupleRecord["CoupleStatus"];
    if (status != COUPLE_STATUS::NORMAL && status != COUPLE_STATUS::DIVORCING) return false;
    loveDemandMod().deleteAllLoveLocalData();
    loveDemandMod().setMyReleaseStatus(false);
    return true;
}

Value LoveMod::getKnownCouple() const {
    return login.coupleRecord ? login.coupleRecord : getCoupleData("CoupleRecord");
}

void LoveMod::takeCoupleRecord(const Value& record) {
    if (!record) return;
    setCoupleRecord(record);
    login.parted = partedCouple(record);
    takeDetails(record);
}

void LoveMod::takeDetails(const Value& from) {
    if (from["CoupleInfo"]) login.coupleInfo = from["CoupleInfo"];
    if (from["IntimacyNum"]) login.intimacy = from["IntimacyNum"];
}

void LoveMod::updateCoupleRecord(const Value& record) {
    login.changes.make([=, this] {
        setCoupleRecord(record);
        takeDetails(record);
    });
    // Every sync tells of a divorce anew, when the player may be courting somebody else already.
    const Value known = std::exchange(login.parted, partedCouple(record));
    if (record["CoupleStatus"].integer() < COUPLE_STATUS::DIVORCED || isSameId(known, login.parted)) return;
    loveFeastMod().forgetFeasts();
    loveApplyMod().forgetApplications();
    clearLoginFlags({"HasNoHandleDivorceRed", "CoupleResultMessageRed", "HasNoReceiveTaskAwardRed", "NoFeastRed",
        "HasNoCleanFeastRed"});
}
