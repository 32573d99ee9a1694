// The campaign before the allied countries stand: each speech brings votes, and lets the end come nearer.
#include "enum/ALLIES_STATUS.h"
#include "practice/PracticeRule.h"
#include "practice/fixedReply.h"
#include "practice/standings.h"
#include "tools/time.h"
#include "value/lists.h"

namespace {
// Tells how the campaign stands in the eight countries and turns the player's speeches into votes.
// The votes are stored as one number and mixed into a ranking whenever one is asked for, so no
// ranking has to be kept current. A speech also moves the start of the campaign back; the end is
// derived from that start, and the change to the ending status is made when the player next asks
// for the allies.
constexpr int countries = 8;

Value alliesOf(const Court& court) { return court.block("Allies"); }
Value candidatesFor(const Court& court, int country) { return court.state("AlliesCandidates")[country]; }

// The player's votes count in the country he campaigns for. Elsewhere he enters with 0, or one
// speech would lift him in several rankings.
Value rankingOf(const Court& court, const Value& country) {
    const bool isOwn = isSameId(alliesOf(court)["Campaign"]["CountryId"], country);
    return practiceStandings::among(
        court, candidatesFor(court, int(country.integer())), isOwn ? alliesOf(court)["Votes"].integer() : 0);
}

// The delay is in hours: 24 gives 86400 seconds after the start. The status moves from
// CAMPAIGN_DOING alone, so repeated calls do no harm and a later status is not set back.
void endWhenDue(const Court& court) {
    const Value allies = alliesOf(court)["Allies"];
    const std::int64_t end = dateToSec(allies["CampaignStartTime"]) + 3600 * allies["CampaignEndDelay"].integer();
    if (allies["AlliesStatus"] == ALLIES_STATUS::CAMPAIGN_DOING && end <= Court::now())
        allies.set("AlliesStatus", ALLIES_STATUS::CAMPAIGN_ENDING);
}

const PracticeRule tellAllies(18701, [](Court& court, const Value&) {
    endWhenDue(court);
    const Value reply = court.fixedReply(18701), country = court.block("CrossAlliesData")["CountryId"],
                role = alliesOf(court).make("Role"), kings = Value::table(), votes = Value::table(),
                rankings = Value::table();
    for (int number = 1; number <= countries; number++) {
        // The first candidate stands as king. He is copied because the country number is added to
        // him for the reply.
        const Value ranking = rankingOf(court, number)["RankList"], king = candidatesFor(court, number)[1].copy();
        // A country's votes are the sum of its ranking, the player's included: 300, 200 and 60
        // make 560.
        std::int64_t sum = 0;
        for (const Value& row : ranking.items()) sum += row["Score"].integer();
        king.set("CountryId", number);
        kings.push(king);
        votes.push(Value::list({std::to_string(number), sum}));
        rankings.push({{"country_id", number}, {"country_rank", ranking}});
    }
    reply.merge({{"AlliesKings", kings}, {"AlliesCampaignRank", votes}, {"AlliesCampaignCountryRanks", rankings}});
    role.set("CountryId", country);
    // Stored before the loop below, so that the player's own country is among those named. Joining
    // a country looks in the same state.
    if (country) court.state("AlliesCountries").set(country, alliesOf(court)["Country"]);
    for (const auto& [number, record] : court.state("AlliesCountries").fields()) {
        const Value named = picked(record, {"CountryName", "NameChangeTimes"});
        named.set("CountryId", number.integer());
        reply.make("AlliesCountrys").push(named);
    }
    // A player without a country gets neither a role nor a country in the reply.
    if (country) reply.merge({{"MyAlliesRole", role}, {"AlliesCountry", alliesOf(court)["Country"]}});
    return reply;
});

const PracticeRule tellRanking(18705, [](Court& court, const Value& fields) -> Value {
    const Value ranking = rankingOf(court, fields["CountryId"]);
    return {{"AlliesCampaignCountryRank", ranking["RankList"]}, {"Rank", ranking["Rank"]}, {"Score", ranking["Score"]}};
});

const PracticeRule speak(18704, [](Court& court, const Value& fields) {
    constexpr std::int64_t votesEach = 60, secondsEach = 10 * 3600;
    const Value reply = fixedReplies::booked(court, 18704, fields);
    // A refused booking goes back as it is, before votes or dates are touched.
    if (reply["Stat"].integer() != 0) return reply;
    const std::int64_t speeches = fields["Num"].integer();
    alliesOf(court).add("Votes", votesEach * speeches);
    // Both records hold the start time and must move together. Three speeches bring 180 votes and
    // set it back by 108000 seconds, so the end comes 30 hours nearer.
    for (const Value& record : {alliesOf(court)["Allies"], court.block("CrossAlliesData")})
        record.set("CampaignStartTime", secToDate(dateToSec(record["CampaignStartTime"]) - secondsEach * speeches));
    // Ranked after the votes were added, so the reply already shows their effect.
    reply.set("AlliesCampaignCountryRank", rankingOf(court, fields["CountryId"])["RankList"]);
    return reply;
});
}
