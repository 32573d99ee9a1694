// Affairs that are marked for the allies' help, and the player's ministers, who help with theirs.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamAssistMod : public NaadamSubject {
public:
    enum Request { helpAlly = 17311 };

    Value getMinisterList() const { return login->ministers; }
    void updateMinisterList(const Value& ministers) { mergeInto(login->ministers, ministers); }    // by position
    Value getMinisterCombat(const Value& ministerId) const { return minister(ministerId)["MinisterCombat"]; }
    // After he has helped, a minister rests. None for one who is not in the list.
    Value getMinisterLastTime(const Value& ministerId) const;
    std::optional<bool> getMinisterCooling(const Value& ministerId) const;

    void takePlayArea(const Value& reply);
    bool getAffairAwardRed() const { return kept->awardRed; }
    void setAffairAwardRed(bool isRed) { kept->awardRed = isRed; }
    bool getAffairAssistRed() const { return kept->assistRed; }    // an ally asks for help
    void setAffairAssistRed(bool isRed) { kept->assistRed = isRed; }
    void syncAssistListRed(Reply done);

    static bool isAwardWaiting(const Value& affair);    // of one that allies have beaten
    // The player's own marked affairs: by id, whether that award waits.
    Value getHandleSelfAssistList() const { return kept->waiting; }
    void setHandleSelfAssistList(const Value& affair);
    void noteCollected(const Value& affairId) { kept->waiting.set(affairId.text(), false); }
    bool getAssistAwardBtnRed() const;
    bool getNaadamMaskReplace() const { return kept->canReplace; }    // the last of them is beaten

    void getMarkList(Reply done, int pageSize = 0, bool isOnlySelf = false);
    void crossNaadamMarkTarget(bool isCoverage, Reply done);
    void crossNaadamAssistTarget(const Value& affairId, const Value& ministerId, bool usesGold, Reply done);

private:
    void init() override { login.clear(); }
    Value minister(const Value& ministerId) const;
    void takeOwnMarks(const Value& affairs);

    struct Login {
        Value ministers;
    };
    struct Kept {
        Value waiting = Value::table();
        bool awardRed = false, assistRed = false, canReplace = false;
    };
    KeptForEvent<Login> login{*this};
    KeptForEvent<Kept> kept{*this};
};

inline NaadamAssistMod& naadamAssistMod() { return module<NaadamAssistMod>(); }
