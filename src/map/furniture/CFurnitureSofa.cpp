/*
 * Pushes a two-piece chair out of place and puts it back, with a balloon over it in between. Calls
 * on either piece are handed to the main one, which alone keeps the flag, the balloon and both old
 * directions. messUpChair stores these directions before it turns anything, and arrangeChair
 * restores them.
 */
#include "map/furniture/CFurnitureSofa.h"

#include "core/KivoUtility.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/furniture/ShopFloor.h"

namespace act = engine::act;

namespace {

void addIcon(Sprite& balloon, const char* name, Point part, engine::Action* first, engine::Action* second) {
    // The part is a fraction of the balloon's size: 0.51 of a width of 100 puts the icon's middle
    // at 51.
    const Size size = balloon.size();
    Sprite* icon = KivoUtility::makeSprite(name, "UI_Resources_Q/Image_Legacy/",
                                           {part.x * size.width, part.y * size.height}, {0.5f, 0.5f});
    if (!icon) return;
    icon->run(act::forever(act::sequence({act::sineInOut(first), act::sineInOut(second)})));
    balloon.add(icon);
}

void turn(Furniture& piece, int direction) {
    piece.setDirection(direction);
    piece.rotateByDirectionValue();
}

}  // namespace

CFurnitureSofa* CFurnitureSofa::main() { return dynamic_cast<CFurnitureSofa*>(mainPiece()); }

bool CFurnitureSofa::isMessedUp() const {
    // The partner's own flag is never set, so the answer is read from the main piece; without one
    // the chair counts as tidy.
    const auto* main = dynamic_cast<const CFurnitureSofa*>(mainPiece());
    return main && main->m_isMessedUp;
}

// The main piece turns one step back, its partner one step forward.
void CFurnitureSofa::messUpChair() {
    // The call is passed on once at most, as the main piece finds itself here. With no main chair
    // nothing happens.
    if (CFurnitureSofa* leader = main(); leader != this) return leader ? leader->messUpChair() : void();
    // A second push must stop here, or the turned directions would overwrite the ones to go back
    // to.
    if (m_isMessedUp || !m_sprite) return;
    m_isMessedUp = true;
    m_ownDirection = m_direction;
    // Adding 3 steps back without going below zero: 0 becomes 3, and 2 becomes 1.
    turn(*this, (m_ownDirection + 3) % 4);
    if (Furniture* partner = getLinkedFurniture()) {
        m_partnerDirection = partner->getDirection();
        turn(*partner, (m_partnerDirection + 1) % 4);
    }
    showBalloon();
}

void CFurnitureSofa::arrangeChair() {
    if (CFurnitureSofa* leader = main(); leader != this) return leader ? leader->arrangeChair() : void();
    if (!m_isMessedUp) return;
    m_isMessedUp = false;
    turn(*this, m_ownDirection);
    if (Furniture* partner = getLinkedFurniture()) turn(*partner, m_partnerDirection);
    shopfloor::takeOff(m_balloon);
}

void CFurnitureSofa::showBalloon() {
    m_balloon = KivoUtility::makeSprite("balloon_bg2", "UI_Resources_Q/Image_Care/", {m_sprite->size().width / 2, 62},
                                        {0.5f, 0.5f});
    if (!m_balloon) return;
    // This cancels the scale of the chair's sprite, so that the balloon keeps its size: at 0.5 it
    // is drawn at 2.
    m_balloon->setScale(1 / m_sprite->scale());
    m_sprite->add(m_balloon);
    addIcon(*m_balloon, "icon_chair", {0.51f, 0.54f}, act::scaleTo(0.2f, 1.02f), act::scaleTo(0.4f, 0.95f));
    addIcon(*m_balloon, "icon_rotate", {0.8f, 0.3f}, act::rotateTo(0.2f, -30), act::rotateTo(0.4f, 10));
}
