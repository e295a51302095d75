/*
 * Checks when counted objects die, and that callbacks and weak pointers notice it. A Lamp counts
 * its death in an int of the test, and some of its methods end the lamp in the middle of a call.
 */
#include <gtest/gtest.h>

#include "engine/Callback.h"
#include "engine/Ref.h"

using namespace engine;

namespace {

struct Lamp : Ref {
    explicit Lamp(int* died = nullptr) : m_died(died) {}
    ~Lamp() override {
        if (m_died) ++*m_died;
    }
    void light() { ++lit; }
    void lightFor(float) { ++lit; }
    virtual void dim(float) { lit = 0; }
    void breakAndGoOn() {
        release();
        lit = 5;  // still there until the callback returns
    }
    void deleteItself() { delete this; }
    int lit = 0;

private:
    int* m_died;
};

struct StreetLamp : Lamp {
    void dim(float) override { lit = -1; }
};

}  // namespace

TEST(Ref, LivesUntilTheFrameEndsUnlessHeld) {
    int died = 0;
    make<Lamp>(&died);
    Ptr<Lamp> held = make<Lamp>(&died);
    // One reference belongs to the pool and one to `held`.
    EXPECT_EQ(held->references(), 2);
    drainAutoreleased();
    EXPECT_EQ(died, 1);
    EXPECT_EQ(held->references(), 1);
    held = nullptr;
    EXPECT_EQ(died, 2);

    Lamp* deleted = make<Lamp>(&died);
    delete deleted;  // the pool forgets it
    drainAutoreleased();
    EXPECT_EQ(died, 3);
}

TEST(Callback, IsSilentOnceItsTargetHasDied) {
    int died = 0;
    auto* lamp = new Lamp(&died);
    Weak<Lamp> seen = lamp;
    Callback<> closing{lamp, &Lamp::breakAndGoOn};
    closing();
    EXPECT_EQ(died, 1);
    EXPECT_EQ(seen.get(), nullptr);
    EXPECT_FALSE(closing);
    closing();

    auto* other = new Lamp(&died);
    // Here the target is deleted outright during the call, whatever references the callback holds
    // meanwhile.
    Callback<>{other, &Lamp::deleteItself}();
    EXPECT_EQ(died, 2);
}

TEST(Callback, KnowsTheSameFunctionThroughBaseAndDerivedClass) {
    StreetLamp lamp;
    // `dim` is virtual, so on a StreetLamp both member pointers lead to the same override and the
    // callbacks must compare equal.
    Callback<float> throughBase{static_cast<Lamp*>(&lamp), &Lamp::dim};
    Callback<float> throughDerived{&lamp, &StreetLamp::dim};
    EXPECT_TRUE(throughBase == throughDerived);
    EXPECT_FALSE(throughBase == (Callback<float>{&lamp, &Lamp::lightFor}));

    // A method without parameters may serve a callback with one; the argument is dropped.
    Callback<float> takesLess{&lamp, &Lamp::light};
    takesLess(1);
    EXPECT_EQ(lamp.lit, 1);
}
