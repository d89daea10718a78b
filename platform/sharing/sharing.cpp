#include "platform/sharing/sharing.h"

#include "engine/app/application.h"
#include "engine/base/home.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/url.h"
#include "engine/draw/image_file.h"
#include "platform/desktop/open_address.h"

#include <glib.h>

#include <cstdio>
#include <filesystem>

namespace orbrush {
namespace {

namespace files = std::filesystem;

/// Where the player looks for pictures. A game that nobody sees keeps them to itself.
files::path PicturesFolder() {
    if (!App().options.isInWindow)
        return files::path(App().options.saves) / "pictures";
    const char* folder = g_get_user_special_dir(G_USER_DIRECTORY_PICTURES);
    return (folder ? files::path(folder) : files::path(HomeFolder()) / "Pictures") / "Orbrush";
}

/// "Orbrush 2026-12-24 18.05.09.png", and never one that is there already.
files::path NewPicture(const files::path& folder) {
    const DateTime now = App().DeviceTime().ToLocal();
    char name[64];
    std::snprintf(name, sizeof name, "Orbrush %04d-%02d-%02d %02d.%02d.%02d", now.Year(), now.Month(),
                  now.Day(), now.Hour(), now.Minute(), now.Second());
    files::path file = folder / (std::string(name) + ".png");
    for (int number = 2; files::exists(file); ++number)
        file = folder / (std::string(name) + " " + std::to_string(number) + ".png");
    return file;
}

std::string Save(const Pixels& picture) {
    std::error_code problem;
    const files::path folder = PicturesFolder();
    files::create_directories(folder, problem);
    const files::path file = NewPicture(folder);
    if (!problem && WritePng(file, picture))
        return file;
    LogError("No picture can be written into " + folder.string());
    return "";
}

} // namespace

std::string Sharing::Share(const std::string& text, const Pixels* picture) {
    const std::string file = picture ? Save(*picture) : "";
    App().input.SetClipboard(text);
    shared.push_back({text, file});
    return file;
}

std::string Sharing::AddressOf(const Mail& mail) {
    const std::string body = Replace(mail.body, "\n", "\r\n"); // as mails have it
    return "mailto:" + Replace(EscapeUrl(mail.recipient), "%40", "@") +
           "?subject=" + EscapeUrl(mail.subject) + "&body=" + EscapeUrl(body);
}

bool Sharing::Write(const Mail& mail) {
    written.push_back(mail);
    return OpenAddress(AddressOf(mail));
}

} // namespace orbrush
