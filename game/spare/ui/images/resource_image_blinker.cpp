/*
 * Fills the blinker's list of pictures from a folder. The flag isStarted holds this back until
 * OnStarted; after that each enabling tries again for as long as the list is empty.
 */
#include "game/spare/ui/images/resource_image_blinker.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"

namespace orbrush {
static const ComponentName<ResourceImageBlinker> RESOURCE_IMAGE_BLINKER("ResourceImageBlinker");

void ResourceImageBlinker::Describe(Members& members) {
    ImageBlinker::Describe(members);
    members.Add("folderPath", &ResourceImageBlinker::folderPath);
}

void ResourceImageBlinker::OnStarted() {
    isStarted = true;
    Initialize();
}

void ResourceImageBlinker::OnEnabled() {
    ImageBlinker::OnEnabled();
    // An enabling that comes before the start leaves the loading to OnStarted.
    if (isStarted)
        Initialize();
}

void ResourceImageBlinker::Initialize() {
    if (images.empty())
        images = App().pictures->Folder(folderPath);
}

} // namespace orbrush
