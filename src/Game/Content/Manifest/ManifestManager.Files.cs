namespace Studio.Game;

public sealed partial class ManifestManager
{
    /// <summary>
    /// Makes sure that the device has a content file in the version required by the manifest. Downloads the file if the version is missing or
    /// invalid.
    /// </summary>
    /// <param name="versionFilePath">The file that stores the version of the content file. It is written last.</param>
    /// <param name="dataFilePath">The path of the content file.</param>
    /// <param name="urlFromVersion">Returns the URL of a version.</param>
    /// <param name="force">True to always download the file.</param>
    /// <param name="isWanted">Returns whether a downloaded file is complete and correct. Only then does it replace the existing one.</param>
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

    /// <summary>Downloads a file. Returns its path, or null on failure.</summary>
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
            _log.Error($"The file downloaded from {url} is not the requested one");
            File.Delete(fetched);
            return null;
        }

        // Delete the version first, so that the file counts as outdated if the game is closed in between.
        File.Delete(versionFilePath);
        GameFile.Move(fetched, dataFilePath);
        GameFile.WriteAllText(versionFilePath, version.ToVersionString());
        _log.Info($"Wrote {response.Length} to {dataFilePath}");
        return dataFilePath;
    }
}
