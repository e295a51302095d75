// A line of a ranking: the place, a photo, and what is told of the one who has it.
//
//     constexpr RankingRow::Look kLook{.layout = "UI_Resources_Q/Xml/order_popup2_list.xml", .number = {25, 21.5}};
//     fillList(list, players, [](const FournitureRankingData& one) {
//         return new RankingRow(kLook, one.rank, one.memberNo, {{one.name, points(97, 22), {.anchor = {0, 0.5f}}}});
//     });
//
// The layout may have a frame for the photo, medals "rank1" to "rank3", and "own", which is shown on the player's own
// line. Whose medal there is gets no number.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ui/MadeInCode.h"
#include "ui/lists/cUIScrollitem.h"

class RankingRow : public cUIScrollitem {
public:
    struct Look {
        const char* layout;
        const char* photo = "user_img";            // the element of its frame
        int photoSize = 38;
        bool isOfGuilds = false;                   // with emblems in place of photos
        Point number{};                            // the place, from the fourth on
        float numberSize = 13;
        const char* digits = nullptr;              // pictures of them, a file with a %d, in place of a text
        float digitWidth = 16;
    };
    struct Line {
        std::string text;
        Place at;
        TextLook look{};
    };

    // Place 0: he has none yet. Member 0: no photo. Of a guild it is the emblem.
    RankingRow(const Look& look, int place, int64_t member, std::vector<Line> lines);

    void loadSprite() override;
    void removeSprites() override;

protected:
    void createControl(UIResource* r) override;

private:
    void addFace(Node* frame);

    const Look m_look;
    const int m_place;
    const int64_t m_member;
    const std::vector<Line> m_lines;
    bool m_hasMedal = false;
};

Sprite* addEmblem(Node* parent, int emblem, Place place);  // of a guild; null for an unknown one

// A place in pictures: a medal for each of the first three, then digits. `medals` and `digits` are files with a %d.
void addPlaceMark(Node* parent, int place, Point at, const char* medals, const char* digits, float digitWidth = 10);
