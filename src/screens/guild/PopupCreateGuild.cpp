/*
 * Collects what a new guild needs and sends it to the server once the player has confirmed the
 * price. The name goes through a server check first: only a free one lands in m_checkedName, and
 * found() goes on only while the box still holds exactly that name. Emblem and permission are
 * chosen by buttons that store a number and move a check mark. found() then tests the comment, the
 * choices and the money in that order before it asks.
 */
#include "screens/guild/PopupCreateGuild.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/WordFilter.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "state/guild/GuildDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kDark{57, 32, 12, 255}, kGreen{40, 107, 3, 255}, kRed{192, 0, 0, 255};
constexpr int kNameLetters = 8, kNoticeLetters = 150;

GuildDataManager& guilds() { return *GuildDataManager::getInstance(); }
bool isBad(const std::string& text) { return WordFilter::WordFilter::getInstance()->isContainsBadWord(text); }

}  // namespace

PopupCreateGuild::PopupCreateGuild() {
    m_restoreHud = false;                              // the guild's window is open
    load("UI_Resources_Q/Xml/guild_0_popup1.xml");
    setPositionCenter();
    // The emblem buttons are placed by the element "sp_emblem", so the layout has to be loaded by
    // now.
    initEmblem();
}

void PopupCreateGuild::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("edit_name"):
            createEditBox("edit_name", this, 12, kDark, kNameLetters, textOf("POPUPCREATEGUILD_GUILDNAME_EDIT"));
            break;
        case hashStr("edit_comment"):
            createEditBox("edit_comment", this, 11, kDark, kNoticeLetters, textOf("POPUPCREATEGUILD_COMMENT_EDIT"));
            break;
        case hashStr("btn_namecheck"):
            addButton(r, textOf("GUILD_CHECK_NAME"), {this, &PopupCreateGuild::onBtnNameCheck}, 11);
            break;
        case hashStr("btn_goldcreate"):
            addCost(makeButton(r, {this, [this] { found(kForGold); }}, this), {Currency::gold, guilds().getPriceGold()},
                    part(0.5, 0.55));
            break;
        case hashStr("btn_cashcreate"):
            addCost(makeButton(r, {this, [this] { found(kForCash); }}, this), {Currency::cash, guilds().getPriceCash()},
                    part(0.5, 0.55));
            break;
        case hashStr("btn_permission"):
            // The permission buttons share this case; number() tells them apart and gives both the
            // caption and the value that is sent.
            addButton(r, textOf(MakeStr("POPUPCREATEGUILD_PERMISSION%d", r->number())),
                      {this,
                       [this, r, permission = r->number()] {
                           m_permission = permission;
                           mark(m_permissionMark, element(r->id));
                       }},
                      11);
            break;
        default: createSprite(r->id.c_str(), r->id != "sp_emblem");
    }
}

// Builds one button per emblem in a row to the right. The first sits on the middle of "sp_emblem",
// the others follow at its width plus 4: with a middle of 60 and a width of 40 they stand at 60,
// 104 and 148.
void PopupCreateGuild::initEmblem() {
    const Node* first = element("sp_emblem");
    if (!first) return;
    float x = first->box().middle().x;
    for (const EmblemData& emblem : guilds().emblems()) {
        Node* button = addPictureButton(this, "UI_Resources_Q/Image_Guild/pn_guild_profile", "",
                                        points(x, first->box().middle().y), {});
        if (!button) return;
        addEmblem(button, emblem.idx, part(0.5, 0.5));
        // The handler is set only after the button exists, because it has to know the button on
        // which the mark goes. It keeps the emblem's own idx, not its place in the row.
        static_cast<cUIButtonAction*>(button)->setTapHandler({this, [this, button, index = emblem.idx] {
                                                                  m_emblem = index;
                                                                  mark(m_emblemMark, button);
                                                              }});
        x += first->size().width + 4;
    }
}

// Moves the check mark of one group to the chosen control. The old mark is removed first, so a
// group never shows two; on the first choice there is none to remove. The reference lets emblem
// and permission share this code while each keeps its own mark.
void PopupCreateGuild::mark(Ptr<Node>& mark, Node* chosen) {
    if (mark) mark->removeFromParent();
    mark = addPicture(chosen, "UI_Resources_Q/Image_Guild/check", part(0.85, 0.8), {0.5f, 0.5f}, 5);
}

// A box that is not there reads as empty text, so callers need no null check of their own.
std::string PopupCreateGuild::text(const char* box) {
    const auto* found = element<engine::EditBox>(box);
    return found ? found->text() : "";
}

