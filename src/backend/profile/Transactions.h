#pragma once

#include "reactive/cells/Cell.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace GameCore::Net::Rest {
class ApiCallProcess;
}

namespace GameCore::Data {

struct TransactionConfig {
    std::function<void()> onSuccess;
    std::function<void()> onFailed; ///< rolls the change back
    bool BlocksUI = true;           ///< until the backend has answered
};

/// The changes that the profile shows already, while the backend has yet to confirm them. When one fails,
/// it and all later ones are rolled back, the newest first, and their requests are cancelled.
class Transactions {
public:
    /// `request` is queued and hasn't been disposed. Returns the transaction's id.
    std::uint32_t Start(std::shared_ptr<Net::Rest::ApiCallProcess> request, TransactionConfig config);

    // The backend's verdict, which the request reports. They ignore an id that has ended.

    void Success(std::uint32_t id);
    void Failed(std::uint32_t id);

    bool anyUnfinished() const { return !running.empty(); }
    const ICell<bool>& uiBlocked() const { return blocked; }

private:
    struct Transaction;

    /// Takes it out of the list and cancels its request. Null for an id that has ended.
    std::shared_ptr<Transaction> Remove(std::uint32_t id);
    void UpdateBlocked();

    std::uint32_t transactionCounter = 0;
    std::vector<std::shared_ptr<Transaction>> running; ///< by id
    Cell<bool> blocked;
};

} // namespace GameCore::Data
