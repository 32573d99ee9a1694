/*
 * Shows which ministers and consorts may be recruited during the recruiting events, and lets the
 * player call them for an item. The offers come from the cards of two activities, which allCards
 * puts together. When the event about the cards is heard, the page asks once for the recruiting
 * count of each offer. Ministers also have a ranking, from which another player's record can be
 * opened.
 */
#include "modules/family/harem/ConcubineActivityMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/recruit/RecruitMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterRecruitMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/boxes.h"
#include "scene/page/price.h"
#include "scene/page/tabs.h"
#include "scene/placeMap/Entrance.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr const char* statusEvent = "update_qing_btns_status";
enum Kind { minister = 1, consort };

std::string text(const char* key, const Value& values = {}) { return words("RECRUIT", key, values); }

// How far another player has brought the minister.
void openRecord(const Value& id, const Value& player, const Done& done) {
    constexpr int byScore = 1;
    recruitMod().updateRecruitOtherInfoData(
        id, player["Rid"], player["ServerId"], byScore, done.after([=](const Value& record) {
            notice({.title = player["NickName"].text(common("NAMELESS")),
                .text = text("RECORD",
                    {{"{name}", ministerName(id)}, {"{level}", record["Lv"].integer()},
                        {"{strength}", record["StrengthenLv"].integer()}, {"{power}", amount(record["FightPower"])}})});
        }));
}

void openRanking(const Value& id, const Done& done) {
    recruitMod().updateHistoryRecruit(id, done.after([id] {
        const auto rowOf = [id](const Value& player) {
            return Row{.icon = Icon::player(player),
                .title = player["NickName"].text(common("NAMELESS")),
                .note = amount(player["Score"]),
                .actions = {{common("VIEW"), [=](Done asked) { openRecord(id, player, asked); }, Action::plain}}};
        };
        // These getters take no id, so they must be read after updateHistoryRecruit has brought in
        // this minister's ranking.
        rankingBox(ministerName(id), {.rows = recruitMod().getRecruitRanData(),
                                         .myRank = recruitMod().getRecruitSelfRank(),
                                         .myScore = recruitMod().getRecruitSelfScore(),
                                         .rowOf = rowOf});
    }));
}

// Appended to a detail text, hence the leading full stop; without a count it adds nothing.
std::string timesRecruited(const Value& id) {
    const Value count = recruitMod().getRecruitCount(id);
    return count ? ". " + text("TIMES", {{"{num}", amount(count)}}) : "";
}

// An offer is the id of who may come, and the item that calls him or her.
Row offerRow(const Value& offer, Kind kind, const Value& end) {
    const Value id = offer[1];
    const bool isMinister = kind == minister;
    Row row{.icon = isMinister ? Icon::minister(id) : Icon::consort(id),
        .title = isMinister ? ministerName(id) : consortName(id)};
    // Set before the check below, so that a minister already at court keeps the ranking; a consort
    // there has no action at all.
    if (isMinister) row.actions = {{common("RANKING"), [id](Done done) { openRanking(id, done); }, Action::plain}};
    if (isMinister ? ministerMod().getMinisterInfo(id) : haremMod().getConcubineInfo(id)) {
        row.detail = text("AT_COURT") + timesRecruited(id);
        return row;
    }
    const auto recruit = [id, isMinister](const Done& done) {
        const Done counted = done.after([id] { recruitMod().enterOwlRecruit(id); });
        if (isMinister) ministerRecruitMod().recruitMinister(id, counted);
        else concubineActivityMod().useItemGetConcubine(id, counted);
    };
    row.detail = text(isMinister ? "MINISTER" : "CONSORT") + timesRecruited(id);
    row.note = hasPassed(end) ? "" : timeLeft(end);
    // Goes behind RANKING where that is present. After the end the button remains but refuses with
    // OVER, and the note shows no time.
    row.actions.push_back(
        priced({.label = text("RECRUIT"), .run = recruit, .refusal = hasPassed(end) ? text("OVER") : ""},
            Value::list({offer[2]})));
    return row;
}

// The cards of the minister activity come first. Of a card the page reads [2] as the kind, [3] as
// the list of offers and [4] as the end.
Value allCards() { return joined({recruitMod().getEmperorActivityData(), recruitMod().getConcubineActivityData()}); }

// Makes one request for each offer: two cards with three offers each come to six, which
// hearOfCards keeps from being repeated.
void askForCounts() {
    for (const Value& card : allCards().items())
        for (const Value& offer : card[3].items()) recruitMod().getCumulativeRecruiting(offer[1]);
}

void showOffers(Sheet& sheet) {
    const Value cards = allCards();
    // Shows the holding of the item that the first offer of the first card costs; if summons[2] is
    // empty, nothing is shown.
    if (const Value summons = cards[1][3][1][2]; summons[2]) sheet.holding(summons[1], summons[2]);
    sheet.whenEmpty(text("NONE"));
    for (const Value& card : cards.items())
        sheet.rows(card[3],
            [card](const Value& offer) { return offerRow(offer, card[2] == minister ? minister : consort, card[4]); });
}

Page recruitPage() {
    // Behind a shared pointer, so that copies of the callback see one flag. exchange returns the
    // old value: false at the first event, which then asks, and true at the second, which does
    // nothing.
    const auto areAsked = std::make_shared<bool>(false);
    const auto hearOfCards = [areAsked](const Value&) {    // once for each kind of card
        if (!std::exchange(*areAsked, true)) askForCounts();
    };
    return {.title = text("ENTRANCE"),
        .tabs = {{.show = showOffers}},
        .fetch = [](Done done) { recruitMod().enterRecruit(done); },
        .refreshOn = {"update_qing_cards_status"},
        .hears = {{"update_qing_cards_status", hearOfCards}},
        .opened = [] { recruitMod().cleanCumulativeData(); }};
}

// The login tells first, then each sync. A block is a flag, or a list that begins with one.
bool isAnyRunning() {
    const auto isOn = [](const Value& block) { return bool(block.isTable() ? block[1] : block); };
    // Once the event has told something, the role data below no longer count. For example, [false,
    // [true, 5], false] gives true, since the second block is a list whose first entry is on.
    if (const Value told = lastTold(statusEvent)) return isOn(told[1]) || isOn(told[2]) || isOn(told[3]);
    return isOn(dataMod().getRoleData("FamousMinisterActivity")) || isOn(dataMod().getRoleData("ConcubineActivity"));
}

constexpr const char* scene = "scene.recruit.recruitScene";
const PageName name(scene, recruitPage);

const EntranceOf entrance({.way = Entrance::event,
    .label = {"RECRUIT", "ENTRANCE"},
    .glyph = "glyph_fan",
    .scene = scene,
    .isShown = isAnyRunning,
    .events = {statusEvent}});
}
