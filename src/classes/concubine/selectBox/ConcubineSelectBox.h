// Lets the player choose one of the consorts: their cards at the left, the chosen one at the right. A screen derives a
// class that adds what can be done with her, and calls `createBox`.
#pragma once
#include "ui/PickerBox.h"

class ConcubineFigure;
class ConcubineInfo;
class ScrollView;

class ConcubineCard : public Group {
public:
    ConcubineCard(Value concubine, bool hasBar);
    void showProgress(double time = 0);    // towards the next title

    const Value id;

private:
    const Value record, goal;
    std::shared_ptr<ProgressBar> bar;
};

class ConcubineSelectBox : public PickerBox {
public:
    struct Look {
        std::string title = {};    // none: the common one
        bool useStackPopup = false;
        Callback<> closeListener = {};
        bool guideClose = false;    // a tutorial can have the player press its close button
    };
    struct List {
        float scrollHeight = 494;
        bool hideExpFlag = false;
    };
    // The subclass's own panel. Its place is the middle of the room below the chosen one.
    struct InfoGroup : Group {
        virtual void update(const Value& /*concubineId*/) {}
    };

    void createBox(const List& list);
    void updateBox();
    void updateIconList();
    void progressEffect(const Value& concubineId);    // she has been given something
    void showBoxMaid(const Value& maid);

protected:
    explicit ConcubineSelectBox(const Look& look);

    virtual Value getConcubineList() const;    // the roster itself, put in order: the highest title first
    virtual std::shared_ptr<InfoGroup> createInfoGroup() { return std::make_shared<InfoGroup>(); }
    virtual bool checkConcubineLock(const Value& /*concubineId*/) const { return false; }
    virtual void setIconLock(ConcubineCard& /*card*/, bool /*isLocked*/) {}

    Value selectId;

private:
    struct Place {
        Value concubine;
        Point at;
        std::shared_ptr<ConcubineCard> card = {};    // none before it has come into sight
    };
    Value selection() const override { return selectId; }
    void addCards(const List& list);
    void select(const Value& concubineId);
    const Place* placeOf(const Value& concubineId) const;

    std::vector<Place> tConcubineGroup;
    GroupPtr selectionFrame;
    std::shared_ptr<ConcubineFigure> concubineImgGroup;
    std::shared_ptr<ConcubineInfo> baseInfoGroup;
    std::shared_ptr<InfoGroup> infoGroup;
};
