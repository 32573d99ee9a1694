/*
 * Works out which country and alliance the player belongs to, from the current alliance record
 * with the login data behind it, and builds the bracketed names by which alliances are shown.
 */
#include "modules/expeditions/crossCeladon/alliances.h"

#include "configs/CfgManager.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/text.h"

namespace crossCeladon {
Allegiance getAlliesCountryIdAndAlliesId() {
    const Value own = alliesMod().getAlliesRoleData(), atLogin = dataMod().getRoleData("CrossAlliesData");
    // The login value steps in just for a country that is not known at all. Falling back on false,
    // too, would bring back a country the player has left; firstOf then makes 0 of it.
    const Value country = own["CountryId"].isNone() ? atLogin["CountryId"] : own["CountryId"];    // false: it was left
    return {firstOf({country, 0}), firstOf({own["AlliesId"], atLogin["AlliesId"], 0})};
}

std::string getAlliesName(const Value& alliance) {
    if (alliance.size() == 0) return {};
    const std::string country =
        getAlliesCountryName(alliance["NameChangeTimes"], alliance["CountryId"], alliance["CountryName"]).text();
    const std::string zone =
        extraStringGsub(cfgManager().contents("ISLAND")["WAR_ZONE_NAME"], {{"#{num}#", alliance["AlliesNo"].text()}});
    if (alliance["GetType"] == 2) return "[" + zone + " " + country + "]";
    return "[" + zone + "]" + (alliance["GetType"] == 1 ? country : "");
}

std::string getCountryName(const Value& countryId) { return getAlliesCountryName({}, countryId, {}).text(); }
}
