#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/rewards/WithheldMoney.h"

// Leads to the game's pages on social networks. The first visit of each brings gems, which the player sees
// when he comes back to the game.
class SettingsSocialPanel : public Component {
 public:
  void OnCreate() override;
  void OnDestroy() override;
  FIELDS(instagramButton, facebookButton, discordButton, instagramRewardPanel, facebookRewardPanel,
         discordRewardPanel, instagramRewardText, facebookRewardText, discordRewardText)

 private:
  struct Page;
  void Configure(const Page& page);
  void Visit(const Page& page);
  void Reward(Element& badge, const char* placement);

  Ref<Button> instagramButton, facebookButton, discordButton;
  Ref<Element> instagramRewardPanel, facebookRewardPanel, discordRewardPanel;
  Ref<Text> instagramRewardText, facebookRewardText, discordRewardText;
  Vector2 _animationStartPosition;
  WithheldMoney withheld;
};
