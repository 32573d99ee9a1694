/*
 * Gives alliances and base camps their display names. An alliance made for the event takes its
 * name from the event's country table, and the island module names the others from a few picked
 * fields. A base camp is first looked up by its point, then named like an alliance.
 */
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/expeditions/island/IslandMod.h"
#include "tools/displayNames.h"
#include "value/lists.h"

namespace {
bool isMadeForEvent(const Value& alliance) { return alliance["AlliesType"] == 2; }

Value countryRow(const Value& alliance) {
    return siegeLord::getCrossTcSiegeLordCfg("TcCrossSiegelordCountryName", alliance["CountryId"]);
}
}

std::string CrossSiegeLordMod::getAlliesName(const Value& alliance) {
    if (isMadeForEvent(alliance)) {
        const Value row = countryRow(alliance);
        return row ? "[" + row["AllieName"].text() + "]" + row["CountryName"].text() : "";
    }
    const Value named = picked(alliance, {"NameChangeTimes", "ZoneNameText", "CountryId", "CountryName", "AlliesNo"});
    // An alliance without a GetType is passed on with 1.
    named.set("GetType", alliance["GetType"].integer(1));
    return islandMod().getAlliesName(named);
}

std::string CrossSiegeLordMod::getAlliesCountryName(const Value& alliance) {
    if (isMadeForEvent(alliance)) return countryRow(alliance)["CountryName"].text();
    return ::getAlliesCountryName(alliance["NameChangeTimes"], alliance["CountryId"], alliance["CountryName"]).text();
}

std::optional<std::string> CrossSiegeLordMod::getBaseCampPointName(const Value& x, const Value& y) const {
    // Lists count from 1, so this takes the last camp recorded at the point; without a match the
    // caller gets no name at all.
    const Value camps = filtered(login.activity["StrongholdsData"], {{"X", x}, {"Y", y}}), camp = camps[camps.size()];
    if (!camp) return std::nullopt;
    const Value alliance = picked(camp, {"NameChangeTimes", "CountryName", "AlliesNo", "AlliesType"});
    alliance.set("CountryId", camp["CountryId"].integer());
    return getAlliesName(alliance);
}
