/*
 * Answers questions about single columns of the item table, looking the table up anew at each
 * call. One group of getters goes through column, which reads one found row and tells a missing
 * row from a missing column. The other goes through anyColumn, which searches all rows of the item
 * and has one fallback for both cases.
 */
#include "map/furniture/CFurnitureData.h"

#include "data/cKivoPlistManager.h"

namespace {

// Null has two causes that callers can't tell apart: the table is not loaded, or it has no such
// item.
const QZStrDict* rowOf(int type) {
    const Table* table = CFurnitureData::getData();
    return table ? table->find("ObjectNum", type) : nullptr;
}

// The two fallbacks differ on purpose: getItemSize gives 0 for a row without "Tile", but 1 for an
// item without a row.
int column(int type, const char* name, int withoutColumn, int withoutRow) {
    const QZStrDict* row = rowOf(type);
    return row ? row->number(name, withoutColumn) : withoutRow;
}

// Of the first row of the item that has the column: an item may have several.
int64_t anyColumn(int type, const char* name, int64_t otherwise) {
    // A row that lacks the column is passed over. If the first row of an item has no "Award" and
    // its second has 30, the answer is 30.
    const Table* table = CFurnitureData::getData();
    if (table)
        for (const QZStrDict& row : *table)
            if (const char* text = row.number("ObjectNum") == type ? row.text(name) : nullptr)
                return engine::toInt64(text);
    return otherwise;
}
int anyNumber(int type, const char* name, int otherwise = 0) {
    // Narrows to int, so columns that may hold larger values are read with anyColumn directly.
    return static_cast<int>(anyColumn(type, name, otherwise));
}

}  // namespace

const Table* CFurnitureData::getData() { return cKivoPlistManager::GetInstance()->table("ShopItems.plist"); }

int CFurnitureData::getImgNum(int type) { return column(type, "ImgNum", type, type); }
int CFurnitureData::getItemSize(int type) { return column(type, "Tile", 0, 1); }
int CFurnitureData::getListKind(int type) { return column(type, "Kind", 0, 1); }
int CFurnitureData::getSubKind(int type) { return column(type, "Subkind", 0, 0); }
int CFurnitureData::getAward(int type) { return anyNumber(type, "Award"); }
int CFurnitureData::getDecoPopPoint(int type) { return anyNumber(type, "POP"); }
int64_t CFurnitureData::getRewardTimeForStand(int type) { return anyColumn(type, "Time", 0); }
int64_t CFurnitureData::getRewardValueForStand(int type) { return anyColumn(type, "Award", 0); }
int CFurnitureData::getReverse(int type) { return anyNumber(type, "reverse"); }
int CFurnitureData::getSpin(int type) { return anyNumber(type, "Spin"); }
int CFurnitureData::getAniFrames(int type) { return anyNumber(type, "frame"); }
int CFurnitureData::getAniDelayTime(int type) { return anyNumber(type, "DelayTime"); }
int CFurnitureData::getAniFrameRate(int type) { return anyNumber(type, "FrameTime", 200); }
bool CFurnitureData::getIsGardenFur(int type) { return anyNumber(type, "garden") != 0; }
