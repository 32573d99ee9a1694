/*
 * Builds three tabs about marrying off heirs: those still looking for a mate, the proposals of
 * other players, and the couples already made. In each tab, fetch asks princeMarryMod() for a
 * list, and show reads the reply from sheet.fetched and turns its entries into rows whose actions
 * capture the heir or mate they belong to. The first two tabs work on either the own server or all
 * servers; that choice lives behind isCross, which their closures share, so switching it and
 * fetching again is enough to redraw. Most actions end in done.thenFetch(), so the list on screen
 * is asked for anew after a change.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMarryMod.h"
#include "modules/family/prince/PrinceMod.h"
#include "scene/page/choiceButton.h"
#include "scene/prince/heirTabs.h"
#include "tools/time.h"

using namespace page;
using namespace heirTabs;

namespace {
// The MORE button is left out once the reply's page reads "noMore". Otherwise it runs more, which
// calls the same module method as the tab's first fetch but without the argument that starts from
// the beginning.
void showPages(Sheet& sheet, std::function<Row(const Value&)> row, Deed more) {
    sheet.rows(sheet.fetched["list"], std::move(row));
    if (sheet.fetched["page"] != "noMore") sheet.button({.label = text("MORE"), .run = more, .style = Action::plain});
}

// The status names the market now shown and the button names the other one. The flag is negated
// inside change, so the switch starts from its value at the press, not at the drawing.
void offerOtherMarket(Sheet& sheet, const Market& isCross, bool hasDot) {
    const auto change = [isCross](const Done& done) { done.thenFetchWith(isCross, !*isCross)(); };
    sheet.status(text(*isCross ? "ALL_SERVERS" : "OWN_SERVER"));
    sheet.button({.label = text(*isCross ? "OWN_SERVER" : "ALL_SERVERS"),
        .run = change,
        .style = Action::plain,
        .hasDot = hasDot});
}

// The player's heirs who look for a mate. On the own server they are filtered for as long as the page is open.

constexpr int anyTitle = 0, daughters = 0, sons = 1, anySex = 2;
// Both choices sit behind shared pointers, so every copy of a Filter held by a closure sees the
// same choice. Copying the values instead would leave fetch asking with the first ones.
struct Filter {
    std::shared_ptr<Value> title = std::make_shared<Value>(anyTitle), sex = std::make_shared<Value>(anySex);
    bool isNarrow() const { return *title != anyTitle || *sex != anySex; }
};

void ask(const Filter& filter, bool isCross, const Done& done) {
    // The settings go to the module before the list is asked for, and only for the own server.
    // MORE does not send them again, so they have to be in place from this first request.
    if (!isCross) princeMarryMod().setSortMarrySettings(*filter.title, *filter.sex);
    princeMarryMod().getNotMarryList(done, int(PrinceMarryMod::firstPage), isCross, true);
}

std::string titleName(const Value& title, const Value& sex) {
    // Titles are looked up for one sex, so anySex borrows the sons' titles: 0 stays 0, 1 stays 1
    // and 2 becomes 1.
    const int shown = sex == daughters ? daughters : sons;
    return title == anyTitle ? text("ANY_TITLE") : princeMod().getPrinceTitle({{"Title", title}, {"Sexual", shown}});
}

// Lists count from 1 while the sexes count from 0, so daughters (0) reads entry 1 and anySex (2)
// reads entry 3.
std::string sexName(const Value& sex) { return textsOf("PRINCE")["SEXES"][sex.integer() + 1].text(); }

Action filterButton(const char* label, const Value& choices, const std::shared_ptr<Value>& chosen,
    const std::function<std::string(const Value&)>& nameOf) {
    return choiceButton({textsOf("PRINCE")[label].text(), choices, *chosen, nameOf},
        [chosen](const Value& choice, const Done& done) { done.thenFetchWith(chosen, choice)(); });
}

void offerFilter(Sheet& sheet, const Filter& filter) {
    // The value for any title comes first, followed by the Id of each configured title.
    const Value titles = Value::list({anyTitle});
    for (const Value& title : dataMod().getTcData("TcPrinceTitle").items()) titles.push(title["Id"]);
    // Titles are named for the sex chosen when the sheet is drawn; a new choice of sex fetches
    // again and so rebuilds these names.
    sheet.button(filterButton("TITLE_SHOWN", titles, filter.title,
        [sex = *filter.sex](const Value& title) { return titleName(title, sex); }));
    sheet.button(filterButton("SEX_SHOWN", Value::list({anySex, sons, daughters}), filter.sex, sexName));
}

// A time counts as set only when it is later than the fixed date below, so a zero or other very
// early value means that nothing was sent.
bool isSet(const Value& time) { return momentOf(time) > dateToSec("2010-01-01 00:00:00"); }

// An heir with a pending proposal or announcement can only withdraw it; the ways to look for a
// mate appear when neither is pending. If both times are set, the proposal to one player wins, in
// the words as well as in what is withdrawn.
Row unmarriedRow(const Value& heir, bool isCross) {
    Row row = marriageRow(heir);
    const bool hasProposed = isSet(heir["AskSeekTime"]);
    if (hasProposed || isSet(heir["SeekTime"])) {
        const auto withdraw = [=, kind = hasProposed ? toOnePlayer : toAll](const Done& done) {
            princeMarryMod().cancelMarray({heir, kind, done.thenFetch(), isCross ? Value(kind) : Value()});
        };
        row.detail +=
            ". " + (hasProposed ? text("PROPOSED_TO", {{"{player}", heir["MateNickName"].text()}}) : text("ANNOUNCED"));
        row.actions = {{.label = text("WITHDRAW"), .run = withdraw, .style = Action::plain}};
        return row;
    }
    const auto announce = [=](const Done& done) { princeMarryMod().recruitMarry(heir, done.thenFetch(), {}, isCross); };
    row.actions = {{.label = text("MARRIAGE_HOUSE"), .run = [=] { openMarriageHouse(heir, isCross); }},
        withGift({.label = text("ANNOUNCE"), .run = announce, .style = Action::plain}, heir, isCross)};
    return row;
}

// What other players propose

void accept(const Value& mate, bool isCross, const Done& done) {
    // Runs when the fitting heirs have arrived. It offers them in a box, where marrying pairs the
    // chosen heir with the mate whose proposal is being accepted.
    const auto choose = [=](const Value& heirs) {
        const auto rowOf = [=](const Value& heir) {
            Row row = marriageRow(heir);
            row.actions = {withGift({text("MARRY"), marrying(heir, mate, toOnePlayer, isCross)}, heir, isCross)};
            return row;
        };
        const auto show = [=](Sheet& sheet) {
            sheet.whenEmpty(text("NO_MATCH"));
            sheet.rows(heirs, rowOf);
        };
        // Closing the box fetches the proposals again, whether or not a marriage was made.
        openBox({.title = text("CHOOSE_HEIR"), .tabs = {{.show = show}}, .closed = done.thenFetch()});
    };
    // A failed request also fetches again, so the player gets a current list instead of a box.
    PrinceMarryMod::Fitting fitting{
        .mateId = mate["Id"], .listener = done.after(choose), .errorListener = done.thenFetch()};
    // Across servers the mate is known by PrinceId instead of Id, and the mate's attribute and sex
    // travel with the request. Declining in proposalRow makes the same choice of id.
    if (isCross) {
        fitting.mateId = mate["PrinceId"];
        fitting.marryType = toOnePlayer;
        fitting.matePrinceAttribute = mate["Attribute"];
        fitting.matePrinceSex = mate["Sexual"];
    }
    princeMarryMod().getFitPrinceList(fitting);
}

Row proposalRow(const Value& mate, bool isCross) {
    const auto decline = [=](const Done& done) {
        princeMarryMod().refusedMarray(mate[isCross ? "PrinceId" : "Id"], isCross, done.thenFetch());
    };
    Row row = marriageRow(mate);
    row.note = mate["NickName"].text();
    row.actions = {{.label = text("DECLINE"), .run = decline, .style = Action::plain},
        {text("ACCEPT"), [=](const Done& done) { accept(mate, isCross, done); }}};
    return row;
}

Row coupleRow(const Value& heir) {
    Row row = marriageRow(heir);
    row.icon = Icon::picture("glyph_rings");
    if (const Value mate = heir["MateName"]) row.detail += ". " + text("MARRIED_TO", {{"{mate}", mate.text()}});
    row.note = heir["MateNickName"].text();
    return row;
}
}

Tab heirTabs::unmarried(const Market& isCross) {
    // Made once with the tab and captured by both show and fetch, so the choices outlast each
    // redraw but not the tab itself.
    const Filter filter;
    const auto show = [=](Sheet& sheet) {
        // Entry 1 is the first heir. Which item the player is shown as holding is judged from that
        // heir alone, and an empty list shows none.
        if (const Value first = sheet.fetched["list"][1])
            sheet.holding(ITEMTYPE::PRINCESEEKMATE, PrinceMarryMod::judgeMarryNeedItemId(first, *isCross));
        // An empty list on the own server has two causes: a narrowed filter that lets nobody
        // through, or no unmarried heirs at all. The words tell them apart.
        sheet.whenEmpty(text(*isCross ? "NO_HIGH_TITLE" : filter.isNarrow() ? "NOBODY_SHOWN" : "NO_UNMARRIED"));
        offerOtherMarket(sheet, isCross, false);
        if (!*isCross) offerFilter(sheet, filter);
        // The rows keep the market they were drawn for, while MORE reads the flag when it is
        // pressed.
        showPages(
            sheet, [cross = *isCross](const Value& heir) { return unmarriedRow(heir, cross); },
            [isCross](Done done) { princeMarryMod().getNotMarryList(done, {}, *isCross, true); });
    };
    return {.label = text("UNMARRIED"), .show = show, .fetch = [=](Done done) { ask(filter, *isCross, done); }};
}

Tab heirTabs::proposals(const Market& isCross) {
    const auto show = [isCross](Sheet& sheet) {
        sheet.whenEmpty(text("NO_PROPOSALS"));
        sheet.rows(sheet.fetched, [cross = *isCross](const Value& mate) { return proposalRow(mate, cross); });
        // The dot on the button tells of proposals in the market not shown; the dot of the tab
        // below covers both.
        offerOtherMarket(sheet, isCross, princeMarryMod().getAskSeekStatus(!*isCross));
    };
    return {.label = text("PROPOSALS"),
        .show = show,
        .fetch = [isCross](Done done) { princeMarryMod().getRequestMarryList(*isCross, done); },
        .hasDot = [] { return princeMarryMod().getAskSeekStatus(false) || princeMarryMod().getAskSeekStatus(true); }};
}

Tab heirTabs::married() {
    return {.label = text("MARRIED"),
        .show =
            [](Sheet& sheet) { showPages(sheet, coupleRow, [](Done done) { princeMarryMod().getMarriedList(done); }); },
        .fetch = [](Done done) { princeMarryMod().getMarriedList(done, true); }};
}
