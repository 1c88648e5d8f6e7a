namespace Studio.Game.Tests;

/// <summary>A player taps through an achievement season, in the whole game with its services.</summary>
public sealed class SeasonRoadTest : IDisposable
{
    /// <summary>The third day of a season that ends in the following year.</summary>
    private static readonly DateTimeOffset _day = new(2027, 12, 23, 12, 0, 0, TimeSpan.Zero);

    private readonly Calendar _time = new(_day);
    private readonly StartedGame _game;

    public SeasonRoadTest() => _game = new StartedGame(time: _time);

    private static SeasonalAchievement? Season => ServiceLocator.SeasonalAchievements.GetActiveSeasonalAchievement();

    private static AchievementState State => GameState.Player.AchievementStates[Template.EntityTemplateId];

    private static EntityTemplate Template => GameState.Player.GetEntityTemplateByNameThisIsExpensive("e_season_winter")!;

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static int Xp => GameState.Player.GetResourceValue(KnownETs.Xp, GameTime.Now, includeExpiring: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_can_play_a_season_through_its_chests_paid_extension_and_end()
    {
        _game.StartFirstMatch();
        _game.Do(() => (GameState.Player.PlayerStats ??= new()).GamesPlayed = 50);
        Meet<SeasonalAchievementDialog>();
        _game.Tap("PlayNowButton");
        _game.WaitForTable();

        // The tenth win reaches the first chest. It is granted once, even if the game is killed before it opens.
        _game.Do(() => GameState.Player.AchievementStates[Template.EntityTemplateId] = new() { Score = 9, NotifTierIndex = -1 });
        _game.WinMatch();
        Assert.Equal(10, State.Score);
        _game.GoHome();
        TapCard();
        _game.WaitUntil(() => _game.Top is ChestOverlayDialog, 20, "No chest opens");
        int xp = Xp;
        Reopen();
        Assert.Equal((xp, 1), (Xp, State.TierIndex));

        // The second chest is still unclaimed when the season ends, and opens afterwards. Then the player can buy more time, once.
        _game.Do(() => State.Score = 30);
        _time.Ahead += TimeSpan.FromDays(12);
        Reopen();
        Assert.Null(Season);
        Meet<ChestOverlayDialog>();
        Meet<SeasonalAchievementEndedDialog>();
        Assert.Equal((xp + 200, 2), (Xp, State.TierIndex));
        int gems = Gems;
        _game.Run(1);
        _game.Tap(_game.Find("ExtendButton")!, fingers: 2);
        _game.Run(1);
        Assert.Equal(gems - 20, Gems);
        Assert.NotNull(Season);

        _game.Do(() => State.Score = 49);
        _game.WinMatch();
        Assert.True(Season!.Progress.IsClaimable);
        _game.Do(() => State.Score = 49);
        _time.Ahead += TimeSpan.FromDays(2.1);
        Reopen();
        Meet<SeasonalAchievementEndedDialog>();
        _game.Tap("OkButton");
        _game.Run(1);
        Assert.Null(Season);
        Assert.Empty(_game.Errors);
    }

    /// <summary>Returns to the home screen until a dialog of this type opens, and closes all others.</summary>
    private void Meet<T>() where T : BaseDialog
    {
        for (int visits = 0; visits < 20 && _game.Top is not T; visits++)
        {
            _game.GoHome(wanted: typeof(T));
            if (_game.Top is not T)
            {
                _game.Do(() =>
                {
                    // Only one announcement is shown after each match.
                    GameState.Player.PlayerStats!.GamesPlayed++;
                    LobbyScreenView.Current!.OnHomeButtonClicked();
                    LobbyScreenView.Current.OnShown(back: false);
                });
                _game.Run(1);
            }
        }

        Assert.IsType<T>(_game.Top);
    }

    private void TapCard()
    {
        _game.TurnCardsTo(SeasonalAchievementsFeature.Card);
        _game.Tap("Claim", times: 2);
    }

    /// <summary>Saves the game, then kills and restarts it.</summary>
    private void Reopen()
    {
        // Changes that a test makes directly to the player record are saved with the next command.
        _game.Do(() => SetFlagCommand.Create("reopened", 1).Enqueue());
        _game.Run(0.1);
        _game.Do(() =>
        {
            ServiceLocator.SimulationManager.ForceSave();
            ServiceLocator.SimulationManager.PersistenceEnabled = false;
        });
        _game.Reopen();
        _game.StartToScreen();
    }
}
