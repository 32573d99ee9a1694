// What a language says in one text table serves all others whose English is the same: "Change" is translated once.
// Its configs/phrases.json translates texts by their English, wherever they stand. Without that file nothing of this holds.
#pragma once
#include "value/value.h"

#include <functional>

class Phrases {
public:
    Phrases();
    void translate(const Value& table) const;    // its English texts, in place, those of the tables inside too

private:
    // By the English text; false where the language itself says it in several ways, as it means several things.
    Value known = Value::table();
};

const Phrases& phrases();    // of the language whose tables are read now

// Every text that the language has of its own in the text tables, with its English.
void forEachTranslation(const std::function<void(const Value& own, const Value& english)>& visit);
