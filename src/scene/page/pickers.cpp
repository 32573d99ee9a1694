/*
 * Builds the boxes in which one thing, several things, a number or a text is chosen. The pickers
 * of things show cells on a sheet; a tap writes into a state that the cells share with the
 * callback for the closing, and that callback hands the choice on. Number and text use a small
 * popup with two buttons, whose OK sets what follows as its close listener. So in both kinds the
 * caller's `chosen` runs from the closing, and backing out leaves it uncalled.
 */
#include "scene/page/pickers.h"

#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "scene/page/view/TypingLine.h"
#include "scene/page/view/pieces.h"
#include "tools/column.h"
#include "tools/lists.h"
#include "ui/GameUi.h"
#include "ui/widgets/UiCommon.h"

namespace page {
namespace {
using CellOf = std::function<Cell(const Value&)>;

// Shared by the cells, the OK button and the closing of one box. `marked` keeps the order of the
// taps, on which the numbered labels and the resulting list rest.
struct Picked {
    std::vector<Value> marked;
    bool isConfirmed = false;

    auto find(const Value& one) {
        // Tables are compared as a whole, plain ids with `isSameId`.
        return std::ranges::find_if(
            marked, [&](const Value& other) { return one.isTable() ? one == other : isSameId(one, other); });
    }
};

Value offered(const Picking& picking) {
    // Called at each showing of the sheet, so the filter is applied anew every time.
    return picking.isOffered ? filter(picking.among, picking.isOffered) : picking.among;
}

Cell cellToPick(const Picking& picking, const CellOf& cellOf, const Value& one) {
    Cell cell = cellOf(one);
    // A given `noteOf` replaces the note that `cellOf` has set, even by an empty one.
    if (picking.noteOf) cell.note = picking.noteOf(one);
    if (picking.refusalOf) cell.refusal = picking.refusalOf(one);
    return cell;
}

void openPicker(const Picking& picking, const std::function<void(Sheet&)>& show, Callback<> closed) {
    const auto showAll = [told = picking.told, show](Sheet& sheet) {
        if (!told.empty()) sheet.status(told);
        show(sheet);
    };
    openBox({.title = picking.title.empty() ? common("CHOOSE") : picking.title,
        .tabs = {{.show = showAll}},
        .closed = std::move(closed)});
}

Picking ofMinisters(Picking picking) {
    if (picking.title.empty()) picking.title = common("CHOOSE_MINISTER");
    // Title and list are filled in where the caller gave none, so a picker can be opened with
    // `{}`.
    if (!picking.among) picking.among = column(ministerMod().getMinisterList(), "Id");
    return picking;
}

Picking ofConsorts(Picking picking) {
    if (picking.title.empty()) picking.title = common("CHOOSE_CONSORT");
    if (!picking.among) picking.among = column(haremMod().getConcubineList(), "CfgId");
    return picking;
}

Cell ministerCell(const Value& id) {
    const Value level = ministerMod().getMinisterInfo(id)["Lv"];
    return {Icon::minister(id), ministerName(id), level ? common("LEVEL", {{"{num}", level}}) : ""};
}

Cell consortCell(const Value& id) { return {Icon::consort(id), consortName(id)}; }

constexpr Size smallBox{520, 360};

std::shared_ptr<PopupBox> openSmallBox(const std::string& title) {
    return gameUi().createPopupBoxBg(
        {.title = title, .width = smallBox.width, .height = smallBox.height, .useStackPopup = true});
}

void addAnswers(PopupBox& box, const Callback<>& confirm) {
    // Cancel sets no close listener, and so nothing is chosen. The box is captured by reference,
    // as the callback belongs to one of its own buttons.
    box.addButtons({{.normalType = ButtonLook::plain,
                        .label = {.text = common("CANCEL")},
                        .onRelease = [&box] { box.closePopup(); }},
        {.label = {.text = common("OK")}, .onRelease = confirm}});
}

void closeFor(PopupBox& box, Callback<> next) {
    // The listener has to be in place before the box closes, as the closing is what runs it.
    box.closeListener = std::move(next);
    box.closePopup();
}
}

void pickOne(Picking picking, CellOf cellOf, Callback<Value> chosen) {
    // Stays none until a cell is tapped, which is how the closing tells a choice from backing out.
    const auto picked = std::make_shared<Value>();
    const auto cellFor = [=](const Value& one) {
        Cell cell = cellToPick(picking, cellOf, one);
        // The tap stores the choice and asks for the closing; `chosen` is left to the closing, so
        // that a box it opens doesn't meet this one.
        cell.tap = [picked, one](const Done& done) {
            *picked = one;
            done.thenClose()();
        };
        return cell;
    };
    openPicker(
        picking, [=](Sheet& sheet) { sheet.cells(offered(picking), cellFor); },
        [picked, chosen] {
            if (*picked) chosen(*picked);
        });
}

namespace {
enum class Numbered { no, yes };

void pickSome(const Picking& picking, const CellOf& cellOf, const Callback<Value>& chosen, Numbered numbered) {
    const auto picked = std::make_shared<Picked>();
    // Marks given beforehand are cut to `most`: of five with a `most` of 3, the first three
    // remain.
    for (const Value& one : picking.marked.items())
        if (std::ssize(picked->marked) < picking.most) picked->marked.push_back(one);
    const auto cellFor = [=](const Value& one) {
        Cell cell = cellToPick(picking, cellOf, one);
        const auto place = picked->find(one);
        cell.isMarked = place != picked->marked.end();
        // A marked cell loses its refusal, or it could not be tapped to take the mark away again.
        if (cell.isMarked) cell.refusal.clear();
        if (cell.isMarked && numbered == Numbered::yes)
            cell.label = std::to_string(place - picked->marked.begin() + 1) + ". " + cell.label;
        cell.tap = [picked, one, most = picking.most] {
            // A tap on a marked one unmarks it. Otherwise it is added while there is room, and at
            // the limit a toast tells the limit and nothing changes.
            if (const auto known = picked->find(one); known != picked->marked.end()) picked->marked.erase(known);
            else if (std::ssize(picked->marked) < most) picked->marked.push_back(one);
            else Module::toast(common("AT_MOST", {{"{num}", most}}));
        };
        return cell;
    };
    const auto confirm = [picked](const Done& done) {
        // Set before the closing, which reads it. Without this flag, closing the box with some
        // cells marked would count as a choice.
        picked->isConfirmed = true;
        done.thenClose()();
    };
    const auto show = [=](Sheet& sheet) {
        // Counted at each showing, so the status and the refusal of the OK button fit the marks of
        // that moment.
        const auto count = std::ssize(picked->marked);
        sheet.status(common("CHOSEN"), amount(count) + "/" + amount(picking.most));
        sheet.cells(offered(picking), cellFor);
        sheet.button({.label = common("OK"),
            .run = confirm,
            .refusal = count < picking.least ? common("AT_LEAST", {{"{num}", picking.least}}) : ""});
    };
    openPicker(picking, show, [picked, chosen] {
        // The flag decides, not the number of marks: with a `least` of 0, a confirmed empty list
        // is handed on, too.
        if (!picked->isConfirmed) return;
        const Value list = Value::table();
        for (const Value& one : picked->marked) list.push(one);
        chosen(list);
    });
}
}

void pickSeveral(Picking picking, CellOf cellOf, Callback<Value> chosen) {
    pickSome(picking, cellOf, chosen, Numbered::no);
}

void pickMinister(Picking picking, Callback<Value> chosen) {
    pickOne(ofMinisters(std::move(picking)), ministerCell, std::move(chosen));
}

// Who was tapped first leads the team, or fights first.
void pickMinisters(Picking picking, Callback<Value> chosen) {
    pickSome(ofMinisters(std::move(picking)), ministerCell, chosen, Numbered::yes);
}

void pickConsort(Picking picking, Callback<Value> chosen) {
    pickOne(ofConsorts(std::move(picking)), consortCell, std::move(chosen));
}

Counted::Counted(const std::string& things)
    : lineOf([things](std::int64_t count) {
          return common("COUNTED", {{"{things}", things}, {"{num}", amount(count)}});
      }) {}

namespace {
// A line that tells the count, and below it the slider between its two steps.
class CountPanel : public Group {
public:
    CountPanel(const Counting& counting, float lineY)
        : most(std::clamp<std::int64_t>(counting.most, 1, mostAtOnce)), counted(counting.counted) {
        constexpr float sliderY = 218;
        line->setXY(smallBox.width / 2, lineY);
        less = addStep("−", -1);
        more = addStep("+", 1);
        // The slider reports its count to `show`, which greys the step buttons. That is why both
        // buttons are made before the slider.
        const auto tell = [this](std::int64_t count) { show(count); };
        slider =
            add<CountSlider>(CountRange{.maxValue = most, .showNum = false, .hideHaveNum = true, .updateUi = {tell}});
        for (const DisplayPtr& part : {DisplayPtr(less), DisplayPtr(slider), DisplayPtr(more)}) part->y = sliderY;
        slider->x = smallBox.width / 2;
    }
    std::int64_t value() const { return slider->value(); }

private:
    static constexpr std::int64_t mostAtOnce = 9999;

