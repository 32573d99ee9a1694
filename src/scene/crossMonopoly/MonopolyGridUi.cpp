/*
 * Puts up the box for the cell on which the token stands, and hands the player's choice to the
 * dice and affair modules. Cells whose gains are already given go straight to showGains or
 * tellGains; the others pass openCellBox a function that fills its sheet. A button's deed gets a
 * `Done`: passed on as it is, it leaves the box open for another turn, while thenClose() ends the
 * box and after() adds what follows the answer. Much of what a sheet shows is read from own()
 * while it is being filled, so only what must stay fixed for the life of a box is captured.
 */
#include "scene/crossMonopoly/MonopolyGridUi.h"

#include "enum/CROSS_MONOPOLY_ACTIVITY.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAffairMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyAllianceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyDiceMod.h"
#include "modules/expeditions/crossMonopoly/MonopolyVisitMod.h"
#include "modules/expeditions/crossMonopoly/tables.h"
#include "scene/crossMonopoly/look.h"
#include "scene/dailyEvent/boxes.h"
#include "scene/dailyEvent/pages.h"
#include "scene/page/price.h"
#include "scene/store/buyButton.h"
#include "tools/firstOf.h"
#include "value/lists.h"

using namespace CROSS_MONOPOLY_ACTIVITY::GRID_TYPE;
using namespace crossMonopoly;
using namespace page;

