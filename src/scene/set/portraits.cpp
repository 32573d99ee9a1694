/*
 * Builds the settings tab where the player picks a head and a frame around it. The role modules
 * supply the rows, headCell and frameCell turn them into cells, and a tap sends the row's id back
 * to the module. A row that cannot be used yet still gets a cell, whose refusal says how it is
 * won.
 */
#include "scene/set/portraits.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/HeadFrameMod.h"
#include "modules/player/role/HeadMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/set/texts.h"
#include "value/lists.h"

using namespace page;
using settings::text;

namespace {
// Where neither a rule nor the table tells how to win it, events do.
std::string sourceOf(const Value& row) { return row["FromDesc"].text(text("WON_IN_EVENTS")); }

std::string companionOf(const Value& condition) { return condition ? itemName(condition) : ""; }

// The answers go from nearest to farthest: a voucher already held, then the companion named first
// in UnlockCondition, then the table's own description.
std::string whatUnlocksHead(const Value& head) {
    const Value voucher = itemMod().switchExchangeItem(ITEMTYPE::HEAD_ITEM, head["ItemId"]);
    if (voucher && itemMod().getItemNum(ITEMTYPE::VOUCHER_FRAME, voucher["ItemId"]) > 0) return text("HAS_VOUCHER");
    const std::string companion = companionOf(head["UnlockCondition"][1]);
    return companion.empty() ? sourceOf(head) : text("COMES_WITH", {{"{name}", companion}});
}

std::string whatUnlocksFrame(const Value& frame) {
    if (headFrameMod().getVoucherFrameList(frame).value_or(0) > 0) return text("HAS_VOUCHER");
    // Stays null only on the default path, which returns before the lookup. With ConditionType 3
    // and ConditionParam 7, the "LoginDay" phrase is filled with 7 and then set into TAKES.
    const char* need = nullptr;
    switch (frame["ConditionType"].integer()) {
    case 2: need = "Comprehensive"; break;
    case 3: need = "LoginDay"; break;
    case 5: need = "ConcubineNum"; break;
    default: return sourceOf(frame);
    }
    const std::string needed =
        filled(textsOf("HAREM_MAP")["NEEDS"][need], {{"{num}", amount(frame["ConditionParam"])}});
    return words("HAREM_MAP", "TAKES", {{"{needs}", needed}});
}

Cell headCell(const Value& head) {
    const Value id = head["ItemId"];
    return {.icon = Icon::player({{"SmallHeadId", id}}),
        .label = head["Name"].text(),
        .tap = [id](const Done& done) { headMod().changeHead(id, done); },
        .refusal = headMod().headCanUse(head) ? "" : whatUnlocksHead(head),
        .isMarked = isSameId(id, roleMod().getSmallHeadId())};
}

// The frame is drawn around the head in use now, so the player sees it on his own portrait.
Cell frameCell(const Value& frame) {
    const Value id = frame["ItemId"];
    return {.icon = Icon::player({{"SmallHeadId", roleMod().getSmallHeadId()}, {"HeadFrameId", id}}),
        .label = frame["Name"].text(),
        .tap = [id](const Done& done) { headFrameMod().changeHeadFrame(id, done); },
        .refusal = headFrameMod().headFrameUse(frame) ? "" : whatUnlocksFrame(frame),
        .isMarked = isSameId(id, roleMod().getHeadFrameId())};
}

void showPortraits(Sheet& sheet) {
    sheet.cells(headMod().getCanShowList(), headCell);
    const Value frames = headFrameMod().getAppHeadFrame();
    // Without frames the heading would stand over nothing.
    if (frames.size() > 0) sheet.heading(text("FRAMES"));
    sheet.cells(frames, frameCell);
}
}

Tab portraitsTab() { return {text("PORTRAIT"), showPortraits}; }
