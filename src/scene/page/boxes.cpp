/*
 * Builds each shared box on a dialog, a popup or a page, whichever can hold its contents. Whatever
 * is to follow is first packed by sequelOf into one callback that works once, and this is handed
 * to every road by which the box can go. A notice picks its form by the amount of text and awards;
 * a question joins each answer to that sequel. Where nothing needs to be shown, the sequel runs at
 * once and the Handle returned is empty.
 */
#include "scene/page/boxes.h"

#include "engine/display/Errand.h"
#include "engine/display/Stage.h"
#include "modules/activities/common/CommonMod.h"
#include "scene/page/fights.h"
#include "scene/page/silence.h"
#include "scene/page/view/pieces.h"
#include "ui/Figure.h"
#include "ui/GameUi.h"
#include "ui/Loading.h"
#include "ui/PoltUi.h"
#include "ui/presentation.h"

namespace page {
namespace {
constexpr std::size_t longestText = 320;
constexpr int mostTextLines = 7, mostAwards = 120;
constexpr int mostAtAGlance = 18;    // beyond it equal awards are one, such as those of a hundred letters

std::string titleOr(const std::string& title, const char* otherwise) {
    return title.empty() ? common(otherwise) : title;
}

// Also serves as a test: a text that comes back changed is too long for a small box.
std::string fitting(const std::string& text) { return clipped(text, longestText, mostTextLines); }

Confirmation confirmationOf(const std::string& title, const std::string& text) {
    return {.title = titleOr(title, "NOTICE"), .body = "{text}", .replaceTxt = {{"text", {fitting(text)}}}};
}

// Runs `closed` and lets go of the token the first time, whoever still holds a copy.
Callback<> sequelOf(Callback<> closed, std::shared_ptr<void> holds) {
    using Waiting = std::pair<Callback<>, std::shared_ptr<void>>;
    // Shared, so that all copies of the callback empty the same pair.
    return [waiting = std::make_shared<Waiting>(std::move(closed), std::move(holds))] {
        // The pair is emptied before the call, so a call from within finds nothing left. What was
        // taken out lives until the statement ends, so the token goes after `closed` has returned.
        // Later calls run an empty Callback, which has to do nothing.
        std::exchange(*waiting, {}).first();
    };
}

// Takes both out of the box, so call it once for each box; title, text and awards stay.
Callback<> sequelOf(Box& box) { return sequelOf(std::move(box.closed), std::move(box.holds)); }

// Who ticks it and then refuses has agreed to nothing.
void addSilence(Question& asked) {
    const auto isTicked = std::make_shared<bool>();
    asked.notAgainToday = [isTicked](bool isOn) { *isTicked = isOn; };
    // The former `confirm` is copied into the new one before it is replaced. The tick is read only
    // when the player confirms.
    asked.confirm = [=, name = asked.silencedAs, cost = asked.cost, confirm = asked.confirm] {
        if (*isTicked) silence(name, cost);
        confirm();
    };
}

// For what a small box cannot hold.
Handle readingBox(Box box) {
    const auto show = [text = box.text, awards = box.awards](Sheet& sheet) {
        sheet.paragraph(text);
        sheet.cells(awards, [](const Value& award) { return Cell{Icon::item(award), itemName(award)}; });
        sheet.button({common("OK"), [](const Done& done) { done.thenClose()(); }});
    };
    return openBox({.title = titleOr(box.title, "NOTICE"), .tabs = {{.show = show}}, .closed = sequelOf(box)});
}
}

// Merging comes before the choice of form: 130 awards that merge into 30 still fit the popup, and
// only more than 120 after merging need the page.
Handle notice(Box box) {
    if (box.awards.size() > mostAtAGlance) box.awards = commonMod().mergeAwardList({}, box.awards);
    const bool isEmpty = box.awards.size() == 0 && box.text.empty();
    if (isEmpty || Errand::isLate()) {
        if (box.awards.size() > 0) gameUi().showNewGettAwardEffect({.itemList = box.awards});
        // Runs the sequel first, then returns a Handle of nothing.
        return sequelOf(box)(), Handle();
    }
    if (fitting(box.text) != box.text || box.awards.size() > mostAwards) return readingBox(std::move(box));
    if (box.awards.size() > 0) {
        // The caption is a template, in which a mark would take the words behind it for its own.
        std::string caption = box.title + (box.title.empty() || box.text.empty() ? "" : "\n") + box.text;
        std::erase(caption, '#');
        return {gameUi().createRedPopups(
            {.header = caption, .content = gameUi().createAwardGroup(box.awards), .closeListener = sequelOf(box)})};
    }
    Confirmation shown = confirmationOf(box.title, box.text);
    shown.hasCancel = false;
    // Both share one sequel, so `closed` runs once whichever of them is called, or both.
    shown.confirm = shown.cancel = sequelOf(box);
    return {gameUi().showConfirmDialog(shown)};
}

// The pointer is read only when the reply comes, so `field` must live that long, as a literal
// does.
Done withAwardBox(const Done& done, const char* field) {
    return done.after([field](const Value& reply) { awardBox({.awards = reply[field]}); });
}

Handle fightBox(bool isWon, Box box) { return fightBox(isWon, std::move(box), Fight{}); }

// Title and text are filled in first, so a fight without awards does not count as an empty notice.
Handle resultBox(bool isWon, Box box) {
    if (box.title.empty()) box.title = common(isWon ? "VICTORY" : "DEFEAT");
    if (box.text.empty()) box.text = common(isWon ? "FIGHT_WON" : "FIGHT_LOST");
    box.awards = commonMod().mergeAwardList({}, box.awards);                   // it may tell of several fights
    if (!isWon && box.awards.size() > 0) return readingBox(std::move(box));    // a box of awards is headed "Rewards"
    return notice(std::move(box));
}

Handle newcomerBox(const Icon& who, Box box) {
    constexpr float side = 200;
    GroupPtr picture = std::make_shared<Group>();
    // These two are shown as figures, any other kind as an icon.
    if (who.kind == Icon::Kind::minister) picture->add<Figure>(faceOfMinister(who.what));
    else if (who.kind == Icon::Kind::consort) picture->add<Figure>(faceOfConsort(who.what));
    else addIcon(*picture, {}, side, who, ItemTap::passes);
    return {present(titleOr(box.title, "NEWCOMER"), box.text, picture, sequelOf(box))};
}

Handle storyBox(const Value& lines, Box box) {
    // Without lines this is a notice with nothing to show, which runs the sequel at once.
    if (lines.size() == 0) return awardBox({.closed = sequelOf(box)});
    return {poltUi().tell({.plotCfg = lines, .listener = sequelOf(box)})};
}

Handle question(Question asked) {
    const Callback<> closed = sequelOf(std::move(asked.closed), std::move(asked.holds));
    // The outer function is used only here and may refer to `closed`; the one it returns outlives
    // this call and so holds a copy.
    const auto thenClosed = [&closed](const Callback<>& answer) {
        return [answer, closed] {
            answer();
            closed();
        };
    };
    // Silenced counts as confirmed: the answer and then `closed` run without a box.
    if (isSilenced(asked.silencedAs, asked.cost)) return thenClosed(asked.confirm)(), Handle();
    // Has to come before `confirm` is copied into the dialog, since it replaces it. It also sets
    // the listener that brings the tick below.
    if (!asked.silencedAs.empty()) addSilence(asked);
    Confirmation shown = confirmationOf(asked.title, asked.text);
    shown.confirm = thenClosed(asked.confirm);
    shown.cancel = thenClosed(asked.cancel);
    shown.confirmText = asked.confirmLabel;
    shown.cancelText = asked.cancelLabel;
    if (asked.notAgainToday) shown.check = CheckText{.label = common("NOT_AGAIN"), .listener = asked.notAgainToday};
    return {gameUi().showConfirmDialog(shown)};
}

// No sequel is needed here, as the page itself runs `closed` and then lets go of what it holds.
Handle choiceBox(Choice choice) {
    const auto show = [text = std::move(choice.text), rows = std::move(choice.rows)](Sheet& sheet) {
        sheet.paragraph(text);
        for (const Row& row : rows) sheet.row(row);
    };
    return openBox({.title = titleOr(choice.title, "CHOOSE"),
        .tabs = {{.show = show}},
        .closed = std::move(choice.closed),
        .holds = std::move(choice.holds)});
}

std::shared_ptr<void> waitingMask() {
    static int lastKey = 0;    // those of requests are above 0
    // Counts down from -1, so two masks at once have keys -1 and -2, and ending one leaves the
    // other.
    const int key = --lastKey;
    const auto standing = stage().root()->add<Group>();    // a logout takes it away, and the mask with it
    loading().create(key);
    standing->onFinalize([key] { loading().cancel(key); });
    // The deleter keeps the group alive and takes it off the stage when the last holder lets go;
    // its finalizer then cancels the mask.
    return {standing.get(), [standing](const Group*) { standing->removeSelf(); }};
}
}
