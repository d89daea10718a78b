#pragma once

/// What is timed. Each part runs in a process of its own and tells its rows.
namespace orbrush {

void TimeScene();      // 300 bubbles, 100 pictures and 60 texts, beside a plain loop of SDL copies
void TimeBoard();      // a board on which bombs set off each other
void TimeLevel();      // a level that is played
void TimeMap();        // the map, flicked along
void TimeTemplate();   // a copy of a template
void TimeWay();        // from the start to the map, through a level and on, in a real window
void TimeIdle();       // screens that nobody touches, in a real window
void TimePopUps();     // open pop-ups that nobody touches, in a real window
void TimePause();      // between two levels
void TimeFiveLevels(); // what they leave in memory
void TimeMemory();     // an hour of pop-ups
void TimeMapMemory();  // an hour on the map

} // namespace orbrush
