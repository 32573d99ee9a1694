#pragma once
// What the screens of the cross-server rankings share.
#include "engine/Callback.h"
#include "ui/widgets/captions.h"
#include "value/value.h"

namespace crossRank {
inline constexpr const char* playFigures = "cross_activity_play_pause_minister";    // true: play, false: rest

Value texts();
std::string txt(int number);
std::string text(const char* key);    // a label of a button, tab or column
Value current();                      // the ranking that was opened
bool hasSignUp(const Value& activityType);
bool isDuel();    // two servers meet, in a type that has a look for that

std::string serverName(const Value& serverId);    // empty for one that nobody knows
bool isOwnServer(const Value& serverId);
bool isOwnName(const Value& nickName);
std::string ownRankLine(const Value& rank);
Colour colourOfPlace(int place, bool isOwn);

// A field of the current ranking as the last sync told it, or as it was fetched if the sync no longer shows it.
Value shownField(const char* name);
enum class RuleDates { localized, asSent };
void showRules(RuleDates dates = RuleDates::localized);
void showRankAwards(int page);    // 1 the players', 2 the servers'
void track(const char* step, const Value& data = {});

// One line that begins (`side` 0), is centred (0.5) or ends (1) at its place, and shrinks to the room.
std::shared_ptr<Text> addLine(
    Group& parent, Point at, float side, float room, const std::string& text, TextStyle style);
void addLink(Group& parent, Point end, const std::string& text, Callback<> pressed);
struct LabelledCountdown {
    std::string label;
    Value endTime;
    Callback<> onFinish = {};
    bool warns = true;    // by its colour, when little time is left
};
void addCountdown(Group& parent, Point middle, LabelledCountdown countdown);
}
