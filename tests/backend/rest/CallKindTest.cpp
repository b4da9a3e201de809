#include "backend/rest/CallKind.h"

#include "backend/ScriptedClient.h"
#include "messages/Encoding.h"
#include "messages/clientProtocol.pb.h"
#include "messages/serverProtocol.pb.h"

#include <set>

namespace GameCore::Net::Rest {
namespace {

struct KindCase {
    const char* name;
    bool blocksTaps;
    const char* inMenu;
    const char* inMatch;
    std::vector<std::function<void()>> requests;
};

/// A backend that gives a request the same failure five times in a row, and a player who presses each
/// dialog's button at once.
struct CallKindTest : ScriptedClient {
    /// How often the request is sent, and what the player sees meanwhile: "no co(n)nection", "server
    /// (u)pdate", "full (d)isk" or "(e)rror". An "i" is a request for the profile.
    std::string
    Outcome(const KindCase& kind, const std::function<void()>& request, const std::string& failure) {
        request();
        const std::string path = PendingPath();
        const int failures = failure == "none" ? 15 : 5; // a run without an answer makes three attempts
        int sent = 0;
        std::string seen;
        std::set<std::string> paid;
        for (double quiet = 0; quiet < 6; quiet += 0.25) {
            time.Advance(0.25);
            stage.Step();
            for (const std::string& call : ports.Take()) seen += LetterOf(call);
            ports.button.Take()();
            if (!http.exchanges.back().open) continue;

            quiet = 0;
            const std::string pending = PendingPath();
            if (pending != path) {
                if (pending == "/user/info") seen += 'i';
                Succeed();
                continue;
            }
            EXPECT_EQ(ports.tapsAreBlocked, kind.blocksTaps);
            if (!IsRefusal(failure)) paid.insert(IdentityOf(Pending()));
            ++sent <= failures ? Fail(failure) : Succeed();
        }
        EXPECT_FALSE(ports.tapsAreBlocked);
        EXPECT_LE(paid.size(), 1u) << "paid twice";
        return std::to_string(sent) + seen;
    }

    void SignIn() {
        ports.matchIsRunning = false;
        if (client().credentials().authToken() != "t")
            client().credentials().authToken("t"); // saving is slow
        if (!client().credentials().regToken()) client().credentials().regToken("r");
        client().CallMain();
        Succeed();
    }

    static std::string LetterOf(const std::string& call) {
        static const std::map<std::string, std::string> letters{
            {"no connection", "n"}, {"server update", "u"}, {"full disk", "d"}, {"error", "e"}};
        const auto found = letters.find(call);
        return found == letters.end() ? "" : found->second;
    }

    static bool IsRefusal(const std::string& failure) { return failure.starts_with("error"); }

    /// By which the backend knows a repetition: a payment's bill, or else the request's time.
    static std::string IdentityOf(const Engine::ScriptedHttp::Exchange& exchange) {
        const auto envelope = Messages::Parse<RequestContainer>(exchange.request.body.value());
        const bool isPayment = exchange.request.url.find("/payment") != std::string::npos;
        return isPayment ? envelope.data() : std::to_string(envelope.timestamp());
    }

    void Succeed() { Answer("token: 't' regToken: 'r' payResult { success: true processed: true }"); }

