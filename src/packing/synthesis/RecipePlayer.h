// Plays a recipe's lines, and those of the pieces it uses, onto a canvas.
#pragma once
#include "packing/synthesis/RecipeBook.h"
#include "packing/synthesis/SoundCanvas.h"
#include "packing/synthesis/Strokes.h"

class RecipePlayer {
 public:
  // Notes come up to 'lateness' seconds late and not all equally loud, as if played by hand.
  RecipePlayer(const RecipeBook& book, double beat, double lateness, SoundCanvas& canvas)
      : book(book), beat(beat), lateness(lateness), canvas(canvas) {}

  // Throws std::runtime_error, with file and line, for what it does not understand.
  void Play(const Recipe& recipe, const Placement& at = {}, int depth = 0);

 private:
  void PlayLine(const RecipeLine& line, const Placement& at, int depth);
  void AddNotes(const RecipeLine& line, RecipeOptions& options, const Placement& at);
  void AddArpeggio(const RecipeLine& line, RecipeOptions& options, const Placement& at);
  void AddPieces(const RecipeLine& line, RecipeOptions& options, const Placement& at, int depth);
  void StrikeByHand(const Instrument& instrument, Stroke stroke);

  const RecipeBook& book;
  double beat, lateness;
  SoundCanvas& canvas;
};
