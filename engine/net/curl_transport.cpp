/*
 * Carries out HTTP requests with libcurl on a worker thread, so that the caller never waits for
 * the network. Start and Cancel put orders into lists under the mutex and wake the worker; it
 * takes them over, lets libcurl work, and puts replies into a third list, which Collect empties.
 * Transfers and their curl handles belong to the worker alone and need no lock. The destructor
 * sets a flag, wakes the worker and joins it before it frees the multi handle that both threads
 * use.
 */
#include "engine/net/curl_transport.h"

#include <csignal>
#include <curl/curl.h>

namespace orbrush {

namespace {

// The length of 3 is given because the set itself holds a zero character, at which a plain C
// string would end.
bool IsOneLine(const std::string& text) {
    return text.find_first_of(std::string_view("\r\n\0", 3)) == text.npos;
}

std::string Trim(std::string_view text) {
    size_t start = text.find_first_not_of(" \t\r\n");
    if (start == text.npos)
        return {};
    return std::string(text.substr(start, text.find_last_not_of(" \t\r\n") - start + 1));
}

} // namespace

/// One request on its way. Lives on the worker thread only.
struct CurlTransport::Transfer {
    // Takes the request by value and keeps it, since libcurl reads the body from it while the
    // transfer runs.
    Transfer(CURLM* multi, int id, HttpRequest request, const std::string& extraAuthorities);
    ~Transfer();
    Transfer(const Transfer&) = delete;
    HttpReply TakeReply(CURLcode result);

    static size_t ReceiveHeader(char* data, size_t, size_t size, Transfer* transfer);
    static size_t ReceiveBody(char* data, size_t, size_t size, Transfer* transfer);

    CURLM* multi;
    int id;
    HttpRequest request;
    HttpReply reply;
    bool tooLong = false;
    CURL* easy = curl_easy_init();
    curl_slist* headers = nullptr;
    // libcurl writes here during the transfer, so the buffer has to live as long as the handle.
    // That is one reason why a Transfer can't be copied.
    char errorText[CURL_ERROR_SIZE] = "";
};

CurlTransport::Transfer::Transfer(CURLM* multi, int id, HttpRequest sent, const std::string& extraAuthorities)
    : multi(multi), id(id), request(std::move(sent)) {
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_ERRORBUFFER, errorText);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // closing doesn't wait for a slow name server
    set(CURLOPT_PROXY, "");
    set(CURLOPT_USERAGENT, "Orbrush");
    set(CURLOPT_ACCEPT_ENCODING, "");
    if (!extraAuthorities.empty())
        set(CURLOPT_CAINFO, extraAuthorities.c_str()); // the system's folder of certificates still counts

    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, request.url.starts_with("http:") ? "http,https" : "https");
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_TIMEOUT_MS, long(request.timeoutSeconds * 1000));
    // libcurl doesn't copy the body: it reads from request.body until the transfer ends. The size
    // is given, so the body may hold zero bytes.
    if (request.method == "POST") {
        set(CURLOPT_POST, 1L);
        set(CURLOPT_POSTFIELDS, request.body.data());
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        headers = curl_slist_append(headers, "Expect:"); // no extra round before a long body
    } else {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_NOBODY, request.method == "HEAD" ? 1L : 0L);
    }
    // To libcurl, "Name:" with nothing after it means to leave that header out; "Name;" sends it
    // with an empty value.
    for (auto& [name, value] : request.headers)
        headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
    set(CURLOPT_HTTPHEADER, headers);

    set(CURLOPT_HEADERFUNCTION, ReceiveHeader);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_WRITEFUNCTION, ReceiveBody);
    set(CURLOPT_WRITEDATA, this);
    // Comes last, when all options are set: from here on the worker's next curl_multi_perform
    // drives the transfer.
    curl_multi_add_handle(multi, easy);
}

CurlTransport::Transfer::~Transfer() {
    // The order matters: the handle leaves the multi handle before it is freed, and the header
    // list, which libcurl doesn't copy, goes after the handle that uses it.
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
}

// libcurl calls this once for each complete header line, also for the status line and the empty
// line at the end, which has no colon and is passed over.
size_t CurlTransport::Transfer::ReceiveHeader(char* data, size_t, size_t size, Transfer* transfer) {
    std::string_view line(data, size);
    if (line.starts_with("HTTP/"))
        transfer->reply.headers.clear(); // those before came with a redirect
    else if (size_t colon = line.find(':'); colon != line.npos)
        transfer->reply.headers.emplace_back(line.substr(0, colon), Trim(line.substr(colon + 1)));
    return size;
}

