// Each step raises an heir by a stage or a level.
#include "practice/heirs.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/timed/regeneration.h"
#include "practice/PracticeRule.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

using namespace practiceHeirs;

// Empty if no heir has this id. Otherwise it is the stored record itself, so what the rules below
// set on it needs no writing back.
Value practiceHeirs::heirOf(const Court& court, const Value& fields) {
    return findRecord(heirsOf(court), {{"Id", fields["PrinceId"]}});
}

Value practiceHeirs::heirsAt(const Court& court, int stage) { return filtered(heirsOf(court), {{"Stage", stage}}); }

// The gains are keyed 1 to 4 in the order of the names. With 3, 1, 0 and 2, Business grows by 3,
// Agricultural by 1, Military by 2 and Comprehensive by 6, while ByPrince keeps the heirs' own
// share by type.
void practiceHeirs::addPower(const Court& court, const Value& gains) {
    constexpr const char* names[] = {"Business", "Agricultural", "Political", "Military"};
    const Value power = court.block("TbIndicators");
    for (int type = 1; type <= 4; ++type) {
        power.make("ByPrince").add(type, gains[type]);
        for (const char* total : {names[type - 1], "Comprehensive"}) power.add(total, gains[type]);
    }
}

namespace {
constexpr int crowned = 10;    // a stage

// The school

bool spendEnergy(const Value& heir) {
    const std::int64_t period = princeMod().getEnergyCd();
    // Energy that has come back since the last lesson is added before the check, so an heir who
    // stood at 0 may learn again.
    regenerate(heir, {.full = princeMod().getEnergyMax(), .period = period, .gain = 1});
    if (heir["Remaining"].integer() <= 0) return false;
    heir.add("Remaining", -1);
    // Set only if no charge is running, else each lesson would put the next point off by a whole
    // period.
    if (!heir["ChargeAt"]) heir.set("ChargeAt", secToDate(Court::now() + period));
    return true;
}

bool hasLearnedAll(const Value& heir) {
    return heir["StudyLevel"].integer() >= princeMod().getTcPrinceTalent(heir["Talent"])["StudyLevelLimit"].integer();
}

bool isAtSchool(const Value& heir) { return heir["Stage"] == PrinceMod::pupil || heir["Stage"] == PrinceMod::student; }

bool teach(const Court& court, const Value& heir) {
    // spendEnergy must stay last: it takes a point, and the checks before it make sure that the
    // point is not lost on a lesson that cannot be held.
    if (!isAtSchool(heir) || heir["Special"] == 0 || hasLearnedAll(heir) || !spendEnergy(heir)) return false;
    heir.add("StudyLevel", 1);
    heir.set("Stage", PrinceMod::student);
    // Each lesson adds the aptitudes to the heir's attributes, and addPower adds the same amounts
    // to the account, so the two sums grow together.
    for (int type = 1; type <= 4; ++type) heir["Attribute"].add(type, heir["Aptitude"][type]);
    addPower(court, heir["Aptitude"]);
    return true;
}

// The condition is worked out by the caller, with its effects: when teach or spendEnergy stands
// there, the lesson or the point is already booked, and what is left here is to merge the changes
// and reply. Without changes the heir is only told.
Value changed(const Value& heir, bool isPossible, const Value& changes = {}) {
    if (!heir || !isPossible) return Court::refusal("This is not the time for it.");
    heir.merge(changes);
    return {{"Prince", heir}};
}

// Only Name is picked from the request, so no other field of the heir can be set this way.
const PracticeRule name(13202,
    [](Court& court, const Value& fields) { return changed(heirOf(court, fields), true, picked(fields, {"Name"})); });

const PracticeRule nurture(13203, [](Court& court, const Value& fields) {
    const Value heir = heirOf(court, fields), stage = heir["Stage"];
    // A newborn grows up for nothing, a child for a point of energy. Other stages are refused
    // without spending one.
    return changed(heir, stage == PrinceMod::newborn || (stage == PrinceMod::child && spendEnergy(heir)),
        {{"Stage", stage.integer() + 1}});
});

// The id decides, so an heir gets the same talent from findTalent as from finishLessons. The
// result runs from 1 to the size of the table: with 5 rows, id 7 gives 1 + 7 % 5 = 3.
std::int64_t talentOf(const Court& court, const Value& heir) {
    return 1 + heir["Id"].integer() % court.tables()["TcPrinceSpecial"].size();
}

const PracticeRule findTalent(13204, [](Court& court, const Value& fields) {
    const Value heir = heirOf(court, fields);
    return changed(heir, heir["Stage"] == PrinceMod::pupil, {{"Special", talentOf(court, heir)}});
});

const PracticeRule teachOne(13205, [](Court& court, const Value& fields) {
    const Value heir = heirOf(court, fields);
    return changed(heir, teach(court, heir));
});

const PracticeRule restore(13206, [](Court& court, const Value& fields) {
    constexpr int tonic = 11;
    const Value heir = heirOf(court, fields);
    // The heir is looked at first, so that no tonic is taken for an unknown one.
    if (!heir || !court.take(ITEMTYPE::SPECIAL_ITEM, tonic, 1))
        return Court::refusal("You don't have enough for this.");
    // Energy is full again, so the running charge is dropped; spendEnergy starts a new one with
    // the next lesson.
    heir.set("ChargeAt", {});
    return changed(heir, true, {{"Remaining", princeMod().getEnergyMax()}});
});

const PracticeRule invest(13207, [](Court& court, const Value& fields) {
    const Value heir = heirOf(court, fields);
    return changed(heir, heir["Stage"] == PrinceMod::student && hasLearnedAll(heir),
        {{"Stage", PrinceMod::seekingMate}, {"Title", 2}});
});

const PracticeRule teachAll(13210, [](Court& court, const Value&) -> Value {
    const Value taught = Value::table();
    int all = 0;
    // Each heir learns until teach says no, which happens when the energy or the levels run out.
    for (const Value& heir : heirsOf(court).items()) {
        int lessons = 0;
        while (teach(court, heir)) ++lessons;
        all += lessons;
        // Set for those without a lesson as well, so that no number from an earlier round is left.
        heir.set("LatestStudyTimes", lessons);
        if (lessons > 0) taught.push(heir);
    }
    return taught.size() > 0 ? Value{{"Princes", taught}, {"allStudyTimes", all}}
                             : Court::refusal("Nobody can learn now.");
});

// At least 1, because it is a divisor below, and because finishLessons would never end if a tonic
// brought no energy.
std::int64_t energyOfTonic() { return std::max<std::int64_t>(princeMod().getEnergyMax(), 1); }

// The tonics that all of an heir's remaining lessons take.
std::int64_t tonicsFor(const Value& heir) {
    if (!isAtSchool(heir)) return 0;
    const std::int64_t limit = princeMod().getTcPrinceTalent(heir["Talent"])["StudyLevelLimit"].integer();
    // What the present energy covers needs no tonic, and the rest is rounded up. With limit 30,
    // level 12, 2 points left and 5 points a tonic, 16 lessons are lacking and (16 + 4) / 5 = 4
    // tonics are needed. If the energy is more than enough, the result is held at 0.
    const std::int64_t lacking = limit - heir["StudyLevel"].integer() - heir["Remaining"].integer();
    return std::max<std::int64_t>((lacking + energyOfTonic() - 1) / energyOfTonic(), 0);
}

// None, and nothing is taken, if there are too few tonics.
Value finishLessons(const Court& court, const Value& heirs) {
    constexpr int tonic = 11;
    std::int64_t need = 0;
    // Summed over the whole list before anything is taken, so that a single booking decides for
    // all of them.
    for (const Value& heir : heirs.items()) need += tonicsFor(heir);
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, tonic, need);
    if (!left) return {};
    const Value taught = Value::table();
    int lessons = 0;
    for (const Value& heir : heirs.items()) {
        if (!isAtSchool(heir) || hasLearnedAll(heir)) continue;
        // teach refuses an heir whose Special is 0, and the loop below would then never end. So
        // the talent is found first.
        if (heir["Special"] == 0) heir.set("Special", talentOf(court, heir));
        while (!hasLearnedAll(heir)) {
            if (teach(court, heir)) {
                ++lessons;
                continue;
            }
            // Level, stage and talent are settled here, so teach can have failed only for want of
            // energy. One of the tonics paid for above fills it up. With 2 points, 7 lessons
            // lacking and 5 points a tonic, that is 2 lessons, one refill and 5 more.
            heir.set("Remaining", energyOfTonic());
            heir.set("ChargeAt", {});
        }
        taught.push(heir);
    }
    return {{"Princes", taught}, {"LeftCount", *left}, {"StudyTimes", lessons}, {"UseCount", need}};
}

