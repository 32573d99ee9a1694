#include "modules/player/mail/MailMod.h"
#include "scene/page/boxes.h"
#include "scene/page/createTime.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"

using namespace page;

namespace {
constexpr const char* mailScene = "scene.mail.mailScene";

bool hasEnclosure(const Value& mail) { return mail["Attachment"].size() > 0; }
bool isUntaken(const Value& mail) { return hasEnclosure(mail) && mail["IsAttachmentOpened"] != 1; }
bool isWaiting(const Value& mail) { return mail["IsRead"] != 1 || isUntaken(mail); }

bool isAny(bool (*test)(const Value&)) {
    for (const Value& mail : mailMod().getMailList().items())
        if (test(mail)) return true;
    return false;
}

std::string titleOf(const Value& mail) { return mail["Title"].text(words("MAIL", "UNTITLED")); }

Action takeButton(const Value& mail) {
    return claimButton([id = mail["MailId"]](Done done) { mailMod().receiveEnclosure(id, done); });
}

void showLetter(const Value& mail) {
    const auto show = [mail](Sheet& sheet) {
        sheet.whenEmpty(words("MAIL", "BLANK"));
        sheet.paragraph(mail["Content"].text());
        if (!hasEnclosure(mail)) return;
        sheet.row({.title = words("MAIL", "ENCLOSED"),
            .awards = mail["Attachment"],
            .actions = {takeButton(mail)},
            .isDone = !isUntaken(mail)});
    };
    openBox({.title = titleOf(mail), .tabs = {{.show = show}}});
}

Row mailRow(const Value& mail) {
    const auto read = [mail](Done done) {
        if (mail["IsRead"] == 1) return showLetter(mail);
        mailMod().readMail(mail["MailId"], done.after([mail] { showLetter(mail); }));
    };
    Row row{.icon = Icon::picture(isUntaken(mail) ? "mark_chest" : "mark_scroll"),
        .title = titleOf(mail),
        .detail = createTimeOf(mail),
        .actions = {{words("MAIL", "READ"), read, Action::plain}},
        .hasDot = isWaiting(mail) && !isUntaken(mail)};    // else the way leads to "Claim"
    if (isUntaken(mail)) row.actions.push_back(takeButton(mail));
    return row;
}

void takeAll(Done done) {
    mailMod().receiveAllEnclosure(done.after([](const Value& awards) { awardBox({.awards = awards}); }));
}

void showMails(Sheet& sheet) {
    sheet.whenEmpty(words("MAIL", "EMPTY"));
    sheet.rows(mailMod().getMailList(), mailRow);
    sheet.button(claimAllButton(takeAll, isAny(isUntaken)));
}

Page mailPage() {
    // The next sync would tell it only after a minute.
    const auto tellDot = [] {
        if (mailMod().getMailList()) eventManager().dispatchEvent("mailRedDot", isAny(isWaiting));
    };
    // If nothing waits here, the sync that calls to the mailbox knows of another letter.
    const auto lookForMore = [](const Value& isCalling) {
        if (isCalling && !isAny(isWaiting)) eventManager().dispatchEvent("mail_has_come");
    };
    return {.title = words("ENTRANCES", "MAIL"),
        .tabs = {{.show = showMails}},
        .fetch = [](Done done) { mailMod().askMailData(done); },
        .fetchOn = {"mail_has_come"},
        .hears = {{"mailRedDot", lookForMore}},
        .closed = tellDot};
}

const PageName name(mailScene, mailPage);
const EntranceOf entrance({.way = Entrance::corner,
    .label = {"ENTRANCES", "MAIL"},
    .glyph = "glyph_mail",
    .order = 2,
    .scene = mailScene,
    .hasRedDot = [] { return bool(lastTold("mailRedDot")); },
    .events = {"mailRedDot"}});
}
