#pragma once

#include "engine/app/clock.h"
#include "engine/base/log.h"
#include "engine/object/component_type.h"
#include "engine/object/world.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace orbrush {

/// Collects what is logged, and keeps the terminal quiet.
class LogCatcher {
public:
    LogCatcher() {
        SetLogToTerminal(LogLevel::Error, false);
        id = AddLogListener([this](LogLevel level, const std::string& text, const std::string&) {
            if (level != LogLevel::Info)
                lines.push_back(text);
        });
    }
    ~LogCatcher() {
        RemoveLogListener(id);
        SetLogToTerminal(LogLevel::Info, true);
    }
    bool Saw(const std::string& part) const {
        for (const std::string& line : lines)
            if (line.find(part) != line.npos)
                return true;
        return false;
    }
    std::vector<std::string> lines;

private:
    int id;
};

class WorldTest : public testing::Test {
protected:
    Clock clock;
    World world{clock};
    Scene& scene = world.AddScene("Test");
    LogCatcher log;

    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            clock.realTime += Clock::STEP;
            clock.gameTime += clock.GameStep();
            ++clock.frame;
            world.Step();
        }
    }
};

} // namespace orbrush
