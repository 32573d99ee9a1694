/*
 * Chooses the moment to which an event's countdown runs and tells whether its play is over for
 * good. `showHours` puts the result of `countdownOf` on the sheet and leaves the sheet alone if
 * there is none.
 */
#include "scene/page/hours.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "scene/page/words.h"
#include "tools/lists.h"
#include "tools/time.h"

std::optional<page::Countdown> page::countdownOf(const PlayTimes& times, const HoursWords& words) {
    const Value end = times.event["EndTime"];
    // Tested before the hours of play, so that once the event has ended only the awards are
    // counted down.
    if (hasPassed(end)) return Countdown{common("AWARDS_END_IN"), times.event["AwardEndTime"]};
    const auto play = times.next();
    if (!play) return {};
    const auto label = [](const std::string& own, const char* usual) { return own.empty() ? common(usual) : own; };
    if (!hasPassed(play->from)) return Countdown{label(words.opensIn, "OPENS_IN"), play->from};
    // When the last hours close at the very moment the event ends, the countdown speaks of the
    // end, not of a closing.
    if (play->to == momentOf(end)) return Countdown{common("ENDS_IN"), end};
    return Countdown{label(words.closesIn, "CLOSES_IN"), play->to};
}

void page::showHours(Sheet& sheet, const PlayTimes& times, const HoursWords& words) {
    if (const auto next = countdownOf(times, words)) sheet.countdown(next->label, next->end);
}

std::string page::whyTooLate(const PlayTimes& times) {
    return times.areOver() ? words("DAILY_EVENT", "PLAY_OVER") : "";
}

std::string page::askIfLate(const PlayTimes& times, const Value& awards) {
    const Value ofEvent = filter(awards,
        [](const Value& award) { return ItemMod::getItemInfoDict(award)["ItemType"] == ITEMTYPE::ITEM_ACTIVITY; });
    return ofEvent.size() > 0 && times.areOver() ? common("SOME_OF_NO_USE") : "";
}
