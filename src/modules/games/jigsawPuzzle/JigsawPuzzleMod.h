// The jigsaw: pictures of 3 × 3 and 4 × 4 pieces, whose lines pay awards. It is a tab of the gift hub.
// A picture is {PuzzleId, PuzzleData: rows of 0 and 1, FragmentData: the pieces held, Row, Column}. The id of a piece
// is the place of its cell, counted along the rows from 0; the universal piece is that of picture 0.
#pragma once
#include "engine/display/geometry.h"
#include "modules/timed/EventModule.h"
#include "value/lists.h"

class JigsawPuzzleMod : public EventModule {
public:
    enum Request { buyPiece = 20704 };
    static constexpr int universalId = 135;    // a special item
    enum Kind { primary = 1, advanced };
    struct Cell {
        std::int64_t row, column;    // from 1
    };
    Value eventId() const override { return getActivityCfg()["ActivityId"]; }

    // The event
    void updataActivityInfoCfg(const Value& block);    // of a sync
    void updateEntranceDate(const Value& fields);
    void updateEntranceDate(const Value& value, Key key) { updateEntranceDate({{key, value}}); }
    Value getEntranceDate() const { return login.entrance; }
    Value getEntranceDate(Key key) const { return login.entrance[key]; }
    Value getActivityCfg() const { return tableOr(login.entrance["ActivityData"]); }
    Value getActivityID() const { return eventId() ? eventId() : ""; }
    Value getTemplateId() const { return getActivityCfg()["TemplateId"] ? getActivityCfg()["TemplateId"] : ""; }
    bool getIsJPuActivityTime() const;
    bool getActivityLastDay() const;    // and pieces or points are left to use
    static Value getFragmentLordTbData(const char* name);
    void reqJPuEnterTBActivity(Callback<> done = {});    // with the tables first
    void reqJPuEnterActivity(Callback<> done = {});

    // The player
    Value getEnterPuzzleRole() const { return tableOr(login.entrance["PuzzleRole"]); }
    std::int64_t getPuzzleActivityScore() const { return getEnterPuzzleRole()["Score"].integer(); }
    void setPuzzleActivityScore(const Value& score);
    static std::int64_t getOmnipotentFragmentNum();
    std::int64_t getFragmentNumber(const Value& puzzleId, const Value& fragmentId) const;

    // The pictures
    void updataMainPuzzleRecord() { setDataClassify(pictures()); }
    void setDataClassify(const Value& records);
    void updataPuzzleIDInfo(const Value& record, const Value& puzzleId = {});    // none or 0: the present one
    void writePuzzleFragment(const Value& puzzleId, const Value& fragmentId) const;
    void buyPuzzleFragment(const Value& added);
    Value getPuzzleIDType(const Value& puzzleId) const { return tableOr(pictureOf(puzzleId)["PuzzleData"]); }
    std::string getPuzzleIDLetter(const Value& puzzleId = {}) const;
    static Value getPictureId(const Value& puzzleId);
    static Value getPuzzleIDPosition(const Value& puzzleId);                    // its row of TcPuzzle
    static Cell getFragmentIDXY(std::int64_t number, int rows, int columns);    // the number counts from 1

