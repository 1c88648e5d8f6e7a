/*
 * Runs the external offers against a fake HTTP service, from loading them to showing them and
 * opening their links. The constructor installs the service, enables the feature and sets a
 * cooldown of 3600 seconds. Start then supplies the advert configuration and initialises the
 * adverts, which makes the manager request its offers, so anything that shapes the answer must be
 * set earlier. Take shows a loaded offer with a chosen link and taps through to it. Service
 * records what it was sent, which lets the tests count offer requests and impressions separately.
 */
using System.Net;
using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>External offers are loaded for each placement, shown once, and can only open web pages.</summary>
public sealed class MegaRewardsTest : IDisposable
{
    private readonly ScreenGame _game = new();
    private readonly Service _service = new();

    public MegaRewardsTest()
    {
        _game.Do(() =>
        {
            ServiceLocator.Requests = new HttpRequestManager(_service);
            ET.Get(KnownETs.FeatureMegaRewards)!.Components.Feature = new();
            Player.Tuning.MegaRewardsCooldownSeconds = 3600;
        });
    }

    private static Player Player => GameState.Player;

    private static MegaRewardsManager Manager => ServiceLocator.MegaRewards;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_shown_offer_is_reported_and_then_unavailable_during_its_cooldown()
    {
        Start();
        // The disabled placement is missing here because no offer is requested for it. The ids are
        // sorted, so the order of the requests does not matter.
        Assert.Equal(["league-1", "wheel-1"], _service.Asked.Select(body => Json.ReadObject(body)!.SafeGetString("placement_id")).Order());
        Assert.True(Manager.IsAvailable("League", ignoreCooldown: false));
        // Ignoring the cooldown does not help a disabled placement.
        Assert.False(Manager.IsAvailable("LevelUp", ignoreCooldown: true));

        Take("https://partner.example/join");
        Assert.Equal(["https://partner.example/join"], _game.Host.OpenedUrls);
        Assert.Single(_service.Seen);
        // Two requests come from Start; the third follows the showing of the offer, which is why
        // an offer is there again once the cooldown is ignored.
        Assert.Equal(3, _service.Asked.Count);
        Assert.Equal((false, true), (Manager.IsAvailable("League", ignoreCooldown: false), Manager.IsAvailable("League", ignoreCooldown: true)));
        _game.Do(() => ServiceLocator.Time.SetTimeOffset(TimeSpan.FromHours(1)));
        Assert.True(Manager.IsAvailable("League", ignoreCooldown: false));
    }

    /// <summary>
    /// The service sends a real image for paths ending in .png and JSON text for others, so the
    /// second row is a successful download that is no picture. The loading state must be gone in
    /// each case.
    /// </summary>
    [Theory]
    [InlineData("https://partner.example/card.png", true)]
    [InlineData("https://partner.example/page", false)]
    [InlineData("", false)]
    public void A_placeholder_appears_when_the_offer_image_cannot_be_loaded(string address, bool isThere)
    {
        var look = new MegaRewardCreative(address, "#3A78F5", "A card", "", "", "");
        _game.Do(() => MegaRewardsOfferDialog.Display(new([new("", "card", "", "", look)], new("League", "league-1", true))));
        _game.Run(1);
        var dialog = _game.Find<MegaRewardsOfferDialog>();
        Assert.Equal((isThere, !isThere, false), (dialog.Image.SceneObject.ActiveSelf, dialog.NoImage.ActiveSelf, dialog.LoadingState.ActiveSelf));
    }

    [Theory]
    [InlineData("file:///bin/sh")]
    [InlineData("steam://run/1")]
    [InlineData("")]
    public void Offer_links_that_are_not_web_pages_are_not_opened(string address)
    {
        Start();
        Take(address);
        Assert.Empty(_game.Host.OpenedUrls);
    }

    /// <summary>
    /// The first two rows are valid JSON without a list of rewards, the third cannot be parsed. In
    /// the last row the text entry is skipped and the object beside it still counts, although it
    /// has nothing but a name.
    /// </summary>
    [Theory]
    [InlineData("[]", false)]
    [InlineData("{}", false)]
    [InlineData("no json", false)]
    [InlineData("""{"rewards":["text",{"name":"plain"}]}""", true)]
    public void Invalid_offers_in_a_response_are_ignored(string answer, bool isThere)
    {
        // Must precede Start, during which the offers are requested.
        _service.Answer = answer;
        Start();
        Assert.Equal(isThere, Manager.IsAvailable("League", ignoreCooldown: true));
    }

