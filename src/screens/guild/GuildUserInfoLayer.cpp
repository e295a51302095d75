/*
 * Makes one row for a member, an applicant, an event or a message of a guild. The kind picks the
 * layout, and createControl then goes through the elements of that layout, adding texts and just
 * those buttons that suit the record, the player's grade and the state of the vote. Most buttons
 * ask first and then send a command with the guild's id and the record's user or board id. The row
 * keeps its own copy of the record; m_changed is passed on with the answers, so that the owner of
 * the list can react.
 */
#include "screens/guild/GuildUserInfoLayer.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/guild/KivoSendDataGuild.h"
#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Widget.h"
#include "scene/Visit.h"
#include "screens/guild/PopupAuthorityTransfer.h"
#include "screens/guild/UIGuild.h"
#include "state/KivoUtilityTime.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

namespace {

// Indexed by Kind, so both must keep the same order and length: kMember, 0, takes "guild_1 list"
// and kTransfer, 7, takes "guild_3_popup_list".
constexpr const char* kLayouts[] = {"guild_1 list",      "guild_3_list",   "guild_3_list2", "guild_2_popup_list",
                                    "guild_4_list",      "guild_4_1_list", "guild_6_list",  "guild_3_popup_list"};
constexpr Color kDark{57, 32, 12, 255}, kFaded{116, 85, 50, 255}, kBlue{35, 85, 165, 255};
constexpr Point kLeft{0, 0.5f}, kRight{1, 0.5f};

GuildDataManager& guild() { return *GuildDataManager::getInstance(); }
int guildId() { return guild().getMyGuildId(); }

// Takes a moment in seconds and tells how long ago it was, as the difference from the current
// time.
std::string agoText(int64_t second) {
    return textOf("GUILDUSERINFOLAYER_RECENTTIME",
                  KivoUtility::getRemainTimeString(static_cast<int>(KivoUtility::getCurrentTimeSecond() - second)));
}

}  // namespace

GuildUserInfoLayer::GuildUserInfoLayer(UIBasePopup* page, Kind kind, GuildUserData record, Callback<> changed)
    : PopupCell(page, MakeStr("UI_Resources_Q/Xml/%s.xml", kLayouts[kind])),
      m_kind(kind),
      m_record(std::move(record)),
      m_changed(std::move(changed)) {}

