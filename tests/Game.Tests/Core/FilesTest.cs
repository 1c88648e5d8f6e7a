/*
 * Tests file operations and stored preferences against real files in the data folder of a
 * temporary GameApp.
 */
namespace Studio.Game.Tests;

public class FilesTest
{
    [Fact]
    public void Moving_a_file_replaces_an_existing_one()
    {
        using var app = new GameApp();
        string from = Path.Combine(app.DataFolder, "new");
        string to = Path.Combine(app.DataFolder, "old");
        GameFile.WriteAllText(from, "new");
        GameFile.WriteAllText(to, "old");

        GameFile.Move(from, to);

        // A length of 0 for the source shows that it is gone: FileLength gives 0 for a missing
        // file instead of throwing.
        Assert.Equal((0L, "new"), (GameFile.FileLength(from), File.ReadAllText(to)));
    }

    [Fact]
    public void A_full_disk_and_an_empty_write_can_be_simulated()
    {
        using var app = new GameApp();
        string path = Path.Combine(app.DataFolder, "save");
        // Applies to writes that name no behaviour of their own. The second write passes Empty and
        // therefore doesn't hit the full disk.
        GameFile.DefaultWriteBehaviour = WriteBehaviour.OutOfDiskSpace;

        Assert.True(ExceptionUtils.IsHDFull(Assert.Throws<IOException>(() => GameFile.WriteAllText(path, "x"))));
        GameFile.WriteAllText(path, "x", WriteBehaviour.Empty);
        Assert.False(GameFile.ExistsWithLength(path));
    }

    [Fact]
    public void Preferences_are_preserved_after_a_restart()
    {
        using var outer = new GameApp();
        // The inner game is disposed before the folder is opened again, so the values below can
        // only come from disk.
        using (var app = new GameApp(dataFolder: outer.DataFolder))
        {
            app.Preferences.SetInt("Level", -3);
            app.Preferences.SetFloat("Volume", 0.25f);
            app.Preferences.SetString("Locale", "zh-CN é");
        }

        var stored = new GameApp(dataFolder: outer.DataFolder).Preferences;
        Assert.Equal((-3, 0.25f, "zh-CN é", 7), (stored.GetInt("Level"), stored.GetFloat("Volume"), stored.GetString("Locale"), stored.GetInt("Other", 7)));
    }
}
