// Shows one picture out of a list that screens keep, and a loading mark until it has been downloaded.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"

class cKivoIcon;

class CDownloadObjIcon : public engine::Node {
public:
    // Which picture of the list, where it is downloaded to, and where the node shows it.
    void initObject(int index, const std::string& folder, Point at, Point anchor);
    void setObject(const std::vector<std::string>& pictures);    // an index past the end shows nothing
    Sprite* ObjectIcon() const;                                  // null until there is one

private:
    int m_index = 0;
    std::string m_folder;
    Point m_at, m_pictureAnchor;
    Ptr<cKivoIcon> m_icon;
};
