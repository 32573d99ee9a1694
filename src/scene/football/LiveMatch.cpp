/*
 * Shows a running match by deriving everything from one number, the shown frame. On each picture
 * pass() first lets follow() move that frame towards the server's clock, then draws stadium,
 * score, minute and goal show from it, so joining late or skipping pictures loses nothing. Goals
 * are found by comparing their frames with the shown one. Packets and cheers run beside this
 * through requests that each hold back a second one while open. Once the frame reaches the length,
 * showEnd() takes over the goal show.
 */
#include "scene/football/LiveMatch.h"

#include "engine/Loop.h"
#include "engine/Timer.h"
#include "engine/display/shapes.h"
#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballPacketMod.h"
#include "modules/games/football/stages.h"
#include "modules/timed/tableRows.h"
#include "scene/football/footballTabs.h"
#include "scene/football/live.h"
#include "scene/page/price.h"
#include "scene/page/view/pieces.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/StackPopup.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/playground.h"

using namespace football;

namespace {
constexpr double second = framesPerSecond, longestFrame = 100;    // ms

// The server's clock, as fine as the pictures follow each other. 0 while this match doesn't run.
double runningFrame(const Value& match) {
    if (getMatchStage() != liveStageOf(int(match["MatchIndex"].within(1, 2)))) return 0;
    // getMatchRunningTime() gives the frames, and the fraction of the clock's present second is
    // added on top: at a clock of 100.25 that is a quarter of framesPerSecond. A running time of 0
    // stays exactly 0, because follow() reads it as a match that doesn't run.
    const double clock = runtime().SysTime + timer().uptime() / 1000;
    const auto frames = double(getMatchRunningTime());
    return getMatchRunningTime() == 0 ? 0 : frames + (clock - std::floor(clock)) * second;
}

// The last match in the list wins, so the chances have to be in order of their frames. Null before
// the first goal. The pointer leads into the given vector and is good only as long as that is
// unchanged.
const Chance* lastGoal(const std::vector<Chance>& chances, double frame) {
    const Chance* last = nullptr;
    for (const Chance& chance : chances)
        if (chance.isGoal && double(chance.frame) <= frame) last = &chance;
    return last;
}
}

// Members are initialised in the order of their declaration in the class, and this relies on it:
// length and chances need replay, and frame needs length. The frame starts where the match is now,
// not at the kick-off.
LiveMatch::LiveMatch(const Value& shownMatch)
    : match(shownMatch), replay(footballLiveMod().getLocalMatchData()[match["MatchIndex"].within(1, 2)]),
      length(double(live::lengthOf(replay))), chances(chancesOf(replay)), frame(std::min(runningFrame(match), length)),
      stadium(addPlayground(*group())->add<MatchPitch>(live::playOf(match, replay), live::namesOf(match))),
      goalShow(group()->add<GoalShow>()) {
    addBoard();
    addControls();
    stackPopup().takeBackKey(group(), [this] { close(); });
    hear("__scene", [this](const Value&) { close(); });
    group()->onFrame([this](double ms) { pass(ms); });
    // Draws the first picture at once. It has to come after addBoard() and addControls(), as it
    // writes to score and minute and may clear cheers.
    pass(0);
    fetchPackets();
}

std::string LiveMatch::teamOf(pitch::Side side) const {
    const Value team = match[side == pitch::red ? "Red" : "Blue"];
    return team["TeamName"].text(footballPage::teamName(team["TeamId"]));
}

