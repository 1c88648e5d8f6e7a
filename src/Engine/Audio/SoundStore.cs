using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Studio.Engine;

/// <summary>The sounds in an asset folder's "sounds" folder. Each file is read once for all apps of a process.</summary>
public sealed partial class SoundStore(AssetFolder folder)
{
    private readonly ConcurrentDictionary<string, Lazy<AudioClip?>> _clips = new();
    private readonly Lazy<SortedDictionary<string, List<string>>> _groups = new(() => FindGroups(folder));

    public static SoundStore Default { get; } = new(AssetFolder.Default);

    /// <summary>All sound names, each with its clips: "dice-1.wav" and "dice-2.wav" are variations of "dice".</summary>
    public IReadOnlyDictionary<string, List<string>> Groups => _groups.Value;

    /// <summary>Returns the clip of that name, or null if there is no such file. Throws if the file is broken.</summary>
    public AudioClip? Find(string name) => _clips.GetOrAdd(name, key => new Lazy<AudioClip?>(() => Open(key))).Value;

    /// <summary>Reads all sounds, so that none is late when it is first played.</summary>
    public void Prepare()
    {
        foreach (string name in Groups.Values.SelectMany(static clips => clips))
        {
            try
            {
                Find(name)?.Samples.Wait();
            }
            catch (Exception)
            {
                // The error is reported when the broken clip is played.
            }
        }
    }

    private static SortedDictionary<string, List<string>> FindGroups(AssetFolder folder)
    {
        var groups = new SortedDictionary<string, List<string>>(StringComparer.Ordinal);
        foreach (string path in folder.Names("sounds", ".wav").Concat(folder.Names("sounds", ".ogg")))
        {
            string clip = path["sounds/".Length..];
            string name = Variation().Replace(clip, "");
            if (!groups.TryGetValue(name, out var clips))
            {
                groups[name] = clips = [];
            }

            clips.Add(clip);
        }

        return groups;
    }

    [GeneratedRegex(@"-\d+$")]
    private static partial Regex Variation();

    private AudioClip? Open(string name) =>
        folder.Find("sounds/" + name, ".wav", ".ogg") is { } file ? SoundReader.Open(name, file) : null;
}
