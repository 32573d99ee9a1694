/*
 * Puts the main page of the island together: the list of islands with the ways into them, the
 * other tabs, and the upkeep while the page is open. Opening it shows awards that were stored
 * locally and then runs the upkeep, which is repeated each second to refill vitality, ask for boss
 * awards and renew the red flags. Two server pushes change the module data in the meantime.
 * Closing clears the captive data, renews the flags once more and returns to the hub.
 */
#include "enum/ACTIVITY_TYPE.h"
#include "enum/ISLAND.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/island/IslandAwardMod.h"
#include "modules/expeditions/island/IslandBossMod.h"
#include "modules/expeditions/island/IslandCaptiveMod.h"
#include "modules/expeditions/island/IslandSceneMod.h"
#include "modules/expeditions/island/IslandShopMod.h"
#include "modules/expeditions/island/names.h"
#include "modules/timed/vitality.h"
#include "scene/island/islandTabs.h"
#include "scene/page/hours.h"
#include "scene/season/seasonAwards.h"

using namespace page;

namespace islandPage {
namespace {
using Status = IslandSceneMod::Status;

Action unlockButton(const Value& unlock) {
    constexpr int withDebris = 1, withItem = 2;
    // These numbers go to the server as the way of unlocking. Debris is preferred: the item is
    // used only when "DebrisUnlock" is not set.
    const bool hasDebris = bool(unlock["DebrisUnlock"]);
    const Value item = IslandSceneMod::unlockItem();
    const auto sail = [type = hasDebris ? withDebris : withItem](Done done) {
        islandSceneMod().upgradeIslandLevel(
            type, done.after([](const Value& reply) { showAwards(reply["ItemAwardList"]); }));
    };
    // A cost is shown only when the item pays and there is enough to unlock; with debris, the
    // row's own detail gives the count. The question comes up either way, since the step can't be
    // taken back.
    return {.label = text("UNLOCK"),
        .run = sail,
        .refusal = unlock["CanUnlock"] ? "" : text("LACK_DEBRIS"),
        .question = text("LEAVE_FOR_GOOD"),
        .cost = !hasDebris && unlock["CanUnlock"] ? Value::list({item[1], item[2], unlock["NeedItemCount"]}) : Value(),
        .hasDot = bool(unlock["CanUnlock"])};
}

Row sceneRow(int sceneId) {
    Row row{.icon = Icon::picture("glyph_island"), .title = island::getIslandName(sceneId)};
    switch (IslandSceneMod::checkIslandUnlockStatus(sceneId)) {
    case Status::passed: row.isDone = true; break;
    case Status::current:
        row.isMarked = true;
        row.actions = {{.label = common("ENTER"), .run = openSecondView, .hasDot = isRed("full_vit_red")}};
        break;
    case Status::locked:
    // Both states share one row, because unlockButton itself refuses when "CanUnlock" is not set.
    case Status::unlockable: {
        const Value unlock = IslandSceneMod::getUpgradeSceneCfg(sceneId);
        row.detail =
            text("DEBRIS", {{"{num}", amount(unlock["MyDebrisCount"])}, {"{need}", amount(unlock["NeedDebrisCount"])}});
        row.actions = {unlockButton(unlock)};
        break;
    }
    case Status::far: row.detail = text("FAR"); break;
    case Status::closed:
    // The button stays visible without an action and only tells why the island can't be entered.
    case Status::offRoster: row.actions = {{.label = common("ENTER"), .refusal = whyNotNow()}}; break;
    }
    return row;
}

void showIslands(Sheet& sheet) {
    using namespace ISLAND::ACTIVITY_STAGE;
    // Before the roster is out, the page counts down to "ActorTime"; from then on it shows the
    // playing hours.
    if (islandMod().getIslandStage().stage == BEFORE_LIST)
        sheet.countdown(text("ROSTER_IN"), islandMod().getIslandActivityData()["ActorTime"]);
    else showHours(sheet, islandMod().playTimes());
    sheet.status(common("SCORE"), amount(own()["Score"]));
    sheet.status(text("GEMS"), amount(own()["Gem"]));
    if (const std::string why = whyNotNow(); !why.empty()) sheet.paragraph(why);
    sheet.numberedRows(island::sceneCount, sceneRow);
    // The shop opens only after its data has been answered.
    sheet.button({.label = common("SHOP"),
        .run = [](Done done) { islandShopMod().getIsLandShopData(done.after(openShop)); },
        .hasDot = isRed("unlock_shop_red") || islandShopMod().checkExchange()});
}

// The bosses that are still alive leave before the closing, and pay for the blows that they have taken.
void askLastBossAwards() {
    const bool isDue =
        islandMod().getIslandStage().special == ISLAND::SPEC_STAGE::ASK_BOSS_AWARD && whyNotNow().empty();
    // The flag turns a state that lasts into a single request. In the first second that is due it
    // is still false, so the awards are asked for and it becomes true; the following seconds ask
    // nothing. As soon as the state ends it is false again and ready for the next time.
    if (isDue && !islandMod().getAutoPopupsFlag("LastBossAwards")) islandBossMod().getBossAtkAward();
    islandMod().setAutoPopupsFlag("LastBossAwards", isDue);
}

void updateReds() {
    if (IslandAwardMod::passRows()) IslandAwardMod::setCrossIslandActiveRed();    // else the server knows better
    islandMod().setSeasonSecondRedStatus(hasSeasonAward(ACTIVITY_TYPE::ISLAND));
    // Comes last, so that the main dot is worked out after the flags above have been set.
    islandMod().setMainRedPointWithBtn();
}

// Runs each second and once on opening, so whatever is added here must be cheap and bear
// repetition.
void keepUp() {
    refillVitality(own()["VitData"], island::vitType);
    refillVitality(own()["AssistVitData"], island::assistVitType);
    askLastBossAwards();
    updateReds();
}

void greet() {
    // The awards are taken out of the local data as they are read, so they are shown once and not
    // at the next opening.
    const Value earned = islandMod().getIslandLocalData().remove("FinderAwards");
    if (earned.size() > 0) showAwards(earned, {}, text("FINDER_PAID"));
    islandBossMod().forceShowAwardPopups();
    keepUp();
}

// Others fight on while the player looks at the page.
void hearBlow(const Value& push) { islandBossMod().pushUpdateBossData(push["data"]); }
// Needs only the minister and the capture's id, by which the module adds him to the player's data
// without a fetch.
void hearCapture(const Value& push) {
    IslandCaptiveMod::addRoleCaptureMinister(push["data"]["MinisterId"], push["data"]["CaptureGuid"]);
}

Page scenePage() {
    // This tab has no fetch of its own. Its dot needs both full vitality and permission to play,
    // since it would otherwise call the player to something he can't do.
    const Tab islands{text("ISLANDS"), showIslands, {}, [] { return isRed("full_vit_red") && whyNotNow().empty(); }};
    const auto closed = [] {
        IslandCaptiveMod::cleanDataWhenCloseDialog();
        updateReds();
        crossSetMod().returnToHub();
    };
    return {.title = text("TITLE"),
        .tabs = {islands, helpTab(), captivesTab(), achievementsTab(), passTab(), rankingTab()},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .hears = {{"push19326", hearBlow}, {"push19309", hearCapture}},
        .isOver = [] { return !islandMod().checkActivityExist(); },
        .opened = greet,
        .eachSecond = keepUp,
        .closed = closed};
}

const PageName name("scene.island.islandScene", scenePage);
}
}
