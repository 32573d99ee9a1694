#include "scene/welfare/welfarePieces.h"

#include "modules/activities/common/CommonMod.h"
#include "modules/store/recharge/RechargeMod.h"
#include "scene/page/boxes.h"
#include "tools/firstOf.h"

namespace welfare {
std::string text(Key key, const Value& values) { return page::words("WELFARE", key, values); }

page::Action payAction(const Value& row, const std::string& name, std::vector<Value> details) {
    if (!row) return {.label = page::common("BUY"), .refusal = page::words("PAYMENT", "NOT_FOR_SALE")};
    // Rows of one kind may have the same price, so it is this very row that is paid.
    const PayRequest request{.index = row["PurchaseId"],
        .rmb = row["Amount"].number(),
        .payProductIndex = Product{row["ProductId"], row["Amount"], std::move(details)}.id(),
        .productName = name};
    return {.label = commonMod().getShowRechargeText(row["ProductId"], row["Amount"]),
        .run = [request] { rechargeMod().newPay(request); },
        .style = page::Action::danger};
}

void showClaimed(const Value& reply) { page::awardBox({.awards = firstOf({reply["AwardList"], reply["Award"]})}); }
}
