/*
 * Measures how fast content templates and a player's record are found and decoded, each against a
 * simpler yardstick doing comparable work. The template benchmarks first call WriteArchive, which
 * fills a ContentSet with generated templates, indexes it and writes it as one archive for
 * EntityTemplateManager or SolidFile to open. WriteArchive asks GameApp.Current for its folder, so
 * the GameApp has to exist before it is called and stay alive while the archive is in use. Ids run
 * from 1 to Templates and names come from Name, and the lookups rely on both.
 */
extern alias plain;

using Google.Protobuf;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

public static class ContentBenchmarks
{
    private const int Templates = 5_000;

    public static void OpeningTheArchive()
    {
        using var app = new GameApp();
        string path = WriteArchive();
        using var archive = new SolidFile(path);
        // The index bytes are fetched before the measurement, so the yardstick pays for reading
        // the file and decoding the index, but not for locating the index in the archive.
        byte[] index = archive.GlobalMeta!;
        Bench.Compare(
            $"Open an archive of {Templates} templates",
            () => new EntityTemplateManager().Open(path),
            "reading the file and decoding its index",
            () =>
            {
                File.ReadAllBytes(path);
                EntityTemplateIndex.Parser.ParseFrom(index);
            },
            2);
    }

    public static void FindingTemplates()
    {
        using var app = new GameApp();
        var templates = new EntityTemplateManager();
        templates.Open(WriteArchive());
        int[] ids = [.. Enumerable.Range(1, Templates)];
        string[] names = [.. ids.Select(Name)];
        // Filling the dictionaries asks the manager for each template once, so the measurements
        // below cover repeated lookups and not the first decoding.
        var byId = ids.ToDictionary(id => id, id => templates.GetEntityTemplateById(id)!);
        // The keys are copies of the names. With the same string objects, the dictionary could
        // confirm a match by reference and would skip comparing the characters.
        var byName = names.ToDictionary(name => new string(name.AsSpan()), name => templates.GetEntityTemplateByNameThisIsExpensive(name)!);
        var byTag = templates.GetEntityTemplatesByTag(EntityTag.Resource, includeAbstract: true);

        Bench.Compare("Find each template by id", () => ids.Count(id => templates.GetEntityTemplateById(id) != null), "a dictionary", () => ids.Count(id => byId[id] != null), 1.5);
        Bench.Compare("Find each template by name", () => names.Count(name => templates.GetEntityTemplateByNameThisIsExpensive(name) != null), "a dictionary", () => names.Count(name => byName[name] != null), 2);
        Bench.Compare($"Find the {byTag.Count} templates of a tag", () => templates.GetEntityTemplatesByTag(EntityTag.Resource, includeAbstract: false), "looking up their ids", () => byTag.ConvertAll(t => byId[t.EntityTemplateId]), 2);
    }

    public static void FindingATemplateForTheFirstTime()
    {
        using var app = new GameApp();
        string path = WriteArchive();
        using var archive = new SolidFile(path);
        // The encoded templates are all in memory before the measurement, which leaves only
        // decoding and storing to the yardstick.
        byte[][] contents = [.. Enumerable.Range(1, Templates).Select(id => archive.Get(id)!.Contents)];
        EntityTemplateManager templates = null!;

        // Templates are cached, so that all callers get the same object. Keeping them costs the garbage collector more than decoding does, so the
        // yardstick keeps them too.
        List<EntityTemplate>? kept = null;
        Bench.Compare(
            "Find and decode each template of an archive",
            () =>
            {
                // Each round needs a new manager, because the cache of the previous one would
                // answer without decoding anything.
                templates = new EntityTemplateManager();
                templates.Open(path);
                for (int id = 1; id <= Templates; id++)
                {
                    templates.GetEntityTemplateById(id);
                }
            },
            "decoding and storing them",
            () => kept = [.. contents.Select(EntityTemplate.Parser.ParseFrom)],
            3);
        GC.KeepAlive(kept);
    }

    public static void DecodingAPlayersRecord()
    {
        using var app = new GameApp();
        var player = new Player();
        // Merging appends to repeated fields but overwrites single values, so the record grows
        // with each seed until it takes at least 200,000 bytes.
        for (int seed = 0; player.CalculateSize() < 200_000; seed++)
        {
            player.MergeFrom((Player)new RecordFiller(seed).Create(Player.Descriptor));
        }

        byte[] bytes = player.ToByteArray();
        // Both sides decode the same bytes. The alias is needed because the two Player classes
        // have the same full name and differ only in their assembly.
        Bench.Compare(
            $"Decode a player's record of {bytes.Length / 1000} KB",
            () => Player.Parser.ParseFrom(bytes),
            "the runtime alone",
            () => plain::Studio.Game.Player.Parser.ParseFrom(bytes),
            1.1,
            rounds: 201);
    }

    private static string Name(int id) => $"e_template_{id}";

    private static string WriteArchive()
    {
        var library = new ContentSet();
        var filler = new RecordFiller(1);
        // Each tenth id gets the Resource tag, which makes 500 of the 5,000 templates; the others
        // get Achievement.
        for (int id = 1; id <= Templates; id++)
        {
            library.IdToName[id] = Name(id);
            library.EntityTemplates[id] = new EntityTemplate
            {
                EntityTemplateId = id,
                Tags = { id % 10 == 0 ? EntityTag.Resource : EntityTag.Achievement },
                Components = new ComponentSet { Derived = new DerivedComponent(), Resource = (ResourceComponent)filler.Create(ResourceComponent.Descriptor) },
            };
        }

        // The index is generated once the loop has added all names and templates, and before the
        // set is turned into an archive.
        library.GenerateIndex();
        string path = Path.Combine(GameApp.Current.DataFolder, "GameData.bin");
        library.ToArchive().Write(path);
        return path;
    }
}
