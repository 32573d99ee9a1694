/*
 * Lists the calls for help against one of two kinds of enemy, and lets the player help or claim
 * what his help has earned. One shared Calls holds the chosen kind, its entries and what is known
 * of awards. A fetch loads the first page of that kind and then settles the award flag; drawing
 * reads the same state, and its buttons switch the kind or append a page. The status of a call
 * decides which note or button its row gets.
 */
#include "enum/ISLAND.h"
#include "modules/expeditions/island/IslandAssistMod.h"
#include "modules/expeditions/island/assistEntries.h"
#include "modules/expeditions/island/gains.h"
#include "modules/expeditions/island/tables.h"
#include "scene/island/islandTabs.h"
#include "scene/page/price.h"
#include "tools/lists.h"

#include <set>

using namespace page;
using namespace ISLAND::AFFAIR_TYPE;

namespace islandPage {
namespace {
// The server lists the calls for help against one kind of enemy at a time.
struct Calls {
    // Goes into the requests as the kind and is also the key to the paging marks in the player's
    // record.
    int affairType = PVE;
    Value entries;
    std::set<int> withoutAward = {};    // the kinds that were seen to hold none
};

bool hasAward() { return bool(own()["RedDict"]["FightAwardRed"]); }

// The award that the dot tells of may be among the other kind: it goes out when neither has one.
void noteAwards(Calls& calls) {
    // Has to be read before setIslandAssistRed, so that a flag that was lit earlier can be told
    // from one lit by the list just loaded.
    const bool wasLit = hasAward();
    // With the flag out, earlier findings are worth nothing: a kind that was empty then may hold
    // an award the next time it is lit.
    if (!wasLit) calls.withoutAward.clear();
    IslandAssistMod::setIslandAssistRed();
    if (hasAward()) {
        calls.withoutAward.erase(calls.affairType);
        return;
    }
    calls.withoutAward.insert(calls.affairType);
    // If the flag was lit and the first kind holds no award, the set has size 1 and the flag stays
    // lit for the other kind. If that one is empty too, the size is 2 and it goes out. A flag that
    // was not lit stays out.
    islandMod().setIslandRed("FightAwardRed", wasLit && calls.withoutAward.size() == 1);
}

Action helpButton(const Value& entry) {
    // A count that is not there yet is read as 1, so gold is not asked for before the number is
    // known.
    const bool needsGold = IslandAssistMod::getIsLandLeftAssistVitData().integer(1) <= 0;
    // Whether gold is needed is fixed when the button is built, so the request agrees with the
    // price and question that the player saw.
    const auto help = [entry, needsGold](Done done) {
        islandAssistMod().assistAtk({.affairId = entry["AffairId"],
            .defenseRid = entry["PvpCfgId"] == island::pvpPlayers ? entry["DefenseRoleGuid"] : Value(),
            .isUseGold = needsGold,
            .nickName = entry["NickName"].text(common("NAMELESS")),
            .endListener = done.thenFetch(),
            .failLitener = done.thenFetch()});
    };
    // The limit on helps for gold counts only when the ordinary ones are used up.
    const bool isOver = needsGold && IslandAssistMod::getIslandGoldAssistLeftNum() <= 0;
    return withPrice({.label = text("HELP"),
                         .run = help,
                         .refusal = isOver ? text("NO_HELP_LEFT") : whyNotNow(),
                         .question = needsGold ? text("HELP_FOR_GOLD") : ""},
        needsGold ? goldPrice(island::getIslandGoldAssistNeedGold()) : Value());
}

Row callRow(const Value& entry) {
    using Status = island::AssistStatus;
    const island::Target target = island::getIslandPvpNickName(entry);
    const auto [hp, maxHp] = island::getIslandAssitHpMaxHp(entry);
    const bool isOwn = bool(entry["isSelf"]);
    Row row{.icon = entry["AffairType"] == PVP ? Icon::picture("glyph_bow") : Icon::foe(target.name),
        .title = isOwn
                     ? target.name
                     : text("CALL", {{"{name}", entry["NickName"].text(common("NAMELESS"))}, {"{enemy}", target.name}}),
        .detail = healthText(hp, maxHp),
        .isMarked = isOwn};
    const auto claim = [id = entry["AffairId"]](Done done) { islandAssistMod().getAssistAward(id, done.thenFetch()); };
    // Only an open call shows the gains to expect and offers help; a claimable one gets the claim
    // button, and the rest just a note or the done mark.
    switch (island::judgeAssistStatus(entry)) {
    case Status::claimable: row.actions = {claimButton(claim)}; break;
    case Status::claimed: row.isDone = true; break;
    case Status::waiting: row.note = text("WAITING"); break;
    case Status::closed: row.note = text("CALL_CLOSED"); break;
    case Status::killed: row.note = text("FALLEN"); break;
    case Status::open:
        row.note = gainsText(island::getHelpWarPvpAward(entry["AffairType"], target.cfgId, false).gains);
        row.actions = {helpButton(entry)};
        break;
    }
    return row;
}

void showCalls(Sheet& sheet, const std::shared_ptr<Calls>& calls) {
    const int type = calls->affairType;
    sheet.status(text("HELPS_LEFT"),
        amount(IslandAssistMod::getIsLandLeftAssistVitData()) + "/" + amount(IslandAssistMod::getIslandAssistVitMax()));
    sheet.whenEmpty(text("NO_CALLS"));
    sheet.rows(calls->entries, callRow);
    const auto turn = [calls](const Done& done) {
        // This pointer leads to the kind inside Calls but shares ownership of the whole struct, so
        // the field can't vanish while the fetch still holds it.
        const std::shared_ptr<int> kind(calls, &calls->affairType);
        done.thenFetchWith(kind, *kind == PVE ? PVP : PVE)();
    };
    // The dot shows on the switch only if an award is waiting and the kind on view was seen to
    // hold none, so that it must be the other.
    sheet.button({.label = text(type == PVE ? "AGAINST_RIVALS" : "AGAINST_GUARDS"),
        .run = turn,
        .style = Action::plain,
        .hasDot = hasAward() && calls->withoutAward.contains(type)});
    // Later pages drop the player's own calls, while the first page is taken over whole.
    const auto append = [calls](const Value& page) {
        calls->entries = joined({calls->entries, filter(page, [](const Value& entry) { return !entry["isSelf"]; })});
    };
    if (own()["lastMarkTimeT"][type] && !own()["isFinishT"][type].integer())
        sheet.button({text("MORE"),
            [=](Done done) { islandAssistMod().getIsLandHelfListData(type, done.after(append)); }, Action::plain});
}
}

Tab helpTab() {
    const auto calls = std::make_shared<Calls>();
    const auto fetch = [calls](Done done) {
        // The paging marks are dropped before the request, which MORE does not do, so a fetch
        // starts the list anew.
        IslandAssistMod::cleanLastMarkTimeT();
        islandAssistMod().getIsLandHelfListData(calls->affairType, done.after([calls](const Value& entries) {
            calls->entries = entries;
            noteAwards(*calls);
            islandMod().setIslandRed("MarkRed", false);
        }));
    };
    return {text("ALLIES"), [calls](Sheet& sheet) { showCalls(sheet, calls); }, fetch,
        [] { return hasAward() || own()["RedDict"]["MarkRed"]; }};
}
}
