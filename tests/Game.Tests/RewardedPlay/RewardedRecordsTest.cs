/*
 * Feeds hand-written JSON to the parsers of rewarded play and compares the game's own content with
 * the rules of the service. A damaged entry in a player record is skipped and logged while the
 * rest is kept, but a damaged offer is rejected as a whole and an impossible price range throws.
 * The link and content tests need the game's screen or content, so they start a ScreenGame of
 * their own instead of using the shared PlayerGame.
 */
using System.Text.Json.Nodes;

namespace Studio.Game.Tests;

/// <summary>Incomplete responses of the service.</summary>
public sealed class RewardedRecordsTest : IDisposable
{
    private readonly PlayerGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Invalid_parts_of_a_player_record_are_ignored()
    {
        var me = RewardedUser.Parse(Json.ReadObject("""
            {
              "Variants": { "a": 2, "b": "3", "c": 1.5 }, "ExperimentOverrides": { "a": 0 }, "LastCollection": null,
              "USDPennies": [{ "GrantAmount": 30, "GrantSource": "Offer 1" }, { "GrantAmount": 9, "GrantSource": "" }, { "GrantAmount": 0, "GrantSource": "x" }, 7],
              "ProgressionState": { "1": { "CompletedOffers": { "101": {}, "x": {} }, "ExtendedOffers": { "102": { "OfferedOn": 60 } } }, "y": {}, "2": 5 }
            }
            """))!;

        // Only the grant of 30 counts: the 9 has an empty source, the 0 adds nothing and the 7 is
        // not an object.
        Assert.Equal((30, "$0.30"), (me.USDPenniesBalance, me.FormatedUSDPenniesBalance));
        // The override 0 wins over the variant 2 for "a". The text "3" is not accepted as a
        // number, so "b" gives the fallback 9.
        Assert.Equal((0, 9), (me.GetExperimentVariant("a", 9), me.GetExperimentVariant("b", 9)));
        Assert.NotNull(me.LastCollection);
        var app = Assert.Single(me.ProgressionByApp).Value;
        Assert.Equal([101L], app.CompletedOffers.Keys);
        // OfferedOn counts seconds since the Unix epoch, so 60 is one minute after it.
        Assert.Equal(DateTime.UnixEpoch.AddMinutes(1), app.ExtendedOffers[102]);
        Assert.Equal(6, _game.Errors.Count());
    }

    [Theory]
    [InlineData("""{ "OfferId": 1, "Description": "Win", "GrantAmount": 5 }""", true)]
    [InlineData("""{ "OfferId": 1, "Description": "Win", "Hidden": true }""", true)]
    [InlineData("""{ "OfferId": 1, "Description": "Win" }""", false)]
    [InlineData("""{ "OfferId": 1, "Description": "Win", "GrantAmount": 5, "Requirements": "[]" }""", false)]
    [InlineData("""{ "Description": "Win", "GrantAmount": 5 }""", false)]
    public void Offers_with_missing_or_invalid_fields_are_rejected(string offer, bool isWhole) =>
        Assert.Equal(isWhole, RewardedAppOffer.Parse(Json.ReadObject(offer)) is not null);

    [Theory]
    [InlineData("0.5", "25", 100)]
    [InlineData("12.34", "25", 1234)]
    [InlineData("30", "25", null)]
    public void The_minimum_gift_card_amount_is_at_least_one_dollar(string min, string max, int? pennies)
    {
        // 0.5 dollars is raised to 100 pennies and 12.34 becomes 1234, but a minimum of 30 above
        // the maximum of 25 is an error. The logo comes second in the list, so taking simply the
        // first image would fail.
        var raw = Json.ReadObject($$"""{ "product": { "skus": [{ "min": {{min}}, "max": {{max}} }], "images": [{ "type": "card", "src": "b" }, { "type": "logo", "src": "a" }] } }""")!;
        if (pennies is null)
        {
            Assert.Throws<FormatException>(() => TremendousProduct.ParseFrom(raw));
            return;
        }

        var card = TremendousProduct.ParseFrom(raw);
        Assert.Equal((pennies, "a"), (card.MinUsdPennies, card.GetLogo()));
    }

    [Theory]
    [InlineData("https://partner.example/app", "https://partner.example/app?label=107_4711")]
    [InlineData("https://partner.example/?app=2", "https://partner.example/?app=2&label=107_4711")]
    [InlineData("http://partner.example/app", null)]
    [InlineData("file:///etc/passwd", null)]
    public void A_rewarded_app_opens_only_through_an_HTTPS_link(string link, string? opened)
    {
        using var game = new ScreenGame();
        game.Do(() => RewardedPlayManager.ClickOnRewardedApp(RewardedApp.Parse(Json.ReadObject(
            $$"""{ "AppId": 2, "AppDisplayName": "Other", "IOSBundleName": "a", "AndroidBundleName": "a", "AndroidClickUrl": "{{link}}" }"""))!));
        // The label is joined with "?" or, if the link already has a query, with "&". Links with
        // other schemes open nothing at all.
        Assert.Equal(opened is null ? [] : [opened], game.Host.OpenedUrls);
    }

    /// <summary>The reward shown for each bar is what the service pays, and every offer that the game can complete exists.</summary>
    [Fact]
    public void Rewards_in_the_game_content_match_what_the_service_pays()
    {
        using var game = new ScreenGame();
        var content = game.Do(() => ET.Get(KnownETs.FeatureRewardedApp)!.Components.RewardedApp);
        var rules = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "rewarded.json")))!;
        // The rules state amounts in coins, so they are divided by the coins per penny to compare
        // them with the game's pennies. A duplicate offer id would throw here.
        var paid = rules["apps"]![0]!["Offers"]!.AsArray().ToDictionary(offer => (long)offer!["OfferId"]!, offer => (int)offer!["GrantAmount"]! / (int)rules["coinsPerPenny"]!);

        Assert.All(content.ProgressiveLtvBars, bar => Assert.Equal(paid[bar.RewardedOfferId], bar.RewardUsdPennies));
        // Comparing both sorted lists finds offers missing on either side, and also an id that the
        // content uses twice.
        Assert.Equal(paid.Keys.Order(), content.Offers.Select(offer => offer.OfferId).Concat(content.ProgressiveLtvBars.Select(bar => bar.RewardedOfferId)).Order());
    }
}
