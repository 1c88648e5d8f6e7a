/*
 * Runs the whole game in a chosen region and checks what the answer to the consent question does
 * to videos, offers, the banner and the advertising ids that the services store. A test either
 * waits for the question at start-up and taps a button, or writes the preference ConsentAnswer
 * before it starts the game, with 1 for agreed and 2 for refused. Later changes of mind go through
 * Answer, which takes the way through the settings. IsAsking looks at the screen, whereas IsKnown
 * reads the services' database, which the game only reaches with some delay.
 */
using Microsoft.Data.Sqlite;

namespace Studio.Game.Tests;

/// <summary>Where consent is required, players are asked before the first advert, and can change their mind at any time.</summary>
public sealed class ConsentTest
{
    /// <summary>
    /// RE is the code of Réunion, which belongs to the EU without lying in Europe. The empty region
    /// is the unknown one, and is treated like a region where consent is required.
    /// </summary>
    [Theory]
    [InlineData("DE", true)]
    [InlineData("GB", true)]
    [InlineData("RE", true)]
    [InlineData("", true)]
    [InlineData("US", false)]
    public void Only_players_in_Europe_or_an_unknown_region_are_asked_for_consent(string region, bool isAsked)
    {
        using var game = new StartedGame(region: region);
        game.Game.Do(MainGame.Open);
        // Either outcome ends the wait. With only the first condition, the US case would wait for
        // a question that never comes; the assertion below then tells the two outcomes apart.
        game.WaitUntil(() => IsAsking(game) || GameState.LoadComplete);
        Assert.Equal(isAsked, IsAsking(game));
    }

