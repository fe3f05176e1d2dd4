/*
 * Turns the command line into an Arguments object, driven by one table of options. Read finds each
 * word in the table, takes the next word as the value if the option wants one, and passes it to
 * the row's reader, which stores it and tells whether it makes sense. The first unknown option or
 * refused value ends the reading with a message on stderr and no result. PrintHelp prints the same
 * table, so a new row is enough to have an option both read and listed.
 */
#include "host/Arguments.h"

#include <algorithm>
#include <cstdio>

#include "host/Answers.h"

namespace {

// `value` does two jobs: it is the example in messages and help, and being non-empty it makes Read
// take the next word.
struct Option {
    const char* name;
    const char* value;  // an example; empty for a plain switch
    const char* help;
    bool (*read)(Arguments& all, const char* value);  // false: the value makes no sense
};

// The extra %c catches leftovers: "1580x720" fills two fields and passes, "1580x720p" fills three
// and is refused. Each side may be 1 to 8192.
bool ReadSize(Arguments& all, const char* value) {
    char more = 0;
    return std::sscanf(value, "%dx%d%c", &all.width, &all.height, &more) == 2 && all.width > 0 &&
           all.height > 0 && all.width <= 8192 && all.height <= 8192;
}

// As in ReadSize, "10" passes and "10s" doesn't. Zero and negative times are refused.
bool ReadSeconds(Arguments& all, const char* value) {
    char more = 0;
    return std::sscanf(value, "%lf%c", &all.seconds, &more) == 1 && all.seconds > 0;
}

// The seed is read into a local first, so a refused value leaves `all.seed` untouched.
bool ReadSeed(Arguments& all, const char* value) {
    char more = 0;
    unsigned seed = 0;
    if (std::sscanf(value, "%u%c", &seed, &more) != 1) return false;
    all.seed = seed;
    return true;
}

// On an unknown name it lists the channels on stderr, before Read adds its own message.
bool ReadChannel(Arguments& all, const char* value) {
    all.channel = value;
    if (std::ranges::count(HostChannels(), all.channel)) return true;
    for (const std::string& channel : HostChannels()) std::fprintf(stderr, "%s ", channel.c_str());
    std::fputs("are the channels\n", stderr);
    return false;
}

bool ReadDelivery(Arguments& all, const char* value) {
    all.delivery = value;
    // Fills in only a missing channel. One given earlier stays, and one given later replaces this.
    if (all.delivery == "packs" && all.channel.empty()) all.channel = "GooglePlay";  // few stores have packs
    return all.delivery == "bundles" || all.delivery == "packs" || all.delivery == "hot";
}

bool ReadLine(Arguments& all, const char* value) {
    // The option may be repeated; the lines are kept in the order given.
    std::string& line = all.before.emplace_back(value);
    // A value with a space is taken as already split, so its commas stay.
    if (line.find(' ') == line.npos) std::ranges::replace(line, ',', ' ');  // so network,off needs no quotes
    return *value;
}

template <std::string Arguments::*field>
bool ReadText(Arguments& all, const char* value) {
    all.*field = value;
    // False for an empty text, so an option whose value is missing gets refused.
    return *value;
}

template <bool Arguments::*field>
bool Switch(Arguments& all, const char*) {
    // The assignment yields true, so a switch is never refused.
    return all.*field = true;
}

constexpr Option kOptions[] = {
    {"--headless", "", "no window, silent, frames as fast as they go", Switch<&Arguments::headless>},
    {"--size", "1580x720", "the window's size", ReadSize},
    {"--seconds", "10", "stop after this time", ReadSeconds},
    {"--shot", "FILE.png", "write the last picture", ReadText<&Arguments::shot>},
    {"--sound", "FILE.wav", "write what is heard; wants --headless", ReadText<&Arguments::sound>},
    {"--script", "FILE", "play a session: see tests/session/README.md", ReadText<&Arguments::script>},
    {"--data", "FOLDER", "the player's records, for a clean start", ReadText<&Arguments::data>},
    {"--services", "FOLDER", "accounts, cloud and store, to share them between devices",
     ReadText<&Arguments::services>},
    {"--before", "network,off", "a line for the host before the start: see host/README.md", ReadLine},
    {"--seed", "1", "the same chance in every run", ReadSeed},
    {"--time", "\"2026-12-26 10:00:00\"", "start at this date and time", ReadText<&Arguments::time>},
    {"--layout", "layout/gallery.json", "show this layout in place of the game",
     ReadText<&Arguments::layout>},
    {"--language", "zh", "what the device speaks; with a script English, else the desktop's",
     ReadText<&Arguments::language>},
    {"--channel", "GooglePlay", "play by the rules of this store", ReadChannel},
    {"--delivery", "bundles|packs|hot", "start from a slim package, and download the rest", ReadDelivery},
    {"--dev", "", "developer mode: log lines, placeholders for missing pictures",
     Switch<&Arguments::developer>},
    {"--help", "", "this list", Switch<&Arguments::help>},
};

}  // namespace

std::optional<Arguments> Arguments::Read(int count, char** words) {
    Arguments all;
    for (int i = 1; i < count; ++i) {
        // A std::string, so that the search compares text and not the addresses of two char
        // pointers.
        const std::string word = words[i];
        const Option* option = std::ranges::find(kOptions, word, &Option::name);
        if (option == std::end(kOptions)) {
            std::fprintf(stderr, "%s is unknown; --help lists what there is\n", word.c_str());
            return std::nullopt;
        }
        // When the last word is an option that wants a value, it gets an empty string, which every
        // reader that takes a value refuses. So a missing value ends in the same message as a bad
        // one.
        const char* value = *option->value && i + 1 < count ? words[++i] : "";
        if (!option->read(all, value)) {
            std::fprintf(stderr, "%s wants a value such as %s\n", option->name, option->value);
            return std::nullopt;
        }
    }
    return all;
}

void Arguments::PrintHelp() {
    std::puts("Larderfell\n");
    // The names and examples are padded to 10 and 22 characters; a longer one prints whole but
    // pushes its help text out of line.
    for (const Option& option : kOptions)
        std::printf("  %-10s %-22s %s\n", option.name, option.value, option.help);
}
