/*
 * Checks how messages are cut out of a byte stream: pack() puts a length of four bytes, high byte
 * first, before each message, and FrameReader gathers pieces with take() and hands out whole
 * messages through next() until none is left. The random generators have fixed seeds, so a failing
 * round can be repeated.
 */
#include "net/FrameReader.h"

#include <gtest/gtest.h>

#include <random>

TEST(FrameReaderTest, MessagesComeOutAsTheyWentInWhereverTheStreamIsCut) {
    // 300 is 0x012c, hence the bytes 0, 0, 1, 0x2c. The "a" is a literal of its own because \x2ca
    // would be read as one escape, and the 5 keeps the zero bytes from ending the string.
    EXPECT_EQ(pack(std::string(300, 'a')).substr(0, 5), std::string("\0\0\1\x2c"
                                                                    "a",
                                                            5));
    std::mt19937 random(1);
    for (int round = 0; round < 500; ++round) {
        std::vector<std::string> sent, heard;
        std::string stream;
        // One to five messages of 0 to 699 bytes, so empty ones occur too.
        for (int i = int(random() % 5); i >= 0; --i) {
            sent.emplace_back(random() % 700, char(random()));
            stream += pack(sent.back());
        }
        FrameReader reader;
        for (std::string_view left = stream; !left.empty();) {
            const std::size_t size = std::min<std::size_t>(left.size(), random() % 300 + 1);
            reader.take(left.substr(0, size));
            left.remove_prefix(size);
            while (auto message = reader.next()) heard.push_back(*message);
        }
        ASSERT_EQ(heard, sent);
    }
}

TEST(FrameReaderTest, ALengthBeyondTheLimitIsNoMessage) {
    FrameReader reader;
    // Only half of a length has arrived: there is no message yet, but nothing is wrong either. The
    // next two bytes complete it to 0x7fffffff, which is over the limit.
    reader.take(pack("first") + "\x7f\xff");
    EXPECT_EQ(reader.next(), "first");
    EXPECT_EQ(reader.next(), std::nullopt);
    EXPECT_FALSE(reader.hasLostStep());
    reader.take("\xff\xff and what follows");
    EXPECT_EQ(reader.next(), std::nullopt);
    EXPECT_TRUE(reader.hasLostStep());
}

TEST(FrameReaderTest, ADamagedStreamGivesNoMoreThanItHeld) {
    std::mt19937 random(1);
    for (int round = 0; round < 20000; ++round) {
        std::string stream = pack("one") + pack("") + pack(std::string(40, 'x'));
        // Changes one to four bytes, lengths included, and then cuts the stream anywhere, perhaps
        // to nothing.
        for (int change = int(random() % 4); change >= 0; --change) stream[random() % stream.size()] = char(random());
        stream.resize(random() % (stream.size() + 1));
        FrameReader reader;
        reader.take(stream);
        std::string read;
        while (const auto message = reader.next()) read += pack(*message);
        // Packing the messages again must give the beginning of the damaged stream, so nothing was
        // made up or skipped.
        ASSERT_TRUE(stream.starts_with(read));
    }
}
