// The people's bodies: what they wear, and how they play their animations.
#include "data/InstanceManager.h"
#include "engine/Pictures.h"
#include "map/SmallAnimations.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "state/player/PlayerMoney.h"
#include "ui/UIBasePopup.h"

namespace {

// Builds four small actions from hand-made strips and frames, then checks how a CkivoCharacter
// plays, places, dresses and draws them. The fixture writes the tables and prepares one body. The
// tests move it on with step() and read its frame, its sprites or, through shows(), a drawn pixel.
// Clothes are put on at once or, after setAsyncReadTextureAndSet(), through a queue that
// updateFrame() works off.
constexpr int kEffect = 40, kHit = 1148, kShift = 1137, kDigit0 = 1928;
constexpr int kHead = 14, kFarAway = 8;  // an item set whose picture is not on the device

class Body : public SmallAnimations {
protected:
    // Action 0 has three frames, the last with a hit; action 1 shows the level's digits; action 2 has lost its frames;
    // action 3 shows a head.
    void SetUp() override {
        strips = {strip(kEffect, 1), strip(kShift, 1)};
        for (int digit = 0; digit < 10; ++digit) strips.push_back(strip(kDigit0 + digit, 1));
        for (const int kind : {0, 2, 3, 4, 6, 9, 10, 12, 14, 15, 17}) strips.push_back(strip(kind, 7));
        for (const int type : {81, 9}) strips.push_back(strip(9, type));
        for (const int type : {45, 72}) strips.push_back(strip(10, type));
        strips.push_back(strip(kHead, kFarAway));
        strips.back().name = 1;
        names += "far away\n";
        frame({layer(kEffect, 2, 30, 25, 15), layer(kShift, 1, 60, 105)});
        frame({layer(kEffect, 3, 30, 25)});
        frame({layer(kHit, 1, 0, 0), layer(kEffect, 1, 30, 25)});
        animation();
        frame({layer(kDigit0, 1, 0, 0), layer(kDigit0, 1, 0, 0)});
        frame({});
        animation();
        // Points at frames 99 to 100, far beyond the few that are written.
        animations.push_back({0, 99, 100});
        frame({layer(kHead, 1, 30, 25), layer(kEffect, 2, 30, 25)});
        const auto last = static_cast<int>(frames.size()) - 1;
        animations.push_back({0, last, last});
        // The body is a member and so exists before the tables do. They have to be written before
        // it is prepared.
        write();
        body.prepareForRendering(0);
    }

    // The parameter hides the fixture's own list `frames` within this method.
    void step(int frames) {
        for (int i = 0; i < frames; ++i) body.updateFrame(0, 1);
    }

    // A single pixel decides, and black counts as nothing drawn. Layers that are moved in SetUp
    // must still cover it.
    static bool shows(CkivoCharacter& one) { return drawn(&one, 50, 63).at(30, 26) != engine::kBlack; }

    CkivoCharacter body;
};

}  // namespace

TEST_F(Body, PlaysAsOftenAsToldAndTellsTheEndOnce) {
    int ends = 0;
    // Three frames played twice make six. The first shows at once, so the fifth step reaches the
    // sixth, and a count of 1 means one repeat.
    body.setAnimation(0, 1, 1, false, false);  // its first frame shows at once
    body.setEndListener({&body, [&] { ++ends; }});
    step(4);
    EXPECT_FALSE(body.M_isAniEnd);
    step(1);
    EXPECT_TRUE(body.M_isAniEnd);
    EXPECT_TRUE(body.getM_isHit());
    step(7);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(body.getM_isHit()) << "it goes on playing";

    body.setAnimationAndLoopCount(1, 0);
    body.setAnimation(0, 1, 0, false, true);
    step(8);
    EXPECT_TRUE(body.getM_isHit()) << "it stays on the last frame";
}

TEST_F(Body, StartsAnActionThatRunsOnlyWhenToldSo) {
    body.setAnimationById(0, false);
    step(1);
    body.setAnimationById(0, false);
    EXPECT_EQ(body.getCurAnimationFrame(), 2);
    body.setPreLoad(true);
    body.setAnimationById(0, false);
    EXPECT_EQ(body.getCurAnimationFrame(), 1);
    // Three frames give 2 here, one less than their number, whereas getCurAnimationFrame() is
    // already 1 right after a start.
    EXPECT_EQ(body.getCurAniTotFrame(), 2);
}

TEST_F(Body, PlacesItsPartsAndMirrorsThem) {
    body.setAnimationById(0, false);
    const CbaseSprite* part = body.getLiftSprite(0);
    ASSERT_TRUE(part);
    // Places in the tables are halved, and heights are taken from 62.5: the layer at (30, 25)
    // comes to 30 / 2 = 15 and 62.5 - 12.5 = 50. The shift layer at (60, 105) gives (30, 10) in
    // the same way.
    EXPECT_EQ(part->position(), (Point{15, 50}));
    EXPECT_EQ(part->rotation(), 15);
    EXPECT_FALSE(part->isFlipX());
    EXPECT_EQ(part->crop(), Rect(10, 0, 10, 20));  // the second picture of the strip
    EXPECT_EQ(body.getM_shiftPos(), (Point{30, 10}));

    body.setAnimation(0, -1, CkivoCharacter::kEndless, true, false);
    EXPECT_EQ(body.getAnimationID(), 0) << "there is no mirrored 0";
    body.setAnimation(1, -1, CkivoCharacter::kEndless, false, false);
    EXPECT_EQ(body.getAnimationID(), -1);
    part = body.getLiftSprite(0);
    ASSERT_TRUE(part);
    // The digit's layer lies at (0, 0). Mirrored within the width of 50, its x becomes 50 - 0.
    EXPECT_EQ(part->position(), (Point{50, 62.5f}));
    EXPECT_TRUE(part->isFlipX());
}

