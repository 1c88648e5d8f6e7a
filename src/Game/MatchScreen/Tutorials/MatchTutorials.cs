namespace Studio.Game;

/// <summary>The steps of the tutorials at the table. They match the prepared dice of the first match and of the first reroll.</summary>
public static class MatchTutorials
{
    public const string MainFlag = "main_tutorial";
    public const string ReRollFlag = "reroll_tutorial";

    private const string Roll = "roll";
    private const string Pick = "select-dice";
    private const string Submit = "submit";
    private const string PlayerTurn = "player-turn";

    /// <summary>Covers two turns: the first is banked; in the second, a straight earns a bonus roll, and a bust is undone.</summary>
    public static IReadOnlyList<MatchTutorialStep> Main { get; } =
    [
        new(""),
        new(""),
        new(""),
        new(Roll, nameof(GameScreenView.RollFirstButton)),
        new(Pick, Dice: [5]),
        new(Roll, nameof(GameScreenView.RollButton)),
        new(Pick, Dice: [4, 4, 4]),
        new(""),
        new(""),
        new(Submit, nameof(GameScreenView.SubmitButton)),
        new(""),
        new(PlayerTurn, IsSilent: true),
        new(Roll, nameof(GameScreenView.RollFirstButton)),
        new(Pick, Dice: [2, 3, 5, 1, 6, 4]),
        new(Roll, nameof(GameScreenView.RollBonusButton)),
        new(Pick, Dice: [1, 5]),
        new(Roll, nameof(GameScreenView.RollButton)),
        new(""),
        new("undo", nameof(ZomperPanel.FreeUndoButton)),
        new(Submit, nameof(GameScreenView.SubmitButton)),
        new(PlayerTurn, IsSilent: true),
    ];

    public static IReadOnlyList<MatchTutorialStep> ReRoll { get; } = MakeReRoll([2, 3]);

    /// <summary>The reroll tutorial with a straight that lacks one die.</summary>
    public static IReadOnlyList<MatchTutorialStep> ReRollV2 { get; } = MakeReRoll([5]);

    /// <summary>
    /// Returns the step of the main tutorial that fits the current state of the table. If the game was closed during the tutorial, the selected dice
    /// are back on the tray, and the dice may have been rolled after the last step was saved.
    /// </summary>
    /// <param name="noted">The last saved step.</param>
    /// <param name="turnsPlayed">The number of turns that the player has finished.</param>
    /// <param name="turn">The current turn.</param>
    public static int FitMainStep(int noted, int turnsPlayed, PlayerTurnState turn) => (turnsPlayed, turn.Status, turn.GetRollCount()) switch
    {
        (0, PlayerTurnStatus.TurnStarted, 0) => 5,
        (0, PlayerTurnStatus.TurnStarted, _) => 7,
        (0, _, _) => Math.Clamp(noted, 1, 4),
        (1, PlayerTurnStatus.TurnStarted, 0) => 14,
        (1, PlayerTurnStatus.TurnStarted, 1) => 16,
        (1, PlayerTurnStatus.TurnStarted, _) => 18,
        (1, _, _) => 13,
        _ => Main.Count + 1,
    };

    private static MatchTutorialStep[] MakeReRoll(int[] dice) =>
        [new("reroll-activate", nameof(GameScreenView.ReRollPowerUpButton)), new(Pick, Dice: dice), new("reroll-confirm", nameof(GameScreenView.ReRollConfirmButton)), new("")];
}
