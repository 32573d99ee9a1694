/*
 * Looks up names in the login data and the tables, and brings the player's own rows in a list up
 * to date. Nothing is kept here, so each call shows the data of that moment.
 */
#include "tools/displayNames.h"

#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "tools/text.h"
#include "value/lists.h"

std::string getServerName(const Value& serverId, const Value& nickName) {
    std::string server;
    // The search goes on after a match, so the last server with this id gives the name.
    for (const Value& known : loginMod().getData("routeData")["Root"]["servers"].items())
        if (isSameId(known["ZoneId"], serverId)) server = known["name"].text();
    if (!nickName) return server;
    // "Ann" on "S1" becomes "Ann (S1)"; for an unknown server the nickname stands alone.
    return server.empty() ? nickName.text() : nickName.text() + " (" + server + ")";
}

// Some editions mark the zone as theirs.
std::string getZoneLabel(const Value& serverId) {
    const std::string name = loginMod().getData("getServerInfo", serverId.integer())["name"].text();
    return extraStringGsub(name.substr(0, name.find(' ')), {{"平台", ""}, {"國際", ""}});
}

Value getAlliesCountryName(const Value& nameChangeTimes, const Value& countryId, const Value& countryName) {
    if (nameChangeTimes.integer() > 0 && countryName) return countryName;
    return cfgManager().contents("ALLIES")["THE_COUNTRY_NAME"][countryId.integer()];
}

Value unityUpdateRoleLocalShow(const Value& rows) {
    const Value role = roleMod().getRoleInfo();
    for (const Value& row : rows.items()) {
        if (!isSameId(row["RoleGuid"], roleMod().getRid())) continue;
        // A field is replaced only if both the row and the role have it, so a row gains no new
        // fields.
        for (const char* shown : {"NickName", "HeadId", "SmallHeadId", "HeadFrameId", "RoleLv", "VipLv"})
            if (row[shown] && role[shown]) row.set(shown, role[shown]);
    }
    return rows;
}
