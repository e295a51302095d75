// The ring around the piece or tile that is being placed, with its buttons: cancel, done, turn, and either put away or
// lay on the whole floor. A drag that begins inside it moves what it surrounds.
#pragma once

#include <utility>
#include <vector>

#include "engine/Node.h"

namespace engine {
class Button;
}
class GameSceneDeco;

class CursorCircle : public engine::Node {
public:
    enum Kind { kPiece = 0, kTile = 1 };

    CursorCircle(GameSceneDeco& deco, Kind kind, int objectId, bool canKeep);

    Kind kind() const { return m_kind; }
    bool isTouchBeganInCircle(engine::Point at);
    bool getM_isTouchedInCircle() const { return m_isTouchedInCircle; }
    void enableBtnDone(bool on);
    engine::Node* doneButton() const;
    void hideCursor() { setVisible(false); }
    void showCursor() { setVisible(true); }
    void update(float seconds) override;       // follows what it surrounds

private:
    enum Button { kCancel, kDone, kTurn, kKeep, kWholeFloor };
    void addButton(Button which, float degrees);
    void tapped(Button which);
    void setCursorPosition();
    void placeButtons();

    GameSceneDeco& m_deco;                     // holds the ring
    const Kind m_kind;
    const int m_objectId;
    bool m_isTouchedInCircle = false;
    std::vector<std::pair<engine::Ptr<engine::Button>, engine::Point>> m_buttons;  // and their places around the middle
    engine::Ptr<engine::Button> m_done;
};
