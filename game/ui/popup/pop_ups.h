#pragma once

#include "game/core/asset_bundle_manager.h"

namespace orbrush {

/// The pop-ups of features, whose roots are <popup>. Each is made when it is first wanted, and anew when it
/// was closed for good:
///
///     PopUps::Show(ObjectTemplate("wishes/WishesPopUp"));
class PopUps {
public:
    /// Over any scene, in front of all others. Those of the map alone go by MapPopUps.
    static Ref<Object> Show(const ObjectTemplate& popUp);
    /// The same below another parent. Nothing when there is no such template.
    static Ref<Object> Show(const ObjectTemplate& popUp, Object& parent);
    /// The one that is open; nothing when it isn't.
    static Ref<Object> FindOpen(const ObjectTemplate& popUp);
};

} // namespace orbrush
