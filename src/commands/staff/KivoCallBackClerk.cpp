/*
 * Turns the answers about clerks into changes of the staff list, the work places, the wardrobe and
 * the figures on the floor. ClerkInven holds the clerks; a work place knows its clerk by id, and a
 * clerk knows his figure by m_charIndex, so a change often has to touch several of them in step.
 * The number of worn clothes is not carried along but counted anew from the whole list. Screens
 * learn of most changes through news.
 */
#include "commands/staff/KivoCallBackClerk.h"

#include <algorithm>
#include <utility>

#include "commands/KivoCallBack.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/NpcKinds.h"
#include "data/Refill.h"
#include "data/quests/QuestKind.h"
#include "data/staff/NpcManager.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"
#include "screens/staff/DressCharacter.h"
#include "screens/staff/UIEmployees.h"
#include "screens/staff/UIEmployeesDP.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerGuests.h"
#include "state/quests/QuestBook.h"
#include "state/staff/ClerkInven.h"
#include "state/staff/CostumeInven.h"
#include "state/staff/StaffNews.h"

namespace {

// Places in a clerk's row.
enum { kId, kNpc, kName, kJob, kSex, kClothes, kLevel = 7, kIsSpecial, kSpecialEnd, kLoveLevel, kLovePoints, kInShop };
// Ten values reach as far as kSpecialEnd at place 9. The love level, the love points and kInShop,
// at 10 to 12, may be missing from a row that is accepted.
constexpr int kLeastValues = 10;

std::vector<ClerkData::Piece> clothesOf(Row pieces) {
    std::vector<ClerkData::Piece> clothes;
    for (Row piece : pieces) clothes.push_back({piece.integer(0), piece.integer(1)});
    return clothes;
}

// Gives null for a row that is too short. The sorting and counting after a refill dereference each
// entry, so a null must not stay in the list.
Ptr<ClerkData> clerkOf(Row row) {
    if (row.size() < kLeastValues) return nullptr;
    auto* clerk = make<ClerkData>(row.integer(kId), row.integer(kNpc), row.text(kName), row.integer(kJob),
                                  row.integer(kSex), row.integer(kLevel), row.integer(kLoveLevel),
                                  row.integer(kLovePoints), clothesOf(row.row(kClothes)), row.number(kInShop) == 1);
    clerk->m_isSpecial = row.number(kIsSpecial) == 1;
    clerk->m_specialFinishTime = row.text(kSpecialEnd);
    clerk->logInfo();
    return clerk;
}

// All pieces that the clerks wear are missing in the wardrobe.
void countWornClothes(const std::vector<Ptr<ClerkData>>& clerks) {
    CostumeInven& wardrobe = *CostumeInven::getInstance();
    // Counting starts from zero, so calling this again with the same clerks gives the same result.
    wardrobe.resetAllDPInfo();
    for (const Ptr<ClerkData>& clerk : clerks)
        for (const ClerkData::Piece& piece : clerk->m_clothes) wardrobe.onDP(piece.kind, piece.type, 1);
}

// Puts a clerk at a work place, or frees it with -1. The id is kept twice, in the live piece and
// as the first value of its saved record, and both must agree. A key without a piece changes
// nothing.
void setClerkAt(int workKey, int clerkId) {
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    FurnitureFunc* piece = furniture.getFuncFurnitureWithKeyForDB(workKey);
    if (!piece) return;
    piece->setClerkKey(clerkId);
    for (SavedPiece& saved : furniture.savedPieces())
        if (saved.key == workKey) saved.values[0] = clerkId;
}

// A waitress has no piece of her own: she walks about while she is at work.
void showWaitress(int clerkId, bool isAtWork) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(clerkId);
    if (!scene || !clerk || clerk->m_job != jobWaitress) return;
    // The index is set to -1 while the old figure goes, so the clerk never points at a deleted
    // one. Removing before adding also means that a second call for a waitress at work replaces
    // her figure instead of doubling it.
    scene->deletePlayer(std::exchange(clerk->m_charIndex, -1));
    if (isAtWork) scene->addClerk(*clerk);
}

}  // namespace

