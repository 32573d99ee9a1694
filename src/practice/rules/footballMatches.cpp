// The football matches of the practice game. A day of its event lasts some minutes: the second match of the first kicks
// off when the player first comes to the stadium, and whoever returns to the event after the last whistle finds the
// teams in training again, with other matches to come.
#include "classes/RandomNum.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
constexpr int secondKickOff = 5;    // in the list of the matches' times
constexpr std::int64_t eventDays = 3;

Value event(const Court& court) { return court.block("CrossSoccerActivity"); }
Value matches(const Court& court) { return court.block("CrossSoccerMatches"); }
Value state(const Court& court) { return court.state("Football"); }

std::string timeOfDay(std::int64_t moment) {
    constexpr std::size_t timeAt = 11;
    return secToDate(moment).substr(timeAt);
}

std::int64_t matchLength(const Court& court) {
    return findRecord(court.tables()["ConfigEnvSet"], {{"EnvKey", "CrossSoccerDurationRegular"}})["EnvValue"].integer();
}

bool isDayOver(const Court& court) {
    const Value lastKickOff = event(court)["CrossSoccerGameTimeList"][secondKickOff];
    return state(court)["HasKickedOff"] &&
           Court::now() >= dateToSec(secToDate(Court::now(), lastKickOff)) + matchLength(court);
}

Value timesOfDay(std::int64_t start, std::initializer_list<std::int64_t> after) {
    const Value times = Value::table();
    for (const std::int64_t seconds : after) times.push(timeOfDay(start + seconds));
    return times;
}

// False if midnight is too near: the times of a day have to follow one another.
bool setTimes(const Court& court) {
    constexpr std::int64_t training = 90, lineUp = 15, open = training + 2 * lineUp, waiting = 15, pause = 30;
    const std::int64_t now = Court::now(), first = open + waiting, over = first + matchLength(court) + 1,
                       second = over + pause;
    if (timeOfDay(now + second + matchLength(court)) < timeOfDay(now)) return false;
    event(court).set("CrossSoccerActivityTimeList", timesOfDay(now, {0, 0, training, training + lineUp, open}));
    event(court).set("CrossSoccerGameTimeList", timesOfDay(now, {open, first, over, over, second}));
    return true;
}

// Each team meets the next of the others. The player sees his own one first.
void drawMatches(const Court& court) {
    constexpr int teams = 4, mostGoals = 4;
    const Value names = court.tables()["TcCrossSoccerTeam"], scores = Value::table();
    const int day = int(state(court).add("Days", 1).integer()),
              own = court.block("CrossSoccerRole")["SupportTeamId"].within(1, teams);
    RandomNum random;
    random.seed = std::uint32_t(Court::now());
    const auto goals = [&] { return int((random.lcRandom() >> 16) % (mostGoals + 1)); };
    const int opponent = (own - 1 + day % (teams - 1) + 1) % teams + 1;
    std::vector<int> line{own, opponent};
    for (int team = 1; team <= teams; team++)
        if (team != own && team != opponent) line.push_back(team);
    matches(court).clear();
    for (int red = 0; red < teams; red += 2) {
        const Value match = Value::table();
        for (const auto& [side, team] : {std::pair("Red", line[red]), std::pair("Blue", line[red + 1])}) {
            match.set(std::string(side) + "TeamId", team);
            match.set(std::string(side) + "TeamName", findRecord(names, {{"TeamId", team}})["TeamName"]);
            match.set(std::string(side) + "TeamScore", goals());
        }
        // Where nobody has scored the event takes it that there is no result yet.
        if (match["RedTeamScore"] == 0 && match["BlueTeamScore"] == 0) match.set("RedTeamScore", 1);
        matches(court).push(match);
        scores.push(picked(match, {"RedTeamScore", "BlueTeamScore"}));
    }
    event(court).set("MatchList", scores);
}

bool hasEnded(const Court& court) { return dateToSec(event(court)["EndTime"]) <= Court::now(); }

// No day follows that of its end.
std::int64_t dayOf(const Court& court) {
    const Value end = event(court)["EndTime"];
    return getPassDayIndex(event(court)["StartTime"]) - (hasEnded(court) ? getPassDayIndex(end) - 1 : 0);
}

// The matches with which the game begins are not those of the third day.
bool isAnotherDay(const Court& court) {
    const std::int64_t today = dayOf(court), last = state(court)["LastVisit"].integer(std::min(today, eventDays - 1));
    state(court).set("LastVisit", today);
    return last != today;
}

const PracticeRule enter(16801, [](Court& court, const Value&) {
    const Value midnight = "00:00:00";
    if (!event(court)["CrossSoccerGameTimeList"])
        event(court).set("CrossSoccerGameTimeList", Value::list({midnight, midnight, midnight, midnight, "23:59:59"}));
    if (hasEnded(court)) return court.fixedReply(16801);    // its results and its champion stay
    const bool isFromAnotherDay = isAnotherDay(court);
    if (isFromAnotherDay) state(court).set("Semifinals", matches(court).copy());
    if ((isDayOver(court) && setTimes(court)) || isFromAnotherDay) drawMatches(court);
    return court.fixedReply(16801);
});

const PracticeRule visitStadium(16830, [](Court& court, const Value&) {
    const Value times = event(court).make("CrossSoccerGameTimeList"), reply = court.fixedReply(16830);
    // A moment ago, so that the player finds it running.
    if (!state(court)["HasKickedOff"]) times.set(secondKickOff, timeOfDay(Court::now() - 1));
    state(court).set("HasKickedOff", true);
    reply.set("SoccerActivity", {{"CrossSoccerGameTimeList", times.copy()}});
    return reply;
});

