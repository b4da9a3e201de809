/*
 * Describes two request bodies that share one set of device and campaign data. Each Fields
 * overload hands JSON names and members to a visitor in the order listed, and calls three helpers
 * for the runs that both bodies have in common. The strings are the names used in the request, so
 * renaming a member leaves the request as it is, while changing a string alters it.
 */
#pragma once

#include <string>

/// The bodies of the group "/stats". A text that is unset is sent as "".
namespace QuendryKit::RestAPI {

struct StatsRequestData {
    // Text throughout, even for amounts such as ram and cores. Neither body sends all of it: the
    // af_sub fields, for instance, stay out of the install.
    std::string deviceId, advertising_id, advertising_id_shared, market, country, systemLanguage, localTime;
    std::string ram, cores, cpu, os_version, manufacturer, brand, product, model, serial, time, board;
    std::string store_email, utm_campaign, utm_content, utm_medium, utm_source, utm_term;
    std::string af_attribution_id, af_attribution_response, af_status;
    std::string af_sub1, af_sub2, af_sub3, af_sub4, af_sub5;
    std::string tenj_attribution_id;
    /// The backend expects these, but nothing fills them.
    std::string language, build, operatorCode, operatorName, phoneNumber;
};

struct StatsInstallData {
    StatsRequestData stats;
    std::string appId;
    // The one number among this body's own members.
    int start = 1;
    std::string version;
    std::string pluginVersion;
    std::string restore; ///< "True" or "False"
    std::string abGroup;
    std::string userId;
};

struct StatsAttributionData {
    StatsRequestData stats;
    std::string abGroup{};
};

// Both bodies hold the next three runs of fields, with others between them.

void MachineFields(StatsRequestData& stats, auto field) {
    // This run stops at cpu because the install puts deviceId and language before localTime.
    field("board", stats.board);
    field("brand", stats.brand);
    field("build", stats.build);
    field("cores", stats.cores);
    field("country", stats.country);
    field("cpu", stats.cpu);
}

void PhoneFields(StatsRequestData& stats, auto field) {
    // This run ends at serial because the install puts start between it and store_email.
    field("localTime", stats.localTime);
    field("manufacturer", stats.manufacturer);
    field("market", stats.market);
    field("model", stats.model);
    field("operatorCode", stats.operatorCode);
    field("operatorName", stats.operatorName);
    field("os_version", stats.os_version);
    field("phoneNumber", stats.phoneNumber);
    field("product", stats.product);
    field("ram", stats.ram);
    field("serial", stats.serial);
}

void OriginFields(StatsRequestData& stats, auto field) {
    field("store_email", stats.store_email);
    field("systemLanguage", stats.systemLanguage);
    field("time", stats.time);
    field("utm_campaign", stats.utm_campaign);
    field("utm_content", stats.utm_content);
    field("utm_medium", stats.utm_medium);
    field("utm_source", stats.utm_source);
    field("utm_term", stats.utm_term);
}

void Fields(StatsInstallData& install, auto field) {
    field("appId", install.appId);
    field("advertising_id", install.stats.advertising_id);
    // Goes out under a shorter name than the member's, in both bodies.
    field("attribution_id", install.stats.af_attribution_id);
    // The helper gets its own copy of the visitor. A visitor that collects fields must therefore
    // keep them outside itself, behind a reference or pointer, or those added by the helper would
    // be lost.
    MachineFields(install.stats, field);
    field("deviceId", install.stats.deviceId);
    field("language", install.stats.language);
    PhoneFields(install.stats, field);
    field("start", install.start);
    OriginFields(install.stats, field);
    field("advertising_id_shared", install.stats.advertising_id_shared);
    field("version", install.version);
    field("pluginVersion", install.pluginVersion);
    field("restore", install.restore);
    field("abGroup", install.abGroup);
    field("userId", install.userId);
}

// Leaves out deviceId, language and advertising_id_shared, though they are members of stats.
void Fields(StatsAttributionData& attribution, auto field) {
    StatsRequestData& stats = attribution.stats;
    field("advertising_id", stats.advertising_id);
    field("attribution_id", stats.af_attribution_id);
    field("af_attribution_response", stats.af_attribution_response);
    field("af_status", stats.af_status);
    field("af_sub1", stats.af_sub1);
    field("af_sub2", stats.af_sub2);
    field("af_sub3", stats.af_sub3);
    field("af_sub4", stats.af_sub4);
    field("af_sub5", stats.af_sub5);
    field("tenj_attribution_id", stats.tenj_attribution_id);
    MachineFields(stats, field);
    PhoneFields(stats, field);
    OriginFields(stats, field);
    field("abGroup", attribution.abGroup);
}

} // namespace QuendryKit::RestAPI
