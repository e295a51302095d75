/*
 * Turns a layout file into the nodes of a screen. `load` walks the elements and sends the named
 * ones through `build` to the subclass's `createControl`, which calls the create helpers here;
 * these look the element up by id, make its node and record it in `m_built` through `standsFor`.
 * `element` reads that record, and builds an element out of turn when another needs it earlier.
 * The lookups by id go to `m_layout`, so they find nothing until `load` has succeeded. The rest
 * filters touches, places texts and keeps the money labels of a menu up to date.
 */
#include "ui/UIBase.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "engine/App.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/DisplayUtil.h"
#include "ui/MadeInCode.h"
#include "ui/uiutil.h"

namespace {

constexpr int kLargeTouch = 50;  // points

// The number behind `name` and a line, or -1 when the element is none of the first `count`.
int numberOf(const UIResource& element, const std::string& name, int count) {
    // The whole id must match: with a count of 3, "star_2" gives 2, while "star_3" and "star_02"
    // give -1.
    for (int i = 0; i < count; ++i)
        if (element.id == MakeStr("%s_%d", name, i)) return i;
    return -1;
}

}  // namespace

UIBase::UIBase() {
    setScale(util::diffWindowScale());
    setAnchor({0, 1});
}

// Set `m_hasOneHand` before this call: the handler gets the address of `m_finger` or null here,
// and a later change of the flag does not alter that.
void UIBase::listenToTouches(bool swallow) {
    m_finger = Touch::kNobody;
    setTouchHandler({.began = {this, &UIBase::takesTouch},
                     .moved = {this, &UIBase::onTouchMoved},
                     .ended = {this, &UIBase::onTouchEnded},
                     .cancelled = {this, &UIBase::onTouchCancelled},
                     .swallows = swallow,
                     .finger = m_hasOneHand ? &m_finger : nullptr});
}

bool UIBase::takesTouch(Touch& touch) {
    if (!isShown()) return isLeaving();  // until it has gone, nobody taps by mistake what lies behind it
    // A second finger is taken but kept from `onTouchBegan`: while touch 4 is held, touch 5 gets
    // true and `m_finger` stays 4.
    if (m_hasOneHand && m_finger != Touch::kNobody && m_finger != touch.id) return true;
    // A refused touch must leave `m_finger` as it was, so the finger is noted after the screen has
    // agreed.
    if (!onTouchBegan(touch)) return false;
    m_finger = touch.id;
    return true;
}

bool UIBase::load(const char* name) {
    if (!name || !*name) return false;
    // The path is given without the "EN/" that is put in front here. When the lookup fails,
    // `m_layout` is null from then on, and the record and the size stay as they were.
    m_layout = UIScriptMgr::getInstance()->get(addResourceRoot(name));
    if (!m_layout) return false;
    // Without this a second `load` would skip ids that the first one has built. Nodes already on
    // the screen stay its children. The size is set before the elements are built, so
    // `createControl` can place things by it.
    m_built.clear();
    setSize(m_layout->size());
    for (const auto& element : m_layout->elements()) {
        if (!element->id.empty())
            build(element.get());
        else
            add(uiutil::SpriteKivoWithResource(element.get()));
    }
    return true;
}

bool UIBase::loadFont(const char* name) {
    if (!name || !*name) return false;
    // `element` does not search this layout: a label from it is found by id if `createFont`
    // records it with `standsFor`. The elements do not pass through `build`, so none is made out
    // of turn, and the screen keeps its size.
    m_fontLayout = UIScriptMgr::getInstance()->getFont(addResourceRoot(name));
    if (!m_fontLayout) return false;
    for (const auto& element : m_fontLayout->elements()) {
        if (!element->id.empty())
            createFont(element.get());
        else
            add(uiutil::LabelWithResource(element.get(), m_fontLayout));
    }
    return true;
}

