#include "scene/page/silence.h"

#include "modules/session/archive/LocalMarks.h"
#include "value/lists.h"

namespace {
// All of them are one mark, so that those of earlier days don't pile up.
constexpr const char* mark = "silenced";
Value silencedToday() { return LocalMarks("questions").getToday(mark); }
}

bool page::isSilenced(const std::string& question, const Value& cost) {
    const Value agreed = silencedToday()[question];
    return agreed && agreed["Type"] == cost[1] && agreed["Id"] == cost[2] &&
           cost[3].integer() <= agreed["Count"].integer();
}

void page::silence(const std::string& question, const Value& cost) {
    const Value all = tableOr(silencedToday());
    all.set(question, Value{{"Type", cost[1]}, {"Id", cost[2]}, {"Count", cost[3].integer()}});
    LocalMarks("questions").setToday(mark, all);
}
