#pragma once

#include <type_traits>

/// A component's members by their own names, so that each is written once:
///
///     ORBRUSH_MEMBERS(m, Panel, title, close);
///
/// is m.Add("title", &Panel::title); m.Add("close", &Panel::close); and ORBRUSH_REQUIRED the same for those
/// that a template must set. Only for components: whoever renames a member hears from each template that
/// names it. What is saved or sent keeps its names for years, whatever its members are called, so that
/// writes them out.
#define ORBRUSH_MEMBERS(m, Owner, ...) ORBRUSH_LIST(m, Owner, , __VA_ARGS__)
#define ORBRUSH_REQUIRED(m, Owner, ...) ORBRUSH_LIST(m, Owner, .Required(), __VA_ARGS__)

#define ORBRUSH_LIST(m, Owner, setting, ...)                                                                 \
    static_assert(std::is_base_of_v<orbrush::Component, Owner>, "write the names out: they must stay");      \
    ORBRUSH_SCAN(ORBRUSH_ADD(m, Owner, setting, __VA_ARGS__))
// The first, and once it is written out, the rest: a macro can't call itself, but be called by the next scan.
#define ORBRUSH_ADD(m, Owner, setting, member, ...)                                                          \
    m.Add(#member, &Owner::member) setting;                                                                  \
    __VA_OPT__(ORBRUSH_ADD_NEXT ORBRUSH_NOTHING()()(m, Owner, setting, __VA_ARGS__))
#define ORBRUSH_ADD_NEXT() ORBRUSH_ADD
#define ORBRUSH_NOTHING()

#define ORBRUSH_SCAN(...) ORBRUSH_SCAN_16(ORBRUSH_SCAN_16(ORBRUSH_SCAN_16(ORBRUSH_SCAN_16(__VA_ARGS__))))
#define ORBRUSH_SCAN_16(...) ORBRUSH_SCAN_4(ORBRUSH_SCAN_4(ORBRUSH_SCAN_4(ORBRUSH_SCAN_4(__VA_ARGS__))))
#define ORBRUSH_SCAN_4(...) ORBRUSH_SCAN_1(ORBRUSH_SCAN_1(ORBRUSH_SCAN_1(ORBRUSH_SCAN_1(__VA_ARGS__))))
#define ORBRUSH_SCAN_1(...) __VA_ARGS__ // 85 members have room

namespace orbrush {
class Component;
}
