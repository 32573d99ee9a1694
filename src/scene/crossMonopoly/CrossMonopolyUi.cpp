/*
 * Builds the boxes of the monopoly event: the choice of a lap reward, the prize pool, the calls of
 * allies, vitality gifts and the rank list, besides a few small pictures. The row helpers turn
 * server data into rows and tie each button to a request of the module in charge. The Done they
 * pass on decides what follows: thenClose is used where the choice ends the box, thenFetch where
 * its list has to be loaded again. Most boxes share the event's look().
 */
#include "scene/crossMonopoly/CrossMonopolyUi.h"

#include "engine/display/Image.h"
#include "engine/display/Text.h"
#include "engine/display/Transition.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAffairMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyDiceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyPoolMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/look.h"
#include "scene/dailyEvent/awardTabs.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/page/settingRow.h"
#include "tools/firstOf.h"
#include "tools/numbers.h"
#include "value/lists.h"

using namespace crossMonopoly;
using namespace page;

namespace {
using dailyEvent::shared;

// The choice is sent by its AwardType, and the same field marks the reward chosen at present. The
// title names just the first item, while the awards show the whole list.
Row lapRewardRow(const Value& reward) {
    const Value type = reward["AwardType"];
    const auto choose = [type](Done done) { monopolyDiceMod().selectMinimumReward(type, done.thenClose()); };
    return {.title = itemName(reward["AwardList"][1]),
        .awards = reward["AwardList"],
        .actions = {{common("CHOOSE"), choose}},
        .isMarked = isSameId(reward["AwardType"], own()["LapAwardType"])};
}

Row prizeRow(const Value& prize, Action action) {
    return {.icon = Icon::item(prize), .title = itemName(prize), .actions = {std::move(action)}};
}

Row choosingRow() {
    const bool isAuto = own()["IsAutoChoosePool"] == 1;
    // The button sends the opposite of the present setting: 0 while the pool chooses by itself, 1
    // while the player does.
    return settingRow(text("CHOOSING"), text(isAuto ? "BY_ITSELF" : "BY_HAND"),
        [isAuto](Done done) { monopolyPoolMod().autoGetPoolAwards(isAuto ? 0 : 1, done); });
}

// The offer stays as it was when the box was opened, while the held prizes and discards are read
// again at each showing.
void showPool(Sheet& sheet, const Value& offered) {
    const Value held = own()["PoolAwardList"], limits = getMonopolyOptionalAwardPool();
    // Without the test of `limits`, a missing table row would give a limit of 0, and even an empty
    // pool would count as full.
    const bool isFull = limits && held.size() >= limits["AwardLimit"].integer();
    // With a DiscardLimit of 3, a player who has discarded twice may do so once more, and after
    // the third time the button is refused.
    const bool canDiscard = own()["DiscardTimes"].integer() < limits["DiscardLimit"].integer();
    sheet.status(text("IN_POOL"), amount(held.size()) + "/" + amount(limits["AwardLimit"]));
    sheet.paragraph(text("ABOUT_POOL"));
    // The place in the list is itself what the request sends, so the rows must keep the order of
    // the offer. Choosing closes the box.
    sheet.numberedRows(offered.size(), [=](int place) {
        return prizeRow(offered[place],
            {.label = common("CHOOSE"),
                .run = [place](Done done) { monopolyPoolMod().selectPoolAwardPort(place, done.thenClose()); },
                .refusal = isFull ? text("POOL_FULL") : ""});
    });
    if (held.size() > 0) sheet.heading(text("IN_POOL"));
    // Discarding leaves the box open, unlike choosing, so that the room it makes in a full pool
    // can be used at once.
    sheet.numberedRows(held.size(), [=](int place) {
        return prizeRow(
            held[place], {.label = text("DISCARD"),
                             .run = [place](Done done) { monopolyPoolMod().discardPoolAwardPort(place, done); },
                             .style = Action::danger,
                             .refusal = canDiscard ? "" : text("NO_DISCARDS")});
    });
    sheet.row(choosingRow());
    const auto forgo = [](Done done) { monopolyPoolMod().forgiveSelectAwardPool(done.thenClose()); };
    // Sets the mark for today in the local data and then declines this offer as well. The button
    // for it appears only when the pool is full.
    const auto forgoToday = [forgo](Done done) {
        crossMonopolyMod().setTodayMonopolyLocalData(MonopolyVisitMod::fullPoolMark, true);
        forgo(done);
    };
    if (isFull) sheet.button({text("NONE_TODAY"), forgoToday, Action::plain});
    sheet.button({text("TAKE_NONE"), forgo, Action::plain});
}

// Picks the one button that fits a call: help for a trap, the award for an own foe that has
// fallen, otherwise a fight. Traps are dealt with first because the health below concerns only
// fights.
Action answerTo(const Value& call) {
    const Value id = call["AffairId"];
    // The list is loaded again after an answered call, since that call may no longer stand as it
    // did, and the gains are shown from the reply.
    const auto rewarded = [](const Done& done) {
        return done.thenFetch().after([](const Value& reply) { showGains(reply); });
    };
    if (call["Type"] == MonopolyAllianceMod::trap)
        return {.label = shared("HELP"),
            .run = [=](Done done) { monopolyAffairMod().trapAllianceHelp(id, rewarded(done), done.thenFetch()); },
            .refusal = dailyEvent::whyNotNow(look()),
            .hasDot = true};
    const bool isOwn = isSameId(call["RoleGuid"], runtime().rid), lives = call["AffairContent"]["HP"].number() > 0;
    // An own foe at 0 HP ends here, so the FOE_FELL refusal further down can only meet the foe of
    // an ally.
    if (isOwn && !lives)
        return claimButton([=](Done done) { monopolyAffairMod().takeBattleAward(id, rewarded(done)); });
    // The type tells the server whose fight it is: ownFight for the player's own call, helping for
    // that of an ally.
    const auto attack = [id, type = isOwn ? MonopolyAffairMod::ownFight : MonopolyAffairMod::helping](Done done) {
        monopolyAffairMod().attackPveNpc(type, done.thenFetch().after(showFight), id, done.thenFetch());
    };
    // The dot marks only calls of allies, where help is wanted; an own fight goes without.
    return {.label = shared("FIGHT"),
        .run = attack,
        .style = Action::danger,
        .refusal = lives ? dailyEvent::whyNotNow(look()) : text("FOE_FELL"),
        .hasDot = !isOwn};
}

Row invitationRow(const Value& invitation) {
    // Makes the two buttons from one closure, with 0 for declining and 1 for accepting. Either
    // answer puts out the red dot of the invitation once the request is done.
    const auto answer = [id = invitation["AffairId"]](int isAdopt) {
        return [=](Done done) {
            monopolyAffairMod().handleInvitation(
                isAdopt, id, done.after([] { crossMonopolyMod().updateRedDotData("InviteRed", false); }));
        };
    };
    return {.icon = Icon::player(invitation),
        .title = invitation["NickName"].text(text("ALLY")),
        .detail = text("INVITES"),
        .actions = {{text("DECLINE"), answer(0), Action::plain}, {text("ACCEPT"), answer(1)}}};
}

std::string plightOf(const Value& call) {
    if (call["Type"] == MonopolyAllianceMod::trap) return text("IS_TRAPPED");
    const Value health = call["AffairContent"]["HP"];
    return health.number() > 0 ? text("HEALTH", {{"{num}", amount(health)}}) : text("FOE_FELL");
}

void showCalls(Sheet& sheet) {
    sheet.whenEmpty(shared("NO_CALLS"));
    // The invitation comes from the player's own data and not from the fetched report, so it gets
    // its row apart, above the calls, and only while it has an AffairId.
    if (const Value invitation = own()["SecretInvitation"]; invitation["AffairId"])
        sheet.row(invitationRow(invitation));
    sheet.rows(MonopolyAllianceMod::getBattleAndTrapReport(MonopolyAllianceMod::allCalls, sheet.fetched),
        [](const Value& call) {
            // A call bears its picture under HeadId, whereas the icon is given SmallHeadId, so a
            // small table carries it over.
            return Row{.icon = Icon::player({{"SmallHeadId", call["HeadId"]}}),
                .title = call["NickName"].text(),
                .detail = plightOf(call),
                .actions = {answerTo(call)}};
        });
}
}

