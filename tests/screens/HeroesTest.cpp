// The heroes' screen, used as the player does.
#include <gtest/gtest.h>

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureTrain.h"
#include "scene/LessonGame.h"
#include "screens/growth/PopupMercEnchantResult.h"
#include "screens/growth/PopupMixReg.h"
#include "screens/heroes/CPannelMercenaryRental.h"
#include "screens/heroes/DrawPrice.h"
#include "screens/heroes/GachaAnimation.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "screens/heroes/PopupMercenaryTask.h"
#include "screens/heroes/PopupMercenaryTaskState.h"
#include "screens/heroes/UIMercenary.h"
#include "server/Heroes.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/GachaDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonPopup.h"

// Walks through what a player does with his heroes, from placing, borrowing and drawing them to
// fusing, training and enchanting them. open enters the shop, waits for the answers and puts the
// heroes' window on the floor at the wanted tab; tests that need another window enter the shop
// themselves and use openPopup. The usual path is a tap, a wait with answered or settled, and then
// a look at CMercenaryDataManager, at the texts on the screen or at the count of requests.
// Commands sent directly and changes to the server's record shorten the way to states that would
// take long to play.
class HeroesTest : public LessonGame {
protected:
    HeroesTest() : LessonGame(builtWorld(), "grown") {}
    static CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }
    void open(int tab) {
        enterShop();
        ASSERT_TRUE(answered());
        openPopup(new UIMercenary(tab), {.tag = Tag::mercenaries});
    }
};

TEST_F(HeroesTest, LeaveTheirPlaceInTheShopAndTakeItAgain) {
    open(UIMercenary::kArrange);
    const size_t placed = heroes().getArrangedList().size();
    ASSERT_TRUE(read("4/8"));
    // Refused first: a hero keeps his place until the server has agreed, so the list must not
    // shrink on the tap alone.
    server.refuse("mercenaryarrange", 1);
    tap("Rest");
    ASSERT_TRUE(answered());
    EXPECT_EQ(heroes().getArrangedList().size(), placed) << "the server wants him to stay";
    server.refuse("mercenaryarrange", 0);
    tap("Rest");
    ASSERT_TRUE(answered());
    EXPECT_EQ(heroes().getArrangedList().size(), placed - 1);
    EXPECT_TRUE(read("3/8"));
    tap("Change");
    tap("Take this one");
    ASSERT_TRUE(answered());
    EXPECT_EQ(heroes().getArrangedList().size(), placed - 1) << "one for another";
    // The refused rest, the rest and the change. A change is one request, not a rest followed by a
    // new place.
    EXPECT_EQ(server.asked("mercenaryarrange"), 3);

    constexpr int kFlour = 1;
    EXPECT_FALSE(read("Flour"));
    // Told straight to the game, without a request. The name is looked for right after it, with no
    // frame in between.
    news::tell(RentalRewarded{0, 0, kFlour});
    EXPECT_TRUE(read("Flour")) << "what a friend gives has a name";
}

// As their friends have promised, though the player has watched the empty place all the time.
TEST_F(HeroesTest, BringAPresentHome) {
    constexpr int kLonger = 1200, kPatience = 50;
    const auto* rentals = MercenaryRentalManager::getInstance();
    // Adds up quantities and not entries, as a present may join a pile that is there already.
    const auto things = [] {
        int count = 0;
        for (const auto& item : InventoryItemDataManager::getInstance()->items()) count += item.quantity;
        return count;
    };
    enterShop();
    // It is not known beforehand when a friend will ask. So the clock moves on by 1200 seconds and
    // the list is asked for again, at most 50 times, which is 60000 seconds in all.
    for (int i = 0; i < kPatience && !rentals->showReqBubble(); ++i) {
        server.advance(kLonger);
        KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
        ASSERT_TRUE(settled());
    }
    openPopup(new UIMercenary(UIMercenary::kArrange), {.tag = Tag::mercenaries});
    tap("Yes");
    ASSERT_TRUE(settled());
    play(60);
    engine::app().pressBack();
    ASSERT_TRUE(until([] { return !findOnFloor<UIMercenary>(); }));
    const Node& mark = *KivoUtility::getUIMain()->m_spMenuNew;
    // The mark says that the menu holds something new. Opening the menu clears what was there
    // before, and the mark must be off once it is closed; otherwise the present further down could
    // not be told from older news.
    tap(KivoUtility::getUIMain()->m_btnMenu.get());  // what else there is was seen
    KivoUtility::getGameSceneUI()->showMenu(false);
    EXPECT_TRUE(until([&] { return !mark.isVisible(); }));
    // Counted before the clock moves, so that the present is the whole difference.
    const int before = things();
    server.advance(kLonger);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(until([&] { return mark.isVisible(); })) << "somebody brings a present";
    openPopup(new UIMercenary(UIMercenary::kArrange), {.tag = Tag::mercenaries});
    tap("Welcome back!");
    ASSERT_TRUE(until([this] { return server.asked("mercenaryrentalcomplete") == 1; }));
    ASSERT_TRUE(settled());
    EXPECT_EQ(things(), before + 1);
}

