// The answers about the post box.
#pragma once

#include "network/Request.h"

class KivoCallBackPost : public ReplyHandlers<KivoCallBackPost> {
public:
    void callPostList(CommonMap reply);
    void callpostItem(CommonMap reply);
    void callBackItemList(CommonMap reply);
    void callBackGetSelectItem(CommonMap reply);
};
