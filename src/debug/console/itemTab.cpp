// The console's second tab: every item of the tables, to be searched and granted.
#include "debug/console/ConsoleWindow.h"
#include "debug/console/pattern.h"
#include "debug/console/pieces.h"
#include "enum/ITEMTYPE.h"
#include "modules/session/data/DataMod.h"
#include "ui/ItemUi.h"
#include "ui/widgets/ScrollView.h"

#include <map>

namespace console {
namespace {
// Reads every item of the config tables once, shows those that fit the typed text, and grants them
// by number. Typing in the name field runs showList(), which filters the catalogue with
// containsMatch() and puts up a new list, while the button above and the "+" of a row both end in
// grant(). The rows still to come are held as pointers into the catalogue, so it must not change
// while the tab lives.
struct Entry {
    Value type, id;
    std::string name;

    std::string typeId() const { return type.text() + "_" + id.text(); }
};

// By "_type_id". A table that does not exist adds nothing.
std::map<std::string, Entry> readCatalogue() {
    std::map<std::string, Entry> catalogue;
    for (const Value& kind : dataMod().getTcData("TcItemType").items()) {
        const std::string table = kind["CfgTable"].text();
        const Value type = kind["ItemType"];
        // Ministers and concubines have rows of their own in the first tab.
        if (!table.starts_with("Tc") || type == ITEMTYPE::MINISTER || type == ITEMTYPE::CONCUBINE) continue;
        for (const Value& row : dataMod().getTcData(table).items()) {
            // Each kind names the columns in which its table keeps id and name, so one loop reads
            // them all.
            const Entry entry{type, row[kind["KeyName"]], row[kind["EnName"]].text()};
            if (entry.id) catalogue["_" + entry.typeId()] = entry;
        }
    }
    return catalogue;
}

class ItemTab : public TabPage {
public:
    ItemTab() {
        constexpr float left = room.xMin + 10;
        addText(*this, {left, 64}, "输入道具名/ID和道具数量点击获取获得道具");
        name = addField(*this, {190, 114}, 280, "道具名/ID");
        name->onInput = [this](TextField::Event event) {
            emptyAt(event, *name);
            showList();
        };
        count = addNumberField(*this, {440, 114}, 180, "道具数量");
        addButton(*this, {630, 114}, "获取道具", [this] { grantNamed(); });
        addText(*this, {left, 160}, "只有输入完成正确的type_id或者道具名点击获取道具按钮才能获得道具~");
        addText(*this, {left, 188}, "道具配置表（只有表里面有的道具才能获取~）");
        addText(*this, {room.xMin + idX, 220}, "道具ID");
        addText(*this, {room.xMin + nameX, 220}, "道具名");
        defaultCount = addNumberField(*this, {190, 572}, 280, "默认添加道具数");
        // Needs the name field, whose text is the filter. An empty text fits every entry.
        showList();
    }

private:
    static constexpr float idX = 100, nameX = 300, rowHeight = 60;

    // Compares exactly, unlike the list's filter. If several items share a name, the first key in
    // text order wins, so "_10_1" comes before "_2_1". Without a match nothing is granted.
    void grantNamed() {
        for (const auto& [key, entry] : catalogue)
            if (name->text() == entry.typeId() || (!entry.name.empty() && name->text() == entry.name))
                return grant(entry.type, entry.id, valueOf(*count));
    }

    // A row comes with each tick, as there may be thousands. The ticks end with their list.
    void showList() {
        if (list) list->removeSelf();
        list = add<ScrollView>(ScrollArea{.left = room.xMin, .top = 238, .width = room.width(), .height = 300});
        std::vector<const Entry*> visible;
        // The leading "_" of the key lets a filter pick one type: "_5_" finds "_5_12" but not
        // "_15_2".
        for (const auto& [key, entry] : catalogue)
            if (containsMatch(key, name->text()) || containsMatch(entry.name, name->text())) visible.push_back(&entry);
        // No tick may start without entries, as addNext reads visible[next] unchecked.
        if (visible.empty()) return;
        // The closure keeps its own list and counter between ticks. Rows are centred in their 60
        // units, at 30, 90, 150 and so on.
        const auto addNext = [this, visible, next = 0]() mutable {
            addRow(*visible[next], (float(next) + 0.5f) * rowHeight);
            next++;
        };
        list->performWithDelay(100, addNext, int(visible.size()));
    }

    void addRow(const Entry& entry, float y) {
        Group& row = *list->content()->add<Group>();
        row.y = y;
        const ItemIcon look{.itemType = entry.type, .itemId = entry.id, .width = 52, .height = 52};
        if (const auto icon = itemUi().createIcon(look)) {
            row.insert(icon);
            icon->x = idX / 2;
        }
        addText(row, {idX, 0}, entry.typeId());
        addText(row, {nameX, 0}, entry.name);
        // The entry is copied into the callback, but the default count is read at the press.
        addButton(
            row, {room.width() - 60, 0}, "+", [=, this] { grant(entry.type, entry.id, valueOf(*defaultCount)); }, 72);
    }

    const std::map<std::string, Entry> catalogue = readCatalogue();
    std::shared_ptr<TextField> name, count, defaultCount;
    std::shared_ptr<ScrollView> list;
};
}

std::shared_ptr<TabPage> createItemTab() { return std::make_shared<ItemTab>(); }
}
