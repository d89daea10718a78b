/*
 * Does the work behind the singleton templates that doesn't depend on their type. Instance() comes
 * to Find when no component is known or the game is ending; a new component comes to Register
 * through OnCreated. Both write to the same SingletonState, which StateOf keeps for each type in a
 * service of the application.
 */
#include "game/core/singleton.h"

#include "game/core/log.h"

#include <unordered_map>

namespace orbrush {
namespace {

std::string TagOf(SingletonLife::Kind kind) {
    return kind == SingletonLife::SAFE ? " [Zib.ZibSingletonSafe]" : " [Zib.Singleton]";
}

const char* BaseNameOf(SingletonLife::Kind kind) {
    return kind == SingletonLife::SAFE ? "[ZibSingletonSafe]" : "[ZibSingletonScene]";
}

// For an object with path "UI/Toast" in scene "Main" this gives "Main.UI.Toast.".
std::string PathWithScene(const Object& object) {
    std::string path = App().world.ActiveScene().name + ".";
    for (char c : object.Path())
        path += c == '/' ? '.' : c;
    return path + ".";
}

using SingletonStates = std::unordered_map<const void*, SingletonState>;

} // namespace

// The first request for a key creates its empty state. SingletonStateOf holds on to the address,
// which works because an unordered_map doesn't move its values when it grows.
SingletonState& SingletonLife::StateOf(const void* key) {
    return App().Service<SingletonStates>()[key];
}

Component* SingletonLife::Find(SingletonState& state, Kind kind, const ComponentType& type,
                               Component* (*search)()) {
    // Comes first, so that nothing is searched for or created anew while the game ends.
    if (state.isQuitting) {
        ZibLog::Error(
            type.name + TagOf(kind) +
            " is already destroyed. Returning null. Please check HasInstance first before accessing "
            "instance in destructor.");
        return nullptr;
    }
    // Catches a component that stands in the world but has not registered yet.
    state.instance = search();
    if (state.instance)
        return state.instance.Get();
    if (kind == SAFE || kind == SCENE) {
        ZibLog::Error(std::string(BaseNameOf(kind)) + " Please initialized the instance of " + type.name +
                      ": place its object in the first scene, and let overrides call the base's handlers.");
        return nullptr;
    }
    Object& object = App().world.Kept().Add(type.name);
    // OnCreated registers the component before it calls Init, so Init can already use Instance()
    // without making a second one.
    state.instance = &object.AddComponent(type); // Init runs in here
    object.name = type.name + " [Zib.Singleton]";
    ZibLog::Dbg(type.name + " [Zib.Singleton] instance created.");
    return state.instance.Get();
}

// Once the type is quitting the answer is false, even if the component still exists.
bool SingletonLife::Has(SingletonState& state, Kind kind, const ComponentType& type) {
    if (!state.isQuitting)
        return bool(state.instance);
    ZibLog::Dbg(type.name + TagOf(kind) + " is already destroyed. Returning false in hasinstance.");
    return false;
}

bool SingletonLife::Register(SingletonState& state, Kind kind, Component& self) {
    Object& object = self.GetObject();
    const std::string& name = self.GetType().name;
    // Find may have stored this very component before it registers, which is no double. Otherwise
    // the first one stays, and the newcomer goes together with its whole object. A SCENE double
    // goes without a log entry.
    if (state.instance && state.instance != &self) {
        const std::string message = name + " [Zib.Singleton] Destroying double instance: " + object.name;
        if (kind == PERSISTENT)
            ZibLog::WarnOrange(message);
        else if (kind == UPDATER)
            ZibLog::Dbg(message);
        else if (kind == SAFE)
            ZibLog::Warn(name + " [Zib.SingletonSafe] Destroying double instance.");
        object.Destroy();
        return false;
    }
    state.instance = &self;
    // Only a SAFE one without a parent is moved out of its scene's reach here. PERSISTENT and
    // UPDATER ones get no more than a warning when they have a parent.
    if (kind == SAFE && !object.GetParent())
        object.KeepAcrossScenes();
    else if ((kind == PERSISTENT || kind == UPDATER) && object.GetParent())
        ZibLog::Warn(" I am singleton with parent: " + PathWithScene(object));
    return true;
}

// `missing` names the call that was skipped, `notice` the handler that skipped it.
void SingletonLife::ComplainNotInited(Kind kind, const Component& self, const char* missing,
                                      const char* notice) {
    ZibLog::Error(self.GetType().name + TagOf(kind) + " is not Initialized, so no " + missing + " from " +
                  notice + ".");
}

// OnQuit calls this before it looks at isQuitting, so a repeated quit is logged again.
void SingletonLife::NoteQuit(Kind kind, const Component& self) {
    ZibLog::Dbg(self.GetType().name + TagOf(kind) + " instance is OnQuit.");
}

} // namespace orbrush
