/*
 * Offers heroes to borrow, either from a friend or from Mina, who is marked by the id kMina. The
 * panel gathers the heroes, decides once for the whole list whether a request is still possible,
 * and hands that to each cell. A cell then shows a request button, or a countdown while a loan or
 * request runs. RentalsChanged makes the panel build the list again, so cells don't follow changes
 * themselves.
 */
#include "screens/heroes/CPannelMercenaryRental.h"

#include <algorithm>

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "screens/heroes/HeroCell.h"
#include "state/KivoUtilityTime.h"
#include "state/RWSocialUserData.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/Gauge.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"

using Rental = MercenaryRentalData;

namespace {

MercenaryRentalManager& rentals() { return *MercenaryRentalManager::getInstance(); }

// One hero on offer. Mina's heroes have no rental record here, so their loan is read from the
// manager's npc id and remaining time instead.
class CPannelMercenaryRentalDP : public HeroCell {
public:
    // `isFree`: nobody of the same owner has been asked for yet.
    CPannelMercenaryRentalDP(UIBasePopup* panel, const sMERCENARY& hero, int64_t friendId, bool isFree)
        : HeroCell(panel, &hero), m_friend(friendId), m_isFree(isFree) {}

    void createControl(UIResource* r) override {
        const Rental* asked = rental();
        // Only the states from kAsked to kUsed count as running. An expired rental lies outside
        // and gets neither clock nor frame button, yet it still keeps the request button away.
        const bool runs = asked && asked->state >= Rental::kAsked && asked->state <= Rental::kUsed;
        switch (hashStr(r->id.c_str())) {
            case hashStr("btn_discharge"):
                if (m_isFree && !asked)
                    addButton(r, textOf("SCRIPT_STR_REQUEST"), {this, &CPannelMercenaryRentalDP::onBtnRequest});
                break;
            case hashStr("panel_time"):
                // Whether this label is made also decides in loadSprite whether a countdown
                // starts.
                if (runs || isLentByMina())
                    m_time = addText(createSprite("panel_time"), "", part(0.5, 0.5),
                                     {.color = {255, 243, 220, 255}, .maxWidth = 106});
                break;
            case hashStr("btn_frame"):
                if (runs) addButton(r, {this, &CPannelMercenaryRentalDP::onBtnFrame});
                break;
        }
    }

    void loadSprite() override {
        constexpr int kPhoto = 24;
        // Must come first: the frame and m_time used below are made while the base class loads.
        HeroCell::loadSprite();
        const Rental* asked = rental();
        if (Node* frame = element("btn_frame"); frame && asked)
            put(UserPhotoManager::getInstance()->getUserPhoto(asked->requesterSocialId, kPhoto, false), frame,
                part(0.5, 0.5));
        // No label means that neither a rental nor a loan from Mina is running, so there is
        // nothing to count.
        if (!m_time) return;
        // Without a rental the label can only be due to Mina, for whom just the remaining time is
        // known. It is added to the present time: 600 left at second 1000 ends at 1600.
        const int64_t end =
            asked ? asked->endTime() : PlayerClock::sharedData()->get_totalsecond() + rentals().getRemainRentTime();
        m_left.run(this, end, &CPannelMercenaryRentalDP::showTime);
    }

    void removeSprites() override {
        // The countdown has to stop before its label goes, as showTime writes to it.
        m_left.stop();
        m_time = nullptr;
        HeroCell::removeSprites();
    }

private:
    // That of a friend of his who has him now, or else the player's own.
    const Rental* rental() const {
        if (m_friend == CPannelMercenaryRental::kMina) return nullptr;
        const Rental* others = rentals().getFriendRecieveDataByLocalIndex(hero()->localIndex);
        return others ? others : rentals().getRequestDataByLocalIndex(hero()->localIndex);
    }
    bool isLentByMina() const {
        // All three must hold: the panel is Mina's, the lent hero is this one, and time remains.
        // Her other heroes show no clock.
        return m_friend == CPannelMercenaryRental::kMina && rentals().getNpcRentMercID() == hero()->npc_id &&
               rentals().getRemainRentTime() > 0;
    }
    void showTime(int64_t left) {
        const std::string clock = KivoUtility::clockText(left);
        // A rental puts a word before the clock; for Mina's hero, where rental() is null, the
        // clock stands alone.
        if (m_time) m_time->setText(rental() ? textOf("SCRIPT_STR_MERCENARY_RENT") + " " + clock : clock);
    }
    void onBtnRequest() {
        // Mina's heroes are requested by npc_id alone, a friend's by the friend, npc_id and
        // localIndex together.
        if (m_friend == CPannelMercenaryRental::kMina)
            return KivoSendDataMercenary::sendDataNpcMercenaryRequest(hero()->npc_id);
        KivoSendDataMercenary::sendDataMercenaryRantalRequest(m_friend, hero()->npc_id, hero()->localIndex);
    }
    void onBtnFrame() {
        constexpr int kFromHere = 3;
        const Rental* asked = rental();
        // The one who asked may be the player himself, and then no profile is fetched.
        if (asked &&
            std::to_string(asked->requesterSocialId) != RWSocialUserData::sharedRWSocialUserData()->getUserId())
            KivoSendDataSocial::callGetUserProfile(asked->requesterSocialId, kFromHere);
    }

