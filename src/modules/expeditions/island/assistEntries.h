// The entries of the two lists in which allies ask for help: against an enemy, and for a captured minister.
#pragma once
#include "value/value.h"

#include <vector>

namespace island {
enum class AssistStatus { claimable = 1, waiting, open, closed, killed, claimed };
AssistStatus judgeAssistStatus(const Value& entry, const Value& helperLimit = {});

struct Health {
    Value hp, maxHp;
};
Health getIslandAssitHpMaxHp(const Value& entry);    // of its target

struct Target {
    Value cfgId;
    std::string name;
    Value serverId = {};    // these two of a player
    std::string nickName = {};
};
Target getIslandPvpNickName(const Value& entry);

enum CaptureStatus { captured, helpAsked, redeemable, redeemed };
enum class RedemptionStatus { none, own, open, redeemed, full, helped };
RedemptionStatus judgeRedempAssistStatus(const Value& entry);

// Where the rows of such a list stand, and the ids of the rows above which "mine" and "others" are written.
enum class Sections { none, both, othersOnly, ownOnly };
struct AssistLayout {
    Value firstOwn, firstOther;
    std::vector<int> rowY;
};
AssistLayout getHelpWarListPosY(const Value& entries, Sections sections, bool byCapture = false);
}
