// Friends are found, visited and left again, and presents taken out of the post box, with the player's finger.
#include "commands/friends/KivoSendDataCare.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "commands/guild/KivoSendDataGuild.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtilityScene.h"
#include "map/CStateBalloon.h"
#include "map/furniture/CFurnitureMng.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/DemoGame.h"
#include "screens/decoration/UICollectItem.h"
#include "screens/friends/PopupChangeNickname.h"
#include "screens/friends/PopupCreateNickname.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/friends/PopupProfileGuestBook.h"
#include "screens/friends/PopupProfilePhotoEdit.h"
#include "screens/friends/UIFriendList.h"
#include "screens/friends/UIFriendQuick.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/gear/PopupEquipGet.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/market/UIKiosk.h"
#include "screens/orders/UIFourniture.h"
#include "server/KeptPlayer.h"
#include "state/KivoGameData.h"
#include "state/collections/CollectInven.h"
#include "state/friends/cFriendManager.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/staff/ClerkInven.h"
#include "tests/ui/Shown.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"

// Every test begins inside the player's own shop with the "grown" state loaded and the server's
// answers in. The two references are set before the constructor's body runs, so they can be used
// from the first line of a test.
class FriendsTest : public DemoGame {
protected:
    FriendsTest() : DemoGame(builtWorld(), "grown") {
        enterShop();
        // A fatal assertion returns from its function with a value and so cannot stand in a
        // constructor; hence the softer check.
        EXPECT_TRUE(answered());
    }
    void openList() {
        KivoUtility::getGameSceneUI()->onBtnFriend();
        ASSERT_TRUE(isFree());
    }

    cFriendManager& known = *cFriendManager::getInstance();
    KivoGameData& player = *KivoGameData::sharedData();
};

TEST_F(FriendsTest, AStrangerBecomesAFriendAndAFavouriteAndLeavesAgain) {
    openList();
    tap("New faces");
    tap("Wilma");
    ASSERT_TRUE(answered());
    tap("Add friend");
    // The number is Wilma's. The list changes only with the server's answer, so each step is
    // waited for rather than read at once.
    ASSERT_TRUE(until([this] { return known.isGameFriend(2201); }));
    EXPECT_TRUE(known.list(FriendList::recommended).size() < 6);

    // The profile card is opened by its command rather than by a tap, and its buttons exist only
    // once the answer has come.
    KivoSendDataSocial::callGetUserProfile(2201, KivoSendDataSocial::kCard);
    ASSERT_TRUE(answered());
    tap("Favourite");
    EXPECT_TRUE(until([this] { return known.isFavourite(2201); }));
    tap("OK");
    tap("Part ways");
    EXPECT_TRUE(until([this] { return !known.isGameFriend(2201); }));
    EXPECT_TRUE(known.list(FriendList::favourites).empty());

    // The server now turns down each request of this name. A refused parting must leave the friend
    // in the list, so the client may not remove him before the answer.
    server.refuse("delfriend", 1);  // he stays
    KivoSendDataSocial::calldelfriend(2001);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(known.isFriend(2001));
}

TEST_F(FriendsTest, AFriendOnTheMessengerStaysInItsListUntilHeIsOneHere) {
    constexpr int64_t kWilma = 2201;
    const auto isIn = [this](FriendList which) {
        return std::ranges::any_of(known.list(which), [](const auto& one) { return one->llMemberNo == kWilma; });
    };
    known.forget();  // a login with the messenger tells its friends first
    known.AddFriendLUMO("Wilma", std::to_string(kWilma), tFriendInfo::kMessengerPlays, tFriendInfo::kMessengerPlays, "",
                        false, true);
    // The second round repeats the same request, since a friend could survive the first answer and
    // still be lost or moved when the lists are filled again.
    for (int i = 0; i < 2; ++i) {
        KivoSendDataSocial::callFriends(known.GetMemberNoList());
        ASSERT_TRUE(answered());
        EXPECT_TRUE(isIn(FriendList::messenger));
        EXPECT_FALSE(isIn(FriendList::recommended)) << "the server does not know the messenger's friends";
    }
    KivoSendDataSocial::callAddFriend(kWilma);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(isIn(FriendList::friends));
    EXPECT_FALSE(isIn(FriendList::messenger));
}

