// A visit to decoration mode and its shop with the player's finger, saved by the server.
#include <functional>

#include "commands/account/KivoSendDataUser.h"
#include "commands/recipes/KivoSendDataStand.h"
#include "commands/staff/KivoSendDataSis.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnituresManager.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "engine/Random.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/CTileMng.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTrain.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "scene/DemoGame.h"
#include "scene/WayOut.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/GameSceneDecoPopup.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/dialogs/PopupOneButton.h"
#include "screens/farm/UILaboratory.h"
#include "screens/hud/UIMain.h"
#include "server/Furnishing.h"
#include "state/KivoGameData.h"
#include "state/furniture/FurnitureInven.h"
#include "tests/ui/Shown.h"
#include "ui/Buttons.h"
#include "ui/UIBasePopup.h"

// Plays visits to decoration mode and its shop through taps and drags, then compares the game's
// own managers with the demo server's record. Arranging goes from onStartDecoMode through pick,
// drag and a ring button to leave; buying goes from openShop through a price tag, putUp and "Buy"
// to leaveShop. The ring around the chosen piece is the handle for both, and its absence means
// that nothing is in hand. The server answers later, so the tests wait with answered() or
// settled() before they compare. Where a test needs more gold, it sets it in the server's record
// and in the player's data, so that both start equal.
class DecorationVisitTest : public DemoGame {
protected:
    // The values are positions among the buttons found in the ring, because tapRing uses them as
    // an index. Their order must follow the ring's.
    enum Button { kCancel, kDone, kTurn, kKeep };

    DecorationVisitTest() {
        enterShop();
    }
    FurnitureFunc* stand() {
        return pieces.first<FurnitureFunc>([](const auto& piece) {
            return CFurnitureUtil::isStandFurniture(piece.getKind()) && piece.getM_floor() == 0;
        });
    }
    // The map is moved first so that the piece is on the screen, and the tap waits until the floor
    // is no longer locked by a request. A failed ASSERT ends just this helper, so callers check
    // the ring or the result themselves.
    void pick(const Furniture& piece) {
        floor->moveMapAtMapObject(piece.getM_sprite(), 0, 0, 0);
        play(60);
        ASSERT_TRUE(until([this] { return !floor->isNetworkLocked(); }));
        engine::app().tap(KivoUtility::getRectInMap(piece.getM_sprite(), 0, 0).middle());
    }
    // Needs a selected piece and its ring. The finger goes down in the ring's centre, and one step
    // is played after each touch so that the game handles them one by one.
    void drag(IntPoint to) {
        const Furniture* piece = pieces.getSelectedFurniture();
        const Point from = ring()->toWorld({0, 0});
        engine::app().touchDown(from);
        play(1);
        // The way between two tiles is measured on the map and then scaled to the screen. With a
        // map scale of 0.5, a tile 100 points to the right takes a finger movement of 50.
        const Point way = map.getTilePoint(to.x, to.y) - map.getTilePoint(piece->getM_tileX(), piece->getM_tileY());
        engine::app().touchMove(from + way * floor->getLayerMap()->scale());
        play(1);
        engine::app().touchUp();
        play(1);
    }
    CursorCircle* ring() {
        // No ring gives null, which the tests use to tell that nothing is in hand. tapRing and
        // drag rely on there being one.
        const auto rings = shown<CursorCircle>(floor);
        return rings.empty() ? nullptr : rings.front();
    }
    void tapRing(Button which) { tapOn(shown<engine::Button>(ring())[which]); }
    // Goes past the shop window: the item is written into the mode and the stand set directly on
    // the given column of row 4. Ring and question are then handled as in a purchase, and the mode
    // stays open for the caller to leave.
    void buyStand(int column = 4) {
        floor->openInteriorMode();
        GameSceneDeco* deco = floor->getM_gameDeco();
        deco->setPopupCategoryLocation(GameSceneDeco::kMap);
        deco->m_item = {.gold = 400, .infoKind = 33};
        deco->selectSmallSizeObject(22006, 33);
        const IntPoint cell = CIsometricMap::shopCell(column, 4);
        deco->generateObject(cell.x, cell.y, 0);
        play(2);
        tapRing(kDone);
        play(30);
        GameSceneDecoPopup::processTouchPopupBuySell(false);
        shown<UIBasePopup>(floor).back()->BackToGamePlay();
        frames(1);
    }
    void leave() { engine::app().tap({605, 25}); }  // the button in the lower right corner
    // And leaves: the server knows where it stands now.
    void moveStand() {
        FurnitureFunc* piece = stand();
        // Kept apart because the piece's own tile changes with the drag.
        const IntPoint from = piece->tile();
        pick(*piece);
        ASSERT_TRUE(ring());
        ASSERT_EQ(pieces.getSelectedFurniture(), piece);
        IntPoint to = from;
        // Tries up to 11 cells along one axis and stops at the first that is free. If the first
        // two are taken, b = 3 is chosen; if none is free, to stays equal to from and the
        // assertion below ends the helper.
        for (int b = 1; b < 12 && to == from; ++b) {
            const IntPoint cell = KivoUtility::shiftPos(0, b, from);
            if (floor->getM_gameDeco()->isCanFurnitureSet(cell.x, cell.y, false)) to = cell;
        }
        ASSERT_NE(to, from);
        drag(to);
        EXPECT_EQ(piece->tile(), to);
        tapRing(kDone);
        play(5);
        EXPECT_FALSE(ring());
        // The move is confirmed with the ring, but the server's record is compared after leaving
        // and after its answer.
        leave();
        play(5);
        ASSERT_TRUE(answered());
        EXPECT_EQ(floor->getGameState(), GameScene::kPlaying);
        EXPECT_FALSE(floor->getM_gameDeco());
        const auto player = server.player();
        // The server's row is found by the key that the piece carries for the database. Fields 3
        // and 4 of the row are the x and y of its tile.
        const demo::Value* saved = player->piece(piece->getKeyForDB());
        ASSERT_TRUE(saved);
        EXPECT_EQ((*saved)[3].asInt(), to.x);
        EXPECT_EQ((*saved)[4].asInt(), to.y);
    }

