/*
 * Carries the campaign in which players speak for a country: requests fetch rankings, choose a
 * country or campaign for it, and the replies are spread over two stores. This module's `campaign`
 * holds the settings and the merged replies, while alliesMod() holds the player's own campaign
 * record, the rankings by country and the vote totals. The counts of free and bought tries draw on
 * both, so both must be updated before they are read. After storing, announceViews tells the views
 * to redraw.
 */
#include "modules/social/allies/AlliesCampaignMod.h"

#include "enum/ALLIES_STATUS.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "scene/allies/AlliesUi.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

namespace {
enum CampaignType { freeTimes = 1, boughtTimes };

bool isRunning() { return alliesMod().getPhase() == ALLIES_STATUS::CAMPAIGN_DOING; }
Value campaignRole() { return alliesMod().getAlliesData()["MyCampaignRole"]; }
Value countryRankings() { return alliesMod().getAlliesData()["AlliesCampaignCountryRanks"]; }

std::int64_t votesIn(const Value& ranking) {
    std::int64_t votes = 0;
    for (const Value& row : ranking.items()) votes += row["Score"].integer();
    return votes;
}

// How many votes a country has is told only with all the countries, so what its candidates have gained is added.
void takeRanking(const Value& countryId, const Value& ranking) {
    Value entry = findById(countryRankings(), "country_id", countryId);
    if (!entry) {    // nobody had spoken for this country
        // An entry made here has no ranking yet, so the whole sum in the reply counts as gained
        // below.
        entry = {{"country_id", countryId}};
        tableOr(alliesMod().getAlliesData()).make("AlliesCampaignCountryRanks").push(entry);
    }
    // Compared with the stored ranking, which is why that is replaced last. If its scores made 50
    // and the new ones make 55, a total of 100 becomes 105; a sum that has not grown leaves the
    // total alone.
    const std::int64_t gained = votesIn(ranking) - votesIn(entry["country_rank"]);
    if (const Value votes = findById(alliesCampaignMod().getLeftAlliesCampaignRank(), 1, countryId); gained > 0)
        votes.set(2, votes[2].integer() + gained);
    entry.set("country_rank", ranking);
}
}

void AlliesCampaignMod::announceViews() {
    announce({"allies_campaign_view_flash_campaign", "allies_campaign_view_flash_map",
        "allies_campaign_view_flash_name_head"});
}

void AlliesCampaignMod::updateAlliesCampaignData(const Value& changes, bool anew) {
    // Another country's fields would otherwise survive the merge wherever the new reply lacks
    // them.
    if (anew) clean();
    mergeInto(campaign, changes);
}

void AlliesCampaignMod::askCampaignCountryData(const Value& countryId, Reply done) {
    send(18702, {{"CountryId", countryId}}, [=, this](const Value& reply) {
        updateAlliesCampaignData(reply, true);
        alliesMod().updateMyCampaignRole(reply["MyCampaignRole"]);
        done(reply);
    });
}

void AlliesCampaignMod::askChooseCountryData(const Value& countryId, Reply done) {
    constexpr int chosen = 37;
    send(18703, {{"CountryId", countryId}}, [=](const Value& reply) {
        // The chosen id is written into the reply first, so the campaign role passed on for
        // storing carries it even where the server did not repeat it.
        reply.make("MyCampaignRole").set("CountryId", countryId);
        alliesMod().updateAlliesData(reply);
        announce({"allies_campaign_update_red_point"});
        announceViews();
        toast(texts("ALLIES_MANAGER")[chosen].text());
        done(reply);
    });
}

void AlliesCampaignMod::askJoinCampaignData(
    const Value& countryId, const Value& isFree, std::int64_t times, Reply done) {
    const auto agreed = [=, this](const Value& reply) {
        takeCampaigning(countryId, times, reply);
        done(reply);
    };
    const auto failed = [=, this](const Value& reply) {
        // A refusal may mean that the data here is stale; then the country is loaded again, and
        // the caller's done is not called.
        if (reply["NeedRefresh"])
            askCampaignCountryData(countryId, [](const Value&) { announce({"allies_campaign_view_flash_campaign"}); });
    };
    send(speakForCountry, {{"CountryId", countryId}, {"Free", isFree}, {"Num", times}}, agreed, failed);
}

