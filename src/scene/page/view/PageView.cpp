#include "scene/page/view/PageView.h"

#include "engine/display/Errand.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "log/log.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/timed/successions.h"
#include "runtime/Switches.h"
#include "scene/chat/ChatDialog.h"
#include "scene/page/boxes.h"
#include "scene/page/silence.h"
#include "scene/page/view/SheetView.h"
#include "scene/page/view/TabColumn.h"
#include "tools/time.h"
#include "ui/Duel.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/FullScreen.h"
#include "ui/widgets/UiCommon.h"
#include "value/TableWatch.h"

namespace page {
namespace {
constexpr float boxEdge = 24;    // below the sheet

// Gold, or what the player no longer wants to be asked about.
bool isSpending(const Action& action) { return action.cost[1] == ITEMTYPE::GAME_GOLD || !action.question.empty(); }

// A finger rests on a button or a row in there. A list that is dragged does not count.
bool isPressed(const DisplayObject& object) {
    if (stage().hasFocus(object)) return !dynamic_cast<const Draggable*>(&object);
    const auto* group = dynamic_cast<const Group*>(&object);
    return group && std::ranges::any_of(group->children(), [](const DisplayPtr& child) { return isPressed(*child); });
}
}

PageView::PageView(
    Group& parent, SetHeight setHeight, Page described, Callback<> closeFrame, std::string registeredName)
    : View(parent.add<Group>()), page(std::move(described)), setBoxHeight(std::move(setHeight)),
      leave(std::move(closeFrame)), name(std::move(registeredName)),
      dots(page.tabs, name, [this](const Tab& tab) { return hasPage && written(tab, pageReply)->hasAnyDot(); }) {
    if (page.tabs.empty()) page.tabs.emplace_back();
    addFrame();
}

void PageView::addFrame() {
    constexpr float columnWidth = 242, border = 22;
    Point corner{44, 32};
    if (setBoxHeight) {
        sheetBox = {24, 46, boxSize.width - 24, lowestBox - boxEdge};
        setBoxHeight(lowestBox);
        corner = {16, 16};
    } else {
        Bounds paper = FullScreen::room;
        if (page.tabs.size() > 1) {
            column = group()->add<TabColumn>([this](std::size_t index) { tapTab(index); });
            paper.xMin += columnWidth;
        }
        group()->add<Panel>("box_paper", paper.width(), paper.height())->setXY(paper.middle().x, paper.middle().y);
        sheetBox = {paper.xMin + border, paper.yMin + border, paper.xMax - border, paper.yMax - border};
    }
    auto addRound = [this, at = corner](const char* glyph, const Callback<>& onRelease) mutable {
        constexpr float apart = 58;
        const auto button = group()->add<Button>(ButtonLook{.glyph = glyph, .onRelease = onRelease});
        button->setXY(std::exchange(at.x, at.x + apart), at.y);
        button->setScale(0.75f);
        return button;
    };
    if (page.rules) addRound("glyph_rule", page.rules);
    if (page.chat) chat = addRound("glyph_chat", [channel = page.chat] { chatDialog::showChat(channel); });
}

void PageView::showChatButton() {
    if (!chat) return;
    chat->isVisible = chatDialog::isOpen(page.chat);
    chat->setBadge(chat->isVisible && chatDialog::hasUnread(page.chat) ? -1 : 0);
}

void PageView::start() {
    listen();
    Errand::begin(*group(), page.opened, page.cleanUp);
    if (!isOpen()) return;
    choose(std::size_t(std::clamp(page.firstTab, 1, int(page.tabs.size())) - 1));
    if (isOpen()) passFrame();
}

void PageView::listen() {
    const auto refresh = [this](const Value&) { isStale = true; };
    hear("http", refresh);
    for (const std::string& event : page.refreshOn) hear(event, refresh);
    for (const std::string& event : page.fetchOn) hear(event, [this](const Value&) { fetchAgain(); });
    for (const std::string& event : page.closeOn) hear(event, [this](const Value&) { leaveSoon(); });
    for (const auto& [event, listener] : page.hears)
        hear(event, [this, listener = listener](const Value& told) {
            isStale = true;
            listener(told);
        });
    const auto tick = [this, eachSecond = page.eachSecond] {
        isOld = true;
        if (hasPage && !whatItStandsFor().sameContent(askedFor)) fetchAnew();
        eachSecond();
    };
    group()->performWithDelay(1000, tick, 0);
    group()->onFrame([this](double) { passFrame(); });
}

void PageView::closed() {
    guarded("page", [this] { page.cleanUp(); });
}

// Whoever asks for it may still be at work on the page, or go on to another scene first.
void PageView::leaveSoon() {
    if (!std::exchange(isLeaving, true)) group()->performWithDelay(1, leave);
}

void PageView::tapTab(std::size_t index) {
    musicMod().play("button", 1);
    const Tab& tab = page.tabs[index];
    if (const std::string lock = tab.locked ? tab.locked() : ""; !lock.empty()) return uiCommon().prompt(lock);
    if (index != chosen) choose(index);
}

void PageView::choose(std::size_t index) {
    chosen = index;
    hasTab = false;
    tabReply = {};
    if (sheet) sheet->removeSelf();
    sheet = group()->add<SheetView>(
        sheetBox, column ? page.tabs[index].label : "", [this](const Action& action) { press(action); });
    if (!isPageComing()) load();
    isStale = true;
}

// The page itself comes first, unless what is known of it is still true.
void PageView::load() {
    if (page.fetch && !heldFor.sameContent(whatItStandsFor())) return hasPage ? fetchAnew() : fetchPage();
    hasPage = true;
    const auto open = std::ranges::find_if(page.tabs, isOffered);
    if (!isOffered(page.tabs[chosen]) && open != page.tabs.end()) return choose(std::size_t(open - page.tabs.begin()));
    const Tab& tab = page.tabs[chosen];
    isForPage = false;
    if (!page.fetch) askedFor = whatItStandsFor();
    fetch(tab.fetch && isOffered(tab) ? tab.fetch : Deed([](const Done& done) { done(); }), [this](const Value& reply) {
        tabReply = reply;
        hasTab = true;
        if (std::exchange(takeBack, {})) sheet->startAnew();    // such as the next page of a list
        // It would else be fetched again for what the reply itself has changed, and where each does so, for ever.
        if (std::exchange(isAnew, false) || !page.fetch) askedFor = heldFor = whatItStandsFor();
    });
}

void PageView::fetchPage() {
    isForPage = true;
    askedFor = whatItStandsFor();
    heldFor = {};
    fetch(page.fetch, [this](const Value& reply) {
        pageReply = reply;
        hasPage = true;
        askedFor = heldFor = whatItStandsFor();    // which the reply itself may have changed
        load();
    });
}

void PageView::fetch(const Deed& deed, Callback<Value> arrived) {
    wanted.renew();
    wasWaiting = true;
    const auto take = [this, arrived](const Done::End& end, const Value& reply) {
        if (end.before) end.before(reply);
        if (!isOpen()) return;
        isStale = true;
        if (end.then == Done::Then::close) leaveSoon();
        else arrived(reply);
    };
    start(deed, wanted.whileAlive(fetching.answer(take)));
}

// What is to be done before the page shows the answer is done even if the page is gone.
void PageView::start(const Deed& deed, Done::Tell take) {
    Errand::begin(
        *group(),
        [&] {
            const std::weak_ptr shown = group();
            const Errand errand = Errand::current();
            const auto tell = [take = std::move(take), shown, errand](const Done::End& end, const Value& reply) {
                const GroupPtr there = shown.lock();
                if (there && !there->isRemoved()) take(end, reply);
                else if (end.before) errand.goOn([&] { end.before(reply); });
            };
            deed(Done(tell));
        },
        page.cleanUp);
}

// What is shown stays until something newer has come.
void PageView::fetchAgain() {
    if (!hasPage) return;
    if (page.tabs[chosen].fetch || !page.fetch) load();
    else fetchPage();
}

// With a choice that holds only if the server agrees.
void PageView::fetchWith(const Done::Choose& choose) {
    if (choose)
        takeBack = [last = choose(), earlier = takeBack] {
            last();
            if (earlier) earlier();
        };
    fetchAgain();
}

// The records of an event that is open are emptied when the next one follows.
Value PageView::whatItStandsFor() const {
    const Value phase = page.dependsOn ? page.dependsOn() : Value(0);
    return {{"Phase", phase}, {"Day", phase.isNone() ? Value() : Value(dataMod().getNowTime() / oneDay)},
        {"Successions", successions().count}};
}

void PageView::fetchAnew() {
    dots.forget();
    isAnew = true;
    if (page.fetch) fetchPage();
    else load();
}

void PageView::press(const Action& action) {
    if (acting.isOpen() || isLeaving) return;
    if (!action.refusal.empty()) return uiCommon().prompt(action.refusal);
    if (action.question.empty() || isSilenced(action.silencedAs, action.cost))
        return isSpending(action) && spending.holdsBack() ? void() : run(action.run);
    question({.text = action.question,
        .confirm = whileOpen([this, action] { agree(action); }),
        .silencedAs = action.silencedAs,
        .cost = action.cost});
}

// While the player was asked, an event may have ended, and what he would pay for is of no use any more.
void PageView::agree(const Action& action) {
    const Tab& tab = page.tabs[chosen];
    const std::string refusal = hasTab ? written(tab, tab.fetch ? tabReply : pageReply)->refusalOf(action.label) : "";
    if (refusal.empty()) run(action.run);
    else uiCommon().prompt(refusal);
}

void PageView::run(const Deed& deed) {
    if (!isOpen()) return;
    isStale = wasWaiting = true;
    const auto take = [this](const Done::End& end, const Value& reply) {
        if (end.before) end.before(reply);
        if (!isOpen()) return;
        isStale = true;
        if (end.then == Done::Then::fetch) fetchWith(end.choose);
        if (end.then == Done::Then::close) leaveSoon();
    };
    start(deed, acting.answer(take));
}

void PageView::passFrame() {
    const bool isWaiting = acting.isOpen() || fetching.isOpen();
    if (std::exchange(wasWaiting, isWaiting) && !isWaiting) {
        isStale = true;
        if (const auto back = std::exchange(takeBack, {})) back();    // the fetch has failed
    }
    if ((isStale || isOld) && sheet && !isLeaving && !isPressed(*group())) redraw();
}

void PageView::redraw() {
    const bool hasChanged = std::exchange(isStale, false);
    isOld = false;
    if (hasPage && page.isOver && page.isOver() && !isDuelShown()) return leaveSoon();    // who was beaten falls first
    if (hasTab && !isOffered(page.tabs[chosen]) && std::ranges::any_of(page.tabs, isOffered)) choose(chosen);
    draw(hasChanged);
    if (hasChanged && !switches().BUILDVER) drawAgain();
    if (hasTab) dots.tellIfNoneIsLeft();
}

void PageView::draw(bool hasChanged) {
    const Tab& tab = page.tabs[chosen];
    auto contents = std::make_shared<Contents>(sheet->columns());
    if (!hasTab) {
        if (!fetching.isOpen()) {
            contents->emptyText = common("NOT_LOADED");
            contents->buttons.push_back({common("TRY_AGAIN"), [this] { load(); }});
        }
    } else if (!isOffered(tab)) {
        contents->emptyText = tab.locked ? tab.locked() : "";
    } else {
        contents = written(tab, tab.fetch ? tabReply : pageReply);
        if (tab.hasDot && tab.hasDot() && !contents->hasAnyDot()) contents->putDotOnFirstDeed();
        if (column || !name.empty()) dots.remember(chosen, contents->hasAnyDot());
    }
    showChatButton();
    dots.look(chosen, hasChanged);
    if (column) column->show(page.tabs, chosen, dots.onTabs());
    sheet->show(contents);
    if (setBoxHeight && hasTab && !sheet->holdsAll()) growBox();
}

// A page is drawn at moments that no player chooses, so that must change nothing. A development build looks for records
// that a second drawing would change; the first may bring them up to the moment.
void PageView::drawAgain() {
    constexpr std::size_t enough = 400;
    const TableWatch watch;
    draw(true);
    for (const Value& change : watch.changes().items())
        report("Drawing \"" + page.title + " / " + page.tabs[chosen].label + "\" has changed " +
               change.json().substr(0, enough));
}

// What fits only in part is laid out in the largest box, to see how much of that it needs.
void PageView::growBox() {
    constexpr float largest = boxSize.height - boxEdge;
    if (sheetBox.yMax >= largest) return;
    sheet->setLowerEdge(largest);
    if (const float needed = sheetBox.yMin + sheet->neededHeight(); needed < largest)
        sheet->setLowerEdge(std::max(needed, sheetBox.yMax));
    sheetBox.yMax = sheet->lowerEdge();
    setBoxHeight(sheetBox.yMax + boxEdge);
}

std::shared_ptr<Contents> PageView::written(const Tab& tab, const Value& reply) const {
    auto contents = std::make_shared<Contents>(sheet->columns());
    contents->emptyText = common("EMPTY");
    Sheet onSheet(*contents, reply);
    if (tab.show) tab.show(onSheet);
    return contents;
}
}
