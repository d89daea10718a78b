#include "engine/draw/material.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/draw/screen.h"
#include "engine/reflect/describe.h"
#include "engine/scene/document.h"

namespace orbrush {
namespace {

template <class T>
void ReadLook(const Document& document, pugi::xml_node element, T& look, std::vector<std::string>& problems) {
    const RecordType& record = RecordOf<T>();
    for (pugi::xml_attribute attribute : element.attributes()) {
        const std::string name = attribute.name();
        if (name == "name")
            continue;
        std::string problem;
        const Member* member = record.FindMember(name);
        if (!member)
            problem = record.name + " has no \"" + name + "\"";
        else if (!member->type->Parse(member->In(&look), attribute.value(), problem))
            problem = name + ": " + problem;
        if (!problem.empty())
            problems.push_back(document.PlaceOf(element) + ": " + problem);
    }
}

template <class T, class Map> MaterialRef<T> FindIn(const Map& map, std::string_view name) {
    auto found = map.find(name);
    return found == map.end() ? nullptr : MaterialRef<T>(found->second);
}

std::string Missing(std::string_view name) {
    return "there is no material \"" + std::string(name) + "\"";
}

template <class T>
bool Parse(MaterialRef<T>& material, MaterialRef<T> found, std::string_view text, std::string& problem) {
    material = found;
    if (!material && !text.empty())
        problem = Missing(text);
    return problem.empty();
}

} // namespace

void Material::Describe(Members& members) {
    members.Add("color", &Material::color);
    members.Add("mix", &Material::mix);
    members.Add("additive", &Material::additive);
    members.Add("texture", &Material::texture);
    members.Add("textureScale", &Material::textureScale);
    members.Add("textureOffset", &Material::textureOffset);
}

void TextMaterial::Describe(Members& members) {
    members.Add("fill", &TextMaterial::fill);
    members.Add("outline", &TextMaterial::outline);
    members.Add("outlineColor", &TextMaterial::outlineColor);
    members.Add("shadowColor", &TextMaterial::shadowColor);
    members.Add("shadowX", &TextMaterial::shadowX);
    members.Add("shadowY", &TextMaterial::shadowY);
    members.Add("shadowSoftness", &TextMaterial::shadowSoftness);
}

bool ParseText(TextFill& fill, std::string_view text, std::string& problem) {
    std::vector<Color> colors;
    for (std::string_view part : Split(text, ' '))
        if (!part.empty() && !ParseText(colors.emplace_back(), part, problem))
            return false;
    switch (colors.size()) {
    case 1:
        fill = TextFill(colors[0]);
        return true;
    case 2:
        fill = TextFill(colors[0], colors[1]);
        return true;
    case 4:
        fill = TextFill(colors[0], colors[1], colors[2], colors[3]);
        return true;
    default:
        problem = "\"" + std::string(text) + "\" should be one, two or four colours";
        return false;
    }
}

std::string FormatText(const TextFill& fill) {
    return FormatText(fill.topLeft) + " " + FormatText(fill.topRight) + " " + FormatText(fill.bottomLeft) +
           " " + FormatText(fill.bottomRight);
}

Materials::Materials(const std::string& file) {
    std::string problem;
    const std::shared_ptr<Document> document = Document::Load(file, "materials.xml", problem);
    if (!document) {
        problems.push_back(problem);
        return;
    }
    for (pugi::xml_node element : document->Root().children()) {
        const std::string kind = element.name(), name = element.attribute("name").value();
        if (kind == "Material")
            ReadLook(*document, element, *(looks[name] = std::make_shared<Material>()), problems);
        else if (kind == "TextMaterial")
            ReadLook(*document, element, *(textLooks[name] = std::make_shared<TextMaterial>()), problems);
        else if (element.type() == pugi::node_element)
            problems.push_back(document->PlaceOf(element) + ": <" + kind +
                               "> is neither Material nor TextMaterial");
    }
    for (const std::string& each : problems)
        LogError(each);
}

std::string Materials::NameOf(const void* material) const {
    for (auto& [name, look] : looks)
        if (look.get() == material)
            return name;
    for (auto& [name, look] : textLooks)
        if (look.get() == material)
            return name;
    return "";
}

bool ParseText(MaterialRef<Material>& material, std::string_view text, std::string& problem) {
    return Parse(material, FindIn<Material>(App().screen->materials->looks, text), text, problem);
}
std::string FormatText(const MaterialRef<Material>& material) {
    return App().screen->materials->NameOf(material.Get());
}
bool ParseText(MaterialRef<TextMaterial>& material, std::string_view text, std::string& problem) {
    return Parse(material, FindIn<TextMaterial>(App().screen->materials->textLooks, text), text, problem);
}
std::string FormatText(const MaterialRef<TextMaterial>& material) {
    return App().screen->materials->NameOf(material.Get());
}

} // namespace orbrush
