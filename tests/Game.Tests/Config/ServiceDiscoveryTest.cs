/*
 * Checks how ProductCatalogManager asks the discovery service for the app's configuration and
 * catalog, and what it makes of good, damaged, empty and failed replies. A fake web server returns
 * _status and _reply, which the tests set before they call Init. A successful result is also
 * published in GameState.ProductConfiguration, while an unreadable reply throws
 * InvalidDataException and a service that is down gives an unsuccessful result.
 */
using System.Net;

namespace Studio.Game.Tests;

public sealed class ServiceDiscoveryTest : IDisposable
{
    private readonly GameApp _app = new();
    private readonly ProductCatalogManager _catalog = new();
    private string _reply = "";
    private HttpStatusCode _status = HttpStatusCode.OK;

    public ServiceDiscoveryTest()
    {
        // The fields are read when a request arrives and not when the server is created, so
        // changing them between calls is enough.
        Web = new FakeWeb(_ => new HttpResponseMessage(_status) { Content = new StringContent(_reply) });
        ServiceLocator.Requests = new HttpRequestManager(Web);
        ServiceLocator.LocalizationManager = new EditorLocalizationManager();
        ServiceLocator.LocalizationManager.Init();
    }

    private FakeWeb Web { get; }

    public void Dispose() => _app.Dispose();

    [Fact]
    public async Task Service_discovery_loads_the_app_configuration_and_the_product_catalog()
    {
        // The reply mixes forms that all have to be accepted: product_id in snake case and as a
        // number, numbers in quotation marks, and an explicit null.
        _reply = """
            {"appDetails": {"product_id": 40, "appConfiguration": {"cdnUrl": "cdn.test", "Android": {"minVersion": "1.0.0"}, "extra": {"adsEnabled": "no"}}},
             "currentTimeNano": "1700000000000000000", "geoIpInformation": null,
             "fullCatalog": {"products": {"40": {"productId": "40", "productionApplication": {"androidAppUrl": "http://store.test"}}, "41": {"productId": "41"}}},
             "remoteConfig": {"leagues": {"intVal": "1"}}}
            """;
        var results = await _catalog.Init(107);

        string query = "?Action=Discover&AppId=107&IncludeCatalog=true&IncludeInstruments=true&IncludeAds=true&IncludeAdsPlatform=true"
            + "&IncludeMOTDs=true&IncludeXPromos=true&IncludeRC=true&IncludeUGC=true&__cb=";
        // The address is compared up to "__cb=", and what follows is left unchecked. AppId is the
        // number passed to Init.
        Assert.StartsWith($"GET {ServiceDiscovery.ServiceDiscoveryUrl}{query}", Assert.Single(Web.Requests));
        Assert.True(results.LoadedSuccessfully);
        Assert.Same(results, GameState.ProductConfiguration);
        Assert.Equal("1.0.0", results.AppDetails!.AppConfiguration.PlatformConfiguration!.MinVersion);
        Assert.Null(results.GeoIpInformation);
        // The current product is number 40, the one named in appDetails, and its address comes
        // from the Android entry. Product 41 has no application and therefore no address, and an
        // unknown number gives null.
        Assert.Equal((2, "http://store.test"), (results.CatalogSizeLoaded, _catalog.CurrentProduct!.AppUrl));
        Assert.Null(_catalog.GetProductById(41)!.AppUrl);
        Assert.Null(_catalog.GetProductById(99));
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("[]")]
    [InlineData("7")]
    [InlineData("""{"appDetails": {"prod""")]
    [InlineData("""{"currentTimeNano": 5}""")]
    [InlineData("""{"appDetails": {"appConfiguration": {"android": {}}}}""")]
    public async Task An_unreadable_reply_is_reported_with_a_clear_error_message(string reply)
    {
        _reply = reply;
        // Valid JSON isn't enough: a list, a bare number or a currentTimeNano that isn't in
        // quotation marks is rejected like broken text.
        var error = await Assert.ThrowsAsync<InvalidDataException>(() => _catalog.Init(107));
        Assert.StartsWith("We couldn't understand our server's answer.", error.Message);
        // A rejected reply must not be published, not even in part.
        Assert.Null(GameState.ProductConfiguration);
    }

    /// <summary>Any reply is either accepted or rejected with a message for the player.</summary>
    [Fact]
    public async Task A_damaged_reply_is_either_accepted_or_rejected_with_the_expected_error()
    {
        const string Whole = """
            {"appDetails": {"productId": "40", "appConfiguration": {"appDown": false, "extra": {"a": "b"}}}, "currentTimeNano": "1",
             "geoIpInformation": {"latitude": 1.5}, "fullCatalog": {"products": {"40": {"productId": 40}}}, "experiments": {"a": {"hashRate": 1e2}}}
            """;
        // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(1);
        // The first round cuts the reply off after i characters. The next two replace one
        // character at each position: with a length of 200, i = 205 changes the character at index
        // 5.
        for (int i = 0; i < 3 * Whole.Length; i++)
        {
            char[] letters = Whole.ToCharArray();
            // The upper bound is exclusive, so the characters range from the space to the tilde,
            // code 126.
            letters[i % Whole.Length] = (char)random.Next(' ', 127);
            _reply = i < Whole.Length ? Whole[..i] : new string(letters);
            // Damage may go unnoticed, for example inside a text value, so having no exception is
            // fine. Any other type of exception fails the test.
            if (await Record.ExceptionAsync(() => _catalog.Init(107)) is { } error)
            {
                Assert.IsType<InvalidDataException>(error);
            }
        }
    }

    [Fact]
    public async Task Fields_missing_from_the_reply_are_left_empty()
    {
        _reply = "{}";
        var results = await _catalog.Init(107);
        Assert.True(results.LoadedSuccessfully);
        // Missing numbers, texts and messages become 0, an empty text and null, so callers have to
        // check AppDetails for null.
        Assert.Equal((0, "", null), (results.CatalogSizeLoaded, results.CurrentTimeNano, results.AppDetails));
    }

    [Fact]
    public async Task Service_discovery_can_be_retried_after_the_services_were_down()
    {
        _status = HttpStatusCode.BadGateway;
        // The call isn't awaited yet, because its pauses between attempts depend on the game's
        // clock, which the test has to move. The clock advances in separate steps since a later
        // pause begins only after the previous one is over.
        var asking = _catalog.Init(107);
        _app.Advance(0.2);
        _app.Advance(0.2);
        _app.Advance(0.2);
        Assert.False((await asking).LoadedSuccessfully);
        Assert.Null(GameState.ProductConfiguration);

        (_status, _reply) = (HttpStatusCode.OK, "{}");
        Assert.True((await _catalog.Init(107)).LoadedSuccessfully);
    }
}
