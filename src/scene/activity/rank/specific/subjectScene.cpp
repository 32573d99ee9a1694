/*
 * Draws the scene behind a ranking and plays its subject's voice. Both functions first ask whether
 * the ranking is about a minister, then go to the minister's or the consort's modules with the
 * same "SpecificId". The figures are placed by config rows for the costume or the character, with
 * fixed values to fall back on, and stand() turns the place of the feet into the position of the
 * figure's middle.
 */
#include "scene/activity/rank/specific/subjectScene.h"

#include "configs/CfgManager.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/activity/activityLook.h"
#include "scene/activity/award/rankTypes.h"
#include "scene/activity/rank/rankSubject.h"
#include "ui/HaremUi.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
struct Stand {
    float x, y, scale;    // of the feet
};

// Each of x, y and scale falls back on its own, so a row may give just some of them. The limit
// holds for config values as well: the consorts' usual 810 becomes 690, the ministers' 650 stays.
void stand(Figure& figure, const Value& place, Stand usual) {
    constexpr float lowest = 690;    // the skin's figures are busts, of which little would be left further down
    figure.setScale(float(place["scale"].number(usual.scale)));
    figure.setXY(float(place["x"].number(usual.x)),
        std::min(lowest, float(place["y"].number(usual.y))) - figure.contentHeight() / 2);
    figure.showSpine();
}

FigurePtr ministerFigure(const Value& id) {
    const Value costume = ministerCfgMod().getMinisterCurrentCostumeId(id).first,
                places = cfgManager()["ministerEnvset"];
    // A costume without a row of its own leaves this empty, and the minister's own row is used
    // instead.
    const Value inCostume = costume ? places["RANK_SPECIFIC_MINISTER_COSTUME"][costume] : Value();
    const FigurePtr figure = ministerUi().createMinisterImg(id, {}, costume);
    stand(*figure, inCostume ? inCostume : places["RANK_SPECIFIC_MINISTER"][id], {568, 650, 1});
    return figure;
}

FigurePtr consortFigure(const Value& id) {
    const Value costume = haremMod().getConcubineCostumeId(id).first, places = cfgManager()["concubineEnvset"];
    const FigurePtr figure = haremUi().createConcubineImg(id, {}, costume);
    // Unlike with ministers, a costume that lacks a row doesn't lead back to the consort's own row
    // but to the usual values.
    stand(*figure, costume ? places["RANK_SPECIFIC_CONCUBINE_COSTUME"][costume] : places["RANK_SPECIFIC_CONCUBINE"][id],
        {568, 810, 1.4f});
    return figure;
}
}

void addSubjectScene(Group& screen, const Value& ranking) {
    constexpr float nameY = 64, moonY = 400, ends = 72, plateHeight = 48;
    const bool isMinister = isAboutMinister(ranking);
    screen.add<Image>(isMinister ? "scene_court" : "scene_garden")->setXY(screenMiddle.x, screenMiddle.y);
    if (isMinister) screen.add<Image>("moon")->setXY(screenMiddle.x, moonY);
    screen.insert(isMinister ? ministerFigure(ranking["SpecificId"]) : consortFigure(ranking["SpecificId"]));
    // The name comes before its plate because the plate's width is taken from it: a name 200 wide
    // gets a plate of 272. toFront() then lifts it over the plate that was added later.
    const auto name =
        activityLook::addLine(screen, {screenMiddle.x, nameY, 0.5f}, subjectName(ranking), activityLook::heading);
    screen.add<Panel>("plate", name->width() + ends, plateHeight)->setXY(name->x, name->y);
    name->toFront();
}

void playSubjectVoice(const Value& ranking) {
    const Value id = ranking["SpecificId"];
    // A crown princess has her clip under the id with "_0" added, so 12 would become "12_0".
    if (isAboutMinister(ranking)) musicMod().play("minister", isCrownPrincess(id) ? Value(id.text() + "_0") : id);
    else musicMod().play(haremMod().getConcubineSex(id) == HaremMod::man ? "concubine_male" : "concubine", id);
}