namespace {
using dailyEvent::shared;
using dailyEvent::showPrizes;

// The requests for help and the fetching of members depend on this; an empty AllianceId counts as
// no alliance.
bool hasAlliance() { return !own()["AllianceId"].text().empty(); }

// The token may have gone on from the gate. The score and coupons of such a reply are those of the next cell, whose own
// box tells of them.
Value gainsAtGate(const Value& reply) { return picked(reply, {"AwardList", "double"}); }

// Makes the deed for one way of leaving the gate. The plain claim goes through here too, with
// noInvestment, so all unpaid choices end alike: the box closes, then the gains of the gate alone
// are told.
Deed investing(InvestType type) {
    const auto tell = [](const Value& reply) { showGains(gainsAtGate(reply), {.title = cellName(STARTING)}); };
    return [=](Done done) { monopolyDiceMod().chooseStartingGridAward(type, done.thenClose().after(tell)); };
}

// The lap reward is offered on each lap, the two investments only where the tables have a record
// for this lap. The heading asks for a choice, so it is left out when the claim stands alone.
void showStart(Sheet& sheet) {
    const std::int64_t lap = own()["Laps"].integer();
    const Value forGold = getStartGridInvestCfgData(goldInvestment, lap),
                forMoney = getStartGridInvestCfgData(cashInvestment, lap);
    if (forGold || forMoney) sheet.heading(text("CHOOSE_ONE"));
    sheet.row({.title = text("LAP_REWARD"),
        .awards = getStartGridAwardCfgData(own()["LapAwardType"], lap),
        .actions = {claimButton(investing(noInvestment))}});
    if (forGold)
        sheet.row({.title = text("INVESTMENT"),
            .awards = forGold["AwardList"],
            .actions = {{.label = text("INVEST"),
                .run = investing(goldInvestment),
                .style = Action::danger,
                .cost = goldPrice(forGold["Amount"])}}});
    if (forMoney) {
        // A function and not a finished `Product`, so that the event id is read when the product
        // is asked for. The LapId goes with it to tell which lap's investment is being paid.
        const auto product = [forMoney] {
            return Product{paidInvestment, forMoney["Amount"], {crossMonopolyMod().eventId(), forMoney["LapId"]},
                text("INVESTMENT")};
        };
        // The hint of a higher price needs a positive count: 3 fills {num} with 3, while 0 leaves
        // the detail empty.
        const std::int64_t untilDearer = getInvestAmountAddRemainLaps(forMoney["Amount"], lap);
        // The lap is captured when the sheet is filled and compared with the present one. An offer
        // drawn on lap 4 therefore no longer holds once own() says 5, even if the event is still
        // running.
        const auto isAtGate = [lap] { return isRunning() && own()["Laps"].integer() == lap; };
        sheet.row({.title = text("INVESTMENT"),
            .detail = untilDearer > 0 ? text("DEARER_IN", {{"{num}", untilDearer}}) : "",
            .awards = forMoney["AwardList"],
            .actions = {store::buyButton({product, isAtGate, store::once})}});
    }
}

// A card that gave stamina tells the amount in place of its description; with an AddVit of 0 the
// description is shown. The title falls back on the name of the cell when the buff has none.
void showBuffDrawn(const Value& reply) {
    const Value buff = getTcCrossMonopolyPersonalBuff(reply["NewBuffId"]);
    const Value vitality = {{"{num}", amount(reply["AddVit"])}};
    showGains(
        reply, {.title = buff["Name"].text(cellName(BUFF)),
                   .text = reply["AddVit"].number() > 0 ? text("STAMINA_GAINED", vitality) : buff["Desc"].text()});
}

// Builds one gift for both uses of the box. When it is only shown, the button stays with its price
// or label but carries a refusal. Money gifts need the store's button and a `Product`; the others
// are bought with gold through the affair module.
Row giftRow(const Value& gift, bool isForSale) {
    constexpr int forMoney = 2;    // `GiftType`
    Row row{.title = getGiftName(gift["GiftId"]).text(cellName(GIFT)), .awards = gift["AwardList"]};
    const std::string refusal = isForSale ? "" : text("STOP_HERE");
    if (gift["GiftType"] == forMoney) {
        const auto product = [gift, name = row.title] {
            return Product{paidGift, gift["Amount"], {crossMonopolyMod().eventId(), gift["GiftId"]}, name};
        };
        row.actions = {isForSale ? store::buyButton({product, isRunning, store::once})
                                 : Action{.label = common("BUY"), .refusal = refusal}};
        return row;
    }
    // Only the id is captured. ending() closes the box once the purchase is answered and then
    // shows what the reply brought.
    const auto buy = [id = gift["GiftId"]](Done done) { monopolyAffairMod().goldBuyGiftPort(id, ending(done, GIFT)); };
    row.actions = {{.label = common("BUY"),
        .run = buy,
        .style = Action::danger,
        .refusal = refusal,
        .cost = goldPrice(gift["Amount"])}};
    return row;
}

// The answer opens this box again, or tells who has come: so it closes first. What waited behind it comes after the answer,
// which brings that anew.
void seeWhoCame(const Done& done) {
    // Closing the box lets go of its own hold on the popups. This second hold lives until the
    // function returns, so it bridges the gap between the closing and the event; without it a
    // waiting popup could come in between.
    const auto untilAsked = monopolyVisitMod().holdPopups();
    done.thenClose()();
    eventManager().dispatchEvent("monopoly_look_for_help");
}

// Once the end has passed, climbing out is the one button, and the early return leaves out the
// rest. Until then the sheet counts down and offers help or stamina.
void showTrap(Sheet& sheet, const Value& content) {
    const std::int64_t end = endOfTrap(content);
    if (hasPassed(end))
        return sheet.button(
            {text("CLIMB_OUT"), [](Done done) { monopolyAffairMod().exactTrapHelp(done.thenClose()); }});
    sheet.countdown(text("FREE_IN"), end);
    page::showVitality(sheet, dailyEvent::staminaOf(look()));
    // An earlier request takes precedence over a new one, so the two buttons do not appear
    // together. Asking passes `done` on unchanged and the box stays; climbing out and spending
    // stamina both close it.
    if (monopolyAffairMod().getTrapOldHelp()) sheet.button({text("SEE_WHO_CAME"), seeWhoCame, Action::plain});
    else if (hasAlliance())
        sheet.button({shared("ASK_HELP"), [](Done done) { monopolyAffairMod().trapAssistHelp(done); }, Action::plain});
    sheet.button({.label = text("SPEND_STAMINA"),
        .run = [](Done done) { monopolyAffairMod().trapUseVit(done.thenClose()); },
        .style = Action::danger,
        .refusal = whyTired(own()["Vit"])});
}

// The rows come from what enterSecretPlace fetched. Without an alliance nothing was fetched, and
// going alone is the only choice left.
void showEntrance(Sheet& sheet) {
    // Shared by the invitation and by going alone: whichever is answered, the box closes first and
    // then the event for the entrance is sent with 1.
    const auto entered = [](const Done& done) {
        return done.thenClose().after([] { eventManager().dispatchEvent("add_secret_entrance_build", 1); });
    };
    sheet.rows(sheet.fetched["MemberList"], [entered](const Value& member) {
        const Value id = member["RoleGuid"];
        const auto invite = [=](Done done) { monopolyAffairMod().inviteMemberToSecretEnter(id, entered(done)); };
        return Row{.icon = Icon::player(member),
            .title = member["NickName"].text(text("ALLY")),
            .actions = {{text("INVITE"), invite}}};
    });
    sheet.button({text("GO_ALONE"), [entered](Done done) { monopolyAffairMod().giveUpInviteMember(entered(done)); }});
}

// The HP in the reply decides whether the box stays. With 40 left plain `done` keeps it for
// another blow; with 0 it closes. showFight follows in both cases.
void attack(const Done& done) {
    monopolyAffairMod().attackPveNpc(MonopolyAffairMod::ownFight, [done](const Value& reply) {
        const bool lives = reply["AffairContent"]["HP"].number() > 0;
        (lives ? done : done.thenClose()).after(showFight)(reply);
    });
}

// A call that still stands would end with this one.
void callAllies(const Done& done) {
    // Made before the old call is looked up, so that the direct way and the confirmed question
    // share one deed, which closes the box and then says that help was asked.
    const Callback<> call = [called = done.thenClose()] {
        monopolyAffairMod().markPveNpc(called.after([] { Module::toast(shared("HELP_ASKED")); }));
    };
    const auto askFirst = [call](const Value& standingCall) {
        if (standingCall) question({.text = shared("REPLACE_CALL"), .confirm = call});
        else call();
    };
    // The first callback gets the standing call and asks before replacing it. The second one goes
    // on to the new call without a question.
    monopolyAffairMod().getOldMarkNpcData(askFirst, [call](const Value&) { call(); });
}

// The foe is fixed when the box opens, but its health is read from own() at each filling, so a
// sheet filled again after a blow can show what is left.
void showFoe(Sheet& sheet, const Value& npcId) {
    sheet.row({.icon = Icon::foe(getTcCrossMonopolyNpcForId(npcId)["Name"]),
        .title = getTcCrossMonopolyNpcForId(npcId)["Name"].text(cellName(BATTLE)),
        .detail = text("HEALTH", {{"{num}", amount(own()["AffairContent"]["HP"])}}),
        .awards = getKillNpcAward(npcId)["AwardList"]});
    sheet.button(
        {text("WALK_ON"), [](Done done) { monopolyAffairMod().giveUpPveNpc(done.thenClose()); }, Action::plain});
    if (hasAlliance()) sheet.button({shared("ASK_HELP"), callAllies, Action::plain});
    sheet.button(dailyEvent::fightButton(look(), attack));
}
}