// Runs `createControl` for one element and sees to it that its node is recorded. The empty entry
// goes in before the call, so an element that asks for itself while it is being built gets null
// instead of an endless recursion.
void UIBase::build(UIResource* element) {
    // The first of its name may have been asked for before its turn; further ones of the same name are always built.
    if (element == resource(element->id) && !m_built.try_emplace(element->id).second) return;
    const size_t before = childCount();
    createControl(element);
    // Already filled if `createControl` went through `standsFor`; the search below then does
    // nothing. A later element of the same name replaces the first one's node if it is recorded
    // that way, but not if it merely adds a child.
    Weak<Node>& made = m_built[element->id];
    const auto isAnother = [this](const Node* node) {
        return std::ranges::any_of(m_built, [node](const auto& one) { return one.second.get() == node; });
    };
    // Children added meanwhile may belong to other elements. Say there were 3 children, and a
    // button's turn first built "bg" at index 3 and then added the button at 4: 3 is recorded for
    // "bg" and passed over, so 4 is taken.
    for (size_t i = before; !made && i < childCount(); ++i)
        if (!isAnother(childAt(i))) made = childAt(i);
}

Node* UIBase::element(const std::string& id) {
    // An id that is already recorded may come from a font file or from code, so it is looked up
    // without the log entry that `wanted` makes for a missing one. For an element built before,
    // `build` returns at once.
    if (UIResource* found = m_built.contains(id) ? resource(id) : wanted(id)) build(found);
    const auto made = m_built.find(id);
    // The record holds weak references, so a node that has been destroyed since answers null, like
    // an unknown id.
    return made == m_built.end() ? nullptr : made->second.get();
}

Node* UIBase::elementIfAny(const std::string& id) {
    // The check comes first because `element` would report an unknown id through `wanted`.
    return resource(id) || m_built.contains(id) ? element(id) : nullptr;
}

Sprite* UIBase::createSprite(const char* id, bool visible) {
    // Recording comes before adding, here and in the helpers below, so `build` need not search the
    // children. A sprite made invisible is recorded and added all the same.
    Sprite* sprite = standsFor(id, uiutil::SpriteWithResource(wanted(id)));
    if (!sprite) return nullptr;
    sprite->setVisible(visible);
    add(sprite);
    return sprite;
}

cUIButton* UIBase::createSpriteButton(const char* id, const char* text, int fontSize, Color color, Node* parent,
                                      int z) {
    cUIButton* button = standsFor(id, uiutil::createSpriteButton(wanted(id), text, fontSize, color));
    // On another parent the button is out of reach of the child search in `build`, which looks at
    // the screen's own children; `element` finds it through `standsFor` alone.
    if (button) (parent ? parent : this)->add(button, z);
    return button;
}

cUIButtonAction* UIBase::createSpriteButtonAction(const char* id, const char* text, int fontSize, Color color, int z) {
    cUIButtonAction* button = createSpriteButtonActionNoAddChild(id, text, fontSize, color);
    if (button) add(button, z);
    return button;
}

// The caller has to put the button on a parent: the record made here is weak and does not keep it
// alive.
cUIButtonAction* UIBase::createSpriteButtonActionNoAddChild(const char* id, const char* text, int fontSize,
                                                            Color color) {
    return standsFor(id, uiutil::createSpriteButtonAction(wanted(id), text, fontSize, color));
}

cUIButtonTab* UIBase::createSpriteTabButton(const char* id, const char* text, int fontSize, Color color) {
    cUIButtonTab* tab = standsFor(id, uiutil::CreateSpriteTabButton(wanted(id)));
    if (!tab) return nullptr;
    // `text` is read without a null check, so pass "" for a tab without a caption.
    // `createSpriteTabBGButton` accepts null as well.
    if (*text) tab->setLabelString(text, fontSize, color);
    add(tab);
    return tab;
}

cUIButtonTab* UIBase::createSpriteTabBGButton(const char* iconId, const char* tabId, const char* text, int fontSize,
                                              Color color) {
    cUIButtonTab* tab = standsFor(tabId, uiutil::CreateSpriteTabButton(wanted(iconId), wanted(tabId)));
    if (!tab) return nullptr;
    // The icon gets an entry of its own and is added to the screen beside the tab, not inside it,
    // so hiding or moving one leaves the other.
    cKivoSprite* icon = standsFor(iconId, tab->icon());
    add(tab);
    add(icon);
    if (!text || !*text) return tab;
    // The caption starts 2 past the icon's right edge, at half its height: an icon at (10, 20) of
    // 16 by 12 puts the caption's left middle at (28, 26).
    const Point right = icon->position() + Point{icon->size().width + 2, icon->size().height / 2};
    addText(this, text, {right}, {.size = static_cast<float>(fontSize), .color = color, .anchor = {0, 0.5f}});
    return tab;
}

