// How friendships begin: looking for a player, applying, and the applications that others send.
#pragma once
#include "modules/Module.h"
#include "modules/NewerChanges.h"

class FriendApplyMod : public Module {
public:
    // `done` of the search runs without a reply when nobody was found.
    void searchFriendInfo(const Value& roleId, const Value& idType, bool isCross, Reply done);
    void applyFriendlyRelations(const Value& friendId, const Value& idType, const Value& applyWay, Callback<> done);
    void setIsAcceptApply(const Value& accepts);
    static void setIsAcceptApplyData(const Value& accepts);

    // Applications {ApplyId, RoleGuid, ApplyTime, ApplyResult: 0 while it waits, isDeal: 1 while it waits}
    static constexpr int accepted = 1, refused = 2;
    // The first page of type 0 begins the list anew. The reply gets `pendingNum` and `processedNum`.
    void getChatApplyList(int page, int pageType, Reply done);
    // `stale` runs in place of `done` for one that was answered elsewhere already.
    void dealWithApply(const Value& applyId, int result, bool fromChat, Reply done, Callback<> stale = {});
    void takePush(const Value& news);             // {ApplyRecord, RoleInfoDict}
    bool judgeIfHaveNoDealFriendApply() const;    // true if one waits for an answer

    struct Rows {
        Value applications;    // those that wait first, then the latest
        Value opensDay;        // 1 by `ApplyId` for the first of each day
        std::vector<int> offsets;
    };
    Rows applyList() const;

private:
    void change(const NewerChanges::Change& change);
    void setApplyListData(const Value& applyId, const Value& result);
    void initApplyList();
    void welcome(const Value& reply, bool fromChat, const Reply& done);

    NewerChanges changes;
};

inline FriendApplyMod& friendApplyMod() { return module<FriendApplyMod>(); }
