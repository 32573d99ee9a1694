/*
 * Turns spare jigsaw pieces into points and points into goods. The pictures, the score and the
 * activity belong to JigsawPuzzleMod, and replies that change them are handed back to it; this
 * class keeps the list of spare pieces and the purchase records. The goods come from a server
 * table, and what is left of a product is its limit there less the number in its purchase record.
 */
#include "modules/games/jigsawPuzzle/JigsawShopMod.h"

#include "enum/ITEMTYPE.h"
#include "tools/replaceEvery.h"

namespace {
Value goods() { return JigsawPuzzleMod::getFragmentLordTbData("TbPuzzleShopCfg"); }

Value lastOf(const Value& records, const Value& productId) {
    const Value all = filtered(records, {{"ProductId", productId}});
    // Lists count from 1, so the size is the index of the last match. Without a match index 0 is
    // read, which holds nothing, and the numbers taken from it are 0.
    return all[all.size()];
}
}

std::int64_t JigsawShopMod::getPrimaryExchangeScore() {
    return jigsawPuzzleMod().getActivityCfg()["PrimaryExchangeScore"].integer();
}

std::int64_t JigsawShopMod::getAdvanceExchangeScore() {
    return jigsawPuzzleMod().getActivityCfg()["AdvanceExchangeScore"].integer();
}

Value JigsawShopMod::getShopRecycleData() {
    const Value pictures = tableOr(jigsawPuzzleMod().getEntranceDate("PuzzleRecord"));
    sortBy(pictures, [](const Value& picture) { return picture["PuzzleId"].integer(); });
    // Both names refer to one table, so the pushes below also fill what getRecycleData returns. It
    // stays as it is until the next call here.
    const Value spare = login->spare = Value::table();
    for (const Value& picture : pictures.items()) {
        const std::int64_t side = picture["PuzzleData"].size();
        // Four rows make a picture advanced; any other size counts as primary, for the kind and
        // for the points.
        const int kind = side == 4 ? JigsawPuzzleMod::advanced : JigsawPuzzleMod::primary;
        const std::int64_t points = side == 4 ? getAdvanceExchangeScore() : getPrimaryExchangeScore();
        for (int row = 1; row <= side; ++row)
            for (int column = 1; column <= picture["PuzzleData"][row].length(); ++column) {
                // Rows and columns count from 1 but ids from 0. With side 3, row 2 and column 3
                // give (2 - 1) * 3 + 3 - 1 = 5.
                const std::int64_t id = (row - 1) * side + column - 1, held = picture["FragmentData"][id].integer();
                // A held piece is spare once its own cell is filled; while the cell is 0 the piece
                // can still be laid and is not offered.
                if (picture["PuzzleData"][row][column] == 1 && held > 0)
                    spare.push(Value::list({picture["PuzzleId"], id, kind, held, points}));
            }
    }
    return spare;
}

void JigsawShopMod::reqRecycleFragment(
    const Value& puzzleId, const Value& fragmentId, std::int64_t count, Callback<> done) {
    const Value fields = {{"ActivityId", jigsawPuzzleMod().getActivityID()}, {"PuzzleId", puzzleId},
        {"FragmentId", fragmentId}, {"Count", count}};
    send(20712, fields, [done](const Value& reply) {
        jigsawPuzzleMod().takePicture(reply);
        // The score in the reply replaces the stored one; it is not added to it.
        jigsawPuzzleMod().setPuzzleActivityScore(reply["Score"]);
        done();
    });
}

// The type of the first award decides where a row goes, so a title further down its AwardList does
// not make it a title. Rows of other templates are left out.
std::pair<Value, Value> JigsawShopMod::getChangeConfig() {
    const Value titles = Value::table(), others = Value::table();
    for (const Value& row : goods().items())
        if (isSameId(row["TemplateId"], jigsawPuzzleMod().getTemplateId()))
            (row["AwardList"][1][1].integer(1) == ITEMTYPE::TITLE ? titles : others).push(row);
    return {titles, others};
}

void JigsawShopMod::updateEntranceExchangeDateOne(const Value& purchase) {
    // The list is created if no shop reply has brought one yet. A record without a ProductId
    // changes nothing.
    if (purchase["ProductId"]) replaceEvery(login->shop.make("ShopRoleRecordList"), "ProductId", purchase);
}

std::int64_t JigsawShopMod::getShopBuyNum(const Value& productId) const {
    return lastOf(login->shop["ShopRoleRecordList"], productId)["BuyNum"].integer();
}

std::int64_t JigsawShopMod::getProductLimitTimes(const Value& productId) const {
    // With a limit of 5 and 2 bought, 3 are left. A product without a purchase record has its full
    // limit.
    return lastOf(goods(), productId)["LimitTimes"].integer() - getShopBuyNum(productId);
}

Value JigsawShopMod::getProductIdBuyNum(const Value& productId) const {
    return lastOf(login->shop["ShopRoleRecordList"], productId) ? productId : 0;
}

void JigsawShopMod::reqEntranceShopping(Callback<> done) {
    send(20713, {{"ActivityId", jigsawPuzzleMod().getActivityID()}}, [=, this](const Value& reply) {
        login->shop.merge(reply);
        done();
    });
}

void JigsawShopMod::reqBuyShopMerchandise(const Value& productId, std::int64_t count, Callback<> done) {
    const Value fields = {
        {"ActivityId", jigsawPuzzleMod().getActivityID()}, {"ProductId", productId}, {"Count", count}};
    send(20714, fields, [=, this](const Value& reply) {
        receive(reply["AwardList"]);
        jigsawPuzzleMod().setPuzzleActivityScore(reply["Score"]);
        // Keeps getShopBuyNum and getProductLimitTimes right without asking for the whole shop
        // again.
        updateEntranceExchangeDateOne(reply["RoleShopRecord"]);
        done();
    });
}
