/*
 * Keeps a progress bar and a claim bubble in step with the alliance's record of a material. A
 * refresh reads the record and splits it into the bar's progress and the number of products still
 * to be claimed; it runs at the start and whenever the refresh event names this building. A tap on
 * the stove asks for the latest progress and then sends that event itself, while a tap on the
 * bubble claims what waits. The bubble lives in another group than the stove, so it is moved on
 * each frame and removed by hand.
 */
#include "classes/grid/Stove.h"

#include "classes/grid/Building.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/CrossMonopolyUi.h"
#include "tools/firstOf.h"
#include "ui/widgets/PackImg.h"
#include "ui/widgets/Sprite.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "value/lists.h"

namespace grid {
namespace {
constexpr const char* sheet = "cross_monopoly_second";
constexpr float fullBar = 74, emptyBar = 0.01f, barHeight = 16, bubbleSide = 60;
constexpr Point textPlace{35, 0};
}

// The event's name is built from the building's id, so the id must stay declared before it in the
// class.
Stove::Stove(const Cell& cell)
    : buildingId(cell.kind()), refreshEvent("update_material_progress_and_count_in_grid_" + buildingId.text()) {
    const Value materialType = firstOf({stateOfBuilding(buildingId).row["MaterialType"], 1});
    addTouchLight(*this, cell.pathOf("stove", "decorate"), [this] { openProduction(); });
    addProgress(cell.xScale, materialType);
    addBubble(cell.viewGroup, materialType);
    // This has to follow the two add calls, as it writes to the bar, the texts and the anchor that
    // they create.
    refresh();
    onFrame([this](double) { follow(); });
    hearWhileShown(*this, refreshEvent, [this](const Value& ids) {
        if (isSameId(ids[1], buildingId)) refresh();
    });
}

void Stove::addProgress(float mirroring, const Value& materialType) {
    progressGroup = add<Group>();
    progressGroup->xScale = mirroring;    // mirrored twice, it reads from the left
    progressGroup->setXY(30, -70);
    const auto track = packImg().create(progressGroup, sheet, "build_progress_bg");
    track->setSize({104, barHeight + 8});
    track->x = 25;
    const DisplayPtr icon = crossMonopolyUi().createMaterialItem(materialType);
    icon->x = -12;
    icon->setScale(0.3f);
    progressGroup->insert(icon);
    fill = progressGroup->add<Image>("assets/unpack/cross_monopoly/second_dialog/build_progress_fill.png");
    // Anchored at its left edge, the bar grows to the right when its width changes.
    fill->anchorX = 0;
    // An empty group that marks where the bubble belongs. Its visibility also serves as the flag
    // for whether the bubble is shown.
    claimAnchor = progressGroup->add<Group>();
    claimAnchor->setXY(30, -45);
    progressText = addText(*progressGroup, textPlace, "0/0", {.size = 18, .colour = {248, 240, 240}});
}

void Stove::addBubble(Group& viewGroup, const Value& materialType) {
    constexpr Point corner{20, -20};
    bubble = viewGroup.add<Group>();
    bubble->isVisible = false;    // until the stove has its place
    packImg().create(bubble, sheet, "build_item_fly_bg")->setSize({bubbleSide, bubbleSide});
    const DisplayPtr picture = crossMonopolyUi().createMaterialItem(materialType);
    picture->setScale(0.45f);
    bubble->insert(picture);
    const auto dot = bubble->add<Image>("badge", 20.f, 20.f);
    dot->setXY(corner.x, corner.y);
    dot->alpha = 0.8f;
    countText = addText(*bubble, corner, "0", {.size = 16, .colour = Colour::onPicture});
    // The bubble is not a child of the stove, so a tap has to be tied to the stove's life before
    // it may use it.
    btnClick(*bubble, whileAlive([this] { claim(); }));
    onFinalize([gone = bubble] { gone->removeSelf(); });
}

void Stove::refresh() {
    levelRow = stateOfBuilding(buildingId).row;
    const Value materialType = levelRow["MaterialType"];
    const Value entry = monopolyAllianceMod().getCurrentMaterialTypeProgress(materialType);
    const std::int64_t need = crossMonopoly::getMaterialLocalCfg(materialType)["NeedNum"].integer(1);
    std::int64_t progress = entry["Progress"].integer();
    // The server tells what has been put in. Whoever sees a product finished takes it off the record, one for each flash,
    // or the bar would be full again when the stove is built anew.
    if (need > 0 && need <= progress) {
        // With a need of 10 and a progress of 13, the record drops to 3 and the bar shows 3/10.
        // Only one product is taken per refresh: 23 becomes 13, which still fills the bar, and the
        // next refresh leaves 3.
        progress -= need;
        entry.set("Progress", progress);
    }
    showProgress(progress, need);
    const Value claimed = crossMonopolyMod().role()["MaterialProductAwardStat"][buildingId.text()];
    // What waits is all that was ever finished less what this building has claimed: 5 finished and
    // 3 claimed leave 2.
    showWaiting(entry["FinishTimes"] ? entry["FinishTimes"].integer() - claimed.integer() : 0);
}

void Stove::showProgress(std::int64_t progress, std::int64_t need) {
    const bool isEmpty = need <= 0 || progress <= 0;
    // A progress of 4 out of 10 gives a width of 29.6, and anything above the need stops at 74.
    fill->setSize({isEmpty ? emptyBar : std::min(fullBar, fullBar * float(progress) / float(need)), barHeight});
    const std::string text = std::to_string(progress) + "/" + std::to_string(need);
    // The first call only sets the text, so a newly built stove does not flash. Later ones flash,
    // and change the text 250 ms into it.
    if (!std::exchange(hasShownProgress, true)) return progressText->setText(text);
    const SpritePtr flash = addEffect(*progressGroup, "guard_lvup_effect", "board_glow", Plays::once, Blend::add);
    flash->setXY(textPlace.x, textPlace.y);
    flash->play();
    performWithDelay(250, [this, text] { progressText->setText(text); });
}

void Stove::showWaiting(std::int64_t count) {
    // More claims than finished products would give a negative number, so the count stops at zero.
    waiting = std::max<std::int64_t>(count, 0);
    claimAnchor->isVisible = waiting > 0;
    countText->setText(std::to_string(waiting));
}

void Stove::follow() {
    bubble->isVisible = claimAnchor->isVisible;
    if (!bubble->isVisible) return;
    constexpr float half = bubbleSide / 2;
    const Point at = claimAnchor->localToContent({});
    // Half the bubble's side is kept as a margin: an anchor at x = -50, off the screen, puts the
    // bubble's centre at 30.
    bubble->setXY(std::clamp(at.x, half, ::contentWidth - half), std::clamp(at.y, half, ::contentHeight - half));
}

void Stove::openProduction() {
    if (asking.isOpen()) return;
    monopolyAllianceMod().getProgressForMaterialProduct(asking.answer([this](const Value&) {
        crossMonopolyUi().createFlowerArtPopupDialog(levelRow);
        // The event carries a list because the listener compares its first entry with the
        // building's id.
        eventManager().dispatchEvent(refreshEvent, Value::list({buildingId}));
    }));
}

void Stove::claim() {
    if (claiming.isOpen() || waiting == 0) return;
    // The count is taken when the request goes out, since a refresh may change it before the reply
    // comes. The popup then tells the number that was waiting at the tap.
    monopolyAllianceMod().getMaterialProductAward(
        buildingId, claiming.answer([this, count = waiting](const Value& reply) {
            reply.merge({{"materialType", buildingId}, {"num", count}});
            showWaiting(0);
            crossMonopolyUi().createMonopolyRedPopups("material_product_award_view", reply);
        }));
}
}
