/*
 * Sells chat bubbles for an exchange item and lets the player give spare ones to friends or
 * allies. A bubble's row leads to a box with two lists of receivers, each fetched page by page,
 * and choosing a player sends the gift and closes the box. A further button fetches the history of
 * gifts. Purchases and gifts run through the rate module, which also supplies the counts that the
 * rows show.
 */
#include "modules/expeditions/crossPatrol/CrossPatrolRateMod.h"
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/player/role/BubbleMod.h"
#include "scene/crossPatrol/patrolTabs.h"
#include "scene/page/pageTurner.h"
#include "scene/page/price.h"
#include "tools/time.h"

using namespace page;

namespace patrolPage {
namespace {
enum Target { friends = 1, allies };

std::string nameOf(const Value& bubble) { return bubble["Name"].text(text("BUBBLE")); }

// Builds one list of receivers. The target decides three things together: the field read from the
// reply, the label, and the list that is requested.
Tab receiversTab(const Value& productId, Target target) {
    constexpr int pageSize = 10;
    const char* list = target == friends ? "FriendList" : "AlliesMemberList";
    // Shared by the fetch and the page turner, so that turning the page changes the number the
    // next fetch sends. A plain int would be copied into each lambda and they would drift apart.
    // Both tabs of a box have their own.
    const auto number = std::make_shared<int>(1);
    const auto rowOf = [productId](const Value& player) {
        const auto give = [productId, player](Done done) {
            crossPatrolRateMod().requestSendAppraiseAward(
                {productId, player["Rid"], player["ServerId"]}, done.thenClose());
        };
        return Row{.icon = Icon::player(player),
            .title = player["NickName"].text(common("NAMELESS")),
            .actions = {{text("GIVE"), give}}};
    };
    const auto show = [list, number, rowOf](Sheet& sheet) {
        const Value players = sheet.fetched[list];
        sheet.rows(players, rowOf);
        // A full page of 10 is taken to mean that more may follow, while 7 players mark the last
        // page.
        showPageTurner(sheet, number, players.size() >= pageSize);
    };
    return {.label = text(target == friends ? "FRIENDS" : "ALLIES"),
        .show = show,
        .fetch = [target, number](Done done) { crossPatrolRateMod().requestSendList(target, *number, done); }};
}

// Joins a product of the shop with the bubble it sells. The product's id is what purchases and
// gifts are requested by, while the bubble gives the name and the effect.
Row bubbleRow(const Value& entry) {
    const CrossPatrolRateMod& rate = crossPatrolRateMod();
    const Value product = entry["shopCfg"], bubble = entry["bubbleCfg"], id = product["ProductId"];
    const std::int64_t bought = rate.getBubbleAwardExchangeStatus(id)["BuyNum"].integer(),
                       spare = rate.getCanSendTime(id);
    const Value price = product["Cost"][1];
    // The module judges the purchase from the product, the bubble and how many of the price's item
    // the player holds; price[2] is that item's id.
    const bool canBuy = rate.isCanExchangeBubble(product, bubble, rate.getCrossPatrolItemActivityCount(price[2]));
    const auto buy = [id](Done done) { crossPatrolRateMod().requestExchangeAppraiseAward(id, done); };
    Row row{.icon = Icon::item(product["AwardList"][1]),
        .title = nameOf(bubble),
        .progress = {bought, product["BuyLimit"].integer()},
        .detail = bubble["EffectDesc"].text(),
        .actions = {{.label = common("BUY"), .run = buy, .refusal = canBuy ? "" : text("NO_BUBBLE"), .cost = price}}};
    const auto give = [id, bubble] {
        openBox({.title = nameOf(bubble), .tabs = {receiversTab(id, friends), receiversTab(id, allies)}});
    };
    // Giving is offered only while at least one bubble can be sent, so a row without spares has
    // just the buy button.
    if (spare > 0) row.actions.push_back({text("GIVE"), give, Action::plain});
    return row;
}

void showHistory(Sheet& sheet) {
    sheet.rows(sheet.fetched, [](const Value& gift) {
        return Row{.icon = Icon::player(gift),
            .title = gift["NickName"].text(common("NAMELESS")),
            .detail = nameOf(CrossPatrolRateMod::getCrossPatrolBubbleCfg(gift["BubbleId"])),
            .note = dateToString2(gift["GiveTime"], DateForm::dateAndTime)};
    });
}
}

// The tab has no label, because it is opened as a box of its own from a button that brings the
// title.
Tab bubblesTab() {
    const auto show = [](Sheet& sheet) {
        const Value currency = crossPatrol::getCrossPatrolConstantValue("EXCHANGE_ITEM");
        sheet.holding(currency[1], currency[2], crossPatrolMod().itemsId());
        sheet.rows(CrossPatrolRateMod::getPatrolRateShopCfg(), bubbleRow);
        sheet.button(boxButton(text("GIVEN"),
            {.show = showHistory, .fetch = [](Done done) { crossPatrolRateMod().requestGiveHistoryList(done); }}));
    };
    return {.show = show, .hasDot = [] { return crossPatrolRateMod().getRateShopRedStatus(); }};
}
}