    std::shared_ptr<Button> addStep(const char* label, int by) {
        constexpr float fromMiddle = 190;
        const auto button = add<Button>(ButtonLook{.normalType = ButtonLook::plain,
            .label = {.text = label, .width = 64},
            .onRelease = [=, this] { step(by); }});
        // With a box 520 wide, the minus stands at 260 - 190 = 70 and the plus at 450.
        button->x = smallBox.width / 2 + float(by) * fromMiddle;
        return button;
    }

    void step(int by) {
        // A step beyond the range leaves the slider as it is and tells the limit: at 1 the minus
        // would give 0, so "at least 1" is prompted.
        const std::int64_t count = value() + by;
        if (count < 1) uiCommon().prompt(common("AT_LEAST", {{"{num}", 1}}));
        else if (count > most) uiCommon().prompt(common("AT_MOST", {{"{num}", most}}));
        else slider->setValue(count);
    }

    void show(std::int64_t count) {
        // The old line goes first, or the new text would be laid over it.
        line->clear();
        addFitted(*line, {}, Size{smallBox.width - 64, 54}, counted(count), {}, 0.5f);
        less->setSlightGray(count == 1);
        more->setSlightGray(count == most);
    }

    // `line` is made from its initialiser before the constructor's body runs, which already places
    // it.
    const std::int64_t most;
    const Counted counted;
    const GroupPtr line = add<Group>();
    std::shared_ptr<Button> less, more;
    std::shared_ptr<CountSlider> slider;
};
}

void pickCount(Counting counting, Callback<std::int64_t> chosen) {
    constexpr float middle = smallBox.width / 2;
    const auto box = openSmallBox(counting.title.empty() ? common("HOW_MANY") : counting.title);
    Group& content = *box->content();
    // An icon takes the upper part of the box, so the line of the count moves down from 128 to
    // 162.
    const bool hasIcon = counting.icon.kind != Icon::Kind::none;
    addIcon(content, {middle, 92}, 84, counting.icon);
    const CountPanel* panel = content.add<CountPanel>(counting, hasIcon ? 162.f : 128.f).get();
    addAnswers(*box,
        [box = box.get(), panel, chosen] { closeFor(*box, [chosen, count = panel->value()] { chosen(count); }); });
}

void pickText(Typing typing, Callback<std::string> chosen) {
    constexpr float edge = 44, room = smallBox.width - 2 * edge;
    const auto box = openSmallBox(typing.title);
    addWrapped(*box->content(), {edge, 60}, room, clipped(typing.text, 150, 3), {.colour = Colour::body});
    const auto line = box->content()->add<TypingLine>(room, typing.placeholder, typing.mostLetters, Callback<>());
    // The line to type in moves down when a text stands above it.
    line->setXY(smallBox.width / 2, typing.text.empty() ? 150 : 210);
    line->setText(typing.typed);
    addAnswers(*box, [box = box.get(), line = line.get(), chosen] {
        // An empty line keeps the box open and starts the typing again. Otherwise the text is
        // copied before the box closes.
        if (line->text().empty()) {
            uiCommon().prompt(common("WRITE_FIRST"));
            line->edit();
        } else closeFor(*box, [chosen, typed = line->text()] { chosen(typed); });
    });
}
}
