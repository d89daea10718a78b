#include "game/spare/core/serializers.h"

#include "engine/base/text.h"
#include "game/core/log.h"

#include <pugixml.hpp>

#include <sstream>
#include <stdexcept>

namespace orbrush {
namespace {

/// As XML calls a type: an element that has no member's name, in a list or at the top.
std::string ElementName(const Type& type) {
    switch (type.kind) {
    case Kind::Bool:
        return "boolean";
    case Kind::Text:
        return "string";
    case Kind::Number:
        return static_cast<const NumberType&>(type).single ? "float" : "double";
    case Kind::Custom:
        return type.name == "DateTime" ? "dateTime" : type.name;
    case Kind::Optional:
        return ElementName(static_cast<const OptionalType&>(type).Element());
    case Kind::List: {
        std::string element = ElementName(static_cast<const ListType&>(type).Element());
        element[0] = char(std::toupper(static_cast<unsigned char>(element[0])));
        return "ArrayOf" + element;
    }
    default:
        return type.name;
    }
}

[[noreturn]] void Refuse(const Type& type) {
    throw std::runtime_error("a " + type.name + " has no form in XML");
}

void Add(pugi::xml_node parent, const std::string& name, const Type& type, const void* value) {
    if (type.kind == Kind::Optional) {
        const auto& optional = static_cast<const OptionalType&>(type);
        if (const void* element = optional.Get(value))
            Add(parent, name, optional.Element(), element);
        return;
    }
    pugi::xml_node node = parent.append_child(name.c_str());
    if (type.kind == Kind::Record) {
        for (const Member& member : static_cast<const RecordType&>(type).members)
            if (!member.compute)
                Add(node, member.name, *member.type, member.In(value));
    } else if (type.kind == Kind::List) {
        const auto& list = static_cast<const ListType&>(type);
        for (size_t i = 0; i < list.Count(value); ++i)
            Add(node, ElementName(list.Element()), list.Element(), list.At(value, i));
    } else if (type.kind == Kind::Map || type.kind == Kind::Reference) {
        Refuse(type);
    } else if (const std::string text = type.Format(value); !text.empty()) {
        node.text().set(text.c_str());
    }
}

void Take(pugi::xml_node node, const Type& type, void* value) {
    if (type.kind == Kind::Optional) {
        const auto& optional = static_cast<const OptionalType&>(type);
        Take(node, optional.Element(), optional.Emplace(value));
    } else if (type.kind == Kind::Record) {
        for (pugi::xml_node child : node.children())
            if (const Member* member = static_cast<const RecordType&>(type).FindMember(child.name());
                member && !member->compute)
                Take(child, *member->type, member->In(value));
    } else if (type.kind == Kind::List) {
        const auto& list = static_cast<const ListType&>(type);
        list.Reset(value);
        for (pugi::xml_node child : node.children())
            if (void* element = list.Append(value))
                Take(child, list.Element(), element);
    } else if (type.kind == Kind::Map || type.kind == Kind::Reference) {
        Refuse(type);
    } else if (std::string problem; !type.Parse(value, node.text().get(), problem)) {
        throw std::runtime_error(std::string(node.name()) + ": " + problem);
    }
}

} // namespace

std::string ZibXmlSerializer::Write(const Type& type, const void* value) {
    pugi::xml_document document;
    Add(document, ElementName(type), type, value);
    std::ostringstream stream;
    document.save(stream, "", pugi::format_raw | pugi::format_no_declaration);
    const std::string text = stream.str();
    ZibLog::Dbg("[success] Xml Serializing object " + type.name + " size: " + std::to_string(text.size()));
    return text;
}

void ZibXmlSerializer::Read(std::string_view text, const Type& type, void* value) {
    ZibLog::Dbg("Xml De Serializing object of " + type.name);
    pugi::xml_document document;
    const pugi::xml_parse_result result =
        document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!result)
        throw std::runtime_error(std::string("this is no XML: ") + result.description());
    if (document.document_element().name() != ElementName(type))
        throw std::runtime_error(std::string("a <") + document.document_element().name() + "> is no " +
                                 type.name);
    Take(document.document_element(), type, value);
}

} // namespace orbrush
