#pragma once

#include <vector>

#include "platform/store/StoreClient.h"

namespace Platform {

/// Those of the products that the desktop's store sells, priced in the currency of the device's region; in US dollars
/// where it has no prices for that.
std::vector<Product> ProductsOnShelf(const std::vector<ProductDefinition>& definitions);

}  // namespace Platform
