#pragma once

#include "engine/object/object.h"
#include "engine/scene/mistakes.h"

#include <filesystem>
#include <functional>
#include <future>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace orbrush {

class Document;
class Scene;
class World;

/// Screens are text: builds scenes and copies of templates from the XML files in the resources folder.
/// How such a file is written stands in resources/templates/README.md.
class Templates {
public:
    Templates(World& world, std::string resourceFolder);
    ~Templates();

    /// Begins to read all files on another thread, so that a screen that opens later needn't wait for its
    /// own.
    void ReadAhead();
    /// For moments with nothing else to do: builds what the next screens will be made of.
    void UseSpareTime();
    bool Has(const std::string& name) const; // "popups/ExitDialog"
    /// A copy below a parent, or in a scene of its own accord when there is none. Null, logged, when the file
    /// is missing or wrong.
    Ref<Object> Make(const std::string& name, Object* parent = nullptr);
    bool Build(const std::string& sceneName, Scene& scene);

    /// Reads every scene, template and style, and tells all that is wrong with them and was not logged
    /// before.
    std::vector<std::string> CheckAll();
    /// True when a file has changed since it was read; all are read again when next used.
    bool ForgetChanged();

    std::vector<std::string> Names(const std::string& bundle = "") const;
    std::vector<std::string> SceneNames() const;
    /// The build index that a scene's file gives it; -1 for none.
    int SceneIndex(const std::string& sceneName);
    std::string SceneName(int buildIndex);

private:
    friend class TemplateBuilder;

    struct File {
        std::shared_ptr<Document> document;
        std::filesystem::file_time_type time;
    };
    File Read(const std::string& relativePath, std::string& problem) const;
    void TakeWhatWasRead();
    File TakeFromAhead(const std::string& relativePath);
    std::shared_ptr<Document> Load(const std::string& relativePath, std::string& problem);
    std::vector<std::string> NamesIn(const std::string& folder) const;
    Object* Prototype(const std::string& name) { return Prototype(name, mistakes); }
    Object* Prototype(const std::string& name, Mistakes& found);
    bool LogMistakes(); // true when there were new ones

    World& world;
    std::filesystem::path folder;
    std::map<std::string, std::shared_ptr<Document>> documents;
    std::map<std::string, std::filesystem::file_time_type> readAt;
    std::map<std::string, File> ahead; // read, but not needed yet
    Mistakes mistakes;
    std::map<std::string, Object*> prototypes;
    std::unique_ptr<Scene> shelf; // where prototypes sleep
    std::future<std::map<std::string, File>> reading;
};

} // namespace orbrush
