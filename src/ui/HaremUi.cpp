/*
 * Builds the pictures and cards of consorts and opens the boxes that tell about them. Looks come
 * from faceOfConsort, names and titles from haremMod, and both boxes are opened through gameUi.
 * The class keeps no state between calls, so whatever a method returns belongs to the caller, who
 * has to place it.
 */
#include "ui/HaremUi.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "modules/family/harem/HaremMod.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

FigurePtr HaremUi::createConcubineImg(const Value& id, const Value& sex, const Value& costumeId) {
    Face face = faceOfConsort(id, costumeId);
    if (sex) face.isWoman = sex != HaremMod::man;
    return std::make_shared<Figure>(face);
}

GroupPtr HaremUi::createConcubineRectIcon(const Value& concubine) {
    // The title is needed twice: as the raw value for the card's third argument, and through its
    // record for the name written on the card.
    const Value id = concubine["CfgId"], title = haremMod().getConcubineTitleCfgWithTitle(concubine["Title"]);
    return personCard(faceOfConsort(id), haremMod().getConcubineName(id), concubine["Title"], title["Name"].text());
}

GroupPtr HaremUi::createConcubineIcon(const Value& id) {
    return personCard(faceOfConsort(id), haremMod().getConcubineName(id));
}

void HaremUi::showAddInfoBox(const Value& concubine) {
    const Value texts = cfgManager().contents("HAREM");
    std::string body = texts["CONCUBINE_ATTRIBUTE"].text() + ":";
    // Two spaces go before each number, so the values 10 and 20 follow the colon as "  10  20".
    for (const Value& attribute : concubine["Attribute"].items())
        body += "  " + uiCommon().numberWithSeparator(attribute);
    gameUi().showConfirmDialog(
        {.title = haremMod().getConcubineName(concubine["CfgId"]), .body = body, .hasCancel = false});
}

GroupPtr HaremUi::createConcubineAddNumEffect(std::int64_t gain) {
    constexpr float rise = 60;
    auto effect = std::make_shared<Group>(), rising = effect->add<Group>();
    rising->add<Text>("+" + uiCommon().numberWithSeparator(gain), TextStyle{.size = 28,
                                                                      .colour = Colour::favour,
                                                                      .isBold = true,
                                                                      .face = TextStyle::title,
                                                                      .outline = Colour::outline});
    // The number stands still for a delay of 300, then climbs 60 and fades out within 900, so it
    // is gone after 1200.
    Motion up{.y = -rise, .alpha = 0, .time = 900, .delay = 300, .easing = Easing::inQuad};
    // Removes the whole effect, so the caller need not clean up. The pointer is raw, so that the
    // waiting motion does not keep the effect alive.
    up.onComplete = [effect = effect.get()] { effect->removeSelf(); };
    transition().to(rising, std::move(up));
    return effect;
}

void HaremUi::showFavroAllResult(const Value& reply) {
    constexpr float apart = 132, rowHeight = 190;
    constexpr int inRow = 4;
    auto list = std::make_shared<Group>();
    int count = 0;
    for (const Value& entry : reply["ConcubineList"].items()) {
        auto one = list->add<Group>();
        // Fills rows of four from the left. The sixth entry has count 5: column 1, row 1, so it
        // stands at 132, 190.
        one->setXY(float(count % inRow) * apart, float(count / inRow) * rowHeight);
        one->insert(createConcubineIcon(entry["CfgId"]));
        const std::string gain = "+" + uiCommon().numberWithSeparator(entry["AddForce"]);
        one->add<Text>(gain, TextStyle{.size = 18, .colour = Colour::favour, .isBold = true})->y = 92;
        count++;
    }
    gameUi().createRedPopups({.content = list});
}
