// The alliance: its people, its shop and its boss.
#include "enum/ALLIANCE.h"
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/alliance.h"
#include "practice/fixedReply.h"
#include "practice/others.h"
#include "practice/standings.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
using practiceAlliance::leader;

// This and `memberOf` give the account's own tables, so a change to them is booked at once.
// `enter` and `goOut` put new tables in their place; after those, ask again instead of using an
// older one.
Value allianceOf(const Court& court) { return court.block("TbAlliance"); }
Value memberOf(const Court& court) { return court.block("TbAllianceMember"); }
// What the alliance has opened today, and how hard the player has struck there.
Value fightsOf(const Court& court) { return court.state("AllianceFights").make(allianceOf(court)["Id"].text()); }
Value othersOf(const Court& court) { return practiceAlliance::membersOf(court, allianceOf(court)); }
// What a ruler has of his own in whichever alliance: his gift of the day, and his contribution with what it has bought.
Value ownPurse(const Court& court) { return court.state("AlliancePurse"); }

// The one way into an alliance, whether joined or founded; `post` is the rank that the player gets
// there.
Value enter(const Court& court, const Value& alliance, int post) {
    // Every open application ends here, or `tellHall` would later move him to an alliance for
    // which he no longer waits.
    for (const Value& asked : court.state("Alliances").items()) asked.remove("IsApplied");
    // In its war only his kills stay. The hours that he has to wait for it pass within a minute, but only for him.
    constexpr int wait = 60;
    court.block("AllianceWar")
        .merge({{"OpenToPlayer", secToDate(Court::now() + wait)}, {"PointsWon", 0}, {"AllianceAwards", 0},
            {"FightAwards", 0}, {"KillAwards", 0}, {"LastBattle", Value::table()}, {"Battle", Value::table()}});
    // The zeros are for a player with an empty purse. What `goOut` has saved there replaces them,
    // while `TotalDonate` starts again, as it is not kept. The purse is copied, so that buying
    // does not change it through a shared table.
    const Value member = {{"AuthLv", post}, {"TotalDonate", 0}, {"CanUseDonate", 0}, {"BuildType", 0}};
    member.merge(ownPurse(court).copy());
    // The alliance is copied, so that its growth in the account does not change the listed one
    // before `leave` puts it back.
    court.account().merge({{"TbAlliance", alliance.copy()}, {"TbAllianceMember", member}});
    return {{"Alliance", allianceOf(court)}, {"AllianceMember", member}};
}

// His soldiers, rewards and contribution stay his. Who waits for help or to be admitted has asked the alliance that he
// leaves.
void goOut(const Court& court) {
    practiceAlliance::leaveWar(court);
    // The purse must be filled before the member's record is emptied below, or his contribution
    // would be lost. `enter` takes it out again.
    ownPurse(court).merge(picked(memberOf(court), {"CanUseDonate", "ItemExchangeTime", "BuildType"}));
    for (const Value& applicant : court.state("AllianceApplications").items())
        court.state("AllianceCallers").push(applicant);
    court.state("AllianceApplications").clear();
    court.account().merge({{"TbAlliance", Value::table()}, {"TbAllianceMember", Value::table()},
        {"TrainingHelp", {{"List", Value::table()}, {"Count", 0}}}});
}

// The boss's fights bring experience, too, which counts here the next time that the whole record is told.
void rise(const Court& court) {
    // `Exp` counts from the last level on: 250 with needs of 100 and then 120 rises two levels and
    // leaves 30. A level without a `NeedExp` is the highest, and there the experience only
    // gathers.
    const Value alliance = allianceOf(court),
                need = findById(court.tables()["TcAllianceLv"], "Lv", alliance["Lv"])["NeedExp"];
    if (!need || alliance["Exp"].integer() < need.integer()) return;
    alliance.add("Exp", -need.integer());
    alliance.add("Lv", 1);
    rise(court);    // the others may have built for days
}

// The leader gives higher posts to those who have built enough. Tells the one before, or none if nothing changes.
Value promote(const Court& court) {
    // Only the post directly above is looked at, so a player who has built enough for two rises by
    // one with each call.
    const Value member = memberOf(court), before = member["AuthLv"],
                next = findRecord(court.state("AlliancePosts"), {{"AuthLv", before.integer() + 1}});
    if (!next || member["TotalDonate"].integer() < next["TotalDonate"].integer()) return {};
    member.set("AuthLv", next["AuthLv"]);
    return before;
}

