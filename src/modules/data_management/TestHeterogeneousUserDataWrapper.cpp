#include "modules/data_management/TestHeterogeneousUserDataWrapper.h"

namespace DataManagement {

const InjectHeterogeneousDataWrapperAttribute<TestHeterogeneousUserDataWrapper, ITestHeterogeneousUserData>
    kWrapper(Module::DataManagement);

}  // namespace DataManagement
