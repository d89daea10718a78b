#include "tools/art/kit.h"

#include "tools/art/formula.h"

#include <algorithm>
#include <set>
#include <sstream>

namespace orbrush::art {

namespace {

constexpr std::string_view KIT = "kit:";
constexpr int MAX_DEPTH = 40;

const std::set<std::string_view> PAINTS{"fill", "stroke", "stop-color", "flood-color", "color"};
// What every part and picture understands beside its own parameters.
const std::set<std::string_view> PLACES{"x", "y", "scale", "turn", "opacity"};

std::string Escaped(std::string_view text) {
    std::string escaped;
    for (char c : text) {
        if (c == '&')
            escaped += "&amp;";
        else if (c == '<')
            escaped += "&lt;";
        else if (c == '"')
            escaped += "&quot;";
        else
            escaped += c;
    }
    return escaped;
}

std::vector<double> Numbers(const std::string& text) {
    std::istringstream stream(text);
    std::vector<double> numbers;
    for (double number; stream >> number;)
        numbers.push_back(number);
    return stream.eof() ? numbers : std::vector<double>();
}

} // namespace

struct Scope;

// Writes one picture, element by element.
class Expansion {
public:
    explicit Expansion(const Kit& kit) : kit(kit) {}

    Drawing Picture(const Source& source);

    void Element(pugi::xml_node node, const Scope& scope);

    std::string body;

private:
    void Children(pugi::xml_node node, const Scope& scope);
    void Plain(pugi::xml_node node, const Scope& scope);
    void Repeat(pugi::xml_node node, const Scope& scope);
    void UsePart(pugi::xml_node node, const Scope& scope);
    void UsePicture(pugi::xml_node node, const Scope& scope);
    void OpenPlace(pugi::xml_node node, const Scope& scope);
    std::string Filled(pugi::xml_node node, std::string_view text, const Scope& scope) const;
    std::string Clip(const std::string& outline);
    std::string Assembled(const std::string& viewBox, double width, double height) const;

    const Kit& kit;
    std::map<std::string, std::string> definitions; // gradients and clips, by their id
    int ids = 0;
    int depth = 0;
};

// The names that a formula can use at one place of a file.
struct Scope {
    const Source& source;
    std::map<std::string, std::string, std::less<>> values;
    const Kit::Dress* dress = nullptr;
    const Scope* outer = nullptr; // of a repeat
    pugi::xml_node content;       // what stands inside the call of a part
    const Scope* contentScope = nullptr;

    std::string Value(std::string_view name) const {
        for (const Scope* scope = this; scope; scope = scope->outer)
            if (auto found = scope->values.find(name); found != scope->values.end())
                return found->second;
        throw std::invalid_argument("no parameter '" + std::string(name) + "'");
    }

