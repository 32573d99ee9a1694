/*
 * Shows one consort in layers: the window holds the palace, the maid and then the consort with her
 * plates, while the frame and the speech bubble lie above it. `setImg` empties the changing layers
 * and fills them for the new consort. `showMaid` remembers the maid under the consort on show, so
 * `setImg` can bring her back later.
 */
#include "classes/concubine/selectBox/ConcubineFigure.h"

#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "modules/family/harem/HaremMod.h"
#include "runtime/Switches.h"
#include "ui/ForeignAffairsUi.h"
#include "ui/GameUi.h"
#include "ui/HaremUi.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr float standing = 70;    // of the figures' middle, which the frame cuts off below

std::string backgroundOf(const Value& palaceId) {
    if (palaceId.integer() <= 0) return "scene_garden";
    return "harem_concubien_bg_" + haremMapUi().getPalaceBgWithPalaceId(palaceId).text();
}

// One below the other in the upper left corner.
void addSpecialities(Group& parent, const Value& concubine) {
    constexpr Size plate{132, 32};
    constexpr float edge = 16, gap = 4;
    const Value shares = haremMod().getConcubineSpecialCfg(concubine["Special"])["SpecialAdd"];
    // Places count from the middle of the frame and are the middle of a plate: x = 16 + (132 -
    // 528) / 2 = -182 and y = 16 + (32 - 250) / 2 = -93. Each further plate lies 36 lower.
    Point at{edge + (plate.width - ConcubineFigure::frame.width) / 2,
        edge + (plate.height - ConcubineFigure::frame.height) / 2};
    for (const auto& [attribute, name] : cfgManager().contents("ACADEMY")["ATTRIBUTE_TYPE_NAME"].fields()) {
        // Moves on before `at` changes, so an attribute without a share leaves no hole in the
        // column.
        if (shares[attribute].number() <= 0) continue;
        parent.add<Panel>("panel_tip", plate.width, plate.height)->setXY(at.x, at.y);
        fontAdaptation(
            *addText(parent, at, name.text(), {.size = 18, .colour = Colour::own}), {plate.width - edge, plate.height});
        at.y += plate.height + gap;
    }
}
}

ConcubineFigure::ConcubineFigure() {
    auto window = add<Container>(frame.width, frame.height);
    // The height follows the proportions of the screen, not those of the frame. The empty id gives
    // the garden until `setImg` changes the picture.
    background = window->add<Image>(backgroundOf({}), frame.width, frame.width * SCREEN_H / SCREEN_W);
    maidLayer = window->add<Group>();
    people = window->add<Group>();
    add<Panel>("frame_picture_lacquer", frame.width, frame.height);
    bubble = add<Group>();
}

void ConcubineFigure::setImg(const Value& concubineId) {
    constexpr float narrowestPlate = 106, plateEdges = 48;
    const HaremMod& harem = haremMod();
    // Set before the end of this method, where `showMaid` files the maid under it.
    shownId = concubineId;
    for (const GroupPtr& layer : {people, maidLayer, bubble}) layer->clear();
    background->setPicture(backgroundOf(harem.getConcubineInfo(concubineId)["PalaceId"]));

    const Value costume = harem.getConcubineCostumeId(concubineId).first;
    const Value offset = cfgManager()["concubineEnvset"]["CONCUBINE_UPGRADE_CFG_COSTUME"][costume];
    const FigurePtr figure = haremUi().createConcubineImg(concubineId, {}, costume);
    people->insert(figure);
    figure->setXY(float(offset[1].number()), standing + float(offset[2].number()));
    figure->setScale(harem.getConcubineSex(concubineId) == HaremMod::man ? 0.9f * 0.97f : 0.9f);

    auto name = std::make_shared<Text>(
        harem.getConcubineName(concubineId), TextStyle{.colour = Colour::heading, .face = TextStyle::title});
    // A name 100 wide gets a plate of 148, one 50 wide the least, 106. The name is measured first
    // but inserted after the plate, to lie above it.
    const float width = std::max(narrowestPlate, name->width() + plateEdges);
    name->setXY(16 + (width - frame.width) / 2, frame.height / 2 - 36);
    people->add<Panel>("panel_tip", width, 40.f)->setXY(name->x, name->y);
    people->insert(name);
    addSpecialities(*people, harem.getConcubineInfo(concubineId));
    if (const Value maid = maids[concubineId]) showMaid(maid);
}

void ConcubineFigure::showMaid(const Value& maid) {
    // Before the first `setImg` there is no consort to remember the maid for.
    if (!shownId) return;
    maids.set(shownId, maid);
    maidLayer->clear();
    const FigurePtr figure = foreignAffairsUi().createVassalMaid(maid);
    maidLayer->insert(figure);
    figure->setXY(180, standing);
    figure->setScale(0.6f);
    // Mirrored after `setScale`, which would otherwise set the sign back.
    figure->xScale = -figure->xScale;
    figure->alpha = 0;
    transition().to(figure, {.alpha = 1, .time = 333});
}

void ConcubineFigure::showChat() {
    constexpr double turn = 375, stay = 300;
    bubble->clear();
    const GroupPtr words = gameUi().createDialog(cfgManager().contents("VASSAL")["THANK_LARGESS"].text());
    bubble->insert(words);
    words->setXY(90, -10);
    words->setScale(0.01f);
    transition().to(words, {.xScale = 1, .yScale = 1, .time = turn, .easing = Easing::outBack});
    // Waits until the words have grown and stayed: shrinking starts at 375 + 300 = 675 ms and ends
    // at 1050.
    transition().to(words, {.xScale = 0.01f, .yScale = 0.01f, .time = turn, .delay = turn + stay, .onComplete = [this] {
                                bubble->clear();
                            }});
}
