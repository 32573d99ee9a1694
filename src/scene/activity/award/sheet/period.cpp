/*
 * Turns a period's start and end into two coloured pieces of text, a label and the dates. Both
 * dates go through the same form, and a period without a start gives no pieces at all.
 */
#include "scene/activity/award/sheet/period.h"

#include "configs/CfgManager.h"
#include "tools/time.h"

namespace {
std::string twoDigits(const Value& number) { return (number.integer() < 10 ? "0" : "") + number.text(); }

std::string dateText(const Value& moment, Period::Form form) {
    const Value date = dateRecord(moment), words = cfgManager().contents("ACTIVITY")["DATE"];
    const std::string day = twoDigits(date["day"]), month = twoDigits(date["month"]);
    switch (form) {
    case Period::dayFirst: return day + "/" + month;
    case Period::monthFirst: return month + "/" + day;
    case Period::monthNames:
        // Month names go with the day as it is, such as 5; the other forms pad both numbers, 5 to
        // 05.
        return date["day"].text() + " " + cfgManager().contents("DATE")["MONTHTABLE"][date["month"]].text();
    case Period::words: break;
    }
    return month + words[1].text() + day + words[2].text();
}
}

std::vector<InlinePiece> periodPieces(const Period& period) {
    if (!period.start) return {};
    std::string label = period.prefix, dates = dateText(period.start, period.form);
    // The prefix stays even without the label.
    if (period.hasLabel) label += cfgManager().contents("IN_NOTICE")["ACTIVITY_TIME"].text();
    if (period.end) dates += (period.form == Period::monthNames ? "~" : "-") + dateText(period.end, period.form);
    return {{label, Colour::body}, {dates, Colour::value}};
}