void CrossMonopolyUi::selectMinimumRewardPopups() {
    dailyEvent::openAffairBox(look(), text("LAP_REWARD"), [](Sheet& sheet) {
        sheet.paragraph(text("CHOOSE_LAP_REWARD"));
        sheet.rows(getStartGridAwardByLap(1), lapRewardRow);
    });
}

void CrossMonopolyUi::poolAwardSelectView(const Value& affair) {
    // An offer is taken from AffairContent if it stands there, otherwise from ChoosePoolAward. The
    // box keeps its own copy of this handle for later showings.
    const Value offered = firstOf({affair["AffairContent"]["PoolAwardList"], affair["ChoosePoolAward"]});
    dailyEvent::openAffairBox(look(), text("POOL"), [offered](Sheet& sheet) { showPool(sheet, offered); });
}

void CrossMonopolyUi::createAllianceHelpBoxWindowView() {
    // Runs when the box loads its list. The dot for calls goes out only after the answer has come,
    // as the player then has the calls before him.
    const auto fetch = [](Done done) {
        monopolyAllianceMod().getAllianceHelpPort(done.after([] {
            crossMonopolyMod().updateRedDotData("AssistRed", false);
            // An invitation that has lapsed cannot be answered any more.
            crossMonopolyMod().updateRedDotData("InviteRed", bool(own()["SecretInvitation"]["AffairId"]));
        }));
    };
    // Holding the popups for as long as the box is open keeps the next event of the board from
    // appearing over it.
    openBox({.title = text("CALLS"),
        .tabs = {{.show = showCalls, .fetch = fetch}},
        .closeOn = {look().closeEvent},
        .holds = monopolyVisitMod().holdPopups()});
}

