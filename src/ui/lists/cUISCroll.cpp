/*
 * Turns a thumb's place on its track into a page number and back. While the finger drags, only the
 * thumb and its label follow; on release the thumb snaps to its page, and the owner is called if
 * that page differs from the last one reported. Without a thumb picture nothing moves.
 */
#include "ui/lists/cUISCroll.h"

#include <algorithm>

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "ui/MadeInCode.h"

void cUISCroll::initScroll(Size view, int maxRange, bool wide) {
    const std::string folder = "UI_Resources/Image_Share_Sub/Resources/";
    m_track = addPicture(this, folder + (wide ? "scroll_back" : "scroll_back_s"), points(view.width / 2, 10));
    m_thumb = addPicture(m_track, folder + "scroll", points(0, 0), {0, 0});
    if (!m_thumb) return;
    const Size thumb = m_thumb->size();
    Sprite* bubble = addPicture(m_thumb, folder + "scroll_bubble", points(thumb.width / 2, thumb.height + 5));
    if (bubble)
        m_label =
            addText(bubble, "0", points(bubble->size().width / 2, 13), {.size = 10, .color = {255, 108, 155, 255}});
    m_page = 0;
    setMaxRange(maxRange);
}

// How far the thumb's left edge can go: 80 on a track of 100 with a thumb of 20. Needs both
// pictures, so callers check m_thumb first.
float cUISCroll::travel() const { return m_track->size().width - m_thumb->size().width; }

// The number is that of the last page, so 4 allows 0 to 4. m_reported stays, and a page cut down
// here is reported at the next dropped().
void cUISCroll::setMaxRange(int pages) {
    m_last = std::max(0, pages);
    m_page = std::min(m_page, m_last);
    updateSBPosition();
}

void cUISCroll::setCurrentRange(int page) {
    m_page = m_reported = std::clamp(page, 0, m_last);  // the owner knows of it
    updateSBPosition();
}

void cUISCroll::updateSBPosition() {
    if (!m_thumb) return;
    m_thumb->setX(m_last ? travel() / static_cast<float>(m_last) * static_cast<float>(m_page) : 0);
    if (m_label) m_label->setText(std::to_string(m_page));
}

void cUISCroll::dragged(float by) {
    if (!m_thumb) return;
    const float x = std::clamp(m_thumb->position().x + by, 0.f, travel());
    m_thumb->setX(x);
    // Rounds down: with a travel of 80 and a last page of 4, x = 50 gives 2.5 and so page 2, and
    // dropped() then moves the thumb to 40.
    if (m_last && travel() > 0) m_page = std::min(m_last, static_cast<int>(x / travel() * static_cast<float>(m_last)));
    if (m_label) m_label->setText(std::to_string(m_page));
}

void cUISCroll::dropped() {
    updateSBPosition();
    if (std::exchange(m_reported, m_page) != m_page) onCallFn();
}
