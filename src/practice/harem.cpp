/*
 * Raises the Force of consorts in TbConcubine in two ways: a visit names the consort and costs
 * gold, a drawn card costs one point of energy and picks her at random. Both are paid first and
 * then end in favour, so a refusal leaves Force as it was.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/regeneration.h"
#include "practice/PracticeRule.h"
#include "tools/random.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
std::int64_t favour(const Value& consort) {
    const std::int64_t gain = HaremActionMod::getPowerNumCherishedConcubine(consort["CfgId"]);
    consort.add("Force", gain);
    return gain;
}

const PracticeRule visit(13103, [](Court& court, const Value& fields) -> Value {
    const Value consort = findRecord(court.block("TbConcubine"), {{"CfgId", fields["CfgId"]}});
    if (!consort) return Court::refusal("She is not at your court.");
    const auto gold =
        court.take(ITEMTYPE::GAME_GOLD, 0, HaremActionMod::getGoldNumCherishedConcubine(consort["CfgId"]));
    if (!gold) return Court::refusal("Not enough gold.");
    return {{"AddForce", favour(consort)}, {"GameGold", *gold}};
});

const PracticeRule drawCard(13107, [](Court& court, const Value&) -> Value {
    const Value energy = court.block("Emperor")["Energy"], consorts = court.block("TbConcubine");
    const std::int64_t period = dataMod().getEnvCfg("EmperorEnergyCooldown").integer();
    // Points earned since the last draw are added first, so the check below sees the present
    // energy.
    regenerate(energy, {.full = energy["MaxRounds"].integer(), .period = period, .gain = 1});
    if (energy["Remaining"].integer() <= 0 || consorts.size() == 0) return Court::refusal("Not enough energy.");
    energy.add("Remaining", -1);
    // A charge that is already running keeps its time; otherwise each draw would put the next
    // point off.
    if (!energy["ChargeAt"]) energy.set("ChargeAt", secToDate(Court::now() + period));
    // Lists count from 1, and the check above has ruled out an empty one.
    const Value consort = consorts[randomNumber(1, consorts.size())];
    favour(consort);
    return {{"ConcubineList", Value::list({picked(consort, {"CfgId", "Force"})})}, {"EnergyData", energy}};
});
}
