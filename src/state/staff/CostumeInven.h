// The player's wardrobe: how many of each piece he owns, and how many his clerks wear.
#pragma once

#include <utility>
#include <vector>

#include "core/Lasting.h"

struct CostumeData;

struct InvenCostumeInfo {
    int part = -1, type = -1;
    int owned = 0, worn = 0;
    const CostumeData* costume = nullptr;  // never null

    int qty_inven() const { return owned - worn; }  // that lie in the wardrobe

    std::pair<int, int> key() const { return {part, type}; }
    static InvenCostumeInfo* find(std::pair<int, int> key);
};

class CostumeInven : public Lasting<CostumeInven, Until::otherPlayer> {
public:
    void forget() override { removeAllData(); }

    // What the table of clothes lacks is left out.
    void set(int part, int type, int count);       // none of them is worn
    void add(int part, int type, int count);
    void add(int number, int count);
    void onDP(int part, int type, int count);      // clerks put them on; nothing when fewer lie there
    void offDP(int part, int type, int count);     // and take them off
    void resetAllDPInfo();                         // nobody wears anything
    void removeAllData() { m_entries.clear(); }

    InvenCostumeInfo* getCostume(int part, int type);
    InvenCostumeInfo* getCostume(int number);

    const std::vector<InvenCostumeInfo>& getList() const { return m_entries; }
    std::vector<const InvenCostumeInfo*> getList(int gender) const;
    std::vector<const InvenCostumeInfo*> getListByKind(int part, int gender) const;

private:
    InvenCostumeInfo* entryFor(const CostumeData* piece);  // a new one when there is none yet

    std::vector<InvenCostumeInfo> m_entries;
};
