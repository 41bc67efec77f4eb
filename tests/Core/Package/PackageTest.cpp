/*
 * Checks packages from the writing to the reading, each in a temporary folder. Sound ones come
 * from PackageWriter, while damaged ones are put together byte by byte in edited, since the writer
 * wouldn't produce them. The contents are either noise, which doesn't shrink, or words, which do,
 * so both stored and compressed chunks get read. The last part puts a package behind the shared
 * file layer, whose hooks have to be cleared again.
 */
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
    // The fixed seed gives the same bytes in every run and for every call, so an expected text can
    // simply be made again instead of being kept.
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
    // The file is laid out as header, entry table, names and data. Both entries point to the same
    // eight bytes of data.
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
    // Comes after all sound values, so that a test changes just what it wants to spoil, and before
    // the header is encoded, as the encoded one goes into the file.
    edit(header, entries[0], entries[1]);
    zp::encodeHeader(header);

    TempDir dir;
    std::string file(reinterpret_cast<const char*>(&header), sizeof header);
    file.append(reinterpret_cast<const char*>(entries), sizeof entries).append(names).append(data);
    dir.write("p.zpk", file);
    // Opens the package while the folder still exists. The callers read from it when dir is
    // already gone.
    return zp::Package::open(dir.path("p.zpk"));
}

} // namespace

TEST(Package, files_come_back_whatever_their_size_and_kind) {
    // The sizes lie on and beside the chunk borders: nothing, one byte, exactly three chunks, one
    // byte more, and one byte less than five. "mixed" has a chunk that shrinks next to one that
    // doesn't.
    const std::vector<std::pair<std::string, std::string>> files = {{"empty.txt", ""}, {"one.txt", "1"},
        {"client/Table.txt", words(1000)}, {"three_chunks.txt", words(3 * chunk)},
        {"and_a_bit.txt", words(3 * chunk + 1)}, {"picture.png", noise(chunk)},
        {"sound.ogg", noise(5 * chunk - 1)}, {"mixed", words(chunk) + noise(chunk)}};
    TempDir dir;
    zp::PackageWriter writer(dir.path("p.zpk"), chunk);
    for (const auto& [name, content] : files)
        EXPECT_TRUE(writer.addFile(name, content));
    EXPECT_TRUE(writer.hasFile("CLIENT\\table.TXT")) << "case and slashes make no difference";
    EXPECT_EQ(zp::Package::open(dir.path("p.zpk")), nullptr) << "not flushed";
    ASSERT_TRUE(writer.flush());

    const auto package = zp::Package::open(dir.path("p.zpk"));
    ASSERT_TRUE(package);
    for (const auto& [name, content] : files)
        EXPECT_TRUE(package->readFileDataByName(name).text() == content) << name;
    EXPECT_TRUE(package->hasFile("Client\\TABLE.txt"));
    EXPECT_FALSE(package->readFileDataByName("missing"));
    // An empty file has to be told from a missing one, although neither has any bytes.
    EXPECT_TRUE(package->readFileDataByName("empty.txt"));
    EXPECT_EQ(package->names()[2], "client/Table.txt");
    // The contents add up to 58345 bytes, a little over 14 chunks. Fewer than 12 are possible only
    // because the words were compressed.
    EXPECT_LT(std::filesystem::file_size(dir.path("p.zpk")), 12u * chunk);
}

TEST(Package, an_unsound_package_does_not_open) {
    EXPECT_TRUE(edited([](Header&, Entry&, Entry&) {}));
    // 0 is accepted as the mark of an older header and read as 48, while 47 below is refused.
    EXPECT_TRUE(edited([](Header& header, Entry&, Entry&) { header.entryBytes = 0; })) << "old for 48";

    // Each fault spoils one field of an otherwise sound package. Some sit right at a limit, such
    // as 4095 for the chunks. The table offset of ~0ull - 8 is so large that adding the size of
    // the table wraps round to a small number, so a plain check of the sum would let it pass.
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
        // Two entries with one hash are refused in the test above. Here they are allowed, because
        // the first is marked as deleted.
        b.nameHash = a.nameHash;
        // For an uncompressed file the stored size decides: 4 of the 8 bytes give "data", although
        // unpackedBytes still says 8.
        b.storedBytes = 4;
    });
    ASSERT_TRUE(package);
    EXPECT_EQ(package->readFileDataByName("a").text(), "data");
    // Files are found by the hash in their entry. The name block still lists "b", but no entry has
    // its hash any more.
    EXPECT_FALSE(package->hasFile("b"));
}