void GuildUserInfoLayer::createControl(UIResource* r) {
    using Send = KivoSendDataGuild;
    const bool isMe = PlayerLogin::sharedData()->isMine(m_record.userId);
    const bool isFriend = cFriendManager::getInstance()->isFriend(m_record.userId);
    // The pressed handler may be a method of this class or a lambda; both are bound to this row.
    const auto button = [&](const char* caption, auto pressed) { addButton(r, textOf(caption), {this, pressed}, 10); };
    // The ids are compared by hash, as a switch can't take strings. Two listed ids with the same
    // hash would be duplicate cases and wouldn't compile.
    switch (hashStr(r->id)) {
        case hashStr("sp_bg"): addTexts(createSprite("sp_bg")); break;
        case hashStr("pic_profile"):
            if (Sprite* frame = createSprite("pic_profile")) {  // of applicants only their user id is known
                // Where the member number is 0, the photo is looked up by user id instead.
                const int64_t member = m_record.memberNo != 0 ? m_record.memberNo : m_record.userId;
                put(UserPhotoManager::getInstance()->getUserPhoto(member, m_kind == kJoining ? 30 : 36, false), frame,
                    part(0.5, 0.5));
            }
            break;
        case hashStr("icon_guildmaster"): createSprite(r->id.c_str(), m_record.grade == GuildUserData::kMaster); break;
        case hashStr("btn_left"):
        // Both ids share one method, which decides from the side, the row's grade and the vote
        // what the button does, or that there is none.
        case hashStr("btn_right"): addMasterButton(r, r->id == "btn_left"); break;
        case hashStr("btn_visit"):
            // Visiting and adding as a friend exclude each other: a friend gets the first button,
            // a stranger the second, and the player's own row neither.
            if (!isMe && isFriend) button("GUILDUSERINFOLAYER_VISIT_BTN", &GuildUserInfoLayer::onBtnVisit);
            break;
        case hashStr("btn_addfriend"):
            if (!isMe && !isFriend) button("GUILDUSERINFOLAYER_ADDFRIEND_BTN", &GuildUserInfoLayer::onBtnAddFriend);
            break;
        case hashStr("btn_accept"):
        case hashStr("btn_reject"): {
            // Accepting and rejecting take the same path; this flag picks the texts and is sent to
            // the server as the decision.
            const bool accepts = r->id == "btn_accept";
            button(accepts ? "GUILDUSERINFOLAYER_ACCEPT" : "GUILDUSERINFOLAYER_REJECT", [this, accepts] {
                askAndSend(accepts ? "GUILDUSERINFOLAYER_ACCEPT_CONFIRM" : "GUILDUSERINFOLAYER_REJECT_CONFIRM",
                           {this, [this, accepts] {
                                Send::callGuildJoinCheck(
                                    guildId(), m_record.userId, accepts,
                                    told(accepts ? "GUILDUSERINFOLAYER_ACCEPT_OK" : "GUILDUSERINFOlAYER_REJECT_OK"));
                            }});
            });
            break;
        }
        case hashStr("btn_delete"):
            // A message can be deleted by whoever wrote it, and by a player for whom
            // getIsGuildManager holds.
            if (isMe || guild().getIsGuildManager())
                button("GUILDUSERINFOLAYER_BOARD_DELETE_BTN", [this] {
                    askAndSend("GUILDUSERINFOLAYER_BOARD_DELETE_CONFIRM", {this, [this] {
                                   Send::callGuildBoardDelete(guildId(), m_record.boardId, {popup(), m_changed});
                               }});
                });
            break;
        case hashStr("btn_transfer"):
            // Handing over the guild is a change of status like any other, with this row's member
            // as the new master.
            button("GUILDUSERINFOLAYER_TRANSFER_BTN",
                   [this] { changeStatus("GUILDUSERINFOLAYER_CONFIRM_TRANSFER", Send::kMakeMaster); });
            break;
        default: createSprite(r->id.c_str());
    }
}

// --- What it tells

void GuildUserInfoLayer::addTexts(Node* row) {
    if (!row) return;
    const double width = row->size().width, height = row->size().height;
    const std::string since = agoText(m_record.lastTime);
    // Stays empty for a record without a name, so that no bare brackets appear before the message.
    const std::string name = m_record.userName.empty() ? "" : "[" + m_record.userName + "]";
    switch (m_kind) {
        case kHistory:
        case kEverHistory:
            // Both histories show the same line, but kHistory keeps 80 free for the time at the
            // right edge. In a row 300 wide the message gets 220 there, and 276 in kEverHistory.
            addText(row, name + " " + m_record.message, points(12, height / 2),
                    {.size = 11,
                     .color = kDark,
                     .maxWidth = static_cast<float>(width) - (m_kind == kHistory ? 80 : 24),
                     .anchor = kLeft});
            if (m_kind == kHistory)
                addText(row, since, points(width - 10, height / 2), {.size = 9, .color = kFaded, .anchor = kRight});
            break;
        case kBoard:
            addText(row, m_record.userName, points(54, height - 14), {.size = 11, .color = kDark, .anchor = kLeft});
            addText(row, since, points(width - 12, height - 13), {.size = 9, .color = kFaded, .anchor = kRight});
            addText(row, m_record.message, points(54, height / 2 - 8),
                    {.size = 12, .color = kDark, .maxWidth = static_cast<float>(width) - 190, .anchor = kLeft});
            break;
        case kJoining:
            addText(row, m_record.userName, points(50, height / 2),
                    {.size = 12, .color = kDark, .maxWidth = 66, .anchor = kLeft});
            break;
        // The kinds left over, kMember, kManage, kOtherMember and kTransfer, all show a member.
        default: addMemberTexts(row);
    }
}

