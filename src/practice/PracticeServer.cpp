#include "practice/PracticeServer.h"

#include "engine/Timer.h"
#include "enum/CHAT.h"
#include "i18n/LanguageTables.h"
#include "i18n/Phrases.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "net/NetProtocol.h"
#include "practice/PracticeRule.h"
#include "practice/day.h"
#include "practice/fixedReply.h"
#include "practice/marks.h"
#include "practice/others.h"
#include "practice/people.h"
#include "practice/standings.h"
#include "practice/tasks.h"
#include "practice/vitality.h"
#include "ui/Loading.h"
#include "value/lists.h"

namespace {
// An event whose clock the player's own deed has moved would keep its old times until its part is asked for in turn.
void tellOfTimes() {
    for (const int part : {syncReply::entrances, syncReply::state, syncReply::crossServer})
        updateTaskMod().compulsorySyncGameData(part);
}

// Things, places, foes, goals, effects and refusals are told in the player's language, as any server tells them. What
// players call themselves and say stays. So titles and longer texts are translated only where no player can have written
// them.
void translate(const Value& reply, bool mayQuotePlayers) {
    for (const auto& [key, inside] : reply.fields())
        if (inside.isTable()) translate(inside, mayQuotePlayers);
    const Value told =
        picked(reply, {"Name", "AllieName", "TypeName", "EquipmentName", "CharacterName", "VastDanName", "BossName",
                          "BuildingName", "CityName", "CostumeName", "DinnerName", "FeastName", "ItemPositionName",
                          "MaleTitle", "FemaleTitle", "MedalName", "MysteryName", "NpcName", "PlayerRegressGiftName",
                          "RankName", "RobotName", "ShopName", "Desc", "TaskDesc", "EffectDesc", "FromDesc", "DescStr",
                          "ActivityDesc", "ProbabilityDesc", "Explain", "MaleExplain", "Info"});
    if (!mayQuotePlayers || reply["Channel"] == CHAT::SYSTEM)    // there speaks the court's herald
        told.merge(picked(reply, {"Title", "Content", "Text", "Options", "OptionList", "ButtonOne", "ButtonTwo"}));
    phrases().translate(told);
    reply.merge(told);
}
}

void PracticeServer::request(int action, Value fields, Reply answer) {
    const bool isShown = !NetProtocol::isBackground(action, fields);
    const auto indicator = isShown ? loading().create(action) : std::weak_ptr<Group>();
    auto reply = [=, this] {
        answer(replyTo(action, fields));
        if (isShown) loading().cancel(action, indicator);
        if (court.state("News").remove("HaveTimesChanged")) tellOfTimes();
    };
    timer().performWithDelay(1, reply, 1, Timer::Owner::framework);
}

Value PracticeServer::replyTo(int action, const Value& fields) {
    const PracticeRule::Answer rule = PracticeRule::find(action);
    const Value sent = fields.copy();    // client and server share no table
    practiceDay::beginIfDue(court);
    practiceStandings::update(court);    // an event may have ended meanwhile
    practiceVitality::update(court);
    practiceOthers::act(court);
    practiceMarks::beforeTelling(court, action);
    const Value answer = rule ? rule(court, sent) : fixedReplies::booked(court, action, sent);
    practiceMarks::note(court, action, answer);
    practiceStandings::update(court);    // before the copy, as rules reply with the account's own records
    practiceVitality::update(court);
    const Value reply = answer.copy();
    if (reply["Stat"].isNone()) reply.set("Stat", 0);
    reply.set("ActionId", action);
    practiceTasks::count(court, reply);
    const bool areTables = bool(reply["ProfileDict"]);    // they name no players
    if (!areTables) practicePeople::introduce(court, reply);
    const bool mayQuotePlayers = rule && !areTables;    // fixed replies tell what is written in the files
    if (!languageTables().pathOf("phrases").empty()) translate(reply, mayQuotePlayers);
    return reply;
}
