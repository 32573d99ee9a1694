/*
 * Fetches the rankings of costumes and remembers them, so that a tab opened again needs no new
 * request. Requests go through ask, which notes the first player of each costume in the answer.
 * getOneCostumeRankData builds a page from those notes and asks for the costumes still unknown.
 * getCostumeIdsRankDatas asks regardless and stores the ranks by costume.
 */
#include "modules/family/lingSmokePavilion/CostumeRankMod.h"

#include "modules/family/lingSmokePavilion/CostumeListMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "value/lists.h"

namespace {
constexpr int byHolders = 17205, byLevel = 17206;

// The two actions answer under different fields, so the action that was sent has to be known when
// the reply is read.
Value ranksIn(const Value& reply, int action) { return reply[action == byLevel ? "CostumeLvRank" : "CostumeRank"]; }

Value idsOfTab(int tab) {
    // Tabs 1 to 3 are passed on as costume types, and tab 5 becomes an empty value, which selects
    // every type.
    if (tab != CostumeRankMod::owned)
        return costumeListMod().getTypeCostumeCfg(tab == CostumeRankMod::all ? Value() : Value(tab)).ids;
    Value ids = Value::table();
    for (Value costume : lingSmokePavilionMod().getRoleCostumeData().items()) ids.push(costume["CostumeId"]);
    return ids;
}
}

void CostumeRankMod::getCostumeRankData(const Value& costumeIds, int start, int end, Reply done) {
    ask(byHolders, costumeIds, start, end, done);
}

void CostumeRankMod::getCostumeRankListData(const Value& costumeIds, int start, int end, Reply done) {
    ask(byLevel, costumeIds, start, end, done);
}

void CostumeRankMod::ask(int action, const Value& costumeIds, int start, int end, const Reply& done) {
    send(action, {{"CostumeIdList", costumeIds.json()}, {"Start", start}, {"End", end}}, [=, this](const Value& reply) {
        for (auto [costumeId, ranks] : ranksIn(reply, action).fields()) {
            // A costume without ranks is noted with an empty list. It then counts as known, and a
            // later page does not ask for it again.
            const Value first = Value::table();
            if (const Value row = ranks["RankList"][1]) first.push(row);
            login.first.set(costumeId, {{"RankList", first}});
        }
        done(reply);
    });
}

void CostumeRankMod::askAll(const Value& costumeIds, std::function<void(Value ranks)> done) {
    const int action = costumeListMod().getNewSceneVersionUnlockState() ? byLevel : byHolders;
    ask(action, costumeIds, 0, 0, [=](const Value& reply) { done(ranksIn(reply, action)); });
}

void CostumeRankMod::getOneCostumeRankData(int tab, Reply done) {
    if (const Value page = login.pages[tab]) return done(page);
    const Value known = Value::table(), unknown = Value::table();
    for (Value id : idsOfTab(tab).items())
        if (const Value first = login.first[id]) known.set(id, first);
        else unknown.push(id);
    const auto show = [=, this](const Value& ranks) {
        const Value page = Value::table();
        // Fetched ranks and known first players meet in one page. With costumes 1, 2 and 3 on the
        // tab and 2 known, 1 and 3 are requested and 2 is added from the notes.
        page.merge(tableOr(ranks));
        page.merge(known);
        login.pages.set(tab, page);
        done(page);
    };
    // With nothing unknown the page is finished at once, and the callback runs before this method
    // returns.
    if (unknown.size() == 0) show(Value::table());
    else askAll(unknown, show);
}

void CostumeRankMod::getCostumeIdsRankDatas(const Value& costumeIds, Callback<> done) {
    if (costumeIds.size() == 0) return;
    askAll(costumeIds, [=, this](const Value& ranks) {
        // Goes by the ids that were asked for, not by those in the reply, so a costume missing
        // there has its older ranks overwritten.
        for (Value id : costumeIds.items()) login.byCostume.set(id, ranks[id]);
        done();
    });
}
