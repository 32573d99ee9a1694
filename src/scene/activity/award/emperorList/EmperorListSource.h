// The feature behind an emperor list: where its record comes from, and whom its requests go to.
#pragma once
#include "net/NetProtocol.h"
#include "scene/activity/award/EmperorListDialog.h"
#include "scene/activity/award/sheet/RangeBlock.h"
#include "scene/activity/award/sheet/RankingHeader.h"

struct EmperorListLook {
    std::string picture;    // of the title
    std::string layout;     // the picture is the plain one unless this names a known layout
    std::string decoration = "naval_decoration";
    Value title = {};    // the row of the title that the first place earns
    std::optional<Headings> headings = {};
};

class EmperorListSource {
public:
    static std::unique_ptr<EmperorListSource> of(const EmperorList& list);
    virtual ~EmperorListSource() = default;

    // As it is now, with the fields of a rank award record.
    virtual Value record() const = 0;
    virtual EmperorListLook look() const = 0;
    virtual AwardStatus checkStatus() const { return awardStatusOf(record()["AchieveStatus"]); }

    // `done` runs only if the server agrees.
    virtual void claim(Reply done) const = 0;
    virtual void afterClaim() const {}
    virtual void askBoard(Reply done) const { done({}); }
    virtual void showBoard(const Value& reply) const = 0;
    // When the ranking ends. False: its record is right without asking.
    virtual bool refetch(Reply /*done*/) const { return false; }

    virtual void endAwards() const {}
    virtual void closed() const {}

    Value id;
};
