// The pieces of the couples' page.
#pragma once
#include "modules/social/love/LoveRankMod.h"
#include "scene/page/Page.h"

namespace loveUi {
// What the server pushes about couples. The pages hear it and hand it to the modules.
namespace pushes {
inline constexpr const char* friendsRemoved = "push2201";    // {RoleIdList}
inline constexpr const char* application = "push2202";       // {ApplyId, ApplyStatus, WeddingStartTime}
inline constexpr const char* agreement = "push2203";         // as the reply to one's own agreement
inline constexpr const char* couple = "push2204";            // {CoupleRecord}
inline constexpr const char* feast = "push2205";             // {FeastRecord}
inline constexpr const char* feastGift = "push2206";         // {FeastId, GiftRecord}
inline constexpr const char* congratulation = "push2207";    // {FeastId, NickName, HeatValue}
inline constexpr const char* visitorCame = "push2208";       // {Element, ClientShowRoleDict}
inline constexpr const char* visitorLeft = "push2209";       // {ElementId}
}

inline std::string text(Key key, const Value& values = {}) { return page::words("LOVE", key, values); }
page::Row personRow(const Value& nickName, const Value& smallHeadId, const Value& serverId);
page::Row personRow(const Value& entry);    // a `love::person`
bool isSingle();
// One of some texts, by its number.
void choose(const std::string& heading, const Value& choices, Callback<Value> chosen);
// A line for a player's id. The tab's `fetch` then asks for page 1 of what concerns him alone.
void offerSearch(page::Sheet& sheet, const std::shared_ptr<int>& pageNumber, const std::shared_ptr<Value>& playerId);

page::Tab browsingTab();
page::Tab ownDemandTab();
page::Tab secretFriendsTab();

page::Tab candidatesTab();
page::Tab applicationsTab();
void takeApplication(const Value& pushed);
void expireApplications();

page::Tab coupleTab();
page::Tab tasksTab();
void tellOfDivorce();    // what has happened, once

page::Tab feastsTab();
void endFeastInTime();

page::Tab palaceTab();
bool hasPalaceNews();    // something waits in the player's palace, or he has never been there
bool isAtHome();         // the palace shown is the player's
void enterRoom();        // of the palace shown
void openFigures();
using Visit = std::function<void(const Value& palaceId, page::Done)>;
void offerVisit(page::Row& row, const Value& palaceId, const Visit& visit);    // unless it is the player's or shown now
page::Tab rankingTab(LoveRankMod::RankType type, Visit visit);
page::Tab guestsTab(Visit visit);
page::Tab palaceShopTab();
page::Tab collectionTab();
void openHosts(const Visit& visit);
}
