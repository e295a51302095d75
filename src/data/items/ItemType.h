// The kinds of items that screens and orders ask for. Each kind of material is one, too; 0 is any but goods.
#pragma once

namespace ItemType {
enum Type {
    kMaterials = 0,
    kOrderedMaterials = 1,
    kGoods = 6,
    kSpecialGoods = 7,
    kFirst = 9,
    kTickets = 10,
    kHidden = 14
};
inline bool isGoods(int type) { return type == kGoods || type == kSpecialGoods; }
}
