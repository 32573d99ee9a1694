/*
 * Makes replies from written ones, in which keys that begin with "$" are orders and texts that
 * begin with "$" stand for values. An Answer chooses the fitting case and turn when it is built;
 * `book` then checks the conditions, takes the costs, counts the request, gives the awards and
 * changes the account. `reply` comes last, so the values it fills in are those after all changes.
 * Requests come in through `booked`, deeds of the program through `happen`, and `unbooked` tells a
 * reply without carrying it out.
 */
#include "practice/fixedReply.h"

#include "practice/Court.h"
#include "practice/paths.h"
#include "practice/standings.h"
#include "practice/vitality.h"
#include "tools/random.h"
#include "tools/text.h"
#include "tools/time.h"
#include "value/lists.h"

using practicePaths::placeIn, practicePaths::valueAt;

namespace {
// All the wanted fields must match, so a case that wants none fits each request.
bool fits(const Value& wanted, const Value& fields) {
    for (const auto& [name, value] : wanted.fields())
        if (!isSameId(value, fields[name])) return false;
    return true;
}

bool standsForValue(const Value& value) {
    const std::string text = value.kind() == Value::Kind::text ? value.text() : "";
    // The letter after the sign makes the difference: "$count" stands for a value, while "$5" is
    // told as it is.
    return text.size() > 1 && text[0] == '$' && text[1] >= 'a' && text[1] <= 'z';    // no price
}

// {"$ranking", name of the standing, fields of a row...}: without fields, rows are records.
Value rankingOf(const Court& court, const std::vector<std::string>& words) {
    const Value rows = practiceStandings::tell(court, words[1])["RankList"];
    if (words.size() == 2) return rows;
    const Value lists = Value::table();
    for (const Value& row : rows.items()) {
        const Value list = Value::table();
        // The fields start at the third word, so words[2] goes to column 1 and words[3] to column
        // 2.
        for (std::size_t i = 2; i < words.size(); i++) list.set(int(i) - 1, row[words[i]]);
        lists.push(list);
    }
    return lists;
}

// At a path in the account, or in the written reply to a request, whose number is the first step.
Value toldAt(const Court& court, const std::string& path) {
    // A first step that is no number counts as 0 and means the account. "21302.Rank.1" is read as
    // "Rank.1" in the written reply to 21302, and "21302" alone is that whole reply.
    const int request = int(Value(split(path, ".").front()).integer());
    if (request == 0) return valueAt(court.account(), path);
    const std::size_t inner = path.find('.');
    return inner == path.npos ? court.written(request) : valueAt(court.written(request), path.substr(inner + 1));
}

// The making of one reply.
class Answer {
public:
    Answer(const Court& of, std::string name, const Value& written, Value sent);

    Value book();
    Value reply() const;

private:
    void fill(const Value& table) const;
    Value filled(const Value& value) const;
    Value valueOf(const std::vector<std::string>& words) const;
    Value prizeOf(const std::vector<std::string>& words) const;
    Value awardNames() const;
    bool earnsNothing() const;
    bool isPast(const Value& path) const;
    bool isReached() const;
    std::int64_t agreed() const { return (plan["$daily"] ? countsOfDay : counts)[counter].integer(); }
    bool takeCosts() const;
    void giveAwards() const;
    void changeAccount() const;

