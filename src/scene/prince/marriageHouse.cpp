/*
 * Lets an heir marry: it shows the candidates other players have announced, sends a marriage or a
 * proposal, and supplies the row, the price and the deed that other marriage tabs use too. The
 * house is one box whose fetch and refresh button write the candidates into a shared list, from
 * which the box is drawn. A proposal instead starts with a typed player id, goes through a search
 * and ends in a box to confirm. Whether all servers take part is fixed when the house opens and
 * passed to each request.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMarryMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/prince/heirTabs.h"
#include "ui/Face.h"

using namespace page;
using namespace heirTabs;

Row heirTabs::marriageRow(const Value& heir) {
    // Without a title the name is used, or boy or girl if that is missing too; without a name the
    // title stands alone; with both, the title comes first.
    const std::string title = princeMod().getPrinceTitle(heir), name = heir["Name"].text();
    return {.icon = Icon::picture(faceOfHeir(heir).head()),
        .title = title.empty()  ? nameOf(heir)
                 : name.empty() ? title
                                : title + " " + name,
        .detail = strengthOf(heir)};
}

// The kind of gift depends on the heir and the market; one is taken.
Action heirTabs::withGift(const Action& action, const Value& heir, bool isCross) {
    return priced(action, ITEMTYPE::PRINCESEEKMATE, PrinceMarryMod::judgeMarryNeedItemId(heir, isCross), 1);
}

Deed heirTabs::marrying(const Value& heir, const Value& mate, int marryType, bool isCross) {
    // Everything is captured by copy, since the reply comes after the references to heir and mate
    // may have ended.
    const auto tell = [=] { notice({.text = text("WEDDED", {{"{name}", nameOf(heir)}, {"{mate}", nameOf(mate)}})}); };
    return [=](const Done& done) {
        // Success tells of the wedding and then closes the box; the refresh listener closes it
        // without a word.
        princeMarryMod().marriage({.princeData = heir,
            .mateData = mate,
            .marryType = marryType,
            .listener = done.after(tell).thenClose(),
            .refreshListener = done.thenClose(),
            .crossMarry = isCross});
    };
}

namespace {
// Sending costs the same gift as marrying at once, so the price is shown on the button before the
// player agrees.
void confirmProposal(const Value& heir, const Value& player, bool isCross) {
    const auto send = [=](const Done& done) {
        princeMarryMod().requestMarry(player, heir, done.thenClose(), {}, isCross);
    };
    choiceBox({.title = text("PROPOSE"),
        .text = text("PROPOSE_QUESTION", {{"{name}", nameOf(heir)}}),
        .rows = {{.icon = Icon::player(player),
            .title = player["NickName"].text(common("NAMELESS")),
            .actions = {withGift({common("SEND"), send}, heir, isCross)}}}});
}

Input proposing(const Value& heir, bool isCross) {
    // The search only finds the player. Nothing is proposed until the box opened by its reply is
    // confirmed.
    const auto search = [=](const std::string& typed, const Done& done) {
        princeMarryMod().searchPlayer(Value(typed).integer(), isCross,
            done.after([=](const Value& player) { confirmProposal(heir, player, isCross); }));
    };
    return {.placeholder = text("PLAYER_ID"), .label = text("PROPOSE"), .send = search};
}
}

void heirTabs::openMarriageHouse(const Value& heir, bool isCross) {
    // Shared by the requests, which replace the content, and the drawing, which reads it; it is
    // empty until the first reply.
    const auto mates = std::make_shared<Value>();
    // Makes a deed from either request of the module, entering the house or refreshing it, as both
    // take the same arguments and answer with a MateList.
    const auto asked = [=](void (PrinceMarryMod::*ask)(const Value&, Reply, bool)) {
        return [=](const Done& done) {
            (princeMarryMod().*ask)(
                heir["Id"], done.after([mates](const Value& reply) { *mates = reply["MateList"]; }), isCross);
        };
    };
    // The refresh deed is made once here and copied into the button at each drawing.
    const auto show = [=, refresh = asked(&PrinceMarryMod::refreshMarryHouse)](Sheet& sheet) {
        sheet.whenEmpty(text("NO_MATES"));
        sheet.rows(*mates, [=](const Value& mate) {
            Row row = marriageRow(mate);
            row.note = mate["NickName"].text();
            // Candidates in the house were offered to everybody, hence toAll; the gift is chosen
            // for the player's own heir, not for the mate.
            row.actions = {withGift({text("MARRY"), marrying(heir, mate, toAll, isCross)}, heir, isCross)};
            return row;
        });
        // The price has its own key for each market, so it must follow isCross as the request
        // does.
        sheet.button(withPrice({.label = text("REFRESH"), .run = refresh, .style = Action::plain},
            priceOf(isCross ? PrinceMarryMod::seekOtherMatesAcross : PrinceMarryMod::seekOtherMates)));
        sheet.input(proposing(heir, isCross));
    };
    openBox(
        {.title = text("MARRIAGE_HOUSE"), .tabs = {{.show = show, .fetch = asked(&PrinceMarryMod::intoMarryHouse)}}});
}
