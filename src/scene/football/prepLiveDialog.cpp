/*
 * Opens the stadium, a page with today's matches, the red packets and the cheers, while chat
 * messages fly over it. The flying words are made once and shared by the matches tab, the opening
 * and the closing of the page. WayToPitch is asked on opening and then each second, and takes the
 * player to a running match once its replay is there. The page keeps a token alive that stops a
 * second stadium from being opened.
 */
#include "enum/CHAT.h"
#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballPacketMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/stages.h"
#include "modules/social/chat/ChatMod.h"
#include "modules/timed/tableRows.h"
#include "scene/SceneManager.h"
#include "scene/chat/FlyingWords.h"
#include "scene/football/FootballUi.h"
#include "scene/football/footballTabs.h"
#include "scene/football/live.h"
#include "tools/time.h"
#include "ui/widgets/StackPopup.h"

#include <cmath>

using namespace page;
using namespace football;

namespace footballPage {
namespace {
Row playerRow(const Value& slot) {
    // Abilities are fractions and are shown as whole percentages: 0.456 becomes 46. The keys have
    // to stay spelt as they are in the slot, "accurancy" included.
    const auto percent = [&](const char* ability) { return saturated(std::round(slot[ability].number() * 100)); };
    return {.icon = Icon::consort(slot["concubineId"]),
        .title = consortName(slot["concubineId"]),
        .detail = text("ABILITIES",
            {{"{power}", percent("power")}, {"{pass}", percent("accurancy")}, {"{speed}", percent("moveSpeed")}}),
        .note = teamName(slot["teamId"])};
}

void showLineUp(const Value& match) {
    const Value slots = footballMatchMod().setAndGetPlayerCfg(match, FootballMatchMod::bothTeams);
    // Slots without a player are dropped, so the box lists no nameless rows.
    slots.removeIf([](const Value& slot) { return !slot["concubineId"]; });
    openBox({.title = text("LINE_UP"), .tabs = {{.show = [slots](Sheet& sheet) { sheet.rows(slots, playerRow); }}}});
}

bool isRunning(int match) {
    // The live stage of a match can last longer than the match does; once its result may be shown
    // it no longer counts as running.
    return getMatchStage() == liveStageOf(match) && !footballLiveMod().checkShowMatchResult(match);
}

bool canWatch(int match) {
    // The replay may still be lacking while the match already runs. Its length is then not above
    // 0, and there is nothing to play.
    return isRunning(match) && live::lengthOf(footballLiveMod().getLocalMatchData()[match]) > 0;
}

// What the chat says flies above the pitch, too.
void openMatch(const Value& match, const chatDialog::FlyingWords& words) {
    live::watch(match);
    words.show();
}

// Starts from matchRow and replaces only what the state of the match changes. A finished match
// keeps the score from there, and one without a known kick-off keeps the strengths of its teams.
Row liveRow(const Value& match, const std::shared_ptr<chatDialog::FlyingWords>& words) {
    const int index = match["MatchIndex"].within(1, 2);
    Row row = matchRow(match);
    row.actions = {{text("LINE_UP"), [match] { showLineUp(match); }, Action::plain}};
    if (footballLiveMod().checkShowMatchResult(index)) {
        row.detail = text("FULL_TIME");
    } else if (isRunning(index)) {
        // Put before the line-up, as the first button. Without a replay it is left out, while the
        // playing time is still shown.
        if (canWatch(index))
            row.actions.insert(row.actions.begin(), {text("WATCH_MATCH"), [=] { openMatch(match, *words); }});
        const Value replay = footballLiveMod().getLocalMatchData()[index];
        const std::int64_t frame = getMatchRunningTime();
        row.detail = text("PLAYING", {{"{time}", formatTime(frame / framesPerSecond)}});
        // matchRow gives no score yet, so the goals are counted from the replay up to the present
        // frame. The final score is not given away, and the list agrees with the pitch.
        row.note = amount(live::goalsUntil(replay, 1, frame)) + " : " + amount(live::goalsUntil(replay, 2, frame));
    } else if (const auto start = kickOffOf(index)) {
        row.detail = text("KICK_OFF_IN", {{"{time}", timeLeft(*start)}});
    }
    return row;
}

void showMatches(Sheet& sheet, const std::shared_ptr<chatDialog::FlyingWords>& words) {
    sheet.whenEmpty(text("NO_MATCHES"));
    sheet.rows(footballMatchMod().getTodayMatchList(), [words](const Value& match) { return liveRow(match, words); });
    sheet.button(words->button());
}

// Who comes during a match, or waits for its kick-off, is led to the pitch. It does so once for each match.
class WayToPitch {
public:
    explicit WayToPitch(const chatDialog::FlyingWords& words) : flying(words) {}