void PopupCreateGuild::editChanged(engine::EditBox*, const std::string&) {
    // The verdict belongs to the checked name only. With "Lions" found free, typing "Lions2" hides
    // it, and deleting the 2 shows it again.
    if (m_checkResult) m_checkResult->setVisible(text("edit_name") == m_checkedName);
}

// --- The name

void PopupCreateGuild::onBtnNameCheck() {
    constexpr int kImpossible = 2;
    const std::string name = text("edit_name");
    // An empty or forbidden name is answered here with the code for an impossible one, without
    // asking the server.
    if (name.empty() || isBad(name)) return receiveNickNameCheck(kImpossible);
    KivoSendDataGuild::callCheckGuildName(name, {this, [this, name](int result) {
                                                     constexpr int kFree = 1;
                                                     // The name is kept as it was sent. If the player
                                                     // types on while the answer is under way, the box
                                                     // differs from it and found() asks for a new check.
                                                     if (result == kFree) m_checkedName = name;
                                                     receiveNickNameCheck(result);
                                                 }});
}

// Shows the verdict: 1 is free and green, 0 is taken and red, and any other number gets the third
// text, also in red.
void PopupCreateGuild::receiveNickNameCheck(int result) {
    enum { kTaken, kFree };
    const std::string words = textOf(result == kFree    ? "POPUPCREATEGUILD_GUILDNAME_NOTICE0"
                                     : result == kTaken ? "POPUPCREATEGUILD_GUILDNAME_NOTICE1"
                                                        : "POPUPCREATEGUILD_GUILDNAME_NOTICE2");
    const Node* box = element("edit_name");
    // The label is made at the first verdict and reused for later ones, which only change its text
    // and colour.
    if (!m_checkResult && box)
        m_checkResult =
            addText(this, "", points(box->position().x, box->position().y - 10), {.size = 10, .anchor = {0, 0.5f}});
    if (!m_checkResult) return;
    m_checkResult->setVisible(true);
    m_checkResult->setText(words);
    m_checkResult->setTextColor(result == kFree ? kGreen : kRed);
}

// --- The guild

void PopupCreateGuild::found(Payment payment) {
    // The values are read once here and copied into the callbacks, so the server gets what the
    // question showed, even if the boxes change afterwards.
    const KivoSendDataGuild::Settings wanted{
        .name = text("edit_name"), .emblem = m_emblem, .joinPermission = m_permission, .comment = text("edit_comment")};
    // The test for an empty checked name is needed as well: before any check, an untouched name
    // box would equal it and pass.
    if (m_checkedName.empty() || wanted.name != m_checkedName)
        return tell(textOf("POPUPCREATEGUILD_GUILDNAME_NOTICE3"));
    if (isBad(wanted.comment)) {
        element<engine::EditBox>("edit_comment")->setText("");
        return tell(textOf("UIGUILDBOARD_BADWORD"));
    }
    // Both start at -1, which means that nothing has been chosen yet.
    if (m_emblem < 0 || m_permission < 0) return tell(textOf("POPUPCREATEGUILD_REQUIREINFO"));
    // The same price sources feed the cost shown on the two buttons, so the question repeats the
    // amount the player tapped.
    const Cost cost = payment == kForGold ? Cost{Currency::gold, guilds().getPriceGold()}
                                          : Cost{Currency::cash, guilds().getPriceCash()};
    if (!cost.canPay()) return offerMoney(cost.currency);
    constexpr float kBelowText = -14;
    const std::string question = "[ " + wanted.name + " ]\n" + textOf("POPUPCREATEGUILD_CONFIRM_NOTICE0") + "\n※ " +
                                 textOf("POPUPCREATEGUILD_CONFIRM_NOTICE1");
    // Nothing is sent before the player agrees. After success the popup closes, the message with
    // the new guild's name opens, and the player's guild data is requested.
    ask(question, {this, [this, wanted, payment] {
            KivoSendDataGuild::callCreateGuild(wanted, payment, {this, [this, name = wanted.name] {
                                                                     BackToGamePlay();
                                                                     tell(textOf("POPUPCREATEGUILD_CREATE_SUCCESS",
                                                                                 name));
                                                                     KivoSendDataGuild::callMyGuildInfo({});
                                                                 }});
        }})->setCostBar(cost, kBelowText);
}

static TourStop stop{"guild founding", [] { return openPopup(new PopupCreateGuild, {.tag = Tag::question}); }};
