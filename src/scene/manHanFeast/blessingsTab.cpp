// The blessings of the feast, which friends and allies give each other. One may change the portrait of who receives it.
#include "enum/ITEMTYPE.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/player/item/ItemUseMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/manHanFeast/feastShared.h"
#include "scene/manHanFeast/feastTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/price.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace page;

namespace feastScreens {
namespace {
// The item id of the blessing, used for the requests, for the count of what the player holds and
// for the price of one on each button.
constexpr int blessing = 1;    // an ITEM_INTERACTION

// Ties a list in the reply to the way it is shown and answered: status names the field that marks
// a player's row as done when it is not 0, heading is the key of a text, and useType goes back to
// the server with the blessing.
struct Circle {    // of players who can be blessed
    const char *list, *status, *heading;
    int useType;
};
constexpr Circle friends{"FriendList", "friend_status", "FRIENDS", 1},
    allies{"AllianceMemberList", "member_status", "ALLIES", 2};

// The fields that both requests share, asking for the receivers and giving the blessing.
Value blessingOf(const Feast& game) {
    return {{"ItemId", blessing}, {"ActivityType", game.getActivityType()}, {"ActivityId", game.eventId()}};
}

// A single request with ListType 0 fills both lists, so showBlessings can compare friends with
// allies.
void fetchReceivers(const Feast& game, const Done& done) {
    constexpr int everybody = 0;
    const Value asked = blessingOf(game);
    asked.set("ListType", everybody);
    itemUseMod().interactionItemTargetList(asked, done);
}

void bless(const Feast& game, const Value& receiver, int useType, const Done& done) {
    constexpr int byChance = 0;    // the server chooses the portrait, if it gives one
    const Value given = blessingOf(game), name = receiver["NickName"];
    given.merge({{"ReceiveRid", receiver["Rid"]}, {"UseType", useType}, {"ChooseId", byChance}});
    // The name is captured by value because the reply comes after this function has returned.
    // Status 0 is told as a new blessing, every other status as one given before.
    itemUseMod().useinteractionItem(given, done.thenFetch().after([name](const Value& reply) {
        const bool isGiven = reply["Status"].integer() == 0;
        Module::toast(text(isGiven ? "BLESSED" : "BLESSED_BEFORE", {{"{name}", name}}));
    }));
}

void showCircle(Sheet& sheet, const Feast& game, const Circle& circle, const Value& players) {
    // An empty circle leaves out its heading as well.
    if (players.size() == 0) return;
    sheet.heading(text(circle.heading));
    sheet.rows(players, [&game, &circle](const Value& player) {
        // Keeps the player by value for a later press. The circle may stay a reference because it
        // is one of the constants above.
        const auto give = [&game, &circle, player](const Done& done) { bless(game, player, circle.useType, done); };
        return Row{.icon = Icon::player(player),
            .title = player["NickName"].text(common("NAMELESS")),
            .actions = {priced({.label = text("BLESS"), .run = give}, ITEMTYPE::ITEM_INTERACTION, blessing, 1)},
            .isDone = player[circle.status].integer() != 0};
    });
}

void offerFormerPortrait(Sheet& sheet) {
    const Value ofBlessing = crossManHanFeastMod().getManhanInteractionItem()["SmallHeadId"];
    // The way back is offered only while the player wears the very portrait that belongs to the
    // blessing item.
    if (!ofBlessing || !isSameId(roleMod().getRoleInfo("SmallHeadId"), ofBlessing)) return;
    sheet.button({.label = text("RESTORE"),
        .run = [ofBlessing](const Done& done) { itemUseMod().reductionItem(ofBlessing, done); },
        .style = Action::plain,
        .question = text("ASK_RESTORE")});
}

void showBlessings(Sheet& sheet, Feast& game) {
    const Value known = tableOr(sheet.fetched[friends.list]);
    // An ally who is also a friend stays among the friends only. With friends 7 and 9 and allies 9
    // and 12, just 12 is left here.
    const Value others = filter(tableOr(sheet.fetched[allies.list]),
        [known](const Value& ally) { return !findById(known, "Rid", ally["Rid"]); });
    sheet.holding(ITEMTYPE::ITEM_INTERACTION, blessing);
    sheet.whenEmpty(text("NOBODY_TO_BLESS"));
    showCircle(sheet, game, friends, known);
    showCircle(sheet, game, allies, others);
    offerFormerPortrait(sheet);
    sheet.button(boxButton(text("RECEIVED"), receivedBlessingsBox(game)));
}
}

// The four parts are the title, the drawing, the fetch and the red dot. They hold game by
// reference, so it must outlive the tab.
Tab blessingsTab(Feast& game) {
    return {text("BLESSINGS"), [&game](Sheet& sheet) { showBlessings(sheet, game); },
        [&game](const Done& done) { fetchReceivers(game, done); }, [&game] { return game.hasNewBlessing(); }};
}
}
