#include "tests/support/project_folder.h"

namespace orbrush {

std::string ProjectFolder() { return PROJECT_FOLDER; }

} // namespace orbrush
