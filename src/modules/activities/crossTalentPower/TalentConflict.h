// The talent showdown holds one of the player's ministers. Before the server develops him, or the consort who goes with
// him, it asks back: the reply then has a `ParagonErrorCode` and nothing else in it counts.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

#include <string>

struct TalentConflict {
    Value ministerId;
    Callback<> goOn;                   // sends the same request again with `ParagonCheck` 2
    std::string strengthening = {};    // what it takes, such as "Soul x3"; none where items are merely used
    std::string actionTxt = {};        // names that request on its button; otherwise it reads "Continue"
    bool isTracked = true;             // the way to the event counts in the statistics
    bool isConsort = false;            // who is developed is the consort who goes with the minister
};

// Whether the reply is such a question. The player then chooses between the event and going on.
bool isTalentConflict(const Value& reply, const TalentConflict& conflict);

// What the strengthening takes that the player has just chosen.
std::string strengtheningItem();
