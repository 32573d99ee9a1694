/*
 * Keeps marks in the local record under topic, role id, event and mark name. Without an event
 * nothing is read or written. A mark for today is stored as a pair of date and value, and getToday
 * gives none once that date is past.
 */
#include "modules/session/archive/LocalMarks.h"

#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Runtime.h"
#include "tools/time.h"

Value LocalMarks::get(Key mark) const {
    if (!event) return {};
    // A copy, so that changing the result doesn't alter the record without a save.
    return archiveMod().getLocalData()[topic][runtime().rid.text()][event.text()][mark].copy();
}

void LocalMarks::set(Key mark, Value value) const {
    if (!event || get(mark).sameContent(value)) return;    // every save writes the whole file
    archiveMod().getLocalData().make(topic).make(runtime().rid.text()).make(event.text()).set(mark, value.copy());
    archiveMod().save();
}

Value LocalMarks::getToday(Key mark) const {
    const Value dated = get(mark);
    return isToday(dated[1]) ? dated[2] : Value();
}

void LocalMarks::setToday(Key mark, Value value) const {
    set(mark, value.isNone() ? value : Value::list({secToDate(dataMod().getNowTime()), value}));
}
