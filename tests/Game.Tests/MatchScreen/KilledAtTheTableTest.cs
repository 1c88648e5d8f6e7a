/*
 * Cuts off a match at awkward moments and checks that it resumes and that a banked turn is counted
 * exactly once. The first test uses a match kept in the player record, the others a bot match of
 * the match service, opened by OpenServiceMatch. RollAndPick plays the first roll and returns the
 * score to expect, then the test taps the submit button under some failure. KillAndReturn stands
 * for a killed process, and CheckOnlyTurn compares the service's turns with the player's
 * statistics.
 */
namespace Studio.Game.Tests;

/// <summary>The game is killed or loses its connection at the table, and recovers.</summary>
public sealed class KilledAtTheTableTest : IDisposable
{
    private readonly StartedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_match_resumes_after_the_game_is_killed_during_its_intro_or_the_opponent_turn()
    {
        _game.StartFirstMatch();
        var (id, _) = _game.StartTurn(turn =>
        {
            GameState.Player.Flags[MatchTutorials.MainFlag] = -1;
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            turn.Status = PlayerTurnStatus.Intro;
        });
        // The tutorial table is still open from the start, so it is left before the new match is
        // opened.
        _game.Leave();
        _game.OpenMatch(id);
        _game.WaitUntil(() => _game.Table.MatchIntroSequence.IsShowing);
        KillAndReturn(id);
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy);

