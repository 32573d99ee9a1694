// What one tab shows now. It is written anew whenever something may have changed, and each second; only what then looks
// different is drawn again. So writing it reads the modules and changes nothing.
#pragma once
#include "scene/page/Row.h"

namespace page {
struct Contents;
struct PlayGrid;

class Sheet {
public:
    Sheet(Contents& written, Value reply) : fetched(std::move(reply)), contents(written) {}

    const Value fetched;    // the record with which the `fetch` of the tab, else that of the page, called `done`

    // The banner on top
    void status(const std::string& label, const std::string& value = {});
    void holding(const Value& itemType, const Value& itemId, const Value& activityId = {});    // name and count
    void countdown(const std::string& label, const Value& end);    // a date-time text or seconds; none: no countdown

    void grid(PlayGrid board);    // at the left; cells beside it name their `columns`

    // The list, from top to bottom. `rowOf` and `cellOf` are asked later, and only for what comes into sight: they
    // capture by value.
    void heading(const std::string& text);
    void paragraph(const std::string& text);
    void row(Row row);
    void rows(const Value& records, std::function<Row(const Value& record)> rowOf);
    void numberedRows(int count, std::function<Row(int number)> rowOf);    // from 1
    // Without `columns` as many stand side by side as fit.
    void cells(const Value& records, std::function<Cell(const Value& record)> cellOf, int columns = 0);
    void numberedCells(int count, std::function<Cell(int number)> cellOf, int columns = 0);
    void whenEmpty(const std::string& text);    // in place of the common words
    void openAt(int line);                      // from 0; of a tab that fetches nothing
    void followEnd();                           // it opens at its end, and stays there while lines are added

    // The foot
    void button(Action action);    // up to four, from left to right
    void input(Input input);

private:
    Contents& contents;
};
}
