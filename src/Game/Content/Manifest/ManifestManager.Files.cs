namespace Studio.Game;

public sealed partial class ManifestManager
{
    /// <summary>
    /// Brings a content file on the device to the version that the manifest names. It is fetched when that version is not there
    /// or is not to be trusted.
    /// </summary>
    /// <param name="versionFilePath">Holds the version of the file on the device; written last.</param>
    /// <param name="dataFilePath">The file on the device.</param>
    /// <param name="urlFromVersion">Where a version is published.</param>
    /// <param name="force">Fetches it in any case.</param>
    /// <param name="isWanted">Whether a fetched file is whole and the right one. Only then it takes the place of what is there.</param>
    public static async Task<LoadManifestFileResult> LoadFileDefinedInManifest(
        string manifestAssetName,
        string versionFilePath,
        string dataFilePath,
        Func<ApplicationVersion, string> urlFromVersion,
        bool force,
        Func<string, bool>? isWanted = null)
    {
        var result = new LoadManifestFileResult { FilePath = dataFilePath };
        var manifest = ServiceLocator.Manifest;
        if (manifest.GetVersionDetails(manifestAssetName) is not { Version.Length: > 0 } details)
        {
            _log.Error($"We couldn't figure out which version to download. Has the manifest been setup properly for the assetName: {manifestAssetName}");
            return result;
        }

        result.RequiredVersion = ApplicationVersion.Parse(details.Version);
        if (GameFile.ExistsWithLength(versionFilePath))
        {
            result.LoadedVersion = ApplicationVersion.Parse(File.ReadAllText(versionFilePath));
            _log.Info($"Found cached content at version {result.LoadedVersion.ToVersionString()}");
        }

        if (force || !GameFile.ExistsWithLength(dataFilePath) || result.LoadedVersion?.IsExactly(result.RequiredVersion) != true)
        {
            result.LoadedVersion = null;
            if (await Fetch(urlFromVersion(result.RequiredVersion), result.RequiredVersion, versionFilePath, dataFilePath, isWanted) is not { } path)
            {
                return result;
            }

            result.FilePath = path;
            result.LoadedVersion = result.RequiredVersion;
        }

        result.Succeeded = GameFile.ExistsWithLength(result.FilePath);
        if (!result.Succeeded)
        {
            _log.Error($"Failed to setup data file appropriately at: {dataFilePath}");
        }

        return result;
    }

    /// <summary>Gives the file's place, or null.</summary>
    private static async Task<string?> Fetch(
        string url, ApplicationVersion version, string versionFilePath, string dataFilePath, Func<string, bool>? isWanted)
    {
        _log.Info($"Beginning fetch of new game file version {version.ToVersionString()} from url {url}");
        var response = await ServiceLocator.Requests.Get(url, cacheBust: true, retry: true, binaryResponse: true);
        if (response is not { Success: true, Length: > 0 })
        {
            _log.Error($"Failed to load game data zip from {url}");
            return null;
        }

        try
        {
            return Keep(response, url, version, versionFilePath, dataFilePath, isWanted);
        }
        catch (Exception e) when (DiskTrouble.IsRefusal(e))
        {
            DiskTrouble.Report(e);
            string folder = GameApp.Current.TemporaryFolder;
            return Keep(response, url, version, Path.Combine(folder, Path.GetFileName(versionFilePath)), Path.Combine(folder, Path.GetFileName(dataFilePath)), isWanted);
        }
    }

    private static string? Keep(
        HttpResponse response, string url, ApplicationVersion version, string versionFilePath, string dataFilePath, Func<string, bool>? isWanted)
    {
        string fetched = dataFilePath + ".fetched";
        GameFile.WriteWhole(fetched, response.Bytes);
        if (isWanted?.Invoke(fetched) == false)
        {
            _log.Error($"What came from {url} is not the file that was asked for");
            File.Delete(fetched);
            return null;
        }

        // Without its version the file counts as old, should the game end in between.
        File.Delete(versionFilePath);
        GameFile.Move(fetched, dataFilePath);
        GameFile.WriteAllText(versionFilePath, version.ToVersionString());
        _log.Info($"Wrote {response.Length} to {dataFilePath}");
        return dataFilePath;
    }
}
