/*
 * Opens the island's boxes for leader boards, questions, awards and fights, and holds the helpers
 * that other island pages share. Most methods turn a Value into a caption and pass it with
 * `closed` to a box, so the caller's next step hangs on that box being closed. Awards are split in
 * one place, withAwards: entries with a SpecType become lines of text, the rest are shown as
 * items. The award boxes and the fight result both go through it.
 */
#include "scene/island/IslandUi.h"

#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandGridMod.h"
#include "modules/expeditions/island/IslandRankMod.h"
#include "modules/expeditions/island/buffs.h"
#include "modules/expeditions/island/names.h"
#include "scene/island/islandTabs.h"
#include "scene/page/fights.h"
#include "scene/page/gains.h"
#include "scene/page/listed.h"
#include "tools/lists.h"

using namespace page;
using namespace islandPage;

namespace {
// Each field name is put in braces to match the placeholders of the text: a field Rank of 3 fills
// {Rank} with 3.
std::string keyedText(const char* key, const Value& values) {
    const Value placeholders = Value::table();
    for (const auto& [name, value] : values.fields()) placeholders.set("{" + name.text() + "}", value.text());
    return words("ISLAND", key, placeholders);
}
}

namespace islandPage {
std::string text(Key key, const Value& values) { return filled(textsOf("ISLAND")["PAGE"][key], values); }
Value own() { return islandMod().getIslandRoleData(); }
bool isRed(const char* key) { return islandMod().getRedPointStatus(key); }

// An empty string means that the player may act now. Callers use the result directly as an
// action's refusal, and ask about vitality only when it is empty.
std::string whyNotNow() {
    using namespace ISLAND::ACTIVITY_STAGE;
    const int stage = islandMod().getIslandStage().stage;
    // AWARD is tested first, so its place in the order of stages does not matter to the comparison
    // below, and a player off the roster also hears that the play is over.
    if (stage == AWARD) return text("PLAY_OVER");
    if (stage < DAILY_OPEN) return text("NOT_BEGUN", {{"{time}", island::getIslandGenerationTime()}});
    if (!islandMod().getIslandActivityData()["IsOnRoster"]) return text("OFF_ROSTER");
    // What is left is DAILY_OPEN or a later stage, and only DAILY_OPEN allows action.
    return stage == DAILY_OPEN ? "" : text("CLOSED");
}

std::string gainsText(const Value& awards) {
    return listed(awards, [](const Value& award) -> std::string {
        const Value kind = award["SpecType"], count = award["Count"];
        // Plain items and counts of zero or less give an empty string. In withAwards an entry with
        // a SpecType and a count of 0 therefore shows up neither as text nor as an item.
        return kind && count.number() > 0 ? filled(textsOf("ISLAND")["GAINS"][kind], {{"{num}", amount(count)}}) : "";
    });
}

namespace {
// The gains are added below whatever text the box already has, so a caption stays on top.
Box withAwards(Box box, const Value& awards) {
    addLine(box.text, gainsText(awards));
    box.awards = filter(awards, [](const Value& award) { return !award["SpecType"]; });
    return box;
}
}

void showAwards(const Value& awards, Callback<> closed, const std::string& caption) {
    awardBox(withAwards({.text = caption, .closed = std::move(closed)}, awards));
}

void showPrizeInHand(Callback<> closed) {
    showAwards(islandGridMod().getNowUseData()["DealAwardList"], std::move(closed));
}

std::string healthText(const Value& hp, const Value& maxHp) {
    return text("HEALTH", {{"{num}", amount(hp)}, {"{percent}", island::getBloodPercentTxt(hp, maxHp)}});
}
}

