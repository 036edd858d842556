#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// The player's place in the event's ranking: a medal for the first three, else its number.
class ProgressEventLeaderBoardRewardWindow : public GameWindow<ProgressEventLeaderBoardRewardWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::FullScreen; }
  void ConfigurePlaceNumber(int place);

  FIELDS(rewardLocalizationText, numberText, medalImage, firstPlaceMedalSprite, secondPlaceMedalSprite,
         thirdPlaceMedalSprite)

 private:
  static constexpr int MEDAL_PLACES = 3;
  void PreInit() override;

  Ref<Text> rewardLocalizationText, numberText;
  Ref<Picture> medalImage;
  SpriteRef firstPlaceMedalSprite, secondPlaceMedalSprite, thirdPlaceMedalSprite;
};
