#pragma once

namespace orbrush {

/// Whether the whole machine has little memory left, so that it would soon end programs.
bool IsMemoryShort();
/// Has freed memory stay with the program: pictures come and go, and to get memory anew takes longer than to
/// fill it. Large ones, which are made on other threads, give theirs back.
void KeepFreedMemory();
/// For every step: has another thread get ready what the heap has grown by, before anything is put there.
void WarmNewMemory();

/// That the machine has in all.
long MegabytesOfMemory();
/// That this program takes of it.
long MegabytesInUse();

} // namespace orbrush
