/*
 * Holds the parts of the backend's answers that the kit reads, each with a Fields overload that
 * passes JSON names and members to a visitor. The members go by reference, so a visitor can fill
 * them from an answer.
 */
#pragma once

#include <optional>
#include <string>

namespace QuendryKit::RestAPI {

struct ErrorCode {
    // Compared with the code inside an answer that arrived, not with the HTTP status of a failed
    // transfer.
    static constexpr int Unauthorized = 401;
    static constexpr int ServerUpdating = 402;

    std::string message;
    // Zero means no error, which AuthImpl requires before it accepts a token.
    int status = 0;
};

void Fields(ErrorCode& code, auto field) {
    field("message", code.message);
    field("status", code.status);
}

struct BaseResponse {
    ErrorCode code;
};

void Fields(BaseResponse& response, auto field) { field("code", response.code); }

struct UserData {
    int id = 0;
    std::string token;
    std::optional<std::string> name, appleId, facebookId, googleId;
};

void Fields(UserData& user, auto field) {
    field("id", user.id);
    field("name", user.name);
    field("token", user.token);
    field("appleId", user.appleId);
    field("facebookId", user.facebookId);
    field("googleId", user.googleId);
}

struct BaseUserResponse {
    UserData user;
};

void Fields(BaseUserResponse& response, auto field) { field("user", response.user); }

struct CountryResponse {
    std::string country;
};

void Fields(CountryResponse& response, auto field) { field("country", response.country); }

struct StatsInstallResponse {
    int userId = 0; ///< the install id
};

void Fields(StatsInstallResponse& response, auto field) { field("userId", response.userId); }

} // namespace QuendryKit::RestAPI
