// The console's third tab: commands for the server, typed or taken from a list.
#include "classes/EndlessViewHorizontal.h"
#include "debug/console/ConsoleWindow.h"
#include "debug/console/pieces.h"
#include "debug/console/serverCommands.h"
#include "engine/display/Image.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/session/music/MusicMod.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/animations.h"

#include <cmath>
#include <sstream>

namespace console {
namespace {
// Sends commands to the server, either typed or taken from the catalogue in serverCommands.
// Choosing a title on the strip hands its index, counted from 1, to showCommands(), which replaces
// the list of rows below. A row's buttons send its command at once or write it into the input
// field, from which the confirm button sends it. Both ways meet in sendCommand(), which shows the
// outcome as a toast and, on success, lets mirror() bring the held equipment up to date.
Value categories() { return Value::parse(serverCommands); }

// The one command whose effect is shown before the server's next data bring it.
void mirror(const std::string& command) {
    if (command.find("equipment_set_quality") == command.npos) return;
    std::string word, uid, quality;
    // Splits at blanks: "equipment_set_quality 7 4" gives uid "7" and quality "4". Further words
    // are ignored.
    std::istringstream(command) >> word >> uid >> quality;
    // A quality that is no number must not reach the held data.
    if (std::isnan(Value(quality).number(NAN))) return;
    // A held uid is a text or a number.
    for (const Value& held : {Value(uid), Value::parse(uid)})
        equipMod().updateRoleEquipInfoWithUid(held, {{"QualityId", Value(quality).integer()}});
}

void sendCommand(const std::string& command) {
    // The callback keeps a copy of the command, as mirror() needs it when the reply is there.
    netProtocol().action(12352, {{"Command", command}}, [command](const Value& reply) {
        // Stat 0 means success. Otherwise nothing is mirrored and the server's own Info is shown.
        if (reply["Stat"] == 0) mirror(command);
        Module::toast(reply["Stat"] == 0 ? "指令生成成功" : reply["Info"].text());
    });
}

class CategoryStrip : public EndlessViewHorizontal {
public:
    explicit CategoryStrip(Callback<int> onChoice) : chosen(std::move(onChoice)) {
        create(
            {.contentWidth = room.width(), .contentHeight = 64, .maxContentNum = categories().size(), .initAll = true});
        // Calls onChoice before the constructor is done, so the owner must be ready to show a
        // category by then.
        select(1);
    }

private:
    static constexpr float apart = 190;    // the last title sticks out, as the strip can be dragged

    struct Title : EndlessCell {
        explicit Title(const CategoryStrip& of) : strip(of) {}
        void updateContent(int newIndex) override {
            // The press handler reads this index when pressed, so a cell given another category
            // also selects that one.
            index = newIndex;
            show();
        }
        // Draws the cell anew, since both a new index and a new selection change its panel and
        // colour.
        void show() {
            const bool isSelected = index == strip.selected;
            clear();
            add<Panel>(isSelected ? "tab_selected" : "tab_default", apart - 8, 56.f);
            add<Text>(categories()[index]["title"].text(),
                TextStyle{.size = 18, .colour = isSelected ? Colour::heading : Colour::quiet, .width = apart - 24});
        }
        const CategoryStrip& strip;
        int index = 0;
    };
    // The title is also kept in titles, through which select() redraws every cell made so far.
    Cell createContent(int index) override {
        const auto title = titles.emplace_back(std::make_shared<Title>(*this));
        title->updateContent(index);
        onPress(
            *title, [](bool) {},
            [this, &pressed = *title] {
                musicMod().play("button", 1);
                select(pressed.index);
            });
        return title;
    }
    // The middle of a cell, counted from 1: 95 for the first, 285 for the second.
    float calContentX(int index) const override { return (float(index) - 0.5f) * apart; }

    void select(int index) {
        // Must be set before the titles are shown, as each compares its index with it.
        selected = index;
        for (const auto& title : titles) title->show();
        chosen(index);
    }

    const Callback<int> chosen;
    int selected = 1;
    std::vector<std::shared_ptr<Title>> titles;
};

class OrderTab : public TabPage {
public:
    OrderTab() {
        inputField = addField(*this, {390, 80}, 680, "可直接输入命令,也可用下方系统命令中的快速生成");
        addButton(*this, {830, 80}, "确定", [this] {
            // A text without a digit is not sent, so a hint put in by a row and left unfilled
            // stays here. Commands without arguments go out through their row's own button, which
            // skips this check.
            if (inputField->text().find_first_of("0123456789") != std::string::npos) sendCommand(inputField->text());
        });
        add<CategoryStrip>([this](int index) {
            showCommands(categories()[index]["content"]);
        })->setXY(room.xMin + room.width() / 2, 150);
    }

private:
    static constexpr float rowHeight = 104;

    void showCommands(const Value& rows) {
        if (list) list->removeSelf();
        list = add<ScrollView>(ScrollArea{.left = room.xMin, .top = 190, .width = room.width(), .height = 400});
        // Rows count from 1, so the last index is the size itself. The first box is centred at 52,
        // the second at 156.
        for (int at = 1; at <= rows.size(); at++) {
            const GroupPtr box = list->content()->add<Group>();
            box->y = (float(at) - 0.5f) * rowHeight;
            addCommand(*box, rows[at]);
        }
    }

    // A row is {label, {word, hint}, preset}.
    void addCommand(Group& box, const Value& row) {
        const std::string word = row[2][1].text();
        const Value hint = row[2][2], preset = row[3];
        addText(box, {20, -30}, row[1].text());
        addText(box, {20, 12}, "指令内容：\n" + (hint ? "(" + hint.text() + ")" : word));
        // With two buttons they stand 25 above and below the middle; a single one stays at the
        // middle.
        const float x = room.width() - 110, apart = hint && preset ? 25 : 0;
        // Sending at once needs complete arguments: either the command takes none, or the row has
        // a preset for them.
        if (!hint || preset)
            addButton(
                box, {x, -apart}, "直接命令", [=] { sendCommand(preset ? word + " " + preset.text() : word); }, 180);
        // The hint only marks where the arguments go; the user writes over it before sending.
        if (hint)
            addButton(
                box, {x, apart}, "快速生成命令", [=, this] { inputField->setText(word + " " + hint.text()); }, 180);
    }

    std::shared_ptr<TextField> inputField;
    std::shared_ptr<ScrollView> list;
};
}

std::shared_ptr<TabPage> createSystemOrder() { return std::make_shared<OrderTab>(); }
}
