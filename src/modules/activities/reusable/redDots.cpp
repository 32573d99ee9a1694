/*
 * Decides when the boss activity deserves a red dot and tells the interface so. Three checks feed
 * the dot on the activity's button: unclaimed boxes of killed bosses, purchases still open for
 * silver, and rank awards waiting after the end. They read the kept state; of the two setters, one
 * passes on a value handed to it and the other runs the checks itself.
 */
#include "modules/activities/reusable/ReusableMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/StageWindow.h"

bool ReusableMod::reusableActivityShowRedPoint() const {
    for (int boxIndex = 1; boxIndex <= kept->activity["KilledBossList"].size(); ++boxIndex)
        if (!isBoxClaimed(boxIndex)) return true;
    return false;
}

bool ReusableMod::getReusableActivitySilverPoint() const {
    const bool isOpen = isNowBetween(kept->hours.first, kept->hours.second, Edges::none) &&
                        isNowBetween(kept->activity["StartTime"], kept->activity["EndTime"], Edges::none);
    if (!kept->role["leftSliverPoint"] || !isOpen) return false;
    for (const Value& row : itemsOf(theme()).items())
        if (row["SilverCost"].integer() > 0 && purchasesLeft(row) > 0) return true;
    return false;
}

std::pair<bool, Value> ReusableMod::getReusableRankRedPint() const {
    const bool isOver = dataMod().getNowTime() >= schedule().end;
    // Both ends of the span count: with {1, 100}, rank 100 still waits for its award and 101 does
    // not. Rank 0 is refused separately, whatever the span.
    const auto waits = [&](const char* claimFlag, const char* rankField, const Value& span) {
        const std::int64_t rank = kept->activity["rankData"][rankField].integer();
        return isOver && kept->role[claimFlag] == 0 && rank > 0 && rank >= span[1].integer() &&
               rank <= span[2].integer();
    };
    const auto spans = getReusableAwardRange();
    const bool personal = waits("HasPersonalAward", "PersonalRank", spans.first);
    const bool alliance = waits("HasAllianceAward", "AllianceRank", spans.second);
    return {personal || alliance, Value::list({personal, alliance})};
}

void ReusableMod::setReusableActivitySilverPoint(bool isLit) {
    for (const char* event :
        {"reusable_activity_sliver_left", "reusable_activity_sliver_left_award", "reusable_activity_sliver_left_tab"})
        tell(event, isLit);
    tell("reusable_activity_get_box_award");
}

void ReusableMod::setReusableRedPoint() {
    const Value news = Value::table();
    // Without a reason for a dot the event still goes out, with an empty table instead of a false
    // ShowRed.
    if (getReusableRankRedPint().first || reusableActivityShowRedPoint() || getReusableActivitySilverPoint())
        news.set(names.syncBlock, {{"ShowRed", true}});
    tell("ui_update_punish_corrupt_btn_point", news);
}
