#include "engine/object/notice.h"

#include "engine/app/application.h"

#include <unordered_map>

namespace orbrush {
namespace {
struct NoticedBy : std::unordered_map<const void*, std::shared_ptr<void>> {};
} // namespace

std::shared_ptr<void>& ListenersOf(const void* notice) {
    return App().Service<NoticedBy>()[notice];
}

} // namespace orbrush
