#include "enum/ITEMTYPE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRequestMod.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "modules/ministers/equip/EquipStrengthenMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/minister/EquipRow.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "value/lists.h"

using namespace page;
using academy::equipWord;
using Strengthening = EquipStrengthenMod::Strengthening;

namespace {
std::string kindOf(const Value& piece) { return equipMod().getEquipName(piece["EquipmentId"], piece["QualityId"]); }
std::string nameOf(const Value& piece) { return kindOf(piece) + " +" + piece["EquipmentLv"].text(); }

std::string gainsOf(const Value& piece) {
    std::string text;
    for (const Value& line : equipMod().getAddPropertyStrList(equipMod().getEquipAddProperty(piece).first).items())
        text += (text.empty() ? "" : ", ") + line.text();
    return text;
}

void request(const Value& uid, STRENGTH_TYPE type, const EquipRequestMod::Sacrifice& sacrifice, const Done& done) {
    switch (type) {
    case STRENGTH_TYPE::EquipmentLv: return equipRequestMod().requestImproveEquipLv(uid, done);
    case STRENGTH_TYPE::StageId: return equipRequestMod().requestImproveEquipStage({uid, sacrifice, done});
    case STRENGTH_TYPE::QualityId: return equipRequestMod().requestImproveEquipQuality({uid, sacrifice, done});
    }
}

Cell pieceCell(const Value& uid) {
    const Value piece = equipMod().getRoleEquipInfoWithUid(uid);
    return {.icon = Icon::picture(EquipRow::markOf(piece)),
        .label = kindOf(piece),
        .note = common("LEVEL", {{"{num}", piece["EquipmentLv"]}})};
}

void take(const Value& uid, STRENGTH_TYPE type, const Strengthening& step, const Done& done) {
    if (!step.EquipCost) return request(uid, type, {}, done);
    const Value uids = Value::table();
    for (const Value& piece : step.EquipCost->Have.items()) uids.push(piece["EquipmentUid"]);
    const int need = Value(step.EquipCost->Need).within(1, uids.size()), filter = step.EquipCost->FliterType;
    pickSeveral({.title = equipWord("SACRIFICE"), .among = uids, .least = need, .most = need}, pieceCell,
        [=](const Value& chosen) {
            request(uid, type, {chosen, filter}, done);
        });
}

Row stepRow(const Value& piece, STRENGTH_TYPE type, const std::string& title, const char* label) {
    const Strengthening step = equipStrengthenMod().getStrengthenCfgByType(piece, type);
    Row row{.title = title, .detail = step.CantUpStr};
    if (!step.HaveNextLv || !step.CantUpStr.empty()) return row;
    const auto run = [uid = piece["EquipmentUid"], type, step](const Done& done) { take(uid, type, step, done); };
    Action action = priced({equipWord(label), run}, step.ItemCost);
    if (!step.CanUp && action.refusal.empty()) action.refusal = equipWord("LACKS_PIECES");
    if (step.EquipCost) row.detail = equipWord("USES_PIECES", {{"{num}", step.EquipCost->Need}});
    if (step.ItemCost.size() > 1) row.awards = step.ItemCost;
    row.actions = {action};
    return row;
}

// Two pieces change levels and stages.
std::string exchangeRefusal(const Value& uid, const Value& other) {
    const auto bar = equipWearMod().checkExchangeEquipInfo(
        equipMod().getRoleEquipInfoWithUid(uid), equipMod().getRoleEquipInfoWithUid(other));
    return !bar ? "" : equipWord(*bar == EquipWearMod::Bar::alike ? "ALIKE" : "LEVEL_TOO_HIGH");
}

void exchange(const Value& uid, const Done& done) {
    if (equipMod().checkLastClickTime(EquipMod::exchanges).integer() <= 0)
        return Module::toast(equipWord("NO_EXCHANGES_LEFT"));
    if (ministerMod().checkMinisterInFight(equipMod().getRoleEquipInfoWithUid(uid)["MinisterId"]))
        return Module::toast(academy::word("IN_FIGHT"));
    const Value others = Value::table();
    for (const int kind : {EquipRoomMod::worn, EquipRoomMod::unworn})
        for (const Value& piece : equipRoomMod().getRoleExchangeEquipListCopy(kind, Value::list({uid})).items())
            others.push(piece["EquipmentUid"]);
    const auto cellOf = [uid](const Value& other) {
        Cell cell = pieceCell(other);
        cell.refusal = exchangeRefusal(uid, other);
        return cell;
    };
    pickOne({.title = equipWord("EXCHANGE_WITH"), .among = others}, cellOf, [=](const Value& other) {
        equipRequestMod().requestExchangeEquipAttributes(Value::list({Value::list({uid, other})}), done);
    });
}

void showPiece(Sheet& sheet, const Value& uid) {
    const Value piece = equipMod().getRoleEquipInfoWithUid(uid);
    const std::string quality = equipWord("QUALITY", {{"{name}", equipMod().getEquipQualityName(piece["QualityId"])}});
    sheet.status(nameOf(piece));
    sheet.paragraph(gainsOf(piece));
    sheet.row(
        stepRow(piece, STRENGTH_TYPE::EquipmentLv, common("LEVEL", {{"{num}", piece["EquipmentLv"]}}), "LEVEL_UP"));
    sheet.row(stepRow(piece, STRENGTH_TYPE::StageId, equipWord("STAGE", {{"{num}", piece["StageId"]}}), "ADVANCE"));
    sheet.row(stepRow(piece, STRENGTH_TYPE::QualityId, quality, "REFINE"));
    sheet.button({.label = equipWord("EXCHANGE"),
        .run = [uid](const Done& done) { exchange(uid, done); },
        .style = Action::plain});
    const auto share = [uid](const Done& done) {
        equipRequestMod().shareEquip(uid, done.after([] { Module::toast(equipWord("SHARED")); }));
    };
    sheet.button({.label = equipWord("SHARE"), .run = share, .style = Action::plain});
}

Row pieceRow(const Value& piece) {
    const auto strengthen = [uid = piece["EquipmentUid"]] {
        openBox({.title = equipWord("STRENGTHEN"), .tabs = {{.show = [uid](Sheet& sheet) { showPiece(sheet, uid); }}}});
    };
    return {.icon = Icon::picture(EquipRow::markOf(piece)),
        .title = nameOf(piece),
        .detail = gainsOf(piece),
        .note = piece["MinisterId"].integer() ? ministerName(piece["MinisterId"]) : "",
        .actions = {{.label = equipWord("STRENGTHEN"),
            .run = strengthen,
            .hasDot = equipStrengthenMod().checkMinisterEquipUp(piece).first}}};
}
}

void academy::showArmory(Sheet& sheet) {
    for (const int material : {ITEMTYPE::ADD_EQUIP_LV_1, ITEMTYPE::ADD_EQUIP_LV_2}) sheet.holding(material, 1);
    const Value pieces = joined({equipMod().getPieces()});
    sortBy(pieces, [](const Value& piece) { return -piece["QualityId"].integer(); });
    sheet.rows(pieces, pieceRow);
}
