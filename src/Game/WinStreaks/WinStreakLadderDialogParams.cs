namespace Studio.Game;

/// <summary>Parameters of <see cref="WinStreakLadderDialog"/>.</summary>
public sealed class WinStreakLadderDialogParams : BaseDialogParams<bool>
{
    public WinStreakLadderDialogParams()
    {
        Result = true;
    }

    public required bool MatchWon { get; init; }

    /// <summary>Whether the match was lost because the player was away too long.</summary>
    public bool HasRunOut { get; init; }

    /// <summary>The length of the streak, whether it has grown or been lost.</summary>
    public required int Streak { get; init; }

    /// <summary>The prize that was granted for this length of the streak. Usually empty.</summary>
    public required IReadOnlyList<Grant> Prize { get; init; }
}
