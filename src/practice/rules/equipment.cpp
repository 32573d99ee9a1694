// Ministers change what they wear, and pieces are strengthened.
#include "enum/ITEMTYPE.h"
#include "modules/activities/crossRank/crossRankTypes.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipWearMod.h"
#include "practice/PracticeRule.h"
#include "practice/ministers.h"
#include "practice/scores.h"
#include "value/lists.h"

using namespace practiceMinisters;

namespace {
Value dress(const Court& court, const Value& minister, const Value& uids) {
    const Value changes = develop(court, minister, [&] {
        // The old pieces are freed before the new ones are taken. A piece in both sets would
        // otherwise end with MinisterId 0, though the minister still wears it.
        for (const Value& piece : piecesOf(court, minister["EquipmentDict"]).items()) piece.set("MinisterId", 0);
        for (const Value& piece : piecesOf(court, uids).items()) piece.set("MinisterId", minister["Id"]);
        minister.set("EquipmentDict", uids);
    });
    changes.set("EquipmentDict", uids);
    return changes;
}

const PracticeRule replace(20401, [](Court& court, const Value& fields) -> Value {
    const Value equipment = court.block("Equipment"), ministers = Value::table();
    if (equipment["RemainReplaceEquipmentTimes"].integer() <= 0) return Court::refusal("No more changes today.");
    // Ministers who aren't found are left out. The whole message costs one change: new sets for
    // three ministers lower the count by 1, not by 3.
    for (const Value& change : Value::parse(fields["MinisterData"].text()).items())
        if (const Value minister = find(court, change["MinisterId"]))
            ministers.set(minister["Id"].text(), dress(court, minister, change["EquipmentDict"]));
    return {{"MinisterDataDict", ministers},
        {"RemainReplaceEquipmentTimes", equipment.add("RemainReplaceEquipmentTimes", -1)}};
});

Value pieceOf(const Court& court, const Value& fields) {
    return tableOr(piecesOf(court, Value::list({fields["EquipmentUid"]}))[1]);
}

// Raises a field of the piece. Whoever wears it gains, too, and so does the player among the owners of treasures.
Value raise(const Court& court, const Value& piece, Key field, std::int64_t steps = 1) {
    constexpr int pointsPerStep = 100, inContest = 500;    // which gives time for some twenty steps
    // Ten levels at once bring 10 * 100 = 1000 to ArtifactScore and 10 * 500 = 5000 to the
    // contest.
    court.block("Equipment").add("ArtifactScore", steps * pointsPerStep);
    practiceScores::addToCrossRank(court, crossRankType::equipment, steps * inContest);
    const Value wearer = find(court, piece["MinisterId"]), ministers = Value::table();
    const auto step = [&] { piece.add(field, steps); };
    // The step runs once either way. For a worn piece it runs inside `develop`, whose result goes
    // into the reply under the wearer's id; for a piece that nobody wears there is no minister to
    // tell of.
    if (wearer) ministers.set(wearer["Id"].text(), develop(court, wearer, step));
    else step();
    return {{"EquipmentData", piece}, {"MinisterDataDict", ministers}};
}

const PracticeRule level(20402, [](Court& court, const Value& fields) -> Value {
    constexpr int mostLevels = 10;
    // Held between 1 and 10, so a Count of 25 is taken as 10.
    const int levels = fields["Count"] ? fields["Count"].within(1, mostLevels) : 1;
    const Value piece = pieceOf(court, fields), needs = Value::table(), costs = Value::table();
    for (int step = 1; step <= levels; ++step) {
        const Value next = equipMod().getLevelRow(piece, step);
        if (!next) return Court::refusal("There is no higher level.");
        // Needs are summed over the levels wanted and paid in one go, so the player gets all of
        // them or none. If two levels take 20 and 30 of a material, one cost of 50 is paid. A
        // single missing row refuses the whole wish before anything is paid.
        for (const auto& [material, need] : next["NeedStuff"].fields()) needs.add(material, need);
    }
    for (const auto& [material, need] : needs.fields()) costs.push(Value::list({material.integer(), 1, need}));
    if (!pay(court, costs)) return tooPoor();
    const Value reply = raise(court, piece, "EquipmentLv", levels);
    reply.merge({{"RemainStuffNormal", court.count(ITEMTYPE::ADD_EQUIP_LV_1, 1)},
        {"RemainStuffAdvance", court.count(ITEMTYPE::ADD_EQUIP_LV_2, 1)}});
    return reply;
});

const PracticeRule stage(20403, [](Court& court, const Value& fields) -> Value {
    const Value piece = pieceOf(court, fields), next = equipMod().getTcEquipStageCfg(piece["StageId"].integer() + 1);
    // After the last stage there is no next row, so nothing is paid, and the refusal is the same
    // as for a lack of items.
    const Value left = next ? pay(court, next["StageUpItem"]) : Value();
    if (!left) return tooPoor();
    const Value reply = raise(court, piece, "StageId");
    for (const Value& item : left.items())
        reply.make("LeftItemList").push({{"ItemType", item[1]}, {"ItemId", item[2]}, {"Count", item[3]}});
    return reply;
});

const PracticeRule quality(20404, [](Court& court, const Value& fields) -> Value {
    const Value uids = Value::parse(fields["SameQualityList"].text());
    if (uids.size() == 0) return tooPoor();
    // The pieces named in the list are the price and leave the player's equipment, which is why an
    // empty list is refused above.
    court.block("Equipment")["RoleEquipmentList"].removeIf(
        [&](const Value& piece) { return containsId(uids, piece["EquipmentUid"]); });
    const Value piece = pieceOf(court, fields), reply = raise(court, piece, "QualityId"), quality = piece["QualityId"];
    // The handbook has an award for each quality.
    const Value entry =
        tableOr(findRecord(court.block("Equipment")["EquipmentHistoryList"], {{"EquipmentId", piece["EquipmentId"]}}));
    // The noted quality never falls: a piece that rises to 4 leaves a noted 6 as it is.
    entry.set("MaxQualityId", std::max(entry["MaxQualityId"].integer(), quality.integer()));
    return reply;
});

void wear(const Value& minister, const Value& oldUid, const Value& newPiece) {
    // The loop goes over a copy because its body writes to the dictionary. An empty table in place
    // of a minister has no slots to change, and the piece is merely taken from its former wearer.
    for (const auto& [slot, uid] : minister["EquipmentDict"].copy().fields())
        if (isSameId(uid, oldUid)) minister["EquipmentDict"].set(slot, newPiece["EquipmentUid"]);
    newPiece.set("MinisterId", minister["Id"].integer());
}

// Levels and stages change places. Who wore the first then takes the better piece, and leaves the other to its wearer.
Value exchange(const Court& court, const EquipWearMod::Pair& pieces) {
    const auto [worn, second] = equipWearMod().getHaveMinisterEquip(pieces);
    const Value one = find(court, worn["MinisterId"]), other = find(court, second["MinisterId"]),
                ministers = Value::table();
    const bool isOnesOwn = isSameId(one["Id"], other["Id"]);
    const auto score = [](const Value& piece) { return equipMod().getEquipArtifactScore(piece); };
    const auto swap = [&, first = worn, next = second] {
        equipWearMod().exchangeTwoEquipInfo(pieces.first, pieces.second);
        // At equal scores the pieces stay where they are. If the first now scores 300 and the
        // other 500, the wearer of the first takes the other. A minister who wears both has
        // nothing to gain.
        if (!one || isOnesOwn || score(first) >= score(next)) return;
        wear(one, first["EquipmentUid"], next);
        wear(tableOr(other), next["EquipmentUid"], first);
    };
    const auto change = [&](const Value& wearer, const std::function<void()>& step) {
        if (!wearer) return step();
        const Value changes = develop(court, wearer, step);
        changes.set("EquipmentDict", wearer["EquipmentDict"]);
        ministers.set(wearer["Id"].text(), changes);
    };
    // The calls are nested so that one swap runs inside `develop` for both wearers, and each gets
    // changes of his own. For a minister who wears both, a single round is enough.
    change(one, [&] { isOnesOwn ? swap() : change(other, swap); });
    return ministers;
}

const PracticeRule exchanging(20405, [](Court& court, const Value& fields) -> Value {
    const Value equipment = court.block("Equipment");
    const Value pieces = piecesOf(court, Value::parse(fields["EquipmentTransformList"].text())[1]);
    // Only the first pair of the list is used, and both of its pieces have to be found.
    if (pieces.size() != 2 || equipment["RemainTransformEquipmentTimes"].integer() <= 0) return tooPoor();
    return {{"MinisterDataDict", exchange(court, {pieces[1], pieces[2]})}, {"NewEquipmentData", Value::list({pieces})},
        {"RemainTransformEquipmentTimes", equipment.add("RemainTransformEquipmentTimes", -1)}};
});
}
