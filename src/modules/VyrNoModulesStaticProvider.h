// The road from scene objects and static functions to the modules. It is there from the start of the game.
//
//   VyrNoModulesStaticProvider::Get()->LocalContentExtensionTools.GetSpriteSync(&consumer, key);
#pragma once
#include "engine/objects/Scene.h"

struct IBattlePassTools;
struct IGameRemoteContentTools;
struct ILocalContentExtensionTools;
struct ILocalContentTools;
struct ILockedButtonsStateTools;
struct IRemoteContentTools;
namespace DataManagement {
class IStoragesContainer;
}

class VyrNoModulesStaticProvider : public Published<VyrNoModulesStaticProvider> {
 public:
  VyrNoModulesStaticProvider(ILocalContentTools& localContentTools,
                             ILocalContentExtensionTools& localContentExtensionTools,
                             IRemoteContentTools& remoteContentTools,
                             DataManagement::IStoragesContainer& storagesContainer,
                             IBattlePassTools& battlePassTools,
                             ILockedButtonsStateTools& lockedButtonsStateTools,
                             IGameRemoteContentTools& gameRemoteContentTools)
      : LocalContentTools(localContentTools),
        LocalContentExtensionTools(localContentExtensionTools),
        RemoteContentTools(remoteContentTools),
        StoragesContainer(storagesContainer),
        GameRemoteContentTools(gameRemoteContentTools),
        LockedButtonsStateTools(lockedButtonsStateTools),
        BattlePassTools(battlePassTools) {}

  ILocalContentTools& LocalContentTools;
  ILocalContentExtensionTools& LocalContentExtensionTools;
  IRemoteContentTools& RemoteContentTools;
  DataManagement::IStoragesContainer& StoragesContainer;
  IGameRemoteContentTools& GameRemoteContentTools;
  ILockedButtonsStateTools& LockedButtonsStateTools;
  IBattlePassTools& BattlePassTools;
};
