#include "platform/accounts/identity_pool.h"

#include "platform/accounts/service_calls.h"

namespace orbrush {
namespace {

struct Request {
    std::map<std::string, std::string> Logins;
    static void Describe(Members& m) { m.Add("Logins", &Request::Logins); }
};

struct Reply : ServiceAnswer {
    std::string IdentityId, AccessKeyId, SecretAccessKey, SessionToken;
    static void Describe(Members& m) {
        ServiceAnswer::Describe(m);
        m.Add("IdentityId", &Reply::IdentityId);
        m.Add("AccessKeyId", &Reply::AccessKeyId);
        m.Add("SecretAccessKey", &Reply::SecretAccessKey);
        m.Add("SessionToken", &Reply::SessionToken);
    }
};

} // namespace

void IdentityPool::GetCredentials(std::function<void(const Credentials&)> done,
                                  std::function<void(const Failure&)> failed) const {
    AskService<Reply>(
        "/AccountAPI/identity", Request{logins},
        [pool = std::weak_ptr(isThere), done = std::move(done),
         failed = std::move(failed)](const Reply& reply) {
            if (pool.expired())
                return;
            if (reply.Succeeded() && !reply.IdentityId.empty())
                done({reply.AccessKeyId, reply.SecretAccessKey, reply.SessionToken, reply.IdentityId});
            else
                failed({reply.ErrorMessage, reply.Status != ServiceAnswer::UNREACHABLE});
        });
}

} // namespace orbrush
