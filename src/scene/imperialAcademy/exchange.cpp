// Two pieces change levels and stages.
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRequestMod.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/imperialAcademy/equipment.h"
#include "scene/page/boxes.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"

using namespace page;
using academy::equipText;

namespace {
// An empty text means that the pieces may be exchanged. Any bar other than `alike` is told as a
// level too high.
std::string exchangeRefusal(const EquipWearMod::Pair& pieces) {
    const auto bar = equipWearMod().checkExchangeEquipInfo(pieces.first, pieces.second);
    return !bar ? "" : equipText(*bar == EquipWearMod::Bar::alike ? "ALIKE" : "LEVEL_TOO_HIGH");
}

// Whoever wears the weaker piece afterwards puts on the other one, which may be of a type that he wears already.
std::string effectsOf(const EquipWearMod::Pair& pieces) {
    std::string told;
    // The sign of the power chooses the sentence and is dropped from the number: -120 reads as a
    // loss of 120.
    for (const auto& [ministerId, power] : equipWearMod().gainsOfExchange(pieces))
        told += "\n" + equipText(power < 0 ? "WEARER_LOSES" : "WEARER_GAINS",
                           {{"{name}", ministerName(ministerId)}, {"{num}", amount(std::abs(power))}});
    // This only warns of ministers who would wear two of a type; the player can still confirm.
    if (const Value clashing = equipWearMod().checkExchangeHaveSameEquipmenentType({pieces}); clashing.size() > 0)
        told += "\n" + equipText("WEARS_TWO", {{"{name}", ministerNames(clashing)}});
    return told;
}

void askToExchange(const Value& uid, const Value& other, const Done& done) {
    // The records serve the question alone, for names and effects; the request carries just the
    // two uids.
    const EquipWearMod::Pair pieces(equipMod().getRoleEquipInfoWithUid(uid), equipMod().getRoleEquipInfoWithUid(other));
    const Value names{{"{first}", academy::pieceName(pieces.first)}, {"{second}", academy::pieceName(pieces.second)}};
    // Nothing is sent before the player confirms. The request takes a list of pairs, here with a
    // single one.
    question({.text = equipText("EXCHANGE_QUESTION", names) + effectsOf(pieces), .confirm = [=] {
                  equipRequestMod().requestExchangeEquipAttributes(Value::list({Value::list({uid, other})}), done);
              }});
}
}

void academy::exchangeLevels(const Value& uid, const Done& done) {
    const Value piece = equipMod().getRoleEquipInfoWithUid(uid), others = Value::table();
    // The result is used as the number of exchanges left, whatever the method's name says.
    const Value left = equipMod().checkLastClickTime(EquipMod::exchanges);
    // This refusal and the next one end before the picker opens, and `done` is not called.
    if (left.integer() <= 0) return Module::toast(equipText("NO_EXCHANGES_LEFT"));
    if (ministerMod().checkMinisterInFight(piece["MinisterId"])) return Module::toast(text("IN_FIGHT"));
    // Worn pieces are listed before unworn ones.
    for (const int kind : {EquipRoomMod::worn, EquipRoomMod::unworn})
        for (const Value& other : equipRoomMod().getRoleExchangeEquipListCopy(kind, Value::list({uid})).items())
            others.push(other["EquipmentUid"]);
    // A piece that cannot be exchanged stays in the picker and carries the reason. Both records
    // are needed for that, so the player's own piece is copied into the function.
    const auto cellOf = [piece](const Value& other) {
        Cell cell = pieceCell(other);
        cell.refusal = exchangeRefusal({piece, equipMod().getRoleEquipInfoWithUid(other)});
        return cell;
    };
    const std::string told = equipText("EXCHANGES_LEFT", {{"{num}", left}});
    // Picking a piece only leads to the question; `done` is handed along and reaches the request
    // once the player confirms there.
    pickOne({.title = equipText("EXCHANGE_WITH"), .told = told, .among = others}, cellOf,
        [=](const Value& other) { askToExchange(uid, other, done); });
}
