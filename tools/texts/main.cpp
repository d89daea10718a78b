/*
 * Fetches a spreadsheet over HTTP and turns it into text files and CSV tables, as a command-line
 * program. main reads the settings, hands them to a sheetLocalization together with Download as
 * its way to the network, and lets one call do the rest. An exception from any of these steps ends
 * in the handler at the bottom.
 */
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/json/mapper.h"
#include "engine/net/http_client.h"
#include "tools/texts/sheet_localization.h"

#include <chrono>
#include <cstdio>
#include <thread>

namespace {

// Makes a blocking call out of a client that answers through a callback, by delivering every 20 ms
// until the reply is there. The callback writes to locals, so the function must not return
// earlier.
std::string Download(const std::string& url) {
    orbrush::HttpClient client;
    orbrush::HttpReply reply;
    bool arrived = false;
    client.Send({url}, [&](const orbrush::HttpReply& whole) { reply = whole, arrived = true; });
    while (!arrived) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        client.Deliver();
    }
    if (!reply.Succeeded())
        throw std::runtime_error(url + ": " + reply.errorText);
    return reply.body;
}

} // namespace

int main(int count, char** arguments) {
    using namespace orbrush;
    if (count != 4) {
        std::fprintf(stderr, "Usage: orbrush-texts SETTINGS TEXTS_FOLDER OUTPUT_FOLDER\n"
                             "Brings the translators' spreadsheet into resources/texts. SETTINGS is "
                             "tools/texts/sheet.json; OUTPUT_FOLDER takes the same texts as CSV files.\n");
        return 2;
    }
    SetLogToTerminal(LogLevel::Info, true);
    try {
        const auto settings = ReadFile(arguments[1]);
        if (!settings)
            throw std::runtime_error(std::string(arguments[1]) + " can't be read");
        sheetLocalization sheet(FromJsonText<sheetLocalization::Settings>(*settings), arguments[2],
                                arguments[3], Download);
        const bool done = sheet.DownloadAllLocalizationBundlesOnOneClick();
        std::printf("%s\n", sheet.thingsHappening.c_str());
        // 0 is success, 1 a failed run and 2 wrong arguments, so that scripts can tell them apart.
        return done ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: %s\n", error.what());
        return 1;
    }
}
