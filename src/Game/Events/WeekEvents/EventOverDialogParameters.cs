namespace Studio.Game;

/// <summary>Parameters of <see cref="EventOverDialog"/>. The result is whether the player has seen it.</summary>
public sealed class EventOverDialogParameters : BaseDialogParams<bool>
{
    /// <summary>True for a weekly leaderboard, false for a daily one.</summary>
    public required bool IsWeek { get; init; }

    /// <summary>What the leaderboard was about, in one or two words.</summary>
    public required string About { get; init; }

    public required string Icon { get; init; }

    /// <summary>The players on the leaderboard, first place first.</summary>
    public required IReadOnlyList<EventLeaderboardMember> Standings { get; init; }

    /// <summary>Returns the prize for a place, from 1, or null if there is none.</summary>
    public required Func<int, EventRewardTier?> FindPrize { get; init; }

    /// <summary>The player's own entry.</summary>
    public EventLeaderboardMember Me => Standings.First(member => member.PlayerId == GameState.Player.Id);

    /// <summary>The prize for the player's place, or null if there is none.</summary>
    public EventRewardTier? Prize => FindPrize(Me.Rank + 1);
}
