#include "tools/driver/store_commands.h"

#include "engine/app/application.h"
#include "game/services/billing/billing_settings.h"
#include "tools/driver/script.h"

namespace orbrush {

void RunStoreCommand(const std::string& command, const std::string& value) {
    AppStore& store = App().Service<AppStore>();
    if (command == "on" || command == "off")
        store.isAvailable = command == "on";
    else if (command == "country")
        store.country = value;
    else if (command == "repeat")
        store.RepeatLastReport();
    else if (command == "restore")
        store.Restore();
    else if (command == "cancel")
        store.CancelSubscription(ZibBillingExtensions::Sku(value));
    else
        throw ScriptFailure("the store can't \"" + command + "\"");
}

} // namespace orbrush
