/*
 * Keeps the tree of objects and works out their places in the world. An object is owned by its
 * parent's list of children or, without a parent, by the world's roots; the root of a stored
 * template is in neither. Changes of the tree or of a switch go through Lifecycle::Refresh, so
 * components react before the call returns. Setting a place only marks the object and what is
 * below it as stale, and the world matrix is computed when ToWorld is next asked.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/World.h"

namespace Engine {

SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    std::unique_ptr<SceneObject> created(new SceneObject(std::move(name)));
    SceneObject& object = *created;
    // The parent is set first because Siblings picks the list by it. The object is in that list
    // before any reaction can look for it.
    object.parent = parent;
    object.Siblings().push_back(std::move(created));
    Lifecycle::Refresh(object);
    if (parent) parent->TellChildrenChanged();
    return object;
}

void SceneObject::SetLayer(int number) {
    layer = number;
    if (placeListener) placeListener->OnMoved();
}

void SceneObject::SetActive(bool active) {
    if (Lifecycle::IsLeaving(*this)) return;
    if (isActiveSelf == active) {
        // While a scene is being made, its objects count as active before they have woken: this wakes them now.
        if (active && isActive && World::Get().isMakingScene) Lifecycle::Refresh(*this);
        return;
    }
    isActiveSelf = active;
    Lifecycle::Refresh(*this);
}

// The mark sits on the root at the time of the call. An object that later moves below another root
// follows that root's mark.
void SceneObject::SurviveSceneLoads() { Root().survivesSceneLoads = true; }

bool SceneObject::SurvivesSceneLoads() const { return const_cast<SceneObject*>(this)->Root().survivesSceneLoads; }

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
    return parent ? parent->children : World::Get().roots;
}

void SceneObject::MoveTo(SceneObject* newParent) {
    if (!Exists() || Lifecycle::IsLeaving(*this)) return;
    // IsBelow counts the object itself, so neither it nor anything under it can become its parent
    // and close a circle.
    if (newParent == parent || (newParent && newParent->IsBelow(*this))) return;
    auto& from = Siblings();
    auto position = std::ranges::find(from, this, &std::unique_ptr<SceneObject>::get);
    if (position == from.end()) return;  // a stored template, in nobody's list
    std::unique_ptr<SceneObject> self = std::move(*position);
    from.erase(position);
    SceneObject* oldParent = std::exchange(parent, newParent);
    Siblings().push_back(std::move(self));
    // MarkMoved stops at a stale object, so without this reset an object whose place nobody had
    // asked for would move without its listener hearing of it.
    isPlaceStale = false;  // the new surroundings have not been told yet
    MarkMoved();
    Lifecycle::Refresh(*this);
    if (oldParent) oldParent->TellChildrenChanged();
    if (newParent) newParent->TellChildrenChanged();
}

void SceneObject::SetParent(SceneObject* newParent) {
    Vector3 position = Position(), scale = AccumulatedScale();
    Quaternion rotation = Rotation();
    SetParentKeepingLocal(newParent);
    Vector3 parentScale = parent ? parent->AccumulatedScale() : Vector3::One, own = localScale;
    // Where either parent has shrunk to nothing there is no size to keep. It must not stay nothing for ever.
    auto divide = [](float size, float by, float own) { return size == 0 || by == 0 ? own : size / by; };
    SetLocalScale({divide(scale.x, parentScale.x, own.x), divide(scale.y, parentScale.y, own.y),
                   divide(scale.z, parentScale.z, own.z)});
    SetPositionAndRotation(position, rotation);
}

void SceneObject::SetParentKeepingLocal(SceneObject* newParent) { MoveTo(newParent); }

// GetComponents returns a copy, so a reaction may add components without upsetting the loop. One
// added meanwhile isn't told by this call.
void SceneObject::TellChildrenChanged() {
    for (Component* component : GetComponents<Component>())
        if (component->HasBeenCreated())
            Lifecycle::Guard(*component, "OnChildrenChanged", [component] { component->OnChildrenChanged(); });
}

std::vector<SceneObject*> SceneObject::Children() const {
    std::vector<SceneObject*> all;
    for (const auto& child : children) all.push_back(child.get());
    return all;
}

// An object outside the list, such as a stored template's root, gets the list's size, which
// SetSiblingIndex recognises as past the last.
int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    int present = SiblingIndex(), last = static_cast<int>(siblings.size()) - 1;
    index = std::clamp(index, 0, std::max(last, 0));
    if (present > last || present == index) return;
    auto first = siblings.begin();
    // With A B C D, moving 1 to 3 turns B C D into C D B, and moving 3 to 1 turns it into D B C.
    // The others keep their order.
    if (present < index) std::rotate(first + present, first + present + 1, first + index + 1);
    else std::rotate(first + index, first + present, first + present + 1);
    if (parent) parent->TellChildrenChanged();
}

void SceneObject::MoveToBack() { SetSiblingIndex(static_cast<int>(Siblings().size()) - 1); }

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (const SceneObject* object = this; object; object = object->parent)
        if (object == &ancestor) return true;
    return false;
}

SceneObject& SceneObject::Root() {
    SceneObject* object = this;
    while (object->parent) object = object->parent;
    return *object;
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
    const SceneObject* object = this;
    while (!path.empty()) {
        std::string_view step = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), step.size() + 1));
        // Takes the first child of that name and doesn't come back: if only a second one of the
        // same name holds the rest of the path, the result is null.
        auto next = std::ranges::find(object->children, step, [](const auto& child) { return child->Name(); });
        if (next == object->children.end()) return nullptr;
        object = next->get();
    }
    return object == this ? nullptr : const_cast<SceneObject*>(object);
}

SceneObject* SceneObject::FindDeep(std::string_view searched) const {
    for (const auto& child : children) {
        if (child->name == searched) return child.get();
        if (SceneObject* found = child->FindDeep(searched)) return found;
    }
    return nullptr;
}

Component& SceneObject::AddComponent(const ComponentType& type) {
    components.push_back(type.make());
    Component& component = *components.back();
    component.object = this;
    component.type = &type;
    component.OnAttached();
    Lifecycle::Settle(component);
    return component;
}

void SceneObject::SetPlacement(IPlacement* decider) {
    // The last decided position is taken over while the old placement is still set, so the object
    // doesn't jump. The scale falls back to the authored one.
    if (!decider && placement) localPosition = placement->PlacedPosition();
    placement = decider;
    MarkMoved();
}

void SceneObject::SetLocalPosition(Vector3 position) {
    if (placement) placement->Place(position);
    else localPosition = position;
    MarkMoved();
}

void SceneObject::SetLocalRotation(Quaternion rotation) {
    localRotation = rotation;
    MarkMoved();
}

void SceneObject::SetLocalScale(Vector3 scale) {
    localScale = scale;
    MarkMoved();
}

Quaternion SceneObject::Rotation() const {
    // Called for its side effect: it brings worldRotation up to date.
    ToWorld();
    return worldRotation;
}

Vector3 SceneObject::AccumulatedScale() const {
    // Along the object's own axes, so a child that is turned inside an uneven parent gets a sensible answer.
    Matrix4 straight = Matrix4::Compose({}, Rotation().Inverse(), Vector3::One) * ToWorld();
    // With the rotation taken out, the diagonal holds the sizes. An unscaled child turned 90
    // degrees about z in a parent scaled (2, 1, 1) gives (1, 2, 1), as its y axis lies along the
    // parent's x.
    return {straight.m[0], straight.m[5], straight.m[10]};
}

void SceneObject::SetPosition(Vector3 position) {
    SetLocalPosition(parent ? parent->WorldToLocal(position) : position);
}

void SceneObject::SetRotation(Quaternion rotation) {
    SetLocalRotation(parent ? (parent->Rotation().Inverse() * rotation).Normalized() : rotation);
}

void SceneObject::SetPositionAndRotation(Vector3 position, Quaternion rotation) {
    SetRotation(rotation);
    SetPosition(position);
}

void SceneObject::LookAt(Vector3 point, Vector3 up) { SetRotation(Quaternion::LookRotation(point - Position(), up)); }

const Matrix4& SceneObject::ToWorld() const {
    if (isPlaceStale) UpdateWorld();
    return toWorld;
}

void SceneObject::UpdateWorld() const {
    Matrix4 local = Matrix4::Compose(LocalPosition(), localRotation, LocalScale());
    toWorld = parent ? parent->ToWorld() * local : local;
    // Reads the parent's field directly, which is right only because ToWorld in the line above has
    // just refreshed the parent.
    worldRotation = parent ? parent->worldRotation * localRotation : localRotation;
    isPlaceStale = false;
}

void SceneObject::MarkMoved() {
    // Below a stale object everything is stale already.
    if (isPlaceStale) return;
    // Raised before anyone is told, so that a listener which asks for the place at once gets the
    // new one.
    isPlaceStale = true;
    if (placement) placement->OnMoved();
    if (placeListener) placeListener->OnMoved();
    for (const auto& child : children) child->MarkMoved();
}

}
