/*
 * Shows the issues of a gazette and the stories in them, as two pages registered under their own
 * names. The news module holds the current issue, the marks for what was read and the turning of
 * pages, and its events redraw the issue page. A story runs line by line and may stop at a choice,
 * whose answer decides which lines follow. Closing a story opens the issue page again.
 */
#include "modules/player/gameNews/GameNewsMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "scene/gameNews/GazetteSign.h"
#include "scene/page/boxes.h"

using namespace page;

namespace {
constexpr const char* newsDialog = "gameNews.newsDialog";

std::string text(Key key, const Value& values = {}) { return words("GAME_NEWS", key, values); }
std::string titleOf(const Value& news) { return news["Title"].text(text("NEWS")); }

// An unread story has the main button, but a dot only while its issue is current, so old issues do
// not call for attention.
Row newsRow(int page, const Value& issueId, const Value& news, bool isHeadline) {
    const bool isRead = gameNewsMod().checkNewsContentRead(issueId, news["NewsId"]);
    return {.icon = Icon::picture(isHeadline ? "mark_seal" : "mark_scroll"),
        .title = titleOf(news),
        .detail = isHeadline ? text("HEADLINE") : "",
        .actions = {{.label = text(isRead ? "READ_AGAIN" : "READ"),
            .run = [=] { gameNewsMod().browseNewsDetail(page, issueId, news["NewsId"]); },
            .style = isRead ? Action::plain : Action::main,
            .hasDot = !isRead && gameNewsMod().checkPageContentUnexpired(page)}}};
}

void showIssue(Sheet& sheet) {
    // Issues count from 0, and the player sees one more: page 0 is shown as 1.
    const int page = gameNewsMod().getCurPage();
    const Value issue = gameNewsMod().getSinglePageData(page), id = issue["OfficialGazetteDict"]["OfficialGazetteId"];
    sheet.status(common("PAGE_NUMBER", {{"{num}", page + 1}}),
        text(gameNewsMod().checkPageContentUnexpired(page) ? "CURRENT" : "PAST"));
    // An issue may come without a headline, and then starts with the other news.
    if (const Value headline = issue["HeadlineNewsDict"]; headline.size() > 0)
        sheet.row(newsRow(page, id, headline, true));
    sheet.rows(issue["OtherNewSList"], [=](const Value& news) { return newsRow(page, id, news, false); });
    // The last field is the reason for refusing. Turning back is refused at 0 and turning on at
    // getMaxPage(), which is therefore the last page and not the number of pages.
    sheet.button({common("PREVIOUS_PAGE"), [] { gameNewsMod().turnPage(-1); }, Action::plain,
        page > 0 ? "" : common("FIRST_PAGE")});
    sheet.button({common("NEXT_PAGE"), [] { gameNewsMod().turnPage(1); }, Action::plain,
        page < gameNewsMod().getMaxPage() ? "" : words("TIPS", "NOT_MORE")});
}

// A story takes its place and brings it back, so the issues are dropped only when the player leaves.
Page issuePage() {
    return {.title = text("TITLE"),
        .tabs = {{.show = showIssue}},
        .refreshOn = {"game_news_turning_page", "game_news_update_award_status"},
        .closeOn = {"game_news_all_close"},
        .closed = [] {
            // The kept issues are dropped first, and then the entrance is asked about anew, as
            // reading may have changed whether it shows and has a dot.
            gameNewsMod().clean();
            gazetteSign().ask();
        }};
}

Row lineRow(const Value& speaker, const Value& content) {
    // The ruler is the player, so icon and name come from the player's own data. A speaker of
    // unknown type gets the scroll, and one without a name is called the chronicler.
    const bool isRuler = speaker["type"] == "king";
    const Icon icon = isRuler                          ? Icon::player(roleMod().getRoleInfo())
                      : speaker["type"] == "minister"  ? Icon::minister(speaker["id"])
                      : speaker["type"] == "concubine" ? Icon::consort(speaker["id"])
                                                       : Icon::picture("mark_scroll");
    const Value name = isRuler ? roleMod().getNickName() : speaker["nameStr"];
    return {.icon = icon, .title = name ? name.text() : text("CHRONICLER"), .detail = content["strs"][1].text()};
}

// `branch` is the position of the chosen option, 0 until then.
void offerChoice(Sheet& sheet, const Value& params, const Value& options, const std::shared_ptr<int>& branch) {
    // Positions count from 1, which leaves 0 free to mean that nothing is chosen yet.
    for (int position = 1; position <= options.size(); position++) {
        // The choice is remembered only when the reply comes, so until then the story still stops
        // at the options. The position is kept because it picks the later lines, while the server
        // is sent the option's own action id.
        const auto told = [=](const Value& reply) {
            *branch = position;
            // The award box opens only for a status of 0.
            if (reply["Stat"] == 0) awardBox({.awards = reply["AwardList"]});
        };
        // The action id is read when the button is made and kept to 1 or 2.
        const auto choose = [=, choice = options[position]["netActionId"].within(1, 2)](const Done& done) {
            gameNewsMod().selectNewsPoltBranch(params["officialGazetteId"], params["newsId"], choice, done.after(told));
        };
        sheet.button({options[position]["text"].text(), choose});
    }
}

Page storyPage(const Value& params) {
    // The sheet is drawn again after a choice, and drawing and buttons must see the same number,
    // so it is shared. Each opening of the story starts again at 0.
    const auto show = [params, branch = std::make_shared<int>()](Sheet& sheet) {
        for (const Value& step : params["tPolt"].items()) {
            // Ends the sheet at the first open choice, so what follows stays hidden. Once a choice
            // is made, the same step goes on to its content.
            if (step["selection"] && *branch == 0) return offerChoice(sheet, params, step["selection"], branch);
            const Value content = step["content"];
            // Content with "strs" is the same for everyone. Otherwise it is a list by branch:
            // after the second option, entry 2 is told. Before a choice the first entry is used.
            sheet.row(lineRow(step["role"][1], content["strs"] ? content : content[std::max(*branch, 1)]));
        }
    };
    return {.title = titleOf(gameNewsMod().getNewsData(params["officialGazetteId"], params["newsId"])),
        .tabs = {{.show = show}},
        .closed = [] { sceneManager().showOverlay(newsDialog); }};
}

const PageName issueName(newsDialog, issuePage), storyName("gameNews.newsPoltDialog", storyPage);
}
