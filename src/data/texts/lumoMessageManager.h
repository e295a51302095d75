// Ready-made messages to friends. "${user_name}" and "${friend_name}" stand for the two names.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

// Reads lumo_message.plist and gives out the messages of a kind. The "collect_num" column serves
// as the sub-kind. The texts come back as they are in the table, with the placeholders for the two
// names still in them.
struct lumoMessageData {
    int index = -1, number = -1, kind = -1, subKind = -1;
    std::string message;
};

class lumoMessageManager : public TableStore<lumoMessageData> {
public:
    static lumoMessageManager* getInstance() {
        static auto* const instance = new lumoMessageManager;
        return instance;
    }
    // Sub-kind -1 fits any.
    std::vector<const lumoMessageData*> getListByKind(int kind, int subKind) const {
        return findAllIf([=](const lumoMessageData& row) {
            // For example, (2, -1) takes all rows of kind 2, while (2, 5) takes only those that
            // also have sub-kind 5. Without a match the list is empty.
            return row.kind == kind && (subKind == -1 || row.subKind == subKind);
        });
    }

private:
    lumoMessageManager()
        : TableStore("lumo_message.plist", {{"num", &lumoMessageData::number},
                                            {"kind", &lumoMessageData::kind},
                                            {"collect_num", &lumoMessageData::subKind},
                                            {"message", &lumoMessageData::message}}) {}
};