    // --- The shop
    enum Tab { kHall = 2, kPretty = 3, kSizes = 4 };
    void openShop(int tab) {
        KivoUtility::getUIMain()->ProcessBtnShopDeco(tab);
        ASSERT_TRUE(answered());
        frames(60);
    }
    UIDecoShop* shop() const { return findOnFloor<UIDecoShop>(); }
    // Drags what was chosen to a free cell.
    void putUp() {
        // The shop hands over to decoration mode with some delay, so the mode may not exist yet.
        // It is tested before it is asked for the selected piece.
        ASSERT_TRUE(until([this] { return floor->getM_gameDeco() && floor->getM_gameDeco()->selected(); }));
        const GameSceneDeco* deco = floor->getM_gameDeco();
        // Takes the first cell of row 4, columns 1 to 11, on which the piece in hand fits.
        for (int a = 1; a < 12; ++a)
            if (const IntPoint cell = CIsometricMap::shopCell(a, 4); deco->isCanFurnitureSet(cell.x, cell.y, true)) {
                drag(cell);
                break;
            }
        tapRing(kDone);
        play(40);
    }
    // Where so many fit, and one more.
    IntPoint freeRow(int count) const {
        // Looks for the start of a row that runs down to the right and has count + 1 free cells.
        // When no cell of columns and rows 1 to 11 begins such a row, the result is an empty
        // point.
        const GameSceneDeco& deco = *floor->getM_gameDeco();
        for (int a = 1; a < 12; ++a)
            for (int b = 1; b < 12; ++b) {
                IntPoint cell = CIsometricMap::shopCell(a, b);
                int free = 0;
                // Stops at the first taken cell or once free exceeds count. With count 3, four
                // free cells raise it to 4, and 4 > 3 accepts the row; three free cells leave it
                // at 3 and the next start is tried.
                for (; free <= count && deco.isCanFurnitureSet(cell.x, cell.y, true); ++free)
                    cell = CFurnitureUtil::getTargetPoint(cell, TileDirection::downRight);
                if (free > count) return CIsometricMap::shopCell(a, b);
            }
        return {};
    }
    // Ends with the tap on "Buy" and does not wait for the server, so that a caller can look at
    // the ring before it leaves. The type must be one that FurnituresManager knows.
    void payFor(int type) {
        const FurnitureData& item = *FurnituresManager::getInstance()->getItemByID(type);
        openShop(kHall);
        shop()->onInitByFurnitureKind(item.kind);
        tap(KivoUtility::getPriceString(item.price));
        putUp();
        EXPECT_TRUE(read(KivoUtility::getPriceString(item.price))) << "the question tells the whole price";
        tap("Buy");
    }
    void buy(int type) {
        payFor(type);
        leaveShop();
    }
    // And looks for it in the attic.
    void putAway(const Furniture& piece) {
        // Runs a whole visit to put the piece away, then opens the shop anew. It ends with the
        // attic open, so a test can go on with "Put up: 1" or "Sell".
        floor->onStartDecoMode();
        play(5);
        pick(piece);
        tapRing(kKeep);
        play(5);
        leave();
        play(5);
        ASSERT_TRUE(answered());
        openShop(kHall);
        tap("Attic");
    }
    // Waits twice: first for the purchase, then for what is sent on leaving. The mode must still
    // be open when this is called.
    void leaveShop() {
        ASSERT_TRUE(answered());
        floor->getM_gameDeco()->exitDecoModeAtBuying();
        ASSERT_TRUE(answered());
    }
    static int stored(int type) {
        // A type of which nothing is stored may have no entry at all, and that counts as 0.
        const auto* entry = FurnitureInven::getInstance()->get(type);
        return entry ? entry->count : 0;
    }

    // References cannot be bound anew, so the tests that go back to the title rely on these
    // managers staying the same objects.
    CFurnitureMng& pieces = *CFurnitureMng::sharedMng();
    CIsometricMap& map = *CIsometricMap::sharedMap();
    KivoGameData& player = *KivoGameData::sharedData();
};

