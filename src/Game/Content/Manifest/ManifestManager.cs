/*
 * Chooses the manifest version that fits the app, loads that manifest and answers lookups of asset
 * versions from it. Init has to run first: it sets RequiredVersion, which ReadCached and Download
 * both rely on, then tries the cached file and turns to the network only if that gives nothing.
 * Both ways end in Use, which fills the lookup table. Until then each lookup returns null, which
 * LoadFileDefinedInManifest treats as a failure.
 */
using Google.Protobuf;
using Studio.Services.Discovery;
using Studio.Services.Manifest;

namespace Studio.Game;

/// <summary>
/// Knows the required version of each content file. The manifest is downloaded from the content network and cached on the device until the app
/// requires another one.
/// </summary>
public sealed partial class ManifestManager
{
    public const string ManifestFileName = "ContentManifest.proto.bin";
    private static readonly Logger _log = Logger.For<ManifestManager>();
    /// <summary>
    /// Keys have no leading slash, because Use strips it. Lookups must pass names in that form.
    /// </summary>
    private readonly Dictionary<string, AssetManifestDetails> _loadedDetails = [];

    public static string ManifestDataPath => Path.Combine(GameApp.Current.DataFolder, ManifestFileName);

    /// <summary>
    /// Null until Init has derived it. It stays set even if loading the manifest then fails.
    /// </summary>
    public ApplicationVersion? RequiredVersion { get; private set; }

    /// <summary>The version of the loaded manifest, or null.</summary>
    public ApplicationVersion? LoadedVersion { get; private set; }

    public AssetManifest? LoadedManifest { get; private set; }

    public string LoadedVersionString => LoadedVersion?.ToVersionString() ?? "none";

    /// <summary>Loads the manifest required by this app version, from the device or from the content network.</summary>
    public async Task<bool> Init(GlobalConfiguration configuration, ApplicationVersion appVersion)
    {
        var platform = configuration.Android
            ?? throw new InvalidOperationException("The app's configuration has no entry for this platform");
        RequiredVersion = DeriveRequiredVersion(platform, appVersion);
        _log.Info($"We require manifest version {RequiredVersion.ToVersionString()}");

        // A cached manifest is returned only if its version is exactly the required one, so a hit
        // needs no network access.
        if (ReadCached() is { } cached)
        {
            Use(cached, ApplicationVersion.Parse(cached.Version));
            return true;
        }

        return await Download();
    }

    /// <summary>Returns the manifest's entry for an asset. The name must not start with a slash.</summary>
    public AssetManifestDetails? GetVersionDetails(string assetName) => _loadedDetails.GetValueOrDefault(assetName);

    public string? GetRequiredVersion(string assetName) => GetVersionDetails(assetName)?.Version;

    /// <summary>Returns the manifest version for the highest app version that this app has reached.</summary>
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

        // The default applies if the map is empty or the app version is below each minimum in it.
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
            // The version is read from the manifest's own content, as the file name is the same
            // for all versions.
            if (ApplicationVersion.Parse(manifest.Version).IsExactly(RequiredVersion!))
            {
                return manifest;
            }

            _log.Info("Manifest was not the right version, we'll download the latest");
            // This is inside the try block, so if the disk refuses the deletion, that is reported
            // and the download still follows.
            File.Delete(ManifestDataPath);
        }
        catch (InvalidProtocolBufferException e)
        {
            // The unreadable file stays in place here. Returning null leads to a download, which
            // writes to the same path.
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
            // Use comes before the write, so that the manifest is already active in memory if the
            // disk refuses to store it.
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
            // Storing failed, but the manifest is in use, so loading counts as successful.
            return true;
        }
    }

    /// <summary>
    /// Replaces the whole previous state, so entries of an earlier manifest don't survive.
    /// </summary>
    private void Use(AssetManifest manifest, ApplicationVersion version)
    {
        LoadedManifest = manifest;
        LoadedVersion = version;
        _loadedDetails.Clear();
        foreach (var (asset, details) in manifest.Contents)
        {
            // Removes one leading slash at most: "/a/b" and "a/b" both become "a/b", and the one
            // enumerated later wins.
            _loadedDetails[asset.StartsWith('/') ? asset[1..] : asset] = details;
        }
    }
}
