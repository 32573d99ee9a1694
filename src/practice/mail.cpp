/*
 * Keeps the mailbox in the account: mails are read, emptied of what they enclose, and added. The
 * rules change the mail records in place and then call markMailbox, which works out MailDot anew
 * from the whole box. Whatever else changes a mail must end with that call too, or the dot goes
 * stale.
 */
#include "practice/mail.h"

#include "practice/PracticeRule.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
bool isUntaken(const Value& mail) { return mail["Attachment"] && mail["IsAttachmentOpened"] != 1; }

Value mailOf(const Court& court, const Value& fields) {
    return findRecord(court.block("Mails"), {{"MailId", fields["MailId"]}});
}

// The mailbox is marked as long as anything in it waits.
void markMailbox(const Court& court) {
    const Value waiting =
        filter(court.block("Mails"), [](const Value& mail) { return mail["IsRead"] != 1 || isUntaken(mail); });
    court.account().set("MailDot", waiting.size() > 0 ? 1 : 0);
}

// Nothing, if it was taken before.
Value takeEnclosure(const Court& court, const Value& mail) {
    if (!isUntaken(mail)) return {};
    mail.set("IsAttachmentOpened", 1);
    return court.give(mail["Attachment"]);
}

const PracticeRule readOne(12112, [](Court& court, const Value& fields) -> Value {
    if (const Value mail = mailOf(court, fields)) mail.set("IsRead", 1);
    markMailbox(court);
    return Value::table();
});

const PracticeRule takeOne(12113, [](Court& court, const Value& fields) -> Value {
    // An enclosure counts as untaken only if there is an Attachment, so an unknown MailId ends in
    // the refusal as well.
    const Value awards = takeEnclosure(court, mailOf(court, fields));
    markMailbox(court);
    return awards ? Value{{"Award", awards}} : Court::refusal("There is nothing to claim.");
});

const PracticeRule takeAll(12114, [](Court& court, const Value&) -> Value {
    Value awards = Value::table(), ids = Value::table();
    for (const Value& mail : court.block("Mails").items())
        if (const Value enclosed = takeEnclosure(court, mail)) {
            // Taking everything also marks these mails as read. Taking one does not, so an unread
            // mail keeps the dot lit even after its enclosure is gone.
            mail.set("IsRead", 1);
            awards = joined({awards, enclosed});
            ids.push(mail["MailId"]);
        }
    markMailbox(court);
    return {{"AwardList", awards}, {"AwardMailIdList", ids}};
});
}

void practiceMail::send(const Court& court, const char* title, const Value& content, const Value& enclosed) {
    // The running count gives each mail sent from here an id of its own. Inserting at 1 puts the
    // newest first.
    court.block("Mails").insert(1, {{"MailId", "sent" + court.state("MailsSent").add("Count", 1).text()},
                                       {"Title", title}, {"Content", content}, {"CreateTime", secToDate(Court::now())},
                                       {"IsRead", 0}, {"IsAttachmentOpened", 0}, {"Attachment", enclosed}});
    markMailbox(court);
}