TEST(Package, damaged_data_reads_as_no_file) {
    const auto package = edited([](Header&, Entry& a, Entry& b) {
        a.storedBytes = 1000;
        b.entryFlags = Entry::Compressed;
        b.unpackedBytes = 0xFFFFFFFF;
    });
    // The package opens in spite of its damaged entries. The damage shows when the file is read,
    // so a caller has to check each result.
    ASSERT_TRUE(package);
    EXPECT_FALSE(package->readFileDataByName("a")) << "longer than the package";
    EXPECT_FALSE(package->readFileDataByName("b")) << "4 GB out of 8 bytes";
}

TEST(PackageWriter, changes_count_from_the_flush_and_defrag_gives_their_room_back) {
    TempDir dir;
    const std::string path = dir.path("p.zpk");
    // Opens the package anew on each call, so it sees what is on the disk and nothing that a
    // writer still holds back. File and user data are joined with a blank.
    const auto contents = [&] {
        std::map<std::string, std::string> files;
        const auto package = zp::Package::open(path);
        for (const std::string& name : package->names())
            files[name] = std::string(package->readFileDataByName(name).text()) + " " +
                          std::string(package->readFileUserData(name));
        return files;
    };
    {
        // The last argument is the room for user data in each entry, 2 bytes: "v1" fits and "v10"
        // doesn't.
        zp::PackageWriter first(path, chunk, 2);
        ASSERT_TRUE(first.addFile("kept", words(3 * chunk)) && first.addFile("replaced", "old") &&
                    first.addFile("removed", noise(5 * chunk)));
        EXPECT_TRUE(first.writeFileUserData("kept", "v1"));
        EXPECT_FALSE(first.writeFileUserData("kept", "v10")) << "no room";
        ASSERT_TRUE(first.flush());
    }
    const auto before = contents();

    const auto writer = zp::PackageWriter::open(path);
    ASSERT_TRUE(writer);
    EXPECT_FALSE(writer->dirty());
    // The second call replaces the first before anything was flushed, so just "new" may turn up
    // later.
    EXPECT_TRUE(writer->addFile("replaced", noise(3 * chunk)) && writer->addFile("replaced", "new"));
    EXPECT_TRUE(writer->writeFileUserData("replaced", "v2"));
    EXPECT_TRUE(writer->removeFile("removed"));
    EXPECT_FALSE(writer->removeFile("removed"));
    // New, replaced and removed files stay invisible to readers until the flush.
    EXPECT_TRUE(contents() == before);

    ASSERT_TRUE(writer->flush());
    const std::map<std::string, std::string> after = {
        {"kept", words(3 * chunk) + " v1"}, {"replaced", "new v2"}};
    EXPECT_TRUE(contents() == after);

    ASSERT_TRUE(writer->defrag());
    EXPECT_TRUE(contents() == after);
    // The noise of the removed file alone took 5 chunks. What remains is three chunks of words,
    // which shrink, and a few bytes.
    EXPECT_LT(std::filesystem::file_size(path), 2u * chunk);
    EXPECT_TRUE(writer->removeFile("kept") && writer->flush());
    EXPECT_EQ(contents().size(), 1u) << "the writer goes on with the copy";
}

TEST(PackageWriter, a_file_that_is_written_in_place_stays_in_its_room) {
    TempDir dir;
    zp::PackageWriter writer(dir.path("p.zpk"));
    // Reserves 6 bytes that are filled later through the returned file.
    const auto file = writer.createFile("a", 6);
    ASSERT_TRUE(file && writer.addFile("b", words(500)) && writer.flush());
    EXPECT_FALSE(writer.openFileToWrite("b")) << "compressed";

    // Both writes come after the flush and need no second one. Of "5678" just two bytes fit into
    // the room of 6, which leaves "123456".
    EXPECT_EQ(file->write("1234"), 4u);
    EXPECT_EQ(file->write("5678"), 2u);
    const auto again = writer.openFileToWrite("a");
    // Replaces the second byte in place: "123456" becomes "1-3456".
    again->seek(1);
    again->write("-");

    const auto package = zp::Package::open(dir.path("p.zpk"));
    EXPECT_EQ(package->readFileDataByName("a").text(), "1-3456");
    EXPECT_EQ(package->readFileDataByName("b").text(), words(500));
}

