namespace Studio.Game;

/// <summary>Tells how a board has ended. The answer is whether the player has seen it.</summary>
public sealed class EventOverDialogParameters : BaseDialogParams<bool>
{
    /// <summary>The event ran for a week, not for a day.</summary>
    public required bool IsWeek { get; init; }

    /// <summary>What it was about, in a word or two and a picture.</summary>
    public required string About { get; init; }

    public required string Icon { get; init; }

    /// <summary>The players on the board, the first place first.</summary>
    public required IReadOnlyList<EventLeaderboardMember> Standings { get; init; }

    /// <summary>What a place wins, counted from 1; null for nothing.</summary>
    public required Func<int, EventRewardTier?> FindPrize { get; init; }

    /// <summary>The player's line.</summary>
    public EventLeaderboardMember Me => Standings.First(member => member.PlayerId == GameState.Player.Id);

    /// <summary>What the player's place has won; null for nothing.</summary>
    public EventRewardTier? Prize => FindPrize(Me.Rank + 1);
}
