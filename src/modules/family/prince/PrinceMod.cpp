/*
 * Keeps the player's heirs in the login data and works out from their records who has a seat in
 * school, who has energy to study and who waits for the player. The setters change the records in
 * place, so other readers of the login data see the changes. Seats go by the order of the list:
 * init sorts it by birth, addNewPrince appends to it, and seated takes heirs from the front. The
 * checks for red dots run the small tests below over the seated heirs or over the whole list.
 */
#include "modules/family/prince/PrinceMod.h"

#include "modules/ministers/buff/BuffMod.h"
#include "modules/player/role/RoleMod.h"
#include "tools/time.h"

#include <cmath>

namespace {
constexpr int energyBuff = 308;

std::int64_t levelOf(const Value& prince) { return prince["StudyLevel"].integer(1); }

// None if the talent has no row, so callers test the limit before they compare with it.
Value studyLimitOf(const Value& prince) { return princeMod().getTcPrinceTalent(prince["Talent"])["StudyLevelLimit"]; }

bool hasEnergy(const Value& prince) { return prince["Remaining"].integer() > 0; }

// Whether a point of energy came before this moment.
bool isChargedBefore(const Value& prince, std::int64_t moment) {
    // No date gives 0, which does not count as charged. The comparison is strict: a point due at
    // 1000 counts from 1001 on.
    const std::int64_t next = momentOf(prince["ChargeAt"]);
    return next > 0 && next < moment;
}

// Newborns take seats and so get here, but they never wait for the player. A child waits only for
// its energy to be used, a pupil also while Special is 0 or missing, a student also once the study
// level has reached the limit of the talent.
bool waitsForPlayer(const Value& prince) {
    const std::int64_t stage = prince["Stage"].integer();
    if (stage < PrinceMod::child || stage > PrinceMod::student) return false;
    if (hasEnergy(prince) || isChargedBefore(prince, dataMod().getNowTime())) return true;
    if (stage == PrinceMod::pupil) return prince["Special"].integer() == 0;
    const Value limit = studyLimitOf(prince);
    return stage == PrinceMod::student && limit && levelOf(prince) >= limit.integer();
}

template <class Test> bool anyOf(const Value& princes, Test test) {
    for (Value prince : princes.items())
        if (test(prince)) return true;
    return false;
}
}

void PrinceMod::init() {
    login = {};
    const Value role = dataMod().getTbData()["RoleData"];
    if (!role) return;
    role.make("TbPalaceLimit");
    // The dates are compared as text, which gives the order of birth only while their form has a
    // fixed width and begins with the largest unit.
    sortBy(role.make("TbPrince"), [](const Value& prince) { return prince["BirthTime"].text(); });
}

void PrinceMod::setPrinceInfo(const Value& princeId, const Value& prince) const {
    const Value princes = getTbPrince();
    const int at = positionOf(princes, {{"Id", princeId}});
    if (at == 0 || !prince.isTable()) return;
    if (!prince["Attribute"]) {
        const Value old = princes[at]["Attribute"];
        // Four zeros stand in if there are no former attributes either. They are written into the
        // table that the caller passed.
        prince.set("Attribute", old ? old : Value::list({0, 0, 0, 0}));
    }
    princes.set(at, prince);
}

void PrinceMod::setPrinceSingleInfo(const Value& princeId, Key field, const Value& value) const {
    const Value prince = getPrinceInfo(princeId);
    if (!prince[field].isNone()) prince.set(field, value);
}

void PrinceMod::addNewPrince(const Value& prince) const {
    // An heir who is already listed must stop here, or the gains below would be added to the
    // player's indicators a second time.
    if (!prince["Id"] || getPrinceInfo(prince["Id"])) return;
    getTbPrince().push(prince);
    const double level = double(levelOf(prince));
    const Value gains = Value::table();
    for (int type = 1; type <= 4; ++type) {
        const double aptitude = prince["Aptitude"][type].number();
        // At level 1 the first term is 0, so an aptitude of 7 gives 7 * 12 + 10 = 94. At level 2
        // it is 4 * 1 * 7 * 0.1 = 2.8, and the sum of 96.8 is rounded up to 97.
        gains.push(saturated(std::ceil((level + 2) * (level - 1) * aptitude * 0.1 + aptitude * 12 + 10)));
    }
    roleMod().addIndicators(gains, {.quiet = true});
    eventManager().dispatchEvent("prince_add_new");
}

std::int64_t PrinceMod::getPrinceTotalAtt(const Value& attributes) {
    std::int64_t total = 0;
    for (Value attribute : attributes.items()) total += attribute.integer();
    return total;
}

std::int64_t PrinceMod::getEnergyMax() const {
    return dataMod().getEnvCfg("PrinceEnergyLimit").integer() + buffMod().getBuffData(energyBuff)["AddValue"].integer();
}

// Checks neither the time nor the maximum: the caller must know that a point is due. The next date
// counts from the one that was due, not from now, so a late call loses nothing. Due at 1000 with a
// period of 600 and called at 1700, it sets 1600, and one more point is due at once.
void PrinceMod::recoverEnergy(const Value& prince) const {
    const Value due = prince["ChargeAt"];
    const std::int64_t moment = momentOf(due), period = getEnergyCd();
    if (moment == 0 || period <= 0) return;
    // The date goes back in the form it came in, as text or as a number, because others read the
    // same record.
    const bool isText = due.kind() == Value::Kind::text;
    prince.set("ChargeAt", isText ? Value(secToDate(moment + period)) : Value(moment + period));
    prince.add("Remaining", 1);
}

std::int64_t PrinceMod::getSeatUnlockNum() const {
    return dataMod().getRoleData("TbPalaceLimit")["PrinceSchoolLimit"].integer();
}

// Only heirs within the stages count towards the seats. With 2 seats and the stages 6, 4, 1, 3,
// the range 0 to 4 gives the heirs at 4 and 1, while 3 to 4 gives those at 4 and 3.
Value PrinceMod::seated(int firstStage, int lastStage) const {
    const Value found = Value::table();
    const std::int64_t seats = getSeatUnlockNum();
    for (Value prince : getTbPrince().items()) {
        const std::int64_t stage = prince["Stage"].integer();
        if (stage < firstStage || stage > lastStage) continue;
        found.push(prince);
        // The test follows the push, so the size is at least 1 here and never equals 0 seats. That
        // is how all heirs get listed while no seat is open.
        if (found.size() == seats) break;
    }
    return found;
}

std::pair<Value, std::int64_t> PrinceMod::getUnInvestiturePrince() const {
    return {seated(0, student), getSeatUnlockNum()};
}

Value PrinceMod::getStudyPrince() const { return seated(pupil, student); }

// Who has no seat can do nothing but wait.
bool PrinceMod::checkIfShowRedPoint() const { return anyOf(seated(newborn, student), waitsForPlayer); }

bool PrinceMod::checkPrinceStudy() const { return anyOf(getStudyPrince(), hasEnergy); }

bool PrinceMod::checkPrinceRemaining() const {
    const std::int64_t now = dataMod().getNowTime();    // a point that is due this very second counts
    return anyOf(getTbPrince(), [now](const Value& prince) {
        // The whole list is asked, with or without a seat. The added second makes up for the
        // strict comparison in isChargedBefore.
        return prince["Stage"].integer() > newborn && (hasEnergy(prince) || isChargedBefore(prince, now + 1));
    });
}

bool PrinceMod::judgeCanInvestiture(const Value& princeId) const {
    const Value prince = getPrinceInfo(princeId), limit = studyLimitOf(prince);
    return limit && levelOf(prince) == limit.integer();
}
