/*
 * Turns what the server reports as won into lists for display, and adds the counted gains to the
 * player's totals. A defeat reply runs through both: its items are saved, its gains are added to
 * the role, and the list to show is built in two passes. The prize of a fight is read from the
 * configuration tables instead, for a victor or for a helper.
 */
#include "modules/expeditions/island/gains.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/ISLAND.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/expeditions/island/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/shownAwards.h"

using namespace ISLAND::NUM_TYPE_ITEM;

namespace island {
namespace {
const AwardFields ofDefeats{{{19308, 19309, 19314}, {"DefeatAward.ItemAwardList"}}};

Value gainOf(int kind, const Value& count) { return {{"SpecType", kind}, {"Count", count}}; }
}

Value dealWithAwardData(const Value& record, const Value& list) {
    const Value gains = withGains({{DEBRIS, record["AddDebrisCount"]}, {GEM, record["AddGem"]},
                                      {ALLIES_SCORE, record["AddAlliesScore"]}, {SCORE, record["AddScore"]}},
        Value::table());
    // Joined into a new list, so that the sort below leaves the caller's list in its order.
    const Value shown = joined({list, gains});
    // An item has no `SpecType` and counts as the largest integer, which puts it behind the gains.
    sortBy(shown, [](const Value& entry) { return entry["SpecType"].integer(largestInteger); });
    return shown;
}

Value pickPositiveGains(const Value& record) {
    const Value gains = picked(record, {"AddGem", "AddScore"});
    // Zero and negative counts go: {AddGem: 5, AddScore: 0} leaves {AddGem: 5}.
    gains.removeIf([](const Value& count) { return count.number() <= 0; });
    return gains;
}

void addGainsToRole(const Value& gains, const Value& reply) {
    // The record holds totals that include the gains, so adding them here would count them twice.
    if (reply["IslandRoleRecord"]) return;
    const Value role = islandMod().getIslandRoleData();
    // "Gem" is raised by "AddGem", and so on: 100 gems with an `AddGem` of 20 become 120. A
    // counter without a gain stays untouched.
    for (const std::string counter : {"Gem", "Score", "AlliesScore"})
        if (const Value gain = gains["Add" + counter]) role.set(counter, role[counter].integer() + gain.integer());
}

Value takeDefeatAward(const Value& reply) {
    Value shown;
    if (const Value award = reply["DefeatAward"]) {
        if (const Value items = award["ItemAwardList"]) {
            // The bare items are saved before the gains are joined to them for display.
            itemMod().saveAwardList(items, islandMod().itemsId());
            shown = dealWithAwardData(award, items);
        }
        addGainsToRole(award, reply);
        eventManager().dispatchEvent("island_second_update_patch_info");
        eventManager().dispatchEvent("update_island_role_bar_info_num");
    }
    // A defeat's list may already hold gains; this pass sorts the reply's own in among them.
    return dealWithAwardData(reply, shown);
}

Prize getHelpWarPvpAward(const Value& affairType, const Value& cfgId, bool isDefeated) {
    using namespace ISLAND::AFFAIR_TYPE;
    const Value row =
        getTcCrossIslandCfg(affairType == PVE ? "TcCrossIslandNpcAffair" : "TcCrossIslandPvpAffair", cfgId);
    if (!isDefeated) return {Value::list({gainOf(SCORE, row["AssistScore"]), gainOf(GEM, row["AssistGem"])})};

    Prize prize{
        .items = tableOr(seasonMod().returnScoreAwardList(row["DefeatAwardList"], ACTIVITY_TYPE::ISLAND, true))};
    if (affairType == PVP)
        prize.gains = Value::list({gainOf(ALLIES_SCORE, row["AlliesScore"]), gainOf(GEM, row["DefeatGem"])});
    else if (const Value debris = row["DefeatDebrisAward"]; debris.size() > 0)
        prize.gains.push({{"SpecType", DEBRIS}, {"DebrisId", debris[1]}, {"Count", debris[2]}});
    return prize;
}
}
