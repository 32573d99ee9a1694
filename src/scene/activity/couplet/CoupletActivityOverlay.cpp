/*
 * Presents the current round of couplets: a scroll with rank, time and countdown, beside it the
 * first finisher or a hostess, and the buttons to enter, see the answers or leave. A tick each
 * second derives the round's state from its opening and closing times. Once a round has closed the
 * tick asks for the next one and, if none is due, falls silent. Pushes and updates arrive as
 * events, and their handlers redraw just the part concerned. Entering sends an event too, on which
 * this screen begins to make way before the other one opens.
 */
#include "scene/activity/couplet/CoupletActivityOverlay.h"

#include "classes/Notice.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/festivals/couplet/CoupletMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "scene/activity/couplet/CoupletActivityMainUi.h"
#include "scene/activity/couplet/answerList.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "ui/GameUi.h"
#include "ui/HaremUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

using namespace couplet;

namespace {
constexpr Point scrollAt{720, 150}, finisherAt{240, 444};
constexpr Size scrollSize{380, 450};
constexpr float beyondLeft = -260;

struct Entering {
    OneRequest request;
};

class FinisherTicker : public Notice {
public:
    FinisherTicker() : Notice({.tag = "coupletNotice", .showMask = true}) {}

private:
    DisplayPtr createContent(const Value& finisher) override {
        return uiCommon().mulColorText2({.strs = texts()["NOTICE"][finisher["Rank"] == 1 ? 1 : 2].text(),
            .replaceTxt = {{"role", {finisher["NickName"], Colour::reached}}},
            .txtColor = Colour::heading});
    }
};

void tellFirstFinisher() { eventManager().dispatchEvent("couplet_update_wenquxing"); }

void addFinisher(Group& area, const Value& first) {
    constexpr float plateY = 140;
    // The ranking may know the finisher's head picture; it is looked up by nickname, and the
    // clothes id stands in when that gives none.
    const Value ranked = findRecord(coupletMod().getRoleRank()["RankList"], {{"NickName", first["NickName"]}});
    area.insert(roleUi().createRoleImg(first["ClothesId"], {}, firstOf({ranked["SmallHeadId"], first["ClothesId"]})));
    area.add<Panel>("panel_tip", 320.f, 76.f)->y = plateY;
    addEmblem(area, {-118, plateY}, coupletMod().getShowRoundId());
    fontAdaptation(
        *addText(area, {28, plateY - 14}, first["NickName"].text(), {.colour = Colour::heading, .isBold = true}),
        {230, 0});
    addText(area, {28, plateY + 14}, texts()["TITLE"][7].text() + formatTime(first["UseTime"].integer()), {.size = 18});
}

void addHostess(Group& area) {
    constexpr int consort = 25;
    area.insert(haremUi().createConcubineImg(consort));
    const bool isRunning = coupletMod().getCurRoundInfo().size() > 0;
    const GroupPtr bubble = gameUi().createDialog(texts()["TIPS"][isRunning ? 6 : 4].text());
    area.insert(bubble);
    bubble->setXY(80, -130);
}
}

void enterCoupletActivity() {
    OneRequest& request = module<Entering>().request;
    // While one request waits for its answer, further calls do nothing.
    if (!request.isOpen()) coupletMod().enterActivity(request.answer([] { openView<CoupletActivityOverlay>(); }));
}

CoupletActivityOverlay::CoupletActivityOverlay() : ActivityScreen(Backdrop{.showsBars = true}) {
    Group& screen = *group();
    if (coupletMod().getFlag()) askForAnswerList(ranking);
    screen.add<Image>("scene_garden")->setXY(HALF_W, HALF_H);
    title = addRibbon(screen, {scrollAt.x, 48}, texts()["NAME"].text());
    addRoundScroll();
    finisher = screen.add<Group>();
    finisher->setXY(beyondLeft, finisherAt.y);
    // Filled while the group still stands outside the left edge, at -260; the slide to 240 starts
    // after 400 ms.
    showFirstFinisher();
    transition().to(finisher, {.x = finisherAt.x, .time = 300, .delay = 400});
    sideButtons = {addSideButton(screen, 150, "glyph_rank", 1000, [this] { askForAnswerList(ranking); }),
        addSideButton(screen, 56, "glyph_back", 1100, [this] { leave(); })};
    createNotice();
    // Heard only now, since the handlers write into parts made above.
    hear("couplet_update_rank_and_time", [this](const Value&) { showResult(); });
    hear("couplet_update_wenquxing", [this](const Value&) { showFirstFinisher(); });
    hear("goto_couplet_main_ui", [this](const Value&) { makeWay(); });
    leaveOn("close_chat_view");
    everySecond(screen, [this] { tick(); });
}

