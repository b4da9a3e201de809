/*
 * Checks that inventory moves show before the backend answers and are undone when it refuses them.
 * Each test syncs an inventory, requests moves, feeds answers to the pending requests and compares
 * the slots as text. Moves form a chain of transactions, each built on the slots the one before it
 * left, so a failure also undoes the later ones.
 */
#include "backend/ScriptedClient.h"

namespace GameCore::Data {
namespace {

/// An inventory is written as one character for each slot from 1 on: the item's id, or "." for none.
struct ItemMovesTest : ScriptedClient {
    // Every item gets a count of 2, so that merged stacks can be told from moved ones. Ids must be
    // single characters, since each position stands for one slot.
    static std::string Holding(std::string_view slots) {
        std::string items;
        for (std::size_t i = 0; i < slots.size(); ++i) {
            if (slots[i] == '.') continue;
            items += Engine::Format(
                "itemsManiac {{ key: {0} value {{ id: {1} count: 2 }} }}", i + 1, slots.substr(i, 1));
        }
        return "user {" + items + "}";
    }

    static std::string Shown(ProfileModel::Inventory& inventory = profile().GetInventory(100)) {
        std::string slots;
        for (int number = 1; number <= 14; ++number) {
            const auto item = inventory.Get(number).Object().value();
            slots += item ? std::to_string(item->Id()) : ".";
        }
        // For an empty inventory the search yields npos, which plus 1 wraps to 0, so the whole
        // text is erased.
        return slots.erase(slots.find_last_not_of('.') + 1);
    }