TEST_F(DecorationVisitTest, MovesAStandForGood) {
    floor->onStartDecoMode();
    play(5);
    moveStand();
}

// That is what "Arrange" is for.
TEST_F(DecorationVisitTest, TakesNothingThatStandsThereWhileHeBuys) {
    constexpr int kHoneyFloor = 10007;
    (*server.player())["gold"] = 50000;
    // The server's record was set just before. Both sides need the same gold, or the comparisons
    // after a purchase would fail.
    player.setGold(50000);
    openShop(kPretty);
    shop()->onInitByFurnitureKind(kindTile);
    tap(KivoUtility::getPriceString(FurnituresManager::getInstance()->getItemByID(kHoneyFloor)->price));
    ASSERT_TRUE(until([this] { return ring(); }));
    play(60);
    // The same position that the fixture calls kTurn; with a floor in hand the test uses the third
    // button under this name.
    constexpr int kEverywhere = 2;
    tapOn(shown<engine::Button>(ring())[kEverywhere]);
    play(40);
    tap("Buy");
    ASSERT_TRUE(answered());
    // Read after the floor is paid for. The same amount at the end shows that moving a stand costs
    // nothing.
    const int64_t gold = player.getM_gold();
    EXPECT_LT(gold, 50000);
    // Decoration mode is still open from buying, so this tap reaches the stand in the state that
    // the test is about.
    pick(*stand());
    EXPECT_FALSE(ring()) << "his hands are empty";

    constexpr Point kArrange{83, 29};
    engine::app().tap(kArrange);
    play(5);
    moveStand();
    EXPECT_EQ((*server.player())["gold"], gold);
}

// The player is quicker than the server, with a finger as with the back key.
TEST_F(DecorationVisitTest, ReportsANewPieceOnce) {
    // Answers that come 100 ms late leave time in which a piece could be reported again.
    server.setDelay(std::chrono::milliseconds(100));
    server.player()->owned(22006) = 20;  // more lie in the attic
    // The two ways use columns 4 and 6, so the second stand does not land on the cell of the
    // first.
    const std::pair<int, std::function<void()>> ways[] = {{4, [this] { leave(); }}, {6, [] { tapWayOut(); }}};
    for (const auto& [column, goAway] : ways) {
        const auto before = server.player()->pieces.size();
        buyStand(column);
        // The player leaves once while the purchase is still on its way and once after the answer.
        // The server must then hold one piece more, not two.
        goAway();
        ASSERT_TRUE(answered());
        goAway();
        EXPECT_EQ(floor->getGameState(), GameScene::kPlaying);
        ASSERT_TRUE(answered());
        EXPECT_EQ(server.player()->pieces.size(), before + 1);
    }
}

// The shop has changed before the server is asked. When it refuses, a notice leads to the title, and from there into
// the shop that the server knows.
TEST_F(DecorationVisitTest, IsUndoneWhenTheServerRefuses) {
    // Taken once, before the loop. Each refused change must therefore bring back the starting
    // state, or the next round fails as well.
    const int64_t gold = player.getM_gold();
    const size_t stands = pieces.getArrFurnitureStand().size();
    const int level = player.getM_shopLevel(0);
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"myshopdp", [this] { buyStand(); }},
        {"extendmap", [=] { KivoSendDataUser::callExtendMap(level + 1, 1, 0); }},
        {"farmextendmap", [&] { KivoSendDataUser::callExtendFarm(player.getM_farmLevel() + 1, 1); }},
    };
    for (const auto& [command, change] : changes) {
        SCOPED_TRACE(command);
        server.refuse(command, 1);
        change();
        // Called once to wait for the notice and again to find its button, so no pointer is kept
        // while the frames run.
        const auto notice = [] { return PopupManager::getInstance()->getOneButtonType(PopupManager::kDatabaseError); };
        ASSERT_TRUE(until(notice));
        frames(40);
        tapOn(shown<cUIButtonAction>(notice()).front());
        // The title must be there before goIn can lead back into the shop. The values below are
        // then compared in a shop entered anew.
        ASSERT_TRUE(until([] { return KivoUtility::getMenuScene() != nullptr; }));
        goIn();
        EXPECT_EQ(player.getM_gold(), gold);
        EXPECT_EQ((*server.player())["gold"], gold);
        EXPECT_EQ(pieces.getArrFurnitureStand().size(), stands);
        EXPECT_EQ(player.getM_shopLevel(0), level);
    }
}

