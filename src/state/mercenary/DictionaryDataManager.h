// The collectors' book of heroes.
#pragma once

#include <vector>

#include "core/Lasting.h"

struct sMERCENARY;

class DictionaryDataManager : public Lasting<DictionaryDataManager, Until::otherPlayer> {
public:
    void forget() override { m_collected.clear(); }

    void listDictionaryDataClear() { m_collected.clear(); }
    void pushBackData(int no);                             // sMERCENARY::NO of one that he has had
    bool IsGetMerc(int no) const;
    std::vector<const sMERCENARY*> getMercenaryDataListFormUniqueMercByElement(int element) const;
    int getCountCollectMecrByElement(int element) const;

private:
    std::vector<int> m_collected;
};
