/*
 * Plays one account's session against the backend over HTTP and checks that a result refused for a
 * full disk can be reported again, is credited once and outlives a restart. Each request carries
 * the fixture's token, and each response replaces the answer that later steps read.
 */
#include "standin/backend/LocalBackend.h"

#include "config/DevelopmentConfig.h"
#include "engine/core/Log.h"
#include "engine/core/TemporaryFolder.h"
#include "messages/Encoding.h"
#include "standin/backend/FullDisk.h"

#include <gtest/gtest.h>
#include <httplib.h>

namespace Standin {
namespace {

namespace Rest = GameCore::Net::Rest;

class LocalBackendTest : public testing::Test {
protected:
    LocalBackendTest() { Restart(); }

    void Restart() {
        backend.reset();
        backend.emplace(LocalBackendSettings{
            .database = folder.path / "accounts", .config = &GameCore::Data::DevelopmentConfig::message()});
    }

    /// Returns the HTTP status.
    int Ask(const std::string& path, const google::protobuf::Message& data) {
        Rest::RequestContainer request;
        request.set_token(token);
        request.set_data(Messages::Encode(data));
        httplib::Client client(backend->url());
        const auto response =
            client.Post("/api/v2" + path, Messages::Encode(request), "application/x-protobuf");
        answer = Messages::Parse<Rest::StateMain>(response->body);
        return response->status;
    }

    const Engine::LogCapture log; // the full disk is logged as an error
    // Declared before the backend and so destroyed after it. It also outlives a restart, so the
    // new backend finds the accounts that the old one wrote.
    Engine::TemporaryFolder folder;
    std::optional<LocalBackend> backend;
    std::string token;
    Rest::StateMain answer; ///< the last one
};

TEST_F(LocalBackendTest, WhatCannotBeWrittenIsRefusedAndSucceedsOnceThereIsRoom) {
    Ask("/auth/getRegToken", Rest::Auth::GetRegToken());
    Rest::Auth::Start start;
    start.set_token(answer.regtoken());
    Ask("/auth/create", start);
    token = answer.token();
    Rest::Game::StartMatch match;
    match.set_mapid(1);
    match.set_charid(1);
    Ask("/newbie/startMatch", match);

    Rest::Game::Result result;
    result.mutable_result()->set_silver(70);
    const auto askWithFullDisk = [&] {
        // The disk is full while this object lives. It goes when the lambda returns, so the same
        // report then finds room.
        const FullDisk disk;
        return Ask("/newbie/result", result);
    };
    EXPECT_EQ(askWithFullDisk(), 507);
    EXPECT_EQ(Ask("/newbie/result", result), 200);
    EXPECT_EQ(answer.user().balance().silver(), 2070);
    // A fresh backend has nothing in memory, so the balance must come from the database.
    Restart();
    Ask("/main", Rest::Main());
    EXPECT_EQ(answer.user().balance().silver(), 2070);
}

} // namespace
} // namespace Standin