    static void Move(int from, int to) {
        auto& inventory = profile().InventoryManiac();
        profile().RequestMoveItem(Role::Maniac, &inventory.Get(from), &inventory.Get(to));
    }
};

} // namespace

TEST_F(ItemMovesTest, AMoveShowsAtOnceAndBlocksUntilItIsAnswered) {
    Sync(Holding("11"));
    Move(1, 2);
    EXPECT_EQ(Shown(), ".1");
    // Equal items merge instead of swapping: 2 and 2 make 4, and slot 1 is left empty.
    EXPECT_EQ(profile().InventoryManiac().Get(2).Object().value()->Count().value(), 4);
    EXPECT_TRUE(profile().UIBlocked().value());
    EXPECT_EQ(PendingMessage("User.MoveItem"), "charBegin: 100 slotBegin: 1 charEnd: 100 slotEnd: 2");
    Answer();
    EXPECT_EQ(Shown(), ".1");
    EXPECT_FALSE(profile().UIBlocked().value());
}

TEST_F(ItemMovesTest, AFailureRollsBackAllLaterMovesAndCancelsTheirRequests) {
    // The three failures are an error code in a readable answer, an HTTP error status and a body
    // that can't be decoded.
    for (const auto& [body, status] : {std::pair{Encoded("error: 700"), 200}, {"", 502}, {"\xff", 200}}) {
        Sync(Holding("123"));
        Move(1, 2);
        Move(2, 3);
        EXPECT_EQ(Shown(), "231");
        Respond(body, status);
        EXPECT_EQ(Shown(), "123");
        EXPECT_EQ(PendingPath(), "");
        EXPECT_FALSE(profile().UIBlocked().value());
    }
}

TEST_F(ItemMovesTest, AVerdictIsGivenOnceById) {
    Sync(Holding("123"));
    // The slots go from 123 to 213, 231 and 23.1, under the transaction ids 1 to 3.
    for (const int slot : {1, 2, 3}) Move(slot, slot + 1);
    EXPECT_EQ(Shown(), "23.1");
    // Undoing 2 takes 3 with it and leads back to 213, so the separate failure of 3 finds nothing
    // left to undo.
    profile().OnFailedTransaction(2);
    profile().OnFailedTransaction(3);
    EXPECT_EQ(Shown(), "213");
    EXPECT_TRUE(profile().HasUnfinishedTransactions());
    profile().OnSuccessedTransaction(1);
    profile().OnFailedTransaction(1);
    EXPECT_EQ(Shown(), "213");
    EXPECT_FALSE(profile().HasUnfinishedTransactions());
    EXPECT_EQ(PendingPath(), "");
}

TEST_F(ItemMovesTest, ATransactionNeedNotBlockTheInterface) {
    Transactions transactions;
    transactions.Start(client().CallUserInfo(), {[] {}, [] {}, false});
    EXPECT_TRUE(transactions.anyUnfinished());
    EXPECT_FALSE(transactions.uiBlocked().value());
}

TEST_F(ItemMovesTest, ARollbackAfterASyncAsksForTheUserInfo) {
    Sync(Holding("123"));
    Move(1, 2);
    Move(2, 3);
    // This answer brings a new inventory between the second move and its failure, so the client
    // asks for the current state.
    Answer(Holding("213"));
    Answer("error: 700");
    EXPECT_EQ(PendingPath(), "/user/info");
}

TEST_F(ItemMovesTest, AMoveWithoutConnectionIsRolledBackAndRepeated) {
    Sync(Holding("12"));
    Move(1, 2);
    LoseConnection();
    ports.button();
    // The repeated request doesn't show the move again; the slots change only with the inventory
    // in its answer.
    EXPECT_EQ(Shown(), "12");
    Answer(Holding("21"));
    EXPECT_EQ(Shown(), "21");
}

TEST_F(ItemMovesTest, AnExpiredSessionCancelsNoMoveUnlessTheSignInEnds) {
    const auto moveInExpiredSession = [this] {
        client().credentials().authToken("old");
        Sync(Holding("123"));
        Move(1, 2);
        Move(2, 3);
        Answer("error: 400");
        EXPECT_EQ(Shown(), "231");
    };
    moveInExpiredSession();
    // The first answer is for the login, the second for the main call that follows it.
    for (const char* answer : {"token: 'new'", "time: 1"}) Answer(answer);
    Answer(Holding("213"));
    // The second move was still under way with the old token. Its refusal leads to a resend, not
    // to a rollback.
    Answer("error: 400");
    EXPECT_EQ(PendingMessage("User.MoveItem"), "charBegin: 100 slotBegin: 2 charEnd: 100 slotEnd: 3");
    Answer(Holding("231"));
    EXPECT_FALSE(profile().HasUnfinishedTransactions());

    moveInExpiredSession();
    Answer("error: 600");
    EXPECT_EQ(Shown(), "123");
    EXPECT_FALSE(profile().HasUnfinishedTransactions());
    EXPECT_EQ(PendingPath(), "");
}

TEST_F(ItemMovesTest, OverflowMovesOnceAndOnlyIfAllOfItFits) {
    // Items 2 and 3 lie in slots 13 and 14, but only slot 5 is free, so neither is moved.
    Sync(Holding("1111.111111123"));
    EXPECT_EQ(PendingPath(), "");

    Sync(Holding("1.1111.1111123"));
    EXPECT_EQ(Shown(), "121111311111");
    // The backend has carried out only the first of the two moves. Item 3 is still in slot 14 with
    // slot 7 free, which must not start a third request.
    Answer(Holding("121111.11111.3"));
    Answer(Holding("121111311111"));
    EXPECT_EQ(PendingPath(), "");
}

TEST_F(ItemMovesTest, EquippingAnItemTakesItOutOfTheOtherSlots) {
    Sync("");
    auto& equipment = profile().GetInventory(1);
    profile().RequestSetItem(1, 1, 7);
    EXPECT_EQ(PendingMessage("User.SetItem"), "char: 1 slot: 1 item: 7");
    profile().RequestSetItemInstant(1, 2, 7, 0);
    EXPECT_EQ(Shown(equipment), ".7");
    profile().RequestSetItemInstant(1, 3, 7, 2);
    EXPECT_EQ(Shown(equipment), "..7");
    // Item id 0 empties the slot.
    profile().RequestSetItemInstant(1, 3, 0, 0);
    EXPECT_EQ(Shown(equipment), "");
}

} // namespace GameCore::Data
