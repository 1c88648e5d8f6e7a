using System.Text;

namespace Studio.Game;

/// <summary>
/// An archive of many small binary entries with ids and tags. The file is read completely and then closed, so that it can be replaced at any time.
/// All numbers are little-endian. Texts are UTF-8 with a length prefix.
/// </summary>
public sealed partial class SolidFile : IDisposable
{
    private readonly OrderedDictionary<int, SolidEntryMeta> _entryMetaData = [];
    private readonly OrderedDictionary<string, int> _tagToTagIndex = [];
    private readonly Dictionary<int, string> _tagIndexToTag = [];
    private readonly Dictionary<int, List<SolidEntryMeta>> _tagLookup = [];
    private readonly string? _filePath;
    private readonly byte[]? _bytes;
    private readonly long _indexOffset;

    /// <summary>Opens an archive for reading. Throws if the file is truncated or not an archive, so that later reads can't fail.</summary>
    public SolidFile(string filePath)
    {
        if (!File.Exists(filePath))
        {
            throw new FileNotFoundException(filePath + "did not exist", filePath);
        }

        _filePath = filePath;
        _bytes = File.ReadAllBytes(filePath);
        using var file = new MemoryStream(_bytes);
        using var reader = new BinaryReader(file, Encoding.UTF8);
        try
        {
            ReadTables(reader, file.Length);
            _indexOffset = file.Position;
            CheckContents(file.Length - _indexOffset);
        }
        catch (EndOfStreamException e)
        {
            throw new InvalidDataException(filePath + " is truncated", e);
        }
    }

    /// <summary>False if the archive was opened from a file.</summary>
    public bool Mutable { get; }

    public int FileVersion { get; private set; } = 1;

    /// <summary>The archive's own metadata, or null.</summary>
    public byte[]? GlobalMeta { get; private set; }

    /// <summary>Returns the entry with this id and its contents, or null if there is none.</summary>
    public SolidEntry? Get(int id) => _entryMetaData.TryGetValue(id, out var meta) ? Read(meta) : null;

    /// <summary>Returns all entries with a tag and their contents, in the archive's order.</summary>
    public List<SolidEntry> GetByTag(string tag) => GetMetaByTag(tag).ConvertAll(Read);

    /// <summary>Returns the metadata of all entries with a tag, in the archive's order.</summary>
    public List<SolidEntryMeta> GetMetaByTag(string tag) =>
        _tagToTagIndex.TryGetValue(tag, out int index) && _tagLookup.TryGetValue(index, out var entries) ? [.. entries] : [];

    /// <summary>Returns a summary of the archive, with one value per line.</summary>
    public string Describe() => string.Join('\n', new[]
    {
        $"Solid File - Version {FileVersion}",
        _filePath == null ? null : $"Loaded from file {_filePath}",
        GlobalMeta == null ? "No global metadata" : $"Global Meta Data Length {GlobalMeta.Length}",
        $"Total Entries {_entryMetaData.Count}",
        $"Unique Tags {_tagToTagIndex.Count}",
        $"Index offset {_indexOffset}",
    }.Where(line => line != null));

    public void Dispose()
    {
        _pendingContents.Clear();
        _entryMetaData.Clear();
        _tagLookup.Clear();
    }

    private SolidEntry Read(SolidEntryMeta meta) => new()
    {
        Id = meta.Id,
        Contents = _bytes?.AsSpan((int)(_indexOffset + meta.ContentOffset), meta.ContentLength).ToArray() ?? _pendingContents[meta.Id],
        Tags = meta.Tags?.ConvertAll(index => _tagIndexToTag[index]),
        MetaData = meta.Meta,
        ContentOffset = meta.ContentOffset,
        ContentLength = meta.ContentLength,
    };

    private void ReadTables(BinaryReader reader, long fileLength)
    {
        FileVersion = reader.ReadInt32();
        GlobalMeta = ReadBytes();

        for (int left = ReadCount(8); left > 0; left--)
        {
            string tag = Encoding.UTF8.GetString(ReadBytes() ?? []);
            int index = reader.ReadInt32();
            _tagToTagIndex[tag] = index;
            _tagIndexToTag[index] = tag;
        }

        int entries = ReadCount(24);
        _entryMetaData.EnsureCapacity(entries);
        for (int left = entries; left > 0; left--)
        {
            int id = reader.ReadInt32();
            long offset = reader.ReadInt64();
            int length = reader.ReadInt32();
            var tags = ReadTags();
            var meta = new SolidEntryMeta { Id = id, ContentOffset = offset, ContentLength = length, Tags = tags, Meta = ReadBytes() };
            _entryMetaData[id] = meta;
            foreach (int tag in tags ?? [])
            {
                if (!_tagLookup.TryGetValue(tag, out var tagged))
                {
                    _tagLookup[tag] = tagged = [];
                }

                tagged.Add(meta);
            }
        }

        List<int>? ReadTags()
        {
            int count = ReadCount(4);
            var tags = count == 0 ? null : new List<int>(count);
            for (int i = 0; i < count; i++)
            {
                int tag = reader.ReadInt32();
                tags!.Add(_tagIndexToTag.ContainsKey(tag) ? tag : throw new InvalidDataException($"{_filePath} has no tag {tag}"));
            }

            return tags;
        }

        byte[]? ReadBytes()
        {
            int length = ReadCount(1);
            return length == 0 ? null : reader.ReadBytes(length);
        }

        // Reject counts that don't fit into the rest of the file, because a damaged file could otherwise cause huge allocations.
        int ReadCount(int size)
        {
            int count = reader.ReadInt32();
            return count >= 0 && (long)count * size <= fileLength - reader.BaseStream.Position
                ? count
                : throw new InvalidDataException($"{_filePath} is not an archive, or is damaged: it has a table of {count} entries");
        }
    }

    private void CheckContents(long regionLength)
    {
        foreach (var meta in _entryMetaData.Values)
        {
            if (meta.ContentLength < 0 || meta.ContentOffset < 0 || meta.ContentOffset > regionLength - meta.ContentLength)
            {
                throw new InvalidDataException($"{_filePath} is damaged: entry {meta.Id} is outside the file");
            }
        }
    }
}