        int score = RollAndPick(id);
        _game.Tap(_game.Table.SubmitButton);
        // Both turns are recorded while dice still lie on the board rows, so the kill comes while
        // the opponent's turn is being shown.
        _game.WaitUntil(() => _game.Table.GameBoardRows.Any(row => row.SceneObject.GetComponentsInChildren<GameDice>().Any()) && Turns(id).Length == 2);
        var turns = Turns(id);
        KillAndReturn(id);
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy);

        // The turn that was cut off must be neither lost nor played again with other dice.
        Assert.Equal(turns, Turns(id));
        Assert.Equal(score, turns[0]);
        Assert.Empty(_game.Errors);
    }

    /// <summary>The match service has received the turn, but the player record hasn't counted it yet.</summary>
    [Fact]
    public void A_turn_is_counted_once_if_the_game_is_killed_while_submitting_it()
    {
        string id = OpenServiceMatch();
        int score = RollAndPick(id);

        // The player has banked the same dice before.
        var picked = ServiceLocator.Zomper.GetScoresForDice(GameState.Player.PlayerTurnStates[id].Dice, out _).SelectMany(combination => combination.Dice).Order();
        // This older turn has the same score and dice as the one about to be submitted, so the
        // recovery must not take one for the other.
        GameState.Player.SavedPlayerTurns.Add(new MatchGameStateTurn { Score = score, Boards = { new RoundBoardState { Rows = { new RoundBoardRowState { Dice = { picked } } } } } });
        // The older turn was added directly to the record, so a command follows and a second
        // passes to have it saved before saving stops.
        _game.Game.Do(async () => await SetFlagCommand.Create("saved", 1).Enqueue()).WrapErrors();
        _game.Run(1);
        _game.StopSavingAfter("MatchAction=PassTurn");
        _game.Tap(_game.Table.SubmitButton);
        _game.WaitUntil(() => MyTurns(id).Any());
        // Confirms the gap that the test needs: the service has the turn, while the player record
        // is no longer being saved.
        Assert.False(_game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled));
        _game.Answering = null;
        KillAndReturn(id);
        CheckOnlyTurn(id, score);
    }

    [Fact]
    public void A_turn_banked_offline_can_be_retried_and_is_counted_once()
    {
        string id = OpenServiceMatch();
        int score = RollAndPick(id);
        _game.IsOnline = false;
        _game.Tap(_game.Table.SubmitButton);
        _game.Tap("GreenButton");
        // The first retry happens offline, so the dialog must come back. Only the second retry
        // finds a connection.
        _game.WaitUntil(() => _game.Game.Do(() => ServiceLocator.UI.IsDialogOpen));
        _game.IsOnline = true;
        _game.Tap("GreenButton");
        CheckOnlyTurn(id, score);
    }

    [Fact]
    public void A_turn_that_could_not_be_sent_can_be_banked_again_after_reopening_the_match()
    {
        string id = OpenServiceMatch();
        int score = RollAndPick(id);
        _game.IsOnline = false;
        _game.Tap(_game.Table.SubmitButton);
        _game.Tap("CancelButton");
        _game.WaitFor<LobbyScreenView>();
        _game.OpenMatch(id);
        _game.IsOnline = true;
        _game.Run(20);
        // Being online again isn't enough to send the turn: after 20 seconds the service still has
        // none, and the player has to bank it again.
        Assert.Empty(MyTurns(id));
        _game.Tap(_game.Table.SubmitButton);
        CheckOnlyTurn(id, score);
    }

    /// <summary>Checks that the next turn starts, and that the one before was counted exactly once.</summary>
    private void CheckOnlyTurn(string id, int score)
    {
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy, what: "The next turn does not come");
        Assert.Equal([score], MyTurns(id));
        // A turn counted twice would make TurnsCompleted 2, even if the service held only one.
        Assert.Equal((1, score), (GameState.Player.TurnsCompleted, GameState.Player.PlayerStats.HighestRoundScore));
        // Failed requests are expected here, since some tests go offline. Other errors still fail
        // the test.
        Assert.DoesNotContain(_game.Errors, error => !error.StartsWith("Failed to load http", StringComparison.Ordinal));
    }

    /// <summary>
    /// Reads the scores from the match service's matches and only for this player, whereas Turns
    /// reads the local matches and includes both sides.
    /// </summary>
    private static IEnumerable<int> MyTurns(string id) => ServiceLocator.Matches.AllMatches[id].DeserializedGameState!.Turns
        .Where(turn => turn.PlayerId == GameState.Player.Id).Select(turn => turn.Score);

    /// <summary>Starts a match against a bot of the match service, and waits until the player can roll.</summary>
    private string OpenServiceMatch()
    {
        _game.StartFirstMatch();
        _game.Leave();
        string? id = null;
        _game.Game.Do(async () =>
        {
            GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
            // The bot doesn't move first, so the player's roll is the first of the match and the
            // player's score is the only one to look for.
            id = (await ServiceLocator.Matches.BeginNewMatch("Default", 0, "en-US", forceBotMatch: true, botTakeFirstMove: false))!.UniqueId;
        }).WrapErrors();
        // The id is set inside an asynchronous action, so it is null until the service has
        // answered.
        _game.WaitUntil(() => id is not null);
        _game.OpenMatch(id!);
        _game.WaitUntil(() => _game.Table.RollFirstButton.ActiveInHierarchy && !_game.Table.MatchIntroSequence.IsShowing);
        return id!;
    }

    private IEnumerable<GameDice> Tray => _game.Table.DiceTrayCells.SelectMany(cell => cell.SceneObject.GetComponentsInChildren<GameDice>());

    private static int[] Turns(string id) => [.. GameState.Player.LocalMatches[id].GameState.Turns.Select(turn => turn.Score)];

    /// <summary>Selects all scoring dice of the first roll.</summary>
    private int RollAndPick(string id)
    {
        _game.Tap(_game.Table.RollFirstButton);
        // Dice can be matched by face only when the table has settled and all six are in the tray.
        _game.WaitUntil(() => !_game.Table.IsBusy && Tray.Count() == 6);
        _game.Game.Advance(1);
        var turn = GameState.Player.PlayerTurnStates[id];
        var scoring = ServiceLocator.Zomper.GetScoresForDice(turn.Dice, out _).SelectMany(score => score.Dice).ToList();
        var tray = Tray.ToList();
        // Remove takes a matched die out of the list, so equal faces get different dice: for 1, 1,
        // 1 three dice are tapped, not one three times. First stops at the match, so the removal
        // doesn't disturb its enumeration. The outer ToList settles the choice before the first
        // tap.
        foreach (var die in scoring.Select(face => tray.First(die => die.DiceValue == face && tray.Remove(die))).ToList())
        {
            _game.Tap(die.SceneObject);
        }

        return turn.GetActiveTurnScore(scoring);
    }

    private void KillAndReturn(string id)
    {
        // Saving is switched off first, so that closing the game can't store anything that a
        // killed process would have lost.
        _game.Game.Do(() => ServiceLocator.SimulationManager.PersistenceEnabled = false);
        _game.Reopen();
        _game.StartToScreen();
        _game.OpenMatch(id);
    }
}
