// The lists of the season's pageants, and the holding of one.
#include "modules/activities/crossBanquet/BanquetInviteMod.h"
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/activities/crossBanquet/pageantRules.h"
#include "modules/activities/season/SeasonMod.h"
#include "scene/SceneManager.h"
#include "scene/crossBanquet/pageantPage.h"
#include "scene/page/boxes.h"
#include "scene/page/pageTurner.h"
#include "scene/placeMap/Entrance.h"
#include "scene/season/seasonTabs.h"

using namespace page;
using pageantPage::text;

namespace {
constexpr const char* banquetScene = "scene.crossBanquet.crossBanquetScene";
// A list that comes back with this many rows is taken to have a further page. With exactly 20
// pageants the second page is still offered and shows the text for an empty list.
constexpr int pageSize = 20;

// Read from the season's data at each use and not kept, so the button and the marks go by the
// present count. holdButton also takes a pageant off through it.
Value standing() { return seasonMod().getSeasonActivityData()["ConstantRole"]; }

// The common row of all three lists. Invitations put one more action before its "enter", and
// attended pageants add a dot.
Row pageantRow(const Value& pageant) {
    return {.icon = Icon::player(pageant),
        .title = pageant["NickName"].text(common("NAMELESS")),
        .detail = text("WITH_GUESTS",
            {{"{name}", pageantPage::nameOf(pageant["PageantType"])}, {"{num}", amount(pageant["AttendCount"])}}),
        .actions = {
            {common("ENTER"), [id = pageant["ActivityId"]](const Done& done) { pageantPage::enter(id, done); }}}};
}

// Both are needed: the rank must have earned a pageant, and at least one must be left. The same
// test decides the button's refusal, its dot, the tab's mark and, once the season may be entered,
// the entrance.
bool mayHold() {
    return getBanquetTypeAndStatus(standing()).isEarned && crossBanquetMod().getbanquetCount(standing()) > 0;
}

Action holdButton() {
    // Taken when the button is drawn, so that the question, the refusal and the later deduction
    // all speak of the same type of pageant.
    const Hosting hosting = getBanquetTypeAndStatus(standing());
    const auto hold = [hosting](const Done& done) {
        crossBanquetMod().createBanquet(Value::table(), [hosting, done](const Value& reply) {
            // The deduction comes before entering, because the list is drawn again when the player
            // returns from the pageant. With 1 left it falls to 0 here.
            standing().add(hosting.left(), -1);    // until the season tells it anew
            pageantPage::enter(reply["PageantActivity"]["ActivityId"], done);
        });
    };
    // There are two reasons to refuse: a rank that has earned nothing gets "DAN_TOO_LOW", and one
    // that has earned it but used them up gets "NONE_LEFT". An empty refusal leaves the button
    // open.
    return {.label = text("HOLD"),
        .run = hold,
        .refusal = mayHold() ? "" : text(hosting.isEarned ? "NONE_LEFT" : "DAN_TOO_LOW"),
        .question = text("HOLD_QUESTION", {{"{name}", pageantPage::nameOf(hosting.type)}}),
        .hasDot = mayHold()};
}

Tab othersTab() {
    // The page number is shared by the drawing, the page turner and the fetch. A copy in each
    // would leave the fetch asking for page 1 after the player has turned the page.
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        const Value pageants = sheet.fetched["PageantActivityList"];
        sheet.whenEmpty(text("NONE_HELD"));
        sheet.rows(pageants, pageantRow);
        showPageTurner(sheet, number, pageants.size() >= pageSize);
        sheet.button(holdButton());
    };
    return {text("UNDER_WAY"), show, [number](const Done& done) { crossBanquetMod().noJoinBanquetList(*number, done); },
        mayHold};
}

void showAttended(Sheet& sheet) {
    sheet.whenEmpty(text("NONE_ATTENDED"));
    sheet.rows(sheet.fetched["PageantActivityList"], [](const Value& pageant) {
        Row row = pageantRow(pageant);
        row.hasDot = CrossBanquetMod::getJoinListRedStatus(pageant);
        return row;
    });
}

