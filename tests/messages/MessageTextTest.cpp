/*
 * Checks the text that ToText makes of a whole message and of single fields looked up by name.
 */
#include "messages/MessageText.h"

#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"

#include <gtest/gtest.h>

namespace Messages {
namespace {

using namespace GameCore::Net::Rest;

TEST(MessageText, ShowsEachKindOfField) {
    StateMain answer;
    answer.set_error(-1);
    // The newline comes out escaped and the byte ff, which is not valid UTF-8, as the replacement
    // character U+FFFD.
    answer.set_descript("a \"b\"\n\xff");
    answer.set_configversion(1LL << 60);
    answer.set_partnerbroken(true);
    // Bytes are expected in Base64: 01 02 03 gives AQID and the lone ff gives /w==.
    answer.set_result("\x01\x02\x03\xff");
    auto& pack = *answer.add_goldprices();
    pack.set_price(0.1f);
    pack.set_currency(EUR);
    Add(*answer.mutable_user()->mutable_itemlevels(), -4, 0);
    EXPECT_EQ(
        ToText(answer),
        R"({ "error": -1, "descript": "a \"b\"\n)"
        "\xEF\xBF\xBD"
        R"(", "user": { "itemLevels": { "-4": 0 } }, "goldPrices": [ { "price": 0.1, "currency": "EUR" } ], )"
        R"("partnerBroken": true, "configVersion": "1152921504606846976", "result": "AQID/w==" })");

    const auto field = [&](const char* name) {
        return ToText(answer, *StateMain::descriptor()->FindFieldByName(name));
    };
    EXPECT_EQ(field("error"), "-1");
    // time was not set: alone it gives its default 0, while the text of the whole message leaves
    // it out.
    EXPECT_EQ(field("time"), "0");
    EXPECT_EQ(field("descript"), answer.descript());
    EXPECT_EQ(field("configVersion"), "1152921504606846976");
    EXPECT_EQ(field("payResult"), "") << "absent";
    EXPECT_EQ(field("user"), R"({ "itemLevels": { "-4": 0 } })");
    EXPECT_EQ(field("silverPrices"), "[ ]");
}

} // namespace
} // namespace Messages
