/*
 * Checks how the game finds its manifest, keeps it on the device, and uses it to decide whether an
 * asset must be downloaded. ContentWeb plays the server: Publish stores a manifest, loads it and
 * clears the list of requests, so later checks count only what a test itself causes. Loads that
 * may fail go through ContentWeb.Finish, which advances the clock so that waiting retries can end.
 */
using Google.Protobuf;
using Studio.Services.Manifest;

namespace Studio.Game.Tests;

public sealed class ManifestManagerTest : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so the app exists when ContentWeb is
    /// created.
    /// </summary>
    private readonly GameApp _app = new();
    private readonly ContentWeb _web;

    public ManifestManagerTest() => _web = new ContentWeb();

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// The entry with the highest minimum that the app version reaches wins, so 1.2.10 uses the
    /// entry for 1.2.000. Version 1.1.0 is below both and gets the default. The reversed case shows
    /// that the order of the map doesn't matter.
    /// </summary>
    [Theory]
    [InlineData("1.3.5", "1.3.001", false)]
    [InlineData("1.2.10", "1.2.003", false)]
    [InlineData("1.1.0", "1.0.000", false)]
    [InlineData("1.3.5", "1.3.001", true)]
    public async Task The_app_version_determines_the_manifest_version(string app, string expected, bool isReversed)
    {
        (string, string)[] map = [("1.2.000", "1.2.003"), ("1.3.000", "1.3.001")];
        foreach (var (minimum, manifest) in isReversed ? map.Reverse() : map)
        {
            _web.Configuration.Android.ManifestVersionMap[minimum] = manifest;
        }

        // Nothing is published, so the download can't succeed. The required version is known
        // anyway, and the result is ignored.
        await Init(app);
        Assert.Equal(expected, ServiceLocator.Manifest.RequiredVersion!.ToVersionString());
    }

    [Fact]
    public async Task The_manifest_is_downloaded_once_and_then_read_from_the_device()
    {
        await _web.Publish(("Data/GameData.bin", "1.2.3"));
        Assert.Equal("1.2.3", ServiceLocator.Manifest.GetRequiredVersion("Data/GameData.bin"));

        Assert.True(await Init("1.0.0"));
        Assert.Equal("1.2.3", ServiceLocator.Manifest.GetRequiredVersion("Data/GameData.bin"));
        Assert.Empty(_web.Asked);
    }

    /// <summary>
    /// Null stands for a readable manifest of version 0.9.0. The empty text matters because zero
    /// bytes are a valid encoding of an empty record, so parsing alone doesn't reveal the damage.
    /// </summary>
    [Theory]
    [InlineData("not a manifest")]
    [InlineData("")]
    [InlineData(null)]
    public async Task An_outdated_or_damaged_manifest_on_the_device_is_downloaded_again(string? text)
    {
        await _web.Publish(("Data/GameData.bin", "1.2.3"));
        File.WriteAllBytes(ManifestManager.ManifestDataPath, text == null ? new AssetManifest { Version = "0.9.0" }.ToByteArray() : System.Text.Encoding.UTF8.GetBytes(text));

        Assert.True(await Init("1.0.0"));
        Assert.Single(_web.Asked);
        Assert.Equal("1.0.000", ServiceLocator.Manifest.LoadedVersionString);
    }

    [Fact]
    public async Task Initialization_fails_without_a_readable_manifest()
    {
        // The server first has no manifest at all, then one that can't be parsed. The unreadable
        // one must not be left on the device, where the next start would find it.
        Assert.False(await Init("1.0.0"));
        _web.Files[$"/Manifests/{GameConstants.EnvName}/manifest-android-1.0.000.bytes"] = "<html>"u8.ToArray();
        Assert.False(await Init("1.0.0"));
        Assert.False(File.Exists(ManifestManager.ManifestDataPath));
        Assert.Equal("none", ServiceLocator.Manifest.LoadedVersionString);
    }

    [Fact]
    public async Task A_file_is_downloaded_when_it_is_missing_empty_outdated_or_forced()
    {
        _web.Files["/file-1.0.001"] = [1, 2, 3];
        _web.Files["/file-1.0.002"] = [4, 5, 6, 7];
        await _web.Publish(("Some/File.bin", "1.0.1"));
        string data = Path.Combine(_app.DataFolder, "data");
        Assert.Equal(1, await Load());
        Assert.Equal(0, await Load());
        Assert.Equal(1, await Load(force: true));

        // The version file still names the current version, so only the empty data file can cause
        // this download.
        File.WriteAllBytes(data, []);
        Assert.Equal(1, await Load());
        Assert.Equal([1, 2, 3], File.ReadAllBytes(data));

        await _web.Publish(("Some/File.bin", "1.0.2"));
        Assert.Equal(1, await Load());
        Assert.Equal([4, 5, 6, 7], File.ReadAllBytes(data));

        // Returns the number of requests, so 0 means that the file on the device was used. The
        // clock stands still here, so a load must succeed without a delayed retry.
        async Task<int> Load(bool force = false)
        {
            _web.Asked.Clear();
            var result = await ManifestManager.LoadFileDefinedInManifest(
                "Some/File.bin", Path.Combine(_app.DataFolder, "version"), data, version => $"http://content.test/file-{version.ToVersionString()}", force);
            Assert.True(result.Succeeded);
            Assert.True(result.LoadedVersion!.IsExactly(result.RequiredVersion!));
            return _web.Asked.Count;
        }
    }

    [Fact]
    public async Task A_file_is_kept_until_a_valid_newer_version_is_downloaded()
    {
        _web.Files["/file-1.0.001"] = [1];
        await _web.Publish(("Some/File.bin", "1.0.1"));
        string data = Path.Combine(_app.DataFolder, "data");
        Assert.True(await Load());
        await _web.Publish(("Some/File.bin", "1.0.2"));
        // The new manifest asks for 1.0.002, which the server doesn't have yet.
        Assert.False(await Load());
        _web.Files["/file-1.0.002"] = [2];
        // Now the download works but its contents are refused, and the old file must survive that
        // as well.
        Assert.False(await Load(_ => false));
        Assert.Equal([1], File.ReadAllBytes(data));
        // A refusal isn't remembered, so the same version is accepted once nothing objects.
        Assert.True(await Load());
        Assert.Equal([2], File.ReadAllBytes(data));

        // Finish takes a Task<bool>, so Succeeds reduces the detailed result to whether the load
        // succeeded.
        Task<bool> Load(Func<string, bool>? isWanted = null) => ContentWeb.Finish(Succeeds(ManifestManager.LoadFileDefinedInManifest(
            "Some/File.bin", Path.Combine(_app.DataFolder, "version"), data, version => $"http://content.test/file-{version.ToVersionString()}", false, isWanted)));

        static async Task<bool> Succeeds(Task<LoadManifestFileResult> load) => (await load).Succeeded;
    }

    private Task<bool> Init(string app) =>
        ContentWeb.Finish(ServiceLocator.Manifest.Init(_web.Configuration, ApplicationVersion.Parse(app)));
}
