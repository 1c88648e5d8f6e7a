/*
 * Shows the solo challenge as dialog, card, lobby tab and match for different goals and stages.
 * Every scene passes through Enter, which writes the challenge into the player's state and creates
 * its match if it is in progress. Open then shows the dialog, Lobby the lobby, and OpenMatch the
 * table, after playing the given turns through the same commands that submit real scores. End is
 * OpenMatch with time for the result to appear.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The solo challenge, with its daily goal.</summary>
public static class SoloChallengeScenes
{
    /// <summary>
    /// Ids stored as CurrentObjectiveId, one for each kind of goal that the scenes show.
    /// </summary>
    private const int Total = 1, Single = 5, Safe = 8, Exact = 12;

    public static Task ScoreInAll() => Open(Total);

    public static Task ScoreInOneTurn() => Open(Single);

    public static Task WithoutBust() => Open(Safe);

    public static Task ExactScore() => Open(Exact);

    public static Task Running() => Open(Safe, SoloChallengeStatus.SoloChallengeInProgress);

    public static Task Claimed() => Open(Exact, SoloChallengeStatus.SoloChallengeWon);

    /// <summary>
    /// The numbers are the points of successive turns, 0 for a turn without any. These add up to
    /// 3050, while WonExactly reaches 3000 with a last turn of 800.
    /// </summary>
    public static Task Won() => End(Total, 900, 0, 1300, 850);

    public static Task WonExactly() => End(Exact, 900, 0, 1300, 800);

    public static Task OutOfTurns() => End(Total, 900, 0, 0, 850, 300, 600);

    /// <summary>
    /// The best of the six turns has 1400 points. The sum of 4050 is higher than in Won, but this
    /// goal is about a single turn.
    /// </summary>
    public static Task OutOfTurnsForOne() => End(Single, 900, 1400, 0, 850, 300, 600);

    public static Task Busted() => End(Safe, 900, 0);

    /// <summary>
    /// The turns add up to 3350, 350 more than in WonExactly.
    /// </summary>
    public static Task TooMany() => End(Exact, 1900, 650, 800);

    public static async Task Celebrated()
    {
        await Won();
        await Touch.Click("Claim");
        await Touch.Wait(2);
    }

    /// <summary>
    /// 0.1 is a double and therefore the waiting time, not a score. The short wait shows the table
    /// just after it opens.
    /// </summary>
    public static Task Opening() => OpenMatch(Safe, 0.1);

    public static async Task Help()
    {
        await OpenMatch(Safe, 900);
        await Touch.Click("GoalHelpButton");
        await Touch.Wait(1);
    }

    /// <summary>
    /// Without turns the match is in its intro, so there is extra time on top of the second in
    /// OpenMatch.
    /// </summary>
    public static async Task FirstTurn()
    {
        await OpenMatch(Total);
        await Touch.Wait(1.5);
    }

    public static Task Table() => OpenMatch(Exact, 900, 0, 1300);

    public static Task TableForOneTurn() => OpenMatch(Single, 900, 0);

    /// <summary>
    /// Four turns with 2600 points and no 0 among them, as a bust would end this attempt.
    /// </summary>
    public static Task TableWithoutBust() => OpenMatch(Safe, 900, 1050, 250, 400);

    /// <summary>This bust doesn't only cost the turn's points, but ends the attempt.</summary>
    public static async Task BustThatEndsIt()
    {
        await OpenMatch(Safe, 900);
        // Set before the click on the roll button, so that both flags have their value when the
        // turn begins.
        GameState.Player.Flags[MatchTutorials.MainFlag] = GameState.Player.Flags[MatchTutorials.ReRollFlag] = -1;
        await Touch.Click("RollFirstButton");
        await Touch.Wait(0.1);
        // The dice are replaced shortly after the roll has begun, so these are the ones that
        // count. They contain no 1, no 5 and no three of a kind.
        GameState.Player.PlayerTurnStates[SoloChallengeManager.MatchId].Dice.Clear();
        GameState.Player.PlayerTurnStates[SoloChallengeManager.MatchId].Dice.Add([2, 3, 4, 6, 2, 3]);
        await Touch.Wait(4);
    }

    public static async Task Leaving()
    {
        await OpenMatch(Total, 900);
        await Touch.Click("BackButtons");
        await Touch.Wait(1);
    }

    public static async Task Card()
    {
        await Enter(Single, SoloChallengeStatus.SoloChallengeAvailable);
        await SampleGame.OpenCard(SoloChallengeFeature.Card);
    }

    public static async Task CardOfTomorrow()
    {
        // The status is won, but the day is still today's, so the card has nothing left to play
        // until the next one.
        await Enter(Exact, SoloChallengeStatus.SoloChallengeWon);
        await SampleGame.OpenCard(SoloChallengeFeature.Card);
    }

    public static async Task InEventsTab()
    {
        await Lobby(Safe, SoloChallengeStatus.SoloChallengeInProgress);
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    public static async Task DoneInEventsTab()
    {
        await Lobby(Total, SoloChallengeStatus.SoloChallengeWon);
        await Touch.Click("EventsTabButton");
        await Touch.Wait(1);
    }

    /// <summary>
    /// The state has to be complete before the lobby opens, since the lobby is built from it.
    /// </summary>
    private static async Task Lobby(int objective, SoloChallengeStatus status)
    {
        await Enter(objective, status);
        SampleGame.OpenLobby();
        await Touch.Wait(0.5);
    }

    private static async Task Open(int objective, SoloChallengeStatus status = SoloChallengeStatus.SoloChallengeAvailable)
    {
        await Enter(objective, status);
        // Only a challenge in progress has a match, because Enter creates none otherwise. The turn
        // of 650 points gives the dialog some progress to show.
        if (status == SoloChallengeStatus.SoloChallengeInProgress)
        {
            await MatchLocalSubmitTurnCommand.Create(SoloChallengeManager.MatchId, 650, botSubmit: false, []).Enqueue();
        }

        SampleGame.OverLobby(() => SoloChallengeDialog.Display().WrapErrors());
        await Touch.Wait(1.5);
    }

    /// <summary>Shows the result of a match that has ended with these turns.</summary>
    private static async Task End(int objective, params int[] turns)
    {
        await OpenMatch(objective, turns);
        await Touch.Wait(2);
    }

    /// <summary>
    /// A whole number as second argument selects this overload and is a score: OpenMatch(Safe, 900)
    /// plays one turn and waits one second. A time needs a decimal point, as in Opening, or scores
    /// after it would be preceded by a wrong one.
    /// </summary>
    private static Task OpenMatch(int objective, params int[] turns) => OpenMatch(objective, 1, turns);

    private static async Task OpenMatch(int objective, double seconds, params int[] turns)
    {
        await Enter(objective, SoloChallengeStatus.SoloChallengeInProgress);
        // Awaited one by one, as the order of the turns decides which one ends the match.
        foreach (int score in turns)
        {
            await MatchLocalSubmitTurnCommand.Create(SoloChallengeManager.MatchId, score, botSubmit: false, []).Enqueue();
        }

        await MatchPlayerTurnAcceptCommand.Create(SoloChallengeManager.MatchId).Enqueue();
        // Set by hand after the accept command and before the table opens: with earlier turns play
        // resumes at the start of a turn, without any the intro is shown.
        GameState.Player.PlayerTurnStates[SoloChallengeManager.MatchId].Status = turns.Length > 0 ? PlayerTurnStatus.StartTurn : PlayerTurnStatus.Intro;
        await MatchScenes.OpenTable(SoloChallengeManager.MatchId);
        await Touch.Wait(seconds);
    }

    private static async Task Enter(int objective, SoloChallengeStatus status)
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 24;
        // The day index must be today's for the state to belong to the current daily challenge.
        GameState.Player.SoloChallengeState = new() { CurrentObjectiveId = objective, DailyCycleDayIndex = SoloChallengeManager.Today, Status = status };
        if (status == SoloChallengeStatus.SoloChallengeInProgress)
        {
            // Uses the fixed MatchId, under which the commands and the table look for the match
            // later.
            await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.SoloChallenge, SoloChallengeManager.MatchId, 0, -1, "", "", 0, SoloChallengeManager.MatchId);
        }
    }
}
