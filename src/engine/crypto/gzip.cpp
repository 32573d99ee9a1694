/*
 * Inflates gzip data in memory piece by piece, and gives the content only if the stream came to
 * its proper end within the limit.
 */
#include "engine/crypto/gzip.h"

#include <zlib.h>

#include <array>

std::optional<std::string> inflateGzip(std::string_view packed, std::size_t limit) {
    // Adding 16 makes zlib accept a gzip header and no other.
    constexpr int gzipOnly = 16 + MAX_WBITS;
    z_stream stream{};
    if (inflateInit2(&stream, gzipOnly) != Z_OK) return std::nullopt;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));    // it is only read
    stream.avail_in = uInt(packed.size());
    std::string content;
    std::array<char, 1 << 14> piece;
    int state = Z_OK;
    // Checked after each piece, so the content exceeds the limit by 16 KiB at most. Input that is
    // cut off ends the loop too, as `inflate` then reports an error for want of progress.
    while (state == Z_OK && content.size() <= limit) {
        stream.next_out = reinterpret_cast<Bytef*>(piece.data());
        stream.avail_out = piece.size();
        state = inflate(&stream, Z_NO_FLUSH);
        content.append(piece.data(), piece.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    if (state != Z_STREAM_END || content.size() > limit) return std::nullopt;
    return content;
}
