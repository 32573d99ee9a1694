// What the screens of the conquest note: on this device, and until the next login.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"

#include <deque>

class SiegeLordMemoMod : public siegeLord::Subject {
public:
    // Flags that last until midnight; one that is not set reads as true. "choose_arrow_index" keeps `extra`.
    void setLocalSiegeLordShowHideAllianceData(std::string_view flag, const Value& value, const Value& extra = {});
    Value getLocalSiegeLordShowHideAllianceData(std::string_view flag) const;
    void setSiegeLordSkipFightLocalData(bool skips) { marks("siegeLordSkipFight").set("skips", skips); }
    bool getSiegeLordSkipFightLocalData() const { return bool(marks("siegeLordSkipFight").get("skips")); }

    // Boxes that are shown once a day, or once on a battlefield. The getters are true while one is still to be shown.
    void setCrossSiegeCityOpenPopupLocalData() { ofField("sieLordCityOpen").setToday("shown"); }
    bool getCrossSiegeCityOpenPopupLocalData() const { return !ofField("sieLordCityOpen").getToday("shown"); }
    void setCrossSiegePopupLocalData(Key popup) { ofField("sieLordNeedPopup").set(popup); }
    bool getCrossSiegePopupLocalData(Key popup) const { return !ofField("sieLordNeedPopup").get(popup); }
    // While the city is open: first its box is due, then its effect.
    enum class Opening { box = 1, effect };
    bool showCrossSiegeLordCityOpenEffect(Opening asked = Opening::effect) const;

    // News of the map, in the order in which they came
    void setCrossSiegeLordMarqueeInfo(const Value& info) { news->push_back(info); }
    Value getCrossSiegeLordMarqueeInfo();    // takes it
    void cleanCrossSiegeLordMarqueeInfo() { news.clear(); }

    // Notices
    Value showCrossSiegeLordShareVitFlag() const;    // the vitality that allies share; none if there is none
    Value showCrossSiegeLordBuffInfo() const { return role()["RoleTips"][2]; }
    std::optional<int> showCrossSiegeLordBeAtkFlag() const;    // who still stands, if an attack has cost the team some
    void getSiegeLordHasBeenRead(const Value& tipsType);       // tells the server that it has
    void setCrossSiegeLordFightShow(bool isShown) { role().set("OpenFight", isShown); }
    void addCrossSiegeLordOnLineAtkData(const Value& notice) { role().make("atkPushData").set(1, notice); }
    void removeCrossSiegeLordOnLineAtkData(bool onlyFirst = false);
    void addCrossSiegeLordCityFreeData(const Value& notice) { role().set("cityFreePushData", notice); }
    void removeCrossSiegeLordCityFreeData() { role().set("cityFreePushData", {}); }

private:
    void init() override { news.clear(); }
    LocalMarks ofField(const char* topic) const { return {topic, itemsId()}; }

    KeptForEvent<std::deque<Value>> news{*this};
};

inline SiegeLordMemoMod& siegeLordMemoMod() { return module<SiegeLordMemoMod>(); }
