/*
 * Shows which members have a box that needs filling, and a ranking of those who help. The
 * constructor sends two requests, and each answer fills its own list, so it doesn't matter which
 * comes first. Both lists look up the member by user id in the guild data and give no row for one
 * who isn't found. From a row the player can visit a friend or ask to add a member as one.
 */
#include "screens/guild/UIGuildHelp.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/guild/KivoSendDataGuild.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "scene/Visit.h"
#include "screens/guild/UIGuild.h"
#include "state/friends/cFriendManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/PopupCell.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kDark{57, 32, 12, 255};
constexpr Point kLeft{0, 0.5f};
constexpr RankingRow::Look kRank{.layout = "UI_Resources_Q/Xml/guild_5 list2.xml",
                                 .photo = "sp_profile",
                                 .photoSize = 30,
                                 .number = {18, 21},
                                 .numberSize = 14};

// A member's box, and the way to his shop, where it can be filled.
class UIGuildHelpDP : public PopupCell {
public:
    // `changed` hears that the member has become a friend.
    UIGuildHelpDP(UIBasePopup* page, const GuildHelpData& request, const GuildUserData& member, Callback<> changed)
        : PopupCell(page, "UI_Resources_Q/Xml/guild_5 list.xml"),
          m_box(*request.helpMission),
          m_member(member),
          m_changed(std::move(changed)) {}

    // At most one of the two buttons appears: visiting is for friends, adding for members who
    // aren't friends yet. The player's own row is kept from offering to add himself.
    void createControl(UIResource* r) override {
        const bool isFriend = cFriendManager::getInstance()->isFriend(m_member.userId);
        if (r->id == "btn_visit") {
            if (isFriend) addButton(r, textOf("GUILDUSERINFOLAYER_VISIT_BTN"), {this, &UIGuildHelpDP::onBtnVisit});
        } else if (r->id == "btn_addfriend") {
            if (!isFriend && !PlayerLogin::sharedData()->isMine(m_member.userId))
                addButton(r, textOf("GUILDUSERINFOLAYER_ADDFRIEND_BTN"),
                          {this,
                           [this] {
                               // The friendship was read when the row was built, so the buttons
                               // change only with new rows. m_changed brings them by fetching the
                               // list again.
                               KivoSendDataSocial::callAddFriend(m_member.memberNo, {popup(), m_changed});
                           }},
                          11);
        } else if (Sprite* made = createSprite(r->id.c_str()); r->id == "sp_profile") {
            put(UserPhotoManager::getInstance()->getUserPhoto(m_member.memberNo, 36, false), made, part(0.5, 0.5));
        } else if (r->id == "sp_bg") {
            addTexts(made);
        }
    }

private:
    void addTexts(Node* row) {
        using Bag = InventoryItemDataManager;
        addText(row, m_member.userName, points(52, 34), {.size = 12, .color = kDark, .maxWidth = 120, .anchor = kLeft});
        // Kind and id together name the item, here for its text and below for its picture.
        addText(row, textOf("UIGUILDHELPDP_ITEM_NAME", Bag::getItemNameString(m_box.kind, m_box.itemId)),
                points(52, 16), {.size = 10, .color = kDark, .maxWidth = 120, .anchor = kLeft});
        put(KivoUtility::createDownloadSprite(Bag::getFileCDNPathByItemType(m_box.kind),
                                              Bag::getFileNameString(m_box.kind, m_box.itemId), {34, 34}, {0.5f, 0.5f}),
            row, points(204, 26));
        addText(row, MakeStr("x%d", m_box.count), points(224, 26), {.size = 12, .color = kDark, .anchor = kLeft});
    }

    void onBtnVisit() {
        // The member is copied into the callback because closing the guild window takes this row
        // with it, and the visit still needs both ids afterwards. A blocked visit ends with a
        // message and leaves the window open.
        KivoSendDataSocial::callFriendBlockCheck(m_member.userId, {this, [member = m_member](bool isBlocked) {
                                                     if (isBlocked) return tell(textOf("POPUP_MENT_BLOCK_VISIT"));
                                                     if (auto* window = findOnFloor<UIGuild>())
                                                         window->BackToGamePlay();
                                                     startVisit(member.memberNo, member.userId);
                                                 }});
    }

    // Box and member are copies, so the row doesn't depend on the manager's lists, which a new
    // request may replace. The constructor dereferences helpMission, so callers must have tested
    // it for null.
    const FournitureSubMissionData m_box;
    const GuildUserData m_member;
    const Callback<> m_changed;
};

}  // namespace

UIGuildHelp::UIGuildHelp() {
    load("UI_Resources_Q/Xml/guild_5.xml");
    ask();
    KivoSendDataGuild::callGuildHelpRanking(id(), {this, &UIGuildHelp::showRanking});
}

// Used when the page opens and again after a member has been added as a friend.
void UIGuildHelp::ask() { KivoSendDataGuild::callGuildHelpList(id(), {this, &UIGuildHelp::setDPList}); }

void UIGuildHelp::setDPList() {
    fillRows("sp_dp", 4.1f, guild().helpRequests, [this](const GuildHelpData& request) -> cUIScrollitem* {
        const GuildUserData* member = guild().getUserData(request.userId);
        // A request without a mission has no box to show, so it gives null just like one from an
        // unknown member.
        return member && request.helpMission ? new UIGuildHelpDP(this, request, *member, {this, &UIGuildHelp::ask})
                                             : nullptr;
    });
}

void UIGuildHelp::showRanking() {
    fillRows("sp_dp_rank", 5, guild().helpRanking(), [](const GuildHelpRankingData& one) -> cUIScrollitem* {
        const GuildUserData* member = guild().getUserData(one.userId);
        // The rank comes from the entry, not from the row's position: if the second of three is no
        // longer found, the rows read 1 and 3.
        if (!member) return nullptr;
        // The order of the two numbers must match the placeholders in the text: the extra count
        // first, then the help count.
        const std::string counts = textOf("UIGUILDHELPRANKINGDP_CNT", KivoUtility::getPriceString(one.extraCount),
                                          KivoUtility::getPriceString(one.helpCount));
        return new RankingRow(
            kRank, one.rank, member->memberNo,
            {{member->userName, points(78, 30), {.size = 12, .color = kDark, .maxWidth = 140, .anchor = kLeft}},
             {counts, points(78, 13), {.size = 10, .color = kDark, .maxWidth = 140, .anchor = kLeft}}});
    });
}
