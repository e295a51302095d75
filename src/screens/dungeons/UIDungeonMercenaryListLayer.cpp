/*
 * Shows a strip of cards for heroes, borrowed heroes or pets and reports the localIndex of the one
 * touched. The owner hands in the candidates through showHeroes or showPets; the layer keeps only
 * their indices, and fill turns these into cells. Each cell looks its hero or pet up again when it
 * loads, so no pointer to their data is held in between. The kind, fixed at construction, decides
 * the title, the buttons, the text for an empty strip and how an index is read.
 */
#include "screens/dungeons/UIDungeonMercenaryListLayer.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroCard.h"
#include "screens/heroes/UIMercenary.h"
#include "state/KivoUtilityTime.h"
#include "state/friends/cFriendManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Gauge.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/lists/PopupCell.h"

namespace {

constexpr float kScale = 0.8f;
// The 5 is the gap between cards: a card sits in the lower left corner of its cell, so the rest
// stays free on the right.
constexpr Size kCard{HeroCard::kSize.width * kScale + 5, HeroCard::kSize.height * kScale};

void addOwner(Node* card, int64_t userId) {
    constexpr int kPhotoSize = 34;
    const tFriendInfo* owner = cFriendManager::getInstance()->GetFriendInfoByUserID(userId);
    // An owner who isn't among the known friends gets no photo, and the card stands without a
    // frame.
    if (!owner) return;
    Sprite* frame = addPicture(card, "UI_Resources_Q/Image_Order/photo_place", points(108, 180));
    put(UserPhotoManager::getInstance()->getUserPhoto(owner->llMemberNo, kPhotoSize, false), frame, part(0.5, 0.5));
}

class CardCell : public PopupCell {
public:
    CardCell(UIBasePopup* list, int localIndex, UIDungeonMercenaryListLayer::Kind kind, Callback<int> chosen)
        : PopupCell(list, ""), m_localIndex(localIndex), m_kind(kind), m_chosen(std::move(chosen)) {}

    void loadSprite() override {
        // Set before the lookup, so a cell whose hero or pet is gone stays blank but keeps its
        // width in the strip.
        setSize(kCard);
        Node* card = nullptr;
        // The same number can name a pet or a hero, so the kind must choose the table.
        if (m_kind == UIDungeonMercenaryListLayer::kPets) {
            if (const UserPetData* pet = PetDataManager::getInstance()->getUserPetDataByLocalIndex(m_localIndex))
                card = make<PetCard>(*pet);
        } else if (const sMERCENARY* hero = sMERCENARY::find(m_localIndex)) {
            card = make<HeroCard>(*hero);
        }
        if (!card) return;
        card->setScale(kScale);
        put(card, this, points(0, 0), {0, 0});
        const MercenaryRentalData* rental =
            MercenaryRentalManager::getInstance()->getRequestDataByLocalIndex(m_localIndex);
        // Only borrowed heroes show an owner and the time left of the loan.
        if (m_kind != UIDungeonMercenaryListLayer::kFriends || !rental) return;
        addOwner(card, rental->ownerUserId);
        Sprite* plate = addPicture(card, "UI_Resources_Q/Image_Manage/hero_name", part(0.5, 0.34));
        m_time = addText(plate, "", part(0.5, 0.5), {.size = 10, .color = {255, 243, 220, 255}});
        m_left.run(this, rental->endTime(), &CardCell::showTime);
    }
    void removeSprites() override {
        // The countdown stops and the label is let go before the base class takes the sprites
        // down, so no tick writes to a label that has gone.
        m_left.stop();
        m_time = nullptr;
        PopupCell::removeSprites();
    }
    bool touchEndedWithLocation(Point at) override {
        if (!KivoUtility::PtInRectToSpace(this, at)) return false;
        // Choosing a hero can refill the list that holds this cell, so nothing of the cell is used
        // after the call.
        m_chosen(m_localIndex);
        return true;
    }

private:
    void showTime(int64_t left) {
        if (m_time) m_time->setText(KivoUtility::clockText(left));
    }

    const int m_localIndex;
    const UIDungeonMercenaryListLayer::Kind m_kind;
    const Callback<int> m_chosen;
    Ptr<Label> m_time;
    Countdown m_left;
};

}  // namespace

UIDungeonMercenaryListLayer::UIDungeonMercenaryListLayer(Kind kind, Callback<int> selected, Callback<> managed)
    : m_kind(kind), m_selected(std::move(selected)), m_managed(std::move(managed)) {
    // Comes after the members are set, because createControl asks for m_kind.
    load("UI_Resources_Q/Xml/worldmap4.xml");
}

