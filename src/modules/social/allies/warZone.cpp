// The entrance, the servers and the countries.
#include "enum/ALLIES_STATUS.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/allies/AlliesCampaignMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "tools/time.h"

namespace {
// Tells how the player's server fits while servers are recruited. With `MaxOpenDays` 30, a server
// of status 0 that has been open 12 days is unfit; status 1 skips the test of age but not that of
// `Comprehensive`. A server of status 1 among 3 of 4 needed servers is waiting, and once the
// fourth is there the zone is recruiting again.
WarZone whileRecruiting(const Value& data) {
    const Value allies = data["Allies"], server = data["LocalServer"];
    // `OpeningDate` is a bare date, so midnight is added to make a full time of it.
    const std::int64_t daysOpen = getSpaceDay(server["OpeningDate"].text() + " 00:00:00");
    const bool isTooYoung = server["ServerStatus"] == 0 && daysOpen < allies["MaxOpenDays"].integer();
    if (isTooYoung || server["Comprehensive"].number() < allies["Comprehensive"].number()) return WarZone::serverUnfit;
    const bool isWaiting = server["ServerStatus"] == 1 && data["AlliesServers"].size() < allies["ServerNum"].integer();
    return isWaiting ? WarZone::waitingForServers : WarZone::recruiting;
}

WarZone zoneOfPhase() {
    const AlliesMod& allies = alliesMod();
    switch (allies.getPhase()) {
    case ALLIES_STATUS::RECRUIT_DOING: return whileRecruiting(allies.getAlliesData());
    case ALLIES_STATUS::RECRUIT_ENDING: return WarZone::recruited;
    case ALLIES_STATUS::CAMPAIGN_DOING: return WarZone::campaign;
    case ALLIES_STATUS::CAMPAIGN_ENDING: {
        // Either source is enough: the role may name its country, or the country's data may be
        // there already.
        const bool hasCountry = allies.getAlliesRoleData()["CountryId"] || allies.getAlliesCountryData().size() > 0;
        return hasCountry ? WarZone::inCountry : WarZone::withoutCountry;
    }
    default: return WarZone::recruiting;
    }
}

// A name of its own counts once the countries stand.
std::string nameOf(const Value& countryId, const Value& country) {
    // Before that phase the country's row is left out, and the name rests on the id alone. The
    // comparison relies on the order of the phases in ALLIES_STATUS.
    const Value named = alliesMod().getPhase() >= ALLIES_STATUS::CAMPAIGN_ENDING ? country : Value();
    return getAlliesCountryName(named["NameChangeTimes"], countryId, named["CountryName"]).text();
}
}

// No value means that the limits have not come yet, which is different from being shut out. The
// tests go from the widest to the narrowest: with 3 days to wait the answer is notOpenYet,
// whatever the player's level, and the phase counts only when both limits are met.
std::optional<AlliesCampaignMod::Status> AlliesCampaignMod::judgeWarZoneStatus() const {
    const Value days = alliesMod().getAlliesLimit()["OpenDiffDays"],
                level = alliesMod().getAlliesLimit()["AlliesRoleLv"];
    if (!days || !level) return std::nullopt;
    if (days.integer() > 0) return Status{WarZone::notOpenYet, days.integer()};
    if (roleMod().getRoleInfo("RoleLv").integer() < level.integer()) return Status{WarZone::levelTooLow};
    return Status{zoneOfPhase()};
}

// Only the wait and the level have a text; other zones, and a status that cannot be judged yet,
// give an empty string.
std::string AlliesCampaignMod::getCanInterTips(std::optional<Status> status) const {
    if (!status) status = judgeWarZoneStatus();
    if (status && status->zone == WarZone::notOpenYet)
        return extraStringGsub(texts("NOT_ENOUGH_DAY"), {{"#{day}#", status->daysToWait.value_or(45)}});
    if (!status || status->zone != WarZone::levelTooLow) return {};
    // The limit is a number, but the text shows the name from that level's row, with 15 standing
    // in when no limit is known.
    const Value level = dataMod().getTcData("TcRoleUpgrade")[alliesMod().getAlliesLimit()["AlliesRoleLv"].integer(15)];
    return extraStringGsub(texts("NOT_ENOUGH_LV"), {{"#{lvName}#", level["Name"].text()}});
}

