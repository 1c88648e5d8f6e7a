namespace Studio.Game;

/// <summary>A member in the list of a team's members.</summary>
/// <param name="PlayerId">Who.</param>
/// <param name="Role">What they may do there.</param>
/// <param name="Profile">Null when it could not be loaded.</param>
/// <param name="Rank">The place in the list, from 1.</param>
public sealed record TeamMemberCellData(long PlayerId, TeamRole Role, PlayerProfile? Profile, int Rank)
{
    /// <summary>The level that others see of a player.</summary>
    public static int LevelOf(PlayerProfile? profile) => profile is { IsMe: true } ? GameState.Player.PlayerLevel : profile?.Level ?? 0;
}
