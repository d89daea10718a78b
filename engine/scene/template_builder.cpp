/*
 * Turns XML elements into objects, components and member values in two passes. The first pass
 * walks the elements, expands templates recursively and writes plain values at once, but only
 * queues members that refer to other objects. Finish is the second pass: it looks up the queued
 * names and checks required members, so it has to come after everything is built. A Scope goes
 * down with the elements and carries the document, the parameters and the slot of the template
 * they stand in. A mistake is noted with the chain of places that led to it, and building goes on
 * with the next thing.
 */
#include "engine/scene/template_builder.h"

#include "engine/base/text.h"
#include "engine/object/component_type.h"
#include "engine/object/copy.h"
#include "engine/scene/rect_attributes.h"

#include <cctype>
#include <ranges>

namespace orbrush {
namespace {

// Limits for templates nested in templates and for styles based on styles. Without them one that
// leads back to itself would recurse until the stack ran out.
constexpr int DEEPEST_USE = 40, DEEPEST_STYLE = 10;

// The first character alone decides: "Image" would be a component, "image" a child element. The
// cast is needed because isupper is undefined for negative char values.
bool IsComponentName(const std::string& name) {
    return name[0] == '_' || std::isupper(static_cast<unsigned char>(name[0]));
}

// Whatever is neither empty nor exactly "false" is on, so "0" is on too.
bool IsOn(const std::string& text) {
    return !text.empty() && text != "false";
}

} // namespace

// Innermost first: the element itself, then the one that uses its template, and so on outwards. A
// null place gives an empty list.
Places TemplateBuilder::LinesOf(const Place* place) {
    Places lines;
    for (; place; place = place->usedAt.get())
        lines.push_back(place->document->PlaceOf(place->element));
    return lines;
}

void TemplateBuilder::Complain(const PlaceRef& place, std::string problem) {
    mistakes.Add(LinesOf(place.get()), std::move(problem));
}

// The chain of users is shared with the scope, not copied. The document is held by a bare pointer,
// so it must outlive the place.
TemplateBuilder::PlaceRef TemplateBuilder::PlaceOf(pugi::xml_node element, const Scope& scope) {
    return std::make_shared<const Place>(Place{&scope.document, element, scope.usedAt});
}

// A <use> element is made up in memory, so that a template built for itself takes the same path as
// one used by another.
void TemplateBuilder::BuildTemplate(const std::string& name, Object& parent) {
    pugi::xml_document use;
    use.append_child("use").append_attribute("template").set_value(name.c_str());
    std::string problem;
    std::shared_ptr<Document> document = templates.Load("templates/" + name + ".xml", problem);
    if (!document)
        return mistakes.Add({}, problem);
    // Being outermost keeps the made-up element out of the places of what is built. It dies with
    // this call, while places are kept until Finish.
    Scope scope{*document, {}, nullptr, nullptr, true};
    UseTemplate(name, use.document_element(), parent, scope);
}

void TemplateBuilder::BuildScene(const Document& document, Object& root) {
    Scope scope{document, {}, nullptr, nullptr};
    for (pugi::xml_node element : document.Root().children())
        if (element.type() == pugi::node_element)
            BuildElement(element, root, scope);
}

/// Replaces {parameter} by its value. Numbers in braces are places in a text and stay.
std::string TemplateBuilder::Fill(const std::string& text, Scope& scope, const PlaceRef& place) {
    std::string filled;
    for (size_t at = 0; at < text.size();) {
        // A brace that is never closed, or has no letter after it, is copied like other text. With
        // max = 5, "{0} of {max}" becomes "{0} of 5".
        const size_t end = text[at] == '{' ? text.find('}', at) : text.npos;
        if (end == text.npos || !std::isalpha(static_cast<unsigned char>(text[at + 1]))) {
            filled += text[at++];
            continue;
        }
        const std::string name = text.substr(at + 1, end - at - 1);
        auto parameter = scope.parameters.find(name);
        if (parameter == scope.parameters.end())
            Complain(place, "there is no parameter {" + name + "}");
        else
            filled += parameter->second;
        // Goes on behind the brace in the source text, so braces inside an inserted value are not
        // replaced in turn.
        at = end + 1;
    }
    return filled;
}

TemplateBuilder::Attributes TemplateBuilder::ReadAttributes(pugi::xml_node element, Scope& scope) {
    Attributes attributes;
    const PlaceRef place = PlaceOf(element, scope);
    for (pugi::xml_attribute attribute : element.attributes())
        attributes.emplace_back(attribute.name(), Fill(attribute.value(), scope, place));
    return attributes;
}

// Gives the object made, or null when the condition is off or the template fails. A name other
// than "use" and "object" is a template of the kit: <button> loads templates/kit/button.xml.
Object* TemplateBuilder::BuildElement(pugi::xml_node element, Object& parent, Scope& scope) {
    const std::string kind = element.name();
    const PlaceRef place = PlaceOf(element, scope);
    // Tested before anything is made or loaded. No "if" at all means on, but an "if" that is
    // filled with an empty text means off.
    if (pugi::xml_attribute condition = element.attribute("if");
        condition && !IsOn(Fill(condition.value(), scope, place)))
        return nullptr;
    if (kind == "use")
        return UseTemplate(Fill(element.attribute("template").value(), scope, place), element, parent, scope);
    if (kind != "object")
        return UseTemplate("kit/" + kind, element, parent, scope);

    Attributes attributes = ReadAttributes(element, scope);
    // UseTemplate takes this name as a sign that nobody has named the object, so the two must stay
    // the same.
    Object& object = parent.AddChild("Object");
    // A later mark replaces an earlier one. Children are built after this, so a mark on a child
    // wins over one on its parent.
    for (auto& [name, value] : attributes)
        if (name == "slot" && IsOn(value))
            scope.slot = &object;
    ApplyAttributes(object, attributes, place);
    ApplyChildren(object, object, element, scope);
    return &object;
}

// Builds the template's element in a scope of its own, then lays the using element over the
// result. That order lets the user's attributes and components override what the template has set.
Object* TemplateBuilder::UseTemplate(const std::string& name, pugi::xml_node element, Object& parent,
                                     Scope& scope) {
    const PlaceRef place = PlaceOf(element, scope);
    std::string problem;
    std::shared_ptr<Document> document = templates.Load("templates/" + name + ".xml", problem);
    if (!document) {
        const std::string kind = element.name();
        if (templates.Has(name))
            mistakes.Add({}, problem); // it is the file's, whoever uses it
        else
            Complain(place, kind == "use" ? "there is no template \"" + name + "\""
                                          : "there is no element <" + kind + ">");
        return nullptr;
    }
    // Counts the templates being built inside one another: 40 levels are built, the next is
    // refused. Each way out from here has to lower it again, or later siblings would start too
    // deep.
    if (++depth > DEEPEST_USE) {
        --depth;
        Complain(place, name + " uses itself");
        return nullptr;
    }

    Scope inner{*document, {}, scope.outermost ? nullptr : place, nullptr};
    // The attributes of the template's root are both the list of its parameters and their
    // defaults.
    for (pugi::xml_attribute parameter : document->Root().attributes())
        inner.parameters[parameter.name()] = parameter.value();
    Attributes rest;
    // The values are filled from the outer scope, since braces written by the user mean the
    // parameters of the user's own template. What is not a parameter is kept for the finished
    // object.
    for (auto& [attribute, value] : ReadAttributes(element, scope)) {
        auto parameter = inner.parameters.find(attribute);
        if (parameter != inner.parameters.end())
            parameter->second = value;
        else if (!(attribute == "template" && std::string(element.name()) == "use"))
            rest.emplace_back(attribute, value);
    }
    // A parameter's default may be made of others.
    for (pugi::xml_attribute parameter : document->Root().attributes())
        if (std::string& value = inner.parameters[parameter.name()]; value == parameter.value())
            value = Fill(value, inner, place);

    pugi::xml_node body;
    for (pugi::xml_node child : document->Root().children())
        if (child.type() == pugi::node_element) {
            // Only the first element is built, further ones are just told.
            if (body)
                Complain(PlaceOf(child, inner),
                         "a template has one element at its top, this is a second one");
            else
                body = child;
        }
    Object* object = body ? BuildElement(body, parent, inner) : nullptr;
    --depth;
    // Only a missing element is a mistake. One whose "if" is off gives null too, but silently.
    if (!body)
        Complain(PlaceOf(document->Root(), inner), "the template is empty");
    if (!object)
        return nullptr;
    // Only the last part of the path becomes the name. If the template popups/info consists of a
    // <panel>, the inner call has named the object "panel", which equals the body's name, so it
    // becomes "info" here.
    if (object->name == "Object" ||
        object->name == body.name()) // nobody has named it, but for the kit's element
        object->name = std::filesystem::path(name).filename();
    // Comes after the naming, so that a "name" on the using element wins.
    ApplyAttributes(*object, rest, place);
    // The using element may itself be the slot of the template it is written in, hence the outer
    // scope.
    for (auto& [attribute, value] : rest)
        if (attribute == "slot" && IsOn(value))
            scope.slot = object;
    // Components among the children go to the object, elements into the template's slot if it has
    // one. They are the user's text, so they are read in the outer scope.
    ApplyChildren(*object, inner.slot ? *inner.slot : *object, element, scope);
    if (!scope.slot && inner.slot && &scope.document != &inner.document)
        scope.slot = inner.slot; // a template built on another one lets its users fill the same place
    return object;
}

// The attributes of the rectangle are only gathered in the loop and applied behind it, so their
// order in the file doesn't matter.
void TemplateBuilder::ApplyAttributes(Object& object, const Attributes& attributes, const PlaceRef& place) {
    RectAttributes rectangle(object);
    for (auto& [name, value] : attributes) {
        // Fresh for each attribute, because its state carries meaning: when Read fails and leaves
        // it empty, the attribute is unknown; when it holds a text, the value was wrong.
        std::string problem;
        if (name == "name")
            object.name = value;
        else if (name == "tag")
            object.tag = value;
        else if (name == "active")
            object.active = IsOn(value);
        else if (name == "layer")
            TypeOf<int>().Parse(&object.layer, value, problem);
        else if (name == "if" || name == "slot" || rectangle.Read(name, value, problem))
            continue;
        else if (problem.empty())
            problem = "there is no attribute \"" + name + "\"";
        if (!problem.empty())
            Complain(place, problem);
    }
    rectangle.Apply();
}

// Components and paths refer to object, new elements are put below slot. The two differ only when
// a template with a slot is used.
void TemplateBuilder::ApplyChildren(Object& object, Object& slot, pugi::xml_node element, Scope& scope) {
    for (pugi::xml_node child : element.children()) {
        if (child.type() == pugi::node_pcdata)
            Complain(PlaceOf(element, scope), "text outside of an attribute");
        if (child.type() != pugi::node_element)
            continue;
        const std::string kind = child.name();
        if (IsComponentName(kind)) {
            ApplyComponent(object, child, scope);
        } else if (kind == "at") {
            const std::string path = child.attribute("path").value();
            // Changes an object that stands already, for instance one made by the template
            // underneath. It must have been built before this element is reached.
            if (Ref<Object> below = object.FindBelow(path)) {
                Attributes attributes = ReadAttributes(child, scope);
                // ApplyAttributes would tell the path as an unknown attribute.
                std::erase_if(attributes, [](auto& each) { return each.first == "path"; });
                ApplyAttributes(*below, attributes, PlaceOf(child, scope));
                ApplyChildren(*below, *below, child, scope);
            } else {
                Complain(PlaceOf(child, scope), "there is nothing at \"" + path + "\"");
            }
        } else {
            BuildElement(child, slot, scope);
        }
    }
}

void TemplateBuilder::ApplyComponent(Object& object, pugi::xml_node element, Scope& scope) {
    const PlaceRef place = PlaceOf(element, scope);
    const ComponentType* type = FindComponentType(element.name());
    // A type without a make function can't be created and is told like an unknown one.
    if (!type || !type->make)
        return Complain(place, "there is no component " + std::string(element.name()));
    if (element.attribute("if") && !IsOn(Fill(element.attribute("if").value(), scope, place)))
        return;

    // One that the template underneath has already put there is changed, not doubled.
    Component* component = nullptr;
    // Types are compared by address, so a component of a derived type doesn't count. Of several
    // that match, the last one is taken.
    for (auto& known : object.Components())
        if (&known->GetType() == type)
            component = known.get();
    if (!component || element.attribute("another")) {
        component = &object.AddComponent(*type);
        // Noted only when new, so Finish checks its required members once, however many elements
        // change it later.
        made.emplace_back(component, place);
    }

    Attributes attributes = ReadAttributes(element, scope);
    // Styles go first wherever they are written, so that the element's own attributes override
    // them. An empty style is skipped, which lets a template pass on an optional parameter.
    for (auto& [name, value] : attributes)
        if (name == "style" && !value.empty())
            ApplyStyle(*component, value, place);
    for (auto& [name, value] : attributes)
        if (name != "style" && name != "if" && name != "another")
            SetMember(*component, name, value, place);
    for (pugi::xml_node child : element.children())
        if (child.type() == pugi::node_element)
            Complain(PlaceOf(child, scope), "a component holds attributes only");
}

void TemplateBuilder::ApplyStyle(Component& component, const std::string& style, const PlaceRef& place,
                                 int deep) {
    std::string problem;
    std::shared_ptr<Document> styles = templates.Load("styles.xml", problem);
    if (!styles)
        return mistakes.Add({}, problem);
    const std::string& kind = component.GetType().name;
    pugi::xml_node found;
    // The same style name may exist for several component types, so both have to match.
    for (pugi::xml_node each : styles->Root().children())
        if (each.attribute("name").value() == style && FindComponentType(each.name()) == &component.GetType())
            found = each;
    if (!found || deep > DEEPEST_STYLE)
        return Complain(place, "there is no style \"" + style + "\" for " + kind);
    // Mistakes in a style are told at the style's own line, not at the element that uses it.
    const PlaceRef own = std::make_shared<const Place>(Place{styles.get(), found, nullptr});
    // The base is applied first, so that this style's members override it.
    if (pugi::xml_attribute base = found.attribute("base"))
        ApplyStyle(component, base.value(), own, deep + 1);
    for (pugi::xml_attribute attribute : found.attributes())
        if (std::string name = attribute.name(); name != "name" && name != "base")
            SetMember(component, name, attribute.value(), own);
}

// Plain values are parsed right into the member. References have to wait, since the object they
// name may be built later.
void TemplateBuilder::SetMember(Component& component, const std::string& name, const std::string& text,
                                const PlaceRef& place) {
    const Member* member = component.GetType().record->FindMember(name);
    if (!member)
        return Complain(place, component.GetType().name + " has no \"" + name + "\"");
    const Type& type = *member->type;
    const bool holdsReferences =
        type.kind == Kind::Reference || &type == &TypeOf<BoundCalls>() ||
        (type.kind == Kind::List && static_cast<const ListType&>(type).Element().kind == Kind::Reference);
    if (holdsReferences) {
        // The last text for a member wins. If the earlier one stayed queued, a name that has been
        // overridden would still be looked up and could be told as missing.
        std::erase_if(
            pending, [&](Pending& known) { return known.component == &component && known.member == member; });
        pending.push_back({&component, member, text, place});
        return;
    }
    std::string problem;
    if (!type.Parse(member->In(&component), text, problem))
        Complain(place, name + ": " + problem);
}

// --- References

void TemplateBuilder::Finish() {
    // Components that are gone by now are skipped.
    for (Pending& each : pending)
        if (each.component) {
            if (each.member->type == &TypeOf<BoundCalls>())
                ResolveCalls(each);
            else
                ResolveReference(each);
        }
    // Has to follow the lookups: until then references are not set, and notFound is not filled.
    for (auto& [component, place] : made)
        if (component)
            CheckRequired(*component, *place);
}

void TemplateBuilder::CheckRequired(const Component& component, const Place& place) {
    for (const Member& member : component.GetType().record->members)
        if (member.required) {
            // A reference whose name was wrong counts as filled here, so that one mistake isn't
            // told twice.
            const void* value = member.In(&component);
            mistakes.AddRequired(LinesOf(&place), component.GetType().name + " needs \"" + member.name + "\"",
                                 !member.type->IsEmpty(value) || notFound.contains(value));
        }
}

/// The thing of that name nearest to the one that asks: below it, then below each of those above it.
Tracked* TemplateBuilder::FindTarget(Object& from, std::string_view path, const ReferenceType* type) {
    // The object itself is tried first, then its components in order. Without a type the object
    // will do.
    auto typed = [&](Object& object) -> Tracked* {
        alignas(16) char reference[64]{}; // of the wanted kind, only to ask whether the thing fits
        if (!type || type->Set(reference, &object))
            return &object;
        for (auto& component : object.Components())
            if (type->Set(reference, component.get()))
                return component.get();
        return nullptr;
    };
    if (path == "." || path == "self")
        return typed(from);
    // A name that is found but doesn't fit the type doesn't end the search, it goes on one level
    // higher.
    for (Object* above = &from; above; above = above->parent) {
        if (above->name == path)
            if (Tracked* found = typed(*above))
                return found;
        if (Ref<Object> below = above->FindBelow(path))
            if (Tracked* found = typed(*below))
                return found;
    }
    return nullptr;
}

void TemplateBuilder::ResolveReference(const Pending& pending) {
    void* value = pending.member->In(pending.component.Get());
    auto set = [&](const ReferenceType& type, void* reference, std::string_view path) {
        // An empty text clears the reference without a complaint, so a user can take back what a
        // template has set.
        if (path.empty())
            return void(type.Set(reference, nullptr));
        Tracked* target = FindTarget(pending.component->GetObject(), path, &type);
        if (target)
            return void(type.Set(reference, target));
        // This is the address of the whole member even when a list element failed, as
        // CheckRequired asks for members.
        notFound.insert(value);
        Complain(pending.place,
                 pending.member->name + ": there is no " + type.name + " \"" + std::string(path) + "\"");
    };
    if (pending.member->type->kind == Kind::Reference)
        return set(static_cast<const ReferenceType&>(*pending.member->type), value, Trim(pending.text));

    auto& list = static_cast<const ListType&>(*pending.member->type);
    // The written list replaces what the member held. A name that isn't found still takes up its
    // element, so "a|b|c" without a "b" gives three elements, while blank parts give none.
    list.Reset(value);
    for (std::string_view part : Split(pending.text, '|'))
        if (!Trim(part).empty())
            set(static_cast<const ReferenceType&>(list.Element()), list.Append(value), Trim(part));
}

BoundCall TemplateBuilder::FindCall(Object& from, std::string_view text) {
    BoundCall call;
    // The argument is cut off first, so that a point inside it isn't taken for the one behind the
    // owner. "Tabs.Show(2)" gives the argument "2", then the owner "Tabs" and the operation
    // "Show".
    if (size_t open = text.find('('); open != text.npos && text.back() == ')') {
        call.argument = text.substr(open + 1, text.size() - open - 2);
        call.hasArgument = true;
        text = text.substr(0, open);
    }
    const size_t point = text.rfind('.');
    const std::string_view owner = point == text.npos ? "" : text.substr(0, point);
    call.operation = text.substr(point == text.npos ? 0 : point + 1);

    // A screen's own Close goes before that of the kit's element which it is built on.
    auto offers = [&](Object& object) -> Tracked* {
        for (auto& component : object.Components() | std::views::reverse)
            if (FindOperation(*component, call.operation))
                return component.get();
        // An object's own operations count only when an owner is written. Otherwise the asking
        // object would answer such a call before any component above it could.
        return !owner.empty() && FindOperation(object, call.operation) ? &object : nullptr;
    };
    // Without an owner only the asking object and those above it are tried. With one, the search
    // also looks below each of them, and the nearest match ends it.
    for (Object* above = &from; above && !call.target; above = above->parent) {
        if (owner.empty() || above->name == owner)
            call.target = offers(*above);
        if (!call.target && !owner.empty())
            if (Ref<Object> below = above->FindBelow(owner))
                call.target = offers(*below);
    }
    return call;
}

void TemplateBuilder::ResolveCalls(const Pending& pending) {
    auto& calls = *static_cast<BoundCalls*>(pending.member->In(pending.component.Get()));
    // The written calls replace those that the member held.
    calls.calls.clear();
    for (std::string_view text : Split(pending.text, ';')) {
        text = Trim(text);
        if (text.empty())
            continue;
        const BoundCall call = FindCall(pending.component->GetObject(), text);
        if (call.target)
            calls.calls.push_back(call);
        else
            Complain(pending.place,
                     pending.member->name + ": nothing here can do \"" + std::string(text) + "\"");
    }
}

} // namespace orbrush