// Items deserve a box of their own; score and coupons alone are told in a passing toast, which
// does not interrupt the walk.
void MonopolyGridUi::scoreGridPopups(const Value& affair) {
    if (affair["ItemAwardList"].size() > 0) return showGains(affair, {.title = cellName(SCORE)});
    tellGains(affair, cellName(SCORE));
}

void MonopolyGridUi::chestPlacePopups(const Value& affair) { showGains(affair, {.title = cellName(CHEST)}); }
void MonopolyGridUi::createRareAwardEffect(const Value& affair) { showGains(affair, {.title = text("RARE_FIND")}); }

// Tells of a stop at a building and spreads its new state. An affair without AffairType counts as
// building 1; one without BuildingLv changes no level, and its box takes the name of level 1 and
// has no text.
void MonopolyGridUi::buildPlaceLevelUpPopups(const Value& affair) {
    const Value id = firstOf({affair["AffairType"], 1}), level = affair["AffairContent"]["BuildingLv"];
    if (level) {
        // The level is stored before the event goes out, so that a listener which reads it finds
        // the new one. The event names cell and building: GridId 12 with building 3 ends in
        // "_12_3".
        monopolyAllianceMod().updateAllianceBuildLvData(id, level);
        eventManager().dispatchEvent("update_build_grid_decorate_" + own()["GridId"].text() + "_" + id.text());
    }
    // Asked for whether or not the level rose. The event waits for the answer, since its listeners
    // show the progress; the box of gains is not tied to it.
    monopolyAllianceMod().getProgressForMaterialProduct([id](const Value&) {
        eventManager().dispatchEvent("update_material_progress_and_count_in_grid_" + id.text(), Value::list({id}));
    });
    showGains(affair, {.title = getBuildingLvCfg(id, level.integer(1))["BuildingName"].text(cellName(BULID)),
                          .text = level ? text("BUILDING_LEVEL", {{"{num}", amount(level)}}) : ""});
}

void MonopolyGridUi::startingGridPopups(const Value&) {
    openCellBox(STARTING, showStart, {}, "clean_starting_grid_popups");
}

