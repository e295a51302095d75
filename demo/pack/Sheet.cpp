/*
 * Packs the pictures of a sheet into one canvas, row by row, and lists where each of them went.
 * The places are worked out first, tallest picture first, because the canvas can be made only once
 * the height of the last row is known. They are stored by frame index, so pasting and listing
 * follow the order in which the frames were added.
 */
#include "pack/Sheet.h"

#include <algorithm>
#include <numeric>
#include <sstream>

#include "pack/Pack.h"

namespace pack {

void Sheet::addTo(Pack& pack, const std::string& path) const {
    constexpr int width = 1024, gap = 2;  // a gap keeps neighbours from shining through when a frame is scaled
    std::vector<size_t> order(m_frames.size());
    std::iota(order.begin(), order.end(), 0);
    std::stable_sort(order.begin(), order.end(), [this](size_t one, size_t other) {
        return m_frames[one].picture.height() > m_frames[other].picture.height();
    });

    struct Place {
        int x, y;
    };
    std::vector<Place> places(m_frames.size());
    int x = 0, y = 0, row = 0;
    for (const size_t i : order) {
        const Canvas& picture = m_frames[i].picture;
        // With pictures of 600x50 and 500x40, x is 602 after the first; 602 + 500 is more than
        // 1024, so the second starts a row at y = 50 + 2 = 52, and the sheet becomes 92 high.
        if (x + picture.width() > width) {
            x = 0;
            y += row + gap;
            row = 0;
        }
        places[i] = {x, y};
        x += picture.width() + gap;
        row = std::max(row, picture.height());
    }

    Canvas sheet(width, y + row);
    std::ostringstream list;
    list << "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n<key>frames</key>\n<dict>\n";
    for (size_t i = 0; i < m_frames.size(); ++i) {
        const Canvas& picture = m_frames[i].picture;
        sheet.paste(picture, places[i].x, places[i].y);
        for (const std::string& name : m_frames[i].names)
            list << "<key>" << escapeXml(name) << ".png</key><dict><key>x</key><integer>" << places[i].x
                 << "</integer><key>y</key><integer>" << places[i].y << "</integer><key>w</key><integer>"
                 << picture.width() << "</integer><key>h</key><integer>" << picture.height() << "</integer></dict>\n";
    }
    list << "</dict>\n</dict>\n</plist>\n";
    pack.add(path + ".png", sheet);
    pack.add(path + ".plist", list.str());
}

}  // namespace pack
