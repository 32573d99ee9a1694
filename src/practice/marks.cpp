#include "practice/marks.h"

#include "practice/Court.h"
#include "practice/paths.h"

#include <algorithm>

using practicePaths::placeIn;

namespace {
bool stands(const Court& court, const std::string& reason, const Value& value) {
    const bool isRequest = std::ranges::all_of(reason, [](char letter) { return letter >= '0' && letter <= '9'; });
    if (isRequest) return court.state("Requests")[reason].integer() < value.integer();
    const auto [table, key] = placeIn(court.account(), reason);
    return table[key] == value;
}
}

void practiceMarks::note(const Court& court, int action, const Value& reply) {
    if (reply["Stat"].integer() == 0) court.state("Requests").add(std::to_string(action), 1);
    for (const auto& [path, reasons] : court.state("Marks").fields()) {
        bool isLit = false;
        for (const auto& [reason, value] : reasons.fields()) isLit |= stands(court, reason.text(), value);
        const auto [table, key] = placeIn(court.account(), path.text());
        table.set(key, isLit);
    }
}
