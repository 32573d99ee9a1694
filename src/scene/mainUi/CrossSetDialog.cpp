#include "scene/mainUi/CrossSetDialog.h"

#include "engine/display/Errand.h"
#include "modules/activities/crossRank/CrossRankMod.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "scene/activity/cross/CrossActivityPosterDialog.h"
#include "scene/activity/cross/crossPieces.h"
#include "scene/page/Page.h"
#include "scene/placeMap/Entrance.h"

using namespace page;
using Stage = HubEntry::Stage;

namespace {
constexpr int columns = 5;

std::string text(const char* key, const Value& values = {}) { return words("CROSS_SET", key, values); }

void enter(const HubEntry& entry, const Callback<>& entered) {
    const Value id = crossRankMod().getSingleCrossRankData(entry.activityType)["ActivityId"];
    if (entry.stage == Stage::inSignUp && crossRank::hasSignUp(entry.activityType))
        return crossRankMod().getCrossActivitySignInfoData(id, [entered](const Value&) {
            createSignInfoGroup();
            entered();
        });
    const crossSet::WayIn way = crossSet::hubEventOfType(entry.activityType).way;
    if (way.isOpen()) way.go(entered, id);
    else way.tips();
}

// Asked once its module has said that the event is there.
HubEntry entryOf(int event) {
    for (const HubEntry& entry : CrossSetMod::getCrossEntries())
        if (entry.key == event) return entry;
    return {};
}

bool mayEnter(const HubEntry& entry) {
    return entry.stage != Stage::absent && crossSet::hubEventOfType(entry.activityType).way.isOpen();
}

std::string standingOf(const HubEntry& entry) {
    const std::string stage = textsOf("CROSS_SET")["STAGE"][int(entry.stage) + 1].text();
    return entry.rank > 0 ? text("RANKED", {{"{stage}", stage}, {"{rank}", amount(entry.rank)}}) : stage;
}

Cell cellOf(const HubEntry& entry, int number) {
    const auto go = [entry, number](const Done& done) {
        enter(entry, [done, number] {    // an event with a scene of its own has closed the hub by now
            crossSetMod().setCrossEnterTag(number);
            done.thenClose()();
        });
    };
    return {.icon = Icon::picture(crossSet::hubEventOfType(entry.activityType).glyph),
        .label = crossEventName(entry.activityType),
        .note = standingOf(entry),
        .tap = go,
        .hasDot = entry.isRed};
}

void showEvents(Sheet& sheet, int inSight) {
    std::vector<HubEntry> entries = CrossSetMod::getCrossEntries();
    std::erase_if(entries, [](const HubEntry& entry) { return entry.stage == Stage::absent; });
    // Others may rank him, so a first event that doesn't is no news.
    if (const std::int64_t rank = CrossSetMod::getFirstCrossRank(); rank > 0)
        sheet.status(common("MY_RANK"), amount(rank));
    sheet.whenEmpty(text("NONE"));
    sheet.openAt((inSight - 1) / columns);
    sheet.numberedCells(
        int(entries.size()), [entries](int number) { return cellOf(entries[number - 1], number); }, columns);
}

struct Shown {
    Handle hub;
};

const EntranceOf entrance({.way = Entrance::event,
    .label = {"ENTRANCES", "CROSS_SET"},
    .glyph = "glyph_cup",
    .order = 3,
    .open = [] { crossSetMod().openCrossSetDialog({}, true); },
    .isShown = CrossSetMod::checkCrossSetExistStatus,
    .hasRedDot = CrossSetMod::hasNews,
    .events = {"cross_rank_data_sync", "__main_dialog_show_effect"}});
}

void showCrossSetDialog(const Value& xPos) {
    if (Errand::isLate()) return;    // the player may have opened it himself meanwhile
    Handle& hub = module<Shown>().hub;
    hub.close();    // of a sync that was asked for twice
    hub = open({.title = text("TITLE"),
        .tabs = {{.show = [inSight = xPos.within(1, 99)](Sheet& sheet) { showEvents(sheet, inSight); }}},
        .closeOn = {"cross_set_dialog_close"}});
}

Invitation hubInvitation(int event, bool (*isDue)(), void (*setShown)(bool), Value (*until)()) {
    const auto tell = [event] {
        const HubEntry entry = entryOf(event);
        const std::string deeds = filled(textsOf("CROSS_SET")["DEEDS"][entry.activityType]);
        return entry.stage == Stage::inSignUp ? deeds + "\n" + text("SIGN_UP") : deeds;
    };
    return {.name = "hub" + std::to_string(event),
        .title = [event] { return crossEventName(entryOf(event).activityType); },
        .text = tell,
        .until = until,
        .isDue = [=] { return isDue() && mayEnter(entryOf(event)); },
        .setShown = setShown,
        .accept = [event] { enter(entryOf(event), {}); }};
}

std::string crossEventName(const Value& activityType) {
    const Value ofRanking = crossRank::texts()["NAME"][activityType];
    return textsOf("CROSS_SET")["NAME"][activityType].text(ofRanking.text(text("EVENT")));
}
