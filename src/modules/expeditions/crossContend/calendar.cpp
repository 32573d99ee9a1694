/*
 * Works out the contest's times from the clock, the activity record and the rates of each academy
 * type. The stage functions compare now with configured dates and hours. For a study, ownStudy()
 * joins the two records it is spread over, and getCrossContendLeftTimes() projects when wisdom or
 * patience runs out. The warnings for speed-ups build on that projection, so wisdom and the moment
 * it was told must belong together.
 */
#include "modules/expeditions/crossContend/calendar.h"

#include "modules/expeditions/crossContend/CrossContendMod.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/timed/StageWindow.h"
#include "tools/time.h"

#include <algorithm>
#include <cmath>

namespace crossContend {
namespace {
Value activity() { return crossContendMod().getCrossContendActivity(); }
Value refreshTimes() { return activity()["RefreshConfig"]["CrossContendAcademyRefreshTime"]; }

double wisdomLeft(const Value& study, std::int64_t now, double elapsed, bool isUnsettled) {
    const Rates rate = ratesOf(study["AcademyType"]);
    const double wisdom = study["Wisdom"].number();
    // Without an interval nothing sinks, and the divisions below would be by zero.
    if (rate.seconds == 0) return wisdom;
    // Whole intervals are already off the told wisdom, so only the begun one is taken off in part:
    // at 6 wisdom per 60 seconds, 150 elapsed seconds leave 30 over, which cost 3.
    if (!isUnsettled) return wisdom - std::fmod(elapsed, rate.seconds) * rate.wisdom / rate.seconds;
    const std::int64_t refresh = dateToSec(getCrossContendAcademyFreshTime2(true));
    // Occupied since the refresh: all the time counts, in proportion, so the same 150 seconds cost
    // 15.
    if (dateToSec(study["OccupantTime"]) >= refresh) return wisdom - elapsed / rate.seconds * rate.wisdom;
    // Occupied before the refresh: the count starts at the refresh and takes whole intervals only,
    // so 150 seconds after it cost 12.
    return wisdom - std::floor(double(now - refresh) / rate.seconds) * rate.wisdom;
}
}

std::optional<stage::Type> getCrossContendActivityStage() {
    const std::int64_t now = dataMod().getNowTime(), start = dateToSec(activity()["StartTime"]);
    if (now >= dateToSec(activity()["EndTime"]))
        return isNowBetween(activity()["EndTime"], activity()["AwardEndTime"]) ? stage::ACTIVITY_AWARD
                                                                               : stage::ACTIVITY_END;
    if (now < start) return std::nullopt;
    const Value lead = activity()["RefreshConfig"]["CrossContendActorNameTimeAhead"];
    const std::int64_t firstOpening = dateToSec(secToDate(start, activity()["OpenTime"][1]));
    // Sign-up exists only on the first day before the opening, and only if a lead is configured.
    // With an opening at 10:00 and a lead of 3600, BEFORE_PREPARTION lasts until 09:00 and
    // PREPARTION from then to 10:00.
    if (!lead || !getCrossContendFirstDay() || now >= firstOpening) return stage::ACTIVITY_PLAY;
    return now < firstOpening - lead.integer() ? stage::ACTIVITY_BEFORE_PREPARTION : stage::ACTIVITY_PREPARTION;
}

bool getCrossContendFirstDay() { return isToday(activity()["StartTime"]); }

std::pair<std::int64_t, std::int64_t> getCrossContendDailyTime() {
    return {calDataSomeTime(activity()["OpenTime"][1]), calDataSomeTime(activity()["OpenTime"][2])};
}

std::optional<int> getMainEntranceCurrentStage() {
    const Value hours = activity()["OpenTime"], refresh = activity()["RefreshTimePerDay"];
    if (!hours || !refresh) return std::nullopt;
    const std::int64_t now = dataMod().getNowTime();
    const std::string opening = secToDate(now, hours[1]), closing = secToDate(now, hours[2]);
    // All hours are set on today's date, so after midnight the window from yesterday's closing is
    // no longer among them.
    return currentStage({{entrance::ACTIVITY_PREPARTION, secToDate(now, refresh[1]), opening},
        {entrance::ACTIVITY_OPEN, opening, closing},
        {entrance::ACTIVITY_CLOSE, closing, secToDate(now + oneDay, refresh[1])},
        {entrance::ACTIVITY_END, activity()["EndTime"].text(), activity()["AwardEndTime"].text()}});
}

std::optional<Refresh> getCrossContendAcademyFreshTime() {
    // Takes the first match, so the configured times must ascend. With 08:00, 12:00 and 20:00, at
    // 13:00 it gives 20:00 and -25200.
    for (const Value& time : refreshTimes().items())
        if (const std::int64_t since = calDataSomeTime(time); since <= 0) return Refresh{since, time.text()};
    return std::nullopt;
}

Value getCrossContendAcademyFreshTime2(bool passed) {
    Value last;
    // Keeps the last match: with the same times, at 09:00 `passed` gives 08:00, and otherwise
    // 20:00, not the nearer 12:00.
    for (const Value& time : refreshTimes().items())
        if (const std::int64_t since = calDataSomeTime(time); passed ? since >= 0 : since <= 0) last = time;
    if (!last) return {};
    const Value today = dateRecord(dataMod().getNowTime());
    return today["year"].text() + "-" + today["month"].text() + "-" + today["day"].text() + " " + last.text();
}

Value ownStudy() {
    const Value study = picked(crossContendMod().getCrossContendAcademySelfDate(), {"AcademyType", "Wisdom"});
    study.merge(picked(crossContendMod().getCrossContendtRoleDate(), {"OccupantTime", "Patience"}));
    return study;
}

StudyEnd getCrossContendLeftTimes(const Value& study, std::int64_t now, Reckoning how) {
    const Rates rate = ratesOf(study["AcademyType"]);
    // An occupation later than `now` counts as just begun.
    const double elapsed = double(std::max<std::int64_t>(now - dateToSec(study["OccupantTime"]), 0));
    // Patience is known from the start of the study, so all the elapsed time is taken off: 100 at
    // 5 per 60 seconds is 90 after 120 seconds, which lasts 1080 more.
    const double patience = study["Patience"].number() - quotient(elapsed * rate.patience, rate.seconds);
    const double wisdom = wisdomLeft(study, now, elapsed, how.isUnsettled);
    const double byWisdom = double(now) + quotient(wisdom, rate.wisdom) * rate.seconds;
    const double byPatience = double(now) + quotient(patience, rate.patience) * rate.seconds;
    // The cause names what runs out first even if `wisdomOnly` sets the moment; a tie counts as
    // patienceSpent and is marked.
    return {saturated(std::floor(how.wisdomOnly ? byWisdom : std::min(byWisdom, byPatience))),
        byWisdom < byPatience ? StudyEnd::wisdomDrawn : StudyEnd::patienceSpent, byWisdom == byPatience};
}

// By the moment at which the academy's wisdom was told: with the clock's, what is left would never get less.
StudyEnd ownStudyEnd(Reckoning how) {
    return getCrossContendLeftTimes(ownStudy(), crossContendMod().wisdomToldAt(), how);
}

std::optional<int> getCrossContendSpeedUpFlag(bool isTen, bool isItem, std::optional<int> count) {
    enum Warning { lastOne = 1, manyInVain, lastOfTen, lastItem, tooManyItems = 99 };
    constexpr int mostWarnedOf = 3;
    const double interval = ratesOf(ownStudy()["AcademyType"]).seconds;
    const double left = double(ownStudyEnd({.wisdomOnly = true}).moment - dataMod().getNowTime());
    const int spent = isTen ? 10 : count.value_or(1);
    // A speed-up uses up one interval's wisdom, so there is no warning while the rest covers them
    // all.
    if (left >= interval * spent) return std::nullopt;
    // At 60 seconds an interval, ten need 600: with 500 left more than one interval is lacking,
    // which gives manyInVain; with 560 it is lastOfTen.
    if (isTen) return interval < interval * spent - left ? manyInVain : lastOfTen;
    if (!isItem) return lastOne;
    if (!count) return lastItem;
    // A begun interval still counts as useful: 100 seconds left at 60 each make 2.
    const std::int64_t useful = saturated(std::ceil(quotient(left, interval)));
    if (useful < 1 || useful > mostWarnedOf) return std::nullopt;
    // Here `spent` equals `useful`, since fewer would have been covered above. One to three items
    // thus give 4 to 6; with 2 useful, a third item gives 99.
    if (spent <= useful) return lastItem + spent - 1;
    return useful < mostWarnedOf ? std::optional<int>(tooManyItems) : std::nullopt;
}

std::optional<std::int64_t> getCrossContendEarnBtnShowFlag() {
    const Value study = ownStudy();
    const double elapsed = double(dataMod().getNowTime() - dateToSec(study["OccupantTime"]));
    const std::int64_t settlements = saturated(quotient(elapsed, ratesOf(study["AcademyType"]).seconds));
    // A negative elapsed time, not raised to 0 here, also ends as none.
    return settlements >= 1 ? std::optional(settlements) : std::nullopt;
}

std::int64_t getCrossContendPatienceCanLearnTimes(double patience) {
    const Rates rate = ratesOf(crossContendMod().getCrossContendAcademy()["AcademyType"]);
    // The 60 turns seconds into minutes: 100 patience at 5 per 120 seconds lasts 2400 seconds, or
    // 40.
    return saturated(std::floor(quotient(patience * rate.seconds, rate.patience * 60)));
}
}
