// The table that leads from the game's action numbers to the animation records.
#pragma once

#include <vector>

class CanimationId {
public:
    static CanimationId* sharedCanimationId();

    // Reads the table once its file is there; does nothing when it is loaded.
    void loadJson();

    // The animation record of an action; 0 for an unknown one.
    int getId(int action, int ignored = 0) const;
    // The table's last value, which also numbers the last split layer file; 0 for an empty table.
    int getAnimationTotalCount() const { return m_ids.empty() ? 0 : m_ids.back(); }

private:
    std::vector<int> m_ids;
};
