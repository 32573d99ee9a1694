// What begins anew with each day, as the program may run on past midnight. Any file of the practice folder may add to it:
//     "State": {"Daily": {"AnniversaryRole.DailyAwardTime": true, "RegressRole.SignDay": {"Adds": 1},
//                         "BlissPlay.CurDay": {"PerDay": 1}, "CashGiftActivity.CashGiftRoleData.*.DailyPurchaseTimes": 0}}
// The account then tells this value, or one that is higher by so much: "Adds" counts the days on which he came, "PerDay" all
// that have passed. Of {"Turns": [...]} it is another one each time, by the clock. "*" stands for each entry of a list. What it
// has not told before, it goes on not telling. "State.NightHunt.Rank" is what a rule keeps. The limits of fixed replies with
// "$daily" begin anew, too. Beside "Daily", "Hourly" has what begins anew with each hour, and "Weekly" with each Monday.
#pragma once

class Court;

namespace practiceDay {
void beginIfDue(const Court& court);
}

// What else time alone brings, such as the next period of an event. It registers itself, as a `PracticeRule` does, and
// looks at the clock before each request, once a new day has begun.
struct PracticeHourglass {
    using Look = void (*)(const Court& court);
    explicit PracticeHourglass(Look look);
};
