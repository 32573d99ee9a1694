/*
 * Implements the title methods of `RoleShow` and those of `TitleMod`, which build on them. Four
 * sources work together: `TcTitle` describes the titles, `TitleList` holds the ids the player
 * owns, `TbTitle` holds their records with the time limits, and `TitleId` in the role record is
 * the one worn. `getAppTitle` narrows the first by channel and ownership. Expiry is judged against
 * `getNowTime` of the data module.
 */
#include "modules/player/role/TitleMod.h"

#include "configs/CfgManager.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Compared with differences of `dateToSec`, so it has to be in seconds.
constexpr int lastDays = 3 * oneDay;

// The rules tell of a title that not every channel has.
constexpr int talentTitle = 18, talentRule = 13;

// The rule is taken out of the loaded configuration, not out of a copy. Later calls find its place
// empty and remove nothing more.
void dropRuleOf(int titleId, int rule, const Value& visible) {
    const Value rules = cfgManager().contents("TITLE")["RULE_INTRODUCE"];
    if (!visible[titleId] && rules[rule]) rules.remove(rule);    // the last one: the others keep their places
}
}

Value RoleShow::getTitleList() const { return dataMod().getRoleData("TitleList"); }

bool RoleShow::checkTitle(const Value& titleId) const { return containsId(getTitleList(), titleId); }

// The check keeps every id in the list once.
void RoleShow::addTitle(const Value& titleId) {
    if (!checkTitle(titleId)) getTitleList().push(titleId);
}

Value RoleShow::getTcTitle() const { return dataMod().getTcData("TcTitle"); }

Value RoleShow::getTitleCfgWithTitleId(const Value& titleId) const {
    return findRecord(getTcTitle(), {{"TitleId", titleId}});
}

// Without a range the first row of the activity is taken. A range must equal `GetRank` as a whole:
// 1 to 3 doesn't match a row for 1 to 10.
Value RoleShow::getTitleCfgWithActivityInfo(
    const Value& activityClass, const Value& activityType, const Value& rankRange) const {
    for (Value row : filtered(getTcTitle(), {{"ActivityClass", activityClass}, {"ActivityType", activityType}}).items())
        if (!rankRange || row["GetRank"].sameContent(rankRange)) return row;
    return {};
}

Value TitleMod::getAppTitle() const {
    const Value rows = dataMod().getTcData("TcShowTitle"), own = roleMod().getRowOfChannel(rows);
    const Value shown = own ? own : rows[1], visible = Value::table();
    for (Value id : shown["AllCanSee"].items()) visible.set(id, true);
    for (Value id : shown["OnlyOwnerCanSee"].items())
        if (roleMod().checkTitle(id)) visible.set(id, true);
    dropRuleOf(talentTitle, talentRule, visible);

    constexpr int late = 120, itsPlace = 78;    // is listed right after that one
    const Value titles = Value::table();
    for (Value row : roleMod().getTcTitle().items())
        if (visible[row["TitleId"]]) titles.push(row);
    // Positions count from 1, so 0 means the title isn't visible here.
    const int at = positionOf(titles, {{"TitleId", late}});
    if (!at) return titles;
    // The row is taken out before the unlock check, so a locked feature leaves the title out of
    // the list.
    const Value row = titles.remove(at);
    if (!versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ROLE_INFO::ROLE_TITLE)) return titles;
    // Must be looked up after the removal, which moves later rows up. With the late title at 3 and
    // the other at 10, the latter is now at 9 and the row goes to 10. Without the other title it
    // returns to its old place.
    const int before = positionOf(titles, {{"TitleId", itsPlace}});
    titles.insert(before ? before + 1 : at, row);
    return titles;
}

Value TitleMod::getCurrentTitle() const { return roleMod().getRoleInfo("TitleId"); }

// Only takes a title off: if the given one is worn, 0 is written, and any other id changes
// nothing. Putting one on goes through `changeTitle`.
void TitleMod::setCurrentTitle(const Value& titleId) {
    if (isSameId(getCurrentTitle(), titleId)) roleMod().getRoleInfo().set("TitleId", 0);
}

// The worn title changes only when the server has agreed, so a refusal leaves the old one on.
void TitleMod::changeTitle(const Value& titleId, Callback<> done) {
    send(13504, {{"TitleId", titleId}}, [=](const Value&) {
        roleMod().getRoleInfo().set("TitleId", titleId);
        done();
    });
}

Value TitleMod::getTitleInfoById(const Value& titleId) const {
    return findRecord(dataMod().getRoleData("TbTitle"), {{"TitleId", titleId}});
}

bool TitleMod::isLimitTitle(const Value& titleId) const { return getTitleInfoById(titleId)["IsTimeLimit"] == 1; }

// Exactly three days left still counts, and a title that has run out no longer does.
bool TitleMod::isLastThreeDayLimitTitle(const Value& titleId) const {
    const std::int64_t left = dateToSec(getTitleInfoById(titleId)["ExpireTime"]) - dataMod().getNowTime();
    return left > 0 && left <= lastDays;
}

// The limit is asked first, so the date of an unlimited title plays no part. A title has expired
// from the very second of `ExpireTime`.
bool TitleMod::isExpired(const Value& titleId) const {
    return isLimitTitle(titleId) && dateToSec(getTitleInfoById(titleId)["ExpireTime"]) <= dataMod().getNowTime();
}

// Changes only the role record; nothing is sent, and the title's own record stays.
void TitleMod::takeOffExpired() {
    if (const Value worn = getCurrentTitle(); isExpired(worn)) setCurrentTitle(worn);
}

// A known title has its whole record replaced in place, so there is one record for each id.
void TitleMod::addTitleInFo(const Value& titleId, const Value& record) {
    const Value titles = dataMod().getRoleData("TbTitle");
    if (const int at = positionOf(titles, {{"TitleId", titleId}})) titles.set(at, record);
    else titles.push(record);
}