void CoupletActivityOverlay::addRoundScroll() {
    constexpr float apart = 85;
    constexpr TextStyle label{.size = 18, .colour = Colour::body},
        value{.size = 24, .colour = Colour::own, .isBold = true};
    scroll = group()->add<HangingScroll>(scrollSize.width, scrollSize.height);
    scroll->setXY(scrollAt.x, -40);
    transition().to(scroll, {.y = scrollAt.y, .time = 400, .easing = Easing::outQuad});
    // The scroll drops for 400 ms, then unrolls for 700, and at 1100 the controls fade in.
    scroll->unroll(700, 400);
    Group& paper = scroll->paper();
    roundTitle = paper.add<Group>();
    paper.add<Panel>("divider", scrollSize.width - 80, 9.f)->y = 190;
    addText(paper, {-apart, 120}, texts()["TITLE"][1].text(), label);
    addText(paper, {apart, 120}, texts()["TITLE"][2].text(), label);
    rank = addText(paper, {-apart, 152}, "", value);
    usedTime = addText(paper, {apart, 152}, "", value);

    auto controls = paper.add<Group>();
    status = addText(*controls, {0, 224}, "", label);
    countdown = addText(*controls, {0, 256}, "", value);
    enter =
        controls->add<Button>(ButtonLook{.label = {texts()["ENTER"].text()}, .onRelease = [this] { enterRound(); }});
    enter->y = 320;
    addText(*controls, {0, 392}, texts()["TIPS"][1].text(),
        {.size = 18, .colour = Colour::faint, .width = scrollSize.width - 60});
    controls->alpha = 0;
    transition().to(controls, {.alpha = 1, .time = 300, .delay = 1100});
    showRound();
    showResult();
}

void CoupletActivityOverlay::showRound() {
    roundTitle->clear();
    addText(*roundTitle, {0, 62}, numbered(texts()["ROUND"], coupletMod().getRoundId()),
        {.size = 28, .colour = Colour::heading, .face = TextStyle::title});
}

void CoupletActivityOverlay::showResult() {
    const std::int64_t place = coupletMod().getRank().integer();
    // No place yet, 0 or less, shows as a dash.
    rank->setText(place > 0 ? std::to_string(place) : "–");
    usedTime->setText(formatTime(coupletMod().getUseTime().integer()));
}

void CoupletActivityOverlay::showFirstFinisher() {
    finisher->clear();
    if (const Value first = coupletMod().getFirstRole(); first.size() > 0) addFinisher(*finisher, first);
    else addHostess(*finisher);
}

void CoupletActivityOverlay::createNotice() {
    auto ticker = group()->add<FinisherTicker>();
    ticker->setXY(HALF_W, 110);
    // The plain pointer keeps the handler from owning the ticker, which the group holds.
    hear("push1501", [ticker = ticker.get()](const Value& push) {
        const Value message = push["data"];
        if (message["Rank"] == 1) {
            // Handed over before the event goes out, because the event's handler reads the first
            // role anew.
            coupletMod().takeFirstRole(message);
            tellFirstFinisher();
        }
        ticker->insertData(message);
    });
}

void CoupletActivityOverlay::tick() {
    if (round == Round::noMore) return;
    // Read anew on each tick, because the answer about the next round can change them.
    const std::int64_t now = dataMod().getNowTime(), opening = dateToSec(coupletMod().getOpenTime()),
                       closing = dateToSec(coupletMod().getCloseTime());
    // With an opening at 1000 and a closing at 1600, 990 is coming with 10 seconds shown, 1000 is
    // open with 600, and 1600 is closed.
    const Round before = std::exchange(round, now < opening   ? Round::coming
                                              : now < closing ? Round::open
                                                              : Round::closed);
    enter->setSlightGray(round != Round::open || coupletMod().getRoundFinishTime());
    if (round == Round::closed) return askForNextRound();
    // Clears the pause, so that the next closing is asked about at once.
    nextQuestion = 0;
    // The hostess's words depend on whether a round is running, so the figure is drawn again when
    // it opens.
    if (before == Round::coming && round == Round::open) tellFirstFinisher();
    status->setText(texts()["TITLE"][round == Round::open ? 4 : 3].text());
    countdown->setText(formatTime((round == Round::open ? closing : opening) - now));
}

// The server may not know it at once.
void CoupletActivityOverlay::askForNextRound() {
    constexpr int pause = 30;
    countdown->setText(formatTime(0));
    const std::int64_t now = dataMod().getNowTime();
    // A tick comes every second, so this holds the questions apart: after one at 2000 the next
    // goes out at 2030 at the earliest, and not while one is open.
    if (nextRound.isOpen() || now < nextQuestion) return;
    nextQuestion = now + pause;
    coupletMod().lookForNextRound(nextRound.answer([this] {
        showRound();
        tellFirstFinisher();
        // Still past the closing time means that no later round was given. From then on tick
        // returns at once and enterRound opens nothing. Otherwise the next tick takes up the new
        // times.
        if (dataMod().getNowTime() > dateToSec(coupletMod().getCloseTime())) round = Round::noMore;
    }));
}

void CoupletActivityOverlay::enterRound() {
    if (coupletMod().getRoundFinishTime()) return uiCommon().prompt(texts()["TIPS"][5].text());
    // The order matters: isEntering is set only when the round is open, so a press at another time
    // does not block a later one.
    if (round != Round::open || std::exchange(isEntering, true)) return;
    eventManager().dispatchEvent("goto_couplet_main_ui");
    group()->performWithDelay(300, [this] {
        isEntering = false;
        // The round may have closed during the 300 ms.
        if (round == Round::open) CoupletActivityMainUi::mainUi();
    });
}

// All is back in its place by the time the player returns.
void CoupletActivityOverlay::makeWay() {
    scroll->rollUp(700, [this] { scroll->unroll(700); });
    transition().to(finisher, {.x = beyondLeft, .time = 300, .delay = 500});
    // Starts after the way out has ended at 800 ms, so the two movements do not overlap.
    transition().to(finisher, {.x = finisherAt.x, .time = 300, .delay = 1000});
    transition().to(title, {.alpha = 0.01f, .time = 300, .delay = 500});
    transition().to(title, {.alpha = 1, .time = 300, .delay = 1000});
    for (const GroupPtr& button : sideButtons) slideOutAndBack(button, 1000);
}
