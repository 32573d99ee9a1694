// The codex of character images.
#pragma once
#include "engine/registry.h"
#include "ui/Figure.h"

class CodexFigure : public Figure {
public:
    CodexFigure() : Figure(Person::emperor) {}
    void play() { showSpine(); }
    void show() {}    // still
};

class ImageGuideUi {
public:
    GroupPtr createSingleImageGuide(const Value& tier, const Value& figureId);    // its card
    std::shared_ptr<CodexFigure> createBigSpriteRole(const Value& /*figureId*/, const Value& /*itemId*/) {
        return std::make_shared<CodexFigure>();
    }
    void unlockImageDialog(const Value& figure);
};
inline ImageGuideUi& imageGuideUi() { return module<ImageGuideUi>(); }
