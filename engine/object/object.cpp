#include "engine/object/object.h"

#include "engine/object/component_type.h"
#include "engine/object/guard.h"
#include "engine/object/world.h"

#include <algorithm>
#include <stdexcept>

namespace orbrush {

Object::~Object() = default;

// --- Name and place in the tree

Object* Object::GetParent() const {
    return parent && parent->parent ? parent : nullptr;
}

Object& Object::Child(size_t index) const {
    if (index >= children.size())
        throw std::out_of_range(Path() + " has no child " + std::to_string(index));
    return *children[index];
}

Ref<Object> Object::Find(std::string_view path) const {
    auto [first, rest] = std::pair(path.substr(0, path.find('/')), std::string_view());
    if (first.size() < path.size())
        rest = path.substr(first.size() + 1);
    for (auto& child : children)
        if (child->name == first && !child->condemned) {
            if (rest.empty())
                return child.get();
            if (Ref<Object> found = child->Find(rest))
                return found;
        }
    return nullptr;
}

Ref<Object> Object::FindBelow(std::string_view path) const {
    std::vector<const Object*> level{this};
    while (!level.empty()) {
        std::vector<const Object*> next;
        for (const Object* object : level) {
            if (Ref<Object> found = object->Find(path))
                return found;
            for (auto& child : object->children)
                next.push_back(child.get());
        }
        level = std::move(next);
    }
    return nullptr;
}

int Object::SiblingIndex() const {
    if (!parent)
        return 0;
    auto& siblings = parent->children;
    return int(
        std::find_if(siblings.begin(), siblings.end(), [&](auto& child) { return child.get() == this; }) -
        siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    if (!parent)
        return;
    auto& siblings = parent->children;
    auto from = siblings.begin() + SiblingIndex();
    auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    scene->GetWorld().treeChanged = true;
}

bool Object::IsBelow(const Object& other) const {
    for (const Object* object = this; object; object = object->parent)
        if (object == &other)
            return true;
    return false;
}

std::string Object::Path() const {
    const Object* above = GetParent();
    return above ? above->Path() + "/" + name : name;
}

Object& Object::AddChild(std::string childName) {
    std::unique_ptr<Object> child(new Object(std::move(childName)));
    Object& added = *child;
    if (rect)
        added.rect = std::make_unique<RectLayout>();
    Attach(std::move(child), children.size());
    return added;
}

void Object::Attach(std::unique_ptr<Object> child, size_t index) {
    Object& added = *child;
    added.parent = this;
    children.insert(children.begin() + std::ptrdiff_t(std::min(index, children.size())), std::move(child));
    if (scene) {
        added.ChangeScene(*scene);
        scene->GetWorld().treeChanged = true;
    }
    added.MarkMoved();
    added.UpdateActive();
}

std::unique_ptr<Object> Object::Detach() {
    auto& siblings = parent->children;
    auto place = siblings.begin() + SiblingIndex();
    std::unique_ptr<Object> self = std::move(*place);
    siblings.erase(place);
    parent = nullptr;
    return self;
}

void Object::ChangeScene(Scene& newScene) {
    if (scene == &newScene)
        return;
    scene = &newScene;
    for (auto& child : children)
        child->ChangeScene(newScene);
}

void Object::SetParent(Object* newParent, bool keepWorldPlacement) {
    Object* target = newParent ? newParent : scene->root.get();
    if (target == parent)
        return;
    if (target->IsBelow(*this))
        throw std::logic_error(Path() + " can't become a child of what is below it");
    const Vec3 position = Position();
    const Matrix before = ToWorld();

    target->Attach(Detach(), target->children.size());
    if (!keepWorldPlacement)
        return;

    const Matrix& above = target->ToWorld();
    auto length = [](float x, float y) { return std::sqrt(x * x + y * y); };
    auto ratio = [](float whole, float part) { return part == 0 ? 0 : whole / part; };
    const float sign = float(before.a) * before.d - float(before.b) * before.c < 0 ? -1.0f : 1.0f;
    const float signAbove = float(above.a) * above.d - float(above.b) * above.c < 0 ? -1.0f : 1.0f;
    angles = {0, 0, (std::atan2(before.b, before.a) - std::atan2(above.b, above.a)) / DEGREES};
    scale = {ratio(length(before.a, before.b), length(above.a, above.b)),
             ratio(length(before.c, before.d), length(above.c, above.d)) * sign * signAbove, scale.z};
    MarkMoved();
    SetPosition(position);
}

void Object::KeepAcrossScenes() {
    if (GetParent())
        throw std::logic_error(Path() + " has a parent, so it goes with its scene");
    SetParentToKept();
}

void Object::SetParentToKept() {
    Object& target = *scene->GetWorld().Kept().root;
    if (parent != &target)
        target.Attach(Detach(), target.children.size());
}

bool Object::Walk(bool withInactive, const std::function<bool(const Object&)>& visit) const {
    if (!withInactive && !activeInTree)
        return true;
    if (!visit(*this))
        return false;
    for (size_t i = 0; i < children.size(); ++i) // a visitor may add some
        if (!children[i]->Walk(withInactive, visit))
            return false;
    return true;
}

const Object* Object::FirstBelow(bool withInactive, bool (*has)(const Object&)) const {
    const Object* found = nullptr;
    Walk(withInactive, [&](const Object& object) {
        if (has(object))
            found = &object;
        return !found;
    });
    return found;
}

int Object::TreeIndex() const {
    return scene->GetWorld().TreeIndexOf(*this);
}

// --- Life

void Object::SetActive(bool on) {
    if (active == on)
        return;
    active = on;
    UpdateActive();
}

void Object::UpdateActive() {
    const bool now = active && parent && parent->activeInTree && !condemned;
    if (now == activeInTree)
        return;
    now ? Activate() : Deactivate();
}

// Callbacks may add, move or switch off anything, hence the indices and the tests on the way.
void Object::Activate() {
    activeInTree = true;
    scene->GetWorld().treeChanged = true;
    for (size_t i = 0; i < components.size() && activeInTree; ++i)
        scene->GetWorld().Register(*components[i]);
    for (size_t i = 0; i < children.size() && activeInTree; ++i)
        children[i]->UpdateActive();
}

void Object::Deactivate() {
    activeInTree = false;
    scene->GetWorld().treeChanged = true;
    for (size_t i = 0; i < components.size() && !activeInTree; ++i)
        scene->GetWorld().Unregister(*components[i]);
    scene->GetWorld().StopRoutinesOf(*this);
    for (size_t i = 0; i < children.size() && !activeInTree; ++i)
        children[i]->UpdateActive();
}

void Object::Destroy(float seconds) {
    scene->GetWorld().Condemn(*this, seconds);
}

Component& Object::AddComponent(const ComponentType& type) {
    if (!type.make)
        throw std::logic_error("a " + type.name + " can't be made without arguments");
    std::unique_ptr<Component> component = type.make();
    Component& added = *component;
    added.object = this;
    added.type = &type;
    components.push_back(std::move(component));
    if (activeInTree)
        scene->GetWorld().Register(added);
    return added;
}

void Object::RemoveComponent(Component& component) {
    component.condemned = true;
    scene->GetWorld().condemnedComponents.push_back(&component);
}

// --- Placement

Vec2 Object::AnchorPoint() const {
    const Rect above = parent ? parent->LocalRect() : Rect{};
    const Vec2 span = (rect->anchorMax - rect->anchorMin) * rect->pivot;
    return above.Min() + above.Size() * (rect->anchorMin + span);
}

Vec3 Object::LocalPosition() const {
    return rect ? Vec3(AnchorPoint() + rect->position, position.z) : position;
}

void Object::SetLocalPosition(Vec3 newPosition) {
    position.z = newPosition.z;
    if (rect)
        rect->position = newPosition.XY() - AnchorPoint();
    else
        position = newPosition;
    MarkMoved();
}

void Object::SetLocalAngles(Vec3 newAngles) {
    angles = newAngles;
    MarkMoved();
}

void Object::SetLocalScale(Vec3 newScale) {
    scale = newScale;
    MarkMoved();
}

Matrix Object::LocalMatrix() const {
    const Vec3 place = LocalPosition();
    Matrix local{scale.x, 0, 0, scale.y, place.x, place.y};
    if (angles.y != 0)
        local.a *= std::cos(angles.y * DEGREES);
    if (angles.x != 0)
        local.d *= std::cos(angles.x * DEGREES);
    if (angles.z != 0) {
        const float sine = std::sin(angles.z * DEGREES), cosine = std::cos(angles.z * DEGREES);
        local = {local.a * cosine, local.a * sine, -local.d * sine, local.d * cosine, local.tx, local.ty};
    }
    return local;
}

void Object::Place() const {
    if (!moved)
        return;
    if (parent)
        parent->Place();
    size = rect ? (rect->anchorMax - rect->anchorMin) * (parent ? parent->size : Vec2()) + rect->sizeDelta
                : Vec2();
    toWorld = parent ? parent->toWorld * LocalMatrix() : LocalMatrix();
    moved = false;
}

const Matrix& Object::ToWorld() const {
    Place();
    return toWorld;
}

Vec3 Object::Position() const {
    const Matrix& world = ToWorld();
    float z = 0;
    for (const Object* object = this; object; object = object->parent)
        z += object->position.z;
    return {float(world.tx), float(world.ty), z};
}

void Object::SetPosition(Vec3 newPosition) {
    Vec3 above = parent ? parent->Position() : Vec3();
    Vec2 local = parent ? parent->ToLocal(newPosition.XY()) : newPosition.XY();
    SetLocalPosition({local.x, local.y, newPosition.z - above.z});
}

float Object::Angle() const {
    const Vec2 right = Right();
    return std::atan2(right.y, right.x) / DEGREES;
}

void Object::SetAngle(float degrees) {
    SetLocalAngles({angles.x, angles.y, degrees - (parent ? parent->Angle() : 0)});
}

Vec2 Object::Up() const {
    const Vec2 up = ToWorld().ApplyDirection({0, 1});
    const float length = up.Length();
    return length == 0 ? Vec2{0, 1} : up / length;
}

void Object::SetUp(Vec2 direction) {
    SetAngle(std::atan2(-direction.x, direction.y) / DEGREES);
}

Vec2 Object::Right() const {
    const Vec2 right = ToWorld().ApplyDirection({1, 0});
    const float length = right.Length();
    return length == 0 ? Vec2{1, 0} : right / length;
}

void Object::ResetPlacement() {
    position = {};
    if (rect)
        rect->position = {};
    angles = {};
    scale = {1, 1, 1};
    MarkMoved();
}

void Object::MarkMoved() {
    if (moved)
        return;
    moved = true;
    for (auto& child : children)
        child->MarkMoved();
}

// --- Rectangle

const RectLayout& Object::GetLayout() const {
    if (!rect)
        throw std::logic_error(Path() + " has no rectangle");
    return *rect;
}

void Object::SetLayout(const RectLayout& layout) {
    const Vec2 before = LocalRect().Size();
    if (!rect)
        rect = std::make_unique<RectLayout>();
    *rect = layout;
    MarkMoved();
    if (LocalRect().Size() != before)
        TellResized();
}

void Object::TellResized() {
    if (activeInTree)
        for (size_t i = 0; i < components.size(); ++i)
            Guarded(Path() + ", OnRectChanged", [&] { components[i]->OnRectChanged(); });
    for (size_t i = 0; i < children.size(); ++i)
        if (children[i]->rect && children[i]->rect->anchorMin != children[i]->rect->anchorMax)
            children[i]->TellResized();
}

void Object::SetAnchoredPosition(Vec2 newPosition) {
    GetLayout();
    rect->position = newPosition;
    MarkMoved();
}

void Object::SetSize(Vec2 newSize) {
    RectLayout layout = GetLayout();
    const Vec2 spanned = LocalRect().Size() - layout.sizeDelta;
    layout.sizeDelta = newSize - spanned;
    SetLayout(layout);
}

void Object::SetPivot(Vec2 newPivot) {
    const Vec3 before = LocalPosition();
    const Vec2 shift = (newPivot - GetLayout().pivot) * LocalRect().Size();
    rect->pivot = newPivot;
    const Vec2 turned = Matrix(LocalMatrix()).ApplyDirection(shift);
    SetLocalPosition({before.x + turned.x, before.y + turned.y, before.z});
}

Rect Object::LocalRect() const {
    if (!rect)
        return {};
    Place();
    return {-size.x * rect->pivot.x, -size.y * rect->pivot.y, size.x, size.y};
}

void Object::WorldCorners(Vec2 (&corners)[4]) const {
    const Rect area = LocalRect();
    const Matrix& world = ToWorld();
    corners[0] = world.Apply(area.Min());
    corners[1] = world.Apply({area.x, area.y + area.height});
    corners[2] = world.Apply(area.Max());
    corners[3] = world.Apply({area.x + area.width, area.y});
}

} // namespace orbrush
