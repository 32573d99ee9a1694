/*
 * Two sources feed this state: the block that came with the login, read by `init`, and the full
 * reply to 18701, which `takeAlliesData` splits among the records. What was fetched sits in
 * `login.held` and is dropped as a whole before a new reply is taken, while limits, flags, badges
 * and the country's id live beside it and outlast that. Some getters look in the held record first
 * and fall back on the login block. A changed country id ends in `joinPushGroup`, so the chat's
 * group follows the country.
 */
#include "modules/social/allies/AlliesMod.h"

#include "configs/CfgManager.h"
#include "enum/ALLIES_STATUS.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/social/allies/AlliesCampaignMod.h"
#include "modules/social/allies/AlliesCopyMod.h"
#include "modules/social/allies/AlliesShopMod.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

namespace {
// The values are positions in `DEFAULT_ALLIES_MSG_TEXT`, so they have to follow the order of that
// list.
enum Notice { inner = 1, outer };

Value loginBlock() { return dataMod().getRoleData("CrossAlliesData"); }
Value defaultNotice(Notice notice) { return cfgManager().contents("ALLIES")["DEFAULT_ALLIES_MSG_TEXT"][notice]; }

// With the gate shut, the login block tells nothing about the chat.
Value openLoginBlock() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ALLIES::OPEN_SYSTEM) ? loginBlock()
                                                                                                  : Value();
}
}

// The reset comes first because the setters below write into `login`. The country's id has to be
// in place before `joinPushGroup`, which builds the group's label from it.
void AlliesMod::init() {
    login = {};
    const Value block = loginBlock();
    setAlliesRedPointStatus("EnterRed", block["RedPoint"]);
    setAlliesRedPointStatus("CampaignUnRead", block["CampaignUnRead"]);
    initAlliesLimitCfg(block);
    login.countryId = openLoginBlock()["CountryId"];
    joinPushGroup();
}

// The records are filled before `done` runs, so a caller can use the getters there. A refusal
// leaves the old records untouched.
void AlliesMod::askAlliesData(Reply done, Reply failed) {
    const auto answered = [=, this](const Value& reply) {
        if (reply["Stat"] != 0) return tellWhy(reply, failed);
        takeAlliesData(reply);
        done(reply);
    };
    netProtocol().action(18701, Value::table(), life.whileAlive(answered), life.whileAlive([=] { failed({}); }));
}

// The order matters: cleaning empties `login.held`, so whatever is stored there, such as the
// chat's servers and the daily awards, has to be set after it.
void AlliesMod::takeAlliesData(const Value& reply) {
    login.badges.merge({{"EnterRed", false}, {"UnReadEnterRed", false}});
    setAlliesRedPointStatus("CopyTeamRed", reply["CopyTeamRed"]);
    cleanerAlliesTbData();
    updateAlliesTbData(
        {{"AlliesData", reply}, {"AlliesCountry", reply["AlliesCountry"]}, {"MyAlliesRole", reply["MyAlliesRole"]},
            {"TcCrossAlliesCountryAuthLv", reply["AlliesCountryCfg"]}, {"AlliesTipsList", reply["AlliesTipsList"]}});
    setServerListWithChat(reply["ServerList"]);
    setAlliesAutoChooseFlag("allies_build_red", reply["BuildRedPoint"]);
    if (const Value entries = reply["CopyAwardList"]) {
        setAlliesDailyAward(entries);
        for (const Value& entry : entries.items()) itemMod().saveAwardList(entry["AwardList"]);
    }
    // Comes last, when the campaign's data are in the records, because it renews the push group.
    // It also lifts `exitAlliesStatus` if the reply names a country, and records the lack of one
    // if it does not.
    setCountry(reply["MyAlliesRole"]["CountryId"]);
}

