/*
 * Gathers the skins of six item types into one list of type and id pairs and draws them as cells
 * under a single heading.
 */
#include "scene/store/skinCells.h"

#include "enum/ITEMTYPE.h"
#include "scene/page/words.h"
#include "tools/firstOf.h"

using namespace page;

void store::showSkins(Sheet& sheet, const std::function<Value(int itemType)>& skinsOf, const std::string& when) {
    const Value items = Value::table();
    // The cells follow this order of types. A record gives its CostumeId or ItemId, anything else
    // is the id itself.
    for (const int type : {ITEMTYPE::COSTUME_ITEM, ITEMTYPE::CLOTHES, ITEMTYPE::HEAD_ITEM, ITEMTYPE::HEAD_FRAME,
             ITEMTYPE::ITEM_EMOTICONS, ITEMTYPE::SPECIAL_ITEM})
        for (const Value& skin : skinsOf(type).items())
            items.push(Value::list({type, skin.isTable() ? firstOf({skin["CostumeId"], skin["ItemId"]}) : skin}));
    // Has to come before the heading, which would otherwise stand alone.
    if (items.size() == 0) return;
    sheet.heading(words("CASH_GIFT", "LOOKS") + (when.empty() ? "" : " " + when));
    sheet.cells(
        items, [](const Value& item) { return Cell{.icon = Icon::item(item[1], item[2]), .label = itemName(item)}; });
}