    void Fail(const std::string& failure) {
        if (failure == "none") return Pending().Refuse();
        if (IsRefusal(failure)) return Answer(failure);
        const int status = std::stoi(failure);
        Respond(status == 200 ? "" : "<html>", status);
    }
};

} // namespace

TEST_F(CallKindTest, TheKindDecidesWhoIsToldWhatIsBlockedAndWhatIsRepeated) {
    using enum Data::UpgradeOperation;
    constexpr auto level = Data::UpgradeType::CharacterLevelUpgradeType;
    constexpr std::array failures{
        "none", "502", "503", "507", "404", "200", "error: 400", "error: 500", "error: 700"};
    const KindCase kinds[] = {
        {"main call",
         false,
         "16nnnnn 6uuuuu 6nnnnn 6ddddd 6nnnnn 6nnnnn 6nnnn 6nnnnn 6nnnnn",
         "16n 6 6 6 6 6 6n 6n 6n",
         {[] { client().CallMain(); }}},
        {"login",
         false,
         "16nnnnn 6uuuuu 6nnnnn 6ddddd 6nnnnn 6nnnnn 1 6nnnnn 1",
         "16n 6 6 6 6 6 1 6n 1",
         {[] { client().CallAuthLogin(); }}},
        {"sign-up",
         false,
         "16nnnnn 6uuuuu 6nnnnn 6ddddd 6nnnnn 6nnnnn 6nnnnn 6nnnnn 6nnnnn",
         "16n 6 6 6 6 6 6n 6n 6n",
         {[] {
              client().credentials().DeleteAuthToken();
              client().CallAuthCreate();
          },
          [] {
              client().credentials().DeleteAuthToken();
              client().credentials().DeleteRegToken();
              client().CallAuthCreate();
          }}},
        {"purchase",
         true,
         "16nnnnn 1u 6nnnnn 6ddddd 4ei 4ei 2 1 1",
         "16n 1 6 6 4i 4i 2 1 1",
         {[] { client().CallBuySilver(1); },
          [] { client().CallExchangeSilver(1, {}); },
          [] { client().CallBuyPremium(1); },
          [] { client().CallUnlockCharacterSlot(1); },
          [] { client().CallUnlockWorkbench(Data::Role::Maniac); },
          [] { client().CallCheckPaymentAvailable("p", Google, {}); },
          [] { client().CallUpgrades(Start, level, 1, {}); },
          [] { client().CallUpgrades(SpeedUp, level, 1, {}); },
          [] { client().CallUpgrades(ForceComplete, level, 1, {}); }}},
        {"reward",
         true,
         "16nnnnn 6uuuuu 6nnnnn 6ddddd 4ei 4ei 2 4ei 1",
         "16n 6 6 6 4i 4i 2 4i 1",
         {[] { client().CallGetDailyGift(Data::Role::Maniac); },
          [] { client().CallGetGoldenLockpick(); },
          [] { client().CallGetMassacrePotion(); },
          [] { client().CallGetBonusReward({}); },
          [] { client().CallBuildItemForAds(1); },
          [] { client().CallCollectDailyQuestReward(1, {}); },
          [] { client().CallCompleteDailyQuestForAds(1); },
          [] { client().CallCompleteStoryQuestForAds(1); },
          [] { client().CallUpgrades(SpeedUpAds, level, 1, {}); }}},
        {"errand",
         false,
         "16nnnnn 6uuuuu 6nnnnn 6ddddd 4i 4i 2 4i 1",
         "16n 6 6 6 4i 4i 2 4i 1",
         {[] { client().CallNewbieMatchResult({{}}, {}); },
          [] { client().CallNewbieUseItem({}); },
          [] { client().CallCollectPremiumReward(); }}},
        {"payment", true, "16nnnnn 4uuuui 4ei 6ddddd 4ei 4ei 2 4ei 1", "16n 4i 4i 6 4i 4i 2 4i 1", {[] {
             client().CallPaymentProcess({});
         }}},
        {"restored payment",
         false,
         "16nnnnn 4uuuui 4i 6ddddd 4i 4i 2 4i 1",
         "16n 4i 4i 6 4i 4i 2 4i 1",
         {[] { client().CallPaymentProcess({}, true); }, [] { client().CallConsumePaymentProcess("1"); }}},
        {"other",
         false,
         "16nnnnn 1u 6nnnnn 6ddddd 1 1 2 1 1",
         "16n 1 6 6 1 1 2 1 1",
         {[] { client().CallGetRegToken(); },
          [] { client().CallSaveName("Ann"); },
          [] { client().CallCollectStoryQuestReward(1, {}); },
          [] { client().CallUpgrades(Complete, level, 1, {}); }}},
    };
    for (const KindCase& kind : kinds) {
        for (const auto& request : kind.requests) {
            for (const bool isInMatch : {false, true}) {
                std::string outcomes;
                for (const char* failure : failures) {
                    SCOPED_TRACE(Engine::Format("{0}, {1}", kind.name, failure));
                    SignIn();
                    ports.matchIsRunning = isInMatch;
                    outcomes += (outcomes.empty() ? "" : " ") + Outcome(kind, request, failure);
                }
                EXPECT_EQ(outcomes, isInMatch ? kind.inMatch : kind.inMenu) << kind.name;
            }
        }
    }
}

} // namespace GameCore::Net::Rest
