/*
 * Draws one pot as a framed card with the costume's figure inside and its name on a plate along
 * the lower edge. A tap does not call the picker directly: it raises an event that carries both
 * the costume and the pot's id.
 */
#include "classes/costume/selectBox/PotIcon.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "event/EventManager.h"
#include "i18n/I18nUiManager.h"
#include "ui/RoleUi.h"
#include "ui/widgets/animations.h"

PotIcon::PotIcon(const Value& costumeInfo, const Value& potId) : id(potId), costume(costumeInfo) {
    constexpr float wide = 120, high = 150, edge = 4, nameWidth = 113, lowestPlate = 30, figureScale = 0.55f;
    add<Panel>("item_frame_1", wide, high);

    // Only the minister has a role of his own here. Men and women both go in as consort, and the
    // last argument tells them apart: 0 for a man, 1 for anyone else.
    const FigureRole wearer = costume["CostumeType"] == ministerCostume ? FigureRole::minister : FigureRole::consort;
    const GroupPtr figure = roleUi().createFeltOrHalfImg(
        FigureSize::half, wearer, costume["CfgId"], costume["CostumeId"], costume["CostumeType"] == manCostume ? 0 : 1);
    figure->setScale(figureScale);
    add<Container>(wide - 2 * edge, high - 2 * edge)->insert(figure);

    const float size = float(i18nUiManager()["COSTUME"]["COSTUME_NAME_SIZE"].number(16));
    const auto label = std::make_shared<Text>(
        costume["Name"].text(), TextStyle{.size = size, .colour = Colour::heading, .width = nameWidth});
    // The plate grows with the name but keeps its lower edge on the frame's: a label 20 high gives
    // 30 and y = 60, one 40 high gives 44 and y = 53.
    const float plate = std::max(lowestPlate, 1.1f * label->height());
    add<Panel>("panel_tip", wide, plate)->y = label->y = (high - plate) / 2;
    insert(label);
    btnClick(*this, [this] { selectSelf(); });
}

void PotIcon::selectSelf() const {
    eventManager().dispatchEvent("ui_costume_box_select", {{"costumeInfo", costume}, {"potId", id}});
}