    [Fact]
    public void A_prize_wheel_can_land_on_an_external_offer_and_grants_nothing_else()
    {
        Start();
        _game.Do(() => Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.MegaRewards] = "1" }));
        // A copy is needed because Player.Wallet is read again after the spin and compared with
        // it.
        var before = Player.Wallet.Clone();
        _game.Open(PrizeWheelScenes.Wheel);
        Assert.Single(_game.FindAll<PrizeWheelItemUI>(), view => view.MegaRewardsState!.ActiveSelf);

        _game.Tap("SpinButton");
        _game.Tap("RewardButton");
        // The wait ends only if the spin lands on the one external slice and its reward button
        // opens the offer.
        _game.WaitUntil(() => _game.Top is MegaRewardsOfferDialog);
        Assert.Equal(before, Player.Wallet);
        _game.Run(1);
        _game.PressBack();
        _game.Run(1);
        Assert.Null(_game.Top);
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Zero stands for a rejected age: 109 is the highest accepted value, while 110, negative
    /// numbers and plain words give 0.
    /// </summary>
    [Theory]
    [InlineData("25", 25)]
    [InlineData("109", 109)]
    [InlineData("110", 0)]
    [InlineData("-3", 0)]
    [InlineData("old", 0)]
    public void Only_plausible_ages_are_accepted(string text, int expected) => Assert.Equal(expected, MegaRewardsPersonalizationDialog.ParseAge(text));

    private void Start()
    {
        // League and PrizeWheel are active, while LevelUp is switched off and serves as the
        // counterexample.
        const string settings = """{"Placements":{"League":{"PlacementID":"league-1"},"PrizeWheel":{"PlacementID":"wheel-1"},"LevelUp":{"PlacementID":"l","Enabled":false}}}""";
        _game.Do(() =>
        {
            // The settings become the last value inside the Android section, and the three closing
            // braces end that section, the applovin object and the root.
            GameState.RawAdPlatformConfiguration = """{"applovin":{"iOS":{"MediationKey":"i"},"Android":{"Enabled":true,"MediationKey":"a","Placements":{"RewardedVideo":{"PlacementName":"rv","Enabled":true}},"MegaRewards":""" + settings + "}}}";
            ServiceLocator.Ads.Init().WrapErrors();
        });
        _game.Run(1);
    }

    private void Take(string page)
    {
        var offer = Manager.GetLoadedRewardsForPlacement("League")!;
        // Copies the offer with another link and leaves its other values alone, including the
        // impression address. The placement must already have an offer, so Start has to run first.
        offer = offer with { Rewards = [offer.Rewards[0] with { EntryURL = page }] };
        _game.Do(() => MegaRewardsOfferDialog.Display(offer));
        _game.Run(1);
        _game.Tap("SignUpButton");
        _game.Run(1);
    }

    private sealed class Service : HttpMessageHandler
    {
        public string Answer { get; set; } = """{"rewards":[{"name":"card","impression_url":"https://partner.example/seen","creative":{"offer_text":"A card"}}]}""";

        public List<string> Asked { get; } = [];

        public List<string> Seen { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Images are answered before anything is recorded, so downloading one is not mistaken
            // for an impression.
            if (request.RequestUri!.AbsolutePath.EndsWith(".png", StringComparison.Ordinal))
            {
                return new HttpResponseMessage(HttpStatusCode.OK) { Content = new ByteArrayContent(Sprite.FromPixels("card", 1, 1, [255, 0, 0, 255]).ToPng()) };
            }

            // The method tells the two kinds of call apart: a GET reports an impression, and other
            // requests ask for offers and carry their placement in the body.
            if (request.Method == HttpMethod.Get)
            {
                Seen.Add(request.RequestUri.AbsoluteUri);
            }
            else
            {
                Asked.Add(await request.Content!.ReadAsStringAsync(cancellationToken));
            }

            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(Answer) };
        }
    }
}
