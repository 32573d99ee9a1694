// A player of country 2 in allies 40, whose campaign is long over.
#pragma once
#include "ClientTest.h"
#include "modules/social/allies/AlliesMod.h"

// Base for the allies tests. Its constructor only logs in; a fixture that needs the full records
// calls takeAlliesData itself, so that a test can also look at the state before they arrive.
class CitizenTest : public ClientTest {
protected:
    using Names = std::vector<std::string>;
    using Labels = std::set<std::string>;

    CitizenTest() {
        // The table has one country of each type, and tests move the player to country 8 to see
        // the other.
        setTable("TcCrossAlliesCountry", R"([{"Id":2,"CountryType":1},{"Id":8,"CountryType":2}])");
        login(Value::parse(
            R"({"TbRole":{"NickName":"Me","RoleLv":15,"VipLv":2},"TbResources":{"Golds":100,"Silvers":1000},
            "TbItem":[{"ItemType":3,"ItemId":94,"Count":10}],
            "TbMinister":[{"Id":1,"FightPower":30,"Rank":2},{"Id":2,"FightPower":20},{"Id":3,"FightPower":20}],
            "CrossAlliesData":{"AlliesId":40,"CountryId":2,"CampaignStartTime":"2026-04-01 10:00:00","CampaignEndDelay":2,
                "OpenDiffDays":0,"AlliesRoleLv":15}})"));
    }

    // Asks for the records and answers with the reply given. A custom reply stands alone and is
    // not merged with the default, so whatever it leaves out is missing. The opening days 5 and 7
    // are Friday and Sunday.
    void takeAlliesData(
        const char* reply = R"({"Allies":{"AlliesId":40,"AlliesStatus":4},"MyAlliesRole":{"CountryId":2},
        "AlliesCountry":{"CountryLv":2,"NameChangeTimes":0},"AlliesCountrys":[{"CountryId":2,"NameChangeTimes":0}],
        "CopyDailyOpenInfo":{"DateList":[5,7]},
        "AlliesCountryCfg":[{"AuthLv":1,"Exp":0,"CopyList":[1]},{"AuthLv":2,"Exp":50,"NormalBuildLimit":0,"CopyList":[1,2]},
            {"AuthLv":3,"Exp":200,"NormalBuildLimit":3,"CopyList":[1,2,3]}]})") {
        alliesMod().askAlliesData({});
        agree(18701, reply);
    }
};
