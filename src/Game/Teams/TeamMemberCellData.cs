namespace Studio.Game;

/// <summary>A row in the list of a team's members.</summary>
/// <param name="PlayerId">The member's id.</param>
/// <param name="Role">The member's role in the team.</param>
/// <param name="Profile">Null if it couldn't be loaded.</param>
/// <param name="Rank">The position in the list, from 1.</param>
public sealed record TeamMemberCellData(long PlayerId, TeamRole Role, PlayerProfile? Profile, int Rank)
{
    /// <summary>Returns the level that other players see.</summary>
    public static int LevelOf(PlayerProfile? profile) => profile is { IsMe: true } ? GameState.Player.PlayerLevel : profile?.Level ?? 0;
}