// Whatever the player does with what stands in the shop, the server knows the same pieces at the same places.
TEST_F(DecorationVisitTest, AgreesWithTheServerAfterAnyVisit) {
    // A fixed seed gives the same choices in each run, so a failing visit can be repeated.
    engine::seedRandom(3);
    // Gives a number from 0 to count - 1, which makes it fit as an index. chance(2) is 0 or 1 and
    // serves as the toss of a coin below.
    const auto chance = [](int count) { return engine::randomBetween(0, count - 1); };
    for (int visit = 0; visit < 8; ++visit) {
        floor->onStartDecoMode();
        play(3);
        for (int step = 0; step < 12; ++step) {
            // An open question would take the next tap, so those on the screen are closed before
            // each step.
            for (UIBasePopup* question : shown<UIBasePopup>(floor)) question->BackToGamePlay();
            // With nothing in hand a random spot is tapped, x 60 to 559 and y 70 to 329. With a
            // ring it is an even chance between a drag, up to 11 cells along each axis from the
            // shop's origin, and one of the ring's buttons.
            if (!ring()) {
                engine::app().tap({static_cast<float>(60 + chance(500)), static_cast<float>(70 + chance(260))});
            } else if (chance(2)) {
                drag(KivoUtility::shiftPos(chance(12), chance(12), CIsometricMap::kShopOrigin));
            } else {
                const auto buttons = shown<engine::Button>(ring());
                tapOn(buttons[static_cast<size_t>(chance(static_cast<int>(buttons.size())))]);
            }
            play(2);
        }
        for (UIBasePopup* question : shown<UIBasePopup>(floor)) question->BackToGamePlay();
        leave();
        ASSERT_TRUE(answered());
        ASSERT_EQ(floor->getGameState(), GameScene::kPlaying) << visit;
        // Both maps go from database key to tile, so a missing piece, a piece too many and a wrong
        // place all make them differ. Pieces with the key -1 are left out because the server has
        // no row for them.
        std::map<int, IntPoint> here, there;
        for (const FurnitureFunc* piece :
             pieces.all<FurnitureFunc>([](const auto& one) { return one.getKeyForDB() != -1; }))
            if (piece->isMainFurniture()) here[piece->getKeyForDB()] = piece->tile();
        // Hides the fixture's member of the same name: from here on, player is the server's
        // record.
        const auto player = server.player();
        for (const demo::Value& row : player->pieces)
            there[std::stoi(row[0].asString())] = {row[3].asInt(), row[4].asInt()};
        EXPECT_TRUE(here == there) << visit;
    }
}

TEST_F(DecorationVisitTest, SellsALampThatStandsInTheShopAfterwards) {
    constexpr int kLamp = 23302;
    const int64_t gold = player.getM_gold(), price = FurnituresManager::getInstance()->getItemByID(kLamp)->price;
    const int before = pieces.getCountFurniture(kLamp);
    openShop(kPretty);
    shop()->onInitByFurnitureKind(kindDecoration);
    tap(KivoUtility::getPriceString(price));
    // Choosing a card closes the shop window and charges nothing yet.
    EXPECT_FALSE(shop());
    EXPECT_EQ(player.getM_gold(), gold);  // it is paid for where it stands
    putUp();
    tap("Buy");
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_gold(), gold - price);
    EXPECT_EQ((*server.player())["gold"], gold - price);

    floor->getM_gameDeco()->exitDecoModeAtBuying();
    ASSERT_TRUE(answered());
    EXPECT_EQ(floor->getGameState(), GameScene::kPlaying);
    EXPECT_EQ(pieces.getCountFurniture(kLamp), before + 1);
}

TEST_F(DecorationVisitTest, LetsPeopleComeFromTheDoorWhenItEnds) {
    constexpr int kAWhile = 20;
    const GCharacterManager& people = *floor->getM_charManager();
    // Counts guests whose present tile belongs to the shop floor. Passers-by and guests still
    // outside do not make it true.
    const auto isAnybodyInside = [&] {
        return std::ranges::any_of(people.getM_charInstance(), [this](const auto& one) {
            return one->getM_npcType() == npcGuest &&
                   map.isRealShopTile(one->getM_currTileX(), one->getM_currTileY(), CIsometricMap::kShop, 0);
        });
    };
    const auto* stand = CFurnitureMng::sharedMng()->first<FurnitureFuncStand>(
        [](const auto& one) { return one.state() == SaleState::selling; });
    ASSERT_TRUE(stand);
    // Noted before the visit, to be compared exactly afterwards: 1200 steps of arranging must not
    // shift the sale.
    const int64_t period = stand->getSalePeriodForDB();
    ASSERT_TRUE(until(isAnybodyInside));
    floor->onStartDecoMode();
    play(kAWhile * 60);
    // The floor is empty of guests and passers-by during the visit, so whoever is inside later
    // must have come in after it.
    ASSERT_EQ(people.GetCharacterCount(npcGuest) + people.GetCharacterCount(npcPasserby), 0);
    leave();
    ASSERT_TRUE(answered());
    EXPECT_EQ(stand->getSalePeriodForDB(), period) << "it sells on meanwhile, as at a new start";
    play(5);
    // Five steps are too few to walk in, so a guest found here would have been set down inside.
    // The wait that follows shows that people do come again.
    EXPECT_FALSE(isAnybodyInside());
    EXPECT_TRUE(until(isAnybodyInside));
}

// The last of the five ovens is cut off at first.
TEST_F(DecorationVisitTest, ShowsTheEndOfAShortList) {
    openShop(kHall);
    shop()->onInitByFurnitureKind(kindVegetables + 2);
    // Makes sure that the oven is hidden at first; otherwise finding it after the tap on the arrow
    // would prove nothing.
    ASSERT_FALSE(read("Sunrise oven"));
    tap(shop()->element("move_right"));
    play(60);
    EXPECT_TRUE(read("Sunrise oven"));
}

