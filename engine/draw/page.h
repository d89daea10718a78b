#pragma once

#include "engine/draw/pixels.h"

#include <future>
#include <memory>
#include <string>

namespace orbrush {

/// The pixels of many pictures: a baked file that is read when it is first needed, or made at run time.
class Page {
public:
    explicit Page(std::string file) : file(std::move(file)) {}
    explicit Page(Pixels made) : pixels(std::make_shared<const Pixels>(std::move(made))) {}

    /// Reads it now when nobody did before. Whoever keeps the result may go on using it.
    const std::shared_ptr<const Pixels>& Get();
    /// Begins to read it on another thread.
    void Preload();
    /// Frees what can be read again.
    void Drop();
    size_t Bytes() const { return pixels ? pixels->data.size() * 4 : 0; }
    double lastUsed = 0;

private:
    std::string file;
    std::shared_ptr<const Pixels> pixels;
    std::future<std::shared_ptr<const Pixels>> coming;
};

} // namespace orbrush
