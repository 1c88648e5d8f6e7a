using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class DiscoveryTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_game_learns_all_that_it_needs_to_find_its_content()
    {
        using var game = new TestGame(backend.Address);
        var products = new ProductCatalogManager();
        var results = await game.Do(() => products.Init(GameConstants.AppId));
        Assert.True(results.LoadedSuccessfully);
        Assert.Equal(GameConstants.ProductId, products.CurrentProduct?.ProductId);
        Assert.Equal(
            typeof(ExperimentNames).GetFields().Select(field => (string)field.GetRawConstantValue()!).Order(), results.RemoteConfiguration.Keys.Order());

        Studio.Game.Environment.Current.Configuration = results.AppDetails!.AppConfiguration;
        var manifest = new ManifestManager();
        Assert.True(await game.Do(() => manifest.Init(results.AppDetails.AppConfiguration, Studio.Game.Environment.Current.AppVersion)));
        ServiceLocator.Manifest = manifest;
        Assert.NotNull(manifest.GetVersionDetails("Data/GameData.bin"));
    }
}
