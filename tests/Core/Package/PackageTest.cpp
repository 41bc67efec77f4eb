#include "Core/Package/Package.h"
#include "Core/Package/PackageWriter.h"
#include "Core/Package/ZpackManager.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"

#include <functional>
#include <gtest/gtest.h>
#include <random>
#include <thread>

using namespace qelvo;
using zp::Entry;
using zp::Header;

namespace {

constexpr uint32_t chunk = 4096;

std::string noise(size_t size) {
    std::mt19937 random(7);
    std::string text(size, '\0');
    for (char& c : text)
        c = static_cast<char>(random());
    return text;
}

std::string words(size_t size) {
    std::string text;
    while (text.size() < size)
        text += "line " + std::to_string(text.size()) + "\n";
    text.resize(size);
    return text;
}

/// A package with two files "a" and "b", which `edit` may spoil before it is written.
std::unique_ptr<const zp::Package> edited(const std::function<void(Header&, Entry&, Entry&)>& edit) {
    Header header;
    Entry entries[2];
    const std::string data = "datadata", names = "a\nb\n";
    header.chunkBytes = chunk;
    header.fileCount = 2;
    header.entryTableStoredBytes = sizeof entries;
    header.nameBlockOffset = header.entryTableOffset + sizeof entries;
    header.nameBlockStoredBytes = header.nameBlockBytes = static_cast<uint32_t>(names.size());
    for (Entry& entry : entries) {
        entry.dataOffset = header.nameBlockOffset + names.size();
        entry.storedBytes = entry.unpackedBytes = entry.availableSize = static_cast<uint32_t>(data.size());
    }
    entries[0].nameHash = zp::stringHash("a");
    entries[1].nameHash = zp::stringHash("b");
    edit(header, entries[0], entries[1]);
    zp::encodeHeader(header);

    TempDir dir;
    std::string file(reinterpret_cast<const char*>(&header), sizeof header);
    file.append(reinterpret_cast<const char*>(entries), sizeof entries).append(names).append(data);
    dir.write("p.zpk", file);
    return zp::Package::open(dir.path("p.zpk"));
}

} // namespace

TEST(Package, files_come_back_whatever_their_size_and_kind) {
    const std::vector<std::pair<std::string, std::string>> files = {{"empty.txt", ""}, {"one.txt", "1"},
        {"client/Table.txt", words(1000)}, {"three_chunks.txt", words(3 * chunk)},
        {"and_a_bit.txt", words(3 * chunk + 1)}, {"picture.png", noise(chunk)},
        {"sound.ogg", noise(5 * chunk - 1)}, {"mixed", words(chunk) + noise(chunk)}};
    TempDir dir;
    zp::PackageWriter writer(dir.path("p.zpk"), chunk);
    for (const auto& [name, content] : files)
        EXPECT_TRUE(writer.add(name, content));
    EXPECT_FALSE(writer.add("CLIENT\\table.TXT", "the same name")) << "case and slashes make no difference";
    EXPECT_EQ(zp::Package::open(dir.path("p.zpk")), nullptr) << "not finished";
    ASSERT_TRUE(writer.finish());

    const auto package = zp::Package::open(dir.path("p.zpk"));
    ASSERT_TRUE(package);
    for (const auto& [name, content] : files)
        EXPECT_TRUE(package->read(name).text() == content) << name;
    EXPECT_TRUE(package->hasFile("Client\\TABLE.txt"));
    EXPECT_FALSE(package->read("missing"));
    EXPECT_TRUE(package->read("empty.txt"));
    EXPECT_EQ(package->names()[2], "client/Table.txt");
    EXPECT_LT(std::filesystem::file_size(dir.path("p.zpk")), 12u * chunk);
}

