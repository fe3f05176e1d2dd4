// Reads and writes maps of texts as XML property lists.
#include <expat.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

// Expat calls these functions while it parses; `self` is the reader given to XML_SetUserData. Text
// collects characters since the last start tag, and End stores them as the current key or as that
// key's value.
struct TextMapReader {
    std::map<std::string, std::string> texts;
    std::string key, text;
    int depth = 0;  // how many dictionaries are open; only texts of the outermost count

    static void Start(void* self, const char* element, const char**) {
        auto& reader = *static_cast<TextMapReader*>(self);
        if (element == std::string_view("dict")) reader.depth++;
        // Drops the line breaks and indentation between elements.
        reader.text.clear();
    }

    static void Text(void* self, const char* text, int size) {
        // Expat may deliver one text in several pieces, for example around an entity, so they are
        // joined.
        static_cast<TextMapReader*>(self)->text.append(text, size);
    }

    static void End(void* self, const char* element) {
        auto& reader = *static_cast<TextMapReader*>(self);
        const std::string_view kind = element;
        if (kind == "dict") reader.depth--;
        // Inside a nested dictionary the depth is 2 or more, so its keys can't overwrite those of
        // the outermost one.
        if (reader.depth != 1) return;
        if (kind == "key") reader.key = reader.text;
        for (const char* value : {"string", "integer", "real"})
            if (kind == value) reader.texts[reader.key] = reader.text;
        // These elements hold no text; their name is the value, so <true/> is stored as "true".
        if (kind == "true" || kind == "false") reader.texts[reader.key] = kind;
    }
};

// Works byte by byte, which suits UTF-8: the bytes of its longer characters never equal one of
// these ASCII letters.
std::string Escaped(std::string_view text) {
    std::string xml;
    for (const char letter : text) switch (letter) {
            case '&':
                xml += "&amp;";
                break;
            case '<':
                xml += "&lt;";
                break;
            case '>':
                xml += "&gt;";
                break;
            case '\r':
                xml += "&#13;";
                break;  // a bare \r would be read back as a line feed
            default:
                xml += letter;
        }
    return xml;
}

}  // namespace

std::map<std::string, std::string> Files::ReadTextMap(const std::string& name) const {
    const std::string xml = Read(name);
    if (xml.empty()) return {};

    TextMapReader reader;
    XML_Parser parser = XML_ParserCreate("UTF-8");
    XML_SetUserData(parser, &reader);
    XML_SetElementHandler(parser, TextMapReader::Start, TextMapReader::End);
    XML_SetCharacterDataHandler(parser, TextMapReader::Text);
    // `true` marks the last piece, so a text that breaks off early is an error as well.
    const bool sound = XML_Parse(parser, xml.data(), static_cast<int>(xml.size()), true) == XML_STATUS_OK;
    // The message takes its line and reason from the parser, which is therefore freed only
    // afterwards.
    if (!sound)
        LogFault("%s:%lu: %s", name.c_str(), XML_GetCurrentLineNumber(parser),
                 XML_ErrorString(XML_GetErrorCode(parser)));
    XML_ParserFree(parser);
    return sound ? reader.texts : std::map<std::string, std::string>();
}

bool Files::WriteTextMap(const std::string& name, const std::map<std::string, std::string>& texts) {
    std::string xml = R"(<?xml version="1.0" encoding="UTF-8"?>
<plist version="1.0">
<dict>
)";
    // The map is sorted, so equal maps give equal files.
    for (const auto& [key, text] : texts)
        xml += "    <key>" + Escaped(key) + "</key>\n    <string>" + Escaped(text) + "</string>\n";
    return Write(name, xml + "</dict>\n</plist>\n");
}