// Where guests sit, heroes practise and flowers are sold: each kind has its place in the shop.
TEST_F(DecorationVisitTest, SellsMoreOfWhatGuestsAndHeroesUse) {
    constexpr int kParty = 22501, kCherryChair = 22601, kPracticeDough = 21701, kFlowerCorner = 7501;
    (*server.player())["gold"] = 20000;
    player.setGold(20000);
    player.setM_level(10);
    for (const int type : {kParty, kCherryChair, kPracticeDough, kFlowerCorner}) {
        const FurnitureData& item = *FurnituresManager::getInstance()->getItemByID(type);
        SCOPED_TRACE(item.name);
        // The four purchases share one purse, so gold and count are read anew for each type.
        const int64_t gold = player.getM_gold();
        const int before = pieces.getCountFurniture(type);
        buy(type);
        EXPECT_EQ(pieces.getCountFurniture(type), before + 1);
        EXPECT_EQ((*server.player())["gold"], gold - item.price);
    }
}

// The next one of its kind comes up beside the last, and the view stays where the player has moved it.
TEST_F(DecorationVisitTest, ShowsANewPieceInTheMiddleAndMoreOfItInARow) {
    constexpr int kLamp = 23302, kWanted = 3;
    (*server.player())["gold"] = 5000;
    player.setGold(5000);
    // Half the shop's width is used for both coordinates: a shop of 8 by 8 brings the piece up at
    // cell 4, 4.
    const int before = pieces.getCountFurniture(kLamp), half = player.getM_shopSizeX(0) / 2;
    openShop(kPretty);
    shop()->onInitByFurnitureKind(kindDecoration);
    tap(KivoUtility::getPriceString(FurnituresManager::getInstance()->getItemByID(kLamp)->price));
    ASSERT_TRUE(until([this] { return ring(); }));
    EXPECT_EQ(pieces.getSelectedFurniture()->tile(), CIsometricMap::shopCell(half, half));
    // kWanted is 3, so freeRow looks for four free cells: three for the lamps that are paid for
    // and one for the lamp that follows the last of them.
    drag(freeRow(kWanted));
    for (int i = 0; i < kWanted; ++i) {
        ASSERT_TRUE(ring());
        const IntPoint last = pieces.getSelectedFurniture()->tile();
        tapRing(kDone);
        play(40);
        tap("Buy");
        ASSERT_TRUE(answered());
        // The next lamp is already in hand after the answer, one cell down to the right of the one
        // just paid for.
        EXPECT_EQ(pieces.getSelectedFurniture()->tile(),
                  CFurnitureUtil::getTargetPoint(last, TileDirection::downRight));
    }
    // Noted before leaving. The 60 steps give the view time to drift, if it were going to.
    const Point view = floor->getLayerMap()->position();
    leave();
    ASSERT_TRUE(answered());
    play(60);
    EXPECT_EQ(floor->getLayerMap()->position(), view);
    // The fourth lamp was in hand but not paid for, so leaving drops it from the count.
    EXPECT_EQ(pieces.getCountFurniture(kLamp), before + kWanted);
}

TEST_F(DecorationVisitTest, AStandThatNobodyReachesStillGivesItsGoodsBack) {
    constexpr int kLamp = 23302;
    const std::string price = KivoUtility::getPriceString(FurnituresManager::getInstance()->getItemByID(kLamp)->price);
    (*server.player())["gold"] = 5000;
    player.setGold(5000);
    FurnitureFunc& closed = *stand();
    // One lamp goes beside the stand along each axis, at 0, 1 and at 1, 0. Together they cut it
    // off, which the assertion after the loop confirms before the sign is looked for.
    for (const auto& [a, b] : {std::pair{0, 1}, {1, 0}}) {
        openShop(kPretty);
        shop()->onInitByFurnitureKind(kindDecoration);
        tap(price);
        ASSERT_TRUE(until([this] { return ring(); }));
        drag(KivoUtility::shiftPos(a, b, closed.tile()));
        tapRing(kDone);
        play(40);
        tap("Buy");
        leaveShop();
    }
    ASSERT_FALSE(closed.getM_isAccessible());
    EXPECT_TRUE(pieces.getStateBalloonInFurniture(closed.getM_objectID()));
    pick(closed);
    EXPECT_TRUE(until([] { return read("Take back"); }));
}

