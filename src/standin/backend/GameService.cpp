/*
 * Answers backend requests one at a time, under a lock and within a store transaction. Answer
 * parses the request, PerformOnce looks for a recorded outcome of the same request and otherwise
 * lets Perform run it, and Complete adds the account's present state. Only the outcome is
 * recorded, so a repeated request isn't carried out twice but still gets fresh user data. A
 * Refusal becomes the error fields of the answer, while other exceptions leave Answer.
 */
#include "standin/backend/GameService.h"

#include "config/GameConfigText.h"
#include "engine/core/Resources.h"
#include "engine/core/text/Format.h"
#include "messages/Encoding.h"
#include "standin/backend/Routes.h"
#include "standin/backend/rules/Accounts.h"
#include "standin/backend/rules/Shop.h"

namespace Standin {
namespace {

void SetRefusal(Rest::StateMain& answer, const Refusal& refusal) {
    answer.set_error(refusal.code);
    answer.set_descript(refusal.what());
}

Rest::GameConfig LoadGameConfig() {
    const auto text = Engine::Resources::LoadText("config/game");
    if (!text) throw std::runtime_error("The resource config/game is missing");
    return GameCore::Data::GameConfigText::Parse(*text, "config/game.json");
}

} // namespace

// The config is taken from the settings and the version from the config, so the members must be
// declared in that order. The shift keeps the version from being negative, and the lowest bit
// keeps it from being 0: a hash of 12 gives 6, then 7.
GameService::GameService(LocalBackendSettings options)
    : settings(std::move(options)), config(settings.config ? *settings.config : LoadGameConfig()),
      configVersion(static_cast<std::int64_t>(std::hash<std::string>()(Messages::Encode(config)) >> 1 | 1)),
      store(settings.database) {}

Rest::StateMain GameService::Answer(std::string_view path, std::string_view body) {
    const std::lock_guard lock(sync);
    Rest::StateMain answer;
    try {
        Rest::RequestContainer request;
        ParseRequest(request, body);
        store.Transact([&] {
            // This path bypasses PerformOnce, so a repetition isn't answered from a record.
            if (path == "/auth/getRegToken") return answer.set_regtoken(store.NewRegToken());
            answer = Complete(PerformOnce(path, request));
            if (path == "/main" && answer.has_user()) AddConfig(answer, request);
        });
    } catch (const Refusal& refusal) {
        // Drops whatever was filled in before the refusal.
        answer.Clear();
        SetRefusal(answer, refusal);
    }
    if (!answer.has_user()) answer.set_time(settings.clock());
    return answer;
}

void GameService::WithAccount(std::int64_t id, const std::function<void(Player&)>& action) {
    const std::lock_guard lock(sync);
    Change(id, action);
}

Outcome GameService::PerformOnce(std::string_view path, const Rest::RequestContainer& request) {
    // The data comes last because it may itself contain line breaks. The same data with another
    // timestamp is a new request.
    const std::string key =
        Engine::Format("{0}\n{1}\n{2}\n", request.token(), path, request.timestamp()) + request.data();
    Outcome outcome;
    if (const auto first = store.OutcomeOf(key)) {
        Messages::Parse(outcome, *first);
        return outcome;
    }
    try {
        store.Transact([&] { outcome = Perform(path, request); });
    } catch (const Refusal& refusal) {
        // Caught inside the outer transaction, so that the refusal is recorded too and a
        // repetition gets the same one. Perform threw before the assignment, so this outcome has
        // no account id.
        SetRefusal(*outcome.mutable_answer(), refusal);
    }
    store.RecordOutcome(key, Messages::Encode(outcome));
    return outcome;
}

Outcome GameService::Perform(std::string_view path, const Rest::RequestContainer& request) {
    Outcome outcome;
    // These come before the token check, since they are how a client gets a token. The outcome
    // only notes that one is due, and Complete makes it.
    if (path == "/auth/create" || path == "/auth/login") {
        outcome.set_accountid(path == "/auth/create" ? CreateAccount(request) : LogIn(request));
        outcome.set_grantstoken(true);
        return outcome;
    }
    const Route* const route = FindRoute(path);
    Require(route, Refusal::Malformed, "No such path");
    const auto id = store.AccountOf(AccountStore::Key::Token, request.token());
    Require(id.has_value(), Refusal::TokenRejected, "The token isn't accepted");
    outcome.set_accountid(*id);
    // The administrator check needs the loaded player, so it runs inside the change. If it or the
    // route throws, Change doesn't reach its save.
    Change(*id, [&](Player& player) {
        Require(
            player.user.isadmin() || !path.starts_with("/admin/"),
            Refusal::Forbidden,
            "Only for administrators");
        Call call{player, store, request.data(), *outcome.mutable_answer()};
        (*route)(call);
    });
    return outcome;
}

std::int64_t GameService::CreateAccount(const Rest::RequestContainer& request) {
    Rest::Auth::Start start;
    ParseRequest(start, request.data());
    Require(
        store.SpendRegToken(start.token()), Refusal::InvalidRegToken, "The registration token isn't valid");
    const std::int64_t id = store.NewAccountId();
    Account account;
    // The player works on this account, which is why saving the account below stores what Create
    // has set.
    Player player(account, config, settings.clock());
    Accounts::Create(player, id, settings.createsAdministrators);
    store.Save(account);
    // LogIn finds guests by this link.
    store.Link(AccountStore::Key::Device, start.deviceid(), id);
    return id;
}

std::int64_t GameService::LogIn(const Rest::RequestContainer& request) {
    Rest::Auth::Login login;
    ParseRequest(login, request.data());
    const std::vector<std::string> signIns = SignInIdsOf(login);
    // The first sign-in that is known wins.
    for (const std::string& signIn : signIns) {
        if (const auto id = store.AccountOf(AccountStore::Key::SignIn, signIn)) return *id;
    }
    // The device counts only when no sign-in was given. A request with unknown sign-ins is refused
    // even if its device has an account.
    const bool isGuest = signIns.empty() && !login.deviceid().empty();
    const auto id = store.AccountOf(AccountStore::Key::Device, login.deviceid());
    if (isGuest && id) return *id;
    throw Refusal(Refusal::UnknownSignIn, "No account has this sign-in");
}

void GameService::Change(std::int64_t id, const std::function<void(Player&)>& action) {
    // A missing account throws std::bad_optional_access here, which isn't a Refusal and so doesn't
    // become an answer.
    Account account = store.Load(id).value();
    Player player(account, config, settings.clock());
    Accounts::Refresh(player);
    action(player);
    store.Save(account);
}

Rest::StateMain GameService::Complete(const Outcome& outcome) {
    Rest::StateMain answer = outcome.answer();
    auto account = store.Load(outcome.accountid());
    if (!account) return answer;
    Player player(*account, config, settings.clock());
    // This refresh only serves the answer, as nothing is saved here.
    Accounts::Refresh(player);
    *answer.mutable_user() = player.user;
    answer.set_time(player.now());
    Shop::ListPrices(player, answer);
    // A repetition gets a token of its own, since the first one is stored only as a hash.
    if (outcome.grantstoken()) answer.set_token(store.NewToken(outcome.accountid()));
    return answer;
}

void GameService::AddConfig(Rest::StateMain& answer, const Rest::RequestContainer& request) const {
    Rest::Main main;
    ParseRequest(main, request.data());
    answer.set_configversion(configVersion);
    // A client that leaves its version at 0 gets the config, because the service's own version is
    // odd.
    if (main.configversion() != configVersion) *answer.mutable_config() = config;
}

} // namespace Standin
