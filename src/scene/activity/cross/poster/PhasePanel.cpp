/*
 * Fills the poster's lower part with one of two layouts, picked in the constructor by hasBegun():
 * contestants or a hint before the start, the leading server and player after it. Both layouts
 * pass their deadline to showRemainTime(), which empties the countdown group before filling it
 * again. The countdown group and the button have to exist before a layout is added, since either
 * layout uses both. A press on the button asks for brief leaderboard data, and the main dialog
 * opens only in the answer to that request.
 */
#include "scene/activity/cross/poster/PhasePanel.h"

#include "engine/display/Image.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/activity/cross/board/CrossActivityMainDialog.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/page/words.h"
#include "scene/season/seasonAwards.h"
#include "tools/time.h"
#include "ui/CrossActivityUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
constexpr float width = PhasePanel::width, left = -width / 2, right = width / 2;
constexpr float listHeight = 156, countdownY = 212, buttonY = 264;

bool hasCome(const char* moment) { return dataMod().getNowTime() >= dateToSec(current()[moment]); }
// Where NeedPreheat is 0 the clock isn't consulted, so the ranking counts as begun even if
// StartTime still lies ahead.
bool hasBegun() { return current()["NeedPreheat"] == 0 || hasCome("StartTime"); }

struct Leader {
    std::string heading, name;
    bool isOwn;
    DisplayPtr emblem;
};

void addLeader(Group& panel, float y, const Leader& leader) {
    // The text starts at -144 and may run to 220, a room of 364, which keeps 16 free before the
    // right edge at 236.
    constexpr float height = 82, emblemX = left + 46, textX = left + 92, room = right - textX - 16;
    panel.add<Panel>("row_lacquer", width, height)->y = y;
    panel.insert(leader.emblem);
    leader.emblem->setXY(emblemX, y);
    addLine(panel, {textX, y - 16}, 0, room, leader.heading, {.size = 18, .colour = Colour::body});
    addLine(panel, {textX, y + 14}, 0, room, leader.name,
        {.colour = leader.isOwn ? Colour::value : Colour::lacking, .isBold = true});
}

void addLeaders(Group& panel, bool hasEnded) {
    // Rows are 82 high and centred on these values: they cover 3 to 85 and 93 to 175, leaving a
    // gap of 8.
    constexpr float serverY = 44, playerY = 134, side = 60;
    const Value server = current()["TheFirstServer"][1], first = current().make("TheFirst");
    addLeader(panel, serverY,
        {text(hasEnded ? "WINNING_SERVER" : "LEADING_SERVER"), serverName(server), isOwnServer(server),
            std::make_shared<Image>("glyph_alliance", side - 8, side - 8)});
    std::string name = first[1].text();
    // The separator is added only if there is a leading player and the home server has a name;
    // otherwise it would stand with nothing after it.
    if (const std::string home = serverName(first[3]); first[1] && !home.empty()) name += " · " + home;
    // The portrait comes from field 5 if that is set, and from field 2 if not.
    addLeader(panel, playerY,
        {text(hasEnded ? "WINNING_PLAYER" : "LEADING_PLAYER"), name, isOwnName(first[1]),
            roleUi().roleHead({.smallHeadId = first[5] ? first[5] : first[2], .side = side})});
}
}

PhasePanel::PhasePanel(Group& poster, Point topMiddle) : View(poster.add<Group>()) {
    group()->setXY(topMiddle.x, topMiddle.y);
    countdown = group()->add<Group>();
    open = group()->add<Button>(
        ButtonLook{.label = {.text = text("LEADERBOARD"), .width = 260}, .onRelease = [this] { openLeaderboard(); }});
    open->y = buttonY;
    if (hasBegun()) addRunning();
    else addPreheat();
}

