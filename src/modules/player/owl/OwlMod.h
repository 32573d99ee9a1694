// The characters that owl cards belong to, and who comes with whom.
#pragma once
#include "engine/registry.h"
#include "value/value.h"

class OwlMod {
public:
    Value getOwlList(Key kind) const;    // "minister" or "concubine"
    bool judgeIsOwl(const Value& ministerId) const;
    Value getOwlByItem(Key first, Key second, Key third) const;

    // None for a minister without a consort
    Value getConcubineByministerId(const Value& ministerId) const;
    Value getItemIdByministerId(const Value& ministerId) const;    // the item that binds them
};

inline OwlMod& owlMod() { return module<OwlMod>(); }
