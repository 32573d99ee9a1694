// The palace that was last shown, the player's own or a stranger's: its record, its layout and who stands in it.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/NewerChanges.h"
#include "modules/social/love/PalaceLayout.h"
#include "net/PushMod.h"

#include <map>

class LovePalaceMod : public Module {
public:
    void applyPalaceReply(const Value& reply);    // each block that it has replaces a store

    // The player's palace, wherever the player stands
    bool isOwnPalaceNow() const;    // there is one
    bool isOwnPalace(const Value& palaceId) const;
    bool isBuiltPalaceBefore() const;    // alone
    void setNewPalaceId(const Value& palaceId);
    Value getCoupleRole() const { return kept->role; }    // the player's counters: purchases, claims, games, music
    void changeCoupleRole(const Value& fields);

    // The palace shown
    Value getTbCrossCouplePalace() const { return kept->record; }    // none before the first
    void changePalace(const Value& fields);
    Value getShowPalaceId() const { return kept->record["PalaceId"]; }
    bool isPalaceOwner() const;
    bool isPalaceCouple() const;
    Value getPalaceCoupleRid() const;
    void updateProsperity(const Value& prosperity) { changePalace({{"Prosperity", prosperity}}); }
    void takeOwnProsperity(const Value& prosperity);    // that of the player's palace, if this is it
    Value getCurPalaceCfgByProsperity() const;
    Value getNextPalaceCfgByProsperity() const;
    love::RoomSize getPalaceSizeUnit() const { return love::sizeOf(getCurPalaceCfgByProsperity()); }
    bool isShowUpgrade() const;    // it has risen since the player last saw it rise
    love::PalaceLayout getLayout() const { return love::PalaceLayout(kept->layout); }

    // Who stands in it, by role id
    Value getClientShowRoleDict() const { return kept->roles; }
    Value getPalaceOwnerDict() const { return shownRoles(true); }
    Value getPalaceVisitorsDict() const { return shownRoles(false); }
    Value getOwnCharacterId() const;
    Value getVisitorElementId(const Value& roleId) const;
    Value getVisitorRid(const Value& elementId) const;
    void deleteVisitorData(const Value& elementId);
    bool insertVisitorData(const Value& element, const Value& roles);    // false: that visitor was there already
    NewerChanges& changes() { return login.changes; }

    // Awards that came with a reply, for the screen to show
    Value getSportAwardDict() const { return kept->sportAward; }
    void setSportAwardDict(const Value& award) { kept->sportAward = award; }
    Value getRankAwardList() const { return kept->rankAwards; }
    void setRankAwardList(const Value& awards) { kept->rankAwards = awards; }

    // The pushes of one palace at a time, and those of its chat
    void addPalacePushLabel(const Value& palaceId) { login.palaceLabel = pushMod().addPushLabel(palaceId); }
    bool removePalacePushLabel(const Value& palaceId);          // false: it was not joined
    void setCurrentChatPalaceId(const Value& palaceId = {});    // none leaves the present chat; another id does not
    Value getCurrentChatPalaceId() const { return login.chatId; }

private:
    struct Kept {
        Value role, record, layout = Value::table(), roles = Value::table(), sportAward, rankAwards;
    };
    struct Login {
        PushLabel palaceLabel;
        std::map<std::string, PushLabel> chatLabels;
        Value chatId;
        NewerChanges changes;
    };

    void init() override { login = {}; }
    void logout() override { login = {}; }
    Value shownRoles(bool areOwners) const;

    KeptForRole<Kept> kept;
    Login login;
};

inline LovePalaceMod& lovePalaceMod() { return module<LovePalaceMod>(); }
