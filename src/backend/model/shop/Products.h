#pragma once

#include "backend/model/Records.h"

#include <string>
#include <string_view>
#include <vector>

namespace GameCore::Net::Rest {
enum Currency : int;
}

namespace GameCore::Data {

/// What a store sells for money. Only products priced in roubles are kept.
struct GoldProduct {
    std::string Id; ///< in the store
    int Gold = 0;
    int Bonus = 0;
    float Price = 0;
    Net::Rest::Currency currency{};
    bool NewBuyer = false;
};

struct GoldProducts {
    std::vector<GoldProduct> Products;

    /// Null when there is none. It is valid until the next sync.
    const GoldProduct* GetProduct(std::string_view id) const;
};

struct SilverProduct {
    int Id = 0;
    int Silver = 0;
    float GoldPrice = 0;
};

struct SilverProducts {
    std::vector<SilverProduct> Products;
};

/// The backend's price lists. An answer replaces those that it carries.
struct Products {
    GoldProducts gold;          ///< in the order of the answer
    SilverProducts silver;      ///< in the order of the answer
    GoldProducts specialOffers; ///< by price
    GoldProducts premiumOffers; ///< by price

    void OnSync(const Net::Rest::StateMain& state);
};

} // namespace GameCore::Data
