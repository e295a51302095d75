// A customer. He comes in, takes a basket or a cart, looks around, takes goods from stands, queues at a counter, pays
// and leaves. The goods are sold by the shop's clock (see SellingManager), not by him.
//
// Where a waiter serves, he first looks for a chair: he eats and drinks, plays with others at the table, or tells the
// player where he wants to be put.
#pragma once

#include <optional>

#include "map/people/FSM.h"

class CFurniturePos;
class CFurnitureSofa;
class CFurnitureStair;
class CFurnitureTable;
class Furniture;
class FurnitureFunc;
struct ActionTile;
struct GuideMentData;
struct OccupyPos;
struct RecipeData;

class GuestFSM : public FSM {
public:
    explicit GuestFSM(NpcAI& ai);
    ~GuestFSM() override;

    enum State {
        kEnter = 0,
        kPickUpCart,
        kLookAround,
        kShopping,
        kCheck,
        kAfterCheck,
        kUnexpected1,
        kUnexpected2,
        kUnexpected3,
        kAskAdvice,
        kUseRestFurniture,
        kPlayCard,
        kArmWrestling,
        kConfusedFight,
        kEnterDragon,
        kStair,
    };

    // Steps that others see or set: in `kUnexpected3` he hopes that the player carries him, and is carried and put
    // down, or back where he was; and those who are drawn into a game begin at once.
    enum Step {
        kHopesForTap = 1,
        kHopesToBeCarried = 1,
        kIsCarried = 3,
        kIsPutDown = 4,
        kIsPutBack = 9,
        kBeginsGame = 3
    };
    // The player's tap, an event for each of his wishes.
    enum Event { kIsHelped = 1, kIsConfirmed = 2, kIsAdvised = 3 };

    // Where he is on the stairs, in `m_stairStep`.
    enum StairStep { kGoesDown = 0, kIsDown = 2, kComesUp = 3, kIsUp = 5, kOffStairs = 6 };

    void actionIdle() override;
    int getMentType() const override;

    enum Exit { kSatisfied = 0, kDisappointed = 1 };
    void SetActionGuestExit(Exit how);  // he leaves the shop
    void joinOthers(int game);          // at his table; afterwards he goes on where he was

private:
    static const Plan& plan();

    // Steps that other states lead to, too: of coming in, of paying, and of the time after it.
    enum Enter { kComes, kInDoorway, kIsInside, kGetsCart, kLooksUp, kHasLookedUp };
    enum Check { kJoinsQueue, kInQueue, kPays };
    enum AfterCheck {
        kServed = 0,
        kGoes = 1,
        kWayOut = 2,
        kHeadsHome = 3,
        kGone = 4,
        kFindsSeat = 5,
        kSits = 6,
        kPartyEnds = 7,
        kWaitsForParty = 8,
        kStandsUp = 9,
        kToDoor = 10,
        kNoSeat = 11,
        kTurnsAway = 12,
        kEmptyHanded = 13,
        kGrumbles = 14,
        kAtDoor = 15,
        kToShopInShop = 16,
        kAtShopInShop = 17,
        kInShopInShop = 18,
        kAtPlainTable = 20,
        kEats = 21,
        kHasEaten = 22,
    };

    // --- Arrival and browsing
    void actionEnter();
    void actionPickUpCart();
    void actionLookAround();
    void actionShopping();
    void actionUseRestFurniture();
    void actionEnterDragon();
    void actionStair();
    bool isOnGround() const;
    void browse();
    void chooseNextPlace();
    void lookCloser();
    FurnitureFunc* findLastChance();  // a free stand with goods, wherever it is
    void walkToUse(const Furniture& piece, const ActionTile& tile);
    void takeFrom(FurnitureFunc& stand);
    void playStaff(const Furniture& piece, int action);
    void release(Furniture* piece);  // the one that he had taken
    bool hasCart() const;
    Furniture* taken() const;
    void goDownStairs(CFurnitureStair& stairs);
    void comeUpStairs(CFurnitureStair& stairs);
    void hideOnOtherFloor();

    // --- Checkout and leaving (GuestFSMLeaving.cpp)
    void actionCheck();
    void queueUp();
    void waitInLine(CFurniturePos& counter);
    void pay(CFurniturePos* counter);
    void playCashier(const CFurniturePos& counter, int action);
    bool canStay() const;
    void actionAfterCheck();
    bool isFilledAgain() const;
    void turnAway();  // without a seat, or without goods
    void walkOut();
    void findWayOut();
    void passDoor();
    void goHome();
    std::optional<IntPoint> stairs(bool main) const;
    std::optional<IntPoint> door() const;  // on floors without stairs, where he came in
    void leaveStaff();
    void leaveQueues();
    void visitShopInShop();

    // --- What the player may tap him for (GuestFSMTalks.cpp)
    void actionUnexpected1();
    void actionUnexpected2();
    void actionAskAdvice();
    void actionConfusedFight() {}
    bool canAsk() const;  // few others do
    void askPlayer();
    void waitForTap(int balloon, int itemId = -1);
    bool hasHopedInVain();
    bool hasHoped(Event tap, int lesson = 0);  // he was heard, or has lost patience, but not in that lesson
    void react(int action, int balloon, int next);
    void endTalk();
    void walkToAdvertised();
    void takeAdvice();
    void thankForAdvice();

    // --- At a table (GuestFSMSeated.cpp)
    void findService();
    void findSeat();
    void sitAtTable();
    void eatAtPlainTable();
    void endParty();
    bool hasSatTooLong() const;
    void leaveEarly();
    void standUp();
    bool loseSeat();  // somebody was quicker: he looks for another
    bool occupyChair();
    void setUsePlayZone();
    void setGuestWait();
    void setBalloonNoChair();
    void actionOrderBeer();  // one step
    bool hasCake() const;
    void getFood();
    void leaveSatisfied();
    void putDownGlass();
    void joinLeaving();  // of the party
    void orderBeer();
    bool isBeerThere() const;
    void waitForBeer();
    void cancelBeer();  // that he waits for; he will order another
    void eat();
    void showFood(bool withFood);
    void messUpChair();
    void StyleBonus();  // what he gives for the shop's style, in gold
    void leaveTable();
    const OccupyPos* seat() const;
    CFurnitureSofa* chair() const;
    CFurnitureTable* tableOfChair(bool keepPart) const;
    int64_t m_satDown = 0;           // milliseconds
    CFurnitureTable* party() const;  // the table at which he is one of the sitters
    bool isLastSitter() const;
    const RecipeData* dessert() const;

    // --- The player drags him to where he wants to be; games at a table (GuestFSMGames.cpp)
    void actionUnexpected3();
    void wish();
    void tellWish(const GuideMentData* row);
    bool mayWish(const GuideMentData* wish);
    bool isWished(const Furniture& piece) const;  // the player may carry him there
    bool isAnyWished() const;
    bool takesOneMore(const CFurnitureTable& party) const;  // as he wishes
    const OccupyPos* freeSeatAt(const CFurnitureTable& party) const;
    IntPoint openFloor() const;  // close to him, where nothing hides him
    void land();                 // where the player has put him down
    void joinTable(const Furniture& piece);
    void useWish();
    void actionPlayCard();
    void actionArmWrestling();
    bool joinGame();  // false once it has begun
    void wrestle(int step);
    void removeMirror();
    void addMirror(int action);
    IntPoint mirrorCell() const;
    void startFight();
    void endGame();
};
