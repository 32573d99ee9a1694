/*
 * Turns notices into sections of the rules popup, at once or by invitation. askForNotices stores
 * the answer in a module, the invitation is due while that holds any, and setShown empties it.
 */
#include "scene/login/notices.h"

#include "configs/CfgManager.h"
#include "modules/Module.h"
#include "modules/session/login/NoticeMod.h"
#include "scene/placeMap/Invitation.h"
#include "ui/GameUi.h"

namespace {
struct CourtNotices : Module {
    Value unread;

private:
    void init() override { unread = {}; }
};

const InvitationOf courtNotices({.name = "notices",
    .isUrgent = true,
    .isDue = [] { return module<CourtNotices>().unread.size() > 0; },
    .setShown = [](bool) { module<CourtNotices>().unread = {}; },
    .open = [] { showNotices(module<CourtNotices>().unread); }});
}

void askForNotices() {
    noticeMod().getGameInNotice([](const Value& notices) { module<CourtNotices>().unread = notices; });
}

void showNotices(const Value& notices) {
    const Value sections = Value::table();
    // A value with content of its own is a single notice and is wrapped, so that one loop serves
    // both forms.
    for (const Value& notice : (notices["content"] ? Value::list({notices}) : notices).items())
        sections.push({{"TITLE", notice["title"]}, {"RULES", Value::list({notice["content"]})}});
    const Value title = cfgManager().contents("LOGIN")["NOTICE"];
    if (sections.size()) gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", title}, {"RULE_INTRODUCE", sections}});
}
