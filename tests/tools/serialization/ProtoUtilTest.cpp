/*
 * Tests two ways to write a protobuf message as text for debugging: one lists the fields by
 * number, a line each, and the other in the order of their declaration on a single line. Both also
 * list unset fields, and both hide tokens, however deep they are nested.
 */
#include "tools/serialization/ProtoUtil.h"

#include "messages/clientProtocol.pb.h"

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

namespace GameCore::Tools {
namespace {

/// A message of the class `Team`, whose fields are declared in another order than that of their numbers.
class Team {
public:
    explicit Team(const std::string& text) {
        google::protobuf::FileDescriptorProto file;
        google::protobuf::TextFormat::ParseFromString(
            R"(
            name: "team" syntax: "proto3" message_type { name: "Team"
                field { name: "members" number: 2 label: LABEL_REPEATED type: TYPE_MESSAGE type_name: "Team" }
                field { name: "leader" number: 3 label: LABEL_OPTIONAL type: TYPE_MESSAGE type_name: "Team" }
                field { name: "token" number: 1 label: LABEL_OPTIONAL type: TYPE_STRING }
            })",
            &file);
        // The prototype belongs to the factory, and New makes a message that this class owns.
        // BuildFile returns null for an invalid schema, so the text above has to stay valid.
        message.reset(factory.GetPrototype(pool.BuildFile(file)->message_type(0))->New());
        google::protobuf::TextFormat::ParseFromString(text, message.get());
    }

    // The order counts: the message is destroyed first, then the factory that made its type, and
    // last the pool with the descriptors.
    google::protobuf::DescriptorPool pool;
    google::protobuf::DynamicMessageFactory factory;
    std::unique_ptr<google::protobuf::Message> message;
};

TEST(ProtoUtil, ListsFieldsByNumberOrDeclaration) {
    const Team team("members {}");
    EXPECT_EQ(
        ProtoUtil::ToDebugString(*team.message),
        "Got Team\nField 1 (token): \nField 2 (members): [ { } ]\nField 3 (leader): \n");
    EXPECT_EQ(
        Extensions::DebugProtobufMsg(*team.message),
        "Field 2(members): [ { } ]; Field 3(leader): ; Field 1(token): ; ");
    EXPECT_EQ(ProtoUtil::ToDebugString(Net::Rest::Auth::GetRegToken()), "Got GetRegToken\n");
}

TEST(ProtoUtil, HidesTokensAtAnyDepth) {
    const Team team("token: 'secret' members { leader { token: 'secret' } } leader { token: 'secret' }");
    const std::string text = ProtoUtil::ToDebugString(*team.message);
    EXPECT_EQ(
        text,
        "Got Team\n"
        "Field 1 (token): ***\n"
        "Field 2 (members): [ { \"leader\": { \"token\": \"***\" } } ]\n"
        "Field 3 (leader): { \"token\": \"***\" }\n");
    EXPECT_EQ(Extensions::DebugProtobufMsg(*team.message).find("secret"), text.npos);

    Net::Rest::StateMain answer;
    answer.set_regtoken("secret");
    EXPECT_NE(ProtoUtil::ToDebugString(answer).find("Field 16 (regToken): ***\n"), text.npos);
    // Hiding the token must not change the message itself.
    EXPECT_EQ(answer.regtoken(), "secret");

    Net::Rest::RequestContainer request;
    // These bytes hold a serialised message with the token in it, so the field is shown without
    // its content.
    request.set_data(answer.SerializeAsString());
    EXPECT_NE(ProtoUtil::ToDebugString(request).find("Field 5 (data): \n"), text.npos);
}

} // namespace
} // namespace GameCore::Tools
