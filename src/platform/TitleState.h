// What the title shows. Logins, the patch manager and its own buttons ask for it.
#pragma once

enum eMENU_UI_STATE {
    eMENU_UI_NONE = 0,
    eMENU_UI_INIT = 1,                          // idle while a login begins anew
    eMENU_UI_PROG_LOGIN = 2,
    eMENU_UI_LOGIN = 3,                         // the login buttons
    eMENU_UI_SERVER_CHECK = 4,
    eMENU_UI_VERSION_CHECK = 5,
    eMENU_UI_PATCH = 6,
    eMENU_UI_PATCH_DONE = 7,
    eMENU_UI_GAME_START = 8,
    eMENU_POPUP_LOGIN_FAILED = 9,
    eMENU_POPUP_SERVER_INSPECTION = 10,
    eMENU_POPUP_MAINTENANCE = 11,
    eMENU_POPUP_NETWORK_ERROR = 12,
    eMENU_POPUP_NEW_CLIENT_VERSION = 13,        // this one is too old
    eMENU_POPUP_NEW_CLIENT_VERSION_EXIST = 14,  // this one still works
    eMENU_POPUP_AUTH_ERROR = 15,
    eMENU_POPUP_PATCH_FAILED = 16,
    eMENU_POPUP_PATCH_SERVER_DISCONNECT = 17,
    eMENU_POPUP_SERVER_DISCONNECT = 18,
    eMENU_POPUP_MEMBER_OUT = 19,
    eMENU_POPUP_GET_GAMESVR_FAILED = 20,
    eMENU_POPUP_PATCH_MEMORY_LACK = 21,         // the detail is how many megabytes are missing
    eMENU_POPUP_CLAUSE = 22,                    // the terms
    eMENU_UI_GUEST_LOGIN = 23,
    eMENU_LUMO_LOGIN_READY = 27,
    eMENU_LUMO_LOGIN_START = 28,
};