size_t CurlTransport::Transfer::ReceiveBody(char* data, size_t, size_t size, Transfer* transfer) {
    std::string& body = transfer->reply.body;
    // The body is never longer than maxBytes, so the subtraction can't wrap around. With a limit
    // of 100 and 90 bytes there, 10 more still fit and 11 end the transfer.
    transfer->tooLong = size > transfer->request.maxBytes - body.size();
    if (transfer->tooLong)
        return CURL_WRITEFUNC_ERROR;
    body.append(data, size);
    return size;
}

HttpReply CurlTransport::Transfer::TakeReply(CURLcode result) {
    // Asked first, because libcurl reports the refused write only as a general write error.
    if (tooLong)
        return HttpReply::ConnectionFailure("The reply is longer than " + std::to_string(request.maxBytes) +
                                            " bytes.");
    // The buffer has the more exact text, but libcurl doesn't fill it for every error.
    if (result != CURLE_OK)
        return HttpReply::ConnectionFailure(errorText[0] ? errorText : curl_easy_strerror(result));
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    reply.status = int(status);
    reply.CheckStatus();
    return std::move(reply);
}

CurlTransport::CurlTransport(const std::filesystem::path& extraAuthorities)
    : extraAuthorities(extraAuthorities.string()) {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = curl_multi_init();
    // The thread inherits that it gets no signals: a closed connection would end the game by one, and
    // the others are the main thread's.
    sigset_t all, before;
    sigfillset(&all);
    pthread_sigmask(SIG_SETMASK, &all, &before);
    worker = std::thread([this] { Work(); });
    pthread_sigmask(SIG_SETMASK, &before, nullptr);
}

CurlTransport::~CurlTransport() {
    {
        std::lock_guard guard(mutex);
        stopping = true;
    }
    // Without this the worker might sleep in curl_multi_poll for up to a second before it sees the
    // flag.
    curl_multi_wakeup(multi);
    worker.join();
    curl_multi_cleanup(multi);
}

void CurlTransport::Start(int id, const HttpRequest& request) {
    std::lock_guard guard(mutex);
    started.emplace_back(id, request);
    // A wake-up isn't lost when the worker isn't asleep yet: its next curl_multi_poll then returns
    // at once.
    curl_multi_wakeup(multi);
}

void CurlTransport::Cancel(int id) {
    std::lock_guard guard(mutex);
    cancelled.push_back(id);
    curl_multi_wakeup(multi);
}

std::vector<std::pair<int, HttpReply>> CurlTransport::Collect() {
    std::lock_guard guard(mutex);
    return std::exchange(finished, {});
}

void CurlTransport::Work() {
    // Owned by this function, so that leaving it destroys the unfinished transfers while the multi
    // handle still exists.
    std::map<int, std::unique_ptr<Transfer>> transfers;
    while (true) {
        {
            std::lock_guard guard(mutex);
            if (stopping)
                return;
        }
        TakeOrders(transfers);
        int running = 0;
        curl_multi_perform(multi, &running);
        FinishTransfers(transfers);
        // Sleeps until a connection has something to do, a wake-up comes or a second is over.
        curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
}

void CurlTransport::TakeOrders(std::map<int, std::unique_ptr<Transfer>>& transfers) {
    std::vector<std::pair<int, HttpRequest>> toStart;
    std::vector<int> toCancel;
    {
        // Held just for the swaps, so that Start and Cancel don't wait while transfers are set up.
        // Finish locks the same mutex and would hang if it were still held below.
        std::lock_guard guard(mutex);
        toStart.swap(started);
        toCancel.swap(cancelled);
    }
    for (auto& [id, request] : toStart) {
        // A line break within a name or value would begin another header, so such a request fails
        // before it is sent.
        bool sound = true;
        for (auto& [name, value] : request.headers)
            sound = sound && IsOneLine(name) && IsOneLine(value);
        if (sound)
            transfers[id] = std::make_unique<Transfer>(multi, id, std::move(request), extraAuthorities);
        else
            Finish(id, HttpReply::ConnectionFailure("A header holds a line break."));
    }
    // Comes after the starts, so that a request started and cancelled between two rounds is
    // removed again. Unknown ids do nothing.
    for (int id : toCancel)
        transfers.erase(id);
}

void CurlTransport::FinishTransfers(std::map<int, std::unique_ptr<Transfer>>& transfers) {
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        int id = transfer->id;
        // The result is read before the erase, which removes the handle and with it makes the
        // message invalid.
        Finish(id, transfer->TakeReply(message->data.result));
        transfers.erase(id);
    }
}

void CurlTransport::Finish(int id, HttpReply reply) {
    std::lock_guard guard(mutex);
    finished.emplace_back(id, std::move(reply));
}

} // namespace orbrush
