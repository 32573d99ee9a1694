// The practice server gives a developer what he asks for. It knows no commands, and says so.
#include "practice/PracticeRule.h"

namespace {
const PracticeRule grant(12301, [](Court& court, const Value& fields) -> Value {
    return {{"AwardList", court.give(Value::parse(fields["AwardList"].text()))}};
});
}
