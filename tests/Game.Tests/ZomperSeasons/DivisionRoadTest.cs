using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A player is promoted and relegated again, in the whole game.</summary>
public sealed class DivisionRoadTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public DivisionRoadTest() => _game = new StartedGame(time: _time);

    private static ZomperSeasonsState State => ServiceLocator.ZomperSeasons.GetState();

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_is_promoted_and_relegated_and_sees_each_season_result_once()
    {
        _game.StartAtHome(matches: 30);

        // Double taps must open the season and its match only once.
        _game.Do(() => _game.Find<LobbyCarouselView>().ScrollToItemType(ZomperSeasonsFeature.Card.Name));
        _game.WaitUntil(() => _game.FindAll<ZomperSeasonsCarouselView>().Count > 0, 20, "Nothing leads to the seasons");
        _game.TapAt(_game.Find<ZomperSeasonsCarouselView>().Transform.Position);
        // The buttons disappear with the home screen, so the second tap hits something else.
        _game.Tap(_game.Find("BoardsButton")!, fingers: 2);
        _game.WaitFor<ZomperSeasonsView>();
        _game.Run(0.6);
        Assert.Null(_game.Top);
        _game.Tap(_game.Find("HelpButton")!, fingers: 2);
        _game.Tap("GotItButton");
        _game.Run(0.6);
        Assert.Null(_game.Top);
        var matches = GameState.Player.LocalMatches.Keys.ToList();
        _game.Tap(_game.Find<ZomperSeasonsView>().PlayButton, fingers: 2);
        _game.WaitUntil(() => _game.Screen is { MatchIntroSequence.IsShowing: true }, 20, "No match opens");
        Assert.True(_game.Table.MatchIntroSequence.SeasonPlace.ActiveInHierarchy);
        string running = Assert.Single(GameState.Player.LocalMatches.Keys.Except(matches));
        _game.GoHome();

        // The player wins the last match of the season. The game is killed during the celebration, and again before the result is closed.
        Play("WWLWLWL");
        Assert.Equal((10, 7), (State.CurrentDivision, State.CurrentSeasonResults.Count));
        PlayLastTurns(4900, 100);
        TapUntil<ZomperSeasonsCelebrationDialog>();
        int gems = Gems;
        Restart(TimeSpan.FromDays(-1));
        ReadEnd(ZomperSeasonsOutcome.Promoted, 9, goesOn: false);
        Restart();
        ReadEnd(ZomperSeasonsOutcome.Promoted, 9, goesOn: true);
        Restart();
        _game.GoHome(wanted: typeof(ZomperSeasonsSeasonCompletedDialog));
        Assert.Null(_game.Top);
        Assert.Equal(gems, Gems);

        // A match that was started in the old season counts for the new one.
        Resolve(running, won: false);
        Assert.Equal((9, 1, 1), (State.CurrentDivision, State.CurrentSeasonResults.Count, State.TimesPromoted));
        Play("LLLLLLL");
        PlayLastTurns(100, 4900);
        TapUntil<ZomperSeasonsSeasonCompletedDialog>();
        ReadEnd(ZomperSeasonsOutcome.Relegated, 10, goesOn: true);
        _game.WaitUntil(() => _game.Find("HomeButton") is not null, 20, "The match has no ways on");
        Assert.True(_game.Find<ZomperSeasonsPanel>().SceneObject.ActiveInHierarchy);

        // If the last match of a season is given up on the home screen, the season's result is shown there.
        Play("LLLLLLLLL");
        string last = Begin();
        _game.Do(() => SampleGame.PlayTurns(last, 900, 300)).WrapErrors();
        _game.GoHome();
        _game.Tap(_game.FindAll<LobbyMatchCellView>()[0].SceneObject.Find("ConcedeButton")!);
        _game.Tap("RedButton");
        ReadEnd(ZomperSeasonsOutcome.Remain, 10, goesOn: true);

        // Players aren't relegated for staying away.
        Restart(TimeSpan.FromDays(22));
        _game.GoHome(wanted: typeof(ZomperSeasonsSeasonCompletedDialog));
        Assert.Null(_game.Top);
        Assert.Equal((10, 0, 1, 1), (State.CurrentDivision, State.CurrentSeasonResults.Count, State.TimesPromoted, State.TimesRelegated));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Waits for the season's result, and checks that the back key doesn't close it. Then closes it with two fingers at once if
    /// <paramref name="goesOn"/> is true.
    /// </summary>
    private void ReadEnd(ZomperSeasonsOutcome outcome, int division, bool goesOn)
    {
        _game.WaitUntil(() => _game.Top is ZomperSeasonsSeasonCompletedDialog, 20, "Nobody tells that the season is over");
        _game.Run(1);
        _game.PressBack();
        _game.Run(0.5);
        Assert.IsType<ZomperSeasonsSeasonCompletedDialog>(_game.Top);
        Assert.Equal((outcome, division), (State.PendingSeasonOutcome, State.CurrentDivision));
        if (goesOn)
        {
            _game.Tap(_game.Find("ContinueButton")!, fingers: 2);
            _game.WaitUntil(() => !ZomperSeasonsManager.HasPendingOutcome(State), 20, "The end is not seen");
            _game.Run(1);
        }
    }

    private void Restart(TimeSpan later = default)
    {
        _time.Ahead += later;
        _game.Kill();
        _game.Start();
    }

    /// <summary>Plays the last turns of a match by taps. The match is already as good as won or lost.</summary>
    private void PlayLastTurns(int points, int others)
    {
        _game.Game.Random = new Random(7);
        string id = Begin();
        _game.Do(() => SampleGame.PlayTurns(id, points, others)).WrapErrors();
        _game.OpenMatch(id);
        new TablePlayer(_game).PlayToTheEnd(id);
        Assert.Equal(points > others, GameState.Player.LocalMatches[id].ToMatch().WinningPlayers.Contains(GameState.Player.Id));
    }

    /// <summary>Taps through the end of the match until a dialog of this type opens.</summary>
    private void TapUntil<TDialog>() => _game.WaitUntil(
        () =>
        {
            // Wait until the last tap has taken effect.
            _game.Run(0.7);
            if (_game.Top is not TDialog)
            {
                if (!_game.TapAny("CollectButton", "ClaimButton", "ContinueButton", "ClimbButton") && _game.Top is not null)
                {
                    _game.PressBack();
                }
            }

            return _game.Top is TDialog;
        },
        60,
        $"The {typeof(TDialog).Name} does not come");

    /// <summary>Counts matches with these results, without opening the table.</summary>
    private void Play(string results)
    {
        foreach (char result in results)
        {
            Resolve(Begin(), result == 'W');
        }
    }

    private string Begin()
    {
        string? id = null;
        _game.Do(async () => id = await SampleGame.BeginBotMatch()).WrapErrors();
        _game.WaitUntil(() => id is not null);
        return id!;
    }

    private void Resolve(string id, bool won)
    {
        _game.Do(async () =>
        {
            await SampleGame.PlayTurns(id, won ? 5100 : 3000, won ? 3000 : 5100);
            var handler = new ZomperMatchHandler();
            handler.Init(id);
            await handler.ProcessMatchEnd();
        }).WrapErrors();
        _game.WaitUntil(() => GameState.Player.ResolvedMatches.Contains(id), 20, "The match is not counted");
    }
}
