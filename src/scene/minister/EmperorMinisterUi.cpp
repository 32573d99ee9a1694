/*
 * Shows a minister's card beside his aptitudes, one row of stars for each attribute, in a popup.
 * Whether he is at court is settled first, because it decides both the height of the box and
 * whether a button to his strengthening page is added at the end.
 */
#include "scene/minister/EmperorMinisterUi.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/imperialAcademy/academy.h"
#include "ui/GameUi.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/captions.h"

namespace {
constexpr float width = 600, height = 300, middleY = 162;

void addAptitude(Group& box, float y, const std::string& attribute, std::int64_t stars) {
    constexpr float rowX = 392, rowWidth = 368, nameX = 226, firstStarX = 412, starSide = 30, starsApart = 34;
    constexpr std::int64_t room = 5;
    box.add<Panel>("row", rowWidth, 44.f)->setXY(rowX, y);
    addText(box, {nameX, y}, attribute, {.colour = Colour::body})->anchorX = 0;
    // Up to five stars stand 34 apart. More are pushed together so that the last stays where the
    // fifth would be: nine stars stand 136 / 8 = 17 apart, from 412 to 548.
    const float apart = starsApart * float(room - 1) / float(std::max(stars, room) - 1);
    for (int star = 0; star < stars; star++)
        box.add<Image>("star_on", starSide, starSide)->setXY(firstStarX + apart * float(star), y);
}
}

void emperorMinisterUi::createIntensificationBox(const Value& ministerId) {
    constexpr float cardX = 112, rowsApart = 52, buttonRoom = 64;
    // A minister who is not at court has no info here, so this doubles as the test for the button.
    const bool isOwn = bool(ministerMod().getMinisterInfo(ministerId));
    const std::string name = ministerCfgMod().getMinisterCfg(ministerId)["Name"].text();
    const auto box = gameUi().createPopupBoxBg(
        {.title = name, .width = width, .height = height + (isOwn ? buttonRoom : 0), .useStackPopup = true});
    const GroupPtr card = ministerUi().createMinisterCard(ministerId);
    box->content()->insert(card);
    card->setXY(cardX, middleY);
    card->setScale(1.25f);

    const Value attributes = cfgManager().contents("ACADEMY")["ATTRIBUTE_TYPE_NAME"];
    const Value stars = ministerCfgMod().getMinisterShowStarCfg(ministerId);
    // Attributes count from 1. The 2.5 centres four rows on middleY, at 84, 136, 188 and 240.
    for (int type = 1; type <= attributes.size(); type++)
        addAptitude(*box->content(), middleY + rowsApart * (float(type) - 2.5f), attributes[type].text(),
            stars[type].integer());
    if (!isOwn) return;
    // Keeps the id by value, since the press comes after this function has returned.
    const auto strengthen = [ministerId] { page::open(academy::ministerPage(ministerId)); };
    box->content()
        ->add<Button>(ButtonLook{.label = {academy::text("STRENGTHEN")}, .onRelease = strengthen})
        ->setXY(width / 2, height + buttonRoom / 4);
}
