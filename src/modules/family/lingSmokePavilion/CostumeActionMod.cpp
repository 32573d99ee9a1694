/*
 * Sends the requests for wearing and raising costumes and carries the answers into the records of
 * ministers and consorts. A change of costume rewrites what the wearer has on. A raise first
 * updates the pavilion's costume level, then the items left, then the character's own gains, then
 * what is worn if that was asked for. The caller's callback comes last, so it finds the records up
 * to date.
 */
#include "modules/family/lingSmokePavilion/CostumeActionMod.h"

#include "engine/display/Stage.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/failingFirst.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMarksMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "ui/HaremUi.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

namespace {
void dress(const Value& wearer, const Value& costumeId, const Value& level) {
    // A fresh table replaces the old one, so at most one costume is worn: costume 12 at level 3
    // becomes the level 3 under the key 12. Costume 0 leaves the table empty, which means nothing
    // is worn.
    const Value worn = Value::table();
    if (costumeId.integer() != 0) worn.set(costumeId.text(), level);
    wearer.set("CurrentCostume", worn);
}

// Ministers keep what they wear, but the crown prince puts on what is made for him, or for her.
bool mayDress(const Value& characterId, int costumeType, const Value& costumeId) {
    if (costumeType != ofMinister) return true;
    const PrinceMansionMod& mansion = princeMansionMod();
    return characterId == int(SPEC_MINISTER_ID::PRINCE) && mansion.checkIsOpenFemalePrince() &&
           isSameId(mansion.checkCostumeIdSexualType(costumeId), mansion.getCrownPrinceSexual());
}

void raiseMinister(const Value& ministerId, const Value& reply) {
    const Value extra = reply["AwardList"][1]["Extra"], attributes = extra["Attribute"];
    if (const Value minister = ministerMod().getMinisterInfo(ministerId)) {
        // Level 1, or a missing level, means the costume was only just unlocked. The attributes
        // are then not passed on, while aptitude and fight power are taken over either way.
        const bool isUnlocked = reply["Costume"]["CostumeLv"].integer() <= 1;
        if (attributes && !isUnlocked) ministerAttributeMod().updateMinisterAttribute(minister, attributes, true);
        minister.merge(picked(extra, {"Aptitude", "FightPower"}));
    }
    // The id has to be in the reply before the event is raised, as the listeners are handed
    // nothing but the reply.
    reply.set("MinisterId", ministerId);
    ministerMarksMod().updateRedStatus(ministerId);
    eventManager().dispatchEvent("minister_aptitudeOrAttribute", reply);
}

void showIntimacy(const Value& gain) {
    constexpr float fromTop = 100;
    const GroupPtr effect = haremUi().createConcubineAddNumEffect(gain.integer());
    effect->setXY(screenMiddle.x, fromTop);
    stage().root()->insert(effect);
}

void raiseConsort(const Value& concubineId, const Value& reply) {
    // The consort is looked up as ofWoman for a male costume too, because the costume's type is
    // not passed to this function.
    const Value extra = reply["AwardList"][1]["Extra"], consort = wearerOf(ofWoman, concubineId);
    consort.merge(picked(extra, {"IntimateLv", "Intimate"}));
    consort.merge(picked(reply, {"SkillLv"}));
    // Runs after the merge, so that the total can take in the new intimacy.
    haremMod().updateTotalIntimate();
    if (const Value gain = extra["AddIntimate"]) showIntimacy(gain);
    haremMod().updateRedStatus(concubineId);
}
}

void CostumeActionMod::changeCostume(int costumeType, const Value& costumeId, const Value& characterId, Reply done) {
    const auto changed = [=](const Value& reply) {
        // Without success nothing is changed and the caller's callback does not run.
        if (reply["IsSuccess"].integer() != 1) return;
        // For costume 0 the level is of no matter, since dress ignores it.
        const Value owned = lingSmokePavilionMod().getRoleCostumeData(costumeType, costumeId);
        dress(wearerOf(costumeType, characterId), costumeId, owned["CostumeLv"]);
        done(reply);
    };
    send(17203, {{"CostumeType", costumeType}, {"CostumeId", costumeId}, {"CfgId", characterId}}, changed);
}

void CostumeActionMod::unlockAndUpgradeCostume(
    const Value& characterId, int costumeType, const Value& costumeId, Reply done, Reply failed, bool wear) {
    const auto raised = [=](const Value& reply) {
        const Value level = reply["Costume"]["CostumeLv"];
        lingSmokePavilionMod().updateCostumeInfo(characterId, costumeType, costumeId, level);
        itemMod().takeLeft(reply["RemainItem"]);
        if (costumeType == ofMinister) raiseMinister(characterId, reply);
        else raiseConsort(characterId, reply);
        // A reply without a level puts nothing on, even if wearing was asked for.
        if (wear && level && mayDress(characterId, costumeType, costumeId))
            dress(wearerOf(costumeType, characterId), costumeId, level);
        done(reply);
    };
    // The second callback has no reply to hand on, so failed gets an empty value from it.
    netProtocol().action(17204, {{"CostumeType", costumeType}, {"CostumeId", costumeId}},
        life.whileAlive(failingFirst(raised, failed)), life.whileAlive([failed] { failed({}); }));
}
