/*
 * Shows one place of the deck as a tappable node whose picture changes with its state: empty,
 * locked or taken. Each change removes m_content and adds a new picture, and whatever stands on
 * the old one goes with it. Heroes and pets both pass through show(), which records who is there,
 * before their figure is added. The node only reports taps through its callback; choosing and
 * checking are left to its owner.
 */
#include "screens/dungeons/UIDungeonDeckSlotNode.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/heroes/Creature.h"
#include "screens/heroes/Mercenary.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"

namespace {

constexpr Size kSize{62, 62};
constexpr int kPetLevel = 14;  // of the player
constexpr const char* kFolder = "UI_Resources_Q/Image_World/";
std::string inFolder(const char* picture) { return std::string(kFolder).append(picture); }

}  // namespace

UIDungeonDeckSlotNode::UIDungeonDeckSlotNode(Kind kind, int job, Callback<> clicked) : m_kind(kind), m_job(job) {
    setSize(kSize);
    auto* area = make<engine::Widget>(kSize);
    area->setPosition(kSize.width / 2, kSize.height / 2);
    area->setTakesTouches(true);
    area->onClick({this, [clicked] { clicked(); }});
    add(area, -1);
    showEmpty();
    if (kind != kFriend) return;
    // The badge counts the borrowed heroes who are free when the node is made. It is not renewed
    // later, and with none free there is no badge.
    const size_t count = CMercenaryDataManager::Instance()->getNotWorkRentedList().size();
    if (count == 0) return;
    Sprite* badge = addPicture(this, inFolder("friend_count"), part(0.92, 0.92), {0.5f, 0.5f}, 10);
    addText(badge, std::to_string(count), part(0.5, 0.55), {.size = 9, .color = engine::kWhite});
}

void UIDungeonDeckSlotNode::showEmpty() {
    if (m_content) m_content->removeFromParent();
    m_who = -1;
    std::string picture = "bg_brask_off";
    // A place for any job has job 0 and takes picture 5; jobs from 1 up take the picture of their
    // own number.
    if (m_kind == kOwn) picture = MakeStr("bg_brask_off%d", m_job >= 1 ? m_job : 5);
    if (m_kind == kPet) picture = PlayerMoney::sharedData()->getM_level() < kPetLevel ? "bg_bear_lock" : "bg_bear_off";
    m_content = addPicture(this, kFolder + picture, part(0.5, 0.5));
}

// The label shows progress, such as 3/10 for three visits of ten needed. The price is only stored
// for the owner to ask for.
void UIDungeonDeckSlotNode::lock(int visits, int needed, int cash) {
    m_isLocked = true;
    m_unlockCash = cash;
    if (m_content) m_content->removeFromParent();
    m_content = addPicture(this, inFolder("bg_brask_lock"), part(0.5, 0.5));
    addText(m_content, MakeStr("%d/%d", visits, needed), part(0.5, 0.16), {.size = 11});
}

void UIDungeonDeckSlotNode::unlock() {
    // Does nothing on a place that is not locked. Without this check, showEmpty would send away a
    // hero already standing there.
    if (!std::exchange(m_isLocked, false)) return;
    showEmpty();
}

void UIDungeonDeckSlotNode::clear() { showEmpty(); }

// Replaces the content and records who. The grade is held within 1 to 7, the range of pictures
// used here: 0 gives bg_brask_on1 and 9 gives bg_brask_on7.
void UIDungeonDeckSlotNode::show(int who, int grade, const std::string& level) {
    if (m_content) m_content->removeFromParent();
    m_who = who;
    m_content =
        addPicture(this, std::string(kFolder) + MakeStr("bg_brask_on%d", std::clamp(grade, 1, 7)), part(0.5, 0.5));
    addText(m_content, level, part(0.5, 0.1), {.size = 9, .color = engine::kWhite, .outline = 1, .z = 5});
}

void UIDungeonDeckSlotNode::put(const sMERCENARY& hero) {
    show(hero.localIndex, hero.grade, MakeStr("Lv.%d", hero.level));
    // The leading :: is needed, as the member functions named put hide the free one. The figure
    // becomes a child of m_content, so the next change takes it away too.
    auto* figure = ::put(make<Mercenary>(hero), m_content.get(), part(0.5, 0.46));
    if (!figure) return;
    figure->setTakesTouches(false);
    figure->setScale(0.78f);
}

void UIDungeonDeckSlotNode::put(const UserPetData& pet) {
    show(pet.localIndex, pet.grade, MakeStr("Lv.%d", pet.level));
    // Each lookup may find nothing. The pet then still holds the place, with its frame and level
    // but no figure.
    const PetBasicData* row = PetDataManager::getInstance()->getPetBasicDataByGrade(pet.grade, pet.kind);
    const MonsterData* look = row ? MonsterDataManager::getInstance()->getItemByID(row->monster) : nullptr;
    CkivoCharacter* figure = look ? makeCreature(*look) : nullptr;
    if (!figure) return;
    figure->setScale(0.85f);
    ::put(figure, m_content.get(), part(0.5, 0.14), {0.5f, 0});
}
