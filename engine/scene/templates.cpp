/*
 * Loads the XML files, builds each template once as a sleeping prototype on a hidden shelf scene,
 * and makes objects by copying it; scenes are built directly. Documents and prototypes are cached
 * until ForgetChanged sees a changed file and drops them together. A background task can parse
 * files early: its result is collected into ahead without waiting, and Load looks there before it
 * reads from disk. TemplateBuilder calls back into Load for the templates and styles it meets.
 * Mistakes gather in one place until they are logged or returned.
 */
#include "engine/scene/templates.h"

#include "engine/base/log.h"
#include "engine/object/component_type.h"
#include "engine/object/guard.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/scene/document.h"
#include "engine/scene/template_builder.h"

#include <algorithm>
#include <chrono>

namespace orbrush {
namespace {

// The builder writes members directly at their addresses, so components learn of it only through
// this call.
void TellMembersChanged(Object& object) {
    for (auto& component : object.GetAllBelow<Component>(true))
        Guarded(object.name, [&] { component->OnMembersChanged(); });
}

} // namespace

Templates::Templates(World& world, std::string resourceFolder)
    : world(world), folder(std::move(resourceFolder)),
      shelf(std::make_unique<Scene>(world, "Templates", -1)) {
    // Keeps everything on the shelf asleep. ForgetChanged has to repeat this for a new shelf.
    shelf->root->activeInTree = false;
}

Templates::~Templates() = default;

// Touches none of the caches, because ReadAhead calls it from another thread.
Templates::File Templates::Read(const std::string& relativePath, std::string& problem) const {
    std::error_code error;
    const std::filesystem::path path = folder / relativePath;
    // Taken before the content is read: if the file is saved in between, the old time is kept and
    // ForgetChanged notices. A missing file gives the smallest time instead of an exception.
    const auto time = std::filesystem::last_write_time(path, error);
    return {Document::Load(path, relativePath, problem), time};
}

void Templates::ReadAhead() {
    // The task fills a map of its own and hands it over through the future, so the members need no
    // lock.
    reading = std::async(std::launch::async, [this] {
        std::map<std::string, File> files;
        std::string problem; // told when the file is needed
        for (const char* kind : {"scenes", "templates"})
            for (const std::string& name : NamesIn(kind)) {
                const std::string path = std::string(kind) + "/" + name + ".xml";
                // A file that can't be parsed is left out, so Load reads it again and gets the
                // problem's text.
                if (File file = Read(path, problem); file.document)
                    files[path] = std::move(file);
            }
        return files;
    });
}

void Templates::TakeWhatWasRead() {
    // A wait of zero only asks whether the task is done. After get the future is no longer valid,
    // so the result is taken once.
    if (reading.valid() && reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        ahead = reading.get();
}

void Templates::UseSpareTime() {
    constexpr std::chrono::milliseconds SPARE(4); // of a sixtieth of a second
    const std::string folder = "templates/", ending = ".xml";
    TakeWhatWasRead();
    // The clock is looked at between templates only, so a large one may overrun the limit.
    for (const auto end = std::chrono::steady_clock::now() + SPARE; std::chrono::steady_clock::now() < end;) {
        // The keys are sorted and "scenes/" comes before "templates/", so reaching the end means
        // that no template is left.
        const auto next = ahead.lower_bound(folder);
        if (next == ahead.end())
            return;
        // Copied, because building the prototype may take this entry out of ahead, and next would
        // then be invalid. For "templates/kit/button.xml" the name is "kit/button".
        const std::string path = next->first;
        const std::string name = path.substr(folder.size(), path.size() - folder.size() - ending.size());
        const bool isNew = !prototypes.contains(name);
        Mistakes found;
        Prototype(name, found);
        if (isNew && !found.TakeNew().empty())
            prototypes.erase(name); // it may only be whole as a part of another; else who needs it tells
        ahead.erase(path);          // it may have been read before by who couldn't wait
    }
}

Templates::File Templates::TakeFromAhead(const std::string& relativePath) {
    TakeWhatWasRead();
    const auto file = ahead.extract(relativePath);
    return file ? file.mapped() : File();
}

std::shared_ptr<Document> Templates::Load(const std::string& relativePath, std::string& problem) {
    auto known = documents.find(relativePath);
    if (known != documents.end())
        return known->second;
    File file = TakeFromAhead(relativePath);
    if (!file.document)
        file = Read(relativePath, problem);
    // The time is noted even when loading failed, so that a repaired file counts as changed. The
    // failure itself isn't cached: each further call tries again and gives the problem anew.
    readAt[relativePath] = file.time;
    if (file.document)
        documents[relativePath] = file.document;
    return file.document;
}

bool Templates::Has(const std::string& name) const {
    return std::filesystem::exists(folder / "templates" / (name + ".xml"));
}

// A null result is cached as well, so a template that failed isn't rebuilt at each request.
Object* Templates::Prototype(const std::string& name, Mistakes& found) {
    auto known = prototypes.find(name);
    if (known != prototypes.end())
        return known->second;
    Object& shelfRoot = *shelf->root;
    // The builder appends to the shelf, so the count before building is the index of the new
    // object, if one was made.
    const size_t place = shelfRoot.ChildCount();
    TemplateBuilder builder(*this, found);
    builder.BuildTemplate(name, shelfRoot);
    builder.Finish();
    Object* prototype = shelfRoot.ChildCount() > place ? &shelfRoot.Child(place) : nullptr;
    return prototypes[name] = prototype;
}

bool Templates::LogMistakes() {
    const std::vector<std::string> found = mistakes.TakeNew();
    for (const std::string& mistake : found)
        LogError(mistake);
    return !found.empty();
}

Ref<Object> Templates::Make(const std::string& name, Object* parent) {
    Object* prototype = Prototype(name);
    // Logged even when there is a prototype, since it may have been built with mistakes. The
    // general message below is only for a failure that has logged nothing new.
    const bool isExplained = LogMistakes();
    if (prototype)
        return prototype->Copy(parent ? parent : world.ActiveScene().root.get());
    if (!isExplained)
        LogError("templates/" + name + ".xml: nothing was made of it");
    return nullptr;
}

bool Templates::Build(const std::string& sceneName, Scene& scene) {
    std::string problem;
    std::shared_ptr<Document> document = Load("scenes/" + sceneName + ".xml", problem);
    if (!document) {
        LogError(problem);
        return false;
    }
    TemplateBuilder builder(*this, mistakes);
    scene.root->activeInTree = false; // everything wakes up together, when all of it stands
    builder.BuildScene(*document, *scene.root);
    builder.Finish();
    LogMistakes();
    // Comes after Finish, when the references are set, and before anything wakes.
    TellMembersChanged(*scene.root);
    scene.root->activeInTree = true;
    std::vector<Ref<Object>> awake; // some leave for other scenes when they wake
    for (size_t i = 0; i < scene.RootCount(); ++i)
        awake.push_back(&scene.Root(i));
    // Waking one object may destroy another; its reference is then empty and is skipped.
    for (const Ref<Object>& object : awake)
        if (object)
            object->UpdateActive();
    return true;
}

std::vector<std::string> Templates::CheckAll() {
    for (const std::string& name : Names())
        Prototype(name);
    for (const std::string& name : SceneNames()) {
        std::string problem;
        if (std::shared_ptr<Document> document = Load("scenes/" + name + ".xml", problem)) {
            // Scenes are built below the shelf's sleeping root, so checking them doesn't wake
            // their objects.
            Object& top = shelf->root->AddChild(name);
            TemplateBuilder builder(*this, mistakes);
            builder.BuildScene(*document, top);
            builder.Finish();
        } else {
            mistakes.Add({}, problem);
        }
    }
    return mistakes.TakeNew();
}

bool Templates::ForgetChanged() {
    std::error_code error;
    // Only files that were asked for through Load are compared. One change drops everything, as it
    // isn't recorded which templates build on which files.
    const bool changed = std::any_of(readAt.begin(), readAt.end(), [&](auto& entry) {
        return std::filesystem::last_write_time(folder / entry.first, error) != entry.second;
    });
    if (!changed)
        return false;
    documents.clear();
    ahead.clear();
    readAt.clear();
    // The prototypes point into the old shelf, so they have to go along with it.
    prototypes.clear();
    mistakes = {};
    shelf = std::make_unique<Scene>(world, "Templates", -1);
    shelf->root->activeInTree = false;
    return true;
}

std::vector<std::string> Templates::NamesIn(const std::string& wanted) const {
    std::vector<std::string> names;
    std::error_code error;
    // With the error code, a missing folder gives an empty list instead of an exception.
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder / wanted, error))
        if (entry.path().extension() == ".xml")
            names.push_back(std::filesystem::relative(entry.path(), folder / wanted).replace_extension());
    std::sort(names.begin(), names.end());
    return names;
}

std::vector<std::string> Templates::Names(const std::string& bundle) const {
    std::vector<std::string> names = NamesIn("templates");
    // The slash keeps the bundle "kit" from matching "kitchen/table". An empty bundle keeps all
    // names.
    std::erase_if(
        names, [&](const std::string& name) { return !bundle.empty() && name.rfind(bundle + "/", 0) != 0; });
    return names;
}

std::vector<std::string> Templates::SceneNames() const {
    return NamesIn("scenes");
}

// Gives -1 when the scene can't be loaded or has no index.
int Templates::SceneIndex(const std::string& sceneName) {
    std::string problem;
    std::shared_ptr<Document> document = Load("scenes/" + sceneName + ".xml", problem);
    if (!document && std::filesystem::exists(folder / "scenes" / (sceneName + ".xml")))
        LogOnce(LogLevel::Error, problem); // all scenes are asked whenever one is opened by its index
    return document ? document->Root().attribute("index").as_int(-1) : -1;
}

std::string Templates::SceneName(int buildIndex) {
    // Loads the scenes in order of name until one matches, so the first wins if two share an
    // index.
    for (const std::string& name : SceneNames())
        if (SceneIndex(name) == buildIndex)
            return name;
    return "";
}

} // namespace orbrush
