// The console's first tab: resources, characters, any item by its numbers, and the utilities.
#include "classes/EndlessViewHorizontal.h"
#include "debug/console/ConsoleWindow.h"
#include "debug/console/pieces.h"
#include "debug/console/replyLog.h"
#include "debug/console/switchVersion.h"
#include "engine/TimeScale.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/newGuide/NewGuideMod.h"
#include "runtime/Switches.h"
#include "ui/HaremUi.h"
#include "ui/ItemUi.h"
#include "ui/MinisterUi.h"
#include "ui/widgets/UiCommon.h"

namespace console {
namespace {
// Grants resources, characters and items by number, and offers the utilities of the console. Each
// fixed row has a type and a target id; for ministers and concubines the target can be changed in
// the strip of portraits that openPicker() lays over the tab. The icon, the grant button and the
// strip of a row share that target. All number fields sit in one group, so that they can be hidden
// together while the strip is open.
constexpr float iconSide = 56;

bool isCharacter(int type) { return type == ITEMTYPE::MINISTER || type == ITEMTYPE::CONCUBINE; }

// Ministers are looked up by Id, concubines by CfgId. Any other type counts as not owned, so
// resources can be granted again and again.
bool isOwned(int type, const Value& id) {
    if (type == ITEMTYPE::MINISTER) return bool(findRecord(ministerMod().getMinisterList(), {{"Id", id}}));
    return type == ITEMTYPE::CONCUBINE && findRecord(haremMod().getConcubineList(), {{"CfgId", id}});
}

// Goes through the whole config table and keeps the ids not yet owned. In the two Chinese
// languages id 99 is left out as well.
Value missingIds(int type) {
    constexpr int notInChinese = 99;
    const bool isChinese = switches().LANGUAGE == "zh-cn" || switches().LANGUAGE == "zh-tw";
    const Value ids = Value::table();
    for (const Value& row : dataMod().getTcData(type == ITEMTYPE::MINISTER ? "TcMinister" : "TcConcubine").items())
        if (!isOwned(type, row["Id"]) && !(isChinese && row["Id"] == notInChinese)) ids.push(row["Id"]);
    return ids;
}

DisplayPtr iconOf(int type, const Value& id, float side) {
    DisplayPtr icon;
    if (type == ITEMTYPE::MINISTER) icon = ministerUi().createMinisterHead(id);
    else if (type == ITEMTYPE::CONCUBINE) icon = haremUi().createConcubineIcon(id);
    else icon = itemUi().createIcon({.itemType = type, .itemId = id, .notDescBox = true});
    // Gives the callers something to insert even if no icon could be made for the id.
    if (!icon) icon = std::make_shared<Image>("assets/unpack/role_img/role_head/concubine_role_head/concubine_1_1.png");
    // Brings icons of any size to the wanted height; one without height would divide by zero.
    if (icon->height() > 0) icon->setScale(side / icon->height());
    return icon;
}

class Portraits : public EndlessViewHorizontal {
public:
    Portraits(int ofType, Value among, Callback<Value> onPick) : type(ofType), ids(among), picked(onPick) {
        create({.contentWidth = room.width(), .contentHeight = apart, .maxContentNum = ids.size()});
    }

private:
    static constexpr float apart = 120;

    struct Portrait : EndlessCell {
        Portrait(const Portraits& of, int index) : strip(of) {
            // Reads id at the tap, so a cell that was given another index picks the portrait it
            // shows now. The true ends the event.
            onTap([this](const TapEvent&) { return strip.picked(id), true; });
            Portrait::updateContent(index);
        }
        void updateContent(int index) override {
            clear();
            // Sets the cell's id and draws it in one step, so that picture and pick cannot differ.
            insert(iconOf(strip.type, id = strip.ids[index], apart - 20));
        }
        const Portraits& strip;
        Value id;
    };
    Cell createContent(int index) override { return std::make_shared<Portrait>(*this, index); }
    // Cells count from 1: the first is centred at 60, the second at 180.
    float calContentX(int index) const override { return (float(index) - 0.5f) * apart; }

