// The marks by which the login and the syncs tell that something waits. The files of the practice folder say for how long
// each is lit: until these requests were agreed to so often, and while these fields of the account have this value.
//     "State": {"Marks": {"Anniversary.ShowRed": {"18502": 2, "AnniversaryRole.DailyAwardTime": true}}}
#pragma once

class Court;
class Value;

namespace practiceMarks {
void note(const Court& court, int action, const Value& reply);    // after each request
}
