#include "backend/profile/Transactions.h"

#include "backend/common/Guarded.h"
#include "backend/rest/ApiCallProcess.h"

#include <algorithm>
#include <utility>

namespace GameCore::Data {

struct Transactions::Transaction {
    Net::Rest::Request request;
    std::function<void()> onSuccess;
    std::function<void()> rollBack;
    ConnectionCollector connections;
};

void Transactions::Start(
    Net::Rest::Request request, std::function<void()> onSuccess, std::function<void()> rollBack) {
    Transaction& started = *running.emplace_back(std::make_shared<Transaction>());
    started.request = std::move(request);
    started.onSuccess = std::move(onSuccess);
    started.rollBack = std::move(rollBack);
    started.request->OnSuccessed({started.connections, [this, &started] { Success(started); }});
    started.request->OnFailed({started.connections, [this, &started] { Failed(started); }});
    unfinished.value(true);
}

void Transactions::Success(const Transaction& transaction) {
    Remove(transaction)->onSuccess();
    unfinished.value(!running.empty());
}

void Transactions::Failed(const Transaction& transaction) {
    for (bool reached = false; !reached;) {
        const std::shared_ptr<Transaction> newest = Remove(*running.back());
        reached = newest.get() == &transaction;
        newest->request->Dispose();
        Guarded("A rollback", newest->rollBack);
    }
    unfinished.value(!running.empty());
}

std::shared_ptr<Transactions::Transaction> Transactions::Remove(const Transaction& transaction) {
    const auto found =
        std::ranges::find_if(running, [&](const auto& other) { return other.get() == &transaction; });
    std::shared_ptr<Transaction> removed = std::move(*found);
    running.erase(found);
    removed->connections.Dispose();
    return removed;
}

} // namespace GameCore::Data
