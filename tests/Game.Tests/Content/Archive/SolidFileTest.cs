/*
 * Checks that SolidFile writes archives it can read back, in a fixed binary layout, and that it
 * refuses damaged ones. An archive is either built in memory with AddEntry and SetEntry and then
 * written, or opened from a path for reading. Each test has a temporary file of its own, and the
 * readers are closed before Dispose deletes it.
 */
using System.Text;

namespace Studio.Game.Tests;

public sealed class SolidFileTest : IDisposable
{
    private readonly string _path = Path.GetTempFileName();

    public void Dispose() => File.Delete(_path);

    [Fact]
    public void An_archive_reads_back_as_it_was_written()
    {
        var report = Sample().Write(_path);
        Assert.True(report.Successful);
        // The payload is the contents alone: 5 bytes of coins, none for entry 5, and 2 of xp. The
        // meta data counts toward MetaLength.
        Assert.Equal((3, 2, 7), (report.NumEntries, report.UniqueTags, report.PayloadLength));
        Assert.Equal(new FileInfo(_path).Length, report.MetaLength + report.PayloadLength);

        using var read = new SolidFile(_path);
        Assert.Equal("index", Text(read.GlobalMeta));
        var first = read.Get(97070)!;
        Assert.Equal(("coins", "meta"), (Text(first.Contents), Text(first.MetaData)));
        Assert.Equal(["Resource", "Würfel"], first.Tags);
        Assert.Empty(read.Get(5)!.Contents);
        // An entry added without tags has null here, while its missing contents come back as an
        // empty array.
        Assert.Null(read.Get(5)!.Tags);
        Assert.Null(read.Get(6));
        Assert.Equal([97070, 3], read.GetByTag("Resource").Select(e => e.Id));
        Assert.Equal([97070], read.GetMetaByTag("Würfel").Select(e => e.Id));
        Assert.Empty(read.GetByTag("None"));
    }

    [Fact]
    public void An_archive_is_written_in_the_expected_binary_format()
    {
        new SolidFile().Write(_path);
        Assert.Equal([1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0], File.ReadAllBytes(_path));

        var archive = new SolidFile();
        archive.AttachGlobalMeta([9]);
        archive.AddEntry(2, [7, 8], ["A"], [5]);
        archive.Write(_path);
        // Numbers are little-endian, and parts of variable size follow their length: the global
        // meta data is 0100000009. The contents come last, after everything that describes them.
        // Archives already written depend on this layout.
        Assert.Equal(
            Convert.FromHexString("01000000" + "0100000009" + "01000000" + "010000004101000000" + "01000000" // one tag, one entry
                + "02000000" + "0000000000000000" + "02000000" + "0100000001000000" + "0100000005" + "0708"),
            File.ReadAllBytes(_path));
    }

    [Fact]
    public void An_archive_entry_can_be_replaced_but_not_added_twice()
    {
        var archive = Sample();
        archive.SetEntry(97070, [1]);
        Assert.Equal("Entry 3 already exists", Assert.Throws<ArgumentException>(() => archive.AddEntry(3, [])).Message);
        archive.Write(_path);
        using var read = new SolidFile(_path);
        // The replaced entry keeps its place, so its contents still come first in the payload.
        Assert.Equal(0, read.Get(97070)!.ContentOffset);
        Assert.Equal([1], read.Get(97070)!.Contents);
        Assert.Throws<InvalidOperationException>(() => read.SetEntry(1, []));
    }

    [Fact]
    public void Damaged_archives_are_rejected()
    {
        Sample().Write(_path);
        byte[] whole = File.ReadAllBytes(_path);
        // Tries each shorter length. One byte less than the whole file cuts off just contents, so
        // the constructor must compare the payload with its expected size too, not merely parse
        // the description.
        for (int length = 0; length < whole.Length; length++)
        {
            File.WriteAllBytes(_path, whole[..length]);
            Assert.Throws<InvalidDataException>(() => new SolidFile(_path));
        }

        File.WriteAllText(_path, "<html><body>Please log in to this network</body></html>");
        Assert.Throws<InvalidDataException>(() => new SolidFile(_path));
        File.Delete(_path);
        Assert.Equal(_path + "did not exist", Assert.Throws<FileNotFoundException>(() => new SolidFile(_path)).Message);
    }

    private static SolidFile Sample()
    {
        var archive = new SolidFile();
        archive.AttachGlobalMeta("index"u8.ToArray());
        // The ü takes two bytes in UTF-8, so this tag would expose a length counted in characters.
        archive.AddEntry(97070, "coins"u8.ToArray(), ["Resource", "Würfel"], "meta"u8.ToArray());
        archive.AddEntry(5, []);
        archive.AddEntry(3, "xp"u8.ToArray(), ["Resource"]);
        return archive;
    }

    /// <summary>
    /// GetString throws on null, so a missing part fails the test instead of passing as an empty
    /// text.
    /// </summary>
    private static string Text(byte[]? bytes) => Encoding.UTF8.GetString(bytes!);
}
