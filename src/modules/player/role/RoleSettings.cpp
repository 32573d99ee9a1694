/*
 * Answers what the player has chosen and how the account stands, from three stores: the role
 * record for privacy and name reviews, the local archive for choices on this device, and `flags`
 * for what lasts one login. Changes to the archive are saved at once. A changed name goes through
 * `rename`, which also tells the screens. Posters and the binding offer are worked out anew when
 * asked for.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/AccountAwardMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "value/lists.h"

#include <tuple>

namespace {
constexpr const char* effectsOff = "offSpineEffect";

// ReviewRenameStatus
bool isPending(const Value& status) { return status == 0 || status == 3; }

void rename(const Value& name) {
    roleMod().updateRoleInfo("NickName", name);
    eventManager().dispatchEvent("role_rename");
}

// The separator keeps pairs apart that would otherwise run together: type 1 with poster 23 is
// "1_23", type 12 with poster 3 is "12_3".
std::string nameOf(const Value& poster) { return poster["PlatFormType"].text() + "_" + poster["PosterId"].text(); }
}

// A stored 0 gives true, and false if inverted; a stored 1 gives the reverse. A missing setting
// gives false both ways, so the inverted answer is not simply the negation of the plain one.
bool RoleSettings::getSettingState(Key name, bool inverted) const {
    const Value setting = roleMod().getRoleInfo("PrivacySetting")[name];
    return setting && (setting == 0) != inverted;
}

// Reading can write: the first question for a player stores false and saves the archive. The key
// is the role's id, so several roles on one device keep their own choices.
bool RoleSettings::getOneKeyState(Key name) const {
    const Value players = archiveMod().getLocalData().make(name);
    const std::string player = roleMod().getRid().text();
    if (players[player].isNone()) {
        players.set(player, false);
        archiveMod().save();
    }
    return bool(players[player]);
}

void RoleSettings::saveOneKeyState(Key name, bool value) {
    archiveMod().getLocalData().make(name).set(roleMod().getRid().text(), value);
    archiveMod().save();
}

Value RoleSettings::getSpineEffectSetting() const { return archiveMod().getLocalData()[effectsOff]; }

void RoleSettings::saveSpineEffectSetting(const Value& value) {
    archiveMod().getLocalData().set(effectsOff, value);
    archiveMod().save();
}

bool RoleSettings::getIsAudit() const { return bool(roleMod().getRoleInfo("IsAudit")); }

bool RoleSettings::getIsAuditing() const {
    return getIsAudit() && isPending(roleMod().getRoleInfo("ReviewRenameStatus"));
}

// `IsAudit` is taken over first, because its new value decides whether the rest counts. A status
// of 0 is a value and passes the check; only a missing one stops here. The name is written
// whatever the status says, after it, so listeners find both.
void RoleSettings::updateReviewRename(const Value& review) {
    const Value role = roleMod().getRoleInfo();
    if (const Value isAudit = review["IsAudit"]) role.set("IsAudit", isAudit);
    const Value status = review["Status"];
    if (!getIsAudit() || !status) return;
    role.set("ReviewRenameStatus", status);
    rename(review["ChangedNickName"]);
}

// Unlike `updateReviewRename`, a push is taken over without asking whether names are reviewed.
void RoleSettings::updateReviewRenamePush(const Value& status, const Value& name, const Value& isFirst) {
    const Value role = roleMod().getRoleInfo();
    role.merge({{"ReviewRenameStatus", status}});
    rename(name);
    role.merge({{"IsFirstRename", isFirst}});
}

// Entries of a sync replace those of the login altogether; the two are not mixed. An entry that
// has no poster in `TcLiveActivityPoster` is left out.
Value RoleSettings::getLiveActivitiesData() const {
    const Value entries = flags.liveActivity ? flags.liveActivity : dataMod().getRoleData("LiveActivity");
    const Value posters = dataMod().getTcData("TcLiveActivityPoster"), shown = Value::table();
    for (Value entry : entries.items()) {
        if (flags.shownPosters[nameOf(entry)]) continue;
        for (Value poster : posters.items())
            if (nameOf(poster) == nameOf(entry)) shown.push(entry);
    }
    // The platform type only decides between entries that start at the same second.
    sortBy(shown,
        [](const Value& entry) { return std::tuple(dateToSec(entry["StartTime"]), entry["PlatFormType"].integer()); });
    return shown;
}

Value RoleSettings::getUnverifyOrderStatus() const { return dataMod().getRoleData("HasUnverifyOrder"); }

// Without role data there is nowhere to keep the status, and it is dropped.
void RoleSettings::setUnverifyOrderStatus(const Value& status) {
    if (const Value data = dataMod().getTbData()["RoleData"]) data.set("HasUnverifyOrder", status);
}

Value RoleSettings::showGotoBoundBoxFlag() {
    enum Binding { phone = 1, identity, mail, social };
    if (!switches().i18n["SHOW_GOTO_BOUND_BOX"] || dataMod().isAppleVerify()) return false;
    // From here on the offer of this login is used up, even if nothing is found to offer. The two
    // checks above come first so that they don't use it up.
    if (std::exchange(flags.wasBindingOffered, true)) return false;
    const Value account = loginMod().getData("getAccountInfo");
    if (dataMod().isPlatformApp()) return false;
    const auto unlessClaimed = [](Binding binding, const Value& isClaimed) {
        return isClaimed == 0 ? Value(binding) : Value(false);
    };
    const AccountAwardMod& awards = accountAwardMod();
    if (switches().ISOVERSEASVS) {
        if (switches().LANGUAGE == "en") return awards.getIsGetSocialBindingAward() == 1 ? Value(false) : Value(social);
        return account["Email"] == "" ? unlessClaimed(mail, awards.getIsGetMailBindingAward()) : Value(false);
    }
    // Identity goes before phone and does not fall through: with `IsExtraBonus` 0 and the identity
    // award claimed, the answer is false even if `CellPhone` is "0".
    if (account["IsExtraBonus"] == 0) return unlessClaimed(identity, awards.getIsGetIdBindingAward());
    return account["CellPhone"] == "0" ? unlessClaimed(phone, awards.getIsGetPhoneBindingAward()) : Value(false);
}
