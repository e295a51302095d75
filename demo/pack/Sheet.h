// A frame sheet: many small pictures in one file, with a property list that tells where each of them is.
#pragma once

#include <string>
#include <vector>

#include "pack/Canvas.h"

namespace pack {

class Pack;

class Sheet {
public:
    // Several names may share one picture. The names have no ".png".
    template <class Draw>
    void frame(std::vector<std::string> names, int width, int height, const Draw& draw) {
        Canvas picture(width, height);
        draw(picture);
        m_frames.push_back({std::move(names), std::move(picture)});
    }
    // Adds PATH.png and PATH.plist.
    void addTo(Pack& pack, const std::string& path) const;

private:
    struct Frame {
        std::vector<std::string> names;
        Canvas picture;
    };
    std::vector<Frame> m_frames;
};

}  // namespace pack
