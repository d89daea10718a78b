#pragma once

#include "engine/net/http_transport.h"

#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

namespace orbrush {

/// The real network, on a thread of its own. Certificates are always checked, and no proxy is used. GET and
/// HEAD follow a few redirects; POST follows none, since what it carries is meant for one address only.
class CurlTransport : public HttpTransport {
public:
    /// The file may name further certificate authorities than the system's.
    explicit CurlTransport(const std::filesystem::path& extraAuthorities = {});
    ~CurlTransport() override;

    void Start(int id, const HttpRequest& request) override;
    void Cancel(int id) override;
    std::vector<std::pair<int, HttpReply>> Collect() override;

private:
    struct Transfer;

    void Work();
    void TakeOrders(std::map<int, std::unique_ptr<Transfer>>& transfers);
    void FinishTransfers(std::map<int, std::unique_ptr<Transfer>>& transfers);
    void Finish(int id, HttpReply reply);

    std::string extraAuthorities;
    void* multi;
    std::mutex mutex; // guards what follows
    std::vector<std::pair<int, HttpRequest>> started;
    std::vector<int> cancelled;
    std::vector<std::pair<int, HttpReply>> finished;
    bool stopping = false;
    std::thread worker;
};

} // namespace orbrush