const PracticeRule needOfOne(13211, [](Court& court, const Value& fields) -> Value {
    return {{"NeedCount", tonicsFor(heirOf(court, fields))}};
});

const PracticeRule needOfAll(13212, [](Court& court, const Value&) -> Value {
    std::int64_t need = 0;
    for (const Value& heir : heirsOf(court).items()) need += tonicsFor(heir);
    return {{"NeedCount", need}};
});

const PracticeRule finishOne(13209, [](Court& court, const Value& fields) -> Value {
    // A list of one goes the same way as the whole school. An unknown heir and too few tonics both
    // leave the reply empty and are refused alike.
    const Value heir = heirOf(court, fields), reply = heir ? finishLessons(court, Value::list({heir})) : Value();
    if (!reply) return Court::refusal("You don't have enough for this.");
    // The client expects the single heir under Prince here, not the list.
    reply.remove("Princes");
    reply.set("Prince", heir);
    return reply;
});

const PracticeRule finishAll(13213, [](Court& court, const Value&) {
    const Value reply = finishLessons(court, heirsOf(court));
    return reply ? reply : Court::refusal("You don't have enough for this.");
});

// The crown prince

Value crown(const Court& court, const Value& heir) {
    heir.set("Stage", crowned);
    const Value prince = court.block("CrownPrince");
    // State is kept from the last crown prince and is 1 if there was none. The attributes are
    // copied, so that this record and the heir's no longer change together. If the attributes
    // total 120, FightPower is 1200.
    prince.merge({{"PrinceId", heir["Id"]}, {"Name", heir["Name"].text("Crown Prince")},
        {"State", prince["State"].integer(1)}, {"PrinceAttribute", heir["Attribute"].copy()},
        {"FightPower", 10 * PrinceMod::getPrinceTotalAtt(heir["Attribute"])}, {"CrownPrinceSexual", heir["Sexual"]}});
    return {{"CrownPrince", prince}};
}

