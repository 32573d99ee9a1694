#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
// Nothing, if it was taken before.
Value takeEnclosure(const Court& court, const Value& mail) {
    if (!mail["Attachment"] || mail["IsAttachmentOpened"] == 1) return {};
    mail.set("IsAttachmentOpened", 1);
    return court.give(mail["Attachment"]);
}

const PracticeRule takeOne(12113, [](Court& court, const Value& fields) -> Value {
    const Value awards = takeEnclosure(court, findRecord(court.block("Mails"), {{"MailId", fields["MailId"]}}));
    return awards ? Value{{"Award", awards}} : Court::refusal("There is nothing to claim.");
});

const PracticeRule takeAll(12114, [](Court& court, const Value&) -> Value {
    Value awards = Value::table(), ids = Value::table();
    for (const Value& mail : court.block("Mails").items())
        if (const Value enclosed = takeEnclosure(court, mail)) {
            mail.set("IsRead", 1);
            awards = joined({awards, enclosed});
            ids.push(mail["MailId"]);
        }
    return {{"AwardList", awards}, {"AwardMailIdList", ids}};
});
}
