/*
 * Stores the client's guide progress and answers with an empty table.
 */
#include "practice/PracticeRule.h"

namespace {
const PracticeRule saveProgress(10110, [](Court& court, const Value& fields) {
    court.block("TbRole").set("NewbieGuide", fields["NewbieGuide"]);
    return Value::table();
});
}