void IslandUi::createLeaderBoard(const Value& board) {
    if (board["key"] == "boss_atk_rank_list") {
        // rankingOf fills in the player's rank and score for the whole event. The boss list has
        // its own pair, so both are replaced before the box opens. The list comes from the local
        // data, not from `board`.
        Ranking ranking = rankingOf(IslandRankMod::personal, islandMod().getIslandLocalData()["BossRankList"]);
        ranking.myRank = own()["BossRank"];
        ranking.myScore = own()["BossScore"];
        rankingBox({}, std::move(ranking));
    } else if (board["key"] == "main_dialog_rank_1")
        rankingBox({}, rankingOf(IslandRankMod::personal, board["rankList"]));
    else rankingBox(text("ALLIANCES"), rankingOf(IslandRankMod::alliance, board["rankList"]));
}

void IslandUi::createBoxPopups(const char* key, const Value& values, Callback<> confirm, Callback<> closed) {
    question({.text = keyedText(key, values), .confirm = std::move(confirm), .closed = std::move(closed)});
}

void IslandUi::createRedPopups(const char* key, const Value& values, Callback<> closed) {
    // Only these fields reach the text as they are. The damage is formatted first and the boss's
    // name is looked up from its id, so a text that needs another placeholder needs it added here.
    const Value named = picked(values, {"NpcName", "NickName", "Rank"});
    named.merge({{"HurtNum", amount(values["HurtNum"])},
        {"BossName", island::getIslandShowName(ISLAND::FIGHT_ENEMY_TYPE::BOSS, values["BossId"])}});
    showAwards(values["awardList"], std::move(closed), keyedText(key, named));
}

void IslandUi::getChargeGiftAwardPopups(const Value& gift, Callback<> closed) {
    std::string caption = text("GIFT_BOUGHT", {{"{num}", gift["CashGiftLv"]}});
    for (const Value& buffId : gift["BuffList"].items())
        addLine(caption, island::getIslandBuffCfg(buffId)["InitDesc"].text());
    showAwards(gift["AwardList"], std::move(closed), caption);
}

// Besides the fields of the fight itself, `won` is read for the awards. The caller has to set it,
// as showBlow does for bosses.
void IslandUi::showIslandFightDialog(const Value& fight, Callback<> closed) {
    // Blows with a DestinyId are summed apart but stay part of the total: with 500 damage and
    // guard blows of 120 and 80, the first line says 500 and the second 200.
    double byGuards = 0;
    for (const Value& blow : fight["fightList"].items())
        if (blow["DestinyId"]) byGuards += blow["HurtNum"].number();
    const bool isBeaten = fight["enemyAfterHp"].number() <= 0;
    std::string told =
        text("DAMAGE", {{"{name}", fight["enemyShow"]["nickName"].text()}, {"{num}", amount(fight["hurtNum"])}});
    if (byGuards > 0) addLine(told, text("BY_GUARDS", {{"{num}", amount(byGuards)}}));
    // A beaten enemy has no health worth telling, so this line is left out and the title says
    // victory instead.
    if (!isBeaten) addLine(told, healthText(fight["enemyAfterHp"], fight["enemyMaxHp"]));
    Box outcome{.title = isBeaten ? common("VICTORY") : text("FIGHT"), .text = told, .closed = std::move(closed)};
    withFight(notice(withAwards(std::move(outcome), fight["won"])),
        {.foe = Icon::foe(fight["enemyShow"]["nickName"]), .harm = amount(fight["hurtNum"]), .isFatal = isBeaten});
}

// The number of helpers is not fixed at three; each entry gives one line.
void IslandUi::threeAttackPopups(const Value& helpers, Callback<> closed) {
    std::string told;
    for (const Value& helper : helpers.items())
        addLine(told, text("HELPER", {{"{name}", helper["NickName"].text(common("NAMELESS"))},
                                         {"{num}", amount(helper["Damage"])}}));
    notice({.title = text("ALLIES_FOUGHT"), .text = told, .closed = std::move(closed)});
}

void IslandUi::captureMinisterEffect(const Value& ministerId, Callback<> closed) {
    newcomerBox(Icon::minister(ministerId),
        {.title = text("CAPTURED"), .text = ministerName(ministerId), .closed = std::move(closed)});
}
