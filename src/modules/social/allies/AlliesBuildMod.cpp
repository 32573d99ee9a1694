/*
 * Sends the player's build requests and keeps what they change: the member and country records,
 * resources and the build item. askAlliesBuildSceneData loads the costs and gains of the next
 * build, and askAlliesBuild later spends against them. The getters work out limits, gains and
 * prices from that same stored record, so they answer for the build to come. A successful reply
 * must therefore be announced before it is stored, since storing it moves the record on to the
 * following build.
 */
#include "modules/social/allies/AlliesBuildMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "scene/allies/AlliesUi.h"
#include "tools/firstOf.h"
#include "tools/lists.h"

#include <algorithm>

namespace {
constexpr int buildItem = 94;

Value role() { return alliesMod().getAlliesRoleData(); }
Value countryLevel() { return alliesMod().getAlliesCountryData()["CountryLv"]; }

void takeRecords(const Value& reply) {
    alliesMod().updateAlliesTbData(
        {{"AlliesCountry", reply["CountryData"]}, {"MyAlliesRole", tableOr(reply["MemberData"])}});
}
}

Value AlliesBuildMod::getAuthCfg(const Value& level) const {
    const Value rows = alliesMod().getAlliesTcData("TcCrossAlliesCountryAuthLv");
    return firstOf({findById(rows, "AuthLv", firstOf({level, countryLevel()})), rows[rows.size()]});
}

// At level 4 this reads row 5. Past the last level getAuthCfg falls back to the last row, so its
// Exp comes back again.
std::int64_t AlliesBuildMod::getAuthUpLevelExp(const Value& level) const {
    return getAuthCfg(firstOf({level, countryLevel()}).integer() + 1)["Exp"].integer();
}

void AlliesBuildMod::askAlliesBuildSceneData(Reply done) {
    ask(18722, {}, [=](const Value& reply) {
        takeRecords(reply);
        alliesMod().updateAlliesRoleData(picked(reply, {"BuildCostDict", "AddNumericalDict"}));
        done(reply);
    });
}

void AlliesBuildMod::askAlliesBuild(
    int type, bool allowLowYield, std::int64_t times, Reply done, bool isLowYieldConfirmed) {
    constexpr int newDay = 3;
    times = type == item ? std::max<std::int64_t>(times, 1) : 1;
    // Worked out before the request, because takeBuild overwrites the cost with that of the next
    // build. A count of 2 per build and 5 builds spend 10 items.
    const std::int64_t itemsSpent = saturated(getBuildCost(type)[3].number(1) * double(times));
    const Value fields = {
        {"BuildType", std::to_string(type)}, {"BuildTime", times}, {"IsAllowLowYieldBuild", int(allowLowYield)}};
    post(18723, fields, [=, this](const Value& reply) {
        if (reply["Stat"] == 0) {
            announceGain(type, times, isLowYieldConfirmed);
            takeBuild(type, reply);
            if (type == item) itemMod().reuduceItemNum(ITEMTYPE::SPECIAL_ITEM, buildItem, itemsSpent);
            done(reply);
            announce({"allies_build_flash"});
        } else if (reply["IsPassDay"]) {
            toast(texts("ALLIES_TIPS_TEXT")[newDay].text());
            announce({"allies_build_group_new_day_flash"});
        } else if (reply["IsLowYieldBuild"]) {
            // Nothing has been stored for this attempt: the popup's callback sends the same
            // request again with low yield allowed, and the last argument makes announceGain leave
            // the experience out.
            alliesUi().createBoxPopups(life.whileAlive([=, this] { askAlliesBuild(type, true, times, done, true); }));
        } else {
            toast(reply["Info"].text());
        }
    });
}

