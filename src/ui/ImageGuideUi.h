// The codex of character images.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"

// The player's ruler as this image shows him. Stands on its place.
class CodexFigure : public Group {
public:
    explicit CodexFigure(const Value& itemId);

    void play() { figure->showSpine(); }
    void show() {}    // still

private:
    const FigurePtr figure;
};

class ImageGuideUi {
public:
    GroupPtr createSingleImageGuide(const Value& tier, const Value& figureId);    // its card
    std::shared_ptr<CodexFigure> createBigSpriteRole(const Value& figureId, const Value& itemId);
    void unlockImageDialog(const Value& figure);
};
inline ImageGuideUi& imageGuideUi() { return module<ImageGuideUi>(); }
