/*
 * Runs the alliance's boss fights, from opening one to claiming its award. showMysteries lists the
 * levels, and mysteryRow chooses by a level's status between ways to open it, a way into the fight
 * and the award. The fight's box shows a row for each guard and the boss, and attacks with the
 * minister set in AllianceMysteryMod, whom chooseMinister can change. Rows read the module's
 * records when they are built, so they follow what the requests have changed there.
 */
#include "enum/ALLIANCE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/alliance/AllianceMysteryMod.h"
#include "scene/alliance/allianceTabs.h"
#include "scene/page/fights.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

using namespace page;

namespace allianceTabs {
namespace {
AllianceMysteryMod& mystery() { return allianceMysteryMod(); }
Value recordOf(const Value& level) { return mystery().getTbAllianceMystery()[level]; }

// A minister who has fought is called back first.
void chooseMinister(const Done& done) {
    // There are three cases: a minister who can be sent shows his power, one who can be recovered
    // shows that he has fought but may be picked, and one who can be neither is refused.
    const auto noteOf = [](const Value& id) {
        return mystery().canDispatch(id) ? amount(ministerMod().getMinisterInfo(id)["FightPower"]) : text("HAS_FOUGHT");
    };
    const auto refusalOf = [](const Value& id) {
        return mystery().canDispatch(id) || mystery().canRecover(id) ? "" : text("FOUGHT_TWICE");
    };
    pickMinister({.noteOf = noteOf, .refusalOf = refusalOf}, [done](const Value& id) {
        const Done chosen = done.after([id] { mystery().setMysteryFightMinister(id); });
        // Both ways end in chosen, which sets the minister. For one who must be recovered it is
        // handed to the request, so he isn't set before the answer.
        if (mystery().canDispatch(id)) chosen();
        else mystery().recoverMinister(id, chosen);
    });
}

Row pointRow(const Value& level, const Value& point, bool isBoss) {
    const Value boss = findRecord(allianceMod().getTcAllianceMystery(), {{"MysteryLv", level}})["MysteryName"];
    // Taken when the row is built, as the value to compare with after the attack.
    const std::int64_t hp = recordOf(level)["MonsterHp"][point].integer();
    const std::string guard = text("GUARD", {{"{num}", point}});
    const Icon foe = Icon::foe(isBoss ? boss : guard);
    const auto attack = [=](Done done) {
        // Read before the request, so the report shows the minister who fought even if another is
        // next by then.
        const Value id = mystery().getCurMysteryFightMinister()["Id"];
        const Done hit = done.after([=] {
            // The record is read again after the attack. From 500 hp down to 120 the harm is 380;
            // from 500 to -30, left becomes 0, the harm 500 and the blow fatal.
            const std::int64_t left = std::max<std::int64_t>(0, recordOf(level)["MonsterHp"][point].integer());
            // This means the showFight with one argument from outside this namespace. The one
            // below must stay below: declared earlier, it would hide the other and this call
            // wouldn't compile.
            showFight({.foe = foe, .own = Icon::minister(id), .harm = amount(hp - left), .isFatal = left == 0});
        });
        mystery().attackAllianceMystery(level, point, id, hit, done);
    };
    // The first obstacle wins: the boss stays closed until canFightBoss allows it, even when no
    // minister is left either.
    const char* obstacle = isBoss && !mystery().canFightBoss(level, point) ? "GUARDS_FIRST"
                           : !mystery().getCurMysteryFightMinister()       ? "ALL_HAVE_FOUGHT"
                                                                           : nullptr;
    return {.icon = foe,
        .title = isBoss ? text("THE_BOSS") : guard,
        .detail = text("HP", {{"{num}", amount(std::max<std::int64_t>(hp, 0))}}),
        .actions = {{.label = text("ATTACK"),
            .run = attack,
            .style = Action::danger,
            .refusal = obstacle ? text(obstacle) : ""}},
        .isDone = hp <= 0};
}

void showFight(Sheet& sheet, const Value& level) {
    const Value points = Value::table(), next = mystery().getCurMysteryFightMinister();
    for (const auto& [point, hp] : recordOf(level)["MonsterHp"].fields()) points.push(point.integer());
    // The boss is whichever point has the highest number, so the points must be in order before
    // the last one is taken.
    sortBy(points, [](const Value& point) { return point.integer(); });
    if (next) {
        sheet.status(text("NEXT_MINISTER"), ministerName(next["Id"]));
        sheet.status(words("MIAN_SCENCE", "POWER"), amount(next["FightPower"]));
    }
    sheet.rows(points,
        [=, boss = points[points.size()]](const Value& point) { return pointRow(level, point, point == boss); });
    const auto showDamage = [](const Value& reply) {
        rankingBox(text("DAMAGE"), {reply["RankList"], reply["Rank"], reply["Score"], text("DAMAGE")});
    };
    sheet.button({common("RANKING"), [=](Done done) { mystery().getMysteryDamageRank(level, done.after(showDamage)); },
        Action::plain});
    sheet.button({text("CHANGE_MINISTER"), chooseMinister, Action::plain});
}

void openFight(const Value& row) {
    const Value level = row["MysteryLv"];
    open({.title = row["MysteryName"].text(),
        .tabs = {{.show = [level](Sheet& sheet) { showFight(sheet, level); }}},
        .fetch = [level](Done done) { mystery().getMysteryData(level, done); },
        .isOver = [level] { return recordOf(level)["MysteryStatus"] != ALLIANCE::MYSTERY::OPEN; }});
}

// The player's right is a number: below 1 the button for gold is shown but refused, 1 allows gold,
// and 2 adds a second button that pays from the alliance's funds.
std::vector<Action> waysToOpen(const Value& row) {
    enum Way { gold = 1, funds };
    const Value level = row["MysteryLv"];
    const auto opening = [=](Way way) { return [=](Done done) { mystery().openAllianceMystery(level, way, done); }; };
    const std::int64_t ways = allianceMod().getAllianceMysteryAuthLv().integer();
    std::vector<Action> actions{{.label = text("OPEN"),
        .run = opening(gold),
        .refusal = mystery().mysteryOpen() == false ? text("BOSS_OVER")
                   : ways < gold                    ? text("OFFICERS_OPEN")
                                                    : "",
        .cost = goldPrice(row["GoldCost"])}};
    const bool isAffordable = allianceMod().getAlliance()["Money"].integer() >= row["MoneyCost"].integer();
    // Whatever blocks opening with gold blocks the funds too and is named first. With 800 in the
    // funds and a cost of 1000, LOW_FUNDS appears only if nothing else stands in the way.
    const std::string obstacle = actions.front().refusal;
    if (ways == funds)
        actions.push_back({.label = text("USE_FUNDS"),
            .run = opening(funds),
            .refusal = obstacle.empty() && !isAffordable ? text("LOW_FUNDS") : obstacle,
            .question = text("ASK_FUNDS", {{"{num}", amount(row["MoneyCost"])}})});
    return actions;
}

Row mysteryRow(const Value& row) {
    const Value level = row["MysteryLv"];
    Row shown{.icon = Icon::foe(row["MysteryName"]), .title = row["MysteryName"].text(), .detail = text("NOT_OPENED")};
    switch (recordOf(level)["MysteryStatus"].integer()) {
    case ALLIANCE::MYSTERY::OPEN: {
        const auto progress = mystery().getMysteryProgressPercent(level);
        shown.detail = progress ? text("HP", {{"{num}", progress->text}}) : text("FIGHT_RUNS");
        shown.actions = {{text("FIGHT"), [row] { openFight(row); }, Action::danger}};
        break;
    }
    // Both states show the boss as beaten and carry the claim button; the row counts as done only
    // when the status is OVER.
    case AllianceMysteryMod::boxWaits:
    case ALLIANCE::MYSTERY::OVER:
        shown.detail = text("BOSS_DOWN");
        shown.actions = {claimButton([level](Done done) { mystery().getMysteryAward(level, screenMiddle, done); })};
        shown.isDone = recordOf(level)["MysteryStatus"] == ALLIANCE::MYSTERY::OVER;
        break;
    // Any other status, including that of a level never opened, keeps the NOT_OPENED text set
    // above.
    default: shown.actions = waysToOpen(row);
    }
    return shown;
}

void showMysteries(Sheet& sheet) {
    if (mystery().mysteryOpen() == true) sheet.countdown(common("ENDS_IN"), mystery().getEndTime());
    sheet.status(text("FUNDS"), amount(allianceMod().getAlliance()["Money"]));
    sheet.rows(allianceMod().getTcAllianceMystery(), mysteryRow);
}
}

Tab boss() {
    return {text("BOSS"), showMysteries, [](Done done) { mystery().intoAllianceMystery(done); },
        [] { return redDotMod().getDotFlag("alliance_mystery"); }};
}
}
