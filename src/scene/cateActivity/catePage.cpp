/*
 * Runs the dumpling event as a page with a kitchen, a common pot and a ranking. What the player
 * may do follows from the stage that `phase` reports: refusal texts are derived from it and put on
 * the buttons, where an empty text means allowed. Cooking, buying and picking go to
 * `cateActivityMod()` with a `Done` that also opens the award box. The ranking is also offered
 * outside the page through `catePage::showLeaderBoard`, and a poster for the whole festival is
 * registered at the end.
 */
#include "scene/cateActivity/catePage.h"

#include "enum/ITEMTYPE.h"
#include "modules/festivals/cateActivity/CateActivityMod.h"
#include "modules/festivals/springFestivalActivityPoster/SpringFestivalActivityPosterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/createTime.h"
#include "scene/page/hours.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr const char* cateScene = "scene.cateActivity.cateActivityScene";
// The order matters: `showBanner` uses the value plus one as an index into the stage texts.
enum Stage { preparing, cooking, picking, closing };

std::string text(Key key, const Value& values = {}) { return words("CATE_ACTIVITY", key, values); }
Value dishes() { return dataMod().getTcData("TcCateFood"); }
// When the module reports no current state, the event counts as being in its award stage, so
// cooking and picking are both refused.
Phase phase() { return cateActivityMod().getCurrentActivityState().value_or(Phase{CateActivityMod::awardStage}); }
// Cooking goes on during the picking stage, but picking has to wait for its own.
std::string cookingRefusal() { return phase().stage == cooking || phase().stage == picking ? "" : text("NO_COOKING"); }
std::string pickingRefusal() { return phase().stage == picking ? "" : text("NO_PICKING"); }

// The login's block has the event's start and end, and as its `EndTime` the end of the awards.
bool isThere() {
    const Value block = dataMod().getRoleData("CrossCateActivity");
    const SpringFestivalActivityPosterMod& festival = springFestivalActivityPosterMod();
    // Besides an open event, the page stays for the time from `ActivityTime[1]` to the block's
    // `EndTime`, so that rewards can still be fetched. The festival's switch overrides both.
    return festival.isSwitchedOn() && (festival.ifActivityOpen("crossCateActivity", true) ||
                                          (hasPassed(block["ActivityTime"][1]) && !hasPassed(block["EndTime"])));
}

void showBanner(Sheet& sheet) {
    // The award stage is handled first and counts to the end of the awards. After the playing time
    // there is no countdown at all.
    const Phase now = phase();
    if (now.stage == CateActivityMod::awardStage)
        return sheet.countdown(common("AWARDS_END_IN"), cateActivityMod().getActivityData()["AwardEndTime"]);
    if (cateActivityMod().playTimes().areOver()) return;
    // Shows whichever comes first, the end of the stage or of the event. With 600 seconds left in
    // the stage and 200 in the event, the event's end is shown. The stage texts count from 1, so
    // `cooking`, which is 1, takes entry 2.
    const std::int64_t next = dataMod().getNowTime() + now.left,
                       end = dateToSec(cateActivityMod().getActivityData()["EndTime"]);
    if (next > end) sheet.countdown(common("ENDS_IN"), end);
    else sheet.countdown(filled(textsOf("CATE_ACTIVITY")["STAGE_ENDS"][now.stage + 1]), next);
}

Row recipeRow(const Value& dish) {
    const Value id = dish["FoodCfgId"], material = dish["MaterialId"];
    const Icon icon = Icon::item(ITEMTYPE::CATE_MATERIAL_ITEM, material);
    // Progress is material held against material needed: 3 of 5 gives a lack and blocks cooking, 5
    // of 5 does not. A refusal because of the stage takes precedence over the lack, as more
    // material would not help then.
    const Progress held{itemMod().getItemNum(ITEMTYPE::CATE_MATERIAL_ITEM, material), dish["MaterialNum"].integer()};
    const auto cook = [=](const Done& done) { cateActivityMod().makeCate(id, material, withAwardBox(done, "Award")); };
    const std::string lack = held.reached < held.goal ? common("LACK", {{"{name}", itemName(icon.what)}}) : "";
    return {.icon = icon,
        .title = dish["Name"].text(text("DISH")),
        .progress = held,
        .detail = itemName(icon.what),
        .actions = {
            {.label = text("COOK"), .run = cook, .refusal = cookingRefusal().empty() ? lack : cookingRefusal()}}};
}

void showKitchen(Sheet& sheet) {
    // One flag sets label, style and cost together. A free purchase is still refused outside the
    // cooking and picking stages.
    const bool isFree = cateActivityMod().getFreeBuy() == 1;
    showBanner(sheet);
    sheet.holding(ITEMTYPE::GAME_GOLD, 0);
    sheet.rows(dishes(), recipeRow);
    sheet.button({.label = text(isFree ? "FREE_STUFFING" : "BUY_STUFFING"),
        .run = [](const Done& done) { cateActivityMod().buyMaterial(withAwardBox(done, "Award")); },
        .style = isFree ? Action::main : Action::danger,
        .refusal = cookingRefusal(),
        .cost = isFree ? Value() : goldPrice(dataMod().getEnvCfg("CateMaterialPrice"))});
}

Row staminaRow(const Value& offer) {
    // `thenClose` closes the box of offers once the purchase is done.
    const auto buy = [id = offer["CfgId"]](const Done& done) { cateActivityMod().purchaseVit(id, done.thenClose()); };
    return {.title = text("SO_MUCH_STAMINA", {{"{num}", amount(offer["Vit"])}}),
        .actions = {{.label = common("BUY"),
            .run = buy,
            .style = Action::danger,
            .refusal = whyTooLate(cateActivityMod().playTimes()),
            .cost = goldPrice(offer["Price"])}}};
}

