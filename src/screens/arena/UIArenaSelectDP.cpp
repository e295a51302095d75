/*
 * Draws one row of the opponents' list, for a rival or for another player, and starts the way to
 * the fight. Each constructor fills just one of the two optionals, and the other methods branch on
 * which one it is. createControl builds the row from the layout's elements and, for a rival,
 * starts a countdown. Its ticks go to nextFightTimeCheck, which shows either the fight button or
 * the plate that covers the rest time.
 */
#include "screens/arena/UIArenaSelectDP.h"

#include "commands/arena/KivoSendDataArena.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "screens/arena/UIArenaWaitRoom.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/UserPhotoManager.h"

namespace {

constexpr const char* kLayout = "UI_Resources_Q/Xml/PvP_popup_list.xml";

}  // namespace

UIArenaSelectDP::UIArenaSelectDP(UIBasePopup* popup, const RivalData& rival)
    : PopupCell(popup, kLayout), m_rival(rival) {}
UIArenaSelectDP::UIArenaSelectDP(UIBasePopup* popup, const ArenaMatchUpData& player)
    : PopupCell(popup, kLayout), m_player(player) {}

// Other players are never locked. A rival of level 12 is locked for a player of level 11 and open
// from 12 on.
bool UIArenaSelectDP::isLocked() const {
    return m_rival && m_rival->data->lv > PlayerMoney::sharedData()->getM_level();
}

void UIArenaSelectDP::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg"): showWords(createSprite("bg")); break;
        case hashStr("thumbnail"): addPortrait(createSprite("thumbnail")); break;
        case hashStr("btn_fight"): addFightButton(r); break;
        case hashStr("btn_enable"):               // until he fights again
            m_restPlate = createSprite("btn_enable", false);
            m_restLabel = addText(m_restPlate.get(), "", part(0.5, 0.5), {.size = 11, .maxWidth = 68});
            // A rival rests until challengeTime and gets a running countdown. A player already
            // beaten has no time to count, so a single call with 1, which stands for "still
            // resting", brings up the plate.
            if (m_rival) m_rest.run(this, m_rival->challengeTime, &UIArenaSelectDP::nextFightTimeCheck);
            else if (m_player->battleState == ArenaMatchUpData::kWon) nextFightTimeCheck(1);
            break;
        default: createSprite(r->id.c_str());
    }
}

// The countdown stops first, because its ticks write to the nodes let go here. The pointers are
// cleared before the base class removes the sprites, so that nextFightTimeCheck finds null and not
// an old node.
void UIArenaSelectDP::removeSprites() {
    m_rest.stop();
    m_fightButton = nullptr;
    m_restPlate = nullptr;
    m_restLabel = nullptr;
    PopupCell::removeSprites();
}

void UIArenaSelectDP::showWords(Node* row) {
    const auto* arena = ArenaManager::getInstance();
    const TextLook left{.size = 11, .maxWidth = 130, .anchor = {0, 0.5f}};
    const auto reward = [&](const char* icon, int amount, double x) {
        addPicture(row, icon, points(x, 22));
        addText(row, KivoUtility::getPriceString(amount), points(x + 11, 22), {.size = 11, .anchor = {0, 0.5f}});
    };
    constexpr const char *kMedal = "UI_Resources_Q/Image_PVP/icon_honor",
                         *kCash = "UI_Resources_Q/Image_Common/icon_cash_s";
    if (m_rival) {
        addText(row, MakeStr("Lv.%d", m_rival->data->lv), points(50, 31), left);
        addText(row, m_rival->data->name, points(50, 14), {.size = 13, .maxWidth = 130, .anchor = {0, 0.5f}});
        // The medals stand further left than in a player's row, at 194 instead of 210, to leave
        // room for the gems at 228. The rival's rewards must have at least one entry, since
        // front() needs one; a quantity of 0 shows no gems.
        reward(kMedal, m_rival->data->rewardHonor, 194);
        if (const auto& first = m_rival->data->rewards.front(); first.quantity > 0) reward(kCash, first.quantity, 228);
    } else {
        const int tier = arena->getArenaTierByScore(m_player->score, m_player->ranking);
        addText(row,
                ArenaManager::getArenaRankNameString(tier) + " (" + KivoUtility::getPriceString(m_player->score) + ")",
                points(50, 31), left);
        addText(row, MakeStr("Lv.%d %s", m_player->displayNumber, m_player->nickname.c_str()), points(50, 14),
                {.size = 13, .maxWidth = 130, .anchor = {0, 0.5f}});
        reward(kMedal, arena->getRewardMedalByScore(m_player->score, m_player->ranking), 210);
    }
}

// A rival has the face of the mercenary in his first slot, so slots must not be empty; if no
// record is found for it, the frame stays bare. A player has his own photo, found by member
// number.
void UIArenaSelectDP::addPortrait(Node* frame) {
    constexpr float kSize = 36;
    const sMERCENARY* first =
        m_rival ? CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(m_rival->data->slots.front().npcId)
                : nullptr;
    if (first)
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Mercenary_thumb", first->thumb, {kSize, kSize},
                                              {0.5f, 0.5f}),
            frame, part(0.5, 0.5));
    if (m_player)
        put(UserPhotoManager::getInstance()->getUserPhoto(m_player->memberNumber, static_cast<int>(kSize), true), frame,
            part(0.5, 0.5));
}

void UIArenaSelectDP::addFightButton(UIResource* r) {
    engine::Button* button = addButton(r, {this, &UIArenaSelectDP::onBtnFight});
    m_fightButton = button;
    // A locked button is only grey and names the level needed. It can still be pressed, and
    // onBtnFight turns the press away.
    if (isLocked()) {
        button->setColor({150, 150, 150, 255});
        addText(button, MakeStr("Lv.%d", m_rival->data->lv), part(0.5, 0.55), {.size = 11});
        return;
    }
    addPicture(button, "UI_Resources_Q/Image_PVP/icon_wing", part(0.18, 0.55));
    addText(button, textOf("ARENA_DUAL"), part(0.62, 0.55), {.size = 12, .maxWidth = 44});
}

// The button and the plate are never visible together: the button needs less than 1 second left,
// the plate more than 0. For a rival 3725 seconds read 01:02:05, 125 read 02:05 and 45 read 45. A
// player's row is tested first, so the 1 passed for it never appears as a clock.
void UIArenaSelectDP::nextFightTimeCheck(int64_t left) {
    const int seconds = static_cast<int>(left), hours = seconds / 3600 % 24, minutes = seconds / 60 % 60;
    if (m_fightButton) m_fightButton->setVisible(left < 1);
    if (!m_restLabel) return;
    m_restPlate->setVisible(left > 0);
    if (m_player) m_restLabel->setText(textOf("ARENA_DUAL_DONE"));
    else if (hours > 0) m_restLabel->setText(MakeStr("%02d:%02d:%02d", hours, minutes, seconds % 60));
    else if (minutes > 0) m_restLabel->setText(MakeStr("%02d:%02d", minutes, seconds % 60));
    else m_restLabel->setText(MakeStr("%02d", seconds % 60));
}

// The deck of another player has to be asked for.
void UIArenaSelectDP::onBtnFight() {
    if (isLocked()) return;
    // Nothing closes here. The popup waits for ArenaTargetKnown, and UIArenaSelect::targetKnown
    // then opens the waiting room. A rival's data is at hand, so his room opens at once.
    if (m_player) return KivoSendDataArena::callTargetDeckData(m_player->userId);
    UIArenaWaitRoom::open(m_rival->no);
    popup()->BackToGamePlay();
}