void MonopolyGridUi::buffGridPopups() {
    openCellBox(BUFF, [](Sheet& sheet) {
        sheet.button(
            {text("DRAW"), [](Done done) { monopolyDiceMod().chooseBuffCard(done.thenClose().after(showBuffDrawn)); }});
    });
}

// With `isCheck` the same gifts appear without the button to walk on, because there is no stop to
// end. The second closing event lets this box be shut apart from the event's others.
void MonopolyGridUi::getGiftPlacePopups(const Value& affair) {
    const auto show = [isForSale = !affair["isCheck"], gifts = getGiftGridCfg(affair["AffairType"])](Sheet& sheet) {
        sheet.rows(gifts, [isForSale](const Value& gift) { return giftRow(gift, isForSale); });
        if (isForSale)
            sheet.button({text("WALK_ON"), [](Done done) { monopolyAffairMod().forGiveGiftPort(done.thenClose()); },
                Action::plain});
    };
    openCellBox(GIFT, show, {}, "close_gift_view_for_recharge");
}

void MonopolyGridUi::enterTrapPlacePopups(const Value& affair) {
    openCellBox(TRAP, [content = affair["AffairContent"]](Sheet& sheet) { showTrap(sheet, content); });
}

void MonopolyGridUi::plotPlacePopups(const Value& affair) {
    const Value story = firstOf({affair["AffairContent"]["StoryId"], affair["AffairType"]});
    // A stage named by the affair wins; otherwise it is the one after the last that is recorded,
    // so 2 gives 3. It is worked out before the box opens, so that a later change of the record
    // cannot move text and prizes on to another stage.
    const std::int64_t stage = affair["AffairContent"]["StageId"].integer(getRoleStoryStage(story).integer() + 1);
    openCellBox(PLOT, [story, stage](Sheet& sheet) {
        sheet.paragraph(getStoryInfo(story, stage)["Desc"].text());
        showPrizes(sheet, getStoryAwardForStage(story, stage));
        sheet.button(claimButton([](Done done) { monopolyDiceMod().getPlotAward(ending(done, PLOT)); }));
    });
}

void MonopolyGridUi::enterSecretPlace(const Value&) {
    const auto fetchMembers = [](Done done) {
        // Without an alliance there is nobody to ask for, but `done` must still be called, or the
        // box would go on waiting for its members.
        if (hasAlliance()) monopolyAffairMod().getSecretInvitationMemberList(done);
        else done();
    };
    openCellBox(SECRET_ENTRANCE, showEntrance, fetchMembers);
}

void MonopolyGridUi::battlePlacePopups(const Value& affair) {
    openCellBox(BATTLE, [npcId = affair["AffairType"]](Sheet& sheet) { showFoe(sheet, npcId); });
}

// Only the awards and the doubling of the gate are shown, as in investing(). The text comes from
// `shown` with its {num} and {discount} filled in, and `closed` is handed to the box for its end.
void MonopolyGridUi::startingGridRedPopups(const Value& reply, const Value& shown, Callback<> closed) {
    const Value values = {{"{num}", amount(shown["num"])}, {"{discount}", amount(shown["discount"])}};
    showGains(gainsAtGate(reply),
        {.title = text("INVESTMENT"), .text = filled(shown["strs"], values), .closed = std::move(closed)});
}

// There is no reply to draw awards from, so this goes to dailyEvent directly and not through
// showGains.
void MonopolyGridUi::turnsUpgradeDialog() {
    dailyEvent::showAwards(
        look(), {.title = cellName(STARTING), .text = text("LAPS_DONE", {{"{num}", amount(own()["Laps"])}})});
}

// The stamina for the alliance is told only when it is above 0. showGains may still add a line
// about doubling to an empty text.
void MonopolyGridUi::giftGridRedPopups(const Value& reply, Callback<> closed) {
    const Value vitality = reply["AllianceAwardVit"];
    showGains(reply, {.title = cellName(GIFT),
                         .text = vitality.number() > 0 ? text("ALLIANCE_GAINS", {{"{num}", amount(vitality)}}) : "",
                         .closed = std::move(closed)});
}

// The name is under `nickName` here, unlike the `NickName` of the members in showEntrance; a
// helper without one is called an ally.
void MonopolyGridUi::getPlayerAssistToTrap(const Value& helper) {
    dailyEvent::showAwards(look(),
        {.title = cellName(TRAP), .text = text("PULLED_OUT", {{"{name}", helper["nickName"].text(text("ALLY"))}})});
}
