/*
 * Handles the life of consorts at court: visits and cards that raise their influence, skills and
 * titles bought with it or with experience, and the ways in which new ones join. Influence is
 * gathered by favour as Force and spent by raiseSkill, whose gain goes on to the ministers through
 * raiseMinisters. Recruits pass through admit, which settles their form before they are stored.
 * Rules that cost something check the consort and the price first and change the court only after
 * the payment has succeeded.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/regeneration.h"
#include "practice/PracticeRule.h"
#include "practice/consorts.h"
#include "practice/fixedReply.h"
#include "practice/heirs.h"
#include "practice/ministers.h"
#include "tools/random.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
std::int64_t favour(const Value& consort) {
    // The gain depends on the consort. It is returned instead of the new total, since visit tells
    // it as AddForce.
    const std::int64_t gain = HaremActionMod::getPowerNumCherishedConcubine(consort["CfgId"]);
    consort.add("Force", gain);
    return gain;
}

Value consortOf(const Court& court, const Value& id) { return findRecord(court.block("TbConcubine"), {{"CfgId", id}}); }

const PracticeRule visit(13103, [](Court& court, const Value& fields) -> Value {
    const Value consort = consortOf(court, fields["CfgId"]);
    if (!consort) return Court::refusal("This consort is not at your court.");
    const auto gold =
        court.take(ITEMTYPE::GAME_GOLD, 0, HaremActionMod::getGoldNumCherishedConcubine(consort["CfgId"]));
    if (!gold) return Court::refusal("You don't have enough Gold.");
    return {{"AddForce", favour(consort)}, {"GameGold", *gold}, {"Prince", practiceHeirs::bearHeir(court, consort)}};
});

// A card takes one energy. A favour to all takes one for each consort, at most what is left.
const PracticeRule drawCard(13107, [](Court& court, const Value& fields) -> Value {
    const Value energy = court.block("Emperor")["Energy"], consorts = court.block("TbConcubine");
    const std::int64_t period = dataMod().getEnvCfg("EmperorEnergyCooldown").integer();
    // Energy that has come back since the last draw is added first, one for each period and no
    // more than MaxRounds. Without this step the check below would go by an old count.
    regenerate(energy, {.full = energy["MaxRounds"].integer(), .period = period, .gain = 1});
    const std::int64_t left = energy["Remaining"].integer();
    if (left <= 0 || consorts.size() == 0) return Court::refusal("Not enough energy.");
    const bool isToAll = fields["RandomType"] == HaremActionMod::all;
    // With 3 consorts and 5 energy left, a favour to all leaves 2. With 8 consorts and 5 left it
    // leaves 0, and all 8 are still favoured.
    energy.set("Remaining", left - (isToAll ? std::min<std::int64_t>(consorts.size(), left) : 1));
    // The clock is started only if it is not running. Setting it at each draw would push the next
    // energy further away.
    if (!energy["ChargeAt"]) energy.set("ChargeAt", secToDate(Court::now() + period));
    const Value favoured = Value::table();
    // Places in a list begin with 1, hence the range of the random number.
    for (const Value& consort :
        (isToAll ? consorts : Value::list({consorts[randomNumber(1, consorts.size())]})).items()) {
        favour(consort);
        favoured.push(picked(consort, {"CfgId", "Force"}));
    }
    return {{"ConcubineList", favoured}, {"EnergyData", energy}, {"RandomTimes", 1}};
});

const PracticeRule changeForm(13109, [](Court& court, const Value& fields) -> Value {
    constexpr int elixir = 23;
    const Value consort = consortOf(court, fields["CfgId"]);
    // Only consorts with a MaleName have a second form. This is asked before the elixir is taken,
    // so a refusal costs nothing.
    if (!findRecord(court.tables()["TcConcubine"], {{"Id", consort["CfgId"]}})["MaleName"])
        return Court::refusal("This consort has no other form.");
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, elixir, 1);
    if (!left) return Court::refusal("You don't have enough for this.");
    // Sex is 0 or 1, so taking it from 1 turns one into the other. The costume is emptied along
    // with the change.
    consort.merge({{"Sex", 1 - consort["Sex"].integer()}, {"CurrentCostume", Value::table()}});
    return {{"Sex", consort["Sex"]}, {"LeftItem", *left}};
});

// Each level of a skill raises one attribute of the ministers who belong to the consort: the first one's business.
Value raiseMinisters(const Court& court, const Value& powerClass, int skill) {
    constexpr int perLevel = 50;
    const Value type = findRecord(court.tables()["TcPower"], {{"PowerClass", powerClass}})["SkillBuffList"][skill];
    const Value buffs = court.block("TbRoleBuff"), changes = Value::table(), gains = Value::table();
    if (!type) return changes;
    // The buff adds up over all levels: 100 becomes 150. The client is told this total, while each
    // minister below gets only the 50 that are new.
    const std::int64_t total = findRecord(buffs, {{"BuffType", type}})["AddValue"].integer() + perLevel;
    putRecord(buffs, "BuffType", {{"BuffType", type}, {"AddValue", total}, {"AddPercent", 0}});
    changes.set(type.text(), Value::list({total, 0}));
    // The table lists every minister of the power class, and those who are not at court are passed
    // over.
    for (const Value& row : ministerCfgMod().getMinisterCfgListWithPowerClass(powerClass).items())
        if (const Value minister = practiceMinisters::find(court, row["Id"])) {
            minister["Attribute"][skill].add("Buff", perLevel);
            // The gains are summed over the ministers: three of them make 150 for this skill,
            // which addToPower gets in one call after the loop.
            gains.make(skill).add("Buff", perLevel);
        }
    practiceMinisters::addToPower(court, gains);
    return changes;
}

const PracticeRule raiseSkill(13105, [](Court& court, const Value& fields) -> Value {
    const Value consort = consortOf(court, fields["CfgId"]), skill = fields["SkillId"];
    // At the highest level there is no row for the next one, which leads to the same refusal as
    // too little influence.
    const Value next = findRecord(court.tables()["TcPowerSkillLev"], {{"Lv", consort["SkillLv"][skill].integer() + 1}});
    if (!next || next["ForceCost"].integer() > consort["Force"].integer())
        return Court::refusal("Not enough influence.");
    consort.add("Force", -next["ForceCost"].integer());
    consort["SkillLv"].add(skill, 1);
    const Value reply = picked(consort, {"Force", "SkillLv"}), id = consort["CfgId"];
    const Value powerClass = findRecord(court.tables()["TcConcubine"], {{"Id", id}})["PowerClass"];
    // The skill also serves as the place of an attribute, so it is kept in 1 to 4 before it is
    // used as one.
    reply.set("RoleBuff", raiseMinisters(court, powerClass, skill.within(1, 4)));
    return reply;
});

const PracticeRule promote(13106, [](Court& court, const Value& fields) -> Value {
    const Value consort = consortOf(court, fields["CfgId"]), titles = court.tables()["TcConcubineTitle"];
    // Titles are found by their place: a consort of title 2 is measured against row 3, and past
    // the last row there is nothing to rise to.
    const Value next = titles[consort["Title"].integer() + 1];
    if (!consort || !next || next["NeedTitleExp"].integer() > consort["TitleExp"].integer())
        return Court::refusal("This consort cannot rise now.");
    // The highest title has one holder. She steps down before the other rises, as the search goes
    // by title and could not tell the two apart afterwards. With 5 titles the old holder goes from
    // 5 to 4, then the new one from 4 to 5.
    if (next["Id"] == titles.size()) {
        tableOr(findRecord(court.block("TbConcubine"), {{"Title", next["Id"]}})).add("Title", -1);
        court.block("TbRole").set("LastQueenTime", secToDate(Court::now()));
    }
    return {{"Title", consort.add("Title", 1)}};
});

// Some come for an item of their own.
const PracticeRule recruit(15803, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["ConcubineId"],
                price = findRecord(court.tables()["TcConcubineActivity"], {{"ConcubineId", id}})["NeedItem"];
    const Value consort = findRecord(court.state("Candidates"), {{"CfgId", id}});
    // All that can forbid the recruit is checked before the price is taken: no price in the table,
    // no such candidate, or a consort who is at court already.
    if (!price || !consort || consortOf(court, id)) return Court::refusal("This consort is not to be won now.");
    const auto left = court.take(price[1], price[2], price[3].integer());
    if (!left) return Court::refusal("You don't have enough for this.");
    // A copy joins, because admit sets her form, and the candidate in the state should stay as it
    // is. The reply shows the same copy, form included.
    const Value joining = consort.copy();
    practiceConsorts::admit(court, joining);
    court.block("ConcubineStrengthen").push({{"ConcubineId", id}, {"StrengthenLv", 0}});
    return {{"Award", {{"ItemType", ITEMTYPE::CONCUBINE}, {"ItemId", id}, {"Count", 1}, {"Extra", joining}}},
        {"ItemCount", Value::list({price[1], price[2], *left})}};
});

// With her own item, or with the one that may stand in for it.
const PracticeRule strengthen(15804, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["ConcubineId"], levels = court.block("ConcubineStrengthen"),
                row = findRecord(court.tables()["TcConcubineActivity"], {{"ConcubineId", id}}),
                own = row["UpgradeItem"];
    // Recruits start with level 0, so the first strengthening asks for level 1.
    const std::int64_t level = findRecord(levels, {{"ConcubineId", id}})["StrengthenLv"].integer() + 1;
    if (level > row["MaxLv"].integer()) return Court::refusal("There is no higher level.");
    const Value conversion =
        findRecord(court.tables()["TcItemConvertRule"], {{"ItemType", own[1]}, {"ItemId", own[2]}});
    const Value price = fields["ReplaceItemId"] ? conversion["NeedList"][1] : own;
    const auto left = price ? court.take(price[1], price[2], price[3].integer()) : std::nullopt;
    if (!left) return Court::refusal("You don't have enough for this.");
    putRecord(levels, "ConcubineId", {{"ConcubineId", id}, {"StrengthenLv", level}});
    return {{"StrengthenLv", level}, {"RemainItemList", Value::list({Value::list({price[1], price[2], *left})})}};
});

const PracticeRule recruitInEvent(15802, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 15802, fields);
    // The fixed reply may bring no consort, and then nobody is admitted.
    if (const Value consort = reply["Award"]["Extra"]) practiceConsorts::admit(court, consort);
    return reply;
});

const PracticeRule targets(21501, [](Court& court, const Value&) -> Value {
    const Value favours = Value::table();
    for (const auto& [id, favour] : court.state("Travel")["BeautyData"].fields())
        favours.push({{"CfgId", id.integer()}, {"Favorability", favour}});
    return {{"BeautyData", favours}};
});

const PracticeRule claimTarget(21502, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["ConcubineId"], consort = consortOf(court, id);
    const Value awards = findRecord(court.tables()["TcConcubine"], {{"Id", id}})["TargetAwards"];
    if (!consort || !awards || consort["IsGetTargetAwards"] == 1) return Court::refusal("There is nothing to claim.");
    // The mark is set before the awards are given, and the check above refuses a second claim by
    // it.
    consort.set("IsGetTargetAwards", 1);
    return {{"Goods", court.give(awards)}, {"TbConcubine", court.block("TbConcubine")}};
});
}

void practiceConsorts::takeForm(const Court& court, const Value& consort) {
    constexpr int woman = 0, man = 1;
    const Value known = findRecord(court.tables()["TcConcubine"], {{"Id", consort["CfgId"]}});
    // The form is a man only if the player is a woman and the consort has a MaleName. In every
    // other case it is a woman.
    consort.set("Sex", court.block("TbRole")["Sex"] == woman && known["MaleName"] ? man : woman);
}

void practiceConsorts::admit(const Court& court, const Value& consort) {
    // The form must be set before the copy is stored, or the court would keep her without it.
    takeForm(court, consort);
    court.block("TbConcubine").push(consort.copy());
}

Value practiceConsorts::growFonder(const Value& consort, std::int64_t gain) {
    constexpr int ofLevel = 100;
    const std::int64_t intimacy = consort["Intimate"].integer() + gain;
    // Every full hundred turns into a level and the rest stays: an intimacy of 80 with a gain of
    // 250 makes 330, so 3 levels are added and 30 remain.
    consort.add("IntimateLv", intimacy / ofLevel);
    consort.set("Intimate", intimacy % ofLevel);
    const Value changes = picked(consort, {"IntimateLv", "Intimate"});
    if (gain > 0) changes.set("AddIntimate", gain);
    return changes;
}
