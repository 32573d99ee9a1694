// The married couple: the partner, their tasks, and the divorce.
#include "modules/player/redDot/RedDotMod.h"
#include "modules/social/love/LoveDivorceMod.h"
#include "modules/social/love/LoveMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/LoveTaskMod.h"
#include "modules/social/love/entries.h"
#include "scene/love/loveUi.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "tools/time.h"

using namespace page;

namespace loveUi {
namespace {
using namespace loveCfg::FEAST_LIFT_TIPS_TYPE;

bool isMarried() { return !isSingle(); }

std::string tipText(loveCfg::FEAST_LIFT_TIPS_TYPE::Type tip) { return textsOf("LOVE")["DIVORCE_TIPS"][tip].text(); }

// A request and both answers to one pass through here, so that the couple record is stored again
// and the player is told of the state after the reply, not before.
Done withNews(const Done& done) {
    return done.after([] {
        loveMod().updateCoupleRecord(loveMod().getCoupleRecord());
        tellOfDivorce();
    });
}

// The item is not needed to part from somebody who has stayed away.
Action divorceButton(bool usesItem) {
    const Value price = LoveDivorceMod::getDivorceItem();
    // Without the item an empty table is sent, not a missing value, and the refusal for lacking
    // the item is skipped below.
    const Value used = usesItem ? Value::list({price}) : Value::table();
    return {.label = text("DIVORCE"),
        .run = [used](const Done& done) { loveDivorceMod().askRequestDivorce(used, withNews(done)); },
        .style = Action::danger,
        .refusal = usesItem && !loveDivorceMod().getIsEnoughItem() ? common("LACK", {{"{name}", itemName(price)}}) : "",
        .question = usesItem ? text("DIVORCE_QUESTION", {{"{name}", itemName(price)}}) : text("ABSENCE_QUESTION")};
}

Deed answering(LoveDivorceMod::Answer answer) {
    return [answer](const Done& done) { loveDivorceMod().askResponseDivorce(answer, withNews(done)); };
}

// And with how much of it the next medal comes.
std::string intimacyText(std::int64_t intimacy) {
    // No medal counts as an empty id, so that the very first medal is told apart from none as
    // well.
    const auto medalAt = [](std::int64_t num) {
        const auto medal = LoveTaskMod::getMedalId(num);
        return medal ? medal->id : Value();
    };
    // The first row that lies above the intimacy and brings another medal wins, so the rows must
    // rise. With medals at 100 and 300, an intimacy of 120 passes over the row of 100 and reads
    // 120/300. Past the last medal the number stands alone.
    for (const Value& row : loveTables().getTcCrossCoupleMedal().items())
        if (const std::int64_t needed = row["IntimacyNum"].integer();
            needed > intimacy && medalAt(needed) != medalAt(intimacy))
            return amount(intimacy) + "/" + amount(needed);
    return amount(intimacy);
}

void showCouple(Sheet& sheet) {
    namespace spouse = love::spouse;
    const Value partner = loveMod().getOtherRoleInfo();
    const std::int64_t intimacy = loveMod().getIntimacyNum();
    sheet.status(text("INTIMACY"), intimacyText(intimacy));
    if (const auto medal = LoveTaskMod::getMedalId(intimacy)) sheet.status(text("MEDAL"), medal->name.text());
    Row row = personRow(partner[spouse::nickName], partner[spouse::smallHead], partner[spouse::server]);
    row.note = text("MARRIED_ON", {{"{date}", dateToString2(loveMod().getMarryTime())}});
    // Read once for the whole sheet, so that the dot, the text and the buttons below agree.
    const auto state = loveDivorceMod().canCoupleTips(false)->kind;
    row.hasDot = state == HAVE_RECEIVE_LIFT;    // not a button: the answer is his
    sheet.row(row);

    if (state != NORMAL_CAN_APPLY) sheet.paragraph(tipText(state));
    // Whoever has been asked gets two answers, of which just the consent is confirmed first.
    // Whoever has asked gets no button and waits.
    if (state == HAVE_RECEIVE_LIFT) {
        const Value asked = dateToString2(loveMod().getApplyDivorceTime(), DateForm::dateAndTime);
        sheet.paragraph(text("SILENCE_PARTS", {{"{date}", asked}}));
        sheet.button({text("REFUSE"), answering(LoveDivorceMod::refuse), Action::plain});
        sheet.button({.label = text("ACCEPT"),
            .run = answering(LoveDivorceMod::accept),
            .style = Action::danger,
            .question = text("CONSENT_QUESTION")});
    } else if (state != HAVE_APPLY_LIFT) {
        // In a state that is left here but is not the ordinary one, the request goes out without
        // the item and with the question about absence.
        sheet.button(divorceButton(state == NORMAL_CAN_APPLY));
    }
}

// The config of the task's type is wrapped under TaskDesc, the shape that is passed to taskName. A
// status other than the two named here leaves both flags of claimState false.
Row stepRow(const Value& step) {
    using namespace loveCfg::TASK_STATUS;
    const std::int64_t goal = step["Count"].integer();
    return taskRow(taskName({{"TaskDesc", LoveTables::getTaskTypeCfg(step["TaskType"])}}, goal),
        {step["curCount"].integer(), goal}, step["AwardList"],
        claimState(step["status"] == RECEIVED, step["status"] == AVAILABLE),
        [step](const Done& done) { loveTaskMod().askReceiveTaskFeast(step, done); });
}
}

// Stays silent when there is no news, and when the partner has asked, a state that showCouple
// presents with its answers. The red dot event goes out in either case.
void tellOfDivorce() {
    const auto news = loveDivorceMod().canCoupleTips(true, true);
    if (news && news->kind != NONE && news->kind != HAVE_RECEIVE_LIFT) notice({.text = tipText(news->kind)});
    eventManager().dispatchEvent("update_red_dot", {{"key", "love"}});
}

Tab coupleTab() {
    return {.label = text("COUPLE"),
        .show = showCouple,
        .fetch = [](const Done& done) { loveMod().askMyLoveInfo(done); },
        .hasDot = [] { return loveRedDotMod().getLoveInfoRedDot(); },
        .isShown = isMarried};
}

// The reply to the fetch may carry awards under ReissueAwardList, so it passes through
// withAwardBox.
Tab tasksTab() {
    return {.label = common("TASKS"),
        .show = [](Sheet& sheet) { sheet.rows(loveTaskMod().getTcCrossCoupleTask(), stepRow); },
        .fetch = [](const Done& done) { loveTaskMod().askTaskFeast(withAwardBox(done, "ReissueAwardList")); },
        .hasDot = [] { return redDotMod().getDotFlag("love_task"); },    // which a sync may have lit
        .isShown = isMarried};
}
}