    const int64_t m_friend;
    const bool m_isFree;
    Ptr<Label> m_time;
    Countdown m_left;
};

}  // namespace

CPannelMercenaryRental::CPannelMercenaryRental(int64_t friendId) : m_friend(friendId) {
    load("UI_Resources_Q/Xml/main_friend2.xml");
    setPositionCenter();
    constexpr int kFights = WorldMapDataManager::kFirstLevel;
    // The level changes only the hint at the edge of the panel; borrowing itself is not barred
    // here.
    const bool canFight = PlayerMoney::sharedData()->getM_level() >= kFights;
    addText(this, canFight ? textOf("MERC_BORROWED_FIGHT") : textOf("MERC_BORROWED_EARLY", kFights), part(0.5, 0.053),
            {.size = 10, .color = {116, 93, 67, 255}, .maxWidth = 560});
    // Shows what is already known. The request at the end comes after the subscription below, so
    // its news finds a listener.
    setDPList();
    news::hear<RentalsChanged>({this, &CPannelMercenaryRental::setDPList});
    // Whoever helped may be home again.
    if (friendId != kMina) KivoSendDataMercenary::sendDataMercenaryRantalList(0, -1);
}

void CPannelMercenaryRental::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, &CPannelMercenaryRental::BackToGamePlay}, this);
    else createSprite(r->id.c_str());
}

void CPannelMercenaryRental::setDPList() {
    const auto* heroes = CMercenaryDataManager::Instance();
    constexpr int kMinasLevel = 30;
    // Copies, not pointers, so that Mina's heroes can be given their level without touching the
    // rows of the shared table.
    std::vector<sMERCENARY> offered;
    if (m_friend == kMina) {
        // An entry with no row in the hero table is skipped. The level is set on the copy just
        // added.
        for (const auto* one : rentals().getNpcMercList())
            if (const sMERCENARY* row = heroes->getMercenaryDataFromPlistByIdx(one->mercenaryId))
                offered.emplace_back(*row).level = kMinasLevel;
    } else {
        for (const sMERCENARY* one : heroes->getFriendArrangedList()) offered.push_back(*one);
    }
    // One answer for all cells. With Mina no rented time may remain; with a friend not one offered
    // hero may have a request. States of -1, 2 and -1 give false, so all three lose the button,
    // not only the second.
    const bool isFree = m_friend == kMina ? rentals().getRemainRentTime() <= 0
                                          : std::none_of(offered.begin(), offered.end(), [](const sMERCENARY& one) {
                                                return rentals().getRequestStateByLocalIndex(one.localIndex) != -1;
                                            });
    fillList({.cell = HeroCell::kCell, .visible = 4, .at = {24, 24}, .horizontal = true}, offered,
             [&](const sMERCENARY& one) { return new CPannelMercenaryRentalDP(this, one, m_friend, isFree); });
    if (offered.empty()) addText(this, textOf("MERC_NOBODY_TO_BORROW"), part(0.5, 0.5), {.size = 13, .maxWidth = 400});
}

// This entry opens Mina's offer; a friend's needs that friend's id in the constructor.
static TourStop stop{
    "heroes to borrow",
    [] { return openPopup(new CPannelMercenaryRental(CPannelMercenaryRental::kMina), {.tag = Tag::borrowing}); }};
