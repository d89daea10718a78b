#pragma once

#include "engine/object/event.h"
#include "engine/object/object.h"
#include "engine/scene/document.h"
#include "engine/scene/mistakes.h"
#include "engine/scene/templates.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace orbrush {

/// Turns the elements of one file, and of the templates that it uses, into sleeping objects.
class TemplateBuilder {
public:
    TemplateBuilder(Templates& templates, Mistakes& mistakes) : templates(templates), mistakes(mistakes) {}

    /// The single element inside <template>.
    void BuildTemplate(const std::string& name, Object& parent);
    /// All elements inside <scene>.
    void BuildScene(const Document& document, Object& root);
    /// Looks up the references, which takes that everything stands.
    void Finish();

    /// A call as it is written: "Close", "SettingsPopUp.Close" or "Tabs.Show(2)". Without a target when
    /// nothing near the object can do it.
    static BoundCall FindCall(Object& from, std::string_view text);

private:
    /// An element, and the one that uses the template it stands in. The line is counted when somebody asks.
    struct Place {
        const Document* document;
        pugi::xml_node element;
        std::shared_ptr<const Place> usedAt;
    };
    using PlaceRef = std::shared_ptr<const Place>;
    /// Where an element's text comes from: its file, and the parameters of the template that it stands in.
    struct Scope {
        const Document& document;
        std::map<std::string, std::string> parameters;
        PlaceRef usedAt; // the element that uses the template
        Object* slot = nullptr;
        bool outermost = false; // nobody uses it, it is made for itself
    };
    struct Pending {
        Ref<Component> component;
        const Member* member;
        std::string text;
        PlaceRef place;
    };
    using Attributes = std::vector<std::pair<std::string, std::string>>;

    Object* BuildElement(pugi::xml_node element, Object& parent, Scope& scope);
    Object* UseTemplate(const std::string& name, pugi::xml_node element, Object& parent, Scope& scope);
    void ApplyAttributes(Object& object, const Attributes& attributes, const PlaceRef& place);
    void ApplyChildren(Object& object, Object& slot, pugi::xml_node element, Scope& scope);
    void ApplyComponent(Object& object, pugi::xml_node element, Scope& scope);
    void ApplyStyle(Component& component, const std::string& style, const PlaceRef& place, int depth = 0);
    void SetMember(Component& component, const std::string& name, const std::string& text,
                   const PlaceRef& place);

    void ResolveReference(const Pending& pending);
    void ResolveCalls(const Pending& pending);
    void CheckRequired(const Component& component, const Place& place);
    Tracked* FindTarget(Object& from, std::string_view path, const ReferenceType* type);

    Attributes ReadAttributes(pugi::xml_node element, Scope& scope);
    std::string Fill(const std::string& text, Scope& scope, const PlaceRef& place);
    static PlaceRef PlaceOf(pugi::xml_node element, const Scope& scope);
    static Places LinesOf(const Place* place);
    void Complain(const PlaceRef& place, std::string problem);

    Templates& templates;
    Mistakes& mistakes;
    std::vector<Pending> pending;
    std::vector<std::pair<Ref<Component>, PlaceRef>> made;
    std::set<const void*> notFound; // references whose name is wrong, which is told already
    int depth = 0;
};

} // namespace orbrush
