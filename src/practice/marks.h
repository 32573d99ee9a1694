// The marks by which the login and the syncs tell that something waits. Any file of the practice folder may add one, by
// its place in the account. What can be claimed is marked as long as the server would agree to that, and so goes out with
// the last of it:
//     "State": {"Marks": {
//         "CrossTowerActivity.RedDict.TaskRed": [[20847, {"AchieveType": 1}], [20847, {"AchieveType": 2}]],
//         "CrossTowerActivity.ShowRed": ["CrossTowerActivity.RedDict.TaskRed", {"Full": "CrossTowerRole.Vit"}]}}
// Any entry of such a list lights the mark:
//     [action, fields]                  a request, which is only tried out. With the field "$each TbConcubine CfgId" it is
//                                       tried with the `CfgId` of each record in that list of the account
//     {"Can": [action, fields], "Unless": path}
//                                       the same, while nothing stands there
//     "Block.Field"                     another mark, or what else the account has there: neither 0 nor empty
//     "State.Name.Field"                what the server keeps for itself
//     {"Can": [action, fields], "Since": path, "Seconds": 3600}
//                                       the same, once so much time has gone by since that moment
//     {"Full": path, "Share": 0.5}      a counter {Remaining, MaxRounds} that is full, or has at least this share
//     {"Lit": path}                     the same as the path alone. This and a counter may end: "Until": "Block.EndTime"
// Where the account has a list of the marks that are lit, the number of this one stands behind the path:
//     "CrossFightActivity.RedList 6": [...]
// What no request claims has a record instead: it is lit until these requests were agreed to so often, and while these
// fields of the account have this value.
//     "Anniversary.ShowRed": {"18502": 2, "AnniversaryRole.DailyAwardTime": true}
#pragma once

class Court;
class Value;

namespace practiceMarks {
void note(const Court& court, int action, const Value& reply);    // after each request
void beforeTelling(const Court& court, int action);               // looks anew if the reply to this tells of marks
void lookAnew(const Court& court);
}
