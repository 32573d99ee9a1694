#include "scene/login/notices.h"

#include "configs/CfgManager.h"
#include "modules/Module.h"
#include "modules/session/login/NoticeMod.h"
#include "scene/placeMap/Invitation.h"
#include "ui/GameUi.h"

namespace {
struct CourtNotices : Module {
    Value notices;
    bool wasShown = false;

private:
    void init() override { notices = {}; }
};

const InvitationOf courtNotices({.name = "notices",
    .isUrgent = true,
    .isDue = [] { return module<CourtNotices>().notices.size() > 0 && !module<CourtNotices>().wasShown; },
    .setShown = [](bool wasShown) { module<CourtNotices>().wasShown = wasShown; },
    .open = [] { showNotices(module<CourtNotices>().notices); }});
}

void askForNotices() {
    noticeMod().getGameInNotice([](const Value& notices) {
        module<CourtNotices>().notices = notices;
        module<CourtNotices>().wasShown = false;
    });
}

void showNotices(const Value& notices) {
    const Value sections = Value::table();
    for (const Value& notice : (notices["content"] ? Value::list({notices}) : notices).items())
        sections.push({{"TITLE", notice["title"]}, {"RULES", Value::list({notice["content"]})}});
    const Value title = cfgManager().contents("LOGIN")["NOTICE"];
    if (sections.size()) gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", title}, {"RULE_INTRODUCE", sections}});
}
