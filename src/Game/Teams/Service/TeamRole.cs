namespace Studio.Game;

/// <summary>What a player may do in a team: each role what those below it may, and more.</summary>
public enum TeamRole
{
    NotAMember = -1,
    Member,
    Officer,

    /// <summary>Leads the team.</summary>
    Admin,
    SecretAdmin,
}
