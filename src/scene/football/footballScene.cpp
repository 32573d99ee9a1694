/*
 * Puts the football page together and ties it to its scene name and to the invitation in the hub.
 * wholePage joins the tab for today, built here, with those for training, shop, days and ranking,
 * and looks once a second whether a new day has begun. The texts, team names and match rows made
 * here serve the other football pages too. FootballUi adds the dialog in which a player chooses
 * the team to support.
 */
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/stages.h"
#include "scene/football/FootballUi.h"
#include "scene/football/footballTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/page/boxes.h"
#include "scene/season/seasonAwards.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;
using namespace football;

namespace footballPage {
std::string text(Key key, const Value& values) { return filled(textsOf("FOOTBALL")["PAGE"][key], values); }

// An id without a name in the team table gives the common text for the nameless, so a title has no
// gap.
std::string teamName(const Value& teamId) {
    return FootballMod::getCrossSoccerTeamCfgWithTeamId(teamId)["TeamName"].text(common("NAMELESS"));
}

Row matchRow(const Value& match) {
    const Value red = match["Red"], blue = match["Blue"], own = footballMod().getSoccerRoleInfo()["SupportTeamId"];
    // The name sent with the match comes first; the team table is asked only if there is none.
    const auto nameOf = [](const Value& side) { return side["TeamName"].text(teamName(side["TeamId"])); };
    // The score stays hidden until the awards stage or until the match's result may be shown, as
    // TeamScore can be there before that.
    const bool isOver = getEntranceStage() == EntranceStage::awards ||
                        footballLiveMod().checkShowMatchResult(match["MatchIndex"].within(1, 2));
    return {.icon = Icon::picture("glyph_ball"),
        .title = text("VERSUS", {{"{red}", nameOf(red)}, {"{blue}", nameOf(blue)}}),
        .detail =
            text("STRENGTHS", {{"{red}", amount(red["TeamTotalAttr"])}, {"{blue}", amount(blue["TeamTotalAttr"])}}),
        .note = isOver ? amount(red["TeamScore"]) + " : " + amount(blue["TeamScore"]) : "",
        .isMarked = isSameId(own, red["TeamId"]) || isSameId(own, blue["TeamId"])};
}

namespace {
// To the end of what the day offers now, or of the event if that comes first.
void showCountdown(Sheet& sheet) {
    const Value eventEnd = footballMod().getCrossSoccerActivity()["EndTime"];
    const auto end = entranceEnd();
    if (!end) return;
    // An event end that has already passed would be the earlier of the two, so it is ruled out
    // first. If the stage ends in 5 hours and the event in 3, the 3 hours are counted down; the
    // other way round, it is the stage.
    if (!hasPassed(eventEnd) && momentOf(eventEnd) < *end) sheet.countdown(common("ENDS_IN"), eventEnd);
    else sheet.countdown(filled(textsOf("FOOTBALL")["PAGE"]["UNTIL"][getEntranceStage()]), *end);
}

void showToday(Sheet& sheet) {
    const EntranceStage stage = getEntranceStage();
    const Value team = footballMod().getSoccerRoleInfo()["SupportTeamId"];
    // A team id of 0 means that no team has been chosen.
    const bool isRunning = getActivityStage() == Stage::running, hasTeam = team.integer() != 0;
    showCountdown(sheet);
    sheet.status(text("MY_TEAM"), hasTeam ? teamName(team) : text("NO_TEAM"));
    sheet.whenEmpty(text("NO_MATCHES"));
    sheet.rows(footballMatchMod().getTodayMatchList(), matchRow);
    // The choice is offered only while the event runs; before and after, NO_TEAM is all that is
    // said of it.
    if (isRunning && !hasTeam) sheet.button({text("CHOOSE_TEAM"), [] { footballMatchMod().checkTeamSupport({}); }});
    // Entry needs both the running event and the live stage. The button is there at other times
    // too, and gives the reason.
    sheet.button({.label = text("WATCH"),
        .run = [] { footballLiveMod().enterLiveRoom(); },
        .refusal = isRunning && stage == EntranceStage::live ? "" : text("STADIUM_SHUT")});
}

void arrive() {
    if (!footballShopMod().checkShowCrossShopBox()) return;
    // Noted before the notice opens, so the tip counts as shown however the notice is closed.
    footballShopMod().noteShopBoxShown();
    notice({.title = common("SHOP"), .text = text("SHOP_TIP")});
}

void leave() {
    // Passes on whether a season award is still waiting before the player is taken back to the
    // hub.
    footballMod().setSeasonSecondRedStatus(int(hasSeasonAward(FootballMod::activityType)));
    crossSetMod().returnToHub();
}

Page wholePage() {
    // The day is kept behind a shared pointer because the closure is not mutable, and so that its
    // copies share one day. exchange stores today at once, so a change of day asks for the new
    // scene data a single time and not each second.
    const auto followDays = [shown = std::make_shared<std::int64_t>(getDayOfActivity())] {
        const std::int64_t today = getDayOfActivity();
        if (std::exchange(*shown, today) != today) footballMod().getSceneData();    // other matches
    };
    return {.title = text("TITLE"),
        .tabs = {{text("TODAY"), showToday}, trainingTab(), shopTab(), daysTab(), rankingTab()},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .isOver = [] { return getActivityStage() == Stage::none; },
        .opened = arrive,
        .eachSecond = followDays,
        .closed = leave};
}

const PageName name(FootballMod::scene, wholePage);
// The module is asked inside lambdas, so preparing these arguments during static initialisation
// does not reach for footballMod().
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_SOCCER, [] { return footballMod().checkShowFootballJoinBox(); },
    [](bool wasShown) { footballMod().setFootballTipsBoxFlag(wasShown); },
    [] { return footballMod().getCrossSoccerActivity()["EndTime"]; }));
}
}

namespace {
// As today's matches tell it.
std::string strengthOfTeam(const Value& teamId) {
    // Looks through both sides of today's matches. A team that does not play today gets an empty
    // text, and its row in the choice then has no strength.
    for (const Value& match : footballMatchMod().getTodayMatchList().items())
        for (const char* side : {"Red", "Blue"})
            if (isSameId(match[side]["TeamId"], teamId))
                return footballPage::text("TEAM_STRENGTH", {{"{num}", amount(match[side]["TeamTotalAttr"])}});
    return "";
}
}

void FootballUi::footballSelectTeamDialog(Callback<> chosen) {
    using namespace footballPage;
    Choice choice{.title = text("CHOOSE_TEAM")};
    for (const Value& id : footballMod().getSoccerRoleInfo()["TeamIdList"].items()) {
        // The id is captured by value, as the button is pressed long after the loop has ended.
        // chosen runs after the reply to selectTeam, so a caller can go on with what needed a
        // team.
        const auto support = [id, chosen](const Done& done) {
            footballMatchMod().selectTeam(id, done.after([chosen] { chosen(); }).thenClose());
        };
        choice.rows.push_back({.icon = Icon::picture("glyph_shield"),
            .title = teamName(id),
            .detail = strengthOfTeam(id),
            .actions = {{.label = text("SUPPORT"),
                .run = support,
                .question = text("SUPPORT_ASK", {{"{name}", teamName(id)}})}}});
    }
    choiceBox(std::move(choice));
}

std::shared_ptr<void> FootballUi::createTestingLoadingMask() { return waitingMask(); }
