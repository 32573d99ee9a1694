/*
 * Rewrites the replies of the practice server so that its events look like the ones that come
 * after them. change() picks the records that belong to events and hands them to a function such
 * as fill() or forgetDeeds(), which work through nested tables in place. Which blocks are events
 * is learned from the recorded logins in the practice folder.
 */
#include "nextEvents.h"

#include "engine/files.h"
#include "engine/jsonFile.h"
#include "modules/session/updateTask/syncReply.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"

#include <regex>
#include <set>

namespace {
using Names = std::set<std::string>;

constexpr int loginReply = 10001;

bool isOfSession(int action) { return action < 11000; }

bool isSync(int action) {
    return action == syncReply::entrances || action == syncReply::state || action == syncReply::crossServer;
}

// What the practice folder has beside the times of an event.
Names readEventBlocks() {
    // One mention of EndTime in a file is enough to take the names of all its blocks, so the
    // lasting ones are struck out afterwards.
    Names events;
    for (const files::Entry& file : files::list(Folder::practice)) {
        const Value blocks = readJson(Folder::practice, file.name)[loginReply]["RoleData"];
        if (blocks.json().find("EndTime") != std::string::npos)
            for (const auto& [name, block] : blocks.fields()) events.insert(name.text());
    }
    for (const char* lasting : {"TbItem", "TbRole", "CrossActivityItem"}) events.erase(lasting);
    return events;
}

const Names& eventBlocks() {
    // The folder is read once, at the first call; files added later are not noticed.
    static const Names events = readEventBlocks();
    return events;
}
}

void nextEvents::rename(const Value& record, nextEvents::Names names) {
    // The leading colons are needed, since within nextEvents the plain name means the enum.
    static const ::Names ids{"ActivityId", "ActivityNo", "FightId", "RuinsId", "FieldId", "SeasonId", "CurSeason"};
    // Id 7 becomes 1000007 for the client and 7 again for the server; text "ab" becomes "abnext"
    // and is cut back to "ab". Empty and zero ids stay, as they name no event.
    constexpr int offset = 1'000'000;
    const std::string next = "next";
    for (const auto& [key, value] : record.fields())
        if (value.isTable()) rename(value, names);
        else if (!ids.contains(key.text()) || !value || value == 0 || value == "") continue;
        else if (value.kind() != Value::Kind::text) record.set(key, value.integer() + names * offset);
        else
            record.set(key, names == forClient ? value.text() + next : value.text().substr(0, value.text().find(next)));
}

void nextEvents::fill(const Value& record) {
    // Stat is left alone because 0 there means success; filled with 2 it would turn the reply into
    // a refusal.
    for (const auto& [key, value] : record.fields())
        if (key == "Stat") continue;
        else if (value.isTable() && value.size() > 0) fill(value);
        else if (value.isTable()) record.set(key, Value::list({1, 2, 3}));
        else if (value == 0) record.set(key, 2);
        else if (value == false) record.set(key, true);
}

void nextEvents::forgetDeeds(const Value& record) {
    // The whole key must match: "DayScore" goes with all it holds, while "ScoreList" stays and is
    // only searched.
    static const std::regex deed(
        "(IsGet|Hour|LastFirst).*|.*(HasAward|Status|Stat|Score|Rank|Times|Red|RedList|RedDict|Dan)");
    ::Names deeds;
    for (const auto& [key, value] : record.fields())
        if (key == "Stat" || key == "ActivityStatus") continue;
        else if (std::regex_match(key.text(), deed)) deeds.insert(key.text());
        else if (value.isTable()) forgetDeeds(value);
    // Removed after the loop, so that the fields do not change while they are walked through.
    for (const std::string& name : deeds) record.remove(name);
}

void nextEvents::change(int action, const Value& reply, void (*change)(const Value& record)) {
    // Session replies other than the login and the syncs pass unchanged.
    if (action != loginReply && !isSync(action)) {
        if (!isOfSession(action)) change(reply);
        return;
    }
    for (const auto& [name, block] : (action == loginReply ? reply["RoleData"] : reply).fields())
        if (eventBlocks().contains(name.text())) change(block);
}

void nextEvents::addToSync(int action, const Value& reply, const Court& court) {
    if (!isSync(action)) return;
    // Copied, so that a later change to the reply does not reach the account.
    for (const std::string& name : eventBlocks())
        if (!reply[name]) reply.set(name, court.account()[name].copy());
}

void nextEvents::begin(const Court& court) {
    court.block("CrossActivityItem").clear();
    const Value beads = court.block("TwistedEggActivity")["ActivityTime"];
    beads.set(1, secToDate(dateToSec(beads[1]) + 1));
}

bool nextEvents::isEvent(const std::string& name, const Entrance* entrance) {
    static const ::Names lasting{"Recharge", "Welfare", "Milestones", "Seven Days", "Return", "Funds"};
    return !entrance ||
           ((entrance->way == Entrance::event || entrance->way == Entrance::world) && !lasting.contains(name));
}
