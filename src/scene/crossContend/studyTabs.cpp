/*
 * Builds two tabs, one for the study at the player's academy and one for his ministers. The show
 * functions fill a sheet from the player's own data as it stands when they run, and the buttons
 * pass their Done on to the modules that send the requests. An action carries a refusal, empty if
 * nothing stands against it, and may carry a question to be answered first. Nothing is kept here
 * between two calls.
 */
#include "modules/expeditions/crossContend/ContendAcademyMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/expeditions/crossContend/ContendStudyMod.h"
#include "modules/expeditions/crossContend/calendar.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/player/item/ItemMod.h"
#include "scene/crossContend/CrossContendUi.h"
#include "scene/crossContend/contestTabs.h"
#include "scene/page/hours.h"
#include "scene/page/listed.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"

#include <algorithm>

using namespace page;
using namespace crossContend;

namespace contestPage {
namespace {
Value ownAcademy() { return crossContendMod().getCrossContendAcademySelfDate(); }

// A price of 50 becomes {203, 0, 50}; zero or less becomes an empty value, so that the recall then
// names no cost.
Value inGold(std::int64_t price) { return price > 0 ? Value::list({203, 0, price}) : Value(); }

Row academyRow() {
    return {.icon = Icon::picture("glyph_court"),
        .title = academyName(ownAcademy()),
        .detail = ministerNames(own()["MinisterList"]),
        .note = timeLeft(ownStudyEnd().moment),
        .actions = {{.label = text("COLLECT"),
            .run = [](Done done) { contendStudyMod().getCrossContendLearnAwardInfoData(true, done); },
            .refusal = getCrossContendEarnBtnShowFlag() ? "" : common("NOTHING_TO_CLAIM")}}};
}

// The award period is tested before the stock, so its reason wins if both apply. With 7 speed-ups
// held, the button for ten is refused and the one for a single use is not.
Action speedUpButton(bool isTen) {
    const int count = isTen ? 10 : 1;
    return {.label = text("USE_SOME", {{"{num}", count}}),
        .run = [isTen](Done done) { contendStudyMod().getCrossContendLearnThinkInfoData(isTen, done); },
        .style = isTen ? Action::plain : Action::main,
        .refusal = crossContendMod().checkActivityInAward()  ? whyNotNow()
                   : own()["Acceleration"].integer() < count ? common("LACK", {{"{name}", text("SPEED_UPS")}})
                                                             : "",
        .question = getCrossContendSpeedUpFlag(isTen) ? text("IN_VAIN") : ""};
}

// The academy is passed on before the request goes out. learnBuffData is read inside the callback,
// so the popup shows what the reply has left there and not what was known at the press.
void boost(const Done& done) {
    contendAcademyMod().updateCrossContendEnterAcademy(ownAcademy()["AcademyType"], ownAcademy()["AcademyId"]);
    contendStudyMod().getCrossContendUseLearnBuffInfoData(done.after(
        [] { crossContendUi().crossContentLearnAwardPopup(ContendStudyMod::spedUp, own()["learnBuffData"]); }));
}

Row itemRow() {
    // Limits one exchange: 1500 held offer 999, and 40 offer 40. A count within this limit also
    // fits the cast to int below.
    constexpr std::int64_t mostAtOnce = 999;
    const Value item = Value::list({speedUpType, speedUpId});
    const std::int64_t held = itemMod().getItemNum(speedUpType, speedUpId);
    const std::string lack = held > 0 ? "" : common("LACK", {{"{name}", itemName(item)}});
    // Item and limit are captured by value, because the picker opens after itemRow has returned.
    const auto exchange = [item, most = std::min(held, mostAtOnce)](const Done& done) {
        pickCount({itemName(item), Icon::item(item), most, text("TO_SPEED_UPS")},
            [done](std::int64_t count) { contendStudyMod().getCrossContendUseItemAddInfoData(int(count), done); });
    };
    return {.icon = Icon::item(item),
        .title = itemName(item),
        .detail = common("LEFT", {{"{num}", amount(held)}}),
        .actions = {{.label = text("EXCHANGE"), .run = exchange, .style = Action::plain, .refusal = lack},
            {.label = text("USE"),
                .run = boost,
                .refusal = lack,
                .question = getCrossContendSpeedUpFlag(false, true) ? text("IN_VAIN") : ""}}};
}

// If the study had ended already, collecting it brings that end about here, too.
void leaveEarly(const Done& done) {
    // Passes false where the collect button passes true, and an empty Done, since the caller's own
    // Done is already joined to this step below.
    const auto notLeft = [] { contendStudyMod().getCrossContendLearnAwardInfoData(false, {}); };
    // exitStudyAward takes two callbacks: done as it is, and done joined with the collecting.
    contendStudyMod().exitStudyAward(ownAcademy()["AcademyType"], ownAcademy()["AcademyId"], done, done.after(notLeft));
}

void showStudy(Sheet& sheet) {
    showCountdown(sheet);
    sheet.status(text("WISDOM"), amount(own()["Wisdom"]));
    sheet.status(text("STUDY_LEVEL"), amount(own()["StudyLv"]));
    showRankBonus(sheet);
    sheet.button(studyRecordsButton());
    sheet.whenEmpty(text("NOT_STUDYING"));
    // What stands above is shown without a study, too. The rows and the button below read the
    // running study and must stay behind this check.
    if (!isStudying()) return;
    sheet.row(academyRow());
    sheet.row({.icon = Icon::picture("mark_potion"),
        .title = text("SPEED_UPS"),
        .detail = common("LEFT", {{"{num}", amount(own()["Acceleration"])}}),
        .actions = {speedUpButton(true), speedUpButton(false)}});
    sheet.row(itemRow());
    // Worked out once, so that the question and the button name the same price.
    const Value price = goldPrice(ContendStudyMod::getExitStudyCostume().cost["Count"]);
    sheet.button(withPrice({.label = text("LEAVE"),
                               .run = leaveEarly,
                               .style = Action::danger,
                               .question = text("LEAVE_ASK", {{"{price}", priceText(price)}})},
        price));
}

// The id is copied out of the minister because the recall runs long after this row was built.
Row ministerRow(const Value& minister) {
    const Value id = minister["MinisterCfgId"];
    Row row{.icon = Icon::minister(id),
        .title = ministerName(id),
        .detail = text("STRENGTH", {{"{num}", amount(minister["HP"])}, {"{most}", amount(minister["MaxHP"])}})};
    // For a dead minister the time until his return replaces the strength set above. As this case
    // comes first, he is not marked as studying even if he is still in MinisterList; that list
    // counts only while a study runs.
    if (minister["State"] == ContendMinisterMod::dead) {
        row.detail = text("RETURNS_IN", {{"{time}", timeLeft(minister["ReliveTime"])}});
        row.actions = {{.label = text("RECALL"),
            .run = [id](Done done) { contendMinisterMod().getCrossContendReviveMinisterInfoData(id, done); },
            .refusal = whyTooLate(crossContendMod().playTimes()),
            .cost = inGold(contendMinisterMod().revivalPrice(minister))}};
    } else if (isStudying() && containsId(own()["MinisterList"], id)) {
        row.note = text("STUDYING");
    }
    return row;
}

void showMinisters(Sheet& sheet) {
    // Both values come from one calculation, so the number in the question belongs to the price on
    // the button. A count of 0 is refused with the reason that nobody rests, even if it is too
    // late as well.
    const auto [count, gold] = contendMinisterMod().calQuickRecoverConsume();
    sheet.status(text("RESTING"), amount(contendMinisterMod().getCrossContendDieneedReFreshT().size()));
    sheet.rows(contendMinisterMod().getCrossContendMinisterDate(), ministerRow);
    const auto recall = [](Done done) { contendMinisterMod().quickGetCrossContendReviveMinisterInfoData(done); };
    sheet.button(withPrice({.label = text("QUICK_RECALL"),
                               .run = recall,
                               .refusal = count > 0 ? whyTooLate(crossContendMod().playTimes()) : text("NOBODY_RESTS"),
                               .question = text("RECALL_ASK", {{"{count}", count}})},
        goldPrice(gold)));
}
}

Tab studyTab() {
    return {.label = text("STUDY"),
        .show = showStudy,
        .hasDot = [] { return getCrossContendEarnBtnShowFlag().has_value(); },
        .locked = whyNotForMe};
}

Tab ministersTab() { return {.label = text("MINISTERS"), .show = showMinisters, .locked = whyNotForMe}; }
}
