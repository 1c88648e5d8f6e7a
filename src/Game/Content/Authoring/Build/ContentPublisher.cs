using System.Buffers.Binary;
using System.Security.Cryptography;
using Google.Protobuf;
using Studio.Services.Manifest;

namespace Studio.Game;

/// <summary>
/// Writes compiled content as the game finds it: the files of the content network in its folder "Network", the English texts that the
/// app carries itself in its folder "Resources".
/// </summary>
public sealed class ContentPublisher(string folder)
{
    private readonly AssetManifest _manifest = new();

    private string Platform => Environment.GetNonEditorPlatform();

    private string Network => Path.Combine(folder, "Network");

    private string Resources => Path.Combine(folder, "Resources");

    /// <summary>Replaces what was published before.</summary>
    public void Publish(ContentSet library, ContentTexts texts)
    {
        foreach (string old in new[] { Network, Resources }.Where(Directory.Exists))
        {
            Directory.Delete(old, recursive: true);
        }

        string assets = Path.Combine(Network, "Assets", GameConstants.EnvName, Platform);
        Directory.CreateDirectory(Path.Combine(assets, "Localization", "CompiledLocalization"));
        var version = VersionOf(WithoutTime(library).ToByteArray());
        string file = Path.Combine(assets, $"GameData-{version}-{Platform}.bin");
        library.ToArchive().Write(file);
        List(EntityTemplateManager.GameDataManifestPath, version, new FileInfo(file).Length);

        foreach (var set in texts.Locales)
        {
            byte[] package = set.ToByteArray();
            version = VersionOf(package);
            File.WriteAllBytes(Path.Combine(assets, "Localization", "CompiledLocalization", LocaleUtils.GetManifestFileName(set.Locale, version)), package);
            List($"CompiledLocalization/{LocaleUtils.GetManifestKey(set.Locale)}", version, package.Length);
        }

        WriteManifest();
        WriteResources(texts);
    }

    private void WriteManifest()
    {
        string manifests = Path.Combine(Network, "Manifests", GameConstants.EnvName);
        Directory.CreateDirectory(manifests);
        _manifest.Version = VersionOf(_manifest.ToByteArray());
        File.WriteAllBytes(Path.Combine(manifests, $"manifest-{Platform}-{_manifest.Version}.bytes"), _manifest.ToByteArray());
        File.WriteAllText(Path.Combine(manifests, "version.txt"), _manifest.Version);
    }

    private void WriteResources(ContentTexts texts)
    {
        string resources = Path.Combine(Resources, "Localization");
        Directory.CreateDirectory(resources);
        foreach (var sheet in Enum.GetValues<LocalizationSheet>())
        {
            File.WriteAllText(Path.Combine(resources, $"{sheet}.txt"), texts.Bake(sheet));
        }
    }

    private void List(string asset, string version, long bytes) =>
        _manifest.Contents[asset] = new AssetManifestDetails { Version = version, Bytes = (ulong)bytes };

    /// <summary>Versions follow from the contents, so that a device fetches exactly what has changed.</summary>
    private static string VersionOf(byte[] contents) => new ApplicationVersion
    {
        MajorVersion = GameConstants.GameDataVersion,
        BuildVersion = BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(contents)) & int.MaxValue,
    }.ToVersionString();

    private static ContentSet WithoutTime(ContentSet library)
    {
        var copy = new ContentSet { Index = library.Index.Clone() };
        copy.Index.BuiltOn = null;
        copy.EntityTemplates.Add(library.EntityTemplates);
        return copy;
    }
}
