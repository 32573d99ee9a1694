/*
 * Holds the alliance's marks on fights and traps and works out from them which red dots to show.
 * getCrossTowerAssistList loads the lists, and replaceMark then keeps them current as moves
 * succeed. Changing a list does not change the dots; checkAlliesHelpDataRed has to be called for
 * that, also because cooldowns and traps run out with time alone.
 */
#include "modules/expeditions/crossTower/TowerHelpMod.h"

#include "enum/CROSS_TOWER_ACTIVITY.h"
#include "modules/expeditions/crossTower/CrossTowerMod.h"
#include "modules/expeditions/crossTower/tables.h"
#include "modules/session/data/DataMod.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

TowerHelpMod::TowerHelpMod() : DailySubject(crossTowerMod()) {}

Value TowerHelpMod::getCrossTowerMarkData(int view) const {
    using namespace CROSS_TOWER_ACTIVITY::AFFAIR;
    const Value marks = kept->marks;
    if (!marks) return {};
    if (view == traps) return tableOr(marks["AlliesTrapMarkList"]);
    // A view that is neither npcFights nor playerFights falls to BOSS here, allFights too, but
    // that one skips the filter below and gets both lists whole.
    const int affairClass = view == npcFights ? PVE : view == playerFights ? PVP : BOSS;
    const Value fights = Value::table();
    for (const char* list : {"AlliesFightMarkList", "MyFightMarkList"})
        fights.set(
            list, view == allFights ? joined({marks[list]}) : filtered(marks[list], {{"AffairClass", affairClass}}));
    return fights;
}

void TowerHelpMod::replaceMark(const char* list, const Value& affairId, const Value& mark) {
    const Value marks = kept->marks[list];
    // Runs backwards because removing an entry moves the later ones down: once entry 2 of 3 is
    // gone, the old third is now second and has already been looked at.
    for (int at = marks.length(); at >= 1; at--) {
        if (!isSameId(marks[at]["AffairId"], affairId)) continue;
        if (mark) marks.set(at, mark);
        else marks.remove(at);
    }
}

// With lists loaded, the dots stay as they are. Without them, a lit AssistAwardRed makes it fetch
// the marks and work the dots out from those.
void TowerHelpMod::forgetOwnMark(const Value& affairId) {
    replaceMark("MyFightMarkList", affairId, {});
    // Whether something else still waits is only known by the lists.
    if (kept->marks.size() == 0 && event.reds()["AssistAwardRed"])
        getCrossTowerAssistList(allFights, [this](const Value&) { checkAlliesHelpDataRed(); });
}

// A player who has not yet helped in this fight may do so at once. With the default rest of 120
// seconds, help given at 1000 allows the next from 1120 on.
bool TowerHelpMod::canHelpInFight(const Value& mark) {
    const Value helped = mark["AssistInfo"][runtime().rid.text()];
    const std::int64_t rest = dataMod().getEnvCfg("CrossTowerAssistanceCD").integer(120);
    return !isOver(mark) && (!helped || dateToSec(helped["LastAssistTime"]) + rest <= dataMod().getNowTime());
}

// With the default of 300 seconds, a trap sprung at 1000 can be opened by an ally until 1299; at
// 1300 it is too late.
bool TowerHelpMod::canHelpInTrap(const Value& mark) {
    const Value trap = mark["AffairContent"];
    const std::int64_t holds = crossTower::getTcCrossTowerBuff(trap["BuffId"])["BuffValue"]["TrapCD"].integer(300);
    return dataMod().getNowTime() < dateToSec(trap["TrapTime"]) + holds;
}

// Outside the open phase each test fails, so the call puts both dots out. The player's own traps
// light neither.
void TowerHelpMod::checkAlliesHelpDataRed() {
    const auto any = [this](const char* list, auto test) {
        return event.isIn(DailyEvent::open) && filter(kept->marks[list], test).size() > 0;
    };
    event.reds().set("AssistAwardRed", any("MyFightMarkList", isOver));
    event.reds().set(
        "AssistRed", any("AlliesFightMarkList", canHelpInFight) || any("AlliesTrapMarkList", canHelpInTrap));
}

void TowerHelpMod::getCrossTowerAssistList(const Value& markType, Reply done) {
    send(20839, {{"MarkType", markType}}, [this, done](const Value& reply) {
        const Value marks = kept->marks = tableOr(kept->marks);
        // A list that the reply leaves out keeps its stored content, so an answer for one kind of
        // mark does not wipe the others.
        for (const char* list : {"MyFightMarkList", "MyTrapMarkList", "AlliesFightMarkList", "AlliesTrapMarkList"})
            marks.set(list, tableOr(reply[list] ? reply[list] : marks[list]));
        done(reply);
    });
}

// The record goes straight to done and is not stored. A refusal and an empty reply both end in
// failed.
void TowerHelpMod::getCrossTowerSelfMarkRecord(const Value& affairClass, Reply done, Callback<> failed) {
    const auto refused = [failed](const Value&) { failed(); };
    const auto lost = [failed](const Value& reply) {
        if (!reply) failed();
    };
    sendAndHeed(20838, {{"AffairClass", affairClass}}, std::move(done), refused, lost);
}
