// Short talks with guests and clerks.
#include "map/characters/GCharacter.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "screens/games/PopupChooseBreadGame.h"
#include "screens/games/UILoveDegreeGame.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"

// Answers the questions of two small talk windows and checks which result reaches the character on
// the floor. answer() serves both windows and looks for the button by its grade. The results
// follow one rule: grades 1, 2 and 3 arrive as 4, 5 and 6.
class TalksTest : public DemoGame {
protected:
    template <class Game>
    void answer(Game* game, int grade) {
        tap(actionOf(*game));                      // nothing is chosen yet
        play(200);
        ASSERT_FALSE(read("OK"));
        // Buttons are searched by grade, as their order isn't relied on. One of them must have the
        // wanted grade, or the search finds no end.
        int button = 0;
        while (game->gradeOf(button) != grade) ++button;
        game->onBtnChoose(button);
        EXPECT_TRUE(game->element("btn_x")->isShown());
        tap(actionOf(*game));
        EXPECT_FALSE(game->element("btn_x")->isShown()) << "it is answered";
        // Takes the next of the three buttons, from 2 round to 0. It must not change the answer
        // already given.
        game->onBtnChoose((button + 1) % 3);       // too late
        tap("OK");
        play(60);
    }
    // The type of the window picks the label at compile time; its state plays no part.
    static const char* actionOf(const PopupChooseBreadGame&) { return "Try it!"; }
    static const char* actionOf(const UILoveDegreeGame&) { return "Say it"; }
};

TEST_F(TalksTest, WhatIsChosenIsWhatTheyHear) {
    enterShop();
    ClerkData* clerk = ClerkInven::getInstance()->clerkList().front();
    // The clerk's character may appear on the floor some time after the shop is entered.
    ASSERT_TRUE(until([&] { return shopfloor::character(clerk->m_charIndex); }));
    GCharacter* guest = shopfloor::character(clerk->m_charIndex);
    for (const int grade : {1, 2, 3}) {
        ASSERT_TRUE(PopupChooseBreadGame::open(guest));
        answer(findOnFloor<PopupChooseBreadGame>(Tag::advice), grade);
        EXPECT_FALSE(findOnFloor<PopupChooseBreadGame>(Tag::advice));
        EXPECT_EQ(guest->ai()->m_touchState, 3 + grade);
    }
    ASSERT_TRUE(PopupChooseBreadGame::open(guest));
    tap(findOnFloor<PopupChooseBreadGame>(Tag::advice)->element("btn_x"));
    EXPECT_TRUE(until([] { return !findOnFloor<PopupChooseBreadGame>(Tag::advice); })) << "nobody has to answer";

    ASSERT_TRUE(UILoveDegreeGame::open(clerk));
    answer(findOnFloor<UILoveDegreeGame>(), 2);
    // Looked up anew after the talk; grade 2 gives 3 + 2 = 5.
    EXPECT_EQ(shopfloor::character(clerk->m_charIndex)->ai()->m_askLoveResult, 5);
}
