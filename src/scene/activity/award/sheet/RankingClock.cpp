/*
 * Shows the time left until a ranking ends, then until its awards expire. start reads both moments
 * and sets the phase without calling anyone; tick then moves the phase on each second, redraws and
 * reports the change. show picks label and moment from the phase.
 */
#include "scene/activity/award/sheet/RankingClock.h"

#include "configs/CfgManager.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "ui/widgets/CountDownText.h"
#include "ui/widgets/fontUtils.h"

RankingClock::RankingClock(float width) : room(width) {}

void RankingClock::start(const Value& record, int linger) {
    stop();
    end = dateToSec(record["EndTime"]);
    awardEnd = record["AwardEndTime"] ? std::optional(dateToSec(record["AwardEndTime"])) : std::nullopt;
    phase = phaseAt(dataMod().getNowTime(), linger);
    clear();
    label = add<Text>("");
    digits = add<Text>("");
    label->anchorX = digits->anchorX = 0;
    show();
    ticks = performWithDelay(
        1000, [=, this] { tick(linger); }, 0);
}

void RankingClock::stop() { timer().cancel(ticks); }

RankingClock::Phase RankingClock::phaseAt(std::int64_t now, int linger) const {
    // With an end at 1000 and a linger of 5 the ranking phase lasts through 1004, while show holds
    // the time left at zero.
    if (now < end + linger) return Phase::ranking;
    return awardEnd && now >= *awardEnd ? Phase::over : Phase::awards;
}

void RankingClock::tick(int linger) {
    const DisplayPtr self = shared_from_this();    // who is told may close the screen
    // The phase only goes forward, even if the time steps back. A tick that jumps from ranking to
    // over reports both ends in order, unless the first call removes the clock.
    const Phase before = std::exchange(phase, std::max(phase, phaseAt(dataMod().getNowTime(), linger)));
    const Phase now = phase;
    show();
    if (before == Phase::ranking && now != before) onEnd();
    if (now == Phase::over && now != before && !isRemoved()) onAwardEnd();
}

void RankingClock::show() {
    constexpr float digitsWidth = 130, gap = 6;
    const std::int64_t left = std::max<std::int64_t>(0, (showsAwardTime() ? *awardEnd : end) - dataMod().getNowTime());
    const std::string words =
        cfgManager().contents("ACTIVITY")[showsAwardTime() ? "REMAIN_AWARD_TIME" : "REMAIN_TIME"].text();
    if (label->text() != words) {
        label->setText(words);
        label->setStyle({.colour = Colour::body, .align = TextStyle::left, .isBold = true});
        fontAdaptation(*label, {room - digitsWidth, 0});
        digits->x = label->width() + gap;
    }
    digits->setStyle({.colour = countDownColour(left), .isBold = true});
    digits->setText(formatTime(left));
}
