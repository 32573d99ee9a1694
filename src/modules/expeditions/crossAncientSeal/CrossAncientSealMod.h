// The ruins across servers. Before play the players sign up with their national power.
#pragma once
#include "modules/NewerChanges.h"
#include "modules/expeditions/ancientSeal/RuinsPlay.h"

// Adds sign-up, reports, rankings and red dots to the shared play, for the edition across servers.
// `block` holds the role's record, from which the event id and the phases come; `own` holds the
// standings, dots and read marks of one event. Requests pass through the inherited ask() and
// askAndApply(), and pushes end in init2(). For reports, judgeIfNewInfo() has to run before the
// read mark is moved up, or the rows just received no longer count as new.
class CrossAncientSealMod : public RuinsPlay {
public:
    CrossAncientSealMod();
    Value eventId() const override { return getRuinsActivityData()["RuinsId"]; }

    void init2(const Value& reply) override;
    void takePush(const Value& blocks) {
        // Made through `pushed` and not directly, so that askAncientSealData() can repeat it after
        // a reply that was asked for earlier.
        pushed.make([this, blocks] { init2(blocks); });
    }
    Value getCrossRuinsData() const { return block->record; }
    void setCrossRuinsData(const Value& record);
    void setCrossRuinsData(const Value& value, Key key);
    Value getRuinsActivityData() const { return block->record["Activity"]; }
    Value getRuinsId() const;    // without an event it tells the screens that the event has ended
    Value awardInfo() const { return stores->awardInfo; }
    Value getLimitActiveMainData() const { return getGoals(); }

    // Phases. Each includes both its ends, but for `checkActivityInApply`, which leaves the first second of play out.
    bool checkActivityOpen() const;
    bool checkActivityInApply() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;
    bool checkSign() const;
    bool canInBattle() const;
    bool showApplyBox() const;
    void setApplyBoxFlag(bool wasShown) { hasShownApplyBox = wasShown; }

    // Red dots
    bool getEntranceRedStatus() const;
    void clearTbRed() { block->record.set("ShowRed", 0); }
    bool getStageRed() const { return own->stageRed; }
    bool getBattleRecordRed() const { return own->battleRecordRed; }
    bool getRankRed() const { return own->rankRed; }
    // The setters tell no screen; a caller dispatches the event itself, as tellGoalRed() does.
    void setStageRed(bool isRed) { own->stageRed = isRed; }
    void setBattleRecordRed(bool isRed) { own->battleRecordRed = isRed; }
    void setRankRed(bool isRed) { own->rankRed = isRed; }

    // Sign-up and play
    void crossAncientSealSign(Reply done);
    void getCrossAncientSealSignRank(Reply done) { askAndApply(16003, {}, std::move(done)); }
    void askAncientSealData(Reply done) override;
    void fight(const Value& enemyRid, Reply done) { fightPlayer(16016, {{"EnemyRid", enemyRid}}, std::move(done)); }
    void recoverPower(Reply done, const Value& itemNum) { recover(16024, {{"ItemNum", itemNum}}, std::move(done)); }

    // Reports, the newest first. A page follows the entry that the query names.
    struct ReportQuery {
        Value lastId = {}, affairTime = {}, limit = {};
        Reply listener = {};
    };
    void getNoticeRecord(const Value& limit, bool notLoading, Reply listener = {});
    void getNotice(const ReportQuery& query);
    // A further page holds older entries, so it gets no mark to move.
    void getAllReport(const ReportQuery& query) { askReports(16033, query, query.lastId ? nullptr : &Own::all); }
    void getGuardReport(const ReportQuery& query) { askReports(16035, query, &Own::guard); }
    Value getLastReadAllTime() const { return own->all.read; }
    Value getLastreadGuardTime() const { return own->guard.read; }
    // Moves the mark to the newest entry received, not to the current time, so a report that arose
    // since then still counts as new.
    void setLastReadAllTime() { own->all.read = own->all.newest; }
    void setLastreadGuardTime() { own->guard.read = own->guard.newest; }
    ReportRows judgeIfNewInfo(const Value& reports, bool markNew, bool guard = false) const;

    // Rankings and their awards
    struct Standing {
        Value rank, score;
    };
    Standing getPersonRankAndScore() const { return own->person; }
    Standing getAllianceRankAndScore() const { return own->ofAlliance; }
    Value getPersonRankList() const { return own->personRows; }
    Value getAllianceRankList() const { return own->allianceRows; }
    void crossAncientSealRank(Reply done) { askAndApply(16001, {}, std::move(done)); }
    void getTheListOfSiteIndiana(int ranking, Reply done) { askAndApply(16051, {{"RankType", ranking}}, done); }
    void getRuinRewardCfg(bool setRed, Reply done) override;
    void getAncientActiveReward(int ranking, Reply done) override;

private:
    struct ReadMark {
        // `newest` follows the replies; `read` changes only when a setter copies it over.
        Value read, newest;
    };
    struct Own {
        Standing person, ofAlliance;
        Value personRows, allianceRows;
        bool stageRed = false, battleRecordRed = false, rankRed = false;
        ReadMark all, guard;
    };
    // Kept for the role and not for the event, since the event's id is read from it.
    struct Block {
        Value record = Value::table();
    };

    void init() override;
    // A request made without an event thus also dispatches the event's end.
    Value idForRequest() const override { return getRuinsId(); }
    void noteScore(std::int64_t inside, std::int64_t outside) override;
    Value rankAwardStatus(int ranking, const Value&) const override;
    void tellGoalRed(bool canClaim) override;
    void takeRecord(const Value& record);
    void takeRankings(const Value& reply);
    // `mark` names a member of `Own` and not an address, so it is resolved in whatever `own` holds
    // when the reply comes; null moves no mark.
    void askReports(int action, const ReportQuery& query, ReadMark Own::*mark);

    NewerChanges pushed;
    KeptForRole<Block> block;
    KeptForEvent<Own> own{*this};
    // Outside the kept blocks, so init() has to reset it.
    bool hasShownApplyBox = false;
};

inline CrossAncientSealMod& crossAncientSealMod() { return module<CrossAncientSealMod>(); }
