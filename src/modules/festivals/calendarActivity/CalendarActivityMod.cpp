/*
 * Keeps the state of the sign-in calendar in `login` and answers the questions about days, awards
 * and themes from it. A sync block brings the activity and the day statuses, while the awards by
 * day are filled from the reply to 19501, when the screen is entered. Signing with 19502 merges
 * the new statuses, announces them, stores the awards and then hands the screen a callback that
 * opens the award box.
 */
#include "modules/festivals/calendarActivity/CalendarActivityMod.h"

#include "enum/PRODUCTID_CFG.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/timed/lateReplies.h"
#include "scene/calendarActivity/CalendarActivityDialog.h"
#include "tools/time.h"

namespace {
const AwardFields ofSignIns{{{19502}, {"GeneralAwardList", "AdvancedAwardList"}}};

// Status 2 and 3 both count as signed, while checkIsSignAllDay takes 0 and 1 for days still open.
bool isSigned(const Value& status) { return status == 2 || status == 3; }
}

void CalendarActivityMod::init() {
    login = {};
    updateMod(dataMod().getRoleData("CalendarActivity"));
}

void CalendarActivityMod::updateMod(const Value& block) {
    if (block["CalendarActivityData"]) {
        takeActivity(block);
        // The statuses are replaced as a whole, while the other role fields, such as
        // IsUnlockAdvancedAward, stay as they were.
        if (const Value days = block["CalendarRoleData"]) login.role.set("SignStatus", days);
    } else {
        forgetEvent();
    }
    // Raised on both branches, so that listeners also hear of an event that has gone.
    eventManager().dispatchEvent("ui_update_calendar_activity_btn");
    eventManager().dispatchEvent("ui_update_calendar_activity_point");
}

void CalendarActivityMod::takeActivity(const Value& from) {
    noteEvent(from["CalendarActivityData"]["ActivityId"]);
    login.activity.merge(from["CalendarActivityData"]);
    // ActivityType lies beside the activity in the block, not inside it. It is kept with the
    // activity because getThemeCfg needs it to find the theme.
    login.activity.merge(picked(from, {"ActivityType"}));
}

std::int64_t CalendarActivityMod::getCurrentSignDay() const { return getPassDayIndex(login.activity["StartTime"]); }

bool CalendarActivityMod::checkCurrentDayIsSign() const {
    if (!login.activity["StartTime"]) return false;
    const std::int64_t today = getCurrentSignDay();
    // Past the last day there is nothing to sign, so the day counts as signed: with a limit of 24,
    // day 25 gives true whatever its status. A theme without a DaysLimit also gets 24.
    return today > theme()["DaysLimit"].integer(24) || isSigned(login.role["SignStatus"][today]);
}

int CalendarActivityMod::calculateSignDayCount() const { return getAlreadyGetAward(Track::general).size(); }

bool CalendarActivityMod::checkIsSignAllDay() const {
    // One open day is enough for false. With no statuses at all the answer is true.
    for (const Value& status : login.role["SignStatus"].items())
        if (status == 0 || status == 1) return false;
    return true;
}

Value CalendarActivityMod::getAlreadyGetAward(Track track) const {
    const Value ofDay = login.awards[track == Track::general ? "GeneralAwardList" : "AdvancedAwardList"];
    const Value received = Value::table();
    // Each signed day gives one entry, even if no award is listed for it, because
    // calculateSignDayCount takes the size of this list as the number of signed days. Statuses 2,
    // 3 and 1 for three days give two entries.
    for (const auto& [day, status] : login.role["SignStatus"].fields())
        if (isSigned(status)) received.push(tableOr(ofDay[day]));
    return received;
}

bool CalendarActivityMod::checkActivityIsOvered() const {
    // A status other than 1 ends the event even before EndTime, and the second of EndTime itself
    // already counts as over.
    return login.activity["ActivityStatus"] != 1 || dataMod().getNowTime() >= dateToSec(login.activity["EndTime"]);
}

Value CalendarActivityMod::getThemeCfg(const Value& themeId) const {
    const Value themes = dataMod().getTcData("TcFestivalTheme");
    if (!themeId) return themes;
    return findRecord(themes, {{"ThemeId", themeId}, {"ActivityType", login.activity["ActivityType"]}});
}

Value CalendarActivityMod::theme() const {
    const Value id = login.activity["ThemeId"];
    // The id has to be checked here, since getThemeCfg without one returns the whole table instead
    // of a single theme.
    return id ? getThemeCfg(id) : Value();
}

Value CalendarActivityMod::getCalendarActivityRechargeInfo(const Value& amount) const {
    return commonMod().getRechargeInfo(PRODUCTID_CFG::PASS_CHASH, amount);
}

CalendarActivityMod::Unlocking CalendarActivityMod::getCalendarActivityRechargeUnlockInfo() const {
    const Value id = theme()["UnlockId"], rows = filtered(dataMod().getTcData("TcUnlockRecharge"), {{"UnlockId", id}});
    // Lists count from 1, so the index size() is the last row.
    const Value last = rows[rows.size()];
    return {PRODUCTID_CFG::PASS_CHASH + ("_" + id.text()), getCalendarActivityRechargeInfo(last["Amount"]), last};
}

Value CalendarActivityMod::changeArrListToAwardList(const Value& triples) {
    const Value awards = Value::table();
    for (const Value& triple : triples.items()) awards.push(ItemMod::getItemInfoDict(triple));
    return awards;
}

void CalendarActivityMod::enterCalendarActivity(Reply done) {
    send(19501, {}, [=, this](const Value& reply) {
        takeActivity(reply);
        login.role.merge(reply["CalendarActivityRoleData"]);
        // The award tables are replaced, not merged, and a reply without them leaves the known
        // ones in place.
        if (const Value awards = reply["CalendarAwardCfg"]) login.awards = awards;
        done(reply);
    });
}

void CalendarActivityMod::getCalendarActivitySignAwards(
    int day, int signType, Callback<Callback<>> show, Callback<> failed, const Value& other) {
    auto agreed = [=, this](const Value& reply) {
        roleMod().updateResource("Golds", reply["GameGold"]);
        login.role.merge(picked(reply, {"LastSignTime", "SignStatus"}));
        eventManager().dispatchEvent("ui_update_calendar_activity_point");
        const Value general = changeArrListToAwardList(reply["GeneralAwardList"]),
                    advanced = changeArrListToAwardList(reply["AdvancedAwardList"]);
        // Both tracks are stored before the screen gets its callback, so the awards are in the bag
        // even if the box is never opened.
        for (const Value& awards : {general, advanced}) itemMod().saveAwardList(awards, itemsId());
        show(life.whileAlive([=, this] {
            // The box is of type 2 only if advanced awards came and the track is unlocked.
            // Otherwise it is of type 1 and carries the day. The unlock flag is read when the box
            // opens, not when the reply arrives.
            const bool hasBoth = advanced.size() > 0 && login.role["IsUnlockAdvancedAward"] == 1;
            const Value paid =
                hasBoth ? Value{{"type", 2}, {"AdvancedAwardList", advanced}} : Value{{"type", 1}, {"index", day}};
            paid.merge({{"GeneralAwardList", general}, {"other", picked(other, {"aimPos"})}});
            calendarActivityDialog::createReissueAwardDialog(paid);
        }));
    };
    send(19502, {{"Index", day}, {"SignType", signType}}, agreed, [failed](const Value&) { failed(); });
}
