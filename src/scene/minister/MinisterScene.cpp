/*
 * Runs the equipment room, where a minister tries on spare pieces and sees what his power would
 * become. The state lies in one Fitting; every tap changes it and then calls show(), which
 * rebuilds the wearer, slots, preview, confirmation and spare list from it. Only the headings, the
 * button for another minister and the scroll area last as long as the scene. Confirming sends the
 * set to the server and, after the answer, begins a new fitting for the same minister.
 */
#include "classes/minister/ministerGround.h"
#include "configs/CfgManager.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "net/OneRequest.h"
#include "scene/Scene.h"
#include "scene/minister/EquipRow.h"
#include "scene/minister/Fitting.h"
#include "scene/minister/WearerBox.h"
#include "scene/page/words.h"
#include "tools/text.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"

namespace {
constexpr float rowWidth = EquipRow::extent.width, rowsApart = EquipRow::extent.height + 8;
// Laid out from the right edge: the spare pieces first, then the slots 24 to their left.
constexpr float spareX = FullScreen::room.xMax - rowWidth / 2, slotsX = spareX - rowWidth - 24, wearerX = 168;
// Rows begin at rowsTop and are placed by their middles, which explains firstRowY as half a row.
constexpr float headingY = 104, rowsTop = 128, firstRowY = EquipRow::extent.height / 2, buttonsY = 584;

std::string text(Key name) { return cfgManager().contents("EQUIP_ROOM")[name].text(); }

void addAt(Group& group, const DisplayPtr& object, float x, float y) {
    group.insert(object);
    object->setXY(x, y);
}

// A line of the preview: what the minister has, and what he would gain or lose.
GroupPtr comparison(const std::string& label, std::int64_t before, std::int64_t after) {
    constexpr float edge = rowWidth / 2 - 20, numberX = 76;
    auto line = std::make_shared<Group>();
    // Both numbers are anchored at their right end, the label at its left.
    const auto write = [&](const std::string& words, const TextStyle& style, float anchor, float x) {
        auto written = line->add<Text>(words, style);
        written->setAnchor(anchor, 0.5f);
        written->x = x;
    };
    write(label, {.size = 18, .colour = Colour::body}, 0, -edge);
    write(uiCommon().numberWithSeparator(before), {.isBold = true}, 1, after == before ? edge : numberX);
    // The difference appears only if there is one, and the total then moves left to make room.
    // From 900 to 850 the line reads 900 and, in the falling colour, -50; with equal values 900
    // stands alone at the edge.
    if (after != before)
        write((after > before ? "+" : "-") + uiCommon().numberWithSeparator(std::abs(after - before)),
            {.colour = after > before ? Colour::rising : Colour::falling, .isBold = true}, 1, edge);
    return line;
}

// The equipment room: a minister, what he tries on and what that would make of him, and the spare pieces.
class MinisterScene : public Scene {
public:
    MinisterScene();

private:
    void choose(const Value& ministerId);
    void show();
    void showWearer();
    void showSlots();
    void showPreview();
    void showSpare();
    void addConfirmation();
    void confirm();