void LiveMatch::addBoard() {
    constexpr float room = 170, y = 34;
    const auto board = group()->add<Group>();
    board->add<Panel>("panel_tip", 540.f, 64.f)->setXY(screenMiddle.x, y);
    // All distances are multiplied by towards, -1 for the left and 1 for the right, so both halves
    // mirror each other. The name of the supported team stands 160 from the middle instead of 150
    // and gets a star at 232.
    const auto addTeam = [&](pitch::Side side, float x, float towards, Colour colour) {
        board->add<Rect>(10.f, 44.f, colour)->setXY(x + towards * 256, y);
        const bool isOwn = bool(match[side == pitch::red ? "Red" : "Blue"]["TeamSupport"]);
        page::addFitted(*board, {x + towards * (150 + (isOwn ? 10 : 0)), y}, room, teamOf(side),
            {.size = 22, .colour = isOwn ? Colour::heading : Colour::onPicture, .isBold = true}, 0.5f);
        if (!isOwn) return;
        const auto star = board->add<Image>("star_on");
        star->setScale(0.6f);
        star->setXY(x + towards * 232, y);
    };
    addTeam(pitch::red, screenMiddle.x, -1, {185, 64, 47});
    addTeam(pitch::blue, screenMiddle.x, 1, {62, 130, 168});
    score =
        addText(*board, {screenMiddle.x, y - 9}, "", {.size = 30, .colour = Colour::heading, .face = TextStyle::title});
    minute = addText(*board, {screenMiddle.x, y + 18}, "", {.size = 16, .colour = Colour::onPicture, .isBold = true});
}

void LiveMatch::addControls() {
    group()->add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = [this] { close(); }})->setXY(1076, 56);
    packetButton =
        group()->add<Button>(ButtonLook{.label = {.text = footballPage::text("PACKETS"), .width = 148, .height = 36},
            .glyph = "glyph_envelope",
            .onRelease = [this] { openPacket(); }});
    packetButton->setXY(964, 56);
    // Hidden until showPackets() has a packet to offer.
    packetButton->isVisible = false;
    // The cheers have a group of their own so that showEnd() can remove them together.
    cheers = group()->add<Group>();
    addCheers();
}

void LiveMatch::addCheers() {
    constexpr int mostShown = 3;    // any others are on the stadium's page
    constexpr float first = 52, apart = 88, gap = 10;
    float x = first;
    for (const Value& row : configTable("TcCrossSoccerCheer").items()) {
        // With these numbers x goes 52, 140, 228, and at 316 it is past 52 + 88 * 2 = 228, so a
        // fourth button is never made.
        if (x > first + apart * (mostShown - 1)) return;
        const auto button =
            cheers->add<Button>(ButtonLook{.label = {.text = page::priceText(row["ConsumeItem"]), .width = apart - gap},
                .glyph = footballPage::glyphOfCheer(row),
                .onRelease = [this, id = row["Id"]] { cheer(id); }});
        button->setXY(x, 50);
        x += apart;
    }
}

// follow() comes first because the rest reads frame. showScore() comes before the goal show, since
// it may announce a new goal whose words are then shown in the same picture.
void LiveMatch::pass(double ms) {
    loop().keepPace();
    follow(ms);
    const Chance* goal = lastGoal(chances, frame);
    // Frames become seconds here. Without a goal it is the full length of the show, at which there
    // is nothing to see.
    const double sinceGoal = goal ? (frame - double(goal->frame)) / second : GoalShow::length;
    const bool isExcited = sinceGoal < GoalShow::length || frame < excitedUntil || frame >= length;
    stadium->show(frame, isExcited ? 1 : 0);
    showScore();
    // From here on the goal show belongs to the end of the match, even if a goal fell just before.
    // The cap of 100 ms keeps a long gap between pictures from skipping the start of it.
    if (frame >= length) return showEnd(std::min(ms, longestFrame) / 1000);
    goalShow->show(sinceGoal);
}

// Counted anew from the frame rather than added up, so the score is right after any jump.
int LiveMatch::goalsOf(pitch::Side side) const {
    const auto isScored = [&](const Chance& chance) {
        return chance.isGoal && chance.side == side && double(chance.frame) <= frame;
    };
    return int(std::ranges::count_if(chances, isScored));
}

void LiveMatch::showEnd(double seconds) {
    // 0 means that the end has not been announced yet.
    if (sinceEnd == 0) {
        cheers->clear();
        const int red = goalsOf(pitch::red), blue = goalsOf(pitch::blue);
        goalShow->announce(footballPage::text("FULL_TIME"),
            red == blue ? footballPage::text("DRAW")
                        : footballPage::text("WINS", {{"{team}", teamOf(red > blue ? pitch::red : pitch::blue)}}));
    }
    // At least a little is added, as the constructor's pass(0) may arrive here with 0 seconds, and
    // the next call would then announce the result again.
    sinceEnd += std::max(seconds, 0.001);
    goalShow->show(sinceEnd, GoalShow::forGood);
}

