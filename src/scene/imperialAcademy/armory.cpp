#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRequestMod.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "modules/ministers/equip/EquipStrengthenMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/boxes.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "value/lists.h"

using namespace page;
using academy::equipText;
using Strengthening = EquipStrengthenMod::Strengthening;

namespace {
std::string kindOf(const Value& piece) { return equipMod().getEquipName(piece["EquipmentId"], piece["QualityId"]); }
std::string nameOf(const Value& piece) { return kindOf(piece) + " +" + piece["EquipmentLv"].text(); }

std::string gainsOf(const Value& piece) {
    return listed(equipMod().getAddPropertyStrList(equipMod().getEquipAddProperty(piece).first),
        [](const Value& line) { return line.text(); });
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
    return {.icon = Icon::item(ITEMTYPE::EQUIP, piece["EquipmentId"]),
        .label = kindOf(piece),
        .note = common("LEVEL", {{"{num}", piece["EquipmentLv"]}})};
}

void take(const Value& uid, STRENGTH_TYPE type, const Strengthening& step, const Done& done) {
    if (!step.EquipCost) return request(uid, type, {}, done);
    const Value uids = Value::table();
    for (const Value& piece : step.EquipCost->Have.items()) uids.push(piece["EquipmentUid"]);
    const int need = Value(step.EquipCost->Need).within(1, uids.size()), filter = step.EquipCost->FliterType;
    pickSeveral({.title = equipText("SACRIFICE"), .among = uids, .least = need, .most = need}, pieceCell,
        [=](const Value& chosen) {
            request(uid, type, {chosen, filter}, done);
        });
}

Row stepRow(const Value& piece, STRENGTH_TYPE type, const std::string& title, const char* label) {
    const Strengthening step = equipStrengthenMod().getStrengthenCfgByType(piece, type);
    Row row{.title = title, .detail = step.CantUpStr};
    if (!step.HaveNextLv || !step.CantUpStr.empty()) return row;
    const auto run = [uid = piece["EquipmentUid"], type, step](const Done& done) { take(uid, type, step, done); };
    Action action = priced({equipText(label), run}, step.ItemCost);
    if (!step.CanUp && action.refusal.empty()) action.refusal = equipText("LACKS_PIECES");
    if (step.EquipCost) row.detail = equipText("USES_PIECES", {{"{num}", step.EquipCost->Need}});
    if (step.ItemCost.size() > 1) row.awards = step.ItemCost;
    row.actions = {action};
    return row;
}

// Ten levels at once, or as many as the piece's quality and stage still allow.
void offerManyLevels(Row& row, const Value& piece) {
    using VERSION_UNLOCK_FREATURE::EQUIP_ROOM::TEN_STRENGTHEN;
    const std::int64_t levels = equipStrengthenMod().getTenTimesStrengthenLv(piece).value_or(0);
    if (levels < 2 || row.actions.empty() || !versionUnlockMod().getVersionUnlockState(TEN_STRENGTHEN)) return;
    const auto price = equipStrengthenMod().getTenTimesStrengthenConsume(piece, levels);
    if (!price) return;
    const Value costs = Value::table();
    std::string told;
    const auto addCost = [&](int material, std::int64_t count) {
        if (count <= 0) return;
        costs.push(Value::list({material, 1, count}));
        told += (told.empty() ? "" : ", ") + priceText(costs[costs.size()]);
    };
    addCost(ITEMTYPE::ADD_EQUIP_LV_1, price->first);
    addCost(ITEMTYPE::ADD_EQUIP_LV_2, price->second);
    const Value values{{"{num}", levels}, {"{price}", told}};
    const auto raise = [uid = piece["EquipmentUid"], levels](
                           const Done& done) { equipRequestMod().requestImproveEquipLv(uid, done, {}, levels); };
    row.actions.insert(row.actions.begin(), priced({.label = equipText("MANY_LEVELS", values),
                                                       .run = raise,
                                                       .style = Action::plain,
                                                       .question = equipText("MANY_LEVELS_QUESTION", values)},
                                                costs));
}

// Two pieces change levels and stages.
std::string exchangeRefusal(const Value& uid, const Value& other) {
    const auto bar = equipWearMod().checkExchangeEquipInfo(
        equipMod().getRoleEquipInfoWithUid(uid), equipMod().getRoleEquipInfoWithUid(other));
    return !bar ? "" : equipText(*bar == EquipWearMod::Bar::alike ? "ALIKE" : "LEVEL_TOO_HIGH");
}

// Whoever wears the weaker piece afterwards puts on the other one, which may be of a type that he wears already.
void askOfClash(const Value& uid, const Value& other, const Done& done) {
    const auto exchangeNow = [=] {
        equipRequestMod().requestExchangeEquipAttributes(Value::list({Value::list({uid, other})}), done);
    };
    const EquipWearMod::Pair pair(equipMod().getRoleEquipInfoWithUid(uid), equipMod().getRoleEquipInfoWithUid(other));
    const std::string names = ministerNames(equipWearMod().checkExchangeHaveSameEquipmenentType({pair}));
    if (names.empty()) exchangeNow();
    else question({.text = equipText("WEARS_TWO", {{"{name}", names}}), .confirm = exchangeNow});
}

void exchange(const Value& uid, const Done& done) {
    if (equipMod().checkLastClickTime(EquipMod::exchanges).integer() <= 0)
        return Module::toast(equipText("NO_EXCHANGES_LEFT"));
    if (ministerMod().checkMinisterInFight(equipMod().getRoleEquipInfoWithUid(uid)["MinisterId"]))
        return Module::toast(academy::text("IN_FIGHT"));
    const Value others = Value::table();
    for (const int kind : {EquipRoomMod::worn, EquipRoomMod::unworn})
        for (const Value& piece : equipRoomMod().getRoleExchangeEquipListCopy(kind, Value::list({uid})).items())
            others.push(piece["EquipmentUid"]);
    const auto cellOf = [uid](const Value& other) {
        Cell cell = pieceCell(other);
        cell.refusal = exchangeRefusal(uid, other);
        return cell;
    };
    pickOne({.title = equipText("EXCHANGE_WITH"), .among = others}, cellOf,
        [=](const Value& other) { askOfClash(uid, other, done); });
}

void showPiece(Sheet& sheet, const Value& uid) {
    const Value piece = equipMod().getRoleEquipInfoWithUid(uid);
    const std::string quality = equipText("QUALITY", {{"{name}", equipMod().getEquipQualityName(piece["QualityId"])}});
    sheet.status(nameOf(piece));
    sheet.paragraph(gainsOf(piece));
    Row levelRow =
        stepRow(piece, STRENGTH_TYPE::EquipmentLv, common("LEVEL", {{"{num}", piece["EquipmentLv"]}}), "LEVEL_UP");
    offerManyLevels(levelRow, piece);
    sheet.row(levelRow);
    sheet.row(stepRow(piece, STRENGTH_TYPE::StageId, equipText("STAGE", {{"{num}", piece["StageId"]}}), "ADVANCE"));
    sheet.row(stepRow(piece, STRENGTH_TYPE::QualityId, quality, "REFINE"));
    sheet.button({.label = equipText("EXCHANGE"),
        .run = [uid](const Done& done) { exchange(uid, done); },
        .style = Action::plain});
    const auto share = [uid](const Done& done) {
        equipRequestMod().shareEquip(uid, done.after([] { Module::toast(equipText("SHARED")); }));
    };
    sheet.button({.label = equipText("SHARE"), .run = share, .style = Action::plain});
}

Row pieceRow(const Value& piece) {
    const auto strengthen = [uid = piece["EquipmentUid"]] {
        openBox({.title = equipText("STRENGTHEN"), .tabs = {{.show = [uid](Sheet& sheet) { showPiece(sheet, uid); }}}});
    };
    return {.icon = Icon::item(ITEMTYPE::EQUIP, piece["EquipmentId"]),
        .title = nameOf(piece),
        .detail = gainsOf(piece),
        .note = piece["MinisterId"].integer() ? ministerName(piece["MinisterId"]) : "",
        .actions = {{.label = equipText("STRENGTHEN"),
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
