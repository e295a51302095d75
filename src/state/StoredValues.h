// Small values that are kept on the device, enciphered so that nobody edits them there: AES-128 in CBC mode under the
// key that the server sends at login.
#pragma once

#include <string>

// Base64, broken into lines.
std::string encryptString(const std::string& text);

// The text again. One that does not decipher is empty; with `keepOthers` 0 the whole group of stored values then starts
// anew at 0.
std::string decryptString(const std::string& cipherText, int keepOthers);

// Writes half as many bytes as there are hexadecimal digits.
void hex2byte(const char* digits, int count, unsigned char* bytes);

// Base64 on one line.
std::string base64Of(const std::string& bytes);

// Where the device keeps what only one of its players may find again: under this name for the first of them, and beside
// it for the others.
std::string ownName(const std::string& name);
