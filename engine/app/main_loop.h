#pragma once

namespace orbrush {

class Application;
class Window;

/// Runs the game in its window until it ends: whole steps in real time, a picture after them.
void RunInWindow(Application& application, Window& window);

} // namespace orbrush
