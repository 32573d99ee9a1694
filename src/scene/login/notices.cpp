#include "scene/login/notices.h"

#include "configs/CfgManager.h"
#include "ui/GameUi.h"

void showNotices(const Value& notices) {
    const Value sections = Value::table();
    for (const Value& notice : (notices["content"] ? Value::list({notices}) : notices).items())
        sections.push({{"TITLE", notice["title"]}, {"RULES", Value::list({notice["content"]})}});
    const Value title = cfgManager().contents("LOGIN")["NOTICE"];
    if (sections.size()) gameUi().createRulesPopup({{"RULE_INTRODUCE_TITLE", title}, {"RULE_INTRODUCE", sections}});
}
