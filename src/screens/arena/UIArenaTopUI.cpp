/*
 * Draws the bar above an arena battle, with name, rank, tier, photo and life gauge for each side
 * and the clock between them. The constructor keeps the life it is given as the full gauge, so it
 * must be made after the fighters have their final life. Later showHp moves the gauges and
 * reduceRemainTime counts the seconds down; the stage calls both.
 */
#include "screens/arena/UIArenaTopUI.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "state/KivoUtilityTime.h"
#include "ui/MadeInCode.h"

namespace {

constexpr Size kSize{640, 61};
constexpr const char* kFolder = "UI_Resources_Q/Image_PVP/";
constexpr Color kName{245, 205, 120, 255};

// Where each side has its things; the second one is the right side.
struct Places {
    // Left edges within the bar. The row is picked with isRight as index, so false takes the left
    // side.
    float photo, info, gauge, tier;
} constexpr kPlaces[] = {{23.5f, 79.5f, 83.5f, 86}, {552.5f, 384.5f, 361, 523.5f}};

}  // namespace

UIArenaTopUI::UIArenaTopUI(const Side& left, const Side& right) : m_mostHp{left.hp, right.hp} {
    setSize(kSize);
    addSide(left, false);
    addSide(right, true);
    addPicture(this, std::string(kFolder) + "Field_gauge_pvp", points(259, 22), {0, 0});
    // The text has to agree with kSeconds, because it is not written again until the first second
    // has passed.
    m_timeLabel = addText(this, "05:00", part(0.5, 0.68), {.size = 18, .color = engine::kWhite, .outline = 1});
}

void UIArenaTopUI::addSide(const Side& side, bool isRight) {
    const Places& at = kPlaces[isRight];
    const std::string folder = kFolder;
    Sprite* info = addPicture(this, folder + (isRight ? "pn_info_2" : "pn_info_1"), points(at.info, 3), {0, 0});
    // Texts on the left begin at x, those on the right end there, so long names grow towards the
    // middle on both sides.
    const Point anchor{isRight ? 1.0f : 0.0f, 0.5f};
    const double x = isRight ? 138 : 39;
    addText(info, side.name, points(x, 23.5), {.size = 12, .color = kName, .maxWidth = 110, .anchor = anchor});
    addText(info, side.rank, points(x, 9.75), {.size = 10, .color = engine::kWhite, .anchor = anchor});

    addPicture(this, folder + "Field_gauge2", points(at.gauge, 34), {0, 0});
    if (Sprite* bar = KivoUtility::spriteWithFile(folder + (isRight ? "Field_gauge2_full2" : "Field_gauge2_full1"))) {
        auto& gauge = m_gauges[isRight];
        gauge = make<engine::ProgressTimer>(bar);
        gauge->setMidpoint({isRight ? 0.0f : 1.0f, 0});  // both shrink towards the middle
        gauge->setPercentage(100);
        put(gauge.get(), this, points(isRight ? 367 : 270, 36.5), {isRight ? 0.0f : 1.0f, 0});
    }
    Sprite* frame = addPicture(this, folder + "pn_chracter_b_3", points(at.photo, 0), {0, 0});
    if (side.photo) put(side.photo.get(), frame, part(0.5, 0.5));
    // The pictures count from 1, so tier 0 shows Tier_1.png.
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Image_UI_Collection", MakeStr("Tier_%d.png", side.tier + 1),
                                          {28, 31}, {0, 0}),
        this, points(at.tier, 3), {0, 0}, 1);
}

void UIArenaTopUI::showHp(int left, int right) {
    constexpr float kSeconds = 2;
    const int hp[] = {left, right};
    for (size_t side = 0; side < 2; ++side) {
        // A gauge whose picture was missing is null, and a side that began without life would lead
        // to a division by 0.
        if (!m_gauges[side] || m_mostHp[side] < 1) continue;
        // A new hit may come while the gauge still runs. The old run is stopped and the next one
        // starts from the percentage reached, so nothing jumps. With 500 left of 2000 it runs to
        // 25.
        m_gauges[side]->stopActions();
        m_gauges[side]->run(
            engine::act::gauge(kSeconds, m_gauges[side]->percentage(),
                               static_cast<float>(hp[side]) * 100 / static_cast<float>(m_mostHp[side])));
    }
}

void UIArenaTopUI::reduceRemainTime(float seconds) {
    if ((m_second += seconds) < 1) return;
    // The rest is carried over: 0.6 and then 0.5 make 1.1, one second is taken off and 0.1 stays
    // for the next call. The clock stops at 0.
    m_second -= 1;
    m_secondsLeft = std::max(m_secondsLeft - 1, 0);
    m_timeLabel->setText(KivoUtility::shortClockText(m_secondsLeft));
}
