namespace Studio.Backend.Tests;

public sealed class BadDiskTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("bad-disk-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task Services_that_can_keep_nothing_let_a_game_play()
    {
        string file = Path.Combine(_folder, "file");
        File.WriteAllText(file, "");
        await using var services = await BackendApp.Start(Path.Combine(file, "services"), settings: ["--Logging:LogLevel:Default=None"]);
        using var game = new TestGame(services.Address);
        var saves = await game.OpenSaves();
        Assert.True((await game.EnterSocial()).Successful);
        Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1])));
        Assert.NotNull((await game.Do(() => saves.Fetch(TestGame.Blob))).State);
    }
}
