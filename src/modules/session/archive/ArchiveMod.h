// The one record that stays on this device: the player's choices, what was shown already, reports that wait.
#pragma once
#include "engine/FlushedFile.h"
#include "event/EventManager.h"
#include "runtime/Runtime.h"

class ArchiveMod {
public:
    ArchiveMod();
    void load();

    // Callers change it in place and save, which writes the whole record. What belongs to one player lies under the
    // role id as text.
    Value getLocalData() const { return data; }
    void save();

    enum class PlayTime { login = 1, flush = 2, sync = 3 };
    // `keepIds` counts for the account and server of the last call, whose session may be over.
    void savePlayTime(PlayTime kind, bool keepIds = false, std::int64_t seconds = 0);
    double getPlayTime() const;    // seconds on this account and server

    void saveRedPacketRecord(const Value& guid, const Value& status);
    Value getRedPacketStatus(const Value& guid) const;
    void saveLocalTouchTime(const Value& channel, const Value& seconds = {});    // now
    std::int64_t getLocalTouchTime(const Value& channel) const;                  // 0: never opened

    void saveDeployIntroduceBox(const Value& value);
    Value getDeployIntroduceBox() const;
    void saveCrossSiegeBuildCityLookStatus(const Value& value);
    Value getCrossSiegeBuildCityLookStatus() const;
    void saveRechargeRuleBoxState();    // shown to this player
    Value getRechargeRuleBoxState() const;
    void saveTimeLimitBoxState();
    Value getTimeLimitBoxState() const;

    // Told to the operator after the next login: failed requests, and where client and server disagreed.
    void saveReqErrorInfo(const Value& entry);
    Value getReqErrorData() const { return data["reqErrorListData"]; }
    void cleanReqErrorInfo();
    void saveCostumeInfo(const Value& entry);
    Value getCostumeData() const { return data["costumeLogData"]; }
    void cleanCostumeInfo();

    void setDownloadBtnTipsStatus(const Value& value) { set("lazyLoadFirstRed", value); }
    Value getDownloadBtnTipsStatus() const { return data["lazyLoadFirstRed"]; }
    void saveDefaultSeverSortInfo(const Value& value) { set("defaultSeverSortInfo", value); }
    Value getDefaultSeverSortInfo() const { return data["defaultSeverSortInfo"]; }
    void setAndSaveOpenbiddingProtocolStatus(const Value& value) { set("openbiddingProtocol", value); }
    Value getOpenbiddingProtocolStatus() const { return data["openbiddingProtocol"]; }    // none: not asked yet

    void saveLocalTcTableNameDict(const Value& versions);    // of the server's configuration tables
    Value getLocalTcTableNameDict() const { return data["LocalTcTableNameDict"]; }
    void saveLocalTbVersion(const Value& versions);    // of the tables of timed events
    Value getLocalTbVersion() const { return data["LocalTbVersion"]; }

private:
    void noteServer(const Value& loginData);
    void flushPlayTime(const Value& entry);
    void set(Key name, const Value& value);
    void setForRole(Key name, const Value& value);
    Value getForRole(Key name, const Value& otherwise = {}) const;

    Value data;
    std::string saved;       // as the file has it
    FlushedFile safeCopy;    // of that
    // Whose play time was counted last.
    struct {
        Value account, server;
    } played;
    Listener onLogin{[this](Value loginData) { noteServer(loginData); }};
    Listener onLeave{[this](Value) {
        if (runtime().alreadyLogin) savePlayTime(PlayTime::flush);
    }};
};

inline ArchiveMod& archiveMod() { return module<ArchiveMod>(); }
