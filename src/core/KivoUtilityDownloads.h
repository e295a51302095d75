// Files that are fetched when they are needed, and icons that wait for their picture. Folders begin with "/", as in
// "/Furniture".
#pragma once

#include <string>

#include "core/Engine.h"

class cKivoIcon;

namespace KivoUtility {

bool isCurrent(const std::string& folder, const std::string& file);  // as the download list has it
bool isExistResourceDeleteFile(const std::string& folder, const std::string& file);  // whether it is missing now
// Whether the file is there and current. Else it is fetched, at once or, with `hold`, when the queue starts, and
// `done` is called when it has come.
bool isExistResourceFile(const std::string& folder, const std::string& file, bool hold, Callback<> done);
bool isExistDirectDownResourceFile(const std::string& url, const std::string& folder, const std::string& file,
                                   Callback<> done);
void download(const std::string& folder, const std::string& file, bool hold);  // whatever is there
void startDownloads();                    // those that wait for the queue
int countStories(bool ofEvents = false);  // whose dialogues can be fetched; -1 before they were counted
void removeDownloadCallBack(Ref* owner);  // the downloads go on
// A picture that shows a loading mark until it has come.
cKivoIcon* createDownloadSprite(const std::string& folder, const std::string& file, Size size, Point anchor);
cKivoIcon* createDirectDownloadSprite(const std::string& url, const std::string& folder, const std::string& file,
                                      Size size, Point anchor);

}  // namespace KivoUtility
