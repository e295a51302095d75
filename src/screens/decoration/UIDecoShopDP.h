// A card of the decoration shop: a piece of furniture, a floor or a wall to buy, or one that lies in the storage.
#pragma once

#include <vector>

#include "engine/Texture.h"
#include "ui/lists/PopupCell.h"

struct FurnitureData;
struct InvenFurnitureInfo;

class UIDecoShopDP : public PopupCell {
public:
    // One that stands for a whole group shows all of its members in turn, but not where they are listed one by one.
    UIDecoShopDP(UIBasePopup& shop, const FurnitureData& item, bool showsGroup = true);
    UIDecoShopDP(UIBasePopup& shop, const InvenFurnitureInfo& stored);
    void createControl(UIResource* element) override;
    void loadSprite() override;
    void removeSprites() override;

    const FurnitureData& item() const { return m_item; }

private:
    bool isProduction() const;
    bool isReplacementFurniture() const;  // there is only one of its kind, which it replaces
    bool isLocked() const;                // the player's level is too low
    bool isForSale() const;               // here and now
    bool isSold() const;                  // from the storage, for gold

    void addStats(Node& card);
    void addAnimalLimit(Node& card);
    void addSaleBadge();
    void addLock(Node& card);
    void addHarvest(Node& card);
    void addPrice();
    void setDecoPopLabel(Node& card);
    void setGapPointLabel(Node& card, const Label& points);
    void onBtnAction();
    void onSelectDPBoxSell();

    // --- A group's pictures take turns; a key leads to all of them
    void openGroup();
    void initIconForAni();
    void FurnitureRepeatAction();
    void changeInfo();

    // --- What playing there needs and brings (UIDecoShopDPBubble.cpp)
    void setPlayZoneBubble(Node& bubble);
    void togglePlayZoneBubble();

    const FurnitureData& m_item;
    const int m_stored;                   // pieces in the storage; -1: it is in the store
    const bool m_showsGroup;
    Label *m_price = nullptr, *m_points = nullptr;  // children
    std::vector<Ptr<Texture>> m_groupPictures;
    Weak<Sprite> m_groupIcon;
    size_t m_groupNext = 0;
};
