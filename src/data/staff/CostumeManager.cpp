/*
 * Loads the clothes from cloth.plist and serves them as single pieces or as lists for the shop and
 * the wardrobe. isListed is the common filter: lookups by id, kind and index and all the lists
 * pass through it, so the standard top and bottom of each gender stay hidden, and
 * getDefaultCostume searches without it to find them. Lists go through sorted, which adds the
 * caller's condition and then orders by sortNumber, a value that complete may have changed. The
 * results are pointers to the table's own rows.
 */
#include "data/staff/CostumeManager.h"

namespace {

using D = CostumeData;

struct Standard {
    int gender, part, type;
};
// Gender, part and type together mark a piece: a top of type 9 is standard for gender 0, but not
// for gender 1.
constexpr Standard kStandard[] = {{0, partTop, 9}, {0, partBottom, 72}, {1, partTop, 81}, {1, partBottom, 45}};

// Neither a row without its place, nor what everybody owns, counts as a piece that can be had.
bool isListed(const D& row) {
    return row.part != -1 && row.type != -1 &&
           std::none_of(std::begin(kStandard), std::end(kStandard), [&](const Standard& s) {
               return s.gender == row.gender && s.part == row.part && s.type == row.type;
           });
}

std::function<void(D&, const char*)> isOne(bool D::*flag) {
    // The returned function holds its own copy of the member pointer, so it can outlive this call.
    // Text that reads as 1 sets the flag; any other number clears it.
    return [flag](D& row, const char* text) { row.*flag = engine::toInt(text) == 1; };
}

}  // namespace

CostumeManager::CostumeManager()
    : TableStore("cloth.plist", {{"No", &D::number},
                                 {"Name", &D::name},
                                 {"kind", &D::part},
                                 {"type", &D::type},
                                 {"gender", &D::gender},
                                 {"buyCash", &D::cash},
                                 {"buyType", &D::costType},
                                 {"buyLevel", &D::buyLevel},
                                 {"sellGold", &D::sellGold},
                                 {"buyGold", &D::gold},
                                 {"fileName", &D::fileName},
                                 {"Default", isOne(&D::isDefault)},
                                 {"Onepiece", isOne(&D::isOnePiece)},
                                 {"SortNum", &D::sortNumber},
                                 {"view", &D::view},
                                 {"pop", &D::popularity}}) {}

CostumeManager* CostumeManager::getInstance() {
    static auto* const instance = new CostumeManager;
    return instance;
}

// Free pieces come first.
void CostumeManager::complete(D& row, const QZStrDict&) const {
    // Both prices must be 0; the default of -1 does not make a piece free.
    if (row.cash == 0 && row.gold == 0) row.sortNumber = 0;
}

const D* CostumeManager::getItemByID(int number) const {
    return findIf([number](const D& row) { return row.number == number && isListed(row); });
}

const D* CostumeManager::getItemByKindType(int part, int type) const {
    // Gender is not compared, so if two pieces share part and type, only one of them is returned.
    return findIf([=](const D& row) { return row.part == part && row.type == type && isListed(row); });
}

const D* CostumeManager::getItemByIndex(int index) const {
    // The index counts within the listed rows before any sorting, so it need not match a place in
    // getList.
    const List listed = findAllIf(isListed);
    return ::at(listed, index);
}

int CostumeManager::getPopularPoint(int part, int type) const {
    const D* piece = getItemByKindType(part, type);
    // Standard clothes add 0 as well, since the lookup passes over them.
    return piece ? piece->popularity : 0;
}

const D* CostumeManager::getDefaultCostume(int gender, int part) const {
    // Any gender but 0 counts as 1, so gender 1 with partTop gives type 81. isListed must not be
    // asked here, since it rejects these very rows.
    for (const Standard& standard : kStandard)
        if (standard.gender == (gender == 0 ? 0 : 1) && standard.part == part)
            return findIf([&](const D& row) {
                return row.gender == standard.gender && row.part == part && row.type == standard.type;
            });
    return nullptr;
}

bool CostumeManager::isContainedKind(const D& piece, int kind) const {
    switch (kind) {
        case costumePart0: return piece.part == 0;
        case costumePart3: return piece.part == 3;
        case costumeTop: {
            // The flag comes from the listed row of this type if there is one, so a piece that
            // carries only its part and type can still be sorted into its tab; otherwise its own
            // flag serves. One-pieces are kept out of this tab and belong to costumeOnePiece.
            const D* known = getItemByKindType(partTop, piece.type);
            return piece.part == partTop && !(known ? known : &piece)->isOnePiece;
        }
        case costumeBottom: return piece.part == partBottom;
        case costumeOnePiece: return piece.isOnePiece;
        case costumePart6: return piece.part == 6;
        case costumeExtras: return piece.part == 2 || piece.part == 12;
        default: return false;
    }
}

template <class Fits>
CostumeManager::List CostumeManager::sorted(Fits fits) const {
    List list = findAllIf([&](const D& row) { return isListed(row) && fits(row); });
    sortBy(list, &D::sortNumber);
    return list;
}

CostumeManager::List CostumeManager::getList() const {
    return sorted([](const D&) { return true; });
}

CostumeManager::List CostumeManager::getList(int gender) const {
    return sorted([=](const D& row) { return row.gender == gender; });
}

CostumeManager::List CostumeManager::getListByKind(int gender, int kind, bool onlyInShop) const {
    return sorted([=, this](const D& row) {
        // A view of -1 hides a piece only when onlyInShop is set; otherwise it is listed too.
        return row.gender == gender && isContainedKind(row, kind) && (!onlyInShop || row.view != -1);
    });
}

CostumeManager::List CostumeManager::getListOwnByKind(int gender, int kind) const {
    return sorted([=, this](const D& row) { return row.gender == gender && isContainedKind(row, kind) && isOwn(row); });
}

CostumeManager::List CostumeManager::getListInvenByKind(int gender, int kind) const {
    return sorted(
        [=, this](const D& row) { return row.gender == gender && isContainedKind(row, kind) && isExiestInven(row); });
}

CostumeManager::List CostumeManager::getListDefaultByKind(int gender, int kind) const {
    return sorted(
        [=, this](const D& row) { return row.gender == gender && isContainedKind(row, kind) && row.isDefault; });
}
