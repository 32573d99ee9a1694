/*
 * Reads, lists and empties the player's mails through the server. The kept list and the player's
 * items change only when a reply has come, and the caller's callback runs last, so it sees the new
 * state. Changes to a single mail go through `updateMailInfo`, which edits the list that
 * `askMailData` fetched.
 */
#include "modules/player/mail/MailMod.h"

#include "modules/player/item/ItemMod.h"

void MailMod::askMailData(Reply done) {
    // The server takes the last two by their position.
    const Value fields = {{"showCancleBtnlag", true}, {2, 1}, {3, 30}};
    send(12111, fields, [=, this](const Value& reply) {
        // A reply replaces the whole list, including marks set since the last one.
        kept->mails = tableOr(reply["MailList"]);
        done(reply);
    });
}

void MailMod::readMail(const Value& mailId, Callback<> done) {
    send(12112, {{"MailId", mailId}}, [=, this](const Value&) {
        // The mark waits for the reply, so a mail stays unread here if the request fails.
        updateMailInfo(mailId, "IsRead", 1);
        done();
    });
}

void MailMod::receiveEnclosure(const Value& mailId, Callback<> done) {
    send(12113, {{"MailId", mailId}}, [=, this](const Value& reply) {
        itemMod().receive(reply["Award"]);
        updateMailInfo(mailId, "IsAttachmentOpened", 1);
        done();
    });
}

void MailMod::receiveAllEnclosure(Callback<Value, Value, Value> done) {
    send(12114, Value::table(), [=, this](const Value& reply) {
        const Value merged = reply["MergeAwardList"], awards = tableOr(reply["AwardList"]);
        const Value notices = tableOr(reply["NoticeMailIdList"]), awarded = tableOr(reply["AwardMailIdList"]);
        // The merged list is preferred for saving, but the callback gets the unmerged awards.
        itemMod().saveAwardList(merged ? merged : awards);
        for (Value id : notices.items()) updateMailInfo(id, "IsAttachmentOpened", 1);
        for (Value id : awarded.items()) {
            updateMailInfo(id, "IsRead", 1);
            updateMailInfo(id, "IsAttachmentOpened", 1);
        }
        done(awards, notices, awarded);
    });
}

void MailMod::updateMailInfo(const Value& mailId, Key field, const Value& value) {
    // Only the first mail with this id is changed. An id that isn't in the list changes nothing.
    for (Value mail : kept->mails.items())
        if (isSameId(mail["MailId"], mailId)) return mail.set(field, value);
}
