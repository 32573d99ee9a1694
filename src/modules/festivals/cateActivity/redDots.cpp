/*
 * Marks the event red when a reply's AchieveStatus is 1.
 */
#include "modules/player/redDot/RedDots.h"

namespace {
bool hasAward(const Value& reply) { return reply["CateRole"]["AchieveStatus"] == 1; }

const RedDots dots{{"cate_activity", {.actionListener = hasAward}}};
}
