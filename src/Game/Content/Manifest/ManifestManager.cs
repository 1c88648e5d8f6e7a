using Google.Protobuf;
using Studio.Services.Discovery;
using Studio.Services.Manifest;

namespace Studio.Game;

/// <summary>
/// Knows which version of each content file this app needs. The list comes from the content network and is kept on the device until
/// the app needs another one.
/// </summary>
public sealed partial class ManifestManager
{
    public const string ManifestFileName = "ContentManifest.proto.bin";
    private static readonly Logger _log = Logger.For<ManifestManager>();
    private readonly Dictionary<string, AssetManifestDetails> _loadedDetails = [];

    public static string ManifestDataPath => Path.Combine(GameApp.Current.DataFolder, ManifestFileName);

    public ApplicationVersion? RequiredVersion { get; private set; }

    /// <summary>The version of the manifest in use, or null.</summary>
    public ApplicationVersion? LoadedVersion { get; private set; }

    public AssetManifest? LoadedManifest { get; private set; }

    public string LoadedVersionString => LoadedVersion?.ToVersionString() ?? "none";

    /// <summary>Gets the manifest that this version of the app needs, from the device or else from the content network.</summary>
    public async Task<bool> Init(GlobalConfiguration configuration, ApplicationVersion appVersion)
    {
        var platform = configuration.Android
            ?? throw new InvalidOperationException("The app's configuration has no entry for this platform");
        RequiredVersion = DeriveRequiredVersion(platform, appVersion);
        _log.Info($"We require manifest version {RequiredVersion.ToVersionString()}");

        if (ReadCached() is { } cached)
        {
            Use(cached, ApplicationVersion.Parse(cached.Version));
            return true;
        }

        return await Download();
    }

    /// <summary>What the manifest says of an asset, by its name without a leading slash.</summary>
    public AssetManifestDetails? GetVersionDetails(string assetName) => _loadedDetails.GetValueOrDefault(assetName);

    public string? GetRequiredVersion(string assetName) => GetVersionDetails(assetName)?.Version;

    /// <summary>The manifest of the newest app version that this app has reached.</summary>
    private static ApplicationVersion DeriveRequiredVersion(ApplicationConfiguration platform, ApplicationVersion appVersion)
    {
        ApplicationVersion? chosen = null;
        foreach (var (minimum, manifest) in platform.ManifestVersionMap)
        {
            if (appVersion.IsAtleast(minimum) && chosen?.IsAtleast(minimum) != true)
            {
                chosen = ApplicationVersion.Parse(manifest);
            }
        }

        return chosen ?? ApplicationVersion.Parse(platform.DefaultManifestVersion);
    }

    private AssetManifest? ReadCached()
    {
        if (!GameFile.ExistsWithLength(ManifestDataPath))
        {
            return null;
        }

        try
        {
            var manifest = AssetManifest.Parser.ParseFrom(File.ReadAllBytes(ManifestDataPath));
            _log.Info($"Loaded cached manifest {manifest.Version}");
            if (ApplicationVersion.Parse(manifest.Version).IsExactly(RequiredVersion!))
            {
                return manifest;
            }

            _log.Info("Manifest was not the right version, we'll download the latest");
            File.Delete(ManifestDataPath);
        }
        catch (InvalidProtocolBufferException e)
        {
            _log.Error($"Caught parse error while reading cached manifest, will force reload {e.Message}");
        }
        catch (Exception e) when (DiskTrouble.IsRefusal(e))
        {
            DiskTrouble.Report(e);
        }

        return null;
    }

    private async Task<bool> Download()
    {
        string url = $"{Environment.Current.ContentAddress}/Manifests/{GameConstants.EnvName}/manifest-{Environment.Current.Platform}-{RequiredVersion!.ToVersionString()}.bytes";
        _log.Info($"Beginning download of manifest from {url}");
        var response = await ServiceLocator.Requests.Get(url, cacheBust: true, retry: true, binaryResponse: true);
        if (response is not { Success: true, Bytes.Length: > 0 })
        {
            _log.Error($"Failed to download manifest from url {url}");
            return false;
        }

        _log.Info($"Successfully fetched manifest {response.Bytes.Length}");
        try
        {
            var manifest = AssetManifest.Parser.ParseFrom(response.Bytes);
            _log.Info($"Successfully downloaded and decompressed manifest! {manifest.Version}");
            Use(manifest, RequiredVersion!);
            GameFile.WriteWhole(ManifestDataPath, response.Bytes);
            return true;
        }
        catch (InvalidProtocolBufferException e)
        {
            _log.Error($"Caught parse error while reading cached downloaded manifest, will force reload {e.Message}");
            return false;
        }
        catch (Exception e) when (DiskTrouble.IsRefusal(e))
        {
            DiskTrouble.Report(e);
            return true;
        }
    }

    private void Use(AssetManifest manifest, ApplicationVersion version)
    {
        LoadedManifest = manifest;
        LoadedVersion = version;
        _loadedDetails.Clear();
        foreach (var (asset, details) in manifest.Contents)
        {
            _loadedDetails[asset.StartsWith('/') ? asset[1..] : asset] = details;
        }
    }
}
