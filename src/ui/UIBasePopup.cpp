/*
 * Runs the buttons, tabs and lists of a popup and switches the HUD around its stay on stage.
 * Buttons are registered through the `poll` overloads, and `loopCheckTouched` looks at them in
 * each frame and starts at most one handler, so a handler is free to close the popup or rebuild
 * its contents. `fillList` reuses or replaces the list at a place, and `onTouchEnded` passes taps
 * to the lists. `onEnter` hides the HUD; `onExit` brings it back, depending on `m_restoreHud` and
 * the other popups. `UISwallowPopup` adds the modal touch listener and the shade.
 */
#include "ui/UIBasePopup.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/Press.h"
#include "engine/App.h"
#include "engine/Renderer.h"
#include "engine/TouchDispatcher.h"
#include "engine/Widget.h"
#include "state/player/PlayerNotes.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/lists/SortButton.h"
#include "ui/uiutil.h"

int UIBasePopup::popupCount = 0;

namespace {

// Sets the anchor to the middle without moving the node.
void anchorInTheMiddle(Node& node) {
    // For a node at (10, 20) of 40 by 20 with its anchor in the lower left, the new anchor moves
    // the corner to (-10, 10); adding the difference of (20, 10) gives the position (30, 30) and
    // puts the corner back.
    const Point corner = node.box().corner();
    node.setAnchor({0.5f, 0.5f});
    node.setPosition(node.position() + corner - node.box().corner());
}

}  // namespace

UIBasePopup::UIBasePopup() {
    ++popupCount;
    KIVOLOG("Static Popup Count:%d", popupCount);
    // The method is virtual, so a subclass's override runs here each frame; it has to call the
    // base version, or the buttons stop working.
    every(0, {this, &UIBasePopup::loopCheckTouched});
}

UIBasePopup::~UIBasePopup() {
    --popupCount;
    KIVOLOG("~Static Popup Count:%d", popupCount);
}

void UIBasePopup::BackToGamePlayWithIconControl(bool restoreHud) {
    // Must be stored before the removal, because `onExit` reads it. The popup may be gone after
    // `removeFromParent`, so nothing may follow that call.
    m_restoreHud = restoreHud;
    removeFromParent();
}

void UIBasePopup::slideOut(tUiMove move) {
    // A popup that is already leaving ignores a second call, so its removal is not started twice.
    if (!isLeaving()) KivoUtility::MoveUiAnimation(this, move, {this, &UIBasePopup::BackToGamePlay});
}

cUIButtonAction* UIBasePopup::makeButton(const char* id, KivoSpriteTouch::TapHandler handler, Node* parent) {
    cUIButtonAction* button = createSpriteButtonActionNoAddChild(id);
    if (!button) return nullptr;
    button->setTapHandler(std::move(handler));
    anchorInTheMiddle(*button);
    // With a null parent the caller must add the button before another one is polled, or `poll`
    // drops it as gone.
    if (parent) parent->add(button);
    poll(button);
    return button;
}

cUIButtonAction* UIBasePopup::addButton(UIResource* element, const std::string& caption,
                                        KivoSpriteTouch::TapHandler handler, float fontSize) {
    cUIButtonAction* button = makeButton(element, std::move(handler), this);
    if (button) button->setLabel(addCaption(button, caption, fontSize));
    return button;
}

SortButton* UIBasePopup::addMenu(UIResource* element, const std::vector<std::string>& choices, Callback<int> chosen) {
    constexpr int kAboveTheList = 10;
    auto* menu = engine::make<SortButton>();
    for (int i = 0; const std::string& choice : choices) {
        menu->addButton({this,
                         [this, chosen, i] {
                             // The menu's buttons are not in `m_buttons`, so the check for leaving
                             // in `loopCheckTouched` does not cover them and is repeated here. `i`
                             // is captured by value, which gives each choice its own number.
                             if (!isLeaving()) chosen(i);
                         }},
                        choice);
        ++i;
    }
    menu->setPosition(element->position);
    return menu->show(this, kAboveTheList);
}

