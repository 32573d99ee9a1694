// The gifts of the game hall: each once, the daily ones once a day.
#include "modules/rewards/zvGame/ZvGameMod.h"
#include "practice/PracticeRule.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Names the field that keeps the time of the last claim, or gives nullptr for gifts that are
// claimed only once. The member's daily gifts are told apart by ID, highest bound first: 1003 is
// annual, 105 super, 7 plain.
const char* dailyMark(const Value& gift) {
    constexpr int firstOfSuper = 100, firstOfAnnual = 1000;
    if (gift["GiftType"] == ZvGameMod::hallDaily) return "LastDailyGiftAwardTime";
    if (gift["GiftType"] != ZvGameMod::memberDaily) return nullptr;
    const std::int64_t id = gift["GiftId"].integer();
    return id >= firstOfAnnual  ? "LastYearKelvoDailyGiftAwardTime"
           : id >= firstOfSuper ? "LastSuperKelvoDailyGiftAwardTime"
                                : "LastKelvoDailyGiftAwardTime";
}

// The gift that is named, or all of its kind.
Value claimGifts(Court& court, const Value& fields) {
    const Value own = court.block("ZvGiftRole");
    Value awards;
    for (const Value& gift : filtered(court.tables()["TcZvGift"], {{"GiftType", fields["GiftType"]}}).items()) {
        const auto type = ZvGameMod::GiftType(gift["GiftType"].within(ZvGameMod::hallNovice, ZvGameMod::memberLevel));
        // Without a GiftId every gift of the kind passes, which is the only difference between the
        // two rules below.
        if (fields["GiftId"] && !isSameId(fields["GiftId"], gift["GiftId"])) continue;
        if (zvGameMod().getQaAwardStatus(type, gift["GiftId"]) != ZvGameMod::claimable) continue;
        // Daily gifts overwrite a time, while the others add their ID to a list under their type.
        if (const char* mark = dailyMark(gift)) own.set(mark, secToDate(Court::now()));
        else own.make("GiftAwardStat").make(gift["GiftType"]).push(gift["GiftId"]);
        awards = joined({awards, court.give(gift["AwardList"])});
    }
    // Also the answer when gifts were found but none of them was claimable.
    if (!awards) return Court::refusal("There is nothing to claim.");
    return {{"AwardList", awards}, {"ZvGiftRole", own}};
}
const PracticeRule claimOne(13324, claimGifts), claimKind(13325, claimGifts);
}