// Officers decide on an application, and the leader on posts, while the player is away.
const PracticeRule tellHall(13822, [](Court& court, const Value& fields) {
    constexpr int postChanged = 1, admitted = 4;
    // `enter` removes the mark but not the record, so `asked` still tells further down that he has
    // just been admitted.
    const Value asked = findRecord(court.state("Alliances"), {{"IsApplied", 1}});
    if (asked) enter(court, asked, 1);
    rise(court);
    practiceAlliance::sailOut(court);
    // `promote` has to run before the reply is made, so that this already tells the new post.
    const Value formerPost = promote(court), reply = fixedReplies::booked(court, 13822, fields);
    reply.set("SoldierNum", practiceAlliance::receiveSoldiers(court));
    // There is room for one tip, and the admission goes before a new post.
    if (asked) reply.set("TbAllianceTips", {{"Type", admitted}});
    else if (formerPost) reply.set("TbAllianceTips", {{"Type", postChanged}, {"Params", {{"OldAuthLv", formerPost}}}});
    return reply;
});

const PracticeRule build(13817, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 13817, fields);
    // A refused gift has booked nothing that could raise the level, so its reply goes out as it
    // is.
    if (reply["Stat"].integer() != 0) return reply;
    rise(court);
    // The fixed reply was made before `rise`, so the alliance is told once more with its new level
    // and remaining experience.
    reply.set("Alliance", allianceOf(court).copy());
    return reply;
});

const PracticeRule list(13801, [](Court& court, const Value&) -> Value {
    return {{"AllianceList", court.state("Alliances")}};
});

const PracticeRule search(13809, [](Court& court, const Value& fields) -> Value {
    return {{"Alliance", findById(court.state("Alliances"), "AllianceNo", fields["AllianceNo"])}};
});

// Takes the first of the list, whether or not it admits everybody, and as a plain member.
const PracticeRule joinAny(
    13808, [](Court& court, const Value&) { return enter(court, court.state("Alliances")[1], 1); });

// An alliance with `RandomApply` 1 admits at once, and the reply brings both records. Any other
// only gets a mark, and the next `tellHall` makes him a member. An empty reply thus means that he
// waits.
const PracticeRule apply(13810, [](Court& court, const Value& fields) {
    const Value alliance = findById(court.state("Alliances"), "Id", fields["AllianceId"]);
    if (alliance["RandomApply"] == 1) return enter(court, alliance, 1);
    alliance.set("IsApplied", 1);
    return Value::table();
});

const PracticeRule withdraw(13824, [](Court& court, const Value& fields) {
    findById(court.state("Alliances"), "Id", fields["AllianceId"]).remove("IsApplied");
    return Value::table();
});

const PracticeRule found(13803, [](Court& court, const Value& fields) {
    if (!court.pay(13803)) return Court::refusal("You don't have enough Gold.");
    // With 8 alliances listed, the new one gets the number 9 and the id "a9". It is not put on the
    // list here; that happens when its founder leaves.
    const int number = court.state("Alliances").size() + 1;
    const Value alliance = picked(fields, {"RandomApply", "InnerMsg", "OuterMsg"});
    alliance.merge({{"Id", "a" + std::to_string(number)}, {"AllianceNo", number}, {"Name", fields["AllianceName"]},
        {"FlagId", 1}, {"Lv", 1}, {"Exp", 0}, {"Money", 0}});
    const Value reply = enter(court, alliance, leader);
    // As a disbanded alliance is not listed, the next one founded can get the same id. Members and
    // fights left under it must go. This needs `enter` to have run, since both are looked up by
    // the alliance in the account.
    othersOf(court).clear();
    fightsOf(court).clear();
    reply.set("GameGold", court.count(ITEMTYPE::GAME_GOLD, 0));
    return reply;
});

// The leader sets the code, and only who knows it can disband the alliance.
const PracticeRule setCode(13821, [](Court& court, const Value& fields) {
    if (fields["PassWord"].text().empty()) return Court::refusal("A code has at least one character.");
    court.state("AllianceCode").set("Code", fields["PassWord"]);
    return Value::table();
});

// It is listed as he leaves it, and finds him so if he returns.
const PracticeRule leave(13814, [](Court& court, const Value&) {
    // Both are taken before `goOut` empties the account's record. The number of members is that of
    // the others, as he no longer counts.
    const Value others = othersOf(court), left = allianceOf(court).copy();
    left.merge({{"MemberNum", others.size()}, {"LeaderName", findRecord(others, {{"AuthLv", leader}})["NickName"]}});
    left.remove("MysteryRed");
    putRecord(court.state("Alliances"), "Id", left);
    goOut(court);
    return Value::table();
});

