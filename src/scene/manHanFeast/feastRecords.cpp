// The two histories of the feast: what the player has drawn, and who has blessed him.
#include "scene/manHanFeast/feastShared.h"
#include "scene/manHanFeast/feastTabs.h"
#include "scene/page/pageTurner.h"
#include "tools/time.h"

using namespace page;

namespace feastScreens {
namespace {
std::string historyTimeOf(const Value& entry) { return dateToString2(entry["HistoryTime"], DateForm::dateAndTime); }

// What sets one history apart from the other; historyBox does the rest. pageSize must be the
// number of entries the server sends for a full page.
struct History {
    const char* list;    // of the reply
    int pageSize;
    std::function<void(int page, Done)> fetch;
    Row (*rowOf)(const Value& entry);
};

Tab historyBox(const History& history) {
    // Shared by the fetch, the drawing and the page turner, so a turned page is the one fetched
    // next. Each new box begins at page 1.
    const auto number = std::make_shared<int>(1);
    const auto show = [history, number](Sheet& sheet) {
        const Value entries = sheet.fetched[history.list];
        sheet.rows(entries, history.rowOf);
        // A full page is taken as a sign that another may follow. With a page size of 10, ten
        // entries allow turning on and nine do not.
        showPageTurner(sheet, number, entries.size() >= history.pageSize);
    };
    return {.show = show, .fetch = [history, number](const Done& done) { history.fetch(*number, done); }};
}

// The award serves for both icon and name, while the time stands beside it in the entry.
Row drawnRow(const Value& entry) {
    const Value award = entry["Award"];
    return {.icon = Icon::item(award), .title = itemName(award), .detail = historyTimeOf(entry)};
}

Row blessedRow(const Value& entry) {
    // The entry itself describes the giver, so it can be passed as a player.
    return {.icon = Icon::player(entry),
        .title = text("BLESSED_BY", {{"{name}", entry["NickName"].text(common("NAMELESS"))}}),
        .detail = historyTimeOf(entry)};
}
}

Tab drawRecordsBox(Feast& game) {
    const auto fetch = [&game](int page, const Done& done) { game.draw.getLuckyDrawRecord(page, done); };
    return historyBox({"LotteryHistory", FeastDraw::recordsPerPage, fetch, drawnRow});
}

Tab receivedBlessingsBox(Feast& game) {
    const auto fetch = [&game](int page, const Done& done) { game.awards.getHeadAwardRecord(page, done); };
    Tab box = historyBox({"InteractionHistory", FeastAwards::blessingsPerPage, fetch, blessedRow});
    // Lets the box show the same dot as the blessings tab.
    box.hasDot = [&game] { return game.hasNewBlessing(); };
    return box;
}
}
