/*
 * Joins the number lists of animationId.json into one row of animation records, in which an
 * action's number is its position.
 */
#include "data/effects/CanimationId.h"

#include "core/Json.h"
#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "engine/Files.h"
#include "engine/Log.h"

CanimationId* CanimationId::sharedCanimationId() {
    static auto* const instance = new CanimationId;
    return instance;
}

void CanimationId::loadJson() {
    // A read that gave no numbers leaves the list empty, so the next call tries again.
    if (!m_ids.empty()) return;
    const bool downloaded = CommonDataManager::getInstance()->getSplitKivoData();
    const engine::Value file =
        parseJson(engine::files::read(KivoUtility::getRootPath(downloaded) + "/Kivodata/animationId.json"));
    for (const engine::Value& text : file["ani_id"].list()) {
        // Written as "[ 0,1,2]"; a comma at the very end adds nothing.
        std::string_view numbers = text.view();
        // Too short to hold a number, and size() - 3 would wrap around below.
        if (numbers.size() < 3) continue;
        // Cuts two characters in front and one behind: "[ 0,1,2]" becomes "0,1,2".
        numbers = numbers.substr(2, numbers.size() - 3);
        while (!numbers.empty()) {
            const size_t comma = numbers.find(',');
            m_ids.push_back(engine::toInt(numbers.substr(0, comma)));
            numbers.remove_prefix(comma == numbers.npos ? numbers.size() : comma + 1);
        }
    }
}

// Positions run on across the lists: after a first list of three numbers, action 3 is the first of
// the second.
int CanimationId::getId(int action, int) const {
    if (const int* id = at(m_ids, action)) return *id;
    engine::log("CanimationId getId Exception index : " + std::to_string(action));
    return 0;
}
