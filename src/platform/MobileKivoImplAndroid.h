// The login object of the platform: its login server, and the host's views and keyboard.
//
// The server knows a device by the session key that it gave the host when the player joined. Without a key nothing is
// asked; its answers go to MobileKivoCallBack.
#pragma once

class MobileKivoImplAndroid {
public:
    static MobileKivoImplAndroid* getInstance() {
        static MobileKivoImplAndroid* const login = new MobileKivoImplAndroid;
        return login;
    }

    void initialize();                  // is the service open?
    void login();
    void getUserProfile();
    void getRelations();                // the friends on the platform

    // --- The host's views. A keyboard keeps what is typed until it is asked to send it.
    void showAgreeMent();               // the terms
    void HideAgreeMent();
    void OpenKeyBoardNickName();
    void OpenKeyBoardFindFriend();
    void OpenKeyBoardMyDiary();         // begins with the greeting that the player has
    void OpenKeyBoardCoupon();
    void OpenKeyBoardGuestBook();
    void OpenKeyBoardRecommender();
    void CloseKeyBoard();
    void lumoSetNickName();
    void SetNicknameWithCheck();        // the server is asked whether the name is free
    void SendSearchNickname();
    void SendCoupon();
    void SendRecommender();
    void SendGuestBookMessage();
    void OpenPhotoAlbum();              // a chosen photo comes to VXRManagerAndroid::SendPhotoAlbum
    void AdbCheckStep(int step);        // a new player has come this far
};
