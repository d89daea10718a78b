/*
 * Shows the eases in motion at the same time. On start, the sample track is copied for each named
 * ease, and Run sends the copy's bubble across, lets it rest and then calls itself again, so the
 * motion loops.
 */
#include "tools/driver/gallery/eases_page.h"

#include "engine/draw/text.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<EasesPage> EASES_PAGE("EasesPage");

constexpr float SECONDS = 1.4f, REST = 0.4f;

} // namespace

void EasesPage::Describe(Members& members) {
    Component::Describe(members);
    members.Add("sample", &EasesPage::sample).Required();
}

void EasesPage::OnStarted() {
    for (const IntegerType::Name& ease : NamesOf(Ease::Linear)) {
        Object& track = *sample->Copy(sample->GetParent());
        track.Find("Label")->Get<Text>()->SetText(ease.name);
        track.SetActive(true);
        Run(track, int(ease.number));
    }
}

void EasesPage::Run(Object& track, int ease) {
    Ref<Object> bubble = track.Find("Bubble");
    // The far end is the start mirrored about 0: a bubble at -300 runs to 300.
    const float start = bubble->AnchoredPosition().x;
    Tween(bubble)
        .Value(start, -start, SECONDS,
               [bubble](float x) {
                   bubble->SetAnchoredPosition({x, 0});
               })
        .SetEase(Ease(ease))
        .OnComplete([=, this, &track] {
            Tween(bubble).After(REST, [=, this, &track] {
                // Has to come before Run, which takes its start from the bubble's position;
                // otherwise the next lap would go backwards.
                bubble->SetAnchoredPosition({start, 0});
                Run(track, ease);
            });
        });
}

} // namespace orbrush
