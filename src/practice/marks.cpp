/*
 * Keeps the marks in the account up to date, in two ways. Marks with a record of reasons are set
 * by note after each request, from request counts and field values. Marks with a list are worked
 * out by lookAnew, which tries requests on a copy of the account; beforeTelling calls it only for
 * replies that carry such marks. A list may refer to a mark of the other kind and then reads what
 * note has stored.
 */
#include "practice/marks.h"

#include "practice/Court.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/paths.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>

using practicePaths::placeIn;

namespace {
// Lists count from 1, while a record has request numbers or paths as its keys.
bool isList(const Value& reasons) { return bool(reasons[1]); }

Value whatStandsAt(const Court& court, const Value& path) {
    const std::string own = "State.", name = path.text();
    if (name.starts_with(own)) {
        // "State.Name.Field" becomes the state "Name" and the path "Field" in it, so a field must
        // follow the name.
        const std::size_t end = name.find('.', own.size());
        return practicePaths::valueAt(court.state(name.substr(own.size(), end - own.size())), name.substr(end + 1));
    }
    return practicePaths::valueAt(court.account(), path.text());
}

bool stands(const Court& court, const std::string& reason, const Value& value) {
    // A reason of digits alone is a request number: with 2 as its value it stands after no or one
    // agreed request, and no longer after the second.
    const bool isRequest = std::ranges::all_of(reason, [](char letter) { return letter >= '0' && letter <= '9'; });
    if (isRequest) return court.state("Requests")[reason].integer() < value.integer();
    return whatStandsAt(court, reason) == value;
}

bool isAnyThere(const Value& value) {
    if (value.isTable()) return value.size() > 0;
    return value && value != 0 && value != "";
}

// One look at all that can be claimed. The requests are tried out one after another on the same copy of the account, as
// no two claim the same.
class MarkSearch {
public:
    explicit MarkSearch(const Court& of) : court(of), marks(of.state("Marks")) {}

    bool isLit(const Value& path) {
        const Value reasons = marks[path];
        if (!isList(reasons)) return isAnyThere(whatStandsAt(court, path));
        // A stored false is an answer too, hence the test for none. The answer is stored only
        // after the reasons were tried, so marks must not refer to each other in a circle.
        if (const Value answer = found[path]; !answer.isNone()) return bool(answer);
        bool isLit = false;
        for (const Value& reason : reasons.items()) isLit = isLit || holds(reason);
        found.set(path, isLit);
        return isLit;
    }

private:
    bool holds(const Value& reason) {
        if (!reason.isTable()) return isLit(reason);
        // The stored values are looked at before the request is tried, as a trial changes the copy
        // that later trials use.
        if (reason["Can"])
            return !isAnyThere(whatStandsAt(court, reason["Unless"])) && isDue(reason) && agrees(reason["Can"]);
        if (const Value end = reason["Until"]; end && dateToSec(whatStandsAt(court, end)) <= Court::now()) return false;
        if (reason["Lit"]) return isLit(reason["Lit"]);
        if (reason["Full"]) return isFull(whatStandsAt(court, reason["Full"]), reason["Share"].number(1));
        return agrees(reason);
    }

    bool agrees(const Value& request) {
        const int action = int(request[1].integer());
        // The copy keeps the "$each" text in the stored marks from being overwritten by the ids
        // tried here.
        const Value fields = tableOr(request[2].copy());
        for (const auto& [name, value] : fields.fields()) {
            const std::vector<std::string> words = split(value.text(), " ");
            if (words.front() != "$each") continue;
            // Records with CfgId 3 and 7 are tried in turn until one is agreed to. The inner call
            // replaces a further "$each" field, so the combinations are tried as well.
            for (const Value& record : whatStandsAt(court, words[1]).items()) {
                fields.set(name, record[words[2]]);
                if (agrees(Value::list({action, fields}))) return true;
            }
            return false;
        }
        const PracticeRule::Answer rule = PracticeRule::find(action);
        const Value answer = rule ? rule(trial, fields) : fixedReplies::booked(trial, action, fields);
        return answer["Stat"].integer() == 0;
    }

    bool isDue(const Value& reason) const {
        const Value since = reason["Since"];
        return !since || dateToSec(whatStandsAt(court, since)) + reason["Seconds"].integer() <= Court::now();
    }

    // With a share of 0.5 and MaxRounds of 10 this holds from 5 on. A counter without MaxRounds is
    // not full.
    static bool isFull(const Value& counter, double share) {
        return counter["MaxRounds"] && counter["Remaining"].number() >= share * counter["MaxRounds"].number();
    }

    const Court& court;
    const Value marks, found = Value::table();
    // Must stay below court: members are initialised in the order of their declaration, and this
    // one is made from it.
    Court trial = court.rehearsal();
};

void setMember(const Value& list, std::int64_t number, bool isIn) {
    // Removing the number first keeps it from standing in the list twice.
    list.removeIf([number](const Value& one) { return one == number; });
    if (isIn) list.push(number);
}

// Whether the reply has a part of the account in which a mark stands.
bool tellsOfMarks(const Court& court, int action) {
    constexpr int login = 10001, hub = 15306;    // the latter answers like the sync 10053
    if (action == login || action == hub) return true;
    const std::string reply = court.written(action).json();
    // Only the first part of the path is sought, as text. A longer block name that begins alike
    // matches too, which merely costs an extra look.
    for (const auto& [path, reasons] : court.state("Marks").fields())
        if (isList(reasons) && reply.find("$block " + split(path.text(), ".").front()) != std::string::npos)
            return true;
    return false;
}
}

void practiceMarks::note(const Court& court, int action, const Value& reply) {
    // Counted before the marks are set, so the request that reaches the number already puts its
    // mark out.
    if (reply["Stat"].integer() == 0) court.state("Requests").add(std::to_string(action), 1);
    for (const auto& [path, reasons] : court.state("Marks").fields()) {
        if (isList(reasons)) continue;
        bool isLit = false;
        // One reason that stands is enough to light the mark.
        for (const auto& [reason, value] : reasons.fields()) isLit |= stands(court, reason.text(), value);
        const auto [table, key] = placeIn(court.account(), path.text());
        table.set(key, isLit);
    }
}

void practiceMarks::beforeTelling(const Court& court, int action) {
    const Value known = court.state("TellsOfMarks");
    // Found out once for each action and then kept in the state, so the written reply is not
    // searched every time.
    if (known[action].isNone()) known.set(action, tellsOfMarks(court, action));
    if (known[action]) lookAnew(court);
}

void practiceMarks::lookAnew(const Court& court) {
    // One search serves the whole round, so marks that refer to each other share their answers and
    // the trial copy is made once.
    MarkSearch search(court);
    for (const auto& [path, reasons] : court.state("Marks").fields()) {
        if (!isList(reasons)) continue;
        const std::vector<std::string> words = split(path.text(), " ");
        const auto [table, key] = placeIn(court.account(), words.front());
        const bool isLit = search.isLit(path);
        if (words.size() > 1) setMember(table.make(key), Value(words[1]).integer(), isLit);
        else if (table[key].kind() == Value::Kind::integer)
            table.set(key, int(isLit));    // its event wants a 1, or a 0
        else table.set(key, isLit);
    }
}
