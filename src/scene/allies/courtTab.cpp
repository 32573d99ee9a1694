/*
 * Shows how a country is governed: its name and notices, its officials, its other citizens page by
 * page, and the applications to join. A fetch asks for the officials first and then for the
 * citizens, and hands both on as one value, from which the tab is drawn. The player's rights
 * follow from his own post in that list of officials, where a smaller number ranks higher.
 * Decisions about people go to AlliesCountryMod, and afterwards the tab is fetched again so that
 * posts and rights match.
 */
#include "enum/ALLIES_AUTHLV.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/allies/AlliesCampaignMod.h"
#include "modules/social/allies/AlliesCountryMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "scene/allies/alliesTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/standing.h"
#include "tools/lists.h"

using namespace page;

namespace alliesTabs {
namespace {
enum PeopleList { citizens = 18728, applicants = 18731 };
// Only accept is given a number and refuse takes the next, 18733, so nothing may be put between
// the two.
enum Answer { accept = 18732, refuse };
// A list of this length is taken for a full page, after which another may follow. It has to agree
// with the length of the pages that the server sends.
constexpr int pageSize = 20;

AlliesCountryMod& country() { return alliesCountryMod(); }

// The king's is 1. Whoever has none stands below all posts.
constexpr int noPost = ALLIES_AUTHLV::ELITE + 1;
// A post of 0 means none and would rank above the king's if compared as it is. Turned into noPost,
// it ranks below every post.
int postOf(const Value& person) {
    const int post = person["AuthLv"].within(0, noPost);
    return post < ALLIES_AUTHLV::KING ? noPost : post;
}
// A player who isn't among the officials ends up with noPost, which the comparisons below treat as
// having no rights.
int ownPost(const Value& officials) { return postOf(findById(officials, "RoleGuid", roleMod().getRid())); }

void rename(const Done& done) {
    // The first change of name is free, which shows in a count of 0. The request is given the same
    // flag, so text and request agree.
    const bool isFree = alliesMod().getAlliesCountryData()["NameChangeTimes"].integer() == 0;
    pickText({.title = text("NEW_NAME"),
                 .text = text(isFree ? "RENAMING_IS_FREE" : "RENAMING_COSTS",
                     {{"{price}", priceText(priceOf(AlliesCountryMod::renameCountry))}}),
                 .typed = alliesCampaignMod().getMyCountryName(),
                 .mostLetters = 16},
        [=](const std::string& name) { country().askChangeAlliesName(name, int(isFree), done); });
}

// Both notices share one request, and field names the one that was edited; only that one is sent.
// Without a post the row can be read but not edited.
Row noticeRow(const char* title, const char* field, const std::string& notice, bool isOfficial) {
    const auto edit = [=](const Done& done) {
        pickText({.title = text(title), .typed = notice, .mostLetters = 120}, [=](const std::string& typed) {
            country().askChangeAlliesNotice({{field, typed}}, done);
        });
    };
    Row row{.icon = Icon::picture("glyph_brush"), .title = text(title), .detail = notice};
    if (isOfficial) row.actions = {{text("EDIT"), edit, Action::plain}};
    return row;
}

// An official gives only posts below his own. A post that is full is given by putting one person in another's place.
std::vector<Row> decisionsAbout(const Value& person, const Value& officials, const Done& changed) {
    // The holder keeps AuthLv as it was fetched, for the requests, while the comparisons use the
    // post that postOf has adjusted.
    const AlliesCountryMod::Holder holder{person["RoleGuid"], person["AuthLv"]};
    const int own = ownPost(officials), post = postOf(person);
    std::vector<Row> rows;
    // Adds a row whose decision first has the court fetched again and then closes the box. Without
    // a text for ask it runs with no question before it.
    const auto add = [&](const std::string& title, const char* ask, const std::function<void(Done)>& run) {
        const auto decide = [=](const Done& done) { run(done.after([changed] { changed(); }).thenClose()); };
        rows.push_back({.title = title,
            .actions = {{.label = common("CHOOSE"), .run = decide, .question = ask ? text(ask) : ""}}});
    };
    // Begins just below the player's own post and ends before noPost. If noPost were 6, a player
    // with post 2 could offer 3, 4 and 5, less the one the person already holds.
    for (int offered = own + 1; offered < noPost; offered++)
        if (offered != post)
            add(text("APPOINT", {{"{post}", country().getIslandAuthName(offered)}}), nullptr,
                [=](const Done& done) { country().appointmentPlayer(holder, offered, done, done); });
    for (const Value& official : officials.items()) {
        const int held = postOf(official);
        // Only officials who rank below the player and above the person can be replaced. For a
        // king with post 1 and a person with post 4 these are the holders of 2 and 3. The person
        // himself drops out here too, as his post equals his own.
        if (held <= own || held >= post) continue;
        const Value names = {
            {"{name}", official["NickName"].text()}, {"{post}", country().getIslandAuthName(official["AuthLv"])}};
        add(text("REPLACE", names), nullptr, [=](const Done& done) {
            country().askReplacePlayer(holder, {official["RoleGuid"], official["AuthLv"]}, done, done);
        });
    }
    // Somebody without a post has none to be relieved of, but can still be expelled.
    if (post < noPost)
        add(text("RELIEVE"), nullptr, [=](const Done& done) { country().askRetiringPlayer(holder, done, done); });
    add(text("EXPEL"), "ASK_EXPEL", [=](const Done& done) { country().askKickOutPlayer(holder.roleId, done); });
    return rows;
}

Row personRow(const Value& person, const Value& officials) {
    const int own = ownPost(officials), post = postOf(person);
    Row row{.icon = Icon::player(person),
        .title = person["NickName"].text(common("NAMELESS")),
        .detail = country().getIslandAuthName(post),
        .isMarked = isSameId(person["RoleGuid"], roleMod().getRid())};
    const auto retire = [person](const Done& done) {
        // The court is fetched again whichever of the two callbacks runs.
        country().askRetiringPlayer({person["RoleGuid"], person["AuthLv"]}, done.thenFetch(), done.thenFetch());
    };
    const auto manage = [=](const Done& done) {
        choiceBox({.title = row.title, .rows = decisionsAbout(person, officials, done.thenFetch())});
    };
    // The player's own row lets him give up a post, if he has one, and never leads to the
    // decisions. Other rows do so only if he ranks above the person; since noPost is below
    // nothing, an ordinary citizen gets no button there.
    if (row.isMarked && post < noPost)
        row.actions = {
            {.label = text("RETIRE"), .run = retire, .style = Action::danger, .question = text("ASK_RETIRE")}};
    else if (own < post) row.actions = {{text("MANAGE"), manage, Action::plain}};
    return row;
}

Row applicantRow(const Value& applicant) {
    // Makes the handlers of both buttons, which differ only in the answer they send. The id is
    // copied, because a press comes after this method has ended.
    const auto answer = [id = applicant["RoleGuid"]](Answer action) {
        return [=](const Done& done) { country().acceptAndRejectApply(id, action, done.thenFetch()); };
    };
    return {.icon = Icon::player(applicant),
        .title = applicant["NickName"].text(common("NAMELESS")),
        .detail = standingOf(applicant),
        .actions = {{text("REFUSE"), answer(refuse), Action::plain}, {text("ACCEPT"), answer(accept)}}};
}

// The tab below is fetched anew once they are answered.
void showApplications(const Done& done) {
    // The page turner and the fetch have to see the same page number, so both hold a pointer to
    // it, which lives as long as the box needs it.
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        const Value waiting = sheet.fetched["ApplyList"];
        sheet.whenEmpty(text("NO_APPLICATIONS"));
        sheet.rows(waiting, applicantRow);
        // With 20 applications the turner is told that more may follow, with 19 that this page is
        // the last.
        showPageTurner(sheet, number, waiting.size() >= pageSize);
        sheet.button({.label = text("REFUSE_ALL"),
            .run = [](const Done& refused) { country().oneKeyRejectAllApply(refused.thenFetch()); },
            .style = Action::plain,
            .refusal = waiting.size() > 0 ? "" : text("NO_APPLICATIONS")});
    };
    const auto fetch = [number](const Done& came) { country().askPersonnelList(*number, came, applicants); };
    openBox({.title = text("APPLICATIONS"), .tabs = {{.show = show, .fetch = fetch}}, .closed = done.thenFetch()});
}

bool doApplicantsWait() { return alliesMod().getAlliesAutoChooseFlag("personnel_manager_apply_red"); }

void showCourt(Sheet& sheet, const std::shared_ptr<int>& number) {
    const Value record = alliesMod().getAlliesCountryData(), officials = sheet.fetched["OfficialList"],
                others = sheet.fetched["MemberList"];
    // Any post at all is enough for renaming, for editing the notices and for the applications.
    // How high it is matters only in the rows of persons.
    const bool isOfficial = ownPost(officials) < noPost;
    Row name{.icon = Icon::picture("glyph_alliance"),
        .title = alliesCampaignMod().getMyCountryName(),
        .note = common("LEVEL", {{"{num}", amount(record["CountryLv"])}})};
    if (isOfficial) name.actions = {{text("RENAME"), rename, Action::plain}};
    sheet.row(name);
    sheet.row(noticeRow("NOTICE", "InnerMsg", alliesMod().getAlliesInnerMsg(), isOfficial));
    sheet.row(noticeRow("INVITATION", "OuterMsg", record["OuterMsg"].text(), isOfficial));
    // The rows need the officials too, since both the player's own post and the posts open to a
    // replacement are found there.
    const auto rowOf = [officials](const Value& person) { return personRow(person, officials); };
    sheet.heading(text("OFFICIALS"));
    sheet.rows(officials, rowOf);
    sheet.heading(text("CITIZENS"));
    sheet.rows(others, rowOf);
    showPageTurner(sheet, number, others.size() >= pageSize);
    if (isOfficial)
        sheet.button({.label = text("APPLICATIONS"),
            .run = showApplications,
            .style = Action::plain,
            .hasDot = doApplicantsWait()});
}
}

Tab court() {
    const auto number = std::make_shared<int>(1);
    // The requests run one after the other because done has to be called once, with both lists.
    // Each fetch therefore brings the officials anew along with the page of citizens. The page
    // number is shared with the drawing, where the turner changes it.
    const auto fetch = [number](const Done& done) {
        country().askPersonnelManagerData([=](const Value& posts) {
            const auto show = [=](const Value& people) {
                done(Value{{"OfficialList", posts["OfficialList"]}, {"MemberList", people["MemberList"]}});
            };
            country().askPersonnelList(*number, show, citizens);
        });
    };
    return {text("COURT"), [number](Sheet& sheet) { showCourt(sheet, number); }, fetch, doApplicantsWait};
}
}
