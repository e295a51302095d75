// A battle in the arena, against a rival of the story or the deck of another player.
//
//     UIArenaStage::open(deck, rival);
//
// The server hears how it has ended; its answer is told as ArenaFightSettled.
#pragma once

#include <array>
#include <vector>

#include "ui/UIBasePopup.h"

class BattleField;
class UIArenaTopUI;
struct ArenaTargetData;
struct MercSkill;
struct _npcRivalData;
struct sMERCENARY;

class UIArenaStage : public UISwallowPopup {
public:
    static constexpr int kOtherPlayer = -1;        // the one whose deck ArenaManager has

    UIArenaStage(const std::vector<int>& deck, int rival);  // sMERCENARY::localIndex; _npcRivalData::no
    ~UIArenaStage() override;
    static UIArenaStage* open(const std::vector<int>& deck, int rival);  // unless one is open; null then

    void createControl(UIResource* element) override;

private:
    void addFighters(const std::vector<int>& deck);
    void addTopBar();
    void tick(float seconds);
    void showPassives();                           // that help at present
    void battleEnded(int end);                     // BattleScreen::End
    void report(bool isWon, bool isAbandoned);
    void onBtnCamera();
    void onBtnX();

    const _npcRivalData* const m_rival;            // or
    const ArenaTargetData* const m_target;
    BattleField* m_field = nullptr;                // children, as is the label
    UIArenaTopUI* m_top = nullptr;
    Label* m_cameraLabel = nullptr;
    std::array<std::vector<const MercSkill*>, 3> m_passives;  // shown, by BattleSide
    std::vector<Ptr<Node>> m_passiveIcons;
    bool m_isPaused = false, m_isOver = false, m_isCameraFixed = false;
};
