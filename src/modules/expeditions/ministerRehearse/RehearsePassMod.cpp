/*
 * Works out the stage of the pass from the active value, lists its special awards for display, and
 * claims the awards of a stage. Claim marks and the unlocked state are written into the role
 * record of MinisterRehearseMod, so this class has no state of its own.
 */
#include "modules/expeditions/ministerRehearse/RehearsePassMod.h"

#include "modules/expeditions/ministerRehearse/quality.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/passCard.h"
#include "modules/timed/tableRows.h"

#include <algorithm>

using namespace ministerRehearse;

namespace {
// Item type and item id, written one behind the other.
constexpr std::string_view coveted[] = {"1500", "42", "44", "43", "32", "23", "41", "65", "66", "67", "68", "529",
    "521", "522", "523", "524", "61", "62", "63", "64", "104", "103", "102"};

// Only an award that changes attributes is worth a redraw.
void tellOfNewAttributes(const Value& award) {
    if (isQualityAward(award) && award["Extra"]["Attribute"])
        eventManager().dispatchEvent("update_minister_rehearse_top_base_bptitude");
}
}

Value RehearsePassMod::rows() { return configTable("TcCrossRehearseActive"); }

// Walks up to the first row that is still out of reach and steps back by one. With stages 1, 2, 3
// at scores 0, 100, 300, a value of 150 stops at stage 3 and gives 2. Past the last row its own
// stage is returned, without rows 0. Rows must rise by score and be numbered without gaps.
std::int64_t RehearsePassMod::getMinisterRehearseActiveValueLevel(const Value& activeValue) {
    std::int64_t level = 0;
    for (const Value& row : rows().items()) {
        level = row["StageId"].integer();
        if (row["ActivityScore"].number() > activeValue.number()) return level - 1;
    }
    return level;
}

Value RehearsePassMod::getMinisterRehearseSpecialAwardlist() {
    const Value awards = Value::table(), places = Value::table();
    for (const Value& row : rows().items())
        for (const Value& award : row["SpecialAward"].items()) {
            awards.push(award);
            // The lookup joins type and id without a separator, as `coveted` does, but the place
            // is stored with an underscore between them. Places count from 1, so the second entry
            // of the list gets 2.
            const auto* found = std::ranges::find(coveted, award[1].text() + award[2].text());
            if (found != std::end(coveted)) places.set(award[1].text() + "_" + award[2].text(), found - coveted + 1);
        }
    return inOrderOf(places, summedAwards(awards));
}

void RehearsePassMod::setUnlockRehearseSpecialAward() {
    ministerRehearseMod().getMinisterRehearseRoleCfg().set("SpecialAwardLock", 1);
    eventManager().dispatchEvent("update_minister_rehearse_first_scene_btn");
    eventManager().dispatchEvent("update_minister_ActiveValue_red");
}

// Special awards are applied by takeAwards, so only the event remains to be sent for them. The
// free list goes straight to the items, and its first award is therefore checked and applied here.
void RehearsePassMod::getMinisterRehearseActiveAward(const Value& stageId, Reply done) {
    send(17008, {{"StageId", stageId}}, [this, done](const Value& reply) {
        ministerRehearseMod().getMinisterRehearseRoleCfg().merge(
            picked(reply, {"ActiveFreeAwardStat", "ActiveSpecialAwardStat"}));
        if (const Value special = reply["SpecialAwardList"]) {
            takeAwards(special, reply, Shown::merged);
            for (const Value& award : special.items()) tellOfNewAttributes(award);
        }
        const Value free = reply["FreeAwardList"];
        if (isQualityAward(free[1])) applyQuality(free[1]);
        tellOfNewAttributes(free[1]);
        itemMod().saveAwardList(free, itemsId());
        done(reply);
    });
}
