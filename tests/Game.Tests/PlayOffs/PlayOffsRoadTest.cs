using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A player takes part in the play-offs, in the whole game with its services.</summary>
public sealed class PlayOffsRoadTest : IDisposable
{
    private readonly Calendar _time = new();
    private readonly StartedGame _game;

    public PlayOffsRoadTest()
    {
        _game = new StartedGame(time: _time);
        _game.StartAtHome(matches: 60);
    }

    private static int Gems => GameState.Player.GetGems(GameTime.Now);

    private static PlayOffsLocalState Run => ServiceLocator.PlayOffs.GetState();

    private PlayOffsBracketView Bracket => _game.Find<PlayOffsBracketView>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_tournament_can_be_won_across_restarts_and_pays_the_champion_once()
    {
        Open();

        // Two taps in one frame enter only once.
        _game.Tap(_game.Find("PlayFreeButton")!, fingers: 2);
        _game.WaitUntil(() => Run.Phase == PlayOffsPhase.PlayOffsInitializing, 20, "The player does not get in");
        Assert.Equal(15, Run.BracketBotIds.Distinct().Count());
        long seed = Run.BracketSeed;

        // The game is killed while the bracket is being drawn. The tournament continues with its first match.
        _game.KillAndRestart();
        Open();
        _game.WaitForTable();
        for (int round = 0; round < PlayOffsManager.TotalRounds; round++)
        {
            Assert.Equal((PlayOffsPhase.PlayOffsInMatch, round, seed), (Run.Phase, Run.CurrentRound, Run.BracketSeed));
            long opponent = Run.BracketBotIds[ServiceLocator.PlayOffs.GetOpponentSlotForRound(round, 0) - 1];
            Assert.Equal(opponent, GameState.Player.LocalMatches[PlayOffsManager.PlayOffsMatchId].OpponentId);
            if (round == 1)
            {
                // Kill the game in the middle of a match.
                SubmitTurns(2000, 1500);
                _game.KillAndRestart();
                Open();
                _game.WaitForTable();
                Assert.Equal(2000, _game.Table.Visit!.Handler.GameState.MyPlayer!.Score);
            }

            SubmitTurns(5200, 4000);
            if (round == 2)
            {
                // The match is over, but not counted yet.
                _game.KillAndRestart();
                Open();
            }

            _game.FinishPlayOffsMatch();
            if (round == 0)
            {
                // The player has won, and the next match hasn't started.
                _game.KillAndRestart();
                Open();
            }

            if (round < 3)
            {
                _game.WaitForTable();
            }
        }

        Assert.Equal((PlayOffsPhase.PlayOffsChampion, 1), (Run.Phase, Run.ChampionshipCount));
        _game.KillAndRestart();
        Open();
        int gems = Gems;

        // The game is killed before the prize is saved.
        _game.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        Claim();
        _game.KillAndRestart();
        Assert.Equal(gems, Gems);
        Open();
        Claim();
        Assert.Equal(gems + 25, Gems);
        _game.KillAndRestart();
        Open();
        Assert.Equal((PlayOffsPhase.PlayOffsIdle, gems + 25, "cost"), (Run.Phase, Gems, Bracket.Entry.State));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Leaving_a_tournament_requires_confirmation_and_playing_another_match_only_pauses_it()
    {
        Open();
        _game.Tap("PlayFreeButton");
        _game.WaitForTable();

        // The match is paused until the player has decided.
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is ConfirmDialog, 20, "Nobody asks");
        _game.Run(1);
        _game.Tap("CancelButton");
        _game.Run(1);
        Assert.Equal(PlayOffsPhase.PlayOffsInMatch, Run.Phase);
        SubmitTurns(5200, 4000);
        _game.FinishPlayOffsMatch();

        // The next match starts even if the question isn't answered.
        Assert.Equal(PlayOffsPhase.PlayOffsWon, Run.Phase);
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is ConfirmDialog, 20, "Nobody asks");
        _game.WaitForTable();
        Assert.Null(_game.Top);
        SubmitTurns(5200, 4000);
        _game.FinishPlayOffsMatch();

