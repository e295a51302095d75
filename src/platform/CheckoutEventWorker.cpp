/*
 * Sends the player's member number as a single form field to the address stored under a text key,
 * and ignores the reply.
 */
#include "platform/CheckoutEventWorker.h"

#include "data/StringDefineDataManager.h"
#include "engine/Http.h"
#include "platform/VXRManagerAndroid.h"

void CheckoutEventWorker::run() {
    engine::HttpRequest request;
    request.url = textOf("CHECKOUT_EVENT_URL");
    request.headers = {"Content-Type: multipart/form-data; boundary=zuna"};
    // Two dashes and the header's boundary open the part; two more after the boundary end the
    // body.
    request.body = "--zuna\r\nContent-Disposition: form-data; name=\"sno\"\r\n\r\n" +
                   std::to_string(VXRManagerAndroid::getInstance()->getMemberNo()) + "\r\n--zuna--\r\n";
    engine::sendHttp(request, [](const engine::HttpReply&) {});
}
