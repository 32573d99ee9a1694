// The room of a couple's palace. The layout that a player saves is judged by the rules by which he arranges it.
#include "practice/couplePalace.h"
#include "enum/ITEMTYPE.h"
#include "modules/social/love/LoveShopMod.h"
#include "modules/social/love/Room.h"
#include "practice/PracticeRule.h"
#include "practice/others.h"
#include "practice/records.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
Value couplesBlock(const Court& court) { return court.block("Love"); }

// Besides what the couple has bought, the default pieces of the configuration count as theirs.
// They are added only to the joined list, not to the Furniture record, or they would pile up with
// each call.
Value piecesOfCouple(const Court& court) {
    const Value row =
        findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "CrossCouplePalaceDefaultFurniture"}})["EnvValue"];
    const Value pieces = joined({couplesBlock(court)["Furniture"]});
    for (const Value& entry : joined({row["Bag"], row["Place"]}).items())
        pieces.push({{"FurnitureId", entry[1]}, {"Count", entry[2]}});
    return pieces;
}

// The size follows from the highest level that the palace's prosperity has reached, and the pieces
// are those the couple has. A layout tried in this room is thus judged by both.
love::Room emptyRoom(const Court& court) {
    const Value levels = court.tables()["TcCrossCouplePalace"];
    const Value level = levels[lastReached(levels, "Prosperity", couplesBlock(court)["Palace"]["Prosperity"])];
    return {love::sizeOf(level), court.tables()["TcCrossCoupleFurniture"], piecesOfCouple(court)};
}

Value ownersOf(const Court& court) { return couplesBlock(court)["Palace"].make("PalaceOwnerDict"); }

// The field decides what is compared: ElementId removes one particular element, VisitRoleGuid
// whatever stands there for that person. The result is the number removed, and sendAway takes 0 to
// mean that the visitor is gone.
int dropVisitor(const Court& court, Key field, const Value& id) {
    return couplesBlock(court)["Layout"].removeIf([&](const Value& element) { return isSameId(element[field], id); });
}

// Somebody who does not show that he is still there loses his turn.
void allowEditing(const Court& court) {
    constexpr int patience = 70;    // seconds
    couplesBlock(court).set("EditEnd", Court::now() + patience);
}

// Going on and saving both depend on this. Once the time has run out, only beginning anew opens
// the layout again.
bool mayEdit(const Court& court) { return couplesBlock(court)["EditEnd"].integer() > Court::now(); }

Value layoutOf(const Court& court) { return {{"PalaceMap", couplesBlock(court)["Layout"].copy()}}; }

const PracticeRule beginEditing(22045, [](Court& court, const Value&) {
    allowEditing(court);
    return layoutOf(court);
});

const PracticeRule goOnEditing(22047, [](Court& court, const Value&) {
    if (!mayEdit(court)) return Court::refusal("You have been away too long.");
    allowEditing(court);
    return Value::table();
});

const PracticeRule saveLayout(22048, [](Court& court, const Value& fields) {
    if (!mayEdit(court)) return Court::refusal("You have been away too long.");
    const Value layout = tableOr(Value::parse(fields["EditDict"].text())["PalaceMap"]),
                before = couplesBlock(court)["Layout"];
    // The new layout and the saved one are each set up in a room of their own, so that the two can
    // be compared. Nothing is written until every check has passed.
    love::Room room = emptyRoom(court), old = emptyRoom(court);
    old.furnish(before);
    if (!room.furnishExactly(layout)) return Court::refusal("This furniture cannot stand there.");
    // The housekeeper may be moved but not removed. A palace that had none before can be saved
    // without one.
    if (old.single(love::housekeeper) && !room.single(love::housekeeper))
        return Court::refusal("The housekeeper stays in the palace.");
    // Visitors are taken over from the saved layout, since the player arranges only furniture. If
    // his layout alone were stored, everybody who is visiting would vanish with each save.
    const Value visitors =
        filter(before, [](const Value& element) { return element["ElementType"] != love::furnitureElement; });
    couplesBlock(court).set("Layout", joined({layout, visitors}));
    return layoutOf(court);
});

const PracticeRule sendAway(22053, [](Court& court, const Value& fields) {
    return dropVisitor(court, "ElementId", fields["ElementId"]) ? Value::table()
                                                                : Court::refusal("This visitor has left.");
});