const PracticeRule disband(13816, [](Court& court, const Value& fields) {
    const Value code = court.state("AllianceCode")["Code"];
    if (!code) return Court::refusal("Set a code for your alliance first.");
    if (code.text() != fields["Password"].text()) return Court::refusal("This is not the code of your alliance.");
    // The code does not belong to one alliance in the state, so it is cleared, and the next one
    // has to set its own. Unlike `leave`, this does not put the alliance on the list.
    court.state("AllianceCode").clear();
    goOut(court);
    return Value::table();
});

const PracticeRule listMembers(13802, [](Court& court, const Value&) -> Value {
    const Value own = picked(court.block("TbRole"), {"RoleGuid", "NickName", "SmallHeadId"});
    own.merge(picked(memberOf(court), {"AuthLv", "TotalDonate"}));
    // A list of its own is sorted, highest post first. The order of the others themselves is left
    // alone, as `helpToBuild` goes through them in turn.
    const Value all = joined({Value::list({own}), othersOf(court)});
    sortBy(all, [](const Value& member) { return -member["AuthLv"].integer(); });
    return {{"AllianceMemberList", all}};
});

const PracticeRule listApplications(13811, [](Court& court, const Value&) -> Value {
    return {{"AllianceApply", court.state("AllianceApplications")}};
});

const PracticeDeed askToJoin("allianceApplication", 15, [](const Court& court) {
    if (!court.account()["TbAlliance"]["Id"]) return;
    const bool admitsAll = allianceOf(court)["RandomApply"] == 1;
    // Where everybody is admitted the caller is a member at once; otherwise he waits for `accept`
    // or `refuse`. With no caller left nothing happens.
    if (const Value caller = practiceOthers::next(court.state("AllianceCallers")))
        (admitsAll ? othersOf(court) : court.state("AllianceApplications")).push(caller);
});

// Those who were refused may ask again later.
const PracticeRule refuse(13820, [](Court& court, const Value& fields) -> Value {
    const Value id = fields["ApplyId"], callers = court.state("AllianceCallers");
    court.state("AllianceApplications").removeIf([&](const Value& one) {
        // Without an `ApplyId` all applications are meant. Each goes back to the callers, from
        // whom `askToJoin` takes the next.
        const bool isMeant = !id || isSameId(one["Id"], id);
        if (isMeant) callers.push(one);
        return isMeant;
    });
    return {{"Alliance", allianceOf(court)}};
});

const PracticeRule accept(13812, [](Court& court, const Value& fields) -> Value {
    // The application is taken off the list as it is looked up, so accepting it a second time
    // finds none and is refused.
    const Value waiting = court.state("AllianceApplications"),
                applicant = waiting.remove(positionOf(waiting, {{"Id", fields["ApplyId"]}}));
    if (!applicant) return Court::refusal("This application has been withdrawn.");
    othersOf(court).push(applicant);
    return {{"Alliance", allianceOf(court)}};
});

// The other members build, too, and call for help with their soldiers, one after another.
const PracticeDeed helpToBuild("allianceGift", 20, [](const Court& court) {
    constexpr int gift = 10;
    if (!court.account()["TbAlliance"]["Id"]) return;
    const Value others = othersOf(court), member = practiceOthers::next(others), help = court.block("TrainingHelp");
    if (!member) return;
    // He goes to the end of the list, so that the next call reaches another member.
    others.push(member);
    member.add("TotalDonate", gift);
    // Only the experience is added here. The level follows when `tellHall` or `build` calls
    // `rise`.
    allianceOf(court).add("Exp", gift);
    const Value asking = help.make("List");
    // Who already waits for help is not listed twice, so `Count` stays the length of the list. His
    // gift has been booked all the same.
    if (findRecord(asking, {{"NickName", member["NickName"]}})) return;
    asking.push(picked(member, {"NickName", "SmallHeadId"}));
    help.set("Count", asking.size());
});

// Serves both a change of post and the handing over.
Value appoint(const Court& court, const Value& memberId, const Value& post) {
    const Value member = findById(othersOf(court), "RoleGuid", memberId);
    if (!member) return Court::refusal("This member has left.");
    member.set("AuthLv", post);
    // There is to be one leader, so the player steps down to a plain member as he names another.
    if (post == leader) memberOf(court).set("AuthLv", 1);
    return Value::table();
}

const PracticeRule changePost(
    13813, [](Court& court, const Value& fields) { return appoint(court, fields["MemberRid"], fields["NewAuthLv"]); });
