// The animation tables, and the thread that looks things up in them.
#include <chrono>
#include <thread>

#include "Patience.h"
#include "engine/Sprite.h"
#include "map/SmallAnimations.h"
#include "map/animation/CbaseSprite.h"
#include "map/animation/CtextureManager.h"

using AnimationTables = SmallAnimations;

// Writes small table files, loads them and checks the lookups: from actions to record ids, from
// kinds and types to strips, and from looks to merged pictures. Lookups that find nothing must
// give 0 or null rather than a neighbouring record. Strips can also be asked for through a thread,
// which hands its result to a sprite some time later, so those checks wait and compare addresses
// inside the loaded table.
TEST_F(AnimationTables, LeadFromActionsToRecords) {
    write("animationId.json", R"({"ani_id":["[ 4, 5x,,7]","[]","[ 9,]"]})");
    CanimationId ids;
    EXPECT_EQ(ids.getAnimationTotalCount(), 0);
    ids.loadJson();
    const int expected[] = {4, 5, 0, 7, 9};
    for (int action = 0; action < 5; ++action) EXPECT_EQ(ids.getId(action), expected[action]) << action;
    // Nine is not the number of actions, which is five, but equals the largest id, here also the
    // last.
    EXPECT_EQ(ids.getAnimationTotalCount(), 9);
    for (const int unknown : {-1, 5}) EXPECT_EQ(ids.getId(unknown), 0);
    EXPECT_TRUE(engine::logHas("Exception index : 5"));
}

TEST_F(AnimationTables, AreReadAsTheyLie) {
    for (int i = 0; i < 3; ++i) frame({layer(1, i + 1, 10, 20)});
    animation();
    strips = {strip(5, 7), strip(9, -1), strip(9, -2), strip(10, 7), strip(3, 7, {0, 3}), strip(3, 8, {0})};
    furs = {{5, 7}};
    // The literal is split because "b" is a hex digit and would otherwise be read as part of the
    // escape \xBF.
    names = "\xEF\xBB\xBF" "body\r\nother\n";
    write();
    // Three whole records and 5 bytes: index 2 exists, index 3 does not.
    write("FRAMEDATA_CAT.kivo", std::string(3 * sizeof(_FRAMEDATA) + 5, 1));  // a partial record at the end

    CtextureManager tables;
    tables.loadKivoData();
    EXPECT_TRUE(tables.getFrameDataByIndex(2));
    for (const int outside : {-1, 3}) EXPECT_FALSE(tables.getFrameDataByIndex(outside));
    ASSERT_TRUE(tables.getAniDataLayerByIndex(2));
    EXPECT_EQ(tables.getAniDataLayerByIndex(2)->frame, 3);
    EXPECT_EQ(tables.getTextureInfoByKindType(5, 7), tables.getTextureInfoByIndex(0));
    EXPECT_FALSE(tables.getTextureInfoByKindType(7, 5));
    // Base part 1 is found under type -2, as part 0 would be under -1.
    EXPECT_EQ(tables.getTextureInfoBasePart(9, 1), tables.getTextureInfoByIndex(2));
    EXPECT_FALSE(tables.getTextureInfoBasePart(5, 0));
    EXPECT_TRUE(tables.isThisFurItem(5, 7));
    EXPECT_FALSE(tables.isThisFurItem(5, 8));
    EXPECT_TRUE(tables.isOnePiece(10, 7));
    EXPECT_TRUE(tables.isOnePiece(3, 7)) << "by what is worn with it";
    EXPECT_FALSE(tables.isOnePiece(3, 8));

    EXPECT_TRUE(tables.getTextureId(0)) << "neither the mark nor the carriage return belongs to the name";
    for (const int missing : {1, 2, -1}) EXPECT_FALSE(tables.getTextureId(missing)) << missing;
}

TEST_F(AnimationTables, HandStripsOverFromTheirThread) {
    strips = {strip(5, 7), strip(6, 7)};
    write();
    CtextureManager tables;
    tables.loadKivoData();
    CbaseSprite sprite;
    const auto wait = [&](const _TEXTUREINFO* wanted) {
        return waitUntil([&] { return sprite.getTextureInfo() == wanted; });
    };
    tables.getTextureInfoByKindTypeThread(5, 7, &sprite);
    EXPECT_TRUE(wait(tables.getTextureInfoByIndex(0)));

    for (int i = 0; i < 50; ++i) tables.getTextureInfoByKindTypeThread(5, 7, &sprite);
    // Taken back before the sprite is cleared, or one of the 50 requests could fill it again.
    tables.forgetRequests(&sprite);
    sprite.setTextureInfoData(nullptr);
    tables.getTextureInfoByKindTypeThread(6, 7, &sprite);
    EXPECT_TRUE(wait(tables.getTextureInfoByIndex(1)));
    // A leftover result could come after the wanted one, so the sprite is looked at once more
    // after a pause.
    std::this_thread::sleep_for(std::chrono::milliseconds(70));
    EXPECT_EQ(sprite.getTextureInfo(), tables.getTextureInfoByIndex(1)) << "what was taken back came all the same";
}

TEST_F(AnimationTables, KeepPeopleDrawnInOnePicture) {
    write();
    CtextureManager tables;
    const CtextureManager::Look look{4, 4, 4}, other{6, 6, 6};
    engine::Ptr<engine::Sprite> sprite = engine::make<engine::Sprite>();
    tables.setMergedParts(7, look, 3, sprite);
    tables.setMergedParts(8, look, 3, sprite);
    tables.setMergedParts(7, other, 3, sprite);
    EXPECT_FALSE(tables.getMergedParts(7, look, 4));
    // A negative action finds the picture of the positive one and flips it. The sprite is shared,
    // so a lookup changes how it stands for whoever holds it.
    ASSERT_EQ(tables.getMergedParts(-7, look, 3), sprite);
    EXPECT_TRUE(sprite->isFlipX());
    // Called for its effect alone: it turns the shared sprite back.
    tables.getMergedParts(7, look, 3);
    EXPECT_FALSE(sprite->isFlipX());
    tables.delMergedParts(look);
    for (const int action : {7, 8}) EXPECT_FALSE(tables.getMergedParts(action, look, 3));
    EXPECT_TRUE(tables.getMergedParts(7, other, 3));
}