TEST(Package, an_unsound_package_does_not_open) {
    EXPECT_TRUE(edited([](Header&, Entry&, Entry&) {}));
    EXPECT_TRUE(edited([](Header& header, Entry&, Entry&) { header.entryBytes = 0; })) << "old for 48";

    const std::vector<std::pair<const char*, std::function<void(Header&, Entry&, Entry&)>>> faults = {
        {"magic", [](Header& header, Entry&, Entry&) { header.magic[0] = 'z'; }},
        {"damaged names", [](Header& header, Entry&, Entry&) { header.nameBlockBytes = 40; }},
        {"small chunks", [](Header& header, Entry&, Entry&) { header.chunkBytes = 4095; }},
        {"small entries", [](Header& header, Entry&, Entry&) { header.entryBytes = 47; }},
        {"table in the header", [](Header& header, Entry&, Entry&) { header.entryTableOffset = 127; }},
        {"table behind the end", [](Header& header, Entry&, Entry&) { header.entryTableOffset = ~0ull - 8; }},
        {"names behind the end", [](Header& header, Entry&, Entry&) { header.nameBlockStoredBytes = 1000; }},
        {"more files than the table holds", [](Header& header, Entry&, Entry&) { header.fileCount = 3; }},
        {"far too many files", [](Header& header, Entry&, Entry&) { header.fileCount = 262'145; }},
        {"a name twice", [](Header&, Entry& a, Entry& b) { b.nameHash = a.nameHash; }},
    };
    for (const auto& [what, edit] : faults)
        EXPECT_FALSE(edited(edit)) << what;
}

TEST(Package, a_deleted_file_makes_room_for_its_successor) {
    const auto package = edited([](Header&, Entry& a, Entry& b) {
        a.entryFlags = Entry::Deleted;
        b.nameHash = a.nameHash;
        b.storedBytes = 4;
    });
    ASSERT_TRUE(package);
    EXPECT_EQ(package->read("a").text(), "data");
    EXPECT_FALSE(package->hasFile("b"));
}

TEST(Package, damaged_data_reads_as_no_file) {
    const auto package = edited([](Header&, Entry& a, Entry& b) {
        a.storedBytes = 1000;
        b.entryFlags = Entry::Compressed;
        b.unpackedBytes = 0xFFFFFFFF;
    });
    ASSERT_TRUE(package);
    EXPECT_FALSE(package->read("a")) << "longer than the package";
    EXPECT_FALSE(package->read("b")) << "4 GB out of 8 bytes";
}

TEST(ZpackManager, the_package_stands_before_loose_files_and_behind_updates) {
    TempDir dir;
    zp::PackageWriter writer(dir.path("main.zpk"));
    for (const char* name : {"client/a.txt", "client/b.txt", "client/c.txt"})
        ASSERT_TRUE(writer.add(name, "packed"));
    ASSERT_TRUE(writer.finish());
    dir.write("client/b.txt", "loose");
    dir.write("loose.txt", "loose");
    dir.write("update/client/c.txt", "updated");

    auto& files = engine::Files::instance();
    files.setSearchPaths({dir.path("update"), dir.path()});
    EXPECT_FALSE(ZpackManager::getSingleton().init("missing.zpk"));
    EXPECT_FALSE(ZpackManager::getSingleton().init("loose.txt"));
    EXPECT_FALSE(files.exists("client/a.txt"));
    ASSERT_TRUE(ZpackManager::getSingleton().init("main.zpk"));

    const auto readAll = [&] {
        for (int i = 0; i < 100; ++i) {
            EXPECT_EQ(files.read("client/a.txt").text(), "packed");
            EXPECT_EQ(files.read("client/b.txt").text(), "packed");
            EXPECT_EQ(files.read("client/c.txt").text(), "updated");
            EXPECT_EQ(files.read("loose.txt").text(), "loose");
            EXPECT_FALSE(files.exists("client/d.txt"));
        }
    };
    std::thread images(readAll);
    readAll();
    images.join();
    EXPECT_EQ(files.fullPath("client/a.txt"), dir.path("client/a.txt"));
    files.setPackageHooks({}, {});
}

TEST(Package, files_are_read_in_pieces_from_any_position) {
    for (const std::string& content : {words(500), words(3 * chunk + 5), noise(2 * chunk) + words(chunk)}) {
        TempDir dir;
        zp::PackageWriter writer(dir.path("p.zpk"), chunk);
        ASSERT_TRUE(writer.add("a", content) && writer.finish());
        const auto package = zp::Package::open(dir.path("p.zpk"));
        EXPECT_EQ(package->getFileInfo("a")->unpackedBytes, content.size());

        const auto file = package->openFile("a");
        for (const uint32_t from : {490u, 0u, chunk - 1, 3 * chunk}) {
            std::string piece(2 * chunk + 2, '\0');
            file->seek(from);
            piece.resize(file->read(reinterpret_cast<unsigned char*>(piece.data()), 2 * chunk + 2));
            const size_t begin = std::min<size_t>(from, content.size());
            EXPECT_TRUE(piece == content.substr(begin, 2 * chunk + 2)) << from;
            EXPECT_EQ(file->tell(), begin + piece.size());
        }
    }
}
