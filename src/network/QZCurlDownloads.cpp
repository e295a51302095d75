// Files from the content server, into a folder of the device.
#include <cctype>

#include "core/Format.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/Zip.h"
#include "network/QZCurl.h"

namespace files = engine::files;

namespace {

// A file's name as an address has it.
std::string escaped(std::string_view name) {
    // Expects the name as it is written on the device: a '%' already in it becomes %25, so a name
    // that was escaped before would be escaped twice.
    std::string address;
    for (const char letter : name) {
        // std::isalnum is undefined for a negative char, so a letter beyond ASCII has to become an
        // unsigned byte first. That also keeps "%02X" at two digits: a space gives %20, the byte
        // 0xC3 gives %C3.
        const auto byte = static_cast<unsigned char>(letter);
        const bool isPlain = std::isalnum(byte) || std::string_view("-._~").find(letter) != std::string_view::npos;
        address += isPlain ? std::string(1, letter) : MakeStr("%%%02X", byte);
    }
    return address;
}

}  // namespace

bool QZCurl::directoryCenter(const std::string& base, const std::string& folder) {
    // The checks stand before makeFolder so that nothing is made for a refused path. With an empty
    // base the joined path would begin with "/" and lead to the root of the file system.
    return !base.empty() && files::staysInside(folder) && files::makeFolder(base + "/" + folder);
}

bool QZCurl::downloadFromUrl(const std::string& url, const std::string& folder, const std::string& file) {
    if (file.empty() || !files::staysInside(file) || !files::makeFolder(folder)) return false;
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole text counts as the
    // name. For "a/b c.png" it is 2: "a/" stays as it is and the rest becomes "b%20c.png".
    const size_t name = url.rfind('/') + 1;
    engine::HttpRequest request;
    request.url = url.substr(0, name) + escaped(std::string_view(url).substr(name));
    request.timeout = 0;
    files::Writer target(folder + "/" + file);
    // The status is tested before a piece is taken, so that the page of a 404 is not written as if
    // it were the file.
    const engine::HttpSink sink{.begin = [](const engine::HttpSink::Head& head) { return head.status == 200; },
                                .take = [&](std::string_view piece) { return target.add(piece); }};
    // The stop flag is that of the shared instance, since this method is static: kill() thereby
    // breaks off a running download too.
    const engine::HttpReply reply = engine::sendHttpAndWait(request, sink, &sharedQZCurl()->m_stop);
    // The order matters: finish() is reached only after a complete reply with status 200.
    return reply.arrived && reply.status == 200 && target.finish();
}

QZCurl::Download QZCurl::downloadDataFromWebToMobileMachine(const std::string& root, const std::string& path,
                                                            const std::string& folder, bool unpacks) {
    if (path.empty()) return Download::noPath;
    // Folders within the path are dropped: "pack/one/a.zip" is saved as "a.zip" right in the
    // folder. A path that ends in a slash leaves an empty name, which downloadFromUrl refuses, so
    // the result is `failed`.
    const std::string file = path.substr(path.rfind('/') + 1);
    engine::log(MakeStr("download files save path : %s%s", folder, file));
    if (!downloadFromUrl(root + path, folder, file)) return Download::failed;
    if (unpacks && file.ends_with(".zip") && !unzipKivoResourceFile(file, folder)) return Download::failed;
    return Download::done;
}

bool QZCurl::downloadDataFromWebAndSaveAsync(const std::string& root, const std::string& path,
                                             const std::string& folder) {
    {
        // This lock must be released before insertMsgQueue, which takes the same mutex; holding it
        // across the call would block the thread on itself.
        const std::lock_guard lock(m_mutex);
        if (!m_downloads.insert(root + path).second) return true;  // it is on its way
    }
    // Captures copies, because the caller's strings may be gone when the worker gets here. The
    // result of the download is dropped; the address is freed after a failure as well, so that it
    // can be asked for again.
    insertMsgQueue([=, this] {
        downloadDataFromWebToMobileMachine(root, path, folder, true);
        const std::lock_guard lock(m_mutex);
        m_downloads.erase(root + path);
    });
    // True means that the download is queued or was so already, not that the file has come.
    return true;
}

// The game keeps pictures under an ending of its own. The archive goes when all of it is unpacked.
bool QZCurl::unzipKivoResourceFile(const std::string& archive, const std::string& folder) {
    // Just the last ending is exchanged: "a.b.png" becomes "a.b.kivo". Other names, ".Png" among
    // them, stay as they are.
    const auto named = [](const std::string& name) {
        const bool isPicture = name.ends_with(".png") || name.ends_with(".PNG");
        return isPicture ? name.substr(0, name.rfind('.')) + ".kivo" : name;
    };
    const std::string path = folder + "/" + archive;
    // The archive is removed last, and only after a successful unpacking; after a failure it stays
    // in the folder. A failed removal counts as a failure too.
    return !archive.empty() && !folder.empty() && engine::zip::unpackAs(path, folder, named) && files::remove(path);
}
