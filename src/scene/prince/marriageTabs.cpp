#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMarryMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "scene/page/boxes.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "scene/prince/heirTabs.h"
#include "tools/time.h"

using namespace page;
using namespace heirTabs;

namespace {
constexpr int toAll = 1, toOnePlayer = 2;    // how an heir is offered: a `MarryType` and a `CancelType`

Action withGift(const Action& action, const Value& heir) {
    return priced(action, ITEMTYPE::PRINCESEEKMATE, PrinceMarryMod::judgeMarryNeedItemId(heir, false), 1);
}

Row rowOf(const Value& heir) {
    const std::string title = princeMod().getPrinceTitle(heir);
    return {.icon = Icon::picture("glyph_child"),
        .title = title.empty() ? nameOf(heir) : title + " " + nameOf(heir),
        .detail = strengthOf(heir)};
}

void showPages(Sheet& sheet, Row (*row)(const Value&), Deed more) {
    sheet.rows(sheet.fetched["list"], row);
    if (sheet.fetched["page"] != "noMore") sheet.button({.label = word("MORE"), .run = more, .style = Action::plain});
}

// The player's heirs who look for a mate

bool isSet(const Value& time) { return momentOf(time) > dateToSec("2010-01-01 00:00:00"); }

void confirmProposal(const Value& heir, const Value& player) {
    const auto send = [=](const Done& done) { princeMarryMod().requestMarry(player, heir, done.thenClose()); };
    choiceBox({.title = word("PROPOSE"),
        .text = word("PROPOSE_QUESTION", {{"{name}", nameOf(heir)}}),
        .rows = {{.icon = Icon::player(player),
            .title = player["NickName"].text(common("NAMELESS")),
            .actions = {withGift({common("SEND"), send}, heir)}}}});
}

void propose(const Value& heir, const Done& done) {
    pickText({.title = word("PROPOSE"), .text = word("PLAYER_ID")}, [=](const std::string& typed) {
        princeMarryMod().searchPlayer(
            Value(typed).integer(), false, done.after([heir](const Value& player) { confirmProposal(heir, player); }));
    });
}

Row unmarriedRow(const Value& heir) {
    Row row = rowOf(heir);
    const bool hasProposed = isSet(heir["AskSeekTime"]);
    if (hasProposed || isSet(heir["SeekTime"])) {
        const auto withdraw = [heir, kind = hasProposed ? toOnePlayer : toAll](const Done& done) {
            princeMarryMod().cancelMarray({heir, kind, done.thenFetch()});
        };
        row.detail +=
            " " + (hasProposed ? word("PROPOSED_TO", {{"{player}", heir["MateNickName"].text()}}) : word("ANNOUNCED"));
        row.actions = {{.label = word("WITHDRAW"), .run = withdraw, .style = Action::plain}};
        return row;
    }
    const auto announce = [heir](const Done& done) { princeMarryMod().recruitMarry(heir, done.thenFetch()); };
    row.actions = {withGift({word("PROPOSE"), [heir](const Done& done) { propose(heir, done); }}, heir),
        withGift({word("ANNOUNCE"), announce}, heir)};
    return row;
}

// What other players propose

Row matchRow(const Value& heir, const Value& mate) {
    const auto tell = [=] { notice({.text = word("WEDDED", {{"{name}", nameOf(heir)}, {"{mate}", nameOf(mate)}})}); };
    const auto wed = [=](const Done& done) {
        princeMarryMod().marriage({.princeData = heir,
            .mateData = mate,
            .marryType = toOnePlayer,
            .listener = done.after(tell).thenClose(),
            .refreshListener = done.thenClose()});
    };
    Row row = rowOf(heir);
    row.actions = {withGift({word("MARRY"), wed}, heir)};
    return row;
}

void accept(const Value& mate, const Done& done) {
    const auto choose = [mate](const Value& heirs) {
        const auto show = [=](Sheet& sheet) {
            sheet.whenEmpty(word("NO_MATCH"));
            sheet.rows(heirs, [mate](const Value& heir) { return matchRow(heir, mate); });
        };
        openBox({word("CHOOSE_HEIR"), {{.show = show}}});
    };
    princeMarryMod().getFitPrinceList(
        {.mateId = mate["Id"], .listener = done.after(choose), .errorListener = done.thenFetch()});
}

Row proposalRow(const Value& mate) {
    const auto decline = [id = mate["Id"]](
                             const Done& done) { princeMarryMod().refusedMarray(id, false, done.thenFetch()); };
    Row row = rowOf(mate);
    row.note = mate["NickName"].text();
    row.actions = {{.label = word("DECLINE"), .run = decline, .style = Action::plain},
        {word("ACCEPT"), [mate](const Done& done) { accept(mate, done); }}};
    return row;
}

Row coupleRow(const Value& heir) {
    Row row = rowOf(heir);
    row.icon = Icon::picture("glyph_rings");
    if (const Value mate = heir["MateName"]) row.detail += " " + word("MARRIED_TO", {{"{mate}", mate.text()}});
    row.note = heir["MateNickName"].text();
    return row;
}
}

Tab heirTabs::unmarried() {
    return {.label = word("UNMARRIED"),
        .show =
            [](Sheet& sheet) {
                if (const Value first = sheet.fetched["list"][1])
                    sheet.holding(ITEMTYPE::PRINCESEEKMATE, PrinceMarryMod::judgeMarryNeedItemId(first, false));
                sheet.whenEmpty(word("NO_UNMARRIED"));
                showPages(sheet, unmarriedRow, [](Done done) { princeMarryMod().getNotMarryList(done); });
            },
        .fetch = [](Done done) { princeMarryMod().getNotMarryList(done, int(PrinceMarryMod::firstPage)); }};
}

Tab heirTabs::proposals() {
    return {.label = word("PROPOSALS"),
        .show =
            [](Sheet& sheet) {
                sheet.whenEmpty(word("NO_PROPOSALS"));
                sheet.rows(sheet.fetched, proposalRow);
            },
        .fetch = [](Done done) { princeMarryMod().getRequestMarryList(false, done); },
        .hasDot = [] { return princeMarryMod().getAskSeekStatus(false); }};
}

Tab heirTabs::married() {
    return {.label = word("MARRIED"),
        .show =
            [](Sheet& sheet) { showPages(sheet, coupleRow, [](Done done) { princeMarryMod().getMarriedList(done); }); },
        .fetch = [](Done done) { princeMarryMod().getMarriedList(done, true); }};
}
