/*
 * Lets the player choose one garment from up to two and sends the choice to the server. The rows
 * come from the shared award, and each gets a figure, a name and a button. Once the server
 * answers, the award is updated first, then events hide the buttons and inform the award's dialog,
 * and last the received garment is shown. The box leaves when that last dialog calls back.
 */
#include "scene/activity/award/final/ClothesPickDialog.h"

#include "configs/CfgManager.h"
#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"
#include "ui/ActivityUi.h"
#include "ui/RoleUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr Size boxSize{800, 548};
constexpr int mostChoices = 2, daysToWear = 30;
constexpr float tipY = 62, choicesApart = 360, figureY = 236, figureScale = 0.76f, nameY = 416, buttonY = 484;
constexpr Size namePlate{300, 44};
}

ClothesPickDialog::ClothesPickDialog(std::shared_ptr<FinalAward> finalAward)
    : ActivityScreen(BoxFrame{.background = "box_lacquer",
          .title = cfgManager().contents("ACTIVITY")["CHOOSE_CLOTHES"].text(),
          .width = boxSize.width,
          .height = boxSize.height,
          .useStackPopup = true}),
      award(std::move(finalAward)), buttons(box().content()->add<Group>()) {
    box()
        .content()
        ->add<FilledText>(TemplateText{.strs = cfgManager().contents("CROSS_MATCH_THREE")["FINAL_AWARD_TIP"].text(),
            .replaceTxt = {{"time", {daysToWear, Colour::heading}}},
            .txtColor = Colour::body})
        ->setXY(boxSize.width / 2, tipY);
    const Value clothes = award->clothes();
    const int count = std::min(clothes.size(), mostChoices);
    // Spreads the choices evenly about the middle of the box: two stand at x 220 and 580, a single
    // one at 400. Rows count from 1, hence `i + 1`.
    for (int i = 0; i < count; i++)
        addChoice(clothes[i + 1], boxSize.width / 2 + (float(i) - float(count - 1) / 2) * choicesApart);
    // `choose` sends false here after a successful claim, which hides the buttons of both garments
    // at once.
    hear("reward_btn_status", [this](const Value& isShown) { buttons->isVisible = bool(isShown); });
}

void ClothesPickDialog::addChoice(const Value& row, float x) {
    Group& content = *box().content();
    auto figure = content.add<Group>();
    figure->add<Image>("moon");
    figure->insert(roleUi().createRoleImg(row["ItemId"]));
    figure->setXY(x, figureY);
    figure->setScale(figureScale);
    content.add<Panel>("plate", namePlate.width, namePlate.height)->setXY(x, nameY);
    auto name = content.add<Text>(row["Name"].text(), TextStyle{.face = TextStyle::title});
    fontAdaptation(*name, {namePlate.width - 40, 0});
    name->setXY(x, nameY);
    const ButtonLook look{.label = {cfgManager().contents("BUTTON")["GET_AWARD"].text()},
        .onRelease = [=, this] { choose(row); },
        .sound = 2};
    buttons->add<Button>(look)->setXY(x, buttonY);
}

// Both buttons lead here and share one request, so while an answer is awaited a second press, even
// on the other garment, does nothing.
void ClothesPickDialog::choose(const Value& row) {
    if (choosing.isOpen()) return;
    const auto show =
        choosing.answer([=, this] { activityUi().createGetDressDialog(row, whileOpen([this] { leaveSoon(); })); });
    // The choice counts even if this box and the award's have been closed meanwhile.
    const Value& data = award->cfg.data;
    // The answer holds the award by its own shared pointer and does not touch this box, apart from
    // `show`, which goes through `choosing`.
    crossMatchThreeMod().finalClothAward(
        data["ActivityId"], data["ActivityType"], row["ItemId"], [show, award = award] {
            award->setFinalClothHasAward(1);
            eventManager().dispatchEvent("reward_btn_status", false);
            eventManager().dispatchEvent("final_reward_status", 1);
            show();
        });
}
