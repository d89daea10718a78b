#include "tools/art/baker.h"

#include "tools/art/atlas.h"
#include "tools/art/enlarged.h"

#include <algorithm>
#include <atomic>
#include <fstream>
#include <functional>
#include <iterator>
#include <map>
#include <mutex>
#include <set>
#include <thread>

namespace orbrush::art {

namespace {

// Changes when the baker itself would give other pixels for the same drawings.
constexpr std::string_view VERSION = "3";

struct Named {
    std::string name;
    Drawing drawing;
    int detail;
};

struct Atlas {
    std::filesystem::path folder;
    std::string name;
    std::string key;
    std::vector<Picture> pictures;
};

// Does all jobs on all cores, and tells all of their mistakes together.
void ForAll(size_t count, const std::function<void(size_t)>& job) {
    std::atomic<size_t> next = 0;
    std::mutex mutex;
    std::set<std::string> mistakes;
    auto work = [&] {
        for (size_t i; (i = next++) < count;) {
            try {
                job(i);
            } catch (const std::exception& error) {
                std::lock_guard lock(mutex);
                mistakes.insert(error.what());
            }
        }
    };
    {
        std::vector<std::jthread> threads;
        for (size_t i = 1; i < std::min<size_t>(count, std::thread::hardware_concurrency()); ++i)
            threads.emplace_back(work);
        work();
    }
    std::string report;
    for (auto& mistake : mistakes)
        report += (report.empty() ? "" : "\n") + mistake;
    if (!report.empty())
        throw ArtError(report);
}

// One folder is one atlas: "backdrop/meadow/sky" belongs to "backdrop-meadow".
std::string AtlasOf(const std::string& drawing) {
    std::string atlas = drawing.substr(0, drawing.rfind('/'));
    std::replace(atlas.begin(), atlas.end(), '/', '-');
    return atlas;
}

std::string KeyOf(const std::vector<const Named*>& drawings) {
    uint64_t hash = 14695981039346656037u;
    auto add = [&](std::string_view text) {
        for (unsigned char c : text)
            hash = (hash ^ c) * 1099511628211u;
    };
    add(VERSION);
    for (const Named* named : drawings) {
        const Drawing& drawing = named->drawing;
        add(named->name);
        add(drawing.svg);
        for (double value : {drawing.pivotX, drawing.pivotY, drawing.slice[0], drawing.slice[1],
                             drawing.slice[2], drawing.slice[3], double(drawing.rows), double(named->detail)})
            add(std::to_string(value) + " ");
    }
    return std::to_string(hash);
}

std::string Content(const std::filesystem::path& file) {
    std::ifstream stream(file);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// Whatever doesn't belong to an atlas that still has drawings.
void RemoveLeftovers(const std::filesystem::path& folder, const std::set<std::string>& atlases) {
    for (auto& entry : std::filesystem::directory_iterator(folder)) {
        if (!atlases.contains(entry.path().stem().string()))
            std::filesystem::remove(entry.path());
    }
}

} // namespace

std::vector<std::string> DrawingNames(const std::filesystem::path& artFolder) {
    std::vector<std::string> names;
    for (auto& entry : std::filesystem::recursive_directory_iterator(artFolder)) {
        auto path = entry.path().lexically_relative(artFolder);
        if (path.extension() != ".svg" || *path.begin() == "kit")
            continue;
        if (!path.has_parent_path())
            throw ArtError(entry.path().string() + ": belongs into a folder");
        names.push_back(path.replace_extension().generic_string());
    }
    std::sort(names.begin(), names.end());
    return names;
}

int BakeAtlases(const std::filesystem::path& artFolder, const std::filesystem::path& output,
                const std::vector<std::string>& scales) {
    Kit kit(artFolder);
    auto names = DrawingNames(artFolder);
    const Enlarged enlarged(artFolder / "enlarged.txt", names);
    std::vector<Named> drawings(names.size());
    ForAll(names.size(), [&](size_t i) {
        drawings[i] = {names[i], kit.Expand(artFolder / (names[i] + ".svg")), enlarged.DetailOf(names[i])};
    });

    std::map<std::string, std::vector<const Named*>> groups;
    std::set<std::string> atlasNames;
    for (const Named& named : drawings) {
        groups[AtlasOf(named.name)].push_back(&named);
        atlasNames.insert(AtlasOf(named.name));
    }

    struct Job {
        Atlas* atlas;
        const Named* drawing;
        double scale;
    };
    std::vector<Atlas> atlases;
    atlases.reserve(groups.size() * scales.size());
    std::vector<Job> jobs;
    for (auto& [name, group] : groups) {
        std::string key = KeyOf(group);
        for (auto& scale : scales) {
            auto folder = output / scale;
            if (Content(folder / (name + ".key")) == key && IsWhole(folder, name))
                continue;
            atlases.push_back({folder, name, key, {}});
            for (const Named* drawing : group)
                jobs.push_back({&atlases.back(), drawing, std::stod(scale)});
        }
    }
    for (auto& scale : scales) {
        std::filesystem::create_directories(output / scale);
        RemoveLeftovers(output / scale, atlasNames);
    }

    // The largest pictures first, so that no core ends long after the others.
    std::stable_sort(jobs.begin(), jobs.end(), [](const Job& a, const Job& b) {
        auto area = [](const Job& job) {
            const double scale = job.scale * job.drawing->detail;
            return job.drawing->drawing.width * job.drawing->drawing.height * scale * scale;
        };
        return area(a) > area(b);
    });
    std::mutex mutex;
    ForAll(jobs.size(), [&](size_t i) {
        const Job& job = jobs[i];
        try {
            auto pictures = Bake(job.drawing->name, job.drawing->drawing, job.scale, job.drawing->detail);
            std::lock_guard lock(mutex);
            std::move(pictures.begin(), pictures.end(), std::back_inserter(job.atlas->pictures));
        } catch (const ArtError& error) {
            throw ArtError((artFolder / (job.drawing->name + ".svg")).string() + ": " + error.what());
        }
    });
    // The key goes first and comes last: an atlas that was written by half is baked again.
    ForAll(atlases.size(), [&](size_t i) {
        Atlas& atlas = atlases[i];
        auto keyFile = atlas.folder / (atlas.name + ".key");
        std::filesystem::remove(keyFile);
        WriteAtlas(atlas.folder, atlas.name, std::move(atlas.pictures));
        std::ofstream(keyFile) << atlas.key;
    });
    return static_cast<int>(atlases.size());
}

} // namespace orbrush::art