// Of pageants that are all over and paid the server tells nothing, but the module still has them.
void renewAttendedMark(const Value& reply) {
    // With an empty list the mark is put out without asking the module, whose own answer could
    // still rest on pageants that are over. With a row or more the module decides. Given an
    // argument, getRedStatus sets the mark; without one it reads it.
    const bool isAnyLeft = reply["PageantActivityList"].size() > 0;
    crossBanquetMod().getRedStatus(isAnyLeft && crossBanquetMod().getJoinBanquetRedStatus());
}

void fetchAttended(const Done& done) { crossBanquetMod().joinBanquetList(done.after(renewAttendedMark)); }

Row invitationRow(const Value& invitation) {
    const Value id = invitation["ActivityId"];
    // The list is fetched again after declining, so the rows come from the server's new answer and
    // are not edited here.
    const auto refuse = [id](const Done& done) { banquetInviteMod().refuseBanquetInvite(id, done.thenFetch()); };
    Row row = pageantRow(invitation);
    row.actions.insert(row.actions.begin(), {text("DECLINE"), refuse, Action::plain});
    return row;
}

// Goes by the stored count and not by the list, so the entrance can show its dot before the list
// was ever fetched.
bool isInvited() { return crossBanquetMod().getBanquetInviteCount().integer() > 0; }

Tab invitationsTab() {
    const auto number = std::make_shared<int>(1);
    const auto show = [number](Sheet& sheet) {
        sheet.whenEmpty(text("NO_INVITATIONS"));
        sheet.rows(sheet.fetched["InviteList"], invitationRow);
        showPageTurner(sheet, number, sheet.fetched["InviteList"].size() >= pageSize);
    };
    // A short first page has them all; the next sync would tell their number late.
    const auto fetch = [number](const Done& done) {
        // Whether this is page 1 is noted when the request goes out, as the number may be turned
        // before the reply comes. A first page of 7 sets the count to 7. A first page of 20 leaves
        // it alone, since more may follow, and so does a third page of 4, where the total would be
        // 44.
        const auto count = [isFirst = *number == 1](const Value& reply) {
            if (const int invitations = reply["InviteList"].size(); isFirst && invitations < pageSize)
                crossBanquetMod().getBanquetInviteCount(invitations);
        };
        banquetInviteMod().getInviteBanquetList(done.after(count), *number, pageSize);
    };
    return {text("INVITATIONS"), show, fetch, isInvited};
}

// How many the player may hold stands with the season. The page has no need to wait for it.
void learnLimit() {
    seasonTabs::enter({}, Done([](const Done::End& end, const Value& season) { end.before(season); }));
}

Page banquetPage() {
    // A pageant sends "cross_banquet_left" when its page closes. The tab is then fetched anew, and
    // the attended list is asked for besides, so that the mark is renewed even while another tab
    // is open.
    return {.title = text("TITLE"),
        .tabs = {othersTab(),
            {text("ATTENDED"), showAttended, fetchAttended, [] { return bool(crossBanquetMod().getRedStatus()); }},
            invitationsTab()},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .fetchOn = {"cross_banquet_left"},
        // Its last reward may have been claimed there.
        .hears = {{"cross_banquet_left", [](const Value&) { crossBanquetMod().joinBanquetList(renewAttendedMark); }}},
        .opened = learnLimit};
}

// The first host finds no pageant under way.
bool isShown() { return crossBanquetMod().getBanquetCondition() || (seasonMod().mayEnter() && mayHold()); }

const PageName name(banquetScene, banquetPage);
// The dot tells of invitations and attended pageants. A pageant the player could still hold marks
// the tab and the button inside, but not the entrance.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"CROSS_BANQUET", "TITLE"},
    .glyph = "glyph_tent",
    .order = 300,
    .scene = banquetScene,
    .isShown = isShown,
    .hasRedDot = [] { return isInvited() || crossBanquetMod().getRedStatus(); },
    .events = {"ui_update_cross_banquet_btn_visible", "ui_update_cross_banquet_btn_point",
        "update_crosss_banquet_invite_btn"}});
}

void seasonTabs::showWayToPageants(Sheet& sheet) {
    // News alone is enough to show the button, even where isShown would hide the entrance. The
    // same value then sets the dot.
    if (const bool hasNews = isRed("PageantRed"); hasNews || isShown())
        sheet.button({.label = pageantPage::text("TITLE"),
            .run = [] { sceneManager().goTo(banquetScene); },
            .style = Action::plain,
            .hasDot = hasNews});
}
