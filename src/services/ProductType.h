// What is bought once and used up, bought once for ever, or paid again and again.
#pragma once

enum class ProductType { Consumable, NonConsumable, Subscription };