// The messenger reports the message by the link to whom it went.
TEST_F(FriendsTest, WhoeverIsInvitedOnTheMessengerNeedsNoOtherInvitation) {
    known.AddFriendLUMO("Iris", "2010", tFriendInfo::kMessengerOnly, tFriendInfo::kMessengerOnly, "fid=2010_0", false,
                        true);
    // Asks the server afresh each time, so the result shows what it has recorded and not what the
    // client last assumed. It reads the first entry of the messenger list, so Iris must stand
    // there.
    const auto canBeInvited = [this] {
        KivoSendDataSocial::callFriends(known.GetMemberNoList());
        EXPECT_TRUE(answered());
        return known.list(FriendList::messenger).front()->bCanSendMessage;
    };
    EXPECT_TRUE(canBeInvited());
    openList();
    tap("Messenger");
    // Stands in for the messenger's report that the message was sent. The key is the one Iris was
    // added with, which is how the report finds her.
    KivoSendDataSocial::callSetInviteFriend("fid=2010_0");
    tap("OK");                                     // it is on its way
    ASSERT_TRUE(settled());
    tap("Invite");
    // A second tap on the button brings no confirmation, as nobody is left to invite.
    EXPECT_FALSE(read("OK"));
    EXPECT_FALSE(canBeInvited());
}

// The host tells of friends on the messenger later than the server, and reports each message that was sent.
TEST_F(FriendsTest, AFriendOnTheMessengerSparesACloverADay) {
    constexpr int kClovers = 1, kSeveral = 2;
    const auto clovers = [] { return CollectInven::getInstance()->get(kClovers)->count; };
    known.AddFriendLUMO("Bora", "2001", tFriendInfo::kMessengerPlays, tFriendInfo::kMessengerPlays, "", false, true);
    openPopup(new UICollectItem(kClovers));
    ASSERT_TRUE(answered());
    const int before = clovers();
    // Both rounds report a sent message, but only the first may count: starting from three
    // clovers, there are four after the first round and still four after the second. In the second
    // round no message is offered, so there is nothing to send.
    for (int i = 0; i < 2; ++i) {
        tap("Ask a friend");
        if (i == 0) tap("Send");
        KivoSendDataSocial::callSetCollectItem(kSeveral, kClovers);
        ASSERT_TRUE(answered());
        EXPECT_EQ(clovers(), before + 1);
    }
    EXPECT_TRUE(read("OK")) << "there is nothing left today";
}

TEST_F(FriendsTest, TheOrderOfTheListStaysAndIsNamed) {
    openList();
    tap("Level");
    tap("Lowest level first");
    EXPECT_EQ(known.sortKind, cFriendManager::byLevelRising);
    // Closing the list and opening it anew shows that the order is kept by the manager and not by
    // the screen, and that a new screen takes its caption from there.
    findOnFloor<UIFriendList>()->BackToGamePlay();
    openList();
    EXPECT_TRUE(until([] { return read("Lowest level first"); }));
    EXPECT_FALSE(read("Level"));
}

TEST_F(FriendsTest, ANameIsFoundWhateverItsCapitals) {
    openList();
    tap("Messenger");
    tap("Find by name");
    EXPECT_FALSE(read("Level")) << "the menu belongs to the other lists";
    auto* name = findOnFloor<UIFriendList>()->element<engine::EditBox>("edit_name");
    ASSERT_TRUE(name);
    // The first search is turned down. It must not count as a search that found nobody, which the
    // loop verifies by expecting no answer on the screen before the same name is typed again.
    server.refuse("findnickname", 1);
    tap(name);
    // The line break ends the input, as the enter key would, and starts the search.
    name->typed("Zz\n");
    ASSERT_TRUE(answered());
    server.refuse("findnickname", 0);
    for (const auto& [typed, answer] : {std::pair{"wILm", "Wilma"}, {"Zz", "Nobody by that name so far."}}) {
        EXPECT_FALSE(read(answer));
        // The box still holds the last name, and typing would add to it.
        name->setText("");
        tap(name);
        name->typed(std::string(typed) + "\n");
        EXPECT_TRUE(until([answer = answer] { return read(answer); })) << typed;
    }
}

