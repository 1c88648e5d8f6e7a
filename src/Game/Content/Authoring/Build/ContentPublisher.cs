/*
 * Publishes compiled content by sending each output through Write, which remembers its path, and
 * then deleting whatever else lies in the two folders. Publish derives a version from the bytes of
 * the templates and of each language, passes it to the file name and records it with List. The
 * manifest is written once all assets are listed, since its own version is a hash of those
 * entries. The manifest and the set of paths are never cleared, so an instance serves a single
 * Publish: a second would still keep the files of the first.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using Studio.Services.Manifest;

namespace Studio.Game;

/// <summary>
/// Writes the compiled content. The folder "Network" contains the files of the content network. The folder "Resources" contains what is built into
/// the app: the English texts, the list of languages and the dictionaries.
/// </summary>
public sealed class ContentPublisher(string folder)
{
    private readonly AssetManifest _manifest = new();
    private readonly HashSet<string> _published = [];

    private string Platform => Environment.GetNonEditorPlatform();

    private string Network => Path.Combine(folder, "Network");

    private string Resources => GetResources(folder);

    public static string GetResources(string folder) => Path.Combine(folder, "Resources");

    /// <summary>Replaces the published content. Files are replaced atomically, so that a running game never reads partial ones.</summary>
    public void Publish(ContentSet library, ContentTexts texts, IReadOnlyDictionary<string, byte[]> words, ContentLevels levels)
    {
        string assets = Path.Combine(Network, "Assets", GameConstants.EnvName, Platform);
        // The hash skips the build time, so a rebuild of unchanged templates keeps its version and
        // file name. The length listed below is that of the archive, not of the bytes hashed here.
        string version = VersionOf(WithoutTime(library).ToByteArray());
        var archive = new MemoryStream();
        library.ToArchive().Build(archive);
        byte[] package = archive.ToArray();
        Write(package, assets, $"GameData-{version}-{Platform}.bin");
        List(EntityTemplateManager.GameDataManifestPath, version, package.Length);

        foreach (var set in texts.Locales)
        {
            package = set.ToByteArray();
            version = VersionOf(package);
            Write(package, assets, "Localization", "CompiledLocalization", LocaleUtils.GetManifestFileName(set.Locale, version));
            List($"CompiledLocalization/{LocaleUtils.GetManifestKey(set.Locale)}", version, package.Length);
        }

        PublishLevels(levels, assets);
        WriteManifest();
        foreach (var sheet in Enum.GetValues<LocalizationSheet>())
        {
            Write(Encoding.UTF8.GetBytes(texts.Bake(sheet)), Resources, "Localization", $"{sheet}.txt");
        }

        string languages = Json.Write(new Dictionary<string, object?> { ["SupportedLocs"] = texts.Locales.ConvertAll(set => (object?)set.Locale) });
        Write(Encoding.UTF8.GetBytes(languages), Resources, "localization_settings.json");
        foreach (var (file, contents) in words)
        {
            // Split turns the slashes of the key into the separators of the platform. DeleteOld
            // compares paths as text, so on Windows a path with a slash left in it would not match
            // and the new file would be deleted.
            Write(contents, Resources, Path.Combine(file.Split('/')));
        }

        DeleteOld();
    }

    /// <summary>Publishes each board as a separate file, which the game downloads on demand.</summary>
    private void PublishLevels(ContentLevels levels, string assets)
    {
        foreach (var (level, board) in levels.Files)
        {
            Write(board, assets, LevelDataManager.PublishedFolder, WordLevelComponent.WordLevelToName(level) + ".json");
        }

        if (levels.Files.Count > 0)
        {
            // All boards share one manifest entry, so a change to any of them gives the entry a
            // new version.
            byte[] all = [.. levels.Files.Values.SelectMany(board => board)];
            List(LevelDataManager.Folder, VersionOf(all), all.Length);
        }
    }

    private void WriteManifest()
    {
        string manifests = Path.Combine(Network, "Manifests", GameConstants.EnvName);
        // The hash is taken before the version is set, as it can't cover itself. The manifest is
        // then serialized again so that the file carries its version.
        _manifest.Version = VersionOf(_manifest.ToByteArray());
        Write(_manifest.ToByteArray(), manifests, $"manifest-{Platform}-{_manifest.Version}.bytes");
        Write(Encoding.UTF8.GetBytes(_manifest.Version), manifests, "version.txt");
    }

    private void Write(byte[] contents, params ReadOnlySpan<string> path)
    {
        string file = Path.Combine(path);
        // Unchanged files are remembered too, or DeleteOld would remove them.
        _published.Add(file);
        if (!File.Exists(file) || !contents.AsSpan().SequenceEqual(File.ReadAllBytes(file)))
        {
            GameFile.WriteWhole(file, contents);
        }
    }

    private void DeleteOld()
    {
        foreach (string file in new[] { Network, Resources }.SelectMany(kept => Directory.GetFiles(kept, "*", SearchOption.AllDirectories)))
        {
            if (!_published.Contains(file))
            {
                File.Delete(file);
            }
        }
    }

    private void List(string asset, string version, long bytes) =>
        _manifest.Contents[asset] = new AssetManifestDetails { Version = version, Bytes = (ulong)bytes };

    /// <summary>Derives the version from the contents, so that devices only download files that have changed.</summary>
    private static string VersionOf(byte[] contents) => new ApplicationVersion
    {
        MajorVersion = GameConstants.GameDataVersion,
        BuildVersion = BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(contents)) & int.MaxValue,
    }.ToVersionString();

    private static ContentSet WithoutTime(ContentSet library)
    {
        // Only the index is cloned, as only it is changed. The templates are shared with the
        // library, which keeps its build time.
        var copy = new ContentSet { Index = library.Index.Clone() };
        copy.Index.BuiltOn = null;
        copy.EntityTemplates.Add(library.EntityTemplates);
        return copy;
    }
}
