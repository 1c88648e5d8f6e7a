/*
 * Checks how EntityTemplateManager.Init gets game data from a server and stores it on the device.
 * ContentWeb plays the server: it serves the bytes in Files by path and lists the requested
 * archives in Asked. The constructor prepares an archive with one template, and each test
 * publishes a manifest with the version before calling Init. Managers in one test share a data
 * folder, so a later one finds what an earlier one has stored.
 */
namespace Studio.Game.Tests;

public sealed class GameDataLoadingTest : IDisposable
{
    /// <summary>
    /// The manifest says 1.2.3, but the file name pads the last part to three digits, 1.2.003. This
    /// constant hides the Path class, which is why System.IO.Path is written in full below.
    /// </summary>
    private const string Path = "/Assets/prod/android/GameData-1.2.003-android.bin";
    private readonly GameApp _app = new();
    private readonly ContentWeb _web;

    public GameDataLoadingTest()
    {
        _web = new ContentWeb();
        var library = TestLibrary.Create(("e_gems", new EntityTemplate { EntityTemplateId = 8 }));
        string file = System.IO.Path.Combine(_app.DataFolder, "published");
        library.ToArchive().Write(file);
        _web.Files[Path] = File.ReadAllBytes(file);
    }

    private string DeviceFile => System.IO.Path.Combine(_app.DataFolder, "GameData.zip");

    public void Dispose() => _app.Dispose();

    [Fact]
    public async Task Game_data_is_downloaded_once_and_serves_templates()
    {
        await _web.Publish((EntityTemplateManager.GameDataManifestPath, "1.2.3"));
        var templates = new EntityTemplateManager();
        Assert.True(await templates.Init(_app.DataFolder));
        Assert.True(await new EntityTemplateManager().Init(_app.DataFolder));
        // The second manager finds the stored file, so the archive is only requested once.
        Assert.Equal([Path], _web.Asked);
        Assert.Equal("1.2.003", templates.DataVersionString);
        Assert.Equal(8, templates.GetEntityTemplateByNameThisIsExpensive("e_gems")!.EntityTemplateId);
    }

    [Fact]
    public async Task Damaged_game_data_is_fetched_again()
    {
        // The manifest has no file length, so the damage can only be detected by reading the file.
        await _web.Publish((EntityTemplateManager.GameDataManifestPath, "1.2.3"));
        Assert.True(await new EntityTemplateManager().Init(_app.DataFolder));
        // Removes the last byte of the stored archive. The second request in Asked shows that the
        // damage was noticed.
        File.WriteAllBytes(DeviceFile, _web.Files[Path][..^1]);

        var templates = new EntityTemplateManager();
        Assert.True(await templates.Init(_app.DataFolder));
        Assert.Equal([Path, Path], _web.Asked);
        Assert.NotNull(templates.GetEntityTemplateById(8));
    }

    [Fact]
    public async Task Invalid_game_data_from_the_server_is_not_used()
    {
        // A public network may answer with its sign-in page instead of the file. This must neither
        // fill the index nor leave a version file behind.
        _web.Files[Path] = "<html>Sign in to this network</html>"u8.ToArray();
        await _web.Publish((EntityTemplateManager.GameDataManifestPath, "1.2.3"));
        var templates = new EntityTemplateManager();
        Assert.False(await templates.Init(_app.DataFolder));
        Assert.Null(templates.Index);
        Assert.False(File.Exists(System.IO.Path.Combine(_app.DataFolder, "GameDataVersion.txt")));
    }
}