void AlliesCampaignMod::takeCampaigning(const Value& countryId, std::int64_t times, const Value& reply) {
    updateAlliesCampaignData(reply);
    alliesMod().updateMyCampaignRole(reply["MyCampaignRole"]);
    if (const Value ranking = reply["AlliesCampaignCountryRank"]) takeRanking(countryId, ranking);
    if (const Value awards = reply["AwardList"]) {
        itemMod().receive(awards);
        if (times > 1) alliesUi().createRedPopups(awards);
    }
    roleMod().updateResource("Golds", reply["GameGold"]);
    // Counts the free tries left, so it must come after the settings and the player's role have
    // been updated above.
    setAlliesCampaignRoleRed();
    announceViews();
}

void AlliesCampaignMod::askAlliesCampaignRankList(const Value& countryId, Reply done) {
    send(18705, {{"CountryId", countryId}}, [=, this](const Value& reply) {
        updateAlliesCampaignData(reply);
        announceViews();
        done(reply);
    });
}

std::optional<AlliesCampaignMod::Period> AlliesCampaignMod::periodOf(const Value& record) {
    const Value start = record["CampaignStartTime"], hours = record["CampaignEndDelay"];
    if (!start || !hours) return std::nullopt;
    // A delay of 48 hours ends the period 172800 seconds after its start.
    return Period{dateToSec(start), dateToSec(start) + saturated(hours.number() * 3600)};
}

std::optional<AlliesCampaignMod::Period> AlliesCampaignMod::getCountryCampaignTime() const {
    return isRunning() ? periodOf(alliesMod().getAlliesData()["Allies"]) : std::nullopt;
}

Value AlliesCampaignMod::getCountryCampaignFirstRoleData(const Value& countryId) const {
    if (!alliesMod().getAlliesData()) return {};
    const Value entries = isRunning() ? joined({countryRankings()}) : Value::table();
    for (const Value& entry : entries.items()) updateSelfShowInfo(entry["country_rank"]);
    return firstOf({findById(entries, "country_id", countryId), entries});
}

Value AlliesCampaignMod::updateSelfShowInfo(const Value& rows) const { return unityUpdateRoleLocalShow(rows); }

Value AlliesCampaignMod::getLeftAlliesCampaignRank() const {
    // Adds to the stored list itself, so that takeRanking can raise a total through the pair it
    // finds. Countries not yet listed get 0 at the end; with 3 and 5 present, six pairs are added
    // and a second call adds none.
    const Value pairs = tableOr(alliesMod().getAlliesData()).make("AlliesCampaignRank");
    for (int country = 1; country <= countries; country++)
        if (!findById(pairs, 1, country)) pairs.push(Value::list({std::to_string(country), 0}));
    return pairs;
}

Value AlliesCampaignMod::getAlliesCampaignCfg(const Value& type) const {
    const Value rows = campaign["AlliesCampaignCfg"];
    return firstOf({findById(rows, "CampaignType", type), rows});
}

// Without a type the settings come as the list of rows, so [1] is the first row, whatever its
// CampaignType.
Value AlliesCampaignMod::getCampaignAwardCfg() const { return flattened(getAlliesCampaignCfg()[1]["AwardList"]); }

std::int64_t AlliesCampaignMod::getAlliesCampaignFreeTime() const {
    const std::int64_t granted = getAlliesCampaignCfg(freeTimes)["CampaignTimes"].integer();
    // 3 granted and 1 used leave 2; using more than is granted gives 0, not a negative number.
    return std::max<std::int64_t>(granted - campaignRole()["FreeBuyNum"].integer(), 0);
}

std::optional<std::int64_t> AlliesCampaignMod::getCampaignLimitWithLv() const {
    const Value allowed = getAlliesCampaignCfg(boughtTimes)["VipCondition"][roleMod().getVipLv()];
    if (!allowed) return std::nullopt;
    // With 10 allowed at this VIP level and 4 bought, 6 remain. No entry for the level gives no
    // value, which is not the same as 0.
    return allowed.integer() - campaignRole()["BuyNum"].integer();
}

void AlliesCampaignMod::setAlliesCampaignRoleRed() {
    if (getMyCountryId()) alliesMod().setAlliesRedPointStatus("CampaignFreeRed", getAlliesCampaignFreeTime() > 0);
}
