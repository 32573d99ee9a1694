/*
 * Makes the page of the garden event, with tabs for the land, a puzzle, daily tasks and a shop,
 * and registers its entrance and invitation. The state lives in the garden modules, and the small
 * helpers read it afresh at each call, so rows and red dots follow what the module holds. The land
 * has three states, with no plant, a growing one or a ripe one, and these decide which rows show.
 * On closing, the page writes its own view of the red marks back to the module.
 */
#include "enum/ITEMTYPE.h"
#include "modules/festivals/sakuraGarden/SakuraGardenCfgMod.h"
#include "modules/festivals/sakuraGarden/SakuraGardenSupplyMod.h"
#include "scene/SceneManager.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr const char* gardenScene = "scene.sakuraGarden.sakuraGardenScene";

std::string text(Key key, const Value& values = {}) { return words("SAKURA_GARDEN", key, values); }
Value garden() { return sakuraGardenMod().getSakuraGardenData(); }
bool isPlanted() { return garden()["SeedId"].integer() > 0; }
// A plant is required first, so that a time without a plant is not taken for ripeness.
bool isRipe() { return isPlanted() && hasPassed(garden()["RealGrowNeedTime"]); }    // the moment at which it is
bool hasStageAward() { return garden()["StageAwardList"].size() > 0; }
// The day of the event, counted from its StartTime; it selects the awards and the tasks in
// showTasks.
std::int64_t today() { return getPassDayIndex(sakuraGardenMod().getActivityData()["StartTime"]); }

void showBanner(Sheet& sheet) { sheet.countdown(common("ENDS_IN"), sakuraGardenMod().getActivityData()["EndTime"]); }

Row seedRow(const Value& seed) {
    const Value id = seed["SeedId"];
    return {.icon = Icon::picture("glyph_sprout"),
        .title = seed["Name"].text(text("SEED")),
        .actions = {{.label = text("PLANT"),
            .run = [id](const Done& done) { sakuraGardenMod().plantSakuraGarden(id, done); },
            .refusal = containsId(garden()["UnlockSeed"], id) ? "" : text("SEED_LOCKED")}}};
}

Row plantRow() {
    return {.icon = Icon::picture("glyph_sprout"),
        .title = sakuraGardenCfgMod().getGardenSeedCfg(garden()["SeedId"])["Name"].text(text("SEED")),
        .detail = isRipe() ? text("RIPE") : text("RIPE_IN", {{"{time}", timeLeft(garden()["RealGrowNeedTime"])}}),
        .actions = {{.label = text("HARVEST"),
            .run = [](const Done& done) { sakuraGardenMod().gainSakuraGarden(withAwardBox(done)); },
            .refusal = isRipe() ? "" : text("NOT_RIPE")}}};
}

Row ripeningRow(const Value& item) {
    const Value id = item["ItemId"];
    const std::int64_t held = sakuraGardenMod().countOf(id);
    // An item is written as type, id and count; the same triple gives the name below.
    const Icon icon = Icon::item(Value::list({ITEMTYPE::SAKURA_GARDEN_ITEM, id, held}));
    const std::string name = itemName(icon.what);
    const auto use = [=](const Done& done) {
        // The count held goes to the picker, and the request is made only once a number has been
        // picked.
        pickCount({name, icon, held}, [=](std::int64_t count) { sakuraGardenMod().useCheatItem(id, count, done); });
    };
    return {.icon = icon, .title = name, .detail = item["EffectDesc"].text(), .actions = {{text("USE"), use}}};
}

void showLand(Sheet& sheet) {
    // Without a LandId the land counts as level 1, and the upgrade below then looks for level 2.
    const std::int64_t level = garden()["LandId"].integer(1);
    showBanner(sheet);
    sheet.status(text("LAND"), common("LEVEL", {{"{num}", level}}));
    if (isPlanted()) sheet.row(plantRow());
    // Takes the first waiting award, even when there are several. Being in the list makes it
    // claimable, so no state is worked out.
    if (hasStageAward())
        sheet.row(taskRow(text("STAGE_AWARD"), {},
            sakuraGardenCfgMod().getSatgeAwardList(garden()["StageAwardList"][1]), StepState::claimable,
            [](const Done& done) { sakuraGardenMod().getSakuraGardenAward(withAwardBox(done)); }));
    // Bare land lists the seeds, and a growing plant the items to use on it. A ripe one gets
    // neither, as plantRow already offers the harvest.
    if (!isPlanted()) sheet.rows(sakuraGardenCfgMod().getGardenSeedCfg(), seedRow);
    else if (!isRipe()) sheet.rows(sakuraGardenCfgMod().getItemGardenCfg().second, ripeningRow);

    // Past the last level in the table, next has no LandId and the button is left out.
    if (const Value next = sakuraGardenCfgMod().getGardenLandCfg(level + 1); next["LandId"])
        sheet.button({.label = text("UPGRADE"),
            .run = [level](const Done& done) { sakuraGardenMod().upgradeSakuraLand(level + 1, done); },
            .style = Action::danger,
            .question = text("UPGRADE_QUESTION", {{"{num}", level + 1}}),
            .cost = next["CostList"][1]});
}

Row pieceRow(const Value& piece) {
    const Value id = piece["PieceId"];
    return {.title = piece["Name"].text(text("PIECE", {{"{num}", id}})),
        .awards = sakuraGardenCfgMod().getPieceAwardList(id),
        .isDone = containsId(garden()["UnlockPiece"], id)};
}