void GuildUserInfoLayer::addMemberTexts(Node* row) {
    const double width = row->size().width;
    const bool isMaster = m_record.grade == GuildUserData::kMaster;
    // The grade's number is part of the text's name. A master's grade starts 16 further right than
    // that of others, 68 instead of 52.
    addText(row, textOf(MakeStr("GUILDUSERINFOLAYER_GRADE%d", m_record.grade)), points(isMaster ? 68 : 52, 37),
            {.size = 9, .color = kFaded, .anchor = kLeft});
    addText(row, m_record.userName, points(52, 18), {.size = 13, .color = kDark, .maxWidth = 110, .anchor = kLeft});
    // For members of another guild, grade and name are all that is told.
    if (m_kind == kOtherMember) return;
    const std::string since = agoText(m_record.lastTime);
    addText(row, since, points(width - 10, 42), {.size = 9, .color = kFaded, .anchor = kRight});
    // A negative todayAttend shows nothing about attendance; 1 counts as attended, and 0 or
    // another number as not.
    if (m_kind == kManage && m_record.todayAttend >= 0)
        addText(row,
                textOf(m_record.todayAttend == 1 ? "GUILDUSERINFOLAYER_ATTEND_OK" : "GUILDUSERINFOLAYER_ATTEND_NO"),
                points(120, 37), {.size = 9, .color = m_record.todayAttend == 1 ? kBlue : kFaded, .anchor = kLeft});
}

// --- What the master may do: whether the guild closes all may vote, and the others he raises or sends away.

void GuildUserInfoLayer::addMasterButton(UIResource* r, bool isLeft) {
    using Send = KivoSendDataGuild;
    const bool isVoting = guild().IsVoting(), isMaster = m_record.grade == GuildUserData::kMaster;
    // Only the master gets these buttons, and none once the vote has ended. While it runs, only
    // the row of the master keeps them, so nobody can be raised or sent away in the meantime.
    if (guild().getMyGrade() != GuildUserData::kMaster || guild().IsVoteEnd() || (isVoting && !isMaster)) return;
    const auto button = [&](const char* caption, auto pressed) { addButton(r, textOf(caption), {this, pressed}, 9); };
    // From here on the order of the tests matters, as each return narrows what is left. The
    // master's row offers the state of the vote and its cancelling while one runs, otherwise
    // closing the guild and handing it over, left and right in that order.
    if (isMaster && isVoting && isLeft)
        return button("GUILDUSERINFOLAYER_VOTESTATE_BTN", &GuildUserInfoLayer::onBtnVoteState);
    if (isMaster && isVoting)
        return button("GUILDUSERINFOLAYER_VOTECANCEL_BTN", [this] {
            Send::callGuildVoteCancel(guildId(), {popup(), m_changed});
        });
    if (isMaster && isLeft)
        return button("GUILDUSERINFOLAYER_DISMISSION", [this] {
            // Agreeing here doesn't close the guild at once: it starts the vote on it.
            ask(textOf("UIGUILDUSERLIST_DISMISSION_CONFIRM_01", guild().getMyGuildName()) + "\n" +
                    textOf("UIGUILDUSERLIST_DISMISSION_CONFIRM_02"),
                {this, [this] {
                     Send::callGuildVoteStart(guildId(), {popup(), m_changed});
                 }});
        });
    if (isMaster)
        return button("GUILDUSERINFOLAYER_CHANGE_GUILDMASTER", [this] {
            // With fewer than two members there is nobody to hand the guild to, so the list to
            // choose from isn't opened.
            if (guild().members().size() < 2) return tell(textOf("GUILD_NOBODY_ELSE"));
            openPopup(new PopupAuthorityTransfer(m_changed), {.tag = Tag::question});
        });
    // Rows of the other members: the left button sends away, the right one changes the grade.
    if (isLeft)
        return button("GUILDUSERINFOLAYER_KICK",
                      [this] { changeStatus("GUILDUSERINFOLAYER_KICK_CONFIRM_NOTICE1", Send::kExpel); });
    // One button serves both directions: a manager becomes a plain member, and anybody else a
    // manager. The question has to name the same direction as the status that is sent.
    const bool isManager = m_record.grade == GuildUserData::kManager;
    button("GUILDUSERINFOLAYER_CHANGE_GRADE", [this, isManager] {
        changeStatus(
            isManager ? "GUILDUSERINFOLAYER_CHANGE_CONFIRM_NORMAL" : "GUILDUSERINFOLAYER_CHANGE_CONFIRM_SUBMASTER",
            isManager ? Send::kMakeMember : Send::kMakeManager);
    });
}

