/*
 * Keeps each icon in two places: in the list of its direction, which holds a reference and answers
 * questions about position, and on that direction's layer, which does the sliding. onFloor() makes
 * a layer at first use and puts it on the game scene whenever it has no parent, so icons and moves
 * reach layers through column(). Inserting and deleting change list and layer together, while
 * initList() empties only the lists and initLayerChild() only the layers.
 */
#include "ui/MainIconManager.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/KivoUtilityScene.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "state/player/PlayerClock.h"
#include "state/quests/QuestBook.h"

namespace {

constexpr int kZ = 4;  // over the map, under the HUD layer
constexpr float kHopHeight = 30, kHopSeconds = 0.35f, kHopLater = 0.028f;

Point placeOf(const std::vector<Ptr<Node>>& icons, const Node* icon) {
    const auto found = std::find(icons.begin(), icons.end(), icon);
    return found == icons.end() ? Point{} : (*found)->position();
}

}  // namespace

void MainIconManager::forget() {
    initList();
    for (auto& layer : m_layers) {
        if (layer) layer->removeFromParent();
        layer = nullptr;
    }
    if (m_menu) m_menu->removeFromParent();
    m_menu = nullptr;
    // Back to the starting state, so that the next moveLayer(true) is not skipped as a repeat.
    m_isHidden = true;
}

Layer* MainIconManager::onFloor(Ptr<Layer>& layer, bool visible) {
    if (!layer) {
        layer = make<Layer>();
        layer->setAnchor({0, 0});
        // Applies to a new layer only; one that exists keeps its visibility when it is put on the
        // scene again.
        layer->setVisible(visible);
    }
    if (!layer->parent()) KivoUtility::addToGameScene(layer, kZ, Node::kNoTag);
    return layer;
}

void MainIconManager::initList() {
    for (auto& icons : m_icons) icons.clear();
    m_entries.clear();
}

void MainIconManager::initLayerChild() {
    for (auto& layer : m_layers)
        if (layer) layer->removeChildren();
}

void MainIconManager::insertIcon(Node* icon, int align, int z) {
    if (!icon || align < 0 || align >= kColumns) return;
    m_icons[align].push_back(icon);
    column(align)->add(icon, z < 0 ? icon->z() : z);
}

void MainIconManager::deleteIcon(Node* icon, int align) {
    for (int i = 0; i < kColumns; ++i) {
        if (align != kAll && i != align) continue;
        if (std::find(m_icons[i].begin(), m_icons[i].end(), icon) == m_icons[i].end()) continue;
        // The icon leaves the layer first, while the list still holds a reference to it.
        column(i)->remove(icon, false);
        std::erase(m_icons[i], icon);
        return;
    }
}

void MainIconManager::insertMenu(Node* entry, bool jumps) {
    if (!entry) return;
    m_entries.push_back({entry, jumps});
    onFloor(m_menu, false)->add(entry);
}

void MainIconManager::showMenu(bool show) {
    float seconds = kHopSeconds;
    for (const Entry& entry : m_entries) {
        if (!entry.jumps) continue;
        // The entries start together and land in the place they left, each a little later than the
        // one before: after 0.35, 0.378 and 0.406 seconds. Those that don't jump add no delay.
        entry.node->run(engine::act::jumpBy(seconds, {}, kHopHeight, 1));
        seconds += kHopLater;
    }
    if (m_menu) m_menu->setVisible(show);
}

void MainIconManager::moveLayer(bool show, int align) {
    // A repeated move of all layers is skipped; it would throw them back to their start and slide
    // them again.
    if (align == kAll && m_isHidden == !show) return;
    m_isHidden = !show;

    const float seconds = PlayerClock::uiActionTime();
    for (int i = 0; i < kColumns; ++i) {
        if (align != kAll && i != align) continue;
        Layer* layer = column(i);
        // moveBy is relative, so a move under way is stopped and the layer set to its exact start;
        // otherwise interrupted moves would leave it off its place. Showing starts one distance
        // out and ends at (0, 0), hiding goes the other way.
        layer->stopActions();
        layer->setPosition(show ? getMoveDistance(1, i) : Point{});
        layer->run(engine::act::moveBy(seconds, getMoveDistance(show ? -1 : 1, i)));
    }
    if (align == kAll) QuestBook::getInstance()->MenuQuestVisible(show);
}

Point MainIconManager::getMoveDistance(int sign, int align) const {
    // Each direction is 45 degrees further clockwise from the top. In a window of 480 by 320 with
    // sign 1, top gives (0, 160), topRight about (170, 113) and right (240, 0); sign -1 gives the
    // way back.
    const float angle = static_cast<float>(align) * std::numbers::pi_v<float> / 4;
    const Size window = engine::app().windowSize();
    return {std::sin(angle) * window.width * static_cast<float>(sign) / 2,
            std::cos(angle) * window.height * static_cast<float>(sign) / 2};
}

Point MainIconManager::getIconPos(const Node* icon) const {
    for (const auto& icons : m_icons)
        if (std::find(icons.begin(), icons.end(), icon) != icons.end()) return placeOf(icons, icon);
    return {};
}

Point MainIconManager::getMenuPos(const Node* entry) const {
    for (const Entry& one : m_entries)
        if (one.node == entry) return entry->position();
    return {};
}