// Who is there leaves as somebody else comes. Only who is in a palace himself sees that.
const PracticeDeed visit("palaceVisit", 10, [](const Court& court) {
    constexpr int visitorCame = 2208, visitorLeft = 2209, person = 2, nobody = 3;
    constexpr int kept = 19;    // they fill no page, so none follows
    const Value couple = couplesBlock(court), layout = couple["Layout"],
                last = findRecord(layout, {{"ElementType", person}});
    // Neither an owner nor the present visitor can be the next guest, so the same person never
    // follows himself.
    const auto isAway = [&](const Value& one) {
        return !ownersOf(court)[one["RoleGuid"]] && !isSameId(one["RoleGuid"], last["VisitRoleGuid"]);
    };
    const Value guest = filter(court.state("Love")["People"], isAway)[1];
    // Nothing has been changed up to here, so without a palace, with visits closed or with no
    // other guest to be found, the present visitor stays.
    if (court.block("CrossCouple")["PalaceId"].text().empty() || couple["Palace"]["VisitType"] == nobody || !guest)
        return;
    // The layout and the record of visits change in any case; only the message depends on whether
    // somebody is in a palace to see it.
    const auto tell = [&](int push, const Value& news) {
        if (couple["IsAtHome"]) court.push(push, news);
    };
    if (last) {
        dropVisitor(court, "ElementId", last["ElementId"]);
        tell(visitorLeft, picked(last, {"ElementId"}));
    }
    // The time makes the id of this visit differ from that of an earlier one, so that sending a
    // guest away by ElementId meets only this visit.
    const Value element{{"ElementType", person}, {"ElementId", "guest" + std::to_string(Court::now())},
        {"VisitRoleGuid", guest["RoleGuid"]}},
        looks = picked(guest, {"NickName", "SmallHeadId", "ServerId"});
    layout.push(element);
    tell(visitorCame, {{"Element", element}, {"ClientShowRoleDict", {{guest["RoleGuid"], looks}}}});
    // A copy, so that the time of the visit goes into the record but not into the looks that were
    // told with the visitor's arrival.
    const Value entry = looks.copy();
    entry.set("VisitTime", secToDate(Court::now()));
    practiceRecords::note(couple["Visits"], entry, kept);
});

// Whatever is bought makes the palace more prosperous.
const PracticeRule buyFurniture(22055, [](Court& court, const Value& fields) -> Value {
    constexpr int mostAtOnce = 99;
    const Value couple = couplesBlock(court), id = fields["ShopId"];
    const Value row = findRecord(court.tables()["TcCrossCouplePalaceShop"], {{"ShopId", id}});
    const Value counts = couple.make("PalaceRole").make("PalaceShopBuyStat"),
                bought = counts.make(row["ShopType"].text());
    const int count = fields["Count"].within(1, mostAtOnce), currency = LoveShopMod::currencyOf(row);
    // The limit holds for all purchases so far together with this one: with a limit of 5 and 3
    // bought, 2 more are sold, but 3 are refused as a whole.
    if (!row || bought[id].integer() + count > row["LimitTimes"].integer()) return Court::refusal("It is sold out.");
    // Payment comes before any change to the record, so a player who cannot pay gets nothing and
    // uses up none of his limit.
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, currency, row["CostNum"].integer() * count);
    if (!left) return Court::refusal("You don't have enough for this.");
    bought.add(id, count);
    const Value piece = row["AwardList"][1][2];
    // Each kind of furniture has one row, whose count grows; a row is added only for the first
    // piece of its kind.
    if (const Value owned = findById(couple["Furniture"], "FurnitureId", piece)) owned.add("Count", count);
    else
        couple["Furniture"].push(
            {{"RoleGuid", court.block("TbRole")["RoleGuid"]}, {"FurnitureId", piece}, {"Count", count}});
    // The sum is the new total, which the reply tells with the award: 3 pieces of 20 raise 100 to
    // 160. As emptyRoom goes by this number, a purchase can also bring the next size of the
    // palace.
    const Value prosperity = couple["Palace"].add("Prosperity", row["Prosperity"].integer() * count);
    return {{"RemainItemList", Value::list({Value::list({ITEMTYPE::SPECIAL_ITEM, currency, *left})})},
        {"AwardList", Value::list({Value{{"ItemType", ITEMTYPE::PALACE_FURNITURE}, {"ItemId", piece}, {"Count", count},
                          {"Extra", {{"Prosperity", prosperity}}}}})},
        {"PalaceShopBuyStat", counts.copy()}};
});
}

Value couplePalace::peopleAtHome(const Court& court) {
    const Value player = court.block("TbRole"), all = Value::record({});
    const auto add = [&](const Value& roleId) {
        // The player is described from his own record, everybody else from the people of the
        // state.
        const Value person =
            isSameId(roleId, player["RoleGuid"]) ? player : findById(court.state("Love")["People"], "RoleGuid", roleId);
        all.set(roleId.text(), picked(person, {"NickName", "SmallHeadId", "ServerId"}));
    };
    for (const auto& [roleId, isOwner] : ownersOf(court).fields()) add(roleId);
    for (const Value& element : couplesBlock(court)["Layout"].items())
        if (const Value roleId = element["VisitRoleGuid"]) add(roleId);
    // This needs an entry for the player, which he has only as an owner or as a visitor in the
    // layout, so it has to follow both loops.
    all[player["RoleGuid"].text()].set("CharacterId", couplesBlock(court)["Figure"]);
    return all;
}

// Whoever becomes an owner stops being a visitor. Only his id as a person is known here, so the
// element is found by VisitRoleGuid.
void couplePalace::moveIn(const Court& court, const Value& roleId) {
    ownersOf(court).set(roleId.text(), true);
    dropVisitor(court, "VisitRoleGuid", roleId);
}

// From now on he no longer counts as an owner, and may turn up as a guest again.
void couplePalace::moveOut(const Court& court, const Value& roleId) { ownersOf(court).remove(roleId.text()); }
