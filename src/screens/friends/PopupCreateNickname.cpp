/*
 * Asks a new player for a name and, once the server's check answers 0, orders a character with its
 * first clothes and closes. A refusal comes as another code or as NicknameRefused, and either one
 * leaves the popup open for another try.
 */
#include "screens/friends/PopupCreateNickname.h"

#include <utility>

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/staff/CostumeManager.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/hud/GameSceneUI.h"
#include "state/PlayerNews.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupCreateNickname::PopupCreateNickname() {
    build();
    if (auto* no = dynamic_cast<cUIButton*>(element("btn_no")))
        no->setLabelString(textOf("NICKNAME_CLEAR"));  // who comes in needs one
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->hideLoadingUI(true);
    news::hear<NicknameChecked>({this, &PopupCreateNickname::recvMsg_permissionNickname});
    news::hear<NicknameRefused>({this, [this] { alert("DESC_POPUP_CREATENICKNAME_TEXT3"); }});
}

void PopupCreateNickname::onYes(const std::string& name) {
    constexpr size_t kTooShort = 2;  // bytes
    // Counts bytes, not letters: "Jo" is refused and "Joe" passes, as does a single character that
    // takes three bytes in UTF-8.
    if (name.size() <= kTooShort) return alert("DESC_POPUP_CREATENICKNAME_TEXT4");
    VXRManagerAndroid::getInstance()->setNickName(name);
    KivoSendDataUser::callCheckNickname(name, false);
}

void PopupCreateNickname::recvMsg_permissionNickname(const NicknameChecked& checked) {
    constexpr int kForbiddenWord = 1808061823, kShopkeeper = 1, kFirstClothes = 2;
    if (checked.code != 0)
        return alert(checked.code == kForbiddenWord ? "SCRIPT_CANT_USE_THIS_WORD" : "DESC_POPUP_CREATENICKNAME_TEXT3");
    VXRManagerAndroid::getInstance()->setEditStep(VXRManager::kEditNothing);
    std::vector<std::pair<int, int>> clothes;
    // A part without an item of that kind is left out of the order; if one of the seven is
    // lacking, six pairs are sent.
    for (const int part : {0, 3, 2, 9, 10, 6, 12})
        if (CostumeManager::getInstance()->getItemByKindType(part, kFirstClothes))
            clothes.emplace_back(part, kFirstClothes);
    KivoSendDataUser::callNewCharacMake(kShopkeeper, clothes);
    BackToGamePlay();
}

static TourStop stop{"first name", [] { return openPopup(new PopupCreateNickname, {.tag = Tag::question}); }};
