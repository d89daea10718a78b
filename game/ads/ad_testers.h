#pragma once

namespace orbrush {

/// What testers can do with advertisements.
void JoinAdTesters();

} // namespace orbrush
