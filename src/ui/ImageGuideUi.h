// The codex of character images.
#pragma once
#include "engine/registry.h"
#include "ui/Sprite.h"

class CodexFigure : public Sprite {
public:
    void show();    // still
};

class ImageGuideUi {
public:
    GroupPtr createSingleImageGuide(const Value& tier, const Value& figureId);    // its card
    std::shared_ptr<CodexFigure> createBigSpriteRole(const Value& figureId, const Value& itemId);
    void unlockImageDialog(const Value& figure);
};
inline ImageGuideUi& imageGuideUi() { return module<ImageGuideUi>(); }