    void lead() {
        const int match = getCurrentMatchIndex();
        // last starts at 0, so an index of 0 leads nowhere at first. A match that cannot be
        // watched yet is not noted, and is tried again at the next call.
        if (match == last || !canWatch(match)) return;
        // Noted when the pitch opens, so a player who comes back from it is not sent there again
        // during the same match.
        last = match;
        openMatch(footballMatchMod().getCurrentMatchInfo(), flying);
    }

private:
    // Only a reference, so the words must outlive this object. In prepLiveDialog other closures of
    // the same page hold them.
    const chatDialog::FlyingWords& flying;
    int last = 0;
};

// Those who gave most to the teams stand out.
BarrageLook lookOfWords() {
    BarrageLook look{.y1 = 120, .y2 = 224};    // below the buttons and their labels
    // Maps role ids to colours; lookups go by the id as text.
    for (const auto& [roleId, colour] : footballMatchMod().getContributionsRidColors().fields())
        look.specialRidColors.emplace(roleId.text(), Colour::of(colour));
    return look;
}

void letNewsFly(const Value& news) {
    // Messages of other channels arrive with the same event and are passed over.
    for (const Value& message : news["MsgList"].items())
        if (message["Channel"] == CHAT::CROSS_SERVER) chatDialog::letFly(message);
}

Row packetRow(const Value& packet) {
    const std::string names = FootballPacketMod::getRedReceiversName(packet["ReceiveInfo"]);
    const Value guid = packet["RedBoxGuid"];
    // The list is fetched again after opening, so that SelfReceived and the names of the receivers
    // are up to date.
    const auto open = [guid](Done done) { footballPacketMod().openRedBox(guid, done.thenFetch()); };
    return {.icon = Icon::picture("glyph_envelope"),
        .title =
            packet["DayOrderId"] ? text("GOAL_PACKET", {{"{team}", teamName(packet["TeamId"])}}) : text("CHEER_PACKET"),
        .detail = names.empty() ? "" : text("OPENED_BY", {{"{names}", names}}),
        .actions = {{text("OPEN"), open}},
        .isDone = bool(packet["SelfReceived"])};
}

void showPackets(Sheet& sheet) {
    sheet.whenEmpty(text("NO_PACKETS"));
    sheet.rows(sheet.fetched, packetRow);
    // Does nothing but fetch the tab's data again, which is what showPackets reads as
    // sheet.fetched.
    sheet.button({text("REFRESH"), [](const Done& done) { done.thenFetch()(); }, Action::plain});
}

}

const char* glyphOfCheer(const Value& cheer) {
    constexpr std::array glyphs{"glyph_drum", "glyph_fan", "glyph_firework"};
    // The three pictures take turns: ids 1 and 4 both get the drum, 2 the fan, 3 the firework.
    // Keeping the id at 1 or above stops the subtraction from going below 0 and wrapping round as
    // an unsigned number.
    return glyphs[std::size_t(cheer["Id"].within(1, 1000) - 1) % glyphs.size()];
}

namespace {
Row cheerRow(const Value& cheer) {
    // Runs on the reply, since only that tells whether this cheer has opened another shelf of the
    // shop.
    const auto tellShelf = [](const Value& reply) {
        if (reply["UnlockShopFlag2"]) Module::toast(text("SHELF_OPENED"));
    };
    // withTeam puts the choice of a team first for a player who has none.
    const auto use = withTeam(
        [=, id = cheer["Id"]](const Done& done) { footballPacketMod().useCheerItem(id, done.after(tellShelf)); });
    return {.icon = Icon::picture(glyphOfCheer(cheer)),
        .title = cheer["Desc"].text(text("CHEER_PACKET")),
        .detail = text("CHEERED", {{"{num}", amount(footballPacketMod().getCheerItem(cheer["Id"]))}}),
        .actions = {{.label = text("CHEER"),
            .run = use,
            .style = Action::danger,
            .refusal = whyNotNow(),
            .cost = cheer["ConsumeItem"]}}};
}

void showCheers(Sheet& sheet) {
    sheet.status(common("SCORE"), amount(footballShopMod().getMyScore()));
    sheet.rows(configTable("TcCrossSoccerCheer"), cheerRow);
}
}
}

void FootballUi::prepLiveDialog() {
    using namespace footballPage;
    // Opens nothing if the player has left the football scene in the meantime, or while another
    // stadium is still held.
    if (sceneManager().current() != FootballMod::scene || !stadium.expired()) return;
    const auto isOpen = std::make_shared<char>();
    // stadium only watches the token and does not own it. The page owns it through holds, so when
    // the page lets go of it, stadium expires and the dialog can be opened again.
    stadium = isOpen;
    const auto words = std::make_shared<chatDialog::FlyingWords>(&ChatMod::setGetbarrageSwitchStatus, lookOfWords());
    const auto way = std::make_shared<WayToPitch>(*words);
    // Made empty first, because leadOn needs the handle that open gives back only after taking
    // leadOn.
    const auto page = std::make_shared<Handle>();
    const auto leadOn = [page, way] {
        // Leads on only while this page is on top, so a player who is reading a line-up or another
        // box is not pulled away from it.
        if (const auto shown = page->shown.lock(); shown && stackPopup().isOnTop(*shown)) way->lead();
    };
    // Calls lead directly and not through leadOn, so it does not depend on the handle having been
    // filled in yet.
    const auto opened = [words, way] {
        words->show();
        way->lead();
    };
    *page = open({.title = text("WATCH"),
        .tabs = {{text("MATCHES"), [words](Sheet& sheet) { showMatches(sheet, words); }},
            {text("PACKETS"), showPackets, [](Done done) { footballPacketMod().getLiveRedList({}, done); }},
            {text("CHEERS"), showCheers}},
        .hears = {{"chat_get_newMsg", letNewsFly}},
        .isOver = [] { return getEntranceStage() != EntranceStage::live; },
        .opened = opened,
        .eachSecond = leadOn,
        .cleanUp = [words] { words->hide(); },
        .holds = isOpen});
}
