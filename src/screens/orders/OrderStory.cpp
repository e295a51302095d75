/*
 * Keeps the corner of an order board that holds a title, a text, a name and a standing figure. The
 * three labels are made once and then shown, hidden and given new text, while the figure is built
 * afresh for each show(). invite() is show() with two fixed texts and no character. Everything is
 * added to the board that is passed in, so this object must not outlive it.
 */
#include "screens/orders/OrderStory.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/CostumeDataManager.h"
#include "map/animation/CkivoCharacter.h"
#include "ui/MadeInCode.h"

namespace {

constexpr Color kDark{43, 25, 16, 255}, kBrown{119, 96, 67, 255}, kBlue{18, 98, 132, 255};
constexpr int kNobody = -1;
constexpr int kZ = 5;  // the board's layout may come after it

}  // namespace

OrderStory::OrderStory(Node& board) : m_board(board) {
    constexpr Point kLeft{0, 0.5f}, kRight{1, 0.5f};
    m_title = addText(&board, "", points(87.5, 253.5),
                      {.size = 13, .color = kDark, .maxWidth = 140, .anchor = kLeft, .z = kZ});
    m_content = addText(
        &board, "", points(86.5, 221),
        {.size = 10, .color = kBrown, .box = {155, 46}, .alignX = engine::AlignX::left, .anchor = kLeft, .z = kZ});
    m_name = addText(&board, "", points(216.5, 190.75),
                     {.size = 9, .color = kBlue, .anchor = kRight, .z = kZ});
    invite();
}

void OrderStory::invite() { show({textOf("SCRIPT_FOURNITURE"), textOf("SCRIPT_FOURNITURE_HELP")}); }

void OrderStory::show(const Words& words) {
    m_title->setVisible(true);
    m_title->setText(words.title);
    m_content->setVisible(true);
    m_content->setText(words.content);
    showFigure(words);
}

// The labels stay for the next show(), but the figure goes: showFigure() builds another when it is
// needed.
void OrderStory::hide() {
    for (Label* label : {m_title.get(), m_content.get(), m_name.get()}) label->setVisible(false);
    if (m_figure) m_figure->removeFromParent();
    m_figure = nullptr;
}

// A negative action stands the other way round.
void OrderStory::showFigure(const Words& words) {
    if (m_figure) m_figure->removeFromParent();
    m_figure = nullptr;
    const DisplayCostumeData* costume = CostumeDataManager::getInstance()->getItemByNpcId(words.character);
    // A character without a costume gets no figure. kNobody is the exception: it has a figure too,
    // under the text SCRIPT_FOURNITURE_MASTER instead of a name.
    if (!costume && words.character != kNobody) return;
    m_name->setVisible(true);
    m_name->setText(costume && words.character != kNobody ? MakeStr("- %s", costume->name)
                                                          : textOf("SCRIPT_FOURNITURE_MASTER"));
    m_figure = make<CkivoCharacter>();
    m_figure->readyToRender(0, -words.animation, false);
    m_figure->setSetClothes(CkivoCharacter::lookOf(words.character, {72, 72, 0, 72, 72, 72, 72, 0}));
    m_figure->setScale(1.7f);
    put(m_figure.get(), &m_board, points(14, 180), {0, 0}, kZ);
}