        // If the player is called to another match, the tournament stays unchanged.
        string other = _game.StartTurn(turn => turn.Status = PlayerTurnStatus.StartTurn).Id;
        _game.OpenMatch(other);
        _game.Run(12);
        Assert.Equal((other, PlayOffsPhase.PlayOffsWon, 2), (_game.Table.Visit!.MatchId, Run.Phase, Run.CurrentRound));
        _game.GoHome();
        Open();
        _game.WaitForTable();
        Assert.Equal((PlayOffsManager.PlayOffsMatchId, PlayOffsPhase.PlayOffsInMatch, 2), (_game.Table.Visit!.MatchId, Run.Phase, Run.CurrentRound));

        // A player who gives up is eliminated, and returns to the entry page.
        _game.PressBack();
        _game.WaitUntil(() => _game.Top is ConfirmDialog, 20, "Nobody asks");
        _game.Run(1);
        _game.Tap("RedButton");
        _game.WaitUntil(() => _game.Find("PlayCostButton") is not null, 20, "The way back does not lead to the entry");
        Assert.Equal((PlayOffsPhase.PlayOffsIdle, 0), (Run.Phase, Run.CurrentRound));
        _game.Run(1);
        _game.Tap("BackButton");
        _game.WaitUntil(() => LobbyScreenView.Current is not null, 20, "There is no way home");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_tournament_keeps_its_opponents_when_the_player_goes_offline_after_entering()
    {
        Open();
        _game.Tap("PlayFreeButton");
        _game.WaitUntil(() => Run.Phase == PlayOffsPhase.PlayOffsInitializing, 20, "The player does not get in");
        _game.KillAndRestart();
        _game.IsOnline = false;
        Open();
        _game.WaitForTable();
        Assert.Equal(Run.BracketBotIds[0], GameState.Player.LocalMatches[PlayOffsManager.PlayOffsMatchId].OpponentId);
        Assert.All(Enumerable.Range(1, 15), slot => Assert.NotNull(ServiceLocator.PlayOffs.GetBotProfileForSlot(slot)));
    }

    [Fact]
    public void An_interrupted_match_end_is_shown_on_return_but_never_in_a_new_tournament()
    {
        Open();
        _game.Tap("PlayFreeButton");
        _game.WaitForTable();
        SubmitTurns(5200, 4000);
        KillAtTheEnd();
        Open();
        _game.WaitUntil(() => _game.Screen is { MatchEndSequence.IsShowing: true }, 3, "The player doesn't see how he has won");
        _game.FinishPlayOffsMatch();
        _game.WaitForTable();
        Assert.Equal((PlayOffsPhase.PlayOffsInMatch, 1), (Run.Phase, Run.CurrentRound));

        SubmitTurns(1000, 5200);
        KillAtTheEnd();
        _time.Ahead += TimeSpan.FromDays(1);
        _game.Restart();
        Open();
        _game.Tap("PlayFreeButton");
        _game.WaitForTable();
        _game.Run(1);
        Assert.False(_game.Table.MatchEndSequence.IsShowing, "The new run begins with the end of the last one");
        Assert.Empty(_game.Errors);

        void KillAtTheEnd()
        {
            _game.WaitForEnd();
            _game.KillAndRestart();
        }
    }

    /// <summary>Submits a turn for each side of the match on the table, which shows the result a moment later.</summary>
    private void SubmitTurns(int mine, int others)
    {
        _game.Do(() => SampleGame.PlayTurns(PlayOffsManager.PlayOffsMatchId, mine, others)).WrapErrors();
        _game.Run(0.5);
    }

    private void Claim()
    {
        _game.Tap(_game.Find("ClaimButton")!, fingers: 2);
        _game.WaitUntil(() => _game.Top is SingleRewardCelebrationDialog, 20, "Nobody celebrates");
    }

    /// <summary>Opens the play-offs with their card on the home screen.</summary>
    private void Open()
    {
        _game.ShowCard(PlayOffsFeature.Card);
        _game.Tap(_game.FindAll<PlayOffsCarouselView>().First().SceneObject);
        _game.WaitUntil(() => _game.FindAll<PlayOffsBracketView>().Any(), 20, "The bracket does not open");
        _game.Run(0.6);
    }
}
