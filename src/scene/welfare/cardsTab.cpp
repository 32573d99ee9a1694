#include "modules/rewards/welfare/CardPetMod.h"
#include "modules/rewards/welfare/PlanCardMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "scene/page/claimState.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/welfare/welfarePieces.h"

using namespace page;

namespace welfare {
namespace {
struct Gift {
    Value awards;
    bool isClaimable;
    Deed claim;
};

void showCard(Sheet& sheet, PlanCardMod::Card card, const Value& sold, const Gift& daily, const Gift& weekly) {
    const bool runs = !planCardMod().isExpired(card);
    const std::string name = text(card == PlanCardMod::month ? "MONTH_CARD" : "YEAR_CARD");
    const std::int64_t days = PlanCardMod::calMonthCardAndYearCardDate(planCardMod().expiryOf(card));
    Row head{.icon = Icon::picture(card == PlanCardMod::month ? "mark_token" : "mark_seal"),
        .title = name,
        .detail = runs ? text("DAYS_LEFT", {{"{num}", days}}) : text("CARD_HOW"),
        .isMarked = runs};
    if (!runs || planCardMod().isShowRenewBtn()) head.actions = {payAction(sold, name)};
    sheet.row(head);
    for (const auto& [gift, title] : {std::pair{daily, "CARD_DAILY"}, {weekly, "CARD_WEEKLY"}})
        sheet.row(taskRow(
            text(title, {{"{name}", name}}), {}, gift.awards, claimState(runs && !gift.isClaimable, runs), gift.claim));
}

Row petRow(const std::string& line) {
    constexpr int longestName = 12;
    const Value id = cardPetMod().getCurrentAnimal(), given = welfareMod().getWelfareData("PetRenameInfoDict")[id];
    const bool isHidden = cardPetMod().getCatHideState() == 1;
    const auto rename = [id](Done done) {
        pickText({.title = text("RENAME"), .mostLetters = longestName},
            [id, done](const std::string& name) { cardPetMod().giveNamePetAnimal(id, name, done); });
    };
    const auto hide = [isHidden](Done done) { cardPetMod().updateCatHideState(!isHidden, done); };
    const Value next = given["NextRenameTime"];
    return {.icon = Icon::picture("mark_bell"),
        .title = given["Name"].text(CardPetMod::getCatCfgForId(id)["Name"].text(text("PET"))),
        .detail = line,
        .actions = {{.label = text("RENAME"),
                        .run = rename,
                        .style = Action::plain,
                        .refusal = hasPassed(next) ? "" : text("RENAME_IN", {{"{time}", timeLeft(next)}})},
            {text(isHidden ? "SHOW_PET" : "HIDE_PET"), hide, Action::plain}}};
}

void showCards(Sheet& sheet, const std::string& petLine) {
    const PlanCardMod& cards = planCardMod();
    const Value month = cards.getMonthPlanData(), year = cards.getYearPlanData();
    if (cardPetMod().checkIsBuyCard()) sheet.row(petRow(petLine));
    showCard(sheet, PlanCardMod::month, welfareMod().getMonthPlanRechargeInfo(),
        {month["MonthPlanDayAward"], cards.monthPlanDailyAwardsStatus(),
            [](Done done) { planCardMod().getMonthPlanDailyAwards(done); }},
        {month["MonthPlanWeekAward"], cards.monthPlanWeeklyAwardsStatus(),
            [](Done done) { planCardMod().getMonthPlanWeeklyAwards(done); }});
    showCard(sheet, PlanCardMod::year, welfareMod().getYearPlanRechargeInfo(),
        {year["YearPlanDayAward"], cards.yearPlanDailyAwardsStatus(),
            [](Done done) { planCardMod().getYearPlanDailyAwards(done); }},
        {year["YearPlanWeekAward"], cards.yearPlanWeeklyAwardsStatus(),
            [](Done done) { planCardMod().getYearPlanWeeklyAwards(done); }});
}
}

bool areCardsRed() { return planCardMod().allPlansAwardsStatus(); }

Tab cardsTab() {
    const std::string line = CardPetMod::getStrWithWeight(CardPetMod::getCatChatCfg(CardPetMod::tips, {})).text();
    return {text("CARDS"), "mark_token", [line](Sheet& sheet) { showCards(sheet, line); }, {}, areCardsRed};
}
}
