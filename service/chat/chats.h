#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

// Operations of /ClansAPI/ around the chat, which only members read.

Reply GetClanChats(const Call& call);
/// Also asks for help, and gives it.
Reply CreateClanChat(const Call& call);

} // namespace orbrush::service
