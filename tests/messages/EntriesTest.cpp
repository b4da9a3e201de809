/*
 * Pins down how Add, Set and Find treat keys and order in the repeated key/value messages, and how
 * such messages look in the schemas. The first test fills one message in memory and reads it back
 * in stored order. The second needs no data and walks the descriptors that AllMessages gathers.
 */
#include "messages/Entries.h"

#include "messages/Schemas.h"

#include <gmock/gmock.h>

namespace Messages {
namespace {

using testing::ElementsAre;
using testing::Pair;

auto Listed(const Events::GameInstanceUpdateInfo& update) {
    std::vector<std::pair<int, std::string>> entries;
    for (const auto& entry : update.data()) entries.emplace_back(entry.key(), entry.value());
    return entries;
}

TEST(Entries, KeepTheirOrderAndEachKeyOnce) {
    Events::GameInstanceUpdateInfo update;
    auto& data = *update.mutable_data();
    Add(data, 7, "seven");
    Add(data, 0, "");
    Add(data, 3, "three");
    // Set changes key 0 in place, so it stays second; Add with the present key 7 throws and leaves
    // no entry behind.
    Set(data, 0, "zero");
    EXPECT_THROW(Add(data, 7, "again"), std::logic_error);

    EXPECT_THAT(Listed(update), ElementsAre(Pair(7, "seven"), Pair(0, "zero"), Pair(3, "three")));
    ASSERT_TRUE(Find(data, 3));
    EXPECT_EQ(Find(data, 3)->value(), "three");
    EXPECT_FALSE(Find(data, 4));
}

TEST(Entries, AreToldByTheirName) {
    using google::protobuf::FieldDescriptor;
    for (const auto* message : AllMessages()) {
        SCOPED_TRACE(message->full_name());
        const auto* key = message->FindFieldByName("key");
        const auto* value = message->FindFieldByName("value");
        const bool isEntry = message->field_count() == 2 && key && value;
        // Name and shape must agree in both directions: a key/value pair under another name fails
        // just as an "Entry" with a third field does.
        ASSERT_EQ(message->name().ends_with("Entry"), isEntry);
        if (isEntry) {
            EXPECT_EQ(key->number(), 1);
            EXPECT_EQ(value->number(), 2);
            EXPECT_TRUE(
                key->type() == FieldDescriptor::TYPE_INT32 || key->type() == FieldDescriptor::TYPE_INT64);
        }
        for (int i = 0; i < message->field_count(); ++i) {
            const FieldDescriptor* field = message->field(i);
            // Protobuf makes a nested key/value message ending in "Entry" for a map field as well,
            // so the name check alone would let one pass.
            ASSERT_FALSE(field->is_map()) << field->name() << " forgets the order of its entries";
            if (!field->message_type() || !field->message_type()->name().ends_with("Entry")) continue;
            EXPECT_TRUE(field->is_repeated()) << field->name();
            EXPECT_EQ(field->message_type()->containing_type(), message) << field->name();
        }
    }
}

} // namespace
} // namespace Messages
