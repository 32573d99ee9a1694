// The marriage of heirs with those of other players, of this server or (`cross`) of others. The server makes every match.
// Lists that it sends in pages are records {page, list, allCount}, whose page is "noMore" after the last one.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class PrinceMarryMod : public Module {
public:
    enum Request { seekOtherMates = 13705, seekOtherMatesAcross = 13722 };

    // The player's heirs by their way to marriage
    Value getNeedSeekMateList() const;
    Value getSeekingMateList() const;    // the strongest first
    Value getMarryList() const;
    static bool isSeekMate(const Value& prince);
    static int judgeMarryNeedItemId(const Value& prince, bool cross);

    // Those who are not married, as the server filters them
    enum Mode { firstPage = 0, cached = 1 };    // without a mode or with another one: the next page
    void getNotMarryList(Reply done, const Value& mode = {}, bool cross = false, bool keepSort = false);
    Value getTbNotMarryPrinceData();
    void setSortMarrySettings(const Value& title, const Value& sex) { login.sort = {{"Title", title}, {"Sex", sex}}; }
    Value getSetSortMarrySettings(Key name) const { return login.sort[name]; }
    void getMarriedList(Reply done, bool reset = false);
    void getPrinceMarryList(Reply done);

    // Whether the matchmaker has proposals to show
    void getNpcInfo(Reply done = {});
    bool getAskSeekStatus(bool cross) const { return kept->proposals[cross].isShown; }
    void updateAskSeekStatus(bool cross);

    // Looking for a mate. What takes an item answers false if there is none, and `noItem` gets its name.
    using NoItem = Callback<std::string>;
    bool recruitMarry(const Value& prince, Callback<> done = {}, NoItem noItem = {}, bool cross = false);
    bool requestMarry(
        const Value& target, const Value& prince, Reply done = {}, NoItem noItem = {}, bool cross = false);
    void searchPlayer(const Value& serviceId, bool cross, Reply done = {});
    void intoMarryHouse(const Value& princeId, Reply done = {}, bool cross = false);
    void refreshMarryHouse(const Value& princeId, Reply done = {}, bool cross = false);
    struct Withdrawal {
        Value princeData, cancelType;
        Reply listener{};
        Value marryType{};    // only across servers
    };
    void cancelMarray(const Withdrawal& withdrawal);

    // Answering proposals
    void getRequestMarryList(bool cross, Reply done);
    void refusedMarray(const Value& mateId, bool cross, Callback<> done = {});
    struct Fitting {
        Value mateId;
        Reply listener{};
        Callback<> errorListener{};                                   // the mate is no longer there
        Value marryType{}, matePrinceAttribute{}, matePrinceSex{};    // only across servers
    };
    void getFitPrinceList(const Fitting& fitting);
    struct Marriage {
        Value princeData, mateData, marryType;
        Reply listener{}, refreshListener{};    // the second if the mate is no longer there
        NoItem noItemListener{};
        bool crossMarry = false;
    };
    bool marriage(const Marriage& marriage);

private:
    // What begins anew with every login.
    struct Login {
        Value unmarried, sort{{"Title", 0}, {"Sex", 2}};
    };
    struct Proposals {
        bool isShown = false;
        std::int64_t waiting = 0;
    };
    struct Kept {
        Value married, classifyInfo;
        bool isCross = false;    // the list of unmarried heirs that was asked for last
        Proposals proposals[2];
    };

    void init() override { login = {}; }
    void dropProposal(bool cross);
    void dropRow(const Value& princeId);
    void changeRow(const Value& princeId, const Value& changes);
    void takeMarriage(const Marriage& marriage, const Value& mateId, const Value& reply);
    void takeWithdrawal(const Withdrawal& withdrawal, const Value& reply);

    Login login;
    KeptForRole<Kept> kept;
};

inline PrinceMarryMod& princeMarryMod() { return module<PrinceMarryMod>(); }