// Clears the caches of the campaign, shop and copy modules too, since they belong to the same
// allies. The server's table of posts goes as well and returns with the next full reply.
void AlliesMod::cleanerAlliesTbData() {
    // The flag that stops a second fetch of the two tables is in `login.flags`, which this leaves
    // alone. Dropping the tables here would therefore lose the server's copy for the rest of the
    // session.
    login.held = {};
    // These two are fetched only once in a session.
    login.tables = picked(login.tables, {"TcCrossAlliesCountryAffair", "TcCrossAlliesCountryTask"});
    alliesCampaignMod().clean();
    alliesShopMod().clean();
    alliesCopyMod().cleanAlliesDailyCopyData();
}

Value AlliesMod::getAlliesId() const {
    return firstOf({login.held.allies["Allies"]["AlliesId"], loginBlock()["AlliesId"]});
}
std::int64_t AlliesMod::getPhase() const { return login.held.allies["Allies"]["AlliesStatus"].integer(); }

// If the open login block names allies, its own campaign period decides and the phase is not
// consulted. Otherwise the phase of the held record does, and an unknown phase counts as 0.
Value AlliesMod::getAlliesChatMessageId() const {
    if (const Value block = openLoginBlock(); block["AlliesId"]) {
        const auto campaign = AlliesCampaignMod::periodOf(block);
        return campaign && campaign->end <= dataMod().getNowTime() ? block["AlliesId"] : Value();
    }
    return getPhase() >= ALLIES_STATUS::CAMPAIGN_ENDING ? login.held.allies["Allies"]["AlliesId"] : Value();
}

// `exitAlliesStatus` hides the country even while its id is still stored, so callers see the
// player as having left.
Value AlliesMod::checkIsJoinAlliesCountry() const {
    return getAlliesAutoChooseFlag("exitAlliesStatus") ? Value() : firstOf({login.countryId});
}

// The flag is lifted before the role is updated, because that update joins the push group, and
// `checkIsJoinAlliesCountry` would still answer none there.
void AlliesMod::setCountry(const Value& countryId) {
    if (countryId) setAlliesAutoChooseFlag("exitAlliesStatus", false);
    // False, so that nobody takes the login's country for a field that has not come yet.
    updateAlliesRoleData({{"CountryId", countryId ? countryId : Value(false)}});
}

// Allies 12 and country 3 give the label `12_3`. If either is missing, an empty value is passed in
// place of a label.
void AlliesMod::joinPushGroup() {
    const Value allies = getAlliesChatMessageId(), country = checkIsJoinAlliesCountry();
    login.pushGroup = pushMod().addPushLabel(allies && country ? Value(allies.text() + "_" + country.text()) : Value());
}

void AlliesMod::updateAlliesTbData(const Value& parts) {
    updateAlliesData(parts["AlliesData"]);
    // Some replies carry this field beside the records, but it is kept inside that of the allies.
    if (parts["CopyDailyOpenInfo"]) updateAlliesData(picked(parts, {"CopyDailyOpenInfo"}));
    updateAlliesRoleData(parts["MyAlliesRole"]);
    takeCountry(parts["AlliesCountry"]);
    updateAlliesTcData(picked(parts, {"TcCrossAlliesCountryAuthLv"}));
    if (const Value tips = parts["AlliesTipsList"]) saveAlliesTipsList(tips);
}

// A change time of 0 means that nobody has written the notice yet, so the default text stands in.
// A partial update without the time leaves the notice as it came.
void AlliesMod::takeCountry(const Value& country) {
    if (country["InnerMsgChangeTime"] == 0) country.set("InnerMsg", defaultNotice(inner));
    if (country["OuterMsgChangeTime"] == 0) country.set("OuterMsg", defaultNotice(outer));
    updateAlliesCountryData(country);
    // Sent after the record is updated, so listeners that read it find the new level. An update
    // with just one of the two fields raises no event.
    if (country["CountryLv"] && country["CountryExp"])
        eventManager().dispatchEvent("allies_country_update_top_exp",
            {{"countryLv", country["CountryLv"]}, {"countryExp", country["CountryExp"]}});
}

