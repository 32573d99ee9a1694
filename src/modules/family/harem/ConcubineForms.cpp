/*
 * Settles whether a consort appears as a man or a woman, and picks the matching column of the
 * config tables. For a consort in the roster the stored `Sex` decides; for others it is the
 * player's preference together with a `MaleName` in the config. `setConcubineSex` writes into the
 * roster record itself, so the names and texts asked for afterwards follow at once.
 */
#include "modules/family/harem/HaremMod.h"
#include "modules/player/role/RoleMod.h"

#include <cstdlib>

namespace {
bool prefersMen() {
    const RoleMod& role = roleMod();
    return role.getRoleNewVersion() && role.getIsMaleConcubine() && role.getSex() == 0;
}
}

// A `Sex` of 1 gives |1 - 1| = 0, a man. With no `Sex`, only the player's preference counts here,
// not whether a given consort has a male form; `getBoyConcubine` checks both.
int ConcubineForms::getClientConcubineSex(const Value& serverSex) const {
    if (serverSex) return int(std::abs(serverSex.integer() - 1));
    return prefersMen() ? man : woman;
}

int ConcubineForms::getConcubineSex(const Value& concubineId) const {
    if (const Value concubine = haremMod().getConcubineInfo(concubineId))
        return getClientConcubineSex(concubine["Sex"]);
    return getBoyConcubine(concubineId) ? man : woman;
}

bool ConcubineForms::getBoyConcubine(const Value& concubineId) const {
    return prefersMen() && getHaveMale(concubineId);
}

bool ConcubineForms::getHaveMale(const Value& concubineId) const {
    return !haremMod().getConcubineCfg(concubineId)["MaleName"].text().empty();
}

void ConcubineForms::setConcubineSex(const Value& concubineId, const Value& serverSex) {
    const Value concubine = haremMod().getConcubineInfo(concubineId);
    if (!concubine || !serverSex) return;
    concubine.set("Sex", serverSex);
    // Only a 0 becomes 1, so further changes leave the field alone.
    if (concubine["FirstReborn"] == 0) concubine.set("FirstReborn", 1);
}

Value ConcubineForms::getFirstReborn(const Value& concubineId) const {
    return haremMod().getConcubineInfo(concubineId)["FirstReborn"];
}

std::string ConcubineForms::getConcubineName(const Value& concubineId, const Value& form) const {
    const auto shown = form ? form.integer() : getConcubineSex(concubineId);
    return haremMod().getConcubineCfg(concubineId)[shown == man ? "MaleName" : "Name"].text();
}

std::string ConcubineForms::getConcubineExplain(const Value& concubineId) const {
    const char* field = getConcubineSex(concubineId) == man ? "MaleExplain" : "Explain";
    return haremMod().getConcubineCfg(concubineId)[field].text();
}

Value ConcubineForms::getTcConcubineTitleWordCfg(const Value& title, const Value& form) const {
    const Value row = findRecord(dataMod().getTcData("TcConcubineTitleWord"), {{"ConcubineTitle", title}});
    return row[form == man ? "MaleTalkWord" : "TalkWord"];
}

Value ConcubineForms::getConcubineWordCfg(const Value& concubineId) const {
    return findRecord(dataMod().getTcData("TcConcubineWord"), {{"ConcubineId", concubineId}});
}