    const Court& court;
    const Value fields, plan, counts, countsOfDay;
    std::string counter;
    Value activityId;
    const Value earlier = Value::table();    // what the account had where "$adds" adds
    int times = 1;
};

// The plan is a copy, so that merging cases and turns into it leaves the written reply as it was.
Answer::Answer(const Court& of, std::string name, const Value& written, Value sent)
    : court(of), fields(std::move(sent)), plan(tableOr(written.copy())), counts(of.state("Agreed")),
      countsOfDay(of.state("AgreedToday")), counter(std::move(name)) {
    constexpr int mostAtOnce = 9999;
    // The first case that fits wins, and it has a count of its own. It is merged before "$by",
    // "$turns" and the others are read, so it may bring them along.
    for (const auto& [number, fitting] : plan["$cases"].fields()) {
        if (!fits(fitting["$when"], fields)) continue;
        plan.merge(fitting);
        counter += " case " + number.text();
        break;
    }
    // For action 21313, case 2 and a "$by" that names a field with 9015, the counter is "21313
    // case 2 9015". Limits and turns are thus kept apart for each value of that field.
    counter += " " + fields[plan["$by"].text()].text();
    if (const Value turns = plan["$turns"]) {
        const std::int64_t before = counts[counter].integer(), last = turns.size() - 1;
        // With three turns and 4 requests before, "$rounds" gives 4 % 3 + 1 = 2, the second.
        // Without it, min(4, 2) + 1 = 3: the last turn stays. The count is the lasting one, even
        // with "$daily".
        plan.merge(turns[(plan["$rounds"] ? before % turns.size() : std::min(before, last)) + 1]);
    }
    activityId = plan["$activity"] ? plan["$activity"] : fields["ActivityId"];
    if (plan["$times"]) times = fields[plan["$times"]].within(0, mostAtOnce);
}

Value Answer::book() {
    // A written refusal is told without counting or changing anything.
    if (plan["Stat"].integer() != 0) return reply();
    if (times < 1) return Court::refusal("That is too few.");
    // `times` was cut to the permitted range, so a difference means that more was sent. Refusing
    // is better than quietly doing fewer.
    if (plan["$times"] && fields[plan["$times"]].integer() != times) return Court::refusal("That is too many.");
    if (plan["$before"] && isPast(plan["$before"])) return Court::refusal("This event has ended.");
    if (!isReached() || earnsNothing()) return Court::refusal("There is nothing to claim.");
    // The whole amount must fit: with a limit of 5 and 3 had already, 2 more pass and 3 are
    // refused.
    if (const Value limit = plan["$limit"]; limit && agreed() + times > limit.integer())
        return Court::refusal(limit == 1 ? "You have had this already." : "The limit is reached.");
    // The last check, because it takes the costs as soon as it succeeds. No refusal may follow it.
    if (!takeCosts()) return Court::refusal("You don't have enough for this.");
    // Counted before awards and account are filled in, so "$count" includes this request there,
    // but not yet in the costs. Both books are kept, whichever one the limit uses.
    for (const Value& book : {counts, countsOfDay}) book.add(counter, times);
    giveAwards();
    changeAccount();
    for (const Value& push : filled(plan["$pushes"]).items())
        court.push(push["Id"], push["Data"], push["After"].number());
    return reply();
}

bool Answer::isPast(const Value& path) const {
    return dateToSec(valueAt(court.account(), path.text())) <= Court::now();
}

bool Answer::isReached() const {
    if (plan["$after"] && !isPast(plan["$after"])) return false;
    for (const auto& [path, least] : plan["$needs"].fields()) {
        const Value held = valueAt(court.account(), path.text());
        const Value amount = held.isTable() ? Value(held.size()) : held;
        // A list is measured by its length: a need of 3 fails with 2 entries. If the need itself
        // is false, the test is turned round, and the path must hold nothing or an empty list.
        if (least ? amount.integer() < least.integer() : held.isTable() ? amount != 0 : bool(held)) return false;
    }
    return true;
}

bool Answer::takeCosts() const {
    const Value costs = filled(plan["$costs"]);
    const auto amountOf = [this](const Value& cost) { return saturated(cost[3].number() * times); };
    // All costs are checked before the first is taken, so a player who lacks one of them keeps the
    // others.
    for (const Value& cost : costs.items())
        if (court.count(cost[1], cost[2], activityId) < amountOf(cost)) return false;
    for (const Value& cost : costs.items()) court.take(cost[1], cost[2], amountOf(cost), activityId);
    return true;
}

Value Answer::awardNames() const {
    return plan["$gives"] ? plan["$gives"] : Value::list({"AwardList", "Award", "Awards"});
}

bool Answer::earnsNothing() const {
    // Only an award written as "$prize" can make the claim fail, when the player's place earns
    // none. Other awards may be empty.
    for (const Value& path : awardNames().items())
        if (const Value award = valueAt(plan, path.text()); award.text().starts_with("$prize ") && !filled(award))
            return true;
    return false;
}

void Answer::giveAwards() const {
    for (const Value& path : awardNames().items()) {
        const auto [table, name] = placeIn(plan, path.text());
        const Value given = filled(table[name]);
        if (given.size() == 0) continue;
        // A single award may be written without a list around it. If its first entry is no table,
        // it is wrapped, so that the loop sees one award and not its parts.
        const Value awards = given[1].isTable() ? given : Value::list({given});
        for (const Value& award : awards.items()) {
            // An award is either a record with "Count" or a list with the count in third place.
            const Value count = award["ItemType"] ? Value("Count") : Value(3);
            if (award[count].kind() != Value::Kind::integer) continue;    // no award, though it has the name
            award.set(count, saturated(award[count].number() * times));
            court.give(Value::list({award}), award["ActivityId"] ? award["ActivityId"] : activityId);
        }
        // What was given replaces the text in the plan. Otherwise the reply would fill it in
        // again, and "$chance" could tell another number than the player got.
        table.set(name, given);
    }
}

void Answer::changeAccount() const {
    for (const auto& [path, value] : plan["$sets"].fields()) {
        const auto [table, key] = placeIn(court.account(), path.text());
        table.set(key, filled(value));
    }
    for (const auto& [path, value] : plan["$adds"].fields()) {
        const auto [table, key] = placeIn(court.account(), path.text());
        const Value added = filled(value);
        // A list gets the value as a new entry, a number is raised by it.
        if (table[key].isTable() || added.isTable()) table.make(key).push(added);
        else {
            // Kept for "$counted", which tells the growth since then: 40 before and 50 now make
            // 10. It must name the path just as "$adds" does.
            earlier.set(path, table[key].integer());
            table.add(key, added);
        }
    }
    for (const auto& [path, value] : plan["$takes"].fields()) {
        const auto [table, key] = placeIn(court.account(), path.text());
        if (table[key].isTable()) table[key].removeIf([gone = value](const Value& one) { return one == gone; });
    }
    // These two come last, so that they see the account with all its changes.
    practiceStandings::tellPlaces(court);
    practiceVitality::update(court);
}

// {"$prize", place, record, ranges, awards, leader's awards}
Value Answer::prizeOf(const std::vector<std::string>& words) const {
    // A name without a dot is a standing; with one it is a path to the place, which may itself be
    // written as a text that stands for a value.
    const bool isInRanking = words[1].find('.') == std::string::npos;
    const Value place =
        isInRanking ? practiceStandings::tell(court, words[1])["Rank"] : filled(toldAt(court, words[1]));
    const Value record = toldAt(court, words[2]), ranges = record[words[3]];
    const int range = practiceStandings::rangeOf(ranges, place);
    const bool leads = words.size() > 5 && practiceStandings::isPaidAsLeader(court, words[1]);
    const std::string& awards = words[leads ? 5 : 4];
    // Awards are either a list beside the ranges, with one entry for each, or a field within the
    // range. The copy matters because giveAwards multiplies the counts in it.
    return (record[awards] ? record[awards][range] : ranges[range][awards]).copy();
}

Value Answer::valueOf(const std::vector<std::string>& words) const {
    const std::string argument = words.size() > 1 ? words[1] : "";
    if (words[0] == "$sent") return fields[argument].copy();
    if (words[0] == "$count") return agreed();
    if (words[0] == "$left") {
        // Told from the first cost. In the reply this is what remains after paying.
        const Value cost = filled(plan["$costs"][1]);
        return court.count(cost[1], cost[2], activityId);
    }
    if (words[0] == "$held")
        return court.count(Value(argument).integer(), words.size() > 2 ? Value(words[2]).integer() : 0, activityId);
    if (words[0] == "$counted") return valueAt(court.account(), argument).integer() - earlier[argument].integer();
    if (words[0] == "$place") return practiceStandings::tell(court, argument)["Rank"];
    if (words[0] == "$award") return practiceStandings::awardState(court, argument);
    if (words[0] == "$prize") return prizeOf(words);
    if (words[0] == "$ranking") return rankingOf(court, words);
    if (words[0] == "$chance") return randomNumber(Value(argument).number(), Value(words[2]).number());
    // A word that none of the lines above knows is taken as a time, without its sign.
    if (words[0] != "$block") return Court::timeOf(words[0].substr(1));
    return toldAt(court, argument).copy();
}

// Puts the values in the place of the texts that stand for them, and drops what is not sent.
void Answer::fill(const Value& table) const {
    // Orders are dropped before anything is filled in, so their texts are not worked out for
    // nothing. The table itself is changed, so only copies may be passed, as `filled` does.
    table.removeIf(
        [](const Value& key, const Value&) { return key.kind() == Value::Kind::text && key.text().starts_with('$'); });
    for (const auto& [key, value] : table.fields())
        if (value.isTable()) fill(value);
        else if (standsForValue(value)) table.set(key, valueOf(split(value.text(), " ")));
}

Value Answer::filled(const Value& value) const {
    // `fill` replaces entries of a table, so the value is wrapped in a list; that way a bare text
    // such as "$count" is replaced, too.
    const Value copy = Value::list({value.copy()});
    fill(copy);
    return copy[1];
}

Value Answer::reply() const {
    const Value made = filled(plan);
    if (made["SysTime"]) made.set("SysTime", secToDate(Court::now()));
    return made;
}

Value serverTables(const Court& court, const Value& names) {
    const Value tables = Value::table();
    // Tables that the server does not have are left out of the reply.
    for (const auto& [name, held] : names.fields())
        if (const Value rows = court.serverTables()[name]) tables.set(name, {{"Ver", "1"}, {"CfgData", rows}});
    return {{"CfgInfo", tables}};
}
}

Value fixedReplies::booked(const Court& court, int action, const Value& fields) {
    // A written reply goes first; the request for tables is only looked at without one.
    if (const Value written = court.written(action))
        return Answer(court, std::to_string(action), written, fields).book();
    if (const Value names = fields["TableNameDict"]) return serverTables(court, Value::parse(names.text()));
    return Court::refusal("The practice server does not offer this.");
}

Value fixedReplies::unbooked(const Court& court, int action) {
    // Case and turn are chosen as if no fields were sent. No condition is checked and nothing is
    // counted, taken or given.
    return Answer(court, std::to_string(action), court.written(action), {}).reply();
}

void fixedReplies::happen(const Court& court, const std::string& name, const Value& deed) {
    // The deed is booked like a written reply and counted under its name. The answer is dropped,
    // so a limit or need that is not met just means that nothing happens.
    Answer(court, name, deed, {}).book();
}