const PracticeRule handOver(
    13823, [](Court& court, const Value& fields) { return appoint(court, fields["MemberRid"], leader); });

// Unlike those who are refused, an expelled member does not go back to the callers, so he does not
// apply again from there.
const PracticeRule expel(13815, [](Court& court, const Value& fields) {
    othersOf(court).removeIf([&](const Value& member) { return isSameId(member["RoleGuid"], fields["MemberRid"]); });
    return Value::table();
});

const PracticeRule buy(13819, [](Court& court, const Value& fields) -> Value {
    const Value goods = findById(court.tables()["TcAllianceShop"], "ShopId", fields["ShopId"]),
                member = memberOf(court);
    // The count is kept from 1 to 99, or a negative one would add contribution instead of taking
    // it. 3 pieces at 40 cost 120.
    const std::int64_t count = fields["Count"].within(1, 99), price = count * goods["Cost"].integer();
    if (!goods || member["CanUseDonate"].integer() < price) return Court::refusal("Not enough contribution.");
    member.add("CanUseDonate", -price);
    // What has been bought is counted by item, not by shop row, and goes with the player through
    // the purse when he leaves.
    member.make("ItemExchangeTime").add(goods["ItemId"].text(), count);
    const Value bought = Value::list({Value::list({goods["ItemType"], goods["ItemId"], count})});
    return {{"Award", court.give(bought)}, {"AllianceMember", member}};
});

// The status between the boss's fall and the opening of the box. `attack` sets it and `claimBox`
// ends it, so that the box is given once.
constexpr int boxWaits = 3;

// Kept apart from the alliance, unlike `fightsOf`: ministers who have fought stay tired when the
// player joins another.
Value bossOf(const Court& court) { return court.state("AllianceMysteries"); }
// None for a fight that has not been opened, on which `openMystery` relies.
Value mysteryOf(const Court& court, const Value& fields) { return fightsOf(court)["MysteryDict"][fields["MysteryLv"]]; }
// The boss is always the last point: with 4 guards, points 1 to 4 have `MonsterHp` and point 5 has
// `BossHp`. `attack` finds him by the number of points.
Value foesOf(const Value& row) {
    const Value points = Value::record({});
    const int guards = row["MonsterNum"].within(0, 9);
    for (int point = 1; point <= guards + 1; point++) points.set(point, row[point <= guards ? "MonsterHp" : "BossHp"]);
    return points;
}

// Those of the player's own alliance, by the fight that they have opened.
Value allStrikesOfOthers(const Court& court) { return court.state("AllianceStrikes")[allianceOf(court)["Id"].text()]; }
Value strikesOfOthers(const Court& court, const Value& level) { return allStrikesOfOthers(court)[level]; }

// Its fights last for the day.
const PracticeRule tellMysteries(13831, [](Court& court, const Value&) {
    for (const auto& [level, strikes] : allStrikesOfOthers(court).fields())
        if (const Value opened = fightsOf(court).make("MysteryDict"); !opened[level])
            opened.set(level, {{"MysteryStatus", ALLIANCE::MYSTERY::OPEN}});
    const Value reply = picked(bossOf(court), {"NoChanceMinister", "AttackedMinisterTimes"});
    reply.set("MysteryDict", fightsOf(court).make("MysteryDict"));
    reply.set("EndTime", Court::timeOf("today+1 00:00:00"));
    return reply;
});

// Guard by guard has fallen to them.
void strikeByOthers(const Court& court, const Value& level, const Value& points) {
    // The strikes are added up and spent from the first point on. With guards of 100 each, 250
    // leave 0, 0 and 50, and the boss is untouched. What is left over after the last point is
    // dropped.
    std::int64_t damage = 0;
    for (const Value& member : strikesOfOthers(court, level).items()) damage += member["Score"].integer();
    for (int point = 1; point <= points.size(); point++) {
        const std::int64_t hit = std::min(damage, points[point].integer());
        points.add(point, -hit);
        damage -= hit;
    }
}

// Of the fight that another member has opened the list does not tell the foes.
const PracticeRule tellFoes(13832, [](Court& court, const Value&) -> Value {
    for (const auto& [level, mystery] : fightsOf(court)["MysteryDict"].fields()) {
        // The request names no level, so the first fight without foes is meant. Once they are set
        // it is passed over, and the strikes of the others are not taken off a second time.
        if (mystery["MonsterHp"]) continue;
        const Value points = foesOf(findById(court.tables()["TcAllianceMystery"], "MysteryLv", level));
        strikeByOthers(court, level, points);
        mystery.set("MonsterHp", points);
        return {{"Mystery", mystery}};
    }
    return Court::refusal("This fight is over.");
});

