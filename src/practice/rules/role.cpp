/*
 * Lets the player raise his level, buy and save colours, change his clothes or sex, and switch a
 * privacy setting. Each rule is a static object tied to a request number; it reads and changes the
 * blocks of the court and answers with a table or a refusal. Whatever has a cost is checked or
 * paid before anything is given, so a refusal leaves the role as it was.
 */
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
const PracticeRule riseALevel(10104, [](Court& court, const Value&) -> Value {
    constexpr int silverPerLevel = 2500;
    const Value role = court.block("TbRole"),
                need = findRecord(court.tables()["TcRoleUpgrade"], {{"Lv", role["RoleLv"]}})["NeedExp"];
    if (role["RoleExp"].integer() < need.integer()) return Court::refusal("You need more experience.");
    // Only the price of one level goes, and the rest counts towards the next: with 130 points and
    // 100 needed, 30 remain. Each request raises one level at most.
    role.add("RoleExp", -need.integer());
    role.add("RoleLv", 1);
    const Value reply = picked(role, {"RoleLv", "RoleExp"});
    // The role has its new level by now, so rising from 4 to 5 pays 5 * 2500 = 12500 silver.
    reply.set("AwardList",
        court.give(Value::list({Value::list({ITEMTYPE::SILVER, 0, silverPerLevel * role["RoleLv"].integer()})})));
    return reply;
});

const PracticeRule unlockColour(10130, [](Court& court, const Value& fields) -> Value {
    constexpr int dye = 1;
    const Value unlocked = Value::table();
    std::int64_t cost = 0;
    for (const Value& id : Value::parse(fields["ItemList"].text()).items()) {
        const Value colour = findRecord(court.tables()["TcItemClothesColor"], {{"ItemId", id}});
        // One unknown id refuses the whole list, before anything has been charged.
        if (!colour) return Court::refusal("There is no such colour.");
        cost += colour["Cost"].integer();
        unlocked.push({{"ItemType", ITEMTYPE::CLOTHES_COLOR}, {"ItemId", id}, {"Count", 1}});
    }
    // The sum is taken in one go, so the player gets all the colours he listed or none.
    const auto left = court.take(ITEMTYPE::CLOTHES_COLOR_COST, dye, cost);
    if (!left) return Court::refusal("You don't have enough for this.");
    const Value remaining = {{"ItemType", ITEMTYPE::CLOTHES_COLOR_COST}, {"ItemId", dye}, {"Count", *left}};
    return {{"AwardList", court.give(unlocked)}, {"CostItem", Value::list({remaining})}};
});

const PracticeRule saveColours(10131, [](Court& court, const Value& fields) -> Value {
    const Value colours = Value::parse(fields["ClothesColor"].text());
    putRecord(court.block("RoleClothesColor"), "HeadId", {{"HeadId", fields["HeadId"]}, {"DefaultColor", colours}});
    return {{"HeadId", fields["HeadId"]}, {"ClothesColor", colours}};
});

// Both callers take their payment first, as nothing here can refuse.
void wear(const Court& court, const Value& clothes) {
    court.give(Value::list({Value::list({ITEMTYPE::CLOTHES, clothes, 1})}));
    court.block("TbRole").merge({{"HeadId", clothes}, {"SmallHeadId", clothes}});
}

const PracticeRule hideMinisters(10135, [](Court& court, const Value&) -> Value {
    const Value privacy = court.block("TbRole").make("PrivacySetting");
    // A switch: 1 becomes 0, and anything else, a missing setting too, becomes 1.
    privacy.set("MinisterRank", privacy["MinisterRank"] == 1 ? 0 : 1);
    return {{"PrivacySetting", privacy}};
});

// The ruler began in these. All that are earned or bought later come from an event.
Value firstClothes(const Court& court) {
    // The first match in table order wins, and the result is empty if he owns none of them. The
    // sex must still be the one the clothes were made for.
    const Value starts = filtered(court.tables()["TcItemClothes"], {{"Sex", court.block("TbRole")["Sex"]}});
    for (const Value& outfit : starts.items())
        if (!outfit["ActivityType"] && court.count(ITEMTYPE::CLOTHES, outfit["ItemId"]) > 0) return outfit["ItemId"];
    return {};
}

const PracticeRule changeFirstClothes(10117, [](Court& court, const Value& fields) -> Value {
    constexpr int letter = 97;
    // Looked up before wear adds the new clothes, which might otherwise be found instead.
    const Value old = firstClothes(court);
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, letter, 1);
    if (!left) return Court::refusal("You don't have enough for this.");
    court.take(ITEMTYPE::CLOTHES, old, 1);
    wear(court, fields["ItemId"]);
    return {{"RemainItem", *left}, {"OldClothe", old}, {"NewClothe", fields["ItemId"]}};
});

const PracticeRule changeSex(10122, [](Court& court, const Value& fields) -> Value {
    constexpr int mirror = 109;
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, mirror, 1);
    if (!left) return Court::refusal("You don't have enough for this.");
    wear(court, fields["ItemId"]);
    court.block("TbRole").set("Sex", fields["Sex"]);
    const Value clothes = filtered(court.block("TbItem"), {{"ItemType", int(ITEMTYPE::CLOTHES)}});
    // The answer lists only clothes that he still has.
    clothes.removeIf([](const Value& item) { return item["Count"] == 0; });
    return {{"RemainItem", *left}, {"Sex", fields["Sex"]}, {"ClotheList", clothes}};
});
}
