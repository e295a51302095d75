/*
 * Keeps at most one bubble open on a page, with m_skill telling whose it is.
 */
#include "screens/growth/SkillBubble.h"

#include <utility>

#include "data/mercenary/MercenarySkillDataManager.h"
#include "engine/Sprite.h"
#include "ui/Shield.h"

void SkillBubble::toggle(Node* page, int id, Place at) {
    // Must be read before close(), which resets m_skill; otherwise a second tap would open the
    // bubble again.
    const bool wasShown = m_skill == id;
    const MercSkill* skill = MercenarySkillDataManager::getInstance()->getSkill(id);
    close();
    if (wasShown || !skill) return;
    m_shown = addPicture(page, "UI_Resources_Q/Image_Manage/awaken_skill", at, {0, 0}, 2);
    if (!m_shown) return;
    // Set only once the picture exists, so isOpen() never reports a bubble that could not be made.
    m_skill = id;
    addText(m_shown, skill->name, part(0.5, 0.74), {.size = 12, .maxWidth = 220});
    addText(m_shown, skill->description, part(0.5, 0.34), {.size = 10, .maxWidth = 220});
    closeByTouch(m_shown, {page, [this] { close(); }});
}

void SkillBubble::close() {
    if (m_shown) m_shown->removeFromParent();
    m_shown = nullptr;
    m_skill = -1;
}
