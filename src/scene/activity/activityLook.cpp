#include "scene/activity/activityLook.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/shapes.h"
#include "i18n/I18nUiManager.h"
#include "ui/widgets/fontUtils.h"

namespace activityLook {
namespace {
constexpr const char *night = "scene_night", *garden = "scene_garden";

struct TypeLook {
    int type;
    const char *mark, *scene;
};

const TypeLook& lookOf(const Value& activityType) {
    static constexpr TypeLook usual{5, "mark_silver", night};
    static constexpr TypeLook looks[] = {{1, "mark_seal", night}, {2, "mark_soldiers", night},
        {4, "mark_grain", garden}, {6, "mark_grain", garden}, {7, "mark_soldiers", night}, {8, "mark_soldiers", night},
        {9, "mark_scroll", night}, {10, "mark_gold", night}, {11, "mark_garment", garden}, {12, "mark_potion", garden},
        {13, "mark_book", night}, {14, "mark_garment", garden}, {15, "mark_book", garden}, {17, "mark_token", garden},
        {18, "mark_soldiers", night}, {19, "mark_token", night}, {20, "mark_chest", garden},
        {22, "mark_garment", garden}, {23, "mark_chest", garden}, {24, "mark_token", night}, {25, "mark_chest", night},
        {26, "mark_potion", night}, {27, "mark_potion", night}, {100, "mark_book", night},
        {101, "mark_garment", garden}};
    const TypeLook* const found = std::ranges::find(looks, activityType.integer(), &TypeLook::type);
    return found == std::end(looks) ? usual : *found;
}
}

Value texts() { return cfgManager().contents("ACTIVITY"); }

float metric(const char* name, int entry) {
    const Value value = i18nUiManager()["ACTIVITY"][name];
    return float((entry ? value[entry] : value).number());
}

std::string nameOf(const Value& activityType) { return texts()["RANK_ACTIVITY_NAME"][activityType].text(); }

std::string rankingNameOf(const Value& activityType) {
    return texts()["OWN_RANKING_NAME"][activityType].text(nameOf(activityType));
}

const char* markOf(const Value& activityType) { return lookOf(activityType).mark; }

GroupPtr addPicture(Group& parent, const Value& activityType, const Bounds& box) {
    auto picture = parent.add<Group>();
    picture->setXY(box.xMin, box.yMin);
    auto window = picture->add<Container>(box.width(), box.height());
    window->setXY(box.width() / 2, box.height() / 2);
    const char* const scene = lookOf(activityType).scene;
    window->add<Image>(scene);
    // Light texts stand on it, so the garden lies in the dusk.
    if (scene == garden) window->add<Rect>(box.width(), box.height(), Colour(16, 44, 66))->alpha = 0.7f;
    picture->add<Panel>("frame_picture_paper", box.width(), box.height())->setAnchor(0, 0);
    return picture;
}

std::shared_ptr<Text> addLine(Group& parent, const Spot& spot, const std::string& text, const TextStyle& style) {
    auto line = parent.add<Text>(text, style);
    line->anchorX = spot.anchorX;
    line->setXY(spot.x, spot.y);
    fontAdaptation(*line, {spot.room, 0});
    return line;
}

GroupPtr addPieces(Group& parent, const Spot& spot, std::vector<InlinePiece> pieces, TextStyle style) {
    auto line = parent.add<Group>();
    line->setXY(spot.x, spot.y);
    const auto layOutAndOverhang = [&] {
        line->clear();
        const float width = layOut(*line, pieces, {.style = style, .anchorX = spot.anchorX}).width;
        return spot.room > 0 ? width - spot.room : 0;
    };
    float overhang;
    while ((overhang = layOutAndOverhang()) > 0 && style.size > smallestFont) --style.size;
    if (overhang <= 0) return line;

    std::string& longest =
        std::ranges::max_element(pieces, {}, [](const auto& piece) { return piece.text.size(); })->text;
    Text shortened(longest, style);
    shorten(shortened, shortened.width() - overhang);
    longest = shortened.text();
    layOutAndOverhang();
    return line;
}
}