void PhasePanel::addPreheat() {
    open->setSlightGray(true);
    showRemainTime(txt(12), current()["StartTime"]);
    group()->add<Panel>("row_lacquer", width, listHeight)->y = listHeight / 2;
    // The list and the hint share the same area, so only one of them is drawn.
    if (current()["ActorList"].size() > 0) return addContestants();
    addText(*group(), {0, listHeight / 2}, texts()["TIP"][current()["ActivityType"]][1].text(),
        {.colour = Colour::body, .width = 400});
}

void PhasePanel::addContestants() {
    constexpr int shown = 5;
    constexpr float firstY = 22, apart = 28, standingY = 180;
    const Value contestants = current()["ActorList"];
    // Places count from 1. Five rows, 28 apart, lie at 22 to 134 and so fit the list height of
    // 156; a shorter list simply ends earlier.
    for (int place = 1; place <= std::min(shown, contestants.size()); place++) {
        const Value name = contestants[place][1];
        const TextStyle style{.colour = isOwnName(name) ? Colour::value : Colour::body};
        const float y = firstY + apart * float(place - 1);
        addText(*group(), {left + 32, y}, std::to_string(place), style);
        addLine(*group(), {left + 64, y}, 0, 260, name.text(), style);
    }
    // Shared by the tap area and the link. It keeps its own handle on the contestants, whereas
    // ActorNum is read at the moment of the tap.
    const auto showAll = [contestants] {
        crossActivityUi().contestantInArea(
            {.rankData = contestants, .popupType = Contestants::signUp, .actorNum = current()["ActorNum"]});
    };
    uiCommon().createMaskLayer(
        {.x = 0, .y = listHeight / 2, .width = width, .height = listHeight, .parent = group(), .tapListener = showAll});
    addLink(*group(), {right - 18, listHeight - 24}, txt(3), showAll);
    // A rank of 0 means that the player is not among the contestants.
    const bool isListed = current()["ActorRank"] != 0;
    addLine(*group(), {0, standingY}, 0.5f, width, txt(isListed ? 4 : 5),
        {.size = 18, .colour = isListed ? Colour::own : Colour::heading});
}

void PhasePanel::addRunning() {
    const bool hasEnded = hasCome("EndTime");
    addLeaders(*group(), hasEnded);
    const Value awardEnd = current()["AwardEndTime"];
    const std::string label = txt(6) + "：";
    // Before the end, two countdowns follow each other: the one to EndTime starts the one to
    // AwardEndTime from its finish callback. The callback copies label and awardEnd because these
    // locals are gone by then.
    if (hasEnded) showRemainTime(txt(13), awardEnd);
    else showRemainTime(label, current()["EndTime"], [this, label, awardEnd] { showRemainTime(label, awardEnd); });
    // Set once by hand, because the event only tells of later changes.
    updateCrossActivityRed();
    hear("update_cross_activity_red", [this](const Value&) { updateCrossActivityRed(); });
}

void PhasePanel::showRemainTime(const std::string& label, const Value& endTime, Callback<> onFinish) {
    countdown->clear();
    addCountdown(*countdown, {0, countdownY}, {label, endTime, std::move(onFinish)});
}

void PhasePanel::updateCrossActivityRed() {
    // The condition takes in both operands of ||, so either kind of award gives -1, and 0 is left
    // for when there is neither.
    open->setBadge(hasSeasonAward(current()["ActivityType"]) || crossRankMod().hasAwardToClaim() ? -1 : 0);
}

void PhasePanel::openLeaderboard() {
    // Asks the clock again at the press, so a panel built during preheat lets the player through
    // once StartTime has come.
    if (!hasBegun()) return uiCommon().prompt(page::common("NO_RANKING"));
    // A second press is dropped while the first request is still unanswered.
    if (opening.isOpen()) return;
    crossRankMod().getCrossActivityBriefLeaderboardData(opening.answer([](const Value&) {
        eventManager().dispatchEvent(playFigures, false);
        openView<CrossActivityMainDialog>();
    }));
}
