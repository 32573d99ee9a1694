/*
 * Keeps the ministers' records in step with the server's replies and previews what stars and merit
 * cards would add to their feat. A request that changes a minister takes the new records before it
 * tells the listeners, who then read the new state, and recounts the event's damage before it
 * calls `done`. The previews go through `featOf`, which gets the base and the server's buff from
 * its callers and so can also rate a record that is made up or altered.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolCultivateMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossPatrol/CrossPatrolTaskMod.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace crossPatrol;

namespace {
double cardRatio() { return getCrossPatrolConstantValue("MERIT_CAR_ADD_RATIO").number(); }
// Without a buff from the server the factor is 1, which leaves the share from fight power
// unchanged.
double serverBuff() { return crossPatrolMod().getActivityData()["ServerBuff"].number(1); }

Value highestIdFirst(Value ministers) {
    // The negated id puts the highest first. The sort works in place, so a caller that passes the
    // stored list reorders the stored list.
    sortBy(ministers, [](const Value& minister) { return -minister["MinisterId"].integer(); });
    return ministers;
}
}

Value CrossPatrolCultivateMod::getCrossPatrolCultivateMinisterData(const Value& ministerId) const {
    return getCrossPatrolGetQuestMinisterData(ministerId);
}

Value CrossPatrolCultivateMod::getCrossPatrolCultivateSortMinister() const {
    return highestIdFirst(tableOr(role()["CrossPatrolMinisters"]));
}

void CrossPatrolCultivateMod::setCrossPatrolCultivateMinisterData(const Value& ministerId, const Value& changes) {
    // The record found is the stored one, so merging changes it directly. An unknown id changes
    // nothing.
    if (const Value minister = getCrossPatrolCultivateMinisterData(ministerId)) minister.merge(changes);
}

Value CrossPatrolCultivateMod::getCrossPatrolGetQuestMinisterData(
    const Value& ministerId, bool beforeCollecting) const {
    return findRecord(
        role()[beforeCollecting ? "oldCrossPatrolMinisters" : "CrossPatrolMinisters"], {{"MinisterId", ministerId}});
}

Value CrossPatrolCultivateMod::getCrossPatrolShowMinisterFeatData() const {
    // Working on a copy keeps `oldFeat` and the new order out of the stored list. Entries that are
    // not tables go first, as a field is set on each one left.
    const Value ministers =
        filter(role()["CrossPatrolMinisters"].copy(), [](const Value& one) { return one.isTable(); });
    for (const Value& minister : ministers.items())
        minister.set("oldFeat", getCrossPatrolGetQuestMinisterData(minister["MinisterId"], true)["Feat"]);
    return highestIdFirst(ministers);
}

void CrossPatrolCultivateMod::takeWithMinisters(const Value& reply) {
    // Replies call the records `MinisterList`, but the player's record keeps them as
    // `CrossPatrolMinisters`. The list is added under the second name and also stays under the
    // first, where `tellOfEach` looks for it afterwards.
    if (const Value ministers = reply["MinisterList"]) reply.set("CrossPatrolMinisters", ministers);
    crossPatrolMod().takeReply(reply);
}

// Every star above the table's top adds as much as the top one.
double CrossPatrolCultivateMod::getCrossPatrolStarBuffRatio(std::int64_t star) {
    // The last row is taken for the highest star, so the table has to be in ascending order of
    // stars.
    const Value rows = getCrossPatrolCfg("TcCrossPatrolStarLvUpgrade"), top = rows[rows.size()];
    double ratio = 0;
    // The ratios of all rows up to the star add up. With rows for stars 1 to 3 worth 0.1, 0.1 and
    // 0.2, star 2 gives 0.2, and star 5 gives 0.4 plus twice 0.2, which is 0.8.
    for (const Value& row : rows.items())
        if (row["StarLv"].integer() <= star) ratio += row["BuffRatio"].number();
    const std::int64_t above = star - top["StarLv"].integer();
    return above > 0 ? ratio + double(above) * top["BuffRatio"].number() : ratio;
}

Value CrossPatrolCultivateMod::getCrossPatrolStarCostItem(const Value& star) {
    return tableOr(getCrossPatrolCfg("TcCrossPatrolStarLvUpgrade", star)["ItemCost"]);
}

Value CrossPatrolCultivateMod::getCrossPatrolHaveStarItemList() const {
    const Value items = Value::table();
    // Items the player has run out of are listed too, with their count.
    for (const Value& itemId : cfgManager()["enum"]["CROSS_PATROL"]["STAR_ITEM_ID"].items())
        items.push({{"ItemType", ITEMTYPE::ITEM_ACTIVITY}, {"ItemId", itemId},
            {"Count", getCrossPatrolItemActivityCount(itemId)}});
    return items;
}

bool CrossPatrolCultivateMod::getCrossPatrolStarRed(const Value& ministerId) const {
    // The flags are kept by star level, with the level as text for a key, so ministers of the same
    // level share one flag.
    const Value star = getCrossPatrolCultivateMinisterData(ministerId)["StarLv"];
    return star && role()["StarLvRedDict"][star.text()];
}

bool CrossPatrolCultivateMod::getCrossPatrolBtnStarRed() const {
    for (const Value& isRed : role()["StarLvRedDict"].items())
        if (isRed) return true;
    return false;
}

// Fight power counts in units of 10000 and is rounded up before the rest is added, then the sum is
// rounded up again. With a power of 125000, a buff of 1, ratios that add up to 2, a star bonus of
// 0.5 and a base of 100, this is 13 + 2 * 1.5 * 100 = 313.
std::int64_t CrossPatrolCultivateMod::featOf(const Value& minister, double base, double powerBuff) {
    const double ratio = getCrossPatrolConstantValue("MINISTER_BASE_RATIO").number() + minister["QuestFeat"].number() +
                         minister["CardFeat"].number();
    const double stars = 1 + getCrossPatrolStarBuffRatio(minister["StarLv"].integer());
    return roundedUp(double(roundedUp(minister["FightPower"].number() / 10000 * powerBuff)) + ratio * stars * base);
}

std::int64_t CrossPatrolCultivateMod::getCrossPatrolUseFeatCardFeat(
    const Value& ministerId, std::optional<std::int64_t> cards) const {
    const Value minister = getCrossPatrolCultivateMinisterData(ministerId);
    if (!minister) return 0;
    // The change is tried on a copy, so the preview leaves the stored record alone.
    const Value after = minister.copy();
    // This asks whether a count was given, so 0 cards is still a question about cards and not
    // about the next star. If the minister with 313 gets two cards of 0.25 each, the ratios add up
    // to 2.5, the feat becomes 13 + 375 = 388, and the gain is 75.
    if (cards) after.set("CardFeat", minister["CardFeat"].number() + cardRatio() * double(*cards));
    else after.add("StarLv", 1);
    return featOf(after, featBase(), serverBuff()) - minister["Feat"].integer();
}

double CrossPatrolCultivateMod::getCrossPatrolCultivateMinisterAddFeat() const { return cardRatio() * featBase(); }

std::int64_t CrossPatrolCultivateMod::getCrossPatrolStarFeat(const Value& fightPower, bool isPlain) const {
    // The fields left out read as zero, so only the fight power and the minister's base ratio
    // count.
    return featOf({{"FightPower", fightPower}}, featBase(), isPlain ? 1 : serverBuff());
}

std::int64_t CrossPatrolCultivateMod::getCrossPatrolPvpFightNum(const Value& pvpPower) const {
    return pvpPower.integer() + activity()["TeamFeat"].integer();
}

void CrossPatrolCultivateMod::recountDamage() {
    double total = 0;
    // The team's feat goes in once for each minister: powers of 100, 200 and 300 with a team feat
    // of 50 make 750. The sum runs in floating point and is brought into integer range when it is
    // stored.
    for (const Value& minister : role()["CrossPatrolMinisters"].items())
        total += double(getCrossPatrolPvpFightNum(minister["PvpPow"]));
    activity().set("CurDamage", saturated(total));
}

// Over a list of its own, since a listener may sort the stored one.
void CrossPatrolCultivateMod::tellOfEach(const Value& reply, std::initializer_list<const char*> events) {
    // Each event name ends in the minister's id, so minister 12 is told through a name ending in
    // 12.
    for (const Value& minister : joined({reply["MinisterList"]}).items())
        for (const char* event : events) tell(event + minister["MinisterId"].text());
}

void CrossPatrolCultivateMod::getCrossPatrolCultivateInfo(Reply done) {
    send(22760, {}, [this, done](const Value& reply) {
        takeWithMinisters(reply);
        done(reply);
    });
}

void CrossPatrolCultivateMod::getCrossPatrolUpgradeMinisterStarNeedItemList(const Value& ministerId, Reply done) {
    send(22768, {{"MinisterId", ministerId}}, done);
}

void CrossPatrolCultivateMod::getCrossPatrolUpgradeMinisterStar(const Value& ministerId, Reply done) {
    send(22769, {{"MinisterId", ministerId}}, [this, ministerId, done](const Value& reply) {
        // The red dots look this dictionary up, so it must be in place before the red point event
        // goes out below.
        role().set("StarLvRedDict", reply["StarLvRedDict"]);
        takeWithMinisters(reply);
        tellOfEach(reply, {"update_cross_patrol_cultivate_car_red_point"});
        takeLeft(reply["RemainItemList"]);
        tell("update_cross_patrol_features_info_group" + ministerId.text());
        tell("update_cross_patrol_cultivate_role_info");
        crossPatrolTaskMod().updateCrossPatrolUpdateTask(22769, reply);
        // Adds up the stored records, so it has to come after `takeWithMinisters`.
        recountDamage();
        done(reply);
    });
}

void CrossPatrolCultivateMod::getCrossPatrolChangeFeatureItem(
    const Value& ministerId, const Value& featureId, Reply done) {
    send(22770, {{"MinisterId", ministerId}, {"ItemId", featureId}}, [this, featureId, done](const Value& reply) {
        takeWithMinisters(reply);
        setHeld(ITEMTYPE::CROSS_PATROL_FEATURE, featureId, reply["RemainItemList"]);    // a number in this reply
        tellOfEach(reply, {"update_cross_patrol_features_group", "update_cross_patrol_features_info_group"});
        save(reply["AwardList"]);
        crossPatrolTaskMod().updateCrossPatrolUpdateTask(22770, reply);
        recountDamage();
        done(reply);
    });
}

void CrossPatrolCultivateMod::getCrossPatrolUseMeritCard(const Value& ministerId, Reply done) {
    // The number of cards is read from the record once, on sending. The reply handler uses `sent`
    // instead, since the field may have changed by then.
    const Value fields = {{"MinisterId", ministerId}, {"Num", role()["useMeritCard"]}};
    send(spendMeritCards, fields, [this, done](const Value& reply, const Value& sent) {
        takeWithMinisters(reply);
        takeLeft(reply["RemainItemList"]);
        tell("update_cross_patrol_features_info_group" + sent["MinisterId"].text());
        tell("update_cross_patrol_cultivate_role_info");
        tellOfEach(reply, {"update_cross_patrol_cultivate_merit_group"});
        crossPatrolTaskMod().updateCrossPatrolUpdateTask(spendMeritCards, reply, sent["Num"].integer());
        // Clears the chosen number once the cards are spent, so that the next request does not
        // start from it.
        role().set("useMeritCard", {});
        recountDamage();
        done(reply);
    });
}