    const int type;
    const Value ids;
    const Callback<Value> picked;
};

class ResourceTab : public TabPage {
public:
    explicit ResourceTab(Callback<> close) : closeConsole(std::move(close)) {
        addText(*this, {room.xMin + 10, room.yMin + 24},
            "直接在输入框输入资源数量便可获得资源（数值麻烦不要太夸张，谢谢~）控制开关:" +
                dataMod().getCtrlCfgValue("CLIENT_VERSION_SPECIAL_CONTROL").text("0"));
        addFreeRow();
        const std::pair<const char*, int> rows[] = {{"银两", ITEMTYPE::SILVER}, {"粮食", ITEMTYPE::FOOD},
            {"兵力", ITEMTYPE::SOLDIER}, {"元宝", ITEMTYPE::GAME_GOLD}, {"赛季积分", ITEMTYPE::SEASON_SCORE},
            {"赛季经验", ITEMTYPE::DAN_EXP}, {"大臣", ITEMTYPE::MINISTER}, {"妃子", ITEMTYPE::CONCUBINE}};
        // Two columns, filled row by row: the fourth entry has at = 3 and lands at x = 530, y =
        // 276.
        for (int at = 0; const auto& [label, type] : rows) {
            addGrantRow({room.xMin + 50 + float(at % 2) * 440, 200 + float(at / 2) * 76}, label, type);
            at++;
        }
        addUtilities();
    }

private:
    void addFreeRow() {
        constexpr float y = 120;
        const auto type = addNumberField(*fields, {150, y}, 180, "物品type"),
                   id = addNumberField(*fields, {350, y}, 180, "物品id"),
                   count = addNumberField(*fields, {550, y}, 180, "物品数量");
        // The callback shares the three fields and reads them at the press. A field left empty
        // counts as 1.
        addButton(*this, {750, y}, "添加", [=] { grant(valueOf(*type), valueOf(*id), valueOf(*count)); });
    }

    void addGrantRow(Point at, const char* label, int type) {
        // Worked out once, when the tab is built; for resources it stays an empty Value.
        const Value missing = isCharacter(type) ? missingIds(type) : Value();
        // aim is copied into the icon's tap and into the strip, so the target is shared: a pick
        // through any copy must reach the grant button.
        const auto target = std::make_shared<Value>();
        const GroupPtr icon = add<Group>();
        icon->setXY(at.x, at.y);
        const auto aim = [type, target, &shown = *icon](const Value& id) {
            shown.clear();
            shown.insert(iconOf(type, *target = id, iconSide));
        };
        // Without a first missing id the target is 1, which is also the id that resources are
        // granted with.
        aim(missing[1].integer(1));
        if (missing) icon->onTap([=, this](const TapEvent&) { return openPicker(type, missing, aim), true; });
        const auto count = addNumberField(*fields, {at.x + 130, at.y}, 170, label);
        // Ownership is tested at the press, as the character may have been gained since the tab
        // was built. Only character rows pass closeConsole on to grant().
        addButton(*this, {at.x + 300, at.y}, label, [=, this] {
            if (!isOwned(type, *target)) grant(type, *target, valueOf(*count), missing ? closeConsole : Callback<>());
        });
    }

    // Fields stand above everything, so they are hidden while the strip is open.
    void openPicker(int type, const Value& ids, const Callback<Value>& aim) {
        const GroupPtr picker = add<Group>();
        fields->isVisible = false;
        // The mask goes in before the box and so lies beneath it. A tap beside the box brings the
        // fields back and then removes the picker, last of all because this listener belongs to
        // it.
        uiCommon().createMaskLayer({.parent = picker, .tapListener = [this, &shown = *picker] {
                                        fields->isVisible = true;
                                        shown.removeSelf();
                                    }});
        const Point middle{room.xMin + room.width() / 2, 280};
        const auto ground = picker->add<Panel>("box_lacquer", room.width() + 20, 150.f);
        ground->setXY(middle.x, middle.y);
        // Without this, a tap on the box itself could reach the mask and close the strip.
        swallowTouches(*ground);
        // A pick only aims the row; the strip stays open for another choice until the mask is
        // tapped.
        picker->add<Portraits>(type, ids, aim)->setXY(middle.x, middle.y);
    }

    void addUtilities() {
        constexpr float y = 550;
        addText(*this, {room.xMin + 10, y}, "加速器");
        for (const int factor : {1, 2, 3})
            addButton(
                *this, {80 + float(factor) * 80, y}, "X" + std::to_string(factor), [factor] { timeScale() = factor; },
                72);
        // There are two guides, each with its own progress, so both have to be skipped.
        addButton(*this, {480, y}, "跳过引导", [] {
            guideMod().updateCheatNewbieGuide();
            newGuideMod().updateCheatNewbieGuide();
        });
        addButton(*this, {650, y}, "数据格式", flipPrintDataFormat);
        addButton(*this, {820, y}, "切换版本", [close = closeConsole] {
            // The panel goes to the stage's root and not into the tab, so it stays when the
            // console closes.
            stage().root()->insert(switchVersion::start());
            const Callback<> closing = close;    // this function goes with the console
            closing();
        });
    }

    const Callback<> closeConsole;
    // Initialised before the constructor's body, whose rows put their fields into it.
    const GroupPtr fields = add<Group>();
};
}

std::shared_ptr<TabPage> createResourceTab(Callback<> closeConsole) {
    return std::make_shared<ResourceTab>(std::move(closeConsole));
}
}
