#pragma once

/// Members by their own names, so that each is written once:
///
///     ORBRUSH_MEMBERS(m, Prize, Amount, Reason);
///
/// is m.Add("Amount", &Prize::Amount); m.Add("Reason", &Prize::Reason); and ORBRUSH_REQUIRED the same for
/// those that a template must set.
#define ORBRUSH_MEMBERS(m, Owner, ...) ORBRUSH_SCAN(ORBRUSH_ADD(m, Owner, , __VA_ARGS__))
#define ORBRUSH_REQUIRED(m, Owner, ...) ORBRUSH_SCAN(ORBRUSH_ADD(m, Owner, .Required(), __VA_ARGS__))

// The first, and once it is written out, the rest: a macro can't call itself, but be called by the next scan.
#define ORBRUSH_ADD(m, Owner, setting, member, ...)                                                          \
    m.Add(#member, &Owner::member) setting;                                                                  \
    __VA_OPT__(ORBRUSH_ADD_NEXT ORBRUSH_NOTHING()()(m, Owner, setting, __VA_ARGS__))
#define ORBRUSH_ADD_NEXT() ORBRUSH_ADD
#define ORBRUSH_NOTHING()

#define ORBRUSH_SCAN(...) ORBRUSH_SCAN_16(ORBRUSH_SCAN_16(ORBRUSH_SCAN_16(ORBRUSH_SCAN_16(__VA_ARGS__))))
#define ORBRUSH_SCAN_16(...) ORBRUSH_SCAN_4(ORBRUSH_SCAN_4(ORBRUSH_SCAN_4(ORBRUSH_SCAN_4(__VA_ARGS__))))
#define ORBRUSH_SCAN_4(...) ORBRUSH_SCAN_1(ORBRUSH_SCAN_1(ORBRUSH_SCAN_1(ORBRUSH_SCAN_1(__VA_ARGS__))))
#define ORBRUSH_SCAN_1(...) __VA_ARGS__
