#pragma once

#include "engine/net/http.h"
#include "tests/support/temporary_folder.h"

#include <chrono>
#include <condition_variable>
#include <functional>
#include <list>
#include <memory>
#include <mutex>
#include <thread>

struct ssl_ctx_st;
struct ssl_st;

namespace orbrush {

/// A small HTTPS server on this machine, with a certificate authority that it makes for itself. Answers
/// each request by a function, which runs on the server's threads.
class HttpsServer {
public:
    enum class Certificate { Good, Expired, OtherHost, UnknownAuthority };

    struct Request {
        std::string method, path;
        HttpHeaders headers;
        std::string body;
    };
    /// "Date" and "Content-Length" are added unless the headers have them.
    struct Reply {
        int status = 200;
        HttpHeaders headers{};
        std::string body{};
        std::chrono::milliseconds delay{0};
        bool drop = false; ///< closes the connection in the middle of the reply
    };
    using Answer = std::function<Reply(const Request&)>;

    explicit HttpsServer(Answer answer, Certificate certificate = Certificate::Good);
    ~HttpsServer();

    /// "https://localhost:PORT" and the path.
    std::string Url(const std::string& path = "/") const;
    /// What a client must trust to accept the good certificate.
    std::filesystem::path AuthorityFile() const { return folder / "authority.pem"; }
    // For another server that wants to be trusted.
    std::filesystem::path CertificateFile() const { return folder / "certificate.pem"; }
    std::filesystem::path KeyFile() const { return folder / "key.pem"; }

private:
    void Accept();
    void Serve(int connection);
    void Talk(ssl_st* stream);

    TemporaryFolder folder;
    Answer answer;
    std::unique_ptr<ssl_ctx_st, void (*)(ssl_ctx_st*)> context;
    int listener = -1;
    int port = 0;
    std::mutex mutex; // guards what follows
    std::condition_variable stop;
    bool stopping = false;
    std::list<int> connections;
    std::list<std::thread> threads;
    std::thread acceptor;
};

} // namespace orbrush
