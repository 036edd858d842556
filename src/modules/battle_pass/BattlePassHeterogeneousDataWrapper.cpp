#include "modules/battle_pass/BattlePassHeterogeneousDataWrapper.h"

const DataManagement::InjectHeterogeneousDataWrapperAttribute<BattlePassHeterogeneousDataWrapper,
                                                              IBattlePassHeterogeneousData>
    kWrapper(Module::BattlePass);
