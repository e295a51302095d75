// Whose card opens when the server has told who a player is.
#pragma once

struct tUserProfile;

// The player himself and his friends have a full one, others a small one; so have friends whose entry in an open guest
// book was tapped.
void showProfile(const tUserProfile& profile, bool opensGuestBook);
