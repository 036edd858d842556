#include "season/rules/BattlePassHeterogeneousDataWrapper.h"

const DataManagement::InjectHeterogeneousDataWrapperAttribute<BattlePassHeterogeneousDataWrapper,
                                                              IBattlePassHeterogeneousData>
    kWrapper(Module::BattlePass);