cUIButtonToggle* UIBase::createToggleButton(bool on, const char* knobId, const char* trackId) {
    cUIButtonToggle* toggle =
        standsFor(trackId, uiutil::CreateSpriteToggleButton(on, wanted(knobId), wanted(trackId)));
    add(toggle);
    return toggle;
}

engine::EditBox* UIBase::createEditBox(const char* id, engine::EditBoxDelegate* delegate, int fontSize, Color color,
                                       int limit, const std::string& placeholder) {
    engine::EditBox* box = standsFor(id, uiutil::CreateEditBox(wanted(id)));
    if (!box) return nullptr;
    box->setFont("Binggrae-Bold.ttf", static_cast<float>(fontSize));
    box->setTextColor(color);
    // The placeholder has the text's colour at an alpha of 145 out of 255, so it looks paler than
    // what is typed.
    box->setPlaceholder(placeholder, {color.r, color.g, color.b, 145});
    // A limit of 0 or less leaves the box's own setting alone.
    if (limit > 0) box->setLimit(limit);
    box->setDelegate(delegate);
    add(box);
    return box;
}

KivoUIButton* UIBase::createLargeTouchButton(const char* id, bool addIt) {
    UIResource* found = wanted(id);
    SpriteResource* sprite = found ? found->toSpriteResource() : nullptr;
    // An element that is not a picture ends here too, as there is no image to make the button
    // from.
    if (!sprite) return nullptr;
    auto* button = standsFor(id, make<KivoUIButton>(addResourceRoot(sprite->image)));
    button->setAnchor({0, 0});
    button->setPosition(sprite->position);
    // The area that reacts is 50 by 50, whatever the size of the picture.
    button->setClickableAreaSize({kLargeTouch, kLargeTouch});
    if (addIt) add(button);
    return button;
}

Label* UIBase::createLabel(const char* id, Node* parent) {
    // The id is looked up in the layout of `load`, not in that of `loadFont`.
    Label* label = standsFor(id, uiutil::LabelWithResource(wanted(id), m_layout));
    if (label) (parent ? parent : this)->add(label);
    return label;
}

Point UIBase::getPositionControl(const std::string& id) const {
    UIResource* found = resource(id);
    // A missing element and one without a picture both give the default point, and nothing is
    // logged; a caller that must tell them from a real place has to check `resource` first.
    return found && found->toSpriteResource() ? found->position : Point();
}

Label* UIBase::createDefaultTTF(const std::string& text, Point at, int fontSize, Color color) {
    return createSpriteChildTTF(this, text, at, fontSize, color);
}

Label* UIBase::createDefaultTTF(const std::string& text, Size box, engine::AlignX align, Point at, int fontSize,
                                Color color) {
    return createSpriteChildTTF(this, text, box, align, at, fontSize, color);
}

Label* UIBase::createSpriteChildTTF(Node* parent, const std::string& text, Point at, int fontSize, Color color) {
    // The font size is added to y before the conversion: a place of (20, 100) with size 10 goes to
    // `halved` as (20, 110).
    return addText(parent, text, halved(at.x, at.y + fontSize), {.size = static_cast<float>(fontSize), .color = color});
}

Label* UIBase::createSpriteChildTTF(Node* parent, const std::string& text, Size box, engine::AlignX align, Point at,
                                    int fontSize, Color color) {
    // Right-aligned boxes shift to the left by their width, the others to the right: with a box
    // 120 wide at x = 300, `halved` gets 180 for right and 420 for left or centre.
    const float width = align == engine::AlignX::right ? -box.width : box.width;
    return addText(parent, text, halved(at.x + width, at.y + fontSize),
                   {.size = static_cast<float>(fontSize), .color = color, .box = box, .alignX = align});
}

