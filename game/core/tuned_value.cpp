#include "game/core/tuned_value.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/json/mapper.h"
#include "game/core/log.h"

#include <unordered_map>

namespace orbrush {
namespace {

constexpr const char* FILE_NAME = "/settings/AppConfig.json";

std::vector<const TunedValueBase*>& All() {
    static std::vector<const TunedValueBase*> all;
    return all;
}

} // namespace

/// What the running application has read.
struct TunedValues {
    Json file;
    std::unordered_map<const TunedValueBase*, std::shared_ptr<void>> values;

    TunedValues() {
        try {
            file = Json::Parse(ReadFile(App().options.resources + FILE_NAME).value_or(""));
        } catch (const JsonError& error) {
            Complain(error.what());
        }
    }
    static void Complain(const std::string& problem) {
        ZibLog::Error(App().options.resources + FILE_NAME + ": " + problem);
    }
    std::shared_ptr<void> Read(const TunedValueBase& wanted) const {
        std::shared_ptr<void> value = wanted.make();
        const Json* stored = file.Find(wanted.name);
        if (!stored) {
            if (file.kind == Json::Kind::Object) // else all are missing, and the reason is told
                Complain(std::string(wanted.name) + " is missing");
            return value;
        }
        if (stored->kind == Json::Kind::List && stored->list.empty() && !wanted.mayBeEmpty)
            Complain(std::string(wanted.name) + " is an empty list");
        try {
            ReadJson(*stored, wanted.type(), value.get());
        } catch (const JsonError& error) {
            Complain(std::string(wanted.name) + ": " + error.what());
            value = wanted.make();
        }
        return value;
    }
};

TunedValueBase::TunedValueBase(const char* name, bool mayBeEmpty, const Type& (*type)(), Make make)
    : name(name), mayBeEmpty(mayBeEmpty), type(type), make(make) {
    All().push_back(this);
}

const void* TunedValueBase::Read() const {
    auto& tuned = App().Service<TunedValues>();
    std::shared_ptr<void>& value = tuned.values[this];
    if (!value)
        value = tuned.Read(*this);
    return value.get();
}

void TunedValueBase::CheckAll() {
    std::vector<std::string> known;
    for (const TunedValueBase* value : All()) {
        value->Read();
        known.push_back(value->name);
    }
    for (const JsonMember& member : App().Service<TunedValues>().file.members)
        if (std::find(known.begin(), known.end(), member.name) == known.end())
            TunedValues::Complain("nothing is called " + member.name);
}

template TunedValue<int>::TunedValue(const char*, bool);
template TunedValue<float>::TunedValue(const char*, bool);
template TunedValue<bool>::TunedValue(const char*, bool);
template TunedValue<std::string>::TunedValue(const char*, bool);
template TunedValue<std::vector<int>>::TunedValue(const char*, bool);

} // namespace orbrush