Value AlliesCampaignMod::getAlliesShowPopupsData() const {
    const Value limits = alliesMod().getAlliesLimit();
    const Value announcement = {{"lvLimit", limits["AlliesRoleLv"]}, {"showFlag", 0}};
    if (const auto period = periodOf(limits)) {
        const std::int64_t now = dataMod().getNowTime();
        // The end is not part of the period: from 100 to 200, a time of 99 gives 1, 100 and 199
        // give 2, and 200 gives 0. Without a period the flag stays 0 and no times are set.
        const int stage = now < period->start ? 1 : now < period->end ? 2 : 0;
        announcement.merge({{"startTime", period->start}, {"endTime", period->end}, {"showFlag", stage}});
    }
    return announcement;
}

void AlliesCampaignMod::askAlliesMapData(Reply done) {
    send(18706, {}, [=](const Value& reply) {
        // Stored before the announcement, so that views redrawn by it read the new map.
        alliesMod().updateAlliesTbData(
            {{"AlliesData", picked(reply, {"AlliesCountrys", "AlliesKings", "AlliesServers"})},
                {"MyAlliesRole", reply["MyAlliesRole"]}});
        announce({"allies_campaign_view_flash_map", "allies_campaign_view_flash_name_head"});
        done(reply);
    });
}

void AlliesCampaignMod::askAlliesZoneData(Reply done) {
    send(18707, {}, [=](const Value& reply) {
        alliesMod().updateAlliesData(picked(reply, {"AlliesServers"}));
        done(reply);
    });
}

Value AlliesCampaignMod::getSortAlliesServers() const {
    const Value servers = tableOr(alliesMod().getAlliesData()["AlliesServers"]);
    // Servers with the same `UpdatedAt` are ordered by their ids, which keeps the order the same
    // from call to call.
    sortBy(servers,
        [](const Value& server) { return std::pair(dateToSec(server["UpdatedAt"]), server["ServerId"].integer()); });
    return servers;
}

std::string AlliesCampaignMod::getWarZoneName(const Value& alliesId) const {
    return firstOf({alliesId, alliesMod().getAlliesId()}).text();
}

void AlliesCampaignMod::askAlliesCountrySceneData(const Value& countryId, Reply done) {
    ask(18721, {{"CountryId", countryId}}, [=](const Value& reply) {
        if (reply["MyAlliesRole"]) alliesMod().updateAlliesTbData(reply);
        // A reply without the field leaves the stored dot alone, while one that sends it, even as
        // false, sets it.
        if (const Value dot = reply["CopyTeamRed"]; !dot.isNone())
            alliesMod().setAlliesRedPointStatus("CopyTeamRed", dot);
        done(reply);
    });
}

Value AlliesCampaignMod::getCountryCfg(const Value& countryId) const {
    if (alliesMod().getPhase() < ALLIES_STATUS::CAMPAIGN_DOING) return {};
    const Value rows = alliesMod().getAlliesData()["AlliesCountrys"];
    // Without a match the whole list comes back in place of one row, so a caller that wants one
    // country must pass an id that is in the list.
    return firstOf({findById(rows, "CountryId", countryId), rows});
}

std::string AlliesCampaignMod::getCountryName(const Value& countryId) const {
    return nameOf(countryId, getCountryCfg(countryId));
}

Value AlliesCampaignMod::getMyCountryId() const {
    switch (alliesMod().getPhase()) {
    // During the campaign the country is the one in the campaign role; afterwards it comes from
    // the check of membership. Earlier phases have none.
    case ALLIES_STATUS::CAMPAIGN_DOING: return alliesMod().getAlliesData()["MyCampaignRole"]["CountryId"];
    case ALLIES_STATUS::CAMPAIGN_ENDING: return alliesMod().checkIsJoinAlliesCountry();
    default: return {};
    }
}

std::string AlliesCampaignMod::getMyCountryName() const {
    // Reads the player's own country data, not the campaign's rows that getCountryName searches.
    return nameOf(getMyCountryId(), alliesMod().getAlliesCountryData());
}

Value AlliesCampaignMod::getAlliesKings(const Value& countryId) const {
    const Value kings = alliesMod().getAlliesData()["AlliesKings"];
    // With an id this is one king's entry, without one the whole list.
    return countryId ? findById(kings, "CountryId", countryId) : kings;
}
