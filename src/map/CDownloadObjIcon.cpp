/*
 * Shows one downloaded picture, chosen by index from a list; initObject() must set the index,
 * folder and position before setObject() uses them.
 */
#include "map/CDownloadObjIcon.h"

#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"

void CDownloadObjIcon::initObject(int index, const std::string& folder, Point at, Point anchor) {
    m_index = index;
    m_folder = folder;
    m_at = at;
    m_pictureAnchor = anchor;
}

void CDownloadObjIcon::setObject(const std::vector<std::string>& pictures) {
    constexpr int kZ = 415;
    // The old icon goes first, so an index without a picture leaves nothing shown and ObjectIcon()
    // returns null.
    if (m_icon) m_icon->removeFromParent();
    m_icon = nullptr;
    const std::string* name = at(pictures, m_index);
    if (!name) return;
    m_icon = KivoUtility::createDownloadSprite(m_folder, *name, cKivoIcon::kOwnSize, m_pictureAnchor);
    m_icon->setPosition(m_at);
    add(m_icon, kZ);
}

Sprite* CDownloadObjIcon::ObjectIcon() const { return m_icon ? m_icon->picture() : nullptr; }
