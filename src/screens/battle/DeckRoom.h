// A room where the player makes up a deck of four before a fight: his places on the left, the enemies on the right, and
// below those whom he can take. He taps one of them, then a place; a place that he taps alone becomes free.
#pragma once

#include <array>
#include <vector>

#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/UIBasePopup.h"

class FighterFace;
class UIArenaWaitRoomDP;
class cUICmdTarget;

class DeckRoom : public UISwallowPopup {
public:
    static constexpr int kPlaces = 4, kNobody = -1;

    void createControl(UIResource* r) override;

protected:
    explicit DeckRoom(std::vector<int> deck);                         // sMERCENARY::localIndex
    void show(const char* layout);

    virtual MercenaryList candidates(int order) const = 0;            // CMercenaryDataManager::DeckOrder
    virtual const char* nobodyLeft() const { return "DECK_HAS_EVERYBODY"; }  // said when there are none
    virtual UIArenaWaitRoomDP* makeCell(int hero) = 0;
    virtual bool isFavoured(const sMERCENARY& hero) const { return false; }
    virtual void setBattlePoint() = 0;                                // the deck is another one

    virtual bool mayGo(const sMERCENARY& hero) const { return true; }  // else he leaves the deck

    bool isEmpty() const;
    int powerOf(int place) const;
    void addEnemy(UIResource* place, FighterFace* face);
    const std::vector<int>& deck() const { return m_deck; }

private:
    void setMyMercList();
    void setOrder(int order);
    void onBtnDP(cUICmdTarget* cell);
    void onBtnMySlot(int place);
    void resetDeckFace(int place);
    void showGuideArrows(bool show);
    void heroesChanged();

    std::vector<int> m_deck;
    int m_selectedMerc = kNobody, m_order = 0;
    Ptr<CellList> m_list;
    Ptr<Label> m_nobody;
    std::array<Ptr<Node>, kPlaces> m_places, m_faces, m_arrows;
};
