/*
 * Answers the requests about picture puzzles, from laying pieces to spending the points they earn.
 * The state lives in the block "PuzzlePlay": pictures in PuzzleRecord, points and whole-picture
 * rewards in PuzzleRole, and pieces on their way in Gifts. The rules change these records in place
 * and send them back. Laying a piece may make a reward claimable, which a later claim pays out
 * once. Asking for a piece only queues a gift, and the piece counts once that gift is taken.
 */
#include "enum/ITEMTYPE.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/odds.h"
#include "tools/lists.h"

namespace {
// A reward's status goes from unset to claimable to claimed. Only claimable can be claimed, so a
// second claim is refused.
constexpr int claimable = 1, claimed = 3, universalId = 135;

Value playOf(const Court& court) { return court.block("PuzzlePlay"); }

Value pictureOf(const Court& court, const Value& fields) {
    return findById(playOf(court)["PuzzleRecord"], "PuzzleId", fields["PuzzleId"]);
}

// All or nothing: with 2 pieces held and a count of 3, nothing is taken. A count below 1 is
// refused because subtracting a negative count would add pieces.
bool takePieces(const Value& picture, const Value& fragmentId, std::int64_t count) {
    if (count < 1 || picture["FragmentData"][fragmentId].integer() < count) return false;
    picture["FragmentData"].add(fragmentId.text(), -count);
    return true;
}

const PracticeRule lay(20702, [](Court& court, const Value& fields) -> Value {
    const Value picture = pictureOf(court, fields), rows = picture["PuzzleData"], role = playOf(court)["PuzzleRole"];
    // Places count from 0 and lists from 1. With 4 rows, place 6 is row 6 / 4 + 1 = 2 and column 6
    // % 4 + 1 = 3. The lower bound of 1 keeps the division valid when there are no rows.
    const std::int64_t side = std::max(rows.size(), 1), place = fields["PuzzlePosition"].integer();
    const Value row = rows[place / side + 1];
    // Tested before payment, so that a refused piece costs nothing.
    if (row[place % side + 1] != 0) return Court::refusal("No piece fits there.");
    // A piece's id is the place it belongs to, so `place` serves as the fragment id too. The
    // universal piece is an item and fits any place.
    const bool isPaid = fields["IsReuseFragment"] == 1 ? court.take(ITEMTYPE::SPECIAL_ITEM, universalId, 1).has_value()
                                                       : takePieces(picture, place, 1);
    if (!isPaid) return Court::refusal("You have no such piece.");
    row.set(place % side + 1, 1);
    // Cells here only go from 0 to 1, so a row is completed once and its status does not fall back
    // from claimed to claimable.
    if (!containsId(row, 0)) picture.make("Row").set(place / side + 1, claimable);
    const auto isOpen = [column = place % side + 1](const Value& cells) { return cells[column] == 0; };
    // The column is full when no row has a 0 left in it.
    if (filter(rows, isOpen).size() == 0) picture.make("Column").set(place % side + 1, claimable);
    if (!containsId(flattened(rows), 0)) role["FinishedRewardRecord"].set(picture["PuzzleId"], claimable);
    return {
        {"PuzzleRecord", picture}, {"PuzzleRole", role}, {"Count", court.count(ITEMTYPE::SPECIAL_ITEM, universalId)}};
});

// Whoever completes a picture also earns points for the exchange.
const PracticeRule claim(20703, [](Court& court, const Value& fields) -> Value {
    constexpr int ofPicture = 3, pointsOfPicture = 100;
    const Value picture = pictureOf(court, fields), role = playOf(court)["PuzzleRole"], type = fields["AwardType"];
    // Type 3 is the whole picture, whose status is kept in the role by PuzzleId. Type 1 is a row
    // and the rest are columns, both kept in the picture by Index.
    const Value statuses = type == ofPicture ? role["FinishedRewardRecord"] : picture[type == 1 ? "Row" : "Column"],
                key = fields[type == ofPicture ? "PuzzleId" : "Index"];
    if (statuses[key] != claimable) return Court::refusal("There is nothing to claim.");
    statuses.set(key, claimed);
    if (type == ofPicture) role.add("Score", pointsOfPicture);
    const Value row = findRecord(court.serverTables()["TbPuzzleAwardCfg"],
        {{"PuzzleId", fields["PuzzleId"]}, {"AwardType", fields["AwardType"]}, {"Index", fields["Index"]}});
    return {{"PuzzleRecord", picture}, {"PuzzleRole", role}, {"AwardList", court.give(row["AwardList"])}};
});

// Whoever is asked sends the piece, which waits among the gifts.
const PracticeRule ask(20708, [](Court& court, const Value& fields) {
    constexpr int firstId = 100;
    const Value reply = fixedReplies::booked(court, 20708, fields), play = playOf(court);
    // A reply with a Stat other than 0 goes out as it is, before any gift is queued.
    if (reply["Stat"].integer() != 0) return reply;
    const Value gift = picked(fields, {"PuzzleId", "FragmentId"});
    // The counter only rises, so an id does not come back after its gift has been taken.
    gift.merge({{"ChangeId", firstId + play.add("Asked", 1).integer()}, {"NickName", "King Arran"}});
    play["Gifts"].push(gift);
    return reply;
});

const PracticeRule takeGift(20711, [](Court& court, const Value& fields) -> Value {
    // Finding the gift also removes it, so a second request with the same ChangeId is refused.
    const Value gifts = playOf(court)["Gifts"],
                gift = gifts.remove(positionOf(gifts, {{"ChangeId", fields["ChangeId"]}}));
    if (!gift) return Court::refusal("You have had this already.");
    const Value picture = pictureOf(court, gift);
    if (!picture) {    // of no picture is the universal piece
        court.give(Value::list({Value::list({ITEMTYPE::SPECIAL_ITEM, universalId, 1})}));
        return {{"Count", court.count(ITEMTYPE::SPECIAL_ITEM, universalId)}};
    }
    picture.make("FragmentData").add(gift["FragmentId"].text(), 1);
    return {{"PuzzleRecord", picture}};
});

// Any piece of any picture. Whoever buys as many as there are gets each of them once.
const PracticeRule buyPieces(20704, [](Court& court, const Value& fields) {
    // The position of the weight within an entry, not a weight itself. Entries are {picture, piece
    // id, 1}, so all pieces are equally likely.
    constexpr int weight = 3;
    const Value reply = fixedReplies::booked(court, 20704, fields), all = Value::table(), bought = Value::table();
    if (reply["Stat"].integer() != 0) return reply;
    // A picture with 4 rows gives 16 entries, with ids 0 to 15.
    for (const Value& picture : playOf(court)["PuzzleRecord"].items())
        for (int id = 0; id < picture["PuzzleData"].size() * picture["PuzzleData"].size(); id++)
            all.push(Value::list({picture, id, 1}));
    // PiecesBought runs on across requests, so that the draws continue where the last purchase
    // ended.
    for (std::int64_t piece = 0; piece < fields["Count"].integer(); piece++) {
        const Value drawn = practiceOdds::drawn(all, weight, playOf(court).add("PiecesBought", 1).integer());
        drawn[1].make("FragmentData").add(drawn[2].text(), 1);
        bought.push({{drawn[1]["PuzzleId"], drawn[2]}});
    }
    reply.set("AddFragment", bought);
    return reply;
});

const PracticeRule recycle(20712, [](Court& court, const Value& fields) -> Value {
    constexpr int pointsEach = 10;
    const Value picture = pictureOf(court, fields);
    const std::int64_t count = fields["Count"].integer();
    // The check on the count in takePieces also keeps a negative count from reaching the score.
    // Three pieces give 30 points.
    if (!takePieces(picture, fields["FragmentId"], count)) return Court::refusal("You have no such piece.");
    return {{"PuzzleRecord", picture}, {"Score", playOf(court)["PuzzleRole"].add("Score", count * pointsEach)}};
});

const PracticeRule buy(20714, [](Court& court, const Value& fields) -> Value {
    const Value role = playOf(court)["PuzzleRole"];
    const Value goods = findById(court.serverTables()["TbPuzzleShopCfg"], "ProductId", fields["ProductId"]);
    const std::int64_t price = goods["Price"].integer() * fields["Count"].within(1, 100);
    if (price > role["Score"].integer()) return Court::refusal("Not enough points.");
    const Value reply = fixedReplies::booked(court, 20714, fields);
    // The points are checked before booking but spent only if the booking succeeded.
    if (reply["Stat"].integer() == 0) reply.set("Score", role.add("Score", -price));
    return reply;
});
}
