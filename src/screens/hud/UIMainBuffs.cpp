// The main HUD's timed bonuses: what the laboratory has found, and the player's VIP time.
#include "core/KivoStringUtils.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "core/cKivoSprite.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "map/FloorView.h"
#include "screens/hud/UIMain.h"
#include "state/items/LaboratoryManager.h"
#include "state/player/PlayerClock.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/MadeInCode.h"

namespace {

// The buttons can't be seen themselves: without a picture they would only keep taps off the guests behind them.
void clear(engine::Button& place) {
    place.removeChildren();
    place.setVisible(false);
}

}  // namespace

// Fills the buttons from the start of the running list, so button i stands for running[i].
// onClickBuffBg counts on that same pairing.
void UIMain::updateBoostBuffIcon() {
    for (const auto& slot : m_btnBuff)
        if (slot) clear(*slot);
    // The slots may now stand for other researches, so the next tap has to write the bubble's text
    // anew.
    m_nSelectedBuff = -1;

    const auto running = LaboratoryManager::getInstance()->getDoingResearchData();
    for (size_t i = 0; i < m_btnBuff.size() && i < running.size(); ++i) {
        const auto* research = LaboratoryManager::getInstance()->getResearchDataByNumber(running[i].number);
        // A research without data leaves a gap, and later ones don't move up into it. Otherwise a
        // tap would show the text of its neighbour.
        if (!research || !m_btnBuff[i]) continue;
        Node* icon = KivoUtility::createDownloadSprite("/Icon_Resources/order", research->thumb, {32, 32}, {0, 0});
        if (!icon) continue;
        const Size slot = m_btnBuff[i]->size();
        addPicture(icon, "UI_Resources_Q/Image_Main/buff", part(0.5, 0.5), {0.5f, 0.5f},
                   -1);  // the button is invisible
        icon->setAnchor({0.5f, 0.5f});
        icon->setPosition(slot.width / 2, slot.height / 2);
        m_btnBuff[i]->add(icon);
        m_btnBuff[i]->setVisible(true);
    }
}

void UIMain::onClickBuffBg(int slot) {
    if (!m_spBuffBubble) return;
    auto* laboratory = LaboratoryManager::getInstance();
    laboratory->checkDoingResearch();  // one may have just ended
    const auto running = laboratory->getDoingResearchData();
    // The list is fetched after the check above and may be shorter than the row of icons. With one
    // research left, a tap on slot 1 ends here.
    if (slot < 0 || slot >= static_cast<int>(std::min(running.size(), m_btnBuff.size()))) return;

    if (slot != m_nSelectedBuff) {
        m_nSelectedBuff = slot;
        m_spBuffBubble->removeChildren();
        constexpr float kTip = 27;  // of the bubble, from its left edge
        const Rect icon = m_btnBuff[static_cast<size_t>(slot)] ? m_btnBuff[static_cast<size_t>(slot)]->box() : Rect();
        // Puts the tip under the middle of the icon: for one at x 100 and 32 wide, 100 + 16 - 27
        // gives 89, and the tip stands at 116.
        m_spBuffBubble->setX(icon.x + icon.width / 2 - kTip);
        const Size size = m_spBuffBubble->size();
        Label* text = addText(m_spBuffBubble, running[slot].disc, part(0.53, 0.5), {.size = 10});
        if (text) KivoStringUtils::autoLineBreakByWidth(running[slot].disc, size.width * 0.9f, text);
        // A bubble still busy with the last slot's text is stopped and hidden, so that the toggle
        // below starts from a closed one. A second tap on the same slot skips this block and just
        // toggles.
        m_spBuffBubble->stopActions();
        m_spBuffBubble->setVisible(false);
    }
    toggleBubble(m_spBuffBubble);
}

namespace {

// Whole days and the hours left over, rounded down: 100000 seconds give "1D:3H", and less than an
// hour gives "0D:0H".
std::string vipTime() {
    const int64_t left = PackageItemDataManager::getInstance()->getVipRemainTime();
    return std::to_string(left / 86400) + "D:" + std::to_string(left / 3600 % 24) + "H";
}

}  // namespace

void UIMain::updateVipIcon() {
    if (!m_btnVip) return;
    clear(*m_btnVip);
    // The label hung on the icon that has just been removed. onClickVipIcon takes null as nothing
    // to show, also when one of the returns below is taken.
    m_lbVipTime = nullptr;
    if (PackageItemDataManager::getInstance()->getVipRemainTime() <= 0) return;

    Sprite* icon = addPicture(m_btnVip, "UI_Resources_Q/Image_Common/btn_vip4.png", part(0.5, 0.5));
    if (!icon) return;
    m_btnVip->setVisible(true);
    m_lbVipTime = addText(icon, vipTime(), points(icon->size().width / 2, -2),
                          {.size = 10, .color = engine::kWhite, .outline = 1, .outlineColor = engine::kBlack,
                           .spacing = -2});
    if (m_lbVipTime) m_lbVipTime->setVisible(false);
}

void UIMain::onClickVipIcon() {
    if (!m_lbVipTime) return;
    // The text dates from the last update of the icon, so it is worked out again at the tap.
    m_lbVipTime->setText(vipTime());
    toggleBubble(m_lbVipTime);
}

// --- The boosts on the tour

namespace {

// Puts two one-hour researches into the shared manager and opens the bubble of the second. Leaving
// the stop empties the running list again, so the boosts don't stay for what comes after.
class Boosts : public Node {
public:
    explicit Boosts(GameScene&) {
        constexpr int64_t kHour = 3600;
        const int64_t now = PlayerClock::sharedData()->get_totalsecond();
        for (const int research : {1, 3}) m_laboratory.addDoingResearchData(research, now, now + kHour, {});
        m_laboratory.checkDoingResearch();
        if (UIMain* main = KivoUtility::getUIMain()) main->onClickBuffBg(1);
    }
    void onExit() override {
        m_laboratory.removeAllDoingResearchData();
        m_laboratory.checkDoingResearch();
        Node::onExit();
    }

private:
    LaboratoryManager& m_laboratory = *LaboratoryManager::getInstance();
};

TourStop stop{"research boosts", viewFloor<Boosts>};

}  // namespace
