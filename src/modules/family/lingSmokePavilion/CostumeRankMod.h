// Who has a costume, and who has raised it most: {RankList} for each costume. Known until the player leaves the shop.
#pragma once
#include "modules/Module.h"

class CostumeRankMod : public Module {
public:
    // The newer pavilion ranks by level, the second one.
    void getCostumeRankData(const Value& costumeIds, int start, int end, Reply done = {});
    void getCostumeRankListData(const Value& costumeIds, int start, int end, Reply done = {});

    // A page has the ranks by costume. Those of a costume whose first player is known already may be that one alone.
    enum Tab { owned = 4, all = 5 };    // 1 to 3 are the costume types
    void getOneCostumeRankData(int tab, Reply done = {});

    void getCostumeIdsRankDatas(const Value& costumeIds, Callback<> done = {});    // not called if there are no ids
    Value getCostumeIdRankDatas(const Value& costumeId) const { return login.byCostume[costumeId]; }
    void refreshcotumeRankDatas() { login.byCostume = Value::table(); }

    void forget() { login = {}; }

private:
    // What begins anew with every login.
    struct Login {
        Value first = Value::table(), pages = Value::table(), byCostume = Value::table();
    };

    void init() override { forget(); }
    void ask(int action, const Value& costumeIds, int start, int end, const Reply& done);
    void askAll(const Value& costumeIds, std::function<void(Value ranks)> done);

    Login login;
};

inline CostumeRankMod& costumeRankMod() { return module<CostumeRankMod>(); }