const PracticeRule listCandidates(15602, [](Court& court, const Value&) -> Value {
    return {{"TopThreeMalePrincesList", filtered(freeHeirs(court), {{"Sexual", 1}})},
        {"TopThreeFemalePrincesList", filtered(freeHeirs(court), {{"Sexual", 0}})}};
});

const PracticeRule crownFirst(15603, [](Court& court, const Value& fields) {
    const Value heir = heirOf(court, fields);
    // Only while nobody wears the crown; afterwards crownAnother is the way, and it costs an
    // edict.
    if (!isFree(heir) || court.block("CrownPrince")["PrinceId"]) return Court::refusal("This heir cannot be crowned.");
    return crown(court, heir);
});

const PracticeRule crownAnother(15607, [](Court& court, const Value& fields) {
    constexpr int edict = 31;
    const Value heir = heirOf(court, fields);
    // The edict is taken only if the heir is free.
    const auto left = isFree(heir) ? court.take(ITEMTYPE::SPECIAL_ITEM, edict, 1) : std::nullopt;
    if (!left) return Court::refusal("This heir cannot be crowned.");
    // The former one must step down before crown is called: afterwards the new heir has this stage
    // too and would be sent back with him.
    for (const Value& former : heirsAt(court, crowned).items()) former.set("Stage", PrinceMod::seekingMate);
    const Value reply = crown(court, heir);
    reply.set("RecrownImperialEdict", *left);
    return reply;
});
}

Value practiceHeirs::bearHeir(const Court& court, const Value& consort) {
    const auto isYoung = [](const Value& heir) { return heir["Stage"].integer() <= PrinceMod::student; };
    // Heirs up to the stage of student fill the places of the school; older ones no longer count.
    if (filter(heirsOf(court), isYoung).size() >= court.block("TbPalaceLimit")["PrinceSchoolLimit"].integer())
        return {};
    // A copy, so that the pattern stays as it is for the next birth.
    const Value heir = court.state("Newborn").copy();
    // With 4 heirs the next one has id 5, and 5 % 2 makes Sexual 1; so the two kinds take turns.
    const int number = heirsOf(court).size() + 1;
    heir.merge({{"Id", number}, {"Sexual", number % 2}, {"BirthTime", secToDate(Court::now())}});
    // The title of the consort decides what is added to the aptitudes of the pattern.
    const Value gifts = findRecord(court.tables()["TcConcubineTitle"], {{"Id", consort["Title"]}})["PrinceAptitude"];
    for (int type = 1; type <= 4; ++type) {
        const std::int64_t aptitude = heir["Aptitude"].add(type, gifts[type].integer()).integer();
        // An aptitude of 5 gives 12 * 5 + 10 = 70 to begin with.
        heir["Attribute"].set(type, 12 * aptitude + 10);    // as the client works it out
    }
    heirsOf(court).push(heir);
    // Counted from birth on; teach adds only what each lesson brings.
    addPower(court, heir["Attribute"]);
    return heir;
}