TEST_F(FriendsTest, BlanksAreNoName) {
    // Each popup has its own wording for a refusal, so each is paired with the answer it must give
    // to three blanks.
    for (const auto& [popup, answer] :
         {std::pair<NicknamePopup*, const char*>{new PopupChangeNickname, "That is no name."},
          {new PopupCreateNickname, "A little longer, please."}}) {
        openPopup(popup)->element<engine::EditBox>("editBox")->setText("   ");
        tap("OK");
        EXPECT_TRUE(read(answer));
    }
    // Both popups must turn the blanks down themselves; the name check on the server is not asked
    // even once.
    EXPECT_EQ(server.asked("chknickname"), 0);
}

TEST_F(FriendsTest, ANewNameStandsWhereverTheOldOneDid) {
    constexpr int64_t kLotte = 2006;
    // An entry in somebody else's guest book puts the old name in a place outside the player's own
    // data, so the change has to reach there too.
    KivoSendDataSocial::callGusetBookSave(kLotte, 0, "Good rolls!");
    ASSERT_TRUE(answered());
    openPopup(new PopupChangeNickname)->element<engine::EditBox>("editBox")->setText("Juniper");
    tap("OK");
    tap("Yes");
    const auto* guild = GuildDataManager::getInstance();
    // The popup's request and the guild's data are updated in answers of their own, so the guild
    // member's name is awaited. The null check covers the time in which there is no such member.
    EXPECT_TRUE(until([&] { return guild->myUserData() && guild->myUserData()->userName == "Juniper"; }));
    // Searches each part of what the server would store for the old name, so a place that is
    // forgotten is reported by the name of its part.
    for (const auto& [part, kept] : demo::toKeep(*server.player()))
        EXPECT_EQ(kept.find("Shopkeeper"), std::string::npos) << part;
}

// A guild may have its founder's name, and so may a greeting.
TEST_F(FriendsTest, ANewNameChangesNobodysWords) {
    constexpr int64_t kLotte = 2006;
    const auto* guild = GuildDataManager::getInstance();
    KivoSendDataSocial::callGusetBookSave(kLotte, 0, "Shopkeeper");
    // Guild name, guild comment, board message and guest book entry are all set to the player's
    // old name on purpose: a plain replacing of text would change them too.
    KivoSendDataGuild::callGuildEdit(guild->getMyGuildId(), {.name = "Shopkeeper", .comment = "Shopkeeper"}, {});
    KivoSendDataGuild::callGuildBoardWrite(guild->getMyGuildId(), "Shopkeeper", 0, {});
    ASSERT_TRUE(answered());
    openPopup(new PopupChangeNickname)->element<engine::EditBox>("editBox")->setText("Juniper");
    tap("OK");
    tap("Yes");
    ASSERT_TRUE(until([&] { return guild->myUserData() && guild->myUserData()->userName == "Juniper"; }));
    EXPECT_EQ(guild->getMyGuildName(), "Shopkeeper");
    EXPECT_EQ(guild->getMyGuildData()->comment, "Shopkeeper");
    // Both lists are asked for again, since the copies held here could date from before the
    // change.
    KivoSendDataGuild::callGuildBoardList(guild->getMyGuildId(), {});
    KivoSendDataSocial::callGusetBookList(kLotte);
    ASSERT_TRUE(answered());
    // Author and words are compared together: the author must have become Juniper while the
    // message, though it is the same word as the old name, stays.
    EXPECT_EQ(guild->board[0].userName + ": " + guild->board[0].message, "Juniper: Shopkeeper");
    EXPECT_EQ(known.guestBook[0].texts[2] + ": " + known.guestBook[0].texts[4], "Juniper: Shopkeeper");
}

