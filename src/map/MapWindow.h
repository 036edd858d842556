// The city with its restaurants. From here the player leaves one that is complete, and sees the way to the
// next.
#pragma once
#include "engine/ui/ScrollView.h"
#include "map/MapLevel.h"
#include "map/MapLevelBubble.h"
#include "ui/GameWindow.h"

struct CityData;

class MapWindow : public GameWindow<MapWindow> {
 public:
  // With nextCity it only shows how the first restaurant of a new city opens, and closes by itself.
  static Task<> ShowAsync(bool nextCity, WindowPriority priority);

  WindowType windowType() const override { return WindowType::FullScreen; }
  bool SilencesLevel() const override { return true; }
  bool canCloseWindowByEsc() const override { return _canClose; }

  void DisableClosing();
  void HideCurrentLevelPin(const MapRoute& newRoute);  // where the player was

  bool CanShowTutor() const { return canShowTutor; }  // the bubble is there
  class MapLevelBubble& MapLevelBubble() const { return *_mapLevelBubble; }

  FIELDS(_levels, cityName, cityIcon, _scrollRect, lowImage, middleImage, highImage, _mapLevelBubble,
         _finalRoute, _mapCars)
  OPERATIONS(BubbleClaimButtonClick)

 private:
  void PreInit() override;
  void Init() override;
  void ShowCity(const CityData& city);
  void ShowCar(int carId);
  void ShowLevels(const CityData& city);
  void ScrollTo(const MapLevel& level);
  Routine<> ShowBubble();
  Routine<> OpenFirstLevel();
  void BubbleClaimButtonClick();
  Routine<> GoToNextLevel();
  MapLevel* NextLevel() const;  // null behind the city's last one
  void LoadNextLevel();
  void LoadNextCity();

  std::vector<Ref<MapLevel>> _levels;
  Ref<Text> cityName;
  Ref<Picture> cityIcon, lowImage, middleImage, highImage;
  Ref<ScrollView> _scrollRect;
  Ref<class MapLevelBubble> _mapLevelBubble;
  Ref<MapRoute> _finalRoute;
  std::vector<Ref<MapCar>> _mapCars;

  Ref<MapCar> _currentCar;
  Ref<MapLevel> _currentLevel;
  bool _canClose = true, _nextCity = false, _claimClicked = false, canShowTutor = false;
};
