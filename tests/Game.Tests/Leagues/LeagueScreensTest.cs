/*
 * Opens prepared league scenes in a ScreenGame and taps through them like a player, to check the
 * shop, the boosters, the season result, the partner offer and the tutorial. A scene puts the
 * player and the league into a known state, the test then sends taps or the back key, and the
 * outcome is read from the top dialog or from GameState. Code that touches the game's state from a
 * test usually goes through _game.Do. The last test needs no scene and compares cup amounts
 * directly.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class LeagueScreensTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_player_can_open_the_shop_from_the_gem_button_and_go_to_the_league_from_there()
    {
        _game.Open(LeagueScenes.Table);
        _game.Tap("HomeTabButton");
        _game.Tap("GemButton");
        _game.WaitUntil(() => _game.Find("ShopTab") is not null);
        _game.Tap("LeaguesTabButton");
        // The shop must be gone as well as the league visible, because the shop was opened on top
        // of the home screen.
        _game.WaitUntil(() => _game.Find("ShopTab") is null && _game.Find("LeaguesTab") is not null);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The second tap is handled when the gems have already been spent or the booster is active.</summary>
    [Fact]
    public void Repeated_taps_buy_only_one_league_booster()
    {
        _game.Open(LeagueScenes.BoostersWhileOneRuns);
        int gems = _game.Do(() => GameState.Player.GetGems(GameTime.Now));
        _game.Tap("CoinButton", times: 3);
        _game.Run(1);
        // Three taps may cost 40 gems once and move the booster to index 2. A second purchase
        // would take 80.
        Assert.Equal((2, gems - 40), _game.Do(() => (GameState.Player.LeagueBooster.ActiveTierIndex, GameState.Player.GetGems(GameTime.Now))));

        _game.Do(() =>
        {
            GameState.Player.LeagueBooster.Expiration = new();
            // Granting the negative of the whole balance leaves exactly 0 gems, so the purchase
            // below can't be paid.
            GameState.Player.GrantResource(KnownETs.Gems, -GameState.Player.GetGems(GameTime.Now), GameTime.Now, new GrantContext(GrantContextType.Admin));
            // Neither a watched video nor a free activation is claimed, so this needs gems. It
            // must leave the booster off without reporting an error.
            ActivateLeagueBoosterCommand.Create(didW2e: false, forceFree: false, 0, 2).Enqueue().WrapErrors();
            Assert.False(GameState.Player.LeagueBooster.IsRunning(GameTime.Now));
        });
        Assert.Empty(_game.Errors);
    }

    /// <summary>The tab shows one booster. Once it is active, a dialog offers the next stronger one.</summary>
    [Fact]
    public void Activating_the_booster_in_the_league_tab_offers_the_next_stronger_one()
    {
        _game.Open(LeagueScenes.Table);
        _game.Tap("VideoButton");
        _game.Run(10);
        // Calls the dialog's own escape handler after the video has run for a while, which closes
        // it and lets the booster start.
        _game.Do(_game.Find<VideoAdvertDialog>().OnEscapePressed);
        _game.WaitUntil(() => _game.Top is LeagueBoosterDialog);
        // The video gives the weakest booster, index 0. The dialog now on top offers the next one,
        // which the coin button buys.
        Assert.Equal(0, _game.Do(() => GameState.Player.LeagueBooster.ActiveTierIndex));
        _game.Tap("CoinButton");
        _game.PressBack();
        _game.Run(1);
        Assert.Contains("50", _game.Text("PercentLabel"));
        Assert.Empty(_game.Errors);
    }

    /// <summary>If nothing was won, there is only one page.</summary>
    [Fact]
    public void The_back_key_steps_through_all_pages_of_the_season_result()
    {
        // A player who stays has one page to leave, a promoted one has three, the chest among
        // them.
        foreach (var (scene, pages) in new (Action, int)[] { (LeagueScenes.ResultStay, 1), (LeagueScenes.ResultPromoted, 3) })
        {
            _game.Open(scene);
            for (int page = 0; page < pages; page++)
            {
                _game.Run(6);
                // Checked before each press, so a result that closes too early fails with the
                // number of pages it did show.
                Assert.True(_game.Top is LeagueRewardsDialog or ChestOverlayDialog, $"It ends after {page} pages");
                _game.PressBack();
            }

            _game.WaitUntil(() => !ServiceLocator.UI.IsDialogOpen);
            // The season is recorded once in both scenes, even if it brought no prize.
            Assert.Single(GameState.Player.LeagueRewards);
        }
    }

    /// <summary>The offer is shown after the prize, and isn't recorded as part of it.</summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(0, false)]
    public void A_partner_offer_follows_the_league_prize_only_if_the_experiment_enables_it(int variant, bool isThere)
    {
        _game.Open(() =>
        {
            // The experiment must be set up before the scene is opened, so that the result already
            // finds the variant.
            LeagueScenes.ExpectOffers(variant);
            LeagueScenes.ResultPromoted();
        });
        _game.Tap("IntroButton");
        _game.Tap("TableButton");
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog);
        _game.Run(6);
        _game.PressBack();
        _game.Run(3);
        Assert.Equal(isThere, _game.Top is MegaRewardsOfferDialog);
        // The offer lies on top of the result and has to be closed before the OK button can be
        // reached.
        if (isThere)
        {
            _game.PressBack();
        }

        _game.Tap("OkButton");
        // The record holds one grant, of the prize's type. An offer stored with it would make
        // Single fail.
        Assert.Equal(GrantType.ResourceGrant, _game.Do(() => GameState.Player.LeagueRewards.Values.Single().ResourceGrants.Single().GrantType));
    }

    /// <summary>A player who isn't in a league yet can't receive the tutorial's cups, so the tutorial is shown again later.</summary>
    [Theory]
    [InlineData("Rookie2", false)]
    [InlineData("", true)]
    public void The_league_tutorial_is_only_completed_for_players_in_a_league(string tier, bool isStillDue)
    {
        _game.Open(() =>
        {
            SampleLeague.Join(tier);
            // The flag is cleared so that IsDue at the end depends on whether finishing the
            // tutorial sets it again.
            SetFlagCommand.Create(LeagueTutorialDialog.SeenFlag, 0).Enqueue().WrapErrors();
            SampleGame.OverLobby(() => LeagueTutorialDialog.Display().WrapErrors());
        });
        _game.Tap("ContinueButton");
        _game.Tap("ContinueButton");
        _game.Tap("DoneButton");
        Assert.Equal(isStillDue, _game.Do(() => LeagueTutorialDialog.IsDue));
    }

    /// <summary>Halves are rounded to the nearest even number, and each matching campaign is applied once.</summary>
    [Fact]
    public void Boosters_and_campaigns_multiply_cups() => _game.Do(() =>
    {
        SampleLeague.Join();
        // One win is worth 30 cups and the factor 5 makes it 150. An unknown action gives -1,
        // which the booster must not change.
        Assert.Equal((30, 150, -1), (Points(), ServiceLocator.Leagues.GetLeaguePointsForAction(LeagueAction.WinMatch, 5, false), ServiceLocator.Leagues.GetLeaguePointsForAction("Nothing", 1, true)));
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4;
        ActivateLeagueBoosterCommand.Create(didW2e: false, forceFree: true, 0, 1).Enqueue().WrapErrors();
        // 38 is 30 times 1.25, or 37.5, rounded to the even neighbour.
        Assert.Equal(38, Points());
        // 10 times 1.25 is 12.5, and here the even neighbour is below, so the result is 12 and not
        // 13.
        Assert.Equal(12, ServiceLocator.Leagues.GetPointsOf(new() { GrantType = GrantType.LeagueScoreGrant, GrantAmount = 10 }, includeBooster: true));

        const string weekend =
            """{"UniqueId":NUMBER,"StartsOn":0,"EndsOn":9999999999,"TemplateName":"weekend","Configuration":{"Effects":[{"EffectType":"LeaguePointsModifier","LeaguePointModifier":{"Multiplier":FACTOR,"Actions":["ACTION"]}}]}}""";
        // The index becomes the UniqueId, so the three campaigns count as different ones. The
        // asterisk stands for any action.
        var campaigns = new[] { ("*", "1.5"), ("WinMatch", "2.5"), ("CompleteDaily", "2.5") }
            .Select((campaign, id) => weekend.Replace("NUMBER", $"{id}").Replace("ACTION", campaign.Item1).Replace("FACTOR", campaign.Item2));
        var answer = Json.ReadObject($"{{\"LiveOpsInit\":{{\"Catalog\":{{\"LiveOpsEvents\":[{string.Join(',', campaigns)}]}}}}}}")!;
        ServiceLocator.Social.LiveOps.Init(new InitSocialResult { RawResponse = answer }, ServiceLocator.Time);
        // 112 is 112.5 rounded to the even neighbour. The CompleteDaily campaign must add nothing,
        // because Points asks for a won match.
        Assert.Equal(112, Points());
    });

    private static int Points() => ServiceLocator.Leagues.GetLeaguePointsForAction(LeagueAction.WinMatch, 1, includeBooster: true);
}
