#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

class Scene;
class World;
template <class T> const ComponentType& ComponentTypeOf();

/// How a rectangle hangs in its parent's: by two anchors (0 to 1), a pivot (0 to 1), an offset and a size
/// that is added to what the anchors span.
struct RectLayout {
    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vec2 position;
    Vec2 sizeDelta{100, 100};
};

/// A named place in the tree with components on it. Made by Scene::Add, AddChild or from a template.
class Object final : public Tracked {
public:
    // --- Name and place in the tree
    std::string name;
    std::string tag;
    int layer = 0; // which cameras see it

    Object* GetParent() const; // null for a scene's own objects
    void SetParent(Object* newParent, bool keepWorldPlacement = true);
    Scene& GetScene() const { return *scene; }
    /// Lives on when its scene is replaced. Only for objects without a parent.
    void KeepAcrossScenes();

    size_t ChildCount() const { return children.size(); }
    Object& Child(size_t index) const;                  // throws when there is none
    Ref<Object> Find(std::string_view path) const;      // "Panel/Close", inactive ones included
    Ref<Object> FindBelow(std::string_view name) const; // at any depth, the nearest first
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsLastSibling() { SetSiblingIndex(1 << 30); }
    bool IsBelow(const Object& other) const; // or the same
    std::string Path() const;

    Object& AddChild(std::string name);
    /// A copy with all below it, its inner references pointed at the copy's own parts.
    Ref<Object> Copy(Object* newParent = nullptr, bool keepWorldPlacement = false) const;

    // --- Life
    bool IsActive() const { return active; }
    bool IsActiveInTree() const { return activeInTree; }
    void SetActive(bool on);
    /// It goes at the end of this frame, or after some seconds of game time.
    void Destroy(float seconds = 0);

    // --- Components
    template <class T> T& Add() { return static_cast<T&>(AddComponent(ComponentTypeOf<T>())); }
    Component& AddComponent(const ComponentType& type);
    void RemoveComponent(Component& component); // at the end of this frame
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    template <class T> Ref<T> Get() const {
        for (auto& component : components)
            if (T* typed = component->As<T>(); typed && !component->condemned)
                return typed;
        return nullptr;
    }
    template <class T> T& GetOrAdd() {
        Ref<T> known = Get<T>();
        return known ? *known : Add<T>();
    }
    /// The first T on itself or anything below, top down.
    template <class T> Ref<T> GetBelow(bool withInactive = false) const {
        const Object* holder =
            FirstBelow(withInactive, [](const Object& object) { return bool(object.Get<T>()); });
        return holder ? holder->Get<T>() : nullptr;
    }
    template <class T> std::vector<Ref<T>> GetAllBelow(bool withInactive = false) const {
        std::vector<Ref<T>> found;
        Walk(withInactive, [&](const Object& object) {
            for (auto& component : object.components)
                if (T* typed = component->As<T>(); typed && !component->condemned)
                    found.push_back(typed);
            return true;
        });
        return found;
    }
    /// The T on itself or the nearest object above.
    template <class T> Ref<T> GetAbove() const {
        for (const Object* object = this; object; object = object->GetParent())
            if (Ref<T> found = object->Get<T>())
                return found;
        return nullptr;
    }

    // --- Placement. Angles in degrees; x and y turns mirror or narrow, z turns in the plane.
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3 position);
    Vec3 LocalAngles() const { return angles; }
    void SetLocalAngles(Vec3 newAngles);
    Vec3 LocalScale() const { return scale; }
    void SetLocalScale(Vec3 newScale);
    void SetLocalScale(float newScale) { SetLocalScale({newScale, newScale, newScale}); }
    Vec3 Position() const;
    void SetPosition(Vec3 position);
    float Angle() const; // in the world's plane
    void SetAngle(float degrees);
    Vec2 Up() const;
    void SetUp(Vec2 direction);
    Vec2 Right() const;
    void ResetPlacement(); // where its parent is, unturned, at full size
    const Matrix& ToWorld() const;
    Vec2 ToWorld(Vec2 local) const { return ToWorld().Apply(local); }
    Vec2 ToLocal(Vec2 world) const { return ToWorld().Inverse().Apply(world); }

    // --- Rectangle, for what stands on a canvas
    bool HasRect() const { return rect != nullptr; }
    const RectLayout& GetLayout() const;      // throws when it has none
    void SetLayout(const RectLayout& layout); // makes it a rectangle when it was none
    Vec2 AnchoredPosition() const { return GetLayout().position; }
    void SetAnchoredPosition(Vec2 position);
    void SetSize(Vec2 size);   // whatever its anchors span
    void SetPivot(Vec2 pivot); // it stays where it is
    /// Its rectangle in its own space, so that the pivot is at 0 0. Empty when it has none.
    Rect LocalRect() const;
    void WorldCorners(Vec2 (&corners)[4]) const; // lower left, upper left, upper right, lower right

    /// Calls for itself and all below, top down, while `visit` answers true.
    bool Walk(bool withInactive, const std::function<bool(const Object&)>& visit) const;
    /// The first one that has what is asked for: itself, or anything below, top down.
    const Object* FirstBelow(bool withInactive, bool (*has)(const Object&)) const;

    /// A number that grows along the tree's order; drawing and touches rely on it.
    int TreeIndex() const;

    ~Object() override;

private:
    friend class Scene;
    friend class World;
    friend class Component;
    friend class Templates;
    friend class TemplateBuilder;
    friend struct Copier;
    explicit Object(std::string name) : name(std::move(name)) {}

    void Attach(std::unique_ptr<Object> child, size_t index);
    std::unique_ptr<Object> Detach();
    void ChangeScene(Scene& newScene);
    void SetParentToKept();
    void UpdateActive();
    void Activate();
    void Deactivate();
    void MarkMoved();
    Vec2 AnchorPoint() const;
    Matrix LocalMatrix() const;
    void Place() const;
    void TellResized();

    Object* parent = nullptr;
    Scene* scene = nullptr;
    std::vector<std::unique_ptr<Object>> children;
    std::vector<std::unique_ptr<Component>> components;
    std::unique_ptr<RectLayout> rect;

    Vec3 position, angles, scale{1, 1, 1};
    mutable Matrix toWorld;
    mutable Vec2 size;
    mutable bool moved = true; // then everything below is, too
    mutable int treeIndex = 0;
    bool active = true;
    bool activeInTree = false;
    bool condemned = false;
};

} // namespace orbrush
