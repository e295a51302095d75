// The collectors' book: everybody there is, by taste. Whom the player has never had carries a lock. A page of the
// heroes' screen.
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

class PillTabs;
class UIMercenary;

class UIMercDictionary : public Node {
public:
    explicit UIMercDictionary(UIMercenary& hub);

private:
    void setDpList(int element);

    UIMercenary& m_hub;
    Ptr<PillTabs> m_tastes;
    Ptr<Label> m_count;
};
