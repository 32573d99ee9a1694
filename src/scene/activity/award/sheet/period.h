// The days on which a ranking runs, as a line of text.
#pragma once
#include "ui/widgets/textFlow.h"
#include "value/value.h"

struct Period {
    enum Form {
        words,         // month and day, each followed by the language's word for it
        dayFirst,      // 05/03-12/04
        monthFirst,    // 03/05-04/12
        monthNames,    // 5 Mar~12 Apr
    };
    Value start, end;    // date-time texts; without an end the start stands alone
    Form form = words;
    bool hasLabel = true;
    std::string prefix = {};
};

std::vector<InlinePiece> periodPieces(const Period& period);
