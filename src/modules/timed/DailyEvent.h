// An event that alliances of several servers play in daily hours: its records and its calendar. The tower, the celadon
// kiln and the monopoly board are such events; what else they share stands in the `DailySubject`s.
#pragma once
#include "modules/timed/EventModule.h"
#include "modules/timed/phases.h"

class DailyEvent : public EventModule {
public:
    using Stage = buttonStage::Type;
    using enum buttonStage::Type;

    Value eventId() const override { return login.activity["ActivityId"]; }
    Value runningEvent() const override { return login.times ? eventId() : Value(); }
    Value templateId() const { return login.activity["TemplateId"]; }
    const int activityType;

    // The records themselves. They stay when the event is over, for the chat and the rankings.
    Value activity() const { return login.activity; }
    Value role() const { return login.role; }
    Value local() const { return login.local; }    // what the screens note; never saved
    Value reds() const { return login.reds; }

    // The record as a reply tells it. The stages stay those of the last sync, unless this is another event.
    void updateActivity(const Value& record);

    PlayTimes playTimes() const;
    Phase phase() const;
    bool isIn(Stage stage) const { return phase().stage == stage; }

    // A server table, empty before the event was entered, and those of its rows that are for this event's template.
    static Value serverTable(const char* name);
    Value templateRows(const char* name) const;

    // Takes what a reply tells of the player's state.
    virtual void takePartial(const Value& reply) = 0;
    // Closes the view in which the event is played, if the refusal of a request says so.
    virtual void closeSecondView(const Value& refusal) const = 0;

    bool hasVitalityToSpend() const;    // the event is open, and at least half of it is there
    void setSeasonAwardRed(const Value& reply) const;
    void setSeasonSecondRedStatus(const Value& isRed) { login.reds.set("SeasonRed", isRed); }

    // What the screens note until the next login.
    void setLoginCheckFlag(Key name, Value flag) { login.checked.set(name, flag); }
    Value getLoginCheckFlag(Key name) const { return login.checked[name]; }

    // Each group is named by its prefix, the event, the alliance and the country.
    void joinAllianceGroups(const std::vector<const char*>& prefixes);
    void leaveAllianceGroups() { login.allianceGroups.clear(); }

protected:
    enum class WithoutHours { closed, openAllDay };
    DailyEvent(int type, WithoutHours rule) : activityType(type), withoutHours(rule) {}

    // The record of a login or a sync; false, and the event is over, if it names none. `takeBlock` is for a record that
    // has the red flags and the ranks in it, too.
    bool takeActivity(const Value& record);
    bool takeBlock(const Value& block);
    void forgetEvent() override { login = {}; }

    void reportVitalitySpent(const Value& record) const;    // to the season, if the record tells it
    Value endOfPlay() const { return login.times["EndTime"]; }

private:
    // What begins anew with every login and every event.
    struct Login {
        Value activity = Value::table(), role = Value::table(), local = Value::table(), reds = Value::table(),
              checked = Value::table();
        Value times;    // start, end and end of the awards: they move with a sync only, and go when the event is over
        std::vector<PushLabel> allianceGroups;
    };

    const WithoutHours withoutHours;
    Login login;
};
