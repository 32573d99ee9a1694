/*
 * Sorts the elements of a palace map by kind of furniture. The constructor drops whatever is not
 * furniture; the queries then filter the rest by the type that loveFurnitureMod knows for each id.
 * PalaceShot wraps the same layout together with the palace's record.
 */
#include "modules/social/love/PalaceLayout.h"

#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LoveTables.h"
#include "tools/lists.h"

namespace love {
namespace {
constexpr const char* housekeeperCell = "5+5";
}

PalaceLayout::PalaceLayout(const Value& palaceMap) : placed(filtered(palaceMap, {{"ElementType", furnitureElement}})) {}

Value PalaceLayout::getClassPlaceFurniture() const { return loveFurnitureMod().byType(placed); }

Value PalaceLayout::all(Test isOfKind) const {
    // An element carries only its furniture id, so its type has to be looked up.
    return filter(
        placed, [&](const Value& element) { return isOfKind(loveFurnitureMod().typeOf(element["FurnitureId"])); });
}

Value PalaceLayout::last(Test isOfKind) const {
    const Value elements = all(isOfKind);
    // Gives none when nothing of the kind stands there.
    return elements[elements.length()];
}

void PalaceLayout::seatHousekeepers(bool canBeHeld) const {
    for (const Value& element : all(isHousekeeperType).items()) {
        const Value cells = element.make("ClientInfo");
        // Writes into the element itself; a housekeeper that already has cells stays where it is.
        if (cells["fill"]) continue;
        cells.set("fill", Value::list({housekeeperCell}));
        if (canBeHeld) cells.set("touchGridKey", housekeeperCell);
    }
}

PalaceShot::PalaceShot(const Value& snapshot) : record(snapshot["PalaceRecord"]), layout(snapshot["PalaceMap"]) {
    // A shot is only looked at, so no cell to hold it by is set.
    layout.seatHousekeepers(false);
}

Value PalaceShot::getShotPalaceCfg() const { return LoveTables::levelOf(record["Prosperity"]); }
}
