// Whatever a page offers can be had, for what it shows. What can be had no more is no longer offered.
#include "EveryPage.h"
#include "Holdings.h"
#include "enum/ITEMTYPE.h"
#include "interceptRequests.h"
#include "modules/player/item/ItemMod.h"
#include "moveDeviceClock.h"
#include "net/NetProtocol.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/LineView.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "tools/lists.h"
#include "tools/random.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"

#include <span>

namespace {
class OffersTest : public EveryPage {
protected:
    OffersTest() {
        seedRandom(1);
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            server(action, fields, [=, this](const Value& reply) {
                // The bag cannot know that an edict would find nothing to settle, and so it stays there.
                const bool isIdleEdict = action == 11102 && fields["ItemType"] == 3 && fields["ItemId"] == 142;
                if (reply["Stat"] != 0 && !isIdleEdict)
                    refusals += std::to_string(action) + " " + reply["Info"].text() + " ";
                wasAsked = wasAsked || !NetProtocol::isBackground(action, {});    // a sync answers no tap
                answer(reply);
            });
        });
    }

    // A button that can be pressed, and the row in which it stands.
    struct Offer {
        std::string name;
        std::shared_ptr<Text> label;
        page::Row row = {};
        page::Action action = {};

        bool isForMoney() const { return label->text().find("US$") != std::string::npos; }
        bool isDeal() const { return action.cost || isTaking(); }
        bool isTaking() const { return action.label == page::common("CLAIM") || action.label == page::common("BUY"); }
        // What counts at once is never owned: points of the day and of a monthly pass, and an event's stamina.
        Value gains() const {
            const Value owned = filter(row.awards, [](const Value& award) {
                return award[1] != ITEMTYPE::DAILY_ACTIVITY && award[1] != ITEMTYPE::MONOPOLY_VIT &&
                       (award[1] != ITEMTYPE::ITEM_ACTIVITY || award[2] != 41);
            });
            if (row.awards.size() > 0 || row.icon.kind != page::Icon::Kind::item) return owned;
            const Value item = ItemMod::getItemInfoDict(row.icon.what).copy();
            if (action.label != page::common("BUY") || item["ItemType"] == action.cost[1]) return {};
            item.set("Count", item["Count"].integer(1));
            return Value::list({item});
        }
    };

    std::optional<Offer> offerOf(const std::string& page, const std::shared_ptr<Text>& label) const {
        const auto* button = around<Button>(*label);
        Offer offer{page + " / ", label};
        if (!button || button->isGray() || label->text().empty() || around<ActivityTab>(*label)) return {};
        if (offer.isForMoney() && !hasMoney) return {};
        const auto* line = around<page::LineView>(*label);
        if (const auto* row = line ? std::get_if<page::Row>(&line->shown()) : nullptr) {
            offer.row = *row;
            offer.name += row->title + ": ";
            for (const page::Action& action : row->actions)
                if (action.label == label->text()) offer.action = action;
            if (!offer.action.refusal.empty()) return {};
        }
        offer.name += label->text();
        return offer;
    }

    // Deals are made until they are no longer offered, within reason.
    std::optional<Offer> nextOffer(const std::string& page) {
        constexpr int often = 12;
        std::optional<Offer> found;
        search([&] {
            for (const auto& text : onTop<Text>())
                if (const auto offer = offerOf(page, text); offer && taken[offer->name] < (offer->isDeal() ? often : 1))
                    return found = offer, true;
            return false;
        });
        return found;
    }

    // What these kinds of products open is claimed later: passes, plans and funds.
    static bool bringsItsGoodsLater(const Value& productId) {
        const std::string id = productId.text();
        return std::ranges::any_of(
            std::array{"5_", "8_", "30_", "33_"}, [&](const char* kind) { return id.starts_with(kind); });
    }

    void pay(const Offer& offer, const Holdings& before) {
        const int orders = court().state("Orders").size();
        if (!sees("Pay Nothing")) press(page::common("OK"));    // a question, such as whether the old plan may go
        press("Pay Nothing");
        passTime(4000);
        const Value order = court().state("Orders")[1];
        EXPECT_EQ(court().state("Orders").size(), orders + 1);
        EXPECT_EQ(order["HasVerify"], 1);
        if (offer.gains().size() > 0 && !bringsItsGoodsLater(order["ProductId"]))
            EXPECT_EQ(Holdings::of(court()) - before, Holdings::ofAwards(offer.gains()));
    }

    void take(const std::string& page, const Offer& offer, int depth) {
        SCOPED_TRACE(offer.name);
        const auto here = topLayers().front();
        const Holdings before = Holdings::of(court());
        refusals = "";
        wasAsked = false;
        taken[offer.name]++;
        tapInSight(*offer.label);
        passTime(600);
        const bool isQuestion = topLayers().front() != here && sees(page::common("OK")) && sees(page::common("CANCEL"));
        if (isQuestion && (offer.isDeal() || offer.action.style != page::Action::danger)) {
            press(page::common("OK"));
            passTime(600);
        }
        if (offer.isForMoney()) pay(offer, before);
        else check(offer, before);
        if (topLayers().front() != here && !isAtPalace() && !offer.isForMoney() && depth < 3) takeAll(page, depth + 1);
        for (int boxes = 0; boxes < 6 && topLayers().front() != here && !isAtPalace(); boxes++) {
            back();
            passTime(300);
        }
    }

    void check(const Offer& offer, const Holdings& before) {
        EXPECT_EQ(refusals, "");
        const Value gains = offer.gains();
        const Holdings promised = Holdings::ofAwards(gains) - Holdings::ofAwards(offer.action.cost);
        const Holdings got = Holdings::of(court()) - before;
        if (wasAsked && offer.isTaking() && (gains.size() > 0 || offer.action.cost))
            EXPECT_TRUE(
                got == promised || (hasMoney && got.hasAll(promised)))    // a pass also pays the track that was bought
                << "promised " << promised << "and got " << got;
        if (!wasAsked || !refusals.empty()) taken[offer.name] = 99;
    }

    void takeAll(const std::string& page, int depth = 1) {
        const auto here = topLayers().front();
        constexpr int most = 60;    // the patrol's tower has no end
        for (int offers = 0; offers < most && !isAtPalace() && topLayers().front() == here; offers++) {
            const auto offer = nextOffer(page);
            if (!offer) return;
            take(page, *offer, depth);
        }
    }

    void takeFrom(std::span<const Way> ways) {
        for (const Way& way : ways) {
            if (way.name == "Settings") continue;    // where the player can leave the game
            std::size_t before = -1;                 // what was done on one visit may bring something for the next
            for (int visits = 0; visits < 3 && before != taken.size() && way.open(); visits++) {
                before = taken.size();
                onEachTab(way.name, [&](const std::string&) { takeAll(way.name); });
            }
        }
    }

    bool hasMoney = false;
    std::map<std::string, int> taken;
    std::string refusals;
    bool wasAsked = false;
};

// A suite of its own, as suites run side by side.
class PaidOffersTest : public OffersTest {};
}

TEST_F(OffersTest, CanBeHadForWhatTheyShow) {
    court().give(Value::parse("[[203, 0, 1000000], [200, 0, 100000000], [201, 0, 100000000], [202, 0, 100000000]]"));
    enter();
    takeFrom(waysToPages());
    EXPECT_GT(taken.size(), 1000u);
    expectOwnsWhatTheServerSays();
}

// What is bought opens more, and the next day brings some of it anew.
TEST_F(PaidOffersTest, CanBeHadForWhatTheyShowOnTheNextDayToo) {
    court().give(Value::parse("[[203, 0, 1000000], [200, 0, 100000000], [201, 0, 100000000], [202, 0, 100000000]]"));
    hasMoney = true;
    enter();
    takeFrom(waysToPages());
    EXPECT_GT(court().state("Orders").size(), 50);

    moveDeviceClock(oneDay);
    taken.clear();
    enter();
    const std::vector<Way> ways = waysToPages();
    takeFrom(std::span(ways).first(allEntrances().size()));    // by then some events of the hub have ended
    expectOwnsWhatTheServerSays();
}