void UIDungeonMercenaryListLayer::createControl(UIResource* r) {
    constexpr Color kPale{238, 217, 154, 255};
    constexpr int kRoster = 1;
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg"): m_panel = createSprite("bg"); break;
        case hashStr("title_merc"): {
            // Only the player's own list explains why some heroes are absent. The title then moves
            // up from 0.5 to 0.7 to make room for the smaller line.
            const std::string missing = m_kind == kOwn ? WorldMapDataManager::getInstance()->whyNotAll() : "";
            Sprite* plate = createSprite("title_merc");
            addText(plate,
                    textOf(m_kind == kPets  ? "DUNGEON_PICK_PET"
                           : m_kind == kOwn ? "DUNGEON_PICK_HERO"
                                            : "DUNGEON_PICK_FRIEND"),
                    part(0.5, missing.empty() ? 0.5 : 0.7), {.color = kPale});
            addText(plate, missing, part(0.5, 0.26), {.size = 9, .color = kPale, .maxWidth = 160});
            break;
        }
        case hashStr("btn_sort"):
            // Pets get no menu: setOrder looks the indices up as heroes. It compares its number
            // with enum Order, so the three entries must stand in the order of that enum.
            if (m_kind != kPets)
                addMenu(r, {textOf("DESC_MERC_SORT_0"), textOf("DESC_MERC_SORT_1"), textOf("DESC_MERC_SORT_3")},
                        {this, &UIDungeonMercenaryListLayer::setOrder});
            break;
        case hashStr("btn_manage"):
            if (m_kind != kPets)
                addButton(r, textOf("SCRIPT_MERC_MANAGE"), {this, [this] {
                                                                openPopup(new UIMercenary(kRoster),
                                                                          {.z = Z::panel, .move = tUiMove::fromLeft});
                                                                // Called last, since the owner may close this list
                                                                // in answer.
                                                                m_managed();
                                                            }});
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIDungeonMercenaryListLayer::onEnter() {
    UIBasePopup::onEnter();
    KivoUtility::addTouchListener(this, true);
}

// What lies beside it can still be touched.
bool UIDungeonMercenaryListLayer::onTouchBegan(Touch& touch) { return KivoUtility::PtInRectToSpace(m_panel, touch); }

// kBestFirst sorts nothing here and trusts the caller's order. The chosen order outlives a refill,
// so the strip doesn't jump back after each pick.
void UIDungeonMercenaryListLayer::showHeroes(std::vector<const sMERCENARY*> heroes) {
    if (m_order == kBestLast) sortBy(heroes, &sMERCENARY::grade);
    if (m_order == kByJob) sortBy(heroes, &sMERCENARY::job, ::Order::falling);
    m_heroes.clear();
    for (const sMERCENARY* hero : heroes) m_heroes.push_back(hero->localIndex);
    fill();
}

void UIDungeonMercenaryListLayer::setOrder(int order) {
    m_order = order;
    std::vector<const sMERCENARY*> heroes;
    // Heroes who have gone since the last fill drop out here.
    for (int localIndex : m_heroes)
        if (const sMERCENARY* hero = sMERCENARY::find(localIndex)) heroes.push_back(hero);
    // showHeroes leaves this order alone, and m_heroes may still be in the order chosen before, so
    // it has to be restored here.
    if (order == kBestFirst) sortBy(heroes, &sMERCENARY::grade, ::Order::falling);
    showHeroes(std::move(heroes));
}

void UIDungeonMercenaryListLayer::showPets(const std::vector<UserPetData>& pets) {
    constexpr int kPetLevel = 14;
    m_heroes.clear();
    // Below the level the strip stays empty, whatever pets there are, and fill shows the text for
    // no pets.
    if (PlayerMoney::sharedData()->getM_level() >= kPetLevel)
        for (const UserPetData& pet : pets)
            if (!WorldMapDataManager::getInstance()->isPetGo(pet.localIndex)) m_heroes.push_back(pet.localIndex);
    fill();
}

void UIDungeonMercenaryListLayer::fill() {
    m_list = fillList({.cell = kCard, .visible = 3, .at = {6, 8}, .extra = 78, .horizontal = true}, m_heroes,
                      [this](int localIndex) { return new CardCell(this, localIndex, m_kind, m_selected); });
    // Indexed by Kind, so the texts must keep the order of that enum.
    constexpr const char* kWhoCould[] = {"DUNGEON_NO_HERO", "DUNGEON_NO_FRIEND", "DUNGEON_NO_PET"};
    const bool isAwaited = m_kind == kFriends && MercenaryRentalManager::getInstance()->isWaitingForAnswer();
    // An old notice goes first, or a second fill would lay another over it or leave it above the
    // cards.
    if (m_nobody) std::exchange(m_nobody, nullptr)->removeFromParent();
    if (m_heroes.empty())
        m_nobody = addText(m_panel, textOf(isAwaited ? "DUNGEON_FRIEND_ASKED" : kWhoCould[m_kind]), part(0.5, 0.45),
                           {.size = 12, .maxWidth = 360});
}

Node* UIDungeonMercenaryListLayer::firstCard() const { return m_list ? m_list->getItemIdx(0) : nullptr; }