// Those who win on the second day meet in the final, whoever plays for fun on the third.
Value semifinals(const Court& court) {
    const Value played = state(court)["Semifinals"];
    return dayOf(court) >= eventDays && played ? played : matches(court);
}

// Once the event is over: the winners of its semifinals have met, and the stronger team has won.
Value playFinal(const Court& court) {
    constexpr int number = 5;
    if (!hasEnded(court)) return {};
    const Value strengths = court.fixedReply(16801)["TeamTotalAttr"];
    Value champion;
    for (const Value& match : semifinals(court).items()) {
        const bool hasRedWon = match["RedTeamScore"].integer() >= match["BlueTeamScore"].integer();
        const Value team = match[hasRedWon ? "RedTeamId" : "BlueTeamId"];
        if (!champion || strengths[team].integer() > strengths[champion].integer()) champion = team;
    }
    return {{"MarchId", number}, {"WinTeamId", champion}, {"RedTeamScore", 2}, {"BlueTeamScore", 1}};
}

// The first day is written. On each later one the player is ranked among the supporters of his team.
Value dailyRanks(const Court& court) {
    const Value ranks = court.written(16820)["RoleRankData"].copy(),
                team = court.block("CrossSoccerRole")["SupportTeamId"];
    for (std::int64_t day = 2; day <= std::min(dayOf(court), eventDays) && team != 0; day++)
        ranks.push({{"DayNum", day}, {"TeamId", team}, {"Rank", 4}});
    return ranks;
}

// Those of earlier days, and the latest, of which there are two a day. The third day has only the final.
Value results(const Court& court) {
    const std::int64_t day = std::min<std::int64_t>(dayOf(court), 2);
    const Value reply = court.fixedReply(16820), played = reply["MatchInfo"], grades = reply.make("GradeRankStat");
    reply.set("RoleRankData", dailyRanks(court));
    std::int64_t number = 2 * day - 1, grade = 0;
    played.removeIf([number](const Value& result) { return result["MarchId"].integer() >= number; });
    for (const Value& match : semifinals(court).items()) {
        const std::int64_t red = match["RedTeamScore"].integer(), blue = match["BlueTeamScore"].integer();
        for (const char* team : {"RedTeamId", "BlueTeamId"}) grades.set(++grade, Value::list({match[team]}));
        const Value result = picked(match, {"RedTeamScore", "BlueTeamScore"});
        result.set("MarchId", number++);
        if (red != blue) result.set("WinTeamId", match[red > blue ? "RedTeamId" : "BlueTeamId"]);
        played.push(result);
    }
    if (const Value last = playFinal(court)) played.push(last);
    return reply;
}
const PracticeRule tellResults(16820, [](Court& court, const Value&) { return results(court); });

bool hasWon(const Court& court, const Value& team, std::int64_t day) {
    const auto isWon = [&](const Value& match) {
        return (match["MarchId"].integer() + 1) / 2 == day && isSameId(match["WinTeamId"], team);
    };
    return filter(results(court)["MatchInfo"], isWon).size() > 0;
}

const PracticeRule claimDay(16821, [](Court& court, const Value& fields) -> Value {
    constexpr int opening = 5;    // of the stadium, in the list of the day's times
    const Value day = fields["DayRank"];
    // The day of the final has times of its own.
    const char* times = day == eventDays ? "CrossSoccerActivityFinalsTimeList" : "CrossSoccerActivityTimeList";
    const Value opens = event(court)[times][opening];
    const bool isPlayed = day.integer() < dayOf(court) || Court::now() >= dateToSec(secToDate(Court::now(), opens));
    const Value entry = findRecord(dailyRanks(court), {{"DayNum", day}}), own = court.block("CrossSoccerRole");
    if (!isPlayed || !entry) return Court::refusal("There is nothing to claim.");
    const Value reply = fixedReplies::booked(court, 16821, fields);
    if (reply["Stat"].integer() != 0) return reply;
    const Value row = findRecord(court.tables()["TcCrossSoccerDailyAward"], {{"Day", day}});
    own.add("SoccerPoint", row[hasWon(court, entry["TeamId"], day.integer()) ? "PointWin" : "PointLost"][1][1]);
    reply.set("SoccerRoleInfo", own.copy());
    return reply;
});

// Whoever supported the champion is ranked by the score that he had.
template <int action> Value rankSupporters(Court& court, const Value& fields) {
    const Value own = court.block("CrossSoccerRole"), champion = playFinal(court)["WinTeamId"];
    own.set("ChampionScore", isSameId(own["SupportTeamId"], champion) ? own["SoccerScore"].integer() : 0);
    return fixedReplies::booked(court, action, fields);
}

const PracticeRule tellSupporters(16824, rankSupporters<16824>), rewardSupporters(16825, rankSupporters<16825>);

// One for each goal; the client knows when it falls.
const PracticeRule listPackets(16834, [](Court& court, const Value& fields) {
    const Value reply = fixedReplies::booked(court, 16834, fields), packets = reply.make("GoalRedList");
    const std::string day = std::to_string(state(court)["Days"].integer() + 1);
    for (const Value& match : matches(court).items())
        for (const std::string side : {"Red", "Blue"})
            for (int goal = 1; goal <= match[side + "TeamScore"].integer(); goal++) {
                const Value team = match[side + "TeamId"];
                packets.push({{"RedBoxGuid", "goal" + day + "-" + team.text() + "-" + std::to_string(goal)},
                    {"TeamId", team}, {"DayOrderId", goal}, {"CreatedAt", secToDate(Court::now(), "00:00:00")}});
            }
    return reply;
});
}
