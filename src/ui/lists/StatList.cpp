/*
 * Builds rows of name, value and optional change as texts in a scroll view, and makes the words
 * for stat names and differences. Each show() drops the old rows and lays out new ones from the
 * top down, with the column edges chosen once for the whole set.
 */
#include "ui/lists/StatList.h"

#include "core/Format.h"
#include "core/KivoStringUtils.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryStats.h"

StatList::StatList(const StatLook& look) : ScrollView(look.view), m_look(look) {
    setDirection(engine::Direction::vertical);
    setBounces(false);
    setPassesOpacity(true);
    container()->setPassesOpacity(true);
}

void StatList::show(const std::vector<StatLine>& lines) {
    constexpr float kGap = 3;
    constexpr Color kPale{166, 124, 82, 255};
    // A list last filled with no lines counts as new too, and the next show() starts at its top.
    const bool isNew = container()->children().empty();
    // Read before the rows and the content size change; the same distance is added to the new
    // least offset at the end.
    const float scrolled = offset().y - leastOffset().y, width = m_look.view.width;
    container()->removeChildren();
    setContentSize({width, m_look.line * static_cast<float>(lines.size())});
    bool hasOthers = false;
    for (const StatLine& line : lines) hasOthers = hasOthers || !line.other.empty();
    // One row with a change moves the columns of all rows, so they stay aligned: at a width of 122
    // values end at 85.4 and names at 61, without changes at 119 and 94.6.
    const float valueEnd = hasOthers ? width * 0.7f : width - kGap, nameEnd = valueEnd - width * 0.2f;
    // Half a line above the content, as y is the middle of a row: at a height of 30 and lines of
    // 15 it starts at 37.5, and the rows sit at 22.5 and 7.5.
    float y = contentSize().height + m_look.line / 2;
    for (const StatLine& line : lines) {
        y -= m_look.line;
        addText(container(), line.name, points(kGap, y),
                {.size = m_look.size,
                 .color = line.isPale ? kPale : m_look.name,
                 .maxWidth = (line.value.empty() ? width : nameEnd) - 2 * kGap,
                 .anchor = {0, 0.5f}});
        addText(container(), line.value, points(valueEnd, y),
                {.size = m_look.size, .color = m_look.value, .anchor = {1, 0.5f}});
        if (!line.other.empty())
            addText(container(), line.other, points(valueEnd + kGap, y),
                    {.size = m_look.size,
                     .color = line.isWorse ? m_look.worse : m_look.better,
                     .maxWidth = width - valueEnd - 2 * kGap,
                     .anchor = {0, 0.5f}});
    }
    isNew ? toTop() : setOffset({0, leastOffset().y + scrolled});
}

StatList* addStatList(Node* parent, const StatLook& look, Place place) {
    return put(make<StatList>(look), parent, place, {0, 0});
}

std::string statName(int type) {
    if (type == RATE_SEARCH) return textOf("MERCENARY_INFO_03");
    if (type == RATE_BATTLE_POINT) return textOf("MERCENARY_INFO_04");
    return textOf(MakeStr("MERCENARY_STAT_%02d", type - 1));
}

// Zero counts as a gain, "(+0)"; a negative number brings its own minus.
std::string changeText(int64_t difference) {
    return MakeStr(difference < 0 ? "(%s)" : "(+%s)", KivoStringUtils::toCommaString(difference));
}
