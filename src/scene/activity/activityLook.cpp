/*
 * Looks up texts and measures for the activity screens and draws their pictures and single lines.
 * Pictures and names are chosen by activity type. A line is fitted to its `Spot` by the font
 * helpers if it is one text, and by `addPieces` if it is made of several.
 */
#include "scene/activity/activityLook.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "engine/display/shapes.h"
#include "i18n/I18nUiManager.h"
#include "ui/widgets/fontUtils.h"

#include <array>

namespace activityLook {
namespace {
constexpr const char *night = "scene_night", *garden = "scene_garden";

const char* sceneOf(const Value& activityType) {
    constexpr std::array ofGarden{4, 6, 11, 12, 14, 15, 17, 20, 22, 23, 101};
    return std::ranges::count(ofGarden, activityType.integer()) > 0 ? garden : night;
}
}

Value texts() { return cfgManager().contents("ACTIVITY"); }

// Entry 0 reads the value itself as the number, and another entry picks from a list, so an index
// of 0 can't be asked for.
float metric(const char* name, int entry) {
    const Value value = i18nUiManager()["ACTIVITY"][name];
    return float((entry ? value[entry] : value).number());
}

std::string nameOf(const Value& activityType) { return texts()["RANK_ACTIVITY_NAME"][activityType].text(); }

std::string rankingNameOf(const Value& activityType) {
    // A type without a ranking name of its own gets its activity name.
    return texts()["OWN_RANKING_NAME"][activityType].text(nameOf(activityType));
}

GroupPtr addPicture(Group& parent, const Value& activityType, const Bounds& box) {
    auto picture = parent.add<Group>();
    picture->setXY(box.xMin, box.yMin);
    auto window = picture->add<Container>(box.width(), box.height());
    window->setXY(box.width() / 2, box.height() / 2);
    const char* const scene = sceneOf(activityType);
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
    // Draws the pieces anew with their present text and size and returns how far they exceed the
    // room. A room of 0 sets no limit.
    const auto layOutAndOverhang = [&] {
        line->clear();
        const float width = layOut(*line, pieces, {.style = style, .anchorX = spot.anchorX}).width;
        return spot.room > 0 ? width - spot.room : 0;
    };
    // With a room of 200 and a width of 230 the overhang is 30, so the size drops by one and the
    // line is laid out again, until it fits or the smallest font is reached.
    float overhang;
    while ((overhang = layOutAndOverhang()) > 0 && style.size > smallestFont) --style.size;
    if (overhang <= 0) return line;

    // A reference into `pieces`, so that the text assigned below is what the last layout draws.
    // Length is counted in bytes, not in drawn width.
    std::string& longest =
        std::ranges::max_element(pieces, {}, [](const auto& piece) { return piece.text.size(); })->text;
    Text shortened(longest, style);
    shorten(shortened, shortened.width() - overhang);
    longest = shortened.text();
    layOutAndOverhang();
    return line;
}
}
