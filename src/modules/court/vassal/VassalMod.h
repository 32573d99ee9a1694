// The vassal states. They send tribute, gemstones and maids, of whom the player teaches the maids and gives them to
// consorts.
#pragma once
#include "enum/VASSAL_TRIBUTE_STATUS.h"
#include "modules/Module.h"
#include "modules/court/vassal/VassalTables.h"
#include "modules/timed/KeptForDay.h"

#include <utility>

class VassalMod : public Module, public VassalTables {
public:
    enum Request { raiseVassal = 14505 };

    // The foreign affairs as the server last told them. Without a name it is the record itself.
    void initData(const Value& reply);
    Value getVassalData() const { return login->affairs; }
    Value getVassalData(Key field) const { return login->affairs[field]; }
    void updateVassalData(const Value& fields) { login->affairs.merge(fields); }

    Value getForeignPoint() const { return login->foreignPoint; }    // for upgrades
    void updateForeignPoint(const Value& points) { login->foreignPoint = points.integer(); }
    void addForeignPoint(const Value& amount) { login->foreignPoint += amount.integer(); }

    // Gemstones, and what they buy
    Value getGemstoneNum() const { return login->affairs["GemstoneNum"]; }
    // How many of each were bought, by shop id.
    Value getGemstoneExchangeData() const { return login->affairs.make("GemstoneExchangeData"); }
    std::int64_t getItemNeedGem(const Value& shopRow) const;    // dearer with each purchase

    // States
    Value getVassalStateInfo(const Value& stateId) const;
    void updateVassalStateDataWithId(const Value& stateId, const Value& fields);
    VASSAL_TRIBUTE_STATUS::Type getVassalCanTributeStatus(const Value& state) const;    // a record or an id
    Value getRecentTributeVassalId() const;                                             // the first that is ready

    // Maids
    Value getTeachVassalInfo() const;                  // the state whose maid waits to be taught
    bool checkFirstTeach() const;                      // no consort has a maid yet
    static Value getAllAddValue(const Value& list);    // totals by attribute
    std::pair<Value, Value> getTenTimeServeList(const Value& state = {}) const;    // the maids, and the best of them
    void setTenTimeAttSowBoxFlag(bool flag) { login->showBox = flag; }
    bool getTenTimeAttSowBoxFlag() const { return login->showBox; }

    // Requests
    void askVassalData(Reply done, Reply failed = {});    // `failed` gets the reason, which is a toast without it
    void acceptVassalTribute(const Value& stateId, Reply done, const Value& useItem = 0);
    void forceTenVassalTribute(const Value& stateId, Reply done);
    void onekeyVassalTribute(Reply done);    // of all that are ready
    void teachVassalMaid(const Value& stateId, const Value& won, Reply done);
    void largessVassalMaid(const Value& stateId, const Value& concubineId, Reply done);
    void tenVassalTributeAward(const Value& stateId, const Value& concubineId, Reply done);    // ten maids at once
    void upgradeVassal(const Value& stateId, Reply done);
    void gemExchange(const Value& shopRow, Reply done);
    void checkSpecialEvent(Callback<> done);

private:
    // What begins anew with every login.
    struct Login {
        Value affairs = Value::table();
        std::int64_t foreignPoint = 0;
        bool showBox = false;

        void beginDay() const;    // each state sends its free tributes again
    };

    void init() override;
    void takeGemstones(const Value& reply);
    void takeTribute(const Value& stateId, const Value& reply);
    void giveMaids(int action, const Value& stateId, const Value& concubineId, const Reply& done);

    KeptForDay<Login> login;
};

inline VassalMod& vassalMod() { return module<VassalMod>(); }
