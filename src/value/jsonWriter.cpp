// From a Value to JSON.
#include "value/storage.h"
#include "value/utf8.h"

#include <bit>
#include <cmath>
#include <cstdio>

using namespace storage;

// Appends everything to one string as it goes down the tree: write() chooses by tag, and
// writeTable() calls it again for items and fields, one level deeper.
class Value::Writer {
public:
    std::string out;

    void write(const Value& value, int depth) {
        // Room for the longest of both kinds: 20 characters for a 64-bit integer, 24 for a double
        // in its shortest form.
        char digits[32];
        switch (value.tag()) {
        case Tag::truth: out += value.low_ ? "true" : "false"; break;
        case Tag::integer: out.append(digits, std::to_chars(digits, digits + 32, std::int64_t(value.low_)).ptr); break;
        case Tag::number: {
            double number = std::bit_cast<double>(value.low_);
            // JSON has no infinity and no NaN.
            if (std::isfinite(number)) out.append(digits, std::to_chars(digits, digits + 32, number).ptr);
            else out += "null";
            break;
        }
        case Tag::shortText:
        case Tag::longText: writeText(value.view()); break;
        case Tag::table:
            // The outermost table has depth 0, so 200 nested ones are written and the next becomes
            // null. This also ends the recursion of a table that holds itself.
            if (depth == maxDepth) {
                onMisuse("json() of a table that is too deep, or holds itself");
                out += "null";
            } else writeTable(value, depth);
            break;
        default: out += "null";    // none, and handles in a list
        }
    }

private:
    void writeTable(const Value& value, int depth) {
        Table& table = *value.tableOf();
        bool isList = !table.isRecord || !table.list.empty();    // as long as it has nothing but items and handles
        for (const Field& field : table.fields)
            isList = isList && (field.key.isNone() || field.value.tag() == Tag::handle);
        out += isList ? '[' : '{';
        for (std::size_t i = 0; i < table.list.size(); i++) {
            // Items beside a named field need keys of their own, counted from 1: {"1":"a","x":5}.
            if (!isList) writeKey(i + 1);
            write(table.list[i], depth + 1);
            out += ',';
        }
        for (const Field& field : table.fields) {
            // A removed field still has its place here, with a key of none.
            if (field.key.isNone() || field.value.tag() == Tag::handle) continue;
            writeKey(field.key);
            write(field.value, depth + 1);
            out += ',';
        }
        // This can only be a separator: a text ends with its quote, and an empty table with its
        // bracket.
        if (out.back() == ',') out.pop_back();
        out += isList ? ']' : '}';
    }
    void writeKey(const Value& key) {
        writeText(key.text());
        out += ':';
    }
    void writeText(std::string_view text) {
        out += '"';
        std::size_t from = 0;
        for (std::size_t i = 0; i < text.size(); i++) {
            unsigned char c = static_cast<unsigned char>(text[i]);
            // The number of bytes to keep as they are: 1 for plain ASCII, 2 to 4 for a longer
            // character, 0 for a byte that must be escaped or replaced.
            if (const int size = c < 0x80 ? c >= 0x20 && c != '"' && c != '\\' : utf8::sizeOfFirst(text.substr(i))) {
                i += size - 1;
                continue;
            }
            // Unchanged bytes are copied in runs. Of a"b the quote first brings out the a, and the
            // b follows after the loop.
            out.append(text, from, i - from);
            from = i + 1;
            if (c == '"' || c == '\\') {
                out += '\\';
                out += char(c);
            } else if (c == '\n') out += "\\n";
            else if (c >= 0x80) out += utf8::replacement;
            else {
                char escape[8];
                std::snprintf(escape, sizeof escape, "\\u%04x", c);
                out += escape;
            }
        }
        out.append(text, from);
        out += '"';
    }
};

std::string Value::json() const {
    Writer writer;
    writer.write(*this, 0);
    // A member is not moved out by a plain return; that would copy the whole text.
    return std::move(writer.out);
}
