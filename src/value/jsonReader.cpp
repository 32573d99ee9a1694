// From JSON to a Value.
#include "value/jsonBuilder.h"
#include "value/storage.h"
#include "value/utf8.h"

#include <cmath>

using namespace storage;

// Reads by descent: readValue() looks at the first byte and calls the method for that kind, and
// readTable() calls readValue() again for what is inside. Each success leaves one item with the
// builder. Each failure returns false up to read(), and the builder's content is then of no use.
class Value::Reader {
public:
    explicit Reader(std::string_view json) : start_(json.data()), at_(start_), end_(start_ + json.size()) {}

    bool read() {
        // Skips the byte order mark that may stand before UTF-8 text.
        if (end_ - at_ >= 3 && std::memcmp(at_, "\xEF\xBB\xBF", 3) == 0) at_ += 3;
        if (!readValue()) return false;
        space();
        return at_ == end_ || fail("more text after the end");
    }
    Value result() { return builder_.result(); }
    // After a failure this is where reading stopped; numbers and escapes partly go back to their
    // beginning first.
    std::size_t position() const { return std::size_t(at_ - start_); }
    const char* problem() const { return problem_; }

private:
    bool fail(const char* problem) {
        problem_ = problem;
        return false;
    }
    void space() {
        while (at_ < end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t')) at_++;
    }
    // Moves on only if the character is there, so it serves for optional ones as well.
    bool take(char c) {
        if (at_ == end_ || *at_ != c) return false;
        at_++;
        return true;
    }

    bool readValue() {
        space();
        if (at_ == end_) return fail("the text ends too early");
        std::string_view text;
        switch (*at_) {
        case '{': return readTable('}');
        case '[': return readTable(']');
        case '"':
            at_++;
            if (!readText(text)) return false;
            builder_.text(text);
            return true;
        case 't': return readWord("true", true);
        case 'f': return readWord("false", false);
        case 'n': return readWord("null", Value());
        default: return readNumber();
        }
    }
    bool readTable(char close) {
        // Each level is a further call, so this also bounds the stack that reading takes. copy()
        // has the same limit.
        if (builder_.depth() == maxDepth) return fail("nested too deep");
        if (++tables_ > mostTables) return fail("too many records and lists");
        at_++;
        builder_.begin();
        space();
        // Only here may a table close without an item. After a comma another has to come, so
        // "[1,]" fails at the bracket.
        if (!take(close)) {
            do {
                if (close == '}') {
                    std::string_view key;
                    space();
                    if (!take('"')) return fail("expected a field's name");
                    if (!readText(key)) return false;
                    // The key may be a view into scratch_, which a later text with escapes
                    // overwrites, so the builder gets it before the value is read.
                    builder_.key(key);
                    space();
                    if (!take(':')) return fail("expected ':'");
                }
                if (!readValue()) return false;
                space();
            } while (take(','));
            if (!take(close)) return fail(close == '}' ? "expected ',' or '}'" : "expected ',' or ']'");
        }
        close == '}' ? builder_.endFields() : builder_.endList();
        return true;
    }
    bool readWord(std::string_view word, Value value) {
        // substr() stops at the end of the text, so a word that is cut off just differs.
        if (std::string_view(at_, std::size_t(end_ - at_)).substr(0, word.size()) != word) return fail("unknown word");
        at_ += word.size();
        builder_.value(std::move(value));
        return true;
    }
    // First finds the number's end by the rules of JSON, then converts it in the cheapest way that
    // fits: by hand, as a 64-bit integer, or as a double.
    bool readNumber() {
        const char* from = at_;
        auto digits = [&] {
            // A character below '0' wraps to a huge unsigned number, so one comparison tests both
            // ends.
            const char* first = at_;
            while (at_ < end_ && unsigned(*at_ - '0') < 10) at_++;
            return at_ - first;
        };
        bool minus = take('-');
        const char* first = at_;
        auto count = digits();
        // "0" and "0.5" pass, as one digit stands before the point, but "012" does not. No digit
        // at all means that no value begins here.
        if (count == 0 || (count > 1 && *first == '0')) {
            at_ = from;
            return fail(count ? "a number with a leading 0" : "expected a value");
        }
        bool whole = true;
        if (take('.')) {
            whole = false;
            if (!digits()) return fail("expected a digit");
        }
        // Setting bit 32 turns 'E' into 'e'.
        if (at_ < end_ && (*at_ | 32) == 'e') {
            whole = false;
            at_++;
            if (!take('+')) take('-');
            if (!digits()) return fail("expected a digit");
        }
        // Eighteen digits stay below 10^18 and so cannot overflow 64 bits.
        if (whole && count <= 18) {
            std::int64_t sum = 0;
            for (; first < at_; first++) sum = sum * 10 + (*first - '0');
            builder_.value(minus ? -sum : sum);
            return true;
        }
        std::int64_t integer;
        // 9223372036854775807 still fits. One more does not, and is read as a double, which may
        // round it.
        if (whole && std::from_chars(from, at_, integer).ec == std::errc()) {
            builder_.value(integer);
            return true;
        }
        double number = 0;
        if (std::from_chars(from, at_, number).ec != std::errc())
            number = std::strtod(std::string(from, at_).c_str(), nullptr);    // too large or small
        // strtod() turns 1e999 into infinity, which is refused, while 1e-400 becomes 0 and is
        // kept.
        if (!std::isfinite(number)) {
            at_ = from;
            return fail("a number out of range");
        }
        builder_.value(number);
        return true;
    }
    // The text after the opening quote: a view into the JSON, or into scratch_ if it has escapes.
    bool readText(std::string_view& text) {
        const char* from = at_;
        bool escaped = false;
        for (;;) {
            // eight bytes at a time while they are plain ASCII
            while (end_ - at_ >= 8) {
                std::uint64_t word;
                std::memcpy(&word, at_, 8);
                constexpr std::uint64_t ones = 0x0101010101010101u, tops = 0x8080808080808080u;
                std::uint64_t quote = word ^ ones * '"', slash = word ^ ones * '\\';
                // Sets the top bit of each byte that is not ASCII, is below 0x20, or equals a
                // quote or backslash, which the XOR has made 0. A borrow can mark a wrong byte
                // only above a right one, so the lowest mark holds.
                std::uint64_t stop =
                    (word | (word - ones * 0x20) | ((quote - ones) & ~quote) | ((slash - ones) & ~slash)) & tops;
                if (stop) {
                    // The first byte of the text is the lowest of the word. A quote at index 2
                    // sets bit 23, and 23 / 8 gives 2.
                    at_ += __builtin_ctzll(stop) / 8;
                    break;
                }
                at_ += 8;
            }
            // Comes here at a byte that stopped the word, or with fewer than eight left, which are
            // then looked at one by one.
            if (at_ == end_) return fail("a text without an end");
            unsigned char c = static_cast<unsigned char>(*at_);
            if (c == '"') break;
            if (c < 0x20) return fail("a control character in a text");
            // The size is 1 for plain ASCII and 0 for a backslash. Other bytes get the length of
            // their UTF-8 letter, or 0 if they form none.
            if (const int size = c < 0x80 ? c != '\\' : utf8::sizeOfFirst({at_, std::size_t(end_ - at_)})) {
                at_ += size;
                continue;
            }
            if (!escaped) scratch_.clear();
            escaped = true;
            // Takes over the plain stretch since the last escape, so a text without escapes is
            // never copied here.
            scratch_.append(from, at_);
            if (c != '\\') {    // one player's stray byte must not cost the whole reply
                scratch_ += utf8::replacement;
                at_++;
            } else if (!readEscape()) return false;
            from = at_;
        }
        if (escaped) {
            scratch_.append(from, at_);
            text = scratch_;
        } else text = {from, std::size_t(at_ - from)};
        at_++;
        return true;
    }
    bool readHex(unsigned& code) {
        if (end_ - at_ < 4) return false;
        auto [end, error] = std::from_chars(at_, at_ + 4, code, 16);
        // from_chars() stops at the first character that is no hex digit, so "12G4" ends early and
        // is refused.
        if (error != std::errc() || end != at_ + 4) return false;
        at_ += 4;
        return true;
    }
    // Starts at the backslash and appends the letter to scratch_ as UTF-8. On failure it goes back
    // there, so the position names the escape.
    bool readEscape() {
        const char* from = at_++;
        // A 0 in `plain` means that it is none of the short escapes; at the end of the text `c` is
        // 0 too, and fails below.
        char c = at_ < end_ ? *at_++ : '\0', plain = '\0';
        switch (c) {
        case '"':
        case '\\':
        case '/': plain = c; break;
        case 'b': plain = '\b'; break;
        case 'f': plain = '\f'; break;
        case 'n': plain = '\n'; break;
        case 'r': plain = '\r'; break;
        case 't': plain = '\t'; break;
        }
        if (plain) {
            scratch_ += plain;
            return true;
        }
        unsigned code = 0, low = 0;
        if (c != 'u' || !readHex(code)) {
            at_ = from;
            return fail("unknown escape");
        }
        if (code >= 0xD800 && code < 0xE000) {
            const char* second = at_;
            if (code < 0xDC00 && take('\\') && take('u') && readHex(low) && low >= 0xDC00 && low <= 0xDFFF)
                code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
            else {    // half a pair, as of a name that was cut
                at_ = second;
                code = 0xFFFD;
            }
        }
        // Writes one to four bytes, with six bits in each after the first: 0xE9 becomes C3 A9.
        if (code < 0x80) scratch_ += char(code);
        else if (code < 0x800) {
            scratch_ += char(0xC0 | code >> 6);
            scratch_ += char(0x80 | (code & 63));
        } else {
            if (code < 0x10000) scratch_ += char(0xE0 | code >> 12);
            else {
                scratch_ += char(0xF0 | code >> 18);
                scratch_ += char(0x80 | (code >> 12 & 63));
            }
            scratch_ += char(0x80 | (code >> 6 & 63));
            scratch_ += char(0x80 | (code & 63));
        }
        return true;
    }

    // Two bytes of JSON make a table of a hundred. The largest login has a tenth of these.
    static constexpr int mostTables = 1'000'000;
    // Counts over the whole text and never goes down, unlike the builder's depth.
    int tables_ = 0;
    const char *start_, *at_, *end_;
    const char* problem_ = "";
    std::string scratch_;
    Builder builder_;
};

// The JSON "null" gives none just as a failure does, so only `error` tells them apart. It may be
// null, and a success empties it.
Value Value::parse(std::string_view json, JsonError* error) {
    Reader reader(json);
    if (reader.read()) {
        if (error) *error = {};
        return reader.result();
    }
    if (error) *error = {reader.position(), reader.problem()};
    return {};
}
