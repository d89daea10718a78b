#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

class Figure;
class Rig;

/// All characters and other jointed figures by name, read from resources/skeletons when first asked for. How
/// the files are written stands in the README there.
class Figures {
public:
    Figures(); // of the running application: App().Service<Figures>()
    explicit Figures(const std::string& resourceFolder) : folder(resourceFolder + "/skeletons/") {}

    /// Null, logged once, when the file is missing or wrong.
    std::shared_ptr<const Figure> Find(const std::string& name);
    bool Has(const std::string& name) const;
    std::vector<std::string> Names() const;
    /// Reads all and tells what is wrong with them.
    std::vector<std::string> CheckAll();
    /// All figures are read anew when next asked for.
    void Forget();

private:
    std::shared_ptr<const Rig> FindRig(const std::string& name, std::vector<std::string>& problems);
    std::shared_ptr<const Figure> Read(const std::string& name, std::vector<std::string>& problems);

    std::string folder;
    std::map<std::string, std::shared_ptr<const Figure>> figures;
    std::map<std::string, std::shared_ptr<const Rig>> rigs;
};

} // namespace orbrush
