#include "ui/Shield.h"

#include "ui/MadeInCode.h"

engine::Widget* shield(engine::Node* node, int z) {
    if (!node) return nullptr;
    auto* area = put(make<engine::Widget>(node->size()), node, part(0.5, 0.5), {0.5f, 0.5f}, z);
    area->setTakesTouches(true);
    return area;
}
