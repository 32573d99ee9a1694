// The way into the patrol and out of it.
#pragma once
#include "modules/expeditions/crossPatrol/Subject.h"
#include "modules/timed/joinLimit.h"

class CrossPatrolEntryMod : public crossPatrol::Subject {
public:
    static constexpr const char* scene = "scene.crossPatrolActivity.crossPatrolActivityScene";

    JoinLimit getCrossPatrolCanJoinActivityLimit() const;
    bool getCrossPatrolJoinFlag() const { return isMet(getCrossPatrolCanJoinActivityLimit()); }
    std::string getCrossPatrolActivityTips() const;    // says what joining needs

    // How the player stands in the event, and the box that tells so.
    enum class Standing { none, withoutAlliance, joined, beyondLimit, inTemporaryAlliance };
    struct JoinStatus {
        std::string_view popup;
        Standing code;
    };
    JoinStatus getCrossPatrolActivityJoinStatus() const;

    // `entered` runs as soon as the main data are there, even if the scene still waits for the ministers' sync.
    void enterCrossPatrolScene(Callback<> entered = {});
    void exitCrossPatrolScene();
    bool isInScene() const;

    void getCrossPatrolMainData(Reply done);
    bool getCrossPatrolMinisterFightChangeFlag() const;
    void systemMinisterData(Reply done) { sendAndTake(22704, {}, done); }    // the server takes the ministers anew
    void getCrossPatrolAllianceMemberData(Reply done) { sendAndTake(22702, {}, done); }
    void getCrossPatrolDeployMinisterStandData(const Value& ministers, Reply done);

private:
    void init() override { entry.reset(); }
    void openScene();

    std::weak_ptr<void> entry;    // held by the requests of an entry, so that every end of them frees it
};

inline CrossPatrolEntryMod& crossPatrolEntryMod() { return module<CrossPatrolEntryMod>(); }
