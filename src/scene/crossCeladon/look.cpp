/*
 * Describes the celadon event to the shared daily event screens and words its affairs. look()
 * gathers the modules, text section, rank key, closing event and callbacks that the shared code
 * works with, so that code needs to know nothing of celadon. The other functions turn an affair
 * into text or a fight's reply into the shared fight box.
 */
#include "scene/crossCeladon/look.h"

#include "modules/expeditions/crossCeladon/CeladonBuildMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CeladonVisitMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/awards.h"
#include "scene/dailyEvent/boxes.h"

namespace crossCeladon {
namespace {
constexpr int vitType = 14;

void buyVitality(const Value& vitId, std::int64_t gain, Reply done) {
    celadonBuildMod().celadonBuyVit(vitId, gain, 1, done);
}

void updateReds() {
    crossCeladonMod().setCrossCeladonVitRed();
    crossCeladonMod().setCrossCeladonAffairDictRed();
    crossCeladonMod().setCrossCeladonMainBtnRed();
}

Value textsOfAffair(const Value& affairClass) { return page::textsOf("CROSS_CELADON")["BUILD_EVENT"][affairClass]; }
}

dailyEvent::Look look() {
    return {.visit = celadonVisitMod(),
        .achievements = celadonAchievementMod(),
        .pass = celadonPassMod(),
        .ranks = celadonRankMod(),
        .texts = "CROSS_CELADON",
        .rankKey = "cross_celadon",
        .closeEvent = "cross_celadon_close",
        .vitType = vitType,
        .buyVitality = buyVitality,
        .scoreText = page::amount,
        .updateReds = updateReds};
}

// In the texts of a class, entry 1 is the name and entry 2 the description. Only the name has a
// fallback, so a class without texts is still given a title.
std::string affairName(const Value& affairClass) { return textsOfAffair(affairClass)[1].text(text("UNKNOWN")); }
std::string aboutAffairs(const Value& affairClass) { return textsOfAffair(affairClass)[2].text(); }

std::string affairText(const Value& affair) {
    return affair["AssistInfo"] ? dailyEvent::whoHelped(affair) : aboutAffairs(affair["AffairClass"]);
}

void showFight(const Value& reply, const Value& affair, int team) {
    const Value fight = {{"MarkData", affair}};    // unless the reply tells how the enemies stand now
    // The order matters: the affair goes in first and the reply is laid over it, so a MarkData in
    // the reply replaces the older enemies. Merging into a new value leaves the reply as it came.
    fight.merge(reply);
    dailyEvent::showFight(
        look(), celadonTeamMod().getCrossCeladonFightData(fight, team, reply["TotalDamage"]), reply["AwardList"]);
}
}
