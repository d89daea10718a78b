/*
 * Stores sound as a 16-bit PCM WAVE file and reads the 64-bit mark back out of one. WriteWave and
 * ReadMark both use Header as the exact byte layout on disk, so a changed field alters what is
 * written and also which older files are recognised. Samples follow the header directly,
 * interleaved left and right when there are two channels.
 */
#include "tools/sound/wave_file.h"

#include "engine/base/write_whole.h"

#include <cmath>
#include <cstring>
#include <fstream>

namespace orbrush::synth {

namespace {

/// All that stands before the samples. The mark has a chunk of its own, which players skip.
struct Header {
    char riff[4] = {'R', 'I', 'F', 'F'};
    uint32_t size = 0;
    char wave[4] = {'W', 'A', 'V', 'E'};
    char formatTag[4] = {'f', 'm', 't', ' '};
    uint32_t formatSize = 16;
    uint16_t format = 1;
    uint16_t channels = 2;
    uint32_t rate = 0;
    uint32_t bytesPerSecond = 0;
    uint16_t bytesPerFrame = 0;
    uint16_t bits = 16;
    char markTag[4] = {'m', 'a', 'r', 'k'};
    uint32_t markSize = 8;
    uint32_t mark[2] = {};
    char dataTag[4] = {'d', 'a', 't', 'a'};
    uint32_t dataSize = 0;
};
// 12 bytes of RIFF, 24 of format, 16 of mark and 8 of data heading. The struct is copied to disk
// as raw memory, so padding would shift the chunks.
static_assert(sizeof(Header) == 60);

// Expects values from -1 to 1, as nothing is clamped: 0.5 becomes 16384 and -1 becomes -32767.
int16_t ToSample(float value) {
    return int16_t(std::lround(value * 32767));
}

} // namespace

void WriteWave(const std::filesystem::path& file, const Samples& samples, int rate, uint64_t mark) {
    std::vector<int16_t> data;
    bool stereo = false;
    // Compared after rounding, so sides that differ by less than a step can still share one
    // channel.
    for (const Frame& frame : samples)
        stereo |= ToSample(frame.left) != ToSample(frame.right);
    data.reserve(2 * samples.size());
    for (const Frame& frame : samples) {
        data.push_back(ToSample(frame.left));
        if (stereo)
            data.push_back(ToSample(frame.right));
    }
    Header header;
    header.channels = stereo ? 2 : 1;
    header.rate = uint32_t(rate);
    header.bytesPerFrame = uint16_t(2 * header.channels);
    header.bytesPerSecond = header.rate * header.bytesPerFrame;
    header.dataSize = uint32_t(data.size() * 2);
    // RIFF doesn't count its first 8 bytes: 100 stereo frames make 400 bytes of data and a size of
    // 452.
    header.size = uint32_t(sizeof(Header) - 8 + header.dataSize);
    std::memcpy(header.mark, &mark, sizeof(mark));

    std::string bytes(reinterpret_cast<const char*>(&header), sizeof(header));
    bytes.append(reinterpret_cast<const char*>(data.data()), header.dataSize);
    std::filesystem::create_directories(file.parent_path());
    WriteWhole(file, bytes); // a game that runs keeps the old one mapped
}

uint64_t ReadMark(const std::filesystem::path& file) {
    Header header;
    std::ifstream stream(file, std::ios::binary);
    stream.read(reinterpret_cast<char*>(&header), sizeof(header));
    // A file that is missing or shorter than the header fails the read; a WAVE file from elsewhere
    // has other bytes where the mark's tag should stand.
    if (!stream || std::memcmp(header.markTag, "mark", 4) != 0)
        return 0;
    uint64_t mark;
    std::memcpy(&mark, header.mark, sizeof(mark));
    return mark;
}

} // namespace orbrush::synth