TEST_F(FriendsTest, WhoeverHelpsLeavesSomethingOnce) {
    constexpr int kBora = 2001, kHelping = 2, kTable = 1;
    server.player()->more["helpers"] = demo::list(demo::list("help1", kBora, kTable, 2, kHelping, 600));
    // The single entry pays 200 the first time and is then used up, so the same request pays
    // nothing the second time. The gold is read anew in each round for that reason.
    for (const int gold : {200, 0}) {
        const int64_t before = player.getM_gold();
        KivoSendDataCare::callRewardCare(kBora, KivoSendDataCare::kPiece, kTable, 0);
        ASSERT_TRUE(answered());
        EXPECT_EQ(player.getM_gold(), before + gold);
    }
}

TEST_F(FriendsTest, AVisitLeadsThereAndHome) {
    constexpr int64_t kMalik = 2007;
    for (int visits = 1; visits < 3; ++visits) {
        const int hearts = player.getM_socialHeart();
        openList();
        tap("Malik");
        // The visited friend's number alone does not show that the shop has been entered; the
        // scene change must be over as well.
        ASSERT_TRUE(until([&] { return player.visitedFriendNumber == kMalik && !player.sceneChangePending; }));
        ASSERT_TRUE(findOnFloor<UIFriendShop>());
        EXPECT_TRUE(isVisiting());
        ASSERT_TRUE(answered());
        // The server counts requests from the start, so the second visit brings the count to two;
        // every visit is reported, even one that earns nothing.
        EXPECT_EQ(server.asked("fvisit"), visits);
        // Compares two truths: hearts must grow on the first visit and must not grow on the
        // second, which falls on the same day.
        EXPECT_EQ(player.getM_socialHeart() > hearts, visits == 1) << "once a day";
        EXPECT_FALSE(read("OK")) << "nothing stands before the shop";
        tap(findOnFloor<UIFriendShop>()->element("btn_home"));
        ASSERT_TRUE(until([&] { return !isVisiting() && !player.sceneChangePending; }));
        EXPECT_FALSE(findOnFloor<UIFriendShop>());
        ASSERT_TRUE(isFree());
    }
}

TEST_F(FriendsTest, WhoHasLentAHeroCanBeAskedAgain) {
    constexpr int64_t kMalik = 2007;
    constexpr int kLonger = 1200;
    openList();
    tap("Malik");
    ASSERT_TRUE(until([&] { return player.visitedFriendNumber == kMalik && !player.sceneChangePending; }));
    ASSERT_TRUE(settled());
    // After a request the button is gone until the time has passed. Moving the server's clock on
    // by 1200 at the end of a round makes the next request possible, and the count shows that it
    // really went out.
    for (int times = 1; times < 3; ++times) {
        tap(findOnFloor<UIFriendShop>()->element("btn_mercenary"));
        tap("Ask for help");
        ASSERT_TRUE(settled());
        EXPECT_EQ(server.asked("mercenaryrentalrequest"), times);
        EXPECT_FALSE(read("Ask for help")) << "one at a time";
        engine::app().pressBack();
        // The panel has to be closed before the shop's button below it can be tapped again in the
        // next round.
        ASSERT_TRUE(until([] { return !findOnFloor<Node>(Tag::borrowing); }));
        server.advance(kLonger);
    }
}

TEST_F(FriendsTest, WhoWasHelpedWithAnOrderAsksNoMore) {
    constexpr int kOrder = 0, kWanted = 2;
    openList();
    const auto& friends = known.list(FriendList::friends);
    const auto asking = std::ranges::find_if(friends, [](const auto& one) { return one->nOrderState == 1; });
    ASSERT_NE(asking, friends.end());
    // Copied out of the list, because the visit asks the server again and may refill the list,
    // which would leave the iterator pointing at nothing.
    const cFriendManager::Friend host = *asking;
    tap(host->szNickName);
    ASSERT_TRUE(until([&] { return player.visitedFriendNumber == host->llMemberNo && !player.sceneChangePending; }));
    ASSERT_TRUE(answered());
    KivoSendDataFourniture::callFournitureListFriendShop();
    ASSERT_TRUE(answered());
    KivoSendDataFourniture::callFournitureSubMissionComplete(kOrder, kWanted, 0, false);
    ASSERT_TRUE(answered());
    // The state is read through the friend taken before the visit, so the help must be noted on
    // that very entry and not just on a new one.
    EXPECT_EQ(host->nOrderState, 0);

    const int left = player.get_iFournitureRemainHelp();
    // Moves the clock exactly to the next midnight. If a day counts 86400 and it is now 100000,
    // then 13600 of the day have passed and 72800 are added, giving 172800.
    server.advance(demo::kDay - server.now() % demo::kDay);
    ASSERT_TRUE(settled());
    // The number left was read after the help had been used, so one more shows that the new day
    // gave it back without the player going home first.
    EXPECT_EQ(player.get_iFournitureRemainHelp(), left + 1) << "he is still there when the next day begins";
}

