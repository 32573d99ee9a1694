/*
 * Fills the common boxes of daily events with the celadon event's look, words and data. Most of
 * the work is shaping a reply: choosing the lines of text, leaving out those with nothing to tell,
 * and joining scores with the items. Buttons and marks go back to the event's modules.
 */
#include "scene/crossCeladon/CrossCeladonUi.h"

#include "modules/expeditions/crossCeladon/CeladonBuildMod.h"
#include "modules/expeditions/crossCeladon/CeladonTeamMod.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/expeditions/crossCeladon/gains.h"
#include "scene/crossCeladon/look.h"
#include "scene/dailyEvent/awardTabs.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/page/listed.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace crossCeladon;
using namespace page;

void CrossCeladonUi::createCeladonGuidePpt() { dailyEvent::showGuide(look()); }
void CrossCeladonUi::syncMinisterFightPowerPoups() { dailyEvent::showStrongest(look(), celadonTeamMod()); }

void CrossCeladonUi::vitReceiveView(const Value& gifts) {
    // Each gift is claimed by its record id. The last function puts out the red mark in the
    // module's own data.
    dailyEvent::showVitalityGifts(
        look(), gifts,
        [](const Value& recordId, Done done) { celadonBuildMod().getAlliesGiftAwardVitPort(recordId, done); },
        [] {
            crossCeladonMod().updateCeladonRedDotData({{"VitReceiveRed", false}});
        });
}

void CrossCeladonUi::createCeladonLevelUpgradeDialog(const Value& oldLv, const Value& unlockLv) {
    Module::toast(text("LEVEL_UP", {{"{old}", amount(oldLv)}, {"{new}", amount(unlockLv)}}));
}

void CrossCeladonUi::createCeladonRedPopups(const char* key, const Value& extra) {
    std::string told = text("STAGE_REACHED", {{"{num}", amount(extra["nowStageCfg"]["StageId"])}});
    // Names of newly opened affairs are joined to one line. A stage that opens none gets no such
    // line, instead of a heading with nothing after it.
    if (const std::string finds = listed(extra["newFinds"], affairName); !finds.empty())
        told += "\n" + text("NEW_FINDS", {{"{finds}", finds}});
    dailyEvent::showAwards(look(), {.title = text(key), .text = told, .awards = extra["awardList"]});
}

void CrossCeladonUi::createCeladonTenTimesBuildDialog(const Value& reply) {
    // The list has all that ten spins found, and the dictionary those that still have to be
    // played. If 3 of 10 are in it, the text says 3; at 0 it is left out.
    const Value waiting =
        filter(reply["AffairList"], [&](const Value& affair) { return reply["AffairDict"][affair["AffairId"]]; });
    dailyEvent::showAwards(look(), {.text = waiting.size() > 0 ? text("FINDS_WAIT", {{"{num}", waiting.size()}}) : "",
                                       .awards = getCeladonExtraAwardList(tableOr(reply["TotalAwardList"]),
                                           reply["AddScore"], reply["AddAlliesScore"])});
}

void CrossCeladonUi::createCrossCeladonRankListBox(int rankType) { dailyEvent::showRankList(look(), rankType); }
