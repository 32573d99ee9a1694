// The player's ministers: the records as the server sent them. They are shared: what is written into one every reader
// sees. Whoever names a minister that the player does not have gets none, and changes nothing.
#pragma once
#include "modules/Module.h"
#include "modules/ministers/minister/FamousMinisters.h"
#include "modules/ministers/minister/MinisterGroups.h"
#include "modules/ministers/minister/MinisterListSettings.h"
#include "modules/ministers/minister/RosterQueries.h"

class MinisterMod : public Module,
                    public MinisterGroups,
                    public RosterQueries,
                    public MinisterListSettings,
                    public FamousMinisters {
public:
    // The roster itself, which is put in order with each call: the strongest first, of equals the one with the lower or
    // the larger id. Walk a copy if others may ask meanwhile.
    Value getMinisterList() const;
    Value getMinisterListLargerIdComesFirst() const;
    Value getRoster() const;    // as it stands
    Value getAllMinistersId() const;
    Value getMinisterInfo(const Value& ministerId) const;
    std::string getRandomMinisterName() const;
    void addNewMinister(const Value& minister);

    // Points. The lists have one number for each attribute.
    std::int64_t getMinisterGrowPointBySpecial(const Value& ministerId, int attributeType) const;
    Value getMinisterSkillPoint(const Value& ministerId) const { return getMinisterInfo(ministerId)["SkillPoint"]; }
    void addMinisterExploit(const Value& ministerId, const Value& amount) { add(ministerId, "Exploit", amount); }
    void addMinisterSkillPoint(const Value& ministerId, const Value& points) { add(ministerId, "SkillPoint", points); }
    void addMinisterGrowPoint(const Value& ministerId, const Value& points);
    void updateMinisterExploit(const Value& ministerId, const Value& exploit) { set(ministerId, "Exploit", exploit); }
    void updateMinisterSkillPoint(const Value& ministerId, const Value& points) {
        set(ministerId, "SkillPoint", points);
    }
    void updateMinisterGrowPoint(const Value& ministerId, const Value& points) { set(ministerId, "GrowPoint", points); }
    void updateMinisterPowerWithList(const Value& reply);    // its `MinisterPower`

    // The crown prince's attributes are shown with those of his minister. Without a record it is that of the login.
    void updateCrownPrinceAdd(const Value& crownPrince = {});
    Value getCrownPrinceAdd() const;
    Value getCrownPrinceAdd(int attributeType) const { return getCrownPrinceAdd()[attributeType]; }

    // Fights of the drill ground hold a minister.
    bool checkMinisterInFight(const Value& ministerId) const;
    void lockMinisterDrillStatus(const Value& ministerId) { set(ministerId, "Status", 1); }
    void releaseMinisterDrillStatus(const Value& ministerId) { set(ministerId, "Status", 0); }

    // For the lists of the rankings. A refusal is a toast.
    void askServerMinisterRankData(int action, const Value& fields, Reply done) { send(action, fields, done); }

private:
    void init() override;
    void set(const Value& ministerId, Key field, const Value& value);
    void add(const Value& ministerId, Key field, const Value& amount);
};

inline MinisterMod& ministerMod() { return module<MinisterMod>(); }
