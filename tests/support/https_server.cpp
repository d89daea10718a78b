#include "tests/support/https_server.h"

#include <arpa/inet.h>
#include <csignal>
#include <ctime>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>
#include <unistd.h>

namespace orbrush {

namespace {

using KeyPointer = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using SignedCertificate = std::unique_ptr<X509, decltype(&X509_free)>;

constexpr long DAY = 24 * 60 * 60;

KeyPointer MakeKey() {
    return {EVP_EC_gen("P-256"), EVP_PKEY_free};
}

void AddExtension(X509* certificate, int kind, const char* value) {
    X509_EXTENSION* extension = X509V3_EXT_conf_nid(nullptr, nullptr, kind, value);
    X509_add_ext(certificate, extension, -1);
    X509_EXTENSION_free(extension);
}

SignedCertificate MakeCertificate(const char* name, EVP_PKEY* key, const char* issuer, EVP_PKEY* issuerKey,
                                  long lastDay,
                                  std::initializer_list<std::pair<int, const char*>> extensions) {
    static int serial = 0;
    SignedCertificate certificate(X509_new(), X509_free);
    X509* x = certificate.get();
    X509_set_version(x, X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(x), ++serial);
    X509_gmtime_adj(X509_getm_notBefore(x), -10 * DAY);
    X509_gmtime_adj(X509_getm_notAfter(x), lastDay * DAY);
    auto setName = [](X509_NAME* target, const char* text) {
        X509_NAME_add_entry_by_txt(target, "CN", MBSTRING_ASC, (const unsigned char*)text, -1, -1, 0);
    };
    setName(X509_get_subject_name(x), name);
    setName(X509_get_issuer_name(x), issuer);
    X509_set_pubkey(x, key);
    for (auto& [kind, value] : extensions)
        AddExtension(x, kind, value);
    X509_sign(x, issuerKey, EVP_sha256());
    return certificate;
}

std::string DateNow() {
    char text[64];
    std::time_t now = std::time(nullptr);
    std::tm parts{};
    std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S GMT", gmtime_r(&now, &parts));
    return text;
}

/// Reads up to the end of the head, then what Content-Length tells of. False when the client went away.
bool ReadRequest(SSL* stream, HttpsServer::Request& request) {
    std::string text;
    auto readMore = [&] {
        char buffer[4096];
        int size = SSL_read(stream, buffer, sizeof buffer);
        text.append(buffer, size_t(std::max(size, 0)));
        return size > 0;
    };
    size_t headEnd;
    while ((headEnd = text.find("\r\n\r\n")) == text.npos)
        if (!readMore())
            return false;

    size_t blank = text.find(' ');
    request.method = text.substr(0, blank);
    request.path = text.substr(blank + 1, text.find(' ', blank + 1) - blank - 1);
    for (size_t line = text.find("\r\n") + 2; line < headEnd;) {
        size_t colon = text.find(": ", line), end = text.find("\r\n", line);
        request.headers.emplace_back(text.substr(line, colon - line),
                                     text.substr(colon + 2, end - colon - 2));
        line = end + 2;
    }
    size_t length = std::strtoul(FindHeader(request.headers, "Content-Length").c_str(), nullptr, 10);
    while (text.size() < headEnd + 4 + length)
        if (!readMore())
            return false;
    request.body = text.substr(headEnd + 4, length);
    return true;
}

} // namespace

HttpsServer::HttpsServer(Answer answer, Certificate kind)
    : answer(std::move(answer)), context(SSL_CTX_new(TLS_server_method()), SSL_CTX_free) {
    KeyPointer authorityKey = MakeKey(), otherKey = MakeKey(), key = MakeKey();
    const char* AUTHORITY = "Orbrush test authority";
    auto authority = MakeCertificate(AUTHORITY, authorityKey.get(), AUTHORITY, authorityKey.get(), 10,
                                     {{NID_basic_constraints, "critical,CA:TRUE"}});
    auto certificate = MakeCertificate(
        "localhost", key.get(), AUTHORITY,
        kind == Certificate::UnknownAuthority ? otherKey.get() : authorityKey.get(),
        kind == Certificate::Expired ? -1 : 10,
        {{NID_subject_alt_name,
          kind == Certificate::OtherHost ? "DNS:elsewhere.example" : "DNS:localhost,IP:127.0.0.1"}});
    SSL_CTX_use_certificate(context.get(), certificate.get());
    SSL_CTX_use_PrivateKey(context.get(), key.get());
    const auto write = [](const std::filesystem::path& name, auto writeTo) {
        FILE* const file = std::fopen(name.c_str(), "w");
        writeTo(file);
        std::fclose(file);
    };
    write(AuthorityFile(), [&](FILE* file) { PEM_write_X509(file, authority.get()); });
    write(CertificateFile(), [&](FILE* file) { PEM_write_X509(file, certificate.get()); });
    write(KeyFile(),
          [&](FILE* file) { PEM_write_PrivateKey(file, key.get(), nullptr, nullptr, 0, nullptr, nullptr); });

    listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    if (bind(listener, (sockaddr*)&address, size) != 0 || listen(listener, 64) != 0 ||
        getsockname(listener, (sockaddr*)&address, &size) != 0)
        throw std::runtime_error("The test server can't listen.");
    port = ntohs(address.sin_port);

    // Writing to a client that has gone must not end the tests; the threads inherit this.
    sigset_t pipe, before;
    sigemptyset(&pipe);
    sigaddset(&pipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &pipe, &before);
    acceptor = std::thread([this] { Accept(); });
    pthread_sigmask(SIG_SETMASK, &before, nullptr);
}

HttpsServer::~HttpsServer() {
    {
        std::lock_guard guard(mutex);
        stopping = true;
        for (int connection : connections)
            shutdown(connection, SHUT_RDWR);
    }
    stop.notify_all();
    shutdown(listener, SHUT_RDWR);
    acceptor.join();
    for (std::thread& thread : threads)
        thread.join();
    close(listener);
}

std::string HttpsServer::Url(const std::string& path) const {
    return "https://localhost:" + std::to_string(port) + path;
}

void HttpsServer::Accept() {
    while (true) {
        int connection = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        std::lock_guard guard(mutex);
        if (stopping || connection < 0) {
            close(connection);
            return;
        }
        connections.push_back(connection);
        threads.emplace_back([this, connection] { Serve(connection); });
    }
}

void HttpsServer::Serve(int connection) {
    {
        std::unique_ptr<SSL, decltype(&SSL_free)> stream(SSL_new(context.get()), SSL_free);
        SSL_set_fd(stream.get(), connection);
        if (SSL_accept(stream.get()) == 1)
            Talk(stream.get());
    }
    std::lock_guard guard(mutex);
    connections.remove(connection);
    close(connection);
}

void HttpsServer::Talk(SSL* stream) {
    Request request;
    if (!ReadRequest(stream, request))
        return;
    Reply reply = answer(request);
    {
        std::unique_lock guard(mutex);
        if (stop.wait_for(guard, reply.delay, [this] { return stopping; }))
            return;
    }
    if (FindHeader(reply.headers, "Date").empty())
        reply.headers.emplace_back("Date", DateNow());
    if (FindHeader(reply.headers, "Content-Length").empty())
        reply.headers.emplace_back("Content-Length",
                                   std::to_string(reply.body.size() + (reply.drop ? 100 : 0)));

    std::string text = "HTTP/1.1 " + std::to_string(reply.status) + " Answer\r\nConnection: close\r\n";
    for (auto& [name, value] : reply.headers)
        text += name + ": " + value + "\r\n";
    text += "\r\n";
    if (request.method != "HEAD")
        text += reply.body;
    SSL_write(stream, text.data(), int(text.size()));
    if (!reply.drop)
        SSL_shutdown(stream);
}

} // namespace orbrush
