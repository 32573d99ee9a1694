#include "modules/session/lazyLoad/sealed.h"

#include "engine/crypto/digest.h"
#include "engine/files.h"
#include "updater/UpdateLogic.h"

std::string keyedDigest(const std::string& content) {
    const std::string key = updateLogic().digestKey();
    const std::string inner = toHex(hmacSha256("files" + key, "on demand")),
                      outer = toHex(hmacSha512("lists" + key, "on demand"));
    return toHex(sha1(inner + "|" + content + "|" + outer + "|" + toHex(sha384("on demand"))));
}

void SealedFile::write(const Value& record) const {
    const std::string text = record.json();
    const auto enciphered = encipherAes(updateLogic().getYS(), text);
    if (!enciphered) return;    // a build without keys keeps nothing
    files::write(Folder::documents, list, *enciphered);
    files::write(Folder::documents, check, keyedDigest(text));
}

Value SealedFile::read() const {
    const auto enciphered = files::read(Folder::documents, list);
    const auto text = enciphered ? decipherAes(updateLogic().getYS(), *enciphered) : std::nullopt;
    if (!text || files::read(Folder::documents, check) != keyedDigest(*text)) return {};
    const Value record = Value::parse(*text);
    return record.isTable() ? record : Value();
}