// `FoodId` names this one dish in the pot and goes with its place into the request, whereas
// `FoodCfgId` names the recipe and serves to find the title. Any stamina above 0 is enough to
// enable the button.
Row potRow(const Value& food, int place) {
    const bool hasStamina = cateActivityMod().getCateRole()["Vit"].integer() > 0;
    const Value id = food["FoodId"];
    const auto pick = [=](Done done) { cateActivityMod().pillageCate(id, place, withAwardBox(done, "Award")); };
    const std::string lack = hasStamina ? "" : common("LACK", {{"{name}", text("STAMINA")}});
    return {.icon = Icon::picture("glyph_dumpling"),
        .title = findRecord(dishes(), {{"FoodCfgId", food["FoodCfgId"]}})["Name"].text(text("DISH")),
        .detail = food["NickName"] ? text("COOKED_BY", {{"{name}", food["NickName"]}}) : "",
        .actions = {{.label = text("PICK_UP"),
            .run = pick,
            .refusal = pickingRefusal().empty() ? lack : pickingRefusal()}},
        .isDone = food["IsPillaged"] == 1};
}

Action newsButton() {
    const auto newsRow = [](const Value& news) -> Row {
        return {.title = createTimeOf(news), .detail = news["Content"].text()};
    };
    // The news is drawn from the box's own fetched reply, so it is requested when the box loads
    // and not with the page.
    const auto show = [newsRow](Sheet& sheet) {
        sheet.whenEmpty(text("NO_NEWS"));
        sheet.rows(sheet.fetched["AnnouncementList"], newsRow);
    };
    return boxButton(
        text("NEWS"), {.show = show, .fetch = [](const Done& done) { cateActivityMod().getPushNoticeData(done); }});
}

void showPot(Sheet& sheet) {
    // Taken once, so that the number of rows and their contents come from the same list.
    const Value role = cateActivityMod().getCateRole(), pot = role["FoodList"];
    showBanner(sheet);
    sheet.status(text("STAMINA"), amount(role["Vit"]));
    sheet.numberedRows(pot.length(), [pot](int place) { return potRow(pot[place], place); });
    sheet.button(newsButton());
    // After the playing time the news can still be read, but buying stamina and stirring are left
    // out.
    if (cateActivityMod().playTimes().areOver()) return;
    sheet.button(boxButton(
        text("BUY_STAMINA"), {.show = [](Sheet& box) { box.rows(dataMod().getTcData("TcCateVit"), staminaRow); }}));
    sheet.button({.label = text("STIR"),
        .run = [](const Done& done) { cateActivityMod().replaceCate(done); },
        .refusal = pickingRefusal()});
}

// Reads what the module holds and asks for nothing; the ranking tab sends its request before
// drawing.
Ranking ranking() {
    const Value ranks = cateActivityMod().getRankData();
    return {.rows = ranks["RankList"], .myRank = ranks["Rank"], .myScore = ranks["Score"]};
}

void showRanks(Sheet& sheet) {
    Ranking ranks = ranking();
    ranks.showAwards = [] {
        // Only the first entry of the award table is used, and its three fields are passed on by
        // position.
        const Value only = cateActivityMod().getRankAwardData()["activityCfg"][1];
        showRankAwardDialog({.activityCfg = {{only[1], only[2].text(), only[3]}}});
    };
    showBanner(sheet);
    showRanking(sheet, ranks);
}

void showPoster() {
    const Value end = springFestivalActivityPosterMod().getActivityTime()[2];
    notice({.title = text("SPRING_FESTIVAL"), .text = text("POSTER", {{"{time}", timeLeft(end)}})});
}

Page dumplingPage() {
    // The kitchen's dot needs a free purchase that can be made now, so it stays dark when the
    // stage forbids it. The ranking's dot lights at `AchieveStatus` 1.
    return {.title = text("ENTRANCE"),
        .tabs = {{text("KITCHEN"), showKitchen, {},
                     [] { return cateActivityMod().getFreeBuy() == 1 && cookingRefusal().empty(); }},
            {text("POT"), showPot},
            {common("RANKING"), showRanks, [](const Done& done) { cateActivityMod().getRanklistData(done); },
                [] { return cateActivityMod().getCateRole()["AchieveStatus"] == 1; }}},
        .fetch = [](const Done& done) { cateActivityMod().getMainActivityData(done); },
        .rules = [] { gameUi().createRulesPopup(textsOf("CATE_DUMPLING_RULE")); },
        .isOver = [] { return !isThere(); },
        // Only after the end it tells whether a rank reward waits.
        .dependsOn =
            [] {
                // The end is checked for presence first, so an event without a known end does not
                // count as ended.
                const Value end = cateActivityMod().playTimes().event["EndTime"];
                return end && hasPassed(end);
            }};
}

const PageName name(cateScene, dumplingPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"CATE_ACTIVITY", "ENTRANCE"},
    .glyph = "glyph_flame",
    .order = 305,
    .scene = cateScene,
    .isShown = isThere,
    .redDot = "cate_activity",
    .events = {"ui_update_twisted_egg_btn_visible"}});

// Of all three events of the festival
const InvitationOf poster({.name = "springFestival",
    .until = [] { return springFestivalActivityPosterMod().getActivityTime()[2]; },
    .isDue = [] { return springFestivalActivityPosterMod().ifShowPosterBox(); },
    .setShown = [](bool wasShown) { springFestivalActivityPosterMod().setShowPosterFlag(wasShown); },
    .open = showPoster});
}

// Unlike the tab, this box sets no `showAwards`.
void catePage::showLeaderBoard() { rankingBox({}, ranking()); }
