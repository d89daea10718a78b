#include "game/daily/scratch/scratch_card_mask_camera.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "engine/motion/particles/particles.h"
#include "engine/object/component_type.h"
#include "game/core/audio_source.h"

#include <utility>

namespace orbrush {
namespace {

const ComponentName<ScratchCardMaskCamera> MASK_CAMERA("ScratchCardMaskCamera");

} // namespace

void ScratchCardMaskCamera::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ScratchCardMaskCamera, frontSprite, EraserMaterial, rubbing, crumbs);
    m.Add("timeForCheckPercentage", &ScratchCardMaskCamera::timeForCheckPercentage);
}

void ScratchCardMaskCamera::OnStarted() {
    mask.emplace(frontSprite->sprite, EraserMaterial);
}

void ScratchCardMaskCamera::GetPercent(std::function<void(float)> callback) {
    percentCallback = std::move(callback);
    EnableGetPercent();
}

void ScratchCardMaskCamera::CompleteScratch() {
    isMaskingRequired = false;
    frontSprite->GetObject().SetActive(false);
    crumbs->Stop();
}

std::optional<Vec2> ScratchCardMaskCamera::PlaceOnCover(Vec2 pixels) const {
    const Object& cover = frontSprite->GetObject();
    const Vec2 place = cover.ToLocal(Camera::Main()->PixelsToWorld(pixels));
    const Rect rect = cover.LocalRect();
    if (!rect.Contains(place))
        return std::nullopt;
    return Vec2{(place.x - rect.x) / rect.width, (place.y - rect.y) / rect.height};
}

void ScratchCardMaskCamera::OnFixedStep() {
    newHolePosition.reset();
    if (!isMaskingRequired)
        return;
    const auto report = [this](float share) {
        lastTimeCheckedPercentage = App().clock.gameTime;
        onPercentageUpade(share);
    };
    const std::vector<Touch>& touches = App().input.Touches();
    if (!touches.empty() && touches.front().IsDown()) {
        isStroke = true;
        onScratch(true);
        newHolePosition = PlaceOnCover(touches.front().position);
        if (App().clock.gameTime - lastTimeCheckedPercentage >= timeForCheckPercentage)
            GetPercent(report);
    } else if (std::exchange(isStroke, false)) {
        onScratch(false);
        GetPercent(report);
    }
}

void ScratchCardMaskCamera::OnLateStep() {
    if (!isMaskingRequired)
        return;
    Scratch(newHolePosition);
    if (std::exchange(isPercentWanted, false) && percentCallback)
        percentCallback(mask->Percent());
}

void ScratchCardMaskCamera::Scratch(std::optional<Vec2> place) {
    const std::optional<Vec2> from = std::exchange(lastPlace, place);
    if (!place)
        return crumbs->Stop();
    if (from == place)
        return;
    mask->CutLine(from.value_or(*place), *place);
    frontSprite->sprite = mask->Left();
    const Rect rect = frontSprite->GetObject().LocalRect();
    const Vec2 finger = rect.Min() + *place * rect.Size();
    crumbs->GetObject().SetPosition(frontSprite->GetObject().ToWorld(finger));
    if (!crumbs->IsPlaying())
        crumbs->Play();
    rubbing->Play();
}

} // namespace orbrush
