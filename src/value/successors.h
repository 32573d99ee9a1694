// For what others of its kind follow, such as an encounter or a round of a quiz. The server leaves out what is empty, so
// whatever is merged over the last one would inherit that. Events have `EventModule` for it.
#pragma once
#include "value/lists.h"

// Whether a record names another one than is known. Without an id it tells more of the same.
inline bool isAnother(const Value& id, const Value& known) { return id && !isSameId(id, known); }

// The same, but only where one is known: whether that has come to its end.
inline bool isSuccessor(const Value& id, const Value& known) { return known && isAnother(id, known); }

// Merges what is told of the same one. Another one begins empty; then this is true.
inline bool mergeOrBegin(Value& store, const Value& changes, Key id) {
    const bool begins = isAnother(changes[id], store[id]);
    if (begins) store = {};
    mergeInto(store, changes);
    return begins;
}