TEST_F(Body, ShowsThePlayersLevel) {
    for (const auto& [level, first, second] : {std::tuple(7, 7, 0), std::tuple(42, 4, 2)}) {
        PlayerMoney::sharedData()->setM_level(level);
        // The second round asks for the action that already runs. Without this it would run on and
        // keep the digits of level 7.
        body.setPreLoad(true);
        body.setAnimationById(1, false);
        ASSERT_TRUE(body.getLiftSprite(1)) << level;
        EXPECT_EQ(body.getLiftSprite(0)->getTextureInfo()->kind, kDigit0 + first) << level;
        // Level 42 needs kinds 1928 + 4 = 1932 and 1928 + 2 = 1930. A level below ten has its
        // digit first and a 0 in second place.
        EXPECT_EQ(body.getLiftSprite(1)->getTextureInfo()->kind, kDigit0 + second) << level;
    }
}

TEST_F(Body, WearsALookWithTheDefaultsOfItsSex) {
    CkivoCharacter other;
    other.prepareForRendering(1);
    // The two zeros are filled with 81 and 45, the defaults after prepareForRendering(1).
    other.setSetClothes({7, 7, 7, 0, 0, 7, 7, 7});
    EXPECT_EQ(other.getClothesCore(), (CkivoCharacter::Look{7, 7, 7, 81, 45, 7, 7, 7}));
    EXPECT_EQ(other.getClothesInfo()[9], 0);
    EXPECT_EQ(other.getClothesInfo()[0], 7);

    other.removeClothesWithKind(1);
    EXPECT_EQ(other.getClothesCore().back(), 7) << "the item set is no piece of clothing";
    other.setClothesWithSubParts(4, 7);
    EXPECT_EQ(other.getClothesInfo()[20], 7) << "a second layer shows the same";
    other.setClothesWithSubParts(4, 99);
    EXPECT_EQ(other.getClothesInfo()[4], 7) << "there is no such thing";

    // Four items for three places: 15, 29 and 30 are filled, and the fourth finds none free.
    for (int i = 0; i < 4; ++i) other.addRecipeItem(7);
    for (const int hand : {15, 29, 30}) EXPECT_EQ(other.getClothesInfo()[hand], 7);
}

// Links wait in a queue, one for each step, the latest first; and the loader thread finds their strips.
TEST_F(Body, DressesInTheBackground) {
    body.setAsyncReadTextureAndSet();
    body.setClothesWithSubParts(9, 9);
    body.setClothesWithSubParts(0, 7);
    body.setClothesWithSubParts(9, 81);
    EXPECT_EQ(body.getClothesInfo()[0], 0);
    // The queue holds 9 to 9, 0 to 7 and 9 to 81. The first step takes the last of them, the
    // second puts on kind 0, and the third meets the oldest, which must not replace the 81.
    body.updateFrame(0, 1);
    EXPECT_EQ(body.getClothesInfo()[9], 81);
    body.updateFrame(0, 1);
    EXPECT_EQ(body.getClothesInfo()[0], 7);
    body.updateFrame(0, 1);
    EXPECT_EQ(body.getClothesInfo()[9], 81) << "an older wish came last";
    body.setClothesWithSubParts(12, 7);
    EXPECT_EQ(body.getClothesInfo()[12], 7) << "once all is on, the rest is put on at once";

    for (int i = 0; i < 100; ++i) {  // they go while the thread works for them
        CkivoCharacter passing;
        passing.setAsyncReadTextureAndSet();
        passing.setClothesWithSubParts(9, 9);
        passing.setClothesWithSubParts(0, 7);
        passing.updateFrame(0, 1);
    }
}

// A new animation drops the extra sprites; where its first frame is missing, nothing else replaces what was drawn.
TEST_F(Body, DrawsNothingThatIsGone) {
    body.readyToRender(0, 0, false);
    EXPECT_TRUE(shows(body));
    body.setAnimationById(2, false);
    EXPECT_FALSE(shows(body));
    body.setAnimationById(0, false);
    EXPECT_TRUE(shows(body));
    body.kill();
    EXPECT_FALSE(shows(body));
}

TEST_F(Body, IsNotSeenWithoutItsHead) {
    body.readyToRender(0, 3, false);
    // The frame also has an effect layer whose picture is there. It must stay hidden as long as
    // the head's picture is missing.
    body.setSetFurs(kFarAway);
    step(1);
    EXPECT_FALSE(shows(body));
    body.setAnimationById(0, false);
    step(1);
    EXPECT_TRUE(shows(body)) << "crops and animals have none";
    body.setAnimationById(3, false);
    body.setSetFurs(7);
    step(1);
    EXPECT_TRUE(shows(body));
}

TEST_F(Body, HidesBehindPopupsOnTheShopFloorAlone) {
    GCharacter owner;
    CkivoCharacter shopper(&owner, false);
    for (CkivoCharacter* one : {&shopper, &body}) one->readyToRender(0, 0, false);
    EXPECT_TRUE(shows(shopper));
    {
        UIBasePopup popup;
        EXPECT_FALSE(shows(shopper));
        EXPECT_TRUE(shows(body)) << "a portrait may stand on the popup";
        // The entry lasts as long as this block and makes the open popup count as one that does
        // not hide the shoppers.
        InstanceManager::Entry display{"UIDisplay", &popup};
        EXPECT_TRUE(shows(shopper));
    }
    EXPECT_TRUE(shows(shopper)) << "no popup is open any more";
}