void showPuzzle(Sheet& sheet) {
    const Value pieces = sakuraGardenCfgMod().getGardenPieceCfg();
    showBanner(sheet);
    // Progress is the number of unlocked pieces out of those in the table, such as 4 of 9.
    sheet.row(taskRow(text("COMPLETE_PUZZLE"), {garden()["UnlockPiece"].size(), pieces.size()},
        garden()["TargetAwardList"], claimState(garden()["TargetAwardStatus"]),
        [](const Done& done) { sakuraGardenMod().getTargetAwardList(done); }));
    sheet.rows(pieces, pieceRow);
}

// Wraps the callback of a request about tasks, so that their red mark is worked out again both
// after entering the tab and after a claim.
Done thenRenewTaskRed(const Done& done) {
    return done.after([] { sakuraGardenSupplyMod().setAchievementTaskRed(today()); });
}

void showTasks(Sheet& sheet) {
    const SakuraGardenMod::Supply& supply = sakuraGardenMod().supply();
    const auto claim = [](const Value& row, std::int64_t step, const Done& done) {
        sakuraGardenSupplyMod().getDailyTaskAward(row["TaskType"], int(step), thenRenewTaskRed(done));
    };
    const auto nameOf = [](const Value& row, std::int64_t goal) {
        return taskName(sakuraGardenCfgMod().getSakuraGardenTaskTypeCfg(row["TaskType"], row["ClassId"]), goal);
    };
    showBanner(sheet);
    // Awards and tasks must belong to the same day: on day 3 the task list is cut down to the rows
    // with DayId 3.
    showAchievements(sheet, {.achievements = {sakuraGardenCfgMod().getDailyTaskAwardList(today()),
                                 filtered(supply.tasks->list, {{"DayId", today()}}), supply.tasks->claimedSteps},
                                .claim = claim,
                                .nameOf = nameOf});
}

Goods goodsOf(const Value& row) {
    Goods goods{.awards = row["AwardList"], .price = row["CostList"][1]};
    // A LimitTimes of 0 means no limit, and left stays unset. With a limit of 5 and 2 already
    // bought, left is 3.
    if (const std::int64_t limit = row["LimitTimes"].integer(); limit > 0)
        goods.left = limit - sakuraGardenSupplyMod().getShopRoleRecord(row["ProductId"])["BuyNum"].integer();
    return goods;
}

void showGoods(Sheet& sheet) {
    const auto buy = [](const Value& row, std::int64_t count, const Done& done) {
        sakuraGardenSupplyMod().buyShopItem(row["ProductId"], count, done);
    };
    showBanner(sheet);
    for (const int money : {ITEMTYPE::GAME_GOLD, ITEMTYPE::SILVER}) sheet.holding(money, 0);
    // getItemGardenCfg gives two lists: first holds the goods of the shop, second the items that
    // showLand offers for a growing plant.
    showShop(sheet, {sakuraGardenCfgMod().getItemGardenCfg().first, goodsOf, buy});
}

// Until the next sync the button follows what the page knows.
void renewReds() {
    // Without garden data the tests below would come out false and put out marks that may still be
    // due.
    if (garden().size() == 0) return;
    sakuraGardenMod().setRedData({{"RipeningRed", isRipe()}, {"StageAwardRed", hasStageAward()},
        {"TargetAwardRed", garden()["TargetAwardStatus"] == 1}});
}

// The puzzle tab makes no request of its own, since it reads the same garden data as the land tab.
Page gardenPage() {
    return {.title = text("ENTRANCE"),
        .tabs = {{text("LAND"), showLand, [](const Done& done) { sakuraGardenMod().getGardenRole(done); },
                     [] { return isRipe() || hasStageAward() || sakuraGardenMod().getItemRed(); }},
            {text("PUZZLE"), showPuzzle, {}, [] { return garden()["TargetAwardStatus"] == 1; }},
            {common("TASKS"), showTasks,
                [](const Done& done) { sakuraGardenSupplyMod().enterDailyTask(thenRenewTaskRed(done)); },
                [] { return bool(sakuraGardenMod().getRedData()["TaskRed"]); }},
            {common("SHOP"), showGoods, [](const Done& done) { sakuraGardenSupplyMod().enterSakuraGardenShop(done); }}},
        .fetch = [](const Done& done) { sakuraGardenMod().enterSakuraGardenScene(done); },
        .isOver = [] { return sakuraGardenMod().isEndActivity(); },
        .dependsOn = isRipe,    // a plant that has come into bloom has earned something
        .closed = renewReds};
}

const PageName name(gardenScene, gardenPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"SAKURA_GARDEN", "ENTRANCE"},
    .glyph = "glyph_sprout",
    .order = 301,
    .scene = gardenScene,
    .isShown = [] { return sakuraGardenMod().showIconStatus() && sakuraGardenMod().getRoleLvFlag(); },
    .hasRedDot = [] { return sakuraGardenMod().getIconRedStatus(); },
    .events = {"ui_update_sakura_garden_btn_visible", "ui_update_sakura_garden_btn_point"}});
// The invitation runs until the end of the event and leads to the same scene as the entrance.
const InvitationOf invitation({.name = "sakura",
    .title = [] { return text("ENTRANCE"); },
    .text = [] { return text("INVITATION"); },
    .until = [] { return sakuraGardenMod().getActivityData()["EndTime"]; },
    .isDue = [] { return sakuraGardenMod().checkShowSakoraBoxFlag(); },
    .setShown = [](bool wasShown) { sakuraGardenMod().setShowSakoraBoxFlag(wasShown); },
    .accept = [] { sceneManager().goTo(gardenScene); }});
}
