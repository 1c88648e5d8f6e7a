namespace Studio.Game;

/// <summary>Asks for the ladder of wins in a row after a match.</summary>
public sealed class WinStreakLadderDialogParams : BaseDialogParams<bool>
{
    public WinStreakLadderDialogParams()
    {
        Result = true;
    }

    public required bool MatchWon { get; init; }

    /// <summary>It is lost because the player was away too long.</summary>
    public bool HasRunOut { get; init; }

    /// <summary>The length of the streak, won or broken.</summary>
    public required int Streak { get; init; }

    /// <summary>What the player has got for the streak's length; empty for most.</summary>
    public required IReadOnlyList<Grant> Prize { get; init; }
}
