/*
 * Fills an archive in memory and writes it in the layout that ReadTables expects. SetEntry keeps
 * the contents and the metadata under the same id in two dictionaries, and turns tag names into
 * indices. Build then writes the version, the global metadata, the tag table and the entry table,
 * followed by the contents in the same order as the entries. Changing the order or width of a
 * field here requires the same change in ReadTables.
 */
using System.Text;

namespace Studio.Game;

public sealed partial class SolidFile
{
    private readonly OrderedDictionary<int, byte[]> _pendingContents = [];

    /// <summary>Creates an empty archive that can be filled and written.</summary>
    public SolidFile(bool mutable = true) => Mutable = mutable;

    public void AttachGlobalMeta(byte[] contents)
    {
        CheckMutable();
        GlobalMeta = contents;
    }

    /// <summary>Adds an entry. Throws if the id already exists.</summary>
    public void AddEntry(int id, byte[] contents, List<string>? tags = null, byte[]? metadata = null)
    {
        CheckMutable();
        if (_entryMetaData.ContainsKey(id))
        {
            throw new ArgumentException($"Entry {id} already exists");
        }

        SetEntry(id, contents, tags, metadata);
    }

    public void AddEntry(SolidEntry entry) => AddEntry(entry.Id, entry.Contents, entry.Tags, entry.MetaData);

    /// <summary>Adds a file as an entry.</summary>
    public void AddFile(string path, int id, List<string>? tags = null, byte[]? metadata = null)
    {
        if (!File.Exists(path))
        {
            throw new FileNotFoundException($"Provided file {path} could not be found", path);
        }

        AddEntry(id, File.ReadAllBytes(path), tags, metadata);
    }

    /// <summary>Adds an entry, or replaces the existing one with this id.</summary>
    public void SetEntry(int id, byte[] contents, List<string>? tags = null, byte[]? metadata = null)
    {
        CheckMutable();
        // The array is stored without a copy, so the caller must not change it before the archive
        // is written. Replacing an existing id keeps its position in the order.
        _pendingContents[id] = contents;
        _entryMetaData[id] = new SolidEntryMeta { Id = id, ContentLength = contents.Length, Tags = RemapTags(tags), Meta = metadata };
    }

    /// <summary>Returns the index of a tag. Adds the tag if it is new.</summary>
    public int RemapTag(string tag)
    {
        CheckMutable();
        if (!_tagToTagIndex.TryGetValue(tag, out int index))
        {
            // Indices start at 1 and tags are never removed, so the count plus one is always
            // unused: the third new tag gets 3.
            index = _tagToTagIndex.Count + 1;
            _tagToTagIndex[tag] = index;
            _tagIndexToTag[index] = tag;
        }

        return index;
    }

    public List<int>? RemapTags(List<string>? tags) => tags?.ConvertAll(RemapTag);

    /// <summary>Writes the archive to a file. The file is replaced atomically.</summary>
    public SolidBuildReport Write(string path)
    {
        var buffer = new MemoryStream();
        // The archive is built completely in memory first, so an exception in Build leaves an
        // existing file untouched.
        var report = Build(buffer);
        if (report.Successful)
        {
            GameFile.WriteWhole(path, buffer.ToArray());
        }

        return report;
    }

    /// <summary>Writes the archive to a stream and closes it.</summary>
    public SolidBuildReport Build(Stream output)
    {
        var report = new SolidBuildReport { Successful = true };
        using var tables = new MemoryStream();
        using var writer = new BinaryWriter(tables, Encoding.UTF8);
        using (output)
        {
            writer.Write(FileVersion);
            WriteBytes(GlobalMeta);
            writer.Write(_tagToTagIndex.Count);
            foreach (var (tag, index) in _tagToTagIndex)
            {
                WriteBytes(Encoding.UTF8.GetBytes(tag));
                writer.Write(index);
            }

            writer.Write(_pendingContents.Count);
            // Offsets count from the start of the content region, not of the file. Contents of 10
            // and 5 bytes get the offsets 0 and 10, and the payload is 15.
            long offset = 0;
            foreach (var (id, contents) in _pendingContents)
            {
                var meta = _entryMetaData[id];
                meta.ContentOffset = offset;
                offset += contents.Length;
                // The fixed fields and the two counts take at least 24 bytes per entry, the size
                // by which ReadTables checks the entry count.
                writer.Write(id);
                writer.Write(meta.ContentOffset);
                writer.Write(meta.ContentLength);
                // Missing and empty tag lists both write 0, which is read back as null.
                writer.Write(meta.Tags?.Count ?? 0);
                meta.Tags?.ForEach(writer.Write);
                WriteBytes(meta.Meta);
            }

            writer.Flush();
            tables.WriteTo(output);
            // The contents must follow the tables directly, because a reader takes the position
            // after the tables as the start of the region.
            foreach (byte[] contents in _pendingContents.Values)
            {
                output.Write(contents);
            }

            report.NumEntries = _pendingContents.Count;
            report.UniqueTags = _tagToTagIndex.Count;
            report.MetaLength = tables.Length;
            report.PayloadLength = offset;
        }

        return report;

        void WriteBytes(byte[]? bytes)
        {
            // BinaryWriter writes a byte array without its length, so the length goes first. Null
            // and empty arrays both become a bare 0 and are read back as null.
            writer.Write(bytes?.Length ?? 0);
            writer.Write(bytes ?? []);
        }
    }

    private void CheckMutable()
    {
        if (!Mutable)
        {
            throw new InvalidOperationException("File was immutable");
        }
    }
}
