#include "scene/crossCeladon/CrossCeladonUi.h"

#include "modules/expeditions/crossCeladon/CeladonBuildMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/gains.h"
#include "scene/crossCeladon/look.h"
#include "scene/dailyEvent/awardTabs.h"
#include "scene/dailyEvent/boxes.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace crossCeladon;
using namespace page;

void CrossCeladonUi::createCeladonGuidePpt() { dailyEvent::showGuide(look()); }
void CrossCeladonUi::syncMinisterFightPowerPoups() { dailyEvent::showStrongest(look(), celadonTeamMod()); }

void CrossCeladonUi::vitReceiveView(const Value& gifts) {
    dailyEvent::showVitalityGifts(
        look(), gifts,
        [](const Value& recordId, Done done) { celadonBuildMod().getAlliesGiftAwardVitPort(recordId, done); },
        [] {
            crossCeladonMod().updateCeladonRedDotData({{"VitReceiveRed", false}});
        });
}

void CrossCeladonUi::createCeladonLevelUpgradeDialog(const Value& oldLv, const Value& unlockLv) {
    dailyEvent::showAwards(look(),
        {.title = text("LEVEL_UP"), .text = text("LEVELS", {{"{old}", amount(oldLv)}, {"{new}", amount(unlockLv)}})});
}

void CrossCeladonUi::createCeladonRedPopups(const char* key, const Value& extra, Callback<> closed) {
    dailyEvent::showAwards(
        look(), {.title = text(key),
                    .text = text("STAGE_REACHED", {{"{num}", amount(extra["nowStageCfg"]["StageId"])}}),
                    .awards = extra["awardList"],
                    .closed = std::move(closed)});
}

void CrossCeladonUi::createUnlockElementDialog(const Value& affairClasses) {
    dailyEvent::openAffairBox(look(), text("NEW_FINDS"), [affairClasses](Sheet& sheet) {
        sheet.rows(
            affairClasses, [](const Value& one) { return Row{.title = affairName(one), .detail = aboutAffairs(one)}; });
        sheet.button({common("OK"), [](const Done& done) { done.thenClose()(); }});
    });
}

void CrossCeladonUi::createCeladonTenTimesBuildDialog(const Value& reply) {
    const Value waiting =
        filter(reply["AffairList"], [&](const Value& affair) { return reply["AffairDict"][affair["AffairId"]]; });
    dailyEvent::showAwards(look(), {.text = waiting.size() > 0 ? text("FINDS_WAIT", {{"{num}", waiting.size()}}) : "",
                                       .awards = getCeladonExtraAwardList(tableOr(reply["TotalAwardList"]),
                                           reply["AddScore"], reply["AddAlliesScore"])});
}

void CrossCeladonUi::createCrossCeladonRankListBox(int rankType) { dailyEvent::showRankList(look(), rankType); }
