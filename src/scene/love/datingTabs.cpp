// Finding somebody: the demands of others, the player's own, and the secret friends that come of them.
#include "enum/CHAT.h"
#include "enum/loveCfg.h"
#include "modules/social/chat/ChatFriendMod.h"
#include "modules/social/love/LoveDemandMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/SecretFriendMod.h"
#include "modules/social/love/entries.h"
#include "scene/chat/ChatDialog.h"
#include "scene/love/loveUi.h"
#include "scene/page/listed.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/text.h"
#include "tools/time.h"

using namespace page;

namespace loveUi {
namespace {
using enum LoveDemandMod::Page;
using Copy = LoveDemandMod::Copy;
using Question = LoveDemandMod::Page;

std::string labelOf(const Value& id) { return findById(loveTables().getTcCrossCoupleLable(), "Id", id)["Name"].text(); }

std::string labelsOf(const Value& ids) { return listed(ids, labelOf); }

// The texts are found by the number of the question, so their order in the table must follow that
// of the enum.
std::string headingOf(Question question) { return textsOf("LOVE")["QUESTIONS"][question].text(); }

Value choicesOf(Question question) { return textsOf("LOVE")["CHOICES"][question]; }

// The demands of others

std::string midnightOf(const Value& day) {
    // Month and day are not padded: 5 March 2001 gives 2001-3-5 00:00:00.
    return day["year"].text() + "-" + day["month"].text() + "-" + day["day"].text() + " 00:00:00";
}

// As the player chooses it.
Value publishedAnswer(const Value& demand, Question question) {
    // These fields count their choices from zero, the texts from one: a stored 1 becomes choice 2.
    // A missing field stays empty, so that it still reads as unanswered.
    const auto choiceFromZero = [&](const char* field) {
        return demand[field] ? Value(demand[field].integer() + 1) : Value();
    };
    // The player's own online habit is taken as it is, unlike the wished one. An empty birthday or
    // an empty list of labels becomes no answer, which is what wordsOf tests for.
    switch (question) {
    case sex: return choiceFromZero("Sex");
    case birthday: return demand["Birthday"].text().empty() ? Value() : dateRecord(demand["Birthday"]);
    case onlineHabit: return demand["OnlineFrequency"];
    case labels: return demand["PersonalLabelIdList"].size() > 0 ? demand["PersonalLabelIdList"] : Value();
    case wishedSex: return choiceFromZero("PurposeSex");
    case wishedOnlineHabit: return choiceFromZero("PurposeOnlineFrequency");
    case title: return demand["Title"];
    }
    return {};
}

// The order matters: an empty answer has to leave first, and the birthday, the labels and the
// title have no choices in which to be looked up.
std::string wordsOf(Question question, const Value& answer) {
    if (!answer) return {};
    if (question == birthday) return dateToString2(midnightOf(answer));
    if (question == labels) return labelsOf(answer);
    return question == title ? answer.text() : choicesOf(question)[answer].text();
}

void openDemand(const std::string& name, const Value& demand) {
    const auto show = [demand](Sheet& sheet) {
        sheet.numberedRows(textsOf("LOVE")["QUESTIONS"].length(), [demand](int number) {
            const auto question = Question(number);
            return Row{.title = headingOf(question), .note = wordsOf(question, publishedAnswer(demand, question))};
        });
    };
    openBox({.title = text("NOTICE_OF", {{"{name}", name}}), .tabs = {{.show = show}}});
}

Row demandRow(const Value& demand) {
    const Value roleId = demand["RoleGuid"];
    const bool isFriend = secretFriendMod().getIsMyFriend(roleId);
    Row row = personRow(demand["NickName"], demand["SmallHeadId"], {});
    row.detail = demand["Title"].text();
    row.note = labelsOf(demand["PersonalLabelIdList"]);
    // The mark comes from the demand module's list, the state of the button from the secret
    // friends; the two need not agree.
    row.isMarked = containsId(loveDemandMod().getFriendIdList(), roleId);
    // The row shows the title and the labels alone; the answers are asked for by the role's id
    // when the notice is opened. The name is copied, as the row is gone by then.
    const auto read = [roleId, name = row.title](const Done& done) {
        const auto open = [name](const Value& reply) { openDemand(name, reply["DemandInfoList"]); };
        loveDemandMod().askMyRelease(done.after(open), roleId);
    };
    row.actions = {{common("VIEW"), read, Action::plain},
        {.label = text(isFriend ? "IS_FRIEND" : "BEFRIEND"),
            .run = [roleId](const Done& done) { secretFriendMod().addSecretFriend(roleId, done); },
            .refusal = isFriend ? common("DONE_ALREADY") : ""}};
    return row;
}

Value filters() {
    if (loveDemandMod().getMatchCondition().size() == 0) loveDemandMod().updateMatchCondition({});
    return loveDemandMod().getMatchCondition();
}

// The player's own

Copy editedCopy() { return loveDemandMod().getMyReleaseStatus() ? Copy::revision : Copy::archived; }

// Of a published notice the server knows the answers, as they may have been given on another device.
Value answerTo(Question question, const Value& published) {
    const char* field = LoveDemandMod::fieldOf(question);
    // While nothing is published the answers come from the local page, and published is not looked
    // at. Afterwards an answer that is changed but not yet saved goes before the published one.
    if (editedCopy() == Copy::archived) return loveDemandMod().getAllLoveReleaseLocalPage()[field];
    return firstOf({loveDemandMod().getRevision()[field], publishedAnswer(published, question)});
}

// None unless it is a day of the past. The animals count from the rat, the signs from the ram.
Value birthdayOf(const std::string& typed) {
    static constexpr int signBegins[] = {20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22};    // in each month
    const auto parts = split(typed, "-");
    if (parts.size() != 3) return {};
    const std::int64_t year = Value(parts[0]).integer(), month = Value(parts[1]).integer(),
                       day = Value(parts[2]).integer();
    // Has to come before the star sign is worked out, because the month serves as an index into
    // signBegins there.
    if (year < 1900 || year > 9999 || month < 1 || month > 12 || day < 1 || day > 31) return {};
    const Value born{{"year", year}, {"month", month}, {"day", day}};
    const Value midnight = midnightOf(born);
    // A day that its month lacks, such as 30 February, passes the ranges above but comes back from
    // the seconds as another day.
    if (!hasPassed(midnight) || dateRecord(dateToSec(midnight))["day"] != day) return {};
    // The year 2000 gives 1996 % 12 + 1 = 5, the dragon. On 21 March a sign begins, so (3 + 8 + 1)
    // % 12 + 1 = 1, the ram; on 20 March the last 1 is missing and the result is 12, the fishes.
    born.merge({{"zodaic", (year - 4) % 12 + 1}, {"star", (month + 8 + (day >= signBegins[month - 1])) % 12 + 1}});
    return born;
}

void ask(Question question, const std::string& heading, const Value& answered, const Done& done) {
    // An empty answer, as birthdayOf gives for a bad date, is not stored, so the former one stays.
    // In both cases done is called.
    const auto keep = [=](const Value& answer) {
        if (answer) loveDemandMod().setLoveLocalData(answer, question, editedCopy());
        else Module::toast(text("NO_DATE"));
        done();
    };
    if (question == title) return pickText({.title = heading, .typed = answered.text()}, keep);
    if (question == birthday)
        return pickText({.title = heading, .placeholder = text("DATE_FORM")},
            [keep](const std::string& typed) { keep(birthdayOf(typed)); });
    if (question != labels) return choose(heading, choicesOf(question), keep);
    // The labels are offered by id, at most three of them, and the player may also choose none.
    const Value ids = Value::table();
    for (const Value& row : loveTables().getTcCrossCoupleLable().items()) ids.push(row["Id"]);
    pickSeveral(
        {.title = heading, .among = ids, .least = 0, .most = 3, .marked = answered},
        [](const Value& id) { return Cell{.icon = Icon::picture("glyph_tag"), .label = labelOf(id)}; }, keep);
}

Row questionRow(int number, const Value& published) {
    const auto question = Question(number);
    const std::string heading = headingOf(question);
    const Value answer = answerTo(question, published);
    return {.title = heading,
        .note = wordsOf(question, answer),
        .actions = {{answer ? common("CHANGE") : text("FILL_IN"),
            [=](const Done& done) { ask(question, heading, answer, done); }, Action::plain}}};
}

// The server takes the labels of a revision as they come, also when none come.
void sendRevision(const Value& published, const Done& done) {
    // releaseMyNeed is told just which copy to send, so the labels have to be in the revision
    // beforehand. Without this step a player who changed the title alone would send no labels and
    // lose the published ones.
    loveDemandMod().setLoveLocalData(answerTo(labels, published), labels, Copy::revision);
    // The revision is emptied after the reply, not before: until then it is what is being sent.
    loveDemandMod().releaseMyNeed(Copy::revision, done.thenFetch().after([] { loveDemandMod().clearnReviseData(); }));
}

void showOwnDemand(Sheet& sheet) {
    const Value published = loveDemandMod().getMyDemand();
    sheet.status(text(editedCopy() == Copy::revision ? "PUBLISHED" : "UNPUBLISHED"));
    sheet.numberedRows(
        textsOf("LOVE")["QUESTIONS"].length(), [published](int number) { return questionRow(number, published); });
    // A published notice can be withdrawn or revised, and returns early; what follows is for one
    // that is still being written.
    if (editedCopy() == Copy::revision) {
        sheet.button(
            {text("WITHDRAW"), [](const Done& done) { loveDemandMod().deleteMyRelease(done); }, Action::plain});
        sheet.button({.label = text("SAVE"),
            .run = [published](const Done& done) { sendRevision(published, done); },
            .refusal = loveDemandMod().getRevision().size() > 0 ? "" : common("NOTHING_CHANGED")});
        return;
    }
    bool isComplete = true;
    // The birthday and the labels may stay open. Here answerTo reads the local page alone, as a
    // published notice has returned above.
    for (const Question needed : {sex, onlineHabit, wishedSex, wishedOnlineHabit, title})
        isComplete = isComplete && answerTo(needed, published);
    sheet.button({.label = text("PUBLISH"),
        .run = [](const Done& done) { loveDemandMod().releaseMyNeed(Copy::archived, done.thenFetch()); },
        .refusal = isComplete ? "" : text("INCOMPLETE")});
}

// Secret friends

Row friendRow(const Value& entry) {
    Row row = personRow(entry);
    // The role's id serves the chat and its unread messages, the entry's own id the removal. They
    // must not be swapped.
    const Value roleId = entry[love::person::roleId], talk = entry[love::person::id];
    row.hasDot = chatFriendMod().getLoveFriendChatUnreadNum(roleId) > 0;
    row.actions = {{.label = text("REMOVE"),
                       .run = [talk](const Done& done) { secretFriendMod().deleteSecretFriend(talk, done); },
                       .style = Action::plain,
                       .question = text("REMOVE_QUESTION")},
        {text("WHISPER"), [roleId, name = row.title] { chatDialog::showTalk(CHAT::WHISPER, roleId, name); }}};
    return row;
}

void showFriends(Sheet& sheet) {
    using namespace loveCfg::SECRET_SETTING_STATUS;
    const bool isOpen = secretFriendMod().getSecretSettingStatus() == OPEN;
    sheet.whenEmpty(text("NO_FRIENDS"));
    sheet.rows(secretFriendMod().getSecretFriendList(), friendRow);
    sheet.button({text(isOpen ? "REFUSE_FRIENDS" : "ALLOW_FRIENDS"),
        [isOpen](const Done& done) { secretFriendMod().setSecretStatus(isOpen ? CLOSED : OPEN, done); },
        Action::plain});
}
}

Tab browsingTab() {
    // Shared, because show, fetch and narrow each hold their own copy of the captures, and the
    // page and the person sought have to outlast a redraw.
    const auto number = std::make_shared<int>(1);
    const auto sought = std::make_shared<Value>();    // whom alone the player looks for
    const auto narrow = [=](const Done& done) {
        // The condition is stored once both questions are answered; breaking off at the second
        // changes nothing. The page goes back to the first and the person sought is dropped, as
        // fetch would otherwise pass over the new filters.
        choose(headingOf(wishedSex), choicesOf(wishedSex), [=](const Value& company) {
            choose(headingOf(wishedOnlineHabit), choicesOf(wishedOnlineHabit), [=](const Value& habit) {
                loveDemandMod().updateMatchCondition({{"sex", company}, {"onLine", habit}});
                done.thenFetchWith(number, 1).thenFetchWith(sought, {})();
            });
        });
    };
    const auto show = [=](Sheet& sheet) {
        const Value demands = sheet.fetched["DemandList"];
        sheet.whenEmpty(text("NO_DEMANDS"));
        sheet.rows(demands, demandRow);
        showPageTurner(sheet, number, demands.size() > 0);
        sheet.button({text("SHOW"), narrow, Action::plain});
        offerSearch(sheet, number, sought);
    };
    const auto fetch = [=](const Done& done) {
        // A person sought by id replaces the filters altogether.
        loveDemandMod().askFriendMatch(*number, *sought ? Value{{"onlyServiceId", *sought}} : filters(), done);
    };
    return {.label = text("MEET"), .show = show, .fetch = fetch, .isShown = isSingle};
}

Tab ownDemandTab() {
    return {.label = text("MY_NOTICE"),
        .show = showOwnDemand,
        .fetch = [](const Done& done) { loveDemandMod().askMyRelease(done); },
        .hasDot = [] { return loveRedDotMod().getMyReleaseRedDot(); },
        .isShown = isSingle};
}

// Has no isShown, unlike the other tabs of this file, so it does not depend on being single.
Tab secretFriendsTab() {
    return {.label = text("FRIENDS"),
        .show = showFriends,
        .fetch = [](const Done& done) { secretFriendMod().secretFriendInfo(done); },
        .hasDot = [] { return chatFriendMod().judgeLoveFriendChatUnread(); }};
}
}