TEST_F(FriendsTest, TheNeighboursOfEachHostAreATapAway) {
    const auto isAt = [this](int64_t host) { return player.visitedFriendNumber == host && !player.sceneChangePending; };
    // Gives the names on the bar of neighbours, or none while there is no bar; the callers wait on
    // that emptiness instead of failing.
    const auto neighbours = [] {
        std::vector<std::string> names;
        if (auto* bar = findOnFloor<UIFriendQuick>())
            for (const Label* name : shown<Label>(bar)) names.push_back(name->text());
        return names;
    };
    const auto has = [&](const std::string& name) { return std::ranges::count(neighbours(), name) > 0; };
    openList();
    tap("Malik");
    ASSERT_TRUE(until([&] { return isAt(2007) && !neighbours().empty(); }));
    ASSERT_TRUE(answered());
    // The name is copied, since the bar and its labels are replaced when the next shop opens.
    const std::string next = neighbours().back();
    tap(next);
    // The second half compares the visited number with itself, so it only waits for the scene
    // change to end; the first half demands that the host is another one.
    ASSERT_TRUE(until([&] { return !isAt(2007) && isAt(player.visitedFriendNumber); }));
    EXPECT_TRUE(until([&] { return has("Malik"); })) << "he is next to " << next;
    EXPECT_FALSE(has(next));
}

TEST_F(FriendsTest, WhoGoesHomeBeforeANeighbourHasLetHimInStaysThere) {
    // During a visit the list holds the host's clerks, so its size tells whose shop is loaded. The
    // check further down that the two sizes differ is what gives the last comparison its meaning.
    const auto clerks = [] { return ClerkInven::getInstance()->clerkList().size(); };
    const size_t own = clerks();
    openList();
    tap("Malik");
    ASSERT_TRUE(until([&] { return findOnFloor<UIFriendQuick>() && !player.sceneChangePending; }));
    ASSERT_TRUE(settled());
    // Labels and buttons are tapped at their place on the screen, so they must have stopped moving
    // first.
    play(60);  // the buttons slide in
    ASSERT_NE(clerks(), own);
    const Node* home = findOnFloor<UIFriendShop>()->element("btn_home");
    {
        // As long as this guard lives the server holds its answers back. The question whether the
        // neighbour lets the player in is therefore still open when he goes home, and the answer
        // meets him there.
        const auto slow = server.rest();
        tapAt(shown<Label>(findOnFloor<UIFriendQuick>()).back()->worldBox().middle());
        ASSERT_TRUE(KivoSendData::isOpen("friend_block_check"));
        tapAt(home->worldBox().middle());
        ASSERT_FALSE(isVisiting());
    }
    ASSERT_TRUE(answered());
    // Gives the late answer time to do harm: if it still led to the neighbour, the visit would
    // begin within these frames.
    play(60);
    EXPECT_FALSE(isVisiting());
    ASSERT_TRUE(until([&] { return !player.sceneChangePending; }));
    EXPECT_EQ(clerks(), own);
}

