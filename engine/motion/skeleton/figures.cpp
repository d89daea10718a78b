/*
 * Reads figures and the rigs they share from XML, and keeps both by name. Find goes through Read,
 * which gets the rig from FindRig before the figure itself is read. Failures are kept as null, so
 * a broken file is neither read nor reported again until Forget. Problems are gathered in a list,
 * which Find logs and CheckAll returns.
 */
#include "engine/motion/skeleton/figures.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/draw/pictures.h"
#include "engine/motion/skeleton/rig_reader.h"

#include <filesystem>

namespace orbrush {
Figures::Figures() : Figures(App().options.resources) {}

// Tells only that the file is there; Find may still give null for it.
bool Figures::Has(const std::string& name) const {
    return std::filesystem::exists(folder + name + ".xml");
}

std::vector<std::string> Figures::Names() const {
    return DataReader::FilesIn(folder);
}

std::shared_ptr<const Figure> Figures::Find(const std::string& name) {
    auto known = figures.find(name);
    if (known != figures.end())
        return known->second;
    std::vector<std::string> problems;
    // Stored even when null, which is what keeps the errors from being logged at each call.
    // Problems can also come with a figure that isn't null, as Read returns it whatever ReadFigure
    // noted.
    figures[name] = Read(name, problems);
    for (const std::string& problem : problems)
        LogError(problem);
    return figures[name];
}

std::shared_ptr<const Figure> Figures::Read(const std::string& name, std::vector<std::string>& problems) {
    std::string problem;
    std::shared_ptr<Document> document =
        Document::Load(folder + name + ".xml", "skeletons/" + name + ".xml", problem);
    if (!document) {
        problems.push_back(problem);
        return nullptr;
    }
    auto figure = std::make_shared<Figure>();
    figure->name = name;
    figure->rig = FindRig(document->Root().attribute("rig").value(), problems);
    if (!figure->rig) {
        // A rig that failed earlier comes back as null without a word, so this names each further
        // figure that depends on it.
        problems.push_back(document->PlaceOf(document->Root()) + ": the rig can't be used");
        return nullptr;
    }
    RigReader(*document, problems).ReadFigure(*figure);
    return figure;
}

// The file "rig" is required; without it null is kept for the name. Every other file in the folder
// holds animations, and one that can't be loaded adds a problem but leaves the rig usable.
std::shared_ptr<const Rig> Figures::FindRig(const std::string& name, std::vector<std::string>& problems) {
    auto known = rigs.find(name);
    if (known != rigs.end())
        return known->second;
    auto rig = std::make_shared<Rig>();
    rig->name = name;
    auto load = [&](const std::string& file) {
        std::string problem;
        const std::string path = name + "/" + file + ".xml";
        std::shared_ptr<Document> document = Document::Load(folder + path, "skeletons/" + path, problem);
        if (!document)
            problems.push_back(problem);
        return document;
    };
    std::shared_ptr<Document> bones = load("rig");
    if (!bones)
        return rigs[name] = nullptr;
    // Read before the animations, whose tracks refer to bones and looks by their index in the rig.
    RigReader(*bones, problems).ReadRig(*rig);
    for (const std::string& file : DataReader::FilesIn(folder + name))
        if (file != "rig")
            if (std::shared_ptr<Document> document = load(file))
                RigReader(*document, problems).ReadAnimations(*rig);
    return rigs[name] = rig;
}

std::vector<std::string> Figures::CheckAll() {
    // Kept entries would hide their problems, so all is read afresh. A rig's own problems still
    // appear once, however many figures share it.
    Forget();
    std::vector<std::string> problems;
    for (const std::string& name : Names()) {
        figures[name] = Read(name, problems);
        if (figures[name])
            for (const std::string& picture : figures[name]->Pictures())
                if (!App().pictures->Has(picture))
                    problems.push_back("skeletons/" + name + ".xml: there is no picture \"" + picture + "\"");
    }
    return problems;
}

// Figures and rigs that were handed out live on with their holders; only later calls to Find get
// new ones.
void Figures::Forget() {
    figures.clear();
    rigs.clear();
}

} // namespace orbrush
