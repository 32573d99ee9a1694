// The couple's own feast, those of others, and the room in which one is held.
#include "enum/CHAT.h"
#include "modules/social/love/LoveFeastMod.h"
#include "modules/social/love/LoveFeastRoomMod.h"
#include "modules/social/love/LoveRedDotMod.h"
#include "modules/social/love/LoveTables.h"
#include "modules/social/love/entries.h"
#include "scene/chat/ChatDialog.h"
#include "scene/love/loveUi.h"
#include "scene/page/boxes.h"
#include "scene/page/pageTurner.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/store/buyButton.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/successors.h"

using namespace page;

namespace loveUi {
namespace {
std::string feastName(const Value& level) {
    return loveTables().getTcCrossCoupleFeast(level)["FeastName"].text(text("FEAST"));
}

// A feast without a start, or whose level has no duration, does not count as over. One that began
// at 12:00:00 with a duration of 3600 ends at 13:00:00.
bool isOver(const Value& level, const Value& startTime) {
    const std::int64_t duration = loveTables().getTcCrossCoupleFeast(level)["Duration"].integer();
    return startTime && duration > 0 && hasPassed(dateToSec(startTime) + duration);
}

// The room

struct Room {
    // What a room needs in order to be drawn again, captured by value. Whether it is closed is
    // worked out on each call, so a room that is left open turns closed by itself at the next
    // drawing.
    Value feastId, level, startTime;

