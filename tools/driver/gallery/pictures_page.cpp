#include "tools/driver/gallery/pictures_page.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<PicturesPage> PICTURES_PAGE("PicturesPage");
} // namespace

void PicturesPage::Describe(Members& members) {
    Component::Describe(members);
    members.Add("sample", &PicturesPage::sample).Required();
    members.Add("folder", &PicturesPage::folder);
    members.Operation("Show", &PicturesPage::Show);
}

void PicturesPage::OnStarted() {
    Show(folder);
}

void PicturesPage::Show(std::string wanted) {
    Object& sheet = *sample->GetParent();
    for (size_t i = 0; i < sheet.ChildCount(); ++i)
        if (sample != &sheet.Child(i))
            sheet.Child(i).Destroy();
    for (const Picture& picture : App().pictures->Folder(wanted)) {
        Ref<Object> copy = sample->Copy(&sheet);
        copy->GetBelow<Image>(true)->sprite = picture;
        copy->SetActive(true);
    }
}

} // namespace orbrush