// However fast he taps: the rows of a list wait for the answer of one of them.
TEST_F(HeroesTest, AreBorrowedOneAtATime) {
    enterShop();
    ASSERT_TRUE(answered());
    const auto* window = openPopup(new CPannelMercenaryRental(CPannelMercenaryRental::kMina),
                                   {.tag = Tag::borrowing, .move = tUiMove::fromLeft});
    // Taps go to points on the screen, so the window has to arrive first: its middle must be less
    // than 1 away from the screen's.
    const float middle = engine::app().windowSize().width / 2;
    ASSERT_TRUE(until([&] { return std::abs(window->worldBox().middle().x - middle) < 1; })) << "it slides in";
    play(1);
    // The points are noted before the first tap, while the rows are still untouched. The taps then
    // follow each other without waiting for an answer, and one request must come of them.
    std::vector<Point> buttons;
    for (const Label* label : texts())
        if (label->text() == "Ask for help") buttons.push_back(label->worldBox().middle());
    ASSERT_GT(buttons.size(), 1u);
    for (const Point& button : buttons) tapAt(button);
    ASSERT_TRUE(answered());
    EXPECT_EQ(server.asked("npc_merc_rent_request"), 1);
    EXPECT_EQ(heroes().getNotWorkRentedList().size(), 1u) << "he is ready for a fight";
}

TEST_F(HeroesTest, JumpOutOfABoxOnceItIsPaid) {
    open(UIMercenary::kGacha);
    const size_t before = heroes().getInvenList().size();
    const unsigned tickets = heroes().getGachaTicket();
    tap("1 ×");
    tap("Yes");
    // By the time the animation shows, the draw is answered: the new hero and the spent ticket can
    // be counted at once.
    ASSERT_TRUE(until([] { return findOnFloor<GachaAnimation>(); }));
    EXPECT_EQ(heroes().getInvenList().size(), before + 1);
    EXPECT_EQ(heroes().getGachaTicket(), tickets - 1);
    tap("Close");

    // A refused draw leaves everything as it was, and the screen can be used.
    server.refuse("randombuy", 1);
    tap("1 ×");
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_EQ(heroes().getInvenList().size(), before + 1);
    tap("My heroes");
    EXPECT_TRUE(read("Details"));

    const BoxListData& box = GachaDataManager::getInstance()->boxes.front();
    // He lacks the tickets for ten, so the price is in gold. With exactly tenDrawTickets in hand
    // that price must be gone when the tab is opened again, which the tap on "New ones" does.
    ASSERT_EQ(priceOfDraws(box, kTenDraws).money, kDrawGold);
    heroes().setGachaTicket(static_cast<unsigned>(box.tenDrawTickets));
    tap("New ones");
    EXPECT_FALSE(read(KivoUtility::getPriceString(box.tenDrawPrice1))) << "he has tickets for all ten now";
}

TEST_F(HeroesTest, CostWhatTheirBoxSaysAlsoAfterANewLevel) {
    (*server.player())["gold"] = 200000;
    open(UIMercenary::kGacha);
    const int price = GachaDataManager::getInstance()->boxes.front().tenDrawPrice1;
    const int64_t before = PlayerMoney::sharedData()->getM_gold();
    (*server.player())["level"] += 1;
    // The level was raised on the server alone, so the game hears of it no sooner than with an
    // answer. The price on the button and the gold taken must still be what the box said before.
    tap(KivoUtility::getPriceString(price));
    tap("Yes");
    ASSERT_TRUE(until([] { return findOnFloor<GachaAnimation>(); }));
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), before - price);
}