TEST_F(DecorationVisitTest, ExplainsTheSignOverATrainingThatNobodyReaches) {
    constexpr int kLamp = 23302;
    // Nine lamps surround the practice dough. None stands on 10, 4, right beside the dough's tile,
    // nor on the corner 9, 6, and the dough must still count as out of reach.
    demo::furnish(*server.player(), 0,
                  {{10, 5, demo::furniture::practiceDough, kindTraining}, {9, 3, kLamp, kindDecoration},
                   {9, 4, kLamp, kindDecoration}, {9, 5, kLamp, kindDecoration}, {10, 3, kLamp, kindDecoration},
                   {10, 6, kLamp, kindDecoration}, {11, 3, kLamp, kindDecoration}, {11, 4, kLamp, kindDecoration},
                   {11, 5, kLamp, kindDecoration}, {11, 6, kLamp, kindDecoration}});
    // The furniture was changed in the server's record, so the shop is left and entered again to
    // be built from it.
    floor->BackToMenuScene();
    frames(2);
    enterShop();
    const auto* dough = pieces.first<CFurnitureTrain>([](const auto&) { return true; });
    ASSERT_TRUE(dough);
    ASSERT_FALSE(dough->getM_isAccessible());
    floor->moveMapAtMapObject(dough->getM_sprite(), 0, 0, 0);
    play(60);
    // The tap goes to the sign's picture, not to the dough, since it is the sign that has to
    // explain itself.
    tap(pieces.getStateBalloonInFurniture(dough->getM_objectID())->picture());
    EXPECT_TRUE(
        until([] { return read("It is shut in: nobody gets there.\nMenu, then Arrange: give it more room!"); }));
}

TEST_F(DecorationVisitTest, TellsWhatAPieceEarnsOrIsNoUseWithout) {
    constexpr int kCakeOven = 41501, kWorkbench = 7301, kFlowerCorner = 7501,
                  kLevel = 10;  // which allows one more bench
    (*server.player())["gold"] = 5000;
    player.setGold(5000);
    (*server.player())["level"] = kLevel;
    player.setM_level(kLevel);
    // The texts are compared word for word, so a change of a price, a name or the number format
    // shows up here.
    for (const auto& [type, needs] :
         {std::pair{kCakeOven, "You also need: pastry cook (400), recipe (840), Cake stand (840), Eggs"},
          {kWorkbench, "You also need: recipe (360)"},
          {kFlowerCorner, "Each hour you can take 1,440 gold from it."}}) {
        const FurnitureData& item = *FurnituresManager::getInstance()->getItemByID(type);
        openShop(kHall);
        shop()->onInitByFurnitureKind(item.kind);
        tap(KivoUtility::getPriceString(item.price));
        putUp();
        EXPECT_TRUE(read(needs)) << item.name;
        // Nothing is bought. The gold stays as it was, and the next type is shown under the same
        // conditions.
        tap("Cancel");
        floor->getM_gameDeco()->exitDecoModeAtBuying();
        ASSERT_TRUE(answered());
    }
}

TEST_F(DecorationVisitTest, AChairWithoutATableHasASign) {
    constexpr int kChair = 22601;
    const auto chairInVain = [this] {
        // Finds a chair that is out of reach and gives null when there is none, so the same call
        // serves as check and as access.
        return pieces.first<CFurnitureSofa>([](const auto& one) { return !one.getM_isAccessible(); });
    };
    (*server.player())["gold"] = 5000;
    player.setGold(5000);
    buy(kChair);
    ASSERT_TRUE(chairInVain());
    EXPECT_TRUE(pieces.getStateBalloonInFurniture(chairInVain()->getM_objectID()));
    // Entering the shop anew builds its furniture again, so the sign must come from the chair's
    // state and not just from the moment of buying.
    floor->BackToMenuScene();
    frames(2);
    enterShop();
    ASSERT_TRUE(chairInVain());
    EXPECT_TRUE(pieces.getStateBalloonInFurniture(chairInVain()->getM_objectID())) << "the next day, too";
}

// It pays after an hour, keeps its level in the attic, and can be had again once it is sold.
TEST_F(DecorationVisitTest, ACornerIsWorthItsPrice) {
    constexpr int kFlowerCorner = 7501, kHour = 3600, kFirstPay = 1440;
    (*server.player())["gold"] = 20000;
    player.setGold(20000);
    player.setM_level(10);
    // Looked up anew at each use, because the corner is put away, put up again and sold in the
    // course of the test.
    const auto corner = [this] { return pieces.first<CFurnitureSIS>([](const auto&) { return true; }); };
    payFor(kFlowerCorner);
    EXPECT_FALSE(ring()) << "no second one follows: both would have one level";
    leaveShop();
    ASSERT_TRUE(corner());
    // Moves the server's clock alone. The game learns of the hour by asking for the time, which
    // the next line does.
    server.advance(kHour);
    KivoSendDataUser::callGetServerTime();
    ASSERT_TRUE(until([&] { return corner()->m_isCollectable; }));
    const int64_t gold = (*server.player())["gold"];
    KivoSendDataSis::callSisCollect(corner()->getKeyForDB(), corner()->getM_objectID());
    ASSERT_TRUE(answered());
    // 1440 is the same hourly amount that the shop's text promises for this corner.
    EXPECT_EQ((*server.player())["gold"], gold + kFirstPay);

    // The recipes that the first upgrade asks for are written straight into the server's record,
    // before the upgrade is requested.
    for (const int recipe : ShopInShopDataManager::getInstance()->getItemByObjectNum(kFlowerCorner)->upgrade1)
        server.player()->recipes.append(demo::list(std::to_string(recipe), "1", "0"));
    KivoSendDataSis::callSisUpgrade(kFlowerCorner);
    ASSERT_TRUE(until([&] { return corner()->m_level == 2; }));
    putAway(*corner());
    EXPECT_FALSE(corner());
    // Works without opening the shop, because putAway has left the attic open.
    tap("Put up: 1");
    putUp();
    leaveShop();
    ASSERT_TRUE(corner());
    // Level 2 has gone into the attic and come back with the corner.
    EXPECT_EQ(corner()->m_level, 2);
    // Compared with the player's present second: the corner's time must still lie ahead after it
    // has been put up again.
    EXPECT_GT(corner()->getTimeForDB(), player.get_totalsecond());

    putAway(*corner());
    // The first tap brings up the question and the second one answers it; both buttons bear the
    // same word.
    tap("Sell");
    tap("Sell");
    ASSERT_TRUE(settled());
    shop()->BackToGamePlay();
    play(30);
    buy(kFlowerCorner);
    ASSERT_TRUE(corner());
    // Had the sold corner's level been kept, this would be 2.
    EXPECT_EQ(corner()->m_level, -1) << "a new one";
}

