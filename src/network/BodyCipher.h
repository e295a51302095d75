// How a request's text travels: enciphered under a key that the game shares with its server, as a form field.
#pragma once

#include <string>
#include <string_view>

#include "engine/Value.h"

// A request's fields as they are posted. Empty without a key: nothing travels in the clear.
std::string requestBody(const engine::Value& fields);

// Base64, AES-128 (ECB), Base64. The key stands in the text table, as "QZ_BODY_KEY": 16 characters.
std::string encryptStringCrypto(std::string_view text);

// For a form field: all but letters, digits and "!'()*~" becomes "%XX".
std::string urlencode(std::string_view text);
