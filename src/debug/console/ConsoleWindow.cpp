/*
 * Puts the console together from a mask, a paper panel, four tabs and a rope to close it, and
 * sends requests for gifts. The mask, the rope and the resource tab share one `close` callback.
 * Pages are registered as functions, so the strip of labels and the numbers given to
 * `addCreateFunc` have to agree.
 */
#include "debug/console/ConsoleWindow.h"

#include "adapter/AdapterGroup.h"
#include "debug/console/AssetCheckWindow.h"
#include "debug/console/pieces.h"
#include "engine/Keyboard.h"
#include "engine/display/Stage.h"
#include "modules/player/item/ItemMod.h"
#include "runtime/Switches.h"
#include "ui/widgets/PopupBox.h"
#include "ui/widgets/UiCommon.h"

namespace console {
namespace {
std::shared_ptr<TabPage> createOtherTab() {
    auto tab = std::make_shared<TabPage>();
    float y = room.yMin + 50;
    // The full check gets the upper row and the fast one the lower, 70 further down.
    for (const bool isFast : {false, true}) {
        addText(*tab, {room.xMin + 20, y}, std::string("检测外显文件是否存在缺失") + (isFast ? "[快速]" : ""));
        addButton(*tab, {room.xMax - 100, y}, "执行", [isFast] { openView<AssetCheckWindow>(isFast); });
        y += 70;
    }
    return tab;
}
}

GroupPtr mainUi() {
    auto window = stage().root()->add<Group>();
    // Captures a plain reference, not the pointer: the window's own children store this callback,
    // and a shared pointer in it would keep the window alive in a circle.
    const Callback<> close = window->whileAlive([&shown = *window] { shown.removeSelf(); });
    uiCommon().createMaskLayer({.alpha = 0.8f, .parent = window, .tapListener = close});
    auto content = window->add<Group>();
    if (!adapterGroup().bars().front()->isVisible) content->x = switches().ADAPTER_PARAMS.SCREENORIGIN_X;
    swallowTouches(*content);
    content->add<Panel>("box_paper", room.width() + 48, room.height() + 48)
        ->setXY(room.xMin + room.width() / 2, room.yMin + room.height() / 2);

    TabStrip strip{.tabCfg = {}, .startX = room.xMax + 110, .startY = 130};
    for (const char* label : {"资源", "道具", "命令", "其他"})
        strip.tabCfg.push_back({.decTxt = label, .size = 24, .width = 160});
    const auto tabs = content->add<TabPanel>(strip);
    // Numbers start at 1 and follow the labels above, so a label put in between shifts every page
    // after it.
    tabs->addCreateFunc(1, [close] { return createResourceTab(close); });
    tabs->addCreateFunc(2, createItemTab);
    tabs->addCreateFunc(3, createSystemOrder);
    tabs->addCreateFunc(4, createOtherTab);
    tabs->onShown = [](int) { keyboard().close(); };    // or it would write on in a hidden field
    // Comes after the registrations, since the first page's function has to be known by now.
    tabs->showTabContent(1);

    const GroupPtr rope = ropeButton({.onRelease = close});
    content->insert(rope);
    rope->setXY(room.xMax + 20, room.yMin);
    return window;
}

// The server gets a list of awards as JSON text, here with a single one: type 5, id 12 and count 3
// become [[5,12,3]].
void grant(const Value& itemType, const Value& itemId, std::int64_t count, Callback<> answered) {
    const Value awards = Value::list({Value::list({itemType.integer(), itemId.integer(), count})});
    netProtocol().action(12301, {{"AwardList", awards.json()}}, [answered](const Value& reply) {
        // Only `Stat` 0 stores the awards, and that happens before `answered`, so a caller can
        // already read the new amounts there. A refusal shows the server's own text.
        if (reply["Stat"] == 0) itemMod().saveAwardList(reply["AwardList"]);
        Module::toast(reply["Stat"] == 0 ? "物品添加成功" : reply["Info"].text());
        answered();
    });
}
}
