/*
 * Fills the sheet with two materials, then the recipes for pieces to be made from chips, then the
 * pieces the player has. A piece's button opens it by its uid.
 */
#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "modules/ministers/equip/EquipStrengthenMod.h"
#include "scene/bag/recipe.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/imperialAcademy/equipment.h"
#include "value/lists.h"

using namespace page;
using academy::equipText;

namespace {
// A `MinisterId` of 0 means that nobody wears the piece, and the note stays empty.
Row pieceRow(const Value& piece) {
    return {.icon = Icon::item(ITEMTYPE::EQUIP, piece["EquipmentId"]),
        .title = academy::pieceName(piece),
        .detail = academy::pieceGains(piece),
        .note = piece["MinisterId"].integer() ? ministerName(piece["MinisterId"]) : "",
        .actions = {{.label = equipText("STRENGTHEN"),
            .run = [uid = piece["EquipmentUid"]] { academy::openPiece(uid); },
            .hasDot = equipStrengthenMod().checkMinisterEquipUp(piece).first}}};
}

// Chips without a `ComposeCfg` cannot be put together here and are left out.
Value chipRecipes() {
    const Value recipes = Value::table();
    for (const Value& chips : equipRoomMod().getEquipChipItemPackageList().items())
        if (const Value recipe = chips["ComposeCfg"]) recipes.push(recipe);
    return recipes;
}
}

void academy::showArmory(Sheet& sheet) {
    for (const int material : {ITEMTYPE::ADD_EQUIP_LV_1, ITEMTYPE::ADD_EQUIP_LV_2}) sheet.holding(material, 1);
    if (const Value recipes = chipRecipes(); recipes.size() > 0) {
        // Both headings depend on the recipes: without any, the pieces stand alone and need none.
        sheet.heading(equipText("TO_MAKE"));
        sheet.rows(recipes, recipeRow);
        sheet.heading(equipText("PIECES"));
    }
    sheet.whenEmpty(equipText("NO_PIECES"));
    const Value pieces = joined({equipMod().getPieces()});
    // The sign is turned so that the finest come first: quality 5 sorts as -5, before -3.
    sortBy(pieces, [](const Value& piece) { return -piece["QualityId"].integer(); });
    sheet.rows(pieces, pieceRow);
}
