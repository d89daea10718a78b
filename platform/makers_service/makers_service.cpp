#include "platform/makers_service/makers_service.h"

#include "engine/app/application.h"
#include "engine/draw/image_file.h"
#include "engine/draw/pictures.h"
#include "engine/net/http_client.h"

#include <filesystem>

namespace orbrush {
namespace {

HttpReply SendPicture(const HttpRequest& request) {
    const std::string name = "promo/" + std::filesystem::path(request.url).stem().string();
    HttpReply reply{.status = 404};
    if (App().pictures->Has(name))
        reply = {.status = 200, .body = EncodePng(PixelsOf(App().pictures->Find(name)))};
    reply.CheckStatus();
    return reply;
}

} // namespace

MakersService::MakersService() {
    App().http->Serve(PICTURES, SendPicture);
}

} // namespace orbrush
