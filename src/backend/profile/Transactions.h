#pragma once

#include "reactive/cells/Cell.h"

#include <functional>
#include <memory>
#include <vector>

namespace GameCore::Net::Rest {
class ApiCallProcess;
}

namespace GameCore::Data {

/// The changes that the profile shows already, while the backend has yet to confirm them. When one fails,
/// it and all later ones are rolled back, the newest first, and their requests are cancelled.
class Transactions {
public:
    /// `request` is queued and hasn't been disposed.
    void Start(
        std::shared_ptr<Net::Rest::ApiCallProcess> request,
        std::function<void()> onSuccess,
        std::function<void()> rollBack);

    const ICell<bool>& anyUnfinished() const { return unfinished; }

private:
    struct Transaction;

    void Success(const Transaction& transaction);
    void Failed(const Transaction& transaction);
    /// Takes it out of the list, so that its request reports to nobody.
    std::shared_ptr<Transaction> Remove(const Transaction& transaction);

    std::vector<std::shared_ptr<Transaction>> running;
    Cell<bool> unfinished;
};

} // namespace GameCore::Data