TEST_F(HeroesTest, CostTicketsAsLongAsThereAreEnough) {
    enterShop();
    // Both sums lie between the prices: 4000 gold is too little for ten draws at 4500, and 50 gems
    // pay for one at 10 but not for ten at 90.
    PlayerMoney::sharedData()->setGold(4000);
    PlayerMoney::sharedData()->setCash(50);
    // Type, paid in, gold for one and ten, gems, tickets.
    const BoxListData plain{1, 1, 500, 4500, 10, 90, 1, 10}, fine{2, 2, 500, 4500, 10, 90, 1, 10},
        gold{4, 2, 0, 0, 30, 270, 1, 10};
    // Without a ticket, one draw from the plain box still asks for a ticket, though 500 gold would
    // be there; ten draws with 9 tickets turn to gold. The fine box turns to gems, 10 for one draw
    // and 90 for ten. The third box stays with its tickets even when he has 9 of 10, and does not
    // turn to its 270 gems.
    const struct {
        const BoxListData& box;
        int draws;
        unsigned tickets;
        eGACHA_MONEY money;
        int amount;
        bool canPay;
    } cases[] = {{plain, 1, 0, kNormalTicket, 1, false}, {plain, 1, 1, kNormalTicket, 1, true},
                 {plain, 10, 9, kDrawGold, 4500, false}, {plain, 10, 10, kNormalTicket, 10, true},
                 {fine, 1, 0, kDrawCash, 10, true},      {fine, 10, 0, kDrawCash, 90, false},
                 {fine, 1, 3, kHighTicket, 1, true},     {gold, 10, 9, kPremiumTicket, 10, false}};
    for (const auto& c : cases) {
        // The three kinds of ticket get the same number, so the kind in the result shows which one
        // the box asks for, not which one happened to be there.
        heroes().setGachaTicket(c.tickets);
        heroes().setGachaTicketHigh(c.tickets);
        heroes().setGachaTicketPremium(c.tickets);
        const DrawPrice price = priceOfDraws(c.box, c.draws);
        EXPECT_EQ(price.money, c.money) << c.box.type << " " << c.draws;
        EXPECT_EQ(price.amount, c.amount) << c.box.type << " " << c.draws;
        EXPECT_EQ(price.canPay, c.canPay) << c.box.type << " " << c.draws;
    }
}

TEST_F(HeroesTest, GetMoreBedsAndPlaces) {
    for (const int tab : {UIMercenary::kManage, UIMercenary::kArrange}) {
        // In the first round there is no floor yet and open enters the shop; in the second the
        // shop is there, and a new window is enough.
        if (!floor) open(tab);
        else openPopup(new UIMercenary(tab), {.tag = Tag::mercenaries});
        const int beds = heroes().getMaxInvenSlotCount(), places = heroes().getMaxArrangedSlotCount();
        tap(findOnFloor<UIMercenary>()->element("btn_plus"));
        tap("OK");
        ASSERT_TRUE(until([] { return read("There is room for more heroes now."); }));
        // The tab decides what the plus button buys: 5 beds on one, 1 place on the other. The
        // number that was not bought must stay as it was.
        EXPECT_EQ(heroes().getMaxInvenSlotCount(), beds + (tab == UIMercenary::kManage ? 5 : 0));
        EXPECT_EQ(heroes().getMaxArrangedSlotCount(), places + (tab == UIMercenary::kArrange ? 1 : 0));
        // Taken away so that the next round finds its own window and not this one.
        findOnFloor<UIMercenary>()->removeFromParent();
    }
}