// One more of the same is in his hand as soon as the first is paid for.
TEST_F(DecorationVisitTest, ASecondLaboratoryIsNotBoughtInVain) {
    constexpr int kLaboratory = 25001, kGold = 20000, kLevel = 25;
    (*server.player())["gold"] = kGold;
    player.setGold(kGold);
    player.setM_level(kLevel);
    openShop(kPretty);
    // Calls the card's own action in place of a tap on its price.
    shop()->onBtnDPAction(*FurnituresManager::getInstance()->getItemByID(kLaboratory));
    // The shop is opened once for two purchases: after the first is paid for, the second
    // laboratory is already in hand for putUp.
    for (int i = 0; i < 2; ++i) {
        putUp();
        tap("Buy");
        ASSERT_TRUE(answered());
    }
    leaveShop();
    const auto all = pieces.getArrayFurnitureKind(kindDecoration, true, 0);
    // Searches from the end of the list for the last laboratory. It must not be the object that
    // the player's data names as order board, so the window opened below belongs to another one.
    const auto last = std::ranges::find(all.rbegin(), all.rend(), kLaboratory, &Furniture::getType);
    ASSERT_TRUE(last != all.rend() && (*last)->getM_objectID() != player.getM_orderBoardObjId());
    EXPECT_TRUE(until([&] {  // a guest in front of it takes a tap for himself
        pick(**last);
        return findOnFloor<UILaboratory>() != nullptr;
    }));
}

// The server hears of them while he has the stand in hand.
TEST_F(DecorationVisitTest, KeepsAStandOnWhichGoodsAreBeingPut) {
    // 120 frames, to outlast the answer that is held back for one second.
    constexpr int kRolls = 501, kCount = 20, kUntilItIsFilled = 2 * 60;
    auto* empty = pieces.first<FurnitureFuncStand>([](const auto& one) { return one.state() == SaleState::empty; });
    ASSERT_TRUE(empty);
    server.setDelay(std::chrono::seconds(1));
    // The request is sent before arranging begins, so its answer comes in while the stand is
    // already in hand.
    empty->callRecipeDisplay(kRolls, 1, kCount, false);
    floor->onStartDecoMode();
    frames(5);
    pick(*empty);
    frames(kUntilItIsFilled);
    ASSERT_TRUE(ring());
    // Putting the stand away must now be refused with the text below, although it was empty when
    // it was picked up.
    tapRing(kKeep);
    frames(30);
    EXPECT_TRUE(read("There are still goods or gold on it.\nTake the gold once all is sold."));
    server.setDelay(std::chrono::seconds(0));
    ASSERT_TRUE(settled());
    // The first field of the saved state is the recipe, so the rolls are still on the stand for
    // the server too.
    EXPECT_EQ((*server.player()->piece(empty->getKeyForDB()))[demo::pieceState][0], kRolls);
}

TEST_F(DecorationVisitTest, ATableStaysLockedInTheAttic) {
    constexpr int kTastingTable = 53301, kPin = 1234;
    const auto table = [this] { return pieces.first<CFurniturePlayZone>([](const auto&) { return true; }); };
    buy(kTastingTable);
    ASSERT_TRUE(table());
    KivoSendDataStand::callPlayZoneSetPassword(table()->getKeyForDB(), kPin);
    // The lock is set on the server first. Waiting for the game's own copy makes sure that the
    // table is locked when it goes into the attic.
    ASSERT_TRUE(until([&] { return table()->getPassword() == kPin; }));
    putAway(*table());
    EXPECT_FALSE(table());
    tap("Put up: 1");
    putUp();
    leaveShop();
    ASSERT_TRUE(table());
    // The table was put up from the attic as a piece built anew, so the number must have been kept
    // with what was stored.
    EXPECT_EQ(table()->getPassword(), kPin);
}

