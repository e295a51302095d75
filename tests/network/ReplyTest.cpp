/*
 * Checks how packed answers are read, which defaults handlers get for values that are missing or
 * of another type, and how callbacks are kept by name. One packed sample serves two tests: the
 * first cuts it at each length and compares that with broken bytes, the second takes its values
 * through the getters of KivoCallBack. The last two tests need no packed bytes, only JSON texts
 * and the two shared managers.
 */
#include "network/Reply.h"

#include <gtest/gtest.h>

#include <msgpack.hpp>

#include "commands/KivoCallBack.h"
#include "engine/Containers.h"
#include "engine/Log.h"
#include "network/CallBackFuncManager.h"

using Reading = Reply::Reading;

namespace {

// {"big": 2147483648, "low": -2147483649, "huge": 2^64 - 1, "real": 1.5, "text": "12%d", "nil": nil, "yes": true,
//  "list": [5, "12abc", "", 2.5, nil, {7: "x"}]}
std::string sample() {
    msgpack::sbuffer buffer;
    msgpack::packer<msgpack::sbuffer> p(buffer);
    // The 8 must match the number of pairs packed below, or the sample itself would be cut short
    // or have bytes left over.
    p.pack_map(8);
    // The first two lie one past either end of a 32-bit int, and the third fits no signed 64-bit
    // number.
    p.pack("big"), p.pack(int64_t{2147483648});
    p.pack("low"), p.pack(int64_t{-2147483649});
    p.pack("huge"), p.pack(UINT64_MAX);
    p.pack("real"), p.pack(1.5);
    // Packed as raw bytes and not as a string, yet it must be readable as text. Its %d must come
    // out unchanged.
    p.pack("text"), p.pack_bin(4), p.pack_bin_body("12%d", 4);
    p.pack("nil"), p.pack_nil();
    p.pack("yes"), p.pack(true);
    p.pack("list"), p.pack_array(6);
    p.pack(5), p.pack("12abc"), p.pack(""), p.pack(2.5), p.pack_nil();
    p.pack_map(1), p.pack(7), p.pack("x");
    return {buffer.data(), buffer.size()};
}

}  // namespace

