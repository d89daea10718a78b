#pragma once

#include "engine/base/color.h"
#include "engine/draw/color_matrix.h"
#include "engine/draw/picture.h"
#include "engine/text/text.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

class Members;

/// A named look of resources/materials.xml, shared by all that wear it: change it, and all of them change.
struct Material {
    Color color;           // times the picture's own
    ColorMatrix mix;       // of the picture's own colours, before they are multiplied
    bool additive = false; // light: it brightens what is behind
    /// Laid over the picture, within its outline: so many times across and up, moved by so many of its own
    /// sizes.
    Picture texture;
    Vec2 textureScale{1, 1}, textureOffset;
    static void Describe(Members& members);
};

/// "#FFFFFF", "#FFFFFF #FFD040" from top to bottom, or four: upper left and right, lower left and right.
bool ParseText(TextFill& fill, std::string_view text, std::string& problem);
std::string FormatText(const TextFill& fill);

/// The outline, shadow and colouring of letters. Distances are shares of the text's size.
struct TextMaterial {
    TextFill fill; // times the text's own colour: one, from top to bottom, or between four corners
    float outline = 0;
    Color outlineColor{0, 0, 0, 1};
    Color shadowColor{0, 0, 0, 0};
    float shadowX = 0, shadowY = 0.06f, shadowSoftness = 0;
    static void Describe(Members& members);
};

/// What wears a material holds one of these. In templates it is the material's name: material="grey".
template <class T> class MaterialRef {
public:
    MaterialRef() = default;
    MaterialRef(std::nullptr_t) {}
    MaterialRef(std::shared_ptr<T> material) : material(std::move(material)) {}
    T* operator->() const { return material.get(); }
    T& operator*() const { return *material; }
    T* Get() const { return material.get(); }
    explicit operator bool() const { return material != nullptr; }
    bool operator==(const MaterialRef&) const = default;

private:
    std::shared_ptr<T> material;
};

/// All named looks.
class Materials {
public:
    explicit Materials(const std::string& file);

    std::string NameOf(const void* material) const;
    /// What is wrong with the file, each with its line.
    const std::vector<std::string>& Problems() const { return problems; }

private:
    friend bool ParseText(MaterialRef<Material>&, std::string_view, std::string&);
    friend bool ParseText(MaterialRef<TextMaterial>&, std::string_view, std::string&);
    std::map<std::string, std::shared_ptr<Material>, std::less<>> looks;
    std::map<std::string, std::shared_ptr<TextMaterial>, std::less<>> textLooks;
    std::vector<std::string> problems;
};

bool ParseText(MaterialRef<Material>& material, std::string_view text, std::string& problem);
std::string FormatText(const MaterialRef<Material>& material);
bool ParseText(MaterialRef<TextMaterial>& material, std::string_view text, std::string& problem);
std::string FormatText(const MaterialRef<TextMaterial>& material);

} // namespace orbrush
