/*
 * Holds the store setting in one application service, filled from a JSON resource. The getter and
 * the setter work on the same record, so later reads see a changed value.
 */
#include "game/core/library_setting.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"

namespace orbrush {

EnumNames NamesOf(ZibLibSetting::AndroidPlatform) {
    return {{"GOOGLE", 0}, {"AMAZON", 1}};
}

namespace {

struct Record {
    ZibLibSetting::AndroidPlatform androidPlatform = ZibLibSetting::GOOGLE;
    static void Describe(Members& m) { m.Add("androidPlatform", &Record::androidPlatform); }
};

struct Loaded {
    // Without a value from the resource a default Record stands in, which means GOOGLE.
    Record record = ZibJsonConvert::ReadResource<Record>("settings/ZibLibSetting.json").value_or(Record());
};

} // namespace

ZibLibSetting::AndroidPlatform ZibLibSetting::getAndroidPlatform() {
    return App().Service<Loaded>().record.androidPlatform;
}

void ZibLibSetting::setAndroidPlatform(AndroidPlatform platform) {
    App().Service<Loaded>().record.androidPlatform = platform;
}

} // namespace orbrush