TEST(ZpackManager, the_package_stands_before_loose_files_and_behind_updates) {
    TempDir dir;
    zp::PackageWriter writer(dir.path("main.zpk"));
    for (const char* name : {"client/a.txt", "client/b.txt", "client/c.txt"})
        ASSERT_TRUE(writer.addFile(name, "packed"));
    ASSERT_TRUE(writer.flush());
    dir.write("client/b.txt", "loose");
    dir.write("loose.txt", "loose");
    dir.write("update/client/c.txt", "updated");

    auto& files = engine::Files::instance();
    // The order decides: the update folder comes before the folder of the package, so its c.txt
    // wins over the packed one. The loose b.txt lies beside the package and loses.
    files.setSearchPaths({dir.path("update"), dir.path()});
    EXPECT_FALSE(ZpackManager::getSingleton().init("missing.zpk"));
    EXPECT_FALSE(ZpackManager::getSingleton().init("loose.txt"));
    // A failed init must not leave anything hooked in, neither for a missing file nor for one that
    // is no package.
    EXPECT_FALSE(files.exists("client/a.txt"));
    ASSERT_TRUE(ZpackManager::getSingleton().init("main.zpk"));

    // Runs on two threads at once, so that reads of the shared package overlap. A hundred rounds
    // make a clash likelier.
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
    // Both threads must be done before the hooks are cleared below.
    images.join();
    // A packed file gets a path as if it lay beside the package, though there is no such file on
    // the disk.
    EXPECT_EQ(files.fullPath("client/a.txt"), dir.path("client/a.txt"));
    // The file layer is shared with other tests, which must not read from this package. The
    // manager itself keeps it and goes on answering.
    files.setPackageHooks({}, {});

    const ZpackManager& manager = ZpackManager::getSingleton();
    // Whole paths work too: the folder of the package is taken off the front to get the name.
    EXPECT_TRUE(manager.isFileExist(dir.path("client/a.txt")));
    EXPECT_FALSE(manager.isFileExist(dir.path("loose.txt")));
    EXPECT_EQ(manager.getDataByFileName(dir.path("client/b.txt")).text(), "packed");
    unsigned unpacked = 0, stored = 0;
    EXPECT_TRUE(manager.getFileInfo("client/a.txt", unpacked, stored));
    EXPECT_FALSE(manager.getFileInfo("loose.txt", unpacked, stored));
    EXPECT_EQ(unpacked, 6u);
    std::string begin(4, '\0');
    // The buffer holds 4 of the 6 bytes, so the read has to stop there and tell how many it wrote.
    EXPECT_EQ(
        manager.readFileDataByName("client/a.txt", reinterpret_cast<unsigned char*>(begin.data()), 4), 4u);
    EXPECT_EQ(begin, "pack");

    // A package that is named by its whole path has no folder that names could begin at.
    EXPECT_TRUE(manager.isFileExist("client/a.txt"));
    // Replaces the package of the first init. The reference from above sees the change, as there
    // is one manager.
    ASSERT_TRUE(ZpackManager::getSingleton().init(dir.path("main.zpk")));
    files.setPackageHooks({}, {});
    EXPECT_FALSE(manager.isFileExist("client/a.txt"));
}

TEST(Package, files_are_read_in_pieces_from_any_position) {
    for (const std::string& content : {words(500), words(3 * chunk + 5), noise(2 * chunk) + words(chunk)}) {
        TempDir dir;
        zp::PackageWriter writer(dir.path("p.zpk"), chunk);
        ASSERT_TRUE(writer.addFile("a", content) && writer.flush());
        const auto package = zp::Package::open(dir.path("p.zpk"));
        EXPECT_EQ(package->getFileInfo("a")->unpackedBytes, content.size());

        const auto file = package->openFile("a");
        // 490 leaves 10 bytes of the shortest text, and 0 goes back after reading forward. 3 *
        // chunk lies far behind the end of the first text, 5 bytes before that of the second and
        // right at that of the third.
        for (const uint32_t from : {490u, 0u, chunk - 1, 3 * chunk}) {
            // From chunk - 1 this length takes the last byte of one chunk, two whole chunks and
            // the first byte of a fourth.
            std::string piece(2 * chunk + 2, '\0');
            file->seek(from);
            piece.resize(file->read(reinterpret_cast<unsigned char*>(piece.data()), 2 * chunk + 2));
            // A position behind the end counts as the end: in 500 bytes, 12288 becomes 500,
            // nothing is read, and tell gives 500.
            const size_t begin = std::min<size_t>(from, content.size());
            EXPECT_TRUE(piece == content.substr(begin, 2 * chunk + 2)) << from;
            EXPECT_EQ(file->tell(), begin + piece.size());
        }
    }
}
