/*
 * Puts a test on the inside screen of the boss activity and lets it play the server. The
 * constructor wraps the sending of requests so that the open ones are counted by action, and open
 * builds a new role, its activity, bosses and items, then answers the requests on the way in.
 * After that a test attacks, counts what was sent and replies as it likes. Actions are the
 * edition's first number plus a digit: 3 for a use, 5 for the state of the boss.
 */
#include "scene/activity/reusable/InsideFixture.h"

#include "engine/display/Stage.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "runtime/Runtime.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/ReusableActivityMainUi.h"
#include "sdkManager/SdkManager.h"

namespace {
// The second name shows that the translation is preferred to BossName, and the third boss has no
// health to divide by.
constexpr const char* bosses = R"([
    {"ActivityType": 1, "BossId": 1, "BossName": "Grey Wolf", "DescStr": "Chief", "BossMaxHp": 300},
    {"ActivityType": 1, "BossId": 2, "BossName": "?", "BossNameLang": {"en": "Red Fox"}, "BossMaxHp": 1000},
    {"ActivityType": 1, "BossId": 3, "BossName": "Old Bear", "BossMaxHp": 0}])";
}

InsideFixture::InsideFixture() {
    auto& distribute = sdkManager().distributeToGameServer;
    // The former sender is kept and still called. The count goes down before the answer is passed
    // on, so a request sent from within the answer is counted correctly.
    distribute = [this, toScript = distribute](int action, Value fields, Reply answer) {
        unanswered[action]++;
        toScript(action, fields, [this, action, answer](Value reply) {
            unanswered[action]--;
            answer(reply);
        });
    };
}

void InsideFixture::open(const Visit& visit) {
    theme = visit.theme;
    const bool isCross = theme == cross;
    const Edition& edition = isCross ? crossEdition() : normalEdition();
    firstAction = isCross ? 21600 : 14300;
    if (runtime().alreadyLogin) logout();
    // left refers to the entry in the map, which each answer lowers; that is what ends the loop.
    for (const auto& [action, left] : unanswered)
        while (left > 0) answer(action);
    role++;    // one who has nothing yet
    const Value activity = Value::parse(R"({"ActivityId": 9, "BossId": 1, "KilledBossList": [],
        "StartTime": "2026-05-01 00:00:00", "EndTime": "2026-05-03 20:00:00"})");
    activity.set("ActivityType", std::max(theme, 1));
    activity.merge(Value::parse(visit.activity));
    login({{"CrossReusableActivity", activity}, {"TbRole", {{"Rid", role}, {"NickName", "Ann"}}}}, visit.now);
    const Value row{{"ActivityType", std::max(theme, 1)}, {"ItemId", visit.itemId}};
    setTable(isCross ? "TcItemCrossReusableActivity" : "TcItemReusableActivity", Value::list({row}).json().c_str());
    setTable("TcCrossReusableActivityBoss", bosses);
    const int itemType = isCross ? ITEMTYPE::CROSS_REUSABLE_ACTIVITY_ITEM : ITEMTYPE::REUSABLE_ACTIVITY_ITEM;
    if (visit.items > 0)
        itemMod().saveAwardList(
            Value::list({Value::list({itemType, visit.itemId, visit.items})}), isCross ? 9 : Value());

    // The first 11 characters are the date with its blank, so "2026-05-02 " and "10:00:00" make
    // the opening hour of the visited day.
    const std::string today(visit.now, 11);
    edition.mod().enterReusableActivityOutside({});
    answer(firstAction + 1, {{"Stat", 0}, {"ActivityCfg", activity}, {"BossCfgList", Value::parse(bosses)},
                                {"OpenTime", today + "10:00:00"}, {"CloseTime", today + "22:00:00"}});
    edition.mod().setReusableActivityChooseTimes(1);
    edition.mod().enterReusableActivity([&](const Value&) { showReusableInside(edition, [this] { timesClosed++; }); });
    reply(visit.state, 2);
    if (openRequests(5) > 0) reply(visit.state, 5);
    passTime(700);
}

void InsideFixture::attack() const {
    const Point at = theme == 5 ? onTheBoss : onTheHighBoss;
    tapAt(at.x, at.y);
}

Value InsideFixture::reply(const char* json, int action) { return agree(firstAction + action, json); }

// Asks for the state first, so that there is a request for the reply to answer.
void InsideFixture::showState(const char* json) {
    (theme == cross ? crossEdition() : normalEdition()).mod().getReusableActivityBossHp(1);
    reply(json, 5);
}

bool InsideFixture::shows(const std::string& text) {
    return std::ranges::any_of(shownTexts(), [&](const std::string& shown) { return shown.find(text) != shown.npos; });
}
