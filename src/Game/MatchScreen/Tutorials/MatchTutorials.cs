namespace Studio.Game;

/// <summary>The steps of the tutorials at the table. They fit the dice that the first match, or the first re-roll, has prepared.</summary>
public static class MatchTutorials
{
    public const string MainFlag = "main_tutorial";
    public const string ReRollFlag = "reroll_tutorial";

    private const string Roll = "roll";
    private const string Pick = "select-dice";
    private const string Submit = "submit";
    private const string PlayerTurn = "player-turn";

    /// <summary>Two turns: the first is banked, in the second a straight brings a bonus roll, and a bust is taken back.</summary>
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

    /// <summary>The lesson about rolling again, with a straight that lacks one die.</summary>
    public static IReadOnlyList<MatchTutorialStep> ReRollV2 { get; } = MakeReRoll([5]);

    /// <summary>
    /// The step of the main tutorial that fits the table. The game may have been closed at any moment: then the picked dice lie on the
    /// tray again, and a roll may be a step ahead of what was noted.
    /// </summary>
    /// <param name="noted">The step that was noted last.</param>
    /// <param name="turnsPlayed">The turns that the player has finished.</param>
    /// <param name="turn">The turn as it stands.</param>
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
