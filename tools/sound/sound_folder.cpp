/*
 * Turns a tree of .score and .sound files into WAV files and renders only what has changed.
 * RenderFolder lists the jobs, clears away orphans and takes one hash of the renderer itself. Its
 * threads then draw jobs from a shared counter until none are left. A job's mark hashes the
 * renderer, its text and its patches; it is written with the WAV and compared on the next run. The
 * job list is only read while the threads run, and the shared result is changed under a mutex.
 */
#include "tools/sound/sound_folder.h"

#include "tools/sound/mixdown.h"
#include "tools/sound/resample.h"
#include "tools/sound/wave_file.h"

#include <algorithm>
#include <atomic>
#include <cstring>
#include <mutex>
#include <set>
#include <thread>

namespace orbrush::synth {

namespace fs = std::filesystem;

namespace {

// The start value is passed in, so that calls can be chained: the result of one is the start of
// the next, and their order counts.
uint64_t Hash(const void* data, size_t size, uint64_t hash) {
    for (size_t i = 0; i < size; ++i)
        hash = (hash ^ static_cast<const uint8_t*>(data)[i]) * 1099511628211u;
    return hash;
}

uint64_t Hash(const std::string& text, uint64_t hash) {
    // The closing zero is hashed too, so that "ab", "c" and "a", "bc" give different chains.
    return Hash(text.data(), text.size() + 1, hash);
}

/// Changes whenever this tool would render differently: the hash of a moment that uses all it can do.
uint64_t RendererMark() {
    Patch patch = ParsePatch("trial", R"(
        sine ratio 2 detune 5 glide 7 0.02 rise 1 vibrato 6 0.2 0 fm 2 1 0.1 decay 0.2 follow 0.5
        saw voices 3 9 sustain 0.5 decay 0.1 release 0.05 lowpass 900 sweep 3 0.05 resonance 2 drive 1
        pulse width 0.3 tremolo 5 0.5 highpass x 2
        triangle hold 0.01 wait 0.01
        noise hertz 300 bandpass 800 decay 0.1
        pluck decay 0.5 brightness 0.3)",
                             "trial");
    Piece piece;
    piece.seconds = 0.15;
    piece.loops = true;
    piece.roomSeconds = 0.3;
    piece.tracks.push_back({"trial", &patch, 0.8, 0.2, 0.3, 0.5, true, {{0.01, {64, 0.08, 0.7}}}});
    Samples samples = MixDown(piece);
    // Mixed a second time without the loop, so that the hash covers both ways of ending as well as
    // the resampling.
    piece.loops = false;
    Samples once = MixDown(piece);
    samples = ResampleLoop(samples, MUSIC_RATE);
    // The raw floats are hashed, so even a difference in the last bit changes the mark and has
    // everything rendered anew.
    return Hash(once.data(), once.size() * sizeof(Frame),
                Hash(samples.data(), samples.size() * sizeof(Frame), 14695981039346656037u));
}

struct Job {
    fs::path source, target;
    bool isMusic;
};

std::vector<Job> FindJobs(const fs::path& source, const fs::path& output) {
    std::vector<Job> jobs;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(source)) {
        bool isMusic = entry.path().extension() == ".score";
        if (!isMusic && entry.path().extension() != ".sound")
            continue;
        // The folders below the source are kept: a/b.score becomes a/b.wav below the output.
        fs::path target = output / fs::relative(entry.path(), source);
        jobs.push_back({entry.path(), target.replace_extension(".wav"), isMusic});
    }
    // The long ones first, so that no thread is left alone with one at the end.
    std::sort(jobs.begin(), jobs.end(), [](const Job& a, const Job& b) {
        return a.isMusic != b.isMusic ? a.isMusic : a.source < b.source;
    });
    return jobs;
}

/// Only files that this tool made are taken away.
void RemoveOrphans(const std::vector<Job>& jobs, const fs::path& output) {
    // On a first run there is no output folder, and the iterator would throw.
    if (!fs::exists(output))
        return;
    std::set<fs::path> wanted;
    for (const Job& job : jobs)
        wanted.insert(job.target);
    // Gathered first and removed afterwards, as a folder should not change while it is being
    // walked.
    std::vector<fs::path> orphans;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(output))
        if (entry.path().extension() == ".wav" && !wanted.count(entry.path()) && ReadMark(entry.path()) != 0)
            orphans.push_back(entry.path());
    for (const fs::path& orphan : orphans)
        fs::remove(orphan);
}

uint64_t MarkOf(const Piece& piece, const std::string& text, uint64_t renderer) {
    // The patches' texts belong to the mark, so that an edited patch renders every piece that uses
    // it again.
    uint64_t mark = Hash(text, renderer);
    for (const Track& track : piece.tracks)
        mark = Hash(track.patch->text, mark);
    // The lowest bit is set so that a mark is never 0, which RemoveOrphans takes for a file of
    // other origin.
    return mark | 1;
}

std::string Describe(const Clash& clash, const fs::path& file) {
    return file.string() + ": " + clash.first + " rubs against " + clash.second + " at " +
           std::to_string(clash.start).substr(0, 5) + " s";
}

} // namespace

FolderResult RenderFolder(const fs::path& source, const fs::path& output) {
    constexpr double RUBBING = 0.3;
    FolderResult result;
    std::vector<Job> jobs = FindJobs(source, output);
    result.sounds = int(jobs.size());
    RemoveOrphans(jobs, output);
    uint64_t renderer = RendererMark();
    std::atomic<size_t> next = 0;
    std::mutex mutex;
    auto work = [&] {
        // Each thread has its own patches, so that looking one up needs no lock.
        PatchFolder patches(source / "patches");
        // The atomic counter gives each index to one thread only; a thread ends when it draws one
        // past the last.
        for (size_t i; (i = next++) < jobs.size();) {
            const Job& job = jobs[i];
            try {
                std::string text = ReadText(job.source);
                Piece piece = (job.isMusic ? ParseScore : ParseEffect)(text, job.source.string(), patches);
                uint64_t mark = MarkOf(piece, text, renderer);
                // This can be asked only after parsing, since the mark needs the patches that the
                // piece names. A piece skipped here is not searched for clashes either.
                if (ReadMark(job.target) == mark)
                    continue;
                const Samples samples = MixDown(piece);
                if (piece.loops)
                    WriteWave(job.target, ResampleLoop(samples, MUSIC_RATE), MUSIC_RATE, mark);
                else
                    WriteWave(job.target, samples, RATE, mark);
                // Locked only now, so that mixing and writing run side by side.
                std::lock_guard lock(mutex);
                ++result.rendered;
                if (job.isMusic)
                    for (const Clash& clash : FindClashes(piece, RUBBING))
                        result.warnings.push_back(Describe(clash, job.source));
            } catch (const std::exception& error) {
                // A mistake ends this job alone; the thread goes on with the next.
                std::lock_guard lock(mutex);
                result.errors.push_back(error.what());
            }
        }
    };
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back(work);
    // Destroying the threads joins them. Until then they may still write to the result, so it must
    // not be sorted earlier.
    threads.clear();
    // Threads finish in no fixed order; sorting makes the list the same on each run.
    std::sort(result.errors.begin(), result.errors.end());
    return result;
}

} // namespace orbrush::synth
