#include "backend/profile/Transactions.h"

#include "backend/common/Guarded.h"
#include "backend/rest/ApiCallProcess.h"
#include "engine/core/Contains.h"

#include <algorithm>
#include <utility>

namespace GameCore::Data {

struct Transactions::Transaction {
    std::uint32_t id;
    Net::Rest::Request request;
    TransactionConfig config;
    ConnectionCollector connections{};
};

std::uint32_t Transactions::Start(Net::Rest::Request request, TransactionConfig config) {
    const std::uint32_t id = ++transactionCounter;
    Transaction& started =
        *running.emplace_back(std::make_shared<Transaction>(id, std::move(request), std::move(config)));
    started.request->OnSuccessed({started.connections, [this, id] { Success(id); }});
    started.request->OnFailed({started.connections, [this, id] { Failed(id); }});
    UpdateBlocked();
    return id;
}

void Transactions::Success(std::uint32_t id) {
    if (const auto confirmed = Remove(id)) confirmed->config.onSuccess();
    UpdateBlocked();
}

void Transactions::Failed(std::uint32_t id) {
    while (Engine::Contains(running, id, &Transaction::id)) {
        const auto newest = Remove(running.back()->id);
        Guarded("A rollback", newest->config.onFailed);
    }
    UpdateBlocked();
}

std::shared_ptr<Transactions::Transaction> Transactions::Remove(std::uint32_t id) {
    const auto found = std::ranges::find(running, id, &Transaction::id);
    if (found == running.end()) return nullptr;
    std::shared_ptr<Transaction> removed = std::move(*found);
    running.erase(found);
    removed->connections.Dispose();
    removed->request->Dispose();
    return removed;
}

void Transactions::UpdateBlocked() {
    blocked.value(std::ranges::any_of(running, [](const auto& any) { return any->config.BlocksUI; }));
}

} // namespace GameCore::Data
