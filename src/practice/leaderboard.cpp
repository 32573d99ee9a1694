#include "practice/PracticeRule.h"
#include "value/lists.h"

namespace {
const PracticeRule tellRanking(
    11601, [](Court& court, const Value& fields) { return tableOr(court.state("Rankings")[fields["Type"]]).copy(); });
}
