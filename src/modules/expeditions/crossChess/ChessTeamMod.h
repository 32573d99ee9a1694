// Founding, joining, managing and leaving a team of the climb. The server judges who may do what.
#pragma once
#include "modules/expeditions/crossChess/Subject.h"

// Turns the player's dealings with teams into numbered requests to the server. The inline requests
// that bear on his own team go through sendAndApply or quit; sendAndApply puts the reply's team
// and member blocks into CrossChessMod before the callback runs. Searches, lists, refusals and
// invitations go through plain send, so their callbacks get a reply that has not passed through
// applyChessReply.
class ChessTeamMod : public crossChess::Subject {
public:
    static constexpr int pageSize = 20;
    struct Settings {
        Value minimum, message, isAutoJoin;
    };

    void getTeamInfoData(Reply done) { sendAndApply(16501, {}, done); }
    void createTeam(const std::string& name, const Settings& settings, Reply done);
    void setTeam(const Settings& settings, Reply done) { sendAndApply(16513, fieldsOf(settings), done); }
    void kickOutMember(const Value& rid, Reply done) { sendAndApply(16517, {{"QuitRid", rid}}, done); }
    void leaveTeam(const Value& teamId, Reply done) { quit(16516, {{"TeamId", teamId}}, done); }
    void disbandTeam(Reply done) { quit(16512, {}, done); }

    // Looking for a team
    void getSearchTeamListData(int page, Reply done) { send(16514, paged(page), done); }
    void searchTeamData(const Value& teamNumber, Reply done) { send(16511, {{"TeamNo", teamNumber}}, done); }
    void joinTeam(const Value& teamId, Reply done);
    void cancelApplication(const Value& teamId, Reply done) { send(16519, {{"TeamId", teamId}}, done); }
    void getInvitedListData(int page, Reply done) { send(16515, paged(page), done); }
    void approveInvitation(const Value& teamId, Reply done);
    void rejectInvitation(const Value& teamId, Reply done) { send(16510, {{"TeamId", teamId}}, done); }

    // Looking for members
    void getApplyListData(int page, Reply done) { send(16504, paged(page), done); }
    void approveApplication(const Value& rid, Reply done);
    void rejectApplication(const Value& rid, Reply done) { send(16506, {{"ApplyRid", rid}}, done); }
    // This list is asked for without a page, unlike the search, invited and apply lists.
    void getInviteListData(Reply done) { send(16507, {}, done); }
    void inviteTeamMember(const Value& rid, Reply done) { send(16508, {{"InviteRid", rid}}, done); }

private:
    // The page goes out as the caller gave it: paged(3) yields Page 3 with PageSize 20.
    static Value paged(int page) { return {{"Page", page}, {"PageSize", pageSize}}; }
    static Value fieldsOf(const Settings& settings);
    void quit(int action, Value fields, Reply done);
};

inline ChessTeamMod& chessTeamMod() { return module<ChessTeamMod>(); }