void KivoCallBackClerk::processForClerkList(Row clerks) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!scene) return;
    // Without clerks in the answer only the counts of worn clothes are cleared; the list itself
    // stays as it was.
    if (clerks.size() == 0) return CostumeInven::getInstance()->resetAllDPInfo();
    auto& list = ClerkInven::getInstance()->clerkList();
    refill(list, clerks, clerkOf);
    // Clerks without an NPC come first, and both groups keep their order: NPC ids 7, -1, 3, -1
    // become -1, -1, 7, 3.
    std::stable_partition(list.begin(), list.end(), [](const auto& clerk) { return clerk->m_npcId == -1; });
    countWornClothes(list);
}

void KivoCallBackClerk::callBackClerkList(CommonMap reply) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!reply->ok() || !scene) return;
    processForClerkList(reply->data());
    // The figures are made from the list, so it has to be filled first.
    scene->processForAllClerkCreate();
}

// --- Work

void KivoCallBackClerk::callBackClerkHire(CommonMap reply) {
    // After the clothes this row is laid out differently from a row of the clerk list, with the
    // work key at place 10, so clerkOf cannot read it. Level and love are not taken from it: a new
    // clerk starts at level 1, degree 1 and 0 points.
    enum { kHireSpecial = 7, kHireSpecialEnd, kHireInShop, kWorkKey };
    constexpr int kFirstLevel = 1, kFirstDegree = 1;
    GameScene* scene = KivoUtility::getGameScenePtr();
    const Row row = reply->data();
    const int id = row.integer(kId, -1);
    if (!reply->ok() || !scene || id == -1) return;
    const int npcId = row.integer(kNpc);
    const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(npcId);
    // The job in the NPC data wins over the one in the row, which serves only when the NPC is
    // unknown.
    auto* clerk =
        make<ClerkData>(id, npcId, row.text(kName), npc ? npc->job : row.integer(kJob), row.integer(kSex), kFirstLevel,
                        kFirstDegree, 0, clothesOf(row.row(kClothes)), row.number(kHireInShop) == 1);
    clerk->m_isSpecial = row.number(kHireSpecial) == 1;
    clerk->m_specialFinishTime = row.text(kHireSpecialEnd);
    // The clerk must be in the list before showWaitress runs, because she is looked up there by
    // id.
    ClerkInven::getInstance()->clerkList().emplace_back(clerk);
    setClerkAt(row.integer(kWorkKey, -1), id);
    showWaitress(id, true);
    KivoCallBack::updateUserData(reply);

    news::tell(ClerkHired{npcId});
}

void KivoCallBackClerk::callBackClerkFire(CommonMap reply) {
    enum { kClerk, kCell, kFiredNpc };
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!reply->ok() || !scene) return;
    const Row echo = reply->asked();
    auto& clerks = ClerkInven::getInstance()->clerkList();
    // The clerk is found by the NPC id in the echo, while his work place is found below by his
    // clerk id.
    const auto fired =
        std::find_if(clerks.begin(), clerks.end(),
                     [npc = echo.number(kFiredNpc, -1)](const auto& clerk) { return clerk->m_npcId == npc; });
    if (fired != clerks.end()) clerks.erase(fired);
    // His place is free for another one.
    if (const auto* piece = CFurnitureMng::sharedMng()->getFuncFurnitureWithJoinedClerk(echo.integer(kClerk)))
        setClerkAt(piece->getKeyForDB(), -1);

    // This comes after the list and the work place have changed, so that it works with the staff
    // as it is without him.
    scene->allUserCreate();
    news::tell(ClerkFired{echo.integer(kCell)});
}

void KivoCallBackClerk::callBackClerkPutIn(CommonMap reply) {
    enum { kClerk, kWorkKey };
    const Row data = reply->data();
    if (!reply->ok()) return;
    setClerkAt(data.integer(kWorkKey, -1), data.integer(kClerk));
    showWaitress(data.integer(kClerk), true);
}

// Frees the place but keeps the clerk in the list, unlike firing him; a waitress loses only her
// figure.
void KivoCallBackClerk::callBackClerkPutOut(CommonMap reply) {
    enum { kClerk, kWorkKey };
    if (!reply->ok()) return;
    setClerkAt(reply->data().integer(kWorkKey, -1), -1);
    showWaitress(reply->data().integer(kClerk), false);
}

