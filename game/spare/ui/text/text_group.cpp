/*
 * Keeps the texts of a named group at one common font size. A change of text or rectangle sets a
 * flag in TextGroup, whose update passes it on to TextGroupGlobal, which does the fitting in its
 * next step. Registering and leaving queue a fitting too. Because both sides use flags, many
 * changes in one frame cost a single pass.
 */
#include "game/spare/ui/text/text_group.h"

#include "game/core/log.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<TextGroup> TEXT_GROUP("TextGroup");

bool IsValid(const char* operation, const std::string& groupName, const Ref<ZibText>& text) {
    if (text && !groupName.empty())
        return true;
    ZibLog::Error(std::string(operation) + ": Invalid groupname or obj: " + groupName +
                  (text ? text->GetObject().name : ""));
    return false;
}

} // namespace

void TextGroup::Describe(Members& m) {
    ZibUpdater::Describe(m);
    m.Add("groupName", &TextGroup::groupName);
}

void TextGroup::OnEnabled() {
    ZibUpdater::OnEnabled();
    zibText = GetObject().Get<ZibText>();
    if (!zibText)
        return;
    zibText->OnTextChanged.Add(this, &TextGroup::Refresh);
    if (!groupName.empty())
        TextGroupGlobal::Instance()->Register(groupName, zibText);
}

void TextGroup::OnDisabled() {
    ZibUpdater::OnDisabled();
    if (!zibText)
        return;
    zibText->OnTextChanged.Remove(this, &TextGroup::Refresh);
    // The singleton may be gone before this component is disabled, so it is asked for first.
    if (!groupName.empty() && TextGroupGlobal::HasInstance())
        TextGroupGlobal::Instance()->DeRegister(groupName, zibText);
}

void TextGroup::ZibUpdate() {
    if (std::exchange(refreshPending, false))
        TextGroupGlobal::Instance()->QueueRefresh();
}

void TextGroupGlobal::Register(const std::string& groupName, Ref<ZibText> text) {
    if (!IsValid("Register", groupName, text))
        return;
    std::vector<Ref<ZibText>>& group = dict[groupName];
    // A text that registers twice is kept once.
    if (std::find(group.begin(), group.end(), text) == group.end())
        group.push_back(text);
    QueueRefresh();
}

void TextGroupGlobal::DeRegister(const std::string& groupName, Ref<ZibText> text) {
    if (!IsValid("DeRegister", groupName, text))
        return;
    std::erase(dict[groupName], text);
    QueueRefresh();
}

void TextGroupGlobal::OnStep() {
    if (!std::exchange(refreshPending, false))
        return;
    // One flag serves all groups, so a change in one of them fits every group anew.
    for (auto& [name, group] : dict) {
        // Must come before FitAll, which uses the references without checking them.
        std::erase_if(group, [](const Ref<ZibText>& text) { return !text; });
        FitAll(group);
    }
}

// The smallest fitting size wins: texts that fit at 60, 42 and 80 are all written at 42. Empty
// texts don't count towards it, but receive the size as well.
void TextGroupGlobal::FitAll(const std::vector<Ref<ZibText>>& group) {
    int size = MAX_FONT_SIZE;
    for (const Ref<ZibText>& text : group)
        if (const int fitting = text->Get().empty() ? 0 : text->GetBestFitFontSize(); fitting > 0)
            size = std::min(size, fitting);
    if (size == MAX_FONT_SIZE)
        return;
    for (const Ref<ZibText>& text : group) {
        // Best fit would let each text choose its own size again.
        text->SetBestFit(false);
        text->SetFontSize(float(size));
    }
}

} // namespace orbrush
