/*
 * Builds the lottery and mystery tabs of the festival's page. Each tab pairs a function that fills
 * a sheet from what the modules hold at that moment with a fetch of the award configuration and a
 * test for the red dot. A draw or claim goes from a button to a module together with the page's
 * Done, by which the page learns that the request has ended. The tabs share the milestones button,
 * which opens a box of its own, and the step that shows the awards found in a reply.
 */
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/naadam/NaadamLotteryMod.h"
#include "modules/expeditions/naadam/NaadamMysteryMod.h"
#include "scene/naadam/JackpotBox.h"
#include "scene/naadam/naadamTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"

#include <algorithm>

using namespace page;

namespace naadamPage {
namespace {
constexpr int several = 10;

// `claim` gets the row's key.
Action milestonesButton(const NaadamDraw& draw, Callback<Value, Done> claim) {
    // This runs on a tap, after the function has returned, so `draw` must be an object that
    // outlives the button, such as the modules both callers pass.
    const auto show = [&draw, claim](Sheet& sheet) {
        sheet.numberedRows(int(draw.getTotalAwardStatus().size()),
            [own = draw.milestones(), statuses = draw.getTotalAwardStatus(), claim](int number) {
                // Row numbers and the indexes of a Value list begin at 1, those of the statuses at
                // 0: row 3 reads rows[3] and statuses[2].
                const Value row = own.rows[number];
                return taskRow(text("DRAW_TIMES", {{"{num}", amount(row["Achieve"])}}),
                    {own.count.integer(), row["Achieve"].integer()}, row["AwardList"],
                    claimState(statuses[std::size_t(number - 1)]),
                    [claim, key = row[own.key]](Done done) { claim(key, done); });
            });
    };
    return {.label = text("MILESTONES"),
        .run = [show] { openBox({.title = text("MILESTONES"), .tabs = {{.show = show}}}); },
        .style = Action::plain,
        .hasDot = std::ranges::count(draw.getTotalAwardStatus(), NaadamDraw::claimable) > 0};
}

// The two kinds of draw name their award list differently, hence the field's name. The bare
// pointer is kept until the reply comes, so pass a string literal.
Done showing(const Done& done, const char* awards) {
    return done.after([awards](const Value& reply) { awardBox({.awards = reply[awards]}); });
}

Cell prizeCell(const Value& award) {
    return {.icon = Icon::item(Value::list({award[1], award[2], award[3]})), .label = itemName(award)};
}

void showLottery(Sheet& sheet) {
    const Value own = naadamMod().getRoleRecord();
    sheet.status(text("HADA"), amount(own["HadaValue"]));
    sheet.status(text("DRAWS"), amount(own["DrawNum"]));
    sheet.cells(naadamLotteryMod().getAllAwardNum(), [place = own["GridNum"]](const Value& grid) {
        // Of a grid with several awards the first is the one pictured.
        Cell cell = prizeCell(grid["AwardList"][1]);
        cell.isMarked = isSameId(grid["Id"], place);
        return cell;
    });
    sheet.button(milestonesButton(
        naadamLotteryMod(), [](const Value& key, Done done) { naadamLotteryMod().getLotteryTotalAward(key, done); }));
    for (const int count : {several, 1}) {
        const Value price = NaadamLotteryMod::priceOf(count);
        const std::string label = text(count == 1 ? "DRAW_ONCE" : "DRAW_TEN");
        // With 30 hada against a price of 50 the tap is refused; with exactly 50 it goes ahead. A
        // draw without a price has the bare label.
        sheet.button({.label = price ? text("DRAW_FOR", {{"{name}", label}, {"{num}", amount(price)}}) : label,
            .run = [=](Done done) { naadamLotteryMod().getLotteryAward(count, showing(done, "TotalAwardItemList")); },
            .refusal = own["HadaValue"].number() >= price.number() ? "" : common("LACK", {{"{name}", text("HADA")}}),
            .hasDot = naadamLotteryMod().hasEnoughHada(count)});
    }
}

void showMystery(Sheet& sheet) {
    const bool mustChoose = NaadamMysteryMod::getNotChooseTurnFlag();
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, NaadamMysteryMod::ticket);
    sheet.status(text("DRAWS"), amount(naadamMod().getRoleRecord()["TurnNum"]));
    sheet.whenEmpty(text("CHOOSE_FIRST"));
    sheet.cells(naadamMysteryMod().getChosenSlots(), [](const Value& slot) { return prizeCell(slot[1]); });
    if (NaadamMysteryMod::getNewMySteryFlag())
        sheet.button({.label = text("JACKPOT"),
            .run = [] { openView<JackpotBox>()->createBox(); },
            .style = mustChoose ? Action::main : Action::plain,
            .hasDot = mustChoose && naadamMysteryMod().checkTheMysteryRed()});
    // While the choice is still to be made, milestones and draws are withheld, and the text for an
    // empty sheet asks for the choice.
    if (mustChoose) return;
    sheet.button(milestonesButton(
        naadamMysteryMod(), [](const Value& key, Done done) { naadamMysteryMod().getMysteryTotalAward(key, done); }));
    for (const int count : {several, 1}) {
        const auto draw = [count](Done done) {
            naadamMysteryMod().getMysteryDrawAward(count, showing(done, "DrawAwardList"));
        };
        Action button = spending({text(count == 1 ? "DRAW_ONCE" : "DRAW_TEN"), draw}, NaadamMysteryMod::ticket, count);
        // `spending` has set a refusal if the tickets don't suffice, so an empty one means the
        // draw can be paid: with 4 tickets the single draw gets a dot and the ten don't.
        button.hasDot = button.refusal.empty();
        sheet.button(std::move(button));
    }
}
}

Tab lotteryTab() {
    return {text("LOTTERY"), showLottery, [](Done done) { naadamLotteryMod().getLotteryAwardCfg(done); },
        [] { return naadamLotteryMod().checkLotteryRedPoint(); }};
}

Tab mysteryTab() {
    return {text("MYSTERY"), showMystery, [](Done done) { naadamMysteryMod().getMysteryAwardCfg(done); },
        [] { return naadamMysteryMod().checkTheMysteryRed(); }};
}
}
