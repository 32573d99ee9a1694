/*
 * Supplies the boss screen's shared texts, entrance animations and award pictures. A reply becomes
 * a list of awards in awardsOf, and awardIcon makes a picture of an award. Both entrances use the
 * same delay and duration, so controls started together arrive together.
 */
#include "scene/activity/reusable/inside/looks.h"

#include "configs/CfgManager.h"
#include "engine/display/Transition.h"
#include "i18n/I18nUiManager.h"
#include "modules/player/item/ItemMod.h"
#include "scene/activity/award/sheet/art.h"
#include "scene/activity/reusable/Edition.h"
#include "ui/ItemUi.h"
#include "ui/art.h"
#include "ui/itemMark.h"

namespace reusable {
namespace {
constexpr double entranceDelay = 400, entranceTime = 200;
}

Value texts() { return cfgManager().contents("REUSABLE_ACTIVITY"); }

Value metric(const char* name) { return i18nUiManager()["ACTIVITY"][name]; }

// Ends at scale 1 whatever scale the control had before. The alpha has a transition of its own, so
// the overshoot of outBack acts on the scale alone.
void popIn(const DisplayPtr& control, Callback<> arrived) {
    control->alpha = 0.01f;
    control->setScale(0.1f);
    transition().to(control, {.alpha = 1, .time = entranceTime, .delay = entranceDelay});
    transition().to(control, {.xScale = 1,
                                 .yScale = 1,
                                 .time = entranceTime,
                                 .delay = entranceDelay,
                                 .easing = Easing::outBack,
                                 .onComplete = std::move(arrived)});
}

// The exchange puts the control at `fromX` and yields its old x as the goal, so the control must
// already stand at its final place when this is called.
void slideIn(const DisplayPtr& control, float fromX) {
    transition().to(control, {.x = std::exchange(control->x, fromX), .time = entranceTime, .delay = entranceDelay});
}

PictureName artOr(const PictureName& name, const std::string& ofSkin) { return hasArt(name) ? name : ofSkin; }

PictureName itemPicture(const Edition& edition, std::int64_t itemId) {
    const int type = edition.mod().names.itemType;
    return art::orSkin(art::ofItem(type, itemId), itemMark(type, itemId).picture);
}

std::vector<Award> awardsOf(const Value& reply) {
    std::vector<Award> awards;
    for (const Value entry : reply["AwardList"].items()) {
        const Value award = ItemMod::getItemInfoDict(entry);
        awards.push_back({award["ItemType"], award["ItemId"], award["Count"].integer()});
    }
    return awards;
}

DisplayPtr awardIcon(const Award& award, float side) {
    // Tries the award's own id, then id 1 of the same type; if neither gives an icon, the unknown
    // mark stands in.
    for (const Value& id : {award.id, Value(1)}) {
        const ItemIcon look{
            .itemType = award.type, .itemId = id, .width = side, .height = side, .notBg = true, .notDescBox = true};
        if (DisplayPtr icon = itemUi().createIcon(look)) return icon;
    }
    return std::make_shared<Image>("mark_unknown", side, side);
}
}
