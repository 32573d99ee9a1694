/*
 * Loads the two classes of achievements, claims their awards and works out their red flags.
 * Everything is kept in the game record: getMoonAchievement stores the reply, initAchievementData
 * files its entries by type under the names given in `stores`, and setAchievementCfg puts the
 * config rows beside them. The getters only read these fields, so a load has to come before them,
 * and again after enterGambling has replaced the record.
 */
#include "modules/games/gambling/GamblingMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"
#include "ui/GameUi.h"

namespace {
constexpr int claimed = 2;

// The fields of the game's record in which a class of achievements is kept.
struct Stores {
    int ofClass;
    const char *data, *index, *rows;
};
// The one link between a class and its fields. For a class not listed here the getters return
// empty values.
constexpr Stores stores[] = {{GamblingMod::personal, "personalData", "personalIndex", "personalCfg"},
    {GamblingMod::serverWide, "wholeData", "wholeIndex", "wholeCfg"}};

const Stores* storesOf(const Value& ofClass) {
    for (const Stores& names : stores)
        if (ofClass == names.ofClass) return &names;
    return nullptr;
}
}

void GamblingMod::getMoonAchievement(const Value& request, Callback<> done, bool reset) {
    const Value fields = request ? request : Value{{"AchievementClass", personal}};
    send(12205, fields, [=, this](const Value& reply) {
        game.merge(picked(reply, {"MoonAchievementData"}));
        if (const Value ofClass = fields["AchievementClass"], count = reply["AllCount"]; ofClass && count)
            game.make("allCount").set(ofClass, count);
        initAchievementData(reset);
        // Without a reset the config rows are left as they are; getAchievementCfg finds none until
        // setAchievementCfg has run.
        if (reset) setAchievementCfg();
        done();
    });
}

void GamblingMod::initAchievementData(bool reset) {
    for (const Stores& names : stores) {
        if (reset || !game[names.data].isTable() || !game[names.index].isTable())
            game.merge({{names.data, Value::table()}, {names.index, Value::table()}});
        for (const Value& entry :
            filtered(game["MoonAchievementData"], {{"AchievementClass", names.ofClass}}).items()) {
            if (!entry["Type"]) continue;
            game[names.data].set(entry["Type"].text(), entry);
            game[names.index].push(entry["Type"]);
        }
    }
}

void GamblingMod::setAchievementCfg() {
    for (const Stores& names : stores) {
        const Value byType = Value::table();
        for (const Value& row :
            filtered(configTable("TcMoonAchievement"), {{"AchievementClass", names.ofClass}}).items())
            byType.set(row["Type"].text(), row);
        game.set(names.rows, byType);
    }
}

std::pair<Value, Value> GamblingMod::getAchievementData(const Value& ofClass) const {
    const Stores* names = storesOf(ofClass);
    return names ? std::pair(game[names->data], game[names->index]) : std::pair<Value, Value>();
}

Value GamblingMod::getAchievementCfg(const Value& ofClass, const Value& type) const {
    const Stores* names = storesOf(ofClass);
    return !names ? Value() : type ? game[names->rows][type] : game[names->rows];
}

void GamblingMod::getAchievementAward(const Value& request, Callback<> done, Point button) {
    send(12202, request, [=, this](const Value& reply) {
        if (const Value awards = reply["AwardList"]; awards.size() > 0) {
            gameUi().showNewGettAwardEffect({.itemList = awards, .setX = button.x + 20, .setY = button.y});
            itemMod().saveAwardList(awards);
        }
        // The entry is shared with the stored table, so merging the new statuses changes it in
        // place, and getStarLv moves on to the next step.
        if (const Value entry = getAchievementData(request["AchievementClass"]).first[request["AchievementType"]])
            entry.merge(picked(reply, {"AchieveStatus"}));
        done();
    });
}

// Statuses {2, 2, 1} give 3; {2, 2} and an empty list give 0.
int GamblingMod::getStarLv(const Value& statuses) {
    for (int step = 1; step <= statuses.length(); ++step)
        if (statuses[step] != claimed) return step;
    return 0;
}

bool GamblingMod::getRedPointStatus(const Value& ofClass, bool asStored) {
    if (asStored) return bool(game["AchievementRed"][ofClass]);
    const auto isDue = [](const Value& entry) {
        // Only the first unclaimed step counts: with statuses {2, 1} the goal of step 2 is
        // compared, and a goal of 50 is due from a count of 50. Without a goal nothing is due.
        const Value goal = entry["Config"][getStarLv(entry["AchieveStatus"])];
        return goal && goal.number() <= entry["ReachCount"].number();
    };
    const bool isRed = filter(getAchievementData(ofClass).first, isDue).size() > 0;
    // Kept so that later calls with `asStored` can answer from it.
    game.make("AchievementRed").set(ofClass.text(), isRed);
    return isRed;
}

void GamblingMod::takeReds(const Value& reply) const { game.merge(picked(reply, {"AchievementRed", "RankRed"})); }

void GamblingMod::askRed(std::function<void()> tell, bool asStored) {
    // The stored answer is told at once, before this call returns; otherwise it waits for the
    // server's flags.
    if (asStored) return tell();
    send(12206, {}, [=, this](const Value& reply) {
        takeReds(reply);
        tell();
    });
}

void GamblingMod::haveAwardNotGet(Callback<bool> done, bool asStored) {
    const auto isSet = [](const Value& flag) { return flag == Value(true); };
    // Without a callback a stored answer would reach nobody, so the request is sent regardless and
    // refreshes the flags.
    askRed([=, this] { done(filter(game["AchievementRed"], isSet).size() > 0); }, done && asStored);
}

void GamblingMod::haveRankAwardNotGet(Callback<bool> done, bool asStored) {
    askRed([=, this] { done(bool(game["RankRed"])); }, done && asStored);
}
