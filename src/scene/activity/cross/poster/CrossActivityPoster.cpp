/*
 * Draws the poster of the current ranking: its prize figures, a board with awards and phases, and
 * the period. Whether it is a duel and whether its type has a sign-up decide the layout, the
 * captions and what a tap on a figure opens. The figures are kept in a list so that the
 * playFigures event can rest them and start them again. Opening starts the scene music; closing
 * stops it and lets the main dialog show its effects.
 */
#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/music/MusicMod.h"
#include "runtime/Switches.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/activity/cross/CrossRankScreen.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/activity/cross/poster/PhasePanel.h"
#include "scene/activity/cross/poster/Prize.h"
#include "scene/annals/AnnalsUi.h"
#include "scene/minister/EmperorMinisterUi.h"
#include "scene/owl/OwlUi.h"
#include "ui/HaremUi.h"
#include "ui/ItemUi.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/LastPress.h"
#include "ui/widgets/UiCommon.h"

using namespace crossRank;

namespace {
constexpr Point figureAt{250, 330};
constexpr float boardTop = 96, boardHeight = 480, margin = 24, tipY = 132, awardsY = 198, phaseY = 256;
constexpr int posterMusic = 39;

// What a cross-server ranking pays, who leads it, and how long it lasts.
class CrossActivityPoster : public CrossRankScreen {
public:
    CrossActivityPoster();

private:
    void addPrizeFigures();
    void addFigure(const FigurePtr& figure, float x, const Value& placement);
    void showPrizeDetails() const;
    void addAwardTip();
    void addAwards();
    void closed() override;
    std::string prizeName() const;