void CrossMonopolyUi::vitReceiveView(const Value& gifts) {
    dailyEvent::showVitalityGifts(
        look(), gifts, [](const Value& recordId, Done done) { monopolyDiceMod().getReceiveVitPort(recordId, done); });
}

void CrossMonopolyUi::createMonopolyRedPopups(const char* key, const Value& extra) {
    showGains(extra, {.title = text(key)});
}

void CrossMonopolyUi::getAwardInSecondDialogBox(const Value& awardList) {
    // Does nothing unless the local data say that the second view is open.
    if (crossMonopolyMod().local()["InSecondView"]) dailyEvent::showAwards(look(), {.awards = awardList});
}

void CrossMonopolyUi::createCrossMonopolyRankListBox(int rankType) { dailyEvent::showRankList(look(), rankType); }

DisplayPtr CrossMonopolyUi::createMaterialItem(const Value& materialType) {
    constexpr float side = 100;
    // The type picks the file by its number, so 3 gives material_product_3.png; without a type,
    // the picture of material 1 is used.
    return std::make_shared<Image>(
        "assets/unpack/cross_monopoly/material/material_product_" + std::to_string(materialType.integer(1)) + ".png",
        side, side);
}

DisplayPtr CrossMonopolyUi::createItemNumGroup(const Value& count) {
    return std::make_shared<Text>(numericConversion(count.integer()),
        TextStyle{.colour = Colour::onPicture, .isBold = true, .outline = Colour::outline});
}

SkyLantern::SkyLantern() { add<Image>("board_lantern"); }

// The glow is added last but sent to the back, so it shines from behind the lantern. It starts at
// alpha 0 to fade in over 300, and then stays lit.
void SkyLantern::playShine() {
    const auto shine = add<Image>("board_glow", 110.f, 110.f);
    shine->blendMode = Blend::add;
    shine->alpha = 0;
    shine->toBack();
    transition().to(shine, {.alpha = 1, .time = 300});
}
