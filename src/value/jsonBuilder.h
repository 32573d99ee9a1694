/*
 * Builds tables from the inside out. Keys and values wait on one stack, and begin() notes where
 * the content of a table starts. endList() or endFields() moves all above that mark into a new
 * table, which then takes its place as a single item of the table around it. So each begin() needs
 * its end, and in a record one value has to follow each key.
 */
#pragma once
#include "value/storage.h"

// Takes a parser's events. Items wait on one stack, so every table is made once, in its final size.
class Value::Builder {
public:
    Builder() { stack_.reserve(256); }
    void value(Value value) { stack_.push_back(std::move(value)); }
    void text(std::string_view text) { stack_.push_back(Packed(text.data(), text.size()).value()); }
    void key(std::string_view text) {
        Packed key = Packed::key(text.data(), text.size());
        if (!key.bytes) {
            stack_.push_back(key.value());
            return;
        }
        // Length, first and last byte choose one of 128 places. Another key found there is simply
        // replaced, which costs sharing but changes no result.
        Value& known = keys_[(text.size() * 31 + static_cast<unsigned char>(text[0]) * 7 +
                                 static_cast<unsigned char>(text.back())) &
                             127];
        if (!key.is(known)) known = key.value();    // long keys are shared between the records of one reply
        stack_.push_back(known);
    }
    void begin() { starts_.push_back(stack_.size()); }
    void endList() {
        Value made = table();
        auto from = stack_.begin() + std::ptrdiff_t(starts_.back());
        made.tableOf()->list.assign(std::move_iterator(from), std::move_iterator(stack_.end()));
        made.tableOf()->countHoles();
        end(std::move(made));
    }
    void endFields() {
        Value made = table();
        Table& table = *made.tableOf();
        std::size_t from = starts_.back(), count = (stack_.size() - from) / 2;
        table.isRecord = true;
        table.fields.reserve(count);
        std::uint64_t seen[4] = {};    // a key whose bit is new cannot be a repeated one
        for (std::size_t i = from; i < stack_.size(); i += 2) {
            Packed key(stack_[i]);
            std::uint32_t hash = key.hash();
            // The top two bits of the hash choose the word and the next six the bit: 0xC5000000
            // gives word 3, bit 5. Different keys may share a bit, so a set one only leads to a
            // real search.
            std::uint64_t &word = seen[hash >> 30], bit = std::uint64_t(1) << (hash >> 24 & 63);
            Field* earlier = word & bit ? table.field(key) : nullptr;
            word |= bit;
            if (earlier) table.exchange(earlier->value, stack_[i + 1]);    // the last one counts
            else table.append(std::move(stack_[i]), std::move(stack_[i + 1]));
        }
        end(std::move(made));
    }
    int depth() const { return int(starts_.size()); }
    Value result() { return stack_.empty() ? Value() : std::move(stack_.back()); }

private:
    void end(Value made) {
        // Cuts off the items that were moved out, and the keys with them.
        stack_.resize(starts_.back());
        starts_.pop_back();
        stack_.push_back(std::move(made));
    }
    std::vector<Value> stack_;
    std::vector<std::size_t> starts_;
    Value keys_[128];
};