const PracticeRule rankStrikes(13837, [](Court& court, const Value& fields) {
    const Value level = fields["MysteryLv"];
    // His own part is the sum that `attack` keeps under `Damage`, which counts only what the foes
    // really lost.
    return practiceStandings::among(court, strikesOfOthers(court, level), fightsOf(court)["Damage"][level].integer());
});

const PracticeRule openMystery(13833, [](Court& court, const Value& fields) -> Value {
    const Value row = findById(court.tables()["TcAllianceMystery"], "MysteryLv", fields["MysteryLv"]);
    // An unknown level is refused like one that is open, before anything is paid.
    if (!row || mysteryOf(court, fields)) return Court::refusal("It has been opened already.");
    const Value alliance = allianceOf(court);
    if (fields["WayType"] == 1) {
        if (!court.take(ITEMTYPE::GAME_GOLD, 0, row["GoldCost"].integer()))
            return Court::refusal("You don't have enough Gold.");
    } else {
        // `take` checks the player's gold by itself, but the alliance's money is a plain number
        // and has to be compared before it is lowered.
        if (alliance["Money"].integer() < row["MoneyCost"].integer()) return Court::refusal("The funds are too low.");
        alliance.add("Money", -row["MoneyCost"].integer());
    }
    alliance.set("MysteryRed", 1);
    fightsOf(court)
        .make("MysteryDict")
        .set(row["MysteryLv"], {{"MysteryStatus", ALLIANCE::MYSTERY::OPEN}, {"MonsterHp", foesOf(row)}});
    return {{"Mystery", mysteryOf(court, fields)}, {"AllianceMoney", alliance["Money"]},
        {"GameGold", court.count(ITEMTYPE::GAME_GOLD, 0)}};
});

const PracticeRule attack(13834, [](Court& court, const Value& fields) -> Value {
    const Value mystery = mysteryOf(court, fields), points = mystery["MonsterHp"], point = fields["PointId"];
    const Value minister = findById(court.block("TbMinister"), "Id", fields["MinisterId"]);
    if (!minister || points[point].integer() <= 0) return Court::refusal("There is nobody to fight.");
    // No more is struck than is left: a minister of 300 against a foe with 120 scores 120. So a
    // point ends at exactly 0, which the test for the boss below needs.
    const std::int64_t damage = std::min(points[point].integer(), minister["FightPower"].integer());
    points.add(point, -damage);
    // Summed for each level, for `rankStrikes`.
    fightsOf(court).make("Damage").add(fields["MysteryLv"].text(), damage);
    if (points[points.size()] == 0) mystery.set("MysteryStatus", boxWaits);
    // Notes that this minister has fought; `recover` takes him off this list again, while the
    // number of his attacks stays.
    bossOf(court).make("NoChanceMinister").push(minister["Id"]);
    bossOf(court).make("AttackedMinisterTimes").add(minister["Id"].text(), 1);
    const Value gain = findById(court.tables()["TcAllianceMystery"], "MysteryLv", fields["MysteryLv"])["PreviewExp"];
    return {{"Mystery", mystery}, {"AllianceExp", allianceOf(court).add("Exp", gain)},
        {"TotalDonate", memberOf(court).add("TotalDonate", 5)},
        {"CanUseDonate", memberOf(court).add("CanUseDonate", 5)}};
});

const PracticeRule recover(13835, [](Court& court, const Value& fields) -> Value {
    // Spending the last one leaves 0, which is still a success. Only an empty result means that
    // there was none, so `left` itself is tested and not its number.
    const auto left = court.take(ITEMTYPE::SPECIAL_ITEM, 9, 1);
    if (!left) return Court::refusal("You have no Call to Arms.");
    bossOf(court).make("NoChanceMinister").removeIf([&](const Value& id) {
        return isSameId(id, fields["MinisterId"]);
    });
    return {{"LeftItem", *left}};
});

const PracticeRule claimBox(13836, [](Court& court, const Value& fields) -> Value {
    const Value mystery = mysteryOf(court, fields);
    if (mystery["MysteryStatus"] != boxWaits) return Court::refusal("No box waits here.");
    // The status changes before the award is given, so a second claim finds no box.
    mystery.set("MysteryStatus", ALLIANCE::MYSTERY::OVER);
    return {{"AwardBox", court.give(Value::list({Value::list({ITEMTYPE::SILVER, 0, 20000})}))}};
});
}
