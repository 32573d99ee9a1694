/*
 * Builds the search tab and the help tab. The search tab shows the current affair of the minister
 * sent out, and the help tab shows the marked opponents of the player and of allies, from a list
 * it fetches first. Both build on foeRow, awardButton and fightButton, whose isInList flag says
 * which tab a row is on: in the list a finished request also fetches again. Awards end in
 * gainsBox, and closing that box lets the pool module show newly opened grounds.
 */
#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "modules/expeditions/naadam/NaadamAssistMod.h"
#include "modules/expeditions/naadam/NaadamPoolMod.h"
#include "modules/player/item/ItemMod.h"
#include "scene/naadam/NaadamUi.h"
#include "scene/naadam/markDialogInfo.h"
#include "scene/naadam/naadamTabs.h"
#include "scene/page/fights.h"
#include "scene/page/hours.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/page/strength.h"
#include "scene/page/vitality.h"

using namespace page;

namespace naadamPage {
namespace {
Value own() { return naadamMod().getRoleRecord(); }

// The closing reason comes first; tiredness is looked at only while the festival is open to moves.
std::string whyNoMove() {
    const std::string shut = whyShut();
    return shut.empty() ? whyTired(vitalityCounter()) : shut;
}

// Awards of the affair and of the flop are shown as one list. The pool check waits for closing so
// that its box doesn't cover this one.
Box gainsBox(const Value& result) {
    return {.text = gainsText({{"SCORE", result["AddScoreValue"]}, {"HADA", result["AddHadaValue"]},
                {"PRESTIGE", result["AddPrestigeValue"]}, {"ALLIANCE_SCORE", result["AddAllianceScore"]}}),
        .awards = joined({result["AffairAwardList"], result["ActualFlopAwardList"]}),
        .closed = [] { naadamPoolMod().firstShowEventPool(); }};
}

// An opponent without a minister id gets an icon made from the name.
Icon iconOf(const MarkDialogInfo& foe) {
    return foe.enemyMinisterId ? Icon::minister(foe.enemyMinisterId) : Icon::foe(foe.targetName);
}

// A win shows its gains in the fight box, whose closing runs the pool check. Without a win there
// is no gains box, so the check is called here directly; the harm is shown only if there was some.
void showOutcome(const Icon& foe, const Value& reply) {
    const Value result = NaadamAffairMod::getChallengeNpcAward(reply);
    if (result["Success"]) return void(fightBox(true, gainsBox(result), {.foe = foe}));
    if (result["HurtValue"]) showFight({.foe = foe, .harm = amount(result["HurtValue"]), .isFatal = false});
    naadamPoolMod().firstShowEventPool();
}

// The id is copied out of the affair, so the button still claims the right one if the current
// affair changes before it is pressed.
Action awardButton(const Value& affair, bool isInList) {
    const auto claim = [id = affair["AffairId"], isInList](const Done& done) {
        const auto show = [](const Value& reply) { notice(gainsBox(NaadamAffairMod::getmaskNpcAwardList(reply))); };
        naadamAffairMod().getNpcAward(id, (isInList ? done.thenFetch() : done).after(show));
    };
    return claimButton(claim);
}

Action fightButton(const Value& affair, bool isInList) {
    const auto fight = [affair, isInList](const Done& done) {
        // The icon is taken before the request, from the affair as the button knew it, because the
        // reply handler gets only the result.
        const Icon foe = iconOf(affairInfoToMarkDialogInfo(affair).value_or(MarkDialogInfo()));
        const auto show = [foe](const Value& reply) { showOutcome(foe, reply); };
        const Done shown = (isInList ? done.thenFetch() : done).after(show);
        // Both kinds of fight take the same arguments but go out as different requests, so the
        // affair type has to be checked here.
        if (affair["AffairType"] == NaadamAffairMod::npcFight)
            naadamAffairMod().fightNpc(affair["AffairId"], isInList, shown);
        else naadamAffairMod().fightRoleNpc(affair["AffairId"], isInList, shown);
    };
    return {.label = text("FIGHT"), .run = fight, .style = Action::danger, .refusal = whyNoMove()};
}

// The member pointer picks the award list: killAwardList for the player's own opponents,
// assistAwardList for those of allies. An affair that can't be converted gives an empty
// MarkDialogInfo, and so the nameless title.
Row foeRow(const Value& affair, Value MarkDialogInfo::*awards) {
    const MarkDialogInfo foe = affairInfoToMarkDialogInfo(affair).value_or(MarkDialogInfo());
    return {.icon = iconOf(foe),
        .title = foe.targetName.empty() ? common("NAMELESS") : foe.targetName,
        .detail = text("HEALTH", {{"{num}", amount(foe.hp)}, {"{most}", amount(foe.maxHp)}}),
        .awards = foe.*awards};
}

// An earlier call is given up by a new one, which is a loss only while its opponent stands.
void askForHelp(const Done& done) {
    // The flag tells the server call whether an earlier mark is being replaced.
    const auto ask = [done](bool isAnother) { naadamAssistMod().crossNaadamMarkTarget(isAnother, done); };
    if (own()["MarkAffairId"].text().empty()) return ask(false);
    const auto weigh = [ask](const Value& reply) {
        // No question is needed if the fetched list holds no mark of the player's own, or if
        // getNaadamMaskReplace already says yes.
        if (reply["SelfAssistList"].size() == 0 || naadamAssistMod().getNaadamMaskReplace()) ask(true);
        else question({.text = text("REPLACE_MARK"), .confirm = [ask] { ask(true); }});
    };
    naadamAssistMod().getMarkList(weigh, 0, true);
}

Row currentRow(const Value& affair) {
    // A welfare affair has nobody to fight: it is a gift with a claim button, so it returns before
    // foeRow.
    if (affair["AffairType"] == NaadamAffairMod::welfare) {
        const Value cfg = naadamMod().getWelfareNpcCfg(affair["AffairContent"]["NpcId"].within(0, 9999));
        return {.icon = Icon::picture("mark_chest"),
            .title = cfg["Name"].text(text("GIFT")),
            .actions = {awardButton(affair, false)}};
    }
    // Either sign is enough: the affair's own flag, or the role record naming this affair as the
    // marked one.
    const bool isMarked = affair["IsMark"] == 1 || isSameId(own()["MarkAffairId"], affair["AffairId"]);
    Row row = foeRow(affair, &MarkDialogInfo::killAwardList);
    // A waiting award returns early, so that neither asking for help nor fighting is offered
    // beside the claim.
    if (NaadamAssistMod::isAwardWaiting(affair)) {
        row.detail = textsOf("NAADAM")["MASK_HELP_TXT"][16].text();
        row.actions = {awardButton(affair, false)};
        return row;
    }
    row.actions = {{.label = text("ASK_HELP"),
                       .run = askForHelp,
                       .style = Action::plain,
                       .refusal = isMarked ? text("IS_MARKED") : whyShut()},
        fightButton(affair, false)};
    return row;
}

// vitalityButton is given this function itself rather than its result, so the counter and the
// number bought can be read anew.
Vitality vitalityForSearch() {
    return {.counter = vitalityCounter(),
        .isOfUse = !naadamMod().playTimes().areOver(),
        .type = NaadamMod::vitalityType,
        .bought = own()["VitBuyCountStat"],
        .refusal = whyTooLate(naadamMod().playTimes()),
        .buy = [](int vitId, std::int64_t, const Done& done) { naadamMod().crossNaadamBuyPower(vitId, done); }};
}

void sendMinister(const Done& done) {
    pickMinister({.noteOf = strengthOf}, [done](const Value& id) { naadamAffairMod().dispatchMinister(id, done); });
}

void showSearch(Sheet& sheet) {
    showVitality(sheet);
    sheet.status(text("PRESTIGE"), amount(own()["PrestigeValue"]));
    sheet.status(text("SCORE"), amount(own()["Score"]));
    showHours(sheet, naadamMod().playTimes());
    // Without a minister there is no affair to show. The early return leaves just the send button,
    // and nothing below has to cope with a minister id of 0.
    if (own()["MinisterCfgId"].integer() == 0) {
        sheet.whenEmpty(text("SEND_FIRST"));
        return sheet.button({.label = text("SEND"), .run = sendMinister, .refusal = whyShut()});
    }
    const Value affair = naadamAffairMod().getCurAffairData();
    const bool isDone = naadamAffairMod().checkAffairDone();
    sheet.row({.icon = Icon::minister(own()["MinisterCfgId"]),
        .title = ministerName(own()["MinisterCfgId"]),
        .detail = text("SEARCHES_IN", {{"{name}", textsOf("NAADAM")["POOLS"][own()["SearchPoolId"].integer(1)]}}) +
                  "\n" + text("STRENGTH", {{"{num}", strengthOf(own()["MinisterCfgId"])}}),
        .actions = {{.label = text("GROUNDS"),
            .run = [] { naadamUi().showEventPool(0); },
            .style = Action::plain,
            .hasDot = NaadamPoolMod::checkEventPoolRedPoint()}}});
    // A finished affair can still hold an award. Only when none is waiting does the sheet say that
    // nothing was met; otherwise currentRow offers the claim.
    if (isDone && !NaadamAssistMod::isAwardWaiting(affair)) sheet.paragraph(text("NOTHING_MET"));
    else sheet.row(currentRow(affair));
    sheet.button(vitalityButton(vitalityForSearch));
    sheet.button({text("TREASURE"), [] { naadamUi().createTreasure(); }, Action::plain});
    // Searching on drops an unfinished affair, hence the question. For a gift silencedAs is empty,
    // while other affairs share one name for it.
    sheet.button({.label = text("SEARCH"),
        .run = [](Done done) { naadamAffairMod().searchAffair(done); },
        .refusal = whyNoMove(),
        .question = isDone ? "" : text("GIVE_UP"),
        .silencedAs = affair["AffairType"] == NaadamAffairMod::welfare ? "" : "naadamSearch"});
}

// The order decides: an opponent with health left can be fought, a beaten one pays its award if
// that is waiting, and after that the row counts as done.
Row ownMarkRow(const Value& affair) {
    Row row = foeRow(affair, &MarkDialogInfo::killAwardList);
    if (affair["AffairContent"]["NpcHp"].number() > 0) row.actions = {fightButton(affair, true)};
    else if (NaadamAssistMod::isAwardWaiting(affair)) row.actions = {awardButton(affair, true)};
    else row.isDone = true;
    return row;
}

// Offers the ministers from the assist list, with the time left beside a resting one and the
// strength beside the others. A rested minister is sent at once, a resting one for gold after a
// question. Entries without a minister id are left out.
void help(const Value& affairId, const Done& done) {
    const Value ministers = Value::table();
    for (const Value& entry : naadamAssistMod().getMinisterList().items())
        if (const Value id = entry["MinisterCfgId"]) ministers.push(id);
    const auto isResting = [](const Value& id) { return naadamAssistMod().getMinisterCooling(id) == true; };
    const Picking picking{.among = ministers, .noteOf = [isResting](const Value& id) {
                              return isResting(id) ? timeLeft(naadamAssistMod().getMinisterLastTime(id))
                                                   : amount(naadamAssistMod().getMinisterCombat(id));
                          }};
    const auto send = [affairId, shown = withAwardBox(done.thenFetch(), "AssistAwardList")](const Value& id,
                          bool usesGold) { naadamAssistMod().crossNaadamAssistTarget(affairId, id, usesGold, shown); };
    // Rest is checked again on picking, since it may have ended while the list was open; then no
    // gold is asked.
    pickMinister(picking, [isResting, send](const Value& id) {
        if (!isResting(id)) return send(id, false);
        question(withPrice(
            {.text = text("RESTING"), .confirm = [send, id] { send(id, true); }}, priceOf(NaadamAssistMod::helpAlly)));
    });
}

Row allyMarkRow(const Value& affair) {
    Row row = foeRow(affair, &MarkDialogInfo::assistAwardList);
    row.actions = {{.label = text("ASSIST"),
        .run = [id = affair["AffairId"]](Done done) { help(id, done); },
        .refusal = whyShut()}};
    return row;
}

// Works on the reply that the tab's fetch left in sheet.fetched. A heading appears only if its
// list has entries.
void showMarks(Sheet& sheet) {
    const Value mine = sheet.fetched["SelfAssistList"], ofAllies = sheet.fetched["AssistList"];
    showVitality(sheet);
    sheet.whenEmpty(text("NO_MARKS"));
    if (mine.size() > 0) sheet.heading(text("MY_MARKS"));
    sheet.rows(mine, ownMarkRow);
    if (ofAllies.size() > 0) sheet.heading(text("ALLY_MARKS"));
    sheet.rows(ofAllies, allyMarkRow);
}
}

Tab searchTab() { return {text("AFFAIRS"), showSearch, {}, NaadamPoolMod::checkEventPoolRedPoint}; }

Tab helpTab() {
    // From here on the list itself tells what can be claimed, and who asks for help.
    const auto fetch = [](const Done& done) {
        // The two marks are cleared after the reply, not on sending, so a request that gets no
        // answer leaves the dot in place.
        naadamAssistMod().getMarkList(done.after([] {
            naadamAssistMod().setAffairAwardRed(false);
            naadamAssistMod().setAffairAssistRed(false);
        }));
    };
    // The third flag is not touched by the fetch above, so the dot can stay on after the list has
    // been seen.
    const auto hasDot = [] {
        const NaadamAssistMod& assistance = naadamAssistMod();
        return assistance.getAffairAwardRed() || assistance.getAffairAssistRed() || assistance.getAssistAwardBtnRed();
    };
    return {text("HELP"), showMarks, fetch, hasDot};
}
}
