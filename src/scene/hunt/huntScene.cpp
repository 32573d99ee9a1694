/*
 * Shows the hunt on a single tab that changes with its type and hours: thickets to search or a
 * beast to strike at noon, the boss at night. Fetching asks for the hunt's data and enters only if
 * the hunt is running; otherwise the visit waits, and the tick of a later second raises
 * `hunt_begins`, which fetches again. The tick also drives the automatic hunt. Its button and the
 * tick share one `AutoHunt`, while the fetch and the tick share one `Visit`.
 */
#include "modules/court/hunt/HuntMod.h"
#include "modules/court/hunt/HuntRequestMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/SceneManager.h"
#include "scene/boss/attackers.h"
#include "scene/hunt/AutoHunt.h"
#include "scene/hunt/hunting.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/gains.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;
using namespace hunting;

namespace {
constexpr const char* huntScene = "scene.hunt.huntScene";
constexpr int thickets = 6;

Value own(Key field) { return huntMod().getRoleHuntInfo(field); }

// They learn by it, whatever they have been through.
Row treatmentRow() {
    // Adds up a minister's growth over all attributes, so gains of 3 and 4 become one line with 7.
    // A reply without gains gets a notice too, so the player has an answer either way.
    const auto tell = [](const Value& learnt) {
        std::string text;
        for (const Value& gain : learnt.items()) {
            std::int64_t points = 0;
            for (const Value& ofAttribute : gain["Growth"].items()) points += ofAttribute.integer();
            addLine(text,
                hunting::text("HAS_LEARNT", {{"{name}", ministerName(gain["CfgId"])}, {"{num}", amount(points)}}));
        }
        notice({.text = text.empty() ? hunting::text("NOTHING_LEARNT") : text});
    };
    return {.icon = Icon::picture("mark_potion"),
        .title = text("TREAT"),
        .detail = text("TREAT_ABOUT"),
        .actions = {{text("TREAT_BUTTON"),
            [tell](const Done& done) { huntRequestMod().huntTreatMinisters(done.after(tell)); }, Action::plain}}};
}

// The health is a function and not a number, so whoever holds the beast reads the module's present
// value with each call.
struct Beast {
    std::string name;
    std::function<std::int64_t()> health;
};

void showHunters(Sheet& sheet, const Beast& beast, const std::string& refusal = {}) {
    // The inner function outlives this call and therefore copies the status.
    const auto isIn = [](int status) {
        return [status](const Value& id) { return huntMod().getMinisterFightStatus(id) == status; };
    };
    const auto attack = [](const Value& id, const Done& done) { hunting::attack(id, done.after(showAwards)); };
    sheet.row(foeRow(beast.name, amount(beast.health())));
    sheet.row(treatmentRow());
    showAttackers(
        sheet, {.ministers = ministerMod().getMinisterList(),
                   .canAttack = isIn(HUNT_MINISTER_STATUS::ATK),
                   .canRecover = isIn(HUNT_MINISTER_STATUS::RECOVERY),
                   .attack = attack,
                   .recover = [](const Value& id, const Done& done) { huntRequestMod().recoverMinister(id, done); },
                   .recoveryCost = callToArms(),
                   .refusal = refusal,
                   .foe = Icon::foe(beast.name),
                   .health = beast.health});
}

// A thicket already searched stays in its place with a refusal, so the numbers of the others do
// not shift.
Cell thicketCell(int position) {
    const auto search = [position](Done done) { huntRequestMod().huntDiscovery(position, done.after(showAwards)); };
    return {.icon = Icon::picture("glyph_sprout"),
        .label = text("THICKET", {{"{num}", position}}),
        .tap = search,
        .refusal = huntMod().checkGrassDiscovery(position) ? text("SEARCHED") : ""};
}

// The record tells of the last scene until a beast of the next one is found.
Row sceneTaskRow() {
    // `next` is filled only if the scene of the beast in sight differs from the recorded one. With
    // scene 2 on record and a beast in scene 3, the row tells of scene 3 with 0 kills and nothing
    // claimed, because the recorded kills and `AwardStatus` still belong to scene 2. If scene 3
    // has no configuration, the row falls back to scene 2 and its record.
    const std::int64_t searched = huntMod().getMonsterInSight().scene;
    const Value next = own("CurrentScene") == searched ? Value() : huntMod().getHuntSceneCfg(searched);
    const Value scene = next ? next : huntMod().getHuntSceneCfg(own("CurrentScene"));
    const std::int64_t kills = next ? 0 : own("KilledMonsterNum").integer();
    const bool isClaimed = !next && own("AwardStatus").integer() != 0;
    // The last award ends the hunt of the noon.
    const auto claim = [](const Done& done) { huntRequestMod().getSceneTaskAward(withAwardBox(done).thenFetch()); };
    return taskRow(text("SCENE_TASK", {{"{name}", scene["Name"].text(text("GROUNDS"))}}),
        {kills, scene["KillMonsterTaskNum"].integer()}, scene["AwardList"],
        claimState(isClaimed, huntMod().checkCanGetTaskAward()), claim);
}

void showNoon(Sheet& sheet) {
    // A beast in a fight takes the place of both the task and the thickets until the status is no
    // longer "fight".
    if (huntMod().getHuntFightStatus() == "fight") {
        const std::string name = huntMod().getCurMonsterCfg()["Name"].text(text("BEAST"));
        return showHunters(sheet, {name, [] { return own("CurrentMonsterHp").integer(); }});
    }
    sheet.row(sceneTaskRow());
    // While the award waits to be claimed no thickets are shown, so the player claims it before
    // searching on.
    if (huntMod().checkCanGetTaskAward()) return;
    sheet.heading(text("SEARCH"));
    sheet.numberedCells(thickets, thicketCell);
}

void showNight(Sheet& sheet) {
    const Value health = huntMod().getNightBossInfo("Hp");
    const Beast beast{huntMod().getNightBossInfo("Name").text(text("NIGHT_BEAST")),
        [] { return huntMod().getNightBossInfo("Hp").integer(); }};
    // A rank of 0 or less means that there is none to tell, and the line is left out.
    if (const Value rank = huntMod().getSelfBossDamageRank(); rank.integer() > 0)
        sheet.status(common("MY_RANK"), amount(rank));
    // Once the boss is down the ministers are still listed, but with the reason why they cannot
    // strike.
    showHunters(sheet, beast, health.number() > 0 ? "" : text("BOSS_DOWN"));
}

// Stopping is possible at any time; only the start can be refused, when no beast or no minister is
// ready. The button holds the same `AutoHunt` that the page's tick drives, so a tap takes effect
// with the next second.
Action autoButton(const std::shared_ptr<AutoHunt>& hunt) {
    return {.label = words("REUSABLE_ACTIVITY", hunt->isOn() ? "AUTO_USE_STOP" : "AUTO_USE"),
        .run = [hunt] { hunt->setOn(!hunt->isOn()); },
        .style = Action::plain,
        .refusal = hunt->isOn() || AutoHunt::canAttack() ? "" : text("NO_AUTO")};
}

void showHunt(Sheet& sheet, const std::shared_ptr<AutoHunt>& autoHunt) {
    const bool isToCome = !hasPassed(huntMod().getHuntStartTime());
    sheet.countdown(common(isToCome ? "OPENS_IN" : "ENDS_IN"),
        isToCome ? huntMod().getHuntStartTime() : huntMod().getHuntEndTime());
    sheet.status(pointsWord(), amount(own("CanUseScore")));
    // `HUNT_END` is also chosen while the hunt runs, but noon and night both put rows on the sheet
    // then.
    sheet.whenEmpty(text(!isToCome ? "HUNT_END" : isNight() ? "NIGHT_TO_COME" : "NOON_TO_COME"));
    if (isRunning()) isNight() ? showNight(sheet) : showNoon(sheet);
    sheet.button(
        {words("ENTRANCES", "HUNT_SHOP"), [] { sceneManager().goTo("scene.shop.huntShopScene"); }, Action::plain});
    sheet.button(rankingButton());
    if (isRunning()) sheet.button(autoButton(autoHunt));
    if (huntMod().getHuntAwardTips()["Type"].integer() != 0)
        sheet.button({.label = common("RANK_AWARDS"),
            .run = [](const Done& done) { huntRequestMod().getBossRankAward(done); },
            .hasDot = true});
}

Page huntPage() {
    struct Visit {
        bool isEntered = false, waits = false;    // it waits for the hunt to begin
        int seconds = 0;
    };
    const auto visit = std::make_shared<Visit>();
    const auto autoHunt = std::make_shared<AutoHunt>();
    // Each fetch starts the visit afresh, so neither the entering nor the seconds counted before a
    // change of type carry over.
    const auto enter = [visit](const Done& done) {
        *visit = {};
        // The hours are judged only once the data have come. Too early or too late, the fetch ends
        // here without entering, and the tick watches for the start.
        huntRequestMod().askHuntData([visit, done](const Value&) {
            visit->waits = !isRunning();
            if (visit->waits) return done();
            huntRequestMod().enterHunt(done.after([visit] { visit->isEntered = true; }));
        });
    };
    const auto tick = [visit, autoHunt] {
        constexpr int period = 5;
        // This comes first because `isNight` reads the current type, which decides what the
        // automatic hunt strikes.
        huntMod().checkHuntTypeStatus();
        // It runs outside the hunt's hours too: `canAttack` is false then, and the pass switches
        // the automatic hunt off.
        autoHunt->pass();
        if (!isRunning()) return;
        // `exchange` clears the mark as it reads it, so the event goes out once and not each
        // second until the new fetch is answered. In an entered night the seconds count on
        // instead, and the boss is asked for at 5, 10, 15 and so on.
        if (std::exchange(visit->waits, false)) eventManager().dispatchEvent("hunt_begins");
        else if (visit->isEntered && isNight() && ++visit->seconds % period == 0) huntRequestMod().syncBossData();
    };
    return {.title = text("TITLE"),
        .tabs = {{.show = [autoHunt](Sheet& sheet) { showHunt(sheet, autoHunt); }, .fetch = enter}},
        .fetchOn = {"hunt_type_change", "hunt_begins"},
        .eachSecond = tick,
        .cleanUp = [] { huntMod().clean(); }};
}

const PageName name(huntScene, huntPage);
const EntranceOf entrance({.way = Entrance::event,
    .label = {"HUNT", "ENTRANCE"},
    .glyph = "glyph_target",
    .order = 150,
    .scene = huntScene,
    .isShown = [] { return bool(huntMod().getCurHuntType()); },
    .events = {"ui_update_hunt_btn_visible"}});
}
