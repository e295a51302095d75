/*
 * The small helpers of the core are tested here: hashing, splitting into letters, sorting and
 * picking, random numbers, and two ways of holding on to state. Prize, Bell and Item are the least
 * that the templates accept. Bell and Item keep shared state, which their tests set before they
 * read it.
 */
#include <gtest/gtest.h>

#include <map>
#include <memory>

#include "core/Hash.h"
#include "core/KivoMath.h"
#include "core/Lasting.h"
#include "core/Letters.h"
#include "core/Live.h"
#include "core/Order.h"
#include "engine/Random.h"

namespace {

struct Prize {
    int id, weight;
};

// Lasting calls forget() when floorEnds comes. The object itself stays, so what must not survive
// has to be reset there.
class Bell : public Lasting<Bell, Until::floorEnds> {
public:
    void forget() override { rung = 0; }
    int rung = 0;
};

struct Item {
    int id, count;
    int key() const { return id; }
    // The contains check comes first because operator[] would insert an empty record for a missing
    // key.
    static Item* find(int key) { return all.contains(key) ? &all[key] : nullptr; }
    static inline std::map<int, Item> all;
};

}  // namespace

TEST(Hash, FoldsFromTheLastCharacter) {
    static_assert(hashStr("") == 5381);
    // Starting from 5381, each step multiplies by 33 and then applies xor: c gives 177606, b gives
    // 5861092 and a gives 193415941. The static_assert also requires hashStr to stay usable at
    // compile time.
    static_assert(hashStr("abc") == 193415941);
    static_assert(hashStr("btn_close") == 3648286068);
    EXPECT_EQ(hashStr("xabc", 1), hashStr("abc"));
    EXPECT_EQ(hashStr("é"), (5381u * 33 ^ 0xFFFFFFA9u) * 33 ^ 0xFFFFFFC3u);  // bytes are signed
}

TEST(Letters, AreWholeCharacters) {
    const std::string text = "빵집a";
    EXPECT_EQ(letters(text), (std::vector<std::string_view>{"빵", "집", "a"}));
    // Counts are in characters, not bytes. Too large a count gives the whole text, a negative one
    // nothing.
    EXPECT_EQ(firstLetters(text, 2), "빵집");
    EXPECT_EQ(firstLetters(text, 9), text);
    EXPECT_EQ(firstLetters(text, -1), "");
    EXPECT_TRUE(letters("").empty());
}

TEST(Order, SortsStablyByAMember) {
    std::vector<Prize> prizes{{1, 5}, {2, 9}, {3, 5}};
    std::vector<const Prize*> list{&prizes[0], &prizes[1], &prizes[2]};
    // Prizes 1 and 3 weigh the same and must keep their order in both directions. The values are
    // sorted after the pointers, since the pointers lead into that vector.
    sortBy(list, &Prize::weight, Order::falling);
    EXPECT_EQ(list, (std::vector<const Prize*>{&prizes[1], &prizes[0], &prizes[2]}));
    sortBy(prizes, &Prize::weight);
    EXPECT_EQ(prizes[1].id, 3);
}

TEST(Order, TakesAnyIndexFromOutside) {
    std::vector<std::unique_ptr<Prize>> slots;
    slots.push_back(std::make_unique<Prize>(Prize{7, 1}));
    EXPECT_EQ(at(slots, 0)->id, 7);
    EXPECT_EQ(at(slots, -1), nullptr);
    // Cut to 32 bits, this index would be 0 and would wrongly find the first slot.
    EXPECT_EQ(at(slots, int64_t{1} << 32), nullptr);
    const int limits[] = {10, 20, 30};
    // Unlike at(), nearest moves an index to the closest end, and it gives 0 for an empty list.
    EXPECT_EQ(nearest(limits, -4), 10);
    EXPECT_EQ(nearest(limits, 99), 30);
    EXPECT_EQ(nearest(std::vector<int>{}, 1), 0);
}

TEST(Order, PicksByChance) {
    engine::seedRandom(4);
    // Weights of 0 and below are never drawn. The other two add up to 4, so the prize with weight
    // 3 is expected in 3/4 of 4000 draws, about 3000. The fixed seed makes the result repeatable.
    std::vector<Prize> none, prizes{{0, 0}, {1, 1}, {2, -3}, {3, 3}};
    EXPECT_EQ(pick(none), nullptr);
    EXPECT_EQ(pickWeighted(none, &Prize::weight), nullptr);
    std::map<int, int> plain, weighted;
    for (int i = 0; i < 4000; ++i) {
        ++plain[pick(prizes)->id];
        ++weighted[pickWeighted(prizes, &Prize::weight)->id];
    }
    EXPECT_EQ(plain.size(), 4u);
    EXPECT_EQ(weighted.size(), 2u);
    EXPECT_NEAR(weighted[3], 3000, 200);
}

TEST(KivoMath, DrawsBelowTheMaximum) {
    auto* math = KivoMath::sharedMath();
    std::map<int, int> seen;
    // The upper limit is left out, so 0, 1 and 2 are drawn. Equal limits give that limit.
    for (int i = 0; i < 300; ++i) ++seen[math->randomWithMinMax(0, 3)];
    EXPECT_EQ(seen.size(), 3u);
    EXPECT_EQ(seen.rbegin()->first, 2);
    EXPECT_EQ(math->randomWithMinMax(3, 3), 3);
    EXPECT_EQ(math->randomWithMinMax(0, 1), 0);
    EXPECT_NEAR(math->getSin(90), 1, 1e-9);
    EXPECT_NEAR(math->getCos(180), -1, 1e-9);
    EXPECT_FLOAT_EQ(math->getDistance({0, 0}, {3, 4}), 5);
}

TEST(Lasting, IsEmptiedAtItsMomentAndNeverFreed) {
    auto* bell = Bell::getInstance();
    bell->rung = 3;
    forgetAll(Until::otherPlayer);
    EXPECT_EQ(bell->rung, 3);
    forgetAll(Until::floorEnds);
    EXPECT_EQ(bell->rung, 0);
    EXPECT_EQ(Bell::sharedMng(), bell);
}

TEST(Live, FindsTheRecordThatReplacedItsOwn) {
    Item::all[4] = {4, 1};
    // Live looks its record up again by key at each get(), so it gives null while the key is
    // missing and the new record once it is back.
    Live<Item> live = Item::find(4);
    Item::all.clear();
    EXPECT_EQ(live.get(), nullptr);
    Item::all[4] = {4, 2};
    EXPECT_EQ(live.get()->count, 2);
    EXPECT_EQ(Live<Item>().get(), nullptr);
}
