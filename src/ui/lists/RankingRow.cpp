/*
 * Draws one line of a ranking from a layout, then adds what the layout can't know: the place and
 * the lines of text. `loadSprite` runs the layout, `createControl` picks the medal and the photo's
 * frame from it, and `m_hasMedal` carries back whether a number is still needed.
 */
#include "ui/lists/RankingRow.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "state/RWSocialUserData.h"
#include "state/guild/GuildDataManager.h"
#include "ui/UserPhotoManager.h"

RankingRow::RankingRow(const Look& look, int place, int64_t member, std::vector<Line> lines)
    : m_look(look), m_place(place), m_member(member), m_lines(std::move(lines)) {}

void RankingRow::createControl(UIResource* r) {
    if (r->name() == "rank") {
        // Of the medals only the one whose number equals the place is shown: at place 2, "rank2".
        const bool isHis = r->number() == m_place;
        if (createSprite(r->id.c_str(), isHis) && isHis) m_hasMedal = true;
        return;
    }
    // In a ranking of guilds `m_member` is an emblem, so it must not be compared with the player's
    // number.
    const bool isOwn = !m_look.isOfGuilds && m_member == RWSocialUserData::ownMember();
    Sprite* picture = createSprite(r->id.c_str(), r->id != "own" || isOwn);
    if (picture && r->id == m_look.photo) addFace(picture);
}

void RankingRow::addFace(Node* frame) {
    if (m_look.isOfGuilds) {
        Sprite* emblem = addEmblem(frame, static_cast<int>(m_member), part(0.5, 0.54));
        KivoUtility::scaleToWidth(emblem, static_cast<float>(m_look.photoSize));
    } else if (m_member != 0) {
        put(UserPhotoManager::getInstance()->getUserPhoto(m_member, m_look.photoSize, false), frame, part(0.5, 0.5));
    }
}

void RankingRow::loadSprite() {
    // Cleared first, because a cell can be loaded again and `createControl` only ever sets it.
    m_hasMedal = false;
    load(m_look.layout);
    // Place 0 gets a "-" as text, but nothing in digits.
    if (!m_hasMedal && m_look.digits)
        addPlaceMark(this, m_place, m_look.number, nullptr, m_look.digits, m_look.digitWidth);
    else if (!m_hasMedal)
        addText(this, m_place > 0 ? std::to_string(m_place) : "-", points(m_look.number.x, m_look.number.y),
                {.size = m_look.numberSize});
    for (const Line& line : m_lines) addText(this, line.text, line.at, line.look);
}

void RankingRow::removeSprites() { removeChildren(); }

Sprite* addEmblem(Node* parent, int emblem, Place place) {
    const std::string file = GuildDataManager::getInstance()->getEmblemImg(emblem);
    return file.empty() ? nullptr : addPicture(parent, "UI_Resources_Q/Image_Emblem/" + file, place);
}

void addPlaceMark(Node* parent, int place, Point at, const char* medals, const char* digits, float digitWidth) {
    constexpr int kMedals = 3;
    if (place < 1) return;
    if (medals && place <= kMedals) return void(addPicture(parent, MakeStr(medals, place), points(at.x, at.y)));
    const std::string number = std::to_string(place);
    // Centres the number on `at.x`: 123 with digits 10 wide around 25 begins at 15, then 25 and
    // 35.
    float x = at.x - digitWidth * static_cast<float>(number.size() - 1) / 2;
    for (const char digit : number) {
        addPicture(parent, MakeStr(digits, digit - '0'), points(x, at.y));
        x += digitWidth;
    }
}