cUIButtonAction* UIBasePopup::addPictureButton(Node* parent, const std::string& image, const std::string& caption,
                                               Place place, KivoSpriteTouch::TapHandler handler) {
    cUIButtonAction* button = parent ? cUIButtonAction::createButton(image) : nullptr;
    // Without a parent or a picture nothing is added or polled.
    if (!button || !button->texture()) return nullptr;
    button->setTapHandler(std::move(handler));
    button->setAnchor({0.5f, 0.5f});
    button->setPosition(place.in(*parent));
    parent->add(button);
    button->setLabel(addCaption(button, caption, 13));
    poll(button);
    return button;
}

Sprite* UIBasePopup::makeSprite(UIResource* element, Node* parent) {
    Sprite* sprite = standsFor(element->id, uiutil::SpriteWithResource(element));
    if (!sprite) return nullptr;
    anchorInTheMiddle(*sprite);
    if (parent) parent->add(sprite);
    return sprite;
}

void UIBasePopup::poll(KivoSpriteTouch* button) {
    if (!button) return;
    // A count of 1 means that this vector is the last holder. The sweep comes before the new
    // button is stored, as that one may have no other holder yet.
    std::erase_if(m_buttons, [](const auto& one) { return one->references() == 1; });  // gone with what they stood on
    m_buttons.emplace_back(button);
}

void UIBasePopup::poll(engine::Widget* button, Callback<engine::Widget*> handler) {
    if (!button) return;
    // The click merely sets a flag, and the handler waits for `loopCheckTouched`. Entries stay,
    // and keep their widget alive, until `stopPolling` takes them out.
    m_widgets.push_back({button, std::move(handler)});
    button->onClick({this, &UIBasePopup::clicked});
}

void UIBasePopup::stopPolling(Node* button) {
    std::erase_if(m_buttons, [button](const auto& b) { return b.get() == button; });
    std::erase_if(m_widgets, [button](const auto& w) { return w.widget.get() == button; });
}

void UIBasePopup::clicked(engine::Widget* widget) {
    for (PolledWidget& polled : m_widgets)
        if (polled.widget.get() == widget) polled.clicked = true;
}

void UIBasePopup::loopCheckTouched(float) {
    if (isLeaving()) return;
    // A handler may close the popup or change its buttons: a frame brings one tap, those of two thumbs in their order.
    Ptr<KivoSpriteTouch> first;
    for (const auto& button : m_buttons)
        if (button->isTapped() && (!first || button->isTappedBefore(*first))) first = button;
    // `first` holds a reference of its own, so the button outlives a handler that removes it. Tabs
    // and widgets wait for a later frame.
    if (first) return void(first->isSelected());
    // A copy, because a tab's handler may register further tabs and so change the vector during
    // the loop.
    const auto tabControls = m_tabControls;
    for (UITabControl* tabs : tabControls)
        if (tabs->isSelected()) return;
    for (PolledWidget& polled : m_widgets) {
        if (!polled.clicked) continue;
        // Cleared before the check below, so a click made while an earlier press is still out is
        // dropped, not saved up.
        polled.clicked = false;
        if (!m_widgetPress.expired()) continue;
        const Press::Handler press;
        // Whoever keeps the press, such as a request started by the handler, keeps this weak
        // pointer from expiring. If nobody does, it expires when `press` goes out of scope, and
        // the next click counts.
        m_widgetPress = press.press();
        // The handler may empty `m_widgets` or end the popup, so it runs on copies, and neither
        // `polled` nor a member is touched afterwards.
        const auto handler = polled.handler;
        const auto widget = polled.widget;
        handler(widget);
        return;
    }
}