void GuildUserInfoLayer::askAndSend(const char* question, Callback<> send) {
    // The record's name is handed to each question, to fill in whom it is about.
    ask(textOf(question, m_record.userName), std::move(send));
}

void GuildUserInfoLayer::changeStatus(const char* question, int status) {
    askAndSend(question, {this, [this, status] {
                   using Send = KivoSendDataGuild;
                   // Only sending somebody away is confirmed by a notice; after other changes the
                   // answer goes straight to m_changed.
                   Send::callGuildMemberStatus(guildId(), m_record.userId, static_cast<Send::Status>(status),
                                               status == Send::kExpel ? told("GUILDUSERINFOLAYER_KICK_COMPLETE")
                                                                      : Callback<int>{popup(), m_changed});
               }});
}

Callback<int> GuildUserInfoLayer::told(const char* notice) const {
    // The callback is bound to the popup, and takes copies of m_changed and of the finished text.
    // Nothing in it reads the row, which may be gone by the time of the answer if the list has
    // been made anew.
    return {popup(), [changed = m_changed, text = textOf(notice, m_record.userName)](int result) {
                if (result == 0) tell(text);
                // Called for a failure too, though the notice appears only for result 0.
                changed();
            }};
}

void GuildUserInfoLayer::onBtnVoteState() {
    // The counts are read from the guild's data when the answer arrives, not when the button is
    // pressed.
    KivoSendDataGuild::callGuildVoteResult(guildId(), {this, [] {
        tell("[ " + guild().getMyGuildName() + " ]\n" + textOf("GUILDUSERINFOLAYER_VOTESTATE_POP_NOTICE") + "\n" +
             textOf("GUILDUSERINFOLAYER_VOTESTATE_POP_YES") + " " + std::to_string(guild().vote.yesCount) + "   " +
             textOf("GUILDUSERINFOLAYER_VOTESTATE_POP_NO") + " " + std::to_string(guild().vote.noCount));
    }});
}

// --- Friends

void GuildUserInfoLayer::onBtnVisit() {
    // The server is asked about a block first, and a blocked player gets a notice instead of the
    // visit.
    KivoSendDataSocial::callFriendBlockCheck(m_record.userId, {this, [this](bool isBlocked) {
                                                 if (isBlocked) return tell(textOf("POPUP_MENT_BLOCK_VISIT"));
                                                 // Both numbers are copied before the guild's window
                                                 // closes, because this row belongs to what is being
                                                 // closed and its record mustn't be read afterwards.
                                                 const auto member = m_record.memberNo;
                                                 const int64_t userId = m_record.userId;
                                                 if (auto* window = findOnFloor<UIGuild>()) window->BackToGamePlay();
                                                 startVisit(member, userId);
                                             }});
}

void GuildUserInfoLayer::onBtnAddFriend() {
    // Goes by member number, unlike the check for a block above, which takes the user id.
    KivoSendDataSocial::callAddFriend(m_record.memberNo, {popup(), m_changed});
}
