// The clerks' wardrobe and the corner that earns by itself, used as the player does.
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/ShopFloor.h"
#include "scene/DemoGame.h"
#include "screens/staff/DressCharacter.h"
#include "screens/staff/UIDressClerk.h"
#include "screens/staff/UIShopInShop.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/staff/ClerkInven.h"
#include "state/staff/CostumeInven.h"
#include "ui/Popups.h"

// The fixture plays against the demo server, so a change to her clothes shows up only after an
// answer. The tests therefore wait with until or answered before they look.
class WardrobeTest : public DemoGame {
protected:
    // The part numbers that changeCostume, getCostume and a piece's kind go by. They are not the
    // places in a look: those are indexed with DressCharacter::indexTop and indexBottom.
    static constexpr int kTop = 9, kBottom = 10, kMina = 1;
    // Looks the clerk up anew on each call, so a condition given to until sees the list as it is
    // by then. The clerk is not checked for null: the shop must be entered first, and clerk 1 must
    // be there.
    const std::vector<ClerkData::Piece>& clothes() {
        return ClerkInven::getInstance()->getClerkDataByClerkID(kMina)->m_clothes;
    }
};

TEST_F(WardrobeTest, AOnePieceTakesBothPlacesAndGivesThemBack) {
    enterShop();
    // Numbers count within a part: shirt and trousers are both 300, and only the part tells them
    // apart.
    constexpr int kShirt = 300, kTrousers = 300, kSuit = 320;
    DressCharacter::Costume look{};
    // Only the top is set; the other places keep their zero, so the trousers below come from the
    // model and not from this look.
    look[DressCharacter::indexTop] = kShirt;
    auto worn = make<CkivoCharacter>();
    worn->readyToRender(0, 0, false);
    worn->setSetClothes(look);
    DressCharacter model;
    model.setCharacter(*worn);
    // A suit is put on as a top, yet it fills the bottom too: both places show 320.
    model.changeCostume(kTop, kSuit);
    EXPECT_EQ(model.shown()[DressCharacter::indexTop], kSuit);
    EXPECT_EQ(model.shown()[DressCharacter::indexBottom], kSuit);
    // Trousers push the suit out of both places. The bottom becomes 300, and the top falls back to
    // the 300 he came in with, not to an empty place; tried() goes back to 0 there.
    model.changeCostume(kBottom, kTrousers);
    EXPECT_EQ(model.shown()[DressCharacter::indexTop], kShirt) << "what he wore comes back";
    EXPECT_EQ(model.shown()[DressCharacter::indexBottom], kTrousers);
    EXPECT_EQ(model.tried()[DressCharacter::indexTop], 0) << "and the suit is not paid for";
}

TEST_F(WardrobeTest, ABoughtBlouseIsPaidWornAndKept) {
    enterShop();
    // Read before either attempt: had the refused one cost gold too, the difference at the end
    // would be 240 and not 120.
    const int64_t gold = PlayerMoney::sharedData()->getM_gold();
    openPopup(new UIDressClerk(kMina), {.tag = Tag::dressClerk});
    tap("Tops");
    tap("120");
    // The purchase is refused from here until the same call with 0.
    server.refuse("myclerkdp", 1);
    tap("Buy all");
    tap("Buy");
    // The list is empty before the answer as well, so the checks below mean something only once it
    // has come.
    ASSERT_TRUE(answered());
    EXPECT_TRUE(clothes().empty());
    EXPECT_EQ(CostumeInven::getInstance()->getCostume(kTop, 305), nullptr);
    server.refuse("myclerkdp", 0);
    // Neither tab nor price is tapped again: the choice has to outlive the refusal.
    tap("Buy all");
    tap("Buy");
    ASSERT_TRUE(until([this] { return !clothes().empty(); }));
    EXPECT_EQ(clothes().front().kind, kTop);
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold - 120);
    const InvenCostumeInfo* blouse = CostumeInven::getInstance()->getCostume(kTop, 305);
    ASSERT_TRUE(blouse);
    EXPECT_EQ(blouse->worn, 1);
    tap("Glasses");
    tap("120");
    tap("Buy all");
    tap("Buy");
    ASSERT_TRUE(answered());
    EXPECT_EQ(clothes().size(), 2) << "and nothing that she was not given";

    auto* counter = CFurnitureMng::sharedMng()->first<CFurniturePos>([](const auto&) { return true; });
    ASSERT_TRUE(counter);
    counter->changeState(eCOUNTER_FUR_STATE::noCashier);  // she comes anew, as after the shop was furnished
    // The index is read after she was called anew, since the character found must be the one
    // standing there now.
    const GCharacter* mina = shopfloor::character(ClerkInven::getInstance()->getClerkDataByClerkID(kMina)->m_charIndex);
    ASSERT_TRUE(mina);
    EXPECT_EQ(mina->getM_kivoCharacter()->getClothesCore()[DressCharacter::indexTop], 305);
}

