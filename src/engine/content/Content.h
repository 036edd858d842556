// All that the game reads besides code, by address: an address is the key that tables and code write, such as
// "Icons/gem-stone.png". The bundles and their catalogue are made by the packing step.
#pragma once
#include <deque>
#include <expected>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/base/Run.h"
#include "engine/base/TypeName.h"
#include "engine/content/Catalogue.h"
#include "engine/content/ContentFile.h"
#include "engine/tasks/Task.h"

class BundleReader;

// Null if it could not be loaded. Whoever holds it keeps it in memory; it goes with the last holder.
template <class T>
using Asset = std::shared_ptr<const T>;

class Content {
 public:
  static Content& Get() { return Run::Get<Content>(); }

  Content();  // opens the folder that DeviceFolders names
  ~Content();
  void Open(const std::string& folder);
  // Takes over what ContentDownloads keeps in the cache. It replaces what came with the game.
  void OpenDownloads();

  // An asset that somebody holds already is the same one. A failure is logged, once for each address.
  template <class T>
  Asset<T> Load(std::string_view address) {
    return std::static_pointer_cast<const T>(Load(address, KindOf<T>()));
  }
  // Reads on a worker thread.
  template <class T>
  Task<Asset<T>> LoadAsync(std::string address) {
    co_return std::static_pointer_cast<const T>(co_await LoadAsync(std::move(address), KindOf<T>()));
  }

  // The same for layers between, which pass the kind of asset on.
  using AnyAsset = std::shared_ptr<const void>;
  struct Kind {
    std::type_index type;
    std::string_view name;
    AnyAsset (*read)(const ContentFile&);
  };
  template <class T>
  static Kind KindOf() {
    return {typeid(T), TypeName<T>(), [](const ContentFile& file) -> AnyAsset { return T::Read(file); }};
  }
  AnyAsset Load(std::string_view address, Kind kind);
  Task<AnyAsset> LoadAsync(std::string address, Kind kind);

  bool Has(std::string_view address) const;

  const std::string& DownloadFolder() const { return downloads.folder; }
  const Catalogue& BuiltIn() const { return builtIn.catalogue; }
  const Catalogue& Downloads() const { return downloads.catalogue; }
  bool IsHere(const Catalogue::Bundle& bundle);

 private:
  // Where an asset comes from. Owns all it needs, so that a worker can read it.
  struct Source {
    std::string key;  // the same for all addresses of the asset
    std::string name, properties;
    std::shared_ptr<BundleReader> bundle;
    Kind kind;
    std::expected<AnyAsset, std::string> Read() const;
  };

  std::expected<Source, std::string> Find(std::string_view address, Kind kind);
  AnyAsset Keep(const std::string& key, AnyAsset asset);
  AnyAsset Fail(std::string_view address, std::string_view reason);

  std::shared_ptr<BundleReader> FindBundle(const std::string& file);

  // A folder with bundles and the catalogue that leads to them.
  struct Shelf {
    Shelf() = default;
    explicit Shelf(const std::string& folder);
    void OpenBundles();  // from then on they stay readable, even if they are packed anew or removed
    std::shared_ptr<BundleReader> FindBundle(const std::string& file);

    std::string folder;
    Catalogue catalogue;
    std::unordered_map<std::string, std::shared_ptr<BundleReader>> bundles;  // the open ones
  };
  Shelf builtIn, downloads;
  // By newer catalogues, in the middle of the game: what was played stays readable.
  std::deque<Shelf> replaced;
  std::vector<Shelf*> Shelves();  // in the order in which they are asked for an address
  std::unordered_map<std::string, std::weak_ptr<const void>> loaded;
  std::unordered_map<std::string, Task<std::expected<AnyAsset, std::string>>> loading;
  size_t sweepAt = 256;  // when as many assets are known, those that went are forgotten
  std::set<std::string, std::less<>> failed;
};