    // Which picture is shown, and which piece is chosen
    void cleanPuzzleData();
    void setPuzzleType(int kind = primary) { view.kind = kind; }
    int getPuzzleType() const { return view.kind; }
    void setPuzzleIndex(int kind = primary, int index = 1);
    int getPuzzleIndex() const;
    Value getCurrentPuzzleData() const { return view.kind == primary ? view.primaries : view.advanced; }
    Value getCurrPuzzleIDData() const { return tableOr(getCurrentPuzzleData()[getPuzzleIndex()]); }
    Value getOneData() const { return tableOr(getCurrentPuzzleData()[getPuzzleIndex() - 1]); }
    Value getTwoData() const { return tableOr(getCurrentPuzzleData()[getPuzzleIndex() + 1]); }
    bool isShowPuzzleLeftArrows() const { return getPuzzleIndex() > 1; }
    bool isShowPuzzleRightArrows() const { return getPuzzleIndex() < getCurrentPuzzleData().size(); }
    bool changePuzzleLeft() { return turnBy(-1); }
    bool changePuzzleRight() { return turnBy(1); }
    void setPuzzleID(const Value& id) { view.puzzleId = id ? id : 0; }
    Value getPuzzleID() const { return view.puzzleId; }
    void setFragmentID(std::int64_t chosen = 0) { view.chosen = chosen; }    // its id plus 1; 0 is the universal piece
    std::int64_t getFragmentID() const { return view.chosen; }
    void setPuzzleXYIndex(int x = 0, int y = 0) { view.pair = {x, y}; }
    std::pair<int, int> getPuzzleXYIndex() const { return view.pair; }

    // The board that is shown
    Cell getCurrentTriggerPuzzleIndex(Point touch) const;    // it may lie off the board
    Point getEffectShowPosition(Cell cell) const;
    bool getIsCurrentPlace(Cell cell) const { return getCurrPuzzleIDData()["PuzzleData"][cell.row][cell.column] == 0; }
    void reqPlacePuzzleFragment(const Value& fragmentId, const Value& position, bool isUniversal, Callback<> done = {});
    void reqBuyRandomFragment(std::int64_t count, Reply done = {});

    // Its awards
    enum AwardType { ofRow = 1, ofColumn, ofPicture };
    void setAllAwardConfig();
    Value getCurrentPuzzleAward() const { return tableOr(view.awards[view.puzzleId]); }
    Value getCurrentAward(int type, const Value& index, const Value& picture) const;    // its status
    void reqGetPuzzleAward(int type, const Value& index, Reply done = {});

    // Red dots
    void setPuzzleRedState();    // looks for pieces that can be laid
    // True if there is one.
    bool getIsNoUsableFragment(const Value& puzzleId) const { return containsId(login.usable, puzzleId); }
    void getPuzzleIDIsShowRed(const Value& puzzleId) { login.usable.push(puzzleId); }     // notes that there is one
    bool hasGifts() const { return getEntranceDate("FragmentSendRecord").size() > 0; }    // pieces to be collected
    struct Reds {
        bool give = false, task = false, entrance = false;
        bool usable = false, primary = false, advanced = false;
    };
    Reds& reds() { return login.reds; }
    bool getPuzzleEnterRed() const;

    // Where universal pieces come from
    static void gotoGiftBoxView(Reply listener = {});
    static void gotoTimeLimitAcitvity();

    // What screens keep here
    bool getJPuPosterShowFlag() const { return login.showsPoster; }
    void setJPuPosterShowFlag(bool flag) { login.showsPoster = flag; }
    Value getJPuAutoChooseFlag(Key key) const { return login.ticks[key]; }
    void setJPuAutoChooseFlag(Key key, bool flag) { login.ticks.set(key, flag); }

    // What the replies of several requests bring. A field that is absent changes nothing.
    void takePicture(const Value& reply);
    void takeRole(const Value& reply);
    static void takeUniversalPieces(const Value& reply);
    static void tellPicturesChanged();

private:
    void init() override;
    void forgetEvent() override;
    Value pictures() const { return login.entrance["PuzzleRecord"]; }
    Value pictureOf(const Value& puzzleId) const;
    bool turnBy(int step);

    struct Login {
        Value entrance = Value::table(), usable = Value::table(), ticks = Value::table();
        Reds reds;
        bool showsPoster = true;
    };
    struct View {
        int kind = primary, primaryIndex = 1, advancedIndex = 1;
        Value primaries = Value::table(), advanced = Value::table(), positions = Value::table();
        Value awards = Value::table(), puzzleId = 0;
        std::int64_t chosen = 0;
        std::pair<int, int> pair;
    };
    Login login;
    View view;
};

inline JigsawPuzzleMod& jigsawPuzzleMod() { return module<JigsawPuzzleMod>(); }
