/*
 * Takes in the login data, keeps the server's clock and finds configuration tables. init comes
 * first, since the role data and the clock rest on it; later replies that carry a date set the
 * clock again and count play time with it. Between replies the time is reckoned from the program's
 * uptime.
 */
#include "modules/session/data/DataMod.h"

#include "configs/CfgManager.h"
#include "engine/Timer.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/serverCfg/ServerCfgMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "tools/time.h"

#include <cmath>

void DataMod::load() { eventManager().addEventListener("__login_update_cfg_sex", onSex); }

void DataMod::chooseTables() { sexSuffix = roleMod().getSex() == 0 ? "0" : ""; }

void DataMod::init(const Value& loginData) {
    tbData = loginData;
    initRid(loginData["Rid"]);
    runtime().alreadyLogin = true;
    initServerTime(loginData);
    archiveMod().savePlayTime(ArchiveMod::PlayTime::login, false, dateToSec(loginData["SysTime"]));
}

void DataMod::initRid(const Value& rid) { runtime().rid = rid; }

void DataMod::syncServerTime(const Value& date) {
    if (!date) return;    // not every reply tells the time
    setClock(date);
    archiveMod().savePlayTime(ArchiveMod::PlayTime::sync, false, dateToSec(date));
}

void DataMod::setClock(const Value& date) {
    runtime().SysDate = date;
    // SysTime is the server's time at uptime zero. If the date is second 5000 at an uptime of 20
    // seconds, it becomes 4980, and getNowTime gives 5007 when the uptime is 27.5 seconds.
    runtime().SysTime = double(dateToSec(date)) - timer().uptime() / 1000;
}

std::int64_t DataMod::getNowTime() const {
    // 0 means that no server time has come yet. Without this check the bare uptime would pass for
    // a date.
    if (runtime().SysTime == 0) return 0;
    return saturated(std::floor(runtime().SysTime + timer().uptime() / 1000));
}

std::string DataMod::getSysTime() const { return secToDate(getNowTime()) + ".000000"; }

std::string DataMod::getServerOpeningDate() const {
    const Value date = getRoleData("ServerOpeningDate");
    // Without an opening date the day on which the uptime began is taken, by the server's clock.
    // The first ten characters are the date without the time.
    return (date ? date.text() : secToDate(std::int64_t(runtime().SysTime)).substr(0, 10)) + " 00:00:00";
}

Value DataMod::getTcData(std::string_view name) const {
    if (languageTable)
        if (const Value own = languageTable(name)) return own;
    if (const Value served = serverCfgMod().getServerTcDataWithTcName(name)) return served;
    if (dependsOnSex(name))
        if (const Value own = cfgManager().settings(std::string(name), sexSuffix)) return own;
    if (const Value known = tables[name]) return known;
    const Value table = cfgManager().settings(std::string(name));
    // Only the built-in table is remembered. The sources above are asked again at each call, so a
    // newly served table or another sexSuffix counts at once, even for a name already in `tables`.
    tables.set(name, table);
    return table;
}

bool DataMod::dependsOnSex(std::string_view table) const {
    if (!switches().BUILDVER || !switches().i18n["IS_DOUBLE_TXT"]) return false;
    return bool(cfgManager()["replaceTableList"]["settings"][table]);
}
