/*
 * Downloads a picture, saves it in the cache folder and publishes its path in sButtonImgPath.
 */
#include "scene/PromotionImgDownWoker.h"

#include "engine/Files.h"
#include "engine/Http.h"

namespace {

void arrived(const engine::HttpReply& reply) {
    const char* ending = reply.type.starts_with("image/png")    ? "png"
                         : reply.type.starts_with("image/jpeg") ? "jpg"
                                                                : nullptr;
    // A failed reply, or a type other than PNG or JPEG, leaves the former path in place.
    if (!reply.ok() || !ending) return;
    const std::string path = engine::files::writablePath() + "cache/XPQ/promotion." + ending;
    // The path is set only after the file has been written.
    if (engine::files::write(path, reply.body)) PromotionImgDownWoker::sButtonImgPath = path;
}

}  // namespace

void PromotionImgDownWoker::fetch(const std::string& address) {
    engine::HttpRequest request;
    request.url = address;
    engine::sendHttp(request, arrived);
}
