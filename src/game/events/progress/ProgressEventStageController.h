// The goal of a progress event is a track of stages. What guests bring to the treasure fills the present one,
// and so does all that stands in for it, such as skipped time. The record tells what changed.
#pragma once

namespace ProgressEventStageController {

// Counts only while such an event is played. What goes beyond a stage's goal is lost.
void AddProgress(double progress);

// What a station was paid for is noted until a guest has brought it, so that it isn't lost with the game.
void SendGoods(double worth);
void ReceiveGoods(double worth);

bool IsComplete();  // all stages of the event that is played

}  // namespace ProgressEventStageController
