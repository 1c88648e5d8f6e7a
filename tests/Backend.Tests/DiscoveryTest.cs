/*
 * Tests what a game asks for first: its product settings, the content manifest and the public
 * address of the services. The first test runs the game's own managers against the shared backend,
 * where the manifest can only be loaded with the configuration from the discovery answer. The
 * second starts separate services for each setting and sends the same forwarded headers to all of
 * them.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class DiscoveryTest(TestBackend backend) : IClassFixture<TestBackend>
{
    [Fact]
    public async Task A_game_can_load_its_product_settings_and_content_manifest()
    {
        using var game = new TestGame(backend.Address);
        var products = new ProductCatalogManager();
        var results = await game.Do(() => products.Init(GameConstants.AppId));
        Assert.True(results.LoadedSuccessfully);
        Assert.Equal(GameConstants.ProductId, products.CurrentProduct?.ProductId);
        string[] settings = ["RVRetryMax", "ITTRetryMax"];
        // The experiment names are read by reflection, so a new constant in ExperimentNames makes
        // this fail until the services send a value for it. All public fields there must be string
        // constants. Both sides are sorted, because the order of the keys has no meaning.
        Assert.Equal(
            typeof(ExperimentNames).GetFields().Select(field => (string)field.GetRawConstantValue()!).Concat(settings).Order(), results.RemoteConfiguration.Keys.Order());

        Studio.Game.Environment.Current.Configuration = results.AppDetails!.AppConfiguration;
        var manifest = new ManifestManager();
        Assert.True(await game.Do(() => manifest.Init(results.AppDetails.AppConfiguration, Studio.Game.Environment.Current.AppVersion)));
        ServiceLocator.Manifest = manifest;
        Assert.NotNull(manifest.GetVersionDetails("Data/GameData.bin"));
    }

    [Theory]
    [InlineData("", "http://somewhere")]
    [InlineData("--KnownProxies=10.0.0.0/8", "http://somewhere")]
    [InlineData("--KnownProxies=10.0.0.0/8,127.0.0.1", "https://play.example")]
    [InlineData("--PublicAddress=https://zomper.example/", "https://zomper.example")]
    public async Task Forwarded_headers_change_the_public_address_only_if_sent_by_a_known_proxy(string setting, string expected)
    {
        string folder = Directory.CreateTempSubdirectory("address-").FullName;
        await using (var services = await BackendApp.Start(folder, settings: setting.Length > 0 ? [setting] : []))
        {
            using var client = new HttpClient();
            using var request = new HttpRequestMessage(HttpMethod.Get, $"{services.Address}/Discover?AppId={GameConstants.AppId}") { Headers = { Host = "somewhere" } };
            request.Headers.Add("X-Forwarded-Host", "play.example");
            request.Headers.Add("X-Forwarded-Proto", "https");
            request.Headers.Add("X-Forwarded-For", "1.2.3.4");
            using var answer = await client.SendAsync(request);
            Assert.Contains($"\"webUrl\":\"{expected}\"", await answer.Content.ReadAsStringAsync());
        }

        // The services are disposed at the end of the block above, so they no longer hold files in
        // this folder when it is deleted.
        Directory.Delete(folder, recursive: true);
    }
}