TEST_F(FriendsTest, WhatOpensOnTheWayToAFriendIsClosedThere) {
    // The tap on Malik starts the scene change, and the two screens are asked for while it runs.
    // Their requests are held back by the guard, so they are answered only around the arrival.
    openList();
    ASSERT_TRUE(until([] { return read("Malik"); }));
    frames(40);
    engine::app().tap(read("Malik")->worldBox().middle());  // and no frame more: the way is short
    ASSERT_TRUE(until([] { return isVisiting(); }));
    {
        const auto slow = server.rest();
        KivoUtility::getUIMain()->onBtnFourniture();
        KivoUtility::getUIMain()->onClickKiosk();
        // The loading sign proves that the requests really went out; otherwise the absence of both
        // screens below would prove nothing.
        ASSERT_TRUE(until([] { return KivoUtility::getGameSceneUI()->isLoading(); }));
    }
    ASSERT_TRUE(until([this] { return !player.sceneChangePending; }));
    EXPECT_FALSE(findOnFloor<UIFourniture>()) << "his own orders";
    EXPECT_FALSE(findOnFloor<UIKiosk>()) << "his own stall";
    EXPECT_TRUE(findOnFloor<UIFriendShop>());
}

TEST_F(FriendsTest, AGuestBookIsWrittenAndOnlyItsHostTakesOthersOut) {
    KivoSendDataSocial::callGetUserProfile(2001, KivoSendDataSocial::kCard);
    ASSERT_TRUE(answered());
    tap("Guest book");
    ASSERT_TRUE(answered());
    auto* card = findOnFloor<PopupProfileGuestBook>();
    ASSERT_TRUE(card);
    const size_t before = known.guestBook.size();
    // The percent sign is part of the check: the text must come back from the server exactly as it
    // was written.
    card->element<engine::EditBox>("balloon_text_box")->setText("50% more jam, please!");
    tap("Send");
    ASSERT_TRUE(settled());  // the book is asked for again
    ASSERT_EQ(known.guestBook.size(), before + 1);
    // The newest entry stands first, and its text is in the fifth place; the first place holds the
    // key by which it is removed below.
    EXPECT_EQ(known.guestBook[0].texts[4], "50% more jam, please!");
    // The box is emptied after sending, so a second tap cannot send the same words again by
    // accident.
    EXPECT_EQ(card->element<engine::EditBox>("balloon_text_box")->text(), "");
    KivoSendDataSocial::callGusetBookDelete(2001, known.guestBook[0].texts[0]);
    ASSERT_TRUE(settled());  // the book is asked for again
    EXPECT_EQ(known.guestBook.size(), before);
}

TEST_F(FriendsTest, ANewEntryIsMarkedUntilThePlayerHasReadHisBook) {
    VXRManagerAndroid& host = *VXRManagerAndroid::getInstance();
    // The mark is there at the start. Reading another one's book must leave it, and only a request
    // for the player's own number clears it.
    EXPECT_EQ(host.getGuestBookNew(), 1);
    KivoSendDataSocial::callGusetBookList(2001);
    ASSERT_TRUE(answered());
    EXPECT_EQ(host.getGuestBookNew(), 1) << "that was another one's";
    KivoSendDataSocial::callGusetBookList(player.userID());
    ASSERT_TRUE(answered());
    EXPECT_EQ(host.getGuestBookNew(), 0);
}

// One piece after the other is brought into view and tapped, as long as somebody waits for help.
TEST_F(FriendsTest, ThePlayersNewPhotoIsKeptByTheServerAndComesBackFromThere) {
    VXRManagerAndroid& host = *VXRManagerAndroid::getInstance();
    const std::string chosen = engine::files::writablePath() + "cache/userPhoto/myPic.jpg";
    // A picture from the built world is put where the phone's album would leave the chosen one, so
    // that there is a real file to upload.
    ASSERT_TRUE(engine::files::write(chosen, engine::files::read(builtWorld() / "cdn/patch_new/Photos/2001.png")));
    openPopup(new PopupProfilePhotoEdit(known.ownProfile()), {.tag = Tag::photoEdit});
    // Plays the part of the album handing over its picture.
    host.SendPhotoAlbum(chosen);
    // The path changes from a local file to a web address once the server has the photo, so the
    // sprite below must load it from there.
    ASSERT_TRUE(until([&] { return host.getPicPath().starts_with("http"); }));
    const Ptr<UserPhotoSprite> photo =
        UserPhotoManager::getInstance()->getUserPhoto(known.ownProfile().member, 36, true);
    EXPECT_TRUE(until([&] { return !photo->isStandIn(); }));
}

