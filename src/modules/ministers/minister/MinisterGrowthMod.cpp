/*
 * Sends the requests that raise a minister and carries each answer through the game. An answer
 * first goes into the minister's record, then into the stores that depend on it, such as
 * attributes, items and houses, and is then announced by events and handed to the caller. That
 * order matters, because listeners and callers read the record and expect the new values. The
 * reply is enriched on the way, so that they also learn what changed.
 */
#include "modules/ministers/minister/MinisterGrowthMod.h"

#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/replies.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "value/lists.h"

namespace {
constexpr double betweenMiracles = 500;    // ms

// A house is known by house and building together, so both ids must agree before its rank is
// copied.
void raiseHouses(const Value& house) {
    for (Value known : ministerMansionMod().getMinisterMansionHouseBuilding().first.items())
        if (isSameId(known["HouseId"], house["HouseId"]) && isSameId(known["BuildingId"], house["BuildingId"]))
            take(known, house, {{"HouseRank"}});
}

// The gifts depend on the highest level a guard has with any minister. This is read from the
// records, so it must run after the new GuardList has been written.
void offerGiftsForGuards() {
    givingGiftsMod().checkNamedThings(GIVING_GIFTS_TB_TASK_ID::MINISTERS_GUARDS_LV,
        [](const Value& guard) { return ministerCfgMod().getAllMinisterGuardMaxLv(guard); });
}
}

void MinisterGrowthMod::ministerLevelUp(const Value& ministerId, int times, Reply done) {
    // A minister in a fight is not raised: nothing is sent and the caller is not called back.
    if (ministerMod().checkMinisterInFight(ministerId)) return;
    send(11003, {{"MinisterId", ministerId}, {"UpgradeTime", times}}, [=, this](const Value& reply) {
        const Value minister = recordOf(ministerId);
        // The gain has to be worked out before the record takes the new level. A record at 10 and
        // a reply with 13 give 3; after the next step the difference would be 0.
        reply.merge({{"LevelUpNum", reply["Level"].integer() - minister["Lv"].integer()}, {"upgradeTime", times},
            {"MinisterId", ministerId}});
        // In a pair the first name is the record's field and the second the reply's; a single name
        // serves for both.
        take(minister, reply, {{"Lv", "Level"}, {"MaxTreasureNum"}, {"Exp"}, {"FightPower"}});
        ministerAttributeMod().updateMinisterAttribute(minister, reply["Attribute"], true);
        roleMod().updateResource("Silvers", reply["RemainSilver"]);
        eventManager().dispatchEvent("minister_levelUp", reply);
        playAcademy(2);
        constexpr int mostHeard = 100;
        // Each miracle repeats the call half a second after the one before: three of them come
        // after 500, 1000 and 1500 ms. The limit keeps a large number from filling the scheduler,
        // and a negative one yields none.
        for (int miracle = 1; miracle <= reply["GodIncrement"].within(0, mostHeard); ++miracle)
            performWithDelay(miracle * betweenMiracles, [] { playAcademy(2); });
        done(reply);
    });
}

void MinisterGrowthMod::ministerRankUp(const Value& ministerId, Reply done) {
    send(11004, {{"MinisterId", ministerId}}, [=](const Value& reply) {
        const Value minister = recordOf(ministerId);
        take(minister, reply, {{"Lv", "Level"}, {"Exp"}, {"Rank"}, {"AptitudePoint"}, {"FightPower"}, {"Aptitude"}});
        // The new attributes are not applied here but travel in the reply, for the receiver to
        // release. This has to be set before the events, whose listeners get the same reply.
        reply.set("attributeUpdateFunc",
            Value::handle(ministerAttributeMod().holdMinisterAttribute(minister, reply["Attribute"])));
        itemMod().takeLeft(reply["RemainItem"]);
        raiseHouses(reply["House"]);
        reply.set("MinisterId", ministerId);
        eventManager().dispatchEvent("minister_rankUp", reply);
        eventManager().dispatchEvent("minister_peacock", reply);
        playAcademy(3);
        // Asked for only after the record has its new rank, so that this rank can count towards
        // the highest.
        reply.set("RankMinister", ministerMod().getMinisterMaxRank());
        done(reply);
    });
}

void MinisterGrowthMod::ministerConfer(const Value& ministerId, Reply done) {
    send(11012, {{"MinisterId", ministerId}}, [=](const Value& reply) {
        const Value minister = recordOf(ministerId);
        take(minister, reply, {{"FightPower"}, {"Exploit"}, {"Grade"}});
        // Unlike after a rise in rank, the attributes are updated at once and nothing is left for
        // the caller to release.
        ministerAttributeMod().updateMinisterAttribute(minister, reply["Attribute"]);
        reply.set("MinisterId", ministerId);
        done(reply);
    });
}

void MinisterGrowthMod::guardLevelUp(const Value& ministerId, const Value& guardId, Callback<> done) {
    send(11016, {{"MinisterId", ministerId}, {"GuardId", guardId}}, [=](const Value& reply) {
        const Value minister = recordOf(ministerId);
        take(minister, reply, {{"FightPower"}, {"Aptitude"}, {"GuardList"}, {"AdornGuardId"}});
        // The list is keyed by the guard's id as text. GuardLv is added only if the reply brings
        // the list, so a caller must be prepared for its absence.
        if (const Value guards = reply["GuardList"]) reply.set("GuardLv", guards[guardId.text()]);
        eventManager().dispatchEvent("event_minister_show_group_2", ministerId);
        itemMod().takeLeft(reply["RemainItem"]);
        // The caller runs before the attributes are updated. It can rely on the guard's new level,
        // but not on the new attributes.
        done();
        ministerAttributeMod().updateMinisterAttribute(minister, reply["Attribute"]);
        offerGiftsForGuards();
    });
}

void MinisterGrowthMod::changeAdornGuardId(const Value& guardId, const Value& ministerId, Reply done) {
    send(11017, {{"AdornGuardId", guardId}, {"MinisterId", ministerId}}, [=](const Value& reply) {
        // The id that was asked for is stored, not one from the reply. From now on the getGuardLv
        // that takes only a minister answers for this guard.
        recordOf(ministerId).set("AdornGuardId", guardId);
        done(reply);
    });
}
