/*
 * Asks for notices and reports, and finds which reports are newer than the last one read. The
 * three requests put their page in the one `stores->history`, so it holds whichever list came
 * last. askReports() also raises the `newest` mark, which the setters of the class copy to `read`
 * for judgeIfNewInfo() to compare.
 */
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "tools/time.h"

namespace {
Value fieldsOf(const CrossAncientSealMod::ReportQuery& query) {
    return {{"LastId", query.lastId}, {"AffairTime", query.affairTime}, {"Limit", query.limit}};
}

// Relies on the newest-first order. With reports of 12:00, 11:00 and 9:00 and a mark of 10:00 it
// gives row 3, so two are new. Without a mark, or when all are newer, it gives 0.
int firstNotAfter(const Value& reports, const Value& time) {
    for (int row = 1; time && row <= reports.length(); row++)
        if (dateToSec(reports[row]["AffairTime"]) <= dateToSec(time)) return row;
    return 0;
}
}

void CrossAncientSealMod::getNoticeRecord(const Value& limit, bool notLoading, Reply listener) {
    const Value fields = {{"Limit", limit}};
    if (notLoading) fields.set("notLoading", true);
    ask(16031, fields, [this, listener](const Value& reply) {
        if (const Value history = reply["RuinsHistory"]) {
            stores->history = history;
            eventManager().dispatchEvent("cross_ancient_seal_update_notice");
        }
        listener(reply);
    });
}

void CrossAncientSealMod::getNotice(const ReportQuery& query) {
    ask(16032, fieldsOf(query), [this, listener = query.listener](const Value& reply) {
        if (const Value history = reply["RuinsHistory"]) stores->history = history;
        listener(reply);
    });
}

void CrossAncientSealMod::askReports(int action, const ReportQuery& query, ReadMark Own::*mark) {
    ask(action, fieldsOf(query), [this, mark, listener = query.listener](const Value& reply) {
        if (const Value history = reply["RuinsHistory"]) stores->history = history;
        setBattleRecordRed(false);
        eventManager().dispatchEvent("updateCrossReportRedPoint", false);
        eventManager().dispatchEvent("updateCrossEnterGroupRedPoint");
        listener(reply);
        if (!mark) return;
        Value& newest = ((*own).*mark).newest;
        // Compared because guard reports pass their mark with older pages too, which must not move
        // it back.
        if (const Value time = reply["RuinsHistory"][1]["AffairTime"]; dateToSec(time) > dateToSec(newest))
            newest = time;
    });
}

RuinsPlay::ReportRows CrossAncientSealMod::judgeIfNewInfo(const Value& reports, bool markNew, bool guard) const {
    const Value mark = guard ? getLastreadGuardTime() : getLastReadAllTime();
    // Only the full list gets tall rows, and only when new ones are marked.
    return layOut(reports, markNew && !guard ? fullRow : compactRow, markNew ? firstNotAfter(reports, mark) : 0);
}