TEST_F(FriendsTest, WhatAFriendOffersIsSaidUntilItIsTaken) {
    openList();
    tap("Malik");
    // Looks the element up anew each time and answers false when the screen or the element is not
    // there, so it can be polled while the shop is still loading.
    const auto shows = [](const char* id) {
        auto* visit = findOnFloor<UIFriendShop>();
        const Node* found = visit ? visit->element(id) : nullptr;
        return found && found->isVisible();
    };
    ASSERT_TRUE(until([&] { return shows("balloon_kiosk"); }));
    // The balloon must outlast a long wait: it goes when the stall is opened, not by itself.
    play(10 * 60);
    // The first round finds balloon and mark and then taps the stall; the second runs straight
    // after that tap and must find both gone.
    for (const bool isOffered : {true, false}) {
        EXPECT_EQ(shows("balloon_kiosk"), isOffered);
        EXPECT_EQ(shows("icon_mark_0"), isOffered);
        if (isOffered) tap(findOnFloor<UIFriendShop>()->element("btnKiosk"));
    }
}

TEST_F(FriendsTest, MinaSpeaksOfNoStallForSheHasNone) {
    openList();
    tap("Mina");
    ASSERT_TRUE(until([this] { return findOnFloor<UIFriendShop>() && !player.sceneChangePending; }));
    // Everything must have arrived before an absence is tested, and the sentence about her heroes
    // shows that the balloons are indeed there.
    ASSERT_TRUE(settled());
    EXPECT_FALSE(read("My stall is open!"));
    EXPECT_TRUE(read("My heroes are bored."));
}

TEST_F(FriendsTest, ThreePiecesAreCaredForOnAVisit) {
    openList();
    tap("Malik");
    ASSERT_TRUE(until([&] { return player.visitedFriendNumber == 2007 && !player.sceneChangePending; }));
    ASSERT_TRUE(answered());
    auto* furniture = CFurnitureMng::sharedMng();
    // Finds the first piece on the ground floor that shows a balloon, or null when none is left;
    // so it serves both as a condition and as the next target.
    const auto waiting = [&] {
        return furniture->first<Furniture>([&](const auto& piece) {
            return piece.getM_floor() == 0 && furniture->isShowBalloon(piece.getM_objectID());
        });
    };
    ASSERT_TRUE(until(waiting));
    const int64_t gold = player.getM_gold();
    int taps = 0;
    // Eight taps are the limit, so a balloon that will not go away ends in a failed check and not
    // in an endless loop.
    for (; taps < 8 && waiting(); ++taps) {
        // The next piece may lie off the screen or under the HUD. The map is moved to it and given
        // 60 frames to come to rest, because the tap goes to where the picture is then.
        KivoUtility::getGameScenePtr()->moveMapAtMapObject(waiting()->getM_sprite(), 0, 0, 0.1f);
        frames(60);
        tap(furniture->getStateBalloonInFurniture(waiting()->getM_objectID())->picture());
    }
    // Three pieces are the most a visit allows; when they are done no other piece may offer
    // itself, even if taps are left.
    EXPECT_EQ(player.getM_friendCareTouchCnt(), 3) << "after " << taps << " taps";
    EXPECT_FALSE(waiting());
    ASSERT_TRUE(answered());
    // The three pieces are reported to the server together in a single request.
    EXPECT_EQ(server.asked("fallclean"), 1);
    EXPECT_GE(player.getM_gold(), gold);
}

// Continues from the fixture above, whose constructor has already entered the shop, and opens the
// post box on top of it.
class PostTest : public FriendsTest {
protected:
    PostTest() { openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen}); }
    static int waiting() { return PostDataManager::getInstance()->getCheckPostCount(); }
    // Takes a single letter and waits for the server, as the list of letters changes only with its
    // answer.
    void takeNext() {
        tap("Take it");
        ASSERT_TRUE(answered());
    }
};

