/*
 * Opens the dialogs that tell of a promotion, a joined alliance or returned soldiers, and words
 * the notice about founding an alliance again. The texts are templates from the ALLIANCE
 * configuration, filled with a name, a post or a date.
 */
#include "scene/alliance/AllianceUi.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "tools/text.h"
#include "tools/time.h"
#include "ui/GameUi.h"

namespace {
std::string templateOf(const char* key) { return cfgManager().contents("ALLIANCE")[key].text(); }
}

void AllianceUi::promoteBox(const Value& member) {
    gameUi().showConfirmDialog({.title = templateOf("PROMOTED_TITLE"),
        .body = templateOf("PROMOTED"),
        .hasCancel = false,
        .replaceTxt = {{"post", {allianceMod().getAllianceAuthLv(member["AuthLv"])["Name"].text(), Colour::heading}}}});
}

void AllianceUi::successJoinBox(const Value& alliance) {
    gameUi().showConfirmDialog({.title = templateOf("JOINED_TITLE"),
        .body = templateOf("JOINED"),
        .hasCancel = false,
        .replaceTxt = {{"name", {alliance["Name"].text(), Colour::heading}}}});
}

void AllianceUi::getSoldiersBox(const Value& reply, Reply done) {
    const std::int64_t returned = reply["SoldierNum"].integer();
    if (returned <= 0) return done(reply);
    // An award is a list of type, id and count, and the list holds just one: 250 returned soldiers
    // become {{SOLDIER, 0, 250}}.
    const Value soldiers = Value::list({Value::list({ITEMTYPE::SOLDIER, 0, returned})});
    itemMod().saveAwardList(soldiers);
    // The soldiers are saved before the popup opens, so they don't depend on its being closed.
    // What follows does: done runs from the close listener, which keeps its own copy of the reply.
    gameUi().createRedPopups({.header = templateOf("SOLDIERS_BACK"),
        .content = gameUi().createAwardGroup(soldiers),
        .closeListener = [=] { done(reply); }});
}

bool AllianceUi::defenceAllianceLostPeopleControl(const Value& lastCreateTime) const {
    // True says only that a real time is on record, not that the wait is still running.
    return momentOf(lastCreateTime) > dateToSec("2010-01-01 00:00:00");    // which is the server's "never"
}

std::string AllianceUi::createAllianceCdTips(const Value& lastCreateTime) const {
    const std::string date = dateToString2(secToDate(momentOf(lastCreateTime)));
    return extraStringGsub(templateOf("FOUNDED_LATELY"), {{"{date}", date}});
}
