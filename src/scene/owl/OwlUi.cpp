/*
 * Opens a box that names the minister and the consort a special recruit item brings, with a row
 * for each one found.
 */
#include "scene/owl/OwlUi.h"

#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "scene/page/boxes.h"

using namespace page;

void owlUi::recruitOwlDialog(const Value& itemId, Callback<> closed) {
    Choice box{.title = itemName(Value::list({ITEMTYPE::SPECIAL_ITEM, itemId})),
        .text = words("RECRUIT", "ITEM_BRINGS"),
        .closed = std::move(closed)};
    const Value minister = ministerCfgMod().getEmperorMinisterIdWithRecruitItem(itemId);
    const Value consort = haremMod().getConcubineIdWithRecruitItem(itemId);
    // The emperor's lookup has precedence; the general one, which also needs the item's type, is
    // asked only if that finds nobody. If both fail the row is left out, so the box can come
    // without rows.
    if (const Value id =
            minister ? minister : ministerCfgMod().getMinisterIdWithRecruitItem(ITEMTYPE::SPECIAL_ITEM, itemId))
        box.rows.push_back({.icon = Icon::minister(id), .title = ministerName(id), .detail = common("MINISTER")});
    if (const Value id = consort ? consort : haremMod().getConcubineIdWithRecruitByItem(ITEMTYPE::SPECIAL_ITEM, itemId))
        box.rows.push_back({.icon = Icon::consort(id), .title = consortName(id), .detail = common("CONSORT")});
    choiceBox(std::move(box));
}
