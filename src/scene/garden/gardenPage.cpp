/*
 * Shows the tea garden: a row for each table, with what the player can do there, and buttons for
 * results, past contests, the ranking and the recovery of consorts. The state lives in gardenMod
 * and is read anew whenever the tables are drawn, so the functions here keep no copy of it.
 * Actions pick a consort where one is needed, send a request through gardenRequestMod and show the
 * reply. While the page is open the data is asked for again at a fixed interval.
 */
#include "enum/SCENE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/garden/GardenMod.h"
#include "modules/social/garden/GardenRequestMod.h"
#include "scene/garden/contests.h"
#include "scene/page/boxes.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/talents.h"
#include "scene/placeMap/Entrance.h"
#include "value/lists.h"

using namespace page;
using namespace gardenPieces;

namespace {
// Takes the test as a pointer to a member of GardenMod, so the same loop finds those who can be
// sent and those who can recover. The result lists their CfgId values, and is empty when nobody
// passes.
Value consortsWho(bool (GardenMod::*can)(const Value&) const) {
    const Value ids = Value::table();
    for (const Value& consort : GardenMod::getTitledConcubines().items())
        if ((gardenMod().*can)(consort["CfgId"])) ids.push(consort["CfgId"]);
    return ids;
}

std::string titleOf(const Value& consort) {
    // Two lookups: the consort's record gives the id of her title, and the title's config row
    // gives the name shown under her in the picker.
    return haremMod().getConcubineTitleCfgWithTitle(haremMod().getConcubineInfo(consort)["Title"])["Name"].text();
}

void send(const Value& table, const Done& done) {
    const Picking picking{.among = consortsWho(&GardenMod::checkConcubineCanDispatch), .noteOf = titleOf};
    pickConsort(picking, [=](const Value& id) {
        gardenRequestMod().enterTeaFight(
            table, id, {}, GardenMod::getPlayerNumInTable(table), done.after([](const Value& reply) {
                // A reply can come without a seat having been given, so EnterFlag has to be
                // checked before the player takes the consort as seated.
                if (reply["EnterFlag"] != 1) Module::toast(text("NOT_SEATED"));
            }));
    });
}

// Adds up any number of results into one notice. Two results with an AddScore of 30 and 20 are
// shown as 50, with the awards of both in one list.
void showGains(const Value& results) {
    std::int64_t score = 0;
    Value awards;
    for (const Value& result : results.items()) {
        score += result["AddScore"].integer();
        awards = joined({awards, result["AwardList"]});
    }
    notice({.text = text("GAINED", {{"{num}", amount(score)}}), .awards = awards});
}

void seeResult(const Value& table, const Done& done) {
    // This reply is itself a single result, so it is wrapped in a list of one to suit showGains.
    gardenRequestMod().getFightRecord(
        table["Id"], done.after([](const Value& reply) { showGains(Value::list({reply})); }));
}

void seeAllResults(const Done& done) {
    gardenRequestMod().oneKeyRecordView(done.after([](const Value& reply) { showGains(reply["TableResultList"]); }));
}

// Who sits down at a finished table begins its next contest.
std::string whyNotAt(const Value& table) {
    // An empty answer means that a consort can be sent. The order decides which reason is given: a
    // closed garden comes before a full table, and a full table before having no consort left to
    // send.
    if (!gardenMod().checkAcitvityOpen()) return text("CLOSED");
    if (GardenMod::getPlayerNumInTable(table) >= GardenMod::getSeatNum()) return text("FULL");
    return gardenMod().checkHaveNotDispatchConcubine() ? "" : text("NOBODY");
}

Row tableRow(const Value& listed) {
    // The listed entry serves for its number alone; the details come from the table that gardenMod
    // keeps under that number.
    const Value number = listed["TableNum"], table = gardenMod().getTableInfoWithTableNum(number);
    const bool isFinished = table["IsFinished"] == 1, isSeated = gardenMod().checkSelfInTable(number);
    // page::listed has to be written in full, because the parameter listed hides the function of
    // that name. The remaining time is left out for a finished table and for one that has no
    // EndTime yet.
    Row row{.icon = Icon::picture("glyph_tea"),
        .title = text("TABLE", {{"{num}", number}}),
        .progress = {GardenMod::getPlayerNumInTable(table), GardenMod::getSeatNum()},
        .detail = page::listed(table["ConcubineSeat"], [](const Value& seat) { return seat["NickName"].text(); }),
        .note = isFinished || !table["EndTime"] ? "" : timeLeft(table["EndTime"]),
        .awards = gardenMod().getTableWinnerAwardList(number),
        .tap = [table] { openTable(table); },
        .isMarked = isSeated};
    // Three cases: who has no seat here can send a consort, who sits at a finished table can see
    // the result, and who sits at an unfinished one gets no action and has to wait.
    if (!isSeated)
        row.actions = {{.label = text("SEND"),
            .run = [table](const Done& done) { send(table, done); },
            .refusal = whyNotAt(table),
            .hasDot = true}};
    else if (isFinished)
        row.actions = {
            {.label = text("RESULT"), .run = [table](const Done& done) { seeResult(table, done); }, .hasDot = true}};
    return row;
}

void recover(const Done& done) {
    pickConsort({.among = consortsWho(&GardenMod::checkConcubineCanRecover)},
        [done](const Value& id) { gardenRequestMod().recoverFightConcubine(id, done); });
}

bool hasResultAt(const Value& number) {
    // The same condition under which tableRow offers the result. Change both together, or the
    // button for all results will disagree with the rows.
    return gardenMod().getTableInfoWithTableNum(number)["IsFinished"] == 1 && gardenMod().checkSelfInTable(number);
}

bool hasResults() {
    for (const Value& table : gardenMod().getGardenTableList().items())
        if (hasResultAt(table["TableNum"])) return true;
    return false;
}

void showTables(Sheet& sheet) {
    const GardenMod& garden = gardenMod();
    sheet.status(text("SCORE"), amount(GardenMod::getGardenScore()));
    if (garden.checkAcitvityOpen()) sheet.countdown(common("ENDS_IN"), garden.getActivityEndTime());
    else sheet.countdown(common("OPENS_IN"), garden.getActivityStartTime());
    sheet.rows(garden.getGardenTableList(), tableRow);
    sheet.button(
        {.label = text("ALL_RESULTS"), .run = seeAllResults, .refusal = hasResults() ? "" : text("NO_RESULTS")});
    sheet.button(ownContestsButton());
    sheet.button(rankingButton());
    // The button appears only while some consort can recover, so its picker does not start out
    // empty. Price and question are attached to the button; recover itself just picks and sends.
    if (consortsWho(&GardenMod::checkConcubineCanRecover).size())
        sheet.button(withPrice(
            {.label = text("RECOVER"), .run = recover, .style = Action::plain, .question = text("RECOVER_QUESTION")},
            priceOf(GardenRequestMod::restoreConsort)));
}

void showRules() {
    const auto placeRow = [](int place) {
        const Value score = GardenMod::getGardenRankScoreCfg(place)["Score"];
        return Row{.title = text("PLACE", {{"{num}", place}}), .note = score ? amount(score) : ""};
    };
    const auto show = [placeRow](Sheet& sheet) {
        // No paragraph is added when the bonus text is empty.
        if (const std::string bonus = bonusText(GardenMod::getAlliancePercent()); !bonus.empty())
            sheet.paragraph(text("ALLY_BONUS", {{"{num}", bonus}}));
        // The config of place 1 decides whether places are listed at all. There are as many as a
        // table has seats, and one without a Score gets an empty note.
        if (GardenMod::getGardenRankScoreCfg(1)) sheet.numberedRows(GardenMod::getSeatNum(), placeRow);
    };
    openBox({.title = text("SCORES"), .tabs = {{.show = show}}});
}

Page gardenPage() {
    constexpr int refreshSeconds = 10;
    // The count is held through a shared pointer, so copies of this function go on with the same
    // number, and a const call can still raise it. It starts at 0 and requests follow at 10, 20,
    // 30 and so on.
    const auto eachSecond = [seconds = std::make_shared<int>()] {
        if (++*seconds % refreshSeconds == 0) gardenRequestMod().updateGardenData();
    };
    return {.title = text("TITLE"),
        .tabs = {{.show = showTables}},
        .fetch = [](Done done) { gardenRequestMod().askGardenData(done); },
        .rules = showRules,
        .eachSecond = eachSecond};
}

constexpr const char* scene = "scene.garden.gardenScene";
const PageName name(scene, gardenPage);
// Built during static initialisation, so it is given keys and functions instead of finished words
// and data.
const EntranceOf entrance({.label = {"GARDEN", "TITLE"},
    .glyph = "glyph_tea",
    .scene = scene,
    .locked = [] { return sceneLock(SCENE::GARDEN); },
    .redDot = "harem_garden_fight"});
}
