// A picture that may still be on its way: until it comes, a loading mark turns in its place. It has its size at once,
// and hands colour and opacity on to the picture.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

class cKivoIcon : public engine::Node {
public:
    static constexpr Size kOwnSize{-1, -1};  // as large as the picture

    explicit cKivoIcon(Size size = kOwnSize, Point anchor = {0.5f, 0.5f});

    void showLoading();
    void showPicture(const std::string& path);  // a downloaded file; the loading mark stays when it cannot be read

    // --- The same by hand
    void initLoadingAni(Point at, Point anchor);
    void initIcon(Sprite* picture);             // in place of what was shown; null changes nothing
    void removeIcon();
    Sprite* picture() const { return m_picture; }

private:
    void fit();

    Ptr<Sprite> m_picture;
    Point m_pictureAnchor;
    bool m_hasOwnSize;
};