// --- Love

void KivoCallBackClerk::callBackNpcLevelup(CommonMap reply) {
    enum { kClerk, kDegree, kInventory };
    if (!reply->ok()) return;
    const Row data = reply->data();
    // Inventory and gifts are brought up to date before the clerk is looked up, so they are right
    // even when he is not found.
    InventoryItemDataManager::getInstance()->sync(data.row(kInventory));
    // A missing total reads as -1 and is passed over; 0 is stored, as the last gift may just have
    // been given.
    if (const int64_t gifts = reply->totals().number("npclikegift", -1); gifts >= 0)  // those that are left
        PlayerGuests::sharedData()->setM_npcGift(static_cast<int>(gifts));
    ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(data.integer(kClerk, -1));
    if (!clerk) return;
    clerk->m_loveLevel = data.integer(kDegree);

    // A clerk may have no figure on the floor; then only his data changes and no label is redrawn.
    const GCharacter* character = shopfloor::character(clerk->m_charIndex);
    if (CkivoCharacter* body = character ? character->getM_kivoCharacter() : nullptr) {
        const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(clerk->m_npcId);
        body->setLvAndNickLabel(clerk->m_loveLevel, npc ? npc->nickname : clerk->m_nickname);
    }
    KivoCallBack::updateUserData(reply);
    news::tell(ClerkLoved{clerk->m_clerkId, reply->asked().integer(0, -1) != -1});
}

// --- Clothes

void KivoCallBackClerk::callBackClothesList(CommonMap reply) {
    enum { kPart, kType, kCount };
    const Row clothes = reply->data();
    // An answer that is not a list leaves the wardrobe untouched, while an empty list empties it.
    if (!reply->ok() || !clothes.isList()) return;
    CostumeInven& wardrobe = *CostumeInven::getInstance();
    wardrobe.removeAllData();
    for (Row piece : clothes) wardrobe.set(piece.integer(kPart), piece.integer(kType), piece.integer(kCount));
    // The wardrobe was just filled from scratch, so the worn pieces have to be counted into it
    // again.
    countWornClothes(ClerkInven::getInstance()->clerkList());
}

void KivoCallBackClerk::takeClothes(Row basket) {
    // The count of a bought piece is at place 4, not at place 2 as in the list of clothes.
    enum { kPart, kType, kCount = 4 };
    enum { kWho, kWorn };
    ClerkInven& staff = *ClerkInven::getInstance();
    for (Row piece : basket.row("trade"))
        CostumeInven::getInstance()->add(piece.integer(kPart), piece.integer(kType), piece.integer(kCount));
    for (Row dressed : basket.row("equip")) {
        ClerkData* clerk = staff.getClerkDataByClerkID(dressed.integer(kWho));
        if (!clerk) continue;
        // The clothes are set first, because both the popularity and the look below are worked out
        // from the clerk's data.
        clerk->setM_clothes(clothesOf(dressed.row(kWorn)));
        GCharacter* person = shopfloor::character(clerk->m_charIndex);
        if (!person) continue;
        person->m_popularPoint = clerk->getM_PopularPoint();
        if (CkivoCharacter* body = person->getM_kivoCharacter()) body->setSetClothes(DressCharacter::lookOf(*clerk));
    }
    // One count after everyone is dressed covers the clothes taken off as well as those put on.
    countWornClothes(staff.clerkList());
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->UpdatePopularPoint();
}

void KivoCallBackClerk::callBackClerkDP(CommonMap reply) {
    if (reply->ok()) KivoCallBack::updateUserData(reply);
    // The news goes out for a failure too, so listeners hear of either outcome; the deeds below
    // are told only on success.
    news::tell(ClothesAnswered{reply->ok()});
    if (!reply->ok()) return;
    // One deed is told for each piece in the echo that is not empty: two pieces and an empty entry
    // make two deeds.
    for (Row piece : reply->asked())
        if (piece.size() > 0) news::tell(Deed{questClothes, piece.integer(0)});
}
