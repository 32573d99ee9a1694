/*
 * Builds the tab for the month and year cards: first the rows of the pet, then for each card its
 * state, its buy button and its daily and weekly gifts. The pet's line is picked once in cardsTab
 * and kept in the closure, so it stays the same however often the sheet is drawn, while showCards
 * reads the modules anew each time. Both cards go through showCard, which gets their gifts as Gift
 * values. Claims and pet changes are passed to the modules with the Done of whatever was pressed.
 */
#include "modules/rewards/welfare/CardPetMod.h"
#include "modules/rewards/welfare/PlanCardMod.h"
#include "modules/rewards/welfare/WelfareMod.h"
#include "scene/page/claimState.h"
#include "scene/page/naming.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/welfare/welfarePieces.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace page;

namespace welfare {
namespace {
// Filled by position in showCards, so the order of the fields matters. isClaimable means that the
// gift is still to be taken; showCard turns it round for claimState.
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
    // Asked once here to decide whether there is a button at all, and kept by the button to be
    // asked again later, when the card may have changed.
    const auto isOnOffer = [card] { return planCardMod().isExpired(card) || planCardMod().isShowRenewBtn(); };
    // A renewal is bought while the card still runs, so no count is given then; otherwise the card
    // is sold once.
    const auto left = [] { return planCardMod().isShowRenewBtn() ? std::nullopt : store::once(); };
    if (isOnOffer()) head.actions = {store::buyButton({productOf(sold, name), isOnOffer, left})};
    sheet.row(head);
    // A running card with isClaimable false gives claimState(true, true), so taken. A card that
    // has run out gives claimState(false, false) whatever its flag says, so its gifts don't look
    // taken.
    for (const auto& [gift, title] : {std::pair{daily, "CARD_DAILY"}, {weekly, "CARD_WEEKLY"}})
        sheet.row(taskRow(
            text(title, {{"{name}", name}}), {}, gift.awards, claimState(runs && !gift.isClaimable, runs), gift.claim));
}

// The name the player gave comes first, then the configured one, then the plain word for a pet.
std::string petName(const Value& id) {
    const Value given = welfareMod().getWelfareData("PetRenameInfoDict")[id]["Name"];
    return given.text(CardPetMod::getCatCfgForId(id)["Name"].text(text("PET")));
}

Row petRow(const std::string& line) {
    constexpr int longestName = 12;
    const Value id = cardPetMod().getCurrentAnimal();
    const bool isHidden = cardPetMod().getCatHideState() == 1;
    // The id is copied, so the new name goes to the pet this row was drawn for, even if another is
    // out by the time the name is entered.
    const auto rename = [id](Done done) {
        pickName(Named::pet, {.title = text("RENAME"), .mostLetters = longestName},
            [id, done](const std::string& name) { cardPetMod().giveNamePetAnimal(id, name, done); });
    };
    // Sends the opposite of the state read above; the button's label comes from the same flag, so
    // the two agree.
    const auto hide = [isHidden](Done done) { cardPetMod().updateCatHideState(!isHidden, done); };
    const Value next = welfareMod().getWelfareData("PetRenameInfoDict")[id]["NextRenameTime"];
    return {.icon = Icon::picture("glyph_beast"),
        .title = petName(id),
        .detail = line,
        .actions = {{.label = text("RENAME"),
                        .run = rename,
                        .style = Action::plain,
                        .refusal = hasPassed(next) ? "" : text("RENAME_IN", {{"{time}", timeLeft(next)}})},
            {text(isHidden ? "SHOW_PET" : "HIDE_PET"), hide, Action::plain}}};
}

// A cat is asked for by its stage, which is its id.
Cell petCell(const Value& pet) {
    // The waiting time is one for all cats. It doesn't hold for dogs, whose refusal stays empty.
    const Value id = pet["Id"], next = welfareMod().getWelfareData("ChangeCatNextTime");
    const bool isOut = isSameId(id, cardPetMod().getCurrentAnimal()), isDog = CardPetMod::isDog(id);
    const auto change = [=](const Done& done) {
        if (isDog) cardPetMod().askChangeDogAnimal(id, done);
        else cardPetMod().askChangePetAnimal(id, done, CardPetMod::cat);
    };
    // The pet that is out gets an empty deed and no refusal: it is only marked.
    return {.icon = Icon::picture("glyph_beast"),
        .label = petName(id),
        .tap = isOut ? Deed() : change,
        .refusal = isOut || isDog || hasPassed(next) ? "" : text("CHANGE_IN", {{"{time}", timeLeft(next)}}),
        .isMarked = isOut};
}

void showPets(Sheet& sheet, const std::string& petLine) {
    // 0 is no pet and ends here; otherwise it is the number for cat, the one for dog, or their sum
    // for both.
    const std::int64_t owned = cardPetMod().checkIsBuyCard().integer();
    if (owned == 0) return;
    sheet.row(petRow(petLine));
    // With the sum every pet passes. With dog alone the right side is true and only dogs are kept;
    // with cat alone it is false and only the others are.
    const Value pets = filter(CardPetMod::getCatCfgForId(), [owned](const Value& pet) {
        return owned == CardPetMod::cat + CardPetMod::dog || CardPetMod::isDog(pet["Id"]) == (owned == CardPetMod::dog);
    });
    // A single pet has nothing to be changed for, and the row above shows it already.
    if (pets.size() > 1) sheet.cells(pets, petCell);
}

void showCards(Sheet& sheet, const std::string& petLine) {
    const PlanCardMod& cards = planCardMod();
    const Value month = cards.getMonthPlanData(), year = cards.getYearPlanData();
    showPets(sheet, petLine);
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
    return {text("CARDS"), [line](Sheet& sheet) { showCards(sheet, line); }, {}, areCardsRed};
}
}
