// Small drawing helpers that every screen shares. Placing, anchoring, emptying and removing are the display objects' own
// (`setXY`, `setAnchor`, `clear`, `removeSelf`); outlined and gradient texts are `Text`s of that style, and a text with
// images in its line is a `mulColorText2` whose replacements are images.
#pragma once
#include "engine/Callback.h"
#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "engine/registry.h"
#include "ui/widgets/CountDownText.h"
#include "ui/widgets/FilledText.h"

class Sprite;

inline constexpr Point screenMiddle{contentWidth / 2, contentHeight / 2};

// Keeps touches and taps from what lies below. The whole screen, and near transparent, unless told otherwise.
struct MaskLayer {
    float alpha = 0.01f;
    float x = screenMiddle.x, y = screenMiddle.y;
    float width = 0, height = 0;    // none: to the edges of the screen, also beyond the content
    GroupPtr parent = {};
    Callback<> tapListener = {};
};

struct NinePatch {
    std::string imgPath;
    std::array<float, 3> tWidth, tHeight;    // of the cells
    float width, height;
};

class UiCommon {
public:
    UiCommon();

    // A short message above everything; the answer to every refused request is its reason.
    void prompt(const std::string& text);
    const std::vector<std::string>& shownToasts() const { return toasts; }    // since the start, the newest last

    // Tints an object with all that is inside it, or greys it.
    void setFillColor(DisplayObject& object, Colour tint = {90, 90, 90});
    void cancelFillColor(DisplayObject& object) { setFillColor(object, {255, 255, 255}); }
    void setNewFontColorId(Text& text, Colour colour);
    void addHueEffect(DisplayObject& object, float angle);    // shifts all its colours by so many degrees

    DisplayPtr createMaskLayer(const MaskLayer& layer = {});

    // Texts
    std::shared_ptr<FilledText> mulColorText2(TemplateText text);
    GroupPtr mulColorText(const std::vector<InlinePiece>& runs, float txtSize, float width = 0);    // from the left
    GroupPtr createLineTitle(const std::string& title);
    std::shared_ptr<CountDownText> createCountDownText(CountDown countDown);
    std::shared_ptr<Text> numberUsingPackImage(const Value& number, float size);    // in ornate digits
    std::string numberWithSeparator(const Value& number) const;

    // Pictures. The language's redirection replaces these two, so keep no copy of them.
    std::function<DisplayPtr(NinePatch)> createNinePatchImage;
    std::function<void(Image& image, const std::string& path, const std::string& packName)> updateImgObj;
    GroupPtr strokeLine(Point from, Point to, Colour colour, Colour outline);
    // The image files `prefix`1.png and on, shown one after another in `ms`.
    std::shared_ptr<Sprite> createBigSprite(
        const std::string& prefix, int frameCount, double ms, Callback<> ended = {}, int playCount = 1);
    // Lights up while it is touched.
    void createMapTouchLight(const std::shared_ptr<Image>& image, Callback<> tapped);

private:
    std::vector<std::string> toasts;
    std::weak_ptr<class Toast> toast;
};

inline UiCommon& uiCommon() { return module<UiCommon>(); }
