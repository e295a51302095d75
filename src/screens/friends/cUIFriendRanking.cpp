/*
 * Ranks the player among friends in a popup with two tabs. Choosing a tab gathers the friends that
 * belong there, adds a record made up for the player, sorts them together, and from that one order
 * come both the place in the player's own panel and the numbers of the rows.
 */
#include "screens/friends/cUIFriendRanking.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/lists/PillTabs.h"
#include "ui/lists/RankingRow.h"

namespace {

// Puts the player into the same shape as a friend, so that one sort and one row class serve both.
// Both name fields get the nickname, since the two tabs read different ones.
tFriendInfo own() {
    const auto& account = *RWSocialUserData::sharedRWSocialUserData();
    const PlayerMoney& player = *PlayerMoney::sharedData();
    tFriendInfo one;
    one.szSocialName = one.szNickName = account.getNickname();
    one.llMemberNo = RWSocialUserData::ownMember();
    one.nLevel = player.getM_level();
    one.llExp = static_cast<int64_t>(player.getM_Exp());
    one.nSex = cFriendManager::getInstance()->ownProfile().isMale;
    return one;
}

class FriendRankingRow : public RankingRow {
public:
    FriendRankingRow(const tFriendInfo& one, const std::string& name, int place, bool isOwn)
        : RankingRow(
              {.layout = "UI_Resources/ranking_list.xml", .photo = "pic_profile", .photoSize = 40, .number = {22, 27}},
              place, one.llMemberNo,
              {{name,
                points(96, 36),
                {.size = 12,
                 .color = isOwn ? Color{15, 96, 98, 255} : Color{140, 72, 30, 255},
                 .maxWidth = 130,
                 .anchor = {0, 0.5f}}},
               {MakeStr("Lv.%d", one.nLevel),
                points(96, 17),
                {.size = 11, .color = {86, 43, 1, 255}, .anchor = {0, 0.5f}}}}),
          m_isOwn(isOwn),
          m_isMale(one.nSex != 0) {}

protected:
    void createControl(UIResource* r) override {
        // Both boxes are made, with a flag that is true for just one: on the player's row for
        // box_myinfo, on others for box_friendinfo. The male and female signs work alike.
        if (r->id == "box_myinfo" || r->id == "box_friendinfo")
            createSprite(r->id.c_str(), m_isOwn == (r->id == "box_myinfo"));
        else if (r->id == "sp_male" || r->id == "sp_female")
            createSprite(r->id.c_str(), m_isMale == (r->id == "sp_male"));
        else RankingRow::createControl(r);
    }

private:
    const bool m_isOwn, m_isMale;
};

}  // namespace

cUIFriendRanking::cUIFriendRanking() {
    load("UI_Resources_brask/Xml/ranking.xml");
    put(make<PillTabs>(*this, std::vector{textOf("FRIENDS_TAB_5"), textOf("FRIENDS_TAB_1")},
                       Callback<int>{this, &cUIFriendRanking::onSelectTab}),
        this, points(40, 268), {0, 0});
    // Fills the first tab; it comes after load, which gives createControl the chance to set
    // m_place.
    onSelectTab(kMessenger);
}

void cUIFriendRanking::createControl(UIResource* r) {
    if (r->id == "btn_close") return void(makeButton(r, {this, [this] { slideOut(tUiMove::toRight); }}, this));
    Sprite* part = createSprite(r->id.c_str());
    if (r->id != "my_info") return;
    const tFriendInfo me = own();
    const TextLook look{.size = 12, .color = {255, 239, 201, 255}, .anchor = {0, 0.5f}};
    m_place = addText(part, "", points(14, 12), look);
    addText(part, MakeStr("Lv.%d  %s", me.nLevel, me.szNickName), points(70, 12), look);
}

void cUIFriendRanking::onSelectTab(int tab) {
    tFriendInfo me = own();
    std::vector<tFriendInfo*> all{&me};
    // The messenger tab takes just those of kind kMessengerPlays; the other takes everybody but
    // the kNpc member, messenger friends included.
    for (const auto& one : cFriendManager::getInstance()->list(FriendList::friends)) {
        const bool isThere =
            tab == kMessenger ? one->nSocialKind == tFriendInfo::kMessengerPlays : one->llMemberNo != tFriendInfo::kNpc;
        if (isThere) all.push_back(one.get());
    }
    KivoUtility::friendRankingSorting(&all);
    // The player is found by the address of me, not by number or name, so the sort must move
    // pointers and not records. Index 0 reads as place 1.
    if (m_place)
        m_place->setText(textOf("SCRIPT_STR_RANKING", std::find(all.begin(), all.end(), &me) - all.begin() + 1));
    int place = 0;
    // The lambda holds me, tab and place by reference, so the rows have to be built before this
    // method returns. They count up from 1 in sorted order, which agrees with m_place.
    fillList({.cell = {292, 57}, .visible = 4, .at = {28, 22}, .lines = 2, .extra = 12}, all,
             [&](const tFriendInfo* one) {
                 return new FriendRankingRow(*one, tab == kMessenger ? one->szSocialName : one->szNickName, ++place,
                                             one == &me);
             });
}

static TourStop stop{"ranking of friends",
                     [] { return openPopup(new cUIFriendRanking, {.tag = Tag::friendRanking, .z = Z::hud}); }};
