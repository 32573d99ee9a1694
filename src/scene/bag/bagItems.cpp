#include "scene/bag/bagItems.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/item/validity.h"
#include "modules/session/data/DataMod.h"

#include <vector>

namespace {
// The order of thousands of items, which is asked for each second, changes only when items come, go or expire.
class SortedBag {
public:
    Value inOrder() {
        const Value table = dataMod().getTcData("TcItem");
        std::vector<Value> now;
        for (const Value& item : itemMod().getTbItemData().items())
            if (!hasExpired(item)) now.push_back(item);
        if (!sorted || table != tcItem || now != items) {
            constexpr int allTabs = 0;
            sorted = itemMod().getSortTbItem(allTabs);
            sorted.removeIf(hasExpired);
            items = std::move(now);
            tcItem = table;
        }
        return sorted;
    }

private:
    std::vector<Value> items;
    Value tcItem, sorted;
};
}

Value bagItems() { return module<SortedBag>().inOrder(); }
