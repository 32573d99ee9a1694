/*
 * Builds the camp tab and the countdown that the map tab shows too. Before the roster stage the
 * tab offers just the sign-up; after it come the scores and, once the stay has its map and no
 * battle lock holds, the base camp's coins, the city's state and the vitality allies share. Its
 * fetch loads the map through withMap and then the camp data, and the same Stay is read when
 * drawing. Reports and the roster open in boxes that fetch for themselves.
 */
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordEntryMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordFightMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordItemMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossSiegeLord/conquestTabs.h"
#include "scene/page/createTime.h"
#include "scene/page/hours.h"
#include "scene/page/pageTurner.h"

using namespace page;
using namespace SIEGE_LORD::SIEGE_LORD_STATUS;

namespace conquestPage {
namespace {
Row signUpRow() {
    const std::string tooLow = SiegeLordEntryMod::getCanInterTips();
    const bool isSignedUp = own()["IsSignUp"].integer() != 0;
    Row row{.icon = Icon::picture("glyph_brush"),
        .title = text("SIGN_UPS"),
        .progress = {event()["TotalSignNum"].integer(), SiegeLordEntryMod::fewestSignUps()},
        .detail = text("SIGN_UP_NEEDS", {{"{num}", SiegeLordEntryMod::fewestSignUps()}}),
        .note = isSignedUp ? text("SIGNED_UP") : ""};
    // Outside the sign-up stage the refusal is NO_SIGN_UP, whatever else may stand in the way.
    // Within it the module's own tip decides, and an empty tip lets the player sign up. Someone
    // already signed up gets a note and no button.
    if (!isSignedUp)
        row.actions = {{.label = text("SIGN_UP"),
            .run = [](Done done) { siegeLordEntryMod().siegeLordSignUp(done); },
            .refusal = crossSiegeLordMod().checkActivityInApply() ? tooLow : text("NO_SIGN_UP")}};
    return row;
}

// The coins wait through every truce, but can't be collected then.
bool isCoinRed() { return actionLock().empty() && isRed("BaseCamp"); }

Row coinRow() {
    // A negative amount is shown as zero and counts as nothing to collect.
    const std::int64_t waiting = std::max<std::int64_t>(0, siegeLordCityMod().waitingCoin());
    const std::string lock = actionLock();
    // The refusal has three outcomes. A lock gives its own text. Without a lock, waiting coins or
    // a red dot give an empty refusal, so the button works. With no lock, 0 coins and no dot it
    // says NOTHING_TO_CLAIM. The dot can thus allow a claim although the amount reads 0.
    return {.icon = Icon::picture("glyph_tent"),
        .title = text("BASE_CAMP"),
        .detail = text("COIN_WAITS", {{"{num}", amount(waiting)}}),
        .actions = {{.label = text("COLLECT"),
            .run = [](Done done) { siegeLordCityMod().getSiegeLordBaseCampCoinData(done); },
            .refusal = !lock.empty() || waiting > 0 || isCoinRed() ? lock : common("NOTHING_TO_CLAIM"),
            .hasDot = isCoinRed()}}};
}

Row cityRow() {
    // If no royal time is left, the row says the city is over and shows no clock. Otherwise the
    // note counts down to the start of the next period or, once that has begun, to its end. While
    // prestige is lacking the clock is left out, as time alone won't open the city.
    const SiegeLordCityMod::Status status = siegeLordCityMod().getSiegeLordCityOpenStatus();
    const auto next = crossSiegeLordMod().royalTimes().next();
    const Value holder = crossSiegeLordMod().getCfgData()["Royal"];
    // The values cover the placeholders of the various status texts. Without a CountryId there is
    // no holder to name, and a general word stands in.
    const Value values = {{"{num}", amount(event()["TotalPrestige"])},
        {"{goal}", amount(siegeLord::getSiegeLordConstantValue("CROSS_SIEGE_OPEN_CITY_TOTAL_PRESTIGE"))},
        {"{name}", holder["CountryId"] ? siegeLordCityMod().getCrossSiegeLordRoyalName() : text("A_COUNTRY")}};
    return {.icon = Icon::picture("glyph_crown"),
        .title = terrainName(SIEGE_LORD::TERRAIN_CFG::CITY),
        .detail = next ? filled(siegeLord::text("CITY_STATUS", status), values) : text("CITY_OVER"),
        .note = !next || status == SiegeLordCityMod::lacksPrestige ? ""
                : hasPassed(next->from)                            ? timeLeft(next->to)
                                                                   : timeLeft(next->from)};
}

// Vitality that allies share.
Row sharedRow(const Value& share) {
    const Value id = share["AffairId"], vitality = share["Vit"];
    // Strikes the share out of the activity data by its AffairId, so that a share once taken is no
    // longer listed. It is tied to the request through done.after and doesn't run when the button
    // is pressed.
    const auto noteTaken = [id] {
        const Value shares = event()["ShareVitList"];
        shares.removeIf([&](const Value& one) { return isSameId(one["AffairId"], id); });
    };
    const auto take = [=](Done done) { siegeLordItemMod().getSiegeLordVit(vitality, id, done.after(noteTaken)); };
    return {.icon = Icon::player(share),
        .title = text("SHARED_VITALITY", {{"{num}", amount(vitality)}}),
        .detail = share["NickName"].text(),
        .actions = {{.label = text("COLLECT"), .run = take, .refusal = actionLock(), .hasDot = true}}};
}

// In a lock the shares can't be collected, so they raise no dot on the tab then.
bool isVitalityShared() {
    return actionLock().empty() && siegeLordMemoMod().showCrossSiegeLordShareVitFlag().size() > 0;
}

Row reportRow(const Value& report) {
    // A TeamStatus of 1 is a defeat, and any other value reads as having stood. A report without
    // an enemy name is told as a fight with guards.
    return {.title = text(report["TeamStatus"] == 1 ? "REPORT_LOST" : "REPORT_STOOD",
                {{"{name}", report["EnemyNickName"].text(text("GUARDS"))}}),
        .detail = terrainName(report["TerrainId"]),
        .note = createTimeOf(report)};
}

Tab reportsTab() {
    // The page number is shared by show and fetch through one pointer: the page turner is handed
    // it, and the next fetch reads the value it then has. Captured as a plain int, each lambda
    // would hold a copy of its own and the page would stay at 1.
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        const Value reports = sheet.fetched["BattleRecord"];
        sheet.rows(reports, reportRow);
        // A full page is taken as the sign that another may follow. If pageSize were 10, a page of
        // 9 would be the last, while exactly 10 could lead to an empty one.
        showPageTurner(sheet, number, reports.size() >= SiegeLordFightMod::Reports().pageSize);
    };
    return {.show = show,
        .fetch = [number](Done done) { siegeLordFightMod().getSiegeLordRecordData({.page = *number}, done); },
        .hasDot = [] { return isRed("ReportInfo"); }};
}

Tab rosterTab() {
    const auto rowOf = [](const Value& player) {
        return Row{.icon = Icon::player(player), .title = player["NickName"].text(common("NAMELESS"))};
    };
    return {.show = [rowOf](Sheet& sheet) { sheet.rows(sheet.fetched["JoinList"], rowOf); },
        .fetch = [](Done done) { siegeLordAwardMod().requestJoinList(done); }};
}

void showCamp(Sheet& sheet, const Stay& stay) {
    showCountdown(sheet);
    // Up to this stage there are no scores, map or reports to show, so the sign-up row is the
    // whole sheet below the countdown.
    if (crossSiegeLordMod().getCrossSiegeLordStage().stage < AFTER_LIST) return sheet.row(signUpRow());

    sheet.status(common("SCORE"), amount(own()["PersonScore"]));
    sheet.status(text("PRESTIGE"), amount(own()["Prestige"]));
    // The lock's text takes the place of the coins, the city and the shares, but the reports and
    // the roster below stay within reach. Without a lock, those rows still wait for the map to be
    // loaded in this stay.
    if (!battleLock().empty()) sheet.paragraph(battleLock());
    else if (stay.hasMap) {
        if (siegeLordItemMod().getCrossSiegeLordShowLimitTimeItemFlag()) sheet.paragraph(text("LAST_DAY"));
        sheet.row(coinRow());
        sheet.row(cityRow());
        sheet.rows(siegeLordMemoMod().showCrossSiegeLordShareVitFlag(), sharedRow);
    }
    if (isOnRoster()) sheet.button(boxButton(text("REPORTS"), reportsTab()));
    if (crossSiegeLordMod().isShowJoinList()) sheet.button(boxButton(text("ROSTER"), rosterTab()));
}
}

