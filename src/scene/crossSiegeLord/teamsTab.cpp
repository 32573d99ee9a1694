/*
 * Shows the player's teams and gives the orders to form, change, revive and disband them, with a
 * box for the buffs that strengthen them. Rows and buttons are built from what the modules hold at
 * that moment, and each refusal is worked out along with them. An order leads through a picker or
 * a question to a request, and its Done brings the tab up to date afterwards. Forming and
 * disbanding ask for a new fetch, because they change which teams there are.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordBuffMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMinisterMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTeamMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/talents.h"
#include "tools/column.h"
#include "value/inOrder.h"
#include "value/lists.h"

using namespace page;
using namespace siegeLord;
using Teams = SiegeLordTeamMod;

namespace conquestPage {
namespace {
// Of who is well there is nothing to say.
std::string healthOf(const Value& health, const Value& most, std::int64_t revival) {
    if (health.number() > 0) {
        // Rounding up keeps a living minister from being shown at 0: 1 of 1000 gives 1 percent. It
        // also means that 995 of 1000 counts as 100, and nothing is said.
        const std::int64_t percent = roundedUp(100 * quotient(health.number(), most.number()));
        return percent < 100 ? " " + text("HEALTH_LEFT", {{"{num}", percent}}) : "";
    }
    // Once the time of revival has passed, there is no time left to show, so he is only called
    // down.
    return " " + (hasPassed(revival) ? text("DOWN") : text("DOWN_FOR", {{"{time}", timeLeft(revival)}}));
}

Value candidates(const Value& teamId) {
    return siegeLordMinisterMod().getSiegeLordSortMinisterList(SiegeLordMinisterMod::Offered::both, teamId);
}

// Those of the team first, and then the strongest.
Value candidateIds(const Value& teamId) {
    // Pairs are compared by Status first, and the power is negated so that the greater one sorts
    // first. (0, -900) comes before (0, -500), and both come before (1, -2000).
    const Value strongestFirst = inOrder(candidates(teamId), [](const Value& record) {
        const Value minister = siegeLordMinisterMod().getCrossSiegeLordMinisterData(record["MinisterId"]);
        return std::pair(record["Status"].integer(), -minister["FightPower"].integer());
    });
    return column(strongestFirst, "MinisterId");
}

// Serves both new and existing teams. An empty team has no id and no members, so nobody is marked.
// The least and the most are both teamSize, so that a line-up is full when it reaches chosen.
void pickLineUp(const Value& team, Callback<Value> chosen) {
    const auto noteOf = [](const Value& id) {
        const Value record = siegeLordMinisterMod().getCrossSiegeLordMinisterData(id);
        return amount(record["FightPower"]) + healthOf(record["HP"], record["MaxHP"], revivalOf(record));
    };
    const Value members = Value::table();
    // A slot can be without a minister; it must not end up among the marked ids.
    for (const Value& one : getMinisterItemUse(team["Ministers"]).items())
        if (one[member::id]) members.push(one[member::id]);
    pickMinisters({.title = text("PICK_FIVE"),
                      .among = candidateIds(team["TeamId"]),
                      .noteOf = noteOf,
                      .least = teamSize,
                      .most = teamSize,
                      .marked = members},
        std::move(chosen));
}

// The number of free ministers is checked before the lock, so a player with too few of them reads
// that reason even during a truce.
Action formButton(int teamType) {
    const auto form = [teamType](const Done& done) {
        pickLineUp({}, [=](const Value& ids) {
            siegeLordTeamMod().getSiegeLordBuildTeamData(teamType, ids, {}, done.thenFetch());
        });
    };
    return {.label = text(teamType == Teams::attacking ? "FORM_ATTACK" : "FORM_DEFENCE"),
        .run = form,
        .refusal = candidates({}).size() < teamSize ? text("TOO_FEW_FREE") : actionLock()};
}

void change(const Value& team, const Done& done) {
    constexpr int byPlayer = 1;    // an `UpdateType`
    pickLineUp(team, [done, teamId = team["TeamId"]](const Value& ids) {
        const Value lineUp = Value::table();
        // A line-up is a list of slots, and each slot is a list that begins with the id: 7 and 9
        // become {{7}, {9}}.
        for (const Value& id : ids.items()) lineUp.push(Value::list({id}));
        // If the module reports no change for this line-up, no request is sent and done is not
        // called.
        if (siegeLordTeamMod().getSiegeLordTeamChangeFlag(teamId, lineUp))
            siegeLordTeamMod().getSiegeLordUpdateTeamData(teamId, lineUp, byPlayer, {}, done);
    });
}

// Takes two requests: the first learns the price, and the second, sent only after the player
// agrees, revives. Both have to name the attack team, or the price would be asked for others than
// those revived.
void revive(const Done& done) {
    const auto ask = [done](const Value& needed) {
        // The reply is either one item or a list of items. If its first entry is a table it is a
        // list; otherwise the single item is wrapped in one.
        const std::string price =
            listed(needed[1].isTable() ? needed : Value::list({needed}), [](const Value& item) -> std::string {
                // An item without a count adds nothing to the price. If no item has one, the price
                // stays empty and the question says that reviving is free.
                const Value count = ItemMod::getItemInfoDict(item)["Count"];
                return count ? amountOf(itemName(item), count) : "";
            });
        question({.text = text(price.empty() ? "REVIVE_FREE" : "REVIVE_FOR", {{"{price}", price}}), .confirm = [done] {
                      siegeLordItemMod().getCrossSiegeLordRecoverMinisters(SiegeLordItemMod::ofAttackTeam, done);
                  }});
    };
    siegeLordItemMod().getCrossSiegeLordRecoverItem(SiegeLordItemMod::ofAttackTeam, done.after(ask));
}

Row teamRow(const Value& team) {
    const bool attacks = siegeLordTeamMod().isAttackTeam(team["TeamId"]);
    // The first minister leads the team. He gives the row its icon and is the one asked for the
    // shared talent.
    const Value leader = team["Ministers"][1][member::id];
    const auto talentOf = [teamId = team["TeamId"]](const Value& id) {
        return siegeLordMinisterMod().getSiegeLordStarMinisterAddNum(teamId, id);
    };
    const auto memberOf = [talentOf](const Value& one) -> std::string {
        const Value id = one[member::id];
        if (!id) return "";
        const std::string talent = ownTalent(talentOf(id));
        return ministerName(id) + (talent.empty() ? "" : " " + talent) +
               healthOf(
                   one[member::hp], one[member::maxHp], textOrSeconds(one[member::revivalText], one[member::revival]));
    };
    // The shared talent gets one line under the members, while each minister's own talent stands
    // beside his name.
    const std::string shared = sharedTalent(talentOf(leader));
    // Reviving is offered only to the attack team, and only while fewer than teamSize of its
    // ministers have health left.
    const bool canRevive = attacks && siegeLordTeamMod().getSiegeLordAtkTeamsHaveHpNum() < teamSize;
    const Value id = team["TeamId"];
    const auto breakUp = [id](Done done) { siegeLordTeamMod().getSiegeLordBreakTeamData(id, done.thenFetch()); };
    const Action disband{
        .label = text("DISBAND"), .run = breakUp, .style = Action::danger, .question = text("DISBAND_ASK")};
    Row row{.icon = Icon::minister(leader),
        .title = text(attacks ? "ATTACK_TEAM" : "DEFENCE_TEAM", {{"{place}", placeName(MapPoint::of(team))}}),
        .detail = listed(getMinisterItemUse(team["Ministers"]), memberOf) + (shared.empty() ? "" : "\n" + shared),
        .actions = {{.label = text("CHANGE"),
            .run = [team](const Done& done) { change(team, done); },
            .style = Action::plain,
            .refusal = actionLock()}}};
    // An attack team has no button for disbanding here.
    if (!attacks) row.actions.push_back(disband);
    if (canRevive) row.actions.push_back({text("REVIVE"), revive});
    return row;
}

// All that strengthens the player's ministers in one way: the land of his country, his own buffs, and what runs out.
void showBonus(Sheet& sheet, const char* detail, const char* total, const char* ofLand) {
    constexpr int ending = 2, count = 3, share = 4;
    const Value parts = siegeLordBuffMod().getSiegeLordSomeBuff(detail);
    // The land's part and the player's own are percentages already, while a timed buff holds a
    // fraction for each piece and needs the factor 100. With 5 from the land, 3 of his own and 4
    // pieces of 0.02, the sum is 5 + 3 + 8 = 16.
    double sum = parts["areaBuffNum"].number() + parts["roleBuff"].number();
    // The list can still hold buffs whose time has run out, so they are skipped here.
    for (const Value& buff : parts["areaSortLimitBuffT"].items())
        if (!hasPassed(buff[ending])) sum += 100 * buff[share].number() * buff[count].number();
    const auto percent = [](double number) { return text("PERCENT", {{"{num}", roundedUp(number)}}); };
    if (sum > 0) sheet.status(text(total), "+" + percent(sum));
    // This part is already in the total above and is only shown apart, not added to it.
    if (parts["areaBuffNum"].number() > 0) sheet.status(text(ofLand), "+" + percent(parts["areaBuffNum"].number()));
}

// The same buff may be listed several times, and the latest ending counts. If it is not listed at
// all, 0 goes to timeLeft.
std::string timeLeftOf(const Value& buffId) {
    constexpr int id = 1, ending = 2;
    std::int64_t last = 0;
    for (const Value& buff : own()["SiegelordCountryBuff"].items())
        if (isSameId(buff[id], buffId)) last = std::max(last, buff[ending].integer());
    return timeLeft(last);
}

Row shownBuff(const Value& buffId, const Value& count = {}) {
    return {.icon = Icon::picture("mark_ornament"),
        .title = buffText(buffId),
        .note = count ? text("TIMES", {{"{num}", amount(count)}}) : ""};
}

// {buff type, buff id, count}
Row choiceRow(const Value& buff) {
    Row row = shownBuff(buff[2], buff[3]);
    // The chosen buff is marked and loses its button; the others keep theirs, so the choice can
    // still be changed.
    row.isMarked = containsId(own()["SelectBuff"], buff[2]);
    if (!row.isMarked)
        row.actions = {
            {common("CHOOSE"), [id = buff[2]](Done done) { siegeLordBuffMod().getSiegeLordSelectBuff(id, done); }}};
    return row;
}

void showBuffs(Sheet& sheet) {
    using Listed = SiegeLordBuffMod::Listed;
    const Value ofCountry = siegeLordBuffMod().getSiegeLordLimitAllianceBuff(Listed::timed),
                choices = siegeLordBuffMod().getSiegeLordLimitAllianceBuff(Listed::nextFight);
    showBonus(sheet, "ATTACK", "ATTACK_BONUS", "ATTACK_OF_LAND");
    showBonus(sheet, "HP", "HEALTH_BONUS", "HEALTH_OF_LAND");
    if (ofCountry.size() > 0) sheet.heading(text("COUNTRY_BUFFS"));
    sheet.rows(ofCountry, [](const Value& buff) {
        // The row is made without a count, which leaves the note free for the time left.
        Row row = shownBuff(buff[2]);
        row.note = timeLeftOf(buff[2]);
        return row;
    });
    if (choices.size() > 0) sheet.heading(text("NEXT_BUFFS"));
    sheet.rows(choices, choiceRow);
}

Action buffsButton() {
    // boxButton knows nothing of the hours, so the refusal is added afterwards.
    Action buffs = boxButton(
        text("BUFFS"), {.show = showBuffs, .fetch = [](Done done) { siegeLordBuffMod().getSiegeLordBuff(done); }});
    buffs.refusal = actionLock();
    return buffs;
}

void showTeams(Sheet& sheet) {
    showVitality(sheet);
    sheet.whenEmpty(text("NO_TEAMS"));
    sheet.rows(siegeLordTeamMod().allTeams(), teamRow);
    // There is one attack team at most, so its button goes once the team exists. The button for
    // defence stays.
    if (!siegeLordTeamMod().getSiegeLordAtkTeamsData()) sheet.button(formButton(Teams::attacking));
    sheet.button(formButton(Teams::defending));
    sheet.button(buffsButton());
    // The button appears only while the module lists ministers whose power has changed.
    if (siegeLordMinisterMod().geSiegeLordSyncMinisterFightChangeFlag().size() > 0)
        sheet.button({.label = text("UPDATE_POWER"),
            .run = [](Done done) { siegeLordTeamMod().getSiegeLordRefreshTeamData(done); },
            .style = Action::plain,
            .refusal = actionLock()});
}
}

std::string buffText(const Value& buffId) {
    // The row holds a fraction and the text wants a percentage: 0.125 gives 12.5, shown as 13.
    const Value buff = buffRow(buffId);
    return filled(buff["Desc"], {{"{num}", roundedUp(buff["AddPercent"].number() * 100)}});
}

Tab teamsTab() {
    // Who has seen the tab needs no reminder of the attack team until tomorrow.
    const auto seen = [] { siegeLordMemoMod().setLocalSiegeLordShowHideAllianceData("buildAtkTeams", false); };
    // The tab asks for the truce with Truce::afterHours, while its buttons use actionLock. The two
    // can differ, so the buttons keep refusals of their own even when the tab is open.
    const auto locked = [] {
        return battleLock().empty() ? crossSiegeLordMod().truceReason(CrossSiegeLordMod::Truce::afterHours)
                                    : battleLock();
    };
    // The dot calls for an attack team, so it stays off while no order could be given.
    return {.label = text("TEAMS"),
        .show = showTeams,
        .fetch = [seen](const Done& done) { siegeLordTeamMod().getSiegeLordAllTeamData(done.after(seen)); },
        .hasDot = [] { return actionLock().empty() && siegeLordTeamMod().getSiegeLordBuildAtkTeamFlag(); },
        .locked = locked};
}
}