// All fusions, with heroes who have learned what their grade teaches, and nothing beyond.
TEST_F(HeroesTest, BecomeSomebodyNewTogether) {
    constexpr int kWisdomSprite = 351;
    open(UIMercenary::kMix);
    ASSERT_TRUE(settled());
    // One line for both books: the server's gold is set, and the same value goes on to the game.
    PlayerMoney::sharedData()->setGold((*server.player())["gold"] = 900000);
    for (const MercMixInfo& recipe : MercenaryMixManager::getInstance()->getList()) {
        for (const auto& need : recipe.needs) {
            // Both go straight into the server's record, the hero the recipe wants and a sprite to
            // feed him. The game learns of them from the list it asks for next.
            const int hero = static_cast<int>(demo::recruit(*server.player(), need.npcId)),
                      sprite = static_cast<int>(demo::recruit(*server.player(), kWisdomSprite));
            KivoSendDataMercenary::sendDataMercenaryInvenList(-1);
            ASSERT_TRUE(settled());
            // Fresh from the server he is not fit for the fusion yet. Eating the sprite must bring
            // him to the level the recipe needs, or "Add" below has nobody to take.
            EXPECT_FALSE(PopupMixReg::fits(*heroes().getMyMercenaryDataByLocalIdx(hero), need.level)) << need.npcId;
            KivoSendDataMercenary::sendDataMercenaryGetExp(hero, {sprite}, 1, false, true);
            ASSERT_TRUE(settled());
            if (auto* cheer = findOnFloor<Node>(Tag::mercenaryUp)) cheer->removeFromParent();
            // Counted after the feeding and before the choice, as a hero who is put into a fusion
            // leaves this list.
            const size_t known = heroes().getListByID(need.npcId).size();
            auto* choice = openPopup(new PopupMixReg(recipe.number, need), {.tag = Tag::fusionPick});
            tap("Add");
            tap("Yes");
            ASSERT_TRUE(settled());
            EXPECT_EQ(heroes().getListByID(need.npcId).size(), known - 1) << need.npcId << " is in";
            // The window may have closed by itself, and choice would then point to something that
            // is gone. So the pointer is compared with what is on the floor before it is followed.
            if (findOnFloor<PopupMixReg>() == choice) choice->removeFromParent();
        }
        // Counted when the ingredients are already in, so that the fusion adds exactly one.
        const size_t before = heroes().getInvenList().size();
        // The first recipe is fused with the button on the page, the others by command. Addresses
        // are compared here, so recipe has to stay a reference into the list; a copy would match
        // nothing.
        const bool isShown = &recipe == &MercenaryMixManager::getInstance()->getList().front();
        if (isShown) tap("Fuse");
        else KivoSendDataMercenary::sendDataMercMixLaunch(recipe.number);
        ASSERT_TRUE(until([] { return findOnFloor<GachaAnimation>(Tag::named); })) << "everybody wants to see who came";
        ASSERT_TRUE(settled());
        EXPECT_EQ(heroes().getInvenList().size(), before + 1) << recipe.result;
        findOnFloor<GachaAnimation>(Tag::named)->removeFromParent();
    }
    tap("Book");
    EXPECT_TRUE(until([] { return read("4 of 4 known"); })) << "though some are in, and he has never looked before";
}

TEST_F(HeroesTest, TellWhatAFusionBringsWithoutAWindow) {
    open(UIMercenary::kMix);
    ASSERT_TRUE(settled());
    const auto* skills = MercenarySkillDataManager::getInstance();
    const auto& moss =
        *heroes().getMercenaryDataFromPlistByIdx(MercenaryMixManager::getInstance()->getList().front().result);
    // The names come from the game's own tables, so the checks below still hold when a skill is
    // renamed.
    const auto nameOf = [&](size_t slot) { return skills->getSkill(moss.skills[slot].skillId)->name; };
    const std::string help = textOf("SCRIPT_MERC_MIX_HELP"), own = nameOf(sMERCENARY::kPassive),
                      strike = nameOf(sMERCENARY::kActive1);
    // Where to tap, and which words must be open afterwards; an empty text stands for none. The
    // first two steps open and close the help at one point. The third opens one skill, the fourth
    // goes straight to the next one without closing the first, and the fifth closes that.
    const struct {
        Point at;
        std::string opens;
    } steps[] = {{{324, 262}, help}, {{324, 262}, ""}, {{324, 218}, own}, {{324, 176}, strike}, {{324, 176}, ""}};
    play(40);  // it pops in
    ASSERT_TRUE(read("Family tree"));
    for (const auto& [at, opens] : steps) {
        tapAt(at);
        play(10);
        // Checked both ways: the wanted words must be there and the others gone. With an empty
        // text none of the three may show.
        for (const std::string& words : {help, own, strike}) EXPECT_EQ(read(words) != nullptr, words == opens) << words;
        EXPECT_TRUE(read("Family tree")) << "no window stands before the page";
    }
}

TEST_F(HeroesTest, ReadAtTheKeyWhatTheyLackToAwaken) {
    enterShop();
    ASSERT_TRUE(answered());
    openPopup(new MercenaryEquipmentLayer(heroes().getListByGrade(5, 7).front()->localIndex,
                                          MercenaryEquipmentLayer::kAwaken),
              {.tag = Tag::named, .z = Z::inventory});
    tap("10/20");  // the crumbs are a picture
    // The count explains itself with words on the page and opens no window; the tap by position
    // further down does open one.
    EXPECT_FALSE(findOnFloor<CommonPopup>());
    ASSERT_TRUE(read("Pip wakes up:"));
    tapAt({529, 51});
    play(10);
    EXPECT_TRUE(findOnFloor<CommonPopup>()) << "it says what to look for, and where";
}