void showCountdown(Sheet& sheet) {
    // noStage is sorted out first and counts towards SignUpTime. Up to AFTER_LIST the stage gives
    // the seconds left, which are added to the present time to make an end moment. After that the
    // daily hours of play decide what is shown.
    const auto now = crossSiegeLordMod().getCrossSiegeLordStage();
    const auto inStage = [](int stage) { return siegeLord::text("STAGE", stage).text(); };
    if (now.stage == CrossSiegeLordMod::noStage) sheet.countdown(text("SIGN_UP_IN"), event()["SignUpTime"]);
    else if (now.stage <= AFTER_LIST) sheet.countdown(inStage(now.stage), dataMod().getNowTime() + now.left);
    else showHours(sheet, crossSiegeLordMod().playTimes(), {inStage(DAILY_CLOSE), inStage(DAILY_BATTLE)});
}

Tab campTab(const std::shared_ptr<Stay>& stay) {
    // Under a battle lock nothing is requested, not even the map. In a mere truce the map is still
    // loaded but the camp data is skipped. The stay is held by shared pointer, so a late reply
    // still finds it alive.
    const auto fetch = [stay](Done done) {
        if (!battleLock().empty()) return done();
        withMap(stay, [done] {
            if (actionLock().empty()) siegeLordCityMod().getSiegeLordBaseCampData(done);
            else done();
        });
    };
    return {text("CAMP"), [stay](Sheet& sheet) { showCamp(sheet, *stay); }, fetch,
        [] { return isCoinRed() || isVitalityShared() || isRed("ReportInfo"); }};
}
}
