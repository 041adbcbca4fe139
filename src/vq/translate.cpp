/*
 * Asks the configured outside service to translate a text and hands the answer to a callback.
 * trans() picks the target language, has signedQuery() build the signed address and sends it. The
 * reply goes through translationIn(), which picks the translated text, or an empty one if the
 * service reports an error.
 */
#include "vq/translate.h"

#include "config.h"
#include "engine/digest.h"
#include "game.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/record.h"
#include "vq/tables/systemRows.h"

#include <fmt/format.h>

namespace vq::translate {
namespace {

std::string percentEncoded(std::string_view text)
{
    std::string result = common::strEscape(text);           // where only a space became a plus
    for (std::size_t at = 0; (at = result.find('+', at)) != result.npos;) result.replace(at, 1, "%20");
    return result;
}

std::string translationIn(const engine::HttpReply& reply)
{
    constexpr int ok = 200;
    const Record answer = reply.status == ok ? parseRecord(reply.body) : Record();
    // An error can come with status 200 as well, so the body is checked too.
    if (has(answer, "error_code") || has(answer, "error_msg")) return {};
    return text(at(at(answer, "trans_result"), 0), "dst");
}

}  // namespace

std::string signedQuery(const std::string& text, const std::string& language, int salt)
{
    const auto& service = config.translation;
    // The hash covers the raw text, while the query carries it percent-encoded. Order and salt
    // must match what is sent, or the service computes another sign.
    const std::string sign = engine::md5(fmt::format("{}{}{}{}", service.account, text, salt, service.key));
    return fmt::format("q={}&from=auto&to={}&appid={}&salt={}&sign={}", percentEncoded(text), language, service.account, salt, sign);
}

void trans(const std::string& text, std::function<void(std::string)> done)
{
    const auto& service = config.translation;
    const LanguageTypeRow* language = game.data.languageType.bySid(lang::getCurrentLangID());
    // Without a language or a complete account nothing is sent, and `done` is called before
    // trans() returns.
    if (!language || service.url.empty() || service.account.empty() || service.key.empty()) return done({});
    engine::HttpRequest request;
    request.url = service.url + "?" + signedQuery(text, language->abbreviation, game.random(1, 999999999));
    request.timeoutSeconds = service.timeout;
    game.services.http->send(std::move(request), [done = std::move(done)](const engine::HttpReply& reply) { done(translationIn(reply)); });
}

}  // namespace vq::translate