TEST_F(HeroesTest, TheMentorTeachesToFindThemAndToGiveThemAPlace) {
    enterShop();
    ASSERT_TRUE(answered());
    PlayerMoney::sharedData()->setM_level(8);
    const size_t before = heroes().getInvenList().size(), placed = heroes().getArrangedList().size();
    // The numbers come in the order in which he was led, with a space after each; 2, 5, 6 and 11
    // do not occur. A lesson that gains, loses or swaps a step changes this text.
    EXPECT_EQ(follow(20, 16), "1 3 4 7 8 9 10 12 13 14 15 16 ");
    ASSERT_TRUE(answered());
    EXPECT_EQ(heroes().getInvenList().size(), before + 1);
    // He has one hero more, but as many in the shop as before, although one request to arrange was
    // sent.
    EXPECT_EQ(heroes().getArrangedList().size(), placed);
    EXPECT_EQ(server.asked("mercenaryarrange"), 1);
    // The lesson must leave no window of the heroes behind; sixty frames give it time to go.
    frames(60);
    EXPECT_FALSE(findOnFloor<UIMercenary>());
}

TEST_F(HeroesTest, AreASideMenuAway) {
    enterShop();
    ASSERT_TRUE(answered());
    const UIMain* hud = KivoUtility::getUIMain();
    const struct {
        const engine::Button* entry;
        int screen;
    } entries[] = {{hud->m_btnMenuMercenary, Tag::mercenaries},
                   {hud->m_btnMenuItem[UIMain::kEmployee], Tag::employees},
                   {hud->m_btnMenuItem[UIMain::kInventory], Tag::named},
                   {hud->m_btnMenuItem[UIMain::kDecoShop], Tag::decoShop}};
    for (const auto& [entry, screen] : entries) {
        // The menu is opened anew for each entry and the screen taken away afterwards, so that a
        // round starts from the bare shop.
        tap(hud->m_btnMenu.get());
        tap(entry);
        ASSERT_TRUE(until([&] { return findOnFloor<Node>(screen); })) << screen;
        findOnFloor<Node>(screen)->removeFromParent();
    }
}

TEST_F(HeroesTest, TrainInTheShopAndCanBeCalledBack) {
    enterShop();
    ASSERT_TRUE(answered());
    // Null if the shop has no piece for training, or if the one found is of another class; the
    // test can't go on in either case.
    auto* piece = dynamic_cast<CFurnitureTrain*>(CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindTraining));
    ASSERT_TRUE(piece);
    openPopup(new PopupMercenaryTask(piece), {.tag = Tag::mercenaryTask, .z = Z::screen});
    tap("Start");
    EXPECT_EQ(server.asked("mercenarytrain"), 0) << "nobody was chosen";
    tap("Bram");
    tap("Start");
    ASSERT_TRUE(answered());
    EXPECT_EQ(piece->getTrainState(), eTRAIN_FUR_STATE::training);
    // The piece tells which hero was chosen. The number is needed below to find his figure in the
    // shop and his data for the next window.
    const int hero = piece->getMercenaryLocalId();
    EXPECT_TRUE(CFurnitureMng::sharedMng()->getIsTrainingMercenary(hero));

    // With each change of the shop everybody is put there anew.
    floor->processForAllClerkCreate();
    // Looked up at each use: the figures are made anew, and a pointer kept from before might lead
    // to one that is gone.
    const auto trainee = [&] { return floor->getM_charManager()->getGCharacSecondFloorMercenary(hero); };
    ASSERT_TRUE(until(trainee));
    // His cell is reckoned from that of the piece, with 0 and -1 as the shift.
    EXPECT_EQ(trainee()->currentCell(), KivoUtility::shiftPos(0, -1, piece->tile())) << "he has been at it all along";

    openPopup(new PopupMercenaryTaskState(heroes().getMyMercenaryDataByLocalIdx(hero), piece),
              {.tag = Tag::mercenaryTaskState, .z = Z::screen});
    tap("Call back");
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_EQ(piece->getTrainState(), eTRAIN_FUR_STATE::free);
}

