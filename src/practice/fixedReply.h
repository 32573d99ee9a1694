// The replies of the practice server that are data. Fields that begin with "$" tell it what to do and are not sent:
//     "22507": {"$costs": [[37, 32, 20]], "$times": "Count", "$limit": 5, "$by": "ProductId",
//               "AwardList": [{"ItemType": 200, "ItemId": 0, "Count": 5000}],
//               "Record": {"ProductId": "$sent ProductId", "BuyNum": "$count"}, "ItemLeft": [[37, 32, "$left"]]}
//
//     "$cases"   replies, each with "$when": {fields of the request}; the first that fits is laid over the rest
//     "$turns"   replies that are laid over the rest one after another; the last one stays
//     "$rounds"  true: after the last of the turns the first one comes again
//     "$times"   the request's field by which costs, awards and the count are multiplied: 1 to 9999, else it is refused
//     "$limit"   how often it is agreed to, for each value of the request's field "$by"
//     "$daily"   true: the limit and the count are those of the day
//     "$needs"   {"Block.Field": 50} in the account, at least, or so many in a list; false: nothing may be there yet. Else
//                it is refused
//     "$after"   "Block.EndTime" in the account has come. Else it is refused
//     "$before"  it has not come yet
//     "$costs"   items {type, id, count} that are taken. Who lacks one is refused
//     "$gives"   the fields to book, such as ["Result.Items"] or []; without it "AwardList", "Award" and "Awards"
//     "$sets"    {"Block.Field": value} in the account; "$adds" adds to a number there, or to the end of a list.
//                A record begins the list if there is none
//     "$takes"   {"Block.List": value} takes it out of a list there
//     "$pushes"  {"Id", "Data", "After": ms} each, sent after the reply
// An event's items are booked under the request's `ActivityId`, or under "$activity". `Stat` is 0 unless it is given.
//
// These texts stand for a value, anywhere in a reply and in what it sets:
//     "$sent Field"         of the request
//     "$held 37 32"         how many of an item there are after the booking; "$held 203" is the gold
//     "$left"               the same for the first of the costs
//     "$block Block.Field"  of the account, after "$sets": so a sync or a second visit tells the same as the login
//     "$count"              how often it has been agreed to, this time too
//     "$counted Role.Score" what "$adds" has brought there: nothing once its ranking is closed
//     "$place kiln"         the player's own in this ranking, as standings.h tells
//     "$award kiln"         whether its award waits: 0 before the end, 1, 2 once it is claimed
//     "$prize kiln Event Ranges Awards"
//                           what the place in this ranking earns by two lists of the record "Event": the ranges {from, to}
//                           of places, and the awards of each. A list of {RankMin, RankMax, Award} stands for both. A fifth
//                           word names the awards of who leads the alliance. Whoever earns nothing is refused
//     "$ranking kiln"       its rows {NickName, Score, ...}; "$ranking kiln NickName Score" gives them as lists of these
//     "$now+600"            a time from this moment
//     "$chance 4 12"        a number from 4 to 12, another one each time
// What is looked for in the account may also stand in what another request is told, as in "$block 16201.Goods.2" or as the
// place and the record of a prize: so what was promised is paid.
#pragma once
#include "value/value.h"

class Court;

namespace fixedReplies {
// A rule may call it, too. A request for server tables gets them; an action without a reply is refused.
Value booked(const Court& court, int action, const Value& fields);
Value unbooked(const Court& court, int action);
// The same without a request: what others do, as others.h tells. The name is that by which its turns are counted.
void happen(const Court& court, const std::string& name, const Value& deed);
}
