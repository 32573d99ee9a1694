/*
 * Sends the requests that recruit and strengthen consorts, and writes what the replies bring into
 * the harem and item records. Recruiting and strengthening both pass through `sendChecked`, which
 * sorts a reply in a fixed order: talent conflict, then agreement, then refusal. Going on after a
 * conflict calls the same method again, so the second request takes the whole path anew. The
 * strengthening limit is worked out from tables and records already held, without a request.
 */
#include "modules/family/harem/ConcubineActivityMod.h"

#include "modules/activities/crossTalentPower/TalentConflict.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
// `UpgradeItem` is a list counted from 1: type, id, amount. An amount of 5 gives the item's name
// followed by "x5".
std::string upgradeItemOf(const Value& concubineId) {
    const Value item = haremMod().getTcConcubineActivity(concubineId)["UpgradeItem"];
    return itemMod().getItemName(item[1], item[2]) + "x" + item[3].text();
}

// A minister's power class is the id of the consort who goes with him.
Value ministerOf(const Value& concubineId) {
    return ministerCfgMod().getMinisterCfgListWithPowerClass(concubineId)[1]["Id"];
}
}

// The conflict has to be looked for before `Stat` is read: such a reply must reach neither
// `agreed` nor the refusal toast. `goOn` runs only if the conflict is settled in favour of the
// request.
void ConcubineActivityMod::sendChecked(int action, const Value& fields, std::function<void()> goOn, Reply agreed) {
    const auto answered = [=, this, id = fields["ConcubineId"]](const Value& reply) {
        if (isTalentConflict(reply, {.ministerId = ministerOf(id),
                                        .goOn = life.whileAlive(goOn),
                                        .strengthening = upgradeItemOf(id),
                                        .isTracked = false,
                                        .isConsort = true}))
            return;
        if (reply["Stat"] == 0) return agreed(reply);
        toast(reply["Info"].text());
    };
    netProtocol().action(action, fields, life.whileAlive(answered));
}

void ConcubineActivityMod::enterStrengthenConcubine(Reply done) {
    send(15801, {}, [=](const Value& reply) {
        haremMod().setTbConcubineActivity(tableOr(reply["Activities"]));
        if (reply["Activities"]) done(reply);
    });
}

void ConcubineActivityMod::recruit(int action, const Value& concubineId, const Reply& done, int paragonCheck) {
    // `[=]` copies `done` and the id, although both come in by reference, so they are still there
    // when the reply arrives.
    const auto joined = [=](const Value& reply) {
        if (const Value award = reply["Award"]) itemMod().saveAward(ItemMod::getItemInfoDict(award));
        if (const Value left = reply["ItemCount"]) itemMod().takeLeft(left);
        // A consort without a strengthening record gets one at level 0. A level already known is
        // kept.
        if (!haremMod().getConcubineStrengthenLv(concubineId)) haremMod().setConcubineStrengthenLv(concubineId, 0);
        done(reply);
    };
    sendChecked(
        action, {{"ConcubineId", concubineId}, {"ParagonCheck", paragonCheck}},
        [=, this] { recruit(action, concubineId, done, 2); }, joined);
}

void ConcubineActivityMod::useItemGetConcubine(const Value& concubineId, Reply done, int paragonCheck) {
    recruit(15802, concubineId, done, paragonCheck);
}

void ConcubineActivityMod::getNewConcubine(const Value& concubineId, Reply done, int paragonCheck) {
    recruit(15803, concubineId, done, paragonCheck);
}

void ConcubineActivityMod::strengthenConcubine(const Value& concubineId, Callback<Value, Value> done,
    const Value& replaceItemType, const Value& replaceItemId, int paragonCheck) {
    const auto strengthened = [=](const Value& reply) {
        itemMod().takeLeft(reply["RemainItemList"]);
        // The level is stored before `done` runs, so a caller that reads it back from the harem
        // gets the new one.
        if (const Value level = reply["StrengthenLv"]) haremMod().setConcubineStrengthenLv(concubineId, level);
        done(reply, concubineId);
    };
    sendChecked(
        15804,
        {{"ConcubineId", concubineId}, {"ReplaceItemType", replaceItemType}, {"ReplaceItemId", replaceItemId},
            {"ParagonCheck", paragonCheck}},
        [=, this] { strengthenConcubine(concubineId, done, replaceItemType, replaceItemId, 2); }, strengthened);
}

// Adds to the consort's own `MaxLv` what her owned costumes and her unlocked intimacy give. With a
// `MaxLv` of 100, two owned costumes giving 5 and 10, and 20 from intimacy, the limit is 135.
// Costumes without role data add nothing.
std::int64_t ConcubineActivityMod::geConcubineStrenthenLimit(const Value& concubineId) const {
    const HaremMod& harem = haremMod();
    const LingSmokePavilionMod& costumes = lingSmokePavilionMod();
    std::int64_t limit = harem.getTcConcubineActivity(concubineId)["MaxLv"].integer();
    for (int costumeType : {2, 3})    // those of both forms, whichever the consort has now
        for (Value id : costumes.getCostumeList(costumeType, concubineId).items())
            if (const Value owned = costumes.getRoleCostumeData(costumeType, id))
                limit += costumes.getCostumeUpgradeCfg(id, owned["CostumeLv"]).strengthenLv;
    const Value unlocked = harem.getIntimateUnlockStrengthen(concubineId)["UnlockLv"];
    return limit + harem.getSingleIntimateUnlockStrengthen(concubineId, unlocked, true).concubineAdd;
}
