using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>A compiled content library: all templates by id, and the index.</summary>
public sealed partial class ContentSet
{
    /// <summary>The name of each template.</summary>
    public OrderedDictionary<int, string> IdToName { get; } = [];

    /// <summary>Builds the index. Call this only once, because it removes the file checksums from the templates.</summary>
    public void GenerateIndex()
    {
        // Rounded to seconds, so that the same content always results in archives of the same length and therefore in the same manifest.
        var builtOn = new Timestamp { Seconds = DateTimeOffset.UtcNow.ToUnixTimeSeconds() };
        var index = new EntityTemplateIndex { BuiltOn = builtOn, EntityTemplateCount = EntityTemplates.Count };
        foreach (var template in EntityTemplates.Values)
        {
            foreach (var tag in template.Tags)
            {
                index.AddTag(tag, template.EntityTemplateId);
            }
        }

        foreach (var (id, name) in IdToName)
        {
            index.EntityIdToName[id] = name;
        }

        var derived = EntityTemplates.Values.OrderBy(t => t.EntityTemplateId).Select(t => t.Components.Derived).ToList();
        index.ContentHash = HashUtils.CreateMD5(string.Concat(derived.Select(d => d.ContentMd5)));
        derived.ForEach(d => d.ContentMd5 = "");
        Index = index;
    }

    /// <summary>Converts the library to an archive, with the index as its metadata and one entry per template.</summary>
    public SolidFile ToArchive()
    {
        var archive = new SolidFile();
        archive.AttachGlobalMeta(Index.ToByteArray());
        foreach (var (id, template) in EntityTemplates)
        {
            archive.AddEntry(id, template.ToByteArray());
        }

        return archive;
    }
}
