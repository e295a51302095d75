/*
 * Lets the player fill the four places of a deck from a list of his heroes. A tap in the list puts
 * the hero into m_selectedMerc, and a tap on a place moves him from there into m_deck. Whatever
 * changes the deck then redraws the faces, fills the list again and calls setBattlePoint, so that
 * all three agree with m_deck. The derived class decides who is in the list, how a cell looks and
 * what the strength display does.
 */
#include "screens/battle/DeckRoom.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/arena/UIArenaWaitRoomDP.h"
#include "screens/battle/FighterFace.h"
#include "state/mercenary/HeroNews.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"

// A shorter deck is filled up with kNobody and a longer one is cut, so that any place from 0 to 3
// can be used as an index.
DeckRoom::DeckRoom(std::vector<int> deck) : m_deck(std::move(deck)) { m_deck.resize(kPlaces, kNobody); }

// Calls pure virtual methods, so it can't be part of this class's constructor; the derived class
// calls it. The layout has to be loaded before the faces, which need the places, and m_nobody has
// to exist before setMyMercList, which shows or hides it.
void DeckRoom::show(const char* layout) {
    load(layout);
    m_nobody = addText(this, textOf(nobodyLeft()), points(249, 71), {.size = 12, .maxWidth = 440});
    setMyMercList();
    for (int place = 0; place < kPlaces; ++place) resetDeckFace(place);
    setBattlePoint();
    news::hear<HeroesChanged>({this, &DeckRoom::heroesChanged});
    news::hear<RentalsChanged>({this, &DeckRoom::heroesChanged});
}

void DeckRoom::createControl(UIResource* r) {
    constexpr float kArrow = 0.5f;
    const int number = r->number();
    const bool isPlace = number >= 0 && number < kPlaces;
    switch (hashStr(r->name())) {
        case hashStr("drop"):
            addMenu(r, {textOf("ARENA_SORT"), textOf("ARENA_SORT_RANK"), textOf("ARENA_SORT_BATTLE_POWER")},
                    {this, &DeckRoom::setOrder});
            break;
        case hashStr("deck"): {
            // A number outside 0 to 3 would reach past the arrays.
            if (!isPlace) break;
            const auto place = static_cast<size_t>(number);
            m_places[place] = makeButton(r, {this, [this, number] { onBtnMySlot(number); }}, this);
            if (!m_places[place]) break;
            m_arrows[place] = addStrip(this, "UI_Resources_Q/Image_tutorial/tutorial_arrow_ani_down",
                                       {.columns = 4, .rows = 4, .seconds = 0.05f},
                                       points(m_places[place]->position().x + 3, m_places[place]->position().y + 22.5));
            if (!m_arrows[place]) break;
            m_arrows[place]->setZ(50);
            m_arrows[place]->setScale(kArrow);
            // Arrows are seen only while a hero waits for his place.
            m_arrows[place]->setVisible(false);
            break;
        }
        default: createSprite(r->id.c_str());
    }
}

void DeckRoom::addEnemy(UIResource* place, FighterFace* face) { put(face, makeSprite(place, this), part(0.5, 0.5)); }

bool DeckRoom::isEmpty() const {
    // Not only kNobody counts as a free place but everything below 1, as in powerOf and
    // resetDeckFace.
    return std::all_of(m_deck.begin(), m_deck.end(), [](int hero) { return hero < 1; });
}

int DeckRoom::powerOf(int place) const {
    const int hero = m_deck[static_cast<size_t>(place)];
    return hero < 1 ? 0 : CMercenaryDataManager::getBattlePower(hero);
}

// --- Those whom he can take

void DeckRoom::setMyMercList() {
    m_list =
        fillList({.cell = UIArenaWaitRoomDP::kCell, .visible = 5, .at = {13, 30.5f}, .extra = 52, .horizontal = true},
                 candidates(m_order), [this](const sMERCENARY* hero) {
                     UIArenaWaitRoomDP* cell = makeCell(hero->localIndex);
                     cell->setCommand({this, &DeckRoom::onBtnDP});
                     return cell;
                 });
    m_nobody->setVisible(m_list->getItemCount() == 0);
}

void DeckRoom::setOrder(int order) {
    m_order = order;
    setMyMercList();
}

// Whoever was chosen last can still be placed when he is tapped once more.
void DeckRoom::onBtnDP(cUICmdTarget* tapped) {
    auto* cell = dynamic_cast<UIArenaWaitRoomDP*>(tapped);
    // A tap on the marked cell takes its mark away instead of setting it.
    const bool isChosen = cell && !cell->getSelected();
    for (int i = 0; i < m_list->getItemCount(); ++i)
        if (auto* other = dynamic_cast<UIArenaWaitRoomDP*>(m_list->getItemIdx(i)))
            other->setSelected(isChosen && other == cell);
    if (isChosen) m_selectedMerc = cell->hero();
    showGuideArrows(isChosen);
}

// --- His deck

void DeckRoom::onBtnMySlot(int place) {
    // Without a chosen hero the place receives kNobody, which is how it is freed. With 7 chosen, a
    // tap on place 1 turns {5, 8, -1, -1} into {5, 7, -1, -1}; a second tap there makes it {5, -1,
    // -1, -1}.
    m_deck[static_cast<size_t>(place)] = std::exchange(m_selectedMerc, kNobody);
    resetDeckFace(place);
    showGuideArrows(false);
    // The derived class can look at deck() in candidates, so the list is asked for again after
    // each change.
    setMyMercList();
    setBattlePoint();
}

void DeckRoom::resetDeckFace(int place) {
    const auto i = static_cast<size_t>(place);
    // The old face goes first, and its slot is left null in case the place stays empty.
    if (m_faces[i]) std::exchange(m_faces[i], nullptr)->removeFromParent();
    const sMERCENARY* hero =
        m_deck[i] < 1 ? nullptr : CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_deck[i]);
    if (!hero || !m_places[i]) return;
    auto* face = make<FighterFace>(FighterFace::Words{.name = hero->nickname,
                                                      .level = hero->level,
                                                      .power = powerOf(place),
                                                      .isFavoured = isFavoured(*hero),
                                                      .hasSkills = true});
    face->show(*hero, true);
    m_faces[i] = put(face, m_places[i].get(), part(0.5, 0.5));
}

void DeckRoom::showGuideArrows(bool show) {
    for (const auto& arrow : m_arrows)
        if (arrow) arrow->setVisible(show);
}

// In their own screen, which opens over the room: some have gone for good, others were lent.
void DeckRoom::heroesChanged() {
    const auto isGone = [this](int hero) {
        const sMERCENARY* one = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(hero);
        // A free place is not gone, hence the check for hero > 0. A hero is gone when he is no
        // longer among the player's own or mayGo refuses him.
        return hero > 0 && (!one || !mayGo(*one));
    };
    for (int& hero : m_deck)
        if (isGone(hero)) hero = kNobody;
    // He may have been chosen before the other screen opened; the next tap on a place would still
    // put him there.
    if (isGone(m_selectedMerc)) {
        m_selectedMerc = kNobody;
        showGuideArrows(false);
    }
    // Those who stay are drawn again too, since their level or strength may be different now.
    for (int place = 0; place < kPlaces; ++place) resetDeckFace(place);
    setMyMercList();
    setBattlePoint();
}