    // Empty until choose() has run. The drawing methods use it without asking, so none of them may
    // be called earlier.
    std::optional<Fitting> fitting;
    GroupPtr page;
    std::shared_ptr<ScrollView> spare;
    // Allows one confirmation at a time.
    OneRequest confirming{*group()};
};
const SceneName<MinisterScene> name("scene.minister.ministerScene");

MinisterScene::MinisterScene() {
    Group& scene = *group();
    addPage(text("TITLE"));
    // Lists count from 1, so this is the first minister, or nothing if there is none.
    const Value first = equipRoomMod().getMinsterListCopy()[1];
    if (!first || !equipMod().checkEquipSystemWork()) {
        scene.add<Text>(text("CLOSED"), TextStyle{.colour = Colour::faint})->setXY(screenMiddle.x, screenMiddle.y);
        // Leaves fitting, page and spare unset, which is harmless as long as no button is created
        // before this point.
        return;
    }
    addAt(scene, uiCommon().createLineTitle(text("WORN")), slotsX, headingY);
    addAt(scene, uiCommon().createLineTitle(text("SPARE")), spareX, headingY);
    const auto pick = [this] {
        // The box hands back the chosen minister through whileOpen, which ties the answer to this
        // scene.
        openView<WearerBox>(whileOpen([this](const Value& minister) { choose(minister["Id"]); }));
    };
    addAt(scene, newButton({.normalType = ButtonLook::plain, .label = {text("OTHER_MINISTER")}, .onRelease = pick}),
        wearerX, buttonsY);
    spare = scene.add<ScrollView>(ScrollArea{.left = spareX - rowWidth / 2,
        .top = rowsTop,
        .width = rowWidth,
        .height = FullScreen::room.yMax - rowsTop,
        .fade = "fade_lacquer"});
    page = scene.add<Group>();
    // Must come last, because show() needs both the page and the spare list.
    choose(first["Id"]);
}

void MinisterScene::choose(const Value& ministerId) {
    // The new fitting is complete before it replaces the old one, so ministerId may refer to the
    // id inside the old one. Changes not confirmed are dropped with it.
    fitting = Fitting(ministerId);
    show();
}

void MinisterScene::show() {
    // Clears everything drawn from the fitting. The spare list lies outside the page and is
    // cleared in showSpare.
    page->clear();
    showWearer();
    showSlots();
    showPreview();
    addConfirmation();
    showSpare();
}

void MinisterScene::showWearer() {
    constexpr float moonY = 236, figureY = 268, nameY = 452, starsY = 494, levelY = 526, scale = 0.9f;
    const Value id = fitting->ministerId();
    const DisplayPtr moon = std::make_shared<Image>(groundOf(id)),
                     figure = std::make_shared<Figure>(faceOfOwnMinister(id));
    addAt(*page, moon, wearerX, moonY);
    // Inserted after the moon so that the figure stands in front of it.
    addAt(*page, figure, wearerX, figureY);
    for (const DisplayPtr& picture : {moon, figure}) picture->setScale(scale);
    addAt(*page, ministerUi().createMinisterNameGroup(id), wearerX, nameY);
    addAt(*page, ministerUi().createMinisterRarityImg(id), wearerX, starsY);
    const std::string level = academyText("INFO_LV").text() + " " + ministerMod().getMinisterInfo(id)["Lv"].text();
    page->add<Text>(level, TextStyle{.size = 18, .colour = Colour::body})->setXY(wearerX, levelY);
}

void MinisterScene::showSlots() {
    for (int slot = 1; slot <= Fitting::slots; ++slot) {
        auto row = page->add<EquipRow>(fitting->pieceIn(slot));
        // The three slots lie at 172, 268 and 364, which leaves the preview its place below them.
        row->setXY(slotsX, rowsTop + firstRowY + rowsApart * float(slot - 1));
        // An empty slot gets no tap, as there is nothing to take off.
        if (!fitting->pieceIn(slot)) continue;
        btnClick(*row, [this, slot] {
            fitting->takeOff(slot);
            show();
        });
    }
}

void MinisterScene::showPreview() {
    constexpr float middle = 464, height = 88, apart = 34;
    auto [before, after] = fitting->preview();
    // With both sides equal, comparison() shows each total without a difference.
    if (!fitting->isChanged()) after = before;    // our sums may be a little off the server's
    page->add<Panel>("panel_tip", rowWidth, height)->setXY(slotsX, middle);
    addAt(*page, comparison(academyText("ICON_INFO_ATTRIBUTE").text(), before.Power, after.Power), slotsX,
        middle - apart / 2);
    addAt(*page, comparison(academyText("FIGHT_POWER").text(), before.FightPower, after.FightPower), slotsX,
        middle + apart / 2);
}

void MinisterScene::showSpare() {
    Group& list = *spare->content();
    list.clear();
    // Asks for all pieces owned, so the text does not appear when the list is empty merely because
    // every piece is being worn.
    if (equipMod().getEquipmentNum() == 0)
        list.add<Text>(text("NO_PIECES"), TextStyle{.size = 18, .colour = Colour::faint, .width = rowWidth - 40})
            ->setXY(rowWidth / 2, firstRowY);
    float y = firstRowY;
    // This is the local copy, from which the fitting withdraws the pieces being tried on and to
    // which it returns those taken off.
    for (const Value piece : equipRoomMod().getRoleEquipListLocalCopy().items()) {
        auto row = list.add<EquipRow>(piece);
        // Uses the present y and moves it on for the next row: 44, 140, 236.
        row->setXY(rowWidth / 2, std::exchange(y, y + rowsApart));
        btnClick(*row, [this, piece] {
            // Fails only if no piece of this type is worn and no slot is free. Nothing has changed
            // then, so nothing is drawn anew.
            if (fitting->tryOn(piece)) show();
            else uiCommon().prompt(text("NO_FREE_SLOT"));
        });
    }
    spare->scrollTo(spare->contentY());    // the list may have become shorter
}

void MinisterScene::addConfirmation() {
    constexpr float countY = 534;
    const std::int64_t left = equipMod().checkLastClickTime(EquipMod::replacements).integer();
    page->add<Text>(
            extraStringGsub(text("CHANGES_LEFT"), {{"{num}", left}}), TextStyle{.size = 18, .colour = Colour::faint})
        ->setXY(slotsX, countY);
    auto button = page->add<Button>(ButtonLook{.label = {text("CONFIRM")}, .onRelease = [this] { confirm(); }});
    button->setXY(slotsX, buttonsY);
    // The grey is only a hint; confirm() tests for changes itself and answers with a prompt.
    button->setSlightGray(!fitting->isChanged());
}

void MinisterScene::confirm() {
    if (!fitting->isChanged()) return uiCommon().prompt(page::common("NOTHING_CHANGED"));
    // A second press while the request is open does nothing. Fitting::confirm updates the
    // equipment before it calls back, so choose() starts from the new set and the button turns
    // grey again.
    if (!confirming.isOpen()) fitting->confirm(confirming.answer([this] { choose(fitting->ministerId()); }));
}
}
