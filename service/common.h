#pragma once

#include "platform/back_end/service_key.h"
#include "service/accounts/outbox.h"
#include "service/accounts/secrets.h"
#include "service/options.h"
#include "service/people/people.h"
#include "service/store/database.h"
#include "service/wire/rates.h"

namespace orbrush::service {

/// What all calls share. Only one call at a time uses it.
struct Common {
    explicit Common(const Options& options)
        : options(options), key(ServiceKey::ReadOrMake(options.secrets)),
          secrets(options.data + "/service.key"), outbox(options.data + "/outbox", options.mail),
          people(options.seed),
          database(options.data + "/service.db", options.IsShared() ? Database::WhenDamaged::EndsService
                                                                    : Database::WhenDamaged::BeginsAnew) {}

    const Options options;
    const ServiceKey key; // shared with the game
    const Secrets secrets;
    Outbox outbox;
    Rates rates;
    const People people;
    Database database;
};

} // namespace orbrush::service