    bool isClosed() const { return isOver(level, startTime); }
    std::string refusal() const { return isClosed() ? text("FEAST_OVER") : ""; }
};

Row giftRow(const Room& room, const Value& gift) {
    const Value feastId = room.feastId;
    const Value id = gift["GiftId"];
    const std::string name = gift["Name"].text();
    const Action give{.label = text("GIVE"),
        .run = [=](const Done& done) { loveFeastRoomMod().askGiftFeast(feastId, id, done); },
        .refusal = room.refusal()};
    const Product product{"31", gift["Amount"], {feastId, id}, name};
    // Handed over as a function, so that it can be asked again at the moment of buying, when the
    // feast may have ended since the row was drawn. The refusal above is fixed with the row.
    const auto isGoingOn = [room] { return !room.isClosed(); };
    return {.icon = Icon::named(name),
        .title = name,
        .detail = text("GIFTS_GIVEN", {{"{own}", amount(loveFeastRoomMod().getGiveGiftStat(id))},
                                          {"{all}", amount(loveFeastRoomMod().getAllGiveGiftStat(id))}}),
        .actions = {gift["Amount"].number() > 0 ? store::buyButton({product, isGoingOn})
                                                : priced(give, Value::list({gift["Cost"]}))}};
}

Row giverRow(const Value& record) {
    const Value gift = loveTables().getTcCrossCoupleFeastById(record[love::gift::giftId]);
    return {.title = record[love::gift::nickName].text(common("NAMELESS")),
        .note = text("GAVE", {{"{num}", amount(record[love::gift::count])}, {"{name}", gift["Name"].text()}})};
}

// Each channel once.
void invite(const Done& done) {
    // Channels that are not open are left out; one that was already used stays in the list, with
    // the reason why it cannot be chosen again.
    const Value channels =
        filter(Value::list({CHAT::WORLD, CHAT::ALLIANCE, CHAT::ALLIES, CHAT::WHOLE_AREA}), chatDialog::isOpen);
    const auto channelCell = [](const Value& channel) {
        return Cell{.icon = Icon::picture("glyph_chat"), .label = chatDialog::channelName(channel)};
    };
    const auto whyNot = [](const Value& channel) {
        return loveFeastMod().getShareDict()[channel] ? text("SHARED") : "";
    };
    pickOne(
        {.title = text("SHARE"), .among = channels, .refusalOf = whyNot}, channelCell, [done](const Value& channel) {
            loveFeastMod().askShareFeast(Value::list({channel}), done.after([] { Module::toast(text("SHARED")); }));
        });
}

void showFeastRoom(Sheet& sheet, const Room& room, const std::string& lastWords) {
    const Value feastId = room.feastId;
    const Value given = loveFeastRoomMod().getCelebrateData();
    sheet.status(text("HEAT"), amount(loveFeastRoomMod().getHeatValue()));
    if (!lastWords.empty()) sheet.status(lastWords);
    sheet.rows(loveTables().getTcCrossCoupleFeastData(), [room](const Value& gift) { return giftRow(room, gift); });
    if (given.size() > 0) sheet.heading(text("GUESTS"));
    sheet.rows(given, giverRow);
    // The button belongs to the couple whose feast this is; for guests it is left out, not
    // refused.
    if (isSameId(feastId, loveFeastMod().getFeastRecord()["FeastId"]))
        sheet.button({.label = text("SHARE"), .run = invite, .style = Action::plain, .refusal = room.refusal()});
    const auto congratulate = [feastId](const Done& done) {
        loveFeastRoomMod().askCongratsFeast(feastId, withAwardBox(done));
    };
    sheet.button({.label = text("CONGRATULATE"), .run = congratulate, .refusal = room.refusal()});
}

// Another feast's gift may have been paid for long ago.
void takeBoughtGift(const Value& feastId, const Value& bought) {
    if (isAnother(bought["FeastId"], feastId)) return;
    loveFeastRoomMod().updateGiveGiftStat(bought["GiftId"], 1);
    loveFeastRoomMod().updateHeatValue(bought["HeatValue"]);
}

void openRoom(const Room& room) {
    const auto lastWords = std::make_shared<std::string>();
    // Takes one line a second from the module. When there is none, the last one stays, since
    // nothing overwrites it. The text is shared with the tab, which reads it on each drawing.
    const auto readOn = [lastWords] {
        if (const Value line = loveFeastRoomMod().getNextFeastCelebrateChatData())
            *lastWords = text("CONGRATULATES", {{"{name}", line["NickName"].text(common("NAMELESS"))}});
    };
    // The heat event redraws the room. The gift event brings a purchase to takeBoughtGift, which
    // needs the id of this feast to know whether the gift belongs here.
    open({.title = feastName(room.level),
        .tabs = {{.show = [=](Sheet& sheet) { showFeastRoom(sheet, room, *lastWords); }}},
        .refreshOn = {"update_love_feast_heat_dialog"},
        .hears = {{"update_love_feast_gift_success",
            [id = room.feastId](const Value& bought) { takeBoughtGift(id, bought); }}},
        .eachSecond = readOn});
}

// The room opens from the reply, so its sheet is not drawn before the request to enter has been
// answered.
Action enterButton(const Room& room) {
    return {common("ENTER"),
        [=](const Done& done) { loveFeastRoomMod().askEnterFeast(room.feastId, done.after([=] { openRoom(room); })); }};
}

// The tab

Action buttonFor(const Value& level) {
    using namespace loveCfg::HOLD_FEAT_STATUS;
    const LoveFeastMod::Offer offer = loveFeastMod().getFeastStatus(level);
    const Value id = offer.feastId;
    // One request both proposes and accepts: with FeastCfgId it proposes a feast of a level, with
    // FeastId it agrees to the one that waits.
    const auto holding = [](const Value& params) {
        return [params](const Done& done) { loveFeastMod().askHoldFeast(params, done); };
    };
    switch (offer.state) {
    case ENTER: return enterButton({id, level, loveFeastMod().getMyFeastCreateTime()});
    case SETTLEMENT:
        return {text("SETTLE"),
            [=](const Done& done) { loveFeastMod().askSettlementFeast(id, withAwardBox(done, "GiftAwardList")); }};
    case AGREE: return {text("ACCEPT"), holding({{"FeastId", id}})};
    case CANCEL:
        return {text("WITHDRAW"), [id](const Done& done) { loveFeastMod().askCancelFeast(id, done); }, Action::plain};
    // Leaves the switch for the button below, the one here that has a price.
    case HOLD: break;
    }
    return priced({text("HOLD"), holding({{"FeastCfgId", level}})},
        Value::list({loveTables().getTcCrossCoupleFeast(level)["Cost"]}));
}

Row levelRow(const Value& level) {
    using namespace loveCfg::HOLD_FEAT_STATUS;
    // The same status from which buttonFor picks the button, so that the detail and the button
    // agree. States other than these two get no detail.
    const auto state = loveFeastMod().getFeastStatus(level).state;
    return {.icon = Icon::picture("glyph_wine"),
        .title = feastName(level),
        .detail = state == AGREE    ? text("PARTNER_WAITS")
                  : state == CANCEL ? text("WAITS_FOR_PARTNER")
                                    : "",
        .actions = {buttonFor(level)}};
}

void showOwnFeast(Sheet& sheet) {
    const LoveFeastMod& feasts = loveFeastMod();
    const Value own = feasts.getFeastRecord();
    // A feast that is open or waits to be settled hides the levels to choose from, so a second one
    // cannot be started from here. If neither branch applies, nothing is drawn, not even the
    // heading.
    if (own["FeastStatus"] == loveCfg::FEAT_STATUS::OPEN || LoveFeastMod::awaitsSettlement(own)) {
        sheet.heading(text("OUR_FEAST"));
        sheet.row(levelRow(feasts.getCurFeastCfgId()));
    } else if (feasts.getIsMyFeast() && feasts.getIsCanHoldFeast()) {
        sheet.heading(text("OUR_FEAST"));
        // The number of the row serves as the level, so the levels must run from 1 without gaps.
        sheet.numberedRows(loveTables().table("TcCrossCoupleFeast").length(), levelRow);
    }
}

Row listedRow(const Value& feast) {
    return {.icon = Icon::picture("glyph_rings"),
        .title = text("PAIR", {{"{first}", feast["FirstRoleNickName"].text(common("NAMELESS"))},
                                  {"{second}", feast["SecondRoleNickName"].text(common("NAMELESS"))}}),
        .detail = feastName(feast["FeastCfgId"]),
        .actions = {enterButton({feast["FeastId"], feast["FeastCfgId"], feast["StartTime"]})}};
}
}

// Uses the rule by which a room closes, so that the couple's own feast ends at the same moment
// here and there. A feast that is not open is left alone.
void endFeastInTime() {
    const Value feast = loveFeastMod().getFeastRecord();
    if (feast["FeastStatus"] == loveCfg::FEAT_STATUS::OPEN &&
        isOver(feast["FeastCfgId"], loveFeastMod().getMyFeastCreateTime()))
        loveFeastMod().updateFeastStatus();
}

Tab feastsTab() {
    const auto number = std::make_shared<int>(1);
    const auto host = std::make_shared<Value>(), isOfFriends = std::make_shared<Value>();
    // A filter in force, be it friends or a host, is cleared by a press; with none in force the
    // friends' feasts are chosen. The page returns to 1, since its number belongs to the former
    // list.
    const auto switchHosts = [=](const Done& done) {
        const Value friends = *isOfFriends || *host ? Value() : Value(1);
        done.thenFetchWith(number, 1).thenFetchWith(isOfFriends, friends).thenFetchWith(host, {})();
    };
    const auto show = [=](Sheet& sheet) {
        const Value listed = sheet.fetched["IssueFeastList"];
        sheet.whenEmpty(text("NO_FEASTS"));
        showOwnFeast(sheet);
        if (listed.size() > 0) sheet.heading(text("OPEN_FEASTS"));
        sheet.rows(listed, listedRow);
        showPageTurner(sheet, number, listed.size() > 0);
        sheet.button({text(*isOfFriends || *host ? "ALL_FEASTS" : "FRIENDS_FEASTS"), switchHosts, Action::plain});
        offerSearch(sheet, number, host);
    };
    const auto fetch = [=](const Done& done) {
        // A host who is sought goes before the friends' filter; the two are not sent together.
        const Value filters = *host ? Value{{"onlyServiceId", *host}} : Value{{"IsAssociated", *isOfFriends}};
        const auto list = [=] { loveFeastMod().askFeastList(*number, filters, done); };
        // A single player has no own feast to wait for, so the list is asked for at once. For the
        // married the own feast comes first and the list follows from its reply; done goes with
        // the list, so both are there when the tab is drawn.
        if (isSingle()) return list();
        loveRedDotMod().setFeastHoldRedDot();
        loveFeastMod().askMyFeastInfo(list);
    };
    const auto hasDot = [] { return loveRedDotMod().getLoveFeastRedDot(); };
    return {.label = text("FEASTS"), .show = show, .fetch = fetch, .hasDot = hasDot};
}
}