TEST_F(PostTest, IsTakenOnce) {
    const int64_t gold = player.getM_gold();
    const int flour = InventoryItemDataManager::getInstance()->getItemTotalCount(1, 4);
    tap("Take all");
    tap("Yes");
    ASSERT_TRUE(answered());
    // Only the two letters with gold, 2500 and 800, are taken together: 3300 in all. The four
    // named below need a closer look and stay.
    EXPECT_EQ(player.getM_gold(), gold + 2500 + 800);
    tap("OK");
    EXPECT_EQ(waiting(), 4) << "a parcel, materials, gear to choose from, and somebody small";
    // A refused gift must stay in the box, or the player would lose it; the count is still four
    // after the letters have been read again.
    server.refuse("getgift", 1);
    takeNext();
    ASSERT_TRUE(answered());  // the letters are asked for again
    EXPECT_EQ(waiting(), 4);
    server.refuse("getgift", 0);

    const size_t heroes = CMercenaryDataManager::Instance()->getInvenList().size();
    takeNext();
    tap("OK");
    ASSERT_TRUE(answered());
    EXPECT_EQ(CMercenaryDataManager::Instance()->getInvenList().size(), heroes + 1);

    takeNext();
    const auto& choice = MercenaryEquipmentDataManager::getInstance()->getSelectEquipmentDatas();
    // Fatal, because the second piece is used right below.
    ASSERT_EQ(choice.size(), 6u);
    const _EquipmentData& piece = *choice[1];
    // The server's own list is measured, so the new piece must stand at the old size as index:
    // with five held, it is entry 5 and the list has six.
    const Json::ArrayIndex held = server.player()->more["gear"].size();
    // The label is put together as the popup writes it, the name followed by the kind in brackets.
    tap(piece.name + " (" + MercenaryEquipmentDataManager::getEquipmentKindName(piece.kind) + ")");
    tap("This one");
    ASSERT_TRUE(answered());
    const Json::Value& gear = server.player()->more["gear"];
    ASSERT_EQ(gear.size(), held + 1);
    EXPECT_EQ(gear[held][1].asInt(), piece.id);
    EXPECT_EQ(waiting(), 2);
    // The popup for choosing gear covers the post box, whose next letter could not be tapped
    // otherwise.
    findOnFloor<PopupEquipGet>()->BackToGamePlay();

    for (int i = 0; i < 2; ++i) {
        takeNext();
        tap("OK");
    }
    findOnFloor<PopupPostBox>()->BackToGamePlay();
    // The flour was counted before anything was taken, so the whole gain of 20 must come from the
    // letters.
    EXPECT_TRUE(until([&] { return InventoryItemDataManager::getInstance()->getItemTotalCount(1, 4) == flour + 20; }));
    ASSERT_TRUE(answered());
    // The client added the gold at once; after the server's answers the sum must still be the
    // same, neither lost nor booked twice.
    EXPECT_EQ(player.getM_gold(), gold + 2500 + 800) << "the server has booked the same";
    EXPECT_TRUE(server.player()->more["posts"].empty());
}

TEST_F(PostTest, HeartsAreThePlayersThoughTheBoxHasClosed) {
    constexpr int kHearts = 4;
    // The box opened by the fixture has already read the letters. It is closed so that the next
    // one reads the changed ones.
    findOnFloor<PopupPostBox>()->BackToGamePlay();
    {
        // The player's record is held only within this block and let go before the box asks the
        // server for it.
        const auto owner = server.player();
        Json::Value& posts = owner->more["posts"];
        // One letter remains and is rewritten: its third entry becomes the kind, hearts, and its
        // fourth the amount, kept as text.
        posts.resize(1);
        posts[0][2] = kHearts;
        posts[0][3] = "7";
    }
    const int before = player.getM_socialHeart();
    openPopup(new PopupPostBox, {.tag = Tag::postBox, .z = Z::screen});
    ASSERT_TRUE(until([] { return read("Take it"); }));
    // With the answer a second late, the box can be closed while the request is under way. The
    // hearts must then arrive although the popup that asked for them no longer exists.
    server.setDelay(std::chrono::seconds(1));
    tap("Take it");
    engine::app().pressBack();
    ASSERT_TRUE(until([] { return !findOnFloor<PopupPostBox>(); }));
    ASSERT_TRUE(answered());
    EXPECT_EQ(player.getM_socialHeart(), before + 7);
}
