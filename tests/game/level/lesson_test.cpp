#include "game/level/help/lesson.h"

#include "engine/base/project_folder.h"
#include "tests/support/game_fixture.h"

#include <algorithm>
#include <filesystem>

namespace orbrush {
namespace {

TEST_F(GameTest, TheShotOfEachLessonHits) {
    OpenScene();
    int lessons = 0;
    for (const auto& file :
         std::filesystem::directory_iterator(ProjectFolder() + "/resources/templates/tutorial")) {
        const std::string name = file.path().stem();
        const Ref<Lesson> lesson = app->templates.Make("tutorial/" + name)->GetBelow<Lesson>(true);
        if (!lesson || lesson->rows.empty())
            continue; // the empty card
        lesson->OnEnabled();
        EXPECT_GE(
            std::ranges::count_if(lesson->Bubbles(), [](auto& each) { return each.popsAt < Lesson::NEVER; }),
            3)
            << name;
        ++lessons;
    }
    EXPECT_GE(lessons, 8);
}

} // namespace
} // namespace orbrush
