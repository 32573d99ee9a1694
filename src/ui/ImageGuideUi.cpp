#include "ui/ImageGuideUi.h"

#include "modules/player/imageGuide/ImageGuideMod.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

CodexFigure::CodexFigure(int colour) : figure(add<Figure>(faceOfRuler())) {
    constexpr float scale = 0.68f, hueStep = 75;
    figure->setScale(scale);
    figure->y = -figure->contentHeight() / 2;
    uiCommon().addHueEffect(*figure, hueStep * float(colour));
    auto moon = add<Image>("moon", 210.f, 210.f);
    moon->y = figure->y - 10;
    moon->toBack();
}

GroupPtr ImageGuideUi::createSingleImageGuide(const Value& tier, const Value& figureId) {
    const Value name = imageGuideMod().getImageGuideByFigureId(figureId)[1]["CharacterName"];
    GroupPtr card = personCard(faceOfPlayer(figureId), name.text(), tier);
    card->setScale(0.86f);
    return card;
}

std::shared_ptr<CodexFigure> ImageGuideUi::createBigSpriteRole(const Value& figureId, const Value& itemId) {
    const int variant = positionOf(imageGuideMod().getImageGuideByFigureId(figureId), {{"ItemId", itemId}});
    return std::make_shared<CodexFigure>(std::max(0, variant - 1));
}