    [Fact]
    public void Refusing_consent_disables_ads_and_video_offers_until_the_player_agrees()
    {
        using var game = new StartedGame(region: "FR");
        game.Game.Do(MainGame.Open);
        game.WaitUntil(() => IsAsking(game));
        game.Run(1);
        Assert.False(game.Do(() => DesktopAdNetwork.Current.HasStarted));
        game.Tap("ConsentRefuseButton");
        game.WaitForLoad();
        // The conditions are joined by "or" inside Assert.False, so a single one that holds is
        // enough to fail the test.
        Assert.False(game.Do(() => DesktopAdNetwork.Current.HasStarted || ServiceLocator.Ads.IsRewardedVideoAvailable() || ServiceLocator.Compliance.AllowsAdvertisingId));

        game.Do(() => ShopDialog.Display(ShoppingContext.Default, "test"));
        game.Run(1);
        Assert.Null(game.Find("FreeButton"));
        // The paid chest proves that the shop is really open. Otherwise the missing free button
        // could just mean that nothing was displayed.
        Assert.NotNull(game.Find("PaidChestButton"));
        game.PressBack();
        game.Run(1);

        Answer(game, "ConsentAgreeButton");
        game.WaitUntil(ServiceLocator.Ads.IsRewardedVideoAvailable);
        game.Do(() => ShopDialog.Display(ShoppingContext.Default, "test"));
        game.Run(1);
        Assert.NotNull(game.Find("FreeButton"));
        game.PressBack();
        game.Run(1);
        Answer(game, "ConsentRefuseButton");
        // There is deliberately no wait for this state: a video was available a moment ago, and it
        // must be gone as soon as Answer returns.
        Assert.False(game.Do(ServiceLocator.Ads.IsRewardedVideoAvailable));
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void The_services_store_advertising_ids_only_after_the_player_consents()
    {
        using var game = new StartedGame(region: "FR");
        game.Game.Do(MainGame.Open);
        game.WaitUntil(() => IsAsking(game));
        // Leaves time for ids to arrive at the services. Checked at once, the next assertion would
        // pass even if the game sent them without an answer.
        game.Run(40);
        Assert.False(IsKnown(game), "Nobody has answered yet");
        game.Tap("ConsentAgreeButton");
        game.WaitForLoad();
        game.WaitUntil(() => IsKnown(game), what: "The services don't know the device");
    }

    [Fact]
    public void Consent_withdrawn_offline_reaches_the_services_once_the_player_is_online_again()
    {
        using var game = new StartedGame(region: "FR");
        game.Game.Do(() => GameApp.Current.Preferences.SetInt("ConsentAnswer", 1));
        game.StartAtHome(matches: 12);
        game.WaitUntil(() => IsKnown(game), what: "The services don't know the device");
        game.IsOnline = false;
        Answer(game, "ConsentRefuseButton");
        game.Run(40);
        game.Reopen();
        // The ids are still stored, so the refusal didn't get through while offline. As Answer
        // isn't called again, the game has to remember the refusal across the restart and deliver
        // it in the next session.
        Assert.True(IsKnown(game));
        game.IsOnline = true;
        game.Start();
        game.WaitUntil(() => !IsKnown(game), 90, "The services have never heard of the refusal");
    }

    [Fact]
    public void Players_who_refused_consent_get_the_free_ladder_gift_but_no_video_offers()
    {
        using var game = new StartedGame(region: "FR");
        game.Game.Do(() => GameApp.Current.Preferences.SetInt("ConsentAnswer", 2));
        game.StartAtHome(matches: 12);
        Assert.False(game.Do(() => new ProgressiveIapItem { IsRv = true }.IsWatched));

        // Without videos, the first ladder only consists of the free gift, and the other one isn't shown at all.
        game.Do(() => GameState.Player.PlayerStats.GamesPlayed = 40);
        game.Do(() => UpdateDailyBonusStateCommand.Create(KnownETs.DailyBonusRvLadder).Enqueue().WrapErrors());
        Assert.Equal(1, game.Do(() => GameState.Player.DailyBonusManager.GetNumClaimableRewards(KnownETs.DailyBonusRvLadder, GameTime.Now)));
        Assert.False(game.Do(() => new Studio.Engine.SceneObject("Ladder").AddComponent<W2ELadderButton>().CanShow()));
        // Read before the dialog opens, because the gift is checked as a difference: a player with
        // 20 gems must have 23 afterwards.
        int gems = game.Do(() => GameState.Player.GetGems(GameTime.Now));
        game.Do(() => DailyBonusRvLadderDialog.Display(KnownETs.DailyBonusRvLadder).WrapErrors());
        game.WaitUntil(() => game.Top is SingleRewardCelebrationDialog);
        Assert.Equal(gems + 3, game.Do(() => GameState.Player.GetGems(GameTime.Now)));
        game.Run(1);
        game.PressBack();
        game.WaitUntil(() => game.Top is null);
        // Eight rounds catch a video offer that only turns up in some of them. Each round waits
        // until the dialog is closed, so that the next one can't mistake the old dialog for a new
        // offer.
        for (int i = 0; i < 8; i++)
        {
            game.Do(() => new ForcedOfferManager().DisplayOffer().WrapErrors());
            game.WaitUntil(() => game.Top is not null);
            Assert.IsNotType<ForcedOfferDialogRV>(game.Top);
            game.Run(2);
            game.PressBack();
            game.WaitUntil(() => game.Top is null);
        }
    }

    [Fact]
    public void Withdrawing_consent_removes_the_banner_and_stops_ads_that_were_still_loading()
    {
        using var game = new StartedGame(region: "FR");
        game.Game.Do(() => GameApp.Current.Preferences.SetInt("ConsentAnswer", 1));
        game.StartAtHome(matches: 12);
        game.WaitForBanner();
        Assert.Equal(MainAdBanner.Height, RoomOfBanner(game));

        // A load has just failed, and will be retried in a moment.
        game.Do(() => DesktopAdNetwork.Current.HasBuyers = false);
        game.Do(() => ServiceLocator.Ads.OnPlayerExperimentsLoaded());
        game.Run(2);
        Answer(game, "ConsentRefuseButton");
        // With buyers back, a retry left over from before the refusal would now succeed. The long
        // run gives it the time to do so, so that a missing banner means that loading was really
        // stopped.
        game.Do(() => DesktopAdNetwork.Current.HasBuyers = true);
        game.Run(70);
        Assert.Empty(game.FindAll<AdvertStrip>());
        game.ComeAgain();
        Assert.Equal(0, RoomOfBanner(game));
        Assert.False(game.Do(() => ServiceLocator.Ads.IsInterstitialReady() || ServiceLocator.Ads.IsRewardedVideoAvailable()));

        Answer(game, "ConsentAgreeButton");
        game.Run(40);
        game.ComeAgain();
        game.WaitUntil(() => game.FindAll<AdvertStrip>().Count > 0, 60, "The banner doesn't come back");
        Assert.Empty(game.Log.Errors);
    }

    /// <summary>
    /// Tells whether any account has at least one of the two ids; a row where both are NULL or
    /// empty doesn't count. Each call opens its own read-only connection without pooling, so that
    /// repeated polling sees fresh data and keeps no handle on the file.
    /// </summary>
    private static bool IsKnown(StartedGame game)
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(game.ServicesFolder, "services.db")};Mode=ReadOnly;Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT COUNT(*) FROM accounts WHERE attribution_id <> '' OR advertising_id <> ''";
        return (long)command.ExecuteScalar()! > 0;
    }

    /// <summary>
    /// Changes the answer from within a running game. The question at start-up has to be answered
    /// before this is called, since the way leads through the settings dialog. It returns only once
    /// the question has left the screen.
    /// </summary>
    private static void Answer(StartedGame game, string button)
    {
        game.Do(SettingsDialog.Display);
        game.Tap("ConsentButton");
        game.Tap(button);
        game.WaitUntil(() => !IsAsking(game));
        game.Run(1);
    }

    /// <summary>Returns the space below the game's layers that is reserved for the banner.</summary>
    private static float RoomOfBanner(StartedGame game) => game.Do(() => SceneBindings.Instance!.UI.Root.Children.Max(layer => layer.Transform.OffsetMin.Y));

    private static bool IsAsking(StartedGame game) => game.CanReach("ConsentAgreeButton");
}
