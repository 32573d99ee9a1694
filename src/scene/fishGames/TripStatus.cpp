/*
 * Shows how a trip stands on two plates, and builds the card that introduces a stage. refresh()
 * reads score, target, calm casts and full power from the event's modules, and has to run again
 * when these change. The power left comes from the caller instead, through showPower(), which
 * measures it against the full power that refresh() stored. stageCard() stands apart from the
 * plates: it reads the modules once, so another stage needs another card.
 */
#include "scene/fishGames/TripStatus.h"

#include "engine/display/Image.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/tables.h"
#include "scene/fishGames/Pond.h"
#include "scene/fishGames/fishingTabs.h"
#include "scene/page/view/pieces.h"
#include "ui/widgets/ProgressBar.h"
#include "ui/widgets/captions.h"
#include "value/lists.h"

using namespace fishGames;
using page::amount;
using page::Icon;

namespace fishingPage {
namespace {
const TextStyle onBar{.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline};

std::string stageText() {
    return text("STAGE_OF", {{"{num}", amount(fishGamesMod().getActivityData()["StageId"])},
                                {"{all}", amount(getFishGamesMapStageList().size())}});
}

// What it looks like, how many there are, what it brings and what it costs.
void addKind(Group& card, Point at, const Value& kind, std::int64_t power) {
    constexpr float room = 88, tallest = 50;
    const Value id = kind["id"], row = getFishGamesTcCrossFishElement(id);
    const bool isBomb = FishBoardMod::getFishGamesBoomElementFlag(id), isStory = row["StoryId"].integer() != 0;
    const auto picture = card.add<Image>(pictureOf(id));
    picture->setXY(at.x, at.y);
    // Shrinks a picture to fit 88 by 50 but never enlarges it: one of 176 by 50 is halved, one of
    // 40 by 30 stays as it is.
    picture->setScale(
        std::min({room / std::max(picture->width(), 1.f), tallest / std::max(picture->height(), 1.f), 1.f}));
    if (kind["num"].integer() > 1) addText(card, {at.x + 34, at.y + 18}, "×" + amount(kind["num"]), onBar);
    if (kind["newFlag"] == 1)
        page::addFitted(card, {at.x, at.y - 32}, room, text("NEW"), {.size = 16, .colour = Colour::heading}, 0.5f);
    // Lists count from 1 here. The first entry gives what the catch is worth, and the last one
    // gives the figure beside the bolt. A bomb is asked about with a power of 0.
    const Value gains = FishBoardMod::getFishGamesGetLostList(id, isBomb ? 0 : power);
    const std::string worth = isBomb ? text("TAKES_ALL_NEAR") : isStory ? "?" : gains[1][2].text();
    page::addFitted(
        card, {at.x, at.y + 40}, Size{room, 40}, worth, {.size = 20, .colour = Colour::own, .isBold = true}, 0.5f);
    card.add<Image>("glyph_bolt", 18.f, 18.f)->setXY(at.x - 14, at.y + 66);
    addText(card, {at.x + 8, at.y + 66}, gains[gains.length()][2].text(), {.size = 18, .colour = Colour::quiet});
}

// Centres label and icons as one row. With a label 100 wide and two awards the row starts at -110,
// the icons are centred on 26 and 86, and the last one ends at 110.
void addStageAwards(Group& card, float y, const Value& awards) {
    constexpr float side = 48, apart = 60;
    // Added without a place at first, because the row's start depends on the width of the finished
    // text.
    const auto label = addText(card, {}, text("STAGE_PAYS"), {.size = 20, .colour = Colour::heading});
    float x = -(label->width() + apart * float(awards.size())) / 2;
    label->setAnchor(0, 0.5f);
    label->setXY(x, y);
    x += label->width() + apart - side / 2;
    for (const Value& award : awards.items())
        page::addIcon(card, {std::exchange(x, x + apart), y}, side, Icon::item(award));
}
}

// Texts stay empty and bars at 0 until refresh() and showPower() fill them. Each bar is added
// before or apart from its text, so that the score stays readable on top of its bar.
TripStatus::TripStatus() {
    constexpr Size scoreRoom{330, 72}, powerRoom{216, 72};
    constexpr float middle = 48, upper = 30, lower = 60;
    constexpr Point at{24 + scoreRoom.width / 2, middle}, powerAt{764, middle};
    const auto addPlate = [this](Point middle, Size room) {
        const auto plate = add<Panel>("panel_tip", room.width, room.height);
        plate->setXY(middle.x, middle.y);
        plate->onTouch([](const TouchEvent&) { return true; });    // who taps it doesn't mean to cast
    };
    addPlate(at, scoreRoom);
    stage = addText(*this, {at.x, upper}, "", {.size = 18, .colour = Colour::heading, .isBold = true});
    scoreBar = add<ProgressBar>(scoreRoom.width - 32, 0.);
    scoreBar->setXY(at.x, lower);
    score = addText(*this, {at.x, lower}, "", onBar);

    addPlate(powerAt, powerRoom);
    power = addText(*this, {powerAt.x, upper}, "", {.size = 18, .colour = Colour::heading, .isBold = true});
    add<Image>("glyph_bolt", 22.f, 22.f)->setXY(powerAt.x - 62, upper);
    powerBar = add<ProgressBar>(powerRoom.width - 32, 0.);
    powerBar->setXY(powerAt.x, lower);
    calm = addText(*this, {powerAt.x, 104}, "",
        {.size = 18, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
}

void TripStatus::refresh() {
    const auto result = fishMapMod().getFishGamesGameOverStatus();
    const Value trip = fishGamesMod().getActivityData(), casts = fishHookMod().getFishGamesStaticBuffNum();
    stage->setText(stageText());
    score->setText(amount(trip["CurScore"]) + " / " + amount(result.target));
    // A target of 0 counts as 1, so there is no division by zero.
    scoreBar->setRatio(double(result.score) / double(std::max<std::int64_t>(result.target, 1)));
    calm->setText(casts.integer() > 0 ? text("CALM_FOR", {{"{num}", amount(casts)}}) : "");
    fullPower = std::max<std::int64_t>(
        getFishGamesTcCrossFishStageTask(trip["MapId"], trip["StageId"])["StartPower"].integer(), 1);
    // Makes the next showPower() draw even if the power left is the same, since the full power it
    // is measured against may be another now.
    powerShown = -1;
}

// Called in each frame, so it stores the new figure and returns at once if that equals the old
// one. With a full power of 200, 50 left fill a quarter of the bar.
void TripStatus::showPower(std::int64_t left) {
    if (std::exchange(powerShown, left) == left) return;
    power->setText(text("POWER") + " " + amount(left));
    powerBar->setRatio(double(left) / double(fullPower), 120);
}

GroupPtr stageCard() {
    constexpr float apart = 96, awardsHeight = 64, bottom = 541;
    constexpr std::size_t mostKinds = 9;
    const auto card = std::make_shared<Group>();
    const Value lying = fishBoardMod().getFishGamesSortMapInfo(),
                awards = fishMapMod().getFishGamesAdvanceBonusPreview();
    // Kinds after the ninth are left out, which keeps the panel at 9 * 96 + 72 = 936 wide at most.
    // Up to four kinds share the least width of 480.
    std::vector<Value> kinds;
    for (const Value& kind : fishMapMod().getFishGamesHookPreview({{"FishMapRole", {{"MapInfo", lying}}}}).items())
        if (kinds.size() < mostKinds) kinds.push_back(kind);
    const float height = 262 + (awards.size() > 0 ? awardsHeight : 0), top = -height / 2;
    // The lower edge stays at 541 whatever the height: without awards the card is 262 high and
    // centred on 410, with them 326 high and centred on 378.
    card->setXY(contentWidth / 2, bottom - height / 2);
    card->add<Panel>("box_lacquer", std::max(apart * float(kinds.size()) + 72, 480.f), height);
    addRibbon(*card, {0, top}, stageText());
    const Value goal{{"{score}", amount(fishMapMod().getFishGamesGameOverStatus().target)},
        {"{power}", amount(fishGamesMod().getActivityData()["Power"])}};
    addText(*card, {0, top + 56}, text("STAGE_GOAL", goal), {.size = 22, .colour = Colour::heading, .isBold = true});

    // Spreads the kinds evenly about the middle: three of them stand at -96, 0 and 96.
    float x = -apart * float(kinds.size() - 1) / 2;
    // The power a kind costs is looked up by its id among what lies in the water, the same list
    // the preview was made from.
    for (const Value& kind : kinds)
        addKind(*card, {std::exchange(x, x + apart), top + 116}, kind,
            findRecord(lying, {{"Id", kind["id"]}})["CostPower"].integer());
    if (awards.size() > 0) addStageAwards(*card, top + 232, awards);
    addText(*card, {0, height / 2 - 34}, text("HOW_TO_CAST"), {.size = 20, .colour = Colour::onPicture});
    return card;
}
}