// One card stands for all colours of a thing, and leads to each of them.
TEST_F(DecorationVisitTest, SellsEachColourBehindOneCard) {
    constexpr int kPlumTulips = 40231;
    (*server.player())["gold"] = 5000;
    player.setGold(5000);
    player.setM_level(20);
    const FurnitureData& tulips = *FurnituresManager::getInstance()->getItemByID(kPlumTulips);
    openShop(kPretty);
    shop()->onInitByFurnitureKind(kindDecoration);
    // The plum tulips must not have a card of their own, or the way through "All colours" would
    // not be tested.
    EXPECT_FALSE(read(tulips.name));
    tap("All colours");
    tap(KivoUtility::getPriceString(tulips.price));
    putUp();
    tap("Buy");
    ASSERT_TRUE(answered());
    floor->getM_gameDeco()->exitDecoModeAtBuying();
    ASSERT_TRUE(answered());
    EXPECT_EQ(pieces.getCountFurniture(kPlumTulips), 1);
    EXPECT_EQ((*server.player())["gold"], 5000 - tulips.price);
}

TEST_F(DecorationVisitTest, KnowsEachFloorThatItSells) {
    const auto tiles = FurnituresManager::getInstance()->getListByKind(kindTile);
    // With an empty list the loop below would pass without checking a single tile.
    ASSERT_FALSE(tiles.empty());
    for (const FurnitureData* tile : tiles)
        EXPECT_TRUE(CTileMng::sharedMng()->getTile(tile->objectNum)) << tile->name;
}

// Whichever way leads to the shop.
TEST_F(DecorationVisitTest, OpensTheAtticWhereSomethingLies) {
    constexpr int kSacks = 40207, kAsLeft = -1;
    // The server's number also includes those that stand in the shop. Two more than these leaves
    // two for the attic, as the button "Put up: 2" confirms.
    server.player()->owned(kSacks) = pieces.getCountFurniture(kSacks) + 2;
    const auto close = [this] {
        tap(shop()->element("btn_close"));
        ASSERT_TRUE(settled());
        play(60);
    };
    // Opens the shop at another kind than that of the sacks, so the attic has to find the right
    // place by itself.
    floor->onStartDecoShop(kindVegetablesDisplay, 0);  // for a wish
    ASSERT_TRUE(answered());
    frames(60);
    tap("Attic");
    EXPECT_TRUE(read("Put up: 2"));
    close();

    openShop(kPretty);
    shop()->onInitByFurnitureKind(kindDecoration);
    close();
    // With -1 instead of a tab the shop opens as it was left. The attic must still lead to the
    // sacks.
    openShop(kAsLeft);
    tap("Attic");
    EXPECT_TRUE(read("Put up: 2"));
}

// Put away, it lies in the storage, from where it is sold for a tenth.
TEST_F(DecorationVisitTest, TakesFromTheStorageWhatWasPutAway) {
    constexpr int kSacks = 40207;
    const FurnitureData& sacks = *FurnituresManager::getInstance()->getItemByID(kSacks);
    const int before = pieces.getCountFurniture(kSacks);
    // Two more are owned than stand in the shop, so two lie in storage. Selling one and putting up
    // the other uses up both.
    server.player()->owned(kSacks) = before + 2;
    openShop(kHall);
    tap("Attic");  // which opens where something lies
    ASSERT_EQ(stored(kSacks), 2);
    const int64_t gold = player.getM_gold();
    // The first tap asks and the second confirms, so one sack is sold, not two.
    tap("Sell");
    tap("Sell");
    ASSERT_TRUE(settled());
    EXPECT_EQ(player.getM_gold(), gold + sacks.sell);
    EXPECT_EQ(stored(kSacks), 1);

    tap("Put up: 1");
    putUp();
    floor->getM_gameDeco()->exitDecoModeAtBuying();
    ASSERT_TRUE(answered());
    EXPECT_EQ(pieces.getCountFurniture(kSacks), before + 1);
    // The sack from storage was paid for long ago: putting it up leaves the gold at what the sale
    // made it.
    EXPECT_EQ(player.getM_gold(), gold + sacks.sell);
    EXPECT_EQ((*server.player())["gold"], gold + sacks.sell);
}

TEST_F(DecorationVisitTest, MakesTheShopLargerForGood) {
    const int level = player.getM_shopLevel(0), size = player.getM_shopSizeX(0);
    // The price grows with the square of the next level: going from level 1 to 2 costs 50 * 2 * 2
    // = 200, from 2 to 3 it costs 450.
    const int64_t gold = player.getM_gold(), price = 50 * (level + 1) * (level + 1);
    (*server.player())["level"] = 30;
    player.setM_level(30);
    openShop(kSizes);
    tap("Enlarge");
    tap(KivoUtility::getPriceString(price));
    ASSERT_TRUE(answered());
    EXPECT_FALSE(shop());
    EXPECT_EQ(floor->getGameState(), GameScene::kPlaying);
    EXPECT_EQ(player.getM_gold(), gold - price);
    EXPECT_EQ(player.getM_shopSizeX(0), size + 1);
    // Cells count from 0, so the old size names the new corner. A shop of 8 had cells 0 to 7, and
    // cell 8, 8 belongs to it once it has grown to 9.
    const IntPoint corner = CIsometricMap::shopCell(size, size);
    EXPECT_TRUE(map.isRealShopTile(corner.x, corner.y, CIsometricMap::kShop, 0));
    EXPECT_EQ(server.player()->floors.at(0).level, level + 1);
}