// A sync may move the server's clock a little. Small differences are made up for on the way.
void LiveMatch::follow(double ms) {
    const double due = std::min(runningFrame(match), length);
    // The clock gives 0 both before and after the match. If some of it was shown already it must
    // be over, so the frame goes to the end; otherwise it stays at 0.
    if (due <= 0) return void(frame = frame > 0 ? length : 0);    // the match's time is over
    // A tenth of the gap is closed with each picture. At frame 100 with a step of 1 and 103 due,
    // behind is 2 and the frame becomes 101.2. If it is ahead, it slows down or stands still, but
    // max() keeps it from running backwards. Only a gap of more than a second is jumped, in either
    // direction.
    const double steps = ms * second / 1000, behind = due - frame - steps;
    frame = std::abs(behind) > second ? due : std::max(frame, frame + steps + behind * 0.1);
    frame = std::min(frame, length);
}

void LiveMatch::showScore() {
    const int red = goalsOf(pitch::red), blue = goalsOf(pitch::blue);
    score->setText(std::to_string(red) + " : " + std::to_string(blue));
    constexpr int playedMinutes = 90;    // as the game counts, however short the match is
    // Half of the length gives 45 + 1, so 46'. The first frame gives 1', and just before the end
    // it is 90'.
    minute->setText(frame >= length ? footballPage::text("FULL_TIME")
                                    : std::to_string(int(frame * playedMinutes / length) + 1) + "'");
    // exchange() stores the new sum and returns the old one, so a goal is celebrated once. Opening
    // the view after a goal also gets here; whether its show is still visible depends on the time
    // since that goal.
    if (std::exchange(goalsShown, red + blue) != red + blue) celebrate();
}

void LiveMatch::celebrate() {
    const Chance* goal = lastGoal(chances, frame);
    if (!goal) return;
    const std::string scorer = stadium->scorerOf(goal->frame);
    // The score's text is used as it stands, so showScore() must have set it before calling this.
    goalShow->announce(footballPage::text("GOAL"),
        footballPage::text(scorer.empty() ? "GOAL_BY" : "GOAL_OF",
            {{"{name}", scorer}, {"{team}", teamOf(goal->side)}, {"{score}", score->text()}}));
    // Its packet is there as soon as the server's clock has passed the goal.
    group()->performWithDelay(2000, [this] { fetchPackets(); });
}

void LiveMatch::fetchPackets() {
    if (fetching.isOpen()) return;
    footballPacketMod().getLiveRedList({}, fetching.answer([this](const Value& list) {
        // The list is built anew from each answer, so packets received elsewhere drop out.
        packets.clear();
        for (const Value& packet : list.items())
            if (!packet["SelfReceived"]) packets.push_back(packet["RedBoxGuid"]);
        showPackets();
    }));
}

void LiveMatch::showPackets() {
    packetButton->isVisible = !packets.empty();
    packetButton->setBadge(int(packets.size()));
}

void LiveMatch::openPacket() {
    if (packets.empty() || opening.isOpen()) return;
    const Value guid = packets.back();    // the oldest
    // Taken off before the answer, so the badge falls at once. The fetch after the answer then
    // sets the list right.
    packets.pop_back();
    showPackets();
    footballPacketMod().openRedBox(guid, opening.answer([this](const Value&) { fetchPackets(); }));
}

void LiveMatch::cheer(const Value& cheerId) {
    if (cheering.isOpen() || spending.holdsBack()) return;
    if (const std::string why = footballPage::whyNotNow(); !why.empty()) return Module::toast(why);
    // The id is captured by value, because the reference may be gone by the time
    // checkTeamSupport() calls this.
    const auto use = [this, cheerId] {
        footballPacketMod().useCheerItem(cheerId, cheering.answer([this](const Value& reply) {
            // Counted from the answer, not from the tap: three seconds of match time.
            excitedUntil = frame + 3 * second;
            if (reply["UnlockShopFlag2"]) Module::toast(footballPage::text("SHELF_OPENED"));
            fetchPackets();
        }));
    };
    footballMatchMod().checkTeamSupport(group()->whileAlive(use));
}

void live::watch(const Value& match) { openView<LiveMatch>(match); }