    const Prize prize = prizeOf(current());
    // True for the types without sign-up, and so for every duel; addAwardTip depends on that when
    // it orders its cases.
    const bool hasOwnMinister = !hasSignUp(current()["ActivityType"]);
    const float boardX = isDuel() ? HALF_W : 764;    // a duel has no figure beside it
    // Stays empty in a duel, where the playFigures event then has nothing to do.
    std::vector<FigurePtr> figures;
};

CrossActivityPoster::CrossActivityPoster()
    : CrossRankScreen("cross_activity_poster_bg_" + current()["ActivityType"].text() + (isDuel() ? "_2" : "")) {
    const Value activity = current();
    if (!isDuel()) addPrizeFigures();
    group()
        ->add<Panel>("box_lacquer", PhasePanel::width + 2 * margin, boardHeight)
        ->setXY(boardX, boardTop + boardHeight / 2);
    addAwardTip();
    addAwards();
    openView<PhasePanel>(*group(), Point{boardX, phaseY});
    addPeriod(txt(1), activity["StartTime"], activity["EndTime"]);
    group()->insert(annalsUi::createSaintBuildDetectionGroup({{"activityId", activity["ActivityId"]},
        {"activityType", activity["ActivityType"]}, {"activityEndTime", activity["EndTime"]}}));
    addSaintButton(0, crossRankMod().getProgress());
    // Goes back to the hub if the player came from there, unlike the leaderboard screen, which
    // just leaves.
    addReturnButton([this] { returnToHub(); });

    musicMod().play("scene", posterMusic);
    leaveOn("close_chat_view");
    // showPrizeDetails sends false before it opens a view, and the leaderboard screen sends true
    // when it closes.
    hear(playFigures, [this](const Value& plays) {
        for (const FigurePtr& figure : figures)
            if (plays) figure->showSpine();
            else figure->removeSpine();
    });
}

void CrossActivityPoster::addPrizeFigures() {
    constexpr float besideEachOther = 80, plateY = 548, plateWidth = 420, halo = 420;
    const Value placements = cfgManager()["ministerEnvset"];
    // With a consort the two figures stand 80 to either side of x 250, the minister at 170 and the
    // consort at 330. Alone, the minister stays at 250.
    const float shift = prize.consortId ? besideEachOther : 0;
    group()->add<Image>("moon", halo, halo)->setXY(figureAt.x, figureAt.y - 68);
    if (prize.consortId)
        addFigure(haremUi().createConcubineImg(prize.consortId), figureAt.x + shift,
            placements["CROSS_ACTIVITY_CONCUBINE_SPINE_CFG"][prize.consortId]);
    addFigure(ministerUi().createMinisterImg(prize.ministerId), figureAt.x - shift,
        placements["CROSS_ACTIVITY_SPINE_CFG"][prize.ministerId]);
    // A sign-up type whose prize has no item has nothing to name, so the plate is left out;
    // showPrizeDetails makes the same test.
    if (!hasOwnMinister && prize.mode == Prize::noItem) return;
    group()->add<Panel>("panel_tip", plateWidth, 52.f)->setXY(figureAt.x, plateY);
    addLine(*group(), {figureAt.x, plateY}, 0.5f, plateWidth - 32, txt(14) + prizeName() + " " + txt(15),
        {.colour = Colour::body});
}

// Places a figure by its own config entry, whose x and y are offsets from the given spot and whose
// scales fall back to 1. It is then remembered in figures, without which the playFigures event
// would pass it by.
void CrossActivityPoster::addFigure(const FigurePtr& figure, float x, const Value& placement) {
    group()->insert(figure);
    figure->setXY(x + float(placement["x"].number()), figureAt.y + float(placement["y"].number()));
    figure->xScale = float(placement["xScale"].number(1));
    figure->yScale = float(placement["yScale"].number(1));
    figure->showSpine();
    onMeantTap(*figure, [this](const TapEvent&) { showPrizeDetails(); });
    figures.push_back(figure);
}

void CrossActivityPoster::showPrizeDetails() const {
    if (!hasOwnMinister && prize.mode == Prize::noItem) return;
    // Sent only after the test above, so a tap that opens nothing leaves the figures moving. The
    // owl dialog is handed the callback that starts them again.
    eventManager().dispatchEvent(playFigures, false);
    if (hasOwnMinister) emperorMinisterUi::createIntensificationBox(prize.ministerId);
    else owlUi::recruitOwlDialog(prize.itemId, [] { eventManager().dispatchEvent(playFigures, true); });
}

// Writes the line above the awards. The duel is tested first because hasOwnMinister is true there
// as well. A package shows its item name alone, another item follows the general tip, and without
// an item the tip stands by itself.
void CrossActivityPoster::addAwardTip() {
    std::string tip = txt(16), name;
    if (isDuel()) {
        tip = texts()["WINER_TEXT"].text();
    } else if (hasOwnMinister) {
        tip = txt(2);
        name = prizeName();
    } else if (prize.mode != Prize::noItem) {
        name = itemMod().getItemName(prize.itemType, prize.itemId);
        if (prize.mode == Prize::package) tip.clear();
    }
    // The placeholder is there in every case; an empty name simply leaves the tip.
    const auto line = uiCommon().mulColorText2({.strs = tip + "#{name}#",
        .replaceTxt = {{"name", {name, Colour::prize}}},
        .txtColor = Colour::heading,
        .txtSize = 22,
        .width = PhasePanel::width,
        .height = 40,
        .txtAnchorX = 0,
        .look = {.align = TextStyle::left, .face = TextStyle::title}});
    group()->insert(line);
    line->setXY(boardX - PhasePanel::width / 2, tipY);
}

// Lays out the first awards from the board's left edge. A duel fits up to six icons of 64 with
// gaps of 8, 424 in all; otherwise up to four of 84 with gaps of 12, 372 in all.
void CrossActivityPoster::addAwards() {
    constexpr float width = PhasePanel::width;
    const int most = isDuel() ? 6 : 4;
    const float side = isDuel() ? 64 : 84, apart = side + (isDuel() ? 8 : 12);
    const Value awards = current()["AwardList"][1];
    for (int i = 1; i <= std::min(most, awards.size()); i++) {
        const Value award = awards[i];
        const auto icon = itemUi().createIcon(
            {.itemType = award[1], .itemId = award[2], .count = award[3], .width = side, .height = side});
        // The place depends on i, so an award without an icon leaves a gap and the others do not
        // move up.
        if (!icon) continue;
        group()->insert(icon);
        icon->setXY(boardX - width / 2 + side / 2 + apart * float(i - 1), awardsY);
    }
    group()->add<Image>("arrow")->setXY(boardX + width / 2 - 16, awardsY);
    // Covers the whole row, so a tap anywhere on it opens the rank awards at the players' page.
    uiCommon().createMaskLayer(
        {.x = boardX, .y = awardsY, .width = width, .height = side, .parent = group(), .tapListener = [] {
             showRankAwards(1);
         }});
}

// The minister's name comes before the item's, which is used only when the prize has no minister
// id.
std::string CrossActivityPoster::prizeName() const {
    if (prize.ministerId) return ministerCfgMod().getMinisterCfg(prize.ministerId)["Name"].text();
    return itemMod().getItemName(prize.itemType, prize.itemId);
}

void CrossActivityPoster::closed() {
    musicMod().newStop();
    // Answers the hide event that enter sends just before it opens this poster.
    eventManager().dispatchEvent("__main_dialog_show_effect");
}
}

// The poster reads current() while it is being built, so the ranking's data must have arrived
// first.
void showCrossActivityPosterDialog() { openView<CrossActivityPoster>(); }
