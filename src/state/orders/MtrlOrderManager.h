// The material shop: what an order brings at each grade, and the boxes in which the player's orders lie.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "core/Lasting.h"
#include "data/recipes/RecipeMtrl.h"

struct MtrlOrderGradeData {
    int grade = -1;
    int quantity = -1, cost = -1;                 // units that an order brings, and its gold
    int cash = -1;                                // to have it at once
    std::string timeView;                         // how long it takes, as the shop shows it
    int limitFame = 100, extendGold = -1;         // to reach the grade, with these materials
    int extendCash = -1;                          // or without them
    Materials materials;
};

struct MtrlOrderBoxExtendData {
    int boxes = -1, cash = -1, gold = -1;         // what it costs to have so many boxes
};

class MtrlOrderGradeDataManager {
public:
    static MtrlOrderGradeDataManager* getInstance();

    const MtrlOrderGradeData* getItemByIndex(int grade) const {
        return m_grades.find(&MtrlOrderGradeData::grade, grade);
    }
    int getNeedMtrlKindCount(int grade) const;
    const MtrlOrderBoxExtendData* getExtendItemByIndex(int boxes) const {
        return m_boxes.find(&MtrlOrderBoxExtendData::boxes, boxes);
    }

private:
    MtrlOrderGradeDataManager();

    TableStore<MtrlOrderGradeData> m_grades;
    TableStore<MtrlOrderBoxExtendData> m_boxes;
};

struct MtrlOrderData {
    enum { kNone = -1, kReserved = 0 };           // reserved: for an order that is on its way to the server
    int64_t orderId = kNone;
    int gradeIndex = -1, orderMtrlNo = -1, quantity = -1;
    std::string endTimeText{};                    // YYMMDDhhmmss
    int boxIndex = -1;
    bool isOpen = false;
};

// News: a box of the material shop has been filled, or its order has come, or there are others.
struct MaterialOrderChanged {
    enum What { kListed, kOrdered, kDelivered, kBoxOpened, kGradeRisen } what;
    int box = -1, material = -1;
};

class MtrlOrderManager : public Lasting<MtrlOrderManager, Until::otherPlayer> {
public:
    MtrlOrderManager() { removeAllOrderData(); }

    const std::array<MtrlOrderData, 12>& getList() const { return m_boxes; }
    const MtrlOrderData* getItemByOrderID(int64_t order) const;
    void setOrder(const MtrlOrderData& order);    // into its box
    void removeOrderByOrderID(int64_t order, int box);
    int getEmptyBoxIndex();                       // reserves it; -1: none is free
    void cancelPrevOrder(int box);                // which was only reserved
    void setOpenNewSlot(int box);
    void removeAllOrderData();                    // as many boxes are open as the player has

    void forget() override { removeAllOrderData(); }

private:
    std::array<MtrlOrderData, 12> m_boxes;
};