TEST_F(WardrobeTest, WhatWasPaidIsWornThoughTheWindowHasClosed) {
    enterShop();
    openPopup(new UIDressClerk(kMina), {.tag = Tag::dressClerk});
    tap("Tops");
    tap("120");
    tap("Buy all");
    ASSERT_TRUE(settled());
    {
        // While this lives the server keeps its answer back. The end of the block lets it go, so
        // the window is surely gone before the purchase is confirmed.
        const auto slow = server.rest();
        tap("Buy");
        engine::app().pressBack();
        ASSERT_TRUE(until([] { return !findOnFloor<UIDressClerk>(); }));
        ASSERT_TRUE(clothes().empty());
    }
    ASSERT_TRUE(answered());
    ASSERT_EQ(clothes().size(), 1);
    const InvenCostumeInfo* blouse = CostumeInven::getInstance()->getCostume(kTop, 305);
    ASSERT_TRUE(blouse);
    EXPECT_EQ(blouse->worn, 1);
    const GCharacter* mina = shopfloor::character(ClerkInven::getInstance()->getClerkDataByClerkID(kMina)->m_charIndex);
    ASSERT_TRUE(mina);
    EXPECT_EQ(mina->getM_kivoCharacter()->getClothesCore()[DressCharacter::indexTop], 305);
}

TEST_F(WardrobeTest, WhatIsTakenOffCostsNothingAndCanBeWornAgain) {
    constexpr Point kNothing{236, 193};  // the tile has a picture, but no words
    enterShop();
    // The second round relies on the first leaving no clothes behind, since it too waits for an
    // empty list.
    for (const char* tab : {"Hats", "Glasses"}) {
        openPopup(new UIDressClerk(kMina), {.tag = Tag::dressClerk});
        tap(tab);
        tap("120");
        tap("Buy all");
        tap("Buy");
        ASSERT_TRUE(until([] { return read("Worn"); })) << tab;
        // Taken after the purchase, so that only the taking off is measured.
        const int64_t gold = PlayerMoney::sharedData()->getM_gold();
        tapAt(kNothing);
        ASSERT_TRUE(until([this] { return clothes().empty(); })) << tab;
        EXPECT_FALSE(read("Worn")) << tab;
        EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), gold) << tab;
        findOnFloor<UIDressClerk>()->BackToGamePlay();
    }
}

TEST_F(WardrobeTest, ABlouseAndASkirtTakeThePlaceOfADress) {
    constexpr int kDress = 325, kSkirt = 305, kBlouse = 305;
    // The level goes into the server's wallet before the shop is entered, so that the game begins
    // with it.
    server.player()->wallet["level"] = 5;
    enterShop();
    openPopup(new UIDressClerk(kMina), {.tag = Tag::dressClerk});
    // Kind and type must both fit: skirt and blouse are both 305.
    const auto wears = [this](int part, int type) {
        return std::ranges::any_of(clothes(),
                                   [=](const auto& piece) { return piece.kind == part && piece.type == type; });
    };
    // Several pieces go into one purchase. A failed ASSERT in here leaves only the lambda, and the
    // test runs on.
    const auto buy = [this](std::initializer_list<std::pair<const char*, const char*>> pieces) {
        for (const auto& [tab, price] : pieces) tap(tab), tap(price);
        tap("Buy all");
        tap("Buy");
        ASSERT_TRUE(answered());
    };
    buy({{"All in one", "600"}});
    EXPECT_TRUE(wears(kTop, kDress));
    buy({{"Tops", "120"}, {"Bottoms", "180"}});
    EXPECT_TRUE(wears(kTop, kBlouse));
    EXPECT_TRUE(wears(kBottom, kSkirt));
    // The dress was kept under the top alone, so that is where it must be missing.
    EXPECT_FALSE(wears(kTop, kDress));
}

TEST_F(WardrobeTest, WhoeverHasNoPlaceInTheShopYetIsShownAsHimself) {
    enterShop();
    ClerkData& mina = *ClerkInven::getInstance()->getClerkDataByClerkID(kMina);
    // Changed in place in the inventory, before the screen is made, so there is no character in
    // the shop to copy the figure from.
    mina.m_charIndex = -1;
    auto* screen = new UIDressClerk(kMina);
    openPopup(screen, {.tag = Tag::dressClerk});
    ASSERT_TRUE(screen->figure());
    EXPECT_EQ(screen->figure()->getClothesCore().back(), DressCharacter::lookOf(mina).back());
}

class CornerTest : public DemoGame {
protected:
    CornerTest() : DemoGame(builtWorld(), "grown") {}
};

TEST_F(CornerTest, TenRecipesRaiseACorner) {
    enterShop();
    auto* corner = CFurnitureMng::sharedMng()->first<CFurnitureSIS>([](const auto&) { return true; });
    ASSERT_TRUE(corner);
    // The flag is shared by the whole game; unless it is put back below, the owner would not get
    // his button either.
    PlayerVisit::sharedData()->visitsFriend = true;
    floor->onStartShopInShop(corner);
    EXPECT_FALSE(read("Next level")) << "a friend raises his corner himself";
    findOnFloor<UIShopInShop>()->BackToGamePlay();
    PlayerVisit::sharedData()->visitsFriend = false;
    floor->onStartShopInShop(corner);
    tap("Next level");
    ASSERT_TRUE(until([&] { return corner->m_level == 2; }));
    tap("OK");
    floor->onStartShopInShop(corner);
    // The second step is turned down with a message, and the level stays at 2.
    tap("Next level");
    EXPECT_TRUE(read("First learn all ten recipes!"));
    EXPECT_EQ(corner->m_level, 2);
}