TEST_F(HeroesTest, LeaveForGoodWhereAnotherIsEnchanted) {
    enterShop();
    ASSERT_TRUE(answered());
    const sMERCENARY target = heroes().getInvenList().front();
    const size_t before = heroes().getInvenList().size();
    openPopup(new MercenaryEquipmentLayer(target.localIndex, MercenaryEquipmentLayer::kEnchant),
              {.tag = Tag::named, .z = Z::inventory});
    tap("Enchant");
    constexpr int kPaprika = 61;  // a fusion wants her, too: there is one question for all
    const sMERCENARY& food = *heroes().getListByID(kPaprika).front();
    // The row is found by its text, so level and name are put together just as the row writes
    // them.
    tap(MakeStr("Lv.%d %s", food.level, food.nickname.c_str()));
    tap("View");  // as small pictures: she stays chosen
    tap("200");   // her price stands on the button
    EXPECT_TRUE(read("They leave for good. Go on?"));
    tap("Yes");
    ASSERT_TRUE(answered());
    // One less: she who was eaten is gone, and the hero who was enchanted stays.
    EXPECT_EQ(heroes().getInvenList().size(), before - 1);
    EXPECT_TRUE(findOnFloor<PopupMercEnchantResult>());
}

TEST_F(HeroesTest, ReadWhatEachLevelOfASkillAdds) {
    enterShop();
    ASSERT_TRUE(answered());
    const int bram = heroes().getInvenList().front().localIndex;
    openPopup(new MercenaryEquipmentLayer(bram, MercenaryEquipmentLayer::kSkills),
              {.tag = Tag::named, .z = Z::inventory});
    std::string steps, expected;
    // Picked by both ends of the text, so that a label which merely begins with a level stays out.
    for (const Label* label : texts())
        if (label->text().starts_with("Lv.") && label->text().ends_with("on top")) steps += label->text() + "\n";
    // The doubled percent sign prints a single one, as in "Lv.1 Everybody's defence +5% on top".
    // The five lines must appear in the order of the levels, with none missing and none besides.
    for (int level = 1; level <= 5; ++level) expected += MakeStr("Lv.%d Everybody's defence +5%% on top\n", level);
    EXPECT_EQ(steps, expected);
}

TEST_F(HeroesTest, AreStillInTheirFusionTheNextDay) {
    enterShop();
    ASSERT_TRUE(answered());
    const MercMixInfo& recipe = MercenaryMixManager::getInstance()->getList().front();
    const auto& need = recipe.needs.front();
    const int hero = heroes().getListByID(need.npcId).front()->localIndex;
    (*demo::findHero(*server.player(), hero))[demo::heroLevel] = need.level;
    // The level was raised on the server alone, and the game's own copy is still the old one. So
    // the hero is sent by command and not chosen in the window.
    KivoSendDataMercenary::sendDataMercMixInput(recipe.number, hero);
    ASSERT_TRUE(settled());
    // What the game knew of this player is dropped, so that after coming in again it can know of
    // the fusion from the server alone.
    forgetAll(Until::otherPlayer);
    floor->BackToMenuScene();
    frames(2);
    goIn();
    openPopup(new UIMercenary(UIMercenary::kMix), {.tag = Tag::mercenaries});
    ASSERT_TRUE(settled());
    // Place 0, as it was the first of the recipe's needs that was put in.
    EXPECT_TRUE(MercenaryMixManager::getInstance()->getMixMtrlInput(recipe.number, 0));
}

TEST_F(HeroesTest, OfAThemeAreTheLastOnesWhoseTimeIsNow) {
    auto* boxes = GachaDataManager::getInstance();
    const int64_t now = KivoUtility::getCurrentTimeSecond();
    // Asks anew at each call and hands back a copy, so a later change of the themes can't alter a
    // result already taken.
    const auto running = [&] { return boxes->getUnderwayTheme().mercenaries; };
    EXPECT_TRUE(running().empty());
    // Heroes, begin and end. The first two are running now, the third begins in 9 seconds. The
    // second wins because it stands later in the list, although the first one began later.
    boxes->themes = {{{1}, now - 9, now + 60}, {{2}, now - 60, now + 9}, {{3}, now + 9, now + 60}};
    EXPECT_EQ(running(), std::vector{2});
    // Emptied, so that what is counted below has to come from the server.
    boxes->themes.clear();
    open(UIMercenary::kTheme);
    KivoSendDataMercenary::sendDataMercenaryThemeList(true);
    ASSERT_TRUE(answered());
    EXPECT_GT(running().size(), 1u) << "the server has a theme for each week";
    tap("Who is next?");
    EXPECT_TRUE(read("Now here"));
}