// By the gains held until now: the reply brings those of the next build.
void AlliesBuildMod::announceGain(int type, std::int64_t times, bool isLowYield) const {
    if (type != item) {
        alliesMod().setAlliesAutoChooseFlag("allies_build_red", false);
        eventManager().dispatchEvent("allies_first_build_red", false);
    }
    const Gain gain = getRoleBuildGetInfo(type, times);
    const Value shown = Value::table();
    if (!isLowYield && !alliesMod().isInNeutralCountry())
        shown.push({{"AddType", "allies_build_ext"}, {"AddNum", gain.experience}});
    shown.push({{"ItemType", ITEMTYPE::ALLIES_CONTRIBUTION}, {"ItemId", 1}, {"AddNum", gain.donation}});
    eventManager().dispatchEvent("allies_build_get_award_effect", {{"buildType", type}, {"itemList", shown}});
}

void AlliesBuildMod::takeBuild(int type, const Value& reply) {
    // Read before the new numbers go in: the contribution grows by the old gain, and an old gain
    // also stays where the reply names no next one.
    const Value gains = role()["AddNumericalDict"][type];
    alliesMod().updateAlliesRoleData({{"CountryDonate", role()["CountryDonate"].integer() + gains[2].integer()}});
    takeRecords(reply);
    role()
        .make("AddNumericalDict")
        .set(type, Value::list({firstOf({reply["NextAddAlliesExp"], gains[1]}),
                       firstOf({reply["NextAddAlliesDonate"], gains[2]})}));
    if (const Value cost = reply["NextBuildCost"]) role().make("BuildCostDict").set(type, cost);
    // Leftovers are matched on the first column of the resource table, so an entry of another item
    // type is skipped.
    for (const Value& left : reply["LeftItemList"].items())
        if (const Value resource = findById(getBuildTypeDate(), 1, left["ItemType"]))
            roleMod().updateResource(resource[2].text(), left["Count"]);
}

Value AlliesBuildMod::getBuildTypeDate(int type) const {
    // The rows stand in the order of BuildType, so type 1 finds soldiers. 0 and item have no row
    // and get the whole list.
    const Value all = Value::list({Value::list({ITEMTYPE::SOLDIER, "Soldiers"}),
        Value::list({ITEMTYPE::FOOD, "Grains"}), Value::list({ITEMTYPE::SILVER, "Silvers"})});
    return firstOf({all[type], all});
}

Value AlliesBuildMod::getBuildCost(int type) const { return role()["BuildCostDict"][type]; }

AlliesBuildMod::Today AlliesBuildMod::getRoleBuildData() const {
    // Returns within the first pass, so just the first entry counts; an empty dictionary leaves no
    // type and a count of 0.
    for (const auto& [type, count] : role()["ResourcesBuildDict"].fields())
        return {type.within(0, item), count.integer()};
    return {};
}

bool AlliesBuildMod::getRoleTodayBuildLimit() const {
    const Today today = getRoleBuildData();
    return today.type && today.count >= getAuthCfg()["NormalBuildLimit"].integer();
}

AlliesBuildMod::Gain AlliesBuildMod::getRoleBuildGetInfo(std::optional<int> type, std::int64_t times) const {
    const Value gains = role()["AddNumericalDict"][type.value_or(getRoleBuildData().type.value_or(soldiers))];
    // With 3 builds and a BuildBuff of 1.2 the factor is 3.6; without a buff it is the number of
    // builds.
    const double factor = double(times) * role()["BuildBuff"].number(1);
    return {raised(gains[1], factor), raised(gains[2], factor)};
}

AlliesBuildMod::Means AlliesBuildMod::checkBuildItemEnough(
    std::optional<int> type, std::optional<std::int64_t> cost) const {
    const int paidWith = type.value_or(getRoleBuildData().type.value_or(soldiers));
    const std::int64_t price = cost.value_or(getBuildCost(paidWith)[3].integer());
    if (paidWith == item) return {itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, buildItem) >= price, false};
    const std::int64_t held = roleMod().getResource(getBuildTypeDate(paidWith)[2].text());
    // With 1000 held, a price of 300 is heavy and 299 is not.
    return {held >= price, held * 3 / 10 <= price};
}
