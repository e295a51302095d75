// A piece of gear, or the place for one: with its rank as the rim, who can wear it, its enchant, and whether it is
// locked.
//
//     put(make<MercenaryEquipmentCell>(piece), this, part(0.5, 0.5));
//     make<GearCell>(piece, {this, &EquipmentListLayer::show})                 // in a list
#pragma once

#include "core/Engine.h"
#include "data/mercenary/EquipmentData.h"
#include "engine/Node.h"
#include "ui/lists/cUIScrollitem.h"

class MercenaryEquipmentCell : public Node {
public:
    static constexpr float kSize = 61;

    explicit MercenaryEquipmentCell(const _UserEquipmentData& piece);
    // A hero's place for a kind of gear, with what he wears there; `job` tells with which weapon it is hinted at.
    MercenaryEquipmentCell(const _PartEquipmentData& part, int job, bool isLocked);

    static void addPiece(Node* place, const _UserEquipmentData& piece);  // without the lock
};

class GearCell : public cUIScrollitem {
public:
    using Chosen = Callback<GearCell*>;

    explicit GearCell(Chosen chosen = {}) : GearCell(_UserEquipmentData{}, std::move(chosen)) {}  // an empty place
    GearCell(const _UserEquipmentData& piece, Chosen chosen, bool isMarked = false);
    const _UserEquipmentData& piece() const { return m_piece; }
    void mark(bool on);

    void loadSprite() override;
    void removeSprites() override { removeChildren(); }
    bool touchEndedWithLocation(Point at) override;

private:
    const _UserEquipmentData m_piece;
    const Chosen m_chosen;
    bool m_isMarked;
};
