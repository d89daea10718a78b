/*
 * Makes copies of templates by path, and turns a template value into its path text and back.
 */
#include "game/core/object_template.h"

#include "engine/app/application.h"

namespace orbrush {

Ref<Object> ObjectTemplate::Copy(Object* parent) const {
    return path.empty() ? nullptr : App().templates.Make(path, parent);
}

bool ParseText(ObjectTemplate& objectTemplate, std::string_view text, std::string& problem) {
    objectTemplate = ObjectTemplate(std::string(text));
    // An empty text names no template and passes unchecked. `problem` must come in empty, since
    // the result looks at nothing else.
    if (objectTemplate && !App().templates.Has(objectTemplate.Path()))
        problem = "there is no template \"" + std::string(text) + "\"";
    return problem.empty();
}

std::string FormatText(const ObjectTemplate& objectTemplate) { return objectTemplate.Path(); }

} // namespace orbrush
