// An issue of the Gazette comes out each hour. After the last the first comes anew, in the place of its old copy.
#include "i18n/Phrases.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/others.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
Value issuesOf(const Court& court) { return court.state("GazetteIssues"); }    // the newest first
Value idOf(const Value& issue) { return issue["OfficialGazetteDict"]["OfficialGazetteId"]; }
bool isRead(const Value& issue) { return issue["HeadlineNewsDict"]["IsReceive"] == 1; }

const PracticeDeed publish("gazetteIssue", 60, [](const Court& court) {
    const Value issues = issuesOf(court), toCome = court.state("GazettesToCome"), issue = practiceOthers::next(toCome);
    toCome.push(issue.copy());
    issues.removeIf([&](const Value& old) { return idOf(old) == idOf(issue); });
    for (const Value& past : issues.items()) past["OfficialGazetteDict"].set("OnTime", 0);
    issue.set("PublishTime", secToDate(Court::now()));
    issues.insert(1, issue);
});

const PracticeRule tellNews(17801, [](Court& court, const Value&) -> Value {
    return {{"ServerStatus", 1}, {"IsShowRedDot", isRead(issuesOf(court)[1]) ? 0 : 1}};
});

// Whoever turns the pages finds the same issues as when he opened the Gazette.
const PracticeRule turnPage(17802, [](Court& court, const Value& fields) {
    const std::int64_t opened = dateToSec(fields["CurTime"]);
    const Value issues =
        filter(issuesOf(court), [&](const Value& issue) { return dateToSec(issue["PublishTime"]) <= opened; });
    const Value issue = issues[fields["Page"].within(0, issues.size()) + 1].copy();
    phrases().translate(issue);    // no player has written these titles
    issue.merge({{"ServerStatus", 1}, {"Count", issues.size()}});
    return issue;
});

// Each story pays for the first choice.
const PracticeRule choose(17804, [](Court& court, const Value& fields) -> Value {
    const Value issue =
        filter(issuesOf(court), [&](const Value& one) { return isSameId(idOf(one), fields["OfficialGazetteId"]); })[1];
    if (!issue || isRead(issue)) return {{"IsNeedMark", 1}};
    issue["HeadlineNewsDict"].set("IsReceive", 1);
    return fixedReplies::booked(court, 17804, fields);
});
}
