/*
 * Keeps deeds by name and makes those happen whose time has come. Registered deeds go first, then
 * those written in the state `Others`, which are booked as fixed replies. Both note their next
 * times by name in `OthersNext`.
 */
#include "practice/others.h"

#include "practice/fixedReply.h"

#include <map>

namespace {
struct Deed {
    int minutes;
    PracticeDeed::Happen happen;
};

// Filled before `main` begins, and not changed any more.
std::map<std::string, Deed>& deeds() {
    // Made at first use, as registrations in different files run in no fixed order before `main`.
    static std::map<std::string, Deed> all;
    return all;
}

// The first time, too, is so many minutes away.
bool isDue(const Court& court, const std::string& name, std::int64_t minutes) {
    const Value next = court.state("OthersNext"), due = next[name];
    if (due && due.integer() > Court::now()) return false;
    next.set(name, Court::now() + minutes * 60);
    return bool(due);
}
}

PracticeDeed::PracticeDeed(const char* name, int minutes, Happen happen) { deeds()[name] = {minutes, happen}; }

void practiceOthers::act(const Court& court) {
    for (const auto& [name, deed] : deeds())
        if (isDue(court, name, deed.minutes)) deed.happen(court);
    for (const auto& [name, deed] : court.state("Others").fields())
        if (isDue(court, name.text(), deed["Minutes"].integer())) fixedReplies::happen(court, name.text(), deed);
}

Value practiceOthers::next(const Value& callers) { return callers.size() > 0 ? callers.remove(1) : Value(); }