CellList* UIBasePopup::fillList(const ListLook& look, const std::vector<Ptr<cUIScrollitem>>& cells) {
    Node* page = look.tab ? look.tab : this;
    std::erase_if(m_lists, [](const auto& list) { return !list->parent(); });  // their page has gone
    for (const auto& list : m_lists) {
        if (list->parent() != page || list->position() != look.at) continue;
        // Page and tab are evened out before the comparison, so a mere turn of the page keeps the
        // list. Going from cells of 103 by 80 to 103 by 100 replaces it.
        ListLook same = list->look();
        same.page = look.page;
        same.tab = look.tab;
        if (same != look) {                        // the next page has cells of another size
            list->removeFromParent();
            break;
        }
        // The new cells go in before the turn, so that `turnTo` works with them and not with the
        // old ones.
        list->setItems(cells);
        list->turnTo(look.page);
        return list;
    }
    // After the removal above, the old list is held by `m_lists` alone and is let go here.
    std::erase_if(m_lists, [](const auto& one) { return one->references() == 1; });
    auto* list = make<CellList>(look);
    m_lists.emplace_back(list);
    page->add(list);
    list->setItems(cells);
    return list;
}

void UIBasePopup::onTouchEnded(Touch& touch) {
    if (isLeaving()) return;
    // The copy keeps the lists alive and the loop valid when a tapped cell fills a list again or
    // closes the popup.
    const auto lists = m_lists;
    for (const auto& list : lists)
        if (list->tap(touch)) return;
}

void UIBasePopup::onEnter() {
    UIBase::onEnter();
    KivoUtility::HideMainUI();
}

// It brings the HUD back later.
bool UIBasePopup::isAnotherOpen() const {
    // Counts visible modal popups on the floor that are not leaving and will restore the HUD
    // themselves. If B closes over an open A, the HUD stays hidden until A goes; an A with
    // `m_restoreHud` false does not count, since it would not bring the HUD back.
    const Node* floor = KivoUtility::floorNode();
    return floor && std::ranges::any_of(floor->children(), [this](const Ptr<Node>& one) {
        const auto* popup = dynamic_cast<UISwallowPopup*>(one.get());
        return popup && popup != this && popup->isVisible() && !popup->isLeaving() && popup->m_restoreHud;
    });
}

void UIBasePopup::onExit() {
    if (m_restoreHud && !isAnotherOpen()) {
        if (PlayerNotes::sharedData()->decoPlacement)
            KivoUtility::HideMainUI();
        else
            KivoUtility::ShowMainUI();
    }
    UIBase::onExit();
}

void UISwallowPopup::onEnter() {
    UIBasePopup::onEnter();
    // Ends touches that began below the popup, so a drag does not go on beneath it. It comes
    // before the popup's own listener is added.
    engine::touches().cancelAll();
    KivoUtility::addTouchListener(this, true);
}

void UISwallowPopup::loopCheckTouched(float seconds) {
    constexpr float kSeconds = 0.2f;
    // A full change takes 0.2 seconds: a frame of 0.05 moves the shade by 0.25, up while open and
    // down while leaving. This precedes the base call, whose handlers may remove the popup.
    m_shade = std::clamp(m_shade + (isLeaving() ? -seconds : seconds) / kSeconds, 0.f, 1.f);
    UIBasePopup::loopCheckTouched(seconds);
}

// Drawn over the window, not as a part of the popup, which grows as it pops in.
void UISwallowPopup::visit(engine::Renderer& renderer, const engine::Transform& parent) {
    constexpr float kOpacity = 115;
    // Filled before the popup is drawn, so it lies behind it. At a shade of 0.5 the alpha is 57,
    // cut down from 57.5. Visibility is tested here because the fill does not depend on the
    // popup's own drawing.
    if (m_hasShade && isVisible())
        renderer.fill(Rect({}, engine::app().windowSize()), {}, {57, 32, 12, static_cast<uint8_t>(kOpacity * m_shade)});
    UIBasePopup::visit(renderer, parent);
}
