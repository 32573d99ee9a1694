/*
 * Shows one piece of equipment and lets the player raise its level, stage or quality. A row is
 * built from what the strengthening module says of the next step; its button leads through take,
 * which first asks for pieces to sacrifice if the step needs them, and on to the request. The
 * texts for names and gains at the end serve this box and other callers. Pieces are passed about
 * by uid and looked up when they are shown.
 */
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRequestMod.h"
#include "modules/ministers/equip/EquipStrengthenMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/imperialAcademy/equipment.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"

using namespace page;
using academy::equipText;
using academy::pieceCell;
using Strengthening = EquipStrengthenMod::Strengthening;

namespace {
// Chooses the request for the kind of step. A level takes no pieces, so sacrifice is ignored
// there.
void request(const Value& uid, STRENGTH_TYPE type, const EquipRequestMod::Sacrifice& sacrifice, const Done& done) {
    switch (type) {
    case STRENGTH_TYPE::EquipmentLv: return equipRequestMod().requestImproveEquipLv(uid, done);
    case STRENGTH_TYPE::StageId: return equipRequestMod().requestImproveEquipStage({uid, sacrifice, done});
    case STRENGTH_TYPE::QualityId: return equipRequestMod().requestImproveEquipQuality({uid, sacrifice, done});
    }
}

void take(const Value& uid, STRENGTH_TYPE type, const Strengthening& step, const Done& done) {
    // A step that costs no pieces goes straight to its request with an empty sacrifice.
    if (!step.EquipCost) return request(uid, type, {}, done);
    const Value uids = Value::table();
    for (const Value& piece : step.EquipCost->Have.items()) uids.push(piece["EquipmentUid"]);
    // The number needed is kept between 1 and the number of pieces at hand. As it is both the
    // least and the most, the player must choose exactly that many: with a need of 2 and five
    // pieces, two.
    const int need = Value(step.EquipCost->Need).within(1, uids.size()), filter = step.EquipCost->FliterType;
    pickSeveral({.title = equipText("SACRIFICE"), .among = uids, .least = need, .most = need}, pieceCell,
        [=](const Value& chosen) {
            // The filter of the step travels with the chosen uids, since the request takes both.
            request(uid, type, {chosen, filter}, done);
        });
}

std::string stepGain(const Value& piece, STRENGTH_TYPE type) {
    constexpr const char* steps[] = {nextLevel, nextStage, nextQuality};
    // The type less one is the index, so the order of steps has to follow the numbers of
    // STRENGTH_TYPE, which must begin at 1.
    return gainText(steps[int(type) - 1], academy::gainsText(equipStrengthenMod().gainOf(piece, type)));
}

// One row for any of the three kinds of step. It has at most one action.
Row stepRow(const Value& piece, STRENGTH_TYPE type, const std::string& title, const char* label) {
    const Strengthening step = equipStrengthenMod().getStrengthenCfgByType(piece, type);
    Row row{.title = title, .detail = step.CantUpStr};
    // At the last step, or when something bars it, the row goes out with the module's reason as
    // its detail and without a button. offerManyLevels relies on the missing button.
    if (!step.HaveNextLv || !step.CantUpStr.empty()) return row;
    row.detail = stepGain(piece, type);
    // The step is copied into the action, so the pieces offered for sacrifice are those found when
    // the row was built.
    const auto run = [uid = piece["EquipmentUid"], type, step](const Done& done) { take(uid, type, step, done); };
    Action action = priced({equipText(label), run}, step.ItemCost);
    // A refusal that priced has already set for the material stays; the lack of pieces is named
    // only if there is none.
    if (!step.CanUp && action.refusal.empty()) action.refusal = equipText("LACKS_PIECES");
    if (step.EquipCost) addLine(row.detail, equipText("USES_PIECES", {{"{num}", step.EquipCost->Need}}));
    if (step.ItemCost.size() > 1) row.awards = step.ItemCost;
    action.hasDot = step.CanUp && type != STRENGTH_TYPE::EquipmentLv;    // which asks for no more than material
    row.actions = {action};
    return row;
}

// Ten levels at once, or as many as the piece's quality and stage still allow.
void offerManyLevels(Row& row, const Value& piece) {
    using VERSION_UNLOCK_FREATURE::EQUIP_ROOM::TEN_STRENGTHEN;
    const std::int64_t levels = equipStrengthenMod().getTenTimesStrengthenLv(piece).value_or(0);
    // One level is what the ordinary button already does, so this starts at two. A row without
    // actions means that even the single step is barred.
    if (levels < 2 || row.actions.empty() || !versionUnlockMod().getVersionUnlockState(TEN_STRENGTHEN)) return;
    const auto price = equipStrengthenMod().getTenTimesStrengthenConsume(piece, levels);
    if (!price) return;
    const Value costs = Value::table();
    std::string told;
    // Adds one material to the price and to the text of the question. A count of 0 is skipped:
    // with 30 of the first and none of the second, costs holds one entry and the text has no
    // comma.
    const auto addCost = [&](int material, std::int64_t count) {
        if (count <= 0) return;
        costs.push(Value::list({material, 1, count}));
        // Lists count from 1, so the entry at size() is the one just pushed.
        told += (told.empty() ? "" : ", ") + priceText(costs[costs.size()]);
    };
    addCost(ITEMTYPE::ADD_EQUIP_LV_1, price->first);
    addCost(ITEMTYPE::ADD_EQUIP_LV_2, price->second);
    const Value values{{"{num}", levels}, {"{price}", told}};
    std::string question = equipText("MANY_LEVELS_QUESTION", values);
    // The gain is asked for all the levels together, to match the price in the question.
    const Value gain = equipStrengthenMod().gainOf(piece, STRENGTH_TYPE::EquipmentLv, levels);
    addLine(question, gainText(allLevels, academy::gainsText(gain)));
    const Value uid = piece["EquipmentUid"];
    const auto raise = [=](Done done) { equipRequestMod().requestImproveEquipLv(uid, done, {}, levels); };
    // Put in front, so it comes before the button for a single level.
    row.actions.insert(row.actions.begin(),
        priced({.label = equipText("MANY_LEVELS", values), .run = raise, .style = Action::plain, .question = question},
            costs));
}

std::string suitText(const Value& members) {
    return equipText("SUIT_PIECES", {{"{names}", listed(members, [](const Value& member) {
                                          return equipMod().getEquipName(member["EquipmentId"]);
                                      })}});
}

// What his minister gains if all his pieces are of one suit, by the lowest of their stages.
void showSuit(Sheet& sheet, const Value& kind) {
    const Value members = equipMod().getEquipSuitCfgList(kind);
    // A piece that belongs to no suit gets no such section.
    if (!members) return;
    sheet.heading(equipText("SUIT"));
    sheet.paragraph(suitText(members));
    // The members belong to one suit, so the first of them is enough to find its SuitId.
    for (const Value& level : equipMod().getSuitAddPropertStringList(members[1]["SuitId"]).items()) {
        // The first line of a level is its heading and the rest are its gains. The copy keeps the
        // module's list whole, and the heading has to be read before remove shifts the lines.
        const Value lines = level.copy(), heading = lines[1];
        lines.remove(1);
        sheet.paragraph(heading.text() + ": " + listed(lines, [](const Value& line) { return line.text(); }));
    }
}

void showPiece(Sheet& sheet, const Value& uid) {
    const Value piece = equipMod().getRoleEquipInfoWithUid(uid);
    const std::string quality = equipText("QUALITY", {{"{name}", equipMod().getEquipQualityName(piece["QualityId"])}});
    sheet.status(academy::pieceName(piece));
    sheet.paragraph(academy::pieceGains(piece));
    // Kept in a variable because offerManyLevels may still add its button before the row goes to
    // the sheet.
    Row levelRow =
        stepRow(piece, STRENGTH_TYPE::EquipmentLv, common("LEVEL", {{"{num}", piece["EquipmentLv"]}}), "LEVEL_UP");
    offerManyLevels(levelRow, piece);
    sheet.row(levelRow);
    sheet.row(stepRow(piece, STRENGTH_TYPE::StageId, equipText("STAGE", {{"{num}", piece["StageId"]}}), "ADVANCE"));
    sheet.row(stepRow(piece, STRENGTH_TYPE::QualityId, quality, "REFINE"));
    showSuit(sheet, piece["EquipmentId"]);
    sheet.button({.label = equipText("EXCHANGE"),
        .run = [uid](const Done& done) { academy::exchangeLevels(uid, done); },
        .style = Action::plain});
    const auto share = [uid](const Done& done) {
        equipRequestMod().shareEquip(uid, done.after([] { Module::toast(equipText("SHARED")); }));
    };
    sheet.button({.label = equipText("SHARE"), .run = share, .style = Action::plain});
}
}

