namespace Studio.Backend.Tests;

public sealed class RestartTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("restart-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task AGamePlaysOnWhenItsServicesComeBack()
    {
        var services = await BackendApp.Start(_folder);
        string address = services.Address;
        using var game = new TestGame(address);
        var saves = await game.OpenSaves();
        await game.EnterSocial();
        Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1])));

        await services.DisposeAsync();
        Assert.False(await game.Do(saves.ValidateSession));
        Assert.False(await game.Do(() => saves.Save(TestGame.Blob, [2])));
        Assert.False((await game.Do(() => saves.Fetch(TestGame.Blob))).Successful);

        services = await BackendApp.Start(_folder, settings: ["--urls=" + address]);
        await using (services)
        {
            Assert.True(await game.Do(saves.ValidateSession));
            Assert.Equal([1], (await game.Do(() => saves.Fetch(TestGame.Blob))).State!.PayLoad.ToByteArray());
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [3])));
            Assert.True(await game.Do(() => game.Social.Profiles.UpdatePlayerMeta("{}", 2, 1)));
        }
    }
}