// `MyCampaignRole` is a table within the record, and a merge of the outer fields would put a
// partial one in place of the whole. The old one is therefore set aside, put back, and then given
// the changed fields one by one.
void AlliesMod::updateAlliesData(const Value& changes) {
    if (!changes.isTable()) return;
    const Value campaignRole = login.held.allies["MyCampaignRole"];
    mergeInto(login.held.allies, changes);
    login.held.allies.set("MyCampaignRole", campaignRole);
    updateMyCampaignRole(changes["MyCampaignRole"]);
}

void AlliesMod::updateMyCampaignRole(const Value& changes) {
    if (!changes.isTable()) return;
    // The campaign role may come before any data of the allies, so the record is created if need
    // be.
    login.held.allies = tableOr(login.held.allies);
    login.held.allies.make("MyCampaignRole").merge(changes);
}

void AlliesMod::updateAlliesCountryData(const Value& changes) {
    if (changes.isTable()) mergeInto(login.held.country, changes);
}

void AlliesMod::updateAlliesRoleData(const Value& changes) {
    if (!changes.isTable()) return;
    mergeInto(login.held.role, changes);
    // Absent and false differ here: an update without `CountryId` leaves the country alone, while
    // false, as `setCountry` writes it, clears it and renews the push group.
    if (changes["CountryId"].isNone()) return;
    login.countryId = changes["CountryId"];
    joinPushGroup();
}

// The change time and the text are looked up separately, each in the held record and then in the
// login block. A time that is missing or 0 gives the default text.
std::string AlliesMod::getAlliesInnerMsg() const {
    const auto field = [this](const char* name) { return firstOf({login.held.country[name], loginBlock()[name]}); };
    const Value changed = field("InnerMsgChangeTime");
    return (changed && changed != 0 ? field("InnerMsg") : defaultNotice(inner)).text();
}

// Replaces the whole list. A tip with a `Type` is kept as it is, while one without is read as
// pairs of type and parameter, whose parameters are gathered in `Param`.
void AlliesMod::saveAlliesTipsList(const Value& tips) {
    const Value byType = login.held.tips = Value::table();
    for (const Value& tip : tips.items()) {
        if (const Value type = tip["Type"]) {
            byType.set(type.text(), tip);
            continue;
        }
        for (const auto& [sent, parameter] : tip.fields()) {
            // Type 7 is filed under 5: a tip with the fields 5 and 7 gives one entry of type 5
            // with both parameters.
            const std::int64_t type = sent.integer() == 7 ? 5 : sent.integer();
            if (!byType[type]) byType.set(type, {{"Type", type}});
            byType[type].make("Param").push(parameter);
        }
    }
}

// A table is replaced as a whole, not merged row by row, so rows missing from the new copy are
// gone.
void AlliesMod::updateAlliesTcData(const Value& tables) {
    for (const auto& [name, rows] : tables.fields()) login.tables.set(name, rows);
}

Value AlliesMod::getAlliesTcData(const std::string& name) const {
    const Value sent = login.tables[name];
    return sent ? sent : dataMod().getTcData(name);
}

Value AlliesMod::countryCfg(const Value& countryId) const {
    return findById(getAlliesTcData("TcCrossAlliesCountry"), "Id", countryId);
}

bool AlliesMod::isInNeutralCountry() const {
    constexpr int neutral = 2;
    return judgeIsNeutralCountry(checkIsJoinAlliesCountry()) == neutral;
}

void AlliesMod::initAlliesLimitCfg(const Value& block) { setAlliesLimitCfg(block ? block : loginBlock()); }

void AlliesMod::setAlliesLimitCfg(const Value& block) {
    login.limits.merge(tableOr(block));
    // The merge alone would let an earlier `OpenStatus` outlive a block that no longer has it, so
    // a missing one counts as closed.
    if (!block["OpenStatus"]) login.limits.set("OpenStatus", false);
}

bool AlliesMod::checkAlliesRedPointStatus() const {
    for (const Value& badge : login.badges.items())
        if (badge) return true;
    return false;
}

std::string AlliesMod::getServerName(const Value& serverId) const { return getZoneLabel(serverId); }

Value AlliesMod::getServerListWithChat() const {
    return login.held.chatServers.size() > 0 ? login.held.chatServers : Value();
}
