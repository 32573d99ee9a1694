/*
 * Manages the crown prince: choosing, renaming, teaching and replacing him, and the red dot of his
 * mansion. init loads the state from the login data, and later replies are laid over it. Where a
 * reply brings a new record of him, takeCrownPrince stores it and then lets the ministers' module
 * recompute from it. Listeners are called last, so they find the state already changed.
 */
#include "modules/family/princeMansion/PrinceMansionMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/court/grandCouncil/GrandCouncilMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"

void PrinceMansionMod::init() {
    login = {};
    login.mansion.set("CrownPrince", dataMod().getRoleData("CrownPrince"));
    login.havePrince = bool(dataMod().getRoleData("HavePrince"));
    hear("minister_add_new", onNewMinister);
}

void PrinceMansionMod::updateCrownPrinceData(Key field, const Value& value) {
    // Without a crown prince there is no record to write to, and the call does nothing.
    if (const Value prince = crownPrince()) prince.set(field, value);
}

std::int64_t PrinceMansionMod::getPrinceTotalAtt(const Value& attributes) const {
    return PrinceMod::getPrinceTotalAtt(attributes);
}

bool PrinceMansionMod::getPrinceMansionRed(const Value& havePrince) {
    enum State { ready = 1, studying = 2, learned = 3 };
    // A caller who passes nothing leaves the flag as it was. Any other value is remembered for
    // later calls.
    if (!havePrince.isNone()) login.havePrince = bool(havePrince);
    const Value prince = crownPrince(), state = prince["State"];
    if (!prince["PrinceId"]) return login.havePrince;
    // Only a running study needs the clock. The other two known states show the dot at once, and
    // an unknown one does not.
    if (state != studying) return state == ready || state == learned;
    const double hours = dataMod().getEnvCfg("CrownPrinceStudyTime").number();
    // The hours may be a fraction, hence the doubles. With 0.5 hours and a start at 10000 the
    // study ends at 11800, and the dot shows from 11801 on.
    return double(momentOf(prince["LastStudyTime"])) + hours * 3600 < double(dataMod().getNowTime());
}

bool PrinceMansionMod::checkIsOpenFemalePrince() const {
    return loginMod().getLoginFlag() &&
           versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::PRINCE::FEMALE_PRINCE) &&
           switches().i18n["OPEN_FEMALE_PRINCE"] && dataMod().getRoleData("IsFemaleCrownPrince");
}

Value PrinceMansionMod::getCrownPrinceSexual() const {
    const Value prince = crownPrince();
    // A record without a sex counts as 1. Without a crown prince the answer is none, not 1.
    return prince ? Value(prince["CrownPrinceSexual"].integer(1)) : Value();
}

// The answer 0 is a sex and false means that the costume is in neither list, so callers must tell
// the two apart. A costume in both lists counts as 0.
Value PrinceMansionMod::checkCostumeIdSexualType(const Value& costumeId) const {
    const Value lists = cfgManager()["ministerEnvset"];
    if (containsId(lists["CROWN_FEMALE_PRINCE_COSTUME_ID_LIST"], costumeId)) return 0;
    if (containsId(lists["CROWN_MALE_PRINCE_COSTUME_ID_LIST"], costumeId)) return 1;
    return false;
}

void PrinceMansionMod::tellMinister() const {
    if (const Value prince = crownPrince()) ministerMod().updateCrownPrinceAdd(prince);
}

void PrinceMansionMod::takeCrownPrince(const Value& reply) {
    // The record has to be stored first, because tellMinister reads it back through crownPrince().
    login.mansion.merge(picked(reply, {"CrownPrince"}));
    tellMinister();
}

void PrinceMansionMod::enterPrinceMansion(Callback<> done) {
    send(15601, {}, [=, this](const Value& reply) {
        const Value crowned = crownPrince();    // the login data know nothing of a crowning since
        init();
        updateCrownPrinceData(crowned);
        // The reply is merged last, so what the server says now wins over both the login data and
        // the record carried across init.
        login.mansion.merge(picked(reply, {"CrownPrince", "HavePrince"}));
        if (const Value havePrince = reply["HavePrince"]; !havePrince.isNone()) login.havePrince = bool(havePrince);
        done();
    });
}

void PrinceMansionMod::selectPrince(Reply done) {
    send(15602, {}, [=, this](const Value& reply) {
        // The server's names for the lists differ from the stored ones by one letter. A list that
        // is not sent keeps its former heirs.
        for (auto [list, sent] : {std::pair("TopThreeMalePrinceList", "TopThreeMalePrincesList"),
                 {"TopThreeFemalePrinceList", "TopThreeFemalePrincesList"}})
            if (const Value heirs = reply[sent]) login.mansion.set(list, heirs);
        done(reply);
    });
}

void PrinceMansionMod::sucessPrince(const Value& princeId, Reply done) {
    send(15603, {{"PrinceId", princeId}}, [=, this](const Value& reply) {
        takeCrownPrince(reply);
        login.mansion.merge(picked(reply, {"rtnData"}));
        done(reply);
    });
}

void PrinceMansionMod::princeRename(const std::string& name, Reply done) {
    const Value fields{
        {"PrinceId", crownPrince()["PrinceId"]}, {"Name", name}, {"CrownPrinceSex", getCrownPrinceSexual()}};
    // The new name and the gold that is left are written only when the server has answered, so a
    // refused name changes nothing here.
    send(renameCrownPrince, fields, [=, this](const Value& reply) {
        roleMod().updateResource("Golds", reply["GameGold"]);
        updateCrownPrinceData("Name", name);
        done(reply);
    });
}

void PrinceMansionMod::princeTeach(Reply done) {
    send(15605, {{"CrownPrinceSex", getCrownPrinceSexual()}}, [=, this](const Value& reply) {
        takeCrownPrince(reply);
        done(reply);
    });
}

void PrinceMansionMod::getLearnAward(Reply done) {
    send(15606, {{"CrownPrinceSex", getCrownPrinceSexual()}}, [=](const Value& reply) {
        // The award goes to the crown prince as a minister. His record in the mansion is not
        // touched.
        grandCouncilMod().updateMinisterAdd(SPEC_MINISTER_ID::PRINCE, reply["AwardList"]);
        done(reply);
    });
}

void PrinceMansionMod::anotherPrince(const Value& princeId, Reply done) {
    constexpr int edict = 31;
    send(15607, {{"PrinceId", princeId}, {"CrownPrinceSex", getCrownPrinceSexual()}}, [=, this](const Value& reply) {
        // The old power must be read before takeCrownPrince replaces the record, or the listener
        // would be shown the new one as the old.
        reply.set("princeOldFightPower", crownPrince()["FightPower"]);
        takeCrownPrince(reply);
        const Value prince = reply["CrownPrince"];
        // The crown prince is also a minister with a record of his own, so his power has to be
        // passed on there, and his costume below. What the reply leaves out stays as it was.
        if (const Value power = prince["FightPower"])
            ministerMod().updateMinisterPowerWithList(
                {{"MinisterPower", Value::list({{{"CfgId", prince["MinisterId"]}, {"FightPower", power}}})}});
        if (const Value left = reply["RecrownImperialEdict"])
            itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, edict, left);
        if (const Value minister = ministerMod().getMinisterInfo(SPEC_MINISTER_ID::PRINCE))
            minister.merge(picked(reply, {"CurrentCostume"}));
        done(reply);
    });
}