TEST(Reply, TellsWhatWasCutShortFromWhatIsBroken) {
    const std::string whole = sample();
    Reply reply;
    // Bytes after the first whole value are left alone.
    EXPECT_EQ(reply.read(whole + "more"), Reading::whole);
    // Each shorter beginning, down to the empty one, could still be continued, so it counts as cut
    // short and not as broken.
    for (size_t length = 0; length < whole.size(); ++length)
        EXPECT_EQ(reply.read(whole.substr(0, length)), Reading::cutShort) << length;
    EXPECT_EQ(reply.code(), Reply::kNoCode);
    // None of these can become an answer. "<" alone is the number 60, the second is a list and not
    // a map, and 0xc1 is a byte that MessagePack does not use. The last nests 100,000 lists and is
    // refused for that, although it too is unfinished.
    for (const std::string& bytes : {std::string("<html>"), std::string("\x91\x01"), std::string("\xc1"),
                                     "\x81\xa1z" + std::string(100'000, '\x91')})
        EXPECT_EQ(reply.read(bytes), Reading::broken) << bytes.size();
}

TEST(Reply, IsReadWithTheDefaultsThatHandlersRelyOn) {
    Reply reply;
    ASSERT_EQ(reply.read(sample()), Reading::whole);
    using K = KivoCallBack;
    // For the plain getters, a value that is there but does not fit gives 0 or an empty text,
    // while a missing key gives -1 for numbers. covertIntFromNumber also tells a value that is no
    // number, -2, from a missing one, -1.
    const struct {
        const char* key;
        int number;
        int64_t longNumber;
        const char *text, *object;  // null: none
        double real;
        int fromNumber;
    } cases[] = {
        {"big", 0, 2147483648, "", "0", 0, 0},
        {"low", 0, -2147483649, "", "0", 0, 0},
        {"huge", 0, 0, "", "0", 0, 0},
        {"real", 0, 0, "", "1.500000", 1.5, 1},
        {"text", 0, 0, "12%d", "12%d", 0, -2},
        {"nil", 0, 0, "", nullptr, 0, -2},
        {"yes", 0, 0, "", nullptr, 0, -2},
        {"absent", -1, -1, "", nullptr, -1, -1},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(K::getValueIntegerFromMap(reply, c.key), c.number) << c.key;
        EXPECT_EQ(K::getValueLongLongFromMap(reply, c.key), c.longNumber) << c.key;
        EXPECT_EQ(K::getValueStringFromMap(reply, c.key), c.text) << c.key;
        const auto* object = K::getValueObjectPointFromMap(reply, c.key);
        EXPECT_EQ(object ? object->text() : "null", c.object ? c.object : "null") << c.key;
        EXPECT_EQ(K::getValueDoubleFromMap(reply, c.key), c.real) << c.key;
        EXPECT_EQ(K::covertIntFromNumber(reply, c.key), c.fromNumber) << c.key;
    }
    // Only a missing key is logged; one that is present with nil is not.
    EXPECT_TRUE(engine::logHas(">> getValueIntegerFromMap: NO_MATCH_FOR_KEY! => absent"));
    EXPECT_FALSE(engine::logHas("=> nil"));

    const Row list = K::getValueListFromMap(reply, "list");
    // Only texts are converted, by their leading digits: "12abc" gives 12, while the number 5 and
    // the empty text give -1. Index 6 is past the end and gives -1 as well.
    const int converted[] = {-1, 12, -1, -1, -1, -1, -1};
    for (int i = 0; i < 7; ++i) EXPECT_EQ(K::getConvertedIntFromList(list, i), converted[i]) << i;
    EXPECT_EQ(K::getElementIntergerFromList(list, 0), 5);
    EXPECT_EQ(K::getElementFloatFromList(list, 3), 2.5f);
    EXPECT_EQ(K::getElementObjectPointFromList(list, 3), nullptr);
    EXPECT_EQ(K::getElementListFromList(list, 1).size(), 0);
    // The key was packed as the number 7 and is found as text.
    EXPECT_EQ(K::getElementMapFromList(list, 5).text("7"), "x");
    engine::drainAutoreleased();
}

TEST(Reply, ListsInJsonKeepTheirWholeNumbers) {
    // Text, fractions and null are dropped and true becomes 1, so later members move forward: true
    // was the fifth and ends up third.
    const engine::Value rows = KivoCallBack::getArrayFromJsonString(R"([1, [2, 3], "x", 2.5, true, null])");
    EXPECT_EQ(rows, (engine::ValueList{1, engine::ValueList{2, 3}, 1}));
    for (const char* text : {"{}", "[1, ", ""}) EXPECT_TRUE(KivoCallBack::getArrayFromJsonString(text).empty()) << text;
}

TEST(CallBackFuncManager, KeepsTheFirstHandlerAndFiresCallbacksOnce) {
    auto* manager = CallBackFuncManager::getInstance();
    std::string calls;
    // The handler removes itself while it is running, which the manager has to survive. The second
    // call then finds nothing under the name.
    manager->AddFunc("a", [&](CommonMap) {
        calls += '1';
        manager->DeleteFunc("a");
    });
    // Ignored, because the name is already taken.
    manager->AddFunc("a", [&](CommonMap) { calls += '2'; });
    manager->ExecuteFunc("a", nullptr);
    manager->ExecuteFunc("a", nullptr);
    // A callback is gone after its first call, so the 8 is not heard.
    manager->AddCallback("b", [&](int value) { calls += std::to_string(value); });
    manager->ExecuteCallBack("b", 7);
    manager->ExecuteCallBack("b", 8);

    auto* second = CallBackFuncSecondManager::getInstance();
    second->AddFunc("c", [&](int) { calls += 'x'; });
    // In this manager the later function replaces the earlier one and stays, hence the two y.
    second->AddFunc("c", [&](int) { calls += 'y'; });
    second->ExecuteFunc("c", 0);
    second->ExecuteFunc("c", 0);
    EXPECT_EQ(calls, "17yy");
}
