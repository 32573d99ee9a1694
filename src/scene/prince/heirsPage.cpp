/*
 * Puts the heirs' tabs together into one page, registers it with its music and its building
 * entrance, and gives the words for an heir that the tabs share. While the page is open it does
 * two things by itself: it hands out energy that has come due, on arrival and each second, and
 * asks for marriage news, on arrival and each minute. News of a wedding goes out as an event that
 * makes the page fetch again.
 */
#include "classes/mainMap/BuildingTips.h"
#include "enum/SCENE.h"
#include "modules/family/prince/PrinceMarryMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "scene/SceneMusic.h"
#include "scene/placeMap/Entrance.h"
#include "scene/prince/heirTabs.h"
#include "tools/time.h"

using namespace page;

namespace heirTabs {
std::string text(const char* key, const Value& values) { return words("PRINCE", key, values); }

// An heir without a name is called boy or girl; a missing sex counts as 1, a boy.
std::string nameOf(const Value& heir) {
    const std::string name = heir["Name"].text();
    return name.empty() ? text(heir["Sexual"].integer(1) == 1 ? "BOY" : "GIRL") : name;
}

std::string strengthOf(const Value& heir) {
    return text("STRENGTH", {{"{num}", amount(PrinceMod::getPrinceTotalAtt(heir["Attribute"]))}});
}
}

namespace {
// The module leaves it to its screens to give the energy that has come due.
void giveDueEnergy() {
    constexpr int mostAtOnce = 1000;
    const PrinceMod& princes = princeMod();
    // A ChargeAt of 0 sets no moment and must be excluded, or it would count as long past.
    const auto isDue = [&](const Value& heir) {
        return princes.isNeedRecoverEnergy(heir) && momentOf(heir["ChargeAt"]) > 0 && hasPassed(heir["ChargeAt"]);
    };
    // Several charges may have come due since the last visit, so each heir is served until none is
    // left. The loop relies on recoverEnergy changing what isDue reads, and the limit ends it if
    // that does not happen.
    const Value heirs = princes.getUnInvestiturePrince().first;
    for (const Value& heir : heirs.items())
        for (int given = 0; given < mostAtOnce && isDue(heir); ++given) princes.recoverEnergy(heir);
}

constexpr const char* foundMate = "heir_has_found_mate";

// Whether anybody has proposed, and which of the announced heirs have married.
void askMatchmaker() {
    princeMarryMod().getNpcInfo([](const Value& reply) {
        if (reply["FinishMarryList"].size() > 0) eventManager().dispatchEvent(foundMate);
    });
}

void arrive() {
    giveDueEnergy();
    askMatchmaker();
}

Page heirsPage() {
    using namespace heirTabs;
    // The counter is shared because a const lambda cannot change a captured int. It starts at 0,
    // so the matchmaker is asked at 60, 120 and so on; arrive has already asked at the start.
    const auto keepUp = [seconds = std::make_shared<int>()] {
        constexpr int period = 60;
        giveDueEnergy();
        if (++*seconds % period == 0) askMatchmaker();
    };
    // One switch for both tabs: changing it in one changes the market of the other.
    const auto isCross = std::make_shared<bool>(false);
    return {.title = text("TITLE"),
        .tabs = {school(), unmarried(isCross), proposals(isCross), married(), crownPrince()},
        .rules = showCrownRules,
        .fetchOn = {"marryRoom_marriage", foundMate},
        .opened = arrive,
        .eachSecond = keepUp};
}

constexpr const char* scene = "scene.prince.schoolScene";
const PageName name(scene, heirsPage);
const SceneMusic music(scene, 13);
const EntranceOf entrance({.way = Entrance::building,
    .label = {"PRINCE", "TITLE"},
    .glyph = "glyph_child",
    .order = 8,
    .scene = scene,
    .locked = [] { return sceneLock(SCENE::HAREM); },
    .redDot = "school",
    .hasRedDot = [] { return BuildingTips::isOn(BuildingTips::heirs); }});
}
