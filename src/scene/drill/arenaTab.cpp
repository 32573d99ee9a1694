/*
 * Draws the tab in which drill battles are sought, begun and fought. showArena chooses between
 * three views by the fight state: the battle under way, an opponent who waits to be met, or the
 * call for a minister. What is shown is read from drillMod at the time of drawing, while the
 * actions send their requests through drillRequestMod and pass on the Done of the page, so that it
 * learns when they are over. Answers to fights go through fought, which measures the merit gained,
 * shows the outcome and, after the last fight, has the page fetched again.
 */
#include "enum/DRILL_STATUS.h"
#include "enum/ITEMTYPE.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/court/drill/DrillRequestMod.h"
#include "modules/court/drill/replies.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "scene/drill/drillTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/createTime.h"
#include "scene/page/cursor.h"
#include "scene/page/fights.h"
#include "scene/page/gains.h"
#include "scene/page/pageTurner.h"
#include "scene/page/price.h"

using namespace page;
using drill::text;

namespace {
Value battle(std::string_view field) { return drillMod().getBattleRecordInfo(field); }

// Both lists of the reply are read as one. Entries count from 1, with the kind first and the award
// second: {3, A} adds A to the result, while an entry of another kind is passed over. An empty
// result means that nothing was won.
Value awardsOf(const Value& reply) {
    constexpr int award = 3;    // the kind of an entry that carries one
    const Value awards = Value::table();
    for (const Value& entry : joined({reply["DrawReward"], reply["NPCAwardList"]}).items())
        if (entry[1] == award) awards.push(entry[2]);
    return awards;
}

std::int64_t meritOf(const Value& ministerId) { return ministerMod().getMinisterInfo(ministerId)["Exploit"].integer(); }

// The merit is a difference worked out by fought, not a field of the reply. Points and merit each
// get a line only when above 0, so a fight that brought neither shows an empty text under its
// result.
void showOutcome(const Value& reply, const Value& ministerId, std::int64_t merit) {
    const std::int64_t points = reply["DrllPointIncrease"].integer();
    std::string told = points > 0 ? text("POINTS_WON", {{"{num}", amount(points)}}) : "";
    if (merit > 0) addLine(told, text("MERIT_WON", {{"{name}", ministerName(ministerId)}, {"{num}", amount(merit)}}));
    fightBox(reply["AtkWin"] == 1, {.text = told, .awards = awardsOf(reply)},
        {.foe = Icon::player({{"SmallHeadId", drillMod().getEnemyHeadId()}}), .own = Icon::minister(ministerId)});
}

// After the last fight only the server can tell how the ground stands, and its answer drops an award that still waits.
Reply fought(const Done& done) {
    const Value id = drillMod().getAttackerId();    // the reply may end the battle
    // The merit is read once here, while the request is still being put together, and again when
    // the reply is there: 120 before and 150 after are shown as 30. This works only if fought is
    // called before the request goes out, as its callers do by passing it as an argument.
    const Done shown =
        done.after([id, before = meritOf(id)](const Value& reply) { showOutcome(reply, id, meritOf(id) - before); });
    return [shown](const Value& reply) {
        if (reply["IsFinish"] != 1) return shown(reply);
        // This has to come before the next call, which sets off the fetch whose answer no longer
        // holds the award.
        drillMod().saveNpcClearAward();
        shown.thenFetch()(reply);
    };
}

Row ownRow() {
    return {.icon = Icon::minister(drillMod().getAttackerId()),
        .title = drillMod().getAttackerName(),
        .detail = text("CHAMPION"),
        .note = text("HEALTH", {{"{num}", amount(battle("AtkHP"))}}),
        .isMarked = true};
}

// An outlaw has neither a rank nor an alliance.
std::string standingOfOpponent() {
    const Value rank = drillMod().getEnemyDrillRank(), alliance = drillMod().getEnemyAlliance();
    std::string standing;
    // A rank of 0 or less counts as none. Each part brings its own blank at the end, so
    // opponentRow can append its text to both, to one or to an empty string alike.
    if (rank.integer() > 0) standing = text("RANK", {{"{num}", amount(rank)}}) + ". ";
    if (!alliance.text().empty()) standing += text("OF_ALLIANCE", {{"{name}", alliance}}) + " ";
    return standing;
}

Row opponentRow() {
    return {.icon = Icon::player({{"SmallHeadId", drillMod().getEnemyHeadId()}}),
        .title = drillMod().getEnemyName().text(),
        .detail = standingOfOpponent() + text("OPPONENT", {{"{num}", amount(battle("DefMinisterCurrentNum"))}}),
        .note = text("SCORE", {{"{num}", amount(drillMod().getEnemyPoint())}})};
}

// The position serves twice: it finds the enemy in DefSelectMinisterList and tells drillFight whom
// to attack. The rows must therefore keep the order of that list; sorting or filtering them would
// send the attack to somebody else.
Row enemyRow(int position) {
    // The first element is the minister's id, the second the level.
    const Value enemy = battle("DefSelectMinisterList")[position];
    return {.icon = Icon::minister(enemy[1]),
        .title = ministerName(enemy[1]),
        .detail = common("LEVEL", {{"{num}", enemy[2]}}),
        .actions = {{text("ATTACK"),
            [position](const Done& done) { drillRequestMod().drillFight(position, fought(done)); }, Action::danger}}};
}

// Morale and gold of an offer, as far as the server names them.
std::string boostPrice(const Value& offer) {
    // Morale goes before gold: an offer with 20 morale and 50 gold is shown as 20 morale, one with
    // 0 and 50 as 50 gold. With neither above 0 a general text stands in for the number.
    const std::int64_t morale = offer[3].integer(), gold = offer[4].integer();
    if (morale > 0) return text("MORALE_NUM", {{"{num}", amount(morale)}});
    return gold > 0 ? priceText(goldPrice(gold)) : text("MORALE_OR_GOLD");
}

// What it adds to the minister's health, if the server names that.
std::string boostGain(const Value& offer) {
    const std::int64_t health = offer[5].integer();
    return health > 0 ? text("BOOST_HEALS", {{"{num}", amount(health)}}) + " " : "";
}

std::int64_t morale() { return drillMod().getDrillStatusInfo("Morale").integer(); }

// An empty answer means that the offer can be bought; otherwise the text is the refusal that
// buffRow puts on its button. The limit on buffs is asked first, so it is the reason given even to
// those who lack morale as well.
std::string whyNoBoost(const Value& offer) {
    if (drillMod().checkBuyFightBuff() > 0) return text("ONE_BUFF");
    // An offer that names gold too is not refused for want of morale. With 20 morale in hand, a
    // price of 30 morale and 0 gold is refused, while 30 morale and 50 gold is let through.
    const bool isForGoldToo = offer[4].integer() > 0;
    return isForGoldToo || offer[3].integer() <= morale() ? "" : common("LACK", {{"{name}", text("MORALE")}});
}

Row buffRow(int position) {
    // The elements of an offer, counted from 1: whether it is taken (1 marks the row as done), the
    // key of its name, the price in morale, the price in gold, and the health it gives.
    const Value offer = battle("AtkSelectBuff")[position];
    return {.icon = Icon::picture("mark_potion"),
        .title = textsOf("DRILL")["BUFFS"][offer[2]].text(text("BUFF")),
        .detail = boostGain(offer) + text("BOOST_COSTS", {{"{price}", boostPrice(offer)}}),
        .actions = {{.label = common("BUY"),
            .run = [position](const Done& done) { drillRequestMod().buyFightBuff(position, done); },
            .refusal = whyNoBoost(offer),
            .question = text("BUFF_QUESTION", {{"{price}", boostPrice(offer)}})}},
        .isDone = offer[1] == 1};
}

// One way of going on: it closes the box at once, and the page below waits for what it starts.
Row wayRow(const char* title, const char* about, Action go) {
    // The old go.run is copied into start before the assignment replaces it, so the wrapper calls
    // the original and not itself. The original gets an empty Done, since the Done passed in
    // belongs to the box just closed; the ways built below hold that of the page instead.
    go.run = [start = go.run](const Done& chosen) {
        chosen.thenClose()();
        start({});
    };
    return {.title = text(title), .detail = text(about), .actions = {std::move(go)}};
}

void begin(const Done& done) {
    const auto fight = [done](int useEdict) { return [=] { drillRequestMod().drillConfirmFight(done, useEdict); }; };
    const Value edict = Value::list({ITEMTYPE::SPECIAL_ITEM, drill::trialEdict, 1});
    // Whoever lacks the single edict has nothing to choose, so the fight is confirmed without one
    // at once and no box opens.
    if (!lackOf(Value::list({edict})).empty()) return drillRequestMod().drillConfirmFight(done, 0);
    choiceBox({.title = text("BEGIN"),
        .rows = {wayRow("WITH_EDICT", "WITH_EDICT_ABOUT", withPrice({text("BEGIN"), fight(1)}, edict)),
            wayRow("WITHOUT_EDICT", "WITHOUT_EDICT_ABOUT", {text("BEGIN"), fight(0)})}});
}

void fightAll(const Done& done) {
    const auto fight = [done](int buyBoosts) {
        // fought is called inside the inner function, so the merit to compare with is read when a
        // way is chosen and not when the box opens.
        return [=] { drillRequestMod().onekeyDrillFight(buyBoosts, fought(done)); };
    };
    choiceBox({.title = text("FIGHT_ALL"),
        .rows = {wayRow("PLAIN_FIGHTS", "PLAIN_FIGHTS_ABOUT", {text("FIGHT"), fight(0), Action::danger}),
            wayRow("BOOSTED_FIGHTS", "BOOSTED_FIGHTS_ABOUT", {text("FIGHT"), fight(1), Action::danger})}});
}

// A limit of 0 means that none is known, and morale then never counts as full. Without the first
// test, 0 of 0 would pass for full and refuse the purchase.
bool isMoraleFull() { return drillMod().getMoraleLimit() > 0 && morale() >= drillMod().getMoraleLimit(); }

void showBattle(Sheet& sheet) {
    sheet.row(ownRow());
    sheet.heading(
        text("LINE_UP", {{"{name}", drillMod().getEnemyName()}, {"{num}", amount(battle("DefMinisterCurrentNum"))}}));
    sheet.numberedRows(battle("DefSelectMinisterList").size(), enemyRow);
    const int offers = battle("AtkSelectBuff").size();
    if (offers > 0) sheet.heading(text("BUFFS_ON_OFFER"));
    // As with the enemies, the position is what buyFightBuff is told, so the rows follow the order
    // of AtkSelectBuff.
    sheet.numberedRows(offers, buffRow);
    sheet.button(withPrice({.label = text("BUY_MORALE"),
                               .run = [](const Done& done) { drillRequestMod().buyMorale(done); },
                               .style = Action::plain,
                               .refusal = isMoraleFull() ? text("MORALE_FULL") : "",
                               .question = text("MORALE_QUESTION")},
        priceOf(DrillRequestMod::refillMorale)));
    sheet.button(withPrice({.label = text("OTHER_ENEMIES"),
                               .run = [](const Done& done) { drillRequestMod().updateEnemySelectMinisterList(done); },
                               .style = Action::plain,
                               .question = text("CHANGE_QUESTION")},
        priceOf(DrillRequestMod::changeLineUp)));
    sheet.button({text("FIGHT_ALL"), fightAll, Action::danger});
}

Row newsRow(const Value& notice) {
    return {.icon = Icon::picture("glyph_news"), .title = notice["Content"].text(), .note = createTimeOf(notice)};
}

Action newsButton() {
    constexpr int pageSize = 10;
    // One cursor ties the three steps together: fetch asks for the page at its start, read hands
    // it the id of the last notice received, and show prints its number.
    const Cursor cursor;
    const auto show = [cursor](Sheet& sheet) {
        const Value news = sheet.fetched["AnnouncementList"];
        sheet.whenEmpty(text("NO_NEWS"));
        sheet.rows(news, newsRow);
        // A page of 10 is taken as a sign that more may follow. If there are exactly 10 notices in
        // all, the turner still offers a next page, and that one comes back empty.
        showPageTurner(sheet, cursor.number, news.size() >= pageSize);
    };
    const auto fetch = [cursor](const Done& done) {
        const auto read = [cursor](const Value& reply) {
            const Value news = reply["AnnouncementList"];
            // Lists count from 1, so the index equal to the length is the last notice.
            cursor.take(news[news.length()]["AnnouncementId"]);
        };
        // A local constant can be used in a lambda without a capture as long as no reference is
        // bound to it; int(...) makes a new value and so keeps to that.
        drillRequestMod().getDrillNotice(int(pageSize), cursor.start(), done.after(read));
    };
    return boxButton(text("NEWS"), {.show = show, .fetch = fetch});
}

void showArena(Sheet& sheet) {
    const Value rank = drillMod().getDrillRank(), state = drillMod().getDrillFightStat();
    sheet.status(common("MY_RANK"), rank.integer() > 0 ? amount(rank) : common("UNRANKED"));
    const std::int64_t limit = drillMod().getMoraleLimit();
    sheet.status(text("MORALE"), amount(morale()) + (limit > 0 ? "/" + amount(limit) : ""));
    // A battle under way takes the rest of the tab: the news, the manhunt and the choice of an
    // opponent are not drawn until it is over.
    if (state == DRILL_STATUS::ATTACKING) return showBattle(sheet);

    sheet.button(newsButton());
    sheet.button({.label = text("MANHUNT"),
        .run = drill::openManhunt,
        .style = Action::plain,
        .hasDot = drillMod().checkCanCatchNpc()});
    if (state == DRILL_STATUS::STAND_BY) {
        sheet.row(ownRow());
        sheet.row(opponentRow());
        sheet.button(withPrice({.label = text("OTHER_OPPONENT"),
                                   .run = [](const Done& done) { drillRequestMod().updateFightMinister(done); },
                                   .style = Action::plain,
                                   .question = text("CHANGE_QUESTION")},
            priceOf(DrillRequestMod::changeOpponent)));
        return sheet.button({.label = text("BEGIN"), .run = begin, .hasDot = true});
    }
    // In any other state no fight is prepared. The text tells whether some minister could fight
    // and only has to be called, or whether none is fit at all; the button below spends one drill
    // token.
    sheet.whenEmpty(text(drill::fitMinisters().size() > 0 ? "NOBODY_READY" : "NOBODY_FIT"));
    sheet.button(
        priced({.label = text("CALL_MINISTER"), .run = [](const Done& done) { drillRequestMod().useDrillToken(done); }},
            ITEMTYPE::SPECIAL_ITEM, drill::drillToken, 1));
}
}

// Either flag is enough to light the dot of the tab. They are read whenever the dot is asked for,
// so the tab keeps no copy that could grow stale.
Tab drill::arenaTab() {
    return {text("ARENA"), showArena, [](const Done& done) { drillRequestMod().askDrillData(done); },
        [] { return redDotMod().getDotFlag("drill_can_atk") || redDotMod().getDotFlag("drill_catch_npc"); }};
}
