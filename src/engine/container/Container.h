// Composes the application's services. A class is bound to itself and to the interfaces it offers, as one
// shared instance; its constructor names what it needs and the container finds it:
//
//   Kitchen(Clock& clock, All<IWorker> workers, Lazy<Shop> shop)
//
// - T&             the one instance bound to T
// - All<I>         every instance bound to I, in the order in which they were bound
// - Lazy<T>        the same as T&, looked up on first use: for services that need each other
//
// Scene objects are not created here; what they need is given to their method Construct.
#pragma once
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/TypeName.h"

class Container;

template <class I>
struct All : std::vector<I*> {};

template <class T>
class Lazy {
 public:
  explicit Lazy(Container& container) : container(&container) {}
  T& operator*() const;
  T* operator->() const { return &**this; }

 private:
  Container* container;
  mutable T* found = nullptr;
};

enum class Creation {
  OnFirstUse,
  Eager,           // by CreateEager, when everything is bound
  ForEachConsumer  // a new instance for each who asks, kept by the container
};

class Container {
 public:
  Container() { BindInstance(*this); }
  Container(const Container&) = delete;
  ~Container() {
    while (!created.empty()) created.pop_back();  // the last created goes first
  }

  template <class T, class... Interfaces>
  void Bind(Creation creation = Creation::OnFirstUse) {
    BindTo<T, T, Interfaces...>(creation, [this] { return std::shared_ptr<T>(Create<T>()); });
  }
  // The given arguments are the constructor's last ones.
  template <class T, class... Interfaces, class... A>
  void BindOnlyInterfaces(Creation creation = Creation::OnFirstUse, A... given) {
    BindTo<T, Interfaces...>(creation, [this, given...] { return std::shared_ptr<T>(Create<T>(given...)); });
  }
  // For instances that live elsewhere.
  template <class T, class... Interfaces>
  void BindInstance(T& instance) {
    BindTo<T, T, Interfaces...>(Creation::OnFirstUse,
                                [&instance] { return std::shared_ptr<T>(&instance, [](T*) {}); });
  }
  // Takes the place of all that is bound to I; for tests.
  template <class I, class T>
  void Rebind() {
    bindings[typeid(I)].clear();
    BindTo<T, I>(Creation::OnFirstUse, [this] { return std::shared_ptr<T>(Create<T>()); });
  }

  void CreateEager() {
    for (size_t i = 0; i < eager.size(); ++i) eager[i]();
  }

  template <class I>
  I& Get() {
    auto& bound = bindings[typeid(I)];
    if (bound.size() != 1) {
      throw std::logic_error(std::to_string(bound.size()) + " bindings for " + std::string(TypeName<I>()));
    }
    return *static_cast<I*>(bound[0]());
  }
  template <class I>
  All<I> GetAll() {
    All<I> all;
    for (auto& bound : bindings[typeid(I)]) all.push_back(static_cast<I*>(bound()));
    return all;
  }
  template <class I>
  bool Has() const {
    auto found = bindings.find(typeid(I));
    return found != bindings.end() && !found->second.empty();
  }

  // A new T of the caller's own.
  template <class T, class... A>
  std::unique_ptr<T> Create(A... given) {
    return CreateWith<T>(std::index_sequence<>(), std::move(given)...);
  }

  // Calls the object's method Construct with what it asks for.
  template <class T>
  void Inject(T& object) {
    if constexpr (requires { &T::Construct; }) InjectInto(object, &T::Construct);
  }

 private:
  using Bound = std::function<void*()>;

  // Stands for a constructor's parameter and becomes what the parameter's type asks for.
  template <class T>
  struct Need {
    Container& container;
    template <class U>
      requires(!std::is_base_of_v<std::remove_const_t<U>, T>)
    operator U&() const {
      return container.Get<std::remove_const_t<U>>();
    }
    template <class I>
    operator All<I>() const {
      return container.GetAll<I>();
    }
    template <class U>
    operator Lazy<U>() const {
      return Lazy<U>(container);
    }
  };

  struct Shared {
    std::function<std::shared_ptr<void>()> create;
    void* instance = nullptr;
    bool isCreating = false;
  };

  template <class T, class... Interfaces, class F>
  void BindTo(Creation creation, F create) {
    auto shared = std::make_shared<Shared>();
    shared->create = [create = std::move(create)]() -> std::shared_ptr<void> { return create(); };
    auto get = [this, shared, creation]() -> T* {
      if (creation == Creation::ForEachConsumer) return static_cast<T*>(Keep(*shared));
      if (!shared->instance) {
        if (shared->isCreating) {
          throw std::logic_error("services need each other in a circle: " + std::string(TypeName<T>()));
        }
        shared->isCreating = true;
        try {
          shared->instance = Keep(*shared);
        } catch (...) {  // the next who asks hears the same reason
          shared->isCreating = false;
          throw;
        }
      }
      return static_cast<T*>(shared->instance);
    };
    (bindings[typeid(Interfaces)].push_back(
         [get] { return static_cast<void*>(static_cast<Interfaces*>(get())); }),
     ...);
    if (creation == Creation::Eager) eager.push_back([get] { get(); });
  }
  void* Keep(Shared& shared) {
    auto object = shared.create();
    created.push_back(object);
    return object.get();
  }

  // Tries constructors with one parameter more each time until one fits.
  template <class T, size_t... I, class... A>
  std::unique_ptr<T> CreateWith(std::index_sequence<I...>, A... given) {
    if constexpr (requires { T((void(I), Need<T>{*this})..., std::move(given)...); }) {
      return std::make_unique<T>((void(I), Need<T>{*this})..., std::move(given)...);
    } else {
      static_assert(sizeof...(I) < 16, "no constructor of this class fits");
      return CreateWith<T>(std::make_index_sequence<sizeof...(I) + 1>(), std::move(given)...);
    }
  }
  template <class T, class B, class... A>
  void InjectInto(T& object, void (B::*construct)(A...)) {
    (object.*construct)(static_cast<A>(Need<void>{*this})...);
  }

  std::unordered_map<std::type_index, std::vector<Bound>> bindings;
  std::vector<std::function<void()>> eager;
  std::vector<std::shared_ptr<void>> created;
};

template <class T>
T& Lazy<T>::operator*() const {
  if (!found) found = &container->Get<T>();
  return *found;
}
