/*
 * Builds the closing box over a dimmed screen: ribbon, text, awards if there are some, and a row
 * of buttons. All of it hangs in the one group that is returned, so the caller clears the whole
 * verdict by removing that. Buttons only run their choice; they do not close the box.
 */
#include "scene/haremFight/Verdict.h"

#include "engine/display/Image.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"

namespace haremFight {
namespace {
constexpr float width = 620, textRoom = width - 96;

void addChoices(Group& box, float y, const std::vector<Verdict::Choice>& choices) {
    constexpr float apart = 224;
    // Centres the row: two choices stand at -112 and 112, three at -224, 0 and 224.
    float x = -apart * float(choices.size() - 1) / 2;
    for (const Verdict::Choice& choice : choices) {
        const ButtonLook look{.normalType = choice.style, .label = {choice.label}, .onRelease = choice.run};
        box.add<Button>(look)->setXY(x, y);
        x += apart;
    }
}
}

GroupPtr addVerdict(Group& screen, const Verdict& verdict) {
    constexpr float withAwards = 340, withoutAwards = 220, dimmed = 0.5f;
    const auto all = screen.add<Group>();
    uiCommon().createMaskLayer({.alpha = dimmed, .parent = all});
    const GroupPtr box = all->add<Group>();
    box->setXY(screenMiddle.x, screenMiddle.y);
    // Ribbon, text and buttons are placed from this height, so they follow the box when it is
    // lower without awards.
    const float height = verdict.awards.size() > 0 ? withAwards : withoutAwards;
    box->add<Panel>("box_paper", width, height);
    addRibbon(*box, {0, -height / 2}, verdict.title);
    addText(*box, {0, -height / 2 + 76}, verdict.text, {.size = 20, .colour = Colour::body, .width = textRoom});
    if (verdict.awards.size() > 0) {
        const GroupPtr awards = gameUi().createAwardGroup(verdict.awards);
        awards->anchorChildren = true;
        box->insert(awards);
        awards->y = 14;
    }
    addChoices(*box, height / 2 - 56, verdict.choices);
    // Only the box pops up; the mask stays at full size.
    popUpEffect(box);
    return all;
}
}
