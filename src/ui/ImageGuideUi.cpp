/*
 * Makes the two pictures of a codex entry: a small card, and a large figure with a moon behind it.
 */
#include "ui/ImageGuideUi.h"

#include "modules/player/imageGuide/ImageGuideMod.h"
#include "ui/widgets/UiCommon.h"

CodexFigure::CodexFigure(const Value& itemId) : figure(add<Figure>(faceOfFigure(itemId))) {
    constexpr float scale = 0.68f;
    figure->setScale(scale);
    // Raised by half its height, so that the figure stands on the group's origin instead of being
    // centred there.
    figure->y = -figure->contentHeight() / 2;
    auto moon = add<Image>("moon", 210.f, 210.f);
    moon->y = figure->y - 10;
    // Added after the figure because its place depends on it, so it has to be sent behind.
    moon->toBack();
}

GroupPtr ImageGuideUi::createSingleImageGuide(const Value& tier, const Value& figureId) {
    const Value image = imageGuideMod().getImageGuideByFigureId(figureId)[1];
    GroupPtr card = personCard(faceOfFigure(image["ItemId"]), image["CharacterName"].text(), tier);
    card->setScale(0.86f);
    return card;
}

std::shared_ptr<CodexFigure> ImageGuideUi::createBigSpriteRole(const Value& /*figureId*/, const Value& itemId) {
    return std::make_shared<CodexFigure>(itemId);
}