Label* UIBase::createTTFWithAbsolutePos(const std::string& text, Point at, int fontSize, Color color, Point anchor) {
    // The place is passed on as it is, without `halved`, so it is in points.
    return addText(this, text, {at}, {.size = static_cast<float>(fontSize), .color = color, .anchor = anchor});
}

void UIBase::setLableTTFLine(const std::string& text, int spacing, Point at, Color color, int fontSize) {
    for (size_t from = 0; from != std::string::npos;) {
        // For "ab\ncd" the first round finds the break at 2 and writes "ab"; the second starts at
        // 3, finds none and writes "cd", since `substr` stops at the end of the text. An empty
        // text, or a break at the very end, still makes an empty label.
        const size_t end = text.find('\n', from);
        createDefaultTTF(text.substr(from, end - from), Size{450, static_cast<float>(fontSize + 2)},
                         engine::AlignX::left, at, fontSize, color);
        // `spacing` is in the same layout pixels as `at`, not in points like the font size.
        at.y -= static_cast<float>(spacing);
        from = end == std::string::npos ? end : end + 1;
    }
}

void UIBase::setVectorSprite(int count, std::vector<Sprite*>& sprites, const std::string& name, UIResource* element,
                             bool fade, Node* parent) {
    if (numberOf(*element, name, count) < 0) return;
    Sprite* sprite = standsFor(element->id, uiutil::SpriteWithResource(element));
    if (!sprite) return;
    // Both ways start unseen, but the caller must bring the sprite back the same way: by its
    // opacity after a fade, by `setVisible` otherwise.
    if (fade)
        sprite->setOpacity(0);
    else
        sprite->setVisible(false);
    (parent ? parent : this)->add(sprite);
    // The vector follows the order of the calls, not the numbers in the ids, and does not own the
    // sprites.
    sprites.push_back(sprite);
}

void UIBase::setVectorButton(int count, std::vector<cUIButtonAction*>& buttons, const std::string& name,
                             KivoSpriteTouch::TapHandler handler, UIResource* element) {
    const int number = numberOf(*element, name, count);
    if (number < 0) return;
    cUIButtonAction* button = createSpriteButtonAction(element->id.c_str());
    if (!button) return;
    button->setTapHandler(std::move(handler));
    button->setVisible(false);
    // The tag keeps the number from the id, since the index in the vector may differ: if "slot_2"
    // comes first, it stands at index 0 with tag 2.
    button->setTag(number);
    buttons.push_back(button);
}

// Reads the size that `load` sets, so call it after that.
void UIBase::setPositionCenter() {
    const Size window = engine::app().windowSize();
    setPosition((window.width - size().width) / 2, (window.height - size().height) / 2);
}

void UIBase::SetImageTrans(int opacity) {
    if (Node* first = childAt(0)) first->setOpacity(opacity);
}

void UIBase::setLargeTouch(cUIButtonAction* button, int size) {
    if (button) button->setMinTouchSize(size);
}

void UIBaseMenu::createLabelGold(Point at) {
    // The label is made once; a second call ignores its new place and refreshes the amount.
    if (!m_goldLabel) m_goldLabel = createDefaultTTF("", {120, 10}, engine::AlignX::right, at, 10, {255, 217, 86, 255});
    setLabelGold();
}

void UIBaseMenu::createLabelCash(Point at) {
    if (!m_cashLabel) m_cashLabel = createDefaultTTF("", {70, 10}, engine::AlignX::right, at, 10, {255, 109, 205, 255});
    setLabelCash();
}

void UIBaseMenu::setLabelGold() {
    // Without a label this does nothing, so `updateTopInfo` also suits a menu that shows just one
    // of the two amounts.
    if (m_goldLabel) m_goldLabel->setText(std::to_string(PlayerMoney::sharedData()->getM_gold()));
}

void UIBaseMenu::setLabelCash() {
    if (m_cashLabel) m_cashLabel->setText(std::to_string(PlayerMoney::sharedData()->getM_cash()));
}

void UIBaseMenu::updateTopInfo() {
    setLabelGold();
    setLabelCash();
}

void UIBaseMenu::BackToGamePlay() { removeFromParent(); }
