/*
 * Collects message descriptors for tests that check a rule across the schemas, using one message
 * of each to reach its file descriptor.
 */
#pragma once

#include "messages/clientProtocol.pb.h"
#include "messages/events.pb.h"
#include "messages/serverProtocol.pb.h"

#include <vector>

namespace Messages {

/// The messages of all schemas, with the maps' entries.
inline std::vector<const google::protobuf::Descriptor*> AllMessages() {
    std::vector<const google::protobuf::Descriptor*> all;
    for (const auto* message :
         {Events::PlayerDataInfo::descriptor(),
          GameCore::Net::Rest::StateMain::descriptor(),
          GameCore::Net::Rest::Server::Game::descriptor()}) {
        const auto& file = *message->file();
        for (int i = 0; i < file.message_type_count(); ++i) all.push_back(file.message_type(i));
    }
    // The list grows while it is walked, so that messages nested at any depth are reached; indexes
    // are used because push_back may invalidate iterators.
    for (std::size_t n = 0; n < all.size(); ++n)
        for (int i = 0; i < all[n]->nested_type_count(); ++i) all.push_back(all[n]->nested_type(i));
    return all;
}

} // namespace Messages
