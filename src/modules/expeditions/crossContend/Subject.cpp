/*
 * Guards the contest's requests and spreads what their replies bring. A request made through ask()
 * leaves only if goesOn() finds the contest still there. The take... methods then carry single
 * values of a reply into the records or the role, and the tell... methods send events to the
 * scene, addressed by academy where needed.
 */
#include "modules/expeditions/crossContend/Subject.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/crossContend/CrossContendUi.h"

namespace crossContend {
bool Subject::goesOn() {
    const bool exists = crossContendMod().checkActivityExist();
    if (!exists) crossContendUi().updateCrossContendEnd();
    return exists;
}

// If the contest is over, `failed` runs before this returns, so a caller must have its state ready
// beforehand.
void Subject::ask(int action, Value fields, Agreed agreed, Reply failed) {
    if (goesOn()) send(action, std::move(fields), std::move(agreed), std::move(failed));
    else failed({});
}

void Subject::save(const Value& awards) const { itemMod().saveAwardList(awards, itemsId()); }

void Subject::takeGold(const Value& reply) { roleMod().updateResource("Golds", reply["GameGold"]); }

void Subject::takeWisdomLeft(const Value& academy) {
    // Amount and moment change together or not at all; a new moment with the old amount would put
    // off the reckoned end of the study.
    if (!academy["Wisdom"]) return;
    records().ownAcademy.set("Wisdom", academy["Wisdom"]);
    records().wisdomToldAt = dataMod().getNowTime();
}

void Subject::toastText(const char* list, int position) {
    toast(cfgManager().contents("CROSS_CONTEND")[list][position].text());
}

void Subject::tellOf(const Value& academy, const std::string& event, Value payload) {
    tell(event + "_" + academy["AcademyType"].text() + "_" + academy["AcademyId"].text(), std::move(payload));
}

void Subject::tellStudyOver(const Value& academy, Value payload) {
    tell("update_cross_contend_time_count_down_table",
        {{"academyType", academy["AcademyType"]}, {"academyId", academy["AcademyId"]}});
    tellOf(academy, "cross_contend_close_learn_map_hide_time_group", std::move(payload));
}
}
