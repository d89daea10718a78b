#pragma once

#include "game/progress/level_files.h"

#include <map>
#include <string>

namespace orbrush::levels {

// Whatever can't be read or written is an error that names the file.

std::string ReadFile(const std::string& path);
void WriteFile(const std::string& path, const std::string& text);
/// Texts by path. Each lies beside its place before the first takes it: a full disk changes nothing.
void ReplaceFiles(const std::map<std::string, std::string>& texts);
/// Those that only make sense together. The file `plan` names them meanwhile, and FinishReplacing ends what a
/// killed program has begun.
void ReplaceTogether(const std::map<std::string, std::string>& texts, const std::string& plan);
void FinishReplacing(const std::string& plan);

PointRules ReadPointRules(const LevelFiles& files);
/// A grid that somebody drew, wherever it lies.
MapData ReadBoard(const std::string& path);

} // namespace orbrush::levels
