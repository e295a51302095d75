// The running quest of a line: what is to be done for it, and its reward. The quest book opens it.
#pragma once

#include <array>

#include "ui/UIBasePopup.h"

struct ObjectivePaid;
struct QuestData;
struct QuestObjective;

class GameSceneQuest : public UISwallowPopup {
public:
    explicit GameSceneQuest(int line);
    ~GameSceneQuest() override;
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;

    int line() const { return m_line; }

private:
    struct Row {
        Node *finish = nullptr, *go = nullptr, *done = nullptr, *tip = nullptr;
        Label* progress = nullptr;
    };

    const QuestData* quest() const;
    void objectiveDone(const ObjectivePaid& paid);
    void addButtons(int objective, UIResource* element);
    void showObjective(int objective);
    void showReward();
    void addMentor();

    void onBtnOk();                              // takes the reward
    void openBook();                             // of the story line's episodes
    void finishForCash(int objective);
    void goOrExplain(int objective);

    const int m_line;
    std::array<Row, 2> m_rows;
    Node *m_takeReward = nullptr, *m_noReward = nullptr;
};
