// The way into the conquest: its scene, the sign-up, and the loading of the map.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"
#include "net/OneRequest.h"

class SiegeLordEntryMod : public siegeLord::Subject {
public:
    static constexpr const char* scene = "scene.crossSiegeLord.siegeLordScene";

    void enterCrossSiegeLordScene(Callback<> entered = {});    // tables, scene data, scene; one entry at a time
    void enterSiegeLordScene(Reply done = {});                 // the scene data alone
    static void exitCrossSiegeScene();
    Value getCrossSiegeLordCountryInfo() const { return visit->countryInfo; }
    Value getAddSpecialAwardList() const;    // what the last scene data gave

    // Signing up
    void siegeLordSignUp(Reply done = {});
    static std::string getCanInterTips();     // the rank that the player still has to reach, in words; else ""
    bool getSiegeLordSignUpStatus() const;    // enough of the country have
    static std::int64_t fewestSignUps();
    enum class Standing { inCountry, neutral, withoutCountry };
    Standing getCrossSiegeLordAllianceStatus() const;
    enum class Shortage { none, thoughSignedUp, andNotSignedUp };
    Shortage getCrossAllianceSignUpPopupStatus() const;

    void getCrossSiegeLordMapTbData(Callback<> done = {});    // the map's tables, then its data
    void getEnterSiegeLordMapData(Reply done = {});
    bool getEntrySecond() const { return visit->hasMap; }    // the map was loaded in this login
    void setEntrySecond(bool hasMap) { visit->hasMap = hasMap; }
    void stopMusic();    // which began with the map: the track before it comes back

private:
    struct Visit {
        Value countryId, countryInfo;
        bool hasMap = false;
    };

    void init() override;
    void tellOfSignUp() const;

    KeptForEvent<Visit> visit{*this};
    KeptForEvent<Value> specialAwards{*this};
    OneRequest entering;
    int startedTracks = 0;
};

inline SiegeLordEntryMod& siegeLordEntryMod() { return module<SiegeLordEntryMod>(); }
