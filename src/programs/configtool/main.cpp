/*
 * Reads a configuration text, parses it and writes the encoded message to a second path. The
 * output is replaced only after reading, parsing and encoding have succeeded, so an error in the
 * text leaves the previous file alone. The exit code is 2 for wrong usage and 1 for a failure.
 */
#include "config/GameConfigText.h"
#include "engine/core/Files.h"
#include "messages/Encoding.h"
#include "messages/clientProtocol.pb.h"

#include <exception>
#include <iostream>
#include <stdexcept>

/// Turns a game configuration that people write into the message that the backend sends.
int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr
            << "usage: configtool TEXT MESSAGE, such as: configtool assets/config/game.json Config.bytes\n";
        return 2;
    }
    try {
        const auto text = Engine::Files::Read(arguments[1]);
        if (!text) throw std::runtime_error(std::string("There is no file ") + arguments[1]);
        const auto config = GameCore::Data::GameConfigText::Parse(*text, arguments[1]);
        Engine::Files::Replace(arguments[2], Messages::Encode(config));
    } catch (const std::exception& error) {
        std::cerr << "configtool: " << error.what() << '\n';
        return 1;
    }
}
