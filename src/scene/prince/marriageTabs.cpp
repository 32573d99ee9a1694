#include "enum/ITEMTYPE.h"
#include "modules/family/prince/PrinceMarryMod.h"
#include "scene/prince/heirTabs.h"
#include "tools/time.h"

using namespace page;
using namespace heirTabs;

namespace {
void showPages(Sheet& sheet, std::function<Row(const Value&)> row, Deed more) {
    sheet.rows(sheet.fetched["list"], std::move(row));
    if (sheet.fetched["page"] != "noMore") sheet.button({.label = text("MORE"), .run = more, .style = Action::plain});
}

void offerOtherMarket(Sheet& sheet, const Market& isCross, bool hasDot) {
    const auto change = [isCross](const Done& done) { done.thenFetchWith(isCross, !*isCross)(); };
    sheet.status(text(*isCross ? "ALL_SERVERS" : "OWN_SERVER"));
    sheet.button({.label = text(*isCross ? "OWN_SERVER" : "ALL_SERVERS"),
        .run = change,
        .style = Action::plain,
        .hasDot = hasDot});
}

// The player's heirs who look for a mate

bool isSet(const Value& time) { return momentOf(time) > dateToSec("2010-01-01 00:00:00"); }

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
        openBox({.title = text("CHOOSE_HEIR"), .tabs = {{.show = show}}, .closed = done.thenFetch()});
    };
    PrinceMarryMod::Fitting fitting{
        .mateId = mate["Id"], .listener = done.after(choose), .errorListener = done.thenFetch()};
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
    const auto show = [isCross](Sheet& sheet) {
        if (const Value first = sheet.fetched["list"][1])
            sheet.holding(ITEMTYPE::PRINCESEEKMATE, PrinceMarryMod::judgeMarryNeedItemId(first, *isCross));
        sheet.whenEmpty(text(*isCross ? "NO_HIGH_TITLE" : "NO_UNMARRIED"));
        offerOtherMarket(sheet, isCross, false);
        showPages(
            sheet, [cross = *isCross](const Value& heir) { return unmarriedRow(heir, cross); },
            [isCross](Done done) { princeMarryMod().getNotMarryList(done, {}, *isCross); });
    };
    return {.label = text("UNMARRIED"), .show = show, .fetch = [isCross](Done done) {
                princeMarryMod().getNotMarryList(done, int(PrinceMarryMod::firstPage), *isCross);
            }};
}

Tab heirTabs::proposals(const Market& isCross) {
    const auto show = [isCross](Sheet& sheet) {
        sheet.whenEmpty(text("NO_PROPOSALS"));
        sheet.rows(sheet.fetched, [cross = *isCross](const Value& mate) { return proposalRow(mate, cross); });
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
