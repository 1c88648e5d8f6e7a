namespace Studio.Game;

/// <summary>The roles in a team. Each role includes the permissions of those below it.</summary>
public enum TeamRole
{
    NotAMember = -1,
    Member,
    Officer,

    /// <summary>The team's leader.</summary>
    Admin,
    SecretAdmin,
}
