/*
 * Answers which characters are owls and who is bound to whom, from the configuration alone and
 * without state of its own. The consort and the item of a minister are both found through
 * `bindingOf`.
 */
#include "modules/player/owl/OwlMod.h"

#include "configs/CfgManager.h"
#include "value/lists.h"

namespace {
// {item id, {minister id, consort id}}
Value::Field bindingOf(const Value& ministerId) {
    // An entry with key 501 and value {12, 7} binds minister 12 to consort 7 by item 501. The
    // search runs by minister, and the first match counts.
    for (const Value::Field& binding : cfgManager()["envset"]["BINDING"].fields())
        if (isSameId(binding.value[1], ministerId)) return binding;
    // An empty field lets both callers return none without a check of their own.
    return {};
}
}

Value OwlMod::getOwlList(Key kind) const { return cfgManager()["envset"]["OWL_LIST"][kind]; }

bool OwlMod::judgeIsOwl(const Value& ministerId) const { return containsId(getOwlList("minister"), ministerId); }

Value OwlMod::getOwlByItem(Key first, Key second, Key third) const {
    return cfgManager()["envset"]["RECRUIT_ITEM_TO_MINISTER"][first][second][third];
}

Value OwlMod::getConcubineByministerId(const Value& ministerId) const { return bindingOf(ministerId).value[2]; }

Value OwlMod::getItemIdByministerId(const Value& ministerId) const { return bindingOf(ministerId).key; }