    const Scope& PartScope() const { return outer ? outer->PartScope() : *this; }
};

std::string Expansion::Filled(pugi::xml_node node, std::string_view text, const Scope& scope) const {
    try {
        return FillIn(text, [&](std::string_view name) { return scope.Value(name); });
    } catch (const std::invalid_argument& error) {
        scope.source.Fail(node, error.what());
    }
}

Drawing Expansion::Picture(const Source& source) {
    Drawing drawing;
    std::string viewBox;
    std::string pivot;
    auto root = source.Root();
    if (std::string_view(root.name()) != "svg")
        source.Fail(root, "a picture starts with <svg>");
    for (auto attribute : root.attributes()) {
        std::string_view name = attribute.name();
        auto numbers = Numbers(attribute.value());
        if (name == "viewBox" && numbers.size() == 4) {
            viewBox = attribute.value();
        } else if (name == "kit:pivot" &&
                   (numbers.size() == 2 || attribute.value() == std::string("origin"))) {
            pivot = attribute.value();
        } else if (name == "kit:slice" && numbers.size() == 4) {
            std::copy(numbers.begin(), numbers.end(), drawing.slice.begin());
        } else if (name == "kit:rows" && numbers.size() == 1 && numbers[0] >= 1) {
            drawing.rows = static_cast<int>(numbers[0]);
        } else if (!name.starts_with("xmlns")) {
            source.Fail(root, "a picture has no " + std::string(name) + "=\"" + attribute.value() + "\"");
        }
    }
    auto box = Numbers(viewBox);
    if (box.size() != 4 || box[2] <= 0 || box[3] <= 0)
        source.Fail(root, "a picture needs its size in units: viewBox=\"0 0 64 64\"");
    drawing.width = box[2];
    drawing.height = box[3];
    if (pivot == "origin") {
        drawing.pivotX = -box[0] / box[2];
        drawing.pivotY = 1 + box[1] / box[3];
    } else if (!pivot.empty()) {
        drawing.pivotX = Numbers(pivot)[0];
        drawing.pivotY = Numbers(pivot)[1];
    }
    if (drawing.slice[0] + drawing.slice[2] > box[2] || drawing.slice[1] + drawing.slice[3] > box[3])
        source.Fail(root, "the borders of kit:slice are wider than the picture");

    Children(root, Scope{source, {{"id", "picture"}}});
    drawing.svg = Assembled(viewBox, drawing.width, drawing.height);
    return drawing;
}

std::string Expansion::Assembled(const std::string& viewBox, double width, double height) const {
    std::string svg =
        "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" "
        "width=\"" +
        NumberText(width) + "\" height=\"" + NumberText(height) + "\" viewBox=\"" + viewBox + "\"><defs>";
    for (auto& [id, text] : definitions)
        svg += text;
    for (auto& [id, text] : kit.definitions)
        if (body.find("#" + id + ")") != body.npos)
            svg += text;
    return svg + "</defs>" + body + "</svg>";
}

void Expansion::Children(pugi::xml_node node, const Scope& scope) {
    for (auto child : node.children()) {
        if (child.type() == pugi::node_element)
            Element(child, scope);
        else if (child.type() == pugi::node_pcdata)
            body += Escaped(Filled(node, child.value(), scope));
    }
}

void Expansion::Element(pugi::xml_node node, const Scope& scope) {
    if (auto condition = node.attribute("kit:if")) {
        auto value = Filled(node, condition.value(), scope);
        if (value.empty() || value == "0" || value == "no")
            return;
    }
    if (++depth > MAX_DEPTH)
        scope.source.Fail(node, "parts use each other in a circle");
    std::string_view name = node.name();
    if (!name.starts_with(KIT)) {
        Plain(node, scope);
    } else if (name == "kit:repeat") {
        Repeat(node, scope);
    } else if (name == "kit:picture") {
        UsePicture(node, scope);
    } else if (name == "kit:content") {
        auto& part = scope.PartScope();
        if (part.contentScope)
            Children(part.content, *part.contentScope);
    } else {
        UsePart(node, scope);
    }
    --depth;
}

void Expansion::Plain(pugi::xml_node node, const Scope& scope) {
    body += "<" + std::string(node.name());
    for (auto attribute : node.attributes()) {
        std::string_view name = attribute.name();
        auto value = Filled(node, attribute.value(), scope);
        if (name == "kit:if")
            continue;
        if (name == "kit:clip") {
            body += " clip-path=\"" + Clip(value) + "\"";
            continue;
        }
        if (name.starts_with(KIT))
            scope.source.Fail(node, "no attribute '" + std::string(name) + "'");
        if (PAINTS.contains(name)) {
            try {
                value = (scope.dress ? scope.dress->palette : kit.palette).Paint(value, definitions);
            } catch (const std::invalid_argument& error) {
                scope.source.Fail(node, error.what());
            }
        }
        body += " " + std::string(name) + "=\"" + Escaped(value) + "\"";
    }
    body += ">";
    Children(node, scope);
    body += "</" + std::string(node.name()) + ">";
}

std::string Expansion::Clip(const std::string& outline) {
    std::string id = "clip-" + std::to_string(std::hash<std::string>()(outline));
    definitions[id] = "<clipPath id=\"" + id + "\"><path d=\"" + Escaped(outline) + "\"/></clipPath>";
    return "url(#" + id + ")";
}

void Expansion::Repeat(pugi::xml_node node, const Scope& scope) {
    int count = std::atoi(Filled(node, node.attribute("count").value(), scope).c_str());
    std::string name = node.attribute("as").as_string("i");
    if (count < 1 || count > 10000)
        scope.source.Fail(node, "a repeat needs a count");
    for (int i = 0; i < count; ++i) {
        Scope inner{scope.source, {{name, std::to_string(i)}}, scope.dress};
        inner.outer = &scope;
        Children(node, inner);
    }
}

void Expansion::OpenPlace(pugi::xml_node node, const Scope& scope) {
    auto given = [&](const char* name, const char* otherwise) {
        return Escaped(Filled(node, node.attribute(name).as_string(otherwise), scope));
    };
    body += "<g transform=\"translate(" + given("x", "0") + " " + given("y", "0") + ") rotate(" +
            given("turn", "0") + ") scale(" + given("scale", "1") + ")\" opacity=\"" + given("opacity", "1") +
            "\">";
}

void Expansion::UsePart(pugi::xml_node node, const Scope& scope) {
    auto name = std::string_view(node.name()).substr(KIT.size());
    auto part = kit.parts.find(name);
    const Kit::Dress* dress = scope.dress;
    if (dress)
        if (auto dressed = dress->parts.find(name); dressed != dress->parts.end()) {
            part = dressed;
            dress = nullptr; // it is made of usual parts
        }
    if (part == kit.parts.end())
        scope.source.Fail(node, "no part '" + std::string(name) + "' in the kit");
    auto definition = part->second.node;

    Scope inner{*part->second.source, {{"id", std::string(name) + "-" + std::to_string(++ids)}}, dress};
    inner.content = node;
    inner.contentScope = &scope;
    for (auto parameter : definition.attributes())
        if (std::string_view(parameter.name()) != "name")
            inner.values[parameter.name()] = Filled(definition, parameter.value(), inner);
    for (auto attribute : node.attributes()) {
        std::string_view given = attribute.name();
        if (definition.attribute(attribute.name()) && given != "name")
            inner.values[attribute.name()] = Filled(node, attribute.value(), scope);
        else if (!PLACES.contains(given) && given != "kit:if")
            scope.source.Fail(node,
                              "part '" + std::string(name) + "' has no parameter '" + attribute.name() + "'");
    }
    for (auto& [parameter, value] : inner.values)
        if (value.empty())
            scope.source.Fail(node,
                              "part '" + std::string(name) + "' needs its parameter '" + parameter + "'");

    OpenPlace(node, scope);
    Children(definition, inner);
    body += "</g>";
}

void Expansion::UsePicture(pugi::xml_node node, const Scope& scope) {
    auto name = Filled(node, node.attribute("name").value(), scope);
    auto file = kit.artFolder / (name + ".svg");
    if (name.empty() || !std::filesystem::exists(file))
        scope.source.Fail(node, "no picture '" + name + "'");
    for (auto attribute : node.attributes())
        if (!PLACES.contains(attribute.name()) && std::string_view(attribute.name()) != "name" &&
            std::string_view(attribute.name()) != "dress" && std::string_view(attribute.name()) != "kit:if")
            scope.source.Fail(node, "a picture has no parameter '" + std::string(attribute.name()) + "'");
    const Kit::Dress* dress = scope.dress;
    if (auto wanted = node.attribute("dress")) {
        auto found = kit.dresses.find(wanted.value());
        if (found == kit.dresses.end())
            scope.source.Fail(node, "no dress '" + std::string(wanted.value()) + "' in the kit");
        dress = &found->second;
    }
    Source picture(file);
    OpenPlace(node, scope);
    Children(picture.Root(), Scope{picture, {{"id", "picture-" + std::to_string(++ids)}}, dress});
    body += "</g>";
}

Kit::Kit(const std::filesystem::path& artFolder) : artFolder(artFolder) {
    std::vector<std::filesystem::path> files;
    for (auto& entry : std::filesystem::directory_iterator(artFolder / "kit"))
        if (entry.path().extension() == ".svg")
            files.push_back(entry.path());
    std::sort(files.begin(), files.end());
    // Filters may use the palette, whichever file comes first.
    for (auto& file : files) {
        auto& source = sources.emplace_back(file);
        for (auto colour : source.Root().children("kit:colour"))
            AddColour(source, colour);
    }
    for (auto& source : sources)
        Read(source);
    for (auto& [season, dress] : dresses)
        for (auto& [name, part] : dress.parts)
            if (!parts.contains(name))
                part.source->Fail(part.node, "no part '" + name + "' to dress");
}

void Kit::AddPart(const Source& source, pugi::xml_node node, Parts& parts) {
    std::string name = node.attribute("name").value();
    if (name.empty() || !parts.emplace(name, Part{&source, node}).second)
        source.Fail(node, "a part needs a name of its own, not '" + name + "'");
}

void Kit::AddDress(const Source& source, pugi::xml_node node) {
    Dress& dress = dresses[node.attribute("name").value()];
    dress.palette = palette;
    try {
        dress.palette.SetLand(node.attribute("land").value());
        for (auto colour : node.children("kit:colour"))
            for (auto shade : colour.attributes())
                if (std::string_view(shade.name()) != "name")
                    dress.palette.Replace(colour.attribute("name").value(), shade.name(), shade.value());
    } catch (const std::invalid_argument& error) {
        source.Fail(node, error.what());
    }
    for (auto part : node.children("kit:part"))
        AddPart(source, part, dress.parts);
}

void Kit::AddColour(const Source& source, pugi::xml_node node) {
    std::string name = node.attribute("name").value();
    if (name.empty())
        source.Fail(node, "a colour needs a name");
    try {
        for (auto shade : node.attributes())
            if (std::string_view(shade.name()) != "name")
                palette.Add(name, shade.name(), shade.value());
    } catch (const std::invalid_argument& error) {
        source.Fail(node, error.what());
    }
}

void Kit::Read(const Source& source) {
    for (auto node : source.Root().children()) {
        std::string_view kind = node.name();
        if (kind == "kit:part") {
            AddPart(source, node, parts);
        } else if (kind == "kit:dress") {
            AddDress(source, node);
        } else if (kind == "defs") {
            for (auto definition : node.children()) {
                Expansion expansion(*this);
                expansion.Element(definition, Scope{source, {}});
                definitions[definition.attribute("id").value()] = expansion.body;
            }
        } else if (kind != "kit:colour") {
            source.Fail(node,
                        "the kit holds kit:colour, kit:part, kit:dress and defs, no " + std::string(kind));
        }
    }
}

Drawing Kit::Expand(const std::filesystem::path& file) const {
    return Expansion(*this).Picture(Source(file));
}

} // namespace orbrush::art
