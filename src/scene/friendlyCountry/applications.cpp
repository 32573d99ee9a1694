/*
 * Makes the tab for friend applications: it lists those received, lets the player answer them, and
 * searches for players to apply to. The list comes in pages, and the state of that paging is
 * shared between fetching and showing. A search leads to a box of found players, from which an
 * application is sent.
 */
#include "modules/player/role/RoleMod.h"
#include "modules/social/friendlyCountry/FriendApplyMod.h"
#include "modules/social/friendlyCountry/FriendlyCountryMod.h"
#include "modules/social/friendlyCountry/roleInfo.h"
#include "scene/friendlyCountry/friendPieces.h"
#include "scene/page/boxes.h"
#include "scene/page/typedId.h"

using namespace page;

namespace friendlyCountry {
namespace {
// These numbers go to the server calls as they are: a search uses 1 or 2, an application from a
// found row 3.
enum IdType { byNumber = 1, byName, byRoleId };

Row applicationRow(const Value& application) {
    Row row = roleRow(application["RoleGuid"]);
    // Makes the deed for either answer. The id is copied out, since the deed runs long after the
    // row was built.
    const auto answering = [id = application["ApplyId"]](int result) {
        return [=](const Done& done) { friendApplyMod().dealWithApply(id, result, false, done, done); };
    };
    // An `isDeal` of 1 means that the application still awaits an answer; with another value the
    // row only tells the result.
    if (application["isDeal"] == 1)
        row.actions = {{text("REFUSE"), answering(FriendApplyMod::refused), Action::plain},
            {text("ACCEPT"), answering(FriendApplyMod::accepted)}};
    else row.note = text(application["ApplyResult"] == FriendApplyMod::accepted ? "ACCEPTED" : "REFUSED");
    return row;
}

Row foundRow(const Value& id, const Value& info) {
    constexpr int afterSearch = 1;
    const auto apply = [id](const Done& done) {
        friendApplyMod().applyFriendlyRelations(
            id, byRoleId, afterSearch, done.thenClose().after([] { Module::toast(text("APPLIED")); }));
    };
    Row row = infoRow(FriendlyCountryMod::readRoleInfo(info));
    // A friend gets a note and the player himself gets neither note nor button, so only strangers
    // can be applied to.
    if (friendlyCountryMod().judgeIsFriend(id)) row.note = text("IS_FRIEND");
    else if (!roleMod().judgeIsSelf(id))
        row.actions = {{.label = text("APPLY"),
            .run = apply,
            .refusal = info[roleInfo::acceptsApplications] == 0 ? text("TAKES_NONE") : ""}};
    return row;
}

void search(const std::string& typed, const Done& done) {
    const Value sought = typedId(typed);
    // The search reaches other servers only if the feature is both unlocked and open now.
    const bool isEverywhere =
        FriendlyCountryMod::getCrossFriendlyUnlockStatus() && FriendlyCountryMod::checkCrossFriendlyIsOpen().isOpen;
    friendApplyMod().searchFriendInfo(
        sought, sought.kind() == Value::Kind::integer ? byNumber : byName, isEverywhere, [done](const Value& reply) {
            if (!reply) return;    // the player may correct what he typed
            Choice found{.title = text("FOUND")};
            for (const auto& [id, info] : reply["RoleInfoDict"].fields())
                found.rows.push_back(foundRow(id.text(), info));
            // The chained callback is called on the spot, as the reply is already here.
            done.after([found] { choiceBox(found); })();
        });
}

// The server hands them out in pages, which are added to what is listed.
struct Pages {
    // The last page fetched; the button for more asks for the one after it.
    int last = 1;
    bool mayGoOn = false;
};

void fetchPage(const std::shared_ptr<Pages>& pages, int number, const Done& done) {
    constexpr int pageSize = 20;
    // A full page suggests that more follow: 12 and 8 entries make 20 and keep the button, 19
    // remove it. If the last page happens to be full, one more fetch brings nothing and ends it.
    friendApplyMod().getChatApplyList(number, 0, done.after([=](const Value& reply) {
        *pages = {number, reply["ApplyList"].size() + reply["OtherList"].size() >= pageSize};
    }));
}

void showApplications(Sheet& sheet, const std::shared_ptr<Pages>& pages) {
    const bool isOpen = roleMod().getRoleInfo("IsAcceptApply") != 0;
    sheet.status(text("OWN_ID"), roleMod().getRoleInfo("ServiceId").text());
    sheet.whenEmpty(text("NO_APPLICATIONS"));
    sheet.rows(friendApplyMod().applyList().applications, applicationRow);
    if (pages->mayGoOn)
        sheet.row({.title = text("MORE_APPLICATIONS"),
            .actions = {{common("VIEW"), [pages](const Done& done) { fetchPage(pages, pages->last + 1, done); },
                Action::plain}}});
    // Sends the opposite of the present setting: 0 if applications are taken, 1 if not.
    sheet.button({.label = text(isOpen ? "TAKE_NONE" : "TAKE_AGAIN"),
        .run = [isOpen] { friendApplyMod().setIsAcceptApply(int(!isOpen)); },
        .style = Action::plain});
    sheet.input({.placeholder = text("SEARCH_HINT"), .label = text("SEARCH"), .send = search, .mostLetters = 24});
}
}

bool hasApplications() { return friendApplyMod().judgeIfHaveNoDealFriendApply(); }

// Both lambdas hold the same `Pages`. Fetching the tab starts again at page 1, which also resets
// the count.
Tab applicationsTab() {
    const auto pages = std::make_shared<Pages>();
    return {.label = text("APPLICATIONS"),
        .show = [pages](Sheet& sheet) { showApplications(sheet, pages); },
        .fetch = [pages](const Done& done) { fetchPage(pages, 1, done); },
        .hasDot = hasApplications};
}
}
