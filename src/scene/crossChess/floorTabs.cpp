/*
 * Shows what the player meets on a floor and lets him act on it: the affair just found, the
 * stairs, his task, the marks of his team and his chests. The floor tab draws from the state the
 * modules hold, while the marks and chests tabs draw from what their own fetch brought. Targets
 * from affairs and from marks run through the same targetRow and attackButton, and the battle type
 * tells the two apart. Buttons carry their refusal with them, worked out each time the row is
 * drawn.
 */
#include "enum/CROSS_CHESS_AFFAIR.h"
#include "enum/CROSS_CHESS_BUFF.h"
#include "modules/expeditions/crossChess/ChessAffairMod.h"
#include "modules/expeditions/crossChess/ChessFightMod.h"
#include "modules/expeditions/crossChess/ChessSupplyMod.h"
#include "modules/expeditions/crossChess/tables.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossChess/climbTabs.h"
#include "scene/page/claimState.h"
#include "scene/page/fights.h"
#include "scene/page/listed.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "tools/firstOf.h"
#include "tools/time.h"

using namespace page;
using namespace crossChess;

namespace climbPage {
namespace {
// EnemyRid is the one sign that tells a player from an NPC. The blood field, the icon, the attack
// request and the kind of a mark all follow from it, so a target must keep this field when it is
// passed on.
bool isPlayer(const Value& target) { return bool(target["EnemyRid"]); }
Value bloodOf(const Value& target) { return target[isPlayer(target) ? "EnemyBlood" : "NpcBlood"]; }

// A player without a head of his own gets head 1; an NPC's icon is found by its name.
Icon iconOf(const Value& target, const std::string& name) {
    if (!isPlayer(target)) return Icon::foe(name);
    return Icon::player(
        {{"SmallHeadId", firstOf({target["EnemySmallHeadId"], 1})}, {"HeadFrameId", target["EnemyHeadFrameId"]}});
}

// The score told is the sum of the fight's and the kill's: 120 and 30 are shown as 150. The target
// counts as beaten when the blood in the reply is 0 or less; otherwise the text tells how much is
// left.
void showOutcome(const Icon& foe, const Value& reply) {
    const Value battle = reply["BattleInfo"], blood = bloodOf(reply["AffairContent"]);
    const bool isBeaten = blood.number() <= 0;
    const Value score = battle["BattleScore"].integer() + battle["KillScore"].integer();
    std::string told = text(isBeaten ? "BEATEN" : "WOUNDED", {{"{score}", amount(score)}, {"{num}", amount(blood)}});
    if (const Value merit = battle["AddManual"]; merit.integer() > 0)
        told += " " + text("MERIT", {{"{num}", amount(merit)}});
    if (reply["ChestId"]) told += " " + text("CHEST_DROPPED");
    if (reply["UpstairFlag"]) told += " " + text("STAIRS_OPEN");
    // The box is opened first because withFight needs its handle to add the fight to it.
    const Handle box =
        notice({.title = isBeaten ? common("VICTORY") : text("HIT"), .text = told, .awards = battle["AwardList"]});
    withFight(box, {.foe = foe, .isFatal = isBeaten});
}

Action attackButton(const Value& target, const Icon& foe, ChessFightMod::BattleType type) {
    const bool isOwn = type == ChessFightMod::ownAffair;
    // Captures copies, since the button is pressed long after this function has returned.
    const auto attack = [=](const Done& done) {
        const auto show = [foe](const Value& reply) { showOutcome(foe, reply); };
        // The marks are drawn from fetched data, so after a fight against one the list must be
        // asked for again. The player's own affair is read from its module and needs no new fetch.
        const Done shown = (isOwn ? done : done.thenFetch()).after(show);
        if (isPlayer(target)) chessFightMod().chessAtkPlayer(target["AffairId"], type, shown, target);
        else chessFightMod().chessAtkNpc(target["AffairId"], type, shown, target);
    };
    // Both kinds of fight rest from the same LastBattleTime but for their own length: after a
    // fight at second 1000, a rest of 30 lasts until 1030. While it lasts, RESTING is told even if
    // the floors are closed as well.
    const Value restsUntil =
        dateToSec(own()["LastBattleTime"]) + (isOwn ? getCrossChessFightCD() : getCrossChessHelpCD());
    return {.label = text("ATTACK"),
        .run = attack,
        .style = Action::danger,
        .refusal = hasPassed(restsUntil) ? whyNotNow() : text("RESTING", {{"{time}", timeLeft(restsUntil)}})};
}

// A mark of the player's that still stands would be lost.
Action markButton(const Value& target) {
    const auto mark = [target](const Done& done) {
        // A player is sent with his id and kind 0. An NPC has no EnemyRid, so 0 goes in its place,
        // with kind 1.
        const Callback<> send = [target, done] {
            chessFightMod().crossChessMarkTarget(
                target["AffairId"], firstOf({target["EnemyRid"], 0}), isPlayer(target) ? 0 : 1, done);
        };
        // Two ways on from the look at the present mark: confirm puts the question before send,
        // while send by itself marks at once.
        const auto confirm = [send](const Value&) { question({.text = text("REPLACE_MARK"), .confirm = send}); };
        chessFightMod().getMyMarkTargetInfo(confirm, send);
    };
    // The reasons are tried in order: without a team nothing can be marked, then the target may be
    // the one already marked, and last come the hours.
    return {.label = text("MARK"),
        .run = mark,
        .style = Action::plain,
        .refusal = !crossChessMod().getTeamInfo()                        ? text("NEEDS_TEAM")
                   : isSameId(target["AffairId"], own()["MarkAffairId"]) ? text("IS_MARKED")
                                                                         : whyNotNow()};
}

// What defeating it brings; if it is marked, that is more for the team, and for who has set the mark.
std::string worthOf(const ChessAffairMod::MarkDialogInfo& target, bool canBeMarked) {
    std::string extras;
    // Leaves out what has no value and parts the rest by single spaces, so the extras make up one
    // line below the target's own.
    const auto add = [&extras](const char* label, const char* placeholder, const std::string& value) {
        if (!value.empty()) extras += (extras.empty() ? "" : " ") + text(label, {{placeholder, value}});
    };
    if (target.manualNum.integer() > 0) add("MERIT", "{num}", amount(target.manualNum));
    if (crossChessMod().getTeamInfo()) {
        // False for targets that come from the marks, where the pay for setting a mark is no
        // longer on offer to the one who looks.
        if (canBeMarked) add("MARK_PAYS", "{awards}", listed(target.killAwardList, priceText));
        add("TEAM_GETS", "{awards}", listed(target.teamAwardList, priceText));
    }
    const Value values{
        {"{hp}", amount(target.hp)}, {"{most}", amount(target.maxHp)}, {"{score}", amount(target.scoreNum)}};
    return text("TARGET", values) + (extras.empty() ? "" : "\n" + extras);
}

// The record of an affair knows its kind even where its content does not.
Row targetRow(const Value& target, const Value& kind, bool canBeMarked) {
    // The kind is set on a copy, so that drawing a row does not alter the record it is drawn from.
    const Value content = tableOr(target.copy());
    content.set("AffairType", kind);
    const auto info = ChessAffairMod::affairInfoToMarkDialogInfo(content);
    if (!info) return {.title = common("NAMELESS")};
    return {.icon = iconOf(target, info->targetName),
        .title = info->targetName.empty() ? common("NAMELESS") : info->targetName,
        .detail = worthOf(*info, canBeMarked)};
}

void openFoundBox(Done done) {
    chessAffairMod().chessOpenAffairBox(
        done.after([](const Value& reply) { awardBox({.awards = reply["PropInfo"]["AwardList"]}); }));
}

Row affairRow(const Value& affair) {
    const Value kind = affair["AffairType"], content = affair["AffairContent"];
    // Without an AffairId there is nothing to act on, whatever the kind says, so this test must
    // come before those of the kind.
    if (!content["AffairId"]) return {.icon = Icon::picture("mark_unknown"), .title = text("NOTHING_FOUND")};
    if (kind == ChessAffairMod::box)
        return {.icon = Icon::picture("mark_chest"),
            .title = text("BOX"),
            .actions = {{.label = text("OPEN"), .run = openFoundBox, .refusal = whyNotNow()}},
            .isDone = ChessAffairMod::checkAffairDone()};
    if (kind == CROSS_CHESS_AFFAIR::FAKE)
        return {.icon = Icon::picture("glyph_rule"),
            .title = text("STRANGER"),
            .detail = text("STRANGER_ABOUT"),
            .actions = {{.label = text("DOUBT"),
                .run = [](Done done) { chessAffairMod().chessDoubtsFakeAffair(done); },
                .refusal = whyNotNow()}},
            .isDone = ChessAffairMod::checkAffairDone()};
    // Any other kind is treated as a target to fight. It is done when its blood is gone, not by
    // checkAffairDone as the two kinds above. The attack button takes the row's icon, so the
    // outcome shows the same foe.
    Row row = targetRow(content, kind, true);
    row.actions = {markButton(content), attackButton(content, row.icon, ChessFightMod::ownAffair)};
    row.isDone = bloodOf(content).number() <= 0;
    return row;
}

// With 3 of 5 guards beaten the row tells STAIRS_CLOSED, with 5 of 5 the way is free. Going up
// asks only that the climb is in progress, so it is possible at hours when searching and fighting
// are refused.
Row stairsRow(const Value& quota) {
    constexpr int byKills = 1;
    const Progress kills{quota["killNum"].integer(), quota["needNum"].integer()};
    return {.icon = Icon::picture("glyph_steps"),
        .title = text("GUARDS_BEATEN"),
        .progress = kills,
        .actions = {{.label = text("GO_UP"),
            .run = [](Done done) { chessAffairMod().crossChessUpstairs(byKills, done); },
            .refusal = kills.reached < kills.goal                  ? text("STAIRS_CLOSED")
                       : crossChessMod().checkActivityInProgress() ? ""
                                                                   : whyNotNow()}}};
}

// The progress is the player's, the goal comes from the task's table: 4 of 10 cannot be claimed
// yet, 10 of 10 can.
Row ownTaskRow(const Value& task) {
    const Progress progress{own()["Progress"].integer(), task["Count"].integer()};
    return taskRow(taskName(task, progress.goal), progress, task["AwardList"],
        claimState(false, progress.reached >= progress.goal),
        [](Done done) { chessSupplyMod().completeChessTask(done); });
}

void showPowerOffers(Sheet& sheet) {
    // The pack is written as a list of kind, id and number. Such lists count from 1, so pack[1] is
    // the kind and pack[2] the id.
    const Value item = getPowerPackageItem(), pack = Value::list({item["itemType"], item["itemId"], 1});
    const auto gain = [](const char* setting) {
        return text("GAIN", {{"{num}", amount(dataMod().getEnvCfg(setting))}});
    };
    const std::int64_t packs = itemMod().getItemNum(pack[1], pack[2]);
    showStanding(sheet);
    sheet.row({.icon = Icon::picture("mark_gold"),
        .title = gain("CrossChessPowerTimeBuy"),
        .actions = {withPrice({.label = common("BUY"),
                                  .run = [](Done done) { chessSupplyMod().crossChessBuyPower(done); },
                                  .refusal = whyOver(),
                                  .question = text("BUY_POWER_ASK")},
            priceOf(ChessSupplyMod::buyStamina))}});
    // A missing pack is told before the end of the climb. Like buying, using one is refused by
    // whyOver and not by whyNotNow, so power can be gathered while the floors are closed.
    sheet.row({.icon = Icon::item(pack[1], pack[2]),
        .title = gain("CrossChessPillRefreshPowerNum"),
        .detail = itemName(pack) + ", " + common("LEFT", {{"{num}", amount(packs)}}),
        .actions = {{.label = text("USE"),
            .run = [](Done done) { chessSupplyMod().crossChessUsePowerPack(done); },
            .refusal = packs > 0 ? whyOver() : common("LACK", {{"{name}", itemName(pack)}})}}});
}

// Chests give buffs for some fights and boxes. Rivals may have wounded the player meanwhile.
void showCondition(Sheet& sheet) {
    // Health appears only when it is known and below its maximum: 80 of 100 is shown, 100 of 100
    // is not.
    const Value blood = own()["Blood"], most = own()["MaxBlood"];
    if (blood && blood.number() < most.number()) sheet.status(text("HEALTH"), amount(blood) + "/" + amount(most));
    const auto showUses = [&sheet](CROSS_CHESS_BUFF::Type kind, const char* label) {
        if (const std::int64_t left = own()["Buff"][kind].integer(); left > 0)
            sheet.paragraph(text(label, {{"{num}", left}}));
    };
    showUses(CROSS_CHESS_BUFF::SCORE, "SCORE_BUFF");
    showUses(CROSS_CHESS_BUFF::ITEM, "ITEM_BUFF");
}

// Fetches nothing itself: each drawing reads the modules anew. The rows of the stairs and of the
// task are left out when there are no data for them.
void showFloor(Sheet& sheet) {
    showCountdown(sheet);
    showStanding(sheet);
    showCondition(sheet);
    sheet.row(affairRow(ChessAffairMod::getCrossChessAffairInfo()));
    if (const Value quota = crossChessMod().getUpstairFloorData()) sheet.row(stairsRow(quota));
    if (const Value task = getChessTaskCfgWithTaskId(own()["TaskId"])) sheet.row(ownTaskRow(task));

    // Decides whether a new search must ask first: it would leave the present affair behind, which
    // matters only while that is neither done nor its target's blood at 0.
    const bool isDone =
        ChessAffairMod::checkAffairDone() || bloodOf(ChessAffairMod::getCrossChessAffairInfo()["AffairContent"]) == 0;
    sheet.button({text("MORE_POWER"),
        [] { openBox({.title = text("MORE_POWER"), .tabs = {{.show = showPowerOffers}}}); }, Action::plain});
    if (crossChessMod().getIsShowTenEven()) sheet.button(tenSearchButton());
    // Lack of power is told before closed hours, so a player without any sees NO_POWER at all
    // times.
    sheet.button({.label = text("SEARCH"),
        .run = [](Done done) { chessAffairMod().crossChessSearch(done); },
        .refusal = own()["Power"] == 0 ? text("NO_POWER") : whyNotNow(),
        .question = isDone ? "" : text("LEAVE_AFFAIR")});
}

Row markRow(const Value& mark) {
    // The target may lie in the record's AffairContent or be the record itself, so both shapes are
    // accepted. The kind is worked out from the target, as PLAYER or NPC.
    const Value target = firstOf({mark["AffairContent"], mark});
    Row row = targetRow(target, isPlayer(target) ? CROSS_CHESS_AFFAIR::PLAYER : CROSS_CHESS_AFFAIR::NPC, false);
    row.actions = {attackButton(target, row.icon, ChessFightMod::teamMark)};
    return row;
}

void showMarks(Sheet& sheet) {
    showCountdown(sheet);
    // An empty list has two causes, and the player without a team is told the one he can change.
    sheet.whenEmpty(text(crossChessMod().getTeamInfo() ? "NO_MARKS" : "NEEDS_TEAM"));
    sheet.rows(sheet.fetched["TeamMarkList"], markRow);
}

// The key comes from the chest's entry in the table. With a key named and none held, opening is
// refused by the key's name; with one held, the cost shown is 1. A chest whose entry names no key
// has neither refusal nor cost.
Row chestRow(const Value& chest) {
    const Value kind = getChestCfgWithId(chest["ChestId"]), key = kind["Key"];
    // The list is fetched again after opening, because the chests shown are those of the last
    // fetch. The hours do not matter here, so chests can be opened while the floors are closed.
    const auto open = [chest](const Done& done) {
        chessSupplyMod().openChessAwardBox(chest["ChestId"], chest["Uuid"],
            done.thenFetch().after([](const Value& reply) { awardBox({.awards = reply["ChestInfo"]["AwardList"]}); }));
    };
    const bool lacksKey = key && itemMod().getItemNum(key[1], key[2], crossChessMod().itemsId()) < 1;
    return {.icon = Icon::picture("mark_chest"),
        .title = kind["Name"].text(text("CHEST")),
        .actions = {{.label = text("OPEN"),
            .run = open,
            .refusal = lacksKey ? common("LACK", {{"{name}", itemName(key)}}) : "",
            .cost = key ? Value::list({key[1], key[2], 1}) : Value()}}};
}

void showChests(Sheet& sheet) {
    sheet.whenEmpty(text("NO_CHESTS"));
    sheet.rows(sheet.fetched["ChestInfo"]["ChestList"], chestRow);
}
}

Tab floorTab() { return {text("FLOOR"), showFloor}; }

Tab marksTab() {
    return {text("MARKS"), showMarks, [](Done done) { chessFightMod().getTeamMarkList(done); }, canHelpTeam};
}

Tab chestsTab() {
    return {text("CHESTS"), showChests, [](Done done) { chessSupplyMod().getChessAwardBoxData(done); },
        [] { return crossChessMod().checkCanGetAward(); }};
}
}