std::string academy::pieceName(const Value& piece) {
    // The level follows the name, so a piece of level 12 ends in "+12".
    return equipMod().getEquipName(piece["EquipmentId"], piece["QualityId"]) + " +" + piece["EquipmentLv"].text();
}

std::string academy::pieceGains(const Value& piece) { return gainsText(equipMod().getEquipAddProperty(piece).first); }

std::string academy::gainsText(const Value& property) {
    return listed(equipMod().getAddPropertyStrList(property), [](const Value& line) { return line.text(); });
}

std::string academy::kindText(const Value& equipmentId) {
    // Describes a kind without needing a piece of it in the player's hands: the gains are those of
    // a newly made one.
    std::string told = pieceGains(equipMod().newPiece(equipmentId));
    if (const Value members = equipMod().getEquipSuitCfgList(equipmentId)) addLine(told, suitText(members));
    return told;
}

// Also the cell in the choice of pieces to sacrifice, where level and quality tell pieces of one
// kind apart.
Cell academy::pieceCell(const Value& uid) {
    const Value piece = equipMod().getRoleEquipInfoWithUid(uid);
    return {.icon = Icon::item(ITEMTYPE::EQUIP, piece["EquipmentId"]),
        .label = equipMod().getEquipName(piece["EquipmentId"], piece["QualityId"]),
        .note = common("LEVEL", {{"{num}", piece["EquipmentLv"]}})};
}

void academy::openPiece(const Value& uid) {
    // The tab holds the uid and not the record, so showPiece reads the piece again each time it
    // runs.
    openBox({.title = equipText("STRENGTHEN"), .tabs = {{.show = [uid](Sheet& sheet) { showPiece(sheet, uid); }}}});
}
