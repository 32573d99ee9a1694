/*
 * Builds the full view of the chosen minister: his background, then a group with figure, name and
 * marks that fades in as one. For a new minister update() removes the old background and group and
 * builds both anew, so the add functions can count on an empty `shown`. The figure's offsets come
 * from tables, while the name and the speciality's plate are placed by their measured widths.
 */
#include "classes/minister/selectBox/FigureArea.h"

#include "classes/minister/ministerGround.h"
#include "configs/GuardPositions.h"
#include "engine/display/Image.h"
#include "engine/display/Transition.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace {
constexpr float side = 190;    // from the middle to the marks at the edges

// Minister and guard stand beside each other.
Point besideGuard(const Value& minister, const Value& costume, const Value& guardLv) {
    if (!guardLv) return {0, 0};
    const Value guard = minister["AdornGuardId"];
    // A place made for the costume goes before the minister's general one. Coordinates that the
    // chosen place lacks count as -50.
    const Value worn = costume ? guardPositions().withCostume(costume)[guard][guardLv] : Value();
    const Value place = worn ? worn : guardPositions().withMinister(ministerIdOf(minister))[guard][guardLv];
    return {float(place["x"].number(-50)), float(place["y"].number(-50))};
}

// Two figures are drawn further to the left than all others.
float ownOffset(const Value& id) { return id == 29 || id == 37 ? 30 : 0; }
}

void FigureArea::update(const Value& minister) {
    constexpr double coming = 120;
    // An empty minister changes nothing, and the one on show is not rebuilt, which saves the fade
    // from starting again.
    if (!minister || (shown && isSameId(shownId, minister["Id"]))) return;
    if (shown) shown->removeSelf();
    if (view) view->removeSelf();
    // The background goes in first and so lies behind the figure.
    view = add<Image>(groundOf(ministerIdOf(minister)));
    view->y = 150;
    shown = add<Group>();
    shownId = minister["Id"];
    addFigure(minister);
    addName(ministerIdOf(minister));
    addMarks(minister);
    shown->alpha = 0.01f;
    transition().to(shown, {.alpha = 1, .time = coming});
}

void FigureArea::addFigure(const Value& minister) {
    constexpr float middle = 180, scale = 0.9f;
    const Value id = ministerIdOf(minister), guardLv = ministerCfgMod().getGuardLv(id);
    Value costume;
    // Takes just the first key as the costume; with no entries it stays empty and the minister's
    // own places apply.
    for (auto [worn, entry] : minister["CurrentCostume"].fields()) {
        costume = worn;
        break;
    }
    const Point offset = besideGuard(minister, costume, guardLv);
    auto figure = ministerUi().createMinisterImg(id, {guardLv, minister["AdornGuardId"]}, costume);
    // Both shifts add up: minister 29 with a guard but no place in the tables stands at x -20, y
    // 130.
    figure->setXY(offset.x + ownOffset(id), middle + offset.y);
    figure->setScale(scale);
    figure->showSpine();
    shown->insert(figure);
}

// The name and its stars are centred together.
void FigureArea::addName(const Value& id) {
    constexpr float line = 350, gap = 12, edge = 20, height = 42;
    auto name = ministerUi().createImgMinisterName(id), rarity = ministerUi().createMinisterRarityImg(id);
    const float width = name->width() + gap + rarity->width();
    auto ground = shown->add<Panel>("panel_tip", width + 2 * edge, height);
    ground->y = line + nameAddY;
    ground->alpha = 0.8f;
    shown->insert(name);
    shown->insert(rarity);
    // With a name 100 wide and stars 40 wide the whole is 152: the name covers -76 to 24, the
    // stars 36 to 76, leaving the gap of 12.
    name->setXY((name->width() - width) / 2, line + nameAddY);
    rarity->setXY((width - rarity->width()) / 2, line + nameAddY);
}

void FigureArea::addMarks(const Value& minister) {
    constexpr float top = 24, apart = 40, markSide = 36, cloneSide = 56, plateHeight = 32;
    constexpr std::int64_t specialities = 11;
    const Value special = ministerCfgMod().getMinisterCfg(ministerIdOf(minister))["Special"];
    if (special.integer() >= 1 && special.integer() <= specialities) {
        auto text = std::make_shared<Text>(
            ministerCfgMod().getMinsiterSpecialCfg(special)["Name"].text(), TextStyle{.size = 18});
        fontAdaptation(*text, {side, 0});
        // The plate ends at the right edge whatever its text: 60 of text gives 92 of plate with
        // its middle at 144.
        const float width = text->width() + plateHeight, middle = side - width / 2;
        shown->add<Panel>("panel_tip", width, std::max(plateHeight, text->height() + 4))->setXY(middle, top);
        shown->insert(text);
        text->setXY(middle, top);
    }
    float nextY = top;
    for (const Value badge : minister["BadgeDict"].items()) {
        // Empty places are skipped before `nextY` moves, so the seals close up: the first stands
        // at 64, the next at 104.
        if (badge.integer() == 0) continue;
        shown->add<Image>("mark_seal", markSide, markSide)->setXY(side - markSide / 2, nextY += apart);
    }
    auto strengthening = ministerUi().createMinisterStrengthenLv(minister["Id"]);
    strengthening->setXY(-side + markSide / 2, top);
    shown->insert(strengthening);
    if (isClone(minister)) shown->add<Image>("minister_avatar", cloneSide, cloneSide)->setXY(-side + cloneSide / 2, 80);
}
