#include "scene/manHanFeast/FeastHud.h"

#include "engine/display/Image.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/manHanFeast/DishLine.h"
#include "modules/player/item/ItemMod.h"
#include "scene/manHanFeast/feastShared.h"
#include "scene/page/words.h"
#include "ui/ItemUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/ProgressBar.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "value/lists.h"

using page::amount;

namespace {
constexpr Point scoreMiddle{124, 550}, vitalityMiddle{964, 40};
constexpr float leftButtons = 62;

const char* glyphOf(const Value& row) {
    constexpr const char* glyphs[] = {"glyph_knife", "glyph_fan", "glyph_vase", "glyph_tea"};
    return glyphs[row["Kind"].within(1, 4) - 1];
}
}

FeastHud::FeastHud(Feast& ofGame, Taps whenTapped) : game(ofGame), taps(std::move(whenTapped)) {
    add<Button>(ButtonLook{.glyph = "glyph_back", .onRelease = taps.leave})->setXY(leftButtons, 50);
    add<Button>(ButtonLook{.label = {.text = feastScreens::text("NEW_GAME"), .width = 110},
                    .glyph = "glyph_return",
                    .onRelease = taps.newGame})
        ->setXY(leftButtons, 146);
    addScore();
    addPlate(vitalityMiddle, {186, 44});
    vitality = addText(*this, vitalityMiddle, "", {.size = 18});
    add<Button>(ButtonLook{.glyph = "glyph_plus", .onRelease = taps.buyVitality})->setXY(1084, 52);
    addHelpings();
}

// Who taps it doesn't mean to shoot.
void FeastHud::addPlate(Point middle, Size room) {
    const auto plate = add<Panel>("panel_tip", room.width, room.height);
    plate->setXY(middle.x, middle.y);
    plate->onTouch([](const TouchEvent&) { return true; });
}

void FeastHud::addScore() {
    const auto [x, y] = scoreMiddle;
    addPlate(scoreMiddle, {216, 148});
    addText(*this, {x, y - 56}, page::common("SCORE"), {.size = 16, .colour = Colour::quiet});
    score = addText(
        *this, {x, y - 27}, "0", {.size = 32, .colour = Colour::heading, .isBold = true, .face = TextStyle::title});
    progress = add<ProgressBar>(124.f, 0.);
    progress->setXY(x - 30, y + 7);
    goal = addText(*this, {x - 30, y + 30}, "", {.size = 16});
    reward = add<Group>();
    reward->setXY(x + 66, y + 16);
    best = addText(*this, {x, y + 56}, "", {.size = 16, .colour = Colour::quiet});
    doubled = addText(*this, {x, y - 92}, "", {.size = 20, .colour = Colour::warning, .isBold = true});
}

void FeastHud::addHelpings() {
    constexpr float x = 1078, first = 172, apart = 112;
    float y = first;
    for (const Value& row : FeastShots::getCheatItemInfo().items()) {
        const Value item = Value::list({ITEMTYPE::MATERIAL_ITEM, row["ItemId"]});
        const auto mark = add<Image>("guide_ring", 96.f, 96.f);
        const auto button = add<Button>(ButtonLook{.label = {.text = page::itemName(item), .width = 104},
            .glyph = glyphOf(row),
            .onRelease = [help = taps.help, row] { help(row); }});
        const auto count = addText(*this, {x + 24, y + 20}, "",
            {.size = 16, .colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
        for (const DisplayPtr& part : {DisplayPtr(mark), DisplayPtr(button)}) part->setXY(x, y);
        mark->isVisible = false;
        helpings.push_back({row, button, count, mark});
        y += apart;
    }
}

void FeastHud::refresh() {
    const Value role = game.getManHanFeastRoleDate();
    const std::int64_t now = role["CurScore"].integer(), next = role["NextScore"].integer();
    if (now != shownScore) transitionNumEffect(score, std::exchange(shownScore, now), now);
    progress->setRatio(next > 0 ? std::min(double(now) / double(next), 1.) : 1);
    showReward(role["NextAwardList"][1]);
    goal->setText(
        next > 0 ? feastScreens::text("NEXT_REWARD", {{"{num}", amount(next)}}) : feastScreens::text("ALL_REWARDS"));
    best->setText(page::common("BEST_GAME") + " " + amount(role["HistoryMaxScore"]));
    const std::int64_t doubles = game.shots.getDoubleScoreTime();
    doubled->setText(doubles > 0 ? feastScreens::text("DOUBLED", {{"{num}", doubles}}) : "");
    vitality->setText(feastScreens::text("VITALITY") + " " + amount(game.shots.getVitInfo()["Remaining"]) + "/" +
                      amount(game.shots.getVitInfo()["MaxRounds"]));
    for (const HelpingButton& helping : helpings) {
        helping.count->setText(amount(itemMod().getItemNum(ITEMTYPE::MATERIAL_ITEM, helping.row["ItemId"])));
        helping.button->setSlightGray(!taps.whyNoHelp(helping.row).empty());
    }
}

void FeastHud::showReward(const Value& award) {
    constexpr float side = 54;
    if (award.sameContent(shownReward)) return;
    shownReward = award;
    reward->clear();
    if (const auto icon = itemUi().createIcon(
            {.itemType = award[1], .itemId = award[2], .count = award[3], .width = side, .height = side}))
        reward->insert(icon);
}

void FeastHud::markHelping(const Value& itemId) {
    for (const HelpingButton& helping : helpings) helping.mark->isVisible = isSameId(helping.row["ItemId"], itemId);
}
